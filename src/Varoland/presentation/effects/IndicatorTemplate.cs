using static Engine.Building;

namespace Varoland;

/// <summary>The sign that floats over a thing or a person: three pictures on top of each other, before everything else of the floor.</summary>
static class IndicatorTemplate
{
    public const int FOREMOST = 100;

    /// <summary>Its middle hangs so many units above the ground.</summary>
    [Template("Prefabs/Indicator")]
    public static SceneObject Build() => Build(1.6f);

    public static SceneObject Build(float height)
    {
        var bubble = new SceneObject("Bubble");
        for (int i = 1; i <= 3; i++)
            bubble.Add(new SceneObject("Icon" + i).With(new SpriteRenderer { Order = i }));
        var indicator = new SceneObject("Indicator")
        {
            LocalPosition = new(0, height, 0),
            LocalAngles = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0),
        };
        return indicator
            .Add(bubble)
            .With(
                new DepthGroup { Order = FOREMOST },
                new SpriteIndicator(),
                new BoxCollider { Size = new(0.85f, 0.95f, 0.1f), PointerOrder = FOREMOST }
            );
    }
}
