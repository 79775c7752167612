using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>A cart is drawn in layers, so that goods can lie in it.</summary>
[Flags]
public enum CartLayers { Far = 1, Goods = 2, Near = 4, All = 7 }

/// <summary>The carts of a market: each market level has its own make, and each further level of the station a finer one.</summary>
public sealed record CartMake(int Market, int Level = 1, bool IsChild = false)
{
    public float Size => IsChild ? 0.8f : 1;

    public SKColor Color => (Market, IsChild) switch
    {
        (<= 2, false) => Coral, (3, false) => Hex("F59A4B"), (4, false) => Hex("62AEE8"), (_, false) => Grand[Math.Clamp(Level, 1, Grand.Length) - 1].Adult,
        (<= 2, true) => Teal, (3, true) => Sun, (4, true) => Mint, (_, true) => Grand[Math.Clamp(Level, 1, Grand.Length) - 1].Child,
    };

    // The last market has many steps, and each shows from afar.
    static readonly (SKColor Adult, SKColor Child)[] Grand =
    [
        (Grape, Hex("F2A8C8")), (Berry, Sky), (Teal, Sun), (Hex("3F86C8"), Coral), (Coral, Mint), (Hex("45437E"), Rose),
    ];

    /// <summary>So many makes a market has.</summary>
    public static int LevelsOf(int market) => market >= 5 ? Grand.Length : 2;

    public SKColor Handle => Market switch { <= 2 => Teal, 3 => Coral, 4 => Hex("3F86C8"), _ => Hex("EDBE55") };
}

/// <summary>Shopping carts around (0, 0).</summary>
public static class Carts
{
    /// <summary>Length and width of the tub, its floor and its rim, and how far the rim stands out.</summary>
    readonly record struct Tub(float Length, float Width, float Floor, float Rim, float Flare);

    static Tub Of(CartMake make) => make.Market switch
    {
        <= 2 => new(0.36f, 0.34f, 0.22f, 0.46f, 0.03f), // a deep tub on wheels
        3 => new(0.5f, 0.36f, 0.24f, 0.5f, 0.02f),
        4 => new(0.52f, 0.38f, 0.29f, 0.53f, 0.035f),   // with a tray below
        _ => new(0.54f + (make.Level - 1) * 0.015f, 0.4f + (make.Level - 1) * 0.01f, 0.3f, 0.54f, 0.05f),
    };

    /// <param name="along">It rolls along x.</param>
    /// <param name="ahead">+1 rolls away from the camera, -1 towards it.</param>
    public static void Draw(Pen g, CartMake make, bool along, int ahead, string[] goods, CartLayers layers = CartLayers.All)
    {
        var tub = Of(make);
        float size = make.Size, x = tub.Length * size / 2, y = tub.Width * size / 2, z0 = tub.Floor * size, z1 = tub.Rim * size;
        float flare = tub.Flare * size;
        var c = make.Color;
        SKPoint P(float l, float w, float z) => along ? Iso.P(l, w, z) : Iso.P(w, l, z);
        void Quad(SKColor col, SKPoint a, SKPoint b, SKPoint d, SKPoint e) { using var p = Iso.Poly([a, b, d, e]); g.Fill(p, col); }

        if (layers.HasFlag(CartLayers.Far))
        {
            Wheels(g, make, P, x, y, z0);
            if (make.Market >= 4) Tray(g, make, along, x, y);
            if (ahead < 0) Handle(g, make, P, -ahead * x, -ahead * 0.1f * size, y, z1);
            Quad(c.Tone(-0.5f), P(-x, -y, z0 + 0.02f), P(-x, y, z0 + 0.02f), P(x, y, z0 + 0.02f), P(x, -y, z0 + 0.02f));
            Quad(c.Tone(-0.24f), P(x, -y, z0), P(x, y, z0), P(x + flare, y + flare, z1), P(x + flare, -y - flare, z1));
            Quad(c.Tone(-0.42f), P(-x, y, z0), P(x, y, z0), P(x + flare, y + flare, z1), P(-x - flare, y + flare, z1));
        }
        if (layers.HasFlag(CartLayers.Goods))
            for (int i = 0; i < goods.Length; i++)
            {
                var p = P(x * (0.6f - i % 3 * 0.6f), y * (i < 3 ? 0.4f : -0.4f), z0 + 0.08f + i % 2 * 0.03f);
                g.Card(p.X, p.Y, () => Products.Draw(g, goods[i]), 0.86f * size);
            }
        if (!layers.HasFlag(CartLayers.Near)) return;
        // The two outer faces meet in the near corner.
        float hx = along ? x : y, hy = along ? y : x;
        SKPoint Corner(float sx, float sy, bool rim) => Iso.P(sx * (hx + (rim ? flare : 0)), sy * (hy + (rim ? flare : 0)), rim ? z1 : z0);
        foreach (var (sx, sy, tone) in new[] { (-1, 1, 0.04f), (1, -1, -0.28f) })
        {
            SKPoint lo = Corner(sx, sy, false), hi = Corner(sx, sy, true), nearLo = Corner(-1, -1, false), nearHi = Corner(-1, -1, true);
            Quad(c.Tone(tone), lo, nearLo, nearHi, hi);
            Pattern(g, make, tone, (across, up) => Mid(Mid(lo, nearLo, across), Mid(hi, nearHi, across), up));
            var rim = make.Market >= 5 || make.Level > 1 ? Hex("EDBE55").Tone(tone) : c.Tone(0.45f);
            g.Line(rim, make.Market >= 5 ? 0.036f : 0.026f, hi.X, hi.Y, nearHi.X, nearHi.Y);
        }
        if (ahead > 0) Handle(g, make, P, -ahead * x, -ahead * 0.1f * size, y, z1);
    }

