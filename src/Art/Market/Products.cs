using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

/// <summary>How good goods still are; the worst are not sold any more.</summary>
public enum Freshness { Fresh, Tired, Rotten }

/// <summary>
/// Everything the market sells. A product stands on the point (0, 0), is at most 28 wide and 30 high
/// (hundredths of a world unit) and has one bold silhouette with two or three colours, so that it reads at 24 pixels.
/// </summary>
public static class Products
{
    // The colour of each group, and what fills its mixed shelves beside what is for sale.
    static readonly Dictionary<ProductGroup, (SKColor Color, string[] More)> Groupings = new()
    {
        [ProductGroup.FRUITS_AND_VEGETABLES] = (Leaf, ["orange", "lettuce", "aubergine", "melon", "pepper"]),
        [ProductGroup.NUTRIENTS] = (Orange, ["honey"]),
        [ProductGroup.BACKERY] = (WoodLight, ["baguette"]),
        [ProductGroup.FLOWERS] = (Pink, ["cactus"]),
        [ProductGroup.DAIRY] = (Sky, ["butter"]),
        [ProductGroup.DRINKS] = (Teal, []),
        [ProductGroup.SNACKS] = (Sun, ["crackers"]),
        [ProductGroup.CANDIES] = (Rose, []),
        [ProductGroup.MEAT_AND_FISH] = (Coral, []),
        [ProductGroup.FROZEN] = (Blue, []),
        [ProductGroup.CANNED] = (Berry, []),
        [ProductGroup.COSMETICS] = (Grape, ["lipstick"]),
        [ProductGroup.PET] = (WoodDark, []),
        [ProductGroup.BABY] = (Hex("9ADFE0"), []),
        [ProductGroup.HOUSEHOLD] = (Mint, []),
        [ProductGroup.CAMPAIGN] = (Hex("6C86E0"), []),
    };

    /// <summary>What is for sale, numbered within its group as in the content's list, as far as it is drawn.</summary>
    public static IReadOnlyList<(ProductGroup Group, int Number, string Name)> Sold => field ??=
        [.. from product in Lists.Read("Products")
            let id = product.GetProperty("ID").GetString()!.Split('_')
            let name = product.GetProperty("Name").GetString()!
            where Art.ContainsKey(name)
            select ((ProductGroup)int.Parse(id[1][1..]), int.Parse(id[2]), name)];

    public static IReadOnlyDictionary<ProductGroup, (SKColor Color, string[] Items)> Groups => field ??= Groupings.ToDictionary(
        static g => g.Key, static g => (g.Value.Color, Range(g.Key).Union(g.Value.More).ToArray()));

    /// <summary>The products a shelf of a group can hold.</summary>
    public static string[] Range(ProductGroup group) => [.. Sold.Where(p => p.Group == group).Select(static p => p.Name)];

    public static string? Find(ProductGroup group, int number) => Sold.FirstOrDefault(p => p.Group == group && p.Number == number).Name;

    /// <summary>A light ground for pictures of a group, as RRGGBB.</summary>
    public static string TintOf(ProductGroup group) => Groupings[group].Color.Mix(White, 0.74f).ToString()[3..];

    /// <summary>
    /// Draws a product that is no longer fresh: tired goods sag and fade, rotten ones sink together, brown and spotted.
    /// </summary>
    public static void Draw(Pen g, string name, bool side, Freshness state)
    {
        if (state == Freshness.Fresh) { Draw(g, name, side); return; }
        bool rotten = state == Freshness.Rotten;
        using var fade = SKColorFilter.CreateColorMatrix(rotten ? RottenColors : TiredColors);
        g.Filtered(fade, new(-22, -34, 22, 10), () => g.At(0, 0, () =>
        {
            Draw(g, name, side);
            // Spots stay inside the silhouette.
            if (rotten) foreach (var (x, y, r) in new[] { (-5f, -7f, 3.6f), (4f, -13f, 2.8f), (5f, -4f, 2.4f) }) g.Stain(x, y, r,
                Hex("6E5A2E").A(0.5f));
        }, turn: rotten ? 9 : 5, sx: rotten ? 1.08f : 1.03f, sy: rotten ? 0.78f : 0.92f));
    }

    // Rows: what red, green and blue become; the last column adds.
    static readonly float[] TiredColors =
        [0.62f, 0.24f, 0.06f, 0, 0.05f, 0.16f, 0.66f, 0.08f, 0, 0.03f, 0.14f, 0.22f, 0.46f, 0, 0.01f, 0, 0, 0, 1, 0];

    static readonly float[] RottenColors =
[0.42f, 0.38f, 0.08f, 0, 0.08f, 0.28f, 0.5f, 0.1f, 0, 0.1f, 0.18f, 0.24f, 0.24f, 0, 0.06f, 0, 0, 0, 1, 0];

    /// <summary>Draws a product; side tells whether its front looks to the right face instead of the left one.</summary>
    public static void Draw(Pen g, string name, bool side = false) => Art[name](g, side);

    // ---- Building blocks ----

    static void Solid(Pen g, Action draw) => g.At(0, 0, draw, 100);

    static void Carton(Pen g, bool side, float w, float deep, float h, SKColor c, Action? art = null, SKColor? top = null,
        float r = 1.2f)
    {
        Solid(g, () =>
        {
            float a = deep / 100, b = w / 100, z = h / 100;
            if (side) Iso.Box(g, -b / 2, -a / 2, b, a, 0, z, c, r / 100, top); else Iso.Box(g, -a / 2, -b / 2, a, b, 0, z, c, r / 100, top);
            if (art == null) return;
            void Face() => g.At(0, 0, art, 0.01f);
            if (side) Iso.OnRight(g, -b / 2, -a / 2, z, Face); else Iso.OnLeft(g, -a / 2, b / 2, z, Face);
        });
    }

    static void Tin(Pen g, float r, float h, SKColor c, SKColor band, SKColor lid)
    {
        Solid(g, () =>
        {
            Iso.Tube(g, 0, 0, r / 100, 0, h / 100, lid, lid);
            Iso.Tube(g, 0, 0, r / 100 + 0.002f, 0.02f, h / 100 - 0.025f, c, c, 0);
            Iso.Tube(g, 0, 0, r / 100 + 0.004f, h / 100 * 0.3f, h / 100 * 0.62f, band, band, 0);
            Iso.Tube(g, 0, 0, r / 100 + 0.002f, h / 100 - 0.045f, h / 100 - 0.025f, c, c, 0);
            Iso.Tube(g, 0, 0, r / 100, h / 100 - 0.025f, h / 100, lid, lid.Tone(0.1f), 0.6f);
        });
    }

