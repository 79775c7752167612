using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>The head-up display, the build catalogue and a reward, at 1920 x 1080.</summary>
public static class Screens
{
    private const float Width = 1920, Height = 1080, Scale = 92;

    public static void Scene(Pen g)
    {
        Market.Draw(g, Width, Height, Scale);
        Life(g);
        Bubbles(g);
        Hud(g);
    }

    private static void Bubbles(Pen g)
    {
        void At(float x, float y, float z, SKColor ring, Action<float, float> draw, float size = 62)
        {
            var p = Market.Place(Width, Height, Scale, x, y, z);
            Ui.Bubble(g, p.X, p.Y, ring, draw, size);
        }
        Action<float, float> Icon(string name, float s = 42) => (x, y) => Icons.Show(g, name, x, y, s);
        Action<float, float> Product(string name, bool alarm) => (x, y) =>
        {
            g.Contour(0.9f, 0.55f, () => g.Card(x, y + 16, () => Products.Draw(g, name), 128), SKRect.Create(x - 34, y - 34, 68, 68));
            if (alarm)
            {
                g.Dot(x + 21, y - 20, 13, White); g.Dot(x + 21, y - 20, 11, Rose);
                Lettering.Draw(g, "!", x + 21, y - 12.6f, 20, White, Lettering.Align.Center, "Black");
            }
        };
        At(6.5f, 5.5f, 1.05f, Rose, Product("popcorn", true), 68);
        At(3.6f, 5.5f, 0.9f, Orange, Product("aubergine", true), 62);
        At(9.4f, 5.5f, 1.55f, Orange, Product("steak", true), 62);
        At(2.23f, 1.09f, 1.55f, Leaf, Icon("money", 48), 74);
        At(2.23f, 3.34f, 1.6f, Sun, Icon("register", 40), 66);
        At(5.3f, 4.5f, 1.2f, Pink, Icon("heart", 30), 46);
        At(5.0f, 3.2f, 1.5f, Coral, Icon("sad", 34), 48);
        At(3.2f, 11.8f, 1.7f, Sky, Icon("refill", 42), 66);
    }

    /// <summary>The closest view: 4 world units over the height of the picture.</summary>
    public static void Close(Pen g) => Market.Draw(g, Width, Height, 270, new SKPoint(3.6f, 3));

    // Small signs of life: sparkles over fresh goods and earnings rising from the tills.
    private static void Life(Pen g)
    {
        foreach (var (x, y, z, s) in new[] { (3.4f, 7.8f, 0.9f, 1f), (3.3f, 6.3f, 0.7f, 0.7f), (2.4f, 9.3f, 0.95f, 0.9f), (5.6f, 9.4f, 0.8f, 0.8f), (9.1f, 4.4f, 1.2f, 0.8f), (6.3f, 4.3f, 1.1f, 0.8f), (3.7f, 2.7f, 0.9f, 0.7f), (6.4f, 1.6f, 0.6f, 0.8f) })
        {
            var p = Market.Place(Width, Height, Scale, x, y, z);
            g.At(p.X, p.Y, () =>
            {
                g.SoftDot(0, 0, 9, 9, Hex("FFF3A8").A(0.7f), 4);
                g.Fill("M0 -13 C1.6 -3 3 -1.6 13 0 C3 1.6 1.6 3 0 13 C-1.6 3 -3 1.6 -13 0 C-3 -1.6 -1.6 -3 0 -13Z", White);
            }, s);
        }
    }

