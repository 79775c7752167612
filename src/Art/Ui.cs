using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>
/// Panels, buttons and bars. All lengths are pixels at a picture height of 1080. Everything that can be pressed has a
/// thick lower lip; everything that only informs lies flat.
/// </summary>
public static class Ui
{
    public const float PanelRadius = 36, CardRadius = 24, ButtonRadius = 22, Lip = 7, Gap = 20, Padding = 32;

    public static void Shadow(Pen g, float x, float y, float w, float h, float r, float drop = 8, float blur = 12, float alpha = 0.28f)
    {
        using var b = new SKPathBuilder(); b.AddRoundRect(new SKRoundRect(SKRect.Create(x, y + drop, w, h), r)); using var p = b.Detach();
        g.Soft(p, Ink.A(alpha), blur);
    }

    private static void Slab(Pen g, float x, float y, float w, float h, float r, SKColor top, SKColor bottom)
    {
        using var b = new SKPathBuilder(); b.AddRoundRect(new SKRoundRect(SKRect.Create(x, y, w, h), r)); using var p = b.Detach();
        g.Blend(p, new(0, y), new(0, y + h), [top, bottom]);
    }

    /// <summary>A large panel with a coloured frame and a cream field.</summary>
    public static void Panel(Pen g, float x, float y, float w, float h, SKColor frame, float head = 0)
    {
        Shadow(g, x, y, w, h, PanelRadius, 18, 24, 0.42f);
        g.Bar(x, y, w, h, PanelRadius, frame.Tone(-0.42f));
        Slab(g, x, y, w, h - 10, PanelRadius, frame.Tone(0.12f), frame);
        g.Bar(x + 10, y + 6, w - 20, 5, 2.5f, White.A(0.35f));
        g.Bar(x + 12, y + 12 + head, w - 24, h - 34 - head, PanelRadius - 10, frame.Tone(-0.25f).A(0.5f));
        Slab(g, x + 12, y + 15 + head, w - 24, h - 37 - head, PanelRadius - 10, Hex("FFFBF2"), Hex("FFF0DA"));
    }

    public static void Card(Pen g, float x, float y, float w, float h, SKColor? ring = null, SKColor? fill = null)
    {
        var c = fill ?? White;
        if (ring is { } r) { g.Bar(x - 6, y - 6, w + 12, h + 12, CardRadius + 6, r.A(0.35f)); g.Bar(x - 4, y - 4, w + 8, h + 8, CardRadius + 4, r); }
        else Shadow(g, x, y, w, h, CardRadius, 3, 5, 0.16f);
        g.Bar(x, y, w, h, CardRadius, c.Mix(Hex("CDB3A8"), 0.45f));
        g.Bar(x, y, w, h - 6, CardRadius, c);
    }

    /// <summary>The button of the game: a glossy face over a lip that goes flat when pressed.</summary>
    public static void Button(Pen g, float x, float y, float w, float h, string text, SKColor color, string? icon = null, ButtonState state = ButtonState.Normal, float size = 0)
    {
        var c = state switch { ButtonState.Disabled => Hex("CFC6D6"), ButtonState.Hover => color.Tone(0.34f), _ => color };
        float down = state == ButtonState.Pressed ? Lip - 2 : 0, r = MathF.Min(ButtonRadius, h * 0.36f);
        if (state != ButtonState.Pressed) Shadow(g, x, y, w, h, r, 4, 5, 0.22f);
        g.Bar(x, y + down, w, h - down, r, c.Tone(-0.48f));
        Slab(g, x, y + down, w, h - Lip, r, c.Tone(0.16f), c.Tone(-0.03f));
        using (var b = new SKPathBuilder())
        {
            b.AddRoundRect(new SKRoundRect(SKRect.Create(x + 5, y + down + 4, w - 10, (h - Lip) * 0.42f), r - 4));
            using var p = b.Detach();
            g.Fill(p, White.A(state == ButtonState.Disabled ? 0.15f : 0.2f));
        }
        size = size > 0 ? size : h * 0.4f;
        float tw = text.Length > 0 ? Lettering.Width(text, size) : 0, iw = icon != null ? h * 0.74f : 0, gap = icon != null && text.Length > 0 ? h * 0.12f : 0;
        float left = x + (w - tw - iw - gap) / 2, mid = y + down + (h - Lip) / 2;
        if (icon != null)
        {
            if (IsSign(icon)) g.Card(left + iw / 2, mid, () => Icons.Draw(g, icon), iw * 1.1f);
            else
            {
                // Icons on disabled buttons fade with them.
                using var fade = new SKPaint { Color = SKColors.White.A(state == ButtonState.Disabled ? 0.55f : 1) };
                g.Canvas.SaveLayer(SKRect.Create(left - 6, y, iw + 12, h), fade);
                Icons.Show(g, icon, left + iw / 2, mid, iw);
                g.Canvas.Restore();
            }
        }
        if (text.Length > 0)
            Lettering.Draw(g, text, left + iw + gap, mid + size * 0.36f, size, state == ButtonState.Disabled ? White.A(0.9f) : White, edge: c.Tone(-0.55f), edgeWidth: 0.07f);
    }

