using System.Text;

namespace Varoland.Tests;

/// <summary>Markets as players might build them, and what happens to them when they grow.</summary>
public abstract class GrowingMarket(int seed = 1) : OpenMarket(seed: seed)
{
    /// <summary>Markets in which everything can be reached, from nearly empty to full.</summary>
    protected List<MarketEntity> Furnish(int level, int count)
    {
        // The doors are where they are built.
        Open(TheLists.TryGetMarket(level)!);
        return [.. Enumerable.Range(0, count).Select(i => Furnish(level, new(i), (i + 1f) / count))];
    }

    static MarketEntity Furnish(int level, Random random, float fullness)
    {
        var loader = TheLists;
        var record = loader.TryGetMarket(level)!;
        record.m_IsInOrder = true;
        var plan = new FloorPlan(record.Size, []);
        bool isRoomy = random.Next(2) == 0;
        for (int i = 0; i < Math.Max(1, level - 1); i++)
            Add(loader.TryGetCheckout(level, 1)!);
        if (level == 4)
            Add(loader.TryGetBakingStation(4)!);
        for (int i = 0; i <= fullness * record.m_Size.x * record.m_Size.y; i++)
            Add(i % 12 == 11 ? Entity.Clone(loader.Decors[random.Next(loader.Decors.Count)]) : FullShelf(record, i));
        return record;

        void Add(ElementEntity thing)
        {
            thing.IsFlipped = random.Next(2) == 0;
            var near = new Vector2(random.Next((int)record.m_Size.x), random.Next((int)record.m_Size.y));
            if (!plan.TryPlace(thing, near, withRoom: isRoomy || thing is StructureEntity))
                return;
            thing.Position = plan.CellOf(thing);
            record.Elements.Add(thing);
        }
    }

    /// <summary>A market with tills where they come from, and shelves at the given cells; along the front they look inside.</summary>
    protected static MarketEntity Furnish(int level, IEnumerable<Vector2> shelves)
    {
        var record = TheLists.TryGetMarket(level)!;
        record.m_IsInOrder = true;
        for (int i = 0; i < Math.Max(1, level - 1); i++)
        {
            var till = TheLists.TryGetCheckout(level, 1)!;
            till.Position = new(3 + 2 * i, 3);
            record.Elements.Add(till);
        }
        foreach (var (i, cell) in shelves.Index())
        {
            var shelf = FullShelf(record, i);
            (shelf.Position, shelf.IsFlipped) = (cell, cell.Y == 0);
            record.Elements.Add(shelf);
        }
        return record;
    }

    static ShelfEntity FullShelf(MarketEntity market, int number)
    {
        var shelf = TheLists.TryGetShelf(market.ProductGroups[number % market.ProductGroups.Count], market.Level, 1)!;
        shelf.Product.Index = shelf.Type == ProductGroup.CAMPAIGN ? TheGame.CampaignIndex : 1;
        shelf.Amount = shelf.Capacity;
        return shelf;
    }

    protected void Grow()
    {
        var next = TheLists.TryGetMarket(market.Level + 1)!;
        market.Grow(next);
        market.OnPreSave(next);
        Open(next);
    }

    /// <summary>By those who walk, not by the plan that was made.</summary>
    protected bool IsReached(Element thing)
    {
        var door = ThePeople.MarketEntrance;
        return thing
            .Entity.GetStandpoints(thing.Entity.Position)
            .Where(static s => !s.IsRoom)
            .All(s => s.Places.Any(p => host.Navigation.IsReachable(door, p.SwitchYZ())));
    }

    protected string Draw()
    {
        var text = new StringBuilder();
        for (int y = (int)market.Size.Y - 1; y >= 0; y--, text.Append('\n'))
        for (int x = 0; x < market.Size.X; x++)
            text.Append(
                TheFloor.Map[x, y] switch
                {
                    null or Rubbish => '.',
                    Checkout => 'T',
                    BakingStation => 'B',
                    { IsFlipped: true } => '-',
                    _ => '|',
                }
            );
        return text.ToString();
    }
}
