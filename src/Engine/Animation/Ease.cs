namespace Engine;

/// <summary>Curves by name: how far something is at a part of its time, both from 0 to 1. Some go beyond and come back.</summary>
public static class Ease
{
    const float OVER = 1.70158f;

    public static readonly Func<float, float> Linear = static t => t;

    static readonly Dictionary<string, Func<float, float>> Ins = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Quad"] = static t => t * t,
        ["Cubic"] = static t => t * t * t,
        ["Quart"] = static t => t * t * t * t,
        ["Quint"] = static t => t * t * t * t * t,
        ["Sine"] = static t => 1 - MathF.Cos(t * MathF.PI / 2),
        ["Expo"] = static t => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10),
        ["Circ"] = static t => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t)),
        ["Back"] = static t => t * t * ((OVER + 1) * t - OVER),
        ["Elastic"] = static t => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * t - 10) * MathF.Sin((t * 10 - 10.75f) * MathF.Tau / 3),
        ["Bounce"] = static t => 1 - BounceOut(1 - t),
    };

    /// <summary>A curve by a name such as "easeOutQuart", "easeInOutBack" or "linear"; unknown ones are straight.</summary>
    public static Func<float, float> Named(string name)
    {
        foreach (var (start, make) in Kinds)
            if (name.StartsWith(start, StringComparison.OrdinalIgnoreCase) && Ins.TryGetValue(name[start.Length..], out var curve))
                return make(curve);
        return Linear;
    }

    // The longer name first.
    static readonly (string Start, Func<Func<float, float>, Func<float, float>> Make)[] Kinds =
    [
        ("easeInOut", static curve => t => t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2),
        ("easeIn", static curve => curve),
        ("easeOut", static curve => t => 1 - curve(1 - t)),
    ];

    static float BounceOut(float t)
    {
        const float n = 7.5625f,
            d = 2.75f;
        if (t < 1 / d)
            return n * t * t;
        if (t < 2 / d)
            return n * (t -= 1.5f / d) * t + 0.75f;
        if (t < 2.5f / d)
            return n * (t -= 2.25f / d) * t + 0.9375f;
        return n * (t -= 2.625f / d) * t + 0.984375f;
    }
}
