namespace Varoland;

/// <summary>Asks the machine where it stands. Desktops have no service for that: whoever asks hears that it isn't known.</summary>
public sealed class LocationManager
{
    public enum ErrorCode { NotEnable, Successful, Failed, TimeOut }

    public sealed record LocationData(ErrorCode ErrorCode, float Latitude = 0, float Longitude = 0);

    public sealed class LocationService
    {
        public Action<LocationData>? OnLocation { get; init; }
    }

    /// <summary>What a service for locations says.</summary>
    public LocationData Here { get; set; } = new(ErrorCode.NotEnable);

    public static LocationManager GetInstance() => Host.Current.State<LocationManager>();

    public void GetLocationAsync(LocationService service) => service.OnLocation?.Invoke(Here);
}
