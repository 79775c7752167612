namespace Varoland;

/// <summary>The market: its root, the cameras and the interface.</summary>
static class MarketScene
{
    [Scene("Market")]
    static void Build()
    {
        new SceneObject("Market").Add<Market>();
        CameraRig.Build();
        Kit.Screen();
    }
}
