namespace Varoland;

/// <summary>A present for every day on which the player comes; they grow with the days in a row.</summary>
public sealed class DailyRewardDuty : MarketDuty
{
    internal const string KEY_MISSED = "DAILY_REWARD_MISSED";
    internal const string KEY_LATER = "DAILY_REWARD_LATER";
    const float QUEST_DELAY = 0.5f;

    /// <summary>Whole days of the player's calendar.</summary>
    internal static int Today => MathExtensions.GetTotalDays(Time.Local);

    /// <summary>The day of the latest present. Where the computer's clock was ahead, that stands for today.</summary>
    static int LastDay
    {
        get => Math.Min(Today, (int)TheOptions.GetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE));
        set => TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, value);
    }

    /// <summary>
    /// Puts a day right that has not come yet, or no present would come until then. It may have been the true one, on an evening with a
    /// wrong clock. Then the row goes on from there, and that evening was a day of it.
    /// </summary>
    public static void CorrectLastDay()
    {
        var options = TheOptions;
        long last = options.GetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE),
            later = options.GetLong(KEY_LATER);
        if (last > Today)
            options.SetLong(KEY_LATER, last);
        else if (later > 0 && later <= Today)
        {
            options.Clear(KEY_LATER);
            if (Today - LastDay > 1)
                LastDay = (int)(Today - later == 2 ? Today - 1 : later);
        }
        LastDay = LastDay;
    }

    /// <summary>Days of the row whose presents nobody took.</summary>
    static int[] Missed =>
        [.. (TheOptions.GetString(KEY_MISSED) ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static d => d.ToInt(0))];

    static void NoteMissed(int[] days) => TheOptions.SetString(KEY_MISSED, days.Length > 0 ? string.Join(',', days) : null);

    public bool IsDue => !Market.IsPendingUpgrade && !Tutorial.IsActive && IsWaiting;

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
        TheDialogs.CreateDailyRewardDialog(day, options.GetBool(Option.DAILY_REWARD_CLAIMED), OnClaimed, OnDialogClick, Missed);
        TheHelp.Validate(this, HelpTag.DAILY_REWARD_1);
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
