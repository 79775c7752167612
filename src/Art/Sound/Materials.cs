using System.Globalization;
using static Art.Sound.Instruments;

namespace Art.Sound;

/// <summary>What the market is made of. 'size' 1 is the usual thing; smaller things sound higher.</summary>
public sealed partial class Take
{
    static readonly Wave
        Rubber = new(n => n % 2 == 1 ? 1.0 / n : 0.3 / n),
        Engine = new(n => Math.Exp(-n * 0.16) * (n % 2 == 0 ? 1 : 0.6)),
        Throat = new(n => Math.Exp(-0.5 * Math.Pow((n - 3) / 2.2, 2)) + 0.3 / n);

    public Voice Air(float seconds, float from, float to, float q, float force, Shape shape)
        => new Hiss(seconds, from, to, q, force, shape, Seed);

    public Take Noise(double at, float seconds, float from, float to, float q, float force, Shape shape)
        => Add(at, Air(seconds, from, to, q, force, shape));

    /// <summary>A plain whistle that slides.</summary>
    public Take Tone(double at, float seconds, float from, float to, float force, Shape shape,
        float warble = 0, float speed = 6)
        => Add(at, new Slide(Wave.Sine, seconds, from, to, force, shape, warble, speed));

    /// <summary>An animal or a horn with a bulb: a narrow throat that may rattle.</summary>
    public Take Grunt(double at, float seconds, float from, float to, float force, float rattle = 0, float speed = 6)
        => Add(at, new Slide(Throat, seconds, from, to, force, Shape.Hold, rattle, speed));

    /// <summary>One small hard thing that rings for a moment.</summary>
    public static Voice Tick(float hz, float force, float ring)
        => new Struck(hz, force, [new(1, 1, ring), new(2.35f, 0.5f, ring * 0.6f), new(4.1f, 0.25f, ring * 0.4f)]);

    /// <summary>A small change of size, so that two of the same kind differ.</summary>
    float Like(float size, float spread = 0.06f) => size * Dice.Between(1 - spread, 1 + spread);

    public Take Wood(double at, float size = 1, float force = 0.7f)
        => Add(at, new Struck(430 / Like(size), 0.5f * force, [
            new(1, 1, 0.09f), new(2.57f, 0.5f, 0.05f),
            new(4.95f, 0.35f * force, 0.025f), new(7.1f, 0.2f * force, 0.012f)]));

    public Take Thud(double at, float size = 1, float force = 0.8f) => Add(at, new Group(
        (0, new Slide(Wave.Sine, 0.16f * size, 170 / size, 75 / size, 0.8f * force, Shape.Hit)),
        (0, Air(0.05f, 500 / size, 250 / size, 0.8f, 0.6f * force, Shape.Hit))));

    public Take Box(double at, float size = 1, float force = 0.7f) => Add(at, new Group(
        (0, new Struck(185 / Like(size), 0.45f * force, [
            new(1, 1, 0.07f), new(1.72f, 0.7f, 0.05f), new(2.9f, 0.4f, 0.03f)])),
        (0, Air(0.06f, 1500 / size, 700 / size, 0.7f, 0.35f * force, Shape.Hit))));

    public Take Glass(double at, float size = 1, float force = 0.6f)
        => Add(at, new Struck(1750 / Like(size), 0.35f * force, [
            new(1, 1, 0.30f), new(2.32f, 0.7f, 0.22f), new(4.25f, 0.4f, 0.12f), new(6.6f, 0.2f, 0.05f)]));

    public Take Can(double at, float size = 1, float force = 0.7f) => Add(at, new Group(
        (0, new Struck(640 / Like(size), 0.32f * force, [
            new(1, 1, 0.10f), new(1.47f, 0.8f, 0.12f), new(2.09f, 0.7f, 0.09f), new(2.56f, 0.6f, 0.10f),
            new(3.9f, 0.5f, 0.06f), new(5.4f, 0.4f, 0.04f)])),
        (0, Air(0.02f, 3500, 2500, 1, 0.3f * force, Shape.Hit))));

    public Take Clay(double at, float size = 1, float force = 0.7f)
        => Add(at, new Struck(880 / Like(size), 0.4f * force, [
            new(1, 1, 0.07f), new(1.83f, 0.8f, 0.06f), new(3.1f, 0.5f, 0.04f), new(4.6f, 0.3f, 0.02f)]));

