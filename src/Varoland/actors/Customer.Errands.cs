/*
 * Drives a customer's visit: CurrentState decides which of OnIdle, OnMove, OnWait and
 * OnInteraction runs, and CurrentIntent picks the branch inside. OnIdle finds a target and sets
 * out, OnMove and OnWait watch the way and the line, and OnInteraction does the deed, sets the
 * next intent where one is due and returns to IDLE. A smooth visit enters, grabs products until
 * the list is complete, pays, leaves the market, returns its cart and leaves the map. All of them
 * share CurrentInteractable, which can be null once a target is removed, and the flags and
 * counters in visit.
 */
namespace Varoland;

/// <summary>The errands of a visit: what the customer does in each state by its intent, and what comes next.</summary>
public sealed partial class Customer
{
    public const float INTERACTION_RANGE = 0.5f;
    public const float RUBBISH_CHANCE = 0.1f;
    /// <summary>
    /// How far the destination that was really set may lie from the wished place before the target
    /// counts as out of reach.
    /// </summary>
    const float REACHABLE_RANGE = 0.75f;
    const float LINE_RANGE = 1.2f;
    const float IDLE_PAUSE = 0.5f;
    const float FAILURE_PAUSE = 2;
    const float GRAB_SECONDS = 1.5f;

    // ---- idle: choose where to go ----

    protected override float OnIdle()
    {
        if (!visit.HasBegun)
            return DEFAULT_UPDATE_INTERVAL;
        // A customer who is greeting the player can't set out yet; that must not count as a way that failed.
        if (IsAnimationPending)
            return IDLE_PAUSE;
        switch (CurrentIntent)
        {
            case Intent.GRAB_PRODUCT or Intent.CHECKOUT:
                // A new target starts with a clean count, since CheckTargetReached treats an empty
                // shelf differently once the customer has waited there.
                visit.EmptyTurns = 0;
                return AcquireTarget() ? IDLE_PAUSE : FAILURE_PAUSE;
            case Intent.ENTER_MARKET:
                SetDestination(MarketEntrance);
                break;
            case Intent.LEAVE_MARKET:
                LeaveMarket();
                break;
            case Intent.GRAB_CART or Intent.RETURN_CART:
                FindCartStation();
                break;
            case Intent.LEAVE_MAP:
                CurrentInteractable?.RemoveActor(this);
                // Covers customers who skipped RETURN_CART, for example because no way led to the
                // station.
                ReturnStationCart();
                SetDestination(ThePeople.PositionExit);
                break;
            default:
                ShopOn();
                break;
        }
        return IDLE_PAUSE;
    }

    /// <summary>Nothing keeps it any more from what it came for.</summary>
    void ShopOn()
    {
        // Being done is asked first: after payment the list can still be complete, and would send
        // the customer to the till again.
        CurrentIntent =
            IsDoneShopping ? Intent.LEAVE_MARKET
            : ShoppingList is { IsComplete: true } ? Intent.CHECKOUT
            : Intent.GRAB_PRODUCT;
        CurrentState = State.IDLE;
    }

    /// <summary>Sets out for something; false when it isn't there or no way leads to it.</summary>
    bool HeadFor(Interactable? target)
    {
        // Stored even when null, so that a former target isn't taken for the present one.
        CurrentInteractable = target;
        if (target == null)
            return false;
        SetDestination(target);
        return CurrentState == State.MOVING && !Navigator!.TargetUnReachable;
    }

    /// <summary>Heads for the next shelf or a till; false when there is none.</summary>
    bool AcquireTarget()
    {
        var target = CurrentIntent == Intent.CHECKOUT ? ThePeople.FindCheckout(this) : (Interactable?)FindClosestShelf();
        CurrentInteractable = target;
        if (target != null)
        {
            var place = target.GetWaitingPosition(this, 0);
            SetDestination(place);
            // A place 0.5 from the destination set is good enough; at 1 the target is given up.
            // The result is still true, because something was found and only the short pause is
            // needed before the next try.
            if (CurrentState == State.MOVING && Vector3.Distance(GetDestination(), place) <= REACHABLE_RANGE)
                return true;
            MarkCurrentItemAsChecked();
            CurrentState = State.IDLE;
            return true;
        }
        if (CurrentIntent == Intent.CHECKOUT)
            CurrentIntent = Intent.LEAVE_MARKET;
        else
        {
            OnFailure();
            // An open line without a shelf is marked and the search goes on after the pause. With
            // no current item left, the customer pays for what it has, or leaves if that is
            // nothing.
            if (CurrentItem != null)
            {
                ShowEmoticon(IndicatorTag.EMOTICON_PRODUCT);
                MarkCurrentItemAsChecked();
            }
            else
                CurrentIntent = Amount <= 0 ? Intent.LEAVE_MARKET : Intent.CHECKOUT;
        }
        CurrentState = State.IDLE;
        return false;
    }