    static void Leafy(Pen g, float x, float y, float turn, SKColor c, float size = 1)
        => g.At(x, y, () => g.Body("M0 0 C1 -5 6 -7 11 -5 C9 0 5 3 0 0Z", c, 0.6f), size, turn);

    static void Bottle(Pen g, SKColor c, SKColor label, SKColor cap, float fat = 1)
    {
        g.At(0, 0, () =>
        {
            g.Body("M-8 -2 C-8 1 8 1 8 -2 L8 -15 C8 -20 3.5 -20 3.2 -25 L-3.2 -25 C-3.5 -20 -8 -20 -8 -15Z", c);
            g.Fill("M-8 -13.5 C-4 -11.5 4 -11.5 8 -13.5 L8 -5 C4 -3 -4 -3 -8 -5Z", label);
            g.Fill("M3.5 -12.3 L8 -13.5 L8 -5 L3.5 -3.8Z", label.Tone(-0.3f).A(0.6f));
            g.Block(-3.9f, -29, 7.8f, 5, 1.6f, cap);
            g.Fill("M-5.6 -15 C-5.6 -18 -3.6 -18.5 -3 -20 L-2 -19.5 C-2.4 -17.5 -4 -17 -4 -14.5Z", White.A(0.6f));
        }, sx: fat);
    }

    // ---- The range ----

