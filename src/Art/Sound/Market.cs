using static Art.Sound.Instruments;

namespace Art.Sound;

// Notes come from f g a c d only: they fit every chord of the music.
public static partial class Sounds
{
    static readonly (string, double, int, Action<Take>)[] InterfaceSounds =
    [
        ("FX_UI_BUTTON_TAP", -4, 3, t => t
            .Wood(0, 0.6f, 0.5f).Phrase(0, 0.06, Xylophone, t.Pick("c5", "d5", "a4"), 0.6f)),
        ("FX_UI_OPEN", -2, 1, t => t
            .Whoosh(0, 0.16f, 900, 2600, 0.12f).Phrase(0.01, 0.065, Xylophone, "f4 c5 f5")),
        ("FX_UI_CLOSE", -3, 1, t => t.Phrase(0, 0.07, Xylophone, "c5 f4", 0.8f).Wood(0.07, 1.5f, 0.4f)),
        ("FX_UI_COLLECT", 0, 1, t => t
            .Phrase(0, 0.07, Xylophone, "a4 c5 f5", 0.8f).Phrase(0.14, 0.07, Glockenspiel, "f6 c7", 0.4f)),
        ("FX_UI_NOTIFICATION_ERROR", -1, 1, t => t
            .Phrase(0, 0.13, Bassoon, "g3 d3 _", 0.7f).Phrase(0, 0.13, Xylophone, "g4 d4", 0.8f)),
        ("FX_UI_LEVEL_UP", 2, 1, t => t
            .Phrase(0, 0.11, Marimba, "f4+a4 a4+c5 c5+f5 - f5+a5 - g5+c6 - f5+a5+c6 _ _ _", 0.9f)
            .Phrase(0, 0.11, Clarinet, "- - c5 _ f5 _ g5 _ a5 _ _ _ _ _", 0.5f)
            .Phrase(0, 0.11, Bass, "f2 - f2 - d3 - c3 - f2 _ _ _", 0.8f).Sparkle(0.88, "f6 a6 c7 d7 f7", 0.4f)
            .Phrase(0.88, 0.11, Clap, "c4 - c4 c4", 0.5f).Room(0.25f)),
        ("FX_UI_PRESENT_NEW", 0, 1, t => t
            .Paper(0, 0.28, 0.35f).Boing(0.02, 0.3f, 170, 0.35f)
            .Phrase(0.16, 0.08, Pizzicato, "c4 f4 a4 d5", 0.9f).Bell(0.48, "f6", 0.5f).Room(0.2f)),
        ("FX_UI_PRESENT_OPEN", 1, 1, t => t
            .Box(0, 0.8f).Paper(0.02, 0.35, 0.45f).Whoosh(0.04, 0.4f, 500, 4000, 0.3f)
            .Phrase(0.2, 0.05, Vibes, "f4 a4 c5 d5 f5 a5 c6", 0.6f, 0.6).Sparkle(0.5, "f6 c7 a6 f7", 0.45f)
            .Room(0.3f, 0.8f)),
        ("FX_UI_QUEST_DONE", 1, 1, t => t
            .Phrase(0, 0.1, Vibes, "c5 f5 - a4+c5+f5 _ _ _ _ _", 0.8f)
            .Phrase(0, 0.1, Strings, "- - - f4+a4 _ _ _ _", 0.5f).Phrase(0, 0.1, Snap, "- - c4 c4", 0.4f)
            .Bell(0.3, "c7", 0.3f).Room(0.2f)),
        ("FX_SHOPPING_ASSISTANCE", -1, 2, t => t
            .Bubble(0, 1.1f).Box(0.09, 0.6f, 0.5f).Phrase(0.12, 0.09, Kalimba, t.Pick("d5 a5", "c5 f5"), 0.7f)),
    ];

