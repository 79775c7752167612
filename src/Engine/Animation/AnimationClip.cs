using System.Numerics;

namespace Engine;

/// <summary>
/// A movement written as code: it says where parts are at a time, seen from how they rest. Figures that are drawn part by part need no
/// code here; they ask the animator for its state and time.
/// </summary>
public sealed class AnimationClip(string name, float seconds, Action<Posing, float>? pose = null)
{
    readonly List<(float At, Action<SceneObject> Call)> events = [];

    public string Name => name;
    public float Seconds => seconds;
    public bool Loops { get; init; }

    public IReadOnlyList<(float At, Action<SceneObject> Call)> Events => events;

    /// <summary>Calls something on the animator's object at a time of the clip.</summary>
    public AnimationClip At(float time, Action<SceneObject> call)
    {
        events.Add((time, call));
        return this;
    }

    internal void Pose(Posing posing, float time) => pose?.Invoke(posing, time);
}

/// <summary>A part as a clip moves it. What a clip doesn't say stays at rest.</summary>
public sealed class PartPose
{
    public Vector3 Move { get; set; }
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Degrees against the clock.</summary>
    public float Turn { get; set; }

    /// <summary>For parts of the interface.</summary>
    public float Alpha { get; set; } = 1;

    internal SceneObject? Object;
    internal Vector3 Moved;
    internal Vector3 RestScale;
    internal Quaternion RestRotation;

    internal void Reset() => (Move, Scale, Turn, Alpha) = (default, Vector2.One, 0, 1);

    internal void Apply()
    {
        if (Object.Alive() is not { } part)
            return;
        // Movements of the part by other code meanwhile are not undone.
        if (Move != Moved)
            part.LocalPosition += Move - Moved;
        Moved = Move;
        part.LocalScale = RestScale * new Vector3(Scale, 1);
        part.LocalRotation = Turn == 0 ? RestRotation : RestRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Turn * MathF.PI / 180);
        if (part.Get<CanvasGroup>() is { } group)
            group.Alpha = Alpha;
        else if (Alpha < 1 && part.Rect != null)
            part.Add<CanvasGroup>().Alpha = Alpha;
    }
}

/// <summary>The parts below an animator by name; the animator's own object has the empty name.</summary>
public sealed class Posing(SceneObject root)
{
    readonly Dictionary<string, PartPose> parts = [];

    public PartPose this[string name]
    {
        get
        {
            if (parts.TryGetValue(name, out var known) && (known.Object == null || known.Object.IsAlive()))
                return known;
            var part = name.Length == 0 ? root : root.Find(name);
            return parts[name] = new()
            {
                Object = part,
                RestScale = part?.LocalScale ?? default,
                RestRotation = part?.LocalRotation ?? default,
            };
        }
    }

    internal void Begin()
    {
        foreach (var part in parts.Values)
            part.Reset();
    }

    internal void Apply()
    {
        foreach (var part in parts.Values)
            part.Apply();
    }

    /// <summary>Puts everything back to rest and forgets it, as it may be arranged anew until the next clip.</summary>
    internal void End()
    {
        if (parts.Count == 0)
            return;
        Begin();
        Apply();
        parts.Clear();
    }
}
