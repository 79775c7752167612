namespace Varoland;

/// <summary>A present for every day on which the player comes; they grow with the days in a row.</summary>
public sealed class DailyRewardDuty : MarketDuty
{
    internal const string KEY_MISSED = "DAILY_REWARD_MISSED";
    internal const string KEY_ROW = "DAILY_REWARD_ROW";
    const float QUEST_DELAY = 0.5f;

    /// <summary>Whole days of the player's calendar.</summary>
    internal static int Today => MathExtensions.GetTotalDays(Time.Local);

    /// <summary>The day of the latest present. Where the computer's clock was ahead, that stands for today.</summary>
    static int LastDay
    {
        get => Math.Min(Today, (int)TheOptions.GetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE));
        set => TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, value);
    }

    /// <summary>The row that a jump of the clock, or a long absence, has ended: the day of its latest present, and its length.</summary>
    static (int Day, int Length)? EndedRow
    {
        get => TheOptions.GetString(KEY_ROW)?.Split(',') is [var day, var length] ? (day.ToInt(0), length.ToInt(0)) : null;
        set => TheOptions.SetString(KEY_ROW, value is var (day, length) ? $"{day},{length}" : null);
    }

    /// <summary>
    /// Puts a day right that has not come yet, or no present would come until then. One evening with a wrong clock doesn't end the row, and
    /// is a day of it.
    /// </summary>
    public static void CorrectLastDay()
    {
        var options = TheOptions;
        int last = (int)options.GetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE);
        bool isNear = EndedRow is var (day, _) && Today - day is >= 0 and <= 2;
        if (last > Today && isNear)
        {
            // It was ahead that evening, when the row seemed to begin anew.
            options.SetInt(Option.DAILY_REWARD_DAYS, EndedRow!.Value.Length + 1);
            EndedRow = null;
        }
        else if (last > Today)
            // Or it is behind now.
            EndedRow = (last, options.GetInt(Option.DAILY_REWARD_DAYS, 1));
        else if (isNear && Today - last > 1)
        {
            LastDay = Math.Max(EndedRow!.Value.Day, Today - 1);
            EndedRow = null;
        }
        LastDay = LastDay;
    }

    /// <summary>Days of the row whose presents nobody took.</summary>
    static int[] Missed =>
        [.. (TheOptions.GetString(KEY_MISSED) ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static d => d.ToInt(0))];

    static void NoteMissed(int[] days) => TheOptions.SetString(KEY_MISSED, days.Length > 0 ? string.Join(',', days) : null);

    public bool IsDue => !Market.IsPendingUpgrade && !Tutorial.IsActive && IsWaiting;

    /// <summary>Today's wasn't shown yet, however the day began.</summary>
    public bool IsNew => IsDue && LastDay < Today;

    /// <summary>The player has come on both sides of midnight. If they leave without having seen today's, the row ends.</summary>
    public bool IsRowAtStake => IsNew && LastDay == Today - 1;

    /// <summary>Whoever still learns isn't stopped for it, but can take it.</summary>
    public static bool IsWaiting => !TheOptions.GetBool(Option.DAILY_REWARD_CLAIMED) || LastDay < Today;

    /// <summary>The player didn't ask for it.</summary>
    public void ShowWhenFree() => TheDialogs.WhenFree(ShowIfDue, Patience.LONG);

    void ShowIfDue()
    {
        if (!IsDestroyed && IsDue)
            Show();
    }

    public void Show()
    {
        var options = TheOptions;
        // A clock that was set back makes no new day and takes none away.
        int since = Today - LastDay,
            before = options.GetInt(Option.DAILY_REWARD_DAYS, 1);
        int day = since <= 1 ? Math.Max(1, before + since) : 1;
        if (since > 1)
            EndedRow = (LastDay, before);
        if (since > 0)
        {
            NoteMissed(
                day == 1 ? []
                : options.GetBool(Option.DAILY_REWARD_CLAIMED) ? Missed
                : [.. Missed, before]
            );
            options.SetBool(Option.DAILY_REWARD_CLAIMED, false);
        }
        LastDay = Today;
        options.SetInt(Option.DAILY_REWARD_DAYS, day);
        if (
            TheDialogs.CreateDailyRewardDialog(day, options.GetBool(Option.DAILY_REWARD_CLAIMED), OnClaimed, OnDialogClick, Missed) is
            { } shown
        )
            TheHelp.Validate(shown, HelpTag.DAILY_REWARD_1);
    }

    void OnClaimed(UIDialogDailyRewardItem item)
    {
        TheOptions.SetBool(Option.DAILY_REWARD_CLAIMED, true);
        Market.UI_ADAPTER.MarketMain?.ValidateDailyRewardButtonVisibility();
        Observer.ShowPresent((PresentTag)item.Size, (_, _) => OnCollected());
    }

    void ShowQuest()
    {
        if (IsDestroyed || !IsQuestNew)
            return;
        // It takes the whole window, which isn't to be taken from whoever has gone to buy something.
        if (Market.UI_ADAPTER.IsWatching)
        {
            TheOptions.SetBool(Option.DAILY_QUEST_NOTICED, true);
            Observer.ShowDailyQuest();
        }
        else
            Market.UI_ADAPTER.PlayWhenFree(_ => TheDialogs.WhenFree(ShowQuest));
    }

    void OnDialogClick(UIDialog dialog, int id)
    {
        if (id != UIDialogDailyReward.BUTTON_POSITIVE)
            OnCollected();
    }

    void OnCollected()
    {
        int days = TheOptions.GetInt(Option.DAILY_REWARD_DAYS);
        TheAchievables.Increment(AchievableTag.TROPHY_DAILY_REWARD, days, true);
        // The quest is told when the money has been collected.
        Observer.Absence.ValidateEarnings();
        TellOfQuest();
    }

    /// <summary>Shows the quest of the day, once.</summary>
    public void TellOfQuest()
    {
        if (IsQuestNew)
            Delay(QUEST_DELAY, () => TheDialogs.WhenFree(ShowQuest));
    }

    static bool IsQuestNew =>
        !Tutorial.IsActive && TheAchievables.DailyQuest is { IsPending: true } && !TheOptions.GetBool(Option.DAILY_QUEST_NOTICED);
}
