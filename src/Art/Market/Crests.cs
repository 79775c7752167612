using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>
/// Boards that rise behind the goods: from afar their outlines tell the groups apart, before colour does. Each stands on (0, 0) and is
/// about 80 wide and 40 high.
/// </summary>
static class Crests
{
    public static void Draw(Pen g, ProductGroup group, SKColor c)
    {
        var light = c.Mix(White, 0.55f);
        switch (group)
        {
            case ProductGroup.FRUITS_AND_VEGETABLES: // two leaves
                foreach (float side in new[] { -1f, 1f })
                    g.At(0, 0, () =>
                    {
                        g.Body("M-2 2 C2 -30 22 -40 46 -36 C44 -14 26 2 -2 2Z", c);
                        g.Stroke("M4 -4 C14 -16 24 -24 36 -30", light, 2.6f);
                    }, sx: side);
                break;
            case ProductGroup.BACKERY: // a loaf
                g.Body("M-40 2 L-40 -18 C-48 -34 -22 -42 -14 -32 C-8 -42 12 -42 16 -32 C26 -42 48 -34 40 -18 L40 2Z", c);
                foreach (float x in new[] { -22f, 0f, 22f }) g.Line(light, 4, x - 4, -10, x + 4, -24);
                break;
            case ProductGroup.FLOWERS: // a row of blossoms
                foreach (float x in new[] { -28f, 28f, 0f })
                {
                    float y = x == 0 ? -24 : -15;
                    for (int i = 0; i < 5; i++) g.At(x, y, () => g.Egg(0, -9, 7, 9, c.Tone(0.1f), 0, 0), turn: i * 72);
                    g.Ball(x, y, 6, Sun);
                }
                break;
            case ProductGroup.NUTRIENTS: // a sheaf of grain
                foreach (float turn in new[] { -46f, 46f, -23f, 23f, 0f })
                    g.At(0, 2, () =>
                    {
                        g.Line(c.Tone(-0.2f), 3, 0, 0, 0, -26);
                        for (int i = 0; i < 3; i++)
                            foreach (float side in new[] { -4f, 4f }) g.Egg(side, -20 - i * 8, 4, 6, Sun.Tone(-0.06f * i), side * 5, 0);
                        g.Egg(0, -45, 4, 6, Sun, 0, 0);
                    }, turn: turn);
                break;
            case ProductGroup.SNACKS: // popcorn over the rim of its box
                foreach (var (x, y) in new[] { (-24f, -20f), (24f, -20f), (-8f, -29f), (10f, -28f), (0f, -16f) }) g.Ball(x, y, 12, Hex("FFF1C4"));
                g.Body("M-40 2 L-42 -18 L-30 -10 L-18 -18 L-6 -10 L6 -18 L18 -10 L30 -18 L42 -10 L40 2Z", c);
                break;
            case ProductGroup.CANDIES: // lollipops
                foreach (var (x, r) in new[] { (-27f, 12f), (27f, 12f), (0f, 16f) })
                {
                    g.Line(Cream, 4, x, 2, x, -16);
                    g.Ball(x, -12 - r, r, c);
                    g.Stroke(Outline.Svg($"M{x} {-12 - r} C{x + r * 0.5f} {-12 - r * 1.5f} {x + r * 0.8f} {-12 - r * 0.6f} {x} {-12 - r * 0.4f} C{x - r * 0.8f} {-12 - r * 0.4f} {x - r * 0.8f} {-12 - r * 1.6f} {x} {-12 - r * 1.7f}"),
                        White, 2.8f);
                }
                break;
            case ProductGroup.CANNED: // a pyramid of tins
                foreach (var (x, y) in new[] { (-26f, 2f), (0f, 2f), (26f, 2f), (-13f, -18f), (13f, -18f) })
                {
                    g.Block(x - 11, y - 19, 22, 19, 4, c);
                    g.Bar(x - 11, y - 14, 22, 8, 0, light);
                }
                break;
            case ProductGroup.COSMETICS: // a mirror
                g.Body("M-30 2 C-22 -8 -14 -8 0 -8 C14 -8 22 -8 30 2Z", c);
                g.Egg(0, -25, 25, 19, c, 0, 0);
                g.Dot(0, -25, 19, 13.5f, Hex("DDF3FB"));
                g.Line(White, 4, -9, -21, 3, -31);
                break;
            case ProductGroup.PET: // ears over a board
                g.Body("M-38 2 C-40 -14 -36 -34 -30 -40 C-22 -36 -14 -28 -10 -22 L10 -22 C14 -28 22 -36 30 -40 C36 -34 40 -14 38 2Z", c);
                foreach (float side in new[] { -1f, 1f }) g.At(side * 27, -24, () => g.Fill("M0 -9 L7 4 L-5 5Z", light), sx: side);
                g.Ball(0, -7, 6, light);
                foreach (var (x, y) in new[] { (-9f, -14f), (0f, -17f), (9f, -14f) }) g.Dot(x, y, 3, light);
                break;
            case ProductGroup.BABY: // moon and clouds
                g.Body("M-34 2 C-48 2 -48 -16 -34 -16 C-32 -28 -12 -28 -10 -16 L12 -14 C18 -26 36 -22 34 -12 C48 -12 46 2 34 2Z", c.Mix(White, 0.3f));
                g.Body("M6 -42 C-10 -40 -14 -18 2 -13 C12 -10 20 -16 22 -22 C10 -20 0 -30 6 -42Z", Sun);
                break;
            case ProductGroup.HOUSEHOLD: // foam
                foreach (var (x, y, r) in new[] { (-30f, -8f, 10f), (30f, -9f, 11f), (-13f, -15f, 15f), (13f, -17f, 17f), (0f, -36f, 7f) })
                {
                    g.Ball(x, y, r, c.Mix(White, 0.35f));
                    g.Dot(x - r * 0.3f, y - r * 0.35f, r * 0.28f, White);
                }
                break;
            case ProductGroup.CAMPAIGN: // a star between flags
                g.Line(Cream, 3, -40, -26, 40, -26);
                for (int i = 0; i < 6; i++)
                    g.Fill(Outline.Svg($"M{-40 + i * 13.5f} -26 L{-27 + i * 13.5f} -26 L{-33.5f + i * 13.5f} -10Z"), i % 2 == 0 ? c : Coral);
                foreach (float x in new[] { -40f, 40f }) g.Line(c, 4, x, 2, x, -32);
                g.At(0, -22, () => Icons.Draw(g, "star"), 0.4f);
                break;
            case ProductGroup.DAIRY: // a splash of milk
                g.Body("M-34 2 C-40 -8 -34 -14 -28 -10 C-28 -26 -18 -26 -15 -14 C-12 -36 8 -42 9 -18 C14 -28 26 -24 23 -9 C32 -14 40 -4 34 2Z", White.Mix(c, 0.16f));
                g.Ball(-2, -41, 4.5f, White);
                break;
            case ProductGroup.DRINKS: // bottles
                foreach (var (x, size) in new[] { (-26f, 0.92f), (26f, 0.92f), (0f, 1.1f) })
                    g.At(x, 2, () =>
                    {
                        g.Body("M-13 0 L-13 -17 C-13 -26 -5 -26 -5 -34 L5 -34 C5 -26 13 -26 13 -17 L13 0Z", light);
                        g.Bar(-13, -16, 26, 10, 0, c);
                        g.Block(-7, -42, 14, 9, 3, Sun);
                    }, size);
                break;
            case ProductGroup.MEAT_AND_FISH: // a fish
                g.Body("M-40 -6 C-34 -14 -30 -14 -24 -20 C-8 -36 20 -34 38 -17 C20 0 -8 0 -24 -14 C-28 -8 -34 0 -40 2 C-37 -3 -37 -3 -40 -6Z", c);
                g.Dot(24, -20, 3, White);
                g.Stroke("M10 -27 C6 -20 6 -14 10 -8", light, 3);
                break;
            case ProductGroup.FROZEN: break; // a chest is known without
            default: throw new ArgumentOutOfRangeException(nameof(group), group, "has no crest");
        }
    }
}
