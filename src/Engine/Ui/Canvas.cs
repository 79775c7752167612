namespace Engine;

/// <summary>
/// Root of an interface. On the screen canvas world positions are window pixels and its scale is window height over
/// <see cref="ReferenceHeight"/>; a canvas inside the floor lies in the world.
/// </summary>
public sealed class Canvas : Component
{
    public float ReferenceHeight { get; set; } = 768;

    /// <summary>The camera that sees this canvas in the world; nothing for the screen's own.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Canvases of a higher order lie on top.</summary>
    public int Order { get; set; }

    /// <summary>Window pixels for one canvas unit.</summary>
    public float ScaleFactor => Camera != null ? 1 : Host.Screen.Height / ReferenceHeight;

    /// <summary>The window's size changed.</summary>
    public event Action? Resized;

    internal void TellResized() => Resized?.Invoke();
}

/// <summary>Fades everything below it and decides whether it catches the pointer.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;
    public bool Interactable { get; set; } = true;
    public bool BlocksPointer { get; set; } = true;
}