    public Take Coin(double at, float size = 1, float force = 0.6f) => Add(at, new Group(
        (0, new Struck(3300 / Like(size, 0.09f), 0.26f * force, [
            new(1, 1, 0.28f), new(1.52f, 0.8f, 0.22f), new(2.41f, 0.5f, 0.14f), new(0.53f, 0.35f, 0.06f)])),
        (0, Air(0.008f, 6000, 5000, 1, 0.3f * force, Shape.Hit))));

    public Take Coins(double at, int count, double seconds, float force = 0.6f)
    {
        for (int i = 0; i < count; i++)
        {
            double when = at + seconds * (i + Dice.Between(0, 0.6f)) / count;
            Coin(when, Dice.Between(0.75f, 1.3f), force * Dice.Between(0.5f, 1));
        }
        return this;
    }

    public Take Bell(double at, string note, float force = 0.7f)
        => Add(at, Glockenspiel(Tune.Hz(note), 1, force, Seed));

    public Take Paper(double at, double seconds, float force = 0.6f, float hz = 3600) => Grains(at, seconds, 130, d =>
    {
        float loud = d.Between(0.2f, 1), pitch = hz * d.Between(0.6f, 1.6f);
        return Air(d.Between(0.006f, 0.022f), pitch, pitch * 0.8f, 1.1f, force * loud * loud, Shape.Hit);
    });

    public Take Foil(double at, double seconds, float force = 0.6f) => Grains(at, seconds, 210, d =>
        new Struck(d.Between(3800, 9000), 0.35f * force * MathF.Pow(d.Between(0.2f, 1), 2), [
            new(1, 1, 0.010f), new(1.31f, 0.7f, 0.006f)]));

    public Take Leaves(double at, double seconds, float force = 0.5f, float hz = 5200) => Grains(at, seconds, 70, d =>
    {
        float pitch = hz * d.Between(0.6f, 1.5f);
        return Air(d.Between(0.02f, 0.06f), pitch, pitch * 1.2f, 1.3f, force * d.Between(0.2f, 1), Shape.Swell);
    });

    public Take Pour(double at, double seconds, float hz, float force = 0.5f, float ring = 0.02f, double each = 75)
        => Grains(at, seconds, each, d => new Struck(hz * d.Between(0.75f, 1.4f), 0.4f * force * d.Between(0.3f, 1), [
            new(1, 1, ring), new(2.3f, 0.5f, ring * 0.5f)]));

    public Take Bubble(double at, float size = 1, float force = 0.6f)
        => Add(at, new Slide(Wave.Sine, 0.09f * size, 420 / size, 900 / size, 0.6f * force, Shape.Hit,
            attack: 0.012f));

    public Take Bubbles(double at, double seconds, double each, float size = 1, float force = 0.5f)
        => Grains(at, seconds, each, d =>
        {
            float hz = d.Between(380, 1100) / size;
            float loud = 0.5f * force * d.Between(0.4f, 1);
            return new Slide(Wave.Sine, 0.035f * size + 12 / hz, hz, hz * 1.8f, loud, Shape.Hit);
        });

    public Take Drop(double at, float size = 1, float force = 0.6f) => Add(at, new Group(
        (0, new Slide(Wave.Sine, 0.05f, 1500 / size, 2300 / size, 0.5f * force, Shape.Hit)),
        (0, Air(0.01f, 5000, 4000, 1, 0.3f * force, Shape.Hit))));

    public Take Whoosh(double at, float seconds, float from, float to, float force = 0.5f)
        => Add(at, Air(seconds, from, to, 1.1f, force, Shape.Swell));

    public Take Steam(double at, float seconds, float force = 0.4f)
        => Add(at, Air(seconds, 5200, 3600, 0.6f, force, Shape.Hold));

    /// <summary>Rubber on rubber, a toy that is pressed, a hinge: a thin reed with a flutter.</summary>
    public Take Squeak(double at, float seconds, float from, float to, float force = 0.4f)
        => Add(at, new Slide(Rubber, seconds, from, to, 0.5f * force, Shape.Hold, 0.02f, 34));

