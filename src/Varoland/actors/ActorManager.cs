/*
 * Keeps the list of figures on the floor and a pool of customer objects that are switched on and
 * off instead of being built for every visit. A pooled customer counts as free when it is not in
 * that list, so adding and removing there is what lends it out and takes it back. Init sets the
 * Controller and must come before InitActors, which builds the pool, starts the flow and places
 * the staff. Newcomers of every sort pass through OnActorCreated and leavers through
 * OnActorDeleted, which connect and disconnect input and tell the listeners. Leave and ComeBack
 * carry the people over while the player is elsewhere.
 */
namespace Varoland;

/// <summary>Knows every walking figure of the market, keeps the pool of customers, and finds shelves, tills and staff for them.</summary>
public sealed partial class ActorManager : Singleton<ActorManager>
{
    public delegate void OnActorEventListener(Actor actor);

    public delegate void OnCustomerEventListener(Customer customer);

    /// <summary>
    /// Pool size per market level: a level 3 market has 39 customers, which is also the most that
    /// can be on its floor at once.
    /// </summary>
    public const int CUSTOMER_AMOUNT_BASE = 13;
    const string PREFAB = "Prefabs/Actor";
    const float DELETION_SECONDS = 0.25f;

    /// <summary>
    /// Holds customers, staff and everybody else on the floor. Pooled customers who are away are
    /// not in it.
    /// </summary>
    readonly List<Actor> actors = [];
    Customer[]? customerPool;
    int actorCounter;
    /// <summary>
    /// True until the next customer arrives, who then gets the NEW sign; isPendingNewCustomer takes
    /// over from there until a customer is clicked.
    /// </summary>
    bool showCustomerHint;
    bool isPendingNewCustomer;

    public Event<OnActorEventListener> OnActorCreatedEvent { get; } = new();
    public Event<OnActorEventListener> OnActorDeletedEvent { get; } = new();

    /// <summary>Raised once a visit; <see cref="Customer.HasPaid"/> tells whether anything was bought.</summary>
    public Event<OnCustomerEventListener> OnCustomerPurchaseCompletedEvent { get; } = new();

    /// <summary>Everybody on the floor, in order of appearance.</summary>
    public List<Actor> Actors
    {
        // Drops destroyed figures first, then hands out the list itself, not a copy. Whoever adds
        // or removes figures while going through it must copy it first, as OnPassiveModeChanged
        // does; Customers and Staff build new lists anyway.
        get
        {
            actors.RemoveAll(a => a.IsDestroyed);
            return actors;
        }
    }

    public List<Customer> Customers => [.. Actors.OfType<Customer>()];
    public List<Staff> Staff => [.. Actors.OfType<Staff>()];
    public ActorController Controller { get; private set; } = null!;

    public Vector3 PositionEntrance => Controller.LevelEntrance;
    public Vector3 PositionExit => Controller.LevelExit;
    public Vector3 MarketEntrance => Controller.MarketEntrance;
    public Vector3 MarketExit => Controller.MarketExit;
    public Vector3 RandomSpawnPos => Controller.RandomSpawnPos;
    public List<Vector3> SpawnPositions => Controller.SpawnPositions;

    protected override void Created()
    {
        base.Created();
        TheGame.OnPassiveModeChangedEvent.Listen(this, OnPassiveModeChanged);
    }

    // ---- a market opens ----

    public void Init(Market market)
    {
        // The numbers in UDIDs start again at actor_1 for the market that opens.
        actorCounter = 0;
        Controller = market.GetOrAdd<ActorController>();
        UpdateHintStates();
    }

    public void InitActors(Market market)
    {
        // The pool comes first, as the flow that Controller.Init starts draws from it. Staff come
        // last, since OnActorCreated hooks them up to the Controller.
        InitializeCustomerPool(market.Level);
        Controller.Init(market);
        foreach (var entity in market.Entity.Staff.ToArray())
            CreateStaff(entity);
    }

    // ---- customers ----

