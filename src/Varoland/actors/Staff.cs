namespace Varoland;

/// <summary>An employee.</summary>
public sealed class Staff : Actor
{
    /// <summary>Something to do, and who does it.</summary>
    public sealed class Job(int id, Intent intent, Staff actor, Interactable target)
    {
        public int ID => id;
        public Intent Intent => intent;
        public Staff Actor => actor;
        public Interactable Target => target;
        public bool IsActive { get; private set; } = true;

        public bool Validate() => IsActive = actor.IsAlive() && target.IsAlive() && actor.JobConstraint == intent;
    }

    public new StaffEntity Entity => (StaffEntity)base.Entity!;
    public Intent JobConstraint { get => Entity.JobConstraint; set => Entity.JobConstraint = value; }

    public bool UpgradeMarketLevel()
    {
        if (Entity.MarketLevel >= GameManager.GetInstance().MARKET_LEVEL_MAXIMUM) return false;
        Entity.MarketLevel++;
        Entity.ID = new IDFactory(Entity.ID ?? "").ReplaceAttribute(IDFactory.ATTRIBUTE_MARKET_LEVEL, Entity.MarketLevel).Build();
        return true;
    }

    public bool HasJob() => false;
    public void OnCashUp() { }
    public void OnFillUp() { }
    public void OnCleanUp() { }
    public void OnBakeUp() { }
}
