namespace Varoland;

/// <summary>
/// Owns the floor's cells and everything on them: makes, finds and removes it, and tells the game of it, so that others
/// needn't listen to each shelf.
/// </summary>
public sealed partial class ElementManager : Singleton<ElementManager>
{
    public delegate void OnElementEventListener(Element element);
    public delegate void OnConstructionModeListener(Element element, bool enabled);

    const int CHECKOUT_SPACING = 2;
    static readonly Vector2 CheckoutPlace = new(3, 3);
    static readonly Vector2 BakingPlace = new(5, 5);

    ElementMap? m_Map;
    List<ElementEntity> homeless = [];

    public Event<OnElementEventListener> OnElementCreatedEvent { get; } = new();
    public Event<OnElementEventListener> OnElementDeletedEvent { get; } = new();
    public Event<OnElementEventListener> OnElementFlipEvent { get; } = new();
    public Event<Shelf.OnAddToCartListener> OnAddToCartEvent { get; } = new();
    public Event<Rubbish.OnCleanUpListener> OnRubbishCleanUpEvent { get; } = new();
    public Event<OnConstructionModeListener> OnConstructionModeEvent { get; } = new();

    public ElementMap Map => m_Map ??= new(Vector2.One);

    /// <summary>Hears what the pointer does on the floor.</summary>
    public ElementController Controller { get; private set; } = null!;

    public bool ConstructionMode { get; private set; }

    static Market Market => TheGame.Market!;

    // ---- what there is ----

    public List<T> GetElements<T>()
        where T : Element => [.. Map.GetElements().OfType<T>()];

    public int GetElementCount<T>()
        where T : Element => GetElements<T>().Count;

    public int GetShelfCount(ProductGroup type) => GetElements<Shelf>().Count(s => s.Type == type);

    /// <summary>Those that are filled with it. If there are none, an empty one that can hold it.</summary>
    public List<Shelf> GetShelves(Product product)
    {
        var shelves = GetElements<Shelf>().FindAll(s => s.Type == product.Type);
        var sellers = shelves.FindAll(s => s.Entity.Choice == product.Index);
        return sellers.Count > 0 ? sellers : [.. shelves.Where(static s => s.IsEmpty).OrderBy(static s => !s.IsBlank).Take(1)];
    }

    public List<Checkout> Checkouts => GetElements<Checkout>();
    public BakingStation? BakingStation => GetElements<BakingStation>().FirstOrDefault();

    static Environment? Around => TheGame.Market?.Environment;

    public CartStation? CartStation => Around?.CartStation;
    public Parking? Parking => Around?.Parking;
    public Supplier? Supplier => Around?.Supplier;
    public Compactor? Compactor => Around?.Compactor;
    public StaffRoom? StaffRoom => Around?.StaffRoom;
    public Advertisement? Advertisement => Around?.Advertisement;
    public OrderingTerminal? OrderingTerminal => Around?.OrderingTerminal;
    public QuizSign? QuizSign => Around?.QuizSign;
    public Billboard? Billboard => Around?.Billboard;

    /// <summary>The first structure with a record of that class.</summary>
    public Element? FindStructure(Type record) =>
        Map.GetElements()
            .Concat<Element?>([CartStation, Parking, Supplier, StaffRoom])
            .FirstOrDefault(e => e.IsAlive() && e!.Entity.GetType() == record);

    // ---- where there is room: the origin stands for nowhere ----

    public Vector2 GetPositionWithinBounds(Vector2 position) => Map.GetPositionWithinBounds(position);

    public Vector2 GetRandomFreePosition() => FindOpen(Map.GetFreePositions().Shuffle());

    public Vector2 GetNearestFreePosition(Vector2 position) =>
        Map.IsWithinBounds(position)
            ? FindOpen(Map.GetFreePositions().OrderBy(c => Vector2.DistanceSquared(c, new((int)position.X, (int)position.Y))))
            : default;

