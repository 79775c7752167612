namespace Varoland;

/// <summary>Brings special events into the market now and then. There are none yet.</summary>
public sealed class SpecialEventManager : Singleton<SpecialEventManager>
{
    public bool IsRunning => false;
    public SpecialEvent? CurrentEvent => null;

    /// <summary>Everybody wants one product today.</summary>
    public bool IsProductEventActive => false;

    public Product? GetEventProduct() => null;

    /// <summary>Game time at which the last one ended.</summary>
    public double LatestEventEndTime { get; private set; }

    /// <summary>Ends the running event without a reward.</summary>
    public bool CancelEvent()
    {
        LatestEventEndTime = Time.Now;
        return false;
    }
}

public abstract class SpecialEvent : Component;

/// <summary>Everybody brings mud into the market.</summary>
public sealed class CleaningDay : SpecialEvent;
