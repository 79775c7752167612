/*
 * Builds a small plate in the lower left corner with the current rate above the average, and fills
 * the three fields that EachFrame writes to.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIFPS
{
    [Template("Prefabs/UI/UIFPS")]
    static SceneObject Looks()
    {
        // The image's alpha of 0.6 lasts: EachFrame changes the colour but carries the alpha over.
        var fps = new UIFPS
        {
            text = Label("", 18.5f, Ink),
            average = Label("", 11.5f, Ink),
            image = new()
            {
                Style = new() { Radius = 8, Fill = Color.White },
                Color = Color.White.WithAlpha(0.6f),
            },
        };
        return Filling("UIFPS", fps)
            .Add(
                Filling("Content", new CanvasGroup { BlocksPointer = false })
                    .Add(
                        Rect("Ground", 90, 44, fps.image)
                            .Pin(0, 0, 8, 8)
                            .Add(Filling("Now", fps.text).Fill(0, 0, 0, 16), Filling("Average", fps.average).Fill(0, 26, 0, 0))
                    )
            );
    }
}
