/*
 * Keeps what a customer carries in step with the cart station, the hands' animation and the goods.
 * TryGrabCart takes a cart from the station and sets visit.HasStationCart; ReturnStationCart
 * clears that flag, tells the station and lets RemoveCart swap the cart for a bag or drop it.
 * SetCartFillState gives a simple cart to a customer who has none yet. TriggerGrab and GrabRoutine
 * empty the hands for a grab and show the cart again afterwards.
 */
namespace Varoland;

/// <summary>What the customer carries its goods in.</summary>
public sealed partial class Customer
{
    const float STATION_RANGE = 5;
    const float CART_TURN_SECONDS = 0.125f;

    /// <summary>A bag of goods is no cart.</summary>
    public bool HasCart => ShoppingCart is { HasObject: true, Type: not CartType.BAG };

    /// <summary>
    /// A bag gives 0, the same as empty hands.
    /// </summary>
    int CartKind => HasCart ? (int)ShoppingCart!.Type : 0;

    static int CartStationLevel => TheFloor.CartStation?.Level ?? 1;

    void ShowCartInHands() => SetAnimationValue(ANIM_VALUE_STATE, CartKind, false);

    void CreateCart(int level)
    {
        // ShoppingCart keeps its old value here, which may be null, so the callers use it with a
        // null check.
        if (!IsActiveAndEnabled || FindShoppingCartMountPoints(level, 1).Count == 0)
            return;
        ShoppingCart = ThePeople.SpawnShoppingCart(this, level);
    }

    void DropCart()
    {
        ShoppingCart?.ClearCart();
        ShoppingCart?.DestroyComponent();
        ShoppingCart = null;
        visit.HasStationCart = false;
    }

    /// <summary>Gives up the cart; goods go home in a bag.</summary>
    void RemoveCart()
    {
        if (!IsActiveAndEnabled)
            return;
        // HasCart turns false in both branches, as a bag doesn't count. Only DropCart clears
        // HasStationCart, so ReturnStationCart clears it before calling this.
        if (Amount > 0)
        {
            ShoppingCart = ThePeople.SpawnBag(this);
            ShoppingCart?.SetFillState(1, 1, 1, false);
        }
        else
            DropCart();
        ShowCartInHands();
    }

    /// <summary>A cart of the station is counted back once, wherever the customer gets rid of it.</summary>
    void ReturnStationCart()
    {
        if (!visit.HasStationCart)
            return;
        // Several ways out of the visit call this method; the cleared flag makes later calls do
        // nothing. The cart goes even if the station itself is gone.
        visit.HasStationCart = false;
        TheFloor.CartStation?.OnInteraction(this, Intent.RETURN_CART, out _);
        RemoveCart();
    }

    public void SetCartFillState(int amount)
    {
        if (ShoppingCart == null)
            CreateCart(1);
        // Only a customer who needs a cart, has one and never met an empty station fills it at
        // MarketLevel; for others the level is 1.
        bool own = visit.NeedsCart && HasCart && !visit.FoundNoCart;
        ShoppingCart?.SetFillState(amount, own ? MarketLevel : 1, CartStationLevel, IsChild);
    }

    /// <summary>The better station brings better carts, also for those who have one already.</summary>
    public void OnCartStationUpgraded()
    {
        if (!HasCart || !visit.HasStationCart)
            return;
        CreateCart(MarketLevel);
        ShoppingCart?.SetFillState(Amount, MarketLevel, CartStationLevel, IsChild);
        Delay(0, ShowCartInHands);
    }

    float TryGrabCart()
    {
        // Too far away, or the target is no station: the intent stays GRAB_CART, so the next idle
        // turn heads for the station again.
        if (CurrentInteractable is not CartStation station || Vector3.Distance(station.Object.Position, Object.Position) > STATION_RANGE)
        {
            CurrentState = State.IDLE;
            return 0.1f;
        }
        if (station.OnInteraction(this, Intent.GRAB_CART, out float duration))
        {
            visit.HasStationCart = true;
            CreateCart(MarketLevel);
            TriggerGrab(duration);
        }
        else
        {
            // Shopping goes on without a cart, but OnGrabbed then sends the customer to the till
            // as soon as its hands are full.
            visit.FoundNoCart = true;
            ShowEmoticon(IndicatorTag.EMOTICON_CART);
        }
        CurrentState = State.IDLE;
        CurrentIntent = Intent.ENTER_MARKET;
        return duration;
    }

    float ReturnCart()
    {
        ReturnStationCart();
        Navigator?.Pause();
        TriggerGrab(GRAB_SECONDS);
        CurrentIntent = Intent.LEAVE_MAP;
        CurrentState = State.IDLE;
        // Longer than the grab of 1.5 seconds, so that one is over before the customer sets out.
        return 2;
    }

    protected override void TriggerGrab(float duration)
    {
        Navigator?.Pause();
        SetAnimationValue(ANIM_VALUE_STATE, 0, false);
        // A grab is still running, and its routine will clear the flag; a second one would overlap
        // it, so only the cart is shown again.
        if (m_IsGrabbing)
        {
            ShowCartInHands();
            return;
        }
        base.TriggerGrab(duration);
        StartRoutine(GrabRoutine(duration));
    }

    // A customer who pushes a cart first steps beside it.
    IEnumerator<Wait> GrabRoutine(float duration)
    {
        if (CurrentInteractable is { } target)
        {
            if (target is Shelf shelf && visit.HasStationCart && ShoppingCart is { Type: > CartType.BASKET })
            {
                if (shelf.IsFlipped)
                    LookRight(true);
                else
                    LookLeft(true);
                yield return Wait.Seconds(CART_TURN_SECONDS);
            }
            LookInDirection(target.GetLookAtPosition(false) - Object.Position, false);
        }
        SetAnimationTrigger(ANIM_TRIGGER_GRAB, false);
        yield return Wait.Seconds(duration);
        m_IsGrabbing = false;
        ShowCartInHands();
    }
}
