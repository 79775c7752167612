using static Engine.Building;

namespace Varoland;

/// <summary>Anything that stands on the floor, around its cell's near corner. Parts after the first are copies of that one.</summary>
static class ElementTemplate
{
    const float SIGN_HEIGHT = 0.25f;
    const float BOUNCE_SECONDS = 0.45f;

    [Template("Prefabs/Element")]
    static SceneObject Build() =>
        new SceneObject("Element")
            .Add(SceneObject.Of(Part), Signs())
            .With(new Animator { Clips = [new("Bounce", BOUNCE_SECONDS, Bounce), new("FillUp", BOUNCE_SECONDS, Bounce)] });

    /// <summary>A spot on the floor, white until somebody gives it a meaning.</summary>
    [Template("Prefabs/InfoPointer")]
    static SceneObject Pointer() =>
        new SceneObject("InfoPointer")
        {
            LocalAngles = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0),
            LocalScale = new(0.25f),
        }.With(new DepthGroup { Order = 1 }, new SpriteRenderer { Picture = Host.Current.Pictures?.Find("Textures/Effects/ball") });

    // Squashed, stretched, and back to rest with a last small swing.
    static void Bounce(Posing parts, float time)
    {
        float t = time / BOUNCE_SECONDS,
            swing = 0.14f * MathF.Exp(-3.5f * t) * MathF.Sin(t * MathF.Tau * 1.6f);
        parts["Sprites"].Scale = new(1 + swing * 0.6f, 1 - swing);
    }

    static SceneObject Part()
    {
        var toCamera = new Vector3(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0);
        return new SceneObject("Part")
            .Add(
                // It lies below whatever stands on the floor, also when its element is lifted.
                new SceneObject("Shadow") { LocalAngles = toCamera }.With(new SpriteRenderer { Order = ElementPart.SHADOW_ORDER }),
                new SceneObject("Sprites") { LocalAngles = toCamera }
                    .Add(new SceneObject("Sprite").With(new SpriteRenderer()))
                    .With(new DepthGroup()),
                new SceneObject("Body").With(new BoxCollider(), new NavObstacle { Center = new(0.5f) })
            )
            .With(new ElementPart());
    }

    // The signs hang above the middle of whatever it is; a label for developers lies beside it.
    static SceneObject Signs() =>
        new SceneObject("Signs").Add(
            new SceneObject("Info") { Active = false }
                .Add(
                    Rect(
                        "Text",
                        3,
                        0.3f,
                        new Text
                        {
                            FontSize = 0.2f,
                            Outline = 0.12f,
                            OutlineColor = Kit.Ink,
                        }
                    )
                )
                .With(new Canvas { InWorld = true }),
            SceneObject.Of(() => IndicatorTemplate.Build(SIGN_HEIGHT))
        );
}
