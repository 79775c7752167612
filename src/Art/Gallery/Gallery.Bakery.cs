using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>The bakery's ovens with their lamps and dials, and what is pushed into them.</summary>
public static partial class Gallery
{
    const string OVEN = "Textures/Baking/Baking_";

    static readonly SKRect OvenRoom = new(-72, -52, 72, 52);

    static void HangBakery()
    {
        HangDoor("closed", g =>
        {
            g.Block(-66, -46, 132, 92, 14, Coral);
            g.Block(-54, -22, 108, 58, 10, Slate.Tone(-0.2f));
            g.Bar(-48, -16, 96, 46, 7, Hex("FF9F45"));
            g.Halo(0, 12, 52, 30, Hex("FFE48A"));
            g.Line(Hex("8A4A3A").A(0.7f), 4, -46, 16, 46, 16);
            g.Line(White.A(0.5f), 7, -36, 4, -24, -11);
            g.Line(White.A(0.5f), 4, -24, 6, -13, -9);
            g.Block(-42, -39, 84, 11, 5.5f, Cream);
        });
        HangDoor("opened", g =>
        {
            g.Block(-66, -46, 132, 70, 14, Coral);
            g.Bar(-56, -38, 112, 58, 8, Hex("5E3B52"));
            g.Halo(0, -6, 60, 26, Hex("FF9F45").A(0.55f));
            foreach (float y in new[] { -20f, -2f }) g.Line(Steel, 4, -52, y, 52, y);
            // The door hangs down towards the baker.
            g.Body("M-58 20 L58 20 L68 44 C68 48 66 49 62 49 L-62 49 C-66 49 -68 48 -68 44Z", Coral.Tone(0.2f));
            g.Fill("M-44 25 L44 25 L50 40 L-50 40Z", Slate);
            g.Line(White.A(0.4f), 4, -36, 36, -28, 28);
        });
        var lamps = new[] { Steel, Sun, Leaf, Rose };
        for (int i = 0; i < lamps.Length; i++)
        {
            var (color, isOn) = (lamps[i], i > 0);
            Hang($"{OVEN}oven_lamp_{i}", Field, g => g.At(0, 0, () =>
            {
                if (isOn) g.Halo(0, 0, 50, 50, color.Tone(0.3f));
                g.Ball(0, 0, 32, Slate.Tone(0.1f));
                g.Egg(0, 0, 24, 24, isOn ? color : color.Tone(-0.2f), 0, isOn ? 0.9f : 0.3f);
            }, 0.01f));
        }
        for (int level = 1; level <= 3; level++)
        {
            int lit = level;
            Sketch($"{OVEN}control_{level}", g => Dial(g, lit));
        }
        // What turns upon the dial.
        Sketch(OVEN + "switch", g =>
        {
            g.Ball(0, 0, 25, Cream);
            g.Block(-4.5f, -24, 9, 26, 4.5f, Coral);
        });
        foreach (var (_, product, name) in Products.Sold.Where(static p => p.Group == ProductGroup.BACKERY))
            for (int variation = 1; variation <= 3; variation++)
            {
                int icing = variation;
                string id = $"_g3_i{product}_v{variation}", folder = $"{SHELF_GOODS}Group_3/{product}/";
                Hang(folder + "Icon" + id, Field, g => g.At(0, 0, () => Iced(g, name, icing, ICON_SIZE), 0.01f));
                Hang(folder + "Product" + id, OvenRoom, g => Tray(g, name, icing));
                HangBatch(folder, id, name, icing);
            }
    }

    static void HangDoor(string name, Action<Pen> draw) =>
        Hang(OVEN + "oven_door_" + name, OvenRoom, g => g.Contour(1.8f, 0.6f, () => draw(g), OvenRoom));

    /// <summary>Three steps of heat from left to right, lit up to the chosen one.</summary>
    static void Dial(Pen g, int lit)
    {
        g.Ball(0, 0, 48, Slate.Tone(0.1f));
        g.Dot(0, 0, 40, Slate.Tone(-0.3f));
        SKColor[] heat = [Sun, Orange, Hex("FF5A4F")];
        for (int i = 0; i < 3; i++)
        {
            using var paint = new SKPaint
            {
                Color = i < lit ? heat[i] : Steel.A(0.5f), IsAntialias = true, IsStroke = true, StrokeWidth = 11,
                StrokeCap = SKStrokeCap.Round,
            };
            g.Canvas.DrawArc(new(-32, -32, 32, 32), -90 - 62 - 22 + i * 62, 44, false, paint);
        }
        g.Dot(0, 0, 22, Slate);
    }

    static void Tray(Pen g, string name, int icing, SKColorFilter? crust = null) => g.Contour(1.8f, 0.6f, () =>
    {
        g.Block(-66, 4, 132, 34, 10, Slate.Tone(0.25f));
        g.Bar(-58, 9, 116, 19, 6, Slate.Tone(-0.25f));
        foreach (float x in new[] { -37f, 0f, 37f }) g.At(x, -2, () => Iced(g, name, icing, 46, crust));
    }, OvenRoom);

    /// <summary>Baked goods with sugar, strawberry or chocolate on top, which runs down a little.</summary>
    static void Iced(Pen g, string name, int icing, float size, SKColorFilter? crust = null)
    {
        var room = SKRect.Create(-size, -size, size * 2, size * 2);
        var color = icing switch { 1 => Hex("FFFBF2"), 2 => Hex("FF8FB0"), _ => Hex("6B3F35") };
        SKColor[] crumbs = icing switch { 1 => [Sky, Rose, Sun], 2 => [White, Hex("D83F6E")], _ => [Sun, White, Mint] };
        g.Contour(0.9f, 0.55f, () =>
        {
            if (crust == null) Bare();
            else g.Filtered(crust, room, Bare);
            float s = size / 88;
            for (int i = 0; i < 7; i++)
                g.Stain((i - 3) * 12 * s, (-30 + i % 2 * 9) * s, (18 + i % 3 * 2) * s, color);
            for (int i = 0; i < 9; i++)
                g.Stain((i - 4) * 8 * s, (-28 + i * 5 % 4 * 6) * s, 2.9f * s, crumbs[i % crumbs.Length]);
        }, room);

        void Bare() => g.Card(0, size * 0.36f, () => Products.Draw(g, name), size * 2.9f);
    }
}
