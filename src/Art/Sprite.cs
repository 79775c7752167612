using SkiaSharp;

namespace Art;

/// <summary>
/// A thing baked for an atlas: its picture, and where in it the thing's point (0, 0) lies. Density is pixels per world unit.
/// </summary>
public sealed record Sprite(SKImage Image, SKPoint Anchor)
{
    public static Sprite Bake(float density, SKRect bounds, Action<Pen> draw)
    {
        const int Border = 2; // clear pixels around, so that neighbours in the atlas never bleed in
        int w = (int)MathF.Ceiling(bounds.Width * density) + 2 * Border, h = (int)MathF.Ceiling(bounds.Height * density) + 2 * Border;
        using var surface = SKSurface.Create(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));
        var anchor = new SKPoint(Border - bounds.Left * density, Border - bounds.Top * density);
        surface.Canvas.Translate(anchor.X, anchor.Y);
        surface.Canvas.Scale(density);
        var g = new Pen(surface.Canvas);
        g.Contour(Pen.ContourWidth, Pen.ContourAlpha, () => draw(g), bounds);
        return new(surface.Snapshot(), anchor);
    }
}
