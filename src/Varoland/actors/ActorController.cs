/*
 * Paces the arrival of customers, chooses who comes and where they appear, and passes taps and
 * long presses on to the figures. Init must run first: it fills the list of admitted kinds, the
 * looks for staff and the points on the map, and restarts the timed loop. The loop, the
 * IsSpawnEnabled setter, warm-up and mobs all end in the SpawnCustomer overload that takes an
 * entity, which draws a figure from the manager's pool. The switch isSpawnEnabled gates loop and
 * warm-up but not mobs.
 */
namespace Varoland;

/// <summary>Brings customers into the market, faster the happier it is, and hands taps on people to them.</summary>
public sealed class ActorController : InputEventHandler
{
    const float FIRST_SPAWN_SECONDS = 1.5f;
    const int WARM_UP_PER_LEVEL = 2;
    const int STAFF_LEVEL = 2;

    /// <summary>Customers a minute at full happiness, by market level and level of the car park.</summary>
    static readonly float[,] MAX_INTERVALS =
    {
        { 5, 5 },
        { 7, 8 },
        { 9, 10 },
        { 9, 10 },
        { 9, 10 },
    };

    /// <summary>The same in a market where nobody is happy.</summary>
    static readonly float[,] MIN_INTERVALS =
    {
        { 2, 2 },
        { 2, 3 },
        { 3, 5 },
        { 3, 5 },
        { 3, 5 },
    };

    static readonly (string Name, bool IsMale)[] ProjectTeam =
    [
        ("Mila", false),
        ("Jule", false),
        ("Svea", false),
        ("Tom", true),
        ("Malte", true),
        ("Ben", true),
        ("Oskar", true),
        ("Piet", true),
    ];

    bool isSpawnEnabled;
    /// <summary>
    /// Set when the setter has brought a customer ahead of the loop. The loop then skips one turn
    /// and clears it, so closing several menus within one interval brings one customer, not
    /// several.
    /// </summary>
    bool justSpawned;
    NavPoints ways = null!;
    /// <summary>
    /// The kinds that the market's level admits, male and female as separate entries. An entry that
    /// stands in it twice has two chances in a draw.
    /// </summary>
    List<CustomerEntity> customers = [];
    StaffEntity?[] staff = [];

    /// <summary>Who came last: the next one looks different.</summary>
    string? latest;

    /// <summary>
    /// These four are read once in Init, while RandomSpawnPos and SpawnPositions ask the map points
    /// at every call.
    /// </summary>
    public Vector3 LevelEntrance { get; private set; }
    public Vector3 LevelExit { get; private set; }
    public Vector3 MarketEntrance { get; private set; }
    public Vector3 MarketExit { get; private set; }
    public Vector3 RandomSpawnPos => ways.RandomSpawnPoint.Position;
    public List<Vector3> SpawnPositions => [.. ways.SpawnPoints.Select(p => p.Position)];

    static Market? Market => TheGame.Market;

    /// <summary>
    /// The market's environment must already be built, because the map points are looked up in it
    /// and a missing entrance or exit throws. The flow starts switched off and waits for
    /// IsSpawnEnabled.
    /// </summary>
    public void Init(Market market)
    {
        isSpawnEnabled = false;
        int level = market.Level;
        var loader = TheLists;
        customers = [];
        foreach (var group in Enum.GetValues<CustomerGroup>())
            if (level >= group.GetMarketLevel())
                Allow(group);
        // In the first market this group comes twice as often as any other.
        if (level == 1)
            Allow(CustomerGroup.ECO);
        // Either look may be missing from the lists; SpawnStaff passes over the gap.
        staff = [loader.TryGetStaff(STAFF_LEVEL, true), loader.TryGetStaff(STAFF_LEVEL, false)];
        ways = market.Environment!.Below<NavPoints>(inactive: true)!;
        LevelEntrance = ways.LevelEntrance.Position;
        LevelExit = ways.LevelExit.Position;
        MarketEntrance = ways.MarketEntrance!.Position;
        MarketExit = ways.MarketExit!.Position;
        EasterEggs.GetInstance().OnEasterEggEvent.Listen(this, OnEasterEggEvent);
        // Stopped by name first, so that a second Init does not leave two loops running and double
        // the flow.
        StopRoutines(nameof(SpawnRoutine));
        StartRoutine(SpawnRoutine(), nameof(SpawnRoutine));

        void Allow(CustomerGroup group)
        {
            foreach (bool isMale in new[] { true, false })
                if (loader.TryGetCustomer(group, isMale) is { } customer)
                    customers.Add(customer);
        }
    }

