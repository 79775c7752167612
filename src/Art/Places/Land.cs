using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>
/// A calm map for players without a real one: meadows and woods that belong to no country, towns where there are stores, streets inside
/// them and roads between. Places are counted in widths of the whole world from its upper left corner.
/// </summary>
public sealed class Land
{
    public const float TILE = 256;

    /// <summary>Neighbouring tiles overlap, so that no gap shows while they move.</summary>
    const float OVERLAP = 1;

    const int FIRST_STREETS = 11, FINEST_STREETS = 6;

    static readonly SKColor Meadow = Hex("E2F0C4"), Wood = Hex("C6E2A4"), Field = Hex("F1EFC0"), Lake = Hex("A9DDEF");
    static readonly SKColor Pavement = Hex("F7ECD9"), Street = Hex("FFFFFF"), Edge = Hex("E3CDB4"), Road = Hex("FFD98A"),
        RoadEdge = Hex("E3A95C");

    /// <summary>A town reaches so far beyond its outermost stores.</summary>
    const double KILOMETRES_AROUND = 2.3;

    /// <summary>Stores farther from each other don't stand in one town, though it may have the same name.</summary>
    const double KILOMETRES_BETWEEN = 12;

    /// <param name="Edge">The stores on its edge, once around.</param>
    sealed record Town(double X, double Y, (double X, double Y)[] Edge, double Kilometre, int Seed);

    readonly List<Town> towns = [];

    /// <summary>Found by the thread that draws the first square: a country may have many towns.</summary>
    readonly Lazy<List<(Town From, Town To)>> roads;

    /// <summary>Where the name of each town stands: below its lowest store, so that no other one covers it.</summary>
    public List<(string Name, double X, double Y, int Stores)> Names { get; } = [];

    /// <summary>Stores of equal names that aren't far from each other stand in one town.</summary>
    public Land(IEnumerable<(string Town, double X, double Y)> stores)
    {
        foreach (var named in stores.GroupBy(static s => s.Town))
        {
            var left = named.Select(static s => (s.X, s.Y)).ToList();
            while (left.Count > 0)
            {
                double kilometre = KilometreAt(left[0].Y);
                var town = TakeTown(left, KILOMETRES_BETWEEN * kilometre);
                var (x, y) = (town.Average(static s => s.X), town.Average(static s => s.Y));
                towns.Add(new(x, y, EdgeOf(town), kilometre, towns.Count));
                var lowest = town.MaxBy(static s => s.Y);
                Names.Add((named.Key, Math.Clamp(x, lowest.X - kilometre, lowest.X + kilometre), lowest.Y, town.Count));
            }
        }
        roads = new(() => [.. towns.SelectMany(RoadsFrom).Distinct()]);
    }

    /// <summary>The map is larger towards the poles.</summary>
    static double KilometreAt(double y) => Math.Cosh(Math.PI * (1 - 2 * y)) / 40075;

    /// <summary>Takes the first store and all that can be reached from it without a long way between two.</summary>
    static List<(double X, double Y)> TakeTown(List<(double X, double Y)> left, double longest)
    {
        List<(double X, double Y)> town = [left[0]];
        left.RemoveAt(0);
        for (int i = 0; i < town.Count; i++)
        {
            var (x, y) = town[i];
            town.AddRange(left.Where(IsNear));
            left.RemoveAll(IsNear);

            bool IsNear((double X, double Y) s) => (s.X - x) * (s.X - x) + (s.Y - y) * (s.Y - y) < longest * longest;
        }
        return town;
    }

    /// <summary>The stores that a string around all of them would touch.</summary>
    static (double X, double Y)[] EdgeOf(List<(double X, double Y)> stores)
    {
        var sorted = stores.Distinct().Order().ToList();
        return sorted.Count < 3 ? [.. sorted] : [.. Half(sorted), .. Half(Enumerable.Reverse(sorted))];

        static IEnumerable<(double X, double Y)> Half(IEnumerable<(double X, double Y)> along)
        {
            var edge = new List<(double X, double Y)>();
            foreach (var next in along)
            {
                while (edge.Count > 1 && !TurnsLeft(edge[^2], edge[^1], next)) edge.RemoveAt(edge.Count - 1);
                edge.Add(next);
            }
            return edge.SkipLast(1);
        }

        static bool TurnsLeft((double X, double Y) a, (double X, double Y) b, (double X, double Y) c) =>
            (b.X - a.X) * (c.Y - a.Y) > (b.Y - a.Y) * (c.X - a.X);
    }