    /// <summary>The first cell that people get to. Between shelves there may be others, where nobody could sweep or walk out again.</summary>
    Vector2 FindOpen(IEnumerable<Vector2> cells)
    {
        var free = cells.Where(c => Map.IsFree(null, c)).ToList();
        var door = ThePeople.MarketEntrance;
        return free.Where(c => Host.Navigation.IsReachable(door, new(c.X + 0.5f, 0, c.Y + 0.5f))).Concat(free).FirstOrDefault();
    }

    // ---- a market opens ----

    public void Init(Market market) => Controller = market.GetOrAdd<ElementController>();

    public void InitElements(Market market)
    {
        m_Map = new(market.Size);
        homeless = [];
        PutAsideCount = 0;
        StartRoutine(InitElementsRoutine(market));
    }

    IEnumerator<Wait> InitElementsRoutine(Market market)
    {
        var saved = market.Entity.Elements;
        if (saved.Count == 0)
        {
            AddCheckout(market.Level, 1);
            market.Entity.m_IsInOrder = true;
            market.OnElementsCreated(true);
            yield break;
        }
        // Actors are created in this step, before the things that they work at.
        yield return Wait.Step;
        if (market.IsDestroyed)
            yield break;
        foreach (var record in saved)
            Renew(record, market.Entity);
        ValidatePositions(saved, true);
        // Tills and stations keep their cells; what the player put up gives way.
        foreach (var record in saved.Where(static e => e is not RubbishEntity).OrderBy(static e => e is StructureEntity ? 0 : 1))
            if (record.m_IsPutAside || !Map.IsFree(record, record.Position) || TryCreateElement(record) == null)
                homeless.Add(record);
        SettleFloor(market);
        foreach (var record in saved.OfType<RubbishEntity>())
            TryCreateElement(record);
        market.OnElementsCreated(false);
    }

    /// <summary>If the game fails on one thing, the market opens without it, and the next version may know better.</summary>
    Element? TryCreateElement(ElementEntity record)
    {
        try
        {
            return CreateElement(record);
        }
        catch (Exception e) when (e is not FailureException)
        {
            Host.Log.Error($"{record} can't be put up", e);
            return null;
        }
    }

    /// <summary>
    /// Finds a place for what has none. Since the market has grown, things may shut off what they left open before: they find another one,
    /// too, before anybody sees them there.
    /// </summary>
    void SettleFloor(Market market)
    {
        var record = market.Entity;
        bool hasGrown = market.Level > 1 && !record.m_IsInOrder;
        record.m_IsInOrder = true;
        if (!hasGrown && homeless.Count == 0)
            return;
        if (!hasGrown)
            NoteShutOff();
        Rearrange(plan => plan.PutRight(homeless));
    }

    /// <summary>What had reached its highest level keeps that, however many steps the lists have now.</summary>
    static void Renew(ElementEntity record, MarketEntity market)
    {
        if (record.ID is not { } id || TheLists.TryGetElement(id) is not { } now)
            return;
        bool wasHighest = record.IsFullyUpgraded;
        record.TakeTerms(now);
        if (record is ShelfEntity { IsBlank: false, Product: var goods } && TheLists.TryGetProduct(goods.Product) is { } product)
            goods.TakeTerms(product);
        // Others of its kind may have become better meanwhile.
        if (record is ShelfEntity { m_IsPutAside: true } shelf && market.GetUpgradeLevel(shelf.Type) is var level && level > shelf.Level)
        {
            shelf.Level = level;
            shelf.TakeTerms(TheLists.TryGetElement(shelf.ID!) ?? now);
            return;
        }
        if (!wasHighest || record.IsFullyUpgraded)
            return;
        market.UpdateUpgradeInfo(record, applyOnEntity: true, maxLevel: true);
        record.ID = new IDFactory(id).ReplaceAttribute(IDFactory.ATTRIBUTE_LEVEL, record.Level).Build();
        record.TakeTerms(TheLists.TryGetElement(record.ID)!);
    }

