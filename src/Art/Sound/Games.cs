using static Art.Sound.Instruments;

namespace Art.Sound;

public static partial class Sounds
{
    static readonly (string, double, int, Action<Take>)[] GameSounds =
    [
        ("FX_MINIGAME_OPEN_GAMBLER", 1, 1, t => t
            .Whoosh(0, 0.35f, 400, 2200, 0.3f).Phrase(0.05, 0.075, ToyPiano, "d4 f4 a4 d5 - a4 d5 _ _ _", 0.9f)
            .Phrase(0.35, 0.15, Snap, "c4 - c4", 0.6f).Phrase(0.05, 0.15, Bass, "d3 a2 d3", 0.7f)),
        ("FX_MINIGAME_START_MACHINE", 0, 1, t => t
            .Creak(0, 0.2, 55, 90, 0.5f, 0.7f).Can(0.2, 1.9f, 0.8f).Wood(0.21, 1.4f, 0.7f)
            .Ticks(0.3, 0.8, 10, 30, _ => Block(0, 0, 0.35f, 1)).Tone(0.3, 0.8f, 220, 660, 0.2f, Shape.Swell)),
        ("FX_MINIGAME_RUNNING_ROW", -5, 3, t => t.Add(0, Block2(0, 0, 0.6f, 1)).Wood(0.004, 0.55f, 0.4f)),
        ("FX_MINIGAME_COLLECT", 0, 2, t => t
            .Phrase(0, 0.075, ToyPiano, "c5 f5 a5 c6", 0.8f).Coins(0.2, 3, 0.16, 0.35f)),
        ("FX_MINIGAME_END_COLLECT", 1, 1, t => t
            .Phrase(0, 0.09, ToyPiano, "f5 d5 f5 a5 - c6 _ _", 0.8f)
            .Phrase(0, 0.09, Marimba, "f4 - a4 - - f4+c5", 0.8f).Coins(0.3, 7, 0.4, 0.35f)),
        ("FX_MINIGAME_SCAN_COMPLETE", 0, 1, t => t
            .Tone(0, 0.09f, 1397, 1397, 0.4f, Shape.Hold).Phrase(0.11, 0.08, Vibes, "a5 d6 _ _", 0.6f)),

        ("FX_BAKING_OPEN", 0, 2, t => t
            .Squeak(0, 0.16f, 380, 560, 0.3f).Can(0.14, 2.8f, 0.6f)
            .Noise(0.12, 0.5f, 500, 900, 0.7f, 0.35f, Shape.Swell)),
        ("FX_BAKING_CLOSE", 0, 2, t => t.Whoosh(0, 0.12f, 700, 400, 0.3f).Can(0.1, 3, 0.8f).Thud(0.1, 1, 0.9f)),
        ("FX_BAKING_BAKING", -5, 1, t => t
            .Ticks(0, 2.8, 4, 4, _ => Take.Tick(1900, 0.6f, 0.02f))
            .Motor(0, 2.9f, 110, 112, 0.05f).Noise(0, 2.9f, 480, 540, 0.8f, 0.08f, Shape.Hold)
            .Bubbles(0.4, 2.2, 9, 1.6f, 0.4f)),
        ("FX_BAKING_DONE", 0, 1, t => t
            .Phrase(0, 0.17, Glockenspiel, "a5 a5", 0.9f).Phrase(0, 0.17, Triangle, "c4 c4", 0.6f)),
        ("FX_BAKING_BURNED", 0, 1, t => t
            .Steam(0, 0.7f, 0.45f).Pour(0.02, 0.6, 2400, 0.5f, 0.005f, 60)
            .Phrase(0.15, 0.18, Bassoon, "f3 d3 _", 0.7f)),
        ("FX_BAKING_PACKAGE", 0, 3, t => t
            .Paper(0, 0.24, 0.8f, 2400).Thud(0.22, 0.5f, 0.5f).Phrase(0.26, 0.08, Marimba, "a4 c5 f5", 0.7f)),

        ("FX_WASTEPRESS_STONE_FALL", -1, 4, t => t
            .Box(0, 1.5f, 0.9f).Thud(0, 0.9f, 0.8f).Can(0.012, 1.5f, 0.25f)),
        ("FX_WASTEPRESS_PRESS", 1, 2, t => t
            .Motor(0, 0.5f, 95, 70, 0.5f).Steam(0.02, 0.4f, 0.25f).Paper(0.3, 0.45, 0.9f, 1500)
            .Can(0.36, 1.6f, 0.6f).Can(0.5, 1.3f, 0.6f).Thud(0.5, 1.6f, 1).Steam(0.7, 0.5f, 0.4f)),
        ("FX_WASTEPRESS_FULL", 0, 1, t => t
            .Paper(0, 0.2, 0.5f, 1900).Can(0.15, 2.2f, 0.7f).Phrase(0.26, 0.14, Tuba, "c3 _ c3 f2 _", 0.9f)),
        ("FX_WASTEPRESS_WIN_TILE", 1, 1, t => t
            .Phrase(0, 0.1, Tuba, "f2 - c3 - f3 _ _ _", 0.8f)
            .Phrase(0, 0.1, ToyPiano, "a4 c5 d5 - f5+a5 _ _", 0.9f)
            .Phrase(0, 0.1, OilDrum, "c4 - c4 c4 c4", 0.4f)),

        ("FX_MATCH3_SWAP", -3, 3, t => t
            .Whoosh(0, 0.13f, 700, 1900, 0.35f)
            .Phrase(0.015, 0.06, Kalimba, t.Pick("c5 d5", "a4 c5", "d5 f5"), 0.6f)),
        ("FX_MATCH3_INSERT", -3, 3, t => t
            .Bubble(0, 0.9f, 0.7f).Phrase(0.02, 0.06, Kalimba, t.Pick("f4", "g4", "a4"), 0.6f)),
        ("FX_MATCH3_MATCH", 0, 3, t => t
            .Bubble(0, 0.7f, 0.5f).Phrase(0, 0.055, Kalimba, t.Pick("f5 a5 c6", "d5 f5 a5", "g5 c6 d6"), 0.8f)
            .Bell(0.11, "c7", 0.25f)),
        ("FX_MATCH3_COMBO", 0, 3, t => t
            .Phrase(0, 0.06, Kalimba, t.Pick("a5 c6 d6 f6", "f5 a5 c6 f6", "c6 d6 f6 a6"), 0.8f)
            .Phrase(0.06, 0.06, Marimba, "f4 a4 c5", 0.5f).Bell(0.2, "f7", 0.35f)),
        ("FX_MATCH3_SPECIAL_1", 1, 2, t => t
            .Thud(0, 0.9f, 0.9f).Whoosh(0, 0.4f, 800, 5000, 0.5f)
            .Phrase(0.03, 0.04, Vibes, "f4 c5 f5 a5 c6 f6", 0.7f).Sparkle(0.25, "a6 f7 d7 c7", 0.35f)),
        ("FX_MATCH3_SPECIAL_2", 0, 2, t => t
            .Tone(0, 0.3f, 350, 1050, 0.25f, Shape.Swell, 0.03f, 12)
            .Phrase(0.2, 0.07, Glockenspiel, t.Pick("d6 a6", "c6 f6"), 0.6f)
            .Phrase(0.2, 0.07, Vibes, t.Pick("d5+a5", "c5+f5"), 0.5f, 0.3)),
    ];