    /// <summary>Towns are joined unless the way through another one is as good.</summary>
    IEnumerable<(Town, Town)> RoadsFrom(Town from)
    {
        const int joined = 6;
        var near = towns.Where(t => t != from).OrderBy(t => Distance(from, t)).Take(joined).ToList();
        return near.Where((to, i) => !near.Take(i).Any(t => Distance(t, to) < Distance(from, to)))
            .Select(to => from.Seed < to.Seed ? (from, to) : (to, from));
    }

    static double Distance(Town a, Town b) => (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);

    /// <summary>One square of the map; at each zoom there are twice as many across.</summary>
    public Drawing Draw(int zoom, int column, int row) =>
        new(new(0, 0, TILE + OVERLAP, TILE + OVERLAP), g => new Square(this, g, zoom, column, row).Draw());

    /// <summary>The same number for the same place, from 0 to 1.</summary>
    static float Chance(int a, int b, int c, int salt)
    {
        uint n = (uint)(a * 73856093 ^ b * 19349663 ^ c * 83492791 ^ salt * 2654435);
        n = (n ^ n >> 13) * 1274126177;
        return (n ^ n >> 16) % 10007 / 10007f;
    }

    sealed class Square(Land land, Pen g, int zoom, int column, int row)
    {
        readonly double size = Math.Pow(2, zoom) * TILE;

        SKPoint At(double x, double y) => new((float)(x * size - column * (double)TILE), (float)(y * size - row * (double)TILE));

        public void Draw()
        {
            g.Bar(-4, -4, TILE + 8, TILE + 8, 0, Meadow);
            for (int finer = -1; finer <= 1; finer++) DrawNature(finer);
            var seen = land.towns.Where(IsSeen).ToList();
            // Roads lead to the one around each town, where its large streets begin.
            foreach (var (color, more) in new[] { (RoadEdge, 1.5f), (Road, 0f) })
            {
                foreach (var (from, to) in land.roads.Value) DrawRoad(from, to, color, more);
                if (zoom >= FIRST_STREETS)
                    foreach (var town in seen) FillTown(town, RoadWidth / 2 + more, color);
            }
            foreach (var town in seen) DrawTown(town);
        }

        float RoadWidth => Math.Clamp(zoom * 1.2f - 4, 2.5f, 15);

        float ReachOf(Town town) => Math.Max(7, (float)(town.Kilometre * size * KILOMETRES_AROUND));

        bool IsSeen(Town town)
        {
            float reach = ReachOf(town) + RoadWidth;
            var edge = town.Edge.Select(s => At(s.X, s.Y)).ToList();
            return edge.Max(static e => e.X) > -reach && edge.Min(static e => e.X) < TILE + reach && edge.Max(static e => e.Y) > -reach
                && edge.Min(static e => e.Y) < TILE + reach;
        }

        /// <summary>What belongs to a scale is seen at the next ones, too, so that nothing jumps.</summary>
        void DrawNature(int finer)
        {
            int level = zoom + finer;
            float cell = TILE / MathF.Pow(2, finer);
            var (left, top) = ((int)Math.Floor(column * TILE / cell), (int)Math.Floor(row * TILE / cell));
            int count = (int)Math.Ceiling(TILE / cell);
            for (int y = top - 1; y <= top + count; y++)
                for (int x = left - 1; x <= left + count; x++)
                {
                    float kind = Chance(x, y, level, 1);
                    if (kind > 0.42f) continue;
                    var color = kind < 0.2f ? Wood : kind < 0.38f ? Field : Lake;
                    float wide = cell * (0.18f + 0.24f * Chance(x, y, level, 2)), high = wide * (0.5f + 0.4f * Chance(x, y, level, 3));
                    float atX = (float)(x * (double)cell - column * (double)TILE) + cell * Chance(x, y, level, 4);
                    float atY = (float)(y * (double)cell - row * (double)TILE) + cell * Chance(x, y, level, 5);
                    float turn = 180 * Chance(x, y, level, 6);
                    g.Dot(atX, atY, wide, high, color, turn);
                    g.Dot(atX + wide * 0.5f, atY + high * 0.4f, wide * 0.6f, high * 0.8f, color, turn);
                }
        }

