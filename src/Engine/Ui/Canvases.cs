using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>All canvases of a host that are switched on, and how they are drawn.</summary>
public sealed class Canvases(Host host) : IDisposable
{
    /// <summary>Drawing a part by itself costs as much as so many pixels more.</summary>
    const int PIXELS_PER_PART = 30_000;

    readonly List<Canvas> all = [];
    readonly List<Canvas> roots = [];
    readonly UiPainter painter = new(host);

    // The floor is drawn far more often than the window's canvases: each counts its own frames.
    readonly Paintings ofWorld = new();
    readonly Paintings ofScreen = new();
    SKPicture? screenPicture;
    int drawnVersion = -1;
    Card? drawnBy;
    readonly List<CardPlace> onCard = [];
    int seenPlaces;
    readonly List<SKRectI> moved = [];

    /// <summary>Height of the window in canvas units, unless a canvas has its own.</summary>
    public float StandardHeight
    {
        get
        {
            float aspect = (float)host.Screen.Width / host.Screen.Height;
            // Upright windows show more above and below, never less beside.
            return aspect > 1.5f ? 768 : MathF.Max(900, 1080 / aspect);
        }
    }

    /// <summary>A menu with a veil lies over the floor.</summary>
    internal bool HasVeil { get; private set; }

    /// <summary>Window pixels for one canvas unit.</summary>
    public float PixelsPerUnit => host.Screen.Height / StandardHeight;

    internal void Add(Canvas canvas)
    {
        all.Add(canvas);
        host.LookChanged();
    }

    internal void Remove(Canvas canvas)
    {
        all.Remove(canvas);
        host.LookChanged();
    }

    /// <summary>Tells the canvases the window's size, if it changed.</summary>
    internal void Fit()
    {
        for (int i = 0; i < all.Count; i++)
            all[i].Fit();
    }

    /// <summary>In drawing order, the far ones of the world first. Canvases below others belong to them.</summary>
    IReadOnlyList<Canvas> InOrder(bool inWorld)
    {
        roots.Clear();
        foreach (var canvas in all)
        {
            if (canvas.InWorld != inWorld || !canvas.Enabled || canvas.Object.Parent?.Above<Canvas>() != null || !canvas.Aim())
                continue;
            int at = roots.Count;
            while (at > 0 && IsBehind(canvas, roots[at - 1]))
                at--;
            roots.Insert(at, canvas);
        }
        return roots;

        static bool IsBehind(Canvas a, Canvas b) => a.Order != b.Order ? a.Order < b.Order : a.Depth > b.Depth;
    }

    /// <summary>Whether any canvas may look different since this was last asked.</summary>
    internal bool HasChanged()
    {
        var places = new HashCode();
        places.Add(host.LookVersion);
        foreach (var canvas in InOrder(inWorld: true))
            places.Add(canvas.ToPixels(canvas.Object));
        int now = places.ToHashCode();
        bool changed = now != seenPlaces;
        seenPlaces = now;
        return changed;
    }

    /// <summary>A graphic looks different, but nothing else does.</summary>
    internal void Moved(Graphic graphic)
    {
        if (graphic.MovesIn is not { } box)
            return;
        var place = PlaceOf(graphic.Object);
        var area = SKRect.Empty;
        foreach (
            var corner in (ReadOnlySpan<Vector2>)[new(box.X, box.Y), new(box.Right, box.Y), new(box.X, box.Top), new(box.Right, box.Top)]
        )
        {
            var at = Vector2.Transform(corner, place);
            var point = new SKRect(at.X, host.Screen.Height - at.Y, at.X, host.Screen.Height - at.Y);
            area = area == SKRect.Empty ? point : SKRect.Union(area, point);
        }
        var pixels = SKRectI.Ceiling(area, outwards: true);
        // Edges between pixels are soft.
        pixels.Inflate(1, 1);
        // What moves far from each other is drawn by itself, and not all that rests between.
        for (int i = moved.Count - 1; i >= 0; i--)
        {
            var both = SKRectI.Union(moved[i], pixels);
            if (Area(both) > Area(moved[i]) + Area(pixels) + PIXELS_PER_PART)
                continue;
            pixels = both;
            moved.RemoveAt(i);
            i = moved.Count;
        }
        moved.Add(pixels);

        static long Area(SKRectI part) => (long)part.Width * part.Height;
    }

    /// <summary>The same for all graphics of an object and below it.</summary>
    internal void Moved(SceneObject what)
    {
        if (!what.Active || what.IsDestroyed)
            return;
        foreach (var component in what.Components)
            if (component is Graphic { IsDestroyed: false, Enabled: true } graphic)
                Moved(graphic);
        foreach (var child in what.Children)
            Moved(child);
    }

