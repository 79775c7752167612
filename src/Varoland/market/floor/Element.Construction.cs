/*
 * Takes an element through being moved. Entering construction mode holds passive mode, brings the
 * parts to the front, remembers cell and flip, and lifts it; leaving releases all but the
 * remembered start, so the two calls belong in pairs. A move or a flip sends the worker away.
 * Paying and the sales value don't depend on the mode.
 */
namespace Varoland;

/// <summary>Being lifted, moved, turned, bought and sold.</summary>
public abstract partial class Element
{
    bool m_ConstructionMode;
    bool m_ConstructionStartFlipped;
    Vector2 m_ConstructionStartPosition;

    /// <summary>It was placed but not paid for yet.</summary>
    public bool IsPendingConstruction { get; set; }

    /// <summary>Something lies below it.</summary>
    public bool HasTreasure => Below<Treasure>(inactive: true) != null;

    public virtual bool IsInConstructionMode() => m_ConstructionMode;

    public virtual bool IsMovementEnabled() => Movable && IsInConstructionMode();

    public virtual Vector2 GetConstructionStartPosition() => m_ConstructionStartPosition;

    public virtual bool GetConstructionStartFlipped() => m_ConstructionStartFlipped;

    void RememberStart() => (m_ConstructionStartPosition, m_ConstructionStartFlipped) = (Entity.Position, IsFlipped);

    public virtual void OnEnterConstructionMode()
    {
        TheGame.HoldPassiveMode(this, true);
        m_ConstructionMode = true;
        Parts.ForEach(static p => p.IsForemost = true);
        RememberStart();
        if (HasTreasure)
            TheSounds.Play(SoundTag.FX_EVENT_TREASURE_DISCOVERY);
        Lift(true);
    }

    public virtual void OnExitConstructionMode()
    {
        TheGame.HoldPassiveMode(this, false);
        m_ConstructionMode = false;
        Parts.ForEach(static p => p.IsForemost = false);
        Lift(false);
        // Compared with the start, not counted per step: an element put back on its old cell, or
        // only flipped, adds nothing, and neither does one not paid for yet.
        if (Entity.Position != m_ConstructionStartPosition && !IsPendingConstruction)
            TheAchievables.Increment(AchievableTag.QUEST_MOVE_SHELVES, 1, false, 0);
        Bounce();
    }

    /// <summary>It stands on another cell now; who worked here goes.</summary>
    public virtual void OnMove(Vector3 from, Vector3 to)
    {
        Position = to;
        UnBoundActor(true);
    }

    public virtual void OnFlip()
    {
        OnPostInvalidate();
        Parts.ForEach(p => p.SetFlipped(IsFlipped));
        UnBoundActor(true);
    }

    // ---- money ----

    /// <summary>The player confirms the purchase: it is paid, or nothing happens.</summary>
    public virtual bool OnPurchase()
    {
        // The payment comes first, so a refused one isn't counted as money spent.
        // IsPendingConstruction isn't cleared here.
        if (!CashManager.DoTransaction(Currency, Price, true))
            return false;
        TheAchievables.Increment(AchievableTag.QUEST_SPEND_MONEY, (int)Price, false, 0);
        return true;
    }

    public virtual bool IsSellable() => !IsPendingConstruction && Movable;

    /// <summary>
    /// The cast drops the fraction: 7.9 becomes 7.
    /// </summary>
    public virtual int GetSalesValue() => (int)(Price * SALES_VALUE_FACTOR);
}
