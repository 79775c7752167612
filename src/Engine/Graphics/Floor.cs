using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws what stands on the floor, from far to near. Groups are ordered by their <see cref="DepthGroup.Order"/>, then by the depth of
/// their point on the ground; a renderer without a group is one by itself.
/// </summary>
public sealed class Floor(Host host) : IDisposable
{
    sealed class Group(SceneObject where, DepthGroup? together, int number)
    {
        public readonly List<FloorRenderer> Renderers = [];
        public readonly int Number = number;
        public int Order => together?.Order ?? Renderers[0].Order;
        public Vector3 Ground => where.Position + (together?.Anchor ?? default);
        public Vector2 Size => together?.Size ?? default;
        public float Opacity => together?.Opacity ?? 1;
    }

    const int MOST_PIXELS = 5_000_000;

    readonly List<Group> groups = [];
    readonly DepthOrder<Group> order = new();
    readonly Tiles tiles = new();
    int knownTree = -1;
    Camera? camera;
    SKImage? picture;

    readonly CardFloor onCard = new();
    View? seen;

    /// <summary>What decides how the floor looks while everybody on it stands still, as they do in the picture behind a menu.</summary>
    sealed record View(Screen On, Card? Card, Matrix4x4 From, int Width, int Arrived);

    FloorPainter TilePainter => field ??= new(tiles, host.Rasters);
    FloorPainter CardPainter => field ??= new(onCard, host.Rasters);

    /// <summary>The camera through which the window sees the floor.</summary>
    public Camera? Camera => camera is { IsActiveAndEnabled: true } ? camera : camera = host.Find<Camera>();

    /// <summary>Draws the floor as the window shows it; false if it looks as before.</summary>
    internal bool Update()
    {
        var now = new View(
            host.Screen,
            host.Screen.Card,
            Camera?.ViewOf(host.Screen.Width, host.Screen.Height) ?? default,
            host.Screen.Width,
            host.Rasters.Arrived
        );
        if (host.Screen.IsLive && host.Canvases.HasVeil && now == seen && host.Rasters.Pending == 0)
        {
            IFloorTarget shown = now.Card == null ? tiles : onCard;
            shown.Keep(host.Rasters);
            host.Rasters.KeepSketches();
            return false;
        }
        seen = now;
        if (host.Screen.Card != null)
            return Update(onCard, CardPainter, Camera, host.Screen.Width, host.Screen.Height);
        int coarse = Coarse;
        bool changed = Update(tiles, TilePainter, Camera, host.Screen.Width / coarse, host.Screen.Height / coarse);
        if (!changed && picture != null)
            return false;
        picture?.Dispose();
        picture = tiles.Share();
        return true;
    }

    /// <summary>Draws the floor as the cores would if there were no card; returns the milliseconds that it took.</summary>
    internal double TryCores()
    {
        long begun = Stopwatch.GetTimestamp();
        int coarse = Coarse;
        Paint(tiles, TilePainter, Camera, host.Screen.Width / coarse, host.Screen.Height / coarse);
        return Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
    }

    /// <summary>Gives the memory back that the cores took for it.</summary>
    internal void EndTrial() => tiles.Dispose();

    // On the largest screens pixels are so small that half as many each way are enough, and four times as fast.
    int Coarse => host.Screen.IsLive && (long)host.Screen.Width * host.Screen.Height > MOST_PIXELS ? 2 : 1;

    /// <summary>Brings what the last update found to the window.</summary>
    internal void Draw(SKCanvas canvas)
    {
        if (host.Screen.Card is { } card)
        {
            onCard.Draw(canvas, card);
            return;
        }
        var how = new SKSamplingOptions(picture!.Width == host.Screen.Width ? SKFilterMode.Nearest : SKFilterMode.Linear);
        canvas.DrawImage(picture, new SKRect(0, 0, host.Screen.Width, host.Screen.Height), how);
    }

