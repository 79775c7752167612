namespace Varoland;

/// <summary>A cell as the player sees and touches it: shows what lies there, and moves it.</summary>
public sealed partial class Match3Item : Component, IPointerClick, IBeginDrag, IDrag, IEndDrag
{
    public const float ANIM_DURATION_DROP = 0.9f;
    public const float ANIM_DURATION_SWAP = 0.25f;
    public const float ANIM_DURATION_SWAP_PAUSE = 0.1f;
    public const float ANIM_DURATION_BLINK = 0.5f;
    public const float ANIM_DURATION_EXPLODE = 0.25f;

    /// <summary>Rows a second, faster every second; and the seconds in which a landing dies away.</summary>
    const float GRAVITY = 62;
    const float LANDING = 0.32f;

    /// <summary>How much longer goods are at full speed.</summary>
    const float STRETCH = 0.1f;

    const float SELECTED_SIZE = 1.12f;
    const float STREAK_LENGTH = 16;
    const float STREAK_SECONDS = 0.35f;

    Image icon = null!;
    Image bigMark = null!;
    Image selector = null!;
    IReadOnlyList<Picture?> sprites = [];
    float cellSize;
    int rows;

    /// <summary>What lies here by the rules.</summary>
    public Match3Cell Cell { get; private set; } = null!;

    /// <summary>The part that moves.</summary>
    public SceneObject ContentGroup { get; private set; } = null!;

    public bool IsInputEnabled { get; private set; }

    public Action<Match3Item>? Clicked { get; set; }
    public Action<Match3Item>? DragBegun { get; set; }
    public Action<Match3Item, PointerEvent>? Dragged { get; set; }
    public Action? DragEnded { get; set; }

    public bool IsSelected
    {
        get => selector.Object.Active;
        set
        {
            if (IsSelected == value)
                return;
            selector.Object.Active = value;
            ContentGroup.ScaleTo(ContentGroup.LocalScale, Vector3.One * (value ? SELECTED_SIZE : 1), 0.12f);
        }
    }

    public void Init(Match3Cell cell, int rowCount, float size, IReadOnlyList<Picture?> pictures)
    {
        (Cell, rows, cellSize, sprites) = (cell, rowCount, size, pictures);
        selector.Object.Active = false;
        StopAnimations();
        Hide();
    }

    // ---- what lies here ----

    /// <summary>Shows what the rules put here, at rest.</summary>
    public void Invalidate()
    {
        selector.Object.Active = false;
        StopAnimations();
        icon.Picture = sprites[Cell.Type];
        Show();
    }

    public void Show()
    {
        icon.Object.Active = true;
        bigMark.Object.Active = Cell.Tag == Match3Tag.COLOR_BIG;
    }

    public void Hide() => icon.Object.Active = bigMark.Object.Active = false;

    /// <summary>At its place in full size, ready for the hand.</summary>
    public void StopAnimations()
    {
        ContentGroup.StopTweens();
        Pose(0, 1, 1);
        IsInputEnabled = true;
    }

    /// <summary>Cells above its place, and how it is pressed or stretched; it stands on its foot.</summary>
    void Pose(float up, float width, float height)
    {
        ContentGroup.Rect!.AnchoredPosition = new(0, (up + (height - 1) / 2) * cellSize);
        ContentGroup.LocalScale = new(width, height, 1);
    }

    // ---- movements ----

    /// <summary>Goes to a neighbour's place; back again when the rules don't allow it.</summary>
    public void PlaySwapAnim(Match3Item other, bool backward, Action? completed = null)
    {
        StopAnimations();
        IsInputEnabled = false;
        var way = new Vector2(other.Cell.X - Cell.X, Cell.Y - other.Cell.Y) * cellSize;
        var place = ContentGroup.Rect!;
        ContentGroup.Tween(
            ANIM_DURATION_SWAP,
            t => place.AnchoredPosition = way * t,
            "easeOutQuart",
            ended: () =>
            {
                if (backward)
                    IsInputEnabled = true;
                else
                    completed?.Invoke();
            }
        );
        if (!backward)
            return;
        ContentGroup.Tween(
            ANIM_DURATION_SWAP,
            t =>
            {
                if (t > 0)
                    place.AnchoredPosition = way * (1 - t);
            },
            "easeInQuart",
            ANIM_DURATION_SWAP + ANIM_DURATION_SWAP_PAUSE,
            () => IsInputEnabled = true,
            () => TheSounds.Play(SoundTag.FX_MATCH3_SWAP)
        );
    }

