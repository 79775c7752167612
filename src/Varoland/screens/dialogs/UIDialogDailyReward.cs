/*
 * Shows seven days in a row around today's present and reports when it is opened. The first Init
 * wires the buttons that close the dialog; the second picks the range of days, sets the message
 * and hands each card its state, size and action.
 */
namespace Varoland;

/// <summary>The days in a row on which the player came, and today's present.</summary>
public sealed partial class UIDialogDailyReward : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const int PRESENT_SIZE_2_DAYS = 5;
    public const int PRESENT_SIZE_3_DAYS = 10;

    readonly UIDialogDailyRewardItem[] items = new UIDialogDailyRewardItem[7];
    Button beside = null!;
    Button close = null!;
    LocalizedText message = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(close, () => OnButtonClick(BUTTON_CANCEL));
    }

    public void Init(
        int presentDay,
        bool claimed,
        Action<UIDialogDailyRewardItem>? onClaimEventListener,
        DialogManager.OnDialogClickListener listener,
        int[] missedDays
    )
    {
        Init(listener, usePassiveMode: true);
        message.Key = claimed ? "ui_daily_reward_message" : "ui_daily_reward_message_new";
        // Today is the last card as soon as seven days fit before its end, and the row never
        // begins before day 1. On day 3 it shows 1 to 7, on day 10 it shows 4 to 10.
        int first = Math.Max(1, presentDay - (items.Length - 1));
        for (int i = 0; i < items.Length; i++)
        {
            // Declared inside the loop, so the action below keeps its own card and not the last
            // one.
            var item = items[i];
            int day = first + i;
            int state =
                day < presentDay || (day == presentDay && claimed) ? UIDialogDailyRewardItem.STATE_DONE
                : day > presentDay ? UIDialogDailyRewardItem.STATE_IN_FUTURE
                : UIDialogDailyRewardItem.STATE_PENDING;
            item.Init(
                state,
                day,
                presentDay,
                day >= PRESENT_SIZE_3_DAYS ? 3
                    : day >= PRESENT_SIZE_2_DAYS ? 2
                    : 1,
                () =>
                {
                    // The listener gets the card first, while the dialog has not yet been told of
                    // the click that follows.
                    onClaimEventListener?.Invoke(item);
                    OnButtonClick(BUTTON_POSITIVE);
                },
                missedDays.Contains(day)
            );
        }
    }
}
