/*
 * Runs an event in which treasures lie under about a quarter of the shelves, chosen at random.
 * OnStart hides them and listens for construction mode; when a shelf with a treasure is lifted,
 * the treasure is revealed and kept in m_LatestTreasure, the one that OnSingleClick then takes.
 * Taken kinds go to m_History, from which Progress and GetReward are worked out. m_Treasures holds
 * what is not yet taken, and Take clears up both a found treasure and, in Release, the rest.
 */
namespace Varoland;

/// <summary>Under some shelves lies a treasure. Lifting such a shelf shows it, and a tap takes it.</summary>
public sealed class TreasureHunt : SpecialEvent
{
    public const float TREASURES_PER_SHELVES = 0.25f;
    public const float LIFTING_SIZE_TREASURE = 4;
    const float FOCUS_DELAY = 0.5f;
    const float GLITTER_SECONDS = 2.5f;

    readonly List<TreasureTag> m_History = [];
    readonly List<Treasure> m_Treasures = [];
    Treasure? m_LatestTreasure;

    public override SpecialEventTag GetTag() => SpecialEventTag.TREASURE_HUNT;

    public override void OnStart()
    {
        TheFloor.OnConstructionModeEvent.Listen(this, OnConstructionModeEvent);
        var shelves = TheFloor.GetElements<Shelf>();
        // A quarter of the shelves, rounded down, but at least one: 10 shelves give 2, and 3
        // shelves give 1.
        Count = Math.Max(1, (int)(shelves.Count * TREASURES_PER_SHELVES));
        // The list fixes the random choice, since both the hiding and the log go through it.
        var hiding = shelves.Shuffle().Take(Count).ToList();
        hiding.ForEach(Hide);
        Host.Log.Info("Treasures: " + hiding.Select(static s => s.Entity.m_Position).ToCString());
        base.OnStart();
        StartRoutine(Glitter());
    }

    /// <summary>Who looks closely sees now and then where something lies.</summary>
    IEnumerator<Wait> Glitter()
    {
        while (true)
        {
            yield return Wait.Seconds(GLITTER_SECONDS);
            if (m_Treasures.Random() is { IsActive: false } hidden)
                EffectManager
                    .GetInstance()
                    .CreateEffect(EffectTag.NEW_CONTENT_ELEMENT, hidden.Object.Position + Vector3.UnitY / 2, null, 0);
        }
    }

    void Hide(Shelf shelf)
    {
        shelf.LiftingSize = LIFTING_SIZE_TREASURE;
        // Built below the shelf's object, because ShelfOf finds the shelf again through the
        // parent.
        var treasure = Host.Templates.Build("Prefabs/Events/Treasure", shelf.Object)!.GetOrAdd<Treasure>();
        treasure.Object.Position = shelf.GetCenter();
        treasure.Init(TreasureTagExtensions.Draw(), false);
        treasure.AddInputEventHandler(this);
        m_Treasures.Add(treasure);
    }

    static Element? ShelfOf(Treasure? treasure) => treasure.Alive()?.Object.Parent?.Get<Element>();

    void OnConstructionModeEvent(Element element, bool enabled)
    {
        // The former treasure is hidden before the field changes, so that two don't show at once.
        // When the mode ends, or nothing lies under the element, the field becomes null and Reveal
        // does nothing with it.
        Reveal(m_LatestTreasure, false);
        m_LatestTreasure = enabled ? m_Treasures.Find(t => ShelfOf(t) == element) : null;
        Reveal(m_LatestTreasure, true);
        if (m_LatestTreasure != null)
            Delay(FOCUS_DELAY, FocusLatestElement);
    }

    /// <summary>While a treasure shows, its shelf can't be moved, and taps reach what lies below it.</summary>
    static void Reveal(Treasure? treasure, bool visible)
    {
        if (ShelfOf(treasure) is not { } shelf)
            return;
        treasure!.IsActive = visible;
        shelf.Clickable = shelf.Movable = !visible;
    }

    void FocusLatestElement()
    {
        // Looks the shelf up anew, as the treasure may have been taken or covered again during the
        // delay.
        if (ShelfOf(m_LatestTreasure) is { } shelf)
            TheUI?.CameraController?.CenterCamera(shelf, CameraController.ZoomFocus);
    }

    public override void OnSingleClick(PointerEvent e)
    {
        base.OnSingleClick(e);
        if (m_LatestTreasure.Alive() is not { } found)
            return;
        found.OnDiscovered();
        EffectManager.GetInstance().CreateEffect(EffectTag.TREASURE, found.Object.Position, null, 0);
        m_History.Add(found.Type);
        // Comes after the effect, which needs the object's position. Type can still be read below,
        // since it is a plain property that outlives the destroyed object.
        Take(found);
        TheUI?.CameraController?.PopZoom();
        Progress = m_History.Count;
        if (IsRunning)
            TheDialogs.ShowSuccessDialog($"Textures/UI/ui_icon_treasure_{(int)found.Type + 1}", EffectTag.BOOSTER_2);
    }

    /// <summary>The shelf is like any other again.</summary>
    void Take(Treasure treasure)
    {
        m_Treasures.Remove(treasure);
        if (treasure == m_LatestTreasure)
            m_LatestTreasure = null;
        if (ShelfOf(treasure) is not { } shelf)
            return;
        // ShelfOf needs the living treasure, so this comes before Destroy. It makes the shelf
        // clickable and movable again.
        Reveal(treasure, false);
        treasure.Object.Destroy();
        if (shelf.IsInConstructionMode())
            Selector.GetInstance().Clear(false);
        shelf.LiftingSize = Element.LIFTING_SIZE_DEFAULT;
    }

    /// <summary>
    /// When the time runs out, a single found treasure is enough for success.
    /// </summary>
    public override void OnTimerExpiration() => OnEnd(Progress > 0);

    public override void OnEnd(bool success)
    {
        Host.Log.Info($"OnEnd: {success}");
        base.OnEnd(success);
    }

    // What nobody found is gone, too.
    protected override void Release()
    {
        // Goes through a copy, since Take removes from m_Treasures during the loop.
        foreach (var treasure in m_Treasures.ToArray())
            Take(treasure);
    }

    /// <summary>
    /// Adds up the finds by currency: SMALL, CHEST and COIN give 125 MONEY and 1 COINS. Without
    /// success the result is empty, which UIDialogSpecialEvent shows as a question mark.
    /// </summary>
    public override Quantity[] GetReward() =>
        !IsSuccessful
            ? []
            :
            [
                .. m_History
                    .Select(static t => t.GetQuantity())
                    .GroupBy(static q => q.Currency)
                    .Select(static same => new Quantity(same.Key, same.Sum(static q => q.Amount))),
            ];
}
