namespace Varoland;

// What the market answers to the player's deeds.
public sealed partial class MarketObserver
{
    public const int HAPPINESS_HOSTORY_LENGHT = 20;
    const int WASTE_AMOUNT_PER_FILL_UP = 1;
    const float CUSTOMER_VAROPOINT_THRESHOLD = 1;
    const float CUSTOMER_HAPPINESS_BOOST = 0.5f;
    const float HAPPY_ENOUGH_FOR_QUESTS = 0.9f;

    Customer? giver;

    // A customer forgets all listeners when it goes home.
    void OnActorCreated(Actor actor)
    {
        if (actor is not Customer customer)
            return;
        customer.OnHappinessChangeEvent.Listen(this, OnHappinessChanged);
        // The lesson may be done, but its reward not collected yet.
        if (Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_CUSTOMER) && Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_CUSTOMER))
            customer.SetIndicator(IndicatorTag.NEW, "", true, 0);
    }

    void OnElementCreated(Element element)
    {
        if (element is Shelf shelf)
            shelf.OnFillUpEvent.Listen(this, OnFillUpEvent);
    }

    /// <summary>Between the cars, too, one finds the car park.</summary>
    static void OnObjectClickEvent(SceneObject hit, int layer)
    {
        var elements = TheFloor;
        if (layer == Layers.PARKING && elements.Parking is { } parking)
            elements.Controller.PerformClick(parking);
    }

    /// <summary>Every refill leaves waste; while the compactor is full, boxes lie beside the shelf.</summary>
    static void OnFillUpEvent(Shelf shelf)
    {
        QuestDuty.CountSteps(shelf);
        var elements = TheFloor;
        if (elements.Compactor is not { } compactor)
            return;
        compactor.AddAmount(WASTE_AMOUNT_PER_FILL_UP);
        if (compactor.IsFull)
            elements.CreateRubbish(1, RubbishTag.BOXES, shelf.Entity.Position);
    }

    /// <summary>A customer who leaves perfectly happy leaves a point.</summary>
    void OnPurchaseCompleted(Customer customer)
    {
        // Storming out ends a purchase, too.
        if (!customer.HasPaid)
            return;
        if (customer.Happiness >= CUSTOMER_VAROPOINT_THRESHOLD)
        {
            giver = customer;
            GameManager.WithoutPlaying(static () => CashManager.DoTransaction(Currency.VARO_POINTS, 1, false));
            giver = null;
        }
        if (customer.Happiness < HAPPY_ENOUGH_FOR_QUESTS)
            return;
        var achievables = TheAchievables;
        achievables.Increment(AchievableTag.QUEST_SPECIFIC_CUSTOMER_HAPPINESS, 1, subTag: (int)customer.Type);
        achievables.Increment(AchievableTag.QUEST_CUSTOMER_HAPPINESS, 1);
    }

    /// <summary>The market is as happy as its latest customers were.</summary>
    public void OnHappinessChanged(Customer customer, float oldValue, float newValue)
    {
        var done = ThePeople.Customers.FindAll(c => c.IsDoneShopping);
        if (done.Count == 0)
            return;
        var history = Context.HappinessHistory;
        float mood = done.Average(c => c.Happiness);
        // A new market is as happy as its first customers: counted up from zeros, it would look like a bad one for twenty visits.
        if (history.Count == 0)
            history.AddRange(Enumerable.Repeat(mood, HAPPINESS_HOSTORY_LENGHT));
        history.Insert(0, mood);
        if (history.Count > HAPPINESS_HOSTORY_LENGHT)
            history.RemoveRange(HAPPINESS_HOSTORY_LENGHT, history.Count - HAPPINESS_HOSTORY_LENGHT);
        Context.Happiness = history.Average();
    }

    public void OnElementUpgraded(ElementEntity entity)
    {
        int score = entity is ShelfEntity ? GameManager.SCORE_PER_SHELF_UPGRADE : GameManager.SCORE_PER_STRUCTURE_UPGRADE;
        CashManager.DoTransaction(Currency.SCORE, score, false);
        GreetingDuty.Know(entity);
        // The lesson is over: its reward wants to be seen.
        if (entity is not SupplierEntity || !TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_SUPPLIER, 1))
            return;
        TheFloor.Supplier?.HideIndicator(IndicatorTag.NEW);
        Context.UI_ADAPTER.SetSupplierMenuVisibility(false);
    }

    /// <summary>An order was won: it arrives on every shelf for the product.</summary>
    public void OnOrderingTerminalEvent(Product product)
    {
        var shelves = TheFloor.GetShelves(product);
        foreach (var shelf in shelves)
        {
            if (shelf.Entity.Choice != product.Index)
                shelf.ChangeProduct(product.Index, false, false);
            if (!shelf.FillUp(null, false))
                shelf.Restock();
        }
        TheAchievables.Increment(AchievableTag.TROPHY_ORDERING_TERMINAL, 1);
    }

    void OnValueChanged(Currency currency, int newValue, int oldValue)
    {
        int gain = newValue - oldValue;
        switch (currency)
        {
            case Currency.MONEY:
                Context.UI_ADAPTER.UpdateCreditBar(newValue);
                if (gain > 0)
                    Fly(Currency.COINS, currency);
                break;
            case Currency.VARO_POINTS:
                Context.UI_ADAPTER.UpdateVaroPointsBar(newValue);
                if (gain > 0)
                    Fly(Currency.VARO_POINTS, currency);
                if (Context.UI_ADAPTER.IsWatching)
                    TheHelp.Validate(this, HelpTag.MARKET_5);
                break;
        }

        void Fly(Currency picture, Currency gained)
        {
            // Without a giver the coins fly from the button that was pressed, if there is one.
            if (giver != null || !Context.UI_ADAPTER.Collect(gained))
                EffectManager.GetInstance().CreateCurrencyEffect(picture, EffectManager.CURRENCY_EFFECT_DURATION_SHORT, giver);
        }
    }

    void OnTrophyAchievedEvent(AchievableEntity trophy)
    {
        if (TheAchievables.GetOwed(trophy) is { } last)
            Quests.ShowQuestRewardDialog(last, Patience.LONG);
        else
            UIBanner.TellOfTrophy(trophy);
        // Happy customers win trophies, too.
        GameManager.WithoutPlaying(static () => CashManager.DoTransaction(Currency.SCORE, GameManager.SCORE_PER_ACHIEVEMENT, false));
        TrackingManager
            .GetInstance()
            .LogEvent(
                TrackingCategory.ACHIEVEMENT,
                TrackingAction.DONE,
                TrackingLabel.ACHIEVEMENT,
                CustomDimension.ACHIEVEMENT,
                trophy.ResId.ToString(System.Globalization.CultureInfo.InvariantCulture)
            );
    }

    public void ShowPresent(PresentTag size, DialogManager.OnDialogClickListener? listener = null) =>
        TheDialogs.ShowPresentDialog(size, listener);

    void LoadPost(PlayerEntity player) => LoadPost();

    /// <summary>Others are compared with the player.</summary>
    static void OnPlayerDetailsEvent(PlayerEntity player)
    {
        var self = ThePlayer.GetPlayer();
        TheDialogs.CreatePlayerDetailsDialog(player.Id == self.Id ? [self] : [self, player]);
    }

    /// <summary>But for those that nobody has filled yet: that costs money.</summary>
    static List<Shelf> CampaignShelves =>
        TheFloor.GetElements<Shelf>().FindAll(static s => s is { Type: ProductGroup.CAMPAIGN, IsBlank: false });

    /// <summary>The shelves of the month change what they sell, and the signs what they show.</summary>
    static void OnCampaignChanged(int index)
    {
        var (elements, shelves) = (TheFloor, CampaignShelves);
        var (got, paid) = (0, 0);
        GameManager.WithoutPlaying(() => (got, paid) = Deals.Replace(shelves, index));
        // A game that is new on this computer learns only now which month it is.
        if (got > 0 || paid > 0)
            UIBanner.TellOfCampaign(shelves[0], got, paid);
        foreach (var sign in new[] { elements.Advertisement, elements.OrderingTerminal })
            sign?.OnCampaignChanged(index);
    }

    /// <summary>It is announced first, and spent when it works: nobody loses one whose game ends in between.</summary>
    public void OnBoosterActivation(BoosterEntity booster) => Announce(booster.Type, () => booster.DoTransaction(-1));

    public void OnBoosterActivation(BoosterType type) => Announce(type, static () => true);

    void Announce(BoosterType type, Func<bool> spend)
    {
        var (sound, effect) = type switch
        {
            BoosterType.CLEAN_UP => (SoundTag.FX_BOOSTER_1, EffectTag.BOOSTER_1),
            BoosterType.FILL_UP => (SoundTag.FX_BOOSTER_2, EffectTag.BOOSTER_2),
            BoosterType.HAPPINESS => (SoundTag.FX_BOOSTER_3, EffectTag.BOOSTER_3),
        };
        TheSounds.Play(sound);
        TheDialogs.ShowSuccessDialog("Textures/UI/ui_icon_currency_10" + (int)type, effect, Work, playSound: false);

        void Work()
        {
            using var deed = new Deed();
            if (spend())
                Help(type);
        }
    }

    void Help(BoosterType type)
    {
        var (achievables, elements) = (TheAchievables, TheFloor);
        switch (type)
        {
            case BoosterType.CLEAN_UP:
                foreach (var rubbish in elements.GetElements<Rubbish>())
                    rubbish.CleanUp(false);
                achievables.Increment(AchievableTag.TROPHY_BOOSTER_CLEAN_UP, 1);
                break;
            case BoosterType.FILL_UP:
                elements.GetElements<Shelf>().ForEach(static shelf => shelf.Restock());
                achievables.Increment(AchievableTag.TROPHY_BOOSTER_FILL_UP, 1);
                break;
            case BoosterType.HAPPINESS:
                foreach (var customer in ThePeople.Customers)
                    customer.AddHappiness(CUSTOMER_HAPPINESS_BOOST);
                Context.HappinessHistory = [.. Enumerable.Repeat(1f, HAPPINESS_HOSTORY_LENGHT)];
                Context.Happiness = 1;
                EffectManager.GetInstance().CreateCurrencyEffect(Currency.HAPPINESS, EffectManager.CURRENCY_EFFECT_DURATION_SHORT);
                achievables.Increment(AchievableTag.TROPHY_BOOSTER_HAPPINESS, 1);
                break;
        }
    }
}
