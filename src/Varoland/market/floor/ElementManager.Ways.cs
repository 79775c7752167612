namespace Varoland;

/// <summary>Whether people get to everything that they need.</summary>
public sealed partial class ElementManager
{
    /// <summary>How far before a gap in the fence the pavement is sure to begin.</summary>
    const float OUTSIDE = 0.125f;

    static readonly (int X, int Y)[] Steps = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    HashSet<Element> shutOffBefore = [];

    /// <summary>To what the lifted thing shuts the way where it is now; that may be itself.</summary>
    public List<Element> FindNewlyShutOff(Element lifted) =>
        FindShutOff(lifted, lifted.Entity.Position).FindAll(e => !shutOffBefore.Contains(e));

    /// <summary>Turns something where it stands, unless nobody would get to it, or to something else, any more.</summary>
    public bool TurnInPlace(Element element)
    {
        int before = FindShutOff().Count;
        if (!Map.FlipElement(element, out _, false))
            return false;
        if (FindShutOff().Count <= before)
            return true;
        Map.FlipElement(element, out _, false);
        return false;
    }

    /// <summary>The nearest place where something fits, can be reached, and shuts no way that is open.</summary>
    bool FindPlace(ElementEntity record, Vector2 near, out Vector2 cell, Func<ElementEntity, Vector2, bool>? suits = null)
    {
        int before = FindShutOff().Count;
        return Map.GetNearestFreePosition(
            record,
            near,
            at => suits?.Invoke(record, at) != false && FindShutOff(record, at).Count <= before && IsInReach(record, at),
            out cell
        );
    }

    /// <summary>Nothing stands between it and the player, who looks along the diagonal.</summary>
    bool IsInView(ElementEntity record, Vector2 at) => IsFreeBeside(record, at, -1);

    /// <summary>It is seen, and stands before nothing either.</summary>
    bool HidesNothing(ElementEntity record, Vector2 at) => IsInView(record, at) && IsFreeBeside(record, at, 1);

    bool IsFreeBeside(ElementEntity record, Vector2 at, int away)
    {
        var own = ElementMap.CellsOf(record, at);
        return own.SelectMany(c => new[] { (c.X + away, c.Y), (c.X, c.Y + away), (c.X + away, c.Y + away) })
            .Where(c => !own.Contains(c))
            .All(c => Map[c.Item1, c.Item2] is null or Rubbish);
    }

    /// <summary>Whether people could get to it there; what nobody works at may stand in a corner.</summary>
    bool IsInReach(ElementEntity record, Vector2 at)
    {
        if (record is not (ShelfEntity or StructureEntity) || FindWays(record, at) is not { } ways)
            return true;
        return record is ShelfEntity
            ? IsServed(record, at, ways)
            : ElementMap.CellsOf(record, at).Any(c => Steps.Any(s => ways.Contains((c.X + s.X, c.Y + s.Y))));
    }

    /// <summary>
    /// Shelves, tills and stations to which no way leads from the door, as if something stood at a cell; without a cell as if it weren't
    /// there.
    /// </summary>
    List<Element> FindShutOff(IElementMapable? thing = null, Vector2? at = null) =>
        FindWays(thing, at) is { } ways ? Map.GetElements().FindAll(e => (e != thing || at != null) && !IsServed(e, ways)) : [];

    static bool IsServed(Element element, HashSet<(int X, int Y)> ways) =>
        element switch
        {
            Shelf => IsServed(element.Entity, element.Entity.Position, ways),
            Checkout till => ways.Contains(CellOf(till.GetAccessPoint(null, false, 0, 0)))
                && (Market.Level == 1 || ways.Contains(CellOf(till.WayIn))),
            { Entity: BakingStationEntity } => ways.Contains(CellOf(element.GetAccessPoint(null, false, 0, 0))),
            _ => true,
        };

    static bool IsServed(ElementEntity shelf, Vector2 at, HashSet<(int X, int Y)> ways) =>
        Shelf.SidesOf(shelf, at).Any(side => ways.Contains(CellOf(side.SwitchYZ())));

    static (int X, int Y) CellOf(Vector3 place) => ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z));

    /// <summary>All cells to which one can walk from the gaps in the fence, if there are any. Rubbish is cleared away sooner or later.</summary>
    HashSet<(int X, int Y)>? FindWays(IElementMapable? thing, Vector2? at)
    {
        var gaps = Enumerable
            .Range(0, (int)Map.Size.X)
            .Where(x => Host.Navigation.IsWalkable(new(x + 0.5f, 0, -OUTSIDE)))
            .Select(static x => (x, 0))
            .Concat(
                Enumerable
                    .Range(0, (int)Map.Size.Y)
                    .Where(y => Host.Navigation.IsWalkable(new(-OUTSIDE, 0, y + 0.5f)))
                    .Select(static y => (0, y))
            )
            .ToList();
        if (gaps.Count == 0)
            return null;
        var taken = thing != null && at is { } cell ? ElementMap.CellsOf(thing, cell) : [];
        var ways = new HashSet<(int X, int Y)>();
        var open = new Stack<(int X, int Y)>();
        gaps.ForEach(Enter);
        while (open.TryPop(out var from))
            foreach (var (x, y) in Steps)
                Enter((from.X + x, from.Y + y));
        return ways;

        void Enter((int X, int Y) to)
        {
            if (
                Map.IsWithinBounds(to.X, to.Y)
                && !taken.Contains(to)
                && Map[to.X, to.Y] is var there
                && (there is null or Rubbish || there == thing)
                && ways.Add(to)
            )
                open.Push(to);
        }
    }
}
