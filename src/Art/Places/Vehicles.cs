using SkiaSharp;
using static Art.Palette;

namespace Art;

public enum Ride { Car, Mini, Limousine, Van, Bus, Truck }

/// <summary>
/// Six kinds of vehicles in four directions and two colours. A vehicle lies along y, or along x when turned; the front
/// view drives towards the camera (lower x or y), the back view away from it. Colour 1 is the body, colour 2 the accent.
/// </summary>
public static class Vehicles
{
    /// <summary>The colours of the street; the two colours of a vehicle always differ.</summary>
    public static readonly SKColor[] Colors =
    [
        Hex("04A4CE"), Hex("F9CC4D"), Hex("CD576F"), Hex("7FCAE4"), Hex("F2863C"), Hex("F95E5E"), Hex("89BE42"), Hex("54355E"),
            Hex("25A599")
    ];

    public static float Length(Ride kind) => kind switch
    {
        Ride.Mini => 1.42f, Ride.Limousine => 2.6f, Ride.Van => 2.2f, Ride.Bus => 3.8f, Ride.Truck => 3.05f, Ride.Car => 1.8f
    };

    public static float Height(Ride kind) => kind switch { Ride.Van => 1.12f, Ride.Bus => 1.42f, Ride.Truck => 1.5f, Ride.Mini => 0.86f,
        Ride.Car or Ride.Limousine => 0.8f };

    public const float WIDTH = 1;

    // Mirrors lengths for the back view, so that every kind is described once, nose first.
    sealed record Hull(Spot S, float L, bool Back)
    {
        public Pen G => S.G;

        public void Box(float a, float b, float da, float db, float z0, float z1, SKColor c, float r = 0.05f, SKColor? top = null,
            float rim = 0.55f)
            => S.Box(a, Back ? L - b - db : b, da, db, z0, z1, c, r, top, rim);

        /// <summary>Draws on the long side; x runs from the left of the picture, so places are given from the nose.</summary>
        public void Side(float a, float z, Action<Func<float, float, float>> draw)
            => S.Front(a, 0, L, z, () => draw((b, w) => S.Turned == Back ? L - b - w : b));

        public void End(float a, float depth, float z, Action draw) => S.End(0, a, depth, z, draw);
    }

    public static void Draw(Pen g, Ride kind, SKColor body, SKColor accent, bool turned = false, bool back = false,
        Season season = Season.Summer)
    {
        var h = new Hull(new Spot(g, turned), Length(kind), back);
        Action<Hull, SKColor, SKColor> draw = kind switch
        {
            Ride.Car => Car, Ride.Mini => Mini, Ride.Limousine => Limousine, Ride.Van => Van, Ride.Bus => Bus, Ride.Truck => Truck,
        };
        draw(h, body, accent);
        if (season != Season.Winter) return;
        float top = Height(kind), from = kind switch { Ride.Truck => 0.98f, Ride.Bus or Ride.Van => 0.12f, Ride.Mini => 0.52f, _ => 0.86f };
        float to = kind switch { Ride.Limousine => 1.9f, Ride.Car => 1.42f, _ => h.L - 0.12f };
        h.Box(0.2f, from, 0.6f, to - from, top - 0.01f, top + 0.05f, Seasons.SnowShade, 0.12f, Seasons.SnowWhite);
    }

    // ---- Parts ----

    static void Wheels(Hull h, float r, params float[] at)
    {
        foreach (float b in at) { var p = h.S.P(0.92f, h.Back ? h.L - b : b, r); h.G.Dot(p.X, p.Y, r * 0.8f, r, Ink); }
    }

    static void Rims(Hull h, float a, float r, SKColor hub, params float[] at)
    {
        foreach (float b in at)
            h.S.Front(a, (h.Back ? h.L - b : b) - r, 2 * r, 2 * r, () =>
            {
                h.G.Dot(r, r, r, Ink.Mix(Slate, 0.25f));
                h.G.Dot(r, r, r * 0.58f, Stone);
                h.G.Dot(r, r, r * 0.24f, hub);
            });
    }

