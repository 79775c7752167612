/*
 * Builds the quest dialog: a panel with picture, title, message, reward cell and collect button.
 * The parts are stored in the dialog's fields, empty at first, and its Init with a quest fills
 * them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogQuest
{
    static readonly Color Orange = Color.Parse("F59A4B");

    [Template("Prefabs/UI/UIDialogQuest")]
    static SceneObject Looks()
    {
        // These two texts are both fields and content of the panel below, so what Init sets on the
        // fields is what shows.
        var dialog = new UIDialogQuest { title = Words("", 23, Orange, "Black"), message = Sentence(Words("", 20, Ink)) };
        var panel = Panel(
                "Panel",
                583,
                356,
                Orange,
                50,
                Icon("Picture", null, 121).Pin(0, 1, 21, -15.5f).Out(out dialog.picture),
                Rect("Name", 384, 34, dialog.title).Pin(0, 1, 161, -18.5f),
                Rect("Message", 384, 90, dialog.message).Pin(0, 1, 161, -57),
                UIReward.Cell("Reward").Pin(0, 0, 31, 17).Out(out dialog.reward),
                Pressable("Collect", 284, 65, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 46).At(0, 2)))
                    .With(new MainButton())
                    .Pin(1, 0, -43, 31)
                    .Out(out dialog.accept)
            )
            .Add(Rect("Title", 0, 0, Edged("dialog_achievable_quest_new_title", 28, Orange)).Top(44, 28, 10));
        // Init wires this button to the background answer, not to the positive one.
        return Dialog(dialog, panel).Out(out dialog.beside);
    }
}
