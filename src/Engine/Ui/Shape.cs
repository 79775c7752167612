using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A soft shadow below a shape.</summary>
public readonly record struct Shadow(Color Color, float Drop, float Blur);

/// <summary>
/// How a drawn box looks, in canvas units: panels, cards, buttons, pills and bars are made of it. From the back: shadow, border, lip,
/// face, gloss.
/// </summary>
public sealed record ShapeStyle
{
    /// <summary>Radius of the corners; at most half the smaller side, so that a large number gives a pill.</summary>
    public float Radius { get; init; }

    /// <summary>Colour of the face, or its upper end.</summary>
    public Color Fill { get; init; } = Color.White;

    /// <summary>Lower end of the face's colours.</summary>
    public Color? FillBottom { get; init; }

    /// <summary>Height of the lower edge that makes a thing look thick.</summary>
    public float Lip { get; init; }

    public Color LipColor { get; init; }

    /// <summary>How far the face is pressed down.</summary>
    public float Down { get; init; }

    /// <summary>Width of the line inside the shape's edge.</summary>
    public float Border { get; init; }

    public Color BorderColor { get; init; }

    public Shadow? Shadow { get; init; }

    /// <summary>Opacity of the white sheen on the face's upper part.</summary>
    public float Gloss { get; init; }

    /// <summary>Opacity of the thin light line along the upper edge.</summary>
    public float Shine { get; init; }

    /// <summary>Where it paints: its box, and more for a shadow.</summary>
    internal SKRect Ink(Vector2 size)
    {
        var all = new SKRect(0, 0, size.X, size.Y);
        if (Shadow is not { } s)
            return all;
        float soft = s.Blur * 2.6f;
        return SKRect.Union(all, new(-soft, s.Drop - soft, size.X + soft, size.Y + s.Drop + soft));
    }

    /// <summary>Nothing but one colour from edge to edge.</summary>
    internal bool IsBare => this is { Radius: 0, FillBottom: null, Lip: 0, Border: 0, Shadow: null, Gloss: 0, Shine: 0 };

    /// <summary>Paints it from the upper left corner, every colour multiplied by a tint.</summary>
    internal void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        float density = canvas.TotalMatrix.ScaleX;
        using var paint = new SKPaint { IsAntialias = true };
        // Inner edges fall on whole pixels like the outer ones.
        float lip = Whole(Lip),
            down = Whole(Down),
            border = Whole(Border);
        var all = new SKRect(0, down, size.X, size.Y);

        if (Shadow is { } shadow)
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Math.Max(shadow.Blur, 0.01f));
            paint.MaskFilter = blur;
            paint.Color = Tint(shadow.Color);
            Round(SKRect.Create(0, shadow.Drop, size.X, size.Y), 0);
            paint.MaskFilter = null;
        }
        if (border > 0)
        {
            paint.Color = Tint(BorderColor);
            var inner = SKRect.Inflate(all, -border, -border);
            if (Fill.A < 1 && lip == 0)
                Ring(all, inner, border);
            else
                Round(all, 0);
            all = inner;
        }
        var face = all;
        if (lip > 0)
        {
            paint.Color = Tint(LipColor);
            Round(all, border);
            face.Bottom -= lip;
        }
        if (face.Width <= 0 || face.Height <= 0)
            return;
        if (FillBottom is { } bottom)
        {
            using var blend = SKShader.CreateLinearGradient(
                new(0, face.Top),
                new(0, face.Bottom),
                [Tint(Fill), Tint(bottom)],
                SKShaderTileMode.Clamp
            );
            paint.Color = SKColors.White;
            paint.Shader = blend;
            paint.IsDither = true;
            Round(face, border);
            paint.Shader = null;
        }
        else
        {
            paint.Color = Tint(Fill);
            Round(face, border);
        }
        if (Gloss > 0)
        {
            paint.Color = SKColors.White.WithAlpha((byte)(Gloss * 255));
            // Its own corners can't be as round as those of a circle.
            using var edge = Corners(face, border);
            canvas.Save();
            canvas.ClipRoundRect(edge, antialias: true);
            Round(SKRect.Create(face.Left + 3.5f, face.Top + 3, face.Width - 7, face.Height * 0.42f), border + 3);
            canvas.Restore();
        }
        if (Shine > 0)
        {
            paint.Color = SKColors.White.WithAlpha((byte)(Shine * 255));
            float inset = Math.Min(Radius * 0.6f, face.Width / 4);
            canvas.DrawRoundRect(SKRect.Create(face.Left + inset, face.Top + 4, face.Width - 2 * inset, 3.5f), 1.75f, 1.75f, paint);
        }

        float Whole(float units) => MathF.Round(units * density) / density;

        void Round(SKRect box, float inside)
        {
            if (box.Width <= 0 || box.Height <= 0)
                return;
            using var shape = Corners(box, inside);
            canvas.DrawRoundRect(shape, paint);
        }

        void Ring(SKRect outer, SKRect inner, float width)
        {
            using var o = Corners(outer, 0);
            using var i = Corners(inner, width);
            canvas.DrawRoundRectDifference(o, i, paint);
        }

        SKRoundRect Corners(SKRect box, float inside)
        {
            float most = Math.Min(box.Width, box.Height) / 2;
            float radius = Math.Clamp(Radius - inside, 0, most);
            return new(box, radius, radius);
        }

        SKColor Tint(Color color) => (color * tint.WithAlpha(1)).ToSkia();
    }
}

/// <summary>What can wear a drawn box.</summary>
public abstract class StyledGraphic : Graphic
{
    public ShapeStyle? Style
    {
        get;
        set
        {
            if (Replace(ref field, value))
                LookChanged();
        }
    }

    protected internal override SKRect Ink(Vector2 size) => Style?.Ink(size) ?? base.Ink(size);
}

/// <summary>Draws a <see cref="ShapeStyle"/> in its rectangle, crisp at every size. Its colour tints the whole.</summary>
public sealed class Shape : StyledGraphic
{
    protected internal override object? SharedKey => (Style, Shown.R, Shown.G, Shown.B);

    protected internal override void Draw(UiPainter painter)
    {
        // Such as the veil behind a dialog: filling it is cheaper than a picture as large as the window.
        if (Style is { IsBare: true })
            painter.DrawBox(Object, Object.Rect!.Local, Style.Fill * Shown);
        else if (Style != null)
            painter.DrawPainted(this);
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size) => Style!.Paint(canvas, size, Shown);
}

internal static class SkiaColors
{
    public static SKColor ToSkia(this Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
