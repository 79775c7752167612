namespace Varoland;

/// <summary>The market: its root, the cameras and the interface.</summary>
static class MarketScene
{
    [Scene("Market")]
    static void Build()
    {
        new SceneObject("Market").With(new Market(), new Curtain());
        CameraRig.Build();
        // Over everything when it is switched on: it takes every press.
        var cover = Building.Filling("UILock", new Shape { Style = new() { Fill = Color.Clear } });
        cover.Active = false;
        new SceneObject("UI").Add(Kit.Screen(cover),
            new SceneObject("CanvasWorld").With(new Canvas { InWorld = true })).With(new UI());
    }

    /// <summary>Lifts the overlay when the market stands and its pictures are drawn.</summary>
    sealed class Curtain : Component
    {
        const float LongestWait = 5;
        const int CalmFrames = 12;

        float waited;
        int calm;

        protected override void Started() => SceneLoader.GetInstance().Hold();

        protected override void EachFrame()
        {
            if (Get<Market>() is not { IsLoaded: true }) return;
            waited += Host.Clock.RealDelta;
            calm = Host.Rasters.Pending == 0 ? calm + 1 : 0;
            if (calm < CalmFrames && waited < LongestWait) return;
            Scenes.HideLoader(0);
            DestroyComponent();
        }
    }
}
