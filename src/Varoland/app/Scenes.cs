namespace Varoland;

public enum Scene
{
    LOADER,
    INTRO,
    HOME,
    MARKET,
    BARCODEGAME,
}

public static class SceneExtensions
{
    public static string GetName(this Scene scene) =>
        scene switch
        {
            Scene.LOADER => "AssetDownloader",
            Scene.INTRO => "Intro",
            Scene.HOME => "Home",
            Scene.MARKET => "Market",
            Scene.BARCODEGAME => "BarcodeGame",
            _ => scene.ToString(),
        };
}

/// <summary>The one way from scene to scene: passive mode ends, the market is saved, the overlay covers the change.</summary>
public static class Scenes
{
    sealed class Places
    {
        public Scene Current;
        public Scene Previous;
    }

    static Places Held => Host.Current.State<Places>();

    /// <summary>The scene that is loaded or being loaded.</summary>
    public static Scene Current
    {
        get => Held.Current;
        internal set => Held.Current = value;
    }

    public static Scene Previous
    {
        get => Held.Previous;
        private set => Held.Previous = value;
    }

    /// <summary>The overlay hides itself after the change, or stays until the scene hides it.</summary>
    public static void Load(Scene scene, bool autoHide, bool noSave)
    {
        var game = TheGame;
        game.Market?.Observer.Quests.ShowDueRewards();
        TheDialogs.Cancel();
        game.EndPassiveMode();
        // Special events live on the floor that is left now.
        SpecialEventManager.GetInstance().CancelEvent();
        Previous = Current;
        // The market reads from its files what was achieved, also in the scanner.
        if (Current is Scene.MARKET or Scene.BARCODEGAME && !noSave)
            game.Save(isSaved =>
            {
                if (isSaved && game.Market is { } market)
                    ThePeople.Leave(market);
                Change();
            });
        else
            Change();

        void Change()
        {
            Current = scene;
            SceneLoader.GetInstance().Load(scene.GetName(), autoHide, 0);
        }
    }

    public static void ShowLoader() => SceneLoader.GetInstance().Show();

    public static void HideLoader(float delay) => SceneLoader.GetInstance().HideDelayed(delay);
}