    // Lamps, number plate and bumper at the end that shows.
    static void Face(Hull h, float width, float high, float lamp = 0.08f)
    {
        var c = h.Back ? Hex("FF6A6A") : Hex("FFF6CF");
        h.End(0.06f, width, high, () =>
        {
            foreach (float x in new[] { 0.17f, width - 0.17f })
            {
                if (h.Back) h.G.Bar(x - lamp, 0.08f, lamp * 2, lamp * 1.3f, 0.03f, c);
                else { h.G.Dot(x, 0.13f, lamp + 0.02f, lamp + 0.01f, White.A(0.7f)); h.G.Dot(x, 0.13f, lamp, lamp * 0.9f, c); }
            }
            h.G.Bar(width / 2 - 0.15f, 0.16f, 0.3f, 0.08f, 0.02f, White);
            h.G.Line(Ink.A(0.4f), 0.015f, width / 2 - 0.08f, 0.2f, width / 2 + 0.08f, 0.2f);
        });
    }

    /// <summary>A glass cabin that narrows towards the roof; all lengths are given from the nose.</summary>
    static void Cabin(Hull h, SKColor c, SKColor roof, float b0, float b1, float r0, float r1, float z0, float z1, int panes,
        float a0 = 0.12f, float a1 = 0.88f, float inset = 0.1f)
    {
        if (h.Back) (b0, b1, r0, r1) = (h.L - b1, h.L - b0, h.L - r1, h.L - r0);
        var s = h.S;
        float ra0 = a0 + inset, ra1 = a1 - inset;
        Pane(s, c, s.FrontTone, panes, s.P(a0, b1, z0), s.P(a0, b0, z0), s.P(ra0, r0, z1), s.P(ra0, r1, z1));
        Pane(s, c, s.EndTone, 1, s.P(a0, b0, z0), s.P(a1, b0, z0), s.P(ra1, r0, z1), s.P(ra0, r0, z1));
        using var lid = Iso.Poly([s.P(ra0, r0, z1), s.P(ra0, r1, z1), s.P(ra1, r1, z1), s.P(ra1, r0, z1)]);
        s.G.Stroke(lid, roof.Tone(0.24f), 0.1f);
        s.G.Fill(lid, roof.Tone(0.28f));
    }

    static void Pane(Spot s, SKColor c, float tone, int panes, SKPoint a, SKPoint b, SKPoint d, SKPoint e)
    {
        using var all = Iso.Poly([a, b, d, e]);
        s.G.Stroke(all, c.Tone(tone), 0.05f);
        s.G.Fill(all, c.Tone(tone));
        SKPoint M(float u, float v)
        {
            float lx = a.X + (b.X - a.X) * u, ly = a.Y + (b.Y - a.Y) * u, hx = e.X + (d.X - e.X) * u, hy = e.Y + (d.Y - e.Y) * u;
            return new(lx + (hx - lx) * v, ly + (hy - ly) * v);
        }
        for (int i = 0; i < panes; i++)
        {
            float u0 = (i + 0.08f) / panes, u1 = (i + 0.92f) / panes;
            using var glass = Iso.Poly([M(u0, 0.1f), M(u1, 0.1f), M(u1, 0.88f), M(u0, 0.88f)]);
            var r = glass.Bounds;
            s.G.Blend(glass, new(r.Left, r.Top), new(r.Right, r.Bottom),
                [Hex("D5F4FF").Tone(tone * 0.5f), Hex("86CFEF").Tone(tone * 0.5f)]);
        }
    }

    // ---- Kinds ----

    static void Car(Hull h, SKColor c, SKColor accent)
    {
        Wheels(h, 0.155f, 0.36f, 1.44f);
        h.Box(0.06f, 0, 0.88f, 1.8f, 0.12f, 0.45f, c, 0.2f);
        Cabin(h, c, c, 0.5f, 1.66f, 0.78f, 1.46f, 0.44f, 0.8f, 2);
        h.Side(0.06f, 0.45f, x =>
        {
            h.G.Bar(x(0.1f, 1.6f), 0.22f, 1.6f, 0.05f, 0.025f, accent.Tone(h.S.FrontTone + 0.1f));
            foreach (float b in new[] { 0.98f, 1.42f }) h.G.Bar(x(b, 0.12f), 0.09f, 0.12f, 0.03f, 0.015f, c.Tone(h.S.FrontTone - 0.4f));
        });
        Face(h, 0.88f, 0.45f);
        Rims(h, 0.05f, 0.155f, accent, 0.36f, 1.44f);
    }

