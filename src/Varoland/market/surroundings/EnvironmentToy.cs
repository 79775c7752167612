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

    /// <param name="answers">What is heard and what flies, one tap after another.</param>
    public EnvironmentToy(params (SoundTag, EffectTag?)[] answers)
    {
        ClipsToPlay = Movements;
        this.answers = answers;
    }

    readonly (SoundTag Sound, EffectTag? Effect)[] answers;
    int taps;

    /// <summary>What a thing of the surroundings does, by its name; most only stand there.</summary>
    public static EnvironmentToy? Of(string thing) =>
        thing switch
        {
            "tree" => new(
                (SoundTag.FX_ENVIRONMENT_TREE, EffectTag.LEAVES),
                (SoundTag.FX_ENVIRONMENT_TREE, EffectTag.PILE_OF_LEAVES),
                (SoundTag.FX_ENVIRONMENT_BATS, EffectTag.BATS)
            ),
            "bush" => new((SoundTag.FX_ENVIRONMENT_GRASSLAND, EffectTag.LEAVES), (SoundTag.FX_ENVIRONMENT_MOLE, EffectTag.SOIL)),
            "bench" => new((SoundTag.FX_ENVIRONMENT_BENCH, null), (SoundTag.FX_ENVIRONMENT_CREAK, null)),
            "bike" => new((SoundTag.FX_ENVIRONMENT_BIKE, null)),
            "planter" => new(
                (SoundTag.FX_ENVIRONMENT_PLANTER, EffectTag.PETALS),
                (SoundTag.FX_ENVIRONMENT_PLANTER, EffectTag.BLOOMER),
                (SoundTag.FX_ENVIRONMENT_PLANTER, EffectTag.SUNFLOWER)
            ),
            "flowerpot" => new(
                (SoundTag.FX_ENVIRONMENT_FLOWERPOT_SHAKE, EffectTag.FLOWERS),
                (SoundTag.FX_ENVIRONMENT_FLOWERPOT_BRAKE, EffectTag.SOIL)
            ),
            "umbrella" => new((SoundTag.FX_ENVIRONMENT_UMBRELLA, null), (SoundTag.FX_ENVIRONMENT_THUNDER, null)),
            "hydrant" => new((SoundTag.FX_ENVIRONMENT_HYDRANT, EffectTag.WATER_FOUNTAIN)),
            "lamp" => new((SoundTag.FX_ENVIRONMENT_LIGHT, EffectTag.SPARKLES)),
            "traffic light" => new((SoundTag.FX_ENVIRONMENT_TRAFFIC_LIGHT, null)),
            "bin" => new((SoundTag.FX_ENVIRONMENT_TRASH_SHAKE, EffectTag.FLIES), (SoundTag.FX_ENVIRONMENT_TRASH_SPEW, EffectTag.TRASH)),
            "crop" => new((SoundTag.FX_ENVIRONMENT_GRASSLAND, EffectTag.STRAW), (SoundTag.FX_ENVIRONMENT_MOLE, EffectTag.SOIL)),
            "vehicle" => new((SoundTag.FX_ENVIRONMENT_PARKING_CAR, null)),
            _ => null,
        };

    protected override void Started()
    {
        base.Started();
        OnClickEvent.Listen(this, Answer);
    }

    void Answer()
    {
        var (sound, flying) = answers[taps++ % answers.Length];
        TheSounds.Play(sound);
        if (flying is not { } effect)
            return;
        float height = (Get<SpriteRenderer>()?.Picture?.Bounds.Top ?? 1) * 0.7f;
        // Leaves fall in the colours of the season.
        string? sub = effect is EffectTag.LEAVES or EffectTag.PILE_OF_LEAVES ? $"{(int)SeasonManager.GetCurrentSeason() + 1}" : null;
        EffectManager.GetInstance().CreateEffect(effect, sub, Object.Position + new Vector3(0, height, 0), null, 0);
    }
}
