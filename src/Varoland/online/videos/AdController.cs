namespace Varoland;

/// <summary>Keeps sponsored films apart from each other.</summary>
public sealed class AdController
{
    /// <summary>Films may be offered.</summary>
    public bool IsEnable { get; set; } = true;

    /// <summary>From the question for films until the player has answered.</summary>
    public bool IsDialogOpen { get; private set; }

    /// <summary>When the latest offer began or ended, in seconds of game time.</summary>
    public double LatestCommercialVideo { get; private set; } = Time.Now;

    public void Begin() => (IsDialogOpen, LatestCommercialVideo) = (true, Time.Now);
    public void End() => (IsDialogOpen, LatestCommercialVideo) = (false, Time.Now);
}
