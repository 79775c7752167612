/*
 * Builds the row of a found player: the common row without a place, a line for the ID, and the
 * button to add.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogPlayerListItem
{
    [Template("Prefabs/UI/UIDialogPlayerListItem")]
    static SceneObject Looks()
    {
        // Made ahead of the row because its alignment has to be set as well.
        var item = new UIDialogPlayerListItem { id = Label("", 15, InkSoft, "Bold") };
        item.id.Align = TextAlign.Left | TextAlign.Middle;
        // Button and state share one place, and Update shows just one of them.
        return item.Row(hasPlace: false, 199, up: 7)
            .Add(
                Filling("Hint", item.id).Fill(94, 57, 199, 8.5f),
                WordButton("Btn_Add", "dialog_add_friends_button_add", 164, 50, Green).Pin(1, 0.5f, -FIRST_OPTION, 2).Out(out item.add),
                Rect("Btn_Pending", 164, 43, Words("dialog_add_friends_pending", 18.5f, InkSoft))
                    .Pin(1, 0.5f, -FIRST_OPTION, 2)
                    .Out(out item.state)
            );
    }
}
