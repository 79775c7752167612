using static Art.Sound.Instruments;

namespace Art.Sound;

public static partial class Sounds
{
    static readonly Breath Hoot = new(Wave.Sine, 0.06f, 0.12f) { Air = 0.05f, Vibrato = 8 };

    static readonly (string, double, int, Action<Take>)[] EnvironmentSounds =
    [
        ("FX_ENVIRONMENT_BENCH", 0, 2, t => t
            .Creak(0, 0.28, 30, 52, 0.7f, 1.6f).Wood(0.3, 1.8f, 0.6f).Between(160, 9000)),
        ("FX_ENVIRONMENT_BIKE", 0, 1, t => t
            .Ticks(0, 0.34, 22, 26, _ => Take.Tick(2100, 0.3f, 0.35f))
            .Ticks(0.5, 0.34, 22, 26, _ => Take.Tick(2100, 0.3f, 0.35f))),
        ("FX_ENVIRONMENT_FLOWERPOT_BRAKE", 0, 2, t => t
            .Thud(0, 0.7f, 0.6f).Clay(0, 1.4f, 1).Clay(0.03, 0.8f, 0.8f).Pour(0.05, 0.4, 1900, 0.7f, 0.03f, 45)
            .Pour(0.08, 0.4, 700, 0.4f, 0.006f, 60)),
        ("FX_ENVIRONMENT_FLOWERPOT_SHAKE", 0, 2, t => t
            .Clay(0, 1.5f, 0.6f).Clay(0.11, 1.35f, 0.7f).Clay(0.21, 1.5f, 0.5f).Leaves(0.02, 0.4, 0.35f)),
        ("FX_ENVIRONMENT_GRASSLAND", -3, 2, t => t
            .Leaves(0, 0.5, 0.4f, 7000)
            .Ticks(0.42, 0.3, 30, 30, _ => new Slide(Wave.Sine, 0.02f, 4300, 4500, 0.2f, Shape.Swell))),
        ("FX_ENVIRONMENT_HYDRANT", 0, 1, t => t
            .Can(0, 2.6f, 0.9f).Squeak(0.1, 0.14f, 520, 700, 0.25f)
            .Noise(0.22, 0.9f, 1500, 2600, 0.5f, 0.5f, Shape.Hold).Bubbles(0.3, 0.9, 40, 0.9f, 0.4f)),
        ("FX_ENVIRONMENT_LIGHT", -2, 1, t => t
            .Wood(0, 0.4f, 0.7f).Phrase(0.03, 0.08, Vibes, "a5", 0.5f)
            .Tone(0.04, 0.35f, 218, 220, 0.04f, Shape.Swell)),
        ("FX_ENVIRONMENT_PARKING_CAR", 0, 3, t => t
            .Toot(0, 0.11f, t.Pick("a4+c5", "f4+a4", "c5+f5"), 0.6f)
            .Toot(0.17, 0.2f, t.Pick("a4+c5", "f4+a4", "c5+f5"), 0.7f)),
        ("FX_ENVIRONMENT_PLANTER", 0, 2, t => t
            .Wood(0, 2.4f, 0.7f).Leaves(0.03, 0.42, 0.6f, 3600).Wood(0.2, 2.1f, 0.4f)),
        ("FX_ENVIRONMENT_TRAFFIC_LIGHT", -3, 1, t => t
            .Ticks(0, 0.75, 8, 8, _ => Block2(0, 0, 0.5f, 1)).Phrase(0.78, 0.1, Kalimba, "d5", 0.6f)),
        ("FX_ENVIRONMENT_TRASH_SHAKE", 0, 2, t => t
            .Can(0, 2, 0.7f).Can(0.1, 1.8f, 0.6f).Paper(0.02, 0.3, 0.4f, 2200).Can(0.22, 2.1f, 0.7f)),
        ("FX_ENVIRONMENT_TRASH_SPEW", 1, 2, t => t
            .Boing(0, 0.35f, 150, 0.9f).Whoosh(0.05, 0.2f, 400, 1500, 0.3f).Paper(0.12, 0.4, 0.5f, 2400)
            .Can(0.42, 1.2f, 0.5f).Can(0.58, 1.1f, 0.3f)),
        ("FX_ENVIRONMENT_TREE", -1, 2, t => t.Creak(0, 0.25, 24, 34, 0.35f, 2).Leaves(0.05, 0.75, 0.6f, 4600)),
        ("FX_ENVIRONMENT_UMBRELLA", 0, 1, t => t
            .Whoosh(0, 0.2f, 300, 1300, 0.6f).Thud(0.15, 0.6f, 0.5f)
            .Noise(0.15, 0.2f, 1100, 500, 0.7f, 0.7f, Shape.Hit).Wood(0.26, 0.6f, 0.5f)),
        ("FX_ENVIRONMENT_BATS", -2, 1, t => t
            .Ticks(0, 0.8, 15, 11, u => t.Air(0.05f, 500, 900, 0.8f, 0.5f * (float)(1 - u * 0.6), Shape.Swell))
            .Tweet(0.1, 0.12, 0.05f, 0.35f, 4600, 6200, 0, 0, 5200, 4300, 4700, 6000)),
        ("FX_ENVIRONMENT_MOLE", 0, 1, t => t
            .Pour(0, 0.12, 520, 0.7f, 0.006f, 160).Pour(0.2, 0.12, 560, 0.7f, 0.006f, 160)
            .Thud(0.38, 0.5f, 0.5f).Say(0.45, Speaker.Child, "mi", 0.18f, 0.5f, 9, 14)),
        ("FX_ENVIRONMENT_WINDY", -4, 1, t => t
            .Noise(0, 2.8f, 380, 620, 2.2f, 0.6f, Shape.Swell)
            .Noise(0.5, 1.9f, 900, 560, 3.5f, 0.35f, Shape.Swell)),
        ("FX_ENVIRONMENT_CHIRPING", -5, 3, t => t
            .Tweet(0, 0.15, 0.06f, 0.6f, 3400, 4700, 4500, 3300, 0, 0, 3600, 4900)
            .Tweet(0.62, 0.11, 0.05f, 0.5f, 4600, 3200, 4800, 3400, 4400, 3100)
            .Tweet(1.1, 0.16, 0.07f, 0.6f, 3300, 4800, 4700, 3500).Room(0.25f, 0.7f)),
        ("FX_ENVIRONMENT_BIRDS_1", -5, 3, t => t
            .Tweet(0, 0.17, 0.15f, 0.6f, 2090, 2350, 2640, 2640, 2350, 2100, 3140, 2790)
            .Tweet(0.8, 0.09, 0.07f, 0.4f, 3500, 4200, 3500, 4200, 3300, 2700).Room(0.3f, 0.9f)),
        ("FX_ENVIRONMENT_BIRDS_2", -5, 3, t => t
            .Tweet(0, 0.21, 0.13f, 0.6f, 5200, 5000, 3900, 3900, 5200, 5000, 3900, 3900, 5200, 5000, 3900, 3900)
            .Room(0.3f, 0.9f)),
        ("FX_ENVIRONMENT_CREAK", -2, 2, t => t
            .Creak(0, 0.5, 18, 65, 0.6f, 1.1f).Creak(0.55, 0.35, 60, 24, 0.5f, 1.2f).Room(0.2f)
            .Between(200, 9000)),
        ("FX_ENVIRONMENT_THUNDER", -1, 1, t => t
            .Noise(0, 0.5f, 420, 160, 0.6f, 0.9f, Shape.Hit).Noise(0.2, 1.5f, 190, 90, 0.8f, 1, Shape.Swell)
            .Noise(0.9, 1.6f, 130, 75, 0.9f, 0.8f, Shape.Swell).Room(0.4f, 1.4f).Between(40, 1500)),
        ("FX_ENVIRONMENT_SNOW_STEPS", -4, 2, t => t
            .Ticks(0, 1.7, 2.1, 2.1, _ => t.Air(0.12f, 1500, 900, 0.9f, 0.5f, Shape.Swell))
            .Ticks(0.05, 1.7, 2.1, 2.1, _ => t.Air(0.12f, 3200, 2100, 1.4f, 0.6f, Shape.Hit))
            .Foil(0.02, 1.7, 0.12f)),
        ("FX_ENVIRONMENT_OWL", -2, 1, t => t
            .Add(0, new Held(Hoot, 392, 0.22f, 0.5f, 1))
            .Add(0.42, new Held(Hoot with { Attack = 0.09f, Vibrato = 30 }, 350, 0.75f, 0.6f, 2))
            .Room(0.3f, 0.8f)),
    ];