    static void Mini(Hull h, SKColor c, SKColor accent)
    {
        Wheels(h, 0.16f, 0.3f, 1.12f);
        h.Box(0.08f, 0, 0.84f, 1.42f, 0.12f, 0.5f, c, 0.26f);
        Cabin(h, c, accent, 0.32f, 1.36f, 0.5f, 1.24f, 0.48f, 0.86f, 2, 0.13f, 0.87f, 0.08f);
        h.Side(0.08f, 0.5f, x =>
        {
            h.G.Dot(x(0.66f, 0.2f) + 0.1f, 0.18f, 0.11f, White.Tone(h.S.FrontTone));
            h.G.Dot(x(0.66f, 0.2f) + 0.1f, 0.18f, 0.06f, accent.Tone(h.S.FrontTone));
        });
        Face(h, 0.84f, 0.48f, 0.095f);
        Rims(h, 0.07f, 0.16f, accent, 0.3f, 1.12f);
    }

    static void Limousine(Hull h, SKColor c, SKColor accent)
    {
        Wheels(h, 0.155f, 0.42f, 2.16f);
        h.Box(0.06f, 0, 0.88f, 2.6f, 0.12f, 0.44f, c, 0.16f);
        Cabin(h, c, accent, 0.62f, 2.2f, 0.84f, 2.0f, 0.43f, 0.78f, 3);
        h.Side(0.06f, 0.44f, x =>
        {
            h.G.Bar(x(0.08f, 2.44f), 0.2f, 2.44f, 0.06f, 0.03f, accent.Tone(h.S.FrontTone + 0.12f));
            foreach (float b in new[] { 1.0f, 1.5f, 1.98f }) h.G.Bar(x(b, 0.12f), 0.08f, 0.12f, 0.03f, 0.015f, Sun.Tone(h.S.FrontTone));
        });
        Face(h, 0.88f, 0.44f);
        Rims(h, 0.05f, 0.155f, Sun, 0.42f, 2.16f);
    }

    static void Van(Hull h, SKColor c, SKColor accent)
    {
        Wheels(h, 0.17f, 0.42f, 1.76f);
        h.Box(0.05f, 0.02f, 0.9f, 2.16f, 0.14f, 0.6f, c, 0.14f);
        Cabin(h, c, c, 0.2f, 2.16f, 0.5f, 2.12f, 0.58f, 1.12f, 3, 0.07f, 0.93f, 0.05f);
        h.Side(0.05f, 0.6f, x =>
        {
            h.G.Bar(x(0.04f, 2.08f), 0.17f, 2.08f, 0.13f, 0.04f, accent.Tone(h.S.FrontTone + 0.1f));
            h.G.Line(c.Tone(h.S.FrontTone - 0.35f), 0.02f, x(0.86f, 0), 0.04f, x(0.86f, 0), 0.44f);
            h.G.Line(c.Tone(h.S.FrontTone - 0.35f), 0.02f, x(1.46f, 0), 0.04f, x(1.46f, 0), 0.44f);
        });
        Face(h, 0.9f, 0.56f);
        Rims(h, 0.04f, 0.17f, accent, 0.42f, 1.76f);
    }

