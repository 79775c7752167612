namespace Varoland;

public enum KeyEvent
{
    DOWN,
    UP,
}

/// <summary>Tells of keys that go down and come up, one of each a frame, and of the back key when it is released.</summary>
public sealed class KeyboardManager : Singleton<KeyboardManager>
{
    /// <summary>Escape, which a phone's back button reports as well.</summary>
    const Key BACK_KEY = Key.Escape;

    public delegate void OnKeyListener(Key key, KeyEvent e);
    public delegate void OnBackPressListener();

    readonly HashSet<Key> pressed = [];

    public Event<OnKeyListener> OnKeyEvent { get; } = new();
    public Event<OnBackPressListener> OnBackPressedEvent { get; } = new();

    protected override void EachFrame()
    {
        var held = Host.Keyboard.Held;
        var released = Host.Keyboard.Released;
        if (held.Count == 0 && released.Count == 0 && pressed.Count == 0)
            return;
        if (OnKeyEvent.HasListeners || OnBackPressedEvent.HasListeners)
        {
            if (held.Count > 0 && held.First() is var down && pressed.Add(down))
                OnKeyEvent.Tell(l => l(down, KeyEvent.DOWN));
            // A quick tap may come and go within one slow frame.
            if (released.Count > 0 && released.First() is var up && (pressed.Remove(up) || Host.Keyboard.WasPressed(up)))
            {
                OnKeyEvent.Tell(l => l(up, KeyEvent.UP));
                if (up == BACK_KEY)
                    OnBackPressedEvent.Tell(static l => l());
            }
        }
        if (held.Count == 0)
            pressed.Clear();
    }
}
