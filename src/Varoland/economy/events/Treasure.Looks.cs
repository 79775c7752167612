namespace Varoland;

partial class Treasure
{
    /// <summary>Lies in the middle of a cell, in front of the shelf that hides it.</summary>
    [Template("Prefabs/Events/Treasure")]
    static SceneObject Looks()
    {
        var treasure = new Treasure();
        var picture = new SceneObject("Picture") { LocalAngles = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0) };
        var touched = new BoxCollider
        {
            Center = new(0, 0.35f, 0),
            Size = new(1, 0.9f, 1),
            PointerOrder = 2,
        };
        return new SceneObject("Treasure") { Layer = Layers.ELEMENT }
            .Add(picture.With(treasure.picture = new()))
            .With(new DepthGroup { Order = 1 }, treasure, touched);
    }
}
