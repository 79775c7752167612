namespace Varoland;

/// <summary>A duck who leads her two ducklings from one side of the water to another. A tap on the water draws rings.</summary>
public sealed class Pond : InputEventBehaviour
{
    const float WAVE_DELAY_SECONDS = 5;
    const float SECOND_WAVE_DELAY = 2.5f;
    const float SECOND_WAVE_CHANCE = 0.33f;
    const float DEPTH = 0.05f;

    /// <summary>Rings appear on this part of the way that is left, so that the ducks swim into them.</summary>
    const float AHEAD = 0.25f;

    /// <summary>Parts of a way that they swim in a second.</summary>
    const float SLOWEST = 0.05f;
    const float FASTEST = 0.075f;

    static readonly Vector3[] DUCK_DISTANCE_DEFAULT = [new(-0.5f, 0, -0.5f), new(0.5f, 0, -0.25f)];

    readonly Vector3[] distances = [.. DUCK_DISTANCE_DEFAULT];
    Vector3 from;
    Vector3 to;
    float progress;
    float speed;
    double latestWave;

    /// <summary>The mother first.</summary>
    public required IReadOnlyList<SceneObject> Ducks { get; init; }

    /// <summary>Where on the water they turn.</summary>
    public required IReadOnlyList<Vector3> Waypoints { get; init; }

    protected override void Created()
    {
        base.Created();
        var (min, max) = (Waypoints.Aggregate(Vector3.Min), Waypoints.Aggregate(Vector3.Max));
        Object.Add(new BoxCollider { Center = (min + max) / 2, Size = max - min + new Vector3(1, DEPTH, 1) });
        to = Waypoints.Random(Host.ScenicRandom);
        NextRoute();
    }

    void NextRoute()
    {
        from = to;
        to = Waypoints.Where(w => w != from).Random(Host.ScenicRandom);
        progress = 0;
        speed = float.Lerp(SLOWEST, FASTEST, Host.ScenicRandom.NextSingle());
        foreach (int i in Enumerable.Range(0, distances.Length))
            distances[i] =
                DUCK_DISTANCE_DEFAULT[i] * new Vector3(0.5f + Host.ScenicRandom.NextSingle(), 0, 0.5f + Host.ScenicRandom.NextSingle());
        // A duck is drawn looking to the left.
        var way = to - from;
        foreach (var duck in Ducks)
            if (duck.Get<SpriteRenderer>() is { } sprite)
                sprite.Mirrored = way.X > way.Z;
    }

    protected override void EachFrame()
    {
        progress += Time.Delta * speed;
        if (progress >= 1)
            NextRoute();
        // Slow when they set off and when they arrive.
        Ducks[0].LocalPosition = Vector3.Lerp(from, to, (1 - MathF.Cos(progress * MathF.PI)) / 2);
        for (int i = 1; i < Ducks.Count; i++)
            Ducks[i].LocalPosition = Vector3.Lerp(Ducks[i].LocalPosition, Ducks[i - 1].LocalPosition + distances[i - 1], progress);

        if (Time.Now - latestWave <= WAVE_DELAY_SECONDS)
            return;
        CreateWave();
        if (Host.ScenicRandom.NextSingle() < SECOND_WAVE_CHANCE)
            Delay(SECOND_WAVE_DELAY, CreateWave);
    }

    void CreateWave()
    {
        latestWave = Time.Now;
        CreateWave(Ducks[0].Parent!.ToWorld(Vector3.Lerp(Ducks[0].LocalPosition, to + distances[0], AHEAD)));
    }

    /// <summary>On the water, so that ducks swim over it.</summary>
    void CreateWave(Vector3 position)
    {
        var wave = EffectManager.GetInstance().CreateEffect(EffectTag.WAVES, position, Object, 0);
        wave.Object.Add(new DepthGroup { Order = ElementPart.SHADOW_ORDER });
    }

    public override void OnSingleClick(PointerEvent e)
    {
        base.OnSingleClick(e);
        if (TheFloor.Controller.TryGetElementPositionFromEvent(e, out var point, false))
            CreateWave(point.SwitchYZ());
    }
}
