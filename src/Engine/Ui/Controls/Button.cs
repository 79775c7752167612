namespace Engine;

public sealed class Button : Control, IPointerClick, ISubmit
{
    public event Action? Clicked;

    /// <summary>Drops every listener, those of the template included.</summary>
    public void ClearListeners() => Clicked = null;

    /// <summary>Does what a press does.</summary>
    public void Click()
    {
        if (IsUsable)
            Clicked?.Invoke();
    }

    public void OnPointerClick(PointerEvent e) => Click();

    public void OnSubmit() => Click();
}
