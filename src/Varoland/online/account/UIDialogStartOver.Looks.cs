using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogStartOver
{
    const float GAP = 18;

    [Template("Prefabs/UI/UIDialogStartOver")]
    static SceneObject Looks()
    {
        var looks = Question(new UIDialogStartOver());
        // The card says more than a question mark.
        looks.Find("icon")!.Active = false;
        return looks;
    }

    [Template("Prefabs/UI/UIDialogComponentStartOver")]
    static SceneObject Cards() =>
        Rect("StartOver", 0, 0)
            .Top(UIDialogWhoPlays.CARD_HEIGHT)
            .Add(
                Rect(
                    "Cards",
                    2 * UIDialogWhoPlays.CARD_WIDTH + GAP,
                    UIDialogWhoPlays.CARD_HEIGHT,
                    new Row { Spacing = GAP, Align = TextAlign.Center | TextAlign.Middle }
                )
            );
}
