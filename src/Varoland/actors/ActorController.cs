namespace Varoland;

/// <summary>Brings customers into the market. Nobody comes yet.</summary>
public sealed class ActorController : InputEventHandler
{
    public bool IsSpawnEnabled { get; set; }
    public void OnPauseActorsEvent(bool paused) => IsSpawnEnabled = !paused;
    public void WarmUpCustomers() { }
    public void SpawnStaff(int amount) { }
}
