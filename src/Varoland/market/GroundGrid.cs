namespace Varoland;

/// <summary>The ground below everything, which the pointer meets where nothing stands, and the floor's cells, shown while something moves.</summary>
public sealed class GroundGrid : InputEventBehaviour
{
    /// <summary>The ground goes on around the floor.</summary>
    const float AROUND = 60;

    SpriteRenderer? Cells => field ??= Below<SpriteRenderer>(inactive: true);

    public bool IsVisible
    {
        set
        {
            if (Cells != null) Cells.Object.Active = value;
        }
    }

    public void Init(Vector2 size, Color color)
    {
        var box = GetOrAdd<BoxCollider>();
        (box.Center, box.Size) = (new(size.X / 2, -0.05f, size.Y / 2), new(size.X + 2 * AROUND, 0.1f, size.Y + 2 * AROUND));
        if (Cells is { } cells) (cells.Picture, cells.Tint) = (SpriteLoader.GetInstance().TryGetSprite($"Textures/Ground/grid_{size.X}x{size.Y}"), color);
        IsVisible = false;
    }
}