    private static void Hud(Pen g)
    {
        // Level and progress.
        Ui.Shadow(g, 70, 34, 236, 60, 30, 5, 7, 0.26f);
        g.Bar(70, 34, 236, 60, 30, Hex("DCC6D0")); g.Bar(70, 34, 236, 56, 30, Hex("FFF9F0"));
        Lettering.Draw(g, "Sunny Corner", 128, 60, 21, Ink);
        Ui.Progress(g, 128, 67, 160, 16, 0.64f, Grape);
        g.Contour(2, 0.5f, () => { g.Ball(72, 62, 46, Grape.Tone(-0.1f)); g.Egg(72, 60, 37, 36, Grape, 0, 0); }, SKRect.Create(10, 0, 124, 124));
        Lettering.Draw(g, "2", 72, 79, 52, White, Lettering.Align.Center, "Black", Grape.Tone(-0.6f), 0.07f);
        Icons.Show(g, "star", 72, 107, 32);

        Ui.Amount(g, 356, 36, 216, "money", "12,480"); Ui.Amount(g, 612, 36, 196, "points", "1,265"); Ui.Amount(g, 848, 36, 160, "coin", "38");

        // Happiness.
        Ui.Shadow(g, 1062, 36, 396, 52, 26, 5, 7, 0.26f);
        g.Bar(1062, 36, 396, 52, 26, Hex("DCC6D0")); g.Bar(1062, 36, 396, 48, 26, Hex("FFF9F0"));
        Ui.Progress(g, 1110, 47, 244, 26, 0.82f, Hex("7BD158"));
        foreach (float x in new[] { 0.33f, 0.66f }) g.Line(White.A(0.8f), 3, 1110 + 244 * x, 51, 1110 + 244 * x, 69);
        Lettering.Draw(g, "82%", 1440, 70, 26, Ink, Lettering.Align.Right);
        Icons.Show(g, "happy", 1078, 60, 66);

        Ui.Tile(g, 1624, 26, 78, "quests", Sky, null, 3); Ui.Tile(g, 1720, 26, 78, "mail", Sun); Ui.Tile(g, 1816, 26, 78, "settings", Hex("B9AED0"));

        // Running event and quest.
        Ui.Shadow(g, 28, 946, 404, 106, Ui.CardRadius, 6, 9, 0.3f);
        g.Bar(28, 946, 404, 106, Ui.CardRadius, Hex("DCC6D0")); g.Bar(28, 946, 404, 101, Ui.CardRadius, Hex("FFF9F0"));
        g.Bar(42, 960, 74, 74, 20, Hex("DDF3C9")); Icons.Show(g, "basket", 79, 996, 58);
        Lettering.Draw(g, "Sell fresh fruit", 132, 986, 24, Ink); Ui.Progress(g, 132, 1000, 196, 24, 0.65f, Orange);
        Lettering.Draw(g, "26/40", 230, 1018.5f, 17, Ink, Lettering.Align.Center);
        g.Bar(344, 962, 74, 70, 18, Hex("FFEDC2")); Icons.Show(g, "coin", 381, 988, 36);
        Lettering.Draw(g, "+5", 381, 1025, 20, Hex("B06A1E"), Lettering.Align.Center);
        Ui.Shadow(g, 28, 878, 250, 50, 25, 4, 6, 0.26f); g.Bar(28, 878, 250, 50, 25, Hex("8A63D8")); g.Bar(28, 878, 250, 46, 25, Hex("A583EC"));
        Icons.Show(g, "boost", 54, 900, 50); Lettering.Draw(g, "Rush hour  04:12", 86, 909, 20, White);

        // Main buttons.
        Ui.Tile(g, 1326, 946, 92, "friends", Grape, "Friends", 2); Ui.Tile(g, 1442, 946, 92, "staff", Coral, "Staff");
        Ui.Tile(g, 1558, 946, 92, "truck", Sky, "Supplier");
        Ui.Tile(g, 1674, 946, 92, "shelf", Sun, "Stock", 3); Ui.Tile(g, 1790, 926, 112, "build", Hex("6CCB5F"), "Build");
    }

    // ---- The build catalogue ----

    private sealed record Offer(string Name, Goods Group, int Level, string Price, int Owned = 0, int LockedUntil = 0, bool New = false, bool Chosen = false, bool Dear = false);