    static readonly (string, double, int, Action<Take>)[] MoneySounds =
    [
        ("FX_COLLECT_MONEY", 0, 4, t => t
            .Coins(0, 6, 0.30, 0.7f).Phrase(0.05, 0.08, Glockenspiel, "a5 d6", 0.45f)),
        ("FX_MONEY_FULL", 0, 1, t => t
            .Coins(0, 9, 0.5, 0.5f).Can(0.5, 1.6f, 0.5f).Phrase(0.12, 0.16, Glockenspiel, "c6 c6 g5", 0.7f)),
        ("FX_SELL_DELETE", 0, 1, t => t
            .Paper(0, 0.16, 0.8f, 2600).Wood(0.17, 1.6f, 0.8f).Coins(0.22, 4, 0.26, 0.6f)),
        ("FX_SELL_DONATE", -1, 1, t => t
            .Coin(0, 1.1f, 0.4f).Phrase(0.06, 0.12, Vibes, "f4 c5 a4+d5 _ _ _ _", 0.8f)
            .Phrase(0.06, 0.12, Flute, "- - a5 _ _ _", 0.3f).Room(0.25f)),
        ("FX_BUILD_MONEY", 0, 2, t => t.Coins(0, 3, 0.14, 0.55f).Thud(0.17, 1.1f, 0.9f).Wood(0.18, 1.5f, 0.8f)),
        ("FX_BUILD_VP", 0, 2, t => t
            .Phrase(0, 0.07, Glockenspiel, "f5+c6 a6", 0.6f).Thud(0.12, 0.9f, 0.8f).Wood(0.13, 1.1f, 0.6f)),
        ("FX_STAFF_CHECKOUT_CASH", -3, 4, t => t
            .Tone(0, 0.07f, 1568, 1568, 0.25f, Shape.Hold).Box(0.12, 0.7f, 0.5f).Coins(0.15, 2, 0.1, 0.5f)),
        ("FX_STAFF_CHECKOUT_CASH_ORIGINAL", -3, 4, t => t
            .Ticks(0, 0.12, 40, 60, _ => Take.Tick(1300, 0.25f, 0.012f))
            .Bell(0.14, "d6", 0.8f).Can(0.17, 2.1f, 0.6f).Coins(0.22, 3, 0.15, 0.4f)),
        ("FX_EVENT_TREASURE_COIN", 1, 1, t => t
            .Ticks(0, 0.55, 9, 34, u => Take.Tick(2950, 0.25f * (float)(1 - u * 0.7), 0.10f))
            .Phrase(0.5, 0.09, Glockenspiel, "c6 f6 a6", 0.7f).Room(0.2f)),
        ("FX_EVENT_TREASURE_LARGE", 2, 1, t => t
            .Creak(0, 0.45, 22, 60, 0.8f, 1.4f).Coins(0.42, 20, 0.9, 0.6f)
            .Phrase(0.45, 0.1, Vibes, "f4+c5 a4+d5 c5+f5 f5+a5 _ _ _ _", 0.8f)
            .Phrase(0.45, 0.1, Bass, "f2 _ _ f2 _ _ _", 0.7f).Sparkle(0.8, "c7 a6 f7", 0.4f).Room(0.3f)),
        ("FX_EVENT_TREASURE_DISCOVERY", 0, 1, t => t
            .Sweep(0, 0.2f, 0.4f).Pour(0.03, 0.25, 900, 0.5f, 0.006f).Wood(0.26, 2.2f, 0.9f)
            .Wood(0.38, 2.2f, 0.7f).Phrase(0.52, 0.11, Pizzicato, "d4 g4 c5", 0.9f)),
    ];

