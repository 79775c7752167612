namespace Varoland;

/// <summary>The market: its root, the cameras and the interface.</summary>
static class MarketScene
{
    [Scene("Market")]
    static void Build()
    {
        new SceneObject("Market").With(new Market(), new Curtain());
        CameraRig.Build();
        Kit.Screen();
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
