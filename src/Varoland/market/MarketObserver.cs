namespace Varoland;

/// <summary>Watches over the market: once a second it turns to the next of its five tasks.</summary>
public sealed partial class MarketObserver : Component
{
    const float UPDATE_INTERVAL = 1;
    const int UPDATE_INDEX_COUNT = 5;
    const float CLOUD_CHECK_DELAY = 2.5f;

    double m_MarketLoadedTime;
    double m_LatestUpdateTime;
    int m_UpdateIndex;

    public Market Context { get; set; } = null!;

    public JobDuty Jobs { get; private set; } = null!;
    public AbsenceDuty Absence { get; private set; } = null!;
    public GreetingDuty Greetings { get; private set; } = null!;
    public DailyRewardDuty DailyRewards { get; private set; } = null!;
    public QuestDuty Quests { get; private set; } = null!;
    public QuizDuty Quiz { get; private set; } = null!;
    public SavedGameDuty SavedGames { get; private set; } = null!;
    public PostDuty Post { get; private set; } = null!;
    public FilmDuty Films { get; private set; } = null!;
    public AssistanceDuty Assistance { get; private set; } = null!;
    public BrochureDuty Brochure { get; private set; } = null!;

    protected override void Created()
    {
        Jobs = Add<JobDuty>();
        Absence = Add<AbsenceDuty>();
        Greetings = Add<GreetingDuty>();
        DailyRewards = Add<DailyRewardDuty>();
        Quests = Add<QuestDuty>();
        Quiz = Add<QuizDuty>();
        SavedGames = Add<SavedGameDuty>();
        Post = Add<PostDuty>();
        Films = Add<FilmDuty>();
        Assistance = Add<AssistanceDuty>();
        Brochure = Add<BrochureDuty>();
    }

    protected override void Started()
    {
        m_LatestUpdateTime = Time.Now;
        TheFloor.OnElementCreatedEvent.Listen(this, OnElementCreated);
        TheFloor.Controller.OnObjectClickEvent.Listen(this, OnObjectClickEvent);
        ThePeople.OnActorCreatedEvent.Listen(this, OnActorCreated);
        ThePeople.OnCustomerPurchaseCompletedEvent.Listen(this, OnPurchaseCompleted);
        CashManager.GetInstance().OnValueChangedEvent.Listen(this, OnValueChanged);
        TheAchievables.OnTrophyAchievedEvent.Listen(this, OnTrophyAchievedEvent);
        TheGame.OnCampaignChangedEvent.Listen(this, OnCampaignChanged);
        ThePlayer.OnPlayerDetailsEvent.Listen(this, OnPlayerDetailsEvent);
        ThePlayer.OnPlayerSignedInEvent.Listen(this, LoadPost);
        SessionManager.GetInstance().StartSession();
    }

