/*
 * Shows one store as a row of a scrolling list. Setup writes street and city for the store it is
 * given, and a click passes that store on through StoreClicked.
 */
namespace Varoland;

/// <summary>Street and town of a store.</summary>
public sealed partial class StoreEntry : PooledScrollRectElement<LocationManager.LocationData>
{
    readonly Button button = new();
    Text street = null!;
    Text city = null!;
    /// <summary>
    /// Null until the first Setup, and replaced by each later one.
    /// </summary>
    LocationManager.LocationData? store;

    public Event<Action<LocationManager.LocationData>> StoreClicked { get; } = new();

    /// <summary>
    /// The field is read at the click, so one handler serves whichever store the row shows by then.
    /// </summary>
    protected override void Created() => button.Clicked += () => StoreClicked.Tell(store!);

    public override void Setup(PooledScrollRectElementArgs<LocationManager.LocationData> elementArgs)
    {
        store = elementArgs.data;
        (street.Value, city.Value) = (Shown(Address(store.StreetName, store.StreetNumber)), Shown(store.City));

        // A missing text becomes a dash.
        static string Shown(string? text) => string.IsNullOrEmpty(text) ? "-" : text;
    }

    /// <summary>With the house number where the player's country has it.</summary>
    public static string? Address(string? street, object? number) =>
        string.IsNullOrEmpty(street) || number is null or "" ? street
        : GeoLocationDownloader.GetInstance().geoLocationData?.CountryCode
            is CountryCode.GB
                or CountryCode.IE
                or CountryCode.NIE
                or CountryCode.FR
            ? $"{number} {street}"
        : $"{street} {number}";
}
