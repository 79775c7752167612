using static Engine.Building;

namespace Varoland;

partial class BlockField
{
    public static SceneObject Well(float width, Color color)
    {
        var field = new BlockField();
        var ground = new Shape
        {
            Style = new() { Radius = 10, Fill = color },
        };
        float height = width / 4;
        var press = field.press = Rect("Press", width, height)
            .Add(
                Filling("Plate", new Image { Picture = Kit.IconOf("Textures/Games/Press"), IsPointerTarget = false }),
                Rect("Arms", width, width * 1.5f, new Image { Picture = Kit.IconOf("Textures/Games/Press_arms"), IsPointerTarget = false })
                    .Pin(0.5f, 0, 0, height - 2)
            );
        (press.Rect!.AnchorMin, press.Rect.AnchorMax, press.Rect.Pivot) = (new(0.5f, 0), new(0.5f, 0), new(0.5f, 0.07f));
        return Filling("Well", ground, new Clip { Radius = 10 }, field, new BlockDragArea())
            .Add(
                Filling("Places").Out(out field.places),
                Filling("Ghost").Out(out field.ghost),
                Filling("Bales").Out(out field.bales),
                press
            );
    }
}
