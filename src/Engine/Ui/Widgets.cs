namespace Engine;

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
