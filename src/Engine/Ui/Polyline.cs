/*
 * Strokes one open path through its points onto a Skia canvas. Each setter reports a changed look
 * through LookChanged, Ink gives the bounds and Paint builds the path anew from the current
 * values.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A line through points, with round joints.</summary>
public sealed class Polyline : Graphic
{
    IReadOnlyList<Vector2> points = [];

    /// <summary>From the rectangle's lower left corner, y upwards.</summary>
    public IReadOnlyList<Vector2> Points
    {
        get => points;
        set
        {
            // The list is kept, not copied: changing its elements later reports nothing, so assign
            // it again.
            points = value;
            LookChanged();
        }
    }

    /// <summary>Points are fractions of the rectangle, from 0 to 1.</summary>
    public bool Relative
    {
        get;
        set => Change(ref field, value);
    }

    public float Thickness
    {
        get;
        set => Change(ref field, value);
    } = 4;

    /// <summary>
    /// The stroke reaches half its thickness past a point on the edge; at thickness 4 a 100 by 50
    /// box grows to 108 by 58.
    /// </summary>
    protected internal override SKRect Ink(Vector2 size) => SKRect.Inflate(new(0, 0, size.X, size.Y), Thickness, Thickness);

    void Change<T>(ref T field, T value)
    {
        if (Replace(ref field, value))
            LookChanged();
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (points.Count < 2)
            return;
        using var builder = new SKPathBuilder();
        for (int i = 0; i < points.Count; i++)
        {
            // Skia's y runs downwards, hence the flip: at height 50, a relative y of 0.2 becomes
            // 10 and is painted at 40.
            var p = Relative ? points[i] * size : points[i];
            if (i == 0)
                builder.MoveTo(p.X, size.Y - p.Y);
            else
                builder.LineTo(p.X, size.Y - p.Y);
        }
        using var path = builder.Detach();
        using var paint = new SKPaint
        {
            Color = Color.WithAlpha(1).ToSkia(),
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = Thickness,
            StrokeJoin = SKStrokeJoin.Round,
            StrokeCap = SKStrokeCap.Round,
        };
        canvas.DrawPath(path, paint);
    }
}
