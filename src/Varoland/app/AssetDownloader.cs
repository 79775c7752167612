namespace Varoland;

/// <summary>Starts the game behind the splash picture.</summary>
public sealed class AssetDownloader : Component
{
    public const float SPLASH_SCREEN_DURATION = 3;

    protected override void Started() => StartRoutine(ShowSplashScreen());

    static IEnumerator<Wait> ShowSplashScreen()
    {
        yield return Wait.Seconds(SPLASH_SCREEN_DURATION);
        Scenes.ShowLoader();
        GameManager.GetInstance().StartGame();
    }
}
