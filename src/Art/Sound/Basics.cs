using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>Pitches and levels. Note names are small letters with an octave: "f4", "bb3", "c#5".</summary>
public static class Tune
{
    public const int RATE = 44100;

    public static float Hz(double midi) => (float)(440 * Math.Pow(2, (midi - 69) / 12));

    public static float Hz(string note) => Hz(Midi(note));

    public static float Gain(double db) => (float)Math.Pow(10, db / 20);

    public static double Db(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));

    public static int Midi(string note) => Class(note, out int at) + 12 * (note[at] - '0' + 1);

    /// <summary>The distance above c, and where the name goes on after its letter and signs.</summary>
    public static int Class(string name, out int next)
    {
        int steps = "c d ef g a b".IndexOf(char.ToLowerInvariant(name[0]));
        if (steps < 0) throw new FormatException($"'{name}' is no note");
        for (next = 1; next < name.Length && name[next] is '#' or 'b'; next++)
            steps += name[next] == '#' ? 1 : -1;
        return steps;
    }
}

/// <summary>Small, fast and repeatable: the same seed always makes the same sound.</summary>
public sealed class Dice(int seed)
{
    uint state = (uint)seed * 2654435761u ^ 0x9E3779B9u | 1;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Wide()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / 2147483648f);
    }

    public float Between(float low, float high) => low + (high - low) * (Wide() * 0.5f + 0.5f);
}

/// <summary>Low, band and high pass in one; stays calm while its frequency moves.</summary>
public struct Filter
{
    float g, k, a, s1, s2;
    public float Low, Band, High;

    public Filter(float hz, float q) => Set(hz, q);

    public void Set(float hz, float q)
    {
        g = MathF.Tan(MathF.PI * Math.Clamp(hz, 10, 20000) / Tune.RATE);
        k = 1 / q;
        a = 1 / (1 + g * (g + k));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Run(float x)
    {
        float high = (x - (g + k) * s1 - s2) * a, band = g * high + s1, low = g * band + s2;
        s1 = g * high + band;
        s2 = g * band + low;
        (High, Band, Low) = (high, band, low);
    }
}

/// <summary>One period of a tone, stored once per octave with only those harmonics that fit below 16 kHz.</summary>
public sealed class Wave
{
    const int SIZE = 2048, OCTAVES = 10;
    const float LOWEST = 40;
    static readonly double[] Circle = [.. Enumerable.Range(0, SIZE).Select(i => Math.Sin(2 * Math.PI * i / SIZE))];
    readonly float[][] octaves = new float[OCTAVES][];

    public static readonly Wave Sine = new(n => n == 1 ? 1 : 0);

    public Wave(Func<int, double> harmonic)
    {
        for (int o = 0; o < OCTAVES; o++)
        {
            var wave = octaves[o] = new float[SIZE + 1];
            int top = Math.Clamp((int)(16000 / (LOWEST * Math.Pow(2, o))), 1, 120);
            for (int n = 1; n <= top; n++)
            {
                double level = harmonic(n);
                if (level == 0) continue;
                for (int i = 0; i <= SIZE; i++)
                    wave[i] += (float)(level * Circle[n * i % SIZE]);
            }
        }
    }

    public float[] For(float hz)
        => octaves[Math.Clamp((int)MathF.Ceiling(MathF.Log2(hz / LOWEST)), 0, OCTAVES - 1)];

    /// <summary>Reads at a place from 0 to 1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Read(float[] wave, float place)
    {
        float at = place * SIZE;
        int i = (int)at;
        return wave[i] + (wave[i + 1] - wave[i]) * (at - i);
    }
}