    static readonly (string, double, int, Action<Take>)[] FillingSounds =
    [
        ("FX_FILL_ANIMAL", 0, 3, t => t
            .Pour(0, 0.34, 1150, 0.7f, 0.014f, 90).Clay(0.02, 1.6f, 0.4f).Squeak(0.36, 0.10f, 900, 1300, 0.5f)),
        ("FX_FILL_BABY", 0, 3, t => t
            .Grains(0, 0.32, 60, d => t.Air(0.05f, 5200, 4600, 1.6f, 0.4f * d.Between(0.3f, 1), Shape.Swell))
            .Phrase(0.08, 0.12, MusicBox, "a5 f5", 0.8f)),
        ("FX_FILL_CANS", 0, 3, t => t
            .Can(0, 1, 0.8f).Can(0.13, 0.93f, 0.7f).Can(0.24, 1.08f, 0.9f).Wood(0.25, 1.8f, 0.4f)),
        ("FX_FILL_COSMETICS", -1, 3, t => t
            .Glass(0, 0.62f, 0.5f).Steam(0.10, 0.16f, 0.5f).Glass(0.3, 0.55f, 0.4f)),
        ("FX_FILL_DRINKS", 0, 3, t => t
            .Glass(0, 1.25f, 0.8f).Glass(0.1, 1.4f, 0.8f).Bubbles(0.16, 0.22, 26, 1.5f, 0.7f)
            .Glass(0.36, 1.3f, 0.6f)),
        ("FX_FILL_FROZEN", 0, 3, t => t
            .Thud(0, 0.7f, 0.5f).Foil(0.02, 0.3, 0.6f).Pour(0.08, 0.25, 2600, 0.6f, 0.05f, 40)),
        ("FX_FILL_HOUSEHOLD", 0, 3, t => t.Box(0, 1.3f, 0.9f).Box(0.14, 1.1f, 0.8f).Sweep(0.2, 0.18f, 0.5f)),
        ("FX_FILL_MEAT", 0, 3, t => t
            .Paper(0, 0.15, 0.6f, 2000).Thud(0.13, 0.8f, 0.8f).Paper(0.2, 0.14, 0.5f, 1700)
            .Thud(0.33, 0.95f, 0.7f)),
        ("FX_FILL_MOPRO", 0, 3, t => t
            .Bubble(0, t.Pick(1.5f, 1.2f, 1.7f), 0.8f).Clay(0.01, 1.3f, 0.3f)
            .Bubble(0.12, t.Pick(1.35f, 1.5f, 1.3f), 0.8f).Clay(0.13, 1.2f, 0.3f).Bubble(0.24, 1.2f, 0.9f)),
        ("FX_FILL_NUTRIMENT", 0, 3, t => t
            .Box(0, 0.8f, 0.7f).Pour(0.05, 0.3, 520, 0.6f, 0.010f, 110).Box(0.3, 0.9f, 0.7f)),
        ("FX_FILL_NUTS", 0, 3, t => t
            .Pour(0, 0.42, 1900, 0.7f, 0.016f, 95).Pour(0.05, 0.4, 900, 0.5f, 0.02f, 30)),
        ("FX_FILL_PRODUCE", 0, 4, t => t
            .Thud(0, 0.55f, 0.7f).Thud(0.09, 0.62f, 0.6f).Leaves(0.05, 0.28, 0.4f).Thud(0.21, 0.5f, 0.7f)
            .Wood(0.22, 1.9f, 0.4f)),
        ("FX_FILL_SWEETS", 0, 3, t => t
            .Foil(0, 0.32, 0.9f).Paper(0, 0.3, 0.35f, 5500).Phrase(0.22, 0.07, Kalimba, "f5 c6", 0.4f)),
    ];