    /// <summary>The nearest shelf among those for the lines that were tried least.</summary>
    Shelf? FindClosestShelf()
    {
        if (ShoppingList is not { } list)
            return null;
        // Serves as a fallback: if no shelf turns up, AcquireTarget still knows which product to
        // complain about.
        visit.CurrentItem = list.Next();
        // Lines tried 0, 0 and 1 times leave only the first two in the race, even if the third has
        // the nearest shelf. So one product that is hard to get can't hold up the others.
        var open = list.Items.Where(i => !i.IsComplete() && !i.Failed).OrderBy(i => i.TimesChecked).ToList();
        if (open.Count == 0)
        {
            visit.CurrentItem = null;
            return null;
        }
        Shelf? best = null;
        float bestDistance = float.MaxValue;
        foreach (var item in open.Where(i => i.TimesChecked == open[0].TimesChecked))
        {
            if (ThePeople.FindShelf(this, item.Product) is not { } shelf)
                continue;
            float distance = Vector2.Distance(new(shelf.Position.X, shelf.Position.Y), Position);
            // On equal distances the earlier line keeps its place.
            if (distance >= bestDistance)
                continue;
            (best, bestDistance) = (shelf, distance);
            visit.CurrentItem = list.LatestItem = item;
        }
        return best;
    }

    void FindCartStation()
    {
        if (HeadFor(TheFloor.CartStation))
            return;
        // Without a station it shops, or goes home, as it is.
        CurrentIntent = CurrentIntent == Intent.RETURN_CART ? Intent.LEAVE_MAP : Intent.ENTER_MARKET;
        // HeadFor may have left the state at MOVING towards a station that can't be reached, so it
        // is set back for the new intent.
        CurrentState = State.IDLE;
    }

    void LeaveMarket()
    {
        // Frees the place in line at the last target before the way out begins.
        CurrentInteractable?.RemoveActor(this);
        SetDestination(ThePeople.MarketExit);
        visit.IsPatient = false;
        StopPatience();
        ShowFarewell();
        CurrentState = State.MOVING;
    }

    // ---- moving: has it arrived? ----

    protected override float OnMove()
    {
        if (!visit.HasBegun)
            return DEFAULT_UPDATE_INTERVAL;
        // While the customer still greets, its speed is left alone.
        if (!IsAnimationPending)
            SetWalkingSpeed();
        switch (CurrentIntent)
        {
            case Intent.CHECKOUT:
                CheckoutReached();
                return 0.625f;
            case Intent.LEAVE_MARKET:
                if (HasArrived(ThePeople.MarketExit))
                {
                    // A bag isn't a cart, so whoever carries one goes straight home.
                    CurrentIntent = HasCart ? Intent.RETURN_CART : Intent.LEAVE_MAP;
                    CurrentState = State.IDLE;
                }
                return DEFAULT_UPDATE_INTERVAL;
            case Intent.LEAVE_MAP:
                if (HasArrived(ThePeople.PositionExit))
                    LeaveForGood();
                return DEFAULT_UPDATE_INTERVAL;
            case Intent.ENTER_MARKET:
                if (IsDestinationInRange(0))
                {
                    CurrentIntent = Intent.GRAB_PRODUCT;
                    CurrentState = State.IDLE;
                }
                return 0.1f;
            default:
                return CheckTargetReached() + DEFAULT_UPDATE_INTERVAL;
        }
    }

    /// <summary>
    /// A destination that had to be changed means the customer isn't there yet, whatever the range
    /// says.
    /// </summary>
    bool HasArrived(Vector3 place) => !UpdateDestination(place, INTERACTION_RANGE) && IsDestinationInRange(0);

    /// <summary>A customer who comes near the end of a line belongs to it, so that the next one goes behind.</summary>
    bool HasArrived(Interactable interactable)
    {
        var place = interactable.GetWaitingPosition(this, 0);
        // Joining happens before the arrival test: at a distance of 1 the customer already has its
        // place in line but may still be walking.
        if (Vector3.Distance(place, Object.Position) < LINE_RANGE)
            interactable.StandInLine(this, 0);
        return !UpdateDestination(place, LINE_STEP) && IsDestinationInRange(0);
    }

