namespace Varoland;

// The player goes shopping with a customer: the list stays in sight, and a tap on a shelf puts what is wanted into the cart.
public sealed partial class MarketObserver
{
    const float ASSIST_EMOTION_SECONDS = 2;
    const float ASSIST_HELP_DELAY = 0.5f;

    Customer? m_CurrentAssistedCustomer;

    UIStickyShoppingList? StickyShoppingList => Context.UI_ADAPTER.MarketMain?.StickyShoppingList;

    /// <summary>Pins a customer's list, or with none lets it go.</summary>
    public void OnStickyShoppingListStateChanged(Customer? customer)
    {
        m_CurrentAssistedCustomer = customer;
        if (customer != null)
            StickyShoppingList?.SetCustomer(customer);
        else
            StickyShoppingList?.Hide();
    }

    public static void OnStickyShoppingListUpdate(ShoppingList? list)
    {
        foreach (var shelf in ElementManager.GetInstance().GetElements<Shelf>())
            shelf.UpdateAddToCartIndicator(list);
    }

    void OnStickyShoopingListPurchase(Shelf shelf)
    {
        if (m_CurrentAssistedCustomer.Alive() is not { } customer)
            return;
        shelf.AddToCart(customer);
        OnStickyShoppingListUpdate(customer.ShoppingList);
        StickyShoppingList?.Bubble();
        customer.SetIndicator(IndicatorTag.EMOTICON_SHOPPING_ASSIST, "", false, ASSIST_EMOTION_SECONDS);
    }

    public void OnStickyShoopingListCompleted(bool success)
    {
        StickyShoppingList?.Hide();
        if (!success || m_CurrentAssistedCustomer.Alive() is not { } customer)
            return;
        UI.GetInstance()?.CameraController?.CenterCamera(customer, CameraController.ZoomFocus, true, false);
        customer.TriggerTapAnimation();
        CashManager.DoTransaction(Currency.SCORE, Context.Level, false);
        EffectManager.GetInstance().CreateCurrencyEffect(Currency.HAPPINESS, EffectManager.CURRENCY_EFFECT_DURATION_SHORT);
        HelpManager.GetInstance().Validate(this, HelpTag.SHOPPING_ASSITS_3, null, ASSIST_HELP_DELAY);
        AchievableManager.GetInstance().Increment(AchievableTag.TROPHY_SHOPPING_ASSISTANCE, 1);
    }

    void OnActorDeleted(Actor actor)
    {
        if (actor == m_CurrentAssistedCustomer)
            OnStickyShoppingListStateChanged(null);
    }
}
