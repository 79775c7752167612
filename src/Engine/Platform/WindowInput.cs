using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Hands over what the player does in a window, and does what the controls want of it: text input, shapes of the mouse, clipboard.
/// </summary>
public sealed unsafe class WindowInput : IClipboard, IDisposable
{
    readonly Host host;
    readonly Window window;
    readonly nint[] cursors = new nint[Enum.GetValues<PointerShape>().Length];
    PointerShape shape;
    SceneObject? writtenIn;

    internal WindowInput(Host host, Window window)
    {
        this.host = host;
        this.window = window;
        host.Clipboard = this;
        // Fingers come as fingers only, and a pen as a mouse only.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
    }

    /// <summary>Takes an event of SDL; other ones than input, focus and closing are left to others.</summary>
    public void Read(in SDL_Event e)
    {
        if (Translate(e) is { } told)
            host.Receive(told);
    }

    WindowEvent? Translate(in SDL_Event e) =>
        e.Type switch
        {
            SDL_EventType.SDL_EVENT_MOUSE_MOTION => new WindowEvent.TouchMoved(0, Pixel(e.motion.x, e.motion.y)),
            SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when IsLeft(e) => new WindowEvent.TouchDown(0, Pixel(e.button.x, e.button.y)),
            SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when IsLeft(e) => new WindowEvent.TouchUp(0, Pixel(e.button.x, e.button.y)),
            SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE => new WindowEvent.MouseLeft(),
            SDL_EventType.SDL_EVENT_MOUSE_WHEEL => new WindowEvent.WheelTurned(new(e.wheel.x, e.wheel.y)),
            SDL_EventType.SDL_EVENT_PINCH_UPDATE => new WindowEvent.TrackpadPinched(e.pinch.scale),
            SDL_EventType.SDL_EVENT_FINGER_DOWN => new WindowEvent.TouchDown(Finger(e), FingerPixel(e)),
            SDL_EventType.SDL_EVENT_FINGER_MOTION => new WindowEvent.TouchMoved(Finger(e), FingerPixel(e)),
            SDL_EventType.SDL_EVENT_FINGER_UP => new WindowEvent.TouchUp(Finger(e), FingerPixel(e)),
            SDL_EventType.SDL_EVENT_FINGER_CANCELED => new WindowEvent.TouchLost(Finger(e)),
            SDL_EventType.SDL_EVENT_KEY_DOWN when KeyOf(e.key.key) is not Key.None and var key => new WindowEvent.KeyDown(
                key,
                e.key.repeat
            ),
            SDL_EventType.SDL_EVENT_KEY_UP when KeyOf(e.key.key) is not Key.None and var key => new WindowEvent.KeyUp(key),
            SDL_EventType.SDL_EVENT_TEXT_INPUT => new WindowEvent.TextTyped(e.text.GetText() ?? ""),
            SDL_EventType.SDL_EVENT_TEXT_EDITING => new WindowEvent.TextComposed(e.edit.GetText() ?? ""),
            SDL_EventType.SDL_EVENT_DROP_FILE when e.drop.GetData() is { } path => new WindowEvent.FileDropped(path),
            SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED => new WindowEvent.FocusChanged(true),
            SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST => new WindowEvent.FocusChanged(false),
            SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED => new WindowEvent.MinimizedChanged(true),
            SDL_EventType.SDL_EVENT_WINDOW_RESTORED => new WindowEvent.MinimizedChanged(false),
            SDL_EventType.SDL_EVENT_QUIT => new WindowEvent.CloseAsked(),
            _ => null,
        };

    static bool IsLeft(in SDL_Event e) => e.button.button == 1;

    /// <summary>0 is the mouse.</summary>
    static long Finger(in SDL_Event e) => (long)(ulong)e.tfinger.fingerID + 1;

    Vector2 FingerPixel(in SDL_Event e) => new(e.tfinger.x * host.Screen.Width, (1 - e.tfinger.y) * host.Screen.Height);

    /// <summary>The middle of the pixel, so that the window's first and last rows can be hit.</summary>
    Vector2 Pixel(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(window.Handle);
        return new((x + 0.5f) * density, host.Screen.Height - (y + 0.5f) * density);
    }

