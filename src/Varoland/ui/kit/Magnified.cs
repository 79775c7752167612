namespace Varoland;

/// <summary>
/// Fills the window, and shows what is on it as large as there is room for: in an upright window, canvas units are small.
/// </summary>
sealed class Magnified : Component
{
    const float EDGE = 24;

    /// <summary>Windows that are no higher than this, in canvas units, show everything large enough.</summary>
    const float ORDINARY_HEIGHT = 900;

    /// <summary>From a companion's place to above the head.</summary>
    const float HEAD = 270;

    Vector2? panelPlace;
    Vector2 companionPlace;

    public float Most { get; init; } = 1.5f;

    /// <summary>What must fit. Without any, what hangs on the window's edges.</summary>
    public RectTransform? Panel { get; init; }

    /// <summary>Who stands beside the panel, or on top of it where the window is high enough.</summary>
    public RectTransform? Companion { get; init; }

    /// <summary>How far the companion's feet are below their place.</summary>
    public float Feet { get; init; }

    protected override void Activated() => Fit();

    protected override void EachFrame() => Fit();

    void Fit()
    {
        if (Object is not { Rect: { } rect, Parent.Rect.Size: var window })
            return;
        float scale = Math.Min(Most, window.Y / ORDINARY_HEIGHT);
        if (Panel is { } panel)
        {
            var needed = panel.Size;
            if (Companion != null)
                needed.Y += Arrange(panel, Companion, window.Y);
            scale = Math.Min(scale, Math.Min((window.X - 2 * EDGE) / needed.X, (window.Y - 2 * EDGE) / needed.Y));
        }
        scale = Math.Max(1, scale);
        Object.LocalScale = new(scale, scale, 1);
        rect.SizeDelta = window * (1 / scale - 1);
    }

    /// <summary>Returns how much higher both are than the panel.</summary>
    float Arrange(RectTransform panel, RectTransform companion, float height)
    {
        if (panelPlace == null)
            (panelPlace, companionPlace) = (panel.AnchoredPosition, companion.AnchoredPosition);
        float above = Feet + HEAD;
        bool isOnTop = panel.Height + above + 2 * EDGE <= height;
        panel.AnchoredPosition = isOnTop ? new(0, -above / 2) : panelPlace.Value;
        companion.AnchoredPosition = isOnTop ? new(0, (panel.Height - above) / 2 + Feet) : companionPlace;
        return isOnTop ? above : 0;
    }
}
