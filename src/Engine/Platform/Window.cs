using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Who draws.</summary>
public enum DrawnBy
{
    /// <summary>The graphics card where there is a real one that is not known to be slower than the cores.</summary>
    Fastest,

    /// <summary>The graphics card, also one that is only imitated.</summary>
    Card,

    /// <summary>All cores of the processor.</summary>
    Cores,
}

/// <summary>The game's window. It draws with the graphics card or with all cores of the processor, and can change over to these.</summary>
public sealed unsafe class Window : Screen, ICardWindow
{
    const SDL_WindowFlags COMMON = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    /// <summary>In pixels, so that it also fits into half of a small screen that shows everything larger.</summary>
    const int LEAST_WIDTH = 640;
    const int LEAST_HEIGHT = 400;

    readonly string title;
    WindowCanvas canvas;
    Pixels? icon;
    int width;
    int height;
    bool isDamaged = true;

    /// <summary>Opens it; throws when there is no display.</summary>
    /// <param name="isRefused">Tells whether a card of that name is better left alone.</param>
    /// <param name="suitsDisplay">Makes it larger where the system shows everything larger, and smaller where there is no room.</param>
    public Window(
        string title,
        int width,
        int height,
        DrawnBy by = DrawnBy.Fastest,
        Func<string, bool>? isRefused = null,
        bool suitsDisplay = false
    )
    {
        this.title = title;
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        if (Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not (null or ""))
            SDL_SetHintWithPriority(
                SDL_HINT_VIDEO_DRIVER,
                IsBetterOnX11 ? "x11,wayland"u8 : "wayland,x11"u8,
                SDL_HintPriority.SDL_HINT_DEFAULT
            );
        // Fields show words that are being composed.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_EVENTS))
            throw Failure("There is no display to open a window on");
        if (suitsDisplay)
            (width, height) = SuitDisplay(width, height);
        canvas = OpenWithCard(width, height, by, isRefused) ?? OpenWithCores(width, height);
        Measure();
    }

    /// <summary>
    /// Most desktops that offer both blur what comes by X11 when they show everything larger. GNOME and its kin draw title bars only there,
    /// and it looks as sharp. Those for Wayland come from a library that may be missing, doesn't tell when the window is minimised, and ends
    /// the game unsaved when the desktop ends first.
    /// </summary>
    static bool IsBetterOnX11 =>
        Environment.GetEnvironmentVariable("XDG_CURRENT_DESKTOP") is { } desktop
        && new[] { "GNOME", "Cinnamon", "Pantheon" }.Any(desktop.Contains);

