namespace Varoland;

// A present for every day on which the player comes; they grow with the days in a row.
public sealed partial class MarketObserver
{
    const float DAILY_REWARD_DELAY = 1;

    UIDialogDailyRewardItem? m_PendingDailyReward;

    /// <summary>Whole days of the player's calendar.</summary>
    static int Today => MathExtensions.GetTotalDays(Time.Local);

    public bool ValidateDailyReward()
    {
        var options = Options.GetInstance();
        return !Context.IsPendingUpgrade
            && !Tutorial.IsActive
            && (!options.GetBool(Option.DAILY_REWARD_CLAIMED) || options.GetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE) < Today);
    }

    public void ShowDailyRewardDialog()
    {
        var options = Options.GetInstance();
        // A clock that was set back makes no new day and takes none away.
        int since = Math.Max(0, Today - (int)options.GetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE));
        if (since > 0)
        {
            options.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, Today);
            options.SetBool(Option.DAILY_REWARD_CLAIMED, false);
        }
        int day = since <= 1 ? Math.Max(1, options.GetInt(Option.DAILY_REWARD_DAYS, 1) + since) : 1;
        options.SetInt(Option.DAILY_REWARD_DAYS, day);
        DialogManager
            .GetInstance()
            .CreateDailyRewardDialog(day, options.GetBool(Option.DAILY_REWARD_CLAIMED), OnDailyRewardClaimed, OnDailyRewardDialogClick);
        HelpManager.GetInstance().Validate(this, HelpTag.DAILY_REWARD_1, null, 0.5f);
    }

    void OnDailyRewardClaimed(UIDialogDailyRewardItem item)
    {
        m_PendingDailyReward = item;
        Options.GetInstance().SetBool(Option.DAILY_REWARD_CLAIMED, true);
        Context.UI_ADAPTER.MarketMain?.ValidateDailyRewardButtonVisibility();
        Delay(0, OnDailyRewardClaimed);
    }

    void OnDailyRewardClaimed()
    {
        if (m_PendingDailyReward is not { } item)
            return;
        m_PendingDailyReward = null;
        ShowPresent((PresentTag)item.Size, (_, _) => OnDailyRewardCollected());
    }

    void OnDailyRewardDialogClick(UIDialog dialog, int id)
    {
        if (id != UIDialogDailyReward.BUTTON_POSITIVE)
            OnDailyRewardCollected();
    }

    void OnDailyRewardCollected()
    {
        int days = Options.GetInstance().GetInt(Option.DAILY_REWARD_DAYS);
        if (AchievableManager.GetInstance().Increment(AchievableTag.TROPHY_DAILY_REWARD, days, true) || ValidateEarnings())
            return;
        var options = Options.GetInstance();
        if (options.GetBool(Option.DAILY_QUEST_NOTICED) || AchievableManager.GetInstance().DailyQuest is not { IsPending: true })
            return;
        options.SetBool(Option.DAILY_QUEST_NOTICED, true);
        Delay(0.5f, ShowDailyQuest);
    }

    public void ShowDailyQuest() => Context.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_QUESTS, 0);
}
