/*
 * Works out one blow at a time: Explode finds matches, marks their cells dirty, lets special cells
 * spread the mark, then turns some matched cells into new specials. The cells carry the state:
 * IsDirty says what goes, and Other, set by a swap, a run or a blast, steers how a special
 * spreads. Match3Field applies the swap first, and refills the dirty cells before it asks for the
 * next blow, without a trigger.
 */
namespace Varoland;

// What explodes, and what that sets off.
public sealed partial class Match3Board
{
    /// <summary>Everything that goes off in one blow, and what was made of it.</summary>
    public sealed record Explosion(List<Match3Cell> Exploded, List<Match3Cell> Crafted);

    /// <summary>One blow of a cascade, the first with the move that set it off; nothing when the board is at rest.</summary>
    public Explosion? Explode(Match3Swap? trigger)
    {
        var matches = FindMatches(trigger);
        if (matches.Count == 0)
            return null;
        foreach (var cell in matches.SelectMany(static m => m))
            cell.IsDirty = true;
        SpreadExplosions();
        // After spreading, so that a new special doesn't go off in the blow that made it. Set
        // clears its mark, which keeps it out of Exploded.
        var crafted = CraftItems(matches, trigger);
        return new([.. cells.Where(static c => c.IsDirty)], crafted);
    }

    /// <summary>The longest first.</summary>
    List<List<Match3Cell>> FindMatches(Match3Swap? trigger)
    {
        List<List<Match3Cell>> matches = [];
        HashSet<Match3Cell> found = [];
        foreach (var cell in cells)
        {
            // A crossing run is still found from its other cells: in an L, the corner gives the
            // row, the cell below it the column.
            if (found.Contains(cell) || FindMatch(cell, trigger) is not { } match)
                continue;
            matches.Add(match);
            found.UnionWith(match);
        }
        return [.. matches.OrderByDescending(static m => m.Count)];
    }

    List<Match3Cell>? FindMatch(Match3Cell cell, Match3Swap? trigger)
    {
        // A special starts a match only when swapped, whatever its partner is.
        if (cell.IsSpecial)
            return trigger?.Contains(cell) == true ? [trigger.Item1, trigger.Item2] : null;
        var run = FindRun(cell, 1, 0) ?? FindRun(cell, 0, 1);
        // The partner shows the run's direction: in a row it has the same Y, so the big one blows
        // its column.
        if (run != null)
            foreach (var big in run.Where(static c => c.Tag == Match3Tag.COLOR_BIG))
                big.Other = big == run[0] ? run[1] : run[0];
        return run;
    }

    /// <summary>From the leftmost, or the topmost, to the last of the same kind.</summary>
    List<Match3Cell>? FindRun(Match3Cell cell, int dx, int dy)
    {
        while (GetNeighbor(cell, -dx, -dy) is { } before && before.Type == cell.Type)
            cell = before;
        List<Match3Cell> run = [cell];
        while (GetNeighbor(run[^1], dx, dy) is { } next && next.Type == cell.Type)
            run.Add(next);
        return run.Count >= MATCH_COUNT_MIN ? run : null;
    }

    // ---- chains ----

    void SpreadExplosions()
    {
        HashSet<Match3Cell> done = [];
        bool isSpreading;
        do
        {
            isSpreading = false;
            foreach (var cell in cells)
            {
                // Each one spreads once, so two bombs that catch each other come to an end. Passes
                // repeat because a blast can mark cells already gone by.
                if (!cell.IsDirty || cell.IsCommon || !done.Add(cell))
                    continue;
                SpreadExplosion(cell);
                isSpreading = true;
            }
        } while (isSpreading);
    }

    void SpreadExplosion(Match3Cell cell)
    {
        switch (cell.Tag)
        {
            case Match3Tag.PRISM:
                // Alone or with a bomb it takes a random colour; with another prism it hits the
                // whole board.
                if (cell.Other is null or { Tag: Match3Tag.BOMB })
                    cell.Other = RandomColor();
                if (cell.Other is { } other)
                    Hit(other.Tag == Match3Tag.PRISM ? cells : cells.Where(c => c.Type == other.Type));
                break;
            case Match3Tag.BOMB:
                // Swapped with another bomb it reaches 5 by 5 cells, otherwise 3 by 3, less at the
                // edges.
                int reach = cell.Other?.Tag == Match3Tag.BOMB ? 2 : 1;
                var square = cells.Where(c => Math.Abs(c.X - cell.X) <= reach && Math.Abs(c.Y - cell.Y) <= reach).ToList();
                Hit(square);
                // Special goods in the square take the colour that this one was swapped with.
                if (cell.Other is { IsColor: true } color)
                    foreach (var caught in square.Where(static c => c.IsSpecial))
                        caught.Other = color;
                break;
            case Match3Tag.COLOR_BIG:
                // Across the run that set it off.
                cell.IsVertical = cell.Other is { } by ? by.Y == cell.Y : random.Next(2) == 0;
                foreach (var hit in cells.Where(c => cell.IsVertical ? c.X == cell.X : c.Y == cell.Y))
                    (hit.IsDirty, hit.Other) = (true, cell);
                break;
        }

        static void Hit(IEnumerable<Match3Cell> all)
        {
            foreach (var hit in all)
                hit.IsDirty = true;
        }
    }

    Match3Cell? RandomColor()
    {
        var colors = cells.Where(static c => c.IsColor).ToList();
        return colors.Count > 0 ? colors[random.Next(colors.Count)] : null;
    }

    // ---- what a long or crossing run leaves behind ----

    List<Match3Cell> CraftItems(List<List<Match3Cell>> matches, Match3Swap? trigger)
    {
        List<Match3Cell> crafted = [];
        foreach (var match in matches)
        {
            // Swapped specials make nothing, nor does a run whose shared cell a longer one,
            // handled first, has just made special.
            if (match.Exists(static c => c.IsSpecial))
                continue;
            var crossing = match.Find(c => matches.Exists(m => m != match && m.Contains(c) && m.TrueForAll(static o => o.IsColor)));
            // After a move, a run without a swapped cell has no place and can make only a bomb, at
            // a crossing.
            var place = trigger != null ? match.Find(trigger.Contains) : crossing ?? match[match.Count / 2];
            (Match3Cell? At, Match3Tag Tag) made =
                match.Count >= MATCH_COUNT_PRISM && place != null ? (place, Match3Tag.PRISM)
                : crossing != null ? (crossing, Match3Tag.BOMB)
                : match.Count >= MATCH_COUNT_BIG ? (place, Match3Tag.COLOR_BIG)
                : default;
            if (made.At == null)
                continue;
            // Numbers past the colours, 5 and 6 with five types, keep bombs and prisms out of
            // colour runs.
            made.At.Set(
                made.Tag switch
                {
                    Match3Tag.BOMB => TypeCount,
                    Match3Tag.PRISM => TypeCount + 1,
                    _ => made.At.Type,
                },
                made.Tag
            );
            crafted.Add(made.At);
        }
        return crafted;
    }
}
