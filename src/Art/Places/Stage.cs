using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>How a vehicle stands, and in which colours of the street; -1 is one that none of them has.</summary>
public sealed record Parked(Ride Kind, bool Turned, bool Back, int Body, int Accent);

/// <summary>
/// A thing on the ground: the cells it covers from its near corner, its height, and its drawing around that corner.
/// Spread is the room it takes beyond its footprint; things without contour belong to the building. Things with the same
/// look share one sprite. What hangs on a wall lies behind all that stands before it, though it reaches into the room a little.
/// </summary>
public sealed record Thing(string Name, float X, float Y, float W, float D, float Tall, Action<Pen> Draw, Action<Pen>? Shadow = null,
    float Spread = 0.12f, bool Contour = true, string? Look = null, Parked? Vehicle = null, bool Hangs = false)
{
    /// <summary>The room the thing takes in the picture around its near corner.</summary>
    public SKRect Room => new(-D * Iso.ACROSS - Spread, -(W + D) * Iso.RISE - Tall * Iso.UP - Spread, W * Iso.ACROSS + Spread, Spread);

    /// <summary>It isn't always there: its shadow comes and goes with it.</summary>
    public bool BringsShadow => Name is "person" or "cart" or "shelf" or "till" or "boxes" or "container" or "charger" or "lorry"
        or "vehicle";

    public SKRect OnPicture
    {
        get { var p = Iso.P(X, Y); var r = Room; r.Offset(p); return r; }
    }
}

/// <summary>
/// Collects a place: grounds, things and lights. It draws them in the right order, so that the code of a place
/// only says what stands where.
/// </summary>
public sealed class Stage(int market = 2, Season season = Season.Summer, bool evening = false)
{
    readonly List<Action<Pen>> grounds = [];
    readonly List<(float X, float Y, float Z, float R, SKColor Color)> lights = [];

    readonly List<(SKRect Floor, float High)> rooms = [];

    public readonly List<Thing> Things = [];

    /// <summary>Ground where nothing grows.</summary>
    public readonly List<SKRect> Paved = [];

    /// <summary>Trees and bushes take most of the time: pictures of what was built leave them out.</summary>
    public bool IsPlanted { get; init; } = true;

    public readonly List<SKRect> CarParks = [];

    /// <summary>Where people walk, beside the market's own floor.</summary>
    public readonly List<SKRect> Walks = [];

    /// <summary>Where traffic drives, from its first to its last point; it keeps to the right.</summary>
    public readonly List<(SKPoint From, SKPoint To)> Lanes = [];

    /// <summary>Named places for the game: entrance, way (where people come from), perch (of the owl), pond.</summary>
    public readonly List<(string Name, float X, float Y, float Z)> Marks = [];

    /// <summary>Colours single cells of the market floor.</summary>
    public Func<int, int, SKColor?>? Zone { get; set; }
    /// <summary>The market level sets the style of everything that is built here.</summary>
    public int Market { get; } = market;

    public Season Season { get; } = season;
    public bool Evening { get; } = evening;
    public Climate Climate => Seasons.Of(Season);

    public void Ground(Action<Pen> draw) => grounds.Add(draw);

    /// <summary>Something with a base from (x, y) to (x + w, y + d).</summary>
    public void Put(string name, float x, float y, float w, float d, float tall, Action<Pen> draw, float spread = 0.12f,
        bool contour = true, float shadow = 1, string? look = null, bool hangs = false)
        => Things.Add(new(name, x, y, w, d, tall, draw,
            shadow > 0 ? g => Iso.Shadow(g, 0.04f, 0.04f, w - 0.08f, d - 0.08f, tall, shadow) : null, spread, contour, look, Hangs: hangs));

    /// <summary>Something upright and round that stands on a point.</summary>
    public void Stand(string name, float x, float y, float r, float tall, Action<Pen> draw, float spread = 0.5f, float shadow = 1,
        string? look = null)
        => Things.Add(new(name, x - r, y - r, 2 * r, 2 * r, tall, g => { var p = Iso.P(r, r); g.At(p.X, p.Y, () => draw(g)); },
            shadow > 0 ? g => Iso.RoundShadow(g, r, r, r * 1.25f, shadow) : null, spread, Look: look));

