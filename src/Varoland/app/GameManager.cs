namespace Varoland;

/// <summary>
/// The head of the game: starts it, saves it, resets it, hears when the window goes and comes, and owns passive mode, in which the
/// market holds still while something covers it.
/// </summary>
public sealed partial class GameManager : Singleton<GameManager>
{
    public delegate void OnPassiveModeChangedListener(bool passiveMode);

    const string KEY_MARKET = "KoK7VVZ9X6yc";
    internal const string KEY_INTRO_PENDING = "XG87zHNLJa";

    Market? market;
    MarketDataScriptable? marketData;
    readonly HashSet<Component> passiveModeHolders = [];
    bool isPassive;
    int campaignIndex = -1;

    public Event<OnPassiveModeChangedListener> OnPassiveModeChangedEvent { get; } = new();
    public Event<Action<int>> OnCampaignChangedEvent { get; } = new();

    /// <summary>The loaded market; nothing outside its scene.</summary>
    public Market? Market => market = market.Alive() ?? Host.Find<Market>();

    public MarketDataScriptable MarketData => marketData ??= LoadScriptable<MarketDataScriptable>()!;

    /// <summary>Which of the player's markets is played.</summary>
    public int MarketIndex { get; private set; }

    /// <summary>No market had been played before this start.</summary>
    public bool IsFirstStart { get; private set; }

    public float AutoSaveInterval { get; private set; }

    /// <summary>
    /// The market holds still because something covers it. What covers it calls <see cref="HoldPassiveMode"/>; writing is for those who have
    /// nothing to show.
    /// </summary>
    public bool PassiveMode
    {
        get => isPassive;
        set => HoldPassiveMode(this, value);
    }

    /// <summary>The player builds, or looks closely at a thing: people would be in the way.</summary>
    public bool IsFloorCleared { get; private set; }

    /// <summary>A menu, a game, a dialog or a lifted thing covers the market, or lets go of it. The last one to let go ends passive mode.</summary>
    public void HoldPassiveMode(Component holder, bool hold)
    {
        if (hold)
            passiveModeHolders.Add(holder);
        else
            passiveModeHolders.Remove(holder);
        SettlePassiveMode();
    }

    /// <summary>Another scene begins, which nothing covers yet.</summary>
    public void EndPassiveMode()
    {
        passiveModeHolders.Clear();
        SettlePassiveMode();
    }

    // A view that was destroyed without letting go of passive mode doesn't hold it.
    protected override void EachFrame()
    {
        if (passiveModeHolders.RemoveWhere(static h => h.IsDestroyed) > 0)
            SettlePassiveMode();
    }

    void SettlePassiveMode()
    {
        var now = (passiveModeHolders.Count > 0, passiveModeHolders.Any(static h => h is Element or UIElementMenu));
        if (now == (isPassive, IsFloorCleared))
            return;
        (isPassive, IsFloorCleared) = now;
        OnPassiveModeChanged(isPassive);
    }

    public void OnPassiveModeChanged(bool passive) => OnPassiveModeChangedEvent.Tell(l => l(passive));

