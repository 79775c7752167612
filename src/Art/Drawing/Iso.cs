using SkiaSharp;

namespace Art;

/// <summary>
/// Solid things seen by the market's camera (35 degrees pitch, 45 degrees yaw).
/// Ground axes: x runs up and to the right of the picture, y up and to the left, z is height.
/// The camera sees the side with the lowest x (the left face), the side with the lowest y (the right face) and the top.
/// </summary>
public static class Iso
{
    public const float ACROSS = 0.70711f;   // picture width of one unit of x or y
    public const float RISE = 0.40558f;     // picture height of one unit of x or y
    public const float UP = 0.81915f;       // picture height of one unit of z

    // How light or dark each face is, as tone steps of the base colour.
    public const float TOP_TONE = 0.30f, LEFT_TONE = 0f, RIGHT_TONE = -0.32f;

    public static SKPoint P(float x, float y, float z = 0) => new((x - y) * ACROSS, -((x + y) * RISE + z * UP));

    // ---- Outlines on the ground ----

    public readonly record struct Edge(float X, float Y, float Nx, float Ny);

    public static List<Edge> Rect(float x, float y, float w, float d, float r = 0.05f)
    {
        r = MathF.Min(r, MathF.Min(w, d) / 2);
        var list = new List<Edge>();
        void Corner(float cx, float cy, float from)
        {
            int steps = r <= 0.001f ? 1 : 6;
            for (int i = 0; i <= steps; i++)
            {
                float a = (from + 90f * i / steps) * MathF.PI / 180;
                float nx = MathF.Cos(a), ny = MathF.Sin(a);
                list.Add(new(cx + nx * r, cy + ny * r, nx, ny));
            }
        }
        Corner(x + w - r, y + d - r, 0);
        Corner(x + r, y + d - r, 90);
        Corner(x + r, y + r, 180);
        Corner(x + w - r, y + r, 270);
        return list;
    }

    public static List<Edge> Round(float cx, float cy, float r, int steps = 40)
    {
        var list = new List<Edge>();
        for (int i = 0; i < steps; i++)
        {
            float a = MathF.Tau * i / steps;
            list.Add(new(cx + MathF.Cos(a) * r, cy + MathF.Sin(a) * r, MathF.Cos(a), MathF.Sin(a)));
        }
        return list;
    }

    public static SKPath Flat(IEnumerable<Edge> outline, float z) => Poly(outline.Select(e => P(e.X, e.Y, z)));

    public static SKPath Poly(IEnumerable<SKPoint> points)
    {
        using var b = new SKPathBuilder();
        b.AddPoly(points.ToArray(), true);
        return b.Detach();
    }

    // ---- Solids ----

    /// <summary>Tone of an upright surface by where it faces on the picture: -1 is left, +1 is right.</summary>
    static float SideTone(float s) => s < -0.5f ? 0.05f + 0.26f * (s + 0.5f) : 0.05f - 0.306f * (s + 0.5f);

    /// <summary>An upright solid over any rounded outline: boxes, rounded boxes, cylinders.</summary>
    public static void Solid(Pen g, List<Edge> outline, float z0, float z1, SKColor color,
        SKColor? top = null, float rim = 0.55f, float ground = 0.12f)
    {
        var front = outline.Where(e => e.Nx + e.Ny <= 0.001f).OrderBy(e => (e.X - e.Y) + (e.Nx - e.Ny) * 0.0001f).ToList();
        if (front.Count > 1 && z1 > z0)
        {
            var hi = front.Select(e => P(e.X, e.Y, z1)).ToList();
            var lo = front.Select(e => P(e.X, e.Y, z0)).ToList();
            lo.Reverse();
            using var side = Poly(hi.Concat(lo));
            float left = hi[0].X, width = MathF.Max(hi[^1].X - left, 0.0001f);
            g.Blend(side, new(left, 0), new(left + width, 0),
                front.Select(e => color.Tone(SideTone((e.Nx - e.Ny) * ACROSS))).ToArray(),
                hi.Select(p => (p.X - left) / width).ToArray());
            if (ground > 0)
            {
                var b = side.Bounds;
                g.Blend(side, new(0, b.Top), new(0, b.Bottom), [Palette.Ink.A(0), Palette.Ink.A(0), Palette.Ink.A(ground)], [0, 0.35f, 1]);
            }
        }
        using var lid = Flat(outline, z1);
        var t = (top ?? color).Tone(TOP_TONE);
        var lb = lid.Bounds;
        g.Blend(lid, new(lb.Left, lb.Top), new(lb.Right, lb.Bottom), [t.Tone(0.12f), t, t.Tone(-0.06f)], [0, 0.5f, 1]);
        if (rim > 0 && front.Count > 1 && z1 > z0)
        {
            using var line = new SKPathBuilder();
            line.AddPoly(front.Select(e => P(e.X, e.Y, z1 - 0.007f)).ToArray(), false);
            using var edge = line.Detach();
            g.Stroke(edge, color.Tone(rim).A(0.8f), 0.015f);
        }
    }