    void InitializeCustomerPool(int marketLevel)
    {
        // The old pool is destroyed, not reused, because its size follows the level.
        foreach (var old in customerPool ?? [])
            old.Alive()?.Object.Destroy();
        var group = TheGame.Market!.GetOrAddGroup("Customers");
        customerPool = new Customer[CUSTOMER_AMOUNT_BASE * marketLevel];
        for (int i = 0; i < customerPool.Length; i++)
        {
            var actor = Host.Templates.Build(PREFAB, group)!;
            // Waiting customers are parked away from the floor and inactive until InitCustomer or
            // ComeBack wakes them.
            actor.LocalPosition = new(-100, 0, -100);
            actor.Name = $"Customer_{group.Children.Count}";
            actor.Active = false;
            customerPool[i] = actor.GetOrAdd<Customer>();
        }
    }

    /// <summary>Somebody who is not on the floor, or nobody.</summary>
    public Customer? GetFreePoolCustomer() => customerPool?.FirstOrDefault(c => c.IsAlive() && !actors.Contains(c));

    /// <summary>
    /// Starts a visit with a figure from GetFreePoolCustomer. The record is cloned, so that what
    /// happens to this visitor does not change the template that others are made from.
    /// </summary>
    public void InitCustomer(Customer customer, CustomerEntity entity, Vector3 position, bool isWarmUp)
    {
        var copy = Entity.Clone(entity)!;
        CreateSpawnEffect(position);
        customer.Object.Active = true;
        if (isWarmUp)
            customer.InitializeForWarmUp(copy, customer.Object.Name, position);
        else
            customer.Init(copy, customer.Object.Name, position);
        // From here on the customer no longer counts as free.
        actors.Add(customer);
        OnActorCreated(customer);
    }

    /// <summary>
    /// Ends a visit. The object is switched off, not destroyed, and is free again for
    /// GetFreePoolCustomer. A second call for the same visit finds nobody to remove and does
    /// nothing.
    /// </summary>
    public void RemoveCustomer(Customer customer)
    {
        if (!actors.Remove(customer))
            return;
        customer.DisableCustomer();
        OnActorDeleted(customer);
        CreateSpawnEffect(customer.Object.Position);
        customer.Object.Active = false;
    }

    // ---- the player goes elsewhere and comes back ----

    /// <summary>Those who were there, who of the staff was at a post, and the save and the floor that they belong to.</summary>
    (long Save, Vector2 Size, List<Customer.Stay> Customers, List<bool> Posts)? left;

    /// <summary>The market was saved and its scene is left. Nobody moves any more, so that the save stays true.</summary>
    public void Leave(Market market)
    {
        foreach (var actor in Actors)
            actor.OnPause(true);
        // Posts are kept as plain yes or no in the order of Staff, without names, so ComeBack
        // depends on the staff being created in the same order again.
        left = (
            market.Entity.m_SaveNumber,
            TheFloor.Map.Size,
            Customers.ConvertAll(static c => c.Leave()),
            Staff.ConvertAll(static s => s.IsBound)
        );
    }

    /// <summary>
    /// Lets everybody go on where they were; false if there is room for more: it was another market that was left, or it has grown.
    /// </summary>
    public bool ComeBack(Market market)
    {
        // Used up at once, so that one departure can be resumed one time at most.
        var past = left;
        left = null;
        if (past is not { } was || was.Save != market.Entity.m_SaveNumber)
            return false;
        // Pairs staff and posts by order; Zip stops at the shorter list, so people beyond it get
        // no post.
        foreach (var (staff, _) in Staff.Zip(was.Posts).Where(static s => s.Second))
            staff.TakePost();
        // Around a larger floor the streets lie elsewhere, and on it everything has moved to the middle.
        var shift = market.IsPendingUpgrade ? Market.GetShift(was.Size, market.Size) : default;
        // After an upgrade, those who stood outside the old floor are left out. On an old floor of
        // 10 by 8, someone at X 9.5 and Z 3 returns, but someone at X 10 or at Z -1 does not.
        var stays = market.IsPendingUpgrade
            ? was.Customers.FindAll(s => s.Place is { X: >= 0, Z: >= 0 } at && at.X < was.Size.X && at.Z < was.Size.Y)
            : was.Customers;
        // Those in front come first, so that they are back in line before the people behind them.
        foreach (var stay in stays.OrderBy(static s => s.PlaceInLine))
        {
            // With the pool used up, the rest do not come back.
            if (GetFreePoolCustomer() is not { } customer)
                break;
            customer.Object.Active = true;
            // GoOn stands in for Init here: the visit continues from its stored state, moved along
            // with the floor, and no spawn effect is shown.
            customer.GoOn(stay with { Place = stay.Place + shift.SwitchYZ() });
            actors.Add(customer);
            OnActorCreated(customer);
        }
        // After an upgrade the old customers are back, yet the answer is false, since the larger
        // market has room for more.
        return !market.IsPendingUpgrade;
    }

