namespace Art.Sound;

/// <summary>Makes one note: frequency, seconds until it is let go, force from 0 to 1, and a seed for small differences.</summary>
public delegate Voice Instrument(float hz, float seconds, float force, int seed);

/// <summary>The band of the toy market. Every level is set so that equal force sounds equally loud.</summary>
public static class Instruments
{
    static readonly Wave
        Reed = new(n => n % 2 == 1 ? 1 / Math.Pow(n, 1.15) : 0.12 / n),
        Free = new(n => (n % 3 == 0 ? 0.5 : 1) / Math.Pow(n, 0.9)),
        Pipe = new(n => n switch { 1 => 1, 2 => 0.42, 3 => 0.2, 4 => 0.07, 5 => 0.03, _ => 0 }),
        Bow = new(n => 1 / Math.Pow(n, 1.1) * (n % 5 == 0 ? 0.4 : 1)),
        Horn = new(n => Math.Exp(-0.5 * Math.Pow((n - 2.2) / 2.4, 2)) + 0.25 / n),
        Nose = new(n => n <= 12 ? new[] { .5, .8, 1, .7, .35, .25, .2, .14, .1, .07, .05, .03 }[n - 1] : 0);

    static readonly Breath
        FluteBreath = new(Pipe, 0.05f, 0.09f) { Air = 0.05f, Vibrato = 7, Bright = 10 },
        ClarinetBreath = new(Reed, 0.035f, 0.07f) { Vibrato = 3, Bright = 11, Air = 0.006f },
        AccordionBreath = new(Free, 0.03f, 0.06f) { Spread = 0.0028f, Bright = 9 },
        PadBreath = new(Bow, 0.35f, 0.6f) { Spread = 0.0022f, Bright = 3.2f },
        StringsBreath = new(Bow, 0.09f, 0.2f) { Spread = 0.0016f, Vibrato = 5, Bright = 6 },
        TubaBreath = new(Horn, 0.025f, 0.06f) { Bright = 5, Fade = 0.7f },
        BassoonBreath = new(Nose, 0.025f, 0.05f) { Vibrato = 2, Bright = 8 },
        WhistleBreath = new(Wave.Sine, 0.04f, 0.07f) { Air = 0.09f, Vibrato = 12, Bright = 20 };

    static Instrument Play(Breath how, float level)
        => (hz, seconds, force, seed) => new Held(how, hz, seconds, level * force, seed);

    // A string and the wooden body that answers it.
    static Instrument Pull(float level, float bright, float fade, float body)
        => (hz, seconds, force, seed) => new Group(
            (0, new Pluck(hz, seconds, level * force, bright * (0.7f + 0.3f * force), fade, seed)),
            (0, new Struck(body, 0.06f * level * force, [
                new(1, 1, 0.12f), new(1.93f, 0.7f, 0.08f), new(3.4f, 0.3f, 0.04f)])));

    // High bars ring shorter than low ones.
    static float Ring(float hz, float seconds) => seconds * MathF.Pow(440 / hz, 0.55f);

    public static readonly Instrument
        Flute = Play(FluteBreath, 0.25f),
        Clarinet = Play(ClarinetBreath, 0.26f),
        Accordion = Play(AccordionBreath, 0.185f),
        Pad = Play(PadBreath, 0.15f),
        Strings = Play(StringsBreath, 0.19f),
        Tuba = Play(TubaBreath, 0.17f),
        Bassoon = Play(BassoonBreath, 0.17f),
        Whistle = Play(WhistleBreath, 0.26f),
        Guitar = Pull(1.05f, 0.62f, 2.2f, 105),
        Ukulele = Pull(1.2f, 0.55f, 0.9f, 245),
        Pizzicato = Pull(1.6f, 0.42f, 0.4f, 190);

    /// <summary>Rosewood over a tube: the second partial lies two octaves up and dies at once.</summary>
    public static Voice Marimba(float hz, float seconds, float force, int seed)
    {
        float ring = Ring(hz, 0.85f);
        return new Struck(hz, 0.42f * force, [
            new(1, 1, ring),
            new(3.93f, 0.42f * force, ring * 0.25f),
            new(9.5f, 0.20f * force, ring * 0.07f),
            new(1700 / hz, 0.10f + 0.10f * force, 0.025f)]);
    }