    void LeaveForGood()
    {
        // Customers can be removed from here while they still have a station cart, for instance
        // when no way leads out; without this call it would never be counted back.
        ReturnStationCart();
        ThePeople.RemoveCustomer(this);
    }

    /// <summary>
    /// Returns the seconds that OnMove adds to its usual interval.
    /// </summary>
    float CheckTargetReached()
    {
        const float again = 0.125f;
        if (CurrentInteractable is not { } target)
        {
            // The shelf or till that this customer was heading for has been removed.
            OnFailure();
            CurrentState = State.IDLE;
            return again;
        }
        if (!HasArrived(target))
            return again;
        switch (target)
        {
            // Must stand before the next case. A count above 0 means the customer has already
            // waited here and only moved up, so it goes on waiting; at 0 it has just come to an
            // empty shelf and looks for another target.
            case Shelf { IsEmpty: true } when visit.EmptyTurns > 0:
                CurrentState = State.WAITING;
                return again;
            case Shelf { IsEmpty: true }:
                StandStill();
                ShowEmoticon(IndicatorTag.EMOTICON_PRODUCT);
                OnFailure();
                CurrentState = State.IDLE;
                return FAILURE_PAUSE;
            case CartStation { IsEmpty: true } when CurrentIntent == Intent.GRAB_CART:
                ShowEmoticon(IndicatorTag.EMOTICON_CART);
                visit.FoundNoCart = true;
                CurrentIntent = Intent.GRAB_PRODUCT;
                CurrentState = State.IDLE;
                return again;
            default:
                visit.EmptyTurns = 0;
                TakeTurn(target);
                return again;
        }
    }

    void CheckoutReached()
    {
        if (CurrentInteractable is not Checkout checkout)
        {
            OnFailure();
            // The till it was heading for is gone; another one will do.
            CurrentState = State.IDLE;
            return;
        }
        // OnCheckoutStateChanged is asked only on arrival; if it has picked another till, no turn
        // is taken at this one.
        if (HasArrived(checkout) && !OnCheckoutStateChanged())
            TakeTurn(checkout);
    }

    // ---- waiting in line ----

    protected override float OnWait()
    {
        if (!visit.HasBegun)
            return DEFAULT_UPDATE_INTERVAL;
        // These intents have no line to wait in; IDLE lets OnIdle set the way again.
        if (CurrentIntent is Intent.ENTER_MARKET or Intent.LEAVE_MARKET or Intent.LEAVE_MAP)
            CurrentState = State.IDLE;
        else
            WaitInLine();
        return DEFAULT_UPDATE_INTERVAL;
    }

    void WaitInLine()
    {
        if (CurrentInteractable is not { } target)
        {
            OnFailure();
            CurrentState = State.IDLE;
            return;
        }
        switch (target)
        {
            case Shelf { IsEmpty: true }:
                // Returns before the common end below, which would reset EmptyTurns and take a
                // turn at an empty shelf.
                WaitForGoods(target);
                return;
            case Checkout checkout:
                var ahead = -checkout.GetQueueDirection(this);
                ParkCart(ahead);
                LookInDirection(ahead, false);
                // Only a till that is closed or full is left from here; if there is no other, the
                // customer keeps its place.
                if ((!checkout.IsServing || checkout.IsFull) && MoveToShortestCheckout(checkout))
                    return;
                break;
            case CartStation station:
                LookInDirection(station.GetQueueDirection(), false);
                break;
            default:
                LookInDirection(target.GetCenter() - Object.Position, false);
                break;
        }
        visit.EmptyTurns = 0;
        // The line has moved up if the destination changed; otherwise the customer stands where it
        // should and may take its turn.
        if (UpdateDestination(target, LINE_STEP))
            CurrentState = State.MOVING;
        else
            TakeTurn(target);
    }

