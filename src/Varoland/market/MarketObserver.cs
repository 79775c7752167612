namespace Varoland;

/// <summary>Watches over the market.</summary>
public sealed class MarketObserver : Component
{
    public void OnPause() { }
    public void OnResume() { }
    public void ValidateSaveGameVersion() { }
}