    public static void Box(Pen g, float x, float y, float w, float d, float z0, float z1, SKColor color,
        float r = 0.04f, SKColor? top = null, float rim = 0.55f, float ground = 0.12f)
        => Solid(g, Rect(x, y, w, d, r), z0, z1, color, top, rim, ground);

    public static void Tube(Pen g, float cx, float cy, float r, float z0, float z1, SKColor color, SKColor? top = null, float rim = 0.55f)
        => Solid(g, Round(cx, cy, r), z0, z1, color, top, rim);

    /// <summary>A round solid that widens or narrows: pots, baskets, lamp shades.</summary>
    public static void Cone(Pen g, float cx, float cy, float r0, float r1, float z0, float z1, SKColor color, SKColor? top = null)
    {
        var a = P(cx, cy, z0); var b = P(cx, cy, z1);
        using var builder = new SKPathBuilder();
        builder.MoveTo(a.X - r0, a.Y);
        builder.LineTo(b.X - r1, b.Y);
        builder.LineTo(b.X + r1, b.Y);
        builder.LineTo(a.X + r0, a.Y);
        builder.ArcTo(new SKRect(a.X - r0, a.Y - r0 * 0.5736f, a.X + r0, a.Y + r0 * 0.5736f), 0, 180, false);
        builder.Close();
        using var side = builder.Detach();
        float r = MathF.Max(r0, r1);
        g.Blend(side, new(a.X - r, 0), new(a.X + r, 0),
            [color.Tone(-0.08f), color.Tone(0.08f), color.Tone(-0.1f), color.Tone(-0.42f)], [0, 0.28f, 0.55f, 1]);
        var t = (top ?? color).Tone(TOP_TONE);
        g.Dot(b.X, b.Y, r1, r1 * 0.5736f, t);
    }

    // ---- Drawing on faces ----

    /// <summary>
    /// Runs a drawing on an upright face. Inside it, one unit is one world unit, x runs to the right and y down,
    /// starting at the given corner, which is the face's upper left one.
    /// </summary>
    public static void OnLeft(Pen g, float x, float y, float z, Action draw) => On(g, P(x, y, z), ACROSS, RISE, draw);

    public static void OnRight(Pen g, float x, float y, float z, Action draw) => On(g, P(x, y, z), ACROSS, -RISE, draw);

    static void On(Pen g, SKPoint o, float ux, float uy, Action draw)
    {
        g.Canvas.Save();
        var m = new SKMatrix(ux, 0, o.X, uy, UP, o.Y, 0, 0, 1);
        g.Canvas.Concat(m);
        draw();
        g.Canvas.Restore();
    }

    /// <summary>Runs a drawing lying on a level plane; x and y are the ground axes.</summary>
    public static void OnTop(Pen g, float x, float y, float z, Action draw)
    {
        var o = P(x, y, z);
        g.Canvas.Save();
        var m = new SKMatrix(ACROSS, -ACROSS, o.X, -RISE, -RISE, o.Y, 0, 0, 1);
        g.Canvas.Concat(m);
        draw();
        g.Canvas.Restore();
    }

    // ---- Shadows: a tight dark seam where a thing stands and a wide soft one away from the light ----

    public static void Shadow(Pen g, float x, float y, float w, float d, float height, float strength = 1)
    {
        float reach = MathF.Min(height, 1.6f) * 0.32f;
        using var far = Flat(Hull(x, y, w, d, reach), 0);
        g.Soft(far, Palette.Ink.A(0.17f * strength), 0.035f);
        using var near = Flat(Rect(x - 0.035f, y - 0.035f, w + 0.07f, d + 0.07f, 0.08f), 0);
        g.Soft(near, Palette.Ink.A(0.24f * strength), 0.022f);
    }

    // The footprint drawn out towards the right of the picture, away from the light.
    static IEnumerable<Edge> Hull(float x, float y, float w, float d, float reach)
    {
        float rx = reach, ry = -reach * 0.55f;
        Edge E(float px, float py) => new(px, py, 0, 0);
        yield return E(x, y); yield return E(x, y + d);
        yield return E(x + w, y + d); yield return E(x + w + rx, y + d + ry);
        yield return E(x + w + rx, y + ry); yield return E(x + rx, y + ry);
    }

    public static void RoundShadow(Pen g, float cx, float cy, float r, float strength = 1)
    {
        var p = P(cx, cy);
        g.SoftDot(p.X + r * 0.22f, p.Y + r * 0.02f, r * 1.15f, r * 0.62f, Palette.Ink.A(0.2f * strength), 0.03f);
        g.SoftDot(p.X, p.Y, r * 0.8f, r * 0.44f, Palette.Ink.A(0.24f * strength), 0.018f);
    }
}
