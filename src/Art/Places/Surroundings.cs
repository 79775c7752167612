using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

public enum Paving { Slabs, Cobbles, Plaza, Path, Yard }

/// <summary>Grounds and plants around the market floor.</summary>
public static class Surroundings
{
    // ---- Grounds ----

    public static void Ground(Pen g, float x, float y, float w, float d, SKColor c)
    {
        using var p = Iso.Poly([Iso.P(x, y), Iso.P(x + w, y), Iso.P(x + w, y + d), Iso.P(x, y + d)]);
        g.Fill(p, c);
    }

    /// <summary>Paved ground. In winter it is swept: pale, with snow left in the joints.</summary>
    public static void Pave(Stage s, float x, float y, float w, float d, Paving kind = Paving.Slabs)
    {
        s.Paved.Add(SKRect.Create(x, y, w, d));
        if (kind != Paving.Yard) s.Walks.Add(SKRect.Create(x, y, w, d));
        s.Ground(g => Pave(g, x, y, w, d, kind, s.Season));
    }

    static void Pave(Pen g, float x, float y, float w, float d, Paving kind, Season season)
    {
        var c = kind switch { Paving.Cobbles => Hex("E8D8C6"), Paving.Plaza => Hex("F0E6DF"), Paving.Path => Hex("F3DDB6"), Paving.Yard =>
            Hex("DDD6DF"), _ => Palette.Pavement };
        bool snow = season == Season.Winter;
        if (snow) c = c.Mix(Seasons.SnowWhite, 0.42f);
        Ground(g, x, y, w, d, snow ? Seasons.SnowWhite.Tone(-0.05f) : c.Tone(-0.14f));
        if (kind == Paving.Path)
        {
            Ground(g, x + 0.06f, y + 0.06f, w - 0.12f, d - 0.12f, c);
            for (int i = 0; i < w * d * 1.6f; i++)
            {
                var p = Iso.P(x + 0.2f + i * 2.39f % (w - 0.4f), y + 0.2f + i * 1.71f % (d - 0.4f));
                g.Dot(p.X, p.Y, 0.07f, 0.035f, c.Tone(i % 2 == 0 ? -0.1f : 0.3f));
            }
            return;
        }
        float step = kind switch { Paving.Cobbles => 0.5f, Paving.Yard => 2, _ => 1 };
        for (float i = 0; i < w - 0.01f; i += step)
            for (float k = 0; k < d - 0.01f; k += step)
            {
                int n = (int)(i / step) * 5 + (int)(k / step) * 3;
                float sw = MathF.Min(step, w - i), sd = MathF.Min(step, d - k);
                var tone = c.Tone((n % 4 - 1.5f) * (kind == Paving.Cobbles ? 0.05f : 0.035f));
                if (kind == Paving.Plaza && ((int)i / 2 + (int)k / 2) % 2 == 0) tone = tone.Mix(Hex("F3C9B4"), 0.35f);
                using var p = Iso.Flat(Iso.Rect(x + i + 0.015f, y + k + 0.015f, sw - 0.03f, sd - 0.03f, kind == Paving.Cobbles ? 0.12f
                    : 0.04f), 0);
                g.Fill(p, tone);
            }
    }

    /// <summary>
    /// A street along y, or along x when it is wider than deep, with kerbs and a broken middle line.
    /// A lane has neither line nor, by itself, traffic.
    /// </summary>
    public static void Road(Stage s, float x, float y, float w, float d, bool lane = false, bool kerbs = true)
    {
        s.Paved.Add(SKRect.Create(x, y, w, d));
        if (!lane) Traffic(s, x, y, w, d);
        s.Ground(g =>
        {
            var c = lane ? Street.Mix(White, 0.15f) : Street;
            if (s.Season == Season.Winter) c = c.Mix(Seasons.SnowWhite, 0.2f);
            var kerb = s.Season == Season.Winter ? Seasons.SnowWhite : Stone;
            Ground(g, x, y, w, d, c);
            bool along = w > d;
            float k = 0.18f;
            if (kerbs && along) { Ground(g, x, y, w, k, kerb); Ground(g, x, y + d - k, w, k, kerb); }
            if (kerbs && !along) { Ground(g, x, y, k, d, kerb); Ground(g, x + w - k, y, k, d, kerb); }
            if (lane) return;
            for (float i = 0.4f; i < (along ? w : d) - 1; i += 1.6f)
                if (along) Ground(g, x + i, y + d / 2 - 0.08f, 0.9f, 0.16f, White.A(0.85f));
                else Ground(g, x + w / 2 - 0.08f, y + i, 0.16f, 0.9f, White.A(0.85f));
        });
    }

