/*
 * Builds the present dialog as a tree of scene objects and stores in the dialog's fields, through
 * Out, the parts that change later. Everything is put in its closed state's place; Fill then hides
 * the cells, the rays and the collect button, and Open and ShowReward bring them back.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogPresent
{
    [Template("Prefabs/UI/UIDialogPresent")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogPresent();
        var message = Words("ui_glimmark_reward_message", 31, Color.White, "Black");
        (message.Outline, message.OutlineColor) = (0.1f, Ink);
        dialog.reason = Title("", 21, Ink);
        var row = Rect("Cells", 398, 107, new Row { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle }).At(0, 71);
        // The cells array sets the count, so the row gets Reward0, Reward1 and Reward2, and index
        // i here is the index ShowReward fills.
        for (int i = 0; i < dialog.cells.Length; i++)
            row.Add(UIReward.Cell("Reward" + i).Out(out dialog.cells[i]));
        var sway = new Sway
        {
            Way = new(0, 3),
            Turn = 2.5f,
            Seconds = 1.1f,
        };
        // The lid is a child of the box, so it sways and grows with it. Init reads the lid's
        // position from here as the start of its flight.
        dialog.box = Rect("Box", 0, 0, sway)
            .At(0, -107)
            .Add(
                Picture("Bottom", UIDialogReward.FOLDER + "gift_box", 235, 235),
                Picture("Lid", UIDialogReward.FOLDER + "gift_lid", 235, 156).At(0, 81).Out(out dialog.lid)
            );
        dialog.shine = UIDialogReward.Rays(782, EFFECT_SPEED);
        dialog.shine.Get<Image>()!.Color = Color.Parse("FFE08A").WithAlpha(0.6f);
        return Filling(nameof(UIDialogPresent), dialog)
            .Add(
                Filling("Content", new CanvasGroup(), new Magnified { Panel = dialog.shine.Rect })
                    .Add(
                        // Dark enough to cover a page of text.
                        Evening(0.85f).With(new MainButton()).Out(out dialog.beside),
                        dialog.shine,
                        Rect("Message", 711, 65, message).At(0, 240),
                        Rect("Reason", 711, 36, dialog.reason).At(0, 190),
                        dialog.box,
                        row,
                        UIDialogReward.Collect().Pin(0.5f, 0.5f, 0, -284).Out(out dialog.collect)
                    )
            );
    }
}
