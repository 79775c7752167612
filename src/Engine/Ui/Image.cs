/*
 * Paints a picture, a styled box, or the picture over the box, and shows all or part of the
 * result. The work is split in two: Paint makes the whole look once, without regard to the fill,
 * and Draw runs when a frame places it and cuts it down to FillAmount. The setters follow the same
 * split, so a new look is painted anew and laid out again, while a new fill only has its place
 * redrawn.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

public enum FillMethod
{
    Horizontal,
    Vertical,
    Radial,
}

/// <summary>
/// Shows a picture in its rectangle, or a box drawn in a style, or the one on the other. A box that fills from the left keeps its
/// round ends.
/// </summary>
public class Image : StyledGraphic
{
    public Picture? Picture
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    public bool KeepAspect
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>From 0, in colour, to 1, without any.</summary>
    public float Grey
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Where it begins to fill: left, bottom, or for a radial one the top.</summary>
    public FillMethod FillMethod
    {
        get;
        set => ChangeFill(ref field, value);
    }

    public bool FillClockwise
    {
        get;
        set => ChangeFill(ref field, value);
    } = true;

    /// <summary>The part that is shown, from 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set => ChangeFill(ref field, value);
    } = 1;

    public override float WantedWidth => Picture?.Size.X ?? base.WantedWidth;
    public override float WantedHeight => Picture?.Size.Y ?? base.WantedHeight;

    /// <summary>
    /// Holds the values that Paint reads from this object, as graphics with equal keys share one
    /// picture; a new property that alters Paint belongs here too. Fill and alpha stay out because
    /// they are applied after painting.
    /// </summary>
    protected internal override object? SharedKey => (Picture, Style, KeepAspect, Grey, (Shown.R, Shown.G, Shown.B));

    void Change<T>(ref T field, T value)
    {
        if (Replace(ref field, value))
            SizeChanged();
    }

    void ChangeFill<T>(ref T field, T value)
    {
        // The painted picture stays valid, since Paint ignores the fill. Without an object there
        // is no host to tell yet.
        if (Replace(ref field, value) && Object != null)
            Host.LookChanged(this);
    }

    protected internal override void Draw(UiPainter painter)
    {
        if (Picture == null && Style == null)
            return;
        if (FillAmount >= 1)
        {
            painter.DrawPainted(this);
            return;
        }
        if (FillAmount <= 0 || Object.Rect is not { } rect)
            return;
        if (FillMethod == FillMethod.Horizontal && Picture == null)
        {
            // Paints the box at a smaller width instead of clipping it, which keeps the right end
            // round. The width stops shrinking at the height: 200 by 20 filled to 0.05 gives 20,
            // not 10.
            painter.DrawPainted(this, new(Math.Max(rect.Width * FillAmount, Math.Min(rect.Width, rect.Height)), rect.Height));
            return;
        }
        painter.Target.Save();
        var (box, place) = (rect.Local, painter.PlaceOf(Object));
        using var part = FillShape(box);
        // SKMatrix takes its values row by row with the translation last in each row, so the
        // members of the place go in transposed.
        part.Transform(new SKMatrix(place.M11, place.M21, place.M31, place.M12, place.M22, place.M32, 0, 0, 1));
        painter.Target.ClipPath(part, antialias: true);
        painter.DrawPainted(this);
        painter.Target.Restore();
    }

    SKPath FillShape(Box box)
    {
        using var builder = new SKPathBuilder();
        switch (FillMethod)
        {
            case FillMethod.Horizontal:
                builder.AddRect(new(box.X, box.Y, box.X + box.Width * FillAmount, box.Top));
                break;
            case FillMethod.Vertical:
                builder.AddRect(new(box.X, box.Y, box.Right, box.Y + box.Height * FillAmount));
                break;
            default:
                // The radius is the box's whole diagonal, so the arc runs outside the corners and
                // only the wedge's straight sides cut the picture. It starts at 90 degrees, the
                // top; clockwise at 0.25 sweeps -90 and leaves the upper right quarter.
                var (center, radius) = (box.Center, box.Size.Length());
                builder.MoveTo(center.X, center.Y);
                // Units grow upwards here, so that angles run against the clock.
                builder.ArcTo(
                    new(center.X - radius, center.Y - radius, center.X + radius, center.Y + radius),
                    90,
                    (FillClockwise ? -360 : 360) * FillAmount,
                    forceMoveTo: false
                );
                builder.Close();
                break;
        }
        return builder.Detach();
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size)
    {
        Style?.Paint(canvas, size, Shown);
        // An empty picture would make the divisions below fail.
        if (Picture is not { } picture || picture.Size.X <= 0 || picture.Size.Y <= 0)
            return;
        float density = canvas.TotalMatrix.ScaleX;
        using var paint = new SKPaint { ColorFilter = Filter() };
        var area = new SKRect(0, 0, size.X, size.Y);
        if (KeepAspect)
        {
            // The smaller ratio lets both sides fit: 100 by 50 in 200 by 200 gives 2, so 200 by
            // 100, placed 50 from the top.
            float fit = Math.Min(size.X / picture.Size.X, size.Y / picture.Size.Y);
            var inner = picture.Size * fit;
            area = SKRect.Create((size.X - inner.X) / 2, (size.Y - inner.Y) / 2, inner.X, inner.Y);
        }
        // The more stretched side decides the raster's density, so that neither side lacks pixels.
        float drawn = density * Math.Max(area.Width / picture.Size.X, area.Height / picture.Size.Y);
        if (Host.Rasters.GetExact(picture, drawn) is not { } raster)
            return;
        canvas.DrawImage(raster.Image, Inside(raster, picture), area, new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
    }

    /// <summary>The part of the raster that shows the picture's bounds.</summary>
    static SKRect Inside(Raster raster, Picture picture) =>
        SKRect.Create(
            raster.Anchor.X + picture.Bounds.X * raster.Density,
            raster.Anchor.Y - picture.Bounds.Top * raster.Density,
            picture.Size.X * raster.Density,
            picture.Size.Y * raster.Density
        );

    SKColorFilter? Filter() => Grey <= 0 && Shown is { R: 1, G: 1, B: 1 } ? null : Tints.Of(Shown, Grey);
}
