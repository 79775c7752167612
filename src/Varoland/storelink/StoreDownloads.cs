namespace Varoland;

// No store is linked yet: there is nothing to load, and whoever waits hears so at once.

/// <summary>Loads the products that can be scanned in the player's country.</summary>
public sealed class EanDownloader : Downloader<object>
{
    protected override void Run() => OnFailure();
}

/// <summary>Loads where the chain's stores of a country are.</summary>
public sealed class GeoLocationDownloader : Singleton<GeoLocationDownloader>
{
    public void Load(CountryCode country) { }
}

/// <summary>Loads the stores of a country that a player can choose as home.</summary>
public sealed class HomeBranchDownloader : Singleton<HomeBranchDownloader>
{
    public void Load(CountryCode country) { }
}