    /// <summary>What a camera sees, drawn once in a size of its own, without the interface.</summary>
    internal Pixels See(Camera eye, int width, int height)
    {
        using var once = new Tiles();
        Update(once, new(once, host.Rasters) { IsOnce = true }, eye, width, height, isOnce: true);
        using var seen = once.Share();
        return Pixels.Of(seen);
    }

    /// <summary>What the window shows of the floor now, without the interface, so many times as large; nothing without a camera.</summary>
    public Picture? TakePicture(float scale = 1) =>
        Camera is not { Size: > 0 } eye
            ? null
            : eye.TakePicture(Math.Max(1, (int)(host.Screen.Width * scale)), Math.Max(1, (int)(host.Screen.Height * scale)))
                .ToPicture("Floor");

    bool Update(IFloorTarget to, FloorPainter painter, Camera? eye, int width, int height, bool isOnce = false)
    {
        bool changed = Paint(to, painter, eye, width, height);
        if ((host.Screen.IsLive && !isOnce) || host.Rasters.Pending == 0)
            return changed;
        // Without a window there is no later frame for pictures that arrive: they shall be complete.
        host.Rasters.Settle();
        return Paint(to, painter, eye, width, height) || changed;
    }

    bool Paint(IFloorTarget to, FloorPainter painter, Camera? eye, int width, int height)
    {
        to.Begin(width, height);
        if (eye is not { Size: > 0 })
            return to.End(Color.White);
        painter.Look(eye, width, height);
        if (knownTree != host.TreeVersion)
            Gather();
        order.Clear();
        foreach (var group in groups)
        {
            // Cells of a large thing that show nothing themselves would draw others before it.
            if (!group.Renderers.Exists(static r => r.IsShown))
                continue;
            var (ground, size) = (group.Ground, group.Size);
            var middle = new Vector3(ground.X + size.X / 2, 0, ground.Z + size.Y / 2);
            order.Add(group, group.Order, group.Number, painter.DepthOf(middle), new(ground.X, ground.Z), size);
        }
        foreach (var group in order.Sort())
        {
            if (group.Opacity < 1)
                to.Fade(group.Opacity);
            foreach (var renderer in group.Renderers)
                Draw(renderer, painter);
            if (group.Opacity < 1)
                to.Fade(1);
        }
        return to.End(eye.Background);
    }

    void Draw(FloorRenderer renderer, FloorPainter painter)
    {
        if (!renderer.Enabled || renderer.IsDestroyed)
            return;
        try
        {
            renderer.Draw(painter);
        }
        catch (Exception e)
        {
            host.Log.Error($"{renderer} could not be drawn", e);
        }
    }

    // ---- who is there ----

    void Gather()
    {
        knownTree = host.TreeVersion;
        groups.Clear();
        Gather(host.PersistentRoot, null);
        Gather(host.SceneRoot, null);
        foreach (var group in groups)
        {
            var all = group.Renderers;
            for (int i = 1; i < all.Count; i++)
            for (int k = i; k > 0 && all[k].Order < all[k - 1].Order; k--)
                (all[k], all[k - 1]) = (all[k - 1], all[k]);
        }
        groups.RemoveAll(static g => g.Renderers.Count == 0);
    }

    void Gather(SceneObject what, Group? group)
    {
        // The interface has its own painter.
        if (!what.Active || what.IsDestroyed || what.Rect != null)
            return;
        var components = what.Components;
        if (group == null)
            for (int i = 0; i < components.Count; i++)
                if (components[i] is DepthGroup { IsDestroyed: false, Enabled: true } together)
                    groups.Add(group = new(what, together, groups.Count));
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not FloorRenderer { IsDestroyed: false } renderer)
                continue;
            var own = group;
            if (own == null)
                groups.Add(own = new(what, null, groups.Count));
            own.Renderers.Add(renderer);
        }
        var children = what.Children;
        for (int i = 0; i < children.Count; i++)
            Gather(children[i], group);
    }

    public void Dispose()
    {
        picture?.Dispose();
        tiles.Dispose();
    }
}
