namespace Varoland;

/// <summary>Tints the floor around fresh, cold and baked goods, so that a market falls into quarters that one finds again.</summary>
public sealed class FloorZones : FloorRenderer
{
    const float STRENGTH = 0.75f;

    readonly List<(Vector3 Place, Color Color)> cells = [];
    ElementManager? floor;
    Picture? tile;
    bool isOld = true;

    public Vector2 Size { get; set; }

    protected override void Started()
    {
        tile = Host.Pictures?.Find("Textures/Ground/zone");
        floor = TheFloor;
        floor.OnElementCreatedEvent.Listen(this, OnChanged);
        floor.OnElementDeletedEvent.Listen(this, OnChanged);
        floor.OnConstructionModeEvent.Listen(this, OnBuilt);
    }

    void OnChanged(Element element) => isOld |= element is Shelf;

    void OnBuilt(Element element, bool enabled) => OnChanged(element);

    protected override void Draw(FloorPainter painter)
    {
        if (tile == null || floor == null)
            return;
        if (isOld)
            Gather();
        foreach (var (place, color) in cells)
        {
            var at = painter.PixelOf(place);
            painter.Draw(tile, new(painter.Density, 0, 0, -painter.Density, at.X, at.Y), color);
        }
    }

    void Gather()
    {
        isOld = false;
        cells.Clear();
        var zones = Art.Furnishing.Zones([.. floor!.GetElements<Shelf>().Select(static s => (s.Position.X, s.Position.Y, s.Type))]);
        for (int x = 0; x < Size.X; x++)
        for (int y = 0; y < Size.Y; y++)
            if (!ElementManager.IsAtGate(x, y) && zones(x, y) is { } color)
                cells.Add((new(x, 0, y), Color.Parse(color.ToString()[3..]).WithAlpha(STRENGTH)));
    }
}
