namespace Varoland;

/// <summary>Watches over the market: once a second it turns to the next of its five tasks.</summary>
public sealed partial class MarketObserver : Component
{
    const float UPDATE_INTERVAL = 1;
    const int UPDATE_INDEX_COUNT = 5;
    const float EARNINGS_DELAY = 2;
    const int WASTE_AMOUNT_PER_FILL_UP = 1;

    double m_MarketLoadedTime;
    double m_LatestUpdateTime;
    double m_LatestAutoSaveTime;
    double m_LatestUserScoreTime;
    int m_UpdateIndex;

    public Market Context { get; set; } = null!;

    protected override void Started()
    {
        m_LatestUpdateTime = m_LatestAutoSaveTime = m_LatestUserScoreTime = Time.Now;
        ElementManager.GetInstance().OnElementCreatedEvent += OnElementCreated;
        ElementManager.GetInstance().OnAddToCartEvent += OnStickyShoopingListPurchase;
        ElementManager.GetInstance().Controller.OnObjectClickEvent += OnObjectClickEvent;
        ActorManager.GetInstance().OnActorCreatedEvent += OnActorCreated;
        ActorManager.GetInstance().OnActorDeletedEvent += OnActorDeleted;
        ActorManager.GetInstance().OnCustomerPurchaseCompletedEvent += OnPurchaseCompleted;
        CashManager.GetInstance().OnValueChangedEvent += OnValueChanged;
        AchievableManager.GetInstance().OnTrophyAchievedEvent += OnTrophyAchievedEvent;
        GameManager.GetInstance().OnCampaignChangedEvent += OnCampaignChanged;
        ListenToQuests(true);
        ListenToServices(true);
        InboxManager.GetInstance().OnInboxUpdated += OnInboxUpdated;
        ListenToQuiz(true);
        SessionManager.GetInstance().StartSession();
    }

    // Also another scene is an absence; the time played before is none.
    protected override void Destroyed()
    {
        OnPause();
        CashManager.GetInstance().OnValueChangedEvent -= OnValueChanged;
        AchievableManager.GetInstance().OnTrophyAchievedEvent -= OnTrophyAchievedEvent;
        ListenToQuests(false);
        ListenToServices(false);
        InboxManager.GetInstance().OnInboxUpdated -= OnInboxUpdated;
        ListenToQuiz(false);
        GameManager.GetInstance().OnCampaignChangedEvent -= OnCampaignChanged;
        var (elements, actors) = (ElementManager.GetInstance(), ActorManager.GetInstance());
        elements.OnElementCreatedEvent -= OnElementCreated;
        elements.OnAddToCartEvent -= OnStickyShoopingListPurchase;
        actors.OnActorCreatedEvent -= OnActorCreated;
        actors.OnActorDeletedEvent -= OnActorDeleted;
        actors.OnCustomerPurchaseCompletedEvent -= OnPurchaseCompleted;
    }

