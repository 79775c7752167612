namespace Varoland;

/// <summary>Starts the game behind the splash picture.</summary>
public sealed class AssetDownloader : Component
{
    public const float SPLASH_SCREEN_DURATION = 3;

    /// <summary>Draws ahead what comes after the splash picture.</summary>
    public Action? Prepare { get; init; }

    protected override void Started() => StartRoutine(ShowSplashScreen());

    IEnumerator<Wait> ShowSplashScreen()
    {
        const float ForItself = 1;
        yield return Wait.Seconds(ForItself);
        if (Host.Screen.IsLive && GameManager.GetInstance().IsIntroPending) Prepare?.Invoke();
        yield return Wait.Seconds(SPLASH_SCREEN_DURATION - ForItself);
        Scenes.ShowLoader();
        GameManager.GetInstance().StartGame();
    }
}
