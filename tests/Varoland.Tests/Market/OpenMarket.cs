namespace Varoland.Tests;

/// <summary>A market that has opened, without a window and without pictures.</summary>
public abstract class OpenMarket : SmallHost
{
    protected Market market = null!;

    protected OpenMarket(string? dataFolder = null, Uri? server = null, int seed = 1)
        : base(dataFolder, server, seed)
    {
        host.Templates.AddFrom(typeof(Game).Assembly);
        host.Templates.Families.AddRange([Effects.Family, Surroundings.Family]);
        Open();
    }

    /// <summary>Opens the given market, or the one that was saved last, or a new one.</summary>
    protected void Open(MarketEntity? preset = null)
    {
        if (market != null)
            market.Object.DestroyNow();
        market = new Market { Preset = preset };
        Make("Market", market);
        host.Run(0.6);
    }

    /// <summary>Markets that open from now on have people with figures, who walk about.</summary>
    protected void LetPeopleIn() => host.Templates.Families.AddRange([FigureTemplates.Family, CartTemplates.Family]);

    protected static ShelfEntity Record(ProductGroup group, int level = 1) => TheLists.TryGetShelf(group, 1, level)!;

    /// <summary>A shelf with its first product and nothing on it.</summary>
    protected static Shelf Build(ProductGroup group, int x, int y, bool flipped = false)
    {
        var record = Record(group);
        record.IsFlipped = flipped;
        return TheFloor.CreatShelf(record, new(x, y))!;
    }
}