    // What tells the makes apart from afar.
    static void Pattern(Pen g, CartMake make, float tone, Func<float, float, SKPoint> on)
    {
        var dark = make.Color.Tone(tone - 0.36f);
        float size = make.Size;
        void Dash(float u0, float v0, float u1, float v1, SKColor color, float width)
        {
            SKPoint a = on(u0, v0), b = on(u1, v1);
            g.Line(color, width * size, a.X, a.Y, b.X, b.Y);
        }
        switch (make.Market)
        {
            case <= 2:
                Dash(0.06f, 0.62f, 0.94f, 0.62f, White.A(0.9f), 0.05f);
                var middle = on(0.5f, 0.3f);
                g.Dot(middle.X, middle.Y, 0.032f * size, 0.034f * size, Sun.Tone(tone));
                break;
            case 3:
                for (int i = 0; i < 6; i++)
                {
                    float u = 0.2f + i % 3 * 0.3f, v = 0.26f + i / 3 * 0.34f;
                    Dash(u - 0.07f, v, u + 0.07f, v, dark, 0.035f);
                }
                break;
            case 4:
                for (float u = 0.14f; u < 0.9f; u += 0.18f) Dash(u, 0.18f, u, 0.74f, White.Tone(tone * 0.5f).A(0.75f), 0.028f);
                break;
            default:
                Dash(0.04f, 0.2f, 0.96f, 0.2f, Hex("FFF3DE").Tone(tone * 0.6f), 0.05f);
                for (float u = 0.2f; u < 0.9f; u += 0.3f)
                {
                    var p = on(u, 0.6f);
                    g.Dot(p.X, p.Y, 0.024f * size, 0.026f * size, Hex("F7D68A"));
                }
                break;
        }
        if (make.Level > 1) Dash(0.04f, 0.86f, 0.96f, 0.86f, make.Handle.Tone(tone), 0.03f);
    }

    static void Wheels(Pen g, CartMake make, Func<float, float, float, SKPoint> at, float x, float y, float floor)
    {
        foreach (var (l, w) in new[] { (1, 1), (-1, 1), (1, -1), (-1, -1) })
        {
            SKPoint a = at(l * x * 0.8f, w * y * 0.84f, 0.045f), b = at(l * x * 0.76f, w * y * 0.8f, floor);
            g.Line(make.Market >= 5 ? Hex("EDBE55") : Steel, 0.028f, a.X, a.Y, b.X, b.Y);
            g.Dot(a.X, a.Y, 0.042f, 0.046f, Ink.Mix(Slate, 0.3f));
            g.Dot(a.X, a.Y, 0.017f, Stone);
        }
    }

    // For crates of drinks, if anybody took some.
    static void Tray(Pen g, CartMake make, bool along, float x, float y)
    {
        var s = new Spot(g, !along);
        s.Box(-x * 0.86f, -y * 0.86f, x * 1.72f, y * 1.72f, 0.12f, 0.15f, make.Market >= 5 ? Hex("FFF3DE") : Steel.Tone(0.3f), 0.03f);
    }

    static void Handle(Pen g, CartMake make, Func<float, float, float, SKPoint> at, float end, float reach, float y, float rim)
    {
        foreach (float w in new[] { y - 0.03f, -y + 0.03f })
        {
            SKPoint a = at(end, w, rim - 0.02f), b = at(end + reach, w, rim + 0.1f);
            g.Line(Steel, 0.03f, a.X, a.Y, b.X, b.Y);
        }
        SKPoint q = at(end + reach, y, rim + 0.1f), r = at(end + reach, -y, rim + 0.1f);
        g.Line(make.Handle, 0.055f, q.X, q.Y, r.X, r.Y);
        g.Line(make.Handle.Tone(0.4f).A(0.8f), 0.016f, q.X, q.Y - 0.012f, r.X, r.Y - 0.012f);
    }

    static SKPoint Mid(SKPoint a, SKPoint b, float t) => new(a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t);
}
