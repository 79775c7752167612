using SkiaSharp;

namespace Varoland;

/// <summary>Dusk over the market with a soft pool of light around what is selected, so that a menu's buttons are seen to be about it.</summary>
sealed class Spotlight : Graphic
{
    /// <summary>People and single cells, in units of the view.</summary>
    const float RADIUS = 1.25f;

    /// <summary>More for each further cell.</summary>
    const float GROWTH = 0.35f;

    const float MIDDLE_OF_PEOPLE = 0.65f;
    const float MIDDLE_OF_THINGS = 0.35f;

    /// <summary>Up to this share of the radius there is no dusk at all.</summary>
    const float CLEAR = 0.45f;

    const int STEPS = 6;

    public float Strength { get; init; }

    /// <summary>Kept while the menu fades, when nothing is selected any more.</summary>
    Component? lit;

    SKPointI middle;
    int radius;

    protected override void EachFrame()
    {
        if (Selector.GetInstance().Selection is Component selected)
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
        var dusk = Kit.Night.WithAlpha(Strength * painter.Alpha);
        var (target, window) = (painter.Target, new SKRectI(0, 0, Host.Screen.Width, Host.Screen.Height));
        var pool = SKRectI.Intersect(new(middle.X - radius, middle.Y - radius, middle.X + radius, middle.Y + radius), window);
        using var paint = new SKPaint { Color = Of(dusk, 1) };
        if (pool.IsEmpty)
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
