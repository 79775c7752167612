namespace Varoland;

/// <summary>The days in a row on which the player came, and today's present.</summary>
public sealed class UIDialogDailyReward : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const int PRESENT_SIZE_2_DAYS = 5;
    public const int PRESENT_SIZE_3_DAYS = 10;

    List<UIDialogDailyRewardItem> items = [];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        var buttons = AllBelow<Button>(inactive: true);
        Wire(buttons[0], () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(buttons[1], () => OnButtonClick(BUTTON_CANCEL));
        items = [.. Below<Grid>(inactive: true)!.Object.Children.Select(static c => new UIDialogDailyRewardItem(c))];
    }

    public void Init(
        int presentDay,
        bool claimed,
        Action<UIDialogDailyRewardItem>? onClaimEventListener,
        DialogManager.OnDialogClickListener listener
    )
    {
        Init(listener);
        Object.Find("Message")!.Get<LocalizedText>()!.Key = claimed ? "ui_daily_reward_message" : "ui_daily_reward_message_new";
        int first = Math.Max(1, presentDay - (items.Count - 1));
        for (int i = 0; i < items.Count; i++)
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

/// <summary>One day of the row.</summary>
public sealed class UIDialogDailyRewardItem(SceneObject root)
{
    public const int STATE_DONE = 0;
    public const int STATE_PENDING = 1;
    public const int STATE_IN_FUTURE = 2;

    public int State { get; private set; }
    public int Day { get; private set; }

    /// <summary>Of the present, as a <see cref="PresentTag"/>.</summary>
    public int Size { get; private set; }

    public void Init(int state, int day, int presentDay, int size, Action open)
    {
        (State, Day, Size) = (state, day, size);
        root.Find("Title")!.Get<Text>()!.Value = (day - presentDay) switch
        {
            0 => LanguageManager.GetString("ui_daily_reward_today"),
            1 => LanguageManager.GetString("ui_daily_reward_tomorrow"),
            _ => LanguageManager.GetString("ui_daily_reward_day", day),
        };
        var icon = root.Find("icon")!.Get<Image>()!;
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
        root.Find("Checked")!.Active = state == STATE_DONE;
        root.Find("Glow")!.Active = state == STATE_PENDING;
        var button = root.Get<Button>()!;
        button.ClearListeners();
        button.Interactable = state == STATE_PENDING;
        button.Clicked += open;
    }

    public override string ToString() => $"Item [State: {State}, Day: {Day}, Size: {Size}]";
}

/// <summary>What the market earned alone. It comes from the right and goes there again.</summary>
public sealed class UIDialogEarnings : UIDialog
{
    public const int BUTTON_OK = 1;
    public const float SLIDE_ANIM_DURATION = 0.5f;

    SceneObject panel = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        panel = Object.Find("Panel")!;
        foreach (var button in AllBelow<Button>(inactive: true))
            Wire(button, () => UISlide.Move(panel, false, 1, SLIDE_ANIM_DURATION, () => OnButtonClick(BUTTON_OK)));
    }

    public void Init(Quantity[] reward, DialogManager.OnDialogClickListener listener)
    {
        Init(listener, uiSensitive: false);
        var cells = AllBelow<UIReward>(inactive: true);
        for (int i = 0; i < cells.Count; i++)
        {
            cells[i].Object.Active = i < reward.Length;
            if (i < reward.Length)
                cells[i].SetReward(reward[i], false);
        }
        UISlide.Move(panel, true, 1, SLIDE_ANIM_DURATION, static () => { });
    }
}
