using System.Runtime.CompilerServices;

namespace Art.Sound;

public enum Shape { Hit, Swell, Hold }

/// <summary>How loud a moment is between its beginning (0) and end (1).</summary>
static class Curve
{
    /// <summary>Samples between which loudness moves in a straight line.</summary>
    public const int STEP = 16;

    public static float At(Shape shape, float u, float attack) => shape switch
    {
        Shape.Hit => Math.Min(u / attack, 1) * (1 - u) * (1 - u) * (1 - u),
        Shape.Swell => 16 * u * u * (1 - u) * (1 - u),
        _ => Smooth(Math.Min(u, 1 - u) / attack),
    };

    static float Smooth(float x) => x >= 1 ? 1 : x * x * (3 - 2 * x);
}

/// <summary>Air, cloth, brushes, wind: noise in a band that moves from one frequency to another.</summary>
public sealed class Hiss(float seconds, float from, float to, float q, float force, Shape shape, int seed) : Voice
{
    readonly int length = (int)(seconds * Tune.RATE);
    readonly Dice dice = new(seed);
    readonly float attack = Math.Min(shape == Shape.Hit ? 0.002f / seconds : 0.12f, 0.5f);
    Filter band;
    float level;
    int time, tuned;

    [MethodImpl(NOW)]
    public override bool Add(Span<float> mix)
    {
        int count = Math.Min(mix.Length, length - time);
        for (int i = 0; i < count;)
        {
            int end = Math.Min(i + Curve.STEP, count);
            float goal = force * Curve.At(shape, (time + end - i) / (float)length, attack);
            float rise = (goal - level) / (end - i);
            if (time >= tuned)
            {
                band.Set(from * MathF.Pow(to / from, time / (float)length), q);
                tuned = time + 4 * Curve.STEP;
            }
            var filter = band;
            for (time += end - i; i < end; i++)
            {
                filter.Run(dice.Wide());
                mix[i] += filter.Band * (level += rise);
            }
            band = filter;
        }
        return time < length;
    }
}

/// <summary>Drops, birds, squeaks, thuds: a wave whose pitch slides, may warble and growl.</summary>
public sealed class Slide(Wave wave, float seconds, float from, float to, float force, Shape shape,
    float warble = 0, float speed = 6, float attack = 0.004f) : Voice
{
    readonly int length = (int)(seconds * Tune.RATE);
    readonly float start = Math.Min(shape == Shape.Hit ? attack / seconds : 0.15f, 0.5f);
    readonly float[] period = wave.For(Math.Max(from, to) * (1 + warble));
    float phase, level;
    int time;

    [MethodImpl(NOW)]
    public override bool Add(Span<float> mix)
    {
        int count = Math.Min(mix.Length, length - time);
        for (int i = 0; i < count;)
        {
            int end = Math.Min(i + Curve.STEP, count);
            float goal = force * Curve.At(shape, (time + end - i) / (float)length, start);
            float rise = (goal - level) / (end - i);
            float bend = 1 + warble * MathF.Sin(2 * MathF.PI * speed * time / Tune.RATE);
            float step = from * MathF.Pow(to / from, time / (float)length) * bend / Tune.RATE;
            for (time += end - i; i < end; i++)
            {
                if ((phase += step) >= 1) phase -= 1;
                mix[i] += Wave.Read(period, phase) * (level += rise);
            }
        }
        return time < length;
    }
}
