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

    sealed record Town(double X, double Y, (double X, double Y)[] Stores, double Kilometre, int Seed);

    readonly List<Town> towns = [];

    /// <summary>Found by the thread that draws the first square: a country may have many towns.</summary>
    readonly Lazy<List<(Town From, Town To)>> roads;

    /// <summary>Stores of equal names stand in one town.</summary>
    public Land(IEnumerable<(string Town, double X, double Y)> stores)
    {
        foreach (var town in stores.GroupBy(static s => s.Town))
        {
            var (x, y) = (town.Average(static s => s.X), town.Average(static s => s.Y));
            // The map is larger towards the poles.
            double kilometre = Math.Cosh(Math.PI * (1 - 2 * y)) / 40075;
            towns.Add(new(x, y, [.. town.Select(static s => (s.X, s.Y))], kilometre, towns.Count));
        }
        roads = new(() => [.. towns.SelectMany(RoadsFrom).Distinct()]);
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

        static bool IsNear(SKPoint at, float reach) => at.X > -reach && at.Y > -reach && at.X < TILE + reach && at.Y < TILE + reach;

        public void Draw()
        {
            g.Bar(-4, -4, TILE + 8, TILE + 8, 0, Meadow);
            for (int finer = -1; finer <= 1; finer++) DrawNature(finer);
            foreach (var town in land.towns)
                if (IsNear(At(town.X, town.Y), (float)(town.Kilometre * size * 40) + TILE)) DrawTown(town);
            foreach (var (color, more) in new[] { (RoadEdge, 1.5f), (Road, 0f) })
                foreach (var (from, to) in land.roads.Value) DrawRoad(from, to, color, more);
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

        void DrawTown(Town town)
        {
            float reach = Math.Max(7, (float)(town.Kilometre * size * 2.3));
            using var builder = new SKPathBuilder();
            foreach (var (x, y) in town.Stores)
                if (At(x, y) is var at && IsNear(at, reach)) builder.AddCircle(at.X, at.Y, reach);
            using var ground = builder.Detach();
            if (ground.IsEmpty) return;
            g.Fill(ground, Pavement);
            if (zoom < FIRST_STREETS) return;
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
            g.Stroke(path, color, Math.Clamp(zoom * 1.2f - 4, 2.5f, 15) + 2 * more);
        }
    }
}
