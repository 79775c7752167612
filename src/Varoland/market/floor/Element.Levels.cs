namespace Varoland;

/// <summary>Becoming better, and the one who works here.</summary>
public abstract partial class Element
{
    const float CELEBRATION_DELAY = 0.3f;

    Actor? m_BoundActor;

    public int Level
    {
        get => Entity.Level;
        set
        {
            if (value != Entity.Level)
                OnLevelChanged(value);
        }
    }

    protected virtual void OnLevelChanged(int level)
    {
        if (!TakeRecord(new IDFactory(ID).ReplaceAttribute(IDFactory.ATTRIBUTE_LEVEL, level).Build()))
            return;
        Invalidate();
        StartRoutine(CelebrateRoutine(), nameof(CelebrateRoutine));
    }

    /// <summary>What the upgrade was rewarded with is looked at first.</summary>
    IEnumerator<Wait> CelebrateRoutine()
    {
        yield return Wait.Seconds(CELEBRATION_DELAY);
        while (TheDialogs.IsDialogShown())
            yield return Wait.Frame;
        PlayNewContentEffect();
    }

    public virtual bool UpgradeLevel()
    {
        if (IsFullyUpgraded)
            return false;
        int before = Level++;
        return Level != before;
    }

    public virtual bool DowngradeLevel()
    {
        if (Level < 2)
            return false;
        int before = Level--;
        return Level != before;
    }

    /// <summary>
    /// Takes the record of the next market; what has none stays as it is. The market is loaded anew afterwards, so nothing is redrawn here.
    /// </summary>
    public virtual bool UpgradeMarketLevel()
    {
        string next = new IDFactory(ID)
            .ReplaceAttribute(IDFactory.ATTRIBUTE_MARKET_LEVEL, MarketLevel + 1)
            .ReplaceAttribute(IDFactory.ATTRIBUTE_LEVEL, 1)
            .Build();
        return TheLists.TryGetElement(next) != null && TakeRecord(next);
    }

    /// <summary>Binds another record, and hides the sign that belonged to the old one; that stays if there is no such record.</summary>
    bool TakeRecord(string newId)
    {
        HideIndicator();
        if (ReplaceEntity(Entity, newId) is not { } record)
        {
            Host.Log.Warning($"There is no {newId}");
            return false;
        }
        (record.Position, record.IsFlipped, record.m_ShutStandpoints) = (Entity.Position, IsFlipped, Entity.m_ShutStandpoints);
        Entity = record;
        return true;
    }

    /// <summary>The record that follows another one.</summary>
    protected virtual ElementEntity? ReplaceEntity(ElementEntity origin, string newId) => TheLists.TryGetElement(newId);

    // ---- who works here ----

    public bool IsBound => GetBoundActor() != null;

    public Actor? GetBoundActor() => m_BoundActor.Alive();

    public void BoundActor(Actor actor)
    {
        if (actor == m_BoundActor)
            return;
        m_BoundActor = actor;
        OnBoundActor(actor);
        actor.BoundElement(this);
    }

    /// <summary>Lets the worker go; unless forced, it is the worker who leaves and knows already.</summary>
    public void UnBoundActor(bool forceUnBoundElement)
    {
        if (GetBoundActor() is not { } actor)
            return;
        OnUnBoundActor(actor);
        if (forceUnBoundElement)
            actor.UnBoundElement(false);
        m_BoundActor = null;
    }

    protected virtual void OnBoundActor(Actor actor) { }

    protected virtual void OnUnBoundActor(Actor actor) { }
}
