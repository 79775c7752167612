using System.Numerics;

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

/// <summary>What is drawn inside an object's rectangle.</summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Whether the pointer meets it.</summary>
    public bool IsPointerTarget { get; set; } = true;
}

public enum ImageKind { Simple, Sliced, Filled }

public enum FillMethod { Horizontal, Vertical, Radial }

public class Image : Graphic
{
    public Picture? Picture { get; set; }
    public ImageKind Kind { get; set; }

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    public bool KeepAspect { get; set; }

    public FillMethod FillMethod { get; set; }
    public bool FillClockwise { get; set; } = true;
    public float FillAmount { get; set; } = 1;

    /// <summary>From 0, in colour, to 1, without any.</summary>
    public float Grey { get; set; }
}

[Flags]
public enum TextAlign { Left = 0, Center = 1, Right = 2, Top = 0, Middle = 4, Bottom = 8 }

public class Text : Graphic
{
    public string Value { get; set; } = "";

    /// <summary>Name of a font that the game registered.</summary>
    public string Font { get; set; } = "";

    public float FontSize { get; set; } = 20;

    /// <summary>Shrinks the text to fit, down to <see cref="MinSize"/>; <see cref="FontSize"/> is then the largest size.</summary>
    public bool AutoSize { get; set; }

    public float MinSize { get; set; } = 10;
    public TextAlign Align { get; set; } = TextAlign.Center | TextAlign.Middle;
    public bool Wrap { get; set; } = true;
    public float LineSpacing { get; set; } = 1;
    public Color OutlineColor { get; set; }

    /// <summary>Width of the edge around the letters, as a part of the font size.</summary>
    public float Outline { get; set; }

    /// <summary>Reads the inline marks of string tables; off for texts that others wrote.</summary>
    public bool Markup { get; set; }
}

/// <summary>Colours that a button's picture is multiplied with.</summary>
public record struct StateColors(Color Normal, Color Highlighted, Color Pressed, Color Selected, Color Disabled, float Multiplier, float FadeSeconds)
{
    public static readonly StateColors Default = new(Color.White, Color.White, Color.Parse("C8C8C8"), Color.White, Color.Parse("C8C8C880"), 1, 0.1f);
}

/// <summary>A thing that can be pressed, chosen or typed into.</summary>
public abstract class Control : Component
{
    public bool Interactable { get; set; } = true;
    public StateColors Colors { get; set; } = StateColors.Default;

    /// <summary>The graphic that wears the state's colour; by default the first one on the object.</summary>
    public Graphic? Target { get; set; }
}

public sealed class Button : Control
{
    public event Action? Clicked;

    /// <summary>Drops every listener, those of the template included.</summary>
    public void ClearListeners() => Clicked = null;

    /// <summary>Does what a press does.</summary>
    public void Click()
    {
        if (Interactable && IsActiveAndEnabled) Clicked?.Invoke();
    }
}
