/*
 * Builds the label and fills the fields that SetCondition writes to. The single icon and the pair
 * share the left edge, as ShowIcon shows only one of them at a time.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIConditionLabel
{
    public static SceneObject Looks()
    {
        var label = new UIConditionLabel { hint = Words("ui_inventory_condition", 15, Ink, "Bold"), what = Words("", 17, Ink) };
        var ground = new Shape
        {
            Style = new() { Radius = 13, Fill = Color.Parse("E2D8E8") },
            IsPointerTarget = false,
        };
        // The icon ends at 4.5 + 31 = 35.5, so the texts start at 38; HasHint repeats that number.
        return Rect("Condition", 0, 0, new CanvasGroup(), ground, label)
            .Add(
                Filling("Hint", label.hint).Fill(38, 3, 5.5f, 25),
                Filling("Name", label.what).Fill(38, 23, 5.5f, 3),
                Icon("Icon", IconOf("trophy"), 31).Pin(0, 0.5f, 4.5f).Out(out label.icon),
                Filling("Pair")
                    .Out(out label.pair)
                    .Add(Icon("Level", IconOf(KEYS), 21).Pin(0, 1, 9, -3), Icon("Trophy", IconOf(TROPHY), 21).Pin(0, 0, 9, 3))
            );
    }
}
