namespace Varoland;

/// <summary>Knows every walking figure of the market.</summary>
public sealed class ActorManager : Singleton<ActorManager>
{
    public List<Actor> Actors { get; } = [];
    public List<Customer> Customers => [.. Actors.OfType<Customer>()];
    public List<Staff> Staff => [.. Actors.OfType<Staff>()];
    public ActorController Controller { get; private set; } = null!;

    public void Init(Market market) => Controller = market.GetOrAdd<ActorController>();
    public void InitActors(Market market) { }
    public void OnCheckoutStaffed() { }
    public Staff? FindStaff(Intent intent, Interactable target, bool withoutJob) => Staff.Find(s => s.JobConstraint == intent);
}
