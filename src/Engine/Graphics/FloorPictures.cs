/*
 * Copies the floor's latest image into one of its own, scaled, and wraps that copy as a picture
 * that is resampled for each density asked for.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

public static class FloorPictures
{
    /// <summary>What the window shows of the floor now, without the interface, so many times as large; nothing before it was drawn.</summary>
    public static Picture? TakePicture(this Floor floor, float scale = 1)
    {
        if (floor.Picture is not { } now) return null;
        // Fractions are cut off, so 5 pixels at scale 0.5 give 2; at least 1 remains, as a surface
        // can't be empty.
        int width = Math.Max(1, (int)(now.Width * scale)), height = Math.Max(1, (int)(now.Height * scale));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.DrawImage(now, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        var taken = surface.Snapshot();
        // One unit is one pixel of the copy, which must outlive this call because the function
        // draws from it later.
        return new("Picture of the floor", new(0, 0, width, height), density => Scaled(taken, density));
    }

    static Raster Scaled(SKImage taken, float density)
    {
        int width = Math.Max(1, (int)MathF.Round(taken.Width * density)), height = Math.Max(1, (int)MathF.Round(taken.Height * density));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.DrawImage(taken, new SKRect(0, 0, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        // Anchors count downwards from the upper left, so this is the lower left corner, where the
        // picture's bounds start.
        return new(surface.Snapshot(), new Vector2(0, height));
    }
}
