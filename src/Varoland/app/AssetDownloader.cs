namespace Varoland;

/// <summary>Starts the game behind the splash picture.</summary>
public sealed class AssetDownloader : Component
{
    public const float SPLASH_SCREEN_DURATION = 3;

    /// <summary>The large picture. It takes a moment to draw, so the window opens without it.</summary>
    public required SceneObject Splash { get; init; }

    /// <summary>Draws ahead what comes after the splash picture.</summary>
    public required Action Prepare { get; init; }

    protected override void Created() => Splash.Active = false;

    protected override void Started()
    {
        StartRoutine(ShowPicture());
        StartRoutine(ShowSplashScreen());
    }

    IEnumerator<Wait> ShowPicture()
    {
        const float FadeSeconds = 0.35f;
        yield return Wait.Frame;
        yield return Wait.Frame;
        var group = Splash.GetOrAdd<CanvasGroup>();
        group.Alpha = 0.01f;
        Splash.Active = true;
        if (Host.Screen.IsLive)
        {
            yield return Wait.Frame;
            yield return Wait.Until(() => Host.Rasters.Pending == 0);
        }
        Splash.Tween(FadeSeconds, t => group.Alpha = 0.01f + 0.99f * t, "easeOutQuad");
    }

    IEnumerator<Wait> ShowSplashScreen()
    {
        const float ForItself = 1.4f;
        yield return Wait.Seconds(ForItself);
        if (Host.Screen.IsLive && GameManager.GetInstance().IsIntroPending) Prepare();
        yield return Wait.Seconds(SPLASH_SCREEN_DURATION - ForItself);
        Scenes.ShowLoader();
        GameManager.GetInstance().StartGame();
    }
}