    /// <summary>The parts of the window in which graphics moved since this was last asked.</summary>
    internal SKRectI?[] TakeMoved()
    {
        if (moved.Count == 0)
            return [];
        var window = new SKRectI(0, 0, host.Screen.Width, host.Screen.Height);
        SKRectI?[] parts =
        [
            .. moved.Select(part => SKRectI.Intersect(part, window)).Where(static part => part is { Width: > 0, Height: > 0 }),
        ];
        moved.Clear();
        // The record shows them as they were.
        if (parts.Length > 0)
            drawnVersion = -1;
        return parts;
    }

    /// <summary>Draws the canvases that lie in the world, over the floor.</summary>
    public void DrawWorld(SKCanvas target)
    {
        painter.Begin(target, ofWorld);
        foreach (var canvas in InOrder(inWorld: true))
            painter.Draw(canvas);
        painter.End();
        if (painter.IsUnsettled)
            host.LookChanged();
    }

    /// <summary>Draws the window's canvases. What did not change is played from a record.</summary>
    public void DrawScreen(SKCanvas target)
    {
        if (host.Screen.Part != null)
        {
            painter.Begin(target, ofScreen);
            foreach (var canvas in InOrder(inWorld: false))
                painter.Draw(canvas);
            painter.End();
            if (painter.IsUnsettled)
                host.LookChanged();
            return;
        }
        var card = host.Screen.Card;
        if (drawnVersion != host.LookVersion || drawnBy != card || screenPicture == null)
        {
            (drawnVersion, drawnBy) = (host.LookVersion, card);
            onCard.Clear();
            card?.Quads.Recorded = onCard;
            using var recorder = new SKPictureRecorder();
            painter.Begin(recorder.BeginRecording(new SKRect(0, 0, host.Screen.Width, host.Screen.Height), useRTree: true), ofScreen);
            foreach (var canvas in InOrder(inWorld: false))
                painter.Draw(canvas);
            painter.End();
            HasVeil = painter.HasVeil;
            card?.Quads.Recorded = null;
            screenPicture?.Dispose();
            screenPicture = recorder.EndRecording();
            if (painter.IsUnsettled)
                host.LookChanged();
        }
        foreach (var place in onCard)
            card?.Sheets.Use(place);
        target.DrawPicture(screenPicture);
    }

    /// <summary>
    /// The topmost graphic that catches the pointer at a window pixel, y upwards, or nothing: what is drawn last is met first, only
    /// where it is not clipped, and not below groups that let the pointer through.
    /// </summary>
    public Graphic? At(Vector2 pixel) => At(pixel, inWorld: false) ?? At(pixel, inWorld: true);

    Graphic? At(Vector2 pixel, bool inWorld)
    {
        var order = InOrder(inWorld);
        for (int i = order.Count - 1; i >= 0; i--)
            if (At(order[i], order[i].Object, pixel) is { } hit)
                return hit;
        return null;
    }

    static Graphic? At(Canvas canvas, SceneObject what, Vector2 pixel)
    {
        if (!what.Active || what.IsDestroyed || what.Get<CanvasGroup>() is { Enabled: true, BlocksPointer: false })
            return null;
        if (what.Get<Clip>() is not { Enabled: true } || Covers(canvas, what, pixel))
            for (int i = what.Children.Count - 1; i >= 0; i--)
                if (At(canvas, what.Children[i], pixel) is { } hit)
                    return hit;
        foreach (var component in what.Components)
            if (component is Graphic { IsPointerTarget: true, Enabled: true, IsDestroyed: false } graphic && Covers(canvas, what, pixel))
                return graphic;
        return null;
    }

    static bool Covers(Canvas canvas, SceneObject what, Vector2 pixel) =>
        what.Rect is { } rect
        && Matrix3x2.Invert(canvas.ToPixels(what), out var back)
        && rect.Local.Contains(Vector2.Transform(pixel, back));

    /// <summary>A window pixel, y upwards, in the units of an interface object.</summary>
    public Vector2 ToLocal(SceneObject what, Vector2 pixel) =>
        Matrix3x2.Invert(PlaceOf(what), out var back) ? Vector2.Transform(pixel, back) : pixel;

    /// <summary>The window pixel, y upwards, of a point in the units of an interface object.</summary>
    public Vector2 ToPixel(SceneObject what, Vector2 local) => Vector2.Transform(local, PlaceOf(what));

    static Matrix3x2 PlaceOf(SceneObject what)
    {
        Canvas? root = null;
        for (var canvas = what.Above<Canvas>(); canvas != null; canvas = canvas.Object.Parent?.Above<Canvas>())
            root = canvas;
        return root != null && root.Aim() ? root.ToPixels(what) : Matrix3x2.Identity;
    }

    public void Dispose()
    {
        screenPicture?.Dispose();
        ofWorld.Dispose();
        ofScreen.Dispose();
        painter.Dispose();
    }
}
