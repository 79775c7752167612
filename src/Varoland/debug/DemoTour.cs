namespace Varoland;

/// <summary>Leads a market to a wanted level by the developers' commands, to show it.</summary>
public sealed partial class GameManager
{
    static readonly Intent[] DemoJobs = [Intent.CASH_UP, Intent.FILL_UP, Intent.CLEAN_UP, Intent.FILL_UP, Intent.CASH_UP, Intent.CLEAN_UP];

    int demoMarketLevel;
    bool demoMarketUpgradeElements;
    bool isPendingDemoMarket;

    public void SetDemoMarket(int marketLevel, bool upgradeElements) =>
        (demoMarketLevel, demoMarketUpgradeElements, isPendingDemoMarket) = (marketLevel, upgradeElements, true);

    /// <summary>Goes on with a wanted demo each time a market has loaded.</summary>
    public void ValidateDemoMarket()
    {
        if (!isPendingDemoMarket || Market is not { } loaded)
            return;
        isPendingDemoMarket = loaded.Level != demoMarketLevel;
        StartRoutine(ShowDemoMarket(loaded));
    }

    IEnumerator<Wait> ShowDemoMarket(Market shown)
    {
        var cheats = CheatManager.GetInstance();
        if (shown.Level == 1)
        {
            cheats.OnCheat(Cheat.HELP, "off");
            cheats.OnCheat(Cheat.TUTORIAL, "off");
            Options.GetInstance().SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, MathExtensions.GetTotalDays(Time.Local));
            Options.GetInstance().SetBool(Option.DAILY_REWARD_CLAIMED, true);
            cheats.OnCheat(Cheat.TROPHY, "reset");
            PlayerManager.GetInstance().SetPlayerAvatarId(0);
            yield return Wait.Seconds(1.5);
        }
        DialogManager.GetInstance().Cancel();
        yield return Wait.Seconds(0.5);
        cheats.OnCheat(Cheat.DEMO, "market");
        yield return Wait.Seconds(1);
        var actors = ActorManager.GetInstance();
        foreach (var actor in actors.Actors)
            actor.HideIndicator();
        foreach (var (staff, job) in actors.Staff.Zip(DemoJobs))
            staff.JobConstraint = job;
        yield return Wait.Seconds(1);
        if (shown.IsDestroyed)
            yield break;
        if (shown.Level < demoMarketLevel)
        {
            if (shown.Level > 1)
                cheats.OnCheat(Cheat.UPGRADE, "staff");
            cheats.OnCheat(Cheat.UPGRADE, "market");
        }
        else if (demoMarketUpgradeElements)
        {
            cheats.OnCheat(Cheat.UPGRADE, "all");
            cheats.OnCheat(Cheat.CASH, "upgrade");
        }
    }
}
