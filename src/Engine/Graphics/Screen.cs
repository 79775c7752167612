using SkiaSharp;

namespace Engine;

/// <summary>What a host draws on: a window or memory. Sizes are in pixels.</summary>
public abstract class Screen : IDisposable
{
    public abstract int Width { get; }
    public abstract int Height { get; }

    /// <summary>Somebody watches while it is drawn, so that it can't wait for anything.</summary>
    public virtual bool IsLive => false;

    /// <summary>The graphics card that draws on it, if one does.</summary>
    internal virtual Card? Card => null;

    /// <summary>It must be shown again although nothing changed.</summary>
    public virtual bool IsDamaged => true;

    /// <summary>The next picture begins as the last one ended, so that a part of it can be drawn alone.</summary>
    public virtual bool KeepsPicture => false;

    /// <summary>Where the next picture differs from the last one; nothing if it is drawn as a whole.</summary>
    public SKRectI? Part { get; internal set; }

    /// <summary>Gives the canvas of the next picture.</summary>
    public abstract SKCanvas Begin();

    /// <summary>Finishes the picture.</summary>
    public abstract void End();

    /// <summary>Lets the player see it.</summary>
    public virtual void Show() { }

    /// <summary>Draws what there is to see now, without showing it.</summary>
    internal Action? BeforePicture { get; set; }

    /// <summary>What there is to see now, as PNG.</summary>
    public abstract byte[] ToPng();

    public virtual void Dispose() { }
}

/// <summary>Draws to memory, for tests and pictures.</summary>
public sealed class MemoryScreen(int width, int height) : Screen
{
    SKSurface surface = Make(width, height);

    public override int Width => width;
    public override int Height => height;

    // The platform's own order of colours: with any other one Skia draws ten times as slowly.
    static SKSurface Make(int width, int height) =>
        SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

    public override SKCanvas Begin() => surface.Canvas;

    public override void End() { }

    public void Resize(int newWidth, int newHeight)
    {
        surface.Dispose();
        (width, height) = (newWidth, newHeight);
        surface = Make(width, height);
    }

    /// <summary>Draws every frame, for measuring; otherwise only when a picture is asked for.</summary>
    public bool DrawsEachFrame { get; set; }

    public override byte[] ToPng()
    {
        BeforePicture?.Invoke();
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    public override void Dispose() => surface.Dispose();
}
