using System.Runtime.CompilerServices;

namespace Art.Sound;

/// <summary>How a held tone behaves: wave, attack and release, how much of its highs come with loudness, tremble, breath.</summary>
public sealed record Breath(Wave Wave, float Attack, float Release)
{
    public float Bright { get; init; } = 8;
    public float Vibrato { get; init; }
    public float Air { get; init; }
    public float Spread { get; init; }
    public float Fade { get; init; }
}

/// <summary>Winds, reeds, strings, pads: a held wave, or two that drift against each other.</summary>
public sealed class Held : Voice
{
    const int STEP = 32;
    readonly Breath how;
    readonly float[] wave;
    readonly float hz, force;
    readonly int hold;
    readonly Dice dice;
    float one, two, level, smooth, tremble;
    int time;
    Filter air;

    public Held(Breath how, float hz, float seconds, float force, int seed)
    {
        (this.how, this.hz, this.force) = (how, hz, force);
        wave = how.Wave.For(hz);
        hold = (int)(seconds * Tune.RATE);
        dice = new Dice(seed);
        one = dice.Between(0, 1);
        two = dice.Between(0, 1);
        tremble = dice.Between(0, 1);
        if (how.Air > 0) air.Set(hz * 2, 1.5f);
    }

    [MethodImpl(NOW)]
    public override bool Add(Span<float> to)
    {
        for (int start = 0; start < to.Length; start += STEP)
        {
            int end = Math.Min(start + STEP, to.Length);
            float goal = Goal(time / (float)Tune.RATE), rise = (goal - level) / (end - start);
            float seconds = time / (float)Tune.RATE;

            // The tremble comes late, as with players who first find the note.
            tremble += 5.2f * (end - start) / Tune.RATE;
            float depth = how.Vibrato * Math.Clamp(seconds * 3 - 0.6f, 0, 1);
            float bend = 1 + depth * MathF.Sin(2 * MathF.PI * tremble) * 0.0006f;
            float step = hz * bend * (1 + how.Spread) / Tune.RATE;
            float step2 = hz * bend * (1 - how.Spread) / Tune.RATE;
            float edge = Math.Min(hz * how.Bright * (0.3f + level), 15000);
            float open = 1 - MathF.Exp(-2 * MathF.PI * edge / Tune.RATE);
            if (how.Air > 0) Blow(to[start..end], rise);
            float place = one, beside = two, loud = level, calm = smooth;
            bool pair = how.Spread > 0;
            for (int i = start; i < end; i++)
            {
                if ((place += step) >= 1) place -= 1;
                float x = Wave.Read(wave, place);
                if (pair)
                {
                    if ((beside += step2) >= 1) beside -= 1;
                    x = 0.6f * (x + Wave.Read(wave, beside));
                }
                calm += (x - calm) * open;
                to[i] += calm * (loud += rise) * force;
            }
            (one, two, level, smooth) = (place, beside, loud, calm);
            time += end - start;
            if (time > hold && level < 0.0005f) return false;
        }
        return true;
    }

    // The breath beside the tone.
    [MethodImpl(NOW)]
    void Blow(Span<float> to, float rise)
    {
        var filter = air;
        float loud = level * how.Air * force;
        for (int i = 0; i < to.Length; i++)
        {
            filter.Run(dice.Wide());
            to[i] += filter.Band * (loud += rise * how.Air * force);
        }
        air = filter;
    }

    float Goal(float t)
    {
        float held = hold / (float)Tune.RATE, body = how.Fade > 0 ? MathF.Exp(-t / how.Fade) : 1;
        float up = Math.Min(t / how.Attack, 1);
        up *= up * (3 - 2 * up);
        // Players of wind and strings lean into the middle of a long note.
        if (how.Vibrato > 0) body *= 0.82f + 0.18f * MathF.Sin(MathF.PI * Math.Min(t / held, 1));
        return t < held ? up * body : level * MathF.Exp(-STEP * 6f / (how.Release * Tune.RATE));
    }
}
