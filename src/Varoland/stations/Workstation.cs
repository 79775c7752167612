namespace Varoland;

/// <summary>Produces something again and again as long as somebody of the staff works at it.</summary>
public abstract class Workstation : Element
{
    public const float ANIMATION_INTERVAL_SECONDS = 5;

    double m_LatestProductionTime, m_LatestAnimationTime;

    public bool IsStaffed => IsBound;

    /// <summary>The job that is done here.</summary>
    protected abstract Intent Job { get; }

    protected abstract float ProductionSeconds { get; }
    protected abstract void Produce();

    /// <summary>Lets the work be seen.</summary>
    protected virtual void Animate(Staff worker) => worker.OnBakeUp();

    public override bool OnInteraction(Actor actor, Intent intent, out float duration)
    {
        base.OnInteraction(actor, intent, out duration);
        if (actor is not Staff || intent != Job) return false;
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
        if (GetBoundActor() is not Staff worker) return;
        if (Time.Now - m_LatestProductionTime > ProductionSeconds)
        {
            m_LatestProductionTime = Time.Now;
            Produce();
        }
        if (Time.Now - m_LatestAnimationTime <= ANIMATION_INTERVAL_SECONDS) return;
        m_LatestAnimationTime = Time.Now;
        Animate(worker);
    }
}
