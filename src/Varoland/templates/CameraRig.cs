namespace Varoland;

/// <summary>The market's cameras. The controller finds them by their tags and the target by its place among the children.</summary>
static class CameraRig
{
    public static SceneObject Build()
    {
        var rig = new SceneObject("Camera");
        rig.Add(
            new SceneObject("CameraGroup").Add(
                Tagged("MainCamera", new Camera(), new WorldRaycaster()),
                Tagged("UICamera", new Camera())),
            new SceneObject("CameraTarget"));
        rig.Add<CameraController>();
        return rig;
    }

    static SceneObject Tagged(string tag, params ReadOnlySpan<Component> parts)
    {
        var made = new SceneObject(tag) { Tag = tag };
        foreach (var part in parts) made.Add(part);
        return made;
    }
}
