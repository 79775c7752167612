/*
 * Builds the picture of the daily reward dialog: a panel with a row of day cards, a message and a
 * close button. The cards are built empty and kept in items, and Init of the dialog gives them
 * their days later.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogDailyReward
{
    static readonly Color Orange = Color.Parse("F59A4B");

    [Template("Prefabs/UI/UIDialogDailyReward")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogDailyReward { message = Words("ui_daily_reward_message_new", 24, Color.White, "Black") };
        (dialog.message.Outline, dialog.message.OutlineColor) = (0.08f, Deep(Orange, 0.6f));
        // Seven columns for the seven entries of items keep the days in one row, which needs 7 ×
        // 107 + 6 × 10 = 809 in width.
        var days = new Grid
        {
            CellSize = new(UIDialogDailyRewardItem.WIDTH, UIDialogDailyRewardItem.HEIGHT),
            Spacing = new(10, 10),
            Columns = 7,
        };
        var grid = Rect("Days", 0, 0, days).Fill(21, 18.5f, 17, 14);
        for (int i = 0; i < dialog.items.Length; i++)
            grid.Add(UIDialogDailyRewardItem.Looks().Out(out dialog.items[i]));
        var panel = Panel("Panel", 868, 308, Orange, 55, grid);
        panel.Add(
            Rect("Message", 683, 43, dialog.message).Pin(0.5f, 1, 0, -11.5f),
            SignButton("Close", "close", 47, Close).Pin(1, 1, -11.5f, -10).Out(out dialog.close)
        );
        // Sheet comes from Panel; it is moved only after the message and the button were added,
        // since later children would otherwise lie in front of it.
        panel.Find("Sheet")!.MoveToFront();
        return Dialog(dialog, panel).Out(out dialog.beside);
    }
}