    /// <summary>The product group of the month.</summary>
    public int CampaignIndex
    {
        get => campaignIndex;
        set
        {
            if (!Replace(ref campaignIndex, value))
                return;
            TheOptions.SetInt(Option.CAMPAIGN_INDEX, value);
            Host.Log.Info($"Campaign changed: {value}");
            OnCampaignChangedEvent.Tell(value);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (DEBUG_CONSOLE)
            Host.Log.Echo = LogLevel.Info;
        campaignIndex = TheOptions.GetInt(Option.CAMPAIGN_INDEX);
        CashManager.GetInstance().OnDealEvent.Listen(this, OnDeal);
        TheInbox.Load(true);
        StatisticsManager.GetInstance().Load(false);
        AutoSaveInterval = TheOptions.GetFloat(Option.AUTO_SAVE_INTERVAL, AUTO_SAVE_INTERVAL_DEFAULT);
        RestoreCurrentMarket();
    }

    /// <summary>Has the player reminded of the market, unless they look at it before that.</summary>
    public static void SetupNotifications()
    {
        var messages = CloudMessagingManager.GetInstance();
        string text = LanguageManager.GetString("push_reminder_" + Random.Shared.Next(REMINDER_COUNT));
        messages.ScheduleLocalNotification(Game.NAME, text, TimeSpan.FromDays(SCHEDULED_NOTIFICATION_DELAY_DAYS));
    }

    public void SetAutoSaveInterval(float seconds)
    {
        AutoSaveInterval = Math.Clamp(seconds, 10, 600);
        TheOptions.SetFloat(Option.AUTO_SAVE_INTERVAL, AutoSaveInterval);
    }

    // ---- start ----

    /// <summary>The story was not told to its end yet.</summary>
    public bool IsIntroPending => TheOptions.GetBool(KEY_INTRO_PENDING, true);

    /// <summary>The story first, once; then always the market.</summary>
    public void StartGame(bool skipIntro = false)
    {
        SeasonManager.SetCurrentSeason();
        bool introPending = IsIntroPending;
        if (introPending && !skipIntro)
        {
            Scenes.Load(Scene.INTRO, autoHide: true, noSave: true);
            return;
        }
        if (introPending)
            TheOptions.SetBool(KEY_INTRO_PENDING, false);
        Scenes.Load(Scene.MARKET, autoHide: true, noSave: introPending);
    }

    public void RestoreCurrentMarket()
    {
        MarketIndex = TheOptions.GetInt(KEY_MARKET, MARKET_INDEX_FIRST_START);
        IsFirstStart = MarketIndex == MARKET_INDEX_FIRST_START;
        if (!IsFirstStart)
            return;
        CommitCurrentMarket(MARKET_INDEX_DEFAULT);
        TheOptions.SetLong(Option.OPENING_DATE, RestingGames.Open(Time.Local.Ticks));
    }

    public void CommitCurrentMarket(int index)
    {
        MarketIndex = index;
        TheOptions.SetInt(KEY_MARKET, index);
    }

    /// <summary>Loads the market's scene; the overlay stays until the market's screen is ready.</summary>
    public void LoadMarket()
    {
        RestoreCurrentMarket();
        Scenes.Load(Scene.MARKET, autoHide: false, noSave: false);
    }

    public void LoadMarket(int index)
    {
        CommitCurrentMarket(index);
        Scenes.Load(Scene.MARKET, autoHide: false, noSave: false);
    }

    // ---- the window goes and comes ----

    protected override void AppPaused(bool paused) => OnPause(paused);

    protected override void AppFocused(bool focused) => OnPause(!focused);

    void OnPause(bool pause)
    {
        if (Host.Options.RunUnfocused)
            return;
        if (pause && !SceneLoader.GetInstance().IsActive)
            Save();
        Time.Scale = pause ? 0 : Host.Options.Speed;
        if (pause)
        {
            Market?.Observer.OnPause();
            // The player may go on at another machine.
            Market?.Observer.SavedGames.SendNews();
        }
        else
            Market?.Observer.OnResume();
    }

    protected override void AppQuitting()
    {
        if (SceneLoader.GetInstance().IsActive)
            return;
        if (Scenes.Current == Scene.BARCODEGAME)
        {
            Save();
            CloudSaveManager.GetInstance().SendLast();
        }
        if (Scenes.Current != Scene.MARKET)
            return;
        Market?.UI_ADAPTER.Games.Quit();
        Market?.Observer.Quests.ShowDueRewards();
        TheDialogs.CollectAll();
        ThePlayer.UpdatePlayerScore(null);
        Save();
        // Closing the window raises no pause, with which the time away begins.
        Market?.Observer.OnPause();
        CloudSaveManager.GetInstance().SendLast();
    }

    // ---- for developers ----

    public void SetDemoMarket(int marketLevel, bool upgradeElements) => DemoTour.GetInstance().Begin(marketLevel, upgradeElements);

    public void ValidateDemoMarket() => DemoTour.GetInstance().GoOn();

    /// <summary>Something that the game was started with, by its class.</summary>
    public static T? LoadScriptable<T>()
        where T : class => AssetDownloader.UsedScriptables.FirstOrDefault(static a => a.GetType() == typeof(T)) as T;

    /// <summary>For systems that show web pages above the game and tell when theirs closed. A desktop has a browser for them and never calls it.</summary>
    public static void Dissmiss() => Host.Current.Log.Info("The web page above the game was closed");

    // ---- facts ----

    public bool IsWeakPerformanceDevice => IsWeak(Device.Memory, Device.ProcessorSpeed);

    internal static bool IsWeak(int memory, int speed) => memory < WEAK_PERFORMANCE_RAM_THRESHOLD || speed < WEAK_PERFORMANCE_CPU_THRESHOLD;

    public int GetProductCount() =>
        Enum.GetValues<ProductGroup>().Where(static g => g != ProductGroup.NONE).Sum(static g => g.GetProductCount());
}