    /// <summary>It says what it wants, and its mood sinks until somebody fills the shelf.</summary>
    void WaitForGoods(Interactable shelf)
    {
        if (visit.EmptyTurns++ == 0)
            ShowEmoticon(IndicatorTag.EMOTICON_PRODUCT);
        if (UpdateDestination(shelf, LINE_STEP))
            CurrentState = State.MOVING;
        // With customerEmptyShelfTurns at 4, the mood sinks on the 4th, 8th and 12th turn. The
        // lower bound of 1 prevents a division by zero, so a setting of 0 makes every turn count.
        if (visit.EmptyTurns % Math.Max(1, TheGame.MarketData.customerEmptyShelfTurns) != 0)
            return;
        OnFailure();
        if (!IsIndicatorActive && CurrentItem is { } wanted)
            SetIndicator(IndicatorTag.EMOTICON_PRODUCT, IDFactory.GetProductId(wanted.Product), false, EMOTICON_SECONDS);
    }

    bool MoveToShortestCheckout(Checkout current)
    {
        var open = ThePeople.FindAvailableCheckouts().Where(c => c != current).MinBy(CountOthers);
        // MinBy gives null when no other till is available.
        if (open == null)
            return false;
        ChangeCheckout(open);
        return true;
    }

    /// <summary>Who pays at a till before somebody who goes there now: also those on their way.</summary>
    public int CountOthers(Checkout till) =>
        ThePeople.Customers.Count(c => c != this && c.CurrentIntent == Intent.CHECKOUT && c.CurrentInteractable == till);

    void ChangeCheckout(Checkout next)
    {
        // Has to come before the new target is stored, or the place in the old line would stay
        // taken.
        CurrentInteractable?.RemoveActor(this);
        CurrentInteractable = next;
        SetDestination(next);
    }

    /// <summary>Tills were opened, closed or filled up: moves on to another one if that helps, and tells whether it did.</summary>
    public bool OnCheckoutStateChanged()
    {
        // Somebody in the middle of paying is in another state and isn't moved.
        if (!IsActiveAndEnabled || CurrentIntent != Intent.CHECKOUT || CurrentState is not (State.MOVING or State.WAITING))
            return false;
        var open = ThePeople.FindAvailableCheckouts();
        if (open.Count == 0)
            return false;
        var current = CurrentInteractable as Checkout;
        // A closed or missing till counts as the worst place, so any other open one is better. In
        // line the index counts, and on the way the number of others. From place 3, a till with 2
        // others is chosen and one with 4 is not; several better ones are drawn by lot.
        int place =
            current is not { IsServing: true } ? int.MaxValue
            : current.IsInLine(this) ? current.GetWaitingIndex(this, 0)
            : CountOthers(current);
        // Nobody gives up a place in line for a worse one, and whoever is about to pay stays.
        if (place < 2 || open.FindAll(c => c != current && CountOthers(c) < place).Random() is not { } other)
            return false;
        ChangeCheckout(other);
        return true;
    }

    // ---- interacting ----

    protected override float OnInteraction()
    {
        if (!visit.HasBegun)
            return DEFAULT_UPDATE_INTERVAL;
        return CurrentIntent switch
        {
            Intent.GRAB_PRODUCT => TryGrabProduct(),
            Intent.CHECKOUT => PayForProducts(),
            Intent.GRAB_CART => TryGrabCart(),
            Intent.LEAVE_MARKET or Intent.RETURN_CART => ReturnCart(),
            _ => UseThing(),
        };
    }

    /// <summary>Does there what the thing answers to, and shops on.</summary>
    float UseThing()
    {
        // Keeps this value when there is no target, as the call below is then skipped.
        float duration = DEFAULT_UPDATE_INTERVAL;
        CurrentInteractable?.OnInteraction(this, CurrentIntent, out duration);
        ShopOn();
        return duration;
    }

