namespace Art;

/// <summary>The game's curves. t runs from 0 to 1 over the given time; s is seconds.</summary>
public static class Motion
{
    /// <summary>Scale of things that pop up: from 60 % past full size and back.</summary>
    public static float Pop(float t) { float u = t - 1; return 0.6f + 0.4f * (1 + 2.7f * u * u * u + 1.7f * u * u); }

    /// <summary>Width and height of a thing that lands, is refilled or is tapped: flat, tall, at rest. The area stays the same.</summary>
    public static (float X, float Y) Land(float t)
    {
        float y = 1 - 0.16f * MathF.Exp(-4.2f * t) * MathF.Cos(t * 11.5f) * (1 - t);
        return (1 / y, y);
    }

    /// <summary>World units per step cycle: people who hurry take longer steps, not only quicker ones.</summary>
    public static float Stride(float speed) => 0.37f + 0.28f * speed;

    /// <summary>A wave between -1 and 1 with the given period.</summary>
    public static float Wave(float s, float period, float shift = 0) => MathF.Sin((s / period + shift) * MathF.Tau);

    /// <summary>A value that eases from key to key, given as time, value, time, value. It rests for a moment at each key.</summary>
    public static float Key(float t, params ReadOnlySpan<float> keys)
    {
        if (t <= keys[0]) return keys[1];
        for (int i = 2; i < keys.Length; i += 2)
        {
            if (t >= keys[i]) continue;
            float u = (t - keys[i - 2]) / (keys[i] - keys[i - 2]);
            return keys[i - 1] + (keys[i + 1] - keys[i - 1]) * u * u * (3 - 2 * u);
        }
        return keys[^1];
    }
}
