/*
 * Carries a customer through a visit from the pool and back. Init replaces the visit, draws the
 * mood, derives speed and patience and starts SetUpRoutine, which draws the list, picks the first
 * intent and sets HasBegun last. Until then GetAction lets nobody storm out, OnResume leaves
 * patience alone and no happiness enters the statistics. After that each turn ages the customer,
 * and pausing and resuming stop and restart its patience. DisableCustomer gives back place and
 * cart but leaves the visit readable until the next Init.
 */
namespace Varoland;

/// <summary>
/// A shopper. One second after it appears it knows what it wants, and from then on it goes about its errands until it has left the map
/// and returns to the pool.
/// </summary>
public sealed partial class Customer : Actor
{
    /// <summary>
    /// What fits in the arms. It is also the limit for wanting a cart: a demand of 5 goes without,
    /// 6 needs one.
    /// </summary>
    public const int CAPACITY_BASE = 5;
    public const float CUSTOMER_SPEED_BASE = 0.75f;
    public const float CUSTOMER_SPEED_BONUS = 0.25f;
    public const float CUSTOMER_SPEED_SENIOR = 0.5f;
    public const float CUSTOMER_BASE_DURATION = 180;
    public const float CAMPAIGN_SHOPPING_FREQUENCY = 0.33f;
    /// <summary>
    /// RunPatience starts the routine under this name and StopPatience stops it by the same one, so
    /// both must keep using it.
    /// </summary>
    public const string SWIFTNESS_ROUTINE = "SwiftnessRoutine";
    const float SET_UP_SECONDS = 1;
    /// <summary>
    /// Sixteen turns add 1 to Lifetime, which UpdateNavigationPriority subtracts from the priority
    /// of a moving customer.
    /// </summary>
    const float AGE_PER_TURN = 0.0625f;

    /// <summary>Raised once a visit, when the customer has paid or storms out; <see cref="HasPaid"/> tells which.</summary>
    public Event<System.Action> OnPurchaseCompletedEvent => visit.PurchaseCompleted;

    /// <summary>
    /// The cast relies on CreateEntity below and on Init being given a CustomerEntity; another kind
    /// of entity would throw here.
    /// </summary>
    public new CustomerEntity Entity => (CustomerEntity)base.Entity;

    protected override ActorEntity CreateEntity() => new CustomerEntity();

    public CustomerGroup Type => Entity.Type;
    public int AgeGroup => Type.GetAgeGroup();
    public bool IsChild => AgeGroup == AGE_GROUP_CHILD;

    /// <summary>It has paid or is storming out.</summary>
    public bool IsDoneShopping => visit.IsDoneShopping;

    public bool HasPaid => visit.HasPaid;
    public Vector3 MarketEntrance => visit.MarketEntrance;

    /// <summary>
    /// Without a market this falls back to 1, so the patience computed from it does not become
    /// zero.
    /// </summary>
    static int MarketLevel => TheGame.Market?.Level ?? 1;

    /// <summary>
    /// The list is indexed by the number of the enum member, so its order has to match the enum. A
    /// missing or shorter list means NONE.
    /// </summary>
    PreferenceLevel LevelOf(CustomerPreferences preference) =>
        Entity.Preferences is { } all && (int)preference < all.Count ? all[(int)preference] : PreferenceLevel.NONE;

    int Swiftness => (int)LevelOf(CustomerPreferences.SWIFTNESS);

    /// <summary>
    /// Seniors walk at 0.5 whatever their preference. For others each step of Swiftness adds 0.25,
    /// so 2 gives 1.25.
    /// </summary>
    float Speed => AgeGroup == AGE_GROUP_SENIOR ? CUSTOMER_SPEED_SENIOR : CUSTOMER_SPEED_BASE + CUSTOMER_SPEED_BONUS * Swiftness;

    // ---- appearing ----

    public override void Init(ActorEntity entity, string customerName, Vector3 position)
    {
        // Must come first, since everything below writes into the visit; replacing it later would
        // lose those values.
        visit = new();
        base.Init(entity, customerName, position);
        visit.Happiness = float.Lerp(HAPPINESS_MIN, HAPPINESS_MAX, (float)Host.Random.NextDouble());

        Navigator?.Agent.Speed = Speed;
        // Speed and Swiftness both shorten patience. At market level 1, a Swiftness of 0 gives 180
        // / 0.75 = 240 seconds and 1 gives 180 / (1 * 2) = 90. PatienceLeft is filled too, so that
        // Duration is right before the clock starts.
        visit.Patience = visit.PatienceLeft = MarketLevel * CUSTOMER_BASE_DURATION / (Speed * (Swiftness + 1));
        LikeCampaignProduct();
        StartRoutine(SetUpRoutine());
    }

    /// <summary>For customers who are already in the market when it opens.</summary>
    public void InitializeForWarmUp(ActorEntity entity, string customerName, Vector3 position)
    {
        Init(entity, customerName, position);
        // Set after Init, which would otherwise discard it with the old visit. SetUpRoutine reads
        // it only after its first wait, so it is still in time.
        visit.BeginsInside = true;
    }

