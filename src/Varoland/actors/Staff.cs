namespace Varoland;

/// <summary>An employee. It stands by; nobody gives it work yet.</summary>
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

    public new StaffEntity Entity => (StaffEntity)base.Entity;

    protected override ActorEntity CreateEntity() => new StaffEntity();

    public Intent JobConstraint { get => Entity.JobConstraint; set => Entity.JobConstraint = value; }

    public bool UpgradeMarketLevel()
    {
        if (Entity.MarketLevel >= GameManager.GetInstance().MARKET_LEVEL_MAXIMUM) return false;
        Entity.MarketLevel++;
        Entity.ID = new IDFactory(Entity.ID ?? "").ReplaceAttribute(IDFactory.ATTRIBUTE_MARKET_LEVEL, Entity.MarketLevel).Build();
        return true;
    }

    public bool Accept(Intent intent) => JobConstraint is Intent.NONE || JobConstraint == intent;
    public bool HasJob() => false;
    public void OnCashUp() { }
    public void OnFillUp() { }
    public void OnCleanUp() { }
    public void OnBakeUp() { }

    protected override float OnIdle() => 1;
    protected override float OnMove() => DEFAULT_UPDATE_INTERVAL;
    protected override float OnWait() => DEFAULT_UPDATE_INTERVAL;
    protected override float OnInteraction() => DEFAULT_UPDATE_INTERVAL;
}
