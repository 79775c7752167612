namespace Varoland;

/// <summary>Something at which people work or wait their turn, in two lines.</summary>
public abstract class Interactable : Indicatable
{
    protected const float SPACING_PER_LEVEL = 0.2f;

    readonly List<List<Actor>> m_Actors =
    [
        [],
        [],
    ];

    /// <summary>Room between two people in the first market; larger markets give more.</summary>
    public float QueueOffset = 0.3f;

    public List<Actor> Queue1
    {
        get => m_Actors[0];
        set => m_Actors[0] = value;
    }
    public List<Actor> Queue2
    {
        get => m_Actors[1];
        set => m_Actors[1] = value;
    }
    public int ActorCount => Queue1.Count + Queue2.Count;

    protected float QueueSpacing => QueueOffset + SPACING_PER_LEVEL * (TheGame.Market?.Level ?? 1);

    public override void Init(Entity? entity)
    {
        base.Init(entity);
        (Queue1, Queue2) = ([], []);
    }

    List<Actor> GetQueue(int queue) => queue > 0 ? Queue2 : Queue1;

    // ---- working here ----

    /// <summary>Somebody does something here; tells whether anything happened and how long it takes.</summary>
    public virtual bool OnInteraction(Actor actor, Intent intent, out float duration)
    {
        duration = 0;
        return false;
    }

    /// <summary>Where somebody stands to work here. The origin means that there is no such place.</summary>
    public abstract Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY);

    /// <summary>The middle of what it covers, on the ground.</summary>
    public virtual Vector3 GetCenter() => Object.Position + new Vector3(0.5f, 0, 0.5f);

    public virtual Vector3 GetLookAtPosition(bool isStaff) => GetCenter();

    // ---- waiting ----

    /// <summary>It is this one's turn.</summary>
    public virtual bool CanInteract(Actor actor, int queue) => GetQueue(queue).FirstOrDefault() == actor;

    /// <summary>Takes the last place in line; whoever stands there already stays.</summary>
    public virtual void StandInLine(Actor actor, int queue)
    {
        RemoveEmptyActors(queue);
        var line = GetQueue(queue);
        if (!line.Contains(actor))
            line.Add(actor);
    }

    public bool IsInLine(Actor actor) => Queue1.Contains(actor) || Queue2.Contains(actor);

    /// <summary>How many stand before somebody; who isn't in line yet would come last.</summary>
    public virtual int GetWaitingIndex(Actor actor, int queue) =>
        GetQueue(queue) is var line && line.IndexOf(actor) is >= 0 and var index ? index : line.Count;

    public virtual Vector3 GetWaitingPosition(Actor actor, int queue)
    {
        var access = GetAccessPoint(actor, false, 0, 0);
        return access == Vector3.Zero ? access : access + Vector3.UnitZ * GetWaitingIndex(actor, queue) * QueueSpacing;
    }

    /// <summary>Somebody is done here. Others who wait keep their places: an actor that works without waiting moves no line up.</summary>
    public bool RemoveHead(Actor actor)
    {
        if (Queue1.FirstOrDefault() != actor && Queue2.FirstOrDefault() != actor)
            return false;
        RemoveActor(actor);
        return true;
    }

    public virtual void RemoveActor(Actor actor)
    {
        Queue1.Remove(actor);
        Queue2.Remove(actor);
    }

    /// <summary>Drops those who have gone elsewhere.</summary>
    public void RemoveEmptyActors(int queue) => GetQueue(queue).RemoveAll(a => a.IsDestroyed || a.CurrentInteractable != this);
}