    static readonly (string, double, int, Action<Take>)[] BuildingSounds =
    [
        // Also heard at every step while something is dragged: short, soft, never the same.
        ("FX_BUILD", -2, 4, t => t.Wood(0, 1.25f, 0.9f).Thud(0.005, 0.7f, 0.7f)),
        ("FX_SHELF_MOVE_UP", -1, 2, t => t
            .Creak(0, 0.12, 50, 90, 0.4f).Tone(0.04, 0.2f, 260, 620, 0.35f, Shape.Swell)
            .Phrase(0.17, 0.05, Pizzicato, "c5", 0.7f)),
        ("FX_UPGRADE_SHELF", 1, 1, t => t
            .Wood(0, 1.3f, 0.9f).Wood(0.13, 1.2f, 0.9f).Wood(0.26, 1.05f, 1)
            .Phrase(0.4, 0.09, Marimba, "f4 a4 c5 f5", 0.9f).Bell(0.67, "f6", 0.4f)),
        ("FX_UPGRADE_CHECKOUT", 1, 1, t => t
            .Ticks(0, 0.28, 26, 40, _ => Take.Tick(1150, 0.4f, 0.014f))
            .Phrase(0.3, 0.1, Glockenspiel, "d6 - a5 d6", 0.7f).Coins(0.34, 4, 0.25, 0.5f)),
        ("FX_UPGRADE_CARTSTATION", 1, 1, t => t
            .Can(0, 1.7f, 0.7f).Can(0.09, 1.6f, 0.7f).Can(0.18, 1.8f, 0.8f)
            .Grains(0.05, 0.3, 45, d => Take.Tick(d.Between(1900, 4100), 0.12f, 0.03f))
            .Phrase(0.38, 0.09, Vibes, "a4 d5 g5 _ _", 0.8f)),
        // Also heard when somebody makes a car hurry.
        ("FX_UPGRADE_PARKING", 0, 1, t => t
            .Motor(0, 0.75f, 62, 150, 0.9f).Toot(0.52, 0.10f, "f4+a4", 0.6f).Toot(0.68, 0.16f, "f4+a4", 0.7f)),
        ("FX_TRUCK_PARKING", -7, 1, t => t
            .Ticks(0, 3.4, 27, 15, _ => t.Air(0.03f, 260, 190, 0.9f, 0.5f, Shape.Hit))
            .Motor(0, 2.5f, 74, 48, 0.6f).Motor(2.2, 1.4f, 48, 36, 0.35f).Steam(2.55, 0.45f, 0.5f)
            .Creak(1.9, 0.6, 70, 25, 0.2f, 0.7f).Box(3.25, 1.8f, 0.7f).Box(3.4, 1.5f, 0.5f)),
        ("FX_CLEAN", -1, 3, t => t
            .Sweep(0, 0.17f, 0.6f).Sweep(0.13, 0.14f, 0.4f).Phrase(0.22, 0.06, Glockenspiel, "c6 f6", 0.5f)),
        ("FX_STAFF_CLEAN", -7, 2, t => t
            .Sweep(0, 0.34f).Sweep(0.5, 0.3f, 0.45f).Sweep(1.0, 0.36f).Sweep(1.5, 0.3f, 0.45f).Sweep(2.0, 0.4f)
            .Paper(2.1, 0.25, 0.15f)),
        ("FX_BOOSTER_1", 1, 1, t => t
            .Sweep(0, 0.3f, 0.6f).Sweep(0.2, 0.3f, 0.6f).Whoosh(0.3, 0.7f, 600, 6000, 0.5f)
            .Phrase(0.35, 0.07, Glockenspiel, "f5 a5 c6 d6 f6 a6 c7 _ _", 0.5f).Room(0.3f)),
        ("FX_BOOSTER_2", 1, 1, t => t
            .Ticks(0, 0.8, 8, 20, u => Take.Tick(260 * (float)(1 + u), 0.5f, 0.07f))
            .Phrase(0.1, 0.09, Marimba, "f3 c4 f4 g4 a4 c5 d5 f5 a5+c5", 0.9f).Thud(0.84, 1.2f, 0.9f)
            .Phrase(0.84, 0.2, Clap, "c4", 0.6f)),
        ("FX_BOOSTER_3", 1, 1, t => t
            .Say(0.05, Speaker.Child, "yei:", 0.7f, 0.5f, 2, 7, 5)
            .Say(0.1, Speaker.Woman, "yei:", 0.75f, 0.5f, 2, 8, 5)
            .Say(0.07, Speaker.Boy, "yei:", 0.7f, 0.5f, 1, 7, 3)
            .Phrase(0, 0.12, Accordion, "f4+c5 _ a4+f5 _ _ _", 0.5f)
            .Phrase(0, 0.12, Clap, "- c4 - c4 - c4 c4", 0.5f).Room(0.25f)),
    ];

