/*
 * Keeps one list of records per content file and answers look-ups from it. A property or
 * GetRecords asks List for its file, which goes through ContentReader the first time and comes
 * from the dictionary afterwards. The lists and their records are shared by everyone who asks, so
 * they must not be changed. The Try methods search them in file order and clone the first match,
 * which the caller may change freely, or return null when nothing fits.
 */
namespace Varoland;

/// <summary>
/// The catalogue of all content. Lists are read when first asked for and handed out for reading; the Try methods give copies.
/// </summary>
public sealed class EntityLoader : Singleton<EntityLoader>
{
    /// <summary>
    /// Goes in front of the list's name, so Products is read from Scriptables/Products.json in the
    /// content folder.
    /// </summary>
    const string PATH = "Scriptables/";

    /// <summary>
    /// Holds each list under its name, as object because the record classes differ. A name must be
    /// asked for with the same class each time, or the cast in List fails.
    /// </summary>
    readonly Dictionary<string, object> lists = [];

    /// <summary>
    /// Stores a list only once it has been read completely, so a failed read leaves no entry
    /// behind. What it returns is the stored list itself, not a copy: adding or sorting would show
    /// everywhere.
    /// </summary>
    List<T> List<T>(string name)
        where T : Entity, new()
    {
        if (lists.TryGetValue(name, out object? known))
            return (List<T>)known;
        var list = ContentReader.Read<T>(PATH + name);
        lists[name] = list;
        return list;
    }

    /// <summary>The records of a kind of thing.</summary>
    public List<E> GetRecords<E>()
        where E : ElementEntity, new() => List<E>(ElementKinds.Of(typeof(E))!.List);

    /// <summary>
    /// Here the file's name is given directly. Where GetRecords is used, the name comes from the
    /// entry that ElementKinds has for the class.
    /// </summary>
    public List<ProductEntity> Products => List<ProductEntity>("Products");
    public List<ShelfEntity> Shelfs => GetRecords<ShelfEntity>();
    public List<CheckoutEntity> Checkouts => GetRecords<CheckoutEntity>();
    public List<BakingStationEntity> BakingStations => GetRecords<BakingStationEntity>();
    public List<CartStationEntity> CartStations => GetRecords<CartStationEntity>();
    public List<CartEntity> Carts => List<CartEntity>("Carts");
    public List<ParkingEntity> Parkings => GetRecords<ParkingEntity>();
    public List<SupplierEntity> Suppliers => GetRecords<SupplierEntity>();
    public List<CompactorEntity> Compactors => GetRecords<CompactorEntity>();
    public List<StaffRoomEntity> StaffRooms => GetRecords<StaffRoomEntity>();
    public List<AdvertisementEntity> Advertisements => GetRecords<AdvertisementEntity>();
    public List<OrderingTerminalEntity> OrderingTerminals => GetRecords<OrderingTerminalEntity>();
    public List<QuizSignEntity> QuizSigns => GetRecords<QuizSignEntity>();
    public List<BillboardEntity> Billboards => GetRecords<BillboardEntity>();
    public List<RubbishEntity> Rubbish => GetRecords<RubbishEntity>();
    public List<DecorEntity> Decors => GetRecords<DecorEntity>();
    public List<PaletteEntity> Palettes => List<PaletteEntity>("Palettes");
    /// <summary>
    /// The file Customers holds kinds, each with its looks; Customers below is made from them.
    /// </summary>
    public List<CustomerKind> CustomerKinds => List<CustomerKind>("Customers");
    /// <summary>
    /// Puts the looks of all kinds into one list, in the order of the file: kinds with three and
    /// two looks give five customers. It is built once and kept, so looks added to a kind later
    /// would not appear. The records are the same objects that the kinds hold.
    /// </summary>
    public List<CustomerEntity> Customers => field ??= [.. CustomerKinds.SelectMany(static k => k.Looks)];
    public List<StaffEntity> Staff => List<StaffEntity>("Staffs");
    public List<PugEntity> Pugs => List<PugEntity>("Pugs");
    public List<ClownEntity> Clowns => List<ClownEntity>("Clowns");
    public List<MarketEntity> Markets => List<MarketEntity>("Markets");
    public List<BoosterEntity> Booster => List<BoosterEntity>("Booster");
    public List<PresentEntity> Presents => List<PresentEntity>("Presents");

    /// <summary>Every list with its file's name.</summary>
    public IEnumerable<(string Name, Func<IEnumerable<Entity>> Records)> Lists =>
        [
            .. ElementKinds.All.Select(static k => (k.List, (Func<IEnumerable<Entity>>)(() => k.Records))),
            ("Products", () => Products),
            ("Carts", () => Carts),
            ("Palettes", () => Palettes),
            ("Customers", () => Customers),
            ("Staffs", () => Staff),
            ("Pugs", () => Pugs),
            ("Clowns", () => Clowns),
            ("Markets", () => Markets),
            ("Booster", () => Booster),
            ("Presents", () => Presents),
        ];

