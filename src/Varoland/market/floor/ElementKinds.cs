/*
 * Holds the table of all kinds, which joins each class of things to the class of its records and
 * says how such things are listed, sold, built and worked at. Of and Named search it by record
 * class or by element name and give null if nothing fits. Check walks through the program's
 * classes, then the rows, then the records of each row, and yields a line for each fault. It is
 * lazy, so its tests run only while the caller reads the lines, and one fault does not hide the
 * next.
 */
namespace Varoland;

/// <summary>All kinds of things, one row each.</summary>
public static class ElementKinds
{
    /// <summary>
    /// The lookups take the first row that fits, so a second row with the same record class would
    /// never be found by Of. A new class of things or records needs a row here, or Check reports
    /// it.
    /// </summary>
    public static readonly IReadOnlyList<ElementKind> All =
    [
        // ---- on the floor ----
        new ElementKind<Shelf, ShelfEntity>
        {
            List = "Shelves",
            Tab = UIInventoryMenu.TAB_SHELF,
            Builder = static (floor, shelf) => floor.CreatShelf(shelf, shelf.Position),
            Job = new JobKind<Shelf>(Intent.FILL_UP, "fill_up")
            {
                ListIcon = "fill_up",
                IsPost = false,
                Places = static floor => floor.GetElements<Shelf>().Where(static s => s.IsWorthFilling),
                IsWorth = static shelf => shelf.IsWorthFilling,
            },
        },
        new ElementKind<Decor, DecorEntity>
        {
            List = "Decors",
            Tab = UIInventoryMenu.TAB_DECOR,
            Sound = static decor => SoundManager.VoiceOf(decor.DecoType),
            Builder = static (floor, decor) => floor.CreateDecor(decor, decor.Position),
        },
        new ElementKind<Checkout, CheckoutEntity>
        {
            List = "Checkouts",
            Job = new JobKind<Checkout>(Intent.CASH_UP, "cash_up") { ListIcon = "cash", IsWorth = static till => till.IsCashUpPossible() },
        },
        new ElementKind<BakingStation, BakingStationEntity>
        {
            List = "BakingStations",
            Job = new JobKind<BakingStation>(Intent.BAKE_UP, "bake_up")
            {
                ListIcon = "baking",
                FirstLevel = static game => game.MARKET_LEVEL_BAKING_STATION,
            },
        },
        new ElementKind<Rubbish, RubbishEntity>
        {
            List = "Rubbish",
            IsOffered = false,
            Job = new JobKind<Rubbish>(Intent.CLEAN_UP, "clean_up") { ListIcon = "cleaning", IsPost = false },
        },
        // ---- around it ----
        new ElementKind<CartStation, CartStationEntity> { List = "CartStations", IsOnFloor = false },
        new ElementKind<Parking, ParkingEntity> { List = "Parkings", IsOnFloor = false },
        new ElementKind<Supplier, SupplierEntity>
        {
            List = "Suppliers",
            IsOnFloor = false,
            IsUpgradedInMenu = false,
        },
        new ElementKind<StaffRoom, StaffRoomEntity>
        {
            List = "StaffRooms",
            IsOnFloor = false,
            IsUpgradedInMenu = false,
        },
        new ElementKind<Compactor, CompactorEntity>
        {
            List = "Compactors",
            IsOnFloor = false,
            IsOffered = false,
            Job = new JobKind<Compactor>(Intent.COMPACT_UP, "compact_up")
            {
                ListIcon = "wastepress",
                FirstLevel = static game => game.MARKET_LEVEL_COMPACTOR,
                // It stands beside the floor.
                Places = static floor => [floor.Compactor],
            },
        },
        Sign<Advertisement, AdvertisementEntity>("Advertisements"),
        Sign<OrderingTerminal, OrderingTerminalEntity>("OrderingTerminals"),
        Sign<QuizSign, QuizSignEntity>("QuizSigns"),
        Sign<Billboard, BillboardEntity>("Billboards"),
    ];

    /// <summary>
    /// The records' classes of kinds that the game had once, such as "FountainEntity". Saved markets that have such things open without
    /// them; any other class that is unknown means that the file is damaged.
    /// </summary>
    public static readonly IReadOnlyList<string> Removed = [];

    /// <summary>
    /// The row for a sign: not on the floor, not found for sale by its ID and not listed in a saved
    /// market. Having no tab, its records also skip the catalogue tests in Check.
    /// </summary>
    static ElementKind<T, E> Sign<T, E>(string list)
        where T : Element, new()
        where E : ElementEntity, new() =>
        new()
        {
            List = list,
            IsOnFloor = false,
            IsOffered = false,
            IsListed = false,
        };

    /// <summary>The kind that a record belongs to; none for one that is no more than a place.</summary>
    public static ElementKind? Of(ElementEntity record) => Of(record.GetType());

