using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Draws canvases: each object, then its children in order. Graphics get it to draw themselves.</summary>
public sealed class UiPainter(Host host) : IDisposable
{
    readonly SKPaint paint = new();
    Canvas root = null!;
    float restDensity;
    SKRect visible;
    SKCanvas target = null!;
    Card? card;
    Paintings shared = null!;
    readonly List<UIParticleSystem> moving = [];

    /// <summary>What is drawn on, in window pixels, y downwards. To be asked for anew each time: pictures may wait to be drawn before.</summary>
    public SKCanvas Target
    {
        get
        {
            card?.Quads.Flush();
            return target;
        }
    }

    /// <summary>How opaque everything above the present object leaves it.</summary>
    public float Alpha { get; private set; }

    /// <summary>A half transparent veil lies over the whole window, as behind menus.</summary>
    internal bool HasVeil { get; private set; }

    /// <summary>Something was drawn stretched and wants to be drawn again when it has come to rest.</summary>
    internal bool IsUnsettled { get; private set; }

    internal void Begin(SKCanvas target, Paintings paintings)
    {
        this.target = target;
        card = host.Screen.Card;
        card?.Quads.Begin(target);
        shared = paintings;
        // What lies outside a part is still shown, though nobody asks for it.
        if (host.Screen.Part == null)
            shared.BeginFrame();
        IsUnsettled = HasVeil = false;
        moving.Clear();
    }

    internal void End() => card?.Quads.Flush();

    internal void Draw(Canvas canvas)
    {
        root = canvas;
        restDensity = DensityOf(PlaceOf(canvas.Object));
        Alpha = 1;
        visible = host.Screen.Part ?? new SKRectI(0, 0, host.Screen.Width, host.Screen.Height);
        Visit(canvas.Object);
    }

