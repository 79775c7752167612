namespace Varoland;

/// <summary>The market: its root, the cameras and the interface.</summary>
static class MarketScene
{
    [Scene("Market")]
    static void Build()
    {
        new SceneObject("Market").With(new Market(), new Curtain());
        CameraRig.Build();
        Kit.Interface();
        if (GameManager.SERVICE_ENDS)
            new SceneObject("CanvasFarewell").With(new Canvas { Order = 900 }).Add(Host.Current.Templates.Build("Prefabs/UI/Farewell")!);
    }

    /// <summary>Lifts the overlay when the market stands and its pictures are drawn.</summary>
    sealed class Curtain : Component
    {
        const float LONGEST_WAIT = 10;
        const int CALM_FRAMES = 3;

        float waited;
        int calm;

        protected override void Started() => SceneLoader.GetInstance().Hold();

        protected override void EachFrame()
        {
            if (Get<Market>() is not { IsLoaded: true })
                return;
            waited += Host.Clock.RealDelta;
            calm = Host.Rasters.Pending == 0 ? calm + 1 : 0;
            if (calm < CALM_FRAMES && waited < LONGEST_WAIT)
                return;
            Scenes.HideLoader(0);
            DestroyComponent();
        }
    }
}
