using static Engine.Building;

namespace Varoland;

/// <summary>The ground of a market; it takes its size from the market's record.</summary>
static class GroundTemplate
{
    /// <summary>Between the surroundings' ground and the shadows of what stands on it.</summary>
    const int ORDER = -5;

    [Template("Prefabs/Ground")]
    static SceneObject Build() =>
        new SceneObject("Ground") { Layer = Layers.GROUND }
            .Add(
                new SceneObject("Cells") { LocalAngles = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0) }.With(
                    new SpriteRenderer { Order = ORDER }
                )
            )
            .With(new GroundGrid(), new FloorZones { Order = ORDER - 1 });
}