    /// <summary>A spring that lets go.</summary>
    public Take Boing(double at, float seconds, float hz, float force = 0.7f)
        => Add(at, new Slide(Rubber, seconds, hz, hz * 1.25f, 0.45f * force, Shape.Hit, 0.16f, 17));

    public Take Creak(double at, double seconds, double from, double to, float force = 0.5f, float size = 1)
        => Ticks(at, seconds, from, to, u => new Struck(620 * Dice.Between(0.93f, 1.07f) / size,
            force * (0.15f + 0.3f * (float)Math.Sin(Math.PI * u)), [
                new(1, 1, 0.022f), new(1.9f, 0.8f, 0.016f), new(3.4f, 0.6f, 0.010f), new(5.2f, 0.3f, 0.006f)]));

    public Take Motor(double at, float seconds, float from, float to, float force = 0.6f) => Add(at, new Group(
        (0, new Slide(Engine, seconds, from, to, 0.35f * force, Shape.Hold, 0.03f, 11)),
        (0, new Slide(Engine, seconds, from * 0.503f, to * 0.497f, 0.25f * force, Shape.Hold, 0.04f, 7)),
        (0, Air(seconds, from * 6, to * 6, 0.8f, 0.16f * force, Shape.Hold))));

    /// <summary>A car that comes, passes and goes; its pitch sinks as it passes.</summary>
    public Take Pass(double at, float seconds, float hz, float force = 0.6f) => Add(at, new Group(
        (0, new Slide(Engine, seconds, hz, hz * 0.84f, 0.3f * force, Shape.Swell, 0.02f, 9)),
        (0, new Slide(Engine, seconds, hz * 0.503f, hz * 0.42f, 0.2f * force, Shape.Swell, 0.03f, 7)),
        (0, Air(seconds, 300, 520, 0.6f, 0.5f * force, Shape.Swell))));

    public Take Sweep(double at, float seconds, float force = 0.5f) => Add(at, new Group(
        (0, Air(seconds, 2400, 4200, 0.9f, force, Shape.Swell)),
        (seconds * 0.1f, Air(seconds * 0.8f, 6500, 7500, 1.5f, 0.4f * force, Shape.Swell))));

    public Take Splash(double at, float size = 1, float force = 0.6f) => Add(at, new Group(
            (0, Air(0.22f * size, 1800 / size, 700 / size, 0.7f, force, Shape.Hit)),
            (0, new Slide(Wave.Sine, 0.12f * size, 300 / size, 120 / size, 0.6f * force, Shape.Hit))))
        .Bubbles(at + 0.04, 0.25 * size, 50, size, 0.5f * force);

    public Take Toot(double at, float seconds, string notes, float force = 0.6f)
    {
        foreach (string note in notes.Split('+'))
            Add(at, new Slide(Throat, seconds, Tune.Hz(note) * 0.97f, Tune.Hz(note), 0.3f * force, Shape.Hold));
        return this;
    }

    /// <summary>A bird's whistle: each pair of numbers is a slide from one pitch to another.</summary>
    public Take Tweet(double at, double step, float length, float force, params float[] pitches)
    {
        float size = Like(1);
        for (int i = 0; i + 1 < pitches.Length; i += 2)
        {
            if (pitches[i] <= 0) continue;
            float from = pitches[i] / size, to = pitches[i + 1] / size;
            Tone(at + i / 2 * step, length, from, to, 0.4f * force, Shape.Swell, 0.012f, 42);
        }
        return this;
    }

    /// <summary>One of several remarks, each written as "sounds seconds tune...".</summary>
    public Take Say(Speaker who, params string[] remarks)
    {
        var words = Pick(remarks).Split(' ');
        float[] numbers = [.. words[1..].Select(w => float.Parse(w, CultureInfo.InvariantCulture))];
        return Say(0, who, words[0], numbers[0], 1, numbers[1..]);
    }

    public Take Say(double at, Speaker who, string sounds, float seconds, float force, params float[] tune)
        => Add(at, new Speech(who, sounds, seconds, force, Seed, tune));

    /// <summary>A clear glittering run upwards, for everything that shines.</summary>
    public Take Sparkle(double at, string notes, float force = 0.4f)
        => Phrase(at, 0.045, Glockenspiel, notes, force);
}