    /// <summary>Small hard bars without tubes: the dry voice of buttons and menus.</summary>
    public static Voice Xylophone(float hz, float seconds, float force, int seed)
    {
        float ring = Ring(hz, 0.30f);
        return new Struck(hz, 0.44f * force, [
            new(1, 1, ring),
            new(3.0f, 0.40f * force, ring * 0.45f),
            new(6.1f, 0.22f * force, ring * 0.2f),
            new(1250 / hz, 0.22f, 0.02f)]);
    }

    public static Voice Vibes(float hz, float seconds, float force, int seed) => new Struck(hz, 0.34f * force, [
        new(1.0007f, 0.6f, Ring(hz, 2.6f)),
        new(0.9993f, 0.4f, Ring(hz, 2.4f)),
        new(4.0f, 0.34f * force, Ring(hz, 0.9f)),
        new(10.1f, 0.12f * force, 0.12f)], seconds);

    public static Voice Glockenspiel(float hz, float seconds, float force, int seed)
        => new Struck(hz, 0.26f * force, [
            new(1, 1, Ring(hz, 2.2f)),
            new(2.76f, 0.30f, Ring(hz, 1.0f)),
            new(5.40f, 0.16f * force, Ring(hz, 0.35f)),
            new(8.93f, 0.06f * force, 0.05f)]);

    /// <summary>Steel rods in a wooden box: slightly sour, short, with the knock of the key.</summary>
    public static Voice ToyPiano(float hz, float seconds, float force, int seed) => new Struck(hz, 0.30f * force, [
        new(1, 1, Ring(hz, 1.1f)),
        new(2.01f, 0.45f, Ring(hz, 0.6f)),
        new(3.02f, 0.50f, Ring(hz, 0.8f)),
        new(6.27f, 0.45f * force, Ring(hz, 0.3f)),
        new(320 / hz, 0.35f, 0.05f),
        new(840 / hz, 0.22f, 0.03f)], seconds + 0.15f);

    public static Voice MusicBox(float hz, float seconds, float force, int seed) => new Struck(hz, 0.28f * force, [
        new(1, 1, Ring(hz, 1.7f)),
        new(2.003f, 0.25f, Ring(hz, 1.0f)),
        new(6.2f, 0.32f, Ring(hz, 0.25f)),
        new(3150 / hz, 0.05f, 0.02f)]);

    public static Voice Kalimba(float hz, float seconds, float force, int seed) => new Struck(hz, 0.38f * force, [
        new(1, 1, Ring(hz, 1.2f)),
        new(5.9f, 0.34f * force, Ring(hz, 0.14f)),
        new(2.0f, 0.18f, Ring(hz, 0.5f)),
        new(900 / hz, 0.14f, 0.03f)], seconds + 0.3f);

    public static Voice ElectricPiano(float hz, float seconds, float force, int seed)
        => new Fm(hz, seconds, 0.37f * force, 1, 0.6f + 1.4f * force, 3.2f);

    /// <summary>A thick gut string: harmonics that fade one after the other, and the thump of the wood.</summary>
    public static Voice Bass(float hz, float seconds, float force, int seed) => new Struck(hz, 0.36f * force, [
        new(1, 1, 1.7f),
        new(2.001f, 0.62f, 1.0f),
        new(3.004f, 0.34f * force, 0.55f),
        new(4.008f, 0.20f * force, 0.32f),
        new(5.01f, 0.10f * force, 0.20f),
        new(7.03f, 0.06f * force, 0.10f),
        new(95 / hz, 0.25f, 0.09f),
        new(1250 / hz, 0.05f, 0.015f)], seconds);

    // Percussion ignores its pitch.

    public static Voice Kick(float hz, float seconds, float force, int seed) => new Group(
        (0, new Slide(Wave.Sine, 0.26f, 105, 48, 0.85f * force, Shape.Hit)),
        (0, new Hiss(0.03f, 400, 200, 0.8f, 0.25f * force, Shape.Hit, seed)));

    public static Voice Brush(float hz, float seconds, float force, int seed) => new Group(
        (0, new Hiss(0.20f, 2600, 1900, 0.7f, 0.40f * force, Shape.Hit, seed)),
        (0, new Struck(190, 0.10f * force, [new(1, 1, 0.09f), new(1.6f, 0.5f, 0.06f)])));

