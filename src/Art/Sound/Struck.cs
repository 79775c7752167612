using System.Numerics;
using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>A partial of a struck thing: frequency as a multiple of the note, level, seconds until it has faded by 60 dB.</summary>
public readonly record struct Partial(float Ratio, float Level, float Fade);

/// <summary>Bars, bells, glass, cans, wood: a few decaying sines, four of them computed at once.</summary>
public sealed class Struck : Voice
{
    readonly Vector4[] now, before, turn, loss;
    int left, hold;

    public Struck(float hz, float force, ReadOnlySpan<Partial> partials, float seconds = 99)
    {
        int groups = (partials.Length + 3) / 4;
        now = new Vector4[groups];
        before = new Vector4[groups];
        turn = new Vector4[groups];
        loss = new Vector4[groups];
        hold = (int)(Math.Min(seconds, 99) * Tune.RATE);
        for (int i = 0; i < partials.Length; i++)
        {
            var (ratio, level, fade) = partials[i];
            float angle = 2 * MathF.PI * hz * ratio / Tune.RATE;
            if (angle > 2.4f) continue;
            float keep = MathF.Pow(0.001f, 1 / (fade * Tune.RATE));
            turn[i / 4][i % 4] = 2 * keep * MathF.Cos(angle);
            loss[i / 4][i % 4] = keep * keep;
            before[i / 4][i % 4] = -force * level * MathF.Sin(angle) / keep;
            left = Math.Max(left, (int)(fade * 1.05f * Tune.RATE));
        }
    }

    [MethodImpl(NOW)]
    public override bool Add(Span<float> to)
    {
        int count = Math.Min(to.Length, left);
        for (int g = 0; g < now.Length; g++)
        {
            Vector4 y1 = now[g], y2 = before[g], a = turn[g], b = loss[g];
            for (int i = 0; i < count; i++)
            {
                var y = a * y1 - b * y2;
                y2 = y1;
                y1 = y;
                to[i] += Vector4.Dot(y, Vector4.One);
            }
            (now[g], before[g]) = (y1, y2);
        }
        if (hold > 0 && (hold -= count) <= 0) Damp();
        return (left -= count) > 0;
    }

    // A hand on the bar: everything fades within a tenth of a second.
    void Damp()
    {
        float keep = MathF.Pow(0.001f, 1 / (0.12f * Tune.RATE));
        for (int g = 0; g < turn.Length; g++)
        {
            turn[g] *= keep;
            loss[g] *= keep * keep;
        }
        left = Math.Min(left, (int)(0.15f * Tune.RATE));
    }
}
