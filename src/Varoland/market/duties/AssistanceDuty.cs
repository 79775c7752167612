namespace Varoland;

/// <summary>
/// The player goes shopping with a customer: the list stays in sight, and a tap on a shelf puts what is wanted into the cart.
/// </summary>
public sealed class AssistanceDuty : MarketDuty
{
    const AchievableTag LESSON = AchievableTag.TUTORIAL_QUEST_SHOPPING_LIST;
    const float EMOTION_SECONDS = 2;
    const float SEARCH_SECONDS = 1;

    /// <summary>So long, and so often, somebody waits for the player, who doesn't know yet how quickly a list is done.</summary>
    const float LONGEST_WAIT = 12;
    const int WAITS = 3;

    int waits;
    Customer? waiting;
    double patience;

    Customer? assisted;
    bool hasHelped;

    /// <summary>Wears a star.</summary>
    Customer? inNeed;

    UIStickyShoppingList? PinnedList => Market.UI_ADAPTER.MarketMain?.StickyShoppingList;

    protected override void Started()
    {
        TheFloor.OnAddToCartEvent.Listen(this, OnPurchase);
        ThePeople.OnActorDeletedEvent.Listen(this, OnActorDeleted);
        Repeat(SEARCH_SECONDS, SEARCH_SECONDS, () => PointOut());
    }

    // ---- the player learns of it ----

    /// <summary>On the way between the shelves, one of which holds something that is still wanted.</summary>
    public static bool CanHelp(Customer customer) => customer.IsWorkingOnShoppingList && Wishes(customer).Any(IsOffered);

    static IEnumerable<ShoppingList.Item> Wishes(Customer customer) =>
        customer.ShoppingList?.Items.Where(static i => !i.IsComplete()) ?? [];

    static bool IsOffered(ShoppingList.Item wish) =>
        TheFloor.GetElements<Shelf>().Exists(s => !s.IsEmpty && s.Product.Product.Equals(wish.Product));

    /// <summary>Best somebody whose whole list can be filled, and who has most of it before them.</summary>
    public static Customer? FindInNeed() =>
        ThePeople
            .Customers.Where(CanHelp)
            .OrderBy(static c => Wishes(c).Count(static w => !IsOffered(w)))
            .ThenByDescending(static c => Wishes(c).Sum(static w => w.DemandRemaining))
            .FirstOrDefault();

    /// <summary>From its lesson on until the player was told how, unless another lesson points at something else.</summary>
    static bool IsNew =>
        TheHelp.IsActive(HelpTag.SHOPPING_ASSITS_1)
        && TheAchievables.GetTutorial(LESSON) is { Noticed: true }
        && (!Tutorial.IsActive || TheAchievables.CurrentQuest?.Tag is LESSON or AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE)
        && !SpecialEventManager.GetInstance().IsRunning;

    /// <summary>Marks somebody who can be helped, as long as that is new.</summary>
    public Customer? PointOut()
    {
        bool isNew = IsNew;
        if (inNeed.Alive() is { } marked && !(isNew && CanHelp(marked)))
        {
            marked.HideIndicator(IndicatorTag.NEW);
            inNeed = null;
        }
        if (!isNew)
            return null;
        if (inNeed.Alive() == null && (inNeed = FindInNeed()) is { } next && Tutorial.IsCurrent(LESSON) && waits++ < WAITS)
            Hold(next);
        // What somebody feels shows first.
        if (inNeed is { IsIndicatorActive: false })
            inNeed.SetIndicator(IndicatorTag.NEW, "", true, 0);
        return inNeed;
    }

    /// <summary>Somebody waits while the player learns how to help them: else the list may be done before it is explained.</summary>
    public void Hold(Customer customer)
    {
        patience = Time.Now + LONGEST_WAIT;
        if (waiting == customer)
            return;
        waiting = customer;
        StartRoutine(WaitForHelp(customer));
    }

    IEnumerator<Wait> WaitForHelp(Customer customer)
    {
        var help = TheHelp;
        while (waiting == customer && (help.IsExplaining || Time.Now < patience))
        {
            // Whoever reads slowly has as long to try it.
            if (help.IsExplaining)
                patience = Time.Now + LONGEST_WAIT;
            // The market may have rested and gone on meanwhile.
            if (!customer.IsPaused)
                customer.OnPause(true);
            yield return Wait.Frame;
        }
        if (waiting == customer)
            waiting = null;
        if (ThePeople.HasActor(customer) && !TheGame.PassiveMode)
            customer.OnResume(true);
    }

    // ---- shopping together ----

    /// <summary>Pins a customer's list, or with none lets it go.</summary>
    public void Assist(Customer? customer)
    {
        (assisted, hasHelped) = (customer, false);
        if (customer != null)
            PinnedList?.SetCustomer(customer);
        else
        {
            waiting = null;
            PinnedList?.Hide();
        }
    }

    /// <summary>Marks the shelves that sell what is still wanted.</summary>
    public static void MarkShelves(ShoppingList? list)
    {
        foreach (var shelf in TheFloor.GetElements<Shelf>())
            shelf.UpdateAddToCartIndicator(list);
    }

    void OnPurchase(Shelf shelf)
    {
        if (assisted.Alive() is not { } customer)
            return;
        (waiting, hasHelped) = (null, true);
        shelf.AddToCart(customer);
        MarkShelves(customer.ShoppingList);
        PinnedList?.Bubble();
        customer.SetIndicator(IndicatorTag.EMOTICON_SHOPPING_ASSIST, "", false, EMOTION_SECONDS);
    }

    /// <summary>Whoever has only watched isn't thanked.</summary>
    public void Complete(bool success)
    {
        PinnedList?.Hide();
        if (!success || !hasHelped || assisted.Alive() is not { } customer)
            return;
        TheUI?.CameraController?.Show(customer, CameraController.ZoomFocus);
        customer.TriggerTapAnimation();
        CashManager.DoTransaction(Currency.SCORE, Market.Level * GameManager.SCORE_PER_HAPPINESS, false);
        EffectManager.GetInstance().CreateCurrencyEffect(Currency.HAPPINESS, EffectManager.CURRENCY_EFFECT_DURATION_SHORT, customer);
        TheHelp.Validate(this, HelpTag.SHOPPING_ASSITS_3);
        TheAchievables.Increment(AchievableTag.TROPHY_SHOPPING_ASSISTANCE, 1);
    }

    void OnActorDeleted(Actor actor)
    {
        if (actor == assisted)
            Assist(null);
    }
}