    static readonly (string, double, int, Action<Take>)[] VoiceSounds =
    [
        // After the name of a sound come its seconds and its tune in semitones.
        ("VOICE_CUSTOMER_ANGRY", 0, 3, t => t
            .Say(t.Pick(Speaker.Man, Speaker.Woman, Speaker.Boy),
                "hm.gr@m@:m 0.85 -1 2 -3 -6", "o:.@h@:m 0.75 3 -2 -5", "brm@m.na: 0.8 0 1 -2 -6")),
        ("VOICE_CUSTOMER_TAP_CHILD", 0, 4, t => t
            .Say(Speaker.Child,
                "hei: 0.42 0 7 5", "hihi: 0.46 3 9 6 11", "h@lo: 0.44 0 4 9 7", "uwi: 0.45 -1 5 10")),
        ("VOICE_CUSTOMER_TAP_FEMALE", 0, 4, t => t
            .Say(Speaker.Woman,
                "h@lo:u 0.55 0 2 7 3", "hai: 0.45 5 8 2 4", "m@hm: 0.5 0 -1 5 4", "o:hi: 0.55 3 1 7 5")),
        ("VOICE_CUSTOMER_TAP_MALE", 0, 4, t => t
            .Say(Speaker.Man,
                "h@lo: 0.52 -1 2 5 0", "hei: 0.4 2 6 1", "m@hm: 0.5 -1 -2 4 2", "aho:i 0.6 0 5 3 -1")),
        ("VOICE_CUSTOMER_TAP_GRANDPA", 0, 3, t => t
            .Say(Speaker.Grandpa, "o:ho.o: 0.8 0 3 -2 4 -1", "nan@:u 0.7 -1 3 1 -3", "h@m.ya: 0.7 0 -2 4 0")),
        ("VOICE_CUSTOMER_TAP_GRANNY", 0, 3, t => t
            .Say(Speaker.Granny, "uhu:i: 0.75 0 4 8 5 2", "o:wi:@ 0.7 2 7 3 1", "h@lo:.mai: 0.9 0 5 3 6 2")),
        ("VOICE_CUSTOMER_TAP_TEEN_FEMALE", 0, 3, t => t
            .Say(Speaker.Girl, "hai: 0.5 4 8 2 5", "hei.yu: 0.55 3 7 5 1", "omai: 0.5 0 2 8 4")),
        ("VOICE_CUSTOMER_TAP_TEEN_MALE", 0, 3, t => t
            .Say(Speaker.Boy, "yo:u 0.42 4 1 -2", "hei: 0.36 0 3 -1", "wa:.na 0.48 2 5 0")),
        // Somebody with nothing to do hums how the market's tune begins.
        ("VOICE_STAFF_WAIT", -3, 2, t => t.Hum(t.Pick(Speaker.Woman, Speaker.Man))),
        ("VOICE_STAFF_SEND_FEMALE", 0, 3, t => t
            .Say(Speaker.Woman, "ye.o:gei 0.6 3 5 2 7 4", "m@hm:.ya 0.6 0 5 3 7", "ala:wi 0.55 0 4 7 5")),
        ("VOICE_STAFF_SEND_MALE", 0, 3, t => t
            .Say(Speaker.Man, "ala:wei 0.6 0 4 6 2", "ye:.gud 0.5 2 4 0", "o:gei 0.5 -1 3 1 4")),
    ];

    static Take Hum(this Take t, Speaker who) => t
        .Say(0, who, "m:", 0.56f, 0.8f, 0, 0).Say(0.56, who, "m", 0.25f, 0.6f, -2, -2)
        .Say(0.81, who, "m", 0.28f, 0.7f, 0, 0).Say(1.09, who, "m:m:", 0.8f, 0.9f, 7, 7, 7, 5, 5);
}