    /// <summary>Whether a point of the lawn has nothing within the given distance.</summary>
    public bool Free(float x, float y, float gap, bool lawn = true)
        => !(lawn && Paved.Any(r => x > r.Left - gap * 0.6f && x < r.Right + gap * 0.6f && y > r.Top - gap * 0.6f
            && y < r.Bottom + gap * 0.6f))
            && !Things.Any(t => x > t.X - gap && x < t.X + t.W + gap && y > t.Y - gap && y < t.Y + t.D + gap);

    /// <summary>Ground that must stay in sight: crossings, places for cars.</summary>
    public readonly List<SKRect> Open = [];

    /// <summary>Whether something tall could stand here without hiding what is worth seeing behind it.</summary>
    public bool Clear(float x, float y, float tall)
    {
        float reach = tall * Iso.UP / Iso.RISE;
        // Hidden is what lies behind on the same line of sight, up to the thing's height.
        bool Hides(float left, float near, float w, float d, float extra)
            => left + near + w + d > x + y && left + near < x + y + reach
                && MathF.Abs(left + w / 2 - near - d / 2 - x + y) < extra + (w + d) / 2;
        return !Open.Any(r => Hides(r.Left, r.Top, r.Width, r.Height, 0.3f))
            && !Things.Any(t => t.Name is not ("tree" or "bush" or "house" or "fence" or "border" or "wall")
                && Hides(t.X, t.Y, t.W, t.D, 0.7f));
    }

    /// <summary>A light that shines in the evening.</summary>
    public void Light(float x, float y, float z, float r, SKColor? color = null) => lights.Add((x, y, z, r, color ?? Hex("FFD27A")));

    /// <summary>A building whose open side lets its own light out; it stays bright in the evening.</summary>
    public void Room(float w, float d, float high) => rooms.Add((SKRect.Create(0, 0, w, d), high));

    /// <summary>Draws the place so that (lookX, lookY) lies in the middle; scale is the number of pixels per world unit.</summary>
    public void Render(Pen g, float width, float height, float scale, float lookX, float lookY, float lookZ = 0.4f)
    {
        g.Bar(0, 0, width, height, 0, Climate.Grass);
        var p = Iso.P(lookX, lookY, lookZ);
        g.At(width / 2 - p.X * scale, height / 2 - p.Y * scale, () => World(g), scale);
        Veil(g, width, height);
    }

    /// <summary>Draws grounds and the shadows of all that stands still; people and carts bring their own.</summary>
    public void Floor(Pen g)
    {
        GroundOnly(g);
        foreach (var t in Things)
            if (t.Shadow != null && !t.BringsShadow) At(g, t, () => t.Shadow(g));
    }

    public void GroundOnly(Pen g) { foreach (var draw in grounds) draw(g); }

    void World(Pen g)
    {
        GroundOnly(g);
        var view = g.Canvas.LocalClipBounds;
        var seen = Sorted(Things.Where(t => t.OnPicture.IntersectsWith(view)).ToList());
        foreach (var t in seen)
            if (t.Shadow != null) At(g, t, () => t.Shadow(g));
        foreach (var t in seen) Draw(g, t);
        if (Evening) Dusk(g, view);
    }