    // A customer forgets all listeners when it goes home.
    void OnActorCreated(Actor actor)
    {
        if (actor is not Customer customer)
            return;
        customer.OnHappinessChangeEvent += OnHappinessChanged;
        if (Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_CUSTOMER))
            customer.SetIndicator(IndicatorTag.NEW, "", true, 0);
    }

    void OnElementCreated(Element element)
    {
        if (element is Shelf shelf)
            shelf.OnFillUpEvent += OnFillUpEvent;
    }

    /// <summary>Between the cars, too, one finds the car park.</summary>
    static void OnObjectClickEvent(SceneObject hit, int layer)
    {
        var elements = ElementManager.GetInstance();
        if (layer == Layers.PARKING && elements.Parking is { } parking)
            elements.Controller.PerformClick(parking);
    }

    /// <summary>Every refill leaves waste; while the compactor is full, boxes lie beside the shelf.</summary>
    static void OnFillUpEvent(Shelf shelf)
    {
        CountSteps(shelf);
        var elements = ElementManager.GetInstance();
        if (elements.Compactor is not { } compactor)
            return;
        compactor.AddAmount(WASTE_AMOUNT_PER_FILL_UP);
        if (compactor.IsFull)
            elements.CreateRubbish(1, RubbishTag.BOXES, shelf.Entity.Position);
    }

    /// <summary>Everything stands on the floor: the day begins.</summary>
    public void OnMarketLoaded(bool isFirstLoad)
    {
        EndAbsence();
        if (!isFirstLoad)
            ApplyAbscenceEffects();
        if (UI.GetInstance() == null)
            Delay(EARNINGS_DELAY, () => ValidateEarnings());
        // A market that has just grown has its own greeting first.
        else if (!Context.IsPendingUpgrade)
            StartRoutine(OnceVisible(() => TellOfDamagedSaves(() => Greet(isFirstLoad))));
        if (ActorManager.GetInstance().Controller.Alive() is { } actors)
            actors.IsSpawnEnabled = !isFirstLoad && !Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_SHELF);
        CorrectSupplier();
        var campaigns = GameManager.CAMPAIGN_ORDER;
        GameManager.GetInstance().CampaignIndex = campaigns[(Time.Local.Month - 1) % campaigns.Count];
        if (!isFirstLoad && AchievableManager.GetInstance().ValidateDaily())
            Options.GetInstance().SetBool(Option.DAILY_QUEST_NOTICED, false);
        if (AchievableManager.GetInstance().CurrentQuest is { IsTutorial: true } step)
            PointOut(step.Tag);
        InboxManager.GetInstance().UpdateLastGiftDay();
        if (PlayerManager.GetInstance().IsSignedIn)
        {
            LoadPost();
            LoadQuiz();
            Delay(CLOUD_CHECK_DELAY, ValidateSaveGameVersion);
        }
        m_MarketLoadedTime = Time.Now;
    }

    /// <summary>
    /// Markets saved before there were suppliers may sell what only a better one brings. Once, theirs gets all its levels for nothing.
    /// </summary>
    void CorrectSupplier()
    {
        int level = Context.Level;
        GameManager.LEGACY_SUPPLIER = Options.GetInstance().GetInt(Option.LEGACY_SUPPLIER, 0);
        if (
            GameManager.LEGACY_SUPPLIER != 0
            || level is not (2 or 3)
            || ElementManager.GetInstance().Supplier is not { } supplier
            || !ElementManager.GetInstance().GetElements<Shelf>().Exists(SellsTooMuch)
        )
            return;
        GameManager.LEGACY_SUPPLIER = level;
        Options.GetInstance().SetInt(Option.LEGACY_SUPPLIER, level);
        if (supplier.Level != 1)
            return;
        Context.Entity.UpdateUpgradeInfo(supplier.Entity, applyOnEntity: false, maxLevel: true);
        Context.Environment?.UpgradeSupplier(maxLevel: true);

        bool SellsTooMuch(Shelf shelf) =>
            shelf.Type.GetMarketLevel() == level
            && Math.Max(
                ProductGroupExtensions.GetSupplierLevel(shelf.Type, 1),
                ProductGroupExtensions.GetSupplierLevel(shelf.Type, shelf.Product.Index)
            ) > supplier.Level;
    }

    void Greet(bool isNew)
    {
        // Whoever was only scanning has not been away.
        if (!isNew && Scenes.Previous == Scene.BARCODEGAME)
            return;
        if (isNew)
            DialogManager
                .GetInstance()
                .CreatePembyDialog(
                    LanguageManager.GetString("dialog_welcome_title"),
                    LanguageManager.GetString("dialog_welcome_message"),
                    LanguageManager.GetString("dialog_welcome_button_ok"),
                    listener: (_, _) => ShowAccountDialog(isFirstStart: true)
                );
        else if (!PlayerManager.GetInstance().IsPlayerCreated && !Endpoints.IsMissing)
            ShowAccountDialog(isFirstStart: false);
        else if (ValidateDailyReward())
            Delay(DAILY_REWARD_DELAY, ShowDailyRewardDialog);
        else
        {
            ExplainOthers();
            Delay(EARNINGS_DELAY, () => ValidateEarnings());
        }
    }

    /// <summary>Nobody shall miss a greeting behind the curtain.</summary>
    static IEnumerator<Wait> OnceVisible(Action greet)
    {
        while (SceneLoader.GetInstance().IsActive)
            yield return Wait.Frame;
        greet();
    }

    public void OnElementUpgraded(ElementEntity entity)
    {
        // The lesson is over: its reward wants to be seen.
        if (entity is not SupplierEntity || !AchievableManager.GetInstance().Increment(AchievableTag.TUTORIAL_QUEST_SUPPLIER, 1))
            return;
        ElementManager.GetInstance().Supplier?.HideIndicator(IndicatorTag.NEW);
        Context.UI_ADAPTER.SetSupplierMenuVisibility(false);
    }

    protected override void EachStep()
    {
        if (Time.Now - m_LatestUpdateTime <= UPDATE_INTERVAL)
            return;
        m_LatestUpdateTime = Time.Now;
        m_UpdateIndex = (m_UpdateIndex + 1) % UPDATE_INDEX_COUNT;
        switch (m_UpdateIndex)
        {
            case 0:
                UpdateJobs();
                break;
            case 1:
                UpdateShelves();
                break;
            case 2:
                UpdateSpecialEvents();
                break;
            case 3:
                UpdateOwl();
                ElementManager.GetInstance().QuizSign?.OnUpdate();
                ElementManager.GetInstance().Billboard?.ValidateHint();
                UpdateCommercials();
                break;
            case 4:
                UpdateAutoSave();
                break;
        }
    }

    /// <summary>Something happens now and then, but never on top of something else.</summary>
    void UpdateSpecialEvents()
    {
        var (game, events) = (GameManager.GetInstance(), SpecialEventManager.GetInstance());
        if (
            Context.Level >= GameManager.SPECIAL_EVENT_MARKET_LEVEL_MINIMUM
            && !events.IsRunning
            && Time.Now - m_MarketLoadedTime > events.IntervalSeconds
            && Time.Now - events.LatestEventEndTime > events.IntervalSeconds
            && !DialogManager.GetInstance().IsDialogShown()
            && !game.PassiveMode
        )
            events.StartEvent();
    }

    static void UpdateOwl()
    {
        if (GameManager.GetInstance().Market?.Environment?.Owl is not { } owl)
            return;
        if (owl.IsPendingSpawn)
            owl.Spawn();
        else if (owl.IsPendingDisappear)
            owl.Disappear();
    }

    static void UpdateShelves()
    {
        foreach (var shelf in ElementManager.GetInstance().GetElements<Shelf>())
            shelf.UpdateHealth();
    }

    void UpdateAutoSave()
    {
        var game = GameManager.GetInstance();
        if (Time.Now - m_LatestAutoSaveTime > game.AutoSaveInterval)
        {
            m_LatestAutoSaveTime = Time.Now;
            game.Save(isSaved =>
            {
                TellOfFailedSave();
                // While the player is asked which game shall go on, both must stay.
                if (isSaved && PlayerManager.GetInstance().IsSignedIn && m_Asking is not { IsDone: false })
                    CloudSaveManager.GetInstance().CommitSaveGame();
            });
            // Nobody tells this machine that there is post, so it asks now and then.
            if (PlayerManager.GetInstance().IsSignedIn)
                LoadPost();
            Host.Log.Info("MarketObserver: Auto save game");
        }
        if (Time.Now - m_LatestUserScoreTime <= GameManager.USER_SCORE_INTERVAL)
            return;
        m_LatestUserScoreTime = Time.Now;
        PlayerManager.GetInstance().UpdatePlayerScore(null);
    }
}
