namespace Varoland;

/// <summary>Brings a panel in from an edge of the window, and back.</summary>
static class UISlide
{
    /// <param name="side">-1 for the left edge, 1 for the right one.</param>
    public static void Move(SceneObject panel, bool shows, int side, float seconds, Action ended)
    {
        panel.StopTweens();
        var rect = panel.Rect!;
        float outside = rect.Width * 1.1f * side,
            from = shows ? outside : rect.AnchoredPosition.X,
            to = shows ? 0 : outside;
        panel.Tween(
            seconds,
            t =>
            {
                rect.AnchoredPosition = new(from + (to - from) * t, rect.AnchoredPosition.Y);
                if (t == 1 && !shows)
                    ended();
                // No overshoot: it would open a gap between panel and edge.
            },
            shows ? "easeOutQuart" : "easeInQuad"
        );
    }
}
