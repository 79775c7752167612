using System.Numerics;

namespace Engine;

/// <summary>Which keys are held, and who gets what is typed.</summary>
public sealed class Keyboard(Host host)
{
    readonly SortedSet<Key> held = [];
    readonly SortedSet<Key> pressed = [];
    readonly SortedSet<Key> released = [];
    readonly SortedSet<Key> early = [];

    /// <summary>Keys that are down in this frame, in ascending order. Even the shortest tap is held for one frame.</summary>
    public IReadOnlyCollection<Key> Held => held;

    /// <summary>Keys that came up in this frame, in ascending order.</summary>
    public IReadOnlyCollection<Key> Released => released;

    public bool IsHeld(Key key) => held.Contains(key);

    public bool WasPressed(Key key) => pressed.Contains(key);

    public bool Shift => IsHeld(Key.LeftShift) || IsHeld(Key.RightShift);

    /// <summary>
    /// The key that makes commands of letters: Control, on a Mac Command. Together with the right Alt key it writes letters such as ż.
    /// </summary>
    public bool Command =>
        OperatingSystem.IsMacOS()
            ? IsHeld(Key.LeftCommand) || IsHeld(Key.RightCommand)
            : (IsHeld(Key.LeftControl) || IsHeld(Key.RightControl)) && !IsHeld(Key.RightAlt);

    /// <summary>Somebody takes letters: the window asks the system for text only then.</summary>
    public bool IsTyping => Events.Nearest<ITyping>(host.Pointer.Selected) == host.Pointer.Selected && host.Pointer.Selected != null;

    /// <summary>Keys belong to the input method until its word is finished.</summary>
    bool IsComposing => host.Pointer.Selected?.Components.Any(static c => c is ITyping { IsComposing: true }) == true;

    /// <summary>Keeps this press from everybody who asks later: Escape that closed a list shall not close the dialog too.</summary>
    public void Use(Key key)
    {
        held.Remove(key);
        pressed.Remove(key);
        early.Remove(key);
    }

    internal void BeginFrame()
    {
        pressed.Clear();
        released.Clear();
        foreach (var key in early)
            Lift(key);
        early.Clear();
    }

    internal void Take(WindowEvent what)
    {
        switch (what)
        {
            case WindowEvent.KeyDown when IsComposing:
                break;
            case WindowEvent.KeyDown down:
                if (!down.IsRepeat && held.Add(down.Key))
                    pressed.Add(down.Key);
                early.Remove(down.Key);
                Tell(down.Key, down.IsRepeat);
                break;
            case WindowEvent.KeyUp up:
                if (pressed.Contains(up.Key))
                    early.Add(up.Key);
                else
                    Lift(up.Key);
                break;
            case WindowEvent.TextTyped typed:
                if (IsTyping)
                    Events.Send<ITyping, string>(host.Pointer.Selected, typed.Text, static (h, text) => h.OnText(text));
                break;
            case WindowEvent.TextComposed composed:
                Compose(composed.Text);
                break;
            case WindowEvent.FocusChanged { HasFocus: false }:
                // The window won't hear how the word ends, nor of the keys' release.
                Compose("");
                foreach (var key in held.ToArray())
                    Lift(key);
                break;
        }
    }

    void Compose(string word)
    {
        if (IsTyping)
            Events.Send<ITyping, string>(host.Pointer.Selected, word, static (h, word) => h.OnComposed(word));
    }

    void Lift(Key key)
    {
        if (held.Remove(key))
            released.Add(key);
    }

    void Tell(Key key, bool isRepeat)
    {
        var selected = host.Pointer.Selected;
        if (key == Key.Tab)
        {
            Control.SelectNext(host, backwards: Shift);
            return;
        }
        if (selected == null)
            return;
        if (IsTyping)
        {
            Events.Send<ITyping, Key>(selected, key, static (h, key) => h.OnKey(key));
            return;
        }
        Vector2? way = key switch
        {
            Key.Up => Vector2.UnitY,
            Key.Down => -Vector2.UnitY,
            Key.Right => Vector2.UnitX,
            Key.Left => -Vector2.UnitX,
            _ => null,
        };
        if (way is { } direction)
            Events.Send<IMove, Vector2>(selected, direction, static (h, way) => h.OnMove(way));
        else if (isRepeat)
            return;
        else if (key is Key.Return or Key.PadEnter or Key.Space)
            Events.Send<ISubmit>(selected, static h => h.OnSubmit());
        else if (key == Key.Escape)
            Events.Send<ICancel>(selected, static h => h.OnCancel());
    }

    internal void EndFrame() => Events.Send<IUpdateSelected>(host.Pointer.Selected, static h => h.OnUpdateSelected());
}
