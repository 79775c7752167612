namespace Varoland;

/// <summary>Something around the market that rewards curiosity: it shakes, sounds, and lets something fly when it is tapped.</summary>
public class EnvironmentToy : PlayableAnimation
{
    const float SHAKE_SECONDS = 0.7f;

    static readonly AnimationClip[] Movements =
    [
        new("Rest", 0),
        new("Shake", SHAKE_SECONDS, (parts, time) => parts[""].Turn = Swing(time, 7, 3)),
        new("Hop", SHAKE_SECONDS, (parts, time) =>
        {
            float swing = Swing(time, 0.12f, 2);
            parts[""].Scale = new(1 + swing * 0.6f, 1 - swing);
        }),
    ];

    static float Swing(float time, float most, float times) =>
        most * MathF.Exp(-3 * time / SHAKE_SECONDS) * MathF.Sin(time / SHAKE_SECONDS * MathF.Tau * times);

    public EnvironmentToy() => ClipsToPlay = Movements;

    public SoundTag Sound { get; init; }
    public EffectTag? Effect { get; init; }

    /// <summary>What a thing of the surroundings does, by its name; most only stand there.</summary>
    public static EnvironmentToy? Of(string thing) => thing switch
    {
        "tree" => new() { Sound = SoundTag.FX_ENVIRONMENT_TREE, Effect = EffectTag.LEAVES },
        "bush" => new() { Sound = SoundTag.FX_ENVIRONMENT_GRASSLAND, Effect = EffectTag.LEAVES },
        "bench" => new() { Sound = SoundTag.FX_ENVIRONMENT_BENCH },
        "bike" => new() { Sound = SoundTag.FX_ENVIRONMENT_BIKE },
        "planter" => new() { Sound = SoundTag.FX_ENVIRONMENT_PLANTER, Effect = EffectTag.PETALS },
        "flowerpot" => new() { Sound = SoundTag.FX_ENVIRONMENT_FLOWERPOT_SHAKE, Effect = EffectTag.PETALS },
        "umbrella" => new() { Sound = SoundTag.FX_ENVIRONMENT_UMBRELLA },
        "hydrant" => new() { Sound = SoundTag.FX_ENVIRONMENT_HYDRANT, Effect = EffectTag.WATER_FOUNTAIN },
        "lamp" => new() { Sound = SoundTag.FX_ENVIRONMENT_LIGHT, Effect = EffectTag.SPARKLES },
        "traffic light" => new() { Sound = SoundTag.FX_ENVIRONMENT_TRAFFIC_LIGHT },
        "bin" => new() { Sound = SoundTag.FX_ENVIRONMENT_TRASH_SHAKE, Effect = EffectTag.TRASH },
        "vehicle" => new() { Sound = SoundTag.FX_ENVIRONMENT_PARKING_CAR },
        _ => null,
    };

    protected override void Started()
    {
        base.Started();
        OnClickEvent += Answer;
    }

    void Answer()
    {
        SoundManager.GetInstance().Play(Sound);
        if (Effect is not { } effect) return;
        float height = (Get<SpriteRenderer>()?.Picture?.Bounds.Top ?? 1) * 0.7f;
        // Leaves fall in the colours of the season.
        string? sub = effect == EffectTag.LEAVES ? $"{(int)SeasonManager.GetCurrentSeason() + 1}" : null;
        EffectManager.GetInstance().CreateEffect(effect, sub, Object.Position + new Vector3(0, height, 0), null, 0);
    }
}