    /// <summary>Each list is read when it is first asked for; this reads all of them ahead.</summary>
    public void ReadAll()
    {
        // Calling is enough and the result can be dropped, since the properties keep what they
        // have read. A broken file thus ends the game here and not at some later first use.
        foreach (var (_, records) in Lists)
            records();
    }

    // ---- look-ups: a copy of the first that fits ----

    static T? Copy<T>(List<T> list, Predicate<T> match)
        where T : Entity, new() => Entity.Clone(list.Find(match));

    /// <summary>
    /// The ID must match exactly, including case. If two records share it, the later one can't be
    /// reached this way; a null id finds the first record that has none.
    /// </summary>
    static T? ById<T>(List<T> list, string? id)
        where T : Entity, new() => Copy(list, e => e.ID == id);

    /// <summary>
    /// Serves the kinds where market level and level together single out a record. If several
    /// match, the first in the list wins.
    /// </summary>
    static T? ByLevel<T>(List<T> list, int marketLevel, int level)
        where T : ElementEntity, new() => Copy(list, e => e.MarketLevel == marketLevel && e.Level == level);

    public ProductEntity? TryGetProduct(string id) => ById(Products, id);

    /// <summary>
    /// Compares the fields themselves, so no ID has to be put together or taken apart.
    /// </summary>
    public ProductEntity? TryGetProduct(ProductGroup type, int index) => Copy(Products, p => p.m_Type == type && p.m_Index == index);

    public ProductEntity? TryGetProduct(Product product) => TryGetProduct(product.m_Type, product.m_Index);

    public ShelfEntity? TryGetShelf(string id) => ById(Shelfs, id);

    /// <summary>
    /// Shelves of different groups can share both levels, so the group has to match as well and
    /// ByLevel would not do.
    /// </summary>
    public ShelfEntity? TryGetShelf(ProductGroup type, int marketLevel, int level) =>
        Copy(Shelfs, s => s.Type == type && s.MarketLevel == marketLevel && s.Level == level);

    public CheckoutEntity? TryGetCheckout(string id) => ById(Checkouts, id);

    public CheckoutEntity? TryGetCheckout(int marketLevel, int level) => ByLevel(Checkouts, marketLevel, level);

    public BakingStationEntity? TryGetBakingStation(string id) => ById(BakingStations, id);

    /// <summary>
    /// Asks for level 1 only; a baking station of another level is found by its ID.
    /// </summary>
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

    /// <summary>
    /// Needs no level: the first rubbish of that type is taken.
    /// </summary>
    public RubbishEntity? TryGetRubbish(RubbishTag type) => Copy(Rubbish, r => r.m_Type == type);

    public DecorEntity? TryGetDecor(string id) => ById(Decors, id);

    /// <summary>
    /// Finds the decor by the achievement tag that is its condition, not by its ID.
    /// </summary>
    public DecorEntity? TryGetDecor(AchievableTag tag) => Copy(Decors, d => d.Condition == tag);

    /// <summary>
    /// Searches the looks of all kinds in order, so if a group has several looks for one sex, the
    /// first is returned each time.
    /// </summary>
    public CustomerEntity? TryGetCustomer(CustomerGroup type, bool isMale) => Copy(Customers, c => c.Type == type && c.IsMale == isMale);

    /// <summary>
    /// Each call gives a new copy of the same first match, so two people hired from it share no
    /// state.
    /// </summary>
    public StaffEntity? TryGetStaff(int marketLevel, bool isMale) => Copy(Staff, s => s.MarketLevel == marketLevel && s.IsMale == isMale);

    public PugEntity? TryGetPug(string id) => ById(Pugs, id);

    /// <summary>
    /// Markets have a level of their own, which is compared here instead of the MarketLevel used
    /// for elements.
    /// </summary>
    public MarketEntity? TryGetMarket(int level) => Copy(Markets, m => m.Level == level);

    public BoosterEntity? TryGetBooster(BoosterType type) => Copy(Booster, b => b.m_Type == type);

    /// <summary>
    /// For callers that know the class when they compile: E picks the list. TryGetElement instead
    /// picks the kind from the name within the ID, and gives null if that kind isn't offered.
    /// </summary>
    public E? TryGet<E>(string id)
        where E : ElementEntity, new() => ById(GetRecords<E>(), id);

    /// <summary>Something that can be bought or upgraded, by the kind that its ID names.</summary>
    public ElementEntity? TryGetElement(string id) =>
        ElementKinds.Named(IDFactory.GetAttributeAsString(id, IDFactory.ATTRIBUTE_NAME)) is { IsOffered: true } kind ? kind.Find(id) : null;
}
