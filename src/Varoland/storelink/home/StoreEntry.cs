namespace Varoland;

/// <summary>Street and town of a store.</summary>
public sealed partial class StoreEntry : PooledScrollRectElement<LocationManager.LocationData>
{
    readonly Button button = new();
    Text street = null!;
    Text city = null!;
    LocationManager.LocationData? store;

    public Event<Action<LocationManager.LocationData>> StoreClicked { get; } = new();

    protected override void Created() => button.Clicked += () => StoreClicked.Tell(store!);

    public override void Setup(PooledScrollRectElementArgs<LocationManager.LocationData> elementArgs)
    {
        store = elementArgs.data;
        (street.Value, city.Value) = (Shown(store.StreetName), Shown(store.City));

        static string Shown(string? text) => string.IsNullOrEmpty(text) ? "-" : text;
    }
}
