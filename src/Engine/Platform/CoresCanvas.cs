/*
 * Draws the frames of a window with the processor. Begin records the drawing, End plays the
 * recording into horizontal bands of pixel memory, and Show brings the result to the screen. Fit
 * only sets the size of the recording; End takes the real size from the window's surface and has
 * Divide renew the bands when that memory changed. If the window's format doesn't suit, the bands
 * lie in a copy, own, which Show converts first.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The frame is recorded once and played by all cores, each into its own band of the window's memory.</summary>
sealed unsafe class CoresCanvas(SDL_Window* window) : WindowCanvas
{
    /// <summary>
    /// In pixels: a part of 400 by 300 is 120,000 and stays on the calling thread, one of 500 by
    /// 500 is shared out.
    /// </summary>
    const int LARGE_PART = 250_000;

    readonly SKPictureRecorder recorder = new();
    readonly int bands = Math.Clamp(Environment.ProcessorCount, 1, 16);
    /// <summary>
    /// One for each band. They hold no pixels but point into memory, and are valid only as long as
    /// that is.
    /// </summary>
    SKSurface[] surfaces = [];
    /// <summary>
    /// The copy for formats that can't be drawn into directly; null while the window's memory is
    /// used itself.
    /// </summary>
    SDL_Surface* own;
    (nint Pixels, int Pitch, int Width, int Height) memory;
    int width;
    int height;

    public override string Name => $"{bands} cores";

    public override void Fit(int width, int height) => (this.width, this.height) = (width, height);

    /// <summary>
    /// The tree lets each band skip recorded steps that lie outside it, instead of working through
    /// the whole frame.
    /// </summary>
    public override SKCanvas Begin() => recorder.BeginRecording(new SKRect(0, 0, width, height), useRTree: true);

    public override void End(SKRectI? part)
    {
        using var picture = recorder.EndRecording();
        var target = FindTarget();
        // Without memory to draw into, this frame is dropped; the recording is already ended, so
        // the next Begin works as usual.
        if (target == null)
            return;
        // Rounded up so that the bands cover every row: 1080 rows in 16 bands give 68 each, and 60
        // for the last.
        int bandHeight = (target->h + bands - 1) / bands;
        if (memory != (target->pixels, target->pitch, target->w, target->h))
            Divide(target, bandHeight);
        // A small part is done before other threads would have woken up.
        if (part is { } small && small.Width * small.Height < LARGE_PART)
            for (int i = small.Top / bandHeight; i < surfaces.Length && i * bandHeight < small.Bottom; i++)
                Play(i);
        else
            Parallel.For(0, surfaces.Length, Play);

        // Shifts the frame up so that the band's first row falls on row 0. Restore undoes it, as
        // shifts would add up over the frames. Each band has its own canvas and rows, so threads
        // needn't wait for each other. With bands of 68 rows, a small part from row 100 to 150
        // plays bands 1 and 2 in full.
        void Play(int i)
        {
            var canvas = surfaces[i].Canvas;
            canvas.Save();
            canvas.Translate(0, -i * bandHeight);
            canvas.DrawPicture(picture);
            canvas.Restore();
        }
    }

    /// <summary>The window's memory, asked for each time, as resizing makes the old one invalid. Displays of 16 or 30 bits get a copy.</summary>
    SDL_Surface* FindTarget()
    {
        var target = SDL_GetWindowSurface(window);
        bool isPlain =
            target == null || target->format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888;
        // The copy goes when it is no longer needed or has the wrong size. Testing isPlain first
        // also keeps a null target from being read.
        if (own != null && (isPlain || (own->w, own->h) != (target->w, target->h)))
        {
            SDL_DestroySurface(own);
            own = null;
        }
        if (isPlain)
            return target;
        return own == null ? own = SDL_CreateSurface(target->w, target->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888) : own;
    }

    void Divide(SDL_Surface* target, int bandHeight)
    {
        foreach (var surface in surfaces)
            surface.Dispose();
        memory = (target->pixels, target->pitch, target->w, target->h);
        var (pixels, pitch, w, h) = memory;
        // Rounding can leave fewer bands than planned: 10 rows for 8 cores give a height of 2 and
        // thus 5 bands. Rows are pitch bytes apart, which may be more than the width needs.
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
            // The copy has to reach the window's surface before SDL shows that surface.
            Convert(null);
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
        Convert(&rect);
        SDL_UpdateWindowSurfaceRects(window, &rect, 1);
    }

    void Convert(SDL_Rect* part)
    {
        // The bands were drawn straight into the window's memory, so there is nothing to copy.
        if (own == null)
            return;
        var target = SDL_GetWindowSurface(window);
        // SDL takes those of 30 bits for brighter ones than they are.
        SDL_SetSurfaceColorspace(target, SDL_Colorspace.SDL_COLORSPACE_SRGB);
        SDL_BlitSurface(own, part, target, part);
    }

    public override byte[] ToPng()
    {
        // Reads what the last End drew into, be it the window's memory or the copy. Opaque, as the
        // fourth byte of a pixel carries no transparency here.
        var info = new SKImageInfo(memory.Width, memory.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        using var image = SKImage.FromPixelCopy(info, memory.Pixels, memory.Pitch);
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    public override void Dispose()
    {
        // The bands point into own, so they go before it. The window's surface belongs to SDL and
        // isn't freed here.
        foreach (var surface in surfaces)
            surface.Dispose();
        SDL_DestroySurface(own);
        recorder.Dispose();
    }
}
