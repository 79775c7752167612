using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>One sounding note. It mixes itself into what is there and tells whether it goes on.</summary>
public abstract class Voice
{
    /// <summary>Compiles the inner loops at their best from the first call: most effects are rendered only once.</summary>
    protected const MethodImplOptions NOW = MethodImplOptions.AggressiveOptimization;

    public abstract bool Add(Span<float> to);
}

/// <summary>One sine bends another: electric pianos, bells with a bite, cartoon springs.</summary>
public sealed class Fm(float hz, float seconds, float force, float ratio, float depth, float fade) : Voice
{
    readonly float[] sine = Wave.Sine.For(hz);
    readonly float keep = MathF.Pow(0.001f, 1 / (fade * Tune.RATE));
    readonly float dull = MathF.Pow(0.001f, 1 / (fade * 0.4f * Tune.RATE));
    readonly int hold = (int)(seconds * Tune.RATE);
    float level = force, bend = depth / (2 * MathF.PI), one, two;
    int time;

    [MethodImpl(NOW)]
    public override bool Add(Span<float> to)
    {
        float release = time > hold ? 0.9992f : 1;
        for (int i = 0; i < to.Length; i++, time++)
        {
            if ((one += hz / Tune.RATE) >= 1) one -= 1;
            if ((two += hz * ratio / Tune.RATE) >= 1) two -= 1;
            float place = one + bend * Wave.Read(sine, two);
            place -= MathF.Floor(place);
            to[i] += Wave.Read(sine, place) * level * Math.Min(time * 0.01f, 1);
            level *= keep * release;
            bend *= dull;
        }
        return level > 0.0003f;
    }
}

/// <summary>Plays what was rendered before: drum hits, and effects inside other effects.</summary>
public sealed class Replay(float[] clip, float force, float speed = 1) : Voice
{
    float at;

    [MethodImpl(NOW)]
    public override bool Add(Span<float> to)
    {
        for (int i = 0; i < to.Length; i++, at += speed)
        {
            int k = (int)at;
            if (k + 1 >= clip.Length) return false;
            to[i] += force * (clip[k] + (clip[k + 1] - clip[k]) * (at - k));
        }
        return true;
    }
}

/// <summary>Several voices as one, each with its own delay in seconds.</summary>
public sealed class Group(params (float After, Voice Voice)[] parts) : Voice
{
    readonly int[] start = [.. parts.Select(p => (int)(p.After * Tune.RATE))];
    int time;

    public override bool Add(Span<float> to)
    {
        bool goesOn = false;
        for (int i = 0; i < parts.Length; i++)
        {
            if (start[i] < 0) continue;
            int skip = Math.Max(start[i] - time, 0);
            if (skip >= to.Length || parts[i].Voice.Add(to[skip..])) goesOn = true;
            else start[i] = -1;
        }
        time += to.Length;
        return goesOn;
    }
}
