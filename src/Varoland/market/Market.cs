namespace Varoland;

/// <summary>The root of the market's scene: its record, its surroundings, its floor.</summary>
public sealed partial class Market : UIBehaviour<UIMarketAdapter>, ISaveable<MarketEntity>
{
    public delegate void OnMarketNameChangeListener(string name);

    public const string GROUP_NAME_ENVIRONMENT = "Environment";
    static readonly Vector3 EnvironmentPlace = new(1, 0, 1);

    readonly List<SceneObject> m_Groups = [];
    MarketEntity? m_Entity;
    float m_Happiness;
    GroundGrid? m_Grid;

    public Event<OnMarketNameChangeListener> OnMarketNameChangedEvent { get; } = new();

    /// <summary>Opened instead of the player's own market.</summary>
    public MarketEntity? Preset { get; init; }

    public MarketEntity Entity => m_Entity ??= new();

    /// <summary>Everything stands where it should: before that there is nothing to save.</summary>
    public bool IsLoaded { get; private set; }

    public MarketObserver Observer => field ??= GetOrAdd<MarketObserver>();
    public Environment? Environment
    {
        get => field.Alive();
        private set;
    }

    public int Level
    {
        get => Entity.Level;
        set => Entity.Level = value;
    }
    public bool IsPendingUpgrade
    {
        get => Entity.IsPendingUpgrade;
        set => Entity.IsPendingUpgrade = value;
    }
    public Vector2 Size
    {
        get => Entity.Size;
        set => Entity.Size = value;
    }
    public List<float> HappinessHistory
    {
        get => Entity.HappinessHistory;
        set => Entity.HappinessHistory = value;
    }
    public List<Quantity> UpgradePrice => Entity.UpgradePrice;

    public new string Name
    {
        get
        {
            if (string.IsNullOrEmpty(Entity.Name))
                Entity.Name = LanguageManager.GetString("dialog_market_name_hint");
            return Entity.Name;
        }
        set
        {
            string name = value.Trim();
            if (name != Entity.Name)
                TheGame.NotePlaying();
            Entity.Name = name;
            // Nobody's market is nameless.
            OnMarketNameChangedEvent.Tell(l => l(Name));
        }
    }

    /// <summary>The mean mood of the latest customers, from 0 to 1.</summary>
    public float Happiness
    {
        get => m_Happiness;
        set
        {
            m_Happiness = value;
            OnHappinessChanged(value);
        }
    }

    /// <summary>How full the compactor is.</summary>
    public float WasteProgress
    {
        get => Environment?.Compactor?.Saturation ?? 0;
        set => Environment?.Compactor?.SetSaturation(value);
    }

    public List<string> GetUpgradeInfo(Type type) => Entity.GetUpgradeInfo(type);

    /// <summary>The object below this one that holds things of one kind.</summary>
    public SceneObject GetOrAddGroup(string name)
    {
        if (m_Groups.Find(g => g.Name == name) is { } known)
            return known;
        var group = new SceneObject(name, Object);
        m_Groups.Add(group);
        return group;
    }

    // ---- opening ----

    protected override void Started()
    {
        Observer.Context = this;
        var elements = TheFloor;
        elements.Init(this);
        elements.OnConstructionModeEvent.Listen(this, OnConstructionModeEvent);
        ThePeople.Init(this);
        base.Started();
    }

    protected override void Destroyed()
    {
        // A special event belongs to its market.
        SpecialEventManager.GetInstance().CancelEvent();
        Decor.ForgetCustomers();
    }

    protected override void OnCreate() => StartRoutine(LoadRoutine());

    IEnumerator<Wait> LoadRoutine()
    {
        TheHelp.Load(true);
        yield return Wait.Frame;
        TheAchievables.Load(true);
        yield return Wait.Frame;
        if (Preset != null)
            OnLoad(Preset);
        else
            TheGame.LoadMarket((ISaveable<MarketEntity>)this);
    }

    public void OnLoad(MarketEntity? entity)
    {
        // A copy of the save that was tried before may have failed halfway and left its things.
        m_Groups.ForEach(static g => g.DestroyNow());
        m_Groups.Clear();
        m_Grid.Alive()?.Object.DestroyNow();
        ProductGroupExtensions.Init();
        if (Preset == null)
            GameManager.TakePurse(entity);
        m_Entity = string.IsNullOrEmpty(entity?.ID) ? TheLists.TryGetMarket(TheGame.MARKET_LEVEL_DEFAULT) : entity;
        if (TheLists.TryGetMarket(Level) is { } now)
            Entity.TakeTerms(now);
        SeasonManager.TurnSeason();
        CreateEnvironment();
        InitGround();
        TheFloor.InitElements(this);
        ThePeople.InitActors(this);
        Happiness = HappinessHistory.Count > 0 ? HappinessHistory.Average() : 0;
        WasteProgress = TheOptions.GetFloat(Option.WASTE_PROGRESS);
        Host.Find<CameraController>()?.OnMarketLoaded(Level, Size, Entity.Boundaries);
        StartRoutine(MusicRoutine());
        if (!GameManager.DEBUG_CONSOLE || TheUI is not { } ui)
            return;
        CheatManager.GetInstance().RegisterConsole();
        ui.Show<UIDebug>(CanvasTag.SCREEN);
    }