    /// <summary>From the window's pixels to the system's units.</summary>
    SDL_Rect BoxOf(Box pixels)
    {
        float density = SDL_GetWindowPixelDensity(window.Handle);
        return new()
        {
            x = (int)(pixels.X / density),
            y = (int)((host.Screen.Height - pixels.Top) / density),
            w = (int)(pixels.Width / density),
            h = (int)(pixels.Height / density),
        };
    }

    static Key KeyOf(SDL_Keycode code) =>
        code switch
        {
            < (SDL_Keycode)128 => (Key)code,
            >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(code - SDL_Keycode.SDLK_F1),
            SDL_Keycode.SDLK_KP_0 => Key.Pad0,
            >= SDL_Keycode.SDLK_KP_1 and <= SDL_Keycode.SDLK_KP_9 => Key.Pad1 + (int)(code - SDL_Keycode.SDLK_KP_1),
            SDL_Keycode.SDLK_KP_PERIOD => Key.PadPeriod,
            SDL_Keycode.SDLK_KP_DIVIDE => Key.PadDivide,
            SDL_Keycode.SDLK_KP_MULTIPLY => Key.PadMultiply,
            SDL_Keycode.SDLK_KP_MINUS => Key.PadMinus,
            SDL_Keycode.SDLK_KP_PLUS => Key.PadPlus,
            SDL_Keycode.SDLK_KP_ENTER => Key.PadEnter,
            SDL_Keycode.SDLK_KP_EQUALS => Key.PadEquals,
            SDL_Keycode.SDLK_UP => Key.Up,
            SDL_Keycode.SDLK_DOWN => Key.Down,
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_INSERT => Key.Insert,
            SDL_Keycode.SDLK_HOME => Key.Home,
            SDL_Keycode.SDLK_END => Key.End,
            SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
            SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
            SDL_Keycode.SDLK_LSHIFT => Key.LeftShift,
            SDL_Keycode.SDLK_RSHIFT => Key.RightShift,
            SDL_Keycode.SDLK_LCTRL => Key.LeftControl,
            SDL_Keycode.SDLK_RCTRL => Key.RightControl,
            SDL_Keycode.SDLK_LALT => Key.LeftAlt,
            SDL_Keycode.SDLK_RALT => Key.RightAlt,
            SDL_Keycode.SDLK_LGUI => Key.LeftCommand,
            SDL_Keycode.SDLK_RGUI => Key.RightCommand,
            SDL_Keycode.SDLK_PAUSE => Key.Pause,
            SDL_Keycode.SDLK_PRINTSCREEN => Key.PrintScreen,
            SDL_Keycode.SDLK_APPLICATION or SDL_Keycode.SDLK_MENU => Key.Menu,
            _ => Key.None,
        };

    /// <summary>After each frame: asks for letters only while somebody types, and gives the mouse its shape.</summary>
    public void Follow()
    {
        var field = host.Keyboard.IsTyping ? host.Pointer.Selected : null;
        // The window may be another one since the cores draw it.
        if (field != writtenIn || field != null && !SDL_TextInputActive(window.Handle))
        {
            // A word that was being composed for one field doesn't go on in the next.
            if (writtenIn != null)
                SDL_StopTextInput(window.Handle);
            writtenIn = field;
            if (field is { Rect: { } rect })
            {
                // Beside it, input methods offer their words.
                var area = BoxOf(rect.World);
                SDL_SetTextInputArea(window.Handle, &area, 0);
            }
            if (field != null)
                SDL_StartTextInput(window.Handle);
        }
        if (host.Pointer.Shape == shape)
            return;
        shape = host.Pointer.Shape;
        ref nint cursor = ref cursors[(int)shape];
        if (cursor == 0)
            cursor = (nint)SDL_CreateSystemCursor(
                shape switch
                {
                    PointerShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
                    PointerShape.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
                    _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
                }
            );
        SDL_SetCursor((SDL_Cursor*)cursor);
    }

    string IClipboard.Text
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public void Dispose()
    {
        foreach (nint cursor in cursors)
            if (cursor != 0)
                SDL_DestroyCursor((SDL_Cursor*)cursor);
    }
}
