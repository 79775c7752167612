namespace Varoland;

/// <summary>
/// The catalogue of all content. Lists are read when first asked for and handed out for reading; whoever looks up a record gets a copy.
/// </summary>
public sealed class EntityLoader : Singleton<EntityLoader>
{
    const string PATH = "Scriptables/";

    readonly Dictionary<string, object> lists = [];

    List<T> List<T>(string name)
        where T : Entity, new()
    {
        if (lists.TryGetValue(name, out object? known))
            return (List<T>)known;
        var list = ContentReader.Read<T>(PATH + name);
        lists[name] = list;
        return list;
    }

    public List<ProductEntity> Products => List<ProductEntity>("Products");
    public List<ShelfEntity> Shelfs => List<ShelfEntity>("Shelves");
    public List<CheckoutEntity> Checkouts => List<CheckoutEntity>("Checkouts");
    public List<BakingStationEntity> BakingStations => List<BakingStationEntity>("BakingStations");
    public List<CartStationEntity> CartStations => List<CartStationEntity>("CartStations");
    public List<CartEntity> Carts => List<CartEntity>("Carts");
    public List<ParkingEntity> Parkings => List<ParkingEntity>("Parkings");
    public List<SupplierEntity> Suppliers => List<SupplierEntity>("Suppliers");
    public List<CompactorEntity> Compactors => List<CompactorEntity>("Compactors");
    public List<StaffRoomEntity> StaffRooms => List<StaffRoomEntity>("StaffRooms");
    public List<AdvertisementEntity> Advertisements => List<AdvertisementEntity>("Advertisements");
    public List<OrderingTerminalEntity> OrderingTerminals => List<OrderingTerminalEntity>("OrderingTerminals");
    public List<QuizSignEntity> QuizSigns => List<QuizSignEntity>("QuizSigns");
    public List<BillboardEntity> Billboards => List<BillboardEntity>("Billboards");
    public List<RubbishEntity> Rubbish => List<RubbishEntity>("Rubbish");
    public List<DecorEntity> Decors => List<DecorEntity>("Decors");
    public List<CustomerEntity> Customers => List<CustomerEntity>("Customers");
    public List<StaffEntity> Staff => List<StaffEntity>("Staffs");
    public List<PugEntity> Pugs => List<PugEntity>("Pugs");
    public List<ClownEntity> Clowns => List<ClownEntity>("Clowns");
    public List<MarketEntity> Markets => List<MarketEntity>("Markets");
    public List<BoosterEntity> Booster => List<BoosterEntity>("Booster");
    public List<PresentEntity> Presents => List<PresentEntity>("Presents");

    /// <summary>Each list is read when it is first asked for; this reads those that every market asks for, ahead.</summary>
    public void ReadAll() =>
        _ = (
            Products,
            Shelfs,
            Checkouts,
            CartStations,
            Carts,
            Parkings,
            Suppliers,
            Compactors,
            StaffRooms,
            Advertisements,
            OrderingTerminals,
            QuizSigns,
            Billboards,
            Rubbish,
            Decors,
            Customers,
            Staff,
            Markets
        );

    // ---- look-ups: a copy of the first that fits ----

    static T? Copy<T>(List<T> list, Predicate<T> match)
        where T : Entity, new() => Entity.Clone(list.Find(match));

    static T? ById<T>(List<T> list, string? id)
        where T : Entity, new() => Copy(list, e => e.ID == id);

    static T? ByLevel<T>(List<T> list, int marketLevel, int level)
        where T : ElementEntity, new() => Copy(list, e => e.MarketLevel == marketLevel && e.Level == level);

    public ProductEntity? TryGetProduct(string id) => ById(Products, id);

    public ProductEntity? TryGetProduct(ProductGroup type, int index) => Copy(Products, p => p.m_Type == type && p.m_Index == index);

    public ProductEntity? TryGetProduct(Product product) => TryGetProduct(product.m_Type, product.m_Index);

    public ShelfEntity? TryGetShelf(string id) => ById(Shelfs, id);

    public ShelfEntity? TryGetShelf(ProductGroup type, int marketLevel, int level) =>
        Copy(Shelfs, s => s.Type == type && s.MarketLevel == marketLevel && s.Level == level);

    public CheckoutEntity? TryGetCheckout(string id) => ById(Checkouts, id);

