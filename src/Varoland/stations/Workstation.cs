namespace Varoland;

/// <summary>Where somebody of the staff stays at work.</summary>
public interface IWorkstation
{
    /// <summary>Where the work is.</summary>
    Vector3 Ahead { get; }

    /// <summary>The last step, from where somebody can walk to where they work.</summary>
    Vector2 WayIn { get; }
}

/// <summary>Produces something again and again as long as somebody of the staff works at it.</summary>
public abstract class Workstation<TRecord> : Element<TRecord>, IWorkstation
    where TRecord : ElementEntity, new()
{
    public const float ANIMATION_INTERVAL_SECONDS = 5;

    const float TURN_OVER_SECONDS = 3.5f;

    double m_LatestProductionTime;
    double m_LatestAnimationTime;
    Routine? turnOver;

    public bool IsStaffed => IsBound;

    protected abstract float ProductionSeconds { get; }
    protected abstract void Produce();

    /// <summary>How often, from 0 to 1, the worker looks for more behind.</summary>
    protected abstract float TurnOverChance { get; }

    public abstract Vector3 Ahead { get; }
    public virtual Vector2 WayIn => default;

    /// <summary>Lets the work be seen.</summary>
    void Animate(Staff worker)
    {
        worker.OnBakeUp();
        if (Host.ScenicRandom.NextDouble() >= TurnOverChance)
            return;
        turnOver?.Stop();
        turnOver = StartRoutine(StaffTurnOverRoutine(worker));
    }

    IEnumerator<Wait> StaffTurnOverRoutine(Actor worker)
    {
        Vector3[] behind =
            Ahead == Actor.DIRECTION_NORTH || Ahead == Actor.DIRECTION_WEST
                ? [Actor.DIRECTION_SOUTH, Actor.DIRECTION_EAST]
                : [Actor.DIRECTION_NORTH, Actor.DIRECTION_WEST];
        worker.LookInDirection(behind[Host.ScenicRandom.Next(2)], false);
        yield return Wait.Seconds(TURN_OVER_SECONDS);
        worker.LookInDirection(Ahead, false);
    }

    protected override void OnUnBoundActor(Actor actor)
    {
        base.OnUnBoundActor(actor);
        turnOver?.Stop();
    }

    public override bool OnInteraction(Actor actor, Intent intent, out float duration)
    {
        base.OnInteraction(actor, intent, out duration);
        if (actor is not Staff || intent != JobKinds.At(this)?.Intent)
            return false;
        BoundActor(actor);
        duration = intent.GetDuration();
        return true;
    }

    protected override void OnBoundActor(Actor actor)
    {
        base.OnBoundActor(actor);
        m_LatestProductionTime = m_LatestAnimationTime = Time.Now;
    }

    protected override void EachStep()
    {
        if (GetBoundActor() is not Staff worker)
            return;
        if (Time.Now - m_LatestProductionTime > ProductionSeconds)
        {
            m_LatestProductionTime = Time.Now;
            GameManager.WithoutPlaying(Produce);
        }
        if (Time.Now - m_LatestAnimationTime <= ANIMATION_INTERVAL_SECONDS)
            return;
        m_LatestAnimationTime = Time.Now;
        Animate(worker);
    }
}
