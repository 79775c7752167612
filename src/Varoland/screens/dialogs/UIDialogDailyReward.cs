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
        DialogManager.OnDialogClickListener listener
    )
    {
        Init(listener);
        message.Key = claimed ? "ui_daily_reward_message" : "ui_daily_reward_message_new";
        int first = Math.Max(1, presentDay - (items.Length - 1));
        for (int i = 0; i < items.Length; i++)
        {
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
                    onClaimEventListener?.Invoke(item);
                    OnButtonClick(BUTTON_POSITIVE);
                }
            );
        }
    }
}

/// <summary>One day of the row. The whole card of today's opens its present, as its button does.</summary>
public sealed partial class UIDialogDailyRewardItem : Component
{
    public const int STATE_DONE = 0;
    public const int STATE_PENDING = 1;
    public const int STATE_IN_FUTURE = 2;

    Button card = null!;
    Button open = null!;
    Text title = null!;
    Image icon = null!;
    SceneObject check = null!;
    SceneObject glow = null!;

    public int State { get; private set; }
    public int Day { get; private set; }

    /// <summary>Of the present, as a <see cref="PresentTag"/>.</summary>
    public int Size { get; private set; }

    public void Init(int state, int day, int presentDay, int size, Action opened)
    {
        (State, Day, Size) = (state, day, size);
        title.Value = (day - presentDay) switch
        {
            0 => LanguageManager.GetString("ui_daily_reward_today"),
            1 => LanguageManager.GetString("ui_daily_reward_tomorrow"),
            _ => LanguageManager.GetString("ui_daily_reward_day", day),
        };
        icon.Picture = SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_present_" + size);
        icon.Grey = state == STATE_IN_FUTURE ? 1 : 0;
        icon.Color = Color.White.WithAlpha(state == STATE_IN_FUTURE ? 0.6f : 1);
        float scale = day switch
        {
            1 => 0.65f,
            2 => 0.85f,
            _ => 1,
        };
        icon.Object.LocalScale = new(scale, scale, 1);
        check.Active = state == STATE_DONE;
        open.Object.Active = glow.Active = state == STATE_PENDING;
        card.Interactable = state == STATE_PENDING;
        foreach (var button in new[] { card, open })
        {
            button.ClearListeners();
            button.Clicked += opened;
        }
    }

    public override string ToString() => $"Item [State: {State}, Day: {Day}, Size: {Size}]";
}
