namespace Varoland;

/// <summary>Furnished markets of every level, for developers, tests and shows.</summary>
public static class DemoMarket
{
    /// <summary>One thing of the plan, on one or more cells.</summary>
    sealed class Entry : Entity
    {
        public int Market { get; set; }

        /// <summary>The product's number in the shelf's group.</summary>
        public int Product { get; set; }

        public bool IsFlipped { get; set; }
        public List<SVector2> Cells { get; set; } = [];
    }

    /// <summary>A market as it would be saved, with full shelves.</summary>
    public static MarketEntity Create(int level)
    {
        var market = TheLists.TryGetMarket(level) ?? throw new ArgumentException($"There is no market of level {level}");
        market.Elements = GetElements(market);
        market.Staff = [.. GetStaff(market)];
        return market;
    }

    /// <summary>Somebody for every job.</summary>
    static IEnumerable<StaffEntity> GetStaff(MarketEntity market)
    {
        if (market.Level == 1)
            yield break;
        Intent[] jobs =
        [
            .. market.Elements.OfType<CheckoutEntity>().Select(static _ => Intent.CASH_UP),
            .. JobKinds.Of(market.Level).Select(static job => job.Intent).Where(static job => job != Intent.CASH_UP),
        ];
        for (int i = 0; i < jobs.Length; i++)
        {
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
        foreach (var entry in ContentReader.Read<Entry>("Scriptables/DemoMarkets").Where(e => e.Market == market.Level))
        foreach (var cell in entry.Cells)
        {
            if (GetElement(entry, market) is not { } record)
            {
                Host.Current.Log.Warning($"The plan of market {market.Level} names {entry.ID}, which doesn't exist");
                continue;
            }
            (record.Position, record.IsFlipped) = (cell, entry.IsFlipped);
            records.Add(record);
        }
        return records;
    }

    static ElementEntity? GetElement(Entry entry, MarketEntity market)
    {
        var loader = TheLists;
        var type = IDFactory.GetType(entry.ID!);
        if (type == typeof(CheckoutEntity))
            return loader.TryGetCheckout(market.Level, market.GetUpgradeLevel(type));
        if (type == typeof(BakingStationEntity))
            return loader.TryGetBakingStation(market.Level);
        if (type != typeof(ShelfEntity))
            return loader.TryGetElement(entry.ID!);
        var group = (ProductGroup)IDFactory.GetAttributeAsInt(entry.ID, IDFactory.ATTRIBUTE_GROUP);
        int number = group == ProductGroup.CAMPAIGN ? Math.Max(1, TheGame.CampaignIndex) : entry.Product;
        if (
            loader.TryGetShelf(group, market.Level, market.GetUpgradeLevel(group)) is not { } shelf
            || loader.TryGetProduct(group, number) is not { } product
        )
            return null;
        shelf.Product = product;
        shelf.Amount = shelf.Capacity;
        return shelf;
    }
}
