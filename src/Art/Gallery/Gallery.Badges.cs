using SkiaSharp;
using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    /// <summary>
    /// What trophies, quests and first steps are about, by their numbers: an icon, goods or a motif of their own, and often a second
    /// thing that tells them from their neighbours.
    /// </summary>
    static readonly (string Kind, SKColor Color, (int Number, string Motif, string? Aside)[] About)[] Badges =
    [
        ("Trophy", Sun,
        [
            (1, "banana", null), (2, "broom", "star"), (3, "happy", "crown"), (4, "slots", "coin"), (5, "icecream", null), (6, "loaf", null),
            (7, "apple", "up"), (8, "pig", "money"), (11, "scan", null), (14, "heart", "basket"),
            (51, "bake", "croissant"), (52, "broom", "boost"), (53, "refill", "boost"), (54, "sun", "boost"), (55, "press", null),
            (56, "megaphone", null), (57, "cart", "heart"), (58, "calendar", "gift"), (59, "puzzle", "truck"), (60, "special", "calendar"),
            (61, "video", null), (62, "quiz", "crown"), (63, "brochure", null), (64, "home", "trophy"), (65, "friends", "+"),
            (66, "gift", "friends"), (67, "trade", "friends"),
        ]),
        ("Tutorial", Leaf,
        [
            (17, "shelf", null), (18, "guest", "help"), (19, "quests", "cart"), (20, "register", "money"), (21, "shelf", "up"),
            (22, "register", "up"), (23, "coin", "slots"), (24, "scan", "info"), (25, "home", "up"), (26, "staff", "register"),
            (27, "apple", "carrot"), (43, "truck", "up"), (44, "bake", "clock"), (45, "shelf", "loaf"),
        ]),
        ("Quest", Sky,
        [
            (28, "basket", "chart"), (29, "friends", "happy"), (30, "happy", "up"), (31, "refill", "heart"), (32, "shelf", "+"),
            (33, "refill", null), (34, "broom", "bin"), (35, "money", "build"), (36, "palm", "+"), (37, "coin", "+"), (38, "goods", "slots"),
            (39, "trade", null), (40, "register", "coin"), (41, "slots", "turn"), (42, "shelf", "move"), (46, "broom", "staff"),
            (47, "refill", "staff"), (48, "palm", "friends"), (49, "guest", "heart"), (50, "shelf", "star"),
        ]),
    ];

    static readonly Dictionary<string, Action<Pen>> Motifs = new()
    {
        ["pig"] = static g => Ornament(g, DecorType.PIG),
        ["palm"] = static g => Ornament(g, DecorType.PALMTREE),
        ["guest"] = static g => g.At(0, 0, () => Portrait(g, Figures.People[0].Her), 0.96f),
        ["home"] = HomeStore,
        ["press"] = Press,
        ["trade"] = Trade,
        ["goods"] = static g =>
        {
            g.At(-19, -14, () => Logs(g), 0.6f);
            g.At(21, -16, () => Ice(g), 0.58f);
            g.At(0, 19, () => Metal(g), 0.7f);
        },
        ["special"] = static g => g.At(0, 38, () => Products.Draw(g, Products.Range(ProductGroup.CAMPAIGN)[0]), 2.6f),
        ["sun"] = static g =>
        {
            for (int i = 0; i < 10; i++) g.At(0, 0, () => g.Bar(-4, -48, 8, 16, 4, Orange), turn: i * 36);
            g.At(0, 0, () => Icons.Draw(g, "neutral"), 0.66f);
            g.Stroke("M-9 9 C-4 15 4 15 9 9", Ink, 4);
        },
        ["megaphone"] = static g => g.At(0, 0, () =>
        {
            g.Block(-14, 8, 14, 34, 6, Slate);
            g.Body("M-34 -12 L-4 -16 L32 -38 C38 -40 40 -36 40 -32 L40 32 C40 36 38 40 32 38 L-4 16 L-34 12 C-44 10 -44 -10 -34 -12Z", Coral);
            g.Bar(30, -38, 12, 76, 6, Cream);
            g.Bar(-22, -14, 7, 28, 3, White.A(0.8f));
        }, 0.94f, turn: -14),
        ["brochure"] = static g =>
        {
            g.Body("M0 -34 C-14 -44 -34 -44 -46 -38 L-46 32 C-34 26 -14 28 0 38Z", White, 0.6f);
            g.Body("M0 -34 C14 -44 34 -44 46 -38 L46 32 C34 26 14 28 0 38Z", Cream, 0.8f);
            g.At(-23, 12, () => Products.Draw(g, "apple"), 1.25f);
            foreach (float y in new[] { -22f, -11f, 0f }) g.Line(Steel, 4, 11, y, 35, y - 3);
            g.Bar(10, 10, 26, 12, 4, Rose);
        },
    };

    static void HangBadges()
    {
        foreach (var (kind, color, about) in Badges)
        {
            foreach (var (number, motif, aside) in about)
                Hang($"{kind}_{number}", Field, g => g.At(0, 0, () => Badge(g, color, motif, aside), 0.01f));
            // Still to be earned.
            Hang(kind + "_0", Field, g => g.At(0, 0, () => Badge(g, Stone, "lock", null), 0.01f));
        }
    }

    /// <summary>A disc in the colour of its kind, with its motif, and what stands aside in a small ring.</summary>
    static void Badge(Pen g, SKColor color, string motif, string? aside)
    {
        g.Contour(1.6f, 0.6f, () => Disc(g, color), new(-52, -52, 52, 52));
        Motif(g, motif, aside == null ? 0 : -4, aside == null ? 0 : -4, aside == null ? 56 : 52);
        if (aside == null) return;
        g.Contour(1.4f, 0.55f, () =>
        {
            g.Dot(28, 28, 18, White);
            // Plain signs are white and need a ground.
            g.Dot(28, 28, 15, aside is "+" or "up" or "move" or "turn" ? Hex("6CCB5F") : color.Tone(0.75f));
        }, new(8, 8, 48, 48));
        Motif(g, aside, 28, 28, 25);
    }

    static void Motif(Pen g, string name, float x, float y, float size)
    {
        var room = SKRect.Create(x - size, y - size, size * 2, size * 2);
        if (Motifs.TryGetValue(name, out var draw)) g.Contour(1.2f, 0.55f, () => g.At(x, y, () => draw(g), size / 100), room);
        else if (Icons.All.Contains(name)) Icons.Show(g, name, x, y, size);
        else g.At(x, y, () => Product(g, name, size));
    }
}
