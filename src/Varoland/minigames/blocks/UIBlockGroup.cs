namespace Varoland;

/// <summary>Shows a shape at rest, in the middle of its rectangle: what comes next.</summary>
public sealed class UIBlockGroup : Component
{
    /// <summary>A bale with its number, hung at the lower left corner of its parent.</summary>
    public static UIFallingBlock CreateBlock(SceneObject parent, FallingBlock block, float size, int number)
    {
        var view = new UIFallingBlock();
        var bale = Building.Rect(
            "Bale",
            size,
            size,
            new Image { Picture = SpriteLoader.GetInstance().TryGetSprite(block.Shape.GetPicture(number)), IsPointerTarget = false },
            view
        );
        (bale.Rect!.AnchorMin, bale.Rect.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        parent.Add(bale);
        view.Init(block, size);
        return view;
    }

    public void Show(BlockShape shape, float size)
    {
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        var cells = shape.GetCells();
        // The shape's own middle, wherever it turns.
        Vector2 middle = new(
            cells.Min(static c => c.X) + cells.Max(static c => c.X) + 1,
            cells.Min(static c => c.Y) + cells.Max(static c => c.Y) + 1
        );
        var pile = Building.Rect("Pile", 0, 0).At(-middle.X / 2 * size, -middle.Y / 2 * size);
        Object.Add(pile);
        foreach (var (i, cell) in cells.Index())
            CreateBlock(pile, new(shape) { GridPosition = cell }, size, i);
        Object.ScaleTo(new(0.6f, 0.6f, 1), Vector3.One, 0.26f);
    }
}