    public CheckoutEntity? TryGetCheckout(int marketLevel, int level) => ByLevel(Checkouts, marketLevel, level);

    public BakingStationEntity? TryGetBakingStation(string id) => ById(BakingStations, id);

    public BakingStationEntity? TryGetBakingStation(int marketLevel) => ByLevel(BakingStations, marketLevel, 1);

    public CartStationEntity? TryGetCartStation(string id) => ById(CartStations, id);

    public CartStationEntity? TryGetCartStation(int marketLevel, int level) => ByLevel(CartStations, marketLevel, level);

    public CartEntity? TryGetCart(string id) => ById(Carts, id);

    public ParkingEntity? TryGetParking(string id) => ById(Parkings, id);

    public ParkingEntity? TryGetParking(int marketLevel, int level) => ByLevel(Parkings, marketLevel, level);

    public SupplierEntity? TryGetSupplier(string id) => ById(Suppliers, id);

    public SupplierEntity? TryGetSupplier(int marketLevel, int level) => ByLevel(Suppliers, marketLevel, level);

    public CompactorEntity? TryGetCompactor(string id) => ById(Compactors, id);

    public CompactorEntity? TryGetCompactor(int marketLevel, int level) => ByLevel(Compactors, marketLevel, level);

    public StaffRoomEntity? TryGetStaffRoom(string id) => ById(StaffRooms, id);

    public StaffRoomEntity? TryGetStaffRoom(int marketLevel, int level) => ByLevel(StaffRooms, marketLevel, level);

    public AdvertisementEntity? TryGetAdvertisement(string id) => ById(Advertisements, id);

    public AdvertisementEntity? TryGetAdvertisement(int marketLevel, int level) => ByLevel(Advertisements, marketLevel, level);

    public OrderingTerminalEntity? TryGetOrderingTerminal(string id) => ById(OrderingTerminals, id);

    public OrderingTerminalEntity? TryGetOrderingTerminal(int marketLevel, int level) => ByLevel(OrderingTerminals, marketLevel, level);

    public QuizSignEntity? TryGetQuizSign(string id) => ById(QuizSigns, id);

    public QuizSignEntity? TryGetQuizSign(int marketLevel, int level) => ByLevel(QuizSigns, marketLevel, level);

    public BillboardEntity? TryGetBillboard(string id) => ById(Billboards, id);

    public BillboardEntity? TryGetBillboard(int marketLevel, int level) => ByLevel(Billboards, marketLevel, level);

    public RubbishEntity? TryGetRubbish(string id) => ById(Rubbish, id);

    public RubbishEntity? TryGetRubbish(RubbishTag type) => Copy(Rubbish, r => r.m_Type == type);

    public DecorEntity? TryGetDecor(string id) => ById(Decors, id);

    public DecorEntity? TryGetDecor(AchievableTag tag) => Copy(Decors, d => d.Condition == tag);

    public CustomerEntity? TryGetCustomer(CustomerGroup type, bool isMale) => Copy(Customers, c => c.Type == type && c.IsMale == isMale);

    public StaffEntity? TryGetStaff(int MarketLevel, bool isMale) => Copy(Staff, s => s.MarketLevel == MarketLevel && s.IsMale == isMale);

    public PugEntity? TryGetPug(string id) => ById(Pugs, id);

    public MarketEntity? TryGetMarket(int level) => Copy(Markets, m => m.Level == level);

    public BoosterEntity? TryGetBooster(BoosterType type) => Copy(Booster, b => b.m_Type == type);

    /// <summary>Something that can be bought or upgraded, by the kind that its ID names.</summary>
    public ElementEntity? TryGetElement(string id) =>
        IDFactory.GetType(id) switch
        {
            var t when t == typeof(ShelfEntity) => TryGetShelf(id),
            var t when t == typeof(CheckoutEntity) => TryGetCheckout(id),
            var t when t == typeof(BakingStationEntity) => TryGetBakingStation(id),
            var t when t == typeof(ParkingEntity) => TryGetParking(id),
            var t when t == typeof(SupplierEntity) => TryGetSupplier(id),
            var t when t == typeof(StaffRoomEntity) => TryGetStaffRoom(id),
            var t when t == typeof(CartStationEntity) => TryGetCartStation(id),
            var t when t == typeof(DecorEntity) => TryGetDecor(id),
            _ => null,
        };
}
