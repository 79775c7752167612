using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>A plucked string: a burst of noise running round a loop that loses its highs.</summary>
public sealed class Pluck : Voice
{
    readonly float[] loop;
    readonly float soft, tune;
    float keep, last, passIn, passOut;
    int at, left, hold;

    public Pluck(float hz, float seconds, float force, float bright, float fade, int seed)
    {
        float period = Tune.RATE / hz;
        soft = 0.5f - 0.42f * bright;
        int size = (int)(period - soft - 0.3f);
        float rest = period - soft - size;
        tune = (1 - rest) / (1 + rest);
        keep = MathF.Pow(0.001f, 1 / (fade * hz));
        loop = new float[size];
        hold = (int)(seconds * Tune.RATE);
        left = (int)((seconds + 0.2f) * Tune.RATE);

        // A thumb pulls the string at a fifth of its length: one push that way, one back. The flesh takes the edge
        // off, so hard and bright plucks keep more highs. A little noise is the skin on the string.
        var dice = new Dice(seed);
        loop[0] = 1;
        loop[size / 5] -= 1;
        for (int i = 0; i < size; i++) loop[i] += 0.04f * dice.Wide();
        float flesh = 0.06f + 0.5f * bright * bright, one = 0, two = 0, mean = 0, power = 0;
        for (int i = 0; i < 3 * size; i++)
        {
            one += (loop[i % size] - one) * flesh;
            two += (one - two) * Math.Min(flesh * 2, 1);
            if (i >= 2 * size) loop[i % size] = two;
        }
        for (int pass = 0; pass < 8; pass++) Stiffen();
        foreach (float x in loop) mean += x / size;
        for (int i = 0; i < size; i++) power += MathF.Pow(loop[i] -= mean, 2) / size;
        float level = 0.2f * force / MathF.Sqrt(power);
        for (int i = 0; i < size; i++) loop[i] *= level;
    }

    // In a stiff string the highs run ahead: the push becomes a small slur instead of a crack.
    void Stiffen()
    {
        float before = loop[^1], y = 0;
        float[] old = [.. loop];
        for (int i = 0; i < 2 * old.Length; i++)
        {
            float x = old[i % old.Length];
            y = before + 0.7f * (y - x);
            before = x;
            loop[i % old.Length] = y;
        }
    }

    [MethodImpl(NOW)]
    public override bool Add(Span<float> to)
    {
        int count = Math.Min(to.Length, left);
        for (int i = 0; i < count; i++)
        {
            float x = loop[at];
            to[i] += x;
            float y = keep * (x + soft * (last - x));
            last = x;
            passOut = tune * (y - passOut) + passIn;
            passIn = y;
            loop[at] = passOut;
            if (++at == loop.Length) at = 0;
        }
        if (hold > 0 && (hold -= count) <= 0) keep *= MathF.Pow(0.001f, loop.Length / (0.15f * Tune.RATE));
        return (left -= count) > 0;
    }
}
