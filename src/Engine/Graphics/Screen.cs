using SkiaSharp;

namespace Engine;

/// <summary>What a host draws on: a window or memory. Sizes are in pixels.</summary>
public abstract class Screen : IDisposable
{
    public abstract int Width { get; }
    public abstract int Height { get; }

    /// <summary>Gives the canvas of the next picture.</summary>
    public abstract SKCanvas Begin();

    /// <summary>Shows what was drawn.</summary>
    public abstract void End();

    /// <summary>The finished picture of the last frame as PNG.</summary>
    public abstract byte[] ToPng();

    public virtual void Dispose() { }
}

/// <summary>Draws to memory, for tests and pictures.</summary>
public sealed class MemoryScreen(int width, int height) : Screen
{
    SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));

    public override int Width => surface.Canvas.DeviceClipBounds.Width;
    public override int Height => surface.Canvas.DeviceClipBounds.Height;
    public override SKCanvas Begin() => surface.Canvas;
    public override void End() { }

    public void Resize(int newWidth, int newHeight)
    {
        surface.Dispose();
        surface = SKSurface.Create(new SKImageInfo(newWidth, newHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
    }

    public override byte[] ToPng()
    {
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    public override void Dispose() => surface.Dispose();
}
