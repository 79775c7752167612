using static Engine.Building;

namespace Varoland;

partial class UIBakingPlate
{
    public static SceneObject Tray(float width, float height)
    {
        var plate = new UIBakingPlate();
        return Rect("Plate", width, height, plate).Add(Rect("Tray", 196, 142, plate.image = new() { KeepAspect = true }));
    }
}
