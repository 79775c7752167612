namespace Varoland;

/// <summary>A present for every day on which the player comes; they grow with the days in a row.</summary>
public sealed class DailyRewardDuty : MarketDuty
{
    const float QUEST_DELAY = 0.5f;

    /// <summary>Whole days of the player's calendar.</summary>
    internal static int Today => MathExtensions.GetTotalDays(Time.Local);

    /// <summary>The day of the latest present. Where the computer's clock was ahead, that stands for today.</summary>
    static int LastDay
    {
        get => Math.Min(Today, (int)TheOptions.GetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE));
        set => TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, value);
    }

    /// <summary>Puts a day right that has not come yet, or no present would come until then.</summary>
    public static void CorrectLastDay() => LastDay = LastDay;

    public bool IsDue
    {
        get
        {
            var options = TheOptions;
            return !Market.IsPendingUpgrade && !Tutorial.IsActive && (!options.GetBool(Option.DAILY_REWARD_CLAIMED) || LastDay < Today);
        }
    }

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
        int since = Today - LastDay;
        if (since > 0)
            options.SetBool(Option.DAILY_REWARD_CLAIMED, false);
        LastDay = Today;
        int day = since <= 1 ? Math.Max(1, options.GetInt(Option.DAILY_REWARD_DAYS, 1) + since) : 1;
        options.SetInt(Option.DAILY_REWARD_DAYS, day);
        TheDialogs.CreateDailyRewardDialog(day, options.GetBool(Option.DAILY_REWARD_CLAIMED), OnClaimed, OnDialogClick);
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
        if (!IsDestroyed)
            Observer.ShowDailyQuest();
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
        if (Observer.Absence.ValidateEarnings())
            return;
        var options = TheOptions;
        if (options.GetBool(Option.DAILY_QUEST_NOTICED) || TheAchievables.DailyQuest is not { IsPending: true })
            return;
        options.SetBool(Option.DAILY_QUEST_NOTICED, true);
        Delay(QUEST_DELAY, () => TheDialogs.WhenFree(ShowQuest));
    }
}