        /// <summary>The ground of a town, or so much more around it.</summary>
        SKPath GroundOf(Town town, float more)
        {
            float reach = ReachOf(town) + more;
            using var builder = new SKPathBuilder();
            if (town.Edge.Length == 1)
            {
                var middle = At(town.X, town.Y);
                builder.AddCircle(middle.X, middle.Y, reach);
                return builder.Detach();
            }
            builder.AddPoly([.. town.Edge.Select(s => At(s.X, s.Y))], true);
            using var edge = builder.Detach();
            using var around = new SKPaint
            {
                Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 2 * reach, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round
            };
            return around.GetFillPath(edge)!;
        }

        void FillTown(Town town, float more, SKColor color)
        {
            using var ground = GroundOf(town, more);
            g.Fill(ground, color);
        }

        void DrawTown(Town town)
        {
            bool hasStreets = zoom >= FIRST_STREETS;
            using var ground = GroundOf(town, hasStreets ? -RoadWidth / 2 : 0);
            g.Fill(ground, Pavement);
            if (!hasStreets) return;
            g.Canvas.Save();
            g.Canvas.ClipPath(ground, antialias: true);
            DrawStreets(town);
            g.Canvas.Restore();
        }

        /// <summary>Two families of streets that cross; the nearer one looks, the smaller are shown.</summary>
        void DrawStreets(Town town)
        {
            var middle = At(town.X, town.Y);
            float turn = 10 + 70 * Chance(town.Seed, 1, 1, 7), apart = (float)(town.Kilometre * size * 1.6);
            int finest = 0;
            while (finest < FINEST_STREETS && apart / (1 << finest) > 80) finest++;
            float step = apart / (1 << finest);
            g.Canvas.Translate(middle.X, middle.Y);
            g.Canvas.RotateDegrees(turn);
            // The square as the turned streets see it.
            var seen = SKMatrix.CreateRotationDegrees(-turn).MapRect(new(-middle.X, -middle.Y, TILE - middle.X, TILE - middle.Y));
            var (left, right) = ((int)MathF.Floor(seen.Left / step) - 1, (int)MathF.Ceiling(seen.Right / step) + 1);
            var (top, bottom) = ((int)MathF.Floor(seen.Top / step) - 1, (int)MathF.Ceiling(seen.Bottom / step) + 1);
            for (int x = left; x < right; x++)
                for (int y = top; y < bottom; y++)
                    if (Chance(x, y, finest, 8) < 0.14f) g.Bar(x * step + 5, y * step + 5, step - 10, step - 10, step * 0.12f, Wood);
            foreach (var (color, more) in new[] { (Edge, 2f), (Street, 0f) })
            {
                for (int x = left; x <= right; x++) g.Line(color, Width(x, finest) + more, x * step, seen.Top - 9, x * step,
                    seen.Bottom + 9);
                for (int y = top; y <= bottom; y++) g.Line(color, Width(y, finest) + more, seen.Left - 9, y * step, seen.Right + 9,
                    y * step);
            }
            foreach (var (color, more) in new[] { (RoadEdge, 3f), (Road, 0f) })
            {
                g.Line(color, RoadWidth + more, 0, seen.Top - 9, 0, seen.Bottom + 9);
                g.Line(color, RoadWidth + more, seen.Left - 9, 0, seen.Right + 9, 0);
            }
        }

        /// <summary>Streets that were there at smaller scales are the large ones.</summary>
        static float Width(int index, int finest)
        {
            int rank = index == 0 ? finest : Math.Min(finest, System.Numerics.BitOperations.TrailingZeroCount(index));
            return 3.5f + 2.2f * Math.Min(rank, 4);
        }

        void DrawRoad(Town from, Town to, SKColor color, float more)
        {
            SKPoint a = At(from.X, from.Y), b = At(to.X, to.Y);
            float bend = 0.3f * (Chance(from.Seed, to.Seed, 3, 9) - 0.5f);
            var way = b - a;
            var over = new SKPoint((a.X + b.X) / 2 - way.Y * bend, (a.Y + b.Y) / 2 + way.X * bend);
            var room = new SKRect(Math.Min(Math.Min(a.X, b.X), over.X), Math.Min(Math.Min(a.Y, b.Y), over.Y),
                Math.Max(Math.Max(a.X, b.X), over.X), Math.Max(Math.Max(a.Y, b.Y), over.Y));
            room.Inflate(20, 20);
            if (!room.IntersectsWith(new(0, 0, TILE, TILE))) return;
            using var builder = new SKPathBuilder();
            builder.MoveTo(a);
            builder.QuadTo(over, b);
            using var path = builder.Detach();
            g.Stroke(path, color, RoadWidth + 2 * more);
        }
    }
}