    /// <summary>Finds a place for records that lie outside the floor.</summary>
    public void ValidatePositions(IEnumerable<ElementEntity> elements, bool randomize)
    {
        foreach (var record in elements)
        {
            if (Map.IsWithinBounds(record.Position))
                continue;
            var start = randomize
                ? new Vector2((float)Host.Random.NextDouble(), (float)Host.Random.NextDouble()) * Map.Size
                : Map.GetPositionWithinBounds(record.Position);
            record.Position = Map.GetNearestFreePosition(record, start, out var cell) ? cell : default;
        }
    }

    /// <summary>
    /// What a saved market holds: nothing that was placed but not paid, a lifted thing where it stood before, and what found no room, to
    /// try again next time.
    /// </summary>
    public List<ElementEntity> GetSavedElements()
    {
        var records = new List<ElementEntity>();
        foreach (var element in Map.GetElements())
        {
            if (element.IsPendingConstruction)
                continue;
            var record = element.Entity;
            if (element.IsInConstructionMode())
            {
                record = (ElementEntity)record.Twin();
                record.Position = element.GetConstructionStartPosition();
                record.IsFlipped = element.GetConstructionStartFlipped();
            }
            records.Add(record);
        }
        return [.. records, .. homeless];
    }

    /// <summary>What waits for room grows with the market like everything else.</summary>
    public void UpgradeHomeless(int marketLevel, Vector2 shift)
    {
        foreach (var record in homeless.Where(static r => r is not StructureEntity))
            record.Position += shift;
        foreach (var shelf in homeless.OfType<ShelfEntity>().Where(s => s.MarketLevel < marketLevel).ToList())
        {
            if (TheLists.TryGetShelf(shelf.Type, marketLevel, 1) is not { } next)
                continue;
            next.TakeGoods(shelf);
            (next.Position, next.IsFlipped, next.m_IsPutAside) = (shelf.Position, shelf.IsFlipped, true);
            homeless[homeless.IndexOf(shelf)] = next;
        }
    }

    // ---- coming and going ----

    void OnElementCreated(Element element)
    {
        element.AddCamera();
        if (Controller.IsAlive())
            element.AddInputEventHandler(Controller);
        if (element is Shelf shelf)
            shelf.OnAddToCartEvent.Listen(this, OnAddToCart);
        if (element is Rubbish rubbish)
        {
            rubbish.OnCleanUpEvent.Listen(this, OnRubbishCleanUp);
            Rubbish.CallForHeaps();
            rubbish.ValidateHelp();
        }
        OnElementCreatedEvent.Tell(l => l(element));
    }

    void OnElementDeleted(Element element)
    {
        if (Host.Find<CameraController>() is { } camera)
            element.RemoveInputEventHandler(camera);
        if (Controller.IsAlive())
            element.RemoveInputEventHandler(Controller);
        element.OnDeletion();
        if (element is Rubbish)
            Rubbish.CallForHeaps();
        OnElementDeletedEvent.Tell(l => l(element));
    }

    void OnAddToCart(Shelf shelf) => OnAddToCartEvent.Tell(l => l(shelf));

    void OnRubbishCleanUp(Rubbish rubbish, bool isAutoClean) => OnRubbishCleanUpEvent.Tell(l => l(rubbish, isAutoClean));

    /// <summary>Frees its cells at once; its object goes after the delay.</summary>
    public bool TryDeleteElement(Element element, float delay = 0)
    {
        if (!Map.DeleteElement(element))
            return false;
        if (element.IsInConstructionMode())
            SetConstructionMode(element, false, false);
        OnElementDeleted(element);
        if (delay <= 0)
            element.Object.DestroyNow();
        else
            element.Object.DestroyAfter(delay);
        return true;
    }
}
