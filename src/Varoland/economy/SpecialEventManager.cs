namespace Varoland;

/// <summary>Brings special events into the market now and then. There are none yet.</summary>
public sealed class SpecialEventManager : Singleton<SpecialEventManager>
{
    public bool IsRunning => false;
    public SpecialEvent? CurrentEvent => null;
}

public abstract class SpecialEvent : Component;

/// <summary>Everybody brings mud into the market.</summary>
public sealed class CleaningDay : SpecialEvent;