    void Visit(SceneObject what)
    {
        if (!what.Active || what.IsDestroyed)
            return;
        CanvasGroup? group = null;
        Clip? clip = null;
        var components = what.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is CanvasGroup { IsDestroyed: false, Enabled: true } g)
                group = g;
            else if (components[i] is Clip { IsDestroyed: false, Enabled: true } c)
                clip = c;
        }
        float fade = group == null ? 1 : Math.Clamp(group.Alpha, 0, 1);
        if (fade < 0.002f)
            return;
        if (fade == 1)
        {
            DrawWithChildren(what, clip);
            return;
        }
        // What lies on top of each other fades as one picture: a panel never shines through its texts.
        var (count, area) = (0, SKRect.Empty);
        Measure(what, ref count, ref area);
        float alpha = Alpha;
        if (count > 1)
        {
            area.Intersect(visible);
            if (area.IsEmpty)
                return;
            paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * fade * 255));
            Target.SaveLayer(area, paint);
            Alpha = 1;
            DrawWithChildren(what, clip);
            Target.Restore();
        }
        else
        {
            Alpha *= fade;
            DrawWithChildren(what, clip);
        }
        Alpha = alpha;
    }

    /// <summary>Counts the graphics of an object and all below it, and finds where they draw.</summary>
    void Measure(SceneObject what, ref int count, ref SKRect area)
    {
        if (!what.Active || what.IsDestroyed)
            return;
        foreach (var component in what.Components)
        {
            if (component is not Graphic { IsDestroyed: false, Enabled: true } graphic)
                continue;
            count++;
            var own = visible;
            if (!graphic.IsUnbounded && what.Rect is { } rect)
            {
                own = Bounds(PlaceOf(what), InkOf(graphic, rect, rect.Size));
                own.Inflate(2, 2);
            }
            area = area.IsEmpty ? own : SKRect.Union(area, own);
        }
        foreach (var child in what.Children)
            Measure(child, ref count, ref area);
    }

    void DrawWithChildren(SceneObject what, Clip? clip)
    {
        var components = what.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Graphic { IsDestroyed: false, Enabled: true } graphic)
                graphic.Draw(this);
        if (what.Children.Count == 0)
            return;
        var before = visible;
        int saved = clip == null ? 0 : Target.Save();
        if (clip != null)
            Cut(clip);
        if (!visible.IsEmpty)
        {
            var children = what.Children;
            for (int i = 0; i < children.Count; i++)
                Visit(children[i]);
        }
        if (clip != null)
            Target.RestoreToCount(saved);
        visible = before;
    }

    void Cut(Clip clip)
    {
        if (clip.Object.Rect is not { } rect)
            return;
        var box = Bounds(PlaceOf(rect.Object), rect.Local);
        var cut = new SKRect(MathF.Round(box.Left), MathF.Round(box.Top), MathF.Round(box.Right), MathF.Round(box.Bottom));
        float radius = clip.Radius * DensityOf(PlaceOf(rect.Object));
        if (radius < 0.5f)
            Target.ClipRect(cut);
        else
        {
            using var round = new SKRoundRect(cut, radius);
            Target.ClipRoundRect(round, antialias: true);
        }
        visible = SKRect.Intersect(visible, cut);
    }

    // ---- places ----

    /// <summary>From an object's own units, y upwards, to pixels, y downwards.</summary>
    public Matrix3x2 PlaceOf(SceneObject what)
    {
        var m = root.ToPixels(what);
        return new(m.M11, -m.M12, m.M21, -m.M22, m.M31, host.Screen.Height - m.M32);
    }

    static float DensityOf(Matrix3x2 place) => MathF.Sqrt(MathF.Abs(place.GetDeterminant()));

    // Usual windows have a density such as 15/16, which must not lie between two marks: what turns would be painted anew all the time.
    static float Grid(float density) => MathF.Round(density * 1024) / 1024;

    static SKRect Bounds(Matrix3x2 place, Box box)
    {
        var center = Vector2.Transform(box.Center, place);
        float x = (MathF.Abs(place.M11) * box.Width + MathF.Abs(place.M21) * box.Height) / 2;
        float y = (MathF.Abs(place.M12) * box.Width + MathF.Abs(place.M22) * box.Height) / 2;
        return new(center.X - x, center.Y - y, center.X + x, center.Y + y);
    }

    /// <summary>Where a graphic of that size paints, in its object's own units.</summary>
    internal static Box InkOf(Graphic graphic, RectTransform rect, Vector2 size)
    {
        var (local, ink) = (rect.Local, graphic.Ink(size));
        return new(local.X + ink.Left, local.Top - ink.Bottom, ink.Width, ink.Height);
    }

    /// <summary>Whether a box in the object's own units can be seen at all.</summary>
    bool Sees(Matrix3x2 place, Box box)
    {
        var at = Bounds(place, box);
        return at.Right > visible.Left && at.Left < visible.Right && at.Bottom > visible.Top && at.Top < visible.Bottom;
    }

    // ---- drawing ----

    /// <summary>Places the picture that the graphic painted of itself; at another size than its rectangle's if one is given.</summary>
    public void DrawPainted(Graphic graphic, Vector2? sized = null)
    {
        if (graphic.Object.Rect is not { } rect)
            return;
        var size = sized ?? rect.Size;
        float alpha = Alpha * graphic.Shown.A;
        if (alpha < 0.002f)
            return;
        var place = PlaceOf(graphic.Object);
        var ink = InkOf(graphic, rect, size);
        if (!Sees(place, ink))
            return;
        // Rounded, so that the same size in pixels is recognised wherever floating point puts it.
        float density = Grid(DensityOf(place));
        if (density <= 0)
            return;
        if (Paintings.IsTooLarge(ink, density))
        {
            PaintHere(graphic, place, size, alpha);
            return;
        }
        var latest = graphic.Painted.Latest;
        float paintedAt = latest.Choose(density, Grid(restDensity));
        var corner = Vector2.Transform(new Vector2(rect.Local.X, rect.Local.Top), place);
        graphic.Painted.Latest = new(density, paintedAt, corner);
        if (paintedAt != density)
            IsUnsettled = true;
        if (graphic.Painted.Get(graphic, size, paintedAt, shared) is not { } painting)
            return;
        paintedAt = painting.Density;
        bool isStraight =
            paintedAt == density
            && MathF.Abs(place.M12) < 1e-4f * density
            && MathF.Abs(place.M21) < 1e-4f * density
            && MathF.Abs(MathF.Abs(place.M11) - density) < 2e-3f * density
            && MathF.Abs(MathF.Abs(place.M22) - density) < 2e-3f * density;
        // What creeps is drawn between pixels, or it would tremble; what rests or flies lies on whole ones, which is crisp and cheap.
        bool creeps = isStraight && latest.CreepsTo(corner);
        if (creeps && root.InWorld)
            IsUnsettled = true;
        else if (creeps)
            host.LookChanged(graphic);
        else if (isStraight)
            corner = new(MathF.Round(corner.X), MathF.Round(corner.Y));
        if (isStraight && !creeps && place.M11 > 0 && place.M22 < 0)
        {
            Lay(painting, Matrix3x2.CreateTranslation(corner), alpha, isOnPixels: true);
            return;
        }
        float k = 1 / paintedAt;
        Lay(painting, new(place.M11 * k, place.M12 * k, -place.M21 * k, -place.M22 * k, corner.X, corner.Y), alpha);
    }

    void Lay(Painting painting, in Matrix3x2 place, float alpha, bool isOnPixels = false)
    {
        if (card != null)
        {
            var whole = Matrix3x2.CreateTranslation(painting.X, painting.Y) * place;
            card.Draw(target, painting.OnCard, painting.Image, whole, Color.White.WithAlpha(alpha));
            return;
        }
        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(Math.Min(alpha, 1) * 255));
        if (isOnPixels)
        {
            target.DrawImage(painting.Image, place.M31 + painting.X, place.M32 + painting.Y, Exact, paint);
            return;
        }
        target.Save();
        target.Concat(new SKMatrix(place.M11, place.M21, place.M31, place.M12, place.M22, place.M32, 0, 0, 1));
        target.DrawImage(painting.Image, painting.X, painting.Y, Smooth, paint);
        target.Restore();
    }

    /// <summary>Lays a picture down as it is; place leads from its pixels to those of the window, y downwards in both.</summary>
    public void Lay(Raster raster, in Matrix3x2 place, Color tint)
    {
        if (card != null)
        {
            card.Draw(target, raster.OnCard, raster.Image, place, tint);
            return;
        }
        paint.Color = SKColors.White.WithAlpha(tint.ToSkia().Alpha);
        paint.ColorFilter = tint is { R: 1, G: 1, B: 1 } ? null : Tints.Of(tint);
        target.Save();
        target.Concat(new SKMatrix(place.M11, place.M21, place.M31, place.M12, place.M22, place.M32, 0, 0, 1));
        target.DrawImage(raster.Image, 0, 0, Fine, paint);
        target.Restore();
        paint.ColorFilter = null;
    }

    void PaintHere(Graphic graphic, Matrix3x2 place, Vector2 size, float alpha)
    {
        var local = graphic.Object.Rect!.Local;
        var corner = Vector2.Transform(new Vector2(local.X, local.Top), place);
        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(Math.Min(alpha, 1) * 255));
        int saved = alpha < 1 ? Target.SaveLayer(visible, paint) : Target.Save();
        Target.Concat(new SKMatrix(place.M11, -place.M21, corner.X, place.M12, -place.M22, corner.Y, 0, 0, 1));
        graphic.Paint(Target, size);
        Target.RestoreToCount(saved);
    }

    /// <summary>Fills a box of an object's own units with a colour.</summary>
    public void DrawBox(SceneObject what, Box box, Color color)
    {
        var place = PlaceOf(what);
        color = color.WithAlpha(color.A * Alpha);
        if (color.A < 0.002f || !Sees(place, box))
            return;
        paint.Color = color.ToSkia();
        bool isUpright = MathF.Abs(place.M12) < 1e-4f && MathF.Abs(place.M21) < 1e-4f;
        if (isUpright)
        {
            var at = Bounds(place, box);
            if (
                color.A is > 0.3f and < 0.95f
                && at.Left < 1
                && at.Top < 1
                && at.Right > host.Screen.Width - 1
                && at.Bottom > host.Screen.Height - 1
            )
                Cover();
            Target.DrawRect(new SKRect(MathF.Round(at.Left), MathF.Round(at.Top), MathF.Round(at.Right), MathF.Round(at.Bottom)), paint);
            return;
        }
        Target.Save();
        Target.Concat(new SKMatrix(place.M11, place.M21, place.M31, place.M12, place.M22, place.M32, 0, 0, 1));
        paint.IsAntialias = true;
        Target.DrawRect(new SKRect(box.X, box.Y, box.Right, box.Top), paint);
        paint.IsAntialias = false;
        Target.Restore();
    }

    /// <summary>Tells particles whether a veil comes to lie over them.</summary>
    internal void Follow(UIParticleSystem particles)
    {
        particles.IsCovered = false;
        moving.Add(particles);
    }

    void Cover()
    {
        HasVeil = true;
        foreach (var particles in moving)
            particles.IsCovered = true;
    }

    static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly SKSamplingOptions Fine = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    public void Dispose() => paint.Dispose();
}