    static readonly (string, double, int, Action<Take>)[] EventSounds =
    [
        ("FX_EVENT_START", 1, 1, t => t
            .Phrase(0, 0.12, Accordion, "c4+f4 c4+f4 - d4+g4 - f4+c5 _ _ _ _", 0.7f)
            .Phrase(0, 0.12, Marimba, "c5 c5 - d5 - f5 - a5", 0.8f)
            .Phrase(0, 0.12, Bass, "f2 - - g2 - c3 - f2 _ _", 0.9f)
            .Phrase(0, 0.12, Brush, "c4 c4 - c4 - c4 - c4", 0.5f).Room(0.2f)),
        ("FX_EVENT_FAIL", 0, 1, t => t
            .Phrase(0, 0.2, Bassoon, "c4 a3 g3 f3 _ _", 0.8f).Phrase(0, 0.2, Pizzicato, "c4 a3 g3 f3+a3", 0.8f)
            .Boing(0.85, 0.4f, 110, 0.25f)),
        // Five ticks for the last five seconds; the last one sings.
        ("FX_EVENT_COUNTDOWN", -1, 1, t => t
            .Phrase(0, 0.5, Block, "c4 c4 c4 c4 c4 c4 c4 c4 c4", 0.5f)
            .Phrase(0, 1, Marimba, "f4 g4 a4 c5", 0.9f).Phrase(4, 0.07, Marimba, "f5 a5", 0.9f)
            .Bell(4, "f6", 0.6f)),
        ("FX_EVENT_COUNTDOWN_SINGLE_A", -1, 1, t => t
            .Wood(0, 0.8f, 0.7f).Phrase(0, 0.1, Marimba, "c4+c5", 0.9f)),
        ("FX_EVENT_COUNTDOWN_SINGLE_B", 1, 1, t => t
            .Wood(0, 0.8f, 0.7f).Phrase(0, 0.1, Marimba, "f4+c5+f5", 1).Bell(0.01, "f6", 0.7f)),
        ("FX_EVENT_CLOWNS_HORN", 0, 1, t => t
            .Grunt(0, 0.16f, 250, 225, 0.4f).Grunt(0.24, 0.34f, 330, 205, 0.45f)),
        ("FX_EVENT_CLOWNS_JINGLE", 1, 1, t => t
            .Phrase(0, 0.13, Tuba, "f2 - c3 - g2 - c3 - a2 - c3 - f2 _", 0.9f)
            .Phrase(0, 0.13, Accordion, "- a4+c5 - a4+c5 - bb4+d5 - bb4+e5 - a4+f5 - g4+e5 - f4+a4", 0.5f)
            .Phrase(0, 0.13, Clarinet, "c5 a5 g#5 a5 d5 g5 f#5 g5 c6 - bb5 e5 f5 _ _", 0.7f)
            .Phrase(0, 0.13, Brush, "- c4 - c4 - c4 - c4 - c4 - c4 c4", 0.5f)),
        ("FX_EVENT_CLOWNS_LAUGHING", 0, 2, t => t
            .Say(0, Speaker.Boy, "ha.ha.ha.hi.hi.hi:", 1.3f, 0.7f, 8, 10, 7, 9, 6, 12, 8)),
        ("FX_EVENT_CONFETTI", 0, 1, t => t
            .Thud(0, 0.4f, 1).Whoosh(0, 0.25f, 900, 3800, 0.6f).Paper(0.12, 0.8, 0.4f, 5200)
            .Sparkle(0.2, "f6 d7 c7 a6", 0.3f)),
        ("FX_EVENT_DOG_BARK", -2, 3, t => t
            .Bark(0, t.Pick(1, 0.92f, 1.1f)).Bark(t.Pick(0.24, 0.3, 0.2), t.Pick(1.08f, 0.9f, 1.2f))),
        ("FX_EVENT_TAP_DOG", 0, 2, t => t
            .Grunt(0, 0.13f, 480, 820, 0.35f)
            .Ticks(0.16, 0.4, 11, 12, _ => t.Air(0.06f, 700, 1300, 1.1f, 0.5f, Shape.Swell))
            .Phrase(0.2, 0.08, Kalimba, "f5 a5", 0.4f)),
        ("FX_EVENT_FREEZE", 0, 1, t => t
            .Whoosh(0, 1.1f, 5000, 1500, 0.25f)
            .Grains(0.05, 0.9, 26, d => Take.Tick(d.Between(2400, 5200), 0.15f, 0.16f))
            .Phrase(0.1, 0.11, MusicBox, "c7 a6 f6 d6 c6 a5", 0.6f).Foil(0.2, 0.8, 0.4f).Room(0.4f, 1)),
        ("FX_EVENT_ICE_SCRAPER", 0, 3, t => t
            .Noise(0, 0.2f, 2600, 4100, 2.5f, 0.7f, Shape.Swell).Foil(0, 0.22, 0.7f)),
        ("FX_EVENT_RUSTLING_LEAVES", 0, 3, t => t.Leaves(0, 0.32, 0.9f, 4200).Paper(0, 0.3, 0.45f, 3000)),
        ("FX_EVENT_SWEEP", 0, 3, t => t.Sweep(0, 0.3f, 0.8f)),
        ("FX_EVENT_MUD_SPLASH", 0, 3, t => t.Splash(0, 1.7f, 0.9f).Squeak(0.2, 0.09f, 160, 300, 0.4f)),
        ("FX_EVENT_RAIN", -3, 1, t => t
            .Noise(0, 3.2f, 5200, 4200, 0.4f, 0.35f, Shape.Swell)
            .Grains(0, 3, 110, d => Take.Tick(d.Between(1800, 5200), 0.12f * d.Between(0.2f, 1), 0.006f))
            .Noise(0.3, 1.4f, 160, 90, 0.8f, 0.35f, Shape.Swell)),
        ("FX_EVENT_RAINDROPS", 0, 3, t => t
            .Drop(0, 1).Drop(0.12, 0.8f, 0.5f).Drop(0.2, 1.2f, 0.6f).Drop(0.36, 0.9f, 0.5f)),
        ("FX_EVENT_TOMBOLA_TICKET", 1, 1, t => t
            .Paper(0, 0.14, 0.7f, 3200).Phrase(0.14, 0.1, Vibes, "c5 f5 a5 _ _ _", 0.7f)
            .Sparkle(0.36, "c7 f7", 0.4f).Say(0.2, Speaker.Woman, "uhu:", 0.6f, 0.35f, 3, 8, 6)),
        ("FX_EVENT_TOMBOLA_WHEEL", 0, 1, t => t
            .Ticks(0, 3.2, 26, 3, _ => Block(0, 0, 0.7f, 1))
            .Noise(0, 2, 700, 260, 1, 0.12f, Shape.Swell)),
        ("FX_EVENT_WINDY_LEAVES", -3, 1, t => t
            .Noise(0, 2.4f, 420, 760, 1.8f, 0.5f, Shape.Swell).Leaves(0.2, 0.8, 0.2f, 4000)
            .Leaves(0.7, 1.0, 0.5f, 4000).Leaves(1.5, 0.7, 0.2f, 4000).Paper(0.7, 0.9, 0.25f, 2600)),
    ];

    // A small dog: a short growl that opens and closes its mouth.
    static Take Bark(this Take t, double at, float pitch) => t
        .Add(at, new Speech(new Speaker(390 * pitch, 1.25f, 0.25f, 0.3f), "wa@", 0.14f, 0.9f, 3, 0, 6, -4))
        .Noise(at, 0.09f, 1500, 900, 1, 0.25f, Shape.Hit);
}
