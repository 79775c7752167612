/*
 * Walks a market up to a wanted level, one load at a time. Begin notes the wish, GoOn picks it up
 * after a market has loaded, and Show furnishes that market by developer commands. Below the
 * wanted level Show then upgrades the market, and the wish stays pending for the next load.
 */
namespace Varoland;

/// <summary>Leads a market to a wanted level by the developers' commands, to show it.</summary>
public sealed class DemoTour : Singleton<DemoTour>
{
    /// <summary>
    /// Paired with the staff by position; whoever comes after the sixth keeps the job they had.
    /// </summary>
    static readonly Intent[] Jobs = [Intent.CASH_UP, Intent.FILL_UP, Intent.CLEAN_UP, Intent.FILL_UP, Intent.CASH_UP, Intent.CLEAN_UP];

    const int WEALTH = 100_000_000;

    int level;
    bool upgradeElements;
    bool isPending;

    public void Begin(int marketLevel, bool withUpgrades) => (level, upgradeElements, isPending) = (marketLevel, withUpgrades, true);

    /// <summary>Goes on with a wanted demo each time a market has loaded.</summary>
    public void GoOn()
    {
        if (!isPending || TheGame.Market is not { } loaded)
            return;
        // Cleared as soon as the wanted level has loaded. For level 3 the loads of 1 and 2 leave
        // it set, and the load of 3 ends the tour.
        isPending = loaded.Level != level;
        StartRoutine(Show(loaded));
    }

    IEnumerator<Wait> Show(Market shown)
    {
        var cheats = CheatManager.GetInstance();
        // Only the start of a game has help, tutorial and daily reward to put out of the way. The
        // reward is marked as claimed today.
        if (shown.Level == 1)
        {
            cheats.OnCheat(Cheat.HELP, "off");
            cheats.OnCheat(Cheat.TUTORIAL, "off");
            TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, MathExtensions.GetTotalDays(Time.Local));
            TheOptions.SetBool(Option.DAILY_REWARD_CLAIMED, true);
            cheats.OnCheat(Cheat.TROPHY, "reset");
            ThePlayer.SetPlayerAvatarId(0);
            yield return Wait.Seconds(1.5);
        }
        TheDialogs.Cancel();
        yield return Wait.Seconds(0.5);
        cheats.OnCheat(Cheat.DEMO, "market");
        // Furnishing goes on over several frames, so people and staff are touched only after this
        // pause.
        yield return Wait.Seconds(1);
        var actors = ThePeople;
        foreach (var actor in actors.Actors)
            actor.HideIndicator();
        foreach (var (staff, job) in actors.Staff.Zip(Jobs))
            staff.JobConstraint = job;
        yield return Wait.Seconds(1);
        // The market can be gone after the waits, and the commands below would then hit another
        // one.
        if (shown.IsDestroyed)
            yield break;
        if (shown.Level < level)
        {
            // Staff are upgraded before the market moves on; level 1 is left out.
            if (shown.Level > 1)
                ForNothing("staff");
            cheats.OnCheat(Cheat.CASH, "upgrade");
            cheats.OnCheat(Cheat.UPGRADE, "market");
        }
        else if (upgradeElements)
        {
            ForNothing("all");
            cheats.OnCheat(Cheat.CASH, "upgrade");
        }
    }

    /// <summary>The command takes the price, and a market that is only shown has earned nothing.</summary>
    static void ForNothing(string upgraded)
    {
        // The purse is read first, each of its currencies is raised to WEALTH for the command, and
        // the old quantities are handed back at the end.
        var wallet = CashManager.GetInstance();
        var purse = wallet.GetQuantities();
        wallet.Take(purse.Select(static q => new Quantity(q.Currency, WEALTH)));
        CheatManager.GetInstance().OnCheat(Cheat.UPGRADE, upgraded);
        wallet.Take(purse);
    }
}