    float TryGrabProduct()
    {
        // The very first customer drops nothing: the lesson is about greeting.
        if (Host.Random.NextDouble() < RUBBISH_CHANCE && !Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_CUSTOMER))
            TheFloor.CreateRubbish(this, Enum.GetValues<RubbishTag>().Where(t => t.IsDropable()).Random());
        if (CurrentInteractable is not { } target)
        {
            CurrentState = State.IDLE;
            return DEFAULT_UPDATE_INTERVAL;
        }
        // The goods may have changed since the shelf was chosen. Returning here leaves the line
        // unmarked, so it isn't put behind the others for this.
        if (target is Shelf changed && CurrentItem is { } wanted && !wanted.Product.Equals(changed.Product.Product))
        {
            LookInDirection(target.GetLookAtPosition(false) - Object.Position, false);
            StandStill();
            ShowEmoticon(IndicatorTag.EMOTICON_PRODUCT);
            OnFailure();
            CurrentState = State.IDLE;
            return FAILURE_PAUSE;
        }
        TriggerGrab(GRAB_SECONDS);
        if (target.OnInteraction(this, Intent.GRAB_PRODUCT, out float duration))
            OnGrabbed();
        else
            ChangeHappiness(visit.GainPerItem, -1);
        // Marked after success and failure alike, so that the next search starts with lines tried
        // less often.
        MarkCurrentItemAsChecked();
        CurrentState = State.IDLE;
        ChangeHappiness(CustomerPreferences.FRESHNESS, PreferenceWeight.SUCCESS, 0);
        return duration;
    }

    void OnGrabbed()
    {
        Remember(IndicatorTag.SUCCESS, CurrentItem?.Product);
        // If neither condition holds, the intent stays GRAB_PRODUCT and the next idle turn looks
        // for another shelf.
        if (ShoppingList is { IsComplete: true })
        {
            ChangeHappiness(visit.GainPerItem, 1);
            CurrentIntent = Intent.CHECKOUT;
        }
        else if (visit.FoundNoCart && Amount >= CAPACITY_BASE + (HasImpulsiveBuy ? 1 : 0))
            CurrentIntent = Intent.CHECKOUT;
    }

    float PayForProducts()
    {
        if (CurrentInteractable is not Checkout checkout)
        {
            CurrentState = State.IDLE;
            return DEFAULT_UPDATE_INTERVAL;
        }
        // All ratings of the visit are added before the till gets its turn with the customer.
        Happiness += visit.GainPerItem;
        ChangeHappiness(
            CustomerPreferences.DECORATION,
            visit.DecorCount >= DecorAmountSuccess ? PreferenceWeight.SUCCESS
                : visit.DecorCount > 0 ? PreferenceWeight.PARTIAL
                : PreferenceWeight.FAIL,
            1
        );
        ChangeHappiness(CustomerPreferences.SWIFTNESS, PreferenceWeight.SUCCESS, 1);
        // No rubbish is a success, and anything from 1 to just below RUBBISH_AMOUNT_FAIL counts in
        // part.
        ChangeHappiness(
            CustomerPreferences.TIDINESS,
            visit.RubbishCount == 0 ? PreferenceWeight.SUCCESS
                : visit.RubbishCount < RUBBISH_AMOUNT_FAIL ? PreferenceWeight.PARTIAL
                : PreferenceWeight.FAIL,
            1
        );
        checkout.OnInteraction(this, Intent.CHECKOUT, out float duration);
        ParkCart(-checkout.GetQueueDirection(null));
        TriggerGrab(duration);
        CurrentIntent = Intent.LEAVE_MARKET;
        CurrentState = State.IDLE;
        Navigator?.Pause();
        // The flag set below keeps a purchase from being told twice, and makes ShopOn choose the
        // way out from now on.
        if (!IsDoneShopping)
        {
            visit.HasPaid = true;
            OnPurchaseCompletedEvent.Tell();
        }
        visit.IsDoneShopping = true;
        return duration;
    }

    // ---- nowhere to go ----

    const int EXIT_TRIES = 15;

    protected override void OnTaregtUnreachable()
    {
        if (!Object.IsActiveInHierarchy)
            return;
        base.OnTaregtUnreachable();
        StandStill();
        CurrentState = State.UNREACHABLE;
        // Each goal that can't be reached gives way to a later step of the visit. Grabbing a
        // product or a cart has no case here: the intent stays, and only the failure is noted.
        switch (CurrentIntent)
        {
            case Intent.CHECKOUT:
                CurrentIntent = Intent.LEAVE_MARKET;
                break;
            case Intent.ENTER_MARKET:
                CurrentIntent = Intent.RETURN_CART;
                break;
            case Intent.RETURN_CART:
                ReturnStationCart();
                CurrentIntent = Intent.LEAVE_MAP;
                break;
            // The player may still free somebody who is walled in; at last it finds its own way.
            case Intent.LEAVE_MARKET when ++visit.FailedExits < EXIT_TRIES:
                break;
            // The guard above counts first and then compares, so 14 failed exits keep the customer
            // trying and the 15th falls through to here. LEAVE_MAP gets no further tries. The
            // return skips OnFailure, as the customer has just been removed.
            case Intent.LEAVE_MARKET or Intent.LEAVE_MAP:
                LeaveForGood();
                return;
        }
        OnFailure();
    }
}