    private static bool IsSign(string icon) => icon is "+" or "x" or "check" or "left" or "right" or "up" or "turn" or "move" or "pause";

    /// <summary>A square button with an icon and, below it, a label.</summary>
    public static void Tile(Pen g, float x, float y, float s, string icon, SKColor color, string? label = null, int badge = 0)
    {
        Shadow(g, x, y, s, s, s * 0.3f, 6, 8, 0.3f);
        g.Bar(x, y, s, s, s * 0.3f, color.Tone(-0.48f));
        Slab(g, x, y, s, s - Lip, s * 0.3f, color.Tone(0.2f), color);
        g.Bar(x + 6, y + 5, s - 12, s * 0.36f, s * 0.22f, White.A(0.22f));
        Icons.Show(g, icon, x + s / 2, y + (s - Lip) / 2 - (label != null ? s * 0.04f : 0), s * 0.66f);
        if (label != null)
            Lettering.Draw(g, label, x + s / 2, y + s + s * 0.06f, MathF.Max(19, s * 0.19f), White, Lettering.Align.Center, edge: Ink, edgeWidth: 0.13f);
        if (badge > 0) Badge(g, x + s - 8, y + 8, badge.ToString());
    }

    public static void Badge(Pen g, float x, float y, string text)
    {
        float w = MathF.Max(34, Lettering.Width(text, 20) + 18);
        g.Bar(x - w / 2 - 3, y - 20, w + 6, 40, 20, White); g.Bar(x - w / 2, y - 17, w, 34, 17, Rose);
        Lettering.Draw(g, text, x, y + 7.4f, 20, White, Lettering.Align.Center);
    }

    /// <summary>A pill with an amount, its icon standing out at the left, and a plus for getting more.</summary>
    public static void Amount(Pen g, float x, float y, float w, string icon, string text, bool plus = true)
    {
        const float h = 52;
        Shadow(g, x, y, w, h, h / 2, 5, 7, 0.26f);
        g.Bar(x, y, w, h, h / 2, Hex("DCC6D0")); Slab(g, x, y, w, h - 4, h / 2, White, Hex("FFF3E2"));
        Icons.Show(g, icon, x + 20, y + h / 2 - 2, 62);
        Lettering.Draw(g, text, x + w - (plus ? 50 : 22), y + 34.5f, 27, Ink, Lettering.Align.Right);
        if (!plus) return;
        g.Bar(x + w - 42, y + 7, 36, 36, 13, Hex("49AF58")); g.Bar(x + w - 42, y + 7, 36, 32, 13, Hex("74D068"));
        g.Card(x + w - 24, y + 23, () => Icons.Draw(g, "+"), 34);
    }

    public static void Progress(Pen g, float x, float y, float w, float h, float value, SKColor color)
    {
        g.Bar(x, y, w, h, h / 2, Hex("DCCBD8")); g.Bar(x, y + 2, w, h - 2, h / 2, Hex("EADFE6"));
        float f = MathF.Max(h, w * value);
        Slab(g, x + 2, y + 2, f - 4, h - 4, h / 2, color.Tone(0.2f), color.Tone(-0.06f));
        g.Bar(x + h * 0.4f, y + h * 0.22f, MathF.Max(0, f - h * 0.8f), h * 0.2f, h * 0.1f, White.A(0.5f));
    }

