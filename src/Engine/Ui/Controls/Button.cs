namespace Engine;

public sealed class Button : Control, IPointerClick, ISubmit
{
    double clickedAt = double.NegativeInfinity;

    public event Action? Clicked;

    /// <summary>So long after a click it takes no other: a double click on something with a price buys one.</summary>
    public double PauseSeconds { get; set; }

    /// <summary>Drops every listener, those of the template included.</summary>
    public void ClearListeners() => Clicked = null;

    /// <summary>Does what a press does.</summary>
    public void Click()
    {
        if (IsUsable)
            Clicked?.Invoke();
    }

    public void OnPointerClick(PointerEvent e)
    {
        double now = Host.Clock.RealNow;
        if (now - clickedAt < PauseSeconds)
            return;
        clickedAt = now;
        Click();
    }

    public void OnSubmit() => Click();
}
