/*
 * Shows a square world map made of tiles, with markers on it, and lays it out again only when
 * something has changed. Places run from 0 to 1 across the world, with Y downward, while the
 * canvas has Y upward, so vertical signs flip between the two. Dragging, scrolling and the public
 * methods only change the center, the zoom or the markers and raise isDirty; EachFrame then lays
 * the tiles and places the markers in one pass. Created must have run before Settle or Towns is
 * used, as both need the tile source that it makes.
 */
using static Engine.Building;

namespace Varoland;

/// <summary>Something that stands on a map.</summary>
public sealed class MapMarker
{
    /// <summary>
    /// The map doesn't notice a new value: call Redraw after setting it, or the marker stays where
    /// it was until the next pass.
    /// </summary>
    public required MapPoint Place { get; set; }
    public Picture? Picture { get; init; }

    /// <summary>The part of the picture, from the lower left, that lies on the place.</summary>
    public Vector2 Alignment { get; init; } = new(0.5f, 0);

    public string Tag { get; init; } = "";

    /// <summary>Where it is to be seen.</summary>
    public (int From, int To) Zooms { get; init; } = (MapView.SMALLEST_ZOOM, MapView.LARGEST_ZOOM);

    public float Scale { get; init; } = 1;

    /// <summary>Stands in place of a picture.</summary>
    public string Label { get; init; } = "";

    public Action? OnClick { get; init; }
    /// <summary>
    /// Null until the marker is first in view. After that it is kept, and only switched on and off.
    /// </summary>
    internal SceneObject? Shown { get; set; }
}

/// <summary>A map that can be drawn along and looked at from nearer and farther away.</summary>
public sealed partial class MapView : Component, IBeginDrag, IDrag, IScroll
{
    public const int SMALLEST_ZOOM = 1;
    public const int LARGEST_ZOOM = 20;

    /// <summary>A trackpad tells of one swipe many times.</summary>
    const double SECONDS_BETWEEN_ZOOMS = 0.16;

    readonly List<MapMarker> markers = [];
    readonly Dictionary<(int Zoom, int Column, int Row), SceneObject> tiles = [];
    MapTiles source = null!;
    SceneObject ground = null!;
    SceneObject things = null!;
    MapPoint center = new(0.5, 0.5);
    Vector2 drawnSize;
    double zoomedAt;
    bool isDirty = true;

    public Event<Action> OnChangeZoom { get; } = new();

    /// <summary>The height of markers, in canvas units.</summary>
    public float MarkerHeight { get; init; } = 58;

    public int Zoom { get; private set; } = 4;

    public MapPoint Center
    {
        get => center;
        set
        {
            center = new(Math.Clamp(value.X, 0, 1), Math.Clamp(value.Y, 0, 1));
            isDirty = true;
        }
    }

    public IReadOnlyList<MapMarker> Markers => markers;

    /// <summary>
    /// The side of the world in canvas units, doubled by each level: 16 tiles at zoom 4. At zoom 20
    /// it is over a million tiles, too much for the digits of a float.
    /// </summary>
    double WorldSize => Math.Pow(2, Zoom) * Art.Land.TILE;

    protected override void Created()
    {
        source = new(Host);
        Object.Add(ground = Filling("Ground"), things = Filling("Markers"));
        things.MoveToFront();
    }

    /// <summary>The towns of the stores, and where their names stand.</summary>
    public IReadOnlyList<(string Name, double X, double Y, int Stores)> Towns => source.Towns;

    /// <summary>Draws what isn't known of the land around the stores.</summary>
    public void Settle(List<LocationManager.LocationData> stores)
    {
        source.Settle(stores);
        ClearTiles();
    }

    public void SetCenter(double longitude, double latitude, int zoom)
    {
        Center = MapPoint.At(longitude, latitude);
        SetZoom(zoom);
    }

    public void SetZoom(int zoom)
    {
        zoom = Math.Clamp(zoom, SMALLEST_ZOOM, LARGEST_ZOOM);
        // At either limit a further step ends here, so listeners hear only of real changes.
        if (zoom == Zoom)
            return;
        Zoom = zoom;
        isDirty = true;
        OnChangeZoom.Tell();
    }

    /// <summary>What lies under a point of the view stays there.</summary>
    void ZoomAt(int zoom, Vector2 point)
    {
        // The place must be worked out before SetZoom, which changes WorldSize. With a center of
        // 0.5, a point 100 to the right and a world growing from 1000 to 2000, the place is 0.6
        // and the new center 0.55.
        var under = new MapPoint(center.X + point.X / WorldSize, center.Y - point.Y / WorldSize);
        SetZoom(zoom);
        Center = new(under.X - point.X / WorldSize, under.Y + point.Y / WorldSize);
    }

    public void Redraw() => isDirty = true;

    // ---- markers ----

    public void Add(MapMarker marker)
    {
        markers.Add(marker);
        isDirty = true;
    }

    /// <summary>Those with a tag, or all.</summary>
    public void RemoveMarkers(string? tag = null)
    {
        // The shown objects are reached only through their markers, so they are destroyed before
        // the list lets go of them. An empty tag matches just the markers without one.
        foreach (var marker in markers.FindAll(m => tag == null || m.Tag == tag))
            marker.Shown?.Destroy();
        markers.RemoveAll(m => tag == null || m.Tag == tag);
        isDirty = true;
    }