    static readonly Dictionary<string, Action<Pen, bool>> Art = new()
    {
        // Fruit and vegetables
        ["apple"] = (g, _) =>
        {
            g.Body("M0 -1.5 C-4 1.5 -13 -2 -13 -12.5 C-13 -22 -5 -23.5 0 -20.5 C5 -23.5 13 -22 13 -12.5 C13 -2 4 1.5 0 -1.5Z",
                Hex("F2493F"));
            g.Stroke("M0 -19.5 C0 -23 1 -25 2.5 -26.5", Cocoa, 2.2f);
            Leafy(g, 1.5f, -23, -8, Leaf);
            g.Dot(-6.5f, -16, 3, 2.2f, White.A(0.65f), -35);
        },
        ["orange"] = (g, _) =>
        {
            g.Ball(0, -11.5f, 12, Hex("FF9A2E"));
            Leafy(g, 0, -22, -14, Leaf);
            g.Dot(0, -21.5f, 1.6f, Moss);
        },
        ["carrot"] = (g, _) => g.At(-3.6f, -1, () =>
        {
            Leafy(g, 0, -21, -95, Moss, 0.9f); Leafy(g, 1, -21, -55, Leaf, 0.9f); Leafy(g, -1, -21, -130, Leaf, 0.9f);
            g.Body("M-7.5 -19 C-7.5 -24 7.5 -24 7.5 -19 C7 -12 3 0 0 0.5 C-3 0 -7 -12 -7.5 -19Z", Hex("FF8A34"));
            g.Line(Hex("D9621F").A(0.7f), 1.3f, -6, -15, -1.5f, -14.2f); g.Line(Hex("D9621F").A(0.7f), 1.3f, 4.6f, -11, 1, -10.2f);
        }, turn: 14),
        ["tomato"] = (g, _) =>
        {
            g.Egg(0, -10, 12.5f, 10.5f, Hex("F2523C"));
            g.Fill("M0 -18 L-7.5 -18.6 L-2.6 -20.6 L-2.2 -25 L1 -21.2 L7 -22 L3 -18.6 L5.5 -14.6 L0.6 -16.6 L-3 -13.6Z", Moss);
        },
        ["lettuce"] = (g, _) =>
        {
            g.Body("M-13 -9 C-16 -15 -11 -20 -8 -20 C-7 -25 1 -26 3 -23 C8 -25 13 -20 12 -16 C16 -11 12 -4 8 -3 C4 1 -4 1 -7 -2 C-11 -1 -14 -5 -13 -9Z", Hex("8FD552"));
            g.Stroke("M0 -2 C-1 -9 -1 -13 1 -18 M0 -7 C-4 -10 -6 -11 -8 -14 M0 -9 C4 -11 6 -12 8 -15", Hex("D9F3A4"), 1.7f);
        },
        ["banana"] = (g, _) =>
        {
            g.Body("M4 -25 C13 -18 12 -4 -3 -1 C-7 -0.5 -10 -2 -10 -4 C-2 -6 3 -13 0.5 -24Z", Hex("F7B92E"));
            g.Body("M1 -25.5 C6 -15 2 -5 -10 -4.5 C-13 -4.5 -14 -7 -13 -8 C-6 -9 -3 -16 -3 -25Z", Hex("FFD447"));
            g.Bar(-2.8f, -28, 5.6f, 4.6f, 1.5f, Cocoa); g.Dot(-12.4f, -6.4f, 1.5f, Cocoa);
        },
        ["aubergine"] = (g, _) => g.At(0, 0, () =>
        {
            g.Body("M-3 -20 C-12 -16 -12 0 0 0 C12 0 12 -16 3 -20Z", Hex("7F4BB4"));
            g.Body("M-6 -16.5 L-4 -21 C-2 -23 2 -23 4 -21 L6 -16.5 L2.5 -18.2 L0 -15.5 L-2.5 -18.2Z", Leaf, 0.5f);
            g.Line(Moss, 2.6f, 0, -21, 1, -25); g.Dot(-5, -11, 1.5f, 3.5f, White.A(0.5f), 12);
        }, turn: 18),
        ["melon"] = (g, _) =>
        {
            g.Body("M-14 -17 C-13 4 13 4 14 -17Z", Moss);
            g.Fill("M-12 -17 C-11 0.5 11 0.5 12 -17Z", Hex("E9F6C0"));
            g.Body("M-10.6 -17 C-9.5 -2 9.5 -2 10.6 -17Z", Hex("FF6673"), 0.6f);
            foreach (var (x, y) in new[] { (-5f, -13f), (0f, -9f), (5f, -13f) }) g.Dot(x, y, 1.1f, 1.7f, Ink);
        },
        ["grapes"] = (g, _) =>
        {
            foreach (var (x, y) in new[] { (-7f, -18f), (0f, -19f), (7f, -18f), (-4f, -12f), (4f, -12f), (0f, -5.5f) })
                g.Ball(x, y, 5.4f, Hex("9B5FD0"));
            g.Line(Cocoa, 2, 0, -23, 1, -28); Leafy(g, 1, -25, -4, Leaf, 0.9f);
        },
        ["pepper"] = (g, _) =>
        {
            g.Body("M0 -19 C-6 -23 -13 -19 -12 -12 C-11 -5 -9 0 -4 0 C-2 0 -1 -1 0 -1 C1 -1 2 0 4 0 C9 0 11 -5 12 -12 C13 -19 6 -23 0 -19Z", Sun);
            g.Stroke("M-2.5 -17 C-4 -11 -3.6 -6 -2 -3 M4 -17 C5.4 -12 5 -7 3.4 -4", Hex("E59A1C").A(0.7f), 1.4f);
            g.Stroke("M0 -18.5 C0 -23 1 -25 4 -26", Moss, 3); g.Dot(-8, -14, 1.6f, 3.2f, White.A(0.7f), 10);
        },

        // Pantry
        ["cereal"] = (g, s) => Carton(g, s, 19, 8, 27, Hex("FF9F45"), () =>
        {
            g.Bar(2.2f, 3, 14.6f, 6, 1.6f, White); g.Dot(9.5f, 19, 6.4f, 4.6f, White);
            g.Dot(9.5f, 17.5f, 5, 3, Sun); g.Dot(8, 17, 1.5f, Hex("F08A2A")); g.Dot(11.5f, 18, 1.5f, Hex("F08A2A"));
        }),
        ["flour"] = (g, s) => Carton(g, s, 17, 12, 22, Hex("FFF4E0"), () =>
        {
            g.Bar(0, 7, 17, 9, 0, Hex("5FB4EA"));
            g.Stroke("M8.5 15 L8.5 9 M8.5 12 L5.6 10 M8.5 12 L11.4 10 M8.5 14.4 L5.6 12.4 M8.5 14.4 L11.4 12.4", Sun, 1.3f);
        }, Hex("F3E2C4"), 3),
        ["oil"] = (g, _) => Bottle(g, Hex("F4C63A"), Hex("6FBF4B"), Hex("3E8E4A")),
        ["honey"] = (g, _) =>
        {
            Tin(g, 9.5f, 17, Hex("FFB52E"), Hex("FFF3C9"), Hex("F29A1F"));
            Solid(g, () => Iso.Tube(g, 0, 0, 0.088f, 0.17f, 0.215f, Hex("E8554D")));
        },
        ["pasta"] = (g, s) => Carton(g, s, 17, 9, 25, Hex("3F86D8"), () =>
        {
            g.Bar(3, 9, 11, 12, 3, Hex("FFE9AE"));
            for (int i = 0; i < 4; i++) g.Line(Hex("F0B43C"), 1.3f, 5 + i * 2.4f, 11, 5 + i * 2.4f, 19);
            g.Bar(3, 3, 11, 3.4f, 1.4f, White);
        }),

        // Bakery
        ["loaf"] = (g, _) =>
        {
            g.Body("M-14 -6 C-16 -15 -8 -18 0 -18 C8 -18 16 -15 14 -6 C13 0 -13 0 -14 -6Z", Hex("D98B45"));
            foreach (float x in new[] { -7f, 0f, 7f })
                g.Stroke(Svg($"M{x - 2.4f} -15.4 C{x + 1} -13.4 {x + 2} -11 {x + 2} -8.6"), Hex("FFE2AF"), 2.5f);
        },
        ["croissant"] = (g, _) =>
        {
            g.Body("M-14 -3 C-16 -12 -9 -20 0 -20 C9 -20 16 -12 14 -3 C13 0 9 -1 8 -4 C6 -8 -6 -8 -8 -4 C-9 -1 -13 0 -14 -3Z",
                Hex("EBA24E"));
            g.Stroke("M-4.5 -19 C-3.4 -15 -3.6 -11 -4.6 -7.6 M4.5 -19 C3.4 -15 3.6 -11 4.6 -7.6 M-11.6 -13.4 C-9.6 -11 -8.6 -8 -8.4 -4.6 M11.6 -13.4 C9.6 -11 8.6 -8 8.4 -4.6", Hex("B8692F"), 1.7f);
        },
        ["pretzel"] = (g, _) =>
        {
            g.Stroke("M-5 -3 C2 -8 9 -13 8 -18 C7 -23 1 -22 0 -17 C-1 -22 -7 -23 -8 -18 C-9 -13 -2 -8 5 -3", Hex("8F4F2C"), 6);
            g.Stroke("M-5 -3.6 C2 -8.6 9 -13.6 8 -18.6 C7 -23.6 1 -22.6 0 -17.6 C-1 -22.6 -7 -23.6 -8 -18.6 C-9 -13.6 -2 -8.6 5 -3.6",
                Hex("C77A3C"), 4);
            foreach (var (x, y) in new[] { (-7f, -20f), (7f, -20f), (-1f, -10f), (4f, -12f) }) g.Dot(x, y, 1, White);
        },
        ["baguette"] = (g, _) => g.At(0, -2, () =>
        {
            g.Block(-5.4f, -29, 10.8f, 30, 5.4f, Hex("E39A4B"));
            foreach (float y in new[] { -23f, -16.5f, -10f, -4f }) g.Line(Hex("FFE3B2"), 2.3f, -2.8f, y + 1.6f, 2.8f, y - 1.6f);
        }, turn: 24),
        ["muffin"] = (g, _) =>
        {
            g.Body("M-9 -11 L-6.4 -0.6 C-3 0.6 3 0.6 6.4 -0.6 L9 -11Z", Hex("6CC5E8"));
            g.Stroke("M-4.6 -9 L-3.4 -1.4 M0 -9 L0 -1 M4.6 -9 L3.4 -1.4", White.A(0.7f), 1.3f);
            g.Body("M-11 -11 C-13 -16 -8 -18 -7 -19 C-6 -25 6 -25 7 -19 C8 -18 13 -16 11 -11 C7 -8.6 -7 -8.6 -11 -11Z", Hex("A9643C"));
            g.Ball(0, -24, 3.2f, Hex("F0475A")); g.Dot(-4, -16, 1.1f, Pink); g.Dot(4, -14, 1.1f, Sun); g.Dot(2, -19, 1.1f, White);
        },

        // Flowers
        ["tulips"] = (g, _) =>
        {
            foreach (var (x, t, c) in new[] { (-5f, -18f, Hex("FF6F91")), (5f, 18f, Hex("FFB63D")), (0f, 0f, Hex("F4476B")) })
                g.At(0, -9, () =>
                {
                    g.Line(Moss, 1.8f, 0, 0, 0, -10);
                    g.Body("M-4.6 -17 L-2.2 -14.6 L0 -18.4 L2.2 -14.6 L4.6 -17 C5.6 -10 3.4 -8 0 -8 C-3.4 -8 -5.6 -10 -4.6 -17Z", c);
                }, turn: t);
            g.Body("M-9 -13 L0 -10 L9 -13 L2.6 0 L-2.6 0Z", Hex("FFF0DC")); g.Line(Hex("6CC5E8"), 2.2f, -3.4f, -4.6f, 3.4f, -4.6f);
        },
        ["sunflower"] = (g, _) =>
        {
            g.Line(Moss, 2.4f, 0, -6, 0, -16); Leafy(g, 0, -9, -10, Leaf, 0.8f);
            for (int i = 0; i < 10; i++) g.At(0, -19, () => g.Egg(0, -7.2f, 2.6f, 4, Sun, 0, 0), turn: i * 36);
            g.Ball(0, -19, 4.6f, Cocoa); Pot(g, Hex("F08A5D"));
        },
        ["cactus"] = (g, _) =>
        {
            g.Block(-5, -25, 10, 20, 5, Hex("58B56A")); g.Block(4, -19, 6, 8, 3, Hex("58B56A")); g.Block(-10, -16, 6, 7, 3, Hex("58B56A"));
            foreach (var (x, y) in new[] { (-2f, -20f), (2f, -16f), (-2f, -12f) }) g.Dot(x, y, 0.8f, White);
            g.Ball(0, -26, 3, Pink); Pot(g, Hex("F2B25C"));
        },
        ["rose"] = (g, _) =>
        {
            g.Ball(-6, -15, 5.4f, Leaf); g.Ball(6, -15, 5.4f, Leaf); g.Ball(0, -12, 6, Moss);
            foreach (var (x, y) in new[] { (-6f, -18f), (6f, -17f), (0f, -22f) })
            {
                g.Ball(x, y, 4.8f, Hex("F4476B"));
                g.Stroke(Svg($"M{x - 2} {y} C{x - 1} {y - 2.6f} {x + 2.4f} {y - 2} {x + 1.4f} {y + 0.6f}"), Hex("FFB3C4"), 1.1f);
            }
            Pot(g, Hex("7FB7E8"));
        },

        // Dairy
        ["milk"] = (g, s) =>
        {
            Carton(g, s, 13, 13, 18, Hex("FBFDFF"), () =>
            {
                g.Bar(0, 9, 13, 9, 0, Hex("4FB0EE")); g.Fill("M0 10 C3 6.5 5 11 7 8 C9 5.5 11 9 13 7.4 L13 12 L0 12Z", Hex("4FB0EE"));
                g.Dot(6.5f, 13.4f, 2.6f, White);
            });
            Solid(g, () => Gable(g, s, 0.13f, 0.13f, 0.18f, 0.065f, Hex("FBFDFF"), Hex("4FB0EE")));
        },
        ["cheese"] = (g, _) =>
        {
            g.Body("M-14 -9 L6 -20 C11 -18 14 -14 14 -10 L-14 -9Z", Hex("FFE27A"), 0.5f);
            g.Body("M-14 -9.4 L14 -10.4 L14 -1.5 C14 0 13 0 12 0 L-12.4 0 C-13.6 0 -14 -0.6 -14 -1.6Z", Hex("FFC534"));
            g.Dot(-6, -4.6f, 2.7f, 2.5f, Hex("EE9E1E")); g.Dot(4, -6, 2, 1.9f, Hex("EE9E1E")); g.Dot(9, -2.6f, 1.8f, 1.5f, Hex("EE9E1E"));
            g.Dot(4, -14, 2.4f, 1.3f, Hex("F5BC35"));
        },
        ["yoghurt"] = (g, _) =>
        {
            Solid(g, () => Iso.Cone(g, 0, 0, 0.072f, 0.095f, 0, 0.17f, Hex("FFF7FA"), Hex("F9D4E0")));
            g.Body("M-8.3 -11 C-4 -8.4 4 -8.4 8.3 -11 L7.6 -3.4 C4 -0.6 -4 -0.6 -7.6 -3.4Z", Hex("F8688C"), 0.6f);
            g.Dot(0, -5.4f, 2.5f, 2.9f, Hex("E5304F")); g.Dot(0, -14, 7.5f, 3.7f, Hex("FFB7CB"));
        },
        ["eggs"] = (g, s) =>
        {
            Carton(g, s, 24, 13, 7, Hex("B9A9C8"), r: 2);
            for (int row = 1; row >= 0; row--)
                for (int i = 0; i < 3; i++)
                {
                    float along = 0.078f - i * 0.078f, across = row == 1 ? 0.03f : -0.03f;
                    var p = s ? Iso.P(-along, across, 0.07f) : Iso.P(across, along, 0.07f);
                    g.Egg(p.X * 100, p.Y * 100 - 2.6f, 3.7f, 4.7f, Hex("FFE9D2"));
                }
        },
        ["butter"] = (g, s) => Carton(g, s, 22, 12, 10, Hex("FFD95C"), () => { g.Bar(0, 3, 12, 7, 0, Hex("5CBF7A"));
            g.Dot(6, 6.4f, 2.2f, White); }),

        // Drinks
        ["lemonade"] = (g, _) => Bottle(g, Hex("FF8B3D"), Hex("FFF3D6"), Hex("F2493F")),
        ["water"] = (g, _) => Bottle(g, Hex("8FDDF7"), Hex("3D93E2"), Hex("3D93E2")),
        ["juice"] = (g, s) =>
        {
            Carton(g, s, 13, 13, 19, Hex("6CC95B"), () =>
            {
                g.Dot(6.5f, 9.6f, 4.6f, Hex("FF9A2E")); g.Dot(6.5f, 9.6f, 3.3f, Hex("FFC05C"));
                g.Stroke("M6.5 6.6 L6.5 12.6 M3.6 9.6 L9.4 9.6", Hex("FF9A2E"), 0.9f);
            });
            Solid(g, () => Gable(g, s, 0.13f, 0.13f, 0.19f, 0.06f, Hex("6CC95B"), Hex("4BA84A")));
        },
        ["can"] = (g, _) => Tin(g, 7.5f, 18, Hex("7E5BD6"), Hex("FFD24A"), Hex("E2E4F0")),

        // Snacks
        ["crisps"] = (g, _) =>
        {
            g.Body("M-11 -27 C-4 -25.4 4 -25.4 11 -27 C9 -20 9 -8 11 -0.6 C4 -2 -4 -2 -11 -0.6 C-9 -8 -9 -20 -11 -27Z", Hex("F9553F"));
            g.Line(Hex("FFD9A0"), 1.5f, -9.6f, -24, 9.6f, -24); g.Line(Hex("FFD9A0"), 1.5f, -9.6f, -3.6f, 9.6f, -3.6f);
            g.Dot(0, -12, 6.6f, 5.4f, Hex("FFD24A")); g.Egg(-1, -12.4f, 4.6f, 3, Hex("FFF0B8"), -24, 0);
            g.Dot(-6, -19, 1.2f, 2.8f, White.A(0.55f), 10);
        },
        ["popcorn"] = (g, _) =>
        {
            foreach (var (x, y) in new[] { (-7f, -18f), (-2f, -21f), (3.6f, -20.6f), (7.6f, -17.6f), (0f, -17f) }) g.Ball(x, y, 4.6f,
                Hex("FFF2C4"));
            g.Body("M-10.5 -16 L10.5 -16 L7.4 0 L-7.4 0Z", White);
            g.Fill("M-7.5 -16 L-3.4 -16 L-2.4 0 L-5.4 0Z", Hex("F2475F")); g.Fill("M0.8 -16 L4.8 -16 L3.6 0 L0.6 0Z", Hex("F2475F"));
            g.Fill("M8.6 -16 L10.5 -16 L7.4 0 L6.4 0Z", Hex("D93A58"));
        },
        ["nuts"] = (g, _) => Tin(g, 9, 16, Hex("4E7ED6"), Hex("F5C77A"), Hex("F7E3B0")),
        ["crackers"] = (g, s) => Carton(g, s, 18, 9, 22, Hex("F4C430"), () =>
        {
            g.Bar(3, 9, 12, 10, 2, Hex("E89A4B")); g.Dot(6.5f, 12.5f, 1, Cocoa); g.Dot(11.5f, 12.5f, 1, Cocoa); g.Dot(9, 15.6f, 1, Cocoa);
            g.Bar(3, 3, 12, 3.6f, 1.5f, Hex("D9483B"));
        }),

        // Sweets
        ["lollipop"] = (g, _) =>
        {
            g.Line(White, 2.6f, 0, -10, 0, -1); g.Line(Stone, 1, 0.9f, -10, 0.9f, -1);
            g.Ball(0, -18, 10.6f, Hex("FF5F8F"));
            g.Stroke("M0 -18 C1.6 -20.4 4.6 -17.6 2 -14.8 C-2 -11.6 -7 -15.6 -5.4 -20.4 C-3 -26 5 -26.4 7.6 -20.4", White.A(0.9f), 2.2f);
        },
        ["chocolate"] = (g, s) =>
        {
            g.At(0, 0, () =>
            {
                g.Block(-9, -27, 18, 16, 1.6f, Hex("8C5238")); g.Line(Hex("6A3A28"), 1.2f, 0, -26, 0, -12);
                g.Line(Hex("6A3A28"), 1.2f, -8, -19.5f, 8, -19.5f);
                g.Body("M-10 -15 L-6.6 -17 L-3.3 -15 L0 -17 L3.3 -15 L6.6 -17 L10 -15 L10 -1 L-10 -1Z", Hex("8F6BE0"));
                g.Bar(-6.5f, -10, 13, 4.4f, 2, Hex("FFE07A"));
            }, turn: 6);
        },
        ["gums"] = (g, _) =>
        {
            g.Body("M-10 -3 C-10 0.6 10 0.6 10 -3 L10 -16 C10 -20 -10 -20 -10 -16Z", Hex("DDF3FA"));
            foreach (var (x, y, c) in new[] { (-5f, -4f, Rose), (1f, -3.6f, Sun), (6f, -5f, Leaf), (-2f, -9f, Blue), (4f, -10f, Coral),
                (-6f, -11f, Leaf), (0f, -14f, Grape), (6f, -14.4f, Sun) })
                g.Ball(x, y, 3, c);
            g.Block(-9, -23.6f, 18, 6, 2.4f, Hex("FF6F91")); g.Dot(-7, -12, 1, 4.4f, White.A(0.8f));
        },
        ["donut"] = (g, _) =>
        {
            g.Egg(0, -10, 13.4f, 10.4f, Hex("E3A45C"), 0, 0);
            g.Body("M-12.6 -11 C-13 -18 -6 -20.4 0 -20.4 C6 -20.4 13 -18 12.6 -11 C11 -7 9 -9 7 -6.6 C5 -4.4 3 -7.4 0 -5.6 C-3 -4 -5 -7.6 -7.4 -6.6 C-10 -6 -12 -8 -12.6 -11Z", Hex("FF86AE"));
            g.Dot(0, -13, 4, 2.7f, Hex("C07A3E")); g.Dot(0, -12.2f, 3.2f, 1.7f, Hex("F0B871"));
            foreach (var (x, y, c) in new[] { (-8f, -13f, White), (-5f, -17.6f, Sun), (4f, -18f, Sky), (8.6f, -13f, Sun), (5f, -9f, White),
                (-4f, -8.6f, Sky) })
                g.Dot(x, y, 1.6f, 0.9f, c, x * 9);
        },

        // Meat and fish
        ["steak"] = (g, _) =>
        {
            g.Body("M-13 -9 C-14 -19 -2 -21 5 -18 C13 -16 15 -8 10 -3 C4 2 -3 -2 -6 -2 C-10 -1 -13 -4 -13 -9Z", Hex("FFE3DC"));
            g.Body("M-10.6 -9 C-11 -16 -2 -18 4.4 -15.6 C10.6 -13.6 12 -8 8.4 -4.8 C4 -1.6 -2 -4.4 -5.4 -4.4 C-8.6 -4 -10.4 -6 -10.6 -9Z",
                Hex("E5505A"));
            g.Dot(4.4f, -9.6f, 3.2f, 2.6f, White);
            g.Stroke("M-7 -10 C-5 -12.6 -3 -12 -1.4 -13.4 M-4 -7.4 C-2.4 -9 -1 -8.6 0 -9.6", Hex("FFB9B4"), 1.4f);
        },
        ["sausage"] = (g, _) =>
        {
            g.Stroke("M-10 -18 C-11 -6 2 0 11 -7", Hex("A63F36"), 8.6f);
            g.Stroke("M-10.4 -18.6 C-11.4 -7 2 -1 10.6 -7.8", Hex("D9624C"), 6.4f);
            g.Stroke("M-11 -16 C-10.6 -11 -7 -7.4 -3 -6.4", Hex("FFB49A"), 1.7f); g.Line(Cocoa, 1.8f, -10, -23, -9.4f, -26);
        },
        ["fish"] = (g, _) =>
        {
            g.Body("M6 -10 L14 -17 C15 -12 15 -7 14 -2.4Z", Hex("4A9FDB"));
            g.Body("M-14 -9 C-9 -19 4 -18 9 -10 C4 -1 -9 0 -14 -9Z", Hex("6FC2EE"));
            g.Fill("M-11 -6.4 C-6 -3.6 3 -4 7 -8 C3 -0.8 -7 -0.6 -11 -6.4Z", White.A(0.75f));
            g.Dot(-8.6f, -10.6f, 1.9f, White);
            g.Dot(-8.8f, -10.6f, 1.2f, Ink);
            g.Stroke("M-4.6 -13.6 C-3 -11 -3 -8.6 -4.6 -6", Hex("3E86C4"), 1.3f);
            g.Fill("M-2 -15.4 C1 -20 5 -19 6.4 -16 L3 -13.6Z", Hex("4A9FDB"));
        },
        ["ham"] = (g, _) => g.At(0, 0, () =>
        {
            g.Line(Hex("FFF6E6"), 4.4f, 0, -4, 0, 1); g.Dot(-2, 1.2f, 2.6f, Hex("FFF6E6")); g.Dot(2, 1.2f, 2.6f, Hex("FFF6E6"));
            g.Body("M0 -3 C-7 -6 -12 -14 -9 -20 C-6 -27 6 -27 9 -20 C12 -14 7 -6 0 -3Z", Hex("D9783F"));
            g.Dot(-4, -18, 2, 3.6f, White.A(0.5f), 24);
        }, turn: -32),

        // Frozen
        ["icecream"] = (g, _) =>
        {
            Solid(g, () => Iso.Cone(g, 0, 0, 0.085f, 0.11f, 0, 0.13f, Hex("FF8FB0"), Hex("FFF0DC")));
            g.Ball(-4.4f, -14.6f, 6, Hex("FFF1D4")); g.Ball(4.4f, -14.6f, 6, Hex("FF9DBB")); g.Ball(0, -19, 6, Hex("9FE0CF"));
            g.Body("M-10 -11 C-5 -7.4 5 -7.4 10 -11 L9.2 -6 C5 -2.6 -5 -2.6 -9.2 -6Z", White, 0.5f);
        },
        ["popsicle"] = (g, _) =>
        {
            g.Bar(-2, -8, 4, 8, 1.8f, Hex("F0C48A")); g.Block(-7.5f, -29, 15, 22, 7, Hex("FF6F7D"));
            g.Fill("M-7.5 -17 L7.5 -17 L7.5 -13 L-7.5 -13Z", Hex("FFE07A"));
            g.Fill("M-7.5 -13.2 L7.5 -13.2 L7.5 -9 C7.5 -8 7 -7 6 -7 L-6 -7 C-7 -7 -7.5 -8 -7.5 -9Z", Hex("72CCF5"));
            g.Dot(-3.4f, -22, 1.2f, 4, White.A(0.7f));
        },
        ["peas"] = (g, _) =>
        {
            g.Body("M-11 -24 C-4 -22.6 4 -22.6 11 -24 C9.4 -17 9.4 -7 11 -0.6 C4 -2 -4 -2 -11 -0.6 C-9.4 -7 -9.4 -17 -11 -24Z",
                Hex("52B7E8"));
            g.Dot(0, -10, 7.2f, 5.6f, White);
            foreach (var (x, y) in new[] { (-3.4f, -9.6f), (0f, -11.4f), (3.4f, -9.6f), (0f, -7.6f) }) g.Ball(x, y, 2.3f, Leaf);
            g.Stroke("M0 -21.6 L0 -17.4 M-1.9 -20.6 L1.9 -18.4 M1.9 -20.6 L-1.9 -18.4", White, 1);
        },
        ["pizza"] = (g, s) => Carton(g, s, 23, 8, 23, Hex("E8504A"), () =>
        {
            g.Dot(11.5f, 12.4f, 8.6f, Hex("F0B05A")); g.Dot(11.5f, 12.4f, 6.8f, Hex("FFDB6E"));
            foreach (var (x, y) in new[] { (9f, 10f), (14.4f, 11f), (11f, 16f) }) g.Dot(x, y, 1.8f, Hex("DF4A3E"));
        }),

        // Tins and jars
        ["soup"] = (g, _) => Tin(g, 8.6f, 19, Hex("E5484D"), Hex("FFF3DC"), Hex("DDE0EC")),
        ["corn"] = (g, _) => Tin(g, 8.6f, 17, Hex("47AE62"), Hex("FFD548"), Hex("DDE0EC")),
        ["jam"] = (g, _) =>
        {
            g.Body("M-9 -3 C-9 0.6 9 0.6 9 -3 L9 -14 C9 -17 -9 -17 -9 -14Z", Hex("C93A6B")); g.Bar(-6, -11.6f, 12, 7.4f, 2, Hex("FFF3DC"));
            g.Dot(0, -7.8f, 2.4f, Hex("E5304F"));
            g.Body("M-10.4 -14.6 C-9 -21.6 9 -21.6 10.4 -14.6 C7 -16.4 4 -13.6 0 -15 C-4 -13.6 -7 -16.4 -10.4 -14.6Z", Hex("F77F8F"));
            g.Dot(-4, -17.6f, 1, White); g.Dot(1, -18.6f, 1, White); g.Dot(5.4f, -17, 1, White);
        },
        ["tuna"] = (g, _) =>
        {
            Tin(g, 10.6f, 8.6f, Hex("3E8EDE"), Hex("FFD24A"), Hex("DDE0EC"));
            g.Body("M-6 -14 C-3 -17 2 -16.6 4 -14 L7 -16.4 L7 -11.2 L4 -13.4 C2 -11 -3 -10.8 -6 -14Z", Hex("5A9FD4"), 0.4f);
        },

        // Care
        ["shampoo"] = (g, _) =>
        {
            g.Body("M-8 -3 C-8 0.6 8 0.6 8 -3 L8 -16 C8 -20 -8 -20 -8 -16Z", Hex("A583EC")); g.Dot(0, -8.6f, 4.8f, 4.6f, Hex("F3EBFF"));
            g.Body("M0 -12 C3.4 -8.6 2.4 -5.4 0 -5.4 C-2.4 -5.4 -3.4 -8.6 0 -12Z", Hex("6CC5E8"), 0.4f);
            g.Line(White, 2.6f, 0, -19, 0, -25); g.Line(White, 3.2f, 3, -26, -5, -26); g.Block(-4, -21.6f, 8, 3.6f, 1.4f, Hex("E9DFFB"));
        },
        ["cream"] = (g, _) =>
        {
            Tin(g, 10, 9, Hex("FFE1EA"), Hex("F78FAE"), Hex("FFF6FA"));
            Solid(g, () => Iso.Tube(g, 0, 0, 0.104f, 0.09f, 0.14f, Hex("F78FAE")));
        },
        ["lipstick"] = (g, _) =>
        {
            g.Block(-6, -13, 12, 13, 1.8f, Ink.Mix(Grape, 0.45f)); g.Bar(-5, -16.4f, 10, 4.4f, 1, Sun);
            g.Body("M-4 -16 L-4 -24 C-4 -26.6 2 -29 4 -27 L4 -16Z", Hex("F0345F"));
        },
        ["soap"] = (g, _) =>
        {
            g.Egg(0, -7, 13, 7, Hex("8FE0CC")); g.Stroke("M-6 -7.4 C-3 -10 3 -10 6 -7.4", White, 1.7f); g.Ball(7, -17, 3.6f, Hex("DDF5FD"));
            g.Ball(0, -20, 2.6f, Hex("DDF5FD")); g.Ball(-5, -16, 2, Hex("DDF5FD"));
        },

        // Pets
        ["petfood"] = (g, s) => Carton(g, s, 19, 10, 25, Hex("F28A4B"), () =>
        {
            g.Dot(9.5f, 14, 6.6f, White); g.Dot(9.5f, 15.6f, 2.9f, 2.3f, Hex("8A5443")); g.Dot(6, 12.6f, 1.3f, Hex("8A5443"));
            g.Dot(8.2f, 10.8f, 1.3f, Hex("8A5443")); g.Dot(10.8f, 10.8f, 1.3f, Hex("8A5443")); g.Dot(13, 12.6f, 1.3f, Hex("8A5443"));
        }, r: 2.6f),
        ["bowl"] = (g, _) =>
        {
            Solid(g, () => Iso.Cone(g, 0, 0, 0.13f, 0.105f, 0, 0.09f, Hex("E8504A"), Hex("9C3244")));
            foreach (var (x, y) in new[] { (-5f, -8.6f), (0f, -10.4f), (5f, -8.8f), (0f, -7.4f) }) g.Ball(x, y, 3.4f, Hex("B06B43"));
            g.Line(White, 2.6f, -3.4f, -0.6f, 3.4f, -0.6f);
            foreach (float x in new[] { -4f, 4f }) { g.Dot(x, -1.8f, 1.7f, White); g.Dot(x, 0.6f, 1.7f, White); }
        },
        ["ball"] = (g, _) =>
        {
            g.Ball(0, -11, 11, Hex("56BCEB"));
            g.Stroke("M-10.4 -13 C-4 -9 5 -9 10.4 -13", Sun, 3.4f);
            g.Dot(-4, -17, 2.6f, 1.8f, White.A(0.7f), -30);
        },

        // Baby
        ["babybottle"] = (g, _) =>
        {
            g.Body("M-7 -2.6 C-7 0.6 7 0.6 7 -2.6 L7 -17 L-7 -17Z", Hex("EAF8FC"));
            g.Fill("M-7 -11 L7 -11 L7 -2.6 C7 0.6 -7 0.6 -7 -2.6Z", White);
            g.Line(Hex("7FB7E8"), 1.2f, 2, -13, 6, -13);
            g.Line(Hex("7FB7E8"), 1.2f, 2, -9, 6, -9);
            g.Line(Hex("7FB7E8"), 1.2f, 2, -5, 6, -5);
            g.Block(-8, -21, 16, 5, 2, Hex("5FC9C0"));
            g.Body("M-4.6 -21 C-4.6 -24 -2 -24 -2 -27 C-2 -29.4 2 -29.4 2 -27 C2 -24 4.6 -24 4.6 -21Z", Hex("FFC98F"));
        },
        ["duck"] = (g, _) =>
        {
            g.Body("M-12 -9 C-9 -11 -4 -9 0 -10 C5 -11 9 -15 12 -14 C14 -6 10 0 0 0 C-8 0 -13 -4 -12 -9Z", Hex("FFD23F"));
            g.Ball(-5, -16, 7.4f, Hex("FFD23F"));
            g.Body("M-11 -16 C-15 -16.4 -16 -14 -14.6 -13 C-12.6 -12 -10.6 -13 -10 -14Z", Hex("FF8A34"), 0.5f);
            g.Dot(-7, -17.4f, 1.3f, Ink); g.Stroke("M1 -6 C4 -4 7 -5 8 -8", Hex("E8A21E"), 1.5f);
        },
        ["nappies"] = (g, s) => Carton(g, s, 24, 13, 18, Hex("8FDCE6"), () =>
        {
            g.Dot(12, 9, 6.4f, White); g.Dot(9.8f, 8.4f, 0.9f, Ink); g.Dot(14.2f, 8.4f, 0.9f, Ink);
            g.Stroke("M10 11 C11 12.6 13 12.6 14 11", Ink, 0.9f); g.Stroke("M12 3 C12.6 1.6 14 2.6 13 4", Cocoa, 0.9f);
        }, r: 3),

        // Household
        ["spray"] = (g, _) =>
        {
            g.Body("M-8 -3 C-8 0.6 8 0.6 8 -3 L7 -13 C6 -17 3 -17 3 -19 L-3 -19 C-3 -17 -6 -17 -7 -13Z", Hex("5ED0B8"));
            g.Bar(-5, -11, 10, 6.4f, 2, White); g.Body("M-8 -25 L4 -25 C6 -25 6 -19 4 -18.4 L-3 -18.4 L-4 -21 L-8 -21.6Z", Hex("FF7D68"));
            g.Line(Hex("D9553F"), 1.8f, -3.6f, -19, -5.6f, -15.6f);
        },
        ["rolls"] = (g, _) =>
        {
            foreach (var (x, y, z) in new[] { (0.05f, 0.05f, 0f), (-0.05f, 0.05f, 0f), (0.05f, -0.05f, 0f), (-0.05f, -0.05f, 0f),
                (0f, 0f, 0.105f) })
                Solid(g, () =>
                {
                    Iso.Tube(g, x, y, 0.062f, z, z + 0.105f, White);
                    var p = Iso.P(x, y, z + 0.105f);
                    g.Dot(p.X, p.Y, 0.022f, 0.013f, Hex("D9B48A"));
                });
        },
        ["detergent"] = (g, _) =>
        {
            g.Body("M-10 -3 C-10 0.4 9 0.4 9 -3 L9 -14 C9 -19 4 -20 2 -22 L-5 -22 C-6 -19 -10 -17 -10 -12Z", Hex("4A8DE8"));
            g.Fill("M3.4 -15 C6 -15 6.4 -13 6.4 -9 L4 -9 C4 -12 4 -13 2.4 -13Z", Cream.A(0.85f)); g.Dot(-2.6f, -8, 4.6f, Hex("FFD548"));
            g.Dot(-2.6f, -8, 2.2f, White); g.Block(-6, -27, 9, 6, 2, Hex("FF7D68"));
        },
        ["sponge"] = (g, s) =>
        {
            Carton(g, s, 22, 13, 6, Hex("58B56A"));
            g.At(0, -4.9f, () => Carton(g, s, 22, 13, 7, Hex("FFD548"), () =>
            {
                g.Dot(5, 3, 1, Hex("E5A92A")); g.Dot(11, 4.4f, 1.2f, Hex("E5A92A")); g.Dot(17, 2.6f, 1, Hex("E5A92A"));
            }));
        },

        // Specials of the month, and papers
        ["picnic basket"] = (g, _) =>
        {
            g.Stroke("M-11 -12 C-10 -31 10 -31 11 -12", Hex("B97A45"), 3.2f);
            g.At(-4, -11, () => g.Block(-3, -15, 6, 16, 3, Hex("E39A4B")), turn: -18);
            g.Ball(4, -14, 5, Hex("F2493F")); g.Ball(-1, -13, 4, Leaf);
            g.Body("M-14 -12 L14 -12 C13 -5 12 0 9 0 L-9 0 C-12 0 -13 -5 -14 -12Z", Hex("DDA263"));
            g.Stroke("M-12 -7.6 L12 -7.6 M-11 -3.6 L11 -3.6", Hex("B97A45").A(0.7f), 1.3f);
            g.Body("M-14 -13.6 L14 -13.6 L14 -10 L9 -5.4 L4 -10 L-1 -5.4 L-6 -10 L-11 -6.4 L-14 -10Z", White, 0.5f);
            foreach (float x in new[] { -10f, -1f, 9f }) g.Dot(x, -9.6f, 1.7f, Rose);
        },
        ["garden set"] = (g, _) =>
        {
            g.Stroke("M-9 -16 C-8 -28 8 -28 8 -17", Hex("2F9C87"), 3);
            g.Line(Mint, 4.4f, -6, -6, -15, -17);
            g.Block(-19, -21, 7, 6, 2, Mint);
            g.Body("M-8 -17 L10 -17 L11 -2 C11 0.6 -9 0.6 -9 -2Z", Mint); g.Dot(1, -17, 9, 3, Hex("2F9C87"));
            g.Line(Moss, 2, 3, -17, 4, -24);
            foreach (float a in new[] { 0f, 72, 144, 216, 288 }) g.At(4, -25, () => g.Dot(0, -3.4f, 2.4f, Pink), turn: a);
            g.Dot(4, -25, 2, Sun); g.Dot(1, -8, 4.6f, White); Leafy(g, -2, -7, -10, Leaf, 0.6f);
        },
        ["world kitchen box"] = (g, s) =>
        {
            Carton(g, s, 21, 15, 15, Hex("E8554D"), () =>
            {
                g.Dot(10.5f, 7.6f, 5.4f, Hex("72CCF5"));
                g.Fill("M7 5 C9 3 11 4 10 6.4 C12 8 9 10 7.6 9Z M12 8 C14 7 15.4 8.4 13.6 11 C12 12 11.4 9.6 12 8Z", Leaf);
            }, Hex("F7C98B"));
            g.Body("M-8 -22 C-7 -15 7 -15 8 -22Z", White);
            g.Stroke("M-6 -22.6 C-4 -26 -2 -20 0 -24 C2 -27 4 -21 6 -23", Hex("FFD24A"), 2.2f);
            g.Line(WoodDark, 1.7f, 1, -22, 10, -31); g.Line(WoodDark, 1.7f, 4, -22, 13, -29);
        },
        ["party set"] = (g, _) =>
        {
            g.Line(White, 1.2f, 9, -3, 9, -18); g.Egg(9, -22, 6.4f, 7.4f, Sky);
            g.Body("M-4 -27 L7 -3 C3 1 -11 1 -15 -3Z", Hex("F4587F"));
            g.Fill("M-8.4 -17 L0.6 -17 L2.4 -13 L-10.2 -13Z M-12.4 -8.6 L4.6 -8.6 L6.6 -4.4 L-14.2 -4.4Z", Sun);
            g.Ball(-4, -28, 3.4f, Mint);
            foreach (var (x, y, c) in new[] { (-12f, -20f, Sky), (3f, -26f, Grape), (13f, -8f, Coral), (-13f, -13f, Leaf) }) g.Dot(x, y,
                1.5f, c);
        },
        ["newspaper"] = (g, s) => Carton(g, s, 21, 4, 26, Hex("FDF8F0"), () =>
        {
            g.Bar(2, 2.6f, 17, 4, 0.6f, Ink); g.Bar(2, 9, 8, 7, 0.6f, Hex("72CCF5"));
            for (int i = 0; i < 3; i++) g.Line(Steel, 1.1f, 12, 10 + i * 2.6f, 18.6f, 10 + i * 2.6f);
            for (int i = 0; i < 2; i++) g.Line(Steel, 1.1f, 2.6f, 19 + i * 2.6f, 18.6f, 19 + i * 2.6f);
        }, r: 0.4f),
        ["magazine"] = (g, s) => Carton(g, s, 19, 3, 25, Hex("F4587F"), () =>
        {
            g.Bar(2, 2.4f, 15, 4.4f, 1, Hex("FFE07A")); g.Dot(9.5f, 15, 4.2f, Hex("FFD3B0"));
            g.Fill("M4.6 15 C4.6 8.6 14.4 8.6 14.4 15 C12.6 12 7 11.6 4.6 15Z", Cocoa);
            g.Fill("M3 25 C3.6 19 15.4 19 16 25Z", Hex("43CDB0"));
        }, r: 0.4f),
        ["gift box"] = (g, s) =>
        {
            Carton(g, s, 19, 19, 14, Hex("8F6BE0"), () => g.Bar(7, 0, 5, 14, 0, Sun));
            Solid(g, () => Iso.OnRight(g, -0.095f, -0.095f, 0.14f, () => g.Bar(0.07f, 0, 0.05f, 0.14f, 0, Sun.Tone(-0.3f))));
            g.Body("M0 -21 C-4 -29 -12 -26 -9 -21 C-7 -18.6 -3 -19 0 -21Z", Sun);
            g.Body("M0 -21 C4 -29 12 -26 9 -21 C7 -18.6 3 -19 0 -21Z", Sun);
            g.Ball(0, -21, 2.6f, Hex("F5A623"));
        },
    };

    static void Pot(Pen g, SKColor c) => Solid(g, () => Iso.Cone(g, 0, 0, 0.055f, 0.075f, 0, 0.085f, c, Cocoa));

    // The folded top of a drinks carton.
    static void Gable(Pen g, bool side, float w, float d, float z, float h, SKColor c, SKColor ridge)
    {
        SKPoint Q(float a, float b, float t) => side ? Iso.P(b, a, t) : Iso.P(a, b, t);
        float x = d / 2, y = w / 2;
        using var slope = Iso.Poly([Q(-x, y, z), Q(-x, -y, z), Q(0, -y, z + h), Q(0, y, z + h)]);
        using var end = Iso.Poly([Q(-x, -y, z), Q(x, -y, z), Q(0, -y, z + h)]);
        using var fin = Iso.Poly([Q(0, y, z + h), Q(0, -y, z + h), Q(0, -y, z + h + 0.025f), Q(0, y, z + h + 0.025f)]);
        g.Fill(slope, c.Tone(side ? -0.05f : 0.2f)); g.Fill(end, c.Tone(side ? -0.05f : -0.36f)); g.Fill(fin, ridge);
    }
}
