using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The game's window. It draws with the graphics card where there is a real one; otherwise all cores of the processor draw, which is
/// faster than a card that is only imitated.
/// </summary>
public sealed unsafe class Window : Screen
{
    readonly SDL_Window* window;
    readonly WindowCanvas canvas;
    int width;
    int height;

    /// <summary>Opens it; throws when there is no display.</summary>
    public Window(string title, int width, int height)
    {
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_EVENTS))
            throw new NoDisplayException($"There is no display to open a window on ({SDL_GetError()})");
        const SDL_WindowFlags Common = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (CardCanvas.MayExist)
        {
            CardCanvas.Ask();
            window = SDL_CreateWindow(title, width, height, Common | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        }
        if (window != null && CardCanvas.TryMake(window) is { } card)
            canvas = card;
        else
        {
            if (window != null)
                SDL_DestroyWindow(window);
            // Or else SDL shows the finished picture through an imitated card, which takes longer than drawing it.
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
            window = SDL_CreateWindow(title, width, height, Common);
            if (window == null)
                throw new NoDisplayException($"No window could be opened ({SDL_GetError()})");
            canvas = new CoresCanvas(window);
        }
        SDL_SetWindowMinimumSize(window, 640, 400);
        Measure();
    }

    public override int Width => width;
    public override int Height => height;
    public override bool IsLive => true;

    /// <summary>How it draws, for the log.</summary>
    public string Means => canvas.Name;

    /// <summary>Something covered it, or it was resized: it must be shown again although nothing changed.</summary>
    internal bool IsDamaged { get; private set; } = true;

    internal bool IsMinimized => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    void Measure()
    {
        int w,
            h;
        SDL_GetWindowSizeInPixels(window, &w, &h);
        (width, height) = (Math.Max(w, 1), Math.Max(h, 1));
        canvas.Fit(width, height);
        IsDamaged = true;
    }

    /// <summary>Brings what happens to the host until the next frame is due.</summary>
    internal void Read(WindowInput input, long due)
    {
        SDL_Event e;
        while (true)
        {
            int left = (int)((due - Stopwatch.GetTimestamp()) * 1000 / Stopwatch.Frequency);
            if (left > 0 ? SDL_WaitEventTimeout(&e, left) : SDL_PollEvent(&e))
                Take(e, input);
            else if (left <= 0)
                return;
        }
    }

    void Take(in SDL_Event e, WindowInput input)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                Measure();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                IsDamaged = true;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when e.key.key == SDL_Keycode.SDLK_F11 && !e.key.repeat:
                IsFullScreen = !IsFullScreen;
                break;
            default:
                input.Read(e);
                break;
        }
    }

    internal WindowInput InputFor(Host host) => new(host, window);

    /// <summary>Says something in a small window of the system's own, and waits until it was read.</summary>
    internal static void Say(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>Shows a page in the system's browser.</summary>
    internal static bool Open(Uri page) => SDL_OpenURL(page.AbsoluteUri);

    /// <summary>The small picture that the system shows for the program.</summary>
    public void SetIcon(Pixels icon)
    {
        fixed (byte* bytes = icon.Bytes)
        {
            var surface = SDL_CreateSurfaceFrom(
                icon.Width,
                icon.Height,
                SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
                (nint)bytes,
                icon.Width * 4
            );
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    public override SKCanvas Begin() => canvas.Begin();

    public override void End() => canvas.End();

    public override void Show()
    {
        canvas.Show();
        IsDamaged = false;
    }

    public override byte[] ToPng()
    {
        // A card forgets a picture as soon as it is shown.
        BeforePicture?.Invoke();
        return canvas.ToPng();
    }

    public override void Dispose()
    {
        canvas.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}

public sealed class NoDisplayException(string message) : Exception(message);

/// <summary>A way to get pixels into a window.</summary>
abstract class WindowCanvas : IDisposable
{
    public abstract string Name { get; }
    public abstract void Fit(int width, int height);
    public abstract SKCanvas Begin();
    public abstract void End();
    public abstract void Show();
    public abstract byte[] ToPng();
    public abstract void Dispose();
}

/// <summary>Through OpenGL.</summary>
sealed unsafe class CardCanvas : WindowCanvas
{
    const uint Rgba8 = 0x8058;
    const uint RendererName = 0x1F01;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GRContext card;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    CardCanvas(SDL_Window* window, SDL_GLContextState* context, GRContext card, string name)
    {
        this.window = window;
        this.context = context;
        this.card = card;
        Name = name;
        card.SetResourceCacheLimit(256 << 20);
        SDL_GL_SetSwapInterval(1);
    }

    public override string Name { get; }

    /// <summary>False where there is none for certain: then the window needn't wait for an imitated one.</summary>
    public static bool MayExist => !OperatingSystem.IsLinux() || new[] { "/dev/dri", "/dev/nvidiactl", "/dev/dxg" }.Any(Path.Exists);

    public static void Ask()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    public static CardCanvas? TryMake(SDL_Window* window)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null)
            return null;
        SDL_GL_MakeCurrent(window, context);
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        string name = getString == null ? "" : Marshal.PtrToStringUTF8((nint)getString(RendererName)) ?? "";
        bool isImitated =
            name == ""
            || name.Contains("llvmpipe")
            || name.Contains("softpipe")
            || name.Contains("SwiftShader")
            || name.Contains("GDI Generic");
        // The loader answers for egl names with something that can't be called.
        using var gl = isImitated ? null : GRGlInterface.CreateOpenGl(static n => n.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(n));
        if (gl != null && GRContext.CreateGl(gl) is { } card)
            return new(window, context, card, name);
        SDL_GL_DestroyContext(context);
        return null;
    }

    public override void Fit(int width, int height)
    {
        surface?.Dispose();
        target?.Dispose();
        target = new(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        surface = SKSurface.Create(card, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    public override SKCanvas Begin() => surface!.Canvas;

    public override void End()
    {
        card.Flush();
    }

    public override void Show() => SDL_GL_SwapWindow(window);

    public override byte[] ToPng()
    {
        card.Flush();
        using var image = surface!.Snapshot();
        using var plain = image.ToRasterImage();
        using var data = plain.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    public override void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        card.Dispose();
        SDL_GL_DestroyContext(context);
    }
}

/// <summary>The frame is recorded once and played by all cores, each into its own band of the window's memory.</summary>
sealed unsafe class CoresCanvas(SDL_Window* window) : WindowCanvas
{
    readonly SKPictureRecorder recorder = new();
    readonly int bands = Math.Clamp(Environment.ProcessorCount, 1, 16);
    SKSurface[] surfaces = [];
    (nint Pixels, int Pitch, int Width, int Height) memory;
    int width;
    int height;

    public override string Name => $"{bands} cores";

    public override void Fit(int width, int height) => (this.width, this.height) = (width, height);

    public override SKCanvas Begin() => recorder.BeginRecording(new SKRect(0, 0, width, height), useRTree: true);

    public override void End()
    {
        using var picture = recorder.EndRecording();
        // Asked for each time, as resizing makes the old one invalid.
        var target = SDL_GetWindowSurface(window);
        if (target == null)
            return;
        int bandHeight = (target->h + bands - 1) / bands;
        if (memory != (target->pixels, target->pitch, target->w, target->h))
            Divide(target, bandHeight);
        Parallel.For(0, surfaces.Length, i =>
        {
            var canvas = surfaces[i].Canvas;
            canvas.Save();
            canvas.Translate(0, -i * bandHeight);
            canvas.DrawPicture(picture);
            canvas.Restore();
        });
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

    public override void Show() => SDL_UpdateWindowSurface(window);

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