    public static void Menu(Pen g)
    {
        Scene(g);
        using (var paint = new SKPaint { Color = Hex("3A2352").A(0.62f) }) g.Canvas.DrawRect(0, 0, Width, Height, paint);
        Ui.Rays(g, 1620, 370, 520, Hex("FFE9A0"));
        Catalogue(g, 48, 70);
        Reward(g, 1620, 120);
    }

    private static void Catalogue(Pen g, float x, float y)
    {
        const float w = 1236, h = 952;
        var frame = Teal;
        Ui.Panel(g, x, y, w, h, frame, 152);
        Icons.Show(g, "build", x + 62, y + 46, 74);
        Lettering.Draw(g, "Build", x + 108, y + 61, 44, White, Lettering.Align.Left, "Black", frame.Tone(-0.6f), 0.08f);
        Ui.Amount(g, x + 600, y + 22, 206, "money", "12,480", false); Ui.Amount(g, x + 850, y + 22, 180, "points", "1,265", false);
        Ui.Button(g, x + w - 92, y + 14, 70, 68, "", Hex("FF6F6F"), "x");
        var tabs = new[] { ("shelf", "Shelves", 2), ("register", "Tills", 0), ("cart", "Carts", 0), ("fresh", "Decor", 1), ("truck", "Services", 0), ("crown", "Upgrades", 0) };
        for (int i = 0; i < tabs.Length; i++)
            Ui.Tab(g, x + 30 + i * 197, y + 108, 189, 58, tabs[i].Item1, tabs[i].Item2, frame, i == 0, i == 0 ? 0 : tabs[i].Item3);

        Offer[] offers =
        [
            new("Fruit stand", Goods.Produce, 1, "250", 4), new("Bakery stand", Goods.Bakery, 2, "680", 2, New: true, Chosen: true),
            new("Dairy cooler", Goods.Dairy, 2, "1,450", 2), new("Sweets rack", Goods.Sweets, 2, "820", 1),
            new("Freezer", Goods.Frozen, 1, "960", 2), new("Meat counter", Goods.MeatAndFish, 2, "18,900", 1, Dear: true),
            new("Care rack", Goods.Cosmetics, 1, "", 0, 3), new("Pet corner", Goods.Pets, 1, "", 0, 4),
        ];
        for (int i = 0; i < offers.Length; i++) Draw(g, offers[i], x + 40 + i % 4 * 292, y + 192 + i / 4 * 362, 276, 342);
        for (int i = 0; i < 3; i++)
            g.Bar(x + w / 2 - 38 + i * 24 + (i > 0 ? 14 : 0), y + h - 44, i == 0 ? 28 : 14, 14, 7, i == 0 ? frame : Hex("D9C8C4"));
    }