    /// <summary>
    /// Compares the exact class: a record class derived from one in the table has no kind until it
    /// gets a row of its own.
    /// </summary>
    public static ElementKind? Of(Type record) => All.FirstOrDefault(k => k.Record == record);

    /// <summary>
    /// The name is that of the element's class, such as "Shelf", not of its record; null or an
    /// unknown name gives null.
    /// </summary>
    public static ElementKind? Named(string? name) => All.FirstOrDefault(k => k.Name == name);

    /// <summary>What a row lacks, one fault a line: `--check` shall say so, not a player's press.</summary>
    public static IEnumerable<string> Check(Host host)
    {
        // Abstract classes cannot stand anywhere and need no row. StructureEntity is left out
        // because it is only a place, for which Of rightly gives null.
        var classes = typeof(Element).Assembly.GetTypes().Where(static t => !t.IsAbstract && t != typeof(StructureEntity));
        foreach (var type in classes)
            if (
                type.IsSubclassOf(typeof(Element)) && !All.Any(k => type.IsAssignableTo(k.Element))
                || type.IsSubclassOf(typeof(ElementEntity)) && Of(type) == null
            )
                yield return $"{type.Name}: has no row in {nameof(ElementKinds)}";
        foreach (var kind in All.Where(static k => Removed.Contains(k.Record.Name)))
            yield return $"{kind.Record.Name}: is among {nameof(Removed)}, but the game has it";
        // Texts are needed only where some record can really be upgraded; a kind whose records all
        // have level 0 or are at their highest passes without them.
        foreach (var kind in All.Where(static k => k.IsUpgradedInMenu && k.Records.Any(static r => r.HasUpgrade)))
        {
            var (title, message) = kind.UpgradeTexts;
            // An empty string is taken as a missing text. For CartStation the first key is
            // dialog_cart_station_upgrade_title.
            if (LanguageManager.GetString(title) == "" || LanguageManager.GetString(message) == "")
                yield return $"{kind.List}: can be upgraded, but there is no text {title} or {message}";
        }
        foreach (var kind in All)
        foreach (var record in kind.Records)
        {
            // The name inside the ID has to equal the name of the element's class, as IDs begin
            // with it.
            if (IDFactory.GetAttributeAsString(record.ID, IDFactory.ATTRIBUTE_NAME) != kind.Name)
                yield return $"{kind.List}: {record.ID} is no {kind.Name}";
            // Skipped if the host has no pictures. The else belongs to the inner test, so the
            // cells are compared only once a picture has been found.
            if (kind.IsOnFloor && host.Pictures is { } pictures)
                if (pictures.Find(SpriteLayers.PATH + record.ID) is not { } picture)
                    yield return $"{record.ID}: is not drawn";
                else if (record.HasMultiParts && !Covers(picture, record.Parts!))
                    yield return $"{record.ID}: stands on {record.Parts!.Count} cells, but is drawn for fewer";
            // HasUpgrade is false for level 0 and for the highest level, so those may cost
            // nothing; otherwise the amounts of all costs together must be above zero.
            if (record.HasUpgrade && record.UpgradeCosts.Sum(static c => c.Amount) <= 0)
                yield return $"{record.ID}: is upgraded for nothing";
            // What follows concerns only what the build catalogue sells, so kinds without a tab
            // need neither a price nor texts for it.
            if (kind.Tab == null)
                continue;
            if (record.Price <= 0)
                yield return $"{record.ID}: is sold for nothing";
            var (title, message) = UIInventoryItem.TextsOf(record);
            // Shelves are exempt from the test for texts, but not from the one for the price
            // above.
            if (record is not ShelfEntity && (LanguageManager.GetString(title) == "" || LanguageManager.GetString(message) == ""))
                yield return $"{record.ID}: there is no text {title} or {message}";
        }
    }

    /// <summary>Something is painted on the middle of each cell, or above it.</summary>
    static bool Covers(Picture picture, List<SVector2> cells)
    {
        // Raster points for one unit of the picture; IsPainted has to scale its place by the same
        // number to hit the right point.
        const float density = 20;
        using var raster = picture.Draw(density);
        // Tries the heights 0, 0.2, 0.4, 0.6 and 0.8 above the middle of a cell. One painted point
        // is enough for that cell, but each cell in the list needs one.
        return cells.TrueForAll(cell => Enumerable.Range(0, 5).Any(up => IsPainted(cell, up * 0.2f)));

        bool IsPainted(SVector2 cell, float up)
        {
            // Half a cell is added to reach the middle: cell (1, 0) is tested at (1.5, 0.5). The
            // sign of Y is turned below before the raster is asked.
            var place = Art.Iso.P(cell.x + 0.5f, cell.y + 0.5f, up);
            return !raster.IsClearAt(new Vector2(place.X, -place.Y) * density);
        }
    }
}
