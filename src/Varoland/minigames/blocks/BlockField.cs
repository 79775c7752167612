namespace Varoland;

/// <summary>Shows on the screen, with weight and dust, what the board's rules decide.</summary>
public sealed partial class BlockField : Component
{
    const float DOWN_SECONDS = 0.3f;
    const float PRESS_SECONDS = 0.2f;
    const float UP_SECONDS = 0.5f;
    const float SHAKE_SECONDS = 0.3f;
    const float SHAKE = 6;
    const float STREAK_SECONDS = 0.3f;

    /// <summary>Of a bale's height, when the press has done its work.</summary>
    const float FLAT = 0.05f;

    /// <summary>Height of the press's plate, behind which pieces come out.</summary>
    const float PLATE = 34;

    readonly List<UIFallingBlock> blocks = [];
    BlockBoard board = null!;
    SceneObject bales = null!;
    SceneObject ghost = null!;
    SceneObject places = null!;
    SceneObject press = null!;

    /// <summary>Side of a cell.</summary>
    public float BlockSize { get; private set; }

    /// <summary>So many rows of that many columns have room below the resting press.</summary>
    public int GetRows(int columns) => (int)((Object.Rect!.Height - PLATE) / (Object.Rect.Width / columns));

    public void Begin(BlockBoard newBoard)
    {
        board = newBoard;
        BlockSize = Object.Rect!.Width / board.Columns;
        foreach (var block in blocks)
            block.Object.Destroy();
        blocks.Clear();
        ghost.Active = false;
        press.StopTweens();
        MovePress(RestingPlace);
        DrawPlaces();
    }

    /// <summary>The ground has a place for every bale, also behind the resting press.</summary>
    void DrawPlaces()
    {
        foreach (var place in places.Children.ToArray())
            place.Destroy();
        int rows = (int)MathF.Ceiling(Object.Rect!.Height / BlockSize - 0.01f);
        for (int x = 0; x < board.Columns; x++)
        for (int y = 0; y < rows; y++)
        {
            var picture = Kit.IconOf("Textures/Games/Press_cell_" + ((x + y) % 2 == 0 ? "light" : "dark"));
            var place = Building.Rect("Place", BlockSize, BlockSize, new Image { Picture = picture, IsPointerTarget = false });
            places.Add(place.Pin(0, 0, x * BlockSize, y * BlockSize));
        }
    }

    // ---- the piece ----

    public void ShowPiece(BlockGroup piece)
    {
        foreach (var block in piece.Blocks)
            blocks.Add(UIBlockGroup.CreateBlock(bales, block, BlockSize, blocks.Count));
        var style = new ShapeStyle
        {
            Radius = BlockSize * 0.2f,
            Fill = Color.White.WithAlpha(0.125f),
            Border = BlockSize * 0.06f,
            BorderColor = Color.Lerp(piece.Shape.GetColor(), Color.White, 0.4f).WithAlpha(0.7f),
        };
        foreach (var old in ghost.Children.ToArray())
            old.Destroy();
        foreach (var _ in piece.Blocks)
            ghost.Add(Building.Rect("Cell", BlockSize - 3, BlockSize - 3, new Shape { Style = style, IsPointerTarget = false }));
        ghost.Active = true;
        ShowGhost();
    }

    IEnumerable<UIFallingBlock> ViewsOf(BlockGroup piece) => blocks.Where(b => piece.Blocks.Contains(b.Block));

    /// <summary>After a step, a shift or a turn.</summary>
    public void MovePiece()
    {
        if (board.Current is not { } piece)
            return;
        foreach (var block in ViewsOf(piece))
            block.Glide();
        ShowGhost();
    }

    /// <summary>Where the piece would land.</summary>
    void ShowGhost()
    {
        int height = board.GetDropHeight();
        var cells = ghost.Children.Where(static c => !c.IsDestroyed);
        foreach (var (cell, block) in cells.Zip(board.Current!.Blocks))
            cell.Pin(0, 0, block.GridPosition.X * BlockSize + 1.5f, (block.GridPosition.Y - height) * BlockSize + 1.5f);
    }

    /// <summary>Down in no time, and then it has weight.</summary>
    public void DropPiece(int height)
    {
        float falling = 0;
        foreach (var block in ViewsOf(board.Current!))
            falling = block.Fall(isThrown: true);
        ShowGhost();
        var columns = board.Current!.Blocks.GroupBy(static b => b.GridPosition.X, static b => b.GridPosition.Y + 1);
        (int X, int Top)[] ways = [.. columns.Select(static c => (c.Key, c.Max()))];
        Delay(falling, () =>
        {
            Shake(0.5f);
            foreach (var (x, top) in ways)
                Streak(x, top, height);
        });
    }