    public static void Tab(Pen g, float x, float y, float w, float h, string icon, string text, SKColor frame, bool selected, int badge = 0)
    {
        if (selected)
        {
            g.Bar(x, y - 6, w, h + 30, 24, Hex("FFFBF2"));
            Icons.Show(g, icon, x + 38, y + h / 2 - 1, 46); Lettering.Draw(g, text, x + 68, y + h / 2 + 8, 22, Ink);
        }
        else
        {
            g.Canvas.Save(); g.Canvas.ClipRect(SKRect.Create(x, y, w, h)); g.Bar(x, y, w, h + 30, 22, frame.Tone(-0.28f));
            g.Bar(x + 8, y + 5, w - 16, 4, 2, White.A(0.18f)); g.Canvas.Restore();
            Icons.Show(g, icon, x + 36, y + h / 2 + 1, 38); Lettering.Draw(g, text, x + 62, y + h / 2 + 9, 20, White.A(0.92f));
        }
        if (badge > 0) Badge(g, x + w - 12, y + 4, badge.ToString());
    }

    /// <summary>A ribbon with folded ends that carries a title.</summary>
    public static void Ribbon(Pen g, float x, float y, float w, string text, SKColor c, float size = 40)
    {
        float h = size * 1.9f, l = x - w / 2;
        foreach (float s in new[] { -1f, 1f })
        {
            float e = x + s * w / 2;
            g.Fill(Svg($"M{e - s * 34} {y + 16} L{e + s * 46} {y + 16} L{e + s * 26} {y + 16 + h / 2} L{e + s * 46} {y + 16 + h} L{e - s * 34} {y + 16 + h}Z"), c.Tone(-0.3f));
            g.Fill(Svg($"M{e} {y + h} L{e - s * 34} {y + h} L{e - s * 34} {y + h + 16}Z"), c.Tone(-0.7f));
        }
        Slab(g, l, y, w, h, 14, c.Tone(0.16f), c);
        g.Bar(l + 10, y + 6, w - 20, 5, 2.5f, White.A(0.4f)); g.Bar(l + 10, y + h - 10, w - 20, 3, 1.5f, c.Tone(-0.3f).A(0.5f));
        Lettering.Draw(g, text, x, y + h / 2 + size * 0.37f, size, White, Lettering.Align.Center, "Black", c.Tone(-0.55f), 0.08f);
    }

    /// <summary>Sun rays behind a reward.</summary>
    public static void Rays(Pen g, float x, float y, float r, SKColor c)
    {
        using var shader = SKShader.CreateRadialGradient(new(x, y), r, [c.A(0.75f), c.A(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true, IsDither = true };
        for (int i = 0; i < 14; i++)
        {
            float a = i * MathF.Tau / 14, d = 0.13f;
            using var p = Iso.Poly([new(x, y), new(x + MathF.Cos(a - d) * r, y + MathF.Sin(a - d) * r), new(x + MathF.Cos(a + d) * r, y + MathF.Sin(a + d) * r)]);
            g.Canvas.DrawPath(p, paint);
        }
        g.Canvas.DrawCircle(x, y, r * 0.62f, paint);
    }

    /// <summary>A speech-drop over a thing of the market; the ring says what it is about.</summary>
    public static void Bubble(Pen g, float x, float y, SKColor ring, Action<float, float> draw, float size = 62)
    {
        float r = size / 2, cy = y - r - 13;
        g.SoftDot(x, cy + 7, r, r, Ink.A(0.35f), 5);
        g.Fill(Svg($"M{x - r * 0.5f} {cy + r * 0.72f} L{x} {y} L{x + r * 0.5f} {cy + r * 0.72f}Z"), ring.Tone(-0.2f));
        g.Dot(x, cy, r + 1, ring.Tone(-0.2f)); g.Dot(x, cy - 1.5f, r, ring); g.Dot(x, cy - 1, r - 5, White); g.Dot(x, cy + 1, r - 6, Hex("FFF8EC"));
        draw(x, cy);
    }

    public static void Stars(Pen g, float x, float y, float size, int have, int of)
    {
        for (int i = 0; i < of; i++)
            if (i < have) Icons.Show(g, "star", x + i * size * 1.02f, y, size);
            else g.Contour(0.8f, 0.15f, () => g.Card(x + i * size * 1.02f, y, () => { g.Dot(0, 3, 20, Hex("E4D9E2")); }, size), SKRect.Create(x + i * size - size, y - size, size * 2, size * 2));
    }
}