    public static Voice Swish(float hz, float seconds, float force, int seed)
        => new Hiss(0.30f, 2200, 4200, 0.8f, 0.22f * force, Shape.Swell, seed);

    public static Voice Shaker(float hz, float seconds, float force, int seed)
        => new Hiss(0.085f, 6800, 5600, 1.4f, 0.30f * force, Shape.Swell, seed);

    public static Voice Clap(float hz, float seconds, float force, int seed) => new Group(
        (0.000f, new Hiss(0.020f, 1500, 1100, 1.6f, 0.6f * force, Shape.Hit, seed)),
        (0.011f, new Hiss(0.022f, 1300, 1000, 1.6f, 0.6f * force, Shape.Hit, seed + 1)),
        (0.023f, new Hiss(0.120f, 1400, 1000, 1.4f, 0.7f * force, Shape.Hit, seed + 2)));

    public static Voice Snap(float hz, float seconds, float force, int seed) => new Group(
        (0, new Hiss(0.06f, 2700, 2200, 3.5f, 0.8f * force, Shape.Hit, seed)),
        (0, new Struck(1850, 0.20f * force, [new(1, 1, 0.05f), new(1.43f, 0.4f, 0.04f)])));

    public static Voice Block(float hz, float seconds, float force, int seed)
        => new Struck(830, 0.35f * force, [new(1, 1, 0.09f), new(1.51f, 0.5f, 0.07f), new(2.7f, 0.25f, 0.03f)]);

    public static Voice Block2(float hz, float seconds, float force, int seed)
        => new Struck(620, 0.35f * force, [new(1, 1, 0.10f), new(1.49f, 0.5f, 0.07f), new(2.8f, 0.25f, 0.03f)]);

    public static Voice Triangle(float hz, float seconds, float force, int seed) => new Struck(3100, 0.10f * force, [
        new(1, 0.6f, 0.9f), new(1.78f, 1, 1.3f), new(2.54f, 0.6f, 0.7f), new(3.31f, 0.4f, 0.4f)]);

    public static Voice Spoons(float hz, float seconds, float force, int seed) => new Group(
        (0, new Struck(2450, 0.16f * force, [new(1, 1, 0.05f), new(1.37f, 0.8f, 0.04f), new(2.2f, 0.5f, 0.03f)])),
        (0.018f, new Struck(2750, 0.09f * force, [new(1, 1, 0.05f), new(1.31f, 0.7f, 0.04f)])));

    public static Voice OilDrum(float hz, float seconds, float force, int seed) => new Group(
        (0, new Struck(210, 0.30f * force, [
            new(1, 1, 0.22f), new(1.59f, 0.7f, 0.18f), new(2.30f, 0.6f, 0.15f), new(3.7f, 0.4f, 0.10f),
            new(5.3f, 0.25f, 0.07f)])),
        (0, new Hiss(0.05f, 900, 700, 1, 0.3f * force, Shape.Hit, seed)));

    /// <summary>What scores may call for.</summary>
    public static readonly Dictionary<string, Instrument> Melodic = new()
    {
        ["Flute"] = Flute, ["Clarinet"] = Clarinet, ["Whistle"] = Whistle, ["Accordion"] = Accordion,
        ["Bassoon"] = Bassoon, ["Tuba"] = Tuba, ["Strings"] = Strings, ["Pad"] = Pad,
        ["Guitar"] = Guitar, ["Ukulele"] = Ukulele, ["Pizzicato"] = Pizzicato, ["Bass"] = Bass,
        ["Marimba"] = Marimba, ["Xylophone"] = Xylophone, ["Vibes"] = Vibes, ["Glockenspiel"] = Glockenspiel,
        ["ToyPiano"] = ToyPiano, ["MusicBox"] = MusicBox, ["Kalimba"] = Kalimba, ["ElectricPiano"] = ElectricPiano,
    };

    public static readonly Dictionary<string, Instrument> Drums = new()
    {
        ["Kick"] = Kick, ["Brush"] = Brush, ["Swish"] = Swish, ["Shaker"] = Shaker, ["Clap"] = Clap, ["Snap"] = Snap,
        ["Block"] = Block, ["Triangle"] = Triangle, ["Spoons"] = Spoons, ["OilDrum"] = OilDrum,
    };
}