    // Some visitors have heard of this month's product.
    void LikeCampaignProduct()
    {
        var game = TheGame;
        // About one visitor in three gets past the draw. It also needs some liked products already
        // and a market of at least the campaign level.
        if (
            Host.Random.NextDouble() > CAMPAIGN_SHOPPING_FREQUENCY
            || Entity.ShoppingList is not { Count: > 0 } liked
            || MarketLevel < game.MARKET_LEVEL_CAMPAIGN
        )
            return;
        var campaign = TheLists.Products.FirstOrDefault(p => p.m_Type == ProductGroup.CAMPAIGN && p.m_Index == game.CampaignIndex);
        // Added only if not yet liked. Init calls this before SetUpRoutine, because the shopping
        // list is drawn from what is liked.
        if (campaign != null && !liked.Any(p => p.Equals(campaign.Product)))
            liked.Add(new(campaign.m_Type, campaign.m_Index));
    }

    IEnumerator<Wait> SetUpRoutine()
    {
        yield return Wait.Seconds(SET_UP_SECONDS);
        var events = SpecialEventManager.GetInstance();
        GenerateShoppingList(events.IsProductEventActive ? events.GetEventProduct()?.Product : null);
        if (HasCart)
            DropCart();
        // Demand is known only once the list has been generated.
        visit.NeedsCart = Demand > CAPACITY_BASE;
        CurrentIntent = visit.NeedsCart && !visit.FoundNoCart ? Intent.GRAB_CART : Intent.ENTER_MARKET;
        UpdateExpression();
        visit.MarketEntrance = ThePeople.MarketEntrance;
        // RunPatience returns early without this flag, so the order of these two lines matters.
        visit.IsPatient = true;
        RunPatience();
        ShowCartInHands();
        // Replaces the intent chosen above, since someone already inside has no need to walk to
        // the carts or the entrance.
        if (visit.BeginsInside)
            StartInside();
        CurrentState = State.IDLE;
        // Comes last, so that no turn can make a customer storm out before it has a list and an
        // intent.
        visit.HasBegun = true;
    }

    void StartInside()
    {
        // If the station has no cart to give, the customer starts without one. HasStationCart
        // records a successful grab, so that the cart is known to be missing there.
        if (visit.NeedsCart && TheFloor.CartStation is { } station && station.GrabCart())
        {
            visit.HasStationCart = true;
            CreateCart(MarketLevel);
        }
        ShowCartInHands();
        CurrentIntent = Intent.GRAB_PRODUCT;
    }

    protected override string CreateName() =>
        ResourceManager.GetNames(Type, IsMale) is { Length: > 0 } names ? names[Host.Random.Next(names.Length)] : base.CreateName();

    // ---- leaving ----

    /// <summary>Back to the pool, with nothing that belongs to the market.</summary>
    public void DisableCustomer()
    {
        Decor.RemoveCustomer(this);
        StopPatience();
        CurrentInteractable?.RemoveActor(this);
        CurrentInteractable = null;
        ReturnStationCart();
        if (ShoppingCart != null)
            DropCart();
        // The customer counts as not begun while pooled, so a resume does not start its patience
        // again.
        visit.HasBegun = false;
    }

    protected override void Destroyed()
    {
        StopPatience();
        base.Destroyed();
    }

    // ---- turns ----

    protected override Action GetAction(State state)
    {
        // Passes on CurrentState rather than the argument, because OnRageQuit may just have set it
        // to IDLE.
        if (visit.HasBegun && Happiness <= 0)
            OnRageQuit();
        visit.Lifetime += AGE_PER_TURN;
        return base.GetAction(CurrentState);
    }

    /// <summary>Who is being served is never pushed, and who has been here long goes first.</summary>
    protected override void UpdateNavigationPriority(State state)
    {
        // An unreachable customer keeps the priority it had. A moving one starts at 90 and falls
        // with age: 480 turns make a Lifetime of 30 and a priority of 60, and it never drops below
        // 0.
        if (state == State.UNREACHABLE)
            return;
        NavigationPriority = state switch
        {
            State.IDLE => 99,
            State.MOVING => (int)Math.Clamp(90 - visit.Lifetime, 0, 90),
            State.WAITING => 98,
            _ => 0,
        };
    }

    // ---- standing still while the game does ----

    public override void OnPause(bool pauseNavigator)
    {
        if (!IsActiveAndEnabled)
            return;
        base.OnPause(pauseNavigator);
        StopPatience();
    }

    protected override void Vanish()
    {
        base.Vanish();
        ShoppingCart?.HideCart();
    }

    public override void OnResume(bool resumeNavigator)
    {
        // The base call comes first because RunPatience gives up while IsPaused. A customer still
        // setting up is left to SetUpRoutine, which starts the patience itself.
        base.OnResume(resumeNavigator);
        if (visit.HasBegun)
            RunPatience();
        ShoppingCart?.ShowCart();
        if (!m_IsGrabbing)
            ShowCartInHands();
    }

    public override void OnSelected(Selector selector)
    {
        base.OnSelected(selector);
        if (!m_IsGrabbing)
            TriggerTapAnimation();
    }

    protected override void OnIntentChanged(Intent newIntent, Intent oldIntent)
    {
        base.OnIntentChanged(newIntent, oldIntent);
        // Records the mood at the moment of turning to leave. GoOn restores the intent while
        // HasBegun is false, so a customer who was already leaving is not counted twice.
        if (newIntent == Intent.LEAVE_MARKET && visit.HasBegun)
            StatisticsManager.GetInstance().AddHappinessValue(AgeGroup, Happiness, GameClock.GetInstance().Days);
    }

    protected override IEnumerator<Wait> WaitForAnimFinish()
    {
        var steps = base.WaitForAnimFinish();
        // Passes on each wait of the base routine, so the cart returns to the hands only when the
        // animation is over, and not during a grab.
        while (steps.MoveNext())
            yield return steps.Current;
        if (!m_IsGrabbing)
            ShowCartInHands();
    }
}