    /// <summary>Lets vehicles drive both ways along a street.</summary>
    public static void Traffic(Stage s, float x, float y, float w, float d)
    {
        if (w > d) s.Lanes.AddRange([(new(x + w, y + d * 0.75f), new(x, y + d * 0.75f)), (new(x, y + d * 0.25f), new(x + w, y + d * 0.25f))]);
        else s.Lanes.AddRange([(new(x + w * 0.25f, y + d), new(x + w * 0.25f, y)), (new(x + w * 0.75f, y), new(x + w * 0.75f, y + d))]);
    }

    /// <summary>A crossing for people over a street; the bars lie along the street.</summary>
    public static void Zebra(Stage s, float x, float y, float w, float d, bool overX)
    {
        s.Open.Add(SKRect.Create(x, y, w, d));
        s.Ground(g => Zebra(g, x, y, w, d, overX, s.Season));
    }

    static void Zebra(Pen g, float x, float y, float w, float d, bool overX, Season season)
    {
        var ground = season == Season.Winter ? Street.Mix(Seasons.SnowWhite, 0.2f) : Street;
        Ground(g, x, y, w, d, ground);
        for (float i = 0.14f; i < (overX ? w : d) - 0.3f; i += 0.58f)
            if (overX) Ground(g, x + i, y + 0.1f, 0.34f, d - 0.2f, White.A(0.92f));
            else Ground(g, x + 0.1f, y + i, w - 0.2f, 0.34f, White.A(0.92f));
    }

    /// <summary>
    /// Fills the free lawn of an area: soft patches, tufts, then trees and bushes that keep their distance from everything.
    /// Neighbours always differ in kind and size.
    /// </summary>
    public static void Green(Stage s, SKRect area, int trees, int bushes, int tufts, int seed = 1, float gap = 1.3f, int[]? kinds = null)
    {
        if (!s.IsPlanted) return;
        var random = new Random(seed);
        float X() => area.Left + random.NextSingle() * area.Width;
        float Y() => area.Top + random.NextSingle() * area.Height;
        kinds ??= [0, 1, 2, 0, 3];
        for (int i = 0, tries = 0; i < trees && tries < trees * 30; tries++)
        {
            float x = X(), y = Y(), size = 0.95f + random.Next(3) * 0.15f;
            if (!s.Free(x, y, gap) || !s.Clear(x, y, 2 * size)) continue;
            int kind = kinds[i % kinds.Length];
            i++;
            Tree(s, x, y, size, kind);
        }
        for (int i = 0, tries = 0; i < bushes && tries < bushes * 30; tries++)
        {
            float x = X(), y = Y();
            if (!s.Free(x, y, 0.75f)) continue;
            Bush(s, x, y, 0.85f + i % 3 * 0.12f, i++);
        }
        var spots = new List<(SKPoint At, bool HasRoom)>();
        for (int i = 0; i < tufts; i++)
        {
            float x = X(), y = Y();
            if (!s.Free(x, y, 0.25f)) continue;
            // Close to a road a soft patch would lie on it, too.
            spots.Add((Iso.P(x, y), !s.Paved.Any(r => SKRect.Inflate(r, 0.6f, 0.6f).Contains(x, y))));
        }
        s.Ground(g =>
        {
            for (int i = 0; i < spots.Count; i += 2)
                if (spots[i] is (var at, true)) g.SoftDot(at.X, at.Y, 0.7f, 0.3f, (i % 3 == 0 ? s.Climate.Light : s.Climate.Deep).A(0.5f), 0.1f);
            for (int i = 0; i < spots.Count; i++) g.At(spots[i].At.X, spots[i].At.Y, () => Seasons.Scatter(g, s.Season, i));
        });
    }

