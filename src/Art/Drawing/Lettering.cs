using System.Collections.Concurrent;
using SkiaSharp;

namespace Art;

/// <summary>Text in the game's rounded typeface.</summary>
public static class Lettering
{
    public enum Align { Left, Center, Right }

    static readonly ConcurrentDictionary<string, SKTypeface> Faces = [];

    public static SKTypeface Face(string weight) => Faces.GetOrAdd(weight, static weight =>
        SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "content", "fonts", $"MPlusRounded1c-{weight}.ttf")));

    public static float Width(string text, float size, string weight = "ExtraBold")
    {
        using var font = new SKFont(Face(weight), size) { Subpixel = true };
        return font.MeasureText(text);
    }

    /// <summary>Leaves out what the typeface lacks, such as emoji, and closes the gap.</summary>
    public static string Writable(string text, string weight = "ExtraBold")
    {
        using var font = new SKFont(Face(weight));
        var letters = text.EnumerateRunes().Where(rune => font.ContainsGlyph(rune.Value));
        return string.Join(' ', string.Concat(letters).Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }

    /// <summary>Draws a line of text on its baseline; an edge gives it a rounded border for use on pictures.</summary>
    public static void Draw(Pen g, string text, float x, float y, float size, SKColor color, Align align = Align.Left,
        string weight = "ExtraBold", SKColor? edge = null, float edgeWidth = 0.16f)
    {
        // Small sizes are laid out large and scaled, so that hinting never bends them.
        float k = size < 4 ? 100 : 1;
        using var font = new SKFont(Face(weight), size * k) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        float w = font.MeasureText(text) / k;
        float left = align switch { Align.Center => x - w / 2, Align.Right => x - w, _ => x };
        g.Canvas.Save(); g.Canvas.Translate(left, y); g.Canvas.Scale(1 / k);
        if (edge is { } e)
        {
            using var border = new SKPaint { Color = e, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = size * k * edgeWidth * 2, StrokeJoin = SKStrokeJoin.Round };
            g.Canvas.DrawText(text, 0, size * k * 0.04f, SKTextAlign.Left, font, border);
        }
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        g.Canvas.DrawText(text, 0, 0, SKTextAlign.Left, font, paint);
        g.Canvas.Restore();
    }
}