    private static void Draw(Pen g, Offer o, float x, float y, float w, float h)
    {
        bool locked = o.LockedUntil > 0;
        var tint = Products.Groups[o.Group].Color;
        Ui.Card(g, x, y, w, h, o.Chosen ? Sun : null, locked ? Hex("EFE7F0") : null);
        // The picture field: a soft disc of the group's colour, the thing standing on it.
        g.Bar(x + 12, y + 12, w - 24, 176, 16, locked ? Hex("DFD5E6") : tint.Mix(White, 0.74f));
        g.Dot(x + w / 2, y + 150, 100, 30, White.A(locked ? 0.25f : 0.7f));
        float s = o.Group is Goods.Dairy or Goods.MeatAndFish ? 86 : 104;
        void Shelf() => g.At(x + w / 2, y + 172, () =>
        {
            if (!locked) Iso.Shadow(g, 0.08f, 0.03f, 0.84f, 0.94f, 0.5f, 0.8f);
            g.Contour(Pen.ContourWidth, Pen.ContourAlpha, () => Shelves.Draw(g, o.Group, o.Level, 3, false, 1), new SKRect(-1, -2.2f, 1, 0.2f));
        }, s);
        if (locked)
        {
            // A locked thing shows as a soft silhouette.
            using var shade = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Hex("A596B8").A(0.86f), SKBlendMode.SrcATop) };
            g.Canvas.SaveLayer(SKRect.Create(x, y, w, 190), shade); Shelf(); g.Canvas.Restore();
            Icons.Show(g, "lock", x + w / 2, y + 104, 74);
        }
        else Shelf();
        Lettering.Draw(g, o.Name, x + w / 2, y + 220, 25, locked ? InkSoft : Ink, Lettering.Align.Center);
        if (!locked)
        {
            Ui.Stars(g, x + 32, y + 243, 26, o.Level, 3);
            Icons.Show(g, "shelf", x + w - 76, y + 243, 26);
            Lettering.Draw(g, $"x{o.Owned}", x + w - 22, y + 250, 20, InkSoft, Lettering.Align.Right);
            Ui.Button(g, x + 16, y + 268, w - 32, 58, o.Price, o.Dear ? Hex("CFC6D6") : Hex("6CCB5F"), "money", o.Dear ? ButtonState.Disabled : ButtonState.Normal, 27);
        }
        else
        {
            g.Bar(x + 16, y + 268, w - 32, 52, 20, Hex("D6CADD"));
            Icons.Show(g, "star", x + 50, y + 293, 32);
            Lettering.Draw(g, $"Market level {o.LockedUntil}", x + 72, y + 301, 21, Ink.Mix(InkSoft, 0.4f));
        }
        if (o.New)
        {
            g.At(x + 40, y + 20, () =>
            {
                g.Bar(-44, -18, 88, 36, 12, Rose.Tone(-0.35f)); g.Bar(-44, -18, 88, 32, 12, Rose);
                Lettering.Draw(g, "NEW", 0, 6, 21, White, Lettering.Align.Center, "Black");
            }, turn: -12);
        }
    }

    // ---- A reward ----

    private static void Reward(Pen g, float x, float y)
    {
        const float w = 500, h = 800;
        Ui.Panel(g, x - w / 2, y + 36, w, h + 24, Hex("F2789A"), 62);
        g.Bar(x - w / 2 + 34, y + 150, w - 68, 268, 30, Hex("FFE3B0")); Ui.Rays(g, x, y + 290, 150, White);
        // A cheering shop assistant with the present.
        g.Contour(1.8f, 0.5f, () => g.Card(x - 104, y + 404, () => Figures.Draw(g, Figures.Staff(0), Pose.Cheer), 184), SKRect.Create(x - 240, y + 140, 270, 280));
        Icons.Show(g, "gift", x + 78, y + 318, 186);
        foreach (var (sx, sy, s) in new[] { (-196f, 190f, 30f), (10f, 182f, 24f), (190f, 200f, 34f), (196f, 382f, 24f), (-10f, 388f, 20f) })
            Icons.Show(g, "star", x + sx, y + sy, s);
        Ui.Ribbon(g, x, y - 2, 430, "Well done!", Coral, 46);
        Lettering.Draw(g, "40 pieces of fruit sold", x, y + 460, 27, Ink, Lettering.Align.Center);
        var gains = new[] { ("money", "500"), ("points", "20"), ("coin", "5") };
        for (int i = 0; i < 3; i++)
        {
            float cx = x - 144 + i * 144;
            Ui.Card(g, cx - 64, y + 486, 128, 138); Icons.Show(g, gains[i].Item1, cx, y + 538, 76);
            Lettering.Draw(g, "+" + gains[i].Item2, cx, y + 606, 27, Ink, Lettering.Align.Center);
        }
        Ui.Button(g, x - 208, y + 648, 416, 88, "Collect", Hex("6CCB5F"), "check", size: 38);
        Ui.Button(g, x - 150, y + 752, 300, 62, "Double it", Grape, "video", size: 25);
    }
}