    /// <summary>A doormat with the prints of those who walk in.</summary>
    public static void Mat(Pen g, float x, float y, float w, float d, SKColor c)
    {
        Iso.OnTop(g, x, y, 0, () =>
        {
            g.Bar(-0.03f, -0.03f, w + 0.06f, d + 0.06f, 0.1f, Ink.A(0.12f)); g.Bar(0, 0, w, d, 0.09f, c);
            g.Bar(0.07f, 0.07f, w - 0.14f, d - 0.14f, 0.06f, c.Tone(0.2f)); g.Bar(0.1f, 0.1f, w - 0.2f, d - 0.2f, 0.05f, c);
        });
        // They stand along the longer side, their toes towards the market.
        bool alongY = d > w;
        var o = Iso.P(x + w / 2, y + d / 2);
        g.Canvas.Save();
        g.Canvas.Concat(alongY
            ? new SKMatrix(Iso.ACROSS, Iso.ACROSS, o.X, Iso.RISE, -Iso.RISE, o.Y, 0, 0, 1)
            : new SKMatrix(Iso.ACROSS, -Iso.ACROSS, o.X, -Iso.RISE, -Iso.RISE, o.Y, 0, 0, 1));
        g.Canvas.Scale(1, -1);
        float size = MathF.Min(w, d);
        int people = (int)(MathF.Max(w, d) / size);
        for (int i = 0; i < people; i++)
            g.At((i - (people - 1) / 2f) * size * 0.95f, 0, () => Steps(g), size * 0.012f);
        g.Canvas.Restore();
    }

    /// <summary>A pair of soles, one a step ahead.</summary>
    static void Steps(Pen g)
    {
        foreach (int side in new[] { -1, 1 })
            g.At(side * 13, side * 5, () =>
            {
                g.Dot(0, -8, 9.5f, 14, White);
                g.Bar(-7, 9, 14, 11, 5.5f, White);
            }, turn: side * 6);
    }

    // ---- Plants ----

    public static void Tree(Stage s, float x, float y, float size, int kind)
        => s.Stand("tree", x, y, 0.3f, 2.5f * size, g => Tree(g, size, kind, s.Season), 0.75f * size, 0.9f, $"tree {kind} {size}");

    /// <summary>Clipped trees of one kind along pavements and on squares.</summary>
    public static void Trees(Stage s, int kind, params (float X, float Y)[] at)
    {
        foreach (var (x, y) in at) Tree(s, x, y, 0.85f, kind);
    }

    public static void Bush(Stage s, float x, float y, float size, int flower)
        => s.Stand("bush", x, y, 0.24f, 0.6f, g => Bush(g, size, s.Climate.Flowers[flower % 4], s.Season), 0.4f, 0.7f,
            $"bush {flower % 4} {size}");

