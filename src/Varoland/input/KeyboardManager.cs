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
    public const int BackKey = 27;

    public delegate void OnKeyListener(int key, KeyEvent e);
    public delegate void OnBackPressListener();

    readonly HashSet<int> pressed = [];

    public event OnKeyListener? OnKeyEvent;
    public event OnBackPressListener? OnBackPressedEvent;

    /// <summary>Takes the keys that are held and those that were released in this frame.</summary>
    internal void Update(IReadOnlyCollection<int> held, IReadOnlyCollection<int> released)
    {
        if (held.Count == 0 && pressed.Count == 0) return;
        if (OnKeyEvent != null || OnBackPressedEvent != null)
        {
            if (held.Count > 0 && held.Min() is var down && pressed.Add(down)) OnKeyEvent?.Invoke(down, KeyEvent.DOWN);
            if (released.Count > 0 && released.Min() is var up && pressed.Remove(up))
            {
                OnKeyEvent?.Invoke(up, KeyEvent.UP);
                if (up == BackKey) OnBackPressedEvent?.Invoke();
            }
        }
        if (held.Count == 0) pressed.Clear();
    }
}
