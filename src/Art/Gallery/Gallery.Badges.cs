using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    /// <summary>What trophies, quests and first steps are about, by their numbers: an icon, or goods.</summary>
    static readonly (int Number, string Picture)[] Badges =
    [
        (1, "banana"), (2, "broom"), (3, "happy"), (4, "slots"), (5, "icecream"), (6, "loaf"), (7, "apple"), (8, "money"), (11, "scan"),
        (14, "heart"), (17, "shelf"), (18, "happy"), (19, "cart"), (20, "register"), (21, "up"), (22, "register"), (23, "slots"),
        (24, "scan"), (25, "crown"), (26, "staff"), (27, "carrot"), (28, "basket"), (29, "happy"), (30, "star"), (31, "heart"),
        (32, "shelf"), (33, "refill"), (34, "broom"), (35, "money"), (36, "gift"), (37, "coin"), (38, "gift"), (39, "points"),
        (40, "register"), (41, "slots"), (42, "build"), (43, "truck"), (44, "bake"), (45, "refill"), (46, "broom"), (47, "refill"),
        (48, "star"), (49, "happy"), (50, "boost"), (51, "bake"), (52, "broom"), (53, "refill"), (54, "heart"), (55, "bin"), (56, "info"),
        (57, "help"), (58, "calendar"), (59, "clock"), (60, "basket"), (61, "video"), (62, "quiz"), (63, "chart"), (64, "crown"),
        (65, "friends"), (66, "gift"), (67, "points"),
    ];

    /// <summary>Each stands on the disc of its kind. Number 0 is the lock of one that is still to be earned.</summary>
    static void HangBadges()
    {
        foreach (var (kind, color) in new[] { ("Trophy", Sun), ("Quest", Sky), ("Tutorial", Leaf) })
            foreach (var (number, picture) in Badges.Append((0, "lock")))
                Hang($"{kind}_{number}", Field, g => g.At(0, 0, () => Badge(g, number == 0 ? Stone : color, picture), 0.01f));
    }

    static void Badge(Pen g, SkiaSharp.SKColor color, string picture)
    {
        g.Contour(1.6f, 0.6f, () => Disc(g, color), new(-52, -52, 52, 52));
        if (Icons.All.Contains(picture)) Icons.Show(g, picture, 0, 0, 54);
        else Product(g, picture, 54);
    }
}
