using System.Numerics;

namespace Engine;

/// <summary>
/// What the window tells of the player's hands and of itself; <see cref="Host.Receive"/> takes it. Positions are window pixels from
/// the lower left corner, y upwards.
/// </summary>
public abstract record WindowEvent
{
    /// <summary>
    /// The mouse moves as touch 0, whether its button is down or not. Fingers have other numbers and are not told as a mouse too.
    /// </summary>
    public sealed record TouchMoved(long Touch, Vector2 At) : WindowEvent;

    public sealed record TouchDown(long Touch, Vector2 At) : WindowEvent;

    public sealed record TouchUp(long Touch, Vector2 At) : WindowEvent;

    /// <summary>The system takes a touch back: it was a palm, or belongs to a gesture of its own. Nothing was pressed.</summary>
    public sealed record TouchLost(long Touch) : WindowEvent;

    /// <summary>The mouse is no longer over the window.</summary>
    public sealed record MouseLeft : WindowEvent;

    /// <summary>Notches of the wheel, or parts of them from a trackpad; y grows when it is turned away from the player.</summary>
    public sealed record WheelTurned(Vector2 Steps) : WindowEvent;

    /// <summary>Two fingers on a trackpad moved apart (above 1) or together.</summary>
    public sealed record TrackpadPinched(float Factor) : WindowEvent;

    public sealed record KeyDown(Key Key, bool IsRepeat = false) : WindowEvent;

    public sealed record KeyUp(Key Key) : WindowEvent;

    /// <summary>Letters as the system's keyboard layout and input method make them.</summary>
    public sealed record TextTyped(string Text) : WindowEvent;

    /// <summary>What an input method has of a word so far. It ends with none, and if the word was wanted, it is typed then.</summary>
    public sealed record TextComposed(string Text) : WindowEvent;

    /// <summary>The player let go of a file over the window.</summary>
    public sealed record FileDropped(string Path) : WindowEvent;

    public sealed record FocusChanged(bool HasFocus) : WindowEvent;

    public sealed record MinimizedChanged(bool IsMinimized) : WindowEvent;

    public sealed record CloseAsked : WindowEvent;
}
