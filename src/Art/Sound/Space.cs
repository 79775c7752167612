using System.Numerics;
using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>A small bright room: four echo paths that feed each other and lose their highs on the way.</summary>
public sealed class Room(float seconds = 0.7f, float damp = 0.35f)
{
    const int SIZE = 2048, PATH1 = 1103, PATH2 = 1361, PATH3 = 1559, PATH4 = 1811;
    readonly Vector4[] echoes = new Vector4[SIZE];
    readonly float[] spread1 = new float[225], spread2 = new float[341];
    readonly Vector4 keep = new(
        Keep(PATH1, seconds), Keep(PATH2, seconds), Keep(PATH3, seconds), Keep(PATH4, seconds));
    Vector4 soft;
    int at, i1, i2;

    static float Keep(int path, float seconds) => MathF.Pow(0.001f, path / (seconds * Tune.RATE));

    /// <summary>Adds what the room answers to both ears.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(ReadOnlySpan<float> from, Span<float> left, Span<float> right, float amount)
    {
        for (int i = 0; i < from.Length; i++)
        {
            float x = Scatter(spread2, ref i2, Scatter(spread1, ref i1, from[i]));
            var back = new Vector4(echoes[at - PATH1 & SIZE - 1].X, echoes[at - PATH2 & SIZE - 1].Y,
                echoes[at - PATH3 & SIZE - 1].Z, echoes[at - PATH4 & SIZE - 1].W);
            soft += (back - soft) * (1 - damp);
            echoes[at] = (soft - new Vector4(0.5f * Vector4.Dot(soft, Vector4.One))) * keep + new Vector4(x);
            at = at + 1 & SIZE - 1;
            left[i] += amount * (back.X - back.Z);
            right[i] += amount * (back.Y - back.W);
        }
    }

    // Blurs a click into a small cloud, so that hits do not rattle.
    static float Scatter(float[] line, ref int i, float x)
    {
        float old = line[i], into = x + 0.6f * old;
        line[i] = into;
        if (++i == line.Length) i = 0;
        return old - 0.6f * into;
    }
}

/// <summary>Two slowly moving copies, one for each ear.</summary>
public sealed class Chorus(float depth)
{
    readonly float[] line = new float[2048];
    int at;
    float swing;

    public (float Left, float Right) Run(float x)
    {
        line[at & 2047] = x;
        if ((swing += 0.55f / Tune.RATE) >= 1) swing -= 1;
        float move = MathF.Abs(2 * swing - 1) * 180;
        float left = Read(500 + move), right = Read(720 - move);
        at++;
        return (x + depth * (left - x * 0.3f), x + depth * (right - x * 0.3f));
    }

    float Read(float back)
    {
        int whole = (int)back;
        float a = line[(at - whole) & 2047], b = line[(at - whole - 1) & 2047];
        return a + (b - a) * (back - whole);
    }
}

public static class Warmth
{
    /// <summary>Rounds loud peaks like a small amplifier; quiet sound passes unchanged.</summary>
    public static float Soft(float x)
    {
        x = Math.Clamp(x, -3, 3);
        return x * (27 + x * x) / (27 + 9 * x * x);
    }
}

/// <summary>Looks one block ahead and turns down before a peak arrives: no sample ever passes the ceiling.</summary>
public sealed class Limiter(float ceiling)
{
    public const int BLOCK = 128;
    float gain = 1, need = 1;

    /// <summary>'next' is the block after 'now': its peak decides where the gain must be when 'now' ends.</summary>
    public void Run(Span<float> now, ReadOnlySpan<float> next)
    {
        float peak = 0;
        foreach (float x in next) peak = Math.Max(peak, Math.Abs(x));
        float ahead = peak > ceiling ? ceiling / peak : 1;
        float goal = Math.Min(Math.Min(need, ahead), gain + 0.004f);
        for (int i = 0; i < now.Length; i++)
            now[i] *= gain + (goal - gain) * i / now.Length;
        (gain, need) = (goal, ahead);
    }
}