    static void Bus(Hull h, SKColor c, SKColor accent)
    {
        Wheels(h, 0.2f, 0.66f, 3.06f);
        h.Box(0.03f, 0, 0.94f, 3.8f, 0.16f, 1.34f, c, 0.14f, c.Mix(White, 0.35f));
        h.Side(0.03f, 1.34f, x =>
        {
            float t = h.S.FrontTone;
            h.G.Bar(x(0.1f, 3.6f), 0.16f, 3.6f, 0.5f, 0.08f, c.Tone(t - 0.3f));
            for (int i = 0; i < 6; i++)
            {
                bool door = i is 0 or 3;
                float w = 0.5f, left = x(0.16f + i * 0.585f, w);
                h.G.Bar(left, 0.19f, w, door ? 0.92f : 0.43f, 0.05f, Hex("A9E2F6").Tone(t * 0.5f));
                h.G.Line(White.A(0.55f), 0.05f, left + 0.12f, 0.5f, left + 0.28f, 0.28f);
                if (door) h.G.Line(c.Tone(t - 0.2f), 0.03f, left + w / 2, 0.2f, left + w / 2, 1.1f);
            }
            foreach (var (b, w) in new[] { (0.74f, 1.1f), (2.49f, 1.2f) }) h.G.Bar(x(b, w), 0.78f, w, 0.14f, 0.05f, accent.Tone(t + 0.1f));
        });
        h.End(0.03f, 0.94f, 1.34f, () =>
        {
            float t = h.S.EndTone;
            h.G.Bar(0.1f, 0.08f, 0.74f, 0.15f, 0.05f, Ink.Mix(Slate, 0.3f));
            if (!h.Back) Lettering.Draw(h.G, "5", 0.47f, 0.2f, 0.13f, Sun, Lettering.Align.Center, "Black");
            h.G.Bar(0.08f, 0.28f, 0.78f, 0.44f, 0.07f, Hex("BCEBFA").Tone(t * 0.5f));
            h.G.Line(White.A(0.6f), 0.07f, 0.25f, 0.62f, 0.45f, 0.36f);
            h.G.Bar(0.02f, 0.8f, 0.9f, 0.08f, 0.03f, accent.Tone(t + 0.1f));
        });
        h.End(0.03f, 0.94f, 0.5f, () =>
        {
            foreach (float x in new[] { 0.16f, 0.78f }) h.G.Dot(x, 0.1f, 0.075f, h.Back ? Hex("FF6A6A") : Hex("FFF6CF"));
        });
        h.Box(0.3f, 1.3f, 0.4f, 0.9f, 1.34f, 1.42f, White, 0.08f);
        Rims(h, 0.02f, 0.2f, accent, 0.66f, 3.06f);
    }

    static void Truck(Hull h, SKColor c, SKColor accent)
    {
        Wheels(h, 0.2f, 0.44f, 2.35f);
        void Cargo()
        {
            h.Box(0.02f, 0.94f, 1.0f, 2.1f, 0.28f, 1.5f, Hex("FFF6EA"), 0.07f);
            h.Side(0.02f, 1.5f, x =>
            {
                float t = h.S.FrontTone, left = x(0.94f, 2.1f);
                h.G.Bar(left + 0.03f, 0.92f, 2.04f, 0.2f, 0, accent.Tone(t));
                h.G.Bar(left + 0.03f, 0.86f, 2.04f, 0.05f, 0, Sun.Tone(t));
                int i = 0;
                foreach (string n in new[] { "carrot", "apple", "baguette", "milk", "banana" })
                    h.G.At(left + 0.32f + i++ * 0.37f, 0.76f, () => Products.Draw(h.G, n), 0.0155f);
            });
            if (h.Back) h.End(0.02f, 1, 1.5f, () =>
            {
                // The loading doors.
                float t = h.S.EndTone;
                foreach (float x in new[] { 0.07f, 0.52f }) h.G.Bar(x, 0.08f, 0.41f, 0.98f, 0.03f, Hex("FFE9CC").Tone(t));
                h.G.Line(Steel, 0.03f, 0.44f, 0.4f, 0.44f, 0.8f); h.G.Line(Steel, 0.03f, 0.56f, 0.4f, 0.56f, 0.8f);
                h.G.Bar(0.05f, 1.08f, 0.14f, 0.08f, 0.02f, Hex("FF6A6A")); h.G.Bar(0.81f, 1.08f, 0.14f, 0.08f, 0.02f, Hex("FF6A6A"));
            });
        }
        void Cab()
        {
            h.Box(0.04f, 0, 0.96f, 0.88f, 0.24f, 0.68f, c, 0.14f);
            Cabin(h, c, c, 0.06f, 0.84f, 0.26f, 0.82f, 0.67f, 1.14f, 1, 0.08f, 0.96f, 0.06f);
            if (!h.Back) Face(h, 0.92f, 0.62f);
        }
        h.Box(0.06f, 0.1f, 0.92f, 2.9f, 0.16f, 0.3f, Slate, 0.08f);
        // The part that stands farther away comes first.
        if (h.Back) { Cab(); Cargo(); } else { Cargo(); Cab(); }
        Rims(h, 0.02f, 0.2f, accent, 0.44f, 2.35f);
    }
}