    /// <summary>Draws one thing at its place, with its contour.</summary>
    public void Draw(Pen g, Thing t) => At(g, t, () =>
    {
        if (t.Contour) g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA, () => t.Draw(g), t.Room); else t.Draw(g);
    });

    static void At(Pen g, Thing t, Action draw) { var p = Iso.P(t.X, t.Y); g.At(p.X, p.Y, draw); }

    /// <summary>
    /// Orders things from back to front by comparing their footprints in pairs. Long things (walls, lorries) beside small
    /// ones would be wrong if only their middles were compared.
    /// </summary>
    public static List<Thing> Sorted(List<Thing> things)
    {
        var list = things.OrderBy(t => -(t.X + t.Y + (t.W + t.D) / 2)).ToList();
        var behind = list.Select(_ => new List<int>()).ToArray();
        var rooms = list.Select(t => t.OnPicture).ToArray();
        for (int i = 0; i < list.Count; i++)
            for (int k = i + 1; k < list.Count; k++)
            {
                if (!rooms[i].IntersectsWith(rooms[k])) continue;
                bool far = Beyond(list[i], list[k]), near = Beyond(list[k], list[i]);
                if (near && !far) behind[i].Add(k); else behind[k].Add(i);
            }
        var result = new List<Thing>();
        var done = new bool[list.Count];
        void Visit(int i)
        {
            if (done[i]) return;
            done[i] = true;
            foreach (int k in behind[i]) Visit(k);
            result.Add(list[i]);
        }
        for (int i = 0; i < list.Count; i++) Visit(i);
        return result;
    }

    static bool Beyond(Thing a, Thing b) => a.X >= b.X + b.W - 0.02f || a.Y >= b.Y + b.D - 0.02f;

    // Evening lays a violet veil over everything. Lamps tear soft holes into it, so that lit things keep their day colours.
    void Dusk(Pen g, SKRect view)
    {
        Veil(g, view, SKBlendMode.Multiply, Hex("8387D6"), c => c.Mix(White, 0.45f));
        Veil(g, view, SKBlendMode.Screen, Hex("1D1650"), _ => SKColors.Black);
        foreach (var (x, y, z, r, color) in lights)
        {
            if (z <= 0 || Hidden(x, y, z)) continue;
            var p = Iso.P(x, y, z);
            if (r > 0.1f) g.Glow(p.X, p.Y, 0.4f, 0.46f, color.A(0.8f)); else g.Halo(p.X, p.Y, 0.26f, 0.34f, color.A(0.85f));
        }
    }

    // Whether a house stands between a light and the camera: a line towards the camera moves by (-1, -1, 0.99).
    bool Hidden(float x, float y, float z) => Things.Any(t =>
    {
        if (t.Name != "house") return false;
        float from = MathF.Max(0.1f, MathF.Max(x - t.X - t.W, y - t.Y - t.D));
        float to = MathF.Min(MathF.Min(x - t.X, y - t.Y), (t.Tall - 0.4f - z) / 0.99f);
        return from < to;
    });

    // One layer of evening; light tells what a lamp's colour becomes in it, so that nothing is changed there.
    void Veil(Pen g, SKRect view, SKBlendMode mode, SKColor dark, Func<SKColor, SKColor> light)
    {
        using var paint = new SKPaint { BlendMode = mode };
        g.Canvas.SaveLayer(view, paint);
        using (var fill = new SKPaint { Color = dark }) g.Canvas.DrawRect(view, fill);
        foreach (var (r, high) in rooms)
        {
            using var room = Iso.Poly([Iso.P(r.Left, r.Top), Iso.P(r.Left, r.Bottom), Iso.P(r.Left, r.Bottom, high),
                Iso.P(r.Right, r.Bottom, high), Iso.P(r.Right, r.Top, high), Iso.P(r.Right, r.Top)]);
            g.Soft(room, light(Hex("FFDFA8")), 0.16f);
        }
        foreach (var (x, y, z, r, color) in lights)
        {
            if (r < 0.1f) continue;
            SKPoint foot = Iso.P(x, y), head = Iso.P(x, y, z);
            g.Halo(foot.X, foot.Y, r * 1.25f, r * 0.74f, light(color));
            if (z > 0) g.Halo(head.X, head.Y, 0.95f, 0.75f, light(color));
        }
        g.Canvas.Restore();
    }

    // The surroundings step back a little, so that the bright floor holds the eye.
    public static void Veil(Pen g, float width, float height)
    {
        using var glow = SKShader.CreateRadialGradient(new(width / 2, height / 2), MathF.Sqrt(width * width + height * height) * 0.54f,
            [Hex("FFF4D0").A(0.1f), Hex("FFF4D0").A(0), Hex("5B3F8C").A(0.2f)], [0, 0.55f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow, IsDither = true };
        g.Canvas.DrawRect(0, 0, width, height, paint);
    }
}