    /// <summary>
    /// Shifted half a unit back in X and Z and raised to 0.75: a figure at (3, 0, 4) gets its
    /// effect at (2.5, 0.75, 3.5).
    /// </summary>
    void CreateSpawnEffect(Vector3 at) =>
        EffectManager.GetInstance().CreateEffect(EffectTag.SPAWN, new(at.X - 0.5f, 0.75f, at.Z - 0.5f), null, 0);

    // ---- everybody else ----

    /// <summary>Puts a new figure on the floor, in the group of its kind.</summary>
    public T CreateActor<T, TRecord>(TRecord entity, Vector2 position, SceneObject? parent = null)
        where T : Actor, new()
        where TRecord : ActorEntity, new()
    {
        // As with customers, the figure gets a clone and the record passed in stays as it was.
        var copy = Entity.Clone(entity)!;
        // The kind is read from the ID and names both group and figure: kind Pug goes into the
        // group Pugs. Without that attribute it is Actor.
        string kind = new IDFactory(entity.ID ?? "").GetAttributeAsString("name") ?? "Actor";
        parent ??= TheGame.Market!.GetOrAddGroup(kind + "s");
        var place = new Vector3(position.X, 0, position.Y);
        var built = Host.Templates.Build(PREFAB, parent)!;
        built.Position = place;
        var actor = built.GetOrAdd<T>();
        actor.Init(copy, kind + parent.Children.Count, place);
        actors.Add(actor);
        OnActorCreated(actor);
        CreateSpawnEffect(place);
        return actor;
    }

    /// <summary>Puts an employee where its record says.</summary>
    public Staff CreateStaff(StaffEntity entity, SceneObject? parent = null) => CreateStaff(entity, entity.SpawnPosition, parent);

    public Staff CreateStaff(StaffEntity entity, Vector2 position, SceneObject? parent = null) =>
        CreateActor<Staff, StaffEntity>(entity, position, parent);

    public Pug CreatePug(PugEntity entity, Vector2 position, SceneObject? parent = null) =>
        CreateActor<Pug, PugEntity>(entity, position, parent);

    public Clown CreateClown(ClownEntity entity, Vector2 position, SceneObject? parent = null) =>
        CreateActor<Clown, ClownEntity>(entity, position, parent);

    /// <summary>
    /// For figures that are not pooled. They leave the list at once, while the object stays for
    /// another quarter of a second before it is destroyed.
    /// </summary>
    public void DeleteActor(Actor actor)
    {
        actors.Remove(actor);
        OnActorDeleted(actor);
        CreateSpawnEffect(actor.Object.Position);
        actor.Object.DestroyAfter(DELETION_SECONDS);
    }

    public bool HasActor(Actor actor) => Actors.Contains(actor);

    // ---- carts ----

    /// <summary>Of the first market, a bag: the same wherever it is carried.</summary>
    public ShoppingCart? SpawnShoppingCart(Customer carrier, int marketLevel) =>
        marketLevel <= 1
            ? SpawnBag(carrier)
            : SpawnCart(carrier, IDFactory.GetCartId(marketLevel, TheFloor.CartStation?.Level ?? 1, carrier.IsChild));

    public ShoppingCart? SpawnBag(Customer carrier) => SpawnCart(carrier, IDFactory.GetCartId(1, 1, carrier.IsChild));

    public ShoppingCart? SpawnLifter(Staff staff) => SpawnCart(staff, "Cart_Staff");

