using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>Loudness as ears weigh it: lows count less, highs a little more.</summary>
public static class Level
{
    /// <summary>Weighted power in steps of 25 ms. The numbers are those of every loudness meter at this sample rate.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static double[] Steps(ReadOnlySpan<float> sound)
    {
        const int step = Tune.RATE / 40;
        var power = new double[sound.Length / step + 1];
        double a1 = 0, a2 = 0, b1 = 0, b2 = 0;
        for (int start = 0, k = 0; start < sound.Length; start += step, k++)
        {
            double sum = 0;
            foreach (float x in sound[start..Math.Min(start + step, sound.Length)])
            {
                double y = 1.5308412300503478 * x + a1;
                a1 = -2.6509799951547297 * x + 1.6636551132560204 * y + a2;
                a2 = 1.1690790799215869 * x - 0.7125954280732254 * y;
                double z = 0.9995600645425144 * y + b1;
                b1 = -1.999120129085029 * y + 1.9891696736297957 * z + b2;
                b2 = 0.9995600645425144 * y - 0.9891990357870394 * z;
                sum += z * z;
            }
            power[k] = sum / step;
        }
        return power;
    }

    /// <summary>The loudest tenth of a second, in dB: what counts for short sounds.</summary>
    public static double Loudest(ReadOnlySpan<float> sound)
    {
        var steps = Steps(sound);
        double best = 1e-12;
        for (int i = 0; i < steps.Length; i++)
        {
            double sum = 0;
            for (int k = i; k < Math.Min(i + 4, steps.Length); k++) sum += steps[k] / 4;
            best = Math.Max(best, sum);
        }
        return 10 * Math.Log10(best);
    }

    /// <summary>The middle loudness of something long, leaving out its pauses.</summary>
    public static double Average(ReadOnlySpan<float> sound)
    {
        var steps = Steps(sound);
        var blocks = Enumerable.Range(0, Math.Max(steps.Length / 4 - 3, 1))
            .Select(i => steps.Skip(i * 4).Take(16).Average()).Where(p => p > 1e-7).ToArray();
        if (blocks.Length == 0) return -120;
        double gate = blocks.Average() / 10;
        return -0.691 + 10 * Math.Log10(blocks.Where(p => p > gate).Average());
    }

    public static double Peak(ReadOnlySpan<float> sound)
    {
        float peak = 0;
        foreach (float x in sound) peak = Math.Max(peak, Math.Abs(x));
        return Tune.Db(peak);
    }

    /// <summary>Brings a sound to its loudness; peaks that would pass the ceiling are held back softly.</summary>
    public static void Set(float[] sound, double loudness, double ceiling)
    {
        float gain = Tune.Gain(loudness - Loudest(sound)), top = Tune.Gain(ceiling);
        for (int i = 0; i < sound.Length; i++) sound[i] *= gain;
        if (Peak(sound) <= ceiling) return;
        var limiter = new Limiter(top);
        limiter.Run([], sound.AsSpan(0, Math.Min(Limiter.BLOCK, sound.Length)));
        for (int i = 0; i < sound.Length; i += Limiter.BLOCK)
        {
            var now = sound.AsSpan(i, Math.Min(Limiter.BLOCK, sound.Length - i));
            int after = Math.Min(i + Limiter.BLOCK, sound.Length);
            limiter.Run(now, sound.AsSpan(after, Math.Min(Limiter.BLOCK, sound.Length - after)));
        }
    }
}
