namespace Varoland;

/// <summary>The root of the market's scene.</summary>
public sealed class Market : Component
{
    public MarketObserver Observer => GetOrAdd<MarketObserver>();
    public int Level => 1;
}
