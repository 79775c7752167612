namespace Varoland;

public enum LocationPermission
{
    Denied,
    Granted,
    ShouldAsk,
}

public enum LocationStatus
{
    Stopped,
    Initializing,
    Running,
    Failed,
}

/// <summary>What tells the game where it is played.</summary>
public interface ILocationDevice
{
    LocationPermission Permission { get; }
    void AskPermission(Action answered);

    /// <summary>The player lets the device know where it is.</summary>
    bool IsEnabled { get; }

    void Start();
    void Stop();
    LocationStatus Status { get; }

    /// <summary>Latitude, longitude, altitude and accuracy, while it is running.</summary>
    LocationManager.LocationData Reading { get; }

    /// <summary>The player counts as being in a store, wherever it is.</summary>
    bool IsInStore => false;
}

/// <summary>Desktops can't tell where they are: their players shop in their home branch.</summary>
sealed class HomeLocation : ILocationDevice
{
    static LocationManager.LocationData? Home =>
        ThePlayer.GetStoreID() is { Length: > 0 } home
            ? GeoLocationDownloader.GetInstance().geoLocationData?.GeoData.Find(s => s.storeID == home)
            : null;

    /// <summary>Also while the list of stores is still to come, or if the branch lies in another country, whose list isn't kept.</summary>
    public bool IsInStore => !string.IsNullOrEmpty(ThePlayer.GetStoreID());

    public LocationPermission Permission => LocationPermission.Granted;

    public void AskPermission(Action answered) => answered();

    public bool IsEnabled => Home != null;

    public void Start() { }

    public void Stop() { }

    public LocationStatus Status => Home != null ? LocationStatus.Running : LocationStatus.Failed;
    public LocationManager.LocationData Reading =>
        new()
        {
            storeID = ThePlayer.GetStoreID(),
            latitude = Home?.latitude ?? 0,
            longitude = Home?.longitude ?? 0,
        };
}
