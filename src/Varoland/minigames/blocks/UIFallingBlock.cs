namespace Varoland;

/// <summary>A bale as the player sees it. It goes to where the rules have put it, each way in its own manner.</summary>
public sealed class UIFallingBlock : Component
{
    const float GLIDE_SECONDS = 0.09f;
    const float LANDING_SECONDS = 0.32f;

    /// <summary>Rows a second, faster every second: what is thrown down, and what sinks when a row has gone.</summary>
    const float THROWN = 1400;
    const float SINKING = 90;

    float size;

    public FallingBlock Block { get; private set; } = null!;

    Vector2 Goal => (new Vector2(Block.GridPosition.X, Block.GridPosition.Y) + new Vector2(0.5f)) * size;

    public void Init(FallingBlock block, float blockSize)
    {
        (Block, size) = (block, blockSize);
        Pose(Goal, 1, 1);
    }

    /// <summary>It stands on its foot.</summary>
    public void Pose(Vector2 at, float width, float height)
    {
        Object.Rect!.AnchoredPosition = at + new Vector2(0, (height - 1) / 2 * size);
        Object.LocalScale = new(width, height, 1);
    }

    /// <summary>A step, a turn.</summary>
    public void Glide()
    {
        Object.StopTweens();
        Vector2 from = Object.Rect!.AnchoredPosition,
            to = Goal;
        Object.Tween(GLIDE_SECONDS, t => Pose(Vector2.Lerp(from, to, t), 1, 1), "easeOutCubic");
    }

    /// <summary>With weight. Tells how long it takes to the ground.</summary>
    public float Fall(bool isThrown)
    {
        Object.StopTweens();
        Vector2 from = Object.Rect!.AnchoredPosition,
            to = Goal;
        float height = Math.Max(0, from.Y - to.Y) / size,
            falling = MathF.Sqrt(2 * height / (isThrown ? THROWN : SINKING));
        float all = falling + LANDING_SECONDS;
        Object.Tween(all, t =>
        {
            float s = t * all,
                way = falling > 0 ? Math.Min(1, s / falling) : 1;
            var (width, tall) = way < 1 ? (1, 1) : Art.Motion.Land((s - falling) / LANDING_SECONDS);
            Pose(Vector2.Lerp(from, to, way * way), width, tall);
        });
        return falling;
    }
}
