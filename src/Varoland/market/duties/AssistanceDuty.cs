namespace Varoland;

/// <summary>
/// The player goes shopping with a customer: the list stays in sight, and a tap on a shelf puts what is wanted into the cart.
/// </summary>
public sealed class AssistanceDuty : MarketDuty
{
    const float EMOTION_SECONDS = 2;

    Customer? assisted;

    UIStickyShoppingList? PinnedList => Market.UI_ADAPTER.MarketMain?.StickyShoppingList;

    protected override void Started()
    {
        TheFloor.OnAddToCartEvent.Listen(this, OnPurchase);
        ThePeople.OnActorDeletedEvent.Listen(this, OnActorDeleted);
    }

    /// <summary>Pins a customer's list, or with none lets it go.</summary>
    public void Assist(Customer? customer)
    {
        assisted = customer;
        if (customer != null)
            PinnedList?.SetCustomer(customer);
        else
            PinnedList?.Hide();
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
        shelf.AddToCart(customer);
        MarkShelves(customer.ShoppingList);
        PinnedList?.Bubble();
        customer.SetIndicator(IndicatorTag.EMOTICON_SHOPPING_ASSIST, "", false, EMOTION_SECONDS);
    }

    public void Complete(bool success)
    {
        PinnedList?.Hide();
        if (!success || assisted.Alive() is not { } customer)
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
