using SkiaSharp;

namespace Varoland;

/// <summary>
/// Dusk over the market, which comes and goes within a moment. It can leave a soft pool of light around what is selected, so that a menu's
/// buttons are seen to be about it.
/// </summary>
sealed class Nightfall : Graphic
{
    const float SECONDS = 0.12f;

    /// <summary>The frame in which a menu is built takes long. Dusk doesn't make up for that, or nobody would see it fall.</summary>
    const float LONGEST_STEP = 0.03f;

    /// <summary>People and single cells, in units of the view.</summary>
    const float RADIUS = 1.25f;

    /// <summary>More for each further cell.</summary>
    const float GROWTH = 0.35f;

    const float MIDDLE_OF_PEOPLE = 0.65f;
    const float MIDDLE_OF_THINGS = 0.35f;

    /// <summary>Up to this share of the radius there is no dusk at all.</summary>
    const float CLEAR = 0.45f;

    const int STEPS = 6;

    /// <summary>What is left when a menu closes.</summary>
    sealed class Afterglow
    {
        public Nightfall? Sky;
    }

    public float Strength { get; init; }

    public bool HasLight { get; init; }

    /// <summary>How dark it is just now.</summary>
    float level;

    /// <summary>How much that changes in a second.</summary>
    float speed;

    /// <summary>Kept while the menu fades, when nothing is selected any more.</summary>
    Component? lit;

    SKPointI middle;
    int radius;

    /// <summary>Lies below all views, and lifts the dusk that they leave.</summary>
    public static SceneObject Lifting() => Building.Filling("Afterglow", new Nightfall { IsPointerTarget = false });

    Nightfall? Sky => Host.State<Afterglow>().Sky.Alive();

    // One menu takes over from another.
    protected override void Activated()
    {
        base.Activated();
        if (Strength == 0)
        {
            Host.State<Afterglow>().Sky = this;
            return;
        }
        level = Math.Min(Strength, Sky?.level ?? 0);
        speed = (Strength - level) / SECONDS;
        Sky?.level = 0;
    }

    protected override void Deactivated()
    {
        if (Strength > 0)
            Sky?.Lift(this);
    }

    void Lift(Nightfall left)
    {
        (level, lit, middle, radius) = (left.level, left.HasLight ? left.lit : null, left.middle, left.radius);
        speed = level / SECONDS;
        Host.LookChanged();
    }

    protected override void EachFrame()
    {
        if (level != Strength)
        {
            float step = speed * Math.Min(Host.Clock.RealDelta, LONGEST_STEP);
            level = level < Strength ? Math.Min(Strength, level + step) : Math.Max(Strength, level - step);
            Host.LookChanged();
            if (level == 0)
                lit = null;
        }
        if (HasLight || lit != null)
            FollowLight();
    }

    void FollowLight()
    {
        if (HasLight && Selector.GetInstance().Selection is Component selected)
            lit = selected;
        if (lit.Alive() is not { } thing || Host.Floor.Camera is not { } camera)
            return;
        var (at, more) = (thing.Object.Position + new Vector3(0, MIDDLE_OF_PEOPLE, 0), 0f);
        if (thing is Element element)
        {
            var (min, max) = element.GetPartBounds();
            more = max.X - min.X + max.Y - min.Y - 2;
            // What stands around the floor isn't drawn on its cells.
            at = element.SignPlace is { } top
                ? element.Object.Position + top with { Y = top.Y / 2 }
                : element.GetCenter() + new Vector3(0, MIDDLE_OF_THINGS, 0);
        }
        var seen = camera.ToScreen(at);
        var place = new SKPointI((int)MathF.Round(seen.X), (int)MathF.Round(Host.Screen.Height - seen.Y));
        int reach = (int)MathF.Round((RADIUS + more * GROWTH) * Host.Screen.Height / (2 * camera.Size));
        if ((place, reach) == (middle, radius))
            return;
        (middle, radius) = (place, reach);
        Host.LookChanged();
    }

    protected override void Paint(SKCanvas canvas, Vector2 size) { }

    protected override void Draw(UiPainter painter)
    {
        if (level == 0)
            return;
        // What rests under an even dusk need not be drawn anew.
        if (level == Strength && !HasLight)
        {
            painter.DrawBox(Object, Object.Rect!.Local, Kit.Night.WithAlpha(level));
            return;
        }
        var dusk = Kit.Night.WithAlpha(level * painter.Alpha);
        var (target, window) = (painter.Target, new SKRectI(0, 0, Host.Screen.Width, Host.Screen.Height));
        var pool = SKRectI.Intersect(new(middle.X - radius, middle.Y - radius, middle.X + radius, middle.Y + radius), window);
        using var paint = new SKPaint { Color = Of(dusk, 1) };
        if (lit == null || pool.IsEmpty)
        {
            target.DrawRect(window, paint);
            return;
        }
        target.DrawRect(new SKRect(0, 0, window.Right, pool.Top), paint);
        target.DrawRect(new SKRect(0, pool.Top, pool.Left, pool.Bottom), paint);
        target.DrawRect(new SKRect(pool.Right, pool.Top, window.Right, pool.Bottom), paint);
        target.DrawRect(new SKRect(0, pool.Bottom, window.Right, window.Bottom), paint);

        var (colors, places) = (new SKColor[STEPS + 1], new float[STEPS + 1]);
        for (int i = 0; i <= STEPS; i++)
        {
            float way = (float)i / STEPS;
            (colors[i], places[i]) = (Of(dusk, way * way * (3 - 2 * way)), float.Lerp(CLEAR, 1, way));
        }
        using var light = SKShader.CreateRadialGradient(middle, radius, colors, places, SKShaderTileMode.Clamp);
        (paint.Shader, paint.Color, paint.IsDither) = (light, SKColors.White, true);
        target.DrawRect(pool, paint);

        static SKColor Of(Color color, float share) =>
            new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), (byte)MathF.Round(color.A * share * 255));
    }
}
