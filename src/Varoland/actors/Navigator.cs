namespace Varoland;

/// <summary>
/// Walks an actor over the floor: sets and changes its destination, tells when it can't be reached, and reports now and then which way
/// the figure moves, so that it can face that way.
/// </summary>
public sealed class Navigator : Component
{
    public delegate void OnDirectionChangeListener(Vector3 direction, bool updateCart);

    public delegate void TargetUnreachable();

    public const float UPDATE_INTERVAL = 0.125f;

    /// <summary>At which somebody shifts who stands where others do, in units a second.</summary>
    const float SHIFT_SPEED = 0.3f;

    float sinceLastReport;
    Vector3 lastPosition;
    Vector3 asked;
    bool hadDestination;

    public Event<OnDirectionChangeListener> OnDirectionChangedEvent { get; } = new();
    public Event<TargetUnreachable> TargetUnreachableEvent { get; } = new();

    /// <summary>The last is the top speed that <see cref="RelativeSpeed"/> is measured against.</summary>
    public float[] Speeds { get; } = [0.75f, 1, 1.5f];

    public bool IsUpdateEnabled { get; set; } = true;

    public NavAgent Agent => field ??= GetOrAdd<NavAgent>();

    /// <summary>Lower goes first.</summary>
    public int Priority
    {
        get => Agent.Priority;
        set => Agent.Priority = value;
    }

    public float RelativeSpeed => Agent.Speed / Speeds[2];
    public bool TargetUnReachable => Agent.PathStatus == PathStatus.Partial;
    public bool IsActive
    {
        get => Agent.Enabled;
        set => Agent.Enabled = value;
    }

    /// <summary>A partial way is reported inside this call. The origin means nowhere.</summary>
    public void SetDestination(Vector3 destination)
    {
        if (!Agent.Enabled)
            return;
        if (destination != Vector3.Zero || !TargetUnreachableEvent.HasListeners)
        {
            hadDestination = true;
            // How it came here says nothing about the new way.
            (lastPosition, sinceLastReport) = (Object.Position, 0);
            Agent.SetDestination(asked = destination);
            IsUpdateEnabled = true;
            Resume(false, true);
            if (!TargetUnreachableEvent.HasListeners || !TargetUnReachable)
                return;
        }
        Pause();
        TargetUnreachableEvent.Tell(static l => l());
    }

    /// <summary>
    /// Goes on when the point lies at least so far from the one that was asked for last. Where that one led to on the ground doesn't
    /// count: a step up in a line is shorter than that can differ.
    /// </summary>
    public bool UpdateDestination(Vector3 position, float distance)
    {
        if (
            Vector3.Distance(asked, position) < distance
            && (!TargetUnReachable || Vector3.Distance(Agent.Destination, position) < distance)
        )
            return false;
        SetDestination(position);
        return true;
    }

    public bool IsDestinationInRange(float tolerance) =>
        Agent.Enabled && Vector3.Distance(Agent.Destination, Object.Position) < Agent.StoppingDistance + tolerance;

    /// <summary>Whoever was pushed off the end of its way sets out again.</summary>
    public void FindBack()
    {
        if (!hadDestination || Agent is not { Enabled: true, Stopped: false, HasPath: false } || IsDestinationInRange(0))
            return;
        Host.Log.Info("emtpy path!");
        SetDestination(asked);
    }

    public Vector3 GetDestination() => Agent.Destination;

    public bool CalculatePathFromPos(Vector3 destination) => destination != Vector3.Zero && Agent.CalculatePath(destination);

    public void Pause()
    {
        if (!Agent.Enabled)
            return;
        IsUpdateEnabled = false;
        Agent.Stopped = true;
    }

    public void Resume(bool updateDirection, bool updateCart)
    {
        if (!Agent.Enabled)
            return;
        // Making room for others, or a shelf that was put down there, may have left it beside the ground.
        if (!Agent.IsOnMesh)
        {
            if (Host.Navigation.Snap(Object.Position) is not { } ground)
                return;
            Object.Position = ground;
        }
        Agent.Stopped = false;
        if (updateDirection)
            Report(Agent.NextPosition - Object.Position, updateCart);
    }

    /// <summary>Turns the figure towards a point of the world.</summary>
    public void TriggerDirectionChanged(Vector3 point) => Report(point - Object.Position, false);

    /// <summary>Called once a frame by the actor.</summary>
    public void DoUpdate()
    {
        if (Agent is { Enabled: true, Stopped: true } && Host.Navigation.FindRoom(Agent) is var way && way != Vector3.Zero)
        {
            var aside = Object.Position + way * (SHIFT_SPEED * Time.Delta);
            if (Host.Navigation.IsWalkable(aside))
                Object.Position = aside;
        }
        if (!hadDestination || !IsUpdateEnabled)
            return;
        sinceLastReport += Time.Delta;
        if (sinceLastReport < UPDATE_INTERVAL)
            return;
        sinceLastReport = 0;
        // The last little step to a place leads anywhere: whoever has arrived keeps looking where they went.
        if (!IsDestinationInRange(0))
            Report(Object.Position - lastPosition, true);
    }

    void Report(Vector3 direction, bool updateCart)
    {
        lastPosition = Object.Position;
        if (direction != Vector3.Zero)
            OnDirectionChangedEvent.Tell(l => l(direction, updateCart));
    }

    protected override void Activated() => Resume(true, true);
}
