namespace Varoland;

/// <summary>The ground, which the pointer meets where nothing stands, and the floor's cells, shown while something moves.</summary>
public sealed class GroundGrid : InputEventBehaviour
{
    /// <summary>The ground goes on around the floor.</summary>
    const float AROUND = 60;

    /// <summary>Below all that stands on it, with room for what surrounds it.</summary>
    public const int POINTER_ORDER = -2;

    static readonly Color Taken = Color.Parse("5FC46B").WithAlpha(0.8f);
    static readonly Color Shut = Kit.Coral.WithAlpha(0.8f);

    readonly List<SpriteRenderer> marks = [];
    Element? followed;
    (Vector3 Position, bool IsFlipped) marked;

    SpriteRenderer? Cells => field ??= Below<SpriteRenderer>(inactive: true);

    public void Init(Vector2 size, Color color)
    {
        var box = GetOrAdd<BoxCollider>();
        box.PointerOrder = POINTER_ORDER;
        (box.Center, box.Size) = (new(size.X / 2, -0.05f, size.Y / 2), new(size.X + 2 * AROUND, 0.1f, size.Y + 2 * AROUND));
        if (Cells is { } cells)
            (cells.Picture, cells.Tint) = (SpriteLoader.GetInstance().TryGetSprite($"Textures/Ground/grid_{size.X}x{size.Y}"), color);
        Get<FloorZones>()?.Size = size;
        Follow(null);
    }

    /// <summary>Shows the cells and which of them an element would take; with nothing to follow, none.</summary>
    public void Follow(Element? element)
    {
        followed = element;
        if (Cells is { } cells)
            cells.Object.Active = element != null;
        Mark();
    }

    protected override void EachFrame()
    {
        if (followed.Alive() is { } element && (element.Position, element.IsFlipped) != marked)
            Mark();
    }

    void Mark()
    {
        foreach (var mark in marks)
            mark.Object.Destroy();
        marks.Clear();
        if (followed.Alive() is not { } element || Cells is not { } cells)
            return;
        marked = (element.Position, element.IsFlipped);
        // Mark what this place would shut off like the thing itself.
        var shut = TheFloor.FindNewlyShut(element);
        var taken = shut
            .Things.Append(element.Entity)
            .Distinct()
            .SelectMany(static e => (e.FlipDependendParts ?? [default]).Select(part => e.Position + part));
        foreach (var cell in taken.Union(shut.Floor))
        {
            var mark = new SceneObject("Mark", cells.Object) { Rotation = cells.Object.Rotation, Position = cell.SwitchYZ() };
            marks.Add(mark.Add<SpriteRenderer>());
            (marks[^1].Picture, marks[^1].Tint, marks[^1].Order) = (
                SpriteLoader.GetInstance().TryGetSprite("Textures/Ground/tile"),
                shut.IsNothing ? Taken : Shut,
                cells.Order + 1
            );
        }
    }
}