    /// <summary>Kinds: 0 leafy, 1 fruit tree, 2 fir, 3 poplar.</summary>
    public static void Tree(Pen g, float size, int kind, Season season = Season.Summer) => g.At(0, 0, () =>
    {
        var climate = Seasons.Of(season);
        g.Body("M-0.1 0.02 C-0.06 -0.2 -0.07 -0.5 -0.06 -0.8 L0.06 -0.8 C0.07 -0.5 0.06 -0.2 0.1 0.02 C0.04 0.06 -0.04 0.06 -0.1 0.02Z",
            WoodDark);
        if (kind % 4 == 2) { Fir(g, climate); return; }
        var c = climate.Crowns[kind % 4 == 3 ? 2 : kind % 4];
        if (kind % 4 == 3)
        {
            g.Egg(0.02f, -1.2f, 0.36f, 0.86f, c.Tone(-0.04f), 0, 0); g.Egg(-0.05f, -1.32f, 0.26f, 0.64f, c.Tone(0.1f), 0, 0);
            if (climate.Snow) { g.Egg(-0.04f, -1.86f, 0.24f, 0.2f, Seasons.SnowWhite, 0, 0);
                g.Ball(-0.2f, -1.5f, 0.09f, Seasons.SnowWhite); g.Ball(0.16f, -1.6f, 0.08f, Seasons.SnowWhite); }
            Marks(g, c, [(-0.12f, -1.5f), (0.12f, -1.2f), (-0.08f, -0.9f), (0.14f, -0.75f)], null);
            return;
        }
        void Crown(float x, float y, float r, float tone)
        {
            g.Egg(x, y, r, r, c.Tone(tone), 0, 0);
            Seasons.Hood(g, season, x, y, r);
        }
        Crown(0.34f, -0.95f, 0.4f, -0.14f);
        Crown(-0.34f, -0.98f, 0.42f, -0.04f);
        Crown(0.04f, -0.86f, 0.44f, -0.06f);
        Crown(0, -1.32f, 0.5f, 0.08f);
        SKColor? fruit = kind % 4 != 1 || climate.Snow ? null : climate.Blossom ? White : Coral;
        if (climate.Blossom && kind % 4 == 0) fruit = Rose.Tone(0.3f);
        Marks(g, c, [(-0.42f, -1.1f), (-0.1f, -1.55f), (0.2f, -1.2f), (0.4f, -0.9f), (-0.15f, -0.95f)], fruit);
    }, size);

    static void Marks(Pen g, SKColor c, (float X, float Y)[] places, SKColor? fruit)
    {
        foreach (var (x, y) in places)
        {
            g.Stroke(Svg($"M{x - 0.06f} {y} C{x - 0.03f} {y + 0.05f} {x + 0.03f} {y + 0.05f} {x + 0.06f} {y}"), c.Tone(0.45f).A(0.7f),
                0.025f);
            if (fruit is { } f) g.Ball(x + 0.12f, y + 0.1f, 0.05f, f);
        }
    }

    static void Fir(Pen g, Climate climate)
    {
        foreach (var (y, w) in new[] { (-0.35f, 0.62f), (-0.75f, 0.52f), (-1.12f, 0.4f) })
        {
            g.Body(Svg($"M0 {y - 0.72f} C{w * 0.3f} {y - 0.4f} {w * 0.7f} {y - 0.2f} {w} {y} C{w * 0.6f} {y + 0.16f} {-w * 0.6f} {y + 0.16f} {-w} {y} C{-w * 0.7f} {y - 0.2f} {-w * 0.3f} {y - 0.4f} 0 {y - 0.72f}Z"), climate.Fir.Tone(-(y + 1.1f) * 0.1f));
            if (climate.Snow)
                g.Body(Svg($"M0 {y - 0.72f} C{w * 0.24f} {y - 0.45f} {w * 0.5f} {y - 0.32f} {w * 0.62f} {y - 0.24f} C{w * 0.4f} {y - 0.14f} {w * 0.2f} {y - 0.34f} 0 {y - 0.2f} C{-w * 0.2f} {y - 0.34f} {-w * 0.4f} {y - 0.12f} {-w * 0.66f} {y - 0.22f} C{-w * 0.5f} {y - 0.32f} {-w * 0.24f} {y - 0.45f} 0 {y - 0.72f}Z"), Seasons.SnowWhite);
        }
    }

    public static void Bush(Pen g, float size, SKColor? flowers = null, Season season = Season.Summer) => g.At(0, 0, () =>
    {
        var c = Seasons.Of(season).Bush;
        void Part(float x, float y, float r, float tone) { g.Ball(x, y, r, c.Tone(tone)); Seasons.Hood(g, season, x, y, r); }
        Part(0.24f, -0.16f, 0.2f, -0.12f); Part(-0.22f, -0.17f, 0.21f, 0); Part(0.02f, -0.25f, 0.26f, 0.06f);
        if (flowers is not { } f) return;
        foreach (var (x, y) in new[] { (-0.25f, -0.22f), (-0.06f, -0.34f), (0.12f, -0.24f), (0.26f, -0.2f), (0f, -0.14f) })
        {
            if (season == Season.Winter && y < -0.2f) continue;
            g.Dot(x, y, 0.042f, f); g.Dot(x, y, 0.016f, White);
        }
    }, size);
}