    /// <summary>Everything stands on the floor: the day begins.</summary>
    public void OnMarketLoaded(bool isFirstLoad)
    {
        Absence.End();
        if (isFirstLoad)
            Absence.Forget();
        else
            Absence.ApplyEffects();
        Greetings.OnMarketLoaded(isFirstLoad);
        if (ThePeople.Controller.Alive() is { } actors)
            actors.IsSpawnEnabled = !isFirstLoad && !Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_SHELF);
        CorrectSupplier();
        BeginDay();
        // A game from another machine may come from another month.
        if (CampaignShelves.Exists(static s => s.Product.Index != TheGame.CampaignIndex))
            OnCampaignChanged(TheGame.CampaignIndex);
        if (TheAchievables.CurrentQuest is { IsTutorial: true } step)
            QuestDuty.PointOut(step.Tag);
        if (isFirstLoad)
            ThePlayer.GoToServer();
        else
            ThePlayer.MoveIn(Greetings.AskStranger);
        ServerSearch.Tell();
        if (ThePlayer.IsSignedIn)
        {
            Quiz.Load();
            // Before the day brings anything.
            if (CloudSaveManager.GetInstance().IsInDoubt)
                LoadPost();
            else
                Delay(CLOUD_CHECK_DELAY, LoadPost);
        }
        m_MarketLoadedTime = Time.Now;
    }

    void LoadPost() => SavedGames.Compare(static () => TheInbox.LoadPost());

    /// <summary>What each day renews, whether the player closed the game for the night or not.</summary>
    static void BeginDay()
    {
        if (GameClock.GetInstance().TurnDay())
            TheFloor.Billboard?.LookForNews();
        var campaigns = GameManager.CAMPAIGN_ORDER;
        TheGame.CampaignIndex = campaigns[(Time.Local.Month - 1) % campaigns.Count];
        DailyRewardDuty.CorrectLastDay();
        TheInbox.UpdateLastGiftDay();
    }

    /// <summary>
    /// Markets saved before there were suppliers may sell what only a better one brings. Once, theirs gets all its levels for nothing.
    /// </summary>
    void CorrectSupplier()
    {
        int level = Context.Level;
        GameManager.LEGACY_SUPPLIER = TheOptions.GetInt(Option.LEGACY_SUPPLIER, 0);
        if (level is not (2 or 3) || TheFloor.Supplier is not { } supplier)
            return;
        if (GameManager.LEGACY_SUPPLIER == 0 && TheFloor.GetElements<Shelf>().Exists(SellsTooMuch))
        {
            GameManager.LEGACY_SUPPLIER = level;
            TheOptions.SetInt(Option.LEGACY_SUPPLIER, level);
        }
        // Nobody can upgrade it any more, and without all its levels the market would never grow.
        if (GameManager.LEGACY_SUPPLIER != level || supplier.IsFullyUpgraded)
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

    // ---- the player leaves and comes back ----

    public void OnPause() => Absence.Begin();

    public void OnResume()
    {
        if (m_MarketLoadedTime <= 0 || !Absence.IsAway)
            return;
        Brochure.Count();
        // Meanwhile the player may have played at another machine.
        CloudSaveManager.GetInstance().Doubt();
        ValidateSaveGameVersion();
        Absence.End();
        BeginDay();
        UpdateDay();
        SavedGames.WhenDecided(() =>
        {
            // The money for the night comes after the present.
            if (DailyRewards.IsNew && TheUI != null)
                DailyRewards.ShowWhenFree();
            else
                Absence.PayWhenFree();
        });
    }

    // ---- the clock ----

    protected override void EachStep()
    {
        if (Time.Now - m_LatestUpdateTime <= UPDATE_INTERVAL)
            return;
        m_LatestUpdateTime = Time.Now;
        m_UpdateIndex = (m_UpdateIndex + 1) % UPDATE_INDEX_COUNT;
        switch (m_UpdateIndex)
        {
            case 0:
                Jobs.Plan();
                break;
            case 1:
                UpdateShelves();
                break;
            case 2:
                UpdateSpecialEvents();
                break;
            case 3:
                UpdateOwl();
                TheFloor.QuizSign?.OnUpdate();
                TheFloor.Billboard?.ValidateHint();
                Films.Update();
                break;
            case 4:
                SavedGames.Update();
                UpdateDay();
                break;
        }
    }

    /// <summary>Also somebody who plays past midnight gets what the new day brings, but may finish the old one's quest first.</summary>
    public void UpdateDay()
    {
        if (GameClock.GetInstance().IsDayOver && TheAchievables.DailyQuest is not { IsPending: true })
            BeginDay();
        if (DailyRewards.IsRowAtStake && TheUI != null)
            SavedGames.WhenDecided(DailyRewards.ShowWhenFree);
        Quests.ValidateDaily();
        Context.UI_ADAPTER.MarketMain?.ValidateDailyRewardButtonVisibility();
    }

    /// <summary>Something happens now and then, but never on top of something else.</summary>
    void UpdateSpecialEvents()
    {
        var events = SpecialEventManager.GetInstance();
        if (
            Context.Level >= GameManager.SPECIAL_EVENT_MARKET_LEVEL_MINIMUM
            && !events.IsRunning
            && Time.Now - m_MarketLoadedTime > events.IntervalSeconds
            && Time.Now - events.LatestEventEndTime > events.IntervalSeconds
            && !TheGame.PassiveMode
            && TheDialogs.IsGoodMoment(Patience.LONG)
        )
            events.StartEvent();
    }

    static void UpdateOwl()
    {
        if (TheGame.Market?.Environment?.Owl is not { } owl)
            return;
        if (owl.IsPendingSpawn)
            owl.Spawn();
        else if (owl.IsPendingDisappear)
            owl.Disappear();
    }

    static void UpdateShelves()
    {
        foreach (var shelf in TheFloor.GetElements<Shelf>())
            shelf.UpdateHealth();
        TheFloor.BakingStation?.UpdateWish();
    }

    // ---- what others ask of the duties ----

    public AdController CommercialController => Films.Offers;

    public Staff.Job? FindJob(Intent intent, Interactable target) => Jobs.FindJob(intent, target);

    public int GetJobCount(Intent intent) => Jobs.GetJobCount(intent);

    public bool ScheduleJob(Intent intent, Interactable target, Staff? staff) => Jobs.ScheduleJob(intent, target, staff);

    public static T? FindNearestPair<T>(List<T> elements, List<Staff> actors, out Staff? actor)
        where T : Element => JobDuty.FindNearestPair(elements, actors, out actor);

    public void ValidateSaveGameVersion() => SavedGames.Compare();

    public void ShowDailyRewardDialog() => DailyRewards.Show();

    public void ShowDailyQuest() => Context.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_QUESTS, 0);

    public void ShowUpgradeDialog() => Greetings.ShowUpgradeDialog();

    public void ShowProfileDialog(bool isFirstStart) => Greetings.ShowProfileDialog(isFirstStart);

    public void ShowQuestRewardDialog(QuestEntity quest) => Quests.ShowQuestRewardDialog(quest);

    public void ValidateNewQuestDialog() => Quests.ValidateNewQuestDialog();

    public void OnAdVideoEvent(Action<UIDialogAD.ClosedType>? closed) => Films.Ask(closed);

    public void OnBillboardClicked() => Brochure.Open();

    public void OnQuizSignEvent() => Quiz.Offer();

    public void OnQuizMatchReward(QuizMatchEntity quizMatch, PresentTag reward, Action? onRead = null) =>
        Quiz.OnQuizMatchReward(quizMatch, reward, onRead);

    public void OnStickyShoppingListStateChanged(Customer? customer) => Assistance.Assist(customer);

    public static void OnStickyShoppingListUpdate(ShoppingList? list) => AssistanceDuty.MarkShelves(list);

    public void OnStickyShoopingListCompleted(bool success) => Assistance.Complete(success);
}
