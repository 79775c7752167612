namespace Varoland;

/// <summary>Anybody who walks; the figure is put into "Content" when it is known who it is.</summary>
static class ActorTemplate
{
    const float BODY_RADIUS = 0.15f;
    const float HEIGHT = 1.25f;

    /// <summary>Whoever walks is tapped also a little beside, but never in place of a thing that stands there.</summary>
    const float REACH = 0.2f;

    [Template("Prefabs/Actor")]
    static SceneObject Build() =>
        new SceneObject("Actor")
            .Add(IndicatorTemplate.Build(), new SceneObject("Content").With(new DepthGroup(), new Presence()), Shadow())
            .With(
                new BoxCollider { Center = new(0, HEIGHT / 2, 0), Size = new(0.5f, HEIGHT, 0.5f) },
                new BoxCollider
                {
                    Center = new(0, HEIGHT / 2, 0),
                    Size = new(0.5f + 2 * REACH, HEIGHT + REACH, 0.5f + 2 * REACH),
                    PointerOrder = GroundGrid.POINTER_ORDER + 1,
                },
                new Body { Radius = BODY_RADIUS },
                new NavAgent(),
                new Navigator()
            );

    static SceneObject Shadow() =>
        new SceneObject("Shadow").With(
            new SpriteRenderer
            {
                Order = ElementPart.SHADOW_ORDER,
                FacesCamera = true,
                Picture = Host.Current.Pictures?.Find("Textures/Actors/shadow"),
            }
        );
}
