/*
 * Sets up the scanning scene: a ground, the picture of the market and a half transparent layer
 * that darkens it, then the object with the controller.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIScanController
{
    [Scene("BarcodeGame")]
    static void Build()
    {
        // Can be null. The image then turns clear, so that the ground shows instead of a white
        // area.
        var market = SceneLoader.GetInstance().MarktScreenShot;
        Interface(
            Ground("Ground", Color.Parse("8BD3EE"), Teal),
            Rect(
                "Market",
                0,
                0,
                new Image
                {
                    Picture = market,
                    IsPointerTarget = false,
                    Color = market == null ? Color.Clear : Color.White,
                },
                new Backdrop { IsStill = true }
            ),
            Filling(
                "Dusk",
                new Shape
                {
                    Style = new() { Fill = Night.WithAlpha(0.5f) },
                    IsPointerTarget = false,
                }
            )
        );
        new SceneObject("Scanner").Add<UIScanController>();
    }
}
