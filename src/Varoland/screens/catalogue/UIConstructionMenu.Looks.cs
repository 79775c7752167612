using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIConstructionMenu
{
    /// <summary>Its canvas is measured in world units.</summary>
    [Template("Prefabs/UI/UIConstructionMenu")]
    static SceneObject Looks()
    {
        var menu = new UIConstructionMenu();
        return Rect("UIConstructionMenu", 0, 0, menu)
            .Add(
                Rect("Content", 0, 0, new CanvasGroup())
                    .Add(
                        menu.Place(BUTTON_ROTATE, SignButton("turn", "turn", 71, Sky)),
                        menu.Place(BUTTON_APPLY, SignButton("check", "check", 71, Green)),
                        menu.Place(
                            BUTTON_SELL,
                            Pressable("Sell", 71, 71, Coral, Filling("Face").Add(Icon("Icon", IconOf("money"), 55).At(0, 2)))
                        )
                    )
            );
    }

    SceneObject Place(int id, SceneObject button)
    {
        const float unitsPerPixel = 0.0135f;
        button.LocalScale = new(unitsPerPixel, unitsPerPixel, 1);
        var place = Rect("Place", 1, 1);
        // A press that just misses it shall not meet the ground, which takes the thing away. The sale lies between the others.
        if (id != BUTTON_SELL)
            place.Add(Rect("Margin", 1.5f, 1.25f, new Shape()).At(0, 0.13f));
        return place.Add(button).Out(out buttons[id]).Out(out places[id]);
    }
}
