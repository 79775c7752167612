namespace Varoland;

/// <summary>What stands where an answer of the server is still to come: a ring that turns, or why nothing came.</summary>
public sealed partial class UIAnswer : Component
{
    SceneObject waiting = null!;
    SceneObject failure = null!;
    Button retry = null!;

    /// <summary>The player wants to ask again.</summary>
    public Event<Action> Retried { get; } = new();

    public bool IsWaiting { get; private set; }
    public bool HasFailed { get; private set; }

    public void Wait() => Show(waits: true, fails: false);

    public void Fail() => Show(waits: false, fails: true);

    public void End() => Show(waits: false, fails: false);

    protected override void Created()
    {
        retry.OnTap(() => Retried.Tell());
        End();
    }

    void Show(bool waits, bool fails)
    {
        (IsWaiting, HasFailed) = (waits, fails);
        (waiting.Active, failure.Active) = (waits, fails);
    }
}
