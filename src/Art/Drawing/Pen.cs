using SkiaSharp;

namespace Art;

/// <summary>Outlines written as SVG path data, with numbers that never follow the language of the player.</summary>
public static class Outline
{
    public static string Svg(FormattableString path) => FormattableString.Invariant(path);
}

/// <summary>
/// Draws soft, lit shapes. All lengths are in the units of the current canvas: 1 = one world unit in the market,
/// or 1/100 of it inside <see cref="Card"/>, where figures, products and icons are drawn upright, facing the camera.
/// </summary>
public sealed class Pen(SKCanvas canvas)
{
    public SKCanvas Canvas { get; private set; } = canvas;

    /// <summary>The contour of everything in the market, in world units, and how opaque it is.</summary>
    public const float CONTOUR_WIDTH = 0.0105f, CONTOUR_ALPHA = 0.5f;

    // ---- Placing ----

    /// <summary>Runs a drawing upright at a place of the picture, in hundredths of a unit, y pointing down.</summary>
    public void Card(float x, float y, Action draw, float scale = 1, bool mirror = false, float turn = 0)
    {
        Canvas.Save();
        Canvas.Translate(x, y);
        Canvas.Scale(mirror ? -0.01f * scale : 0.01f * scale, 0.01f * scale);
        if (turn != 0) Canvas.RotateDegrees(turn);
        draw();
        Canvas.Restore();
    }

    /// <summary>Runs a drawing moved, turned and scaled.</summary>
    public void At(float x, float y, Action draw, float scale = 1, float turn = 0, float sx = 1, float sy = 1)
    {
        Canvas.Save();
        Canvas.Translate(x, y);
        if (turn != 0) Canvas.RotateDegrees(turn);
        Canvas.Scale(scale * sx, scale * sy);
        draw();
        Canvas.Restore();
    }

    /// <summary>
    /// The soft contour every sprite wears: its own silhouette, a touch wider, in translucent ink.
    /// The drawing is made once aside; its silhouette is then stamped around a small circle and the drawing put on top.
    /// </summary>
    public void Contour(float width, float alpha, Action draw, SKRect bounds)
    {
        var m = Canvas.TotalMatrix;
        float radius = width * MathF.Sqrt(MathF.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));
        var area = AreaOf(bounds, radius + 1);
        if (area.Width <= 0 || area.Height <= 0) return;

        using var surface = Aside(area, draw);
        var outer = Canvas;
        using var image = surface.Snapshot();

        // The silhouette in ink.
        using var ink = new SKPaint { Color = Palette.Ink, BlendMode = SKBlendMode.SrcIn };
        surface.Canvas.ResetMatrix();
        surface.Canvas.DrawPaint(ink);
        using var silhouette = surface.Snapshot();