    /// <summary>
    /// Null if the lists have no such cart. A carrier that already has a ShoppingCart keeps that
    /// one, set up anew with the record.
    /// </summary>
    static ShoppingCart? SpawnCart(Actor carrier, string id)
    {
        if (TheLists.TryGetCart(id) is not { } record)
            return null;
        var cart = carrier.GetOrAdd<ShoppingCart>();
        cart.Init(record, carrier);
        return cart;
    }

    // ---- events ----

    void OnActorCreated(Actor actor)
    {
        actor.AddCamera();
        actor.AddInputEventHandler(Controller);
        // Pooled customers pass here at every visit. Without clearing the old listeners, one tap
        // would be handled once for each visit so far.
        actor.RemoveClickListeners();
        actor.OnClickEvent.Listen(this, () => OnActorClicked(actor));
        actor.UDID = $"actor_{++actorCounter}";
        if (actor is Customer customer)
            Welcome(customer);
        // Told last, when the figure is already in the list, has its UDID and takes input.
        OnActorCreatedEvent.Tell(l => l(actor));
    }

    /// <summary>
    /// Marks the first customer after the hint was armed and sets the hint to done; those who
    /// follow get no sign.
    /// </summary>
    void Welcome(Customer customer)
    {
        customer.OnPurchaseCompletedEvent.Listen(this, () => OnCustomerPurchaseCompleted(customer));
        if (showCustomerHint)
        {
            showCustomerHint = false;
            isPendingNewCustomer = true;
            customer.SetIndicator(IndicatorTag.NEW, "", true, 0);
            HintTag.CUSTOMER_SPAWN.SetState(UIHintArrow.STATE_DONE);
        }
    }

    void OnActorDeleted(Actor actor)
    {
        // There may be no camera; the rest of the clean-up must still run.
        var camera = Host.Find<CameraController>();
        if (camera != null)
            actor.RemoveInputEventHandler(camera);
        actor.RemoveInputEventHandler(Controller);
        actor.RemoveClickListeners();
        OnActorDeletedEvent.Tell(l => l(actor));
        // A camera that follows the leaver is let go, or it would stay with a figure that is
        // switched off or destroyed.
        if (camera?.FocusedObject == actor)
            camera.ResetTargetParent();
    }

    void OnActorClicked(Actor actor)
    {
        // Any customer will do, not just the one with the sign; the sign is then hidden on all of
        // them.
        if (actor is not Customer || !isPendingNewCustomer)
            return;
        isPendingNewCustomer = false;
        foreach (var customer in Customers)
            customer.HideIndicator(IndicatorTag.NEW);
    }

    public void OnCustomerPurchaseCompleted(Customer customer) => OnCustomerPurchaseCompletedEvent.Tell(l => l(customer));

    /// <summary>
    /// Arms the hint if it is still pending and there is no market or one at level 0; from level 1
    /// on it is switched off.
    /// </summary>
    public void UpdateHintStates() =>
        showCustomerHint =
            HintTag.CUSTOMER_SPAWN.GetState(UIHintArrow.STATE_PENDING) == UIHintArrow.STATE_PENDING && TheGame.Market is not { Level: > 0 };

    /// <summary>A till was manned, left or filled up: customers who are about to pay choose again.</summary>
    public void OnCheckoutStaffed()
    {
        foreach (var customer in Customers)
            if (customer.CurrentIntent == Intent.CHECKOUT)
                customer.OnCheckoutStateChanged();
    }

    void OnPassiveModeChanged(bool passiveMode)
    {
        // Without a living controller no market is open, and there is nobody to hold.
        if (!Controller.IsAlive())
            return;
        // The order is reversed on the way back: arrivals stop before the figures do, and start
        // again after the figures move. Switching the flow on can bring a customer at once, who
        // would otherwise be resumed without having been paused.
        if (passiveMode)
            Controller.OnPauseActorsEvent(true);
        foreach (var actor in Actors.ToArray())
            if (passiveMode)
                actor.OnPause(true);
            else
                actor.OnResume(true);
        if (!passiveMode)
            Controller.OnPauseActorsEvent(false);
    }
}
