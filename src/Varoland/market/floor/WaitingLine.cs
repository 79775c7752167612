namespace Varoland;

/// <summary>
/// The places of a line, one for everybody who waits: straight on as far as there is room, around the corner, and back in the next row.
/// Where something stands there is no place.
/// </summary>
public sealed class WaitingLine
{
    const int MOST = 100;

    readonly List<Vector3> places;

    /// <summary>So many stand before the corner.</summary>
    public int Straight { get; }

    /// <param name="ahead">The way in which it grows.</param>
    /// <param name="aside">Around the corner.</param>
    /// <param name="isWithin">Whether a line may lead so far at all.</param>
    /// <param name="isTaken">Whether others want to stand there; such a place comes last.</param>
    public WaitingLine(
        Vector3 first,
        Vector3 ahead,
        Vector3 aside,
        float spacing,
        Func<Vector3, bool> isWithin,
        Func<Vector3, bool>? isTaken = null
    )
    {
        var ways = Host.Current.Navigation;
        places = [first];
        var crowded = new List<Vector3>();
        (ahead, aside) = (ahead * spacing, aside * spacing);
        int rows = Count(first, ahead),
            rowsBehind = Count(first, -ahead);
        for (int i = 1; i <= rows; i++)
            Add(first + ahead * i);
        Straight = places.Count;
        // Whoever finds no room on one side turns to the other.
        foreach (var way in new[] { aside, -aside })
        {
            int wide = Count(first + ahead * rows, way);
            for (int row = rows; row >= -rowsBehind; row--)
            for (int i = 1; i <= wide; i++)
                Add(first + ahead * row + way * ((rows - row) % 2 == 0 ? i : wide + 1 - i));
        }
        places.AddRange(crowded);

        int Count(Vector3 from, Vector3 step)
        {
            int count = 0;
            while (count < MOST && isWithin(from + step * (count + 1)))
                count++;
            return count;
        }

        void Add(Vector3 place)
        {
            if (isWithin(place) && ways.IsWalkable(place) && ways.IsReachable(first, place))
                (isTaken?.Invoke(place) == true ? crowded : places).Add(place);
        }
    }

    /// <summary>More people than there is room for share the last place.</summary>
    public Vector3 this[int number] => places[Math.Clamp(number, 0, places.Count - 1)];
}
