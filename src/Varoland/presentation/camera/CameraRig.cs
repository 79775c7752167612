namespace Varoland;

/// <summary>The market's cameras. The controller finds them by their tags and the target by its place among the children.</summary>
static class CameraRig
{
    public static SceneObject Build()
    {
        var rig = new SceneObject("Camera").Add(
            new SceneObject("CameraGroup").Add(
                new SceneObject("MainCamera") { Tag = "MainCamera" }.With(new Camera(), new WorldRaycaster(), new Veil()),
                new SceneObject("UICamera") { Tag = "UICamera" }.With(new Camera())
            ),
            new SceneObject("CameraTarget"),
            new SceneObject("Beyond") { LocalPosition = new(0, -0.5f, 0) }.With(
                new BoxCollider { Size = new(1000, 0.01f, 1000), PointerOrder = int.MinValue },
                new Beyond()
            )
        );
        return rig.With(new CameraController(), new SignKeeper());
    }

    /// <summary>The view can be dragged and zoomed also where nothing stands.</summary>
    sealed class Beyond : InputEventBehaviour
    {
        protected override void Started() => AddInputEventHandler(Above<CameraController>()!);
    }
}