    static readonly (string, double, int, Action<Take>)[] DecorSounds =
    [
        ("FX_BUILD_DEKO_APPETIZER", 0, 1, t => t
            .Clay(0, 0.7f, 0.4f).Pour(0.12, 0.12, 1500, 1, 0.006f, 120).Pour(0.32, 0.1, 1400, 0.8f, 0.006f, 110)
            .Say(0.5, Speaker.Woman, "m:m:", 0.45f, 0.6f, 3, 6, 1)),
        ("FX_BUILD_DEKO_BANANA", 0, 1, t => t
            .Tone(0, 0.42f, 1500, 420, 0.5f, Shape.Hold, 0.02f, 7).Boing(0.42, 0.45f, 140, 0.9f)),
        ("FX_BUILD_DEKO_GUMMIBEAR", 0, 1, t => t
            .Boing(0, 0.3f, 230, 0.8f).Boing(0.2, 0.3f, 290, 0.7f).Boing(0.4, 0.4f, 345, 0.7f)),
        ("FX_BUILD_DEKO_KING", 0, 1, t => t
            .Toot(0, 0.14f, "c4+f4", 0.6f).Toot(0.17, 0.08f, "c4+f4", 0.5f).Toot(0.27, 0.08f, "c4+f4", 0.5f)
            .Toot(0.38, 0.6f, "f4+a4+c5", 0.9f).Room(0.35f, 0.9f)),
        ("FX_BUILD_DEKO_PALMTREE", 0, 1, t => t
            .Phrase(0, 0.03, Ukulele, "c4 f4 a4 c5 - - - - - - d5 a4 f4", 1, 0.5).Leaves(0.05, 0.7, 0.13f)
            .Whoosh(0.3, 0.9f, 400, 900, 0.1f)),
        ("FX_BUILD_DEKO_PIG", 0, 1, t => t
            .Grunt(0, 0.16f, 150, 230, 0.5f, 0.25f, 38).Grunt(0.24, 0.22f, 170, 260, 0.5f, 0.25f, 34)
            .Coins(0.5, 2, 0.12, 0.5f)),
        ("FX_BUILD_DEKO_WATERDISPENSER", 0, 1, t => t
            .Bubble(0, 2.8f).Bubble(0.2, 2.4f).Bubble(0.36, 2.0f, 0.7f).Bubbles(0.4, 0.5, 30, 1.3f, 0.4f)),
        ("FX_BUILD_DEKO_COFFEEMAKER", 0, 1, t => t
            .Steam(0, 0.55f, 0.35f).Bubbles(0.15, 0.7, 45, 2.2f, 0.7f).Clay(0.95, 0.8f, 0.6f)
            .Clay(1.08, 0.65f, 0.5f)),
        ("FX_BUILD_DEKO_BALLOONS", 0, 1, t => t
            .Squeak(0, 0.2f, 700, 1100, 0.5f).Squeak(0.24, 0.14f, 950, 760, 0.4f).Thud(0.45, 0.35f, 1)
            .Thud(0.62, 0.3f, 0.8f)),
        ("FX_BUILD_DEKO_BUBBLEMACHINE", 0, 1, t => t
            .Motor(0, 0.5f, 180, 210, 0.12f).Bubbles(0.08, 1.1, 26, 0.7f, 0.8f).Drop(1.05, 0.8f, 0.6f)),
    ];
}
