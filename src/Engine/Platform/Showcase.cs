namespace Engine;

/// <summary>Shows one template alone: on a canvas if it has a rectangle, else on an empty floor.</summary>
static class Showcase
{
    const string NAME = "Showcase";

    public static void Open(Host host, string template)
    {
        if (!host.Templates.Has(template))
            throw new SwitchException($"There is no template {template}");
        host.Templates.AddScene(NAME, () => Build(host, template));
        host.LoadScene(NAME);
    }

    static void Build(Host host, string template)
    {
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        var shown = host.Templates.Build(template);
        if (shown == null)
            return;
        if (shown.Rect != null && shown.Get<Canvas>() == null)
            shown.SetParent(canvas, keepWorldPlace: false);
        if (host.Find<Camera>() != null)
            return;
        var eye = new SceneObject("Camera") { LocalAngles = new(35, 45, 0) };
        var camera = eye.Add<Camera>();
        (camera.Size, camera.Background) = (2.5f, Color.Parse("F4EADC"));
        eye.Position = new System.Numerics.Vector3(0.5f, 0.5f, 0.5f) + System.Numerics.Vector3.Transform(new(0, 0, -20), eye.Rotation);
    }
}
