namespace Varoland;

/// <summary>Keeps sponsored films apart from each other.</summary>
public sealed class AdController
{
    int today;
    int offered;

    /// <summary>Films may be offered.</summary>
    public bool IsEnable { get; private set; } = true;

    /// <summary>From the question for films until the player has answered.</summary>
    public bool IsDialogOpen { get; private set; }

    /// <summary>When the latest offer began or ended, in seconds of game time.</summary>
    public double LatestCommercialVideo { get; private set; } = Time.Now;

    /// <summary>Only developers set other limits than the ordinary ones.</summary>
    public float MaxTimeBetweenCommercialsInSeconds { get; private set; } = GameManager.AD_VIDEO_INTERVAL;
    public int MaxCommercialsPerDay { get; private set; } = int.MaxValue;

    double Remaining => LatestCommercialVideo + MaxTimeBetweenCommercialsInSeconds - Time.Now;

    public bool IsDue =>
        IsEnable && !IsDialogOpen && Remaining <= 0 && (today != Today || offered < MaxCommercialsPerDay) && !Host.Current.Links.HasFailed;

    static int Today => GameClock.GetInstance().Days;

    public void Begin() => (IsDialogOpen, LatestCommercialVideo) = (true, Time.Now);

    public void End() => (IsDialogOpen, LatestCommercialVideo) = (false, Time.Now);

    public void CountOffer() => (today, offered) = (Today, today == Today ? offered + 1 : 1);

    public void ResetCounter() => offered = 0;

    // ---- for developers ----

    public void DisableCommercialVideos() => IsEnable = false;

    public void EnableCommercialVideos(float? interval = null)
    {
        IsEnable = true;
        MaxTimeBetweenCommercialsInSeconds = interval ?? MaxTimeBetweenCommercialsInSeconds;
    }

    public void SetCommercialVideoTime(float seconds)
    {
        EnableCommercialVideos(seconds);
        Host.Current.Log.Info(FormattableString.Invariant($"Next Ad in: {Remaining:0.#}"));
    }

    public void SetMaxCommercialsPerDay(int count) => MaxCommercialsPerDay = count;
}
