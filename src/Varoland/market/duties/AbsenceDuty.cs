namespace Varoland;

/// <summary>What happens while the player is away, and what is earned meanwhile.</summary>
public sealed class AbsenceDuty : MarketDuty
{
    /// <summary>Up to when the market shows that nobody was there.</summary>
    internal const string KEY_EFFECTS = "Vb4tGc9QmE";

    const float FULL_ENOUGH = 0.5f;
    const float DRAINED_HEALTH = 0.49f;
    internal const int WORTH_MENTIONING = 50;

    /// <summary>So long no frame takes while the computer is awake.</summary>
    const long SLEEP = 10 * TimeSpan.TicksPerMinute;

    /// <summary>
    /// The server's time; until it is known, this machine's. Neither a journey nor the change to summer time is an absence.
    /// </summary>
    static long Now =>
        (GameClock.GetInstance().ServerTimestamp is > 0 and var ticks ? new DateTime(ticks, DateTimeKind.Local) : Time.Local)
            .ToUniversalTime()
            .Ticks;

    // A clock that was set back, or a date that was never stored, is no absence.
    static TimeSpan Since(long date) =>
        date <= 0
            ? TimeSpan.Zero
            : TimeSpan.FromTicks(Math.Clamp(Now - date, 0, GameManager.ABSCENCE_MAXIMUM_HOURS * TimeSpan.TicksPerHour));

    /// <summary>Until the market is loaded, the absence that the options tell of goes on.</summary>
    public bool IsAway { get; private set; } = true;

    /// <summary>Time away that was not paid yet: other dialogs may come first, and the player may leave again meanwhile.</summary>
    TimeSpan unpaid;

    DateTime latestFrame;

    /// <summary>Time since the latest frame in which the computer slept, if it did. Only its own clock tells: the server's may just have become known.</summary>
    long Slept => latestFrame != default && Frame - latestFrame is { Ticks: > SLEEP and var ticks } ? ticks : 0;

    static DateTime Frame => Time.Local.ToUniversalTime();

    /// <summary>Whoever closes the lid with the game in front leaves, too.</summary>
    protected override void EachFrame()
    {
        if (!IsAway && Slept > 0)
        {
            Begin();
            Observer.OnResume();
        }
        latestFrame = Frame;
    }

    // Also another scene is an absence; the time played before is none.
    protected override void Destroyed() => Begin();

    public void Begin()
    {
        // The window loses the focus, is minimised, then closed: the first of them counts.
        if (IsAway)
            return;
        Note();
        IsAway = true;
    }

    /// <summary>Goes with every save: after a crash, too, only what came later is an absence.</summary>
    public void Note()
    {
        if (IsAway)
            return;
        long since = Now - Slept;
        SetDates(since - unpaid.Ticks, since);
    }

    static void SetDates(long earnings, long effects)
    {
        TheOptions.SetLong(Option.LATEST_EARNINGS_DATE, earnings);
        TheOptions.SetLong(KEY_EFFECTS, effects);
    }

    public void End() => (IsAway, unpaid, latestFrame) = (false, Since(TheOptions.GetLong(Option.LATEST_EARNINGS_DATE)), Frame);

    /// <summary>Another game comes, and knows itself since when nobody was there.</summary>
    public void GiveWay() => IsAway = true;

    /// <summary>A new market owes nothing.</summary>
    public void Forget() => unpaid = TimeSpan.Zero;

    /// <summary>Money for a moment away shall not close what the player is looking at.</summary>
    public void PayWhenFree()
    {
        if (TheUI == null)
            Pay();
        else
            TheDialogs.WhenFree(Pay, Patience.LONG);
    }

    void Pay()
    {
        GameManager.WithoutPlaying(() => ValidateEarnings());
        // The game may have ended between the day's present and its quest.
        if (!IsDestroyed && !Observer.DailyRewards.IsDue)
            Observer.DailyRewards.TellOfQuest();
    }

    /// <summary>Opens the market again as if the player had been away so long.</summary>
    public void LeaveFor(TimeSpan time)
    {
        if (time.TotalDays >= 1)
        {
            var options = TheOptions;
            options.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, DailyRewardDuty.Today - (int)time.TotalDays);
            options.SetBool(Option.DAILY_REWARD_CLAIMED, false);
        }
        IsAway = true;
        SetDates(Now - time.Ticks, Now - time.Ticks);
        Scenes.Load(Scene.MARKET, true, false);
    }

    /// <summary>Money for the time away, once and if that was long enough.</summary>
    public bool ValidateEarnings()
    {
        // The next one has taken the time over.
        if (IsDestroyed)
            return false;
        var away = unpaid;
        unpaid = TimeSpan.Zero;
        TheOptions.SetLong(Option.LATEST_EARNINGS_DATE, Now);
        if (away.TotalMinutes < GameManager.ABSCENCE_EARNINGS_MINIMUM_MINUTES)
            return false;
        var earned = new Quantity(Currency.MONEY, (int)(away.TotalHours * PerLevel(GameManager.ABSCENCE_EARNINGS_MONEY_PER_HOUR)));
        // A small sum is no news: it just flies to the others.
        if (Market.UI_ADAPTER.MarketMain == null || earned.Amount < WORTH_MENTIONING)
            return CashManager.DoTransaction(earned, false);
        CashManager.GetInstance().TakeWrapped([earned]);
        TheDialogs.CreateEarningsDialog([earned]);
        return true;
    }

    T PerLevel<T>(IReadOnlyList<T> values) => values[Math.Clamp(Market.Level, 1, values.Count) - 1];

    /// <summary>Dust gathers, shelves empty, goods grow old.</summary>
    public void ApplyEffects()
    {
        var options = TheOptions;
        float hours = (float)Since(options.GetLong(KEY_EFFECTS, options.GetLong(Option.LATEST_EARNINGS_DATE))).TotalHours;
        var elements = TheFloor;
        var shelves = elements.GetElements<Shelf>();
        elements.CreateRubbish((int)(hours * PerLevel(GameManager.ABSCENCE_RUBBISH_PER_HOUR)));
        foreach (var shelf in Some(s => s.Saturation, GameManager.ABSCENCE_SHELVES_AMOUNT_DRAIN_PER_HOUR))
            shelf.Amount = Math.Max(0, shelf.Capacity / 2 - 1);
        foreach (var shelf in Some(s => s.Health, GameManager.ABSCENCE_SHELVES_HEALTH_DRAIN_PER_HOUR))
            shelf.Health = DRAINED_HEALTH;

        IEnumerable<Shelf> Some(Func<Shelf, float> state, IReadOnlyList<float> percentPerHour) =>
            shelves.Where(s => state(s) > FULL_ENOUGH).Shuffle().Take((int)(hours * PerLevel(percentPerHour) / 100 * shelves.Count));
    }
}
