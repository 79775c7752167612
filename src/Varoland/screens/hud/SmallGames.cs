namespace Varoland;

/// <summary>The small games: one at a time has the whole window, while the market rests.</summary>
sealed class SmallGames(UIMarketAdapter screens)
{
    UIComponent? shown;

    public bool IsPlaying => shown.Alive() is { IsActive: true };

    /// <summary>The window closes: a running game ends as its own button would end it.</summary>
    public void Quit()
    {
        if (IsPlaying)
            (shown as IGame)?.Quit();
    }

    /// <summary>Shows a game and starts it, or hides it. Does nothing when it is so already.</summary>
    public void Set<T>(bool visible, Action<T> start)
        where T : UIComponent, new()
    {
        var game = TheUI?.Find<T>();
        if ((game?.IsActive ?? false) == visible)
            return;
        if (visible)
        {
            shown = game = TheUI!.Show<T>(CanvasTag.SCREEN)!;
            game.Object.MoveToFront();
        }
        else
            game!.IsActive = false;
        TheGame.HoldPassiveMode(game, visible);
        if (visible)
            start(game);
        screens.OnToggled(game, visible, () => game.Press(UIComponent.BUTTON_CANCEL));
    }
}
