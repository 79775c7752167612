namespace Varoland;

/// <summary>
/// The places of a line, one for everybody who waits: straight on as far as there is room, around the corner, and back in the next row.
/// Each is the nearest to the one before it as people walk, so that whatever stands in the way turns the line, and nobody waits behind it.
/// </summary>
/// <param name="ahead">The way in which it grows.</param>
/// <param name="aside">Around the corner.</param>
/// <param name="isWithin">Whether a line may lead so far at all.</param>
public sealed class WaitingLine(Vector3 first, Vector3 ahead, Vector3 aside, float spacing, Func<Vector3, bool> isWithin)
{
    /// <summary>Closer than so, two would stand in one another.</summary>
    const float BODY = 0.45f;

    /// <summary>Tried in this order, an empty floor fills row by row.</summary>
    static readonly (int Row, int Column)[] Steps = [(1, 0), (0, 1), (0, -1), (-1, 0)];

    readonly List<(int Row, int Column)> spots = [(0, 0)];
    bool isFull;

    /// <summary>Whether others stand there.</summary>
    public Func<Vector3, bool>? IsTaken { get; init; }

    /// <summary>Whether others come there now and then. The line leaves a gap for them, but never two in a row.</summary>
    public Func<Vector3, bool>? IsVisited { get; init; }

    /// <summary>More people than there is room for share the last place.</summary>
    public Vector3 this[int number] => GrowTo(number + 1) ? PlaceOf(spots[number]) : PlaceOf(spots[^1]);

    Vector3 PlaceOf((int Row, int Column) spot) => first + (ahead * spot.Row + aside * spot.Column) * spacing;

    /// <summary>Whether so many stand before the corner.</summary>
    public bool IsStraight(int count) => GrowTo(count) && spots.Take(count).All(static s => s.Column == 0);

    /// <summary>Whether somebody in it stands at a place, or too close to that.</summary>
    public bool IsAt(Vector3 place) => spots.Exists(s => Vector3.Distance(PlaceOf(s), place) < BODY);

    /// <summary>False if there is no room for so many.</summary>
    public bool GrowTo(int count)
    {
        while (spots.Count < count && !isFull)
            if (FindNext() is { } next)
                spots.Add(next);
            else
                isFull = true;
        return spots.Count >= count;
    }

    (int Row, int Column)? FindNext()
    {
        var ways = Host.Current.Navigation;
        var steps = new Dictionary<(int Row, int Column), int> { [spots[^1]] = 0 };
        var open = new Queue<(int Row, int Column)>([spots[^1]]);
        (int Row, int Column)? visited = null;
        while (open.TryDequeue(out var at) && (visited is not { } near || steps[at] <= steps[near]))
            foreach (var (row, column) in Steps)
            {
                var next = (at.Row + row, at.Column + column);
                var place = PlaceOf(next);
                if (steps.ContainsKey(next) || !isWithin(place) || !ways.IsOpen(PlaceOf(at), place))
                    continue;
                steps[next] = steps[at] + 1;
                open.Enqueue(next);
                if (spots.Contains(next) || IsTaken?.Invoke(place) == true)
                    continue;
                if (IsVisited?.Invoke(place) != true)
                    return next;
                visited ??= next;
            }
        return visited;
    }
}
