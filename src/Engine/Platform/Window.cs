using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The program's window, drawn by the processor: a frame is recorded once and played back by all cores, each into its own band of the
/// window's memory.
/// </summary>
public sealed unsafe class Window : Screen
{
    readonly SDL_Window* window;
    readonly SKPictureRecorder recorder = new();
    readonly SKSurface?[] bands = new SKSurface?[Math.Clamp(Environment.ProcessorCount, 1, 16)];
    (nint Pixels, int Pitch, int Width, int Height) memory;
    int width, height;

    public Window(string title, int width, int height)
    {
        // Else SDL shows the picture through its software GL, which takes several times as long.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException($"There is no display: {SDL_GetError()}");
        window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null) throw new InvalidOperationException($"The window can't be opened: {SDL_GetError()}");
        Measure();
    }

    public override int Width => width;
    public override int Height => height;

    /// <summary>Plays until the game or the player ends it.</summary>
    public void Run(Host host)
    {
        using var input = new WindowInput(host, window);
        var watch = Stopwatch.StartNew();
        double before = 0;
        while (!host.IsQuitting)
        {
            SDL_Event e;
            while (SDL_PollEvent(&e)) input.Read(e);
            Measure();
            double now = watch.Elapsed.TotalSeconds;
            host.Frame(now - before);
            before = now;
            input.Follow();
            double rest = FrameSeconds - (watch.Elapsed.TotalSeconds - now);
            if (rest > 0) SDL_DelayPrecise((ulong)(rest * 1e9));
        }
    }

    double FrameSeconds
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return 1 / Math.Clamp(mode == null || mode->refresh_rate <= 0 ? 60 : mode->refresh_rate, 30, 120);
        }
    }

    void Measure()
    {
        int w, h;
        if (SDL_GetWindowSizeInPixels(window, &w, &h) && w > 0 && h > 0) (width, height) = (w, h);
    }

    public override SKCanvas Begin() => recorder.BeginRecording(new SKRect(0, 0, width, height), useRTree: true);

    public override void End()
    {
        using var picture = recorder.EndRecording();
        // Asked for each time: resizing makes the old one invalid.
        var surface = SDL_GetWindowSurface(window);
        if (surface == null) return;
        int rows = (surface->h + bands.Length - 1) / bands.Length;
        var now = (surface->pixels, surface->pitch, surface->w, surface->h);
        if (memory != now)
        {
            memory = now;
            for (int i = 0; i < bands.Length; i++)
            {
                bands[i]?.Dispose();
                int height = Math.Min(rows, surface->h - i * rows);
                var info = new SKImageInfo(surface->w, height, SKColorType.Bgra8888, SKAlphaType.Premul);
                bands[i] = height > 0 ? SKSurface.Create(info, surface->pixels + i * rows * surface->pitch, surface->pitch) : null;
            }
        }
        Parallel.For(0, bands.Length, i =>
        {
            if (bands[i]?.Canvas is not { } canvas) return;
            canvas.Save();
            canvas.Translate(0, -i * rows);
            canvas.DrawPicture(picture);
            canvas.Restore();
        });
        SDL_UpdateWindowSurface(window);
    }

    public override byte[] ToPng()
    {
        var info = new SKImageInfo(memory.Width, memory.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(info, memory.Pixels, memory.Pitch);
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    public override void Dispose()
    {
        foreach (var band in bands) band?.Dispose();
        recorder.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
