using System.Collections.Concurrent;
using SkiaSharp;

namespace Art;

/// <summary>Text in the game's rounded typeface.</summary>
public static class Lettering
{
    public enum Align { Left, Center, Right }

    static readonly ConcurrentDictionary<string, SKTypeface> Faces = [];
    static readonly ConcurrentDictionary<string, SKPath> Learnt = [];

    public static SKTypeface Face(string weight) => Faces.GetOrAdd(weight, static weight =>
        SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "content", "fonts", $"MPlusRounded1c-{weight}.ttf")));

    /// <summary>Whether the typeface has all letters of a text.</summary>
    public static bool Knows(string text, string weight)
    {
        using var font = new SKFont(Face(weight));
        return font.ContainsGlyphs(text);
    }

    /// <summary>Writes a text in this shape from now on: one unit high, along its baseline from 0. So it can have letters of any script.</summary>
    public static void Learn(string text, SKPath shape) => Learnt[text] = shape;

    public static float Width(string text, float size, string weight = "ExtraBold")
    {
        if (Learnt.TryGetValue(text, out var shape)) return shape.Bounds.Right * size;
        using var font = new SKFont(Face(weight), size) { Subpixel = true };
        return font.MeasureText(text);
    }

    /// <summary>Draws a line of text on its baseline; an edge gives it a rounded border for use on pictures.</summary>
    public static void Draw(Pen g, string text, float x, float y, float size, SKColor color, Align align = Align.Left,
        string weight = "ExtraBold", SKColor? edge = null, float edgeWidth = 0.16f)
    {
        // Small sizes are laid out large and scaled, so that hinting never bends them.
        float k = size < 4 ? 100 : 1;
        using var font = new SKFont(Face(weight), size * k) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        float w = Width(text, size * k, weight) / k;
        float left = align switch { Align.Center => x - w / 2, Align.Right => x - w, _ => x };
        g.Canvas.Save(); g.Canvas.Translate(left, y); g.Canvas.Scale(1 / k);
        if (edge is { } e)
        {
            using var border = new SKPaint { Color = e, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = size * k * edgeWidth * 2, StrokeJoin = SKStrokeJoin.Round };
            Write(size * k * 0.04f, border);
        }
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        Write(0, paint);
        g.Canvas.Restore();

        void Write(float lower, SKPaint with)
        {
            if (!Learnt.TryGetValue(text, out var shape)) { g.Canvas.DrawText(text, 0, lower, SKTextAlign.Left, font, with); return; }
            using var sized = new SKPath(shape);
            sized.Transform(SKMatrix.CreateScale(size * k, size * k).PostConcat(SKMatrix.CreateTranslation(0, lower)));
            g.Canvas.DrawPath(sized, with);
        }
    }
}
