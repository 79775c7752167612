namespace Varoland.Tests;

/// <summary>A market that has opened, without a window and without pictures.</summary>
public abstract class OpenMarket : SmallHost
{
    protected Market market = null!;

    protected static ElementManager Floor => ElementManager.GetInstance();

    protected OpenMarket()
    {
        host.Templates.AddFrom(typeof(Game).Assembly);
        Open();
    }

    /// <summary>Opens the market as it was saved last, or a new one.</summary>
    protected void Open()
    {
        if (market != null) market.Object.DestroyNow();
        market = Make("Market").Add<Market>();
        host.Run(0.5);
    }

    protected static ShelfEntity Record(ProductGroup group, int level = 1) => EntityLoader.GetInstance().TryGetShelf(group, 1, level)!;

    protected static Shelf Build(ProductGroup group, int x, int y, bool flipped = false)
    {
        var record = Record(group);
        record.IsFlipped = flipped;
        return Floor.CreatShelf(record, new(x, y))!;
    }
}
