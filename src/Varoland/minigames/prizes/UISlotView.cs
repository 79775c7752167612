namespace Varoland;

/// <summary>One reel: gathers speed, brakes, and comes to rest with a symbol in the middle.</summary>
public sealed partial class UISlotView : Component
{
    /// <summary>From one symbol to the next, in the reel's units.</summary>
    public const float ITEM_DISTANCE = 120;

    const float TICK_DELAY = 1;
    const float TICK_SECONDS = 0.25f;
    const float LONGEST_STEP = 0.01f;
    const float BLUR = 0.3f;
    const float REST_PITCH = 0.7f;

    /// <summary>From top to bottom at the start.</summary>
    public static readonly Currency[] Goods = [Currency.WOOD, Currency.ICE, Currency.POWER, Currency.GLAS, Currency.METAL];

    static readonly float Length = Goods.Length * ITEM_DISTANCE;

    float offset;
    float velocity;
    float haste;
    float goal;
    bool isStopping;

    /// <summary>Fastest way down.</summary>
    public float SlotSpeed { get; init; } = 1700;

    public float AccelerationRate { get; init; } = 2600;

    /// <summary>It swings up before it goes down.</summary>
    public float AnticipatedOvershoot { get; init; } = 420;

    /// <summary>How hard it is drawn to its place, and how soon that calms down.</summary>
    public float SnapSpeed { get; init; } = 260;

    public float SnapDamping { get; init; } = 15;

    /// <summary>Below this speed it snaps in.</summary>
    public float SnapFrom { get; init; } = 420;

    /// <summary>How far before its place it begins to snap in.</summary>
    public float SnapWay { get; init; } = 40;

    public bool IsScrolling { get; private set; }
    public bool IsResting { get; private set; } = true;

    /// <summary>Its symbols, one below the other.</summary>
    public IReadOnlyList<SceneObject> Items => Object.Children;

    public void StartScrolling()
    {
        (IsScrolling, IsResting, isStopping, velocity) = (true, false, false, AnticipatedOvershoot);
        // Each reel has a speed of its own.
        haste = float.Lerp(0.9f, 1.1f, Host.ScenicRandom.NextSingle());
        StartRoutine(Tick());
    }

    /// <summary>Comes to rest there as soon as it can.</summary>
    public void StopScrolling(Currency good) =>
        (isStopping, goal) = (true, (Array.IndexOf(Goods, good) - Goods.Length / 2) * ITEM_DISTANCE);

    IEnumerator<Wait> Tick()
    {
        yield return Wait.Seconds(TICK_DELAY);
        while (IsScrolling)
        {
            TheSounds.Play(SoundTag.FX_MINIGAME_RUNNING_ROW);
            yield return Wait.Seconds(TICK_SECONDS);
        }
    }

    int CenteredIndex => Enumerable.Range(0, Goods.Length).MinBy(i => MathF.Abs(HeightOf(i)));

    public Currency GetCenteredCurrency() => Goods[CenteredIndex];

    public SceneObject GetCenteredItem() => Items[CenteredIndex];

    /// <summary>Above the middle; what leaves at the bottom comes back at the top.</summary>
    float HeightOf(int index) => Around(offset - (index - Goods.Length / 2) * ITEM_DISTANCE + Length / 2) - Length / 2;

    static float Around(float way) => (way % Length + Length) % Length;

    protected override void Started()
    {
        offset = Host.ScenicRandom.Next(Goods.Length) * ITEM_DISTANCE;
        Place();
    }

    protected override void EachFrame()
    {
        if (IsResting)
            return;
        for (float left = Host.Clock.FrameDelta; left > 0 && !IsResting; left -= LONGEST_STEP)
            Advance(Math.Min(left, LONGEST_STEP));
        Place();
    }

    /// <summary>Whoever brakes now comes to the goal.</summary>
    bool IsTimeToBrake(float seconds)
    {
        if (!isStopping || velocity > -SnapFrom)
            return false;
        float way = (velocity * velocity - SnapFrom * SnapFrom) / (2 * AccelerationRate) + SnapWay;
        return Around(offset - goal - way) < -velocity * seconds;
    }

    void Advance(float seconds)
    {
        if (IsScrolling && IsTimeToBrake(seconds))
            IsScrolling = false;
        if (IsScrolling)
            velocity = Math.Max(velocity - AccelerationRate * haste * seconds, -SlotSpeed * haste);
        else if (MathF.Abs(velocity) > SnapFrom)
            velocity -= MathF.Sign(velocity) * AccelerationRate * seconds;
        else
        {
            float way = Length / 2 - Around(offset - goal + Length / 2);
            velocity += seconds * (way * SnapSpeed - velocity * SnapDamping);
            if (MathF.Abs(way) < 1 && MathF.Abs(velocity) < 20)
            {
                (offset, velocity, IsResting) = (offset + way, 0, true);
                TheSounds.Play(SoundTag.FX_MINIGAME_RUNNING_ROW, pitch: REST_PITCH);
                return;
            }
        }
        offset = (offset + velocity * seconds) % Length;
    }

    void Place()
    {
        float speed = MathF.Abs(velocity) / SlotSpeed;
        for (int i = 0; i < Items.Count; i++)
        {
            Items[i].Rect!.AnchoredPosition = new(0, HeightOf(i));
            Items[i].LocalScale = new(1 - BLUR / 3 * speed, 1 + BLUR * speed, 1);
        }
    }
}
