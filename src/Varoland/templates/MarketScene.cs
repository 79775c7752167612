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
            new SceneObject("CanvasWorld").With(new Canvas { InWorld = true }));
    }

    /// <summary>Lifts the overlay as soon as the market stands.</summary>
    sealed class Curtain : Component
    {
        protected override void EachFrame()
        {
            if (Get<Market>() is not { IsLoaded: true }) return;
            Scenes.HideLoader(0.1f);
            DestroyComponent();
        }
    }
}
