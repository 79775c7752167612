/*
 * Lists picture paths under family names, for whoever wants to walk through them. Families joins
 * two sources: paths put together here by rule, for pictures too many to register, and the keys of
 * Rooms, which Sort assigns through the Sorting table. The rules here must spell names just as the
 * code that reads them expects, for instance FindFurniture, which splits a name at its
 * underscores. Nothing is drawn here; only strings are made.
 */
namespace Art;

/// <summary>All pictures sorted into families, for the showcase and the tests.</summary>
public static partial class Gallery
{
    /// <summary>By the beginnings of their paths; the first family that fits takes a picture.</summary>
    static readonly (string Name, string[] Beginnings)[] Sorting =
    [
        ("Products", [ICON + "product_"]),
        ("Indicators", [SIGN, ICON + "failed"]),
        ("Currencies", [CURRENCY, ICON + "cash_", ICON + "pricing_"]),
        ("Actions", [ACTION, TASK, "Textures/UI/ui_sign_"]),
        ("Events", [ICON + "special_event_", ICON + "treasure_", "Textures/Events/"]),
        ("People", [PEOPLE_FOLDER]),
        ("Faces", ["Textures/UI/ui_avatar_", "Textures/UI/ui_customer_group_", ICON + "age_group_"]),
        ("Dialogs", [ICON, "Textures/UI/ui_"]),
        ("Icons", [PLAIN]),
        ("Games", [GAMES]),
        ("Online", [SOCIAL, MAP_FOLDER, SCANNER]),
        ("Flags", ["Textures/UI/Flags/"]),
        ("Bakery", [OVEN, SHELF_GOODS]),
        ("Badges", ["Trophy_", "Quest_", "Tutorial_"]),
        ("Effects", ["Textures/Effects/"]),
        ("Story", [""]),
    ];

    public static IEnumerable<(string Name, IReadOnlyList<string> Paths)> Families
    {
        // Runs anew at each enumeration, so it shows what Rooms holds at that moment. Each list is
        // complete once its family is handed out.
        get
        {
            for (int market = 1; market <= 5; market++) yield return ($"Shelves_{market}", [.. ShelvesOf(market)]);
            // A product numbered 1 gives six paths, x2 and x3 in three states each. Any other
            // gives one, whose name says x3 although its single fill counts as 2.
            yield return ("Goods", [.. FullShelves()]);
            yield return ("Furniture", [.. Furnishings()]);
            yield return ("Carts", [.. CartParts()]);
            yield return ("Cart_stations", [.. CartStations()]);
            yield return ("Vehicles", [.. Traffic()]);
            // Grouping by index and ordering by it keeps the families in the order of Sorting. A
            // family that no key falls into doesn't appear.
            foreach (var family in Rooms.Keys.GroupBy(Sort).OrderBy(static f => f.Key))
                yield return (Sorting[family.Key].Name, [.. family]);
            for (int market = 1; market <= 5; market++) yield return ($"Surroundings_{market}", [.. ThingsOf(market)]);
        }
    }

    /// <summary>
    /// FindIndex stops at the first hit, so narrow beginnings must stand before wide ones: a path
    /// with ICON and "treasure_" fits Events and also Dialogs, and goes to Events. Case counts. The
    /// result is used as an index, so every path needs a family that fits.
    /// </summary>
    static int Sort(string path) => Array.FindIndex(Sorting, s => s.Beginnings.Any(path.StartsWith));

    /// <summary>
    /// Market 5 falls to the default and has two levels. A name such as Shelf_g3_m1_l2_turned keeps
    /// the turn as its last word, where FindFurniture cuts it off.
    /// </summary>
    static IEnumerable<string> ShelvesOf(int market) =>
        from level in Enumerable.Range(1, market switch { 1 => 3, 2 => 4, 3 => 6, 4 => 7, _ => 2 })
        from turned in new[] { "", "_" + TURNED }
        from g in Enumerable.Range(1, Products.Groups.Count)
        select $"{ELEMENTS}Shelf_g{g}_m{market}_l{level}{turned}";

    /// <summary>Every product on its shelf, as full and as fresh as it can be, and in every other state for one of a group.</summary>
    static IEnumerable<string> FullShelves() =>
        from product in Products.Sold
        let g = (int)product.Group
        let index = product.Number
        from fill in Enumerable.Range(2, index == 1 ? 2 : 1)
        from state in Enumerable.Range(1, index == 1 ? 3 : 1)
        select $"{SHELF_GOODS}Group_{g}/{index}/Product_g{g}_m2_l1_x{(index == 1 ? fill : 3)}_s{state}_{index}";

    static IEnumerable<string> Furnishings()
    {
        string[] ways = ["", "_" + TURNED];
        foreach (string way in ways)
            for (int market = 1; market <= 5; market++)
                for (int level = 1; level <= (market == 5 ? 6 : 4); level++)
                {
                    yield return $"{ELEMENTS}Checkout_m{market}_l{level}{way}";
                    // The market is tested in the loop's condition, so markets below 4 get no lamp
                    // names at all.
                    for (int lamp = 1; market >= 4 && lamp <= 2; lamp++) yield return $"{ELEMENTS}Checkout_m{market}_l{level}_{lamp}{way}";
                    if (market >= 4 && level <= 2) yield return $"{ELEMENTS}BakingStation_m{market}_l{level}{way}";
                }
        foreach (var kind in Enum.GetValues<DecorType>()) 
            foreach (string start in new[] { ELEMENTS, ICON }) yield return $"{start}Decor_m1_{(int)kind}";
        foreach (var kind in Enum.GetValues<RubbishTag>()) yield return $"{ELEMENTS}Rubbish_{(int)kind}";
    }

    /// <summary>
    /// Range takes a start and a count: (2, 4) means the markets 2 to 5. Each level gives 16 names,
    /// such as Basket_m2_l1_t1_o1_1, without a folder.
    /// </summary>
    static IEnumerable<string> CartParts() =>
        from market in Enumerable.Range(2, 4)
        from level in Enumerable.Range(1, CartMake.LevelsOf(market))
        from size in Enumerable.Range(1, 2)
        from side in Enumerable.Range(1, 2)
        from part in new[] { "Basket_{0}_1", "Basket_{0}_2", "Content_{0}_x2", "Content_{0}_x3" }
        select string.Format(part, $"m{market}_l{level}_t{size}_o{side}");

    /// <summary>
    /// Only the fullest station, x3, is also listed cell by cell, as p0 to p2.
    /// </summary>
    static IEnumerable<string> CartStations() =>
        from market in Enumerable.Range(2, 4)
        from level in Enumerable.Range(1, CartMake.LevelsOf(market))
        from state in new[] { "x3", "x2", "x1", "x3_p0", "x3_p1", "x3_p2" }
        select $"{ELEMENTS}CartStack_m{market}_l{level}_{state}";

    static IEnumerable<string> Traffic() =>
        from ride in Enum.GetValues<Ride>()
        from view in new[] { (false, false), (true, false), (false, true), (true, true) }
        select VehicleOf(ride, (int)ride, (int)ride + 4, view.Item1, view.Item2);

    /// <summary>
    /// Several things can share one picture, so Distinct keeps each path once. Only summer is
    /// listed.
    /// </summary>
    static IEnumerable<string> ThingsOf(int market) =>
        PlaceOf(market, Season.Summer).Things.Select(thing => PictureOf(market, Season.Summer, thing)).Distinct();
}
