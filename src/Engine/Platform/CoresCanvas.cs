using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The frame is recorded once and played by all cores, each into its own band of the window's memory.</summary>
sealed unsafe class CoresCanvas(SDL_Window* window) : WindowCanvas
{
    const int LARGE_PART = 250_000;

    readonly SKPictureRecorder recorder = new();
    readonly int bands = Math.Clamp(Environment.ProcessorCount, 1, 16);
    SKSurface[] surfaces = [];
    (nint Pixels, int Pitch, int Width, int Height) memory;
    int width;
    int height;

    public override string Name => $"{bands} cores";

    public override void Fit(int width, int height) => (this.width, this.height) = (width, height);

    public override SKCanvas Begin() => recorder.BeginRecording(new SKRect(0, 0, width, height), useRTree: true);

    public override void End(SKRectI? part)
    {
        using var picture = recorder.EndRecording();
        // Asked for each time, as resizing makes the old one invalid.
        var target = SDL_GetWindowSurface(window);
        if (target == null)
            return;
        int bandHeight = (target->h + bands - 1) / bands;
        if (memory != (target->pixels, target->pitch, target->w, target->h))
            Divide(target, bandHeight);
        // A small part is done before other threads would have woken up.
        if (part is { } small && small.Width * small.Height < LARGE_PART)
            for (int i = small.Top / bandHeight; i < surfaces.Length && i * bandHeight < small.Bottom; i++)
                Play(i);
        else
            Parallel.For(0, surfaces.Length, Play);

        void Play(int i)
        {
            var canvas = surfaces[i].Canvas;
            canvas.Save();
            canvas.Translate(0, -i * bandHeight);
            canvas.DrawPicture(picture);
            canvas.Restore();
        }
    }

    void Divide(SDL_Surface* target, int bandHeight)
    {
        foreach (var surface in surfaces)
            surface.Dispose();
        memory = (target->pixels, target->pitch, target->w, target->h);
        var (pixels, pitch, w, h) = memory;
        surfaces =
        [
            .. Enumerable
                .Range(0, (h + bandHeight - 1) / bandHeight)
                .Select(i =>
                    SKSurface.Create(
                        new SKImageInfo(w, Math.Min(bandHeight, h - i * bandHeight), SKColorType.Bgra8888, SKAlphaType.Premul),
                        pixels + (nint)i * bandHeight * pitch,
                        pitch
                    )
                ),
        ];
    }

    public override void Show(SKRectI? part)
    {
        if (part is not { } small)
        {
            SDL_UpdateWindowSurface(window);
            return;
        }
        var rect = new SDL_Rect
        {
            x = small.Left,
            y = small.Top,
            w = small.Width,
            h = small.Height,
        };
        SDL_UpdateWindowSurfaceRects(window, &rect, 1);
    }

    public override byte[] ToPng()
    {
        var info = new SKImageInfo(memory.Width, memory.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        using var image = SKImage.FromPixelCopy(info, memory.Pixels, memory.Pitch);
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    public override void Dispose()
    {
        foreach (var surface in surfaces)
            surface.Dispose();
        recorder.Dispose();
    }
}