    static (int, int) SuitDisplay(int width, int height)
    {
        // The rest is for the window's frame.
        const float part = 0.9f;
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room))
            return (width, height);
        float scale = Math.Min(
            Math.Max(1, SDL_GetDisplayContentScale(display)),
            part * Math.Min((float)room.w / width, (float)room.h / height)
        );
        return ((int)(width * scale), (int)(height * scale));
    }

    internal SDL_Window* Handle { get; private set; }

    /// <summary>Its name on Linux' usual displays.</summary>
    internal long XNumber => SDL_GetNumberProperty(SDL_GetWindowProperties(Handle), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);

    internal nint XDisplay => SDL_GetPointerProperty(SDL_GetWindowProperties(Handle), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);

    /// <summary>Another program destroyed it: there is nothing left to play in, nor to close.</summary>
    internal bool IsTakenAway { get; set; }

    public override int Width => width;
    public override int Height => height;
    public override bool IsLive => true;
    internal override Card? Card => (canvas as CardCanvas)?.Card;

    /// <summary>What its card did so far, if one draws.</summary>
    public CardUse? CardUse => Card?.Use;

    bool ICardWindow.HasCard => Card != null;
    bool ICardWindow.HasLostCard => canvas is CardCanvas { IsLost: true };
    bool ICardWindow.IsTimed
    {
        set => Card?.IsTimed = value;
    }
    double? ICardWindow.DrawnIn => Card?.DrawnIn;

    public override bool KeepsPicture => canvas is CoresCanvas;

    /// <summary>How it draws, for the log.</summary>
    public string Means => canvas.Name;

    WindowCanvas? OpenWithCard(int width, int height, DrawnBy by, Func<string, bool>? isRefused)
    {
        if (by == DrawnBy.Cores || (by == DrawnBy.Fastest && !CardCanvas.MayExist))
            return null;
        CardCanvas.Ask();
        if (!Make(width, height, COMMON | SDL_WindowFlags.SDL_WINDOW_OPENGL))
            return null;
        var found = CardCanvas.TryMake(Handle, name => by == DrawnBy.Card || !(Card.IsImitated(name) || isRefused?.Invoke(name) == true));
        XErrors.Watch(this);
        if (found == null)
            SDL_DestroyWindow(Handle);
        return found;
    }

    CoresCanvas OpenWithCores(int width, int height)
    {
        // Or else SDL shows the finished picture through an imitated card, which takes longer than drawing it.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        // Under Wayland SDL needs OpenGL all the same, and finds none if it still asks for what a card was to do.
        SDL_GL_ResetAttributes();
        if (!Make(width, height, COMMON) || SDL_GetWindowSurface(Handle) == null)
            throw Failure("No window could be opened");
        XErrors.Watch(this);
        return new CoresCanvas(Handle);
    }

    bool Make(int width, int height, SDL_WindowFlags flags)
    {
        Handle = SDL_CreateWindow(title, width, height, flags);
        if (Handle == null)
            return false;
        // Once only: under Wayland it brings a window that was just maximised back to its old size.
        float density = SDL_GetWindowPixelDensity(Handle);
        SDL_SetWindowMinimumSize(Handle, (int)(LEAST_WIDTH / density), (int)(LEAST_HEIGHT / density));
        return true;
    }

    static Exception Failure(string what)
    {
        string why = SDL_GetError() ?? "";
        SystemLibraries.DemandForWindow();
        return new NoDisplayException($"{what} ({why})");
    }

    /// <summary>Lets the system mark it until the player looks.</summary>
    public void AskForAttention() => SDL_FlashWindow(Handle, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);

    /// <summary>What is still to be done at the end needs nobody to watch.</summary>
    internal void Hide()
    {
        if (!XErrors.HasLost(this))
            SDL_HideWindow(Handle);
    }

    public void Resize(int newWidth, int newHeight)
    {
        SDL_SetWindowSize(Handle, newWidth, newHeight);
        SDL_SyncWindow(Handle);
        Measure();
    }

    /// <summary>Leaves the card alone from now on. Another window takes the place of this one, as a card never gives one back.</summary>
    public void ChangeToCores()
    {
        if (canvas is CoresCanvas)
            return;
        int x,
            y,
            wide,
            high;
        SDL_GetWindowPosition(Handle, &x, &y);
        SDL_GetWindowSize(Handle, &wide, &high);
        bool wasFull = IsFullScreen;
        canvas.Dispose();
        var former = Handle;
        // If no other one opens, the game ends and saves.
        IsTakenAway = true;
        canvas = OpenWithCores(wide, high);
        IsTakenAway = false;
        // Only now, so that the desktop passes the keyboard on to the new one.
        SDL_DestroyWindow(former);
        SDL_SetWindowPosition(Handle, x, y);
        IsFullScreen = wasFull;
        if (icon != null)
            SetIcon(icon);
        Measure();
    }

    /// <summary>Pictures a second that are worth drawing: with a card all that the display can show.</summary>
    internal double FramesPerSecond { get; private set; }

    void FindPace()
    {
        const double usual = 60,
            least = 24;
        var mode = Card == null ? null : SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Handle));
        FramesPerSecond = mode == null || mode->refresh_rate < least ? usual : mode->refresh_rate;
    }

    /// <summary>Something covered it, or it was resized.</summary>
    public override bool IsDamaged => isDamaged;

    /// <summary>Nobody can see anything of it.</summary>
    internal bool IsHidden =>
        (SDL_GetWindowFlags(Handle) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0;

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(Handle, value);
    }

    /// <summary>Where it was before it filled a screen may be one that was taken away meanwhile.</summary>
    void StayInSight()
    {
        SDL_SyncWindow(Handle);
        if (IsFullScreen)
            return;
        SDL_Rect room;
        // Of a screen that has just gone nothing is left to use.
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(Handle), &room) || room.w <= 0 || room.h <= 0)
            SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room);
        int x,
            y,
            wide,
            high;
        SDL_GetWindowPosition(Handle, &x, &y);
        SDL_GetWindowSize(Handle, &wide, &high);
        int across = Math.Min(x + wide, room.x + room.w) - Math.Max(x, room.x),
            down = Math.Min(y + high, room.y + room.h) - Math.Max(y, room.y);
        if (across > wide / 3 && down > high / 3)
            return;
        SDL_SetWindowPosition(Handle, room.x + Math.Max(0, (room.w - wide) / 2), room.y + Math.Max(0, (room.h - high) / 2));
    }

    void Measure()
    {
        int w,
            h;
        SDL_GetWindowSizeInPixels(Handle, &w, &h);
        (width, height) = (Math.Max(w, 1), Math.Max(h, 1));
        canvas.Fit(width, height);
        FindPace();
        isDamaged = true;
    }

    /// <summary>Brings what happens to the host until the next frame is due; earlier if anything happens.</summary>
    internal void Read(WindowInput input, long due, long dueIfAny)
    {
        SDL_Event e;
        while (true)
        {
            int left = (int)((due - Stopwatch.GetTimestamp()) * 1000 / Stopwatch.Frequency);
            if (left > 0 ? SDL_WaitEventTimeout(&e, left) : SDL_PollEvent(&e))
            {
                Take(e, input);
                due = dueIfAny;
            }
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
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
            case SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                FindPace();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
            case SDL_EventType.SDL_EVENT_DISPLAY_REMOVED:
                StayInSight();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                isDamaged = true;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when FillsScreen(e.key):
                if (!e.key.repeat)
                    IsFullScreen = !IsFullScreen;
                break;
            default:
                input.Read(e);
                break;
        }
    }

    static bool FillsScreen(in SDL_KeyboardEvent pressed) =>
        pressed.key == SDL_Keycode.SDLK_F11 || (pressed.key == SDL_Keycode.SDLK_RETURN && (pressed.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

    public WindowInput InputFor(Host host) => new(host, this);

    /// <summary>Shows a page in the system's browser.</summary>
    internal static bool Open(Uri page) => SDL_OpenURL(page.AbsoluteUri);

    /// <summary>The small picture that the system shows for the program.</summary>
    public void SetIcon(Pixels icon)
    {
        this.icon = icon;
        fixed (byte* bytes = icon.Bytes)
        {
            var surface = SDL_CreateSurfaceFrom(
                icon.Width,
                icon.Height,
                SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
                (nint)bytes,
                icon.Width * 4
            );
            SDL_SetWindowIcon(Handle, surface);
            SDL_DestroySurface(surface);
        }
    }

    public override SKCanvas Begin() => canvas.Begin();

    public override void End() => canvas.End(Part);

    public override void Show()
    {
        canvas.Show(Part);
        isDamaged = false;
    }

    public override byte[] ToPng()
    {
        // A card forgets a picture as soon as it is shown.
        BeforePicture?.Invoke();
        return canvas.ToPng();
    }

    public override void Dispose()
    {
        if (XErrors.HasLost(this))
            return;
        canvas.Dispose();
        SDL_DestroyWindow(Handle);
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
    public abstract void End(SKRectI? part);
    public abstract void Show(SKRectI? part);
    public abstract byte[] ToPng();
    public abstract void Dispose();
}