    IEnumerator<Wait> MusicRoutine()
    {
        yield return Wait.Seconds(1);
        var sounds = TheSounds;
        if (!sounds.IsPlaying(SoundTag.MUSIC_MARKET))
            sounds.PlayCrossFade(SoundTag.MUSIC_MARKET, true);
        if (!sounds.IsPlaying(SoundTag.AMBIENT_MARKET))
            sounds.PlayTransition(SoundTag.AMBIENT_MARKET, true);
    }

    void CreateEnvironment()
    {
        string id = new IDFactory()
            .SetAttribute(IDFactory.ATTRIBUTE_NAME, "Environment")
            .SetAttribute(IDFactory.ATTRIBUTE_MARKET_LEVEL, Level)
            .SetAttribute(IDFactory.ATTRIBUTE_TYPE, 1)
            .Build();
        var group = GetOrAddGroup(GROUP_NAME_ENVIRONMENT);
        var around = Host.Templates.Build("Prefabs/Environments/" + id, group) ?? new SceneObject(id, group);
        around.Position += EnvironmentPlace;
        around.Name = id;
        Environment = around.GetOrAdd<Environment>();
        Environment.Init(this);
    }

    // The ground and the places of the structures bring their taps and drags to the floor and the camera.
    void InitGround()
    {
        m_Grid = Host.Templates.Build("Prefabs/Ground", Object)?.Get<GroundGrid>();
        m_Grid?.Init(Size, Entity.GridColor);
        int[] layers = [Layers.GROUND, Layers.PARKING, Layers.ENVIRONMENT_TOY];
        foreach (var touchable in Object.AllBelow<InputEventBehaviour>(inactive: true))
        {
            if (!layers.Contains(touchable.Object.Layer))
                continue;
            touchable.AddInputEventHandler(TheFloor.Controller);
            touchable.AddCamera();
        }
    }

    /// <summary>Everything stands on the floor.</summary>
    public void OnElementsCreated(bool isFirstLoad)
    {
        IsLoaded = true;
        if (TheUI != null && Environment?.Compactor is { } compactor)
            compactor.OnAmountChangedEvent.Listen(this, UI_ADAPTER.OnCompactorAmountChanged);
        Observer.OnMarketLoaded(isFirstLoad);
        TheGame.ValidateDemoMarket();
        if (!ThePeople.ComeBack(this))
            ThePeople.Controller.Alive()?.WarmUpCustomers();
        Observer.UpdateDay();
        // Much was needed for opening only. Without being asked, nobody would give its memory back for an hour.
        if (Host.Screen.IsLive)
            Delay(1, static () => GC.Collect(2, GCCollectionMode.Forced, blocking: false));
        if (IsPendingUpgrade)
        {
            IsPendingUpgrade = false;
            OnPostUpgrade();
        }
        if (TheFloor.PutAsideCount > 0)
            TheDialogs.WhenFree(static () => UIMarketAdapter.ShowPutAsideDialog());
    }

    void OnConstructionModeEvent(Element element, bool enable)
    {
        m_Grid.Alive()?.Follow(enable ? element : null);
        TheGame.NotePlaying();
    }

    void OnHappinessChanged(float happiness)
    {
        UI_ADAPTER.Alive()?.SetMarketHappiness(happiness);
        int percent = (int)(happiness * 100);
        // One contented customer doesn't make a happy market.
        if (StatisticsManager.GetInstance().GetTotalCustomerCount() >= MarketObserver.HAPPINESS_HOSTORY_LENGHT)
            TheAchievables.Increment(AchievableTag.TROPHY_TOTAL_HAPPINESS, percent, true);
        TheAchievables.Increment(AchievableTag.QUEST_TOTAL_HAPPINESS, percent, true);
    }

    // ---- saving ----

    public MarketEntity? GetEntity() => Entity;

    public void OnPreSave(MarketEntity entity)
    {
        entity.Elements = TheFloor.GetSavedElements();
        entity.UpdateStaff();
        Observer.Absence.Note();
        if (Environment is not { } around)
            return;
        entity.Advertisement = around.Advertisement?.Entity ?? entity.Advertisement;
        entity.OrderingTerminal = around.OrderingTerminal?.Entity ?? entity.OrderingTerminal;
        entity.QuizSign = around.QuizSign?.Entity ?? entity.QuizSign;
        entity.Billboard = around.Billboard?.Entity ?? entity.Billboard;
        TheOptions.SetFloat(Option.WASTE_PROGRESS, WasteProgress);
    }

    public void OnPostSave(MarketEntity entity) { }
}