    /// <summary>Light in a column through which something fell.</summary>
    void Streak(int column, int top, int height)
    {
        if (height < 2)
            return;
        var light = new ShapeStyle { Fill = Color.White.WithAlpha(0), FillBottom = Color.White.WithAlpha(0.5f) };
        var veil = new CanvasGroup();
        var streak = Building.Rect("Streak", BlockSize, height * BlockSize, veil, new Shape { Style = light, IsPointerTarget = false });
        places.Add(streak.Pin(0, 0, column * BlockSize, top * BlockSize));
        streak.Tween(STREAK_SECONDS, t => veil.Alpha = 1 - t, ended: streak.Destroy);
    }

    /// <summary>The piece has become part of the pile.</summary>
    public void Settle(IReadOnlyList<FallingBlock> landed)
    {
        ghost.Active = false;
        foreach (var block in blocks.Where(b => landed.Contains(b.Block)))
            block.Fall(isThrown: false);
    }

    void Shake(float strength)
    {
        var machine = Object.Parent!;
        machine.StopTweens();
        machine.Tween(SHAKE_SECONDS, t =>
            machine.Rect!.AnchoredPosition = new Vector2(0, -SHAKE * strength * MathF.Exp(-3 * t) * MathF.Cos(t * 16) * (1 - t))
        );
    }

    /// <summary>Nothing goes in any more.</summary>
    public void Jam()
    {
        TheSounds.Play(SoundTag.FX_WASTEPRESS_FULL);
        Shake(2);
        foreach (var (i, block) in blocks.OrderByDescending(static b => b.Block.GridPosition.Y).Index())
            Delay(Math.Min(i * 0.01f, 0.5f), () => block.Get<Image>()!.Grey = 0.8f);
    }

    // ---- the press ----

    float RestingPlace => board.Rows * BlockSize;

    void MovePress(float foot) => press.Rect!.AnchoredPosition = new(0, foot);

    /// <summary>
    /// Comes down upon the pile, squashes the full rows, and goes up again. The board is told at the lowest point.
    /// </summary>
    public IEnumerator<Wait> Press(IReadOnlyList<int> rows, Action pressed)
    {
        float top = (board.Grid.Blocks.Max(static b => b.GridPosition.Y) + 1) * BlockSize,
            rest = RestingPlace;
        TheSounds.Play(SoundTag.FX_WASTEPRESS_PRESS);
        press.Tween(DOWN_SECONDS, t => MovePress(float.Lerp(rest, top, t)), "easeInCubic");
        yield return Wait.Seconds(DOWN_SECONDS);
        Shake(0.4f);
        press.Tween(PRESS_SECONDS, t => Squash(rows, top, t), "easeInQuad");
        yield return Wait.Seconds(PRESS_SECONDS);
        foreach (int row in rows)
            Burst(row, rows);
        pressed();
        foreach (var block in blocks.Where(b => board.Grid[b.Block.GridPosition.X, b.Block.GridPosition.Y] != b.Block).ToArray())
        {
            blocks.Remove(block);
            block.Object.Destroy();
        }
        foreach (var block in blocks)
            block.Fall(isThrown: false);
        Shake(1);
        float foot = press.Rect!.AnchoredPosition.Y;
        press.Tween(UP_SECONDS, t => MovePress(float.Lerp(foot, rest, t)), "easeInOutCubic");
        yield return Wait.Seconds(UP_SECONDS);
    }

    /// <summary>Full rows get lower, and everything above comes down with the press.</summary>
    void Squash(IReadOnlyList<int> rows, float top, float t)
    {
        float height = float.Lerp(1, FLAT, t);
        foreach (var block in blocks)
        {
            var (x, y) = block.Block.GridPosition;
            bool isFull = rows.Contains(y);
            float foot = y - rows.Count(r => r < y) * (1 - height);
            block.Pose(new Vector2(x + 0.5f, foot + 0.5f) * BlockSize, 1, isFull ? height : 1);
        }
        MovePress(top - rows.Count * (1 - height) * BlockSize);
    }

    /// <summary>Dust at the edges, and sparks along the row.</summary>
    void Burst(int row, IReadOnlyList<int> rows)
    {
        float y = (row - rows.Count(r => r < row)) * BlockSize;
        var effects = EffectManager.GetInstance();
        foreach (float part in new[] { 0.15f, 0.5f, 0.85f })
        {
            var at = Building.Rect("Burst", 0, 0);
            Object.Add(at.Pin(0, 0, part * Object.Rect!.Width, y));
            effects.CreateEffect(part == 0.5f ? EffectTag.COMPACTOR_PRESS : EffectTag.SPARKLES, default, at, 0).Play();
            at.DestroyAfter(1.5f);
        }
        var flash = Building.Rect(
            "Flash",
            Object.Rect!.Width,
            BlockSize * 0.5f,
            new Shape
            {
                Style = new() { Radius = BlockSize, Fill = Color.White.WithAlpha(0.9f) },
                IsPointerTarget = false,
            }
        );
        Object.Add(flash.Pin(0.5f, 0, 0, y - BlockSize * 0.25f));
        flash.Tween(0.35f, t => flash.LocalScale = new(0.6f + 0.6f * MathF.Sqrt(t), 1 - t * t, 1), ended: flash.Destroy);
    }
}
