using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>
/// What floats over things and people, one unit wide. The middle of the bubble is the anchor, so that what is laid into it stays there;
/// its tip points down to the thing.
/// </summary>
public static partial class Gallery
{
    const string SIGN = "Textures/UI/ui_icon_indicator_";

    // Bubbles are drawn in the pixels of the style sheet, where a large one measures 70.
    const float BUBBLE_SIZE = 70, UNIT = 1 / 74f;
    static readonly SKRect SignBounds = new(-0.6f, -0.6f, 0.6f, 0.74f);

    /// <summary>Goods as icons; the largest just fit into the field.</summary>
    const float ICON_SIZE = 82;

    static readonly SKRect Field = new(-0.5f, -0.5f, 0.5f, 0.5f);

    static void HangIndicators()
    {
        Hang(SIGN + "new", SignBounds, g => Bubble(g, Sun, "star", 46, alarm: true));
        for (int stage = 1; stage <= 3; stage++)
        {
            int notes = stage;
            Hang(SIGN + "cash_up_" + stage, SignBounds, g => Bubble(g, Leaf, () =>
            {
                for (int i = 0; i < notes; i++) Icons.Show(g, "money", (i - (notes - 1) / 2f) * 5, (notes - 1) * 4 - i * 8, 44);
            }));
        }
        foreach (var (group, number, name) in Products.Sold)
        {
            Hang($"Textures/UI/ui_icon_product_g{(int)group}_{number}", Field, g => g.At(0, 0, () => Product(g, name, ICON_SIZE), 0.01f));
            if (group == ProductGroup.BACKERY)
                Hang(SIGN + "bake_up_" + number, SignBounds, g => Bubble(g, Orange, () => Product(g, name, 46)));
        }
        // The product itself is laid into these, a little beside the anchor: there the bubble's middle is.
        Hang(SIGN + "fill_up", new(-0.5f, -0.5f, 0.75f, 0.9f), g => g.At(0.133f, 0.133f, () => Bubble(g, Orange, () => { }, alarm: true)));
        Hang(SIGN + "add_to_cart", new(-0.5f, -0.5f, 0.75f, 0.9f),
            g => g.At(0.133f, 0.133f, () => Bubble(g, Sky, () => Icons.Show(g, "cart", 23, -22, 30))));
        Hang(SIGN + "compact_up", SignBounds, g => Bubble(g, Slate, "bin", 44, alarm: true));
        Hang(SIGN + "clean_up", SignBounds, g => Bubble(g, Mint, "broom", 46));
        Hang(SIGN + "failed", SignBounds, g => Bubble(g, Rose, "no", 50));
        Hang(SIGN + "success", SignBounds, g => Bubble(g, Leaf, "yes", 50));

        Hang(SIGN + "emoticon", new(-0.5f, -0.55f, 0.5f, 0.55f), g => g.At(0, -0.1f, () => Bubble(g, Grape, () => { }), 0.8f));
        Feel("positive", Leaf, "happy");
        Feel("negative", Coral, "sad");
        Feel("decor", Pink, "heart");
        Feel("cart", Steel, "cart", crossed: true);
        Feel("fresh_product", Leaf, "fresh");
        Feel("shopping_assist", Sun, "basket");
        Feel("impulsive_buy", Rose, "gift");
        Hang(SIGN + "emoticon_disgust", SignBounds, g => Feeling(g, Moss, () => Product(g, "apple", 36, Freshness.Rotten)));
        Hang(SIGN + "emoticon_rubbish", SignBounds, g => Feeling(g, Cocoa, () => Icons.Show(g, "bin", 0, 0, 34)));
        Hang(SIGN + "emoticon_way_blocked", SignBounds, g => Feeling(g, Orange, () => Icons.Show(g, "warning", 0, -2, 34)));

        Hang("Textures/UI/ui_icon_cash_1", Field, g => g.At(0, 0, () => Icons.Show(g, "points", 0, 0, 90), 0.01f));
        Hang("Textures/UI/ui_icon_cash_0", Field, g => g.At(0, 0, () => Icons.Show(g, "money", 0, 0, 90), 0.01f));
        Hang("Textures/UI/ui_icon_cash_2", Field, g => g.At(0, 0, () => Icons.Show(g, "money", 0, 0, 90), 0.01f));
        Hang("Textures/UI/ui_icon_cash_11", Field, g => g.At(0, 0, () => Icons.Show(g, "happy", 0, 0, 90), 0.01f));

        // Small, in the lower right corner of its field: it marks what it is laid over.
        Hang("Textures/UI/ui_icon_failed", Field, g => g.At(0.22f, 0.24f, () => Icons.Show(g, "no", 0, 0, 40), UNIT));
    }

    static void Feel(string name, SKColor ring, string icon, bool crossed = false) =>
        Hang(SIGN + "emoticon_" + name, SignBounds, g => Feeling(g, ring, () =>
        {
            Icons.Show(g, icon, 0, 0, 36);
            if (crossed) Icons.Show(g, "no", 13, 13, 22);
        }));

    static void Bubble(Pen g, SKColor ring, string icon, float size, bool alarm = false) =>
        Bubble(g, ring, () => Icons.Show(g, icon, 0, 0, size), alarm);

    static void Bubble(Pen g, SKColor ring, Action inside, bool alarm = false) => g.At(0, 0, () =>
    {
        Drop(g, ring, BUBBLE_SIZE / 2, inside);
        if (!alarm) return;
        g.Dot(25, -24, 14, White);
        g.Dot(25, -24, 12, Rose);
        Lettering.Draw(g, "!", 25, -15.8f, 22, White, Lettering.Align.Center, "Black");
    }, UNIT);

    /// <summary>Feelings are smaller than what can be done: they only tell.</summary>
    static void Feeling(Pen g, SKColor ring, Action inside) =>
        g.At(0, 0.06f, () => Drop(g, ring, 25, inside), UNIT);

    /// <summary>A white field around (0, 0) in a ring that says what it is about, with a tip below.</summary>
    static void Drop(Pen g, SKColor ring, float radius, Action inside)
    {
        var deep = ring.Tone(-0.2f);
        float side = radius * 0.5f, foot = radius * 0.72f;
        g.SoftDot(0, 7, radius, radius, Ink.A(0.35f), 5);
        g.Fill(Outline.Svg($"M{-side} {foot} L0 {radius + 13} L{side} {foot}Z"), deep);
        g.Dot(0, 0, radius + 1, deep);
        g.Dot(0, -1.5f, radius, ring);
        g.Dot(0, -1, radius - 5, White);
        g.Dot(0, 1, radius - 6, Hex("FFF8EC"));
        inside();
    }

    /// <summary>Goods stand on their foot; in a sign their middle counts, whether they are flat or tall.</summary>
    static void Product(Pen g, string name, float size, Freshness state = Freshness.Fresh)
    {
        float scale = size * 2.9f;
        g.Contour(0.9f, 0.55f, () => g.Card(0, -MiddleOf(name) * scale / 100, () => Products.Draw(g, name, false, state), scale),
            SKRect.Create(-size, -size, size * 2, size * 2));
    }

    static float MiddleOf(string name)
    {
        const int size = 120, ground = 90, visible = 60;
        using var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(size / 2, ground);
        Products.Draw(new Pen(canvas), name);
        int first = Array.FindIndex(bitmap.Pixels, static p => p.Alpha > visible) / size;
        int last = Array.FindLastIndex(bitmap.Pixels, static p => p.Alpha > visible) / size;
        return (first + last + 1) / 2f - ground;
    }
}