    /// <summary>New goods come from so many rows above.</summary>
    public void PlayDropInAnim(int height, float delay)
    {
        Invalidate();
        Hide();
        Fall(height, delay, Show);
    }

    public void PlayDropDownAnim(int fromRow)
    {
        Invalidate();
        Fall(Cell.Y - fromRow, 0);
    }

    /// <summary>Faster and faster, and then it has weight.</summary>
    void Fall(int height, float delay, Action? started = null)
    {
        float falling = MathF.Sqrt(2 * height / GRAVITY),
            all = falling + LANDING;
        ContentGroup.Tween(
            all,
            t =>
            {
                float s = t * all;
                if (s < falling)
                {
                    float speed = s / falling,
                        stretch = 1 + STRETCH * speed;
                    Pose(height * (1 - speed * speed), 1 / stretch, stretch);
                    return;
                }
                var (x, y) = Art.Motion.Land((s - falling) / LANDING);
                Pose(0, x, y);
            },
            delay: delay,
            started: started
        );
    }

    /// <summary>The whole board is cleared away.</summary>
    public void PlayDropOutAnim(float delay)
    {
        StopAnimations();
        ContentGroup.Tween(ANIM_DURATION_DROP - delay, t => Pose(-1.5f * rows * t, 1, 1), "easeInCubic", delay, Hide);
    }

    public void PlayScaleInAnim()
    {
        Invalidate();
        ContentGroup.ScaleTo(Vector3.Zero, Vector3.One, ANIM_DURATION_EXPLODE);
    }

    /// <summary>Swells for a moment before it is gone.</summary>
    public void Explode()
    {
        StopAnimations();
        ContentGroup.ScaleTo(Vector3.One, Vector3.Zero, ANIM_DURATION_EXPLODE, "easeInBack");
        Delay(ANIM_DURATION_EXPLODE / 2, () => Burst(EffectTag.MATCH3));
        if (Cell.IsSpecial)
            Burst(EffectTag.STAR_ROTATE);
        if (Cell.Tag == Match3Tag.COLOR_BIG)
            Streak();

        void Burst(EffectTag tag) => EffectManager.GetInstance().CreateEffect(tag, default, Object, 0).Play();
    }

    /// <summary>Light that shoots along the row or the column.</summary>
    void Streak()
    {
        var streak = Building.Rect(
            "Streak",
            STREAK_LENGTH * cellSize,
            cellSize * 0.7f,
            new Shape
            {
                Style = new() { Radius = cellSize * 0.35f, Fill = Color.White.WithAlpha(0.9f) },
                IsPointerTarget = false,
            }
        );
        if (Cell.IsVertical)
            streak.LocalAngles = new(0, 0, 90);
        Object.Add(streak);
        streak.Tween(STREAK_SECONDS, t => streak.LocalScale = new(MathF.Sqrt(t), 1 - t * t, 1), ended: streak.Destroy);
    }

    /// <summary>Shows a move to a player who looks for one.</summary>
    public void PlayBlinkAnim()
    {
        StopAnimations();
        ContentGroup.Tween(2 * ANIM_DURATION_BLINK, t =>
        {
            float size = 1 + 0.25f * MathF.Pow(MathF.Sin(t * MathF.Tau), 2);
            ContentGroup.LocalScale = new(size, size, 1);
        });
    }

    // ---- the hand ----

    public void OnPointerClick(PointerEvent e)
    {
        if (IsInputEnabled)
            Clicked?.Invoke(this);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (IsInputEnabled)
            DragBegun?.Invoke(this);
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsInputEnabled)
            Dragged?.Invoke(this, e);
    }

    public void OnEndDrag(PointerEvent e) => DragEnded?.Invoke();
}