    // ---- the flow of customers ----

    /// <summary>Switching it on brings the next customer at once.</summary>
    public bool IsSpawnEnabled
    {
        get => isSpawnEnabled;
        set
        {
            isSpawnEnabled = value;
            if (!value || justSpawned)
                return;
            SpawnCustomer(1, false);
            justSpawned = true;
        }
    }

    /// <summary>Menus and building hold the flow; it goes on afterwards unless the first shelf is still to be built.</summary>
    public void OnPauseActorsEvent(bool paused)
    {
        if (!IsActiveAndEnabled)
            return;
        // Resuming goes through the property, not the field, so a customer may come the moment a
        // menu closes.
        if (paused)
            isSpawnEnabled = false;
        else
            IsSpawnEnabled = !Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_SHELF);
    }

    IEnumerator<Wait> SpawnRoutine()
    {
        yield return Wait.Seconds(FIRST_SPAWN_SECONDS);
        while (true)
        {
            // While the flow is off the turn passes unused; missed arrivals are not made up for
            // later.
            if (isSpawnEnabled && !justSpawned)
                SpawnCustomer(1, false);
            justSpawned = false;
            yield return Wait.Seconds(SpawnSeconds());
        }
    }

    /// <summary>
    /// Seconds until the loop's next turn. The tables hold customers a minute, so 60 is divided by
    /// them, and happiness from 0 to 1 blends the two waits. At level 1 without a car park that is
    /// 60 / 2 = 30 s when nobody is happy, 60 / 5 = 12 s at full happiness, and 21 s halfway.
    /// </summary>
    static float SpawnSeconds()
    {
        // Levels count from 1 and rows from 0; a level above 5 stays on the last row, and a
        // missing market counts as level 1.
        int row = Math.Clamp((Market?.Level ?? 1) - 1, 0, MAX_INTERVALS.GetLength(0) - 1);
        int column = Math.Clamp((TheFloor.Parking?.Level ?? 1) - 1, 0, 1);
        return float.Lerp(60 / MIN_INTERVALS[row, column], 60 / MAX_INTERVALS[row, column], Math.Clamp(Market?.Happiness ?? 0, 0, 1));
    }

    /// <summary>
    /// Two customers per market level, so 6 at level 3, put on free cells of the floor instead of
    /// at the entrance.
    /// </summary>
    public void WarmUpCustomers()
    {
        if (!isSpawnEnabled)
            return;
        for (int i = 0; i < WARM_UP_PER_LEVEL * (Market?.Level ?? 1); i++)
            SpawnCustomer(1, true);
    }

    public Customer[]? SpawnCustomer(int amount, bool isWarmUpCustomer)
    {
        // Leaving out the latest ID can empty the list when a single kind is admitted; the last
        // fallback below then repeats that kind. The result is null if no kind is admitted at all.
        var kinds = customers.FindAll(c => c.ID != latest);
        // Whatever the player chose to sell, the very first customer has come for it.
        var wanted = Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_CUSTOMER) ? kinds.FindAll(FindsSomething) : [];
        return (wanted.Random() ?? kinds.Random() ?? customers.Random()) is { } kind ? SpawnCustomer(kind, amount, isWarmUpCustomer) : null;

        static bool FindsSomething(CustomerEntity customer) =>
            TheFloor.GetElements<Shelf>().Exists(s => customer.ShoppingList?.Contains(s.Product.Product) == true);
    }

    public Customer[]? SpawnCustomer(CustomerGroup type, int amount, bool isWarmUpCustomer) =>
        SpawnCustomer(type, Host.Random.NextDouble() < 0.5, amount, isWarmUpCustomer);

    /// <summary>
    /// Asks the full lists, not the kinds admitted by level, so a group can be called in before its
    /// market level is reached.
    /// </summary>
    public Customer[]? SpawnCustomer(CustomerGroup type, bool isMale, int amount, bool isWarmUpCustomer) =>
        TheLists.TryGetCustomer(type, isMale) is { } kind ? SpawnCustomer(kind, amount, isWarmUpCustomer) : null;

    /// <summary>Nothing when the pool runs dry; those who came before stay.</summary>
    public Customer[]? SpawnCustomer(CustomerEntity entity, int amount, bool isWarmUpCustomer)
    {
        var spawned = new Customer[amount];
        for (int i = 0; i < amount; i++)
        {
            // Warm-up customers stand on a random free cell, whose Y becomes the Z of the scene.
            // From level 5 the others come from a random spawn point, below that from the level
            // entrance.
            var position = LevelEntrance;
            if (isWarmUpCustomer)
            {
                var cell = TheFloor.GetRandomFreePosition();
                position = new(cell.X, 0, cell.Y);
            }
            else if (Market is { Level: >= 5 })
                position = RandomSpawnPos;
            var manager = ThePeople;
            if (manager.GetFreePoolCustomer() is not { } customer)
            {
                Host.Log.Warning("No Customers available in pool!");
                return null;
            }
            // This also enters the figure in the manager's list of actors, which keeps the next
            // turn from drawing the same one again.
            manager.InitCustomer(customer, entity, position, isWarmUpCustomer);
            latest = entity.ID;
            StatisticsManager.GetInstance().AddCustomerNumber(customer.AgeGroup, 1);
            spawned[i] = customer;
        }
        return spawned;
    }

    /// <summary>A crowd of some groups, spread over a while.</summary>
    public void SpawnMob(CustomerGroup[] types, int count, float period) => StartRoutine(MobRoutine(types, count, period));

    IEnumerator<Wait> MobRoutine(CustomerGroup[] types, int count, float period)
    {
        // Groups that the market does not admit yet drop out here; if none is left, nobody comes.
        var kinds = customers.FindAll(c => types.Contains(c.Type));
        for (int i = 0; i < count && kinds.Count > 0; i++)
        {
            while (TheGame.PassiveMode)
                yield return Wait.Step;
            SpawnCustomer(kinds.Random()!, 1, false);
            // The period is shared out among the crowd: 20 people in 60 seconds come about 3
            // seconds apart. With a period of 0 there is no wait between them.
            if (period > 0)
                yield return Wait.Seconds(MathExtensions.Randomize(period / count, 0.25f));
        }
    }

    public void OnEasterEggEvent(EasterEggTag tag)
    {
        if (tag == EasterEggTag.PROJECT_TEAM_CUSTOMERS)
            StartRoutine(ProjectTeamRoutine());
    }

    IEnumerator<Wait> ProjectTeamRoutine()
    {
        foreach (var (name, isMale) in ProjectTeam.Shuffle())
        {
            // Matches an array with exactly one customer. If the pool is dry the result is null,
            // and the next name is tried without a wait.
            if (SpawnCustomer(CustomerGroup.SENIOR, isMale, 1, false) is not [{ } customer])
                continue;
            customer.Name = name;
            yield return Wait.Seconds(2);
        }
    }

    // ---- staff ----

    /// <summary>Hires people of any look.</summary>
    public List<Staff> SpawnStaff(int amount) => SpawnStaff(null, amount);

    /// <summary>Hires people who look as the given one.</summary>
    public List<Staff> SpawnStaff(ActorEntity? entity, int amount)
    {
        // May end up shorter than the amount asked for, as a draw that finds no look hires nobody.
        // An entity that is not a StaffEntity counts as none given.
        var hired = new List<Staff>();
        for (int i = 0; i < amount; i++)
        {
            var look = entity as StaffEntity ?? staff.Random();
            if (look != null)
                hired.Add(ThePeople.CreateStaff(look, Vector2.Zero));
        }
        return hired;
    }

    // ---- taps ----

    public override void OnPointerClick(PointerEvent eventData)
    {
        base.OnPointerClick(eventData);
        var signs = Host.Find<SignKeeper>();
        // A tap that has just taken a sign at this spot must not reach the figure behind it as
        // well. Without a SignKeeper the tap goes through.
        if (TryGetEventObject<Actor>() is { } actor && signs?.HasJustLostOne(eventData.Position) != true)
            if (!(actor.IsBound && signs is { IsCollecting: true }))
                actor.Tap();
    }

    public override void OnPointerLongPress(PointerEvent eventData)
    {
        base.OnPointerLongPress(eventData);
        if (TryGetEventObject<Actor>() is { } actor && actor.IsSelectionEnabled(Grip.TAKE))
            Selector.GetInstance().ChangeSelection(actor, Grip.TAKE, false);
    }
}
