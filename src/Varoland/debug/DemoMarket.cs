/*
 * Turns the plan of a level, read from content, into the records of a furnished market.
 * GetElements places plain things first, then the shelves that name a product group, and last the
 * shelves without one, which take the products left over. Create builds a whole market on top of
 * that: elements first, then staff, whose jobs depend on the checkouts placed. GetElements can
 * also be called alone for a market that already exists, and then follows its upgrades.
 */
namespace Varoland;

/// <summary>Furnished markets of every level, for developers, tests and shows.</summary>
public static class DemoMarket
{
    /// <summary>
    /// One kind of thing on one or more cells. The shelves of a group sell its products in turn. Those without a group wait for products
    /// that are new to the lists.
    /// </summary>
    sealed class Entry : Entity
    {
        /// <summary>
        /// The level of the market to which the entry belongs; GetElements drops the entries of
        /// other levels.
        /// </summary>
        public int Market { get; set; }
        public bool IsFlipped { get; set; }
        /// <summary>
        /// Each cell yields a record of its own, so one entry can stand for a whole row.
        /// </summary>
        public List<SVector2> Cells { get; set; } = [];

        /// <summary>
        /// Kind and group are both read out of the ID, so the plan needs no fields for them.
        /// </summary>
        public bool IsShelf => IDFactory.GetType(ID!) == typeof(ShelfEntity);
        public ProductGroup Group => (ProductGroup)IDFactory.GetAttributeAsInt(ID, IDFactory.ATTRIBUTE_GROUP);
    }

    /// <summary>A market as it would be saved, with full shelves.</summary>
    public static MarketEntity Create(int level)
    {
        var market = TheLists.TryGetMarket(level) ?? throw new ArgumentException($"There is no market of level {level}");
        // Has to come before the staff: GetStaff counts the checkouts in these elements.
        market.Elements = GetElements(market);
        market.Staff = [.. GetStaff(market)];
        return market;
    }

    /// <summary>Somebody for every job.</summary>
    static IEnumerable<StaffEntity> GetStaff(MarketEntity market)
    {
        if (market.Level == 1)
            yield break;
        // One cashier per checkout, then each other job of the level once. CASH_UP is filtered out
        // of the second part so that it isn't counted again: two checkouts give CASH_UP, CASH_UP
        // and then the rest.
        Intent[] jobs =
        [
            .. market.Elements.OfType<CheckoutEntity>().Select(static _ => Intent.CASH_UP),
            .. JobKinds.Of(market.Level).Select(static job => job.Intent).Where(static job => job != Intent.CASH_UP),
        ];
        // The index also spreads looks and places: the fifth job (i = 4) gets variation 1 and
        // spawns at 4.5, 0.5.
        for (int i = 0; i < jobs.Length; i++)
        {
            // The flag alternates from one job to the next. Where the lists have nobody, the job
            // is left out and its place in the row stays empty.
            if (TheLists.TryGetStaff(market.Level, i % 2 == 0) is not { } staff)
                continue;
            foreach (var color in staff.Colors)
                color.GetRandom(true);
            (staff.JobConstraint, staff.Variation, staff.SpawnPosition) = (jobs[i], i % 3, new(i + 0.5f, 0.5f));
            yield return staff;
        }
    }

    /// <summary>What stands in a market of that level, as far as it has been upgraded.</summary>
    public static List<ElementEntity> GetElements(MarketEntity market)
    {
        var records = new List<ElementEntity>();
        var plan = ContentReader.Read<Entry>("Scriptables/DemoMarkets").FindAll(e => e.Market == market.Level);
        // A lookup answers a missing key with an empty sequence, so the loop over NONE further
        // down needs no check.
        var groups = plan.Where(static e => e.IsShelf).ToLookup(static e => e.Group);
        foreach (var entry in plan.Where(static e => !e.IsShelf))
        foreach (var cell in entry.Cells)
            Add(GetElement(entry.ID!, market), cell, entry.IsFlipped);
        // Filled by the groups and emptied by the shelves without a group, so the two loops can't
        // change places.
        var others = new Queue<ProductEntity>();
        foreach (var group in groups.Where(static g => g.Key != ProductGroup.NONE))
        {
            // Products in the order of their numbers, from 1. A campaign has just one, which then
            // fills every shelf of its group.
            var goods = GetGoods(group.Key, market.Level);
            int shelves = 0;
            // The counter runs on over all cells of the group, not per entry. With 3 products and
            // 5 cells the shelves get products 1, 2, 3, 1, 2 and nothing is left; with 2 cells the
            // third product goes to the queue.
            foreach (var entry in group)
            foreach (var cell in entry.Cells)
                Add(GetShelf(goods[shelves++ % goods.Count], market), cell, entry.IsFlipped);
            foreach (var product in goods.Skip(shelves))
                others.Enqueue(product);
        }
        // Cells stay bare once the queue is empty, and products for which no cell is left aren't
        // shown.
        foreach (var entry in groups[ProductGroup.NONE])
        foreach (var cell in entry.Cells)
            if (others.TryDequeue(out var product))
                Add(GetShelf(product, market), cell, entry.IsFlipped);
        return records;

        // The one way into the list. A record that the lists couldn't supply is logged and
        // skipped, so one bad entry doesn't spoil the rest of the market.
        void Add(ElementEntity? record, SVector2 cell, bool isFlipped)
        {
            if (record == null)
            {
                Host.Current.Log.Warning($"The plan of market {market.Level} names something that doesn't exist");
                return;
            }
            (record.Position, record.IsFlipped) = (cell, isFlipped);
            records.Add(record);
        }
    }

    /// <summary>Of the special offers only this month's.</summary>
    static List<ProductEntity> GetGoods(ProductGroup group, int marketLevel) =>
        group == ProductGroup.CAMPAIGN
            ? [TheLists.TryGetProduct(group, Math.Max(1, TheGame.CampaignIndex))!]
            : [.. Enumerable.Range(1, group.GetProductCount(marketLevel)).Select(i => TheLists.TryGetProduct(group, i)!)];

    /// <summary>
    /// The shelf depends on the type of the product and on how far the market has upgraded that
    /// type. Null passes on to Add, which warns.
    /// </summary>
    static ShelfEntity? GetShelf(ProductEntity product, MarketEntity market)
    {
        if (TheLists.TryGetShelf(product.Type, market.Level, market.GetUpgradeLevel(product.Type)) is not { } shelf)
            return null;
        shelf.Product = product;
        shelf.Amount = shelf.Capacity;
        return shelf;
    }

    static ElementEntity? GetElement(string id, MarketEntity market)
    {
        // For checkouts and baking stations the ID tells only the kind, and the level picks the
        // model, for checkouts together with the upgrade. Anything else is looked up by the ID
        // itself.
        var type = IDFactory.GetType(id);
        return type == typeof(CheckoutEntity) ? TheLists.TryGetCheckout(market.Level, market.GetUpgradeLevel(type))
            : type == typeof(BakingStationEntity) ? TheLists.TryGetBakingStation(market.Level)
            : TheLists.TryGetElement(id);
    }
}
