namespace Varoland;

// The small games take the whole window; the market rests meanwhile.
public sealed partial class UIMarketAdapter
{
    UIComponent? game;

    /// <summary>Shows a game and starts it, or hides it. Does nothing when it is so already.</summary>
    internal void SetGameVisibility<T>(bool visible, Action<T> start) where T : UIComponent, new()
    {
        var shown = UI.GetInstance()?.Find<T>();
        if ((shown?.IsActive ?? false) == visible) return;
        GameManager.GetInstance().PassiveMode = visible;
        if (visible)
        {
            game = shown = Show<T>(CanvasTag.SCREEN)!;
            shown.Object.MoveToFront();
        }
        else shown!.IsActive = false;
        SetMainActive(typeof(T), !visible);
        if (visible) start(shown);
        OnVisibilityChanged(visible);
    }

    public void SetMatch3GameVisibility(bool visible, float duration, int[] args) =>
        SetGameVisibility<UIMatch3Game>(visible, g => g.StartGame(args, duration, false));
}