    void Place(MapMarker marker, Vector2 size)
    {
        var at = new Vector2((float)((marker.Place.X - center.X) * WorldSize), (float)((center.Y - marker.Place.Y) * WorldSize));
        // The margins keep a marker whose place is just outside the view: at a height of 58, a
        // view 400 wide shows places up to 258 from its middle.
        bool isSeen =
            marker.Zooms.From <= Zoom
            && Zoom <= marker.Zooms.To
            && MathF.Abs(at.X) < size.X / 2 + MarkerHeight
            && MathF.Abs(at.Y) < size.Y / 2 + MarkerHeight * 2;
        if (!isSeen)
        {
            marker.Shown?.Active = false;
            return;
        }
        marker.Shown ??= Make(marker);
        marker.Shown.Active = true;
        marker.Shown.Rect!.AnchoredPosition = at;
    }

    SceneObject Make(MapMarker marker)
    {
        float height = MarkerHeight * marker.Scale;
        // The width follows the shape of the picture: one of 40 by 80 at a height of 58 becomes 29
        // wide.
        var made = marker.Picture is { } picture
            ? Rect("Marker", height * picture.Size.X / picture.Size.Y, height, new Image { Picture = picture })
            : Rect("Name", MarkerHeight * 3, height, Kit.Title(marker.Label, height, Kit.Ink));
        made.Rect!.Pivot = marker.Alignment;
        if (marker.OnClick is { } click)
        {
            var button = made.Add<Button>();
            button.Clicked += click;
        }
        else
            made.Get<Graphic>()!.IsPointerTarget = false;
        things.Add(made);
        return made;
    }

    // ---- the land ----

    protected override void EachFrame()
    {
        var size = Object.Rect!.Size;
        // The flag is lowered before the work begins, so a change made during the pass leads to
        // another one.
        if (!isDirty && size == drawnSize)
            return;
        (isDirty, drawnSize) = (false, size);
        LayTiles(size);
        foreach (var marker in markers)
            Place(marker, size);
    }

    void LayTiles(Vector2 size)
    {
        int count = 1 << Zoom;
        var (left, top) = (center.X * WorldSize - size.X / 2, center.Y * WorldSize - size.Y / 2);
        // Beyond the left or upper edge these are negative. Floor gives -1 there, where a cast
        // alone would give 0.
        var (firstColumn, lastColumn) = ((int)Math.Floor(left / Art.Land.TILE), (int)Math.Floor((left + size.X) / Art.Land.TILE));
        var (firstRow, lastRow) = ((int)Math.Floor(top / Art.Land.TILE), (int)Math.Floor((top + size.Y) / Art.Land.TILE));
        foreach (var (place, tile) in tiles.ToArray())
            if (
                place.Zoom != Zoom
                || place.Column < firstColumn
                || place.Column > lastColumn
                || place.Row < firstRow
                || place.Row > lastRow
            )
            {
                tile.Destroy();
                tiles.Remove(place);
            }
        for (int row = Math.Max(0, firstRow); row <= Math.Min(lastRow, count - 1); row++)
        for (int column = Math.Max(0, firstColumn); column <= Math.Min(lastColumn, count - 1); column++)
        {
            // A tile still in view is kept and only moved, so its picture isn't asked for again.
            if (!tiles.TryGetValue((Zoom, column, row), out var tile))
                tiles[(Zoom, column, row)] = tile = Lay(column, row);
            // The subtraction is done in double, and only the small rest becomes a float, or tiles
            // would jump at high zooms.
            tile.Rect!.AnchoredPosition = new((float)(column * (double)Art.Land.TILE - left), (float)(top - row * (double)Art.Land.TILE));
        }
    }

    SceneObject Lay(int column, int row)
    {
        var image = new Image { IsPointerTarget = false };
        var tile = Rect("Tile", Art.Land.TILE + 1, Art.Land.TILE + 1, image).Pin(0, 1);
        ground.Add(tile);
        // The picture may come after the tile has left the view and been destroyed.
        source.Get(Zoom, column, row, picture =>
        {
            if (!tile.IsDestroyed)
                image.Picture = picture;
        });
        return tile;
    }

    void ClearTiles()
    {
        foreach (var tile in tiles.Values)
            tile.Destroy();
        tiles.Clear();
        isDirty = true;
    }

    // ---- the hand ----

    public void OnBeginDrag(PointerEvent e) { }

    /// <summary>
    /// The center moves against the hand, so the land follows it. The setter stops it at the edges
    /// of the world.
    /// </summary>
    public void OnDrag(PointerEvent e) => Center = new(center.X - e.DeltaUnits.X / WorldSize, center.Y + e.DeltaUnits.Y / WorldSize);

    public void OnScroll(PointerEvent e)
    {
        if (e.Scroll.Y == 0 || Time.RealNow - zoomedAt < SECONDS_BETWEEN_ZOOMS)
            return;
        zoomedAt = Time.RealNow;
        var local = Object.Rect!.Local;
        // One level at a time, however strong the swipe. ZoomAt counts from the middle of the
        // view, hence the subtraction.
        ZoomAt(Zoom + Math.Sign(e.Scroll.Y), e.PositionIn(Object) - local.Center);
    }
}
