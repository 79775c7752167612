using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    const string CURRENCY = "Textures/UI/ui_icon_currency_";

    /// <summary>What the wallet counts. The numbers are those of the game's currencies.</summary>
    static void HangCurrencies()
    {
        foreach (var (number, icon) in new[]
        {
            (0, "money"), (1, "points"), (2, "coin"), (11, "happy"), (101, "broom"), (102, "refill"), (103, "heart"), (200, "star"),
            (201, "bake"), (202, "bin"), (203, "clock"), (204, "quiz"),
        })
            Hang(CURRENCY + number, Field, g => g.At(0, 0, () => Icons.Show(g, icon, 0, 0, 90), 0.01f));
        Material(3, Logs);
        Material(4, Power);
        Material(5, Glass);
        Material(6, Ice);
        Material(7, Metal);
        Material(10, g =>
        {
            g.At(-19, -14, () => Logs(g), 0.52f);
            g.At(21, -16, () => Ice(g), 0.5f);
            g.At(0, 17, () => Metal(g), 0.6f);
        });
        foreach (var (_, number, baked) in Products.Sold.Where(static p => p.Group == ProductGroup.BACKERY))
            Material(300 + number, g =>
            {
                g.Block(-36, -30, 72, 30, 4, Cocoa);
                g.At(0, -12, () => Product(g, baked, 62));
                g.Block(-40, 0, 80, 40, 6, WoodLight);
                g.Bar(-8, 0, 16, 40, 0, Wood.A(0.5f));
            });
    }

    static void Material(int number, Action<Pen> draw)
    {
        Sketch(CURRENCY + number, draw);
        // What can be paid with it shows the same.
        if (number < 10) Sketch(ICON + "pricing_" + number, draw);
    }

    /// <summary>An icon of its own, drawn in a field of 100 around (0, 0), with room for its contour.</summary>
    static void Sketch(string path, Action<Pen> draw) => Hang(path, Field, Sketched(draw));

    static Action<Pen> Sketched(Action<Pen> draw) =>
        g => g.At(0, 0, () => g.Contour(1.8f, 0.6f, () => draw(g), new(-56, -56, 56, 56)), 0.0092f);

    static void Logs(Pen g)
    {
        foreach (var (x, y) in new[] { (-18f, 17f), (20f, 17f), (1f, -14f) })
        {
            g.Ball(x, y, 21, WoodDark);
            g.Egg(x, y, 17, 17, WoodLight, 0, 0);
            g.Dot(x, y, 10, Wood);
            g.Dot(x, y, 6, WoodLight);
        }
    }

    static void Power(Pen g)
    {
        g.Ball(0, 0, 42, Grape);
        g.Body("M 8 -32 L -20 4 L -3 4 L -9 32 L 20 -6 L 3 -6 Z", Sun);
    }

    static void Glass(Pen g)
    {
        g.Body("M -11 -42 L 11 -42 L 11 -20 Q 27 -10 27 6 L 27 32 Q 27 42 17 42 L -17 42 Q -27 42 -27 32 L -27 6 Q -27 -10 -11 -20 Z", Mint);
        g.Bar(-14, -45, 28, 10, 4, Teal);
        g.Bar(-18, 0, 7, 30, 3.5f, White.A(0.6f));
    }

    static void Ice(Pen g)
    {
        g.Fill("M 0 -40 L 37 -20 L 0 0 L -37 -20 Z", Sky.Tone(0.75f));
        g.Fill("M -37 -20 L 0 0 L 0 42 L -37 21 Z", Sky.Tone(0.3f));
        g.Fill("M 37 -20 L 0 0 L 0 42 L 37 21 Z", Sky);
        g.Line(White.A(0.8f), 4, -29, -7, -29, 12);
    }

    static void Metal(Pen g)
    {
        g.Fill("M -24 -22 L 32 -22 L 42 24 L -18 24 Z", Steel.Tone(-0.3f));
        g.Fill("M -24 -22 L 32 -22 L 24 -6 L -30 -6 Z", Steel.Tone(0.75f));
        g.Fill("M -30 -6 L 24 -6 L 34 26 L -42 26 Z", Steel);
        g.Line(White.A(0.7f), 4, -27, 2, -31, 15);
    }
}