        outer.Save();
        outer.ResetMatrix();
        using var veil = new SKPaint { Color = SKColors.White.A(alpha) };
        outer.SaveLayer(area, veil);
        bool fine = radius < 2.5f; // thin contours need steps smaller than a pixel
        var sampling = new SKSamplingOptions(fine ? SKFilterMode.Linear : SKFilterMode.Nearest);
        int stamps = fine ? 8 : 16;
        for (int i = 0; i < stamps; i++)
        {
            float a = MathF.Tau * i / stamps, x = MathF.Cos(a) * radius, y = MathF.Sin(a) * radius;
            outer.DrawImage(silhouette, area.Left + (fine ? x : MathF.Round(x)), area.Top + (fine ? y : MathF.Round(y)), sampling);
        }
        outer.Restore();
        outer.DrawImage(image, area.Left, area.Top, new SKSamplingOptions(SKFilterMode.Nearest));
        outer.Restore();
    }

    /// <summary>
    /// Paints only what the second drawing shows more than the first. Laid over the first, it gives the second, hidden corners and
    /// contours included.
    /// </summary>
    public void Addition(Action without, Action with, SKRect bounds)
    {
        var area = AreaOf(bounds, 1);
        if (area.Width <= 0 || area.Height <= 0) return;
        using var before = Aside(area, without);
        using var after = Aside(area, with);
        using var old = before.PeekPixels();
        using var now = after.PeekPixels();
        Subtract(old.GetPixelSpan<byte>(), now.GetPixelSpan<byte>());
        using var image = after.Snapshot();
        Canvas.Save();
        Canvas.ResetMatrix();
        Canvas.DrawImage(image, area.Left, area.Top, new SKSamplingOptions(SKFilterMode.Nearest));
        Canvas.Restore();
    }

    /// <summary>Leaves in each pixel what must be laid over the old one to get the new one.</summary>
    static void Subtract(ReadOnlySpan<byte> old, Span<byte> pixels)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            if (old.Slice(i, 4).SequenceEqual(pixels.Slice(i, 4)))
            {
                pixels.Slice(i, 4).Clear();
                continue;
            }
            int covered = old[i + 3];
            if (covered is 0 or 255) continue;
            float alpha = Math.Clamp((pixels[i + 3] - covered) / (255f - covered), 0, 1);
            for (int c = i; c < i + 3; c++) pixels[c] = (byte)Math.Clamp(pixels[c] - old[c] * (1 - alpha), 0, alpha * 255);
            pixels[i + 3] = (byte)(alpha * 255);
        }
    }

    /// <summary>The pixels that a drawing can touch, with a margin of so many.</summary>
    SKRectI AreaOf(SKRect bounds, float margin)
    {
        var area = SKRectI.Ceiling(SKRect.Inflate(Canvas.TotalMatrix.MapRect(bounds), margin, margin));
        area.Intersect(Canvas.DeviceClipBounds);
        return area;
    }

    /// <summary>Runs a drawing on a surface of its own, which covers that area of the canvas.</summary>
    SKSurface Aside(SKRectI area, Action draw)
    {
        var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.SetMatrix(Canvas.TotalMatrix.PostConcat(SKMatrix.CreateTranslation(-area.Left, -area.Top)));
        var outer = Canvas;
        Canvas = surface.Canvas;
        draw();
        Canvas = outer;
        return surface;
    }

    // ---- Flat drawing ----

    public void Fill(SKPath p, SKColor c)
    {
        using var paint = new SKPaint { Color = c, IsAntialias = true };
        Canvas.DrawPath(p, paint);
    }

    public void Fill(string svg, SKColor c) { using var p = SKPath.ParseSvgPathData(svg); Fill(p, c); }

    public void Dot(float x, float y, float rx, float ry, SKColor c, float turn = 0)
    {
        using var paint = new SKPaint { Color = c, IsAntialias = true };
        if (turn == 0) { Canvas.DrawOval(x, y, rx, ry, paint); return; }
        Canvas.Save(); Canvas.RotateDegrees(turn, x, y); Canvas.DrawOval(x, y, rx, ry, paint); Canvas.Restore();
    }

    public void Dot(float x, float y, float r, SKColor c) => Dot(x, y, r, r, c);

    public void Bar(float x, float y, float w, float h, float r, SKColor c)
    {
        using var paint = new SKPaint { Color = c, IsAntialias = true };
        Canvas.DrawRoundRect(x, y, w, h, r, r, paint);
    }

    public void Line(SKColor c, float width, params float[] xy)
    {
        using var b = new SKPathBuilder();
        b.MoveTo(xy[0], xy[1]);
        for (int i = 2; i < xy.Length; i += 2) b.LineTo(xy[i], xy[i + 1]);
        using var p = b.Detach();
        Stroke(p, c, width);
    }

    public void Stroke(SKPath p, SKColor c, float width)
    {
        using var paint = new SKPaint
        {
            Color = c, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round
        };
        Canvas.DrawPath(p, paint);
    }

    public void Stroke(string svg, SKColor c, float width) { using var p = SKPath.ParseSvgPathData(svg); Stroke(p, c, width); }

    /// <summary>Fills a path with a straight blend between two points.</summary>
    public void Blend(SKPath p, SKPoint a, SKPoint b, SKColor[] colors, float[]? stops = null)
    {
        using var shader = SKShader.CreateLinearGradient(a, b, colors, stops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        Canvas.DrawPath(p, paint);
    }

    // ---- Lit drawing: light falls from the upper left ----

    /// <summary>A soft body: lit upper left, a crescent of shade along the lower right.</summary>
    public void Body(SKPath p, SKColor c, float depth = 1)
    {
        var b = p.Bounds;
        Blend(p, new(b.Left + b.Width * 0.25f, b.Top), new(b.Right - b.Width * 0.2f, b.Bottom),
            [c.Tone(0.26f * depth), c, c.Tone(-0.16f * depth)], [0, 0.5f, 1]);
        float d = MathF.Min(b.Width, b.Height) * 0.11f;
        using var outside = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        outside.AddRect(SKRect.Inflate(b, b.Width, b.Height));
        using var moved = new SKPath(p);
        moved.Transform(SKMatrix.CreateTranslation(-d, -d * 1.15f));
        outside.AddPath(moved);
        using var crescent = outside.Detach();
        Canvas.Save();
        Canvas.ClipPath(p, SKClipOperation.Intersect, true);
        Fill(crescent, c.Tone(-0.42f).A(0.42f * MathF.Min(depth, 1)));
        Canvas.Restore();
    }

    public void Body(string svg, SKColor c, float depth = 1) { using var p = SKPath.ParseSvgPathData(svg); Body(p, c, depth); }

    public void Ball(float x, float y, float r, SKColor c) => Egg(x, y, r, r, c);

    public void Egg(float x, float y, float rx, float ry, SKColor c, float turn = 0, float gloss = 0.5f)
    {
        using var b = new SKPathBuilder();
        b.AddOval(new SKRect(-rx, -ry, rx, ry));
        using var p = b.Detach();
        p.Transform(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y)));
        Body(p, c);
        if (gloss > 0) Dot(x - rx * 0.36f, y - ry * 0.46f, rx * 0.24f, ry * 0.15f, Palette.White.A(gloss), -28);
    }

    public void Block(float x, float y, float w, float h, float r, SKColor c, float depth = 1)
    {
        using var b = new SKPathBuilder();
        b.AddRoundRect(new SKRoundRect(new SKRect(x, y, x + w, y + h), r));
        using var p = b.Detach();
        Body(p, c, depth);
    }

    /// <summary>A blurred patch of ink: contact shadows and soft glows.</summary>
    public void Soft(SKPath p, SKColor c, float blur)
    {
        using var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { Color = c, IsAntialias = true, MaskFilter = mask };
        Canvas.DrawPath(p, paint);
    }

    public void SoftDot(float x, float y, float rx, float ry, SKColor c, float blur)
    {
        using var b = new SKPathBuilder();
        b.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry));
        using var p = b.Detach();
        Soft(p, c, blur);
    }

    /// <summary>A round blend from a colour to nothing.</summary>
    public void Halo(float x, float y, float rx, float ry, SKColor c) => Glow(x, y, rx, ry, c, SKBlendMode.SrcOver);

    /// <summary>A glow of light that brightens what lies below it.</summary>
    public void Glow(float x, float y, float rx, float ry, SKColor c, SKBlendMode mode = SKBlendMode.Screen)
    {
        Canvas.Save();
        Canvas.Translate(x, y);
        Canvas.Scale(rx, ry);
        using var shader = SKShader.CreateRadialGradient(new(0, 0), 1, [c, c.A(c.Alpha / 510f), c.A(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = mode, IsDither = true };
        Canvas.DrawCircle(0, 0, 1, paint);
        Canvas.Restore();
    }

    /// <summary>A spot that only colours what is already drawn in the current layer.</summary>
    public void Stain(float x, float y, float r, SKColor c)
    {
        using var paint = new SKPaint { Color = c, IsAntialias = true, BlendMode = SKBlendMode.SrcATop };
        Canvas.DrawOval(x, y, r, r * 0.8f, paint);
    }

    /// <summary>Runs a drawing aside and puts it down with all its colours changed by a filter.</summary>
    public void Filtered(SKColorFilter filter, SKRect bounds, Action draw)
    {
        using var paint = new SKPaint { ColorFilter = filter };
        Canvas.SaveLayer(bounds, paint);
        draw();
        Canvas.Restore();
    }
}
