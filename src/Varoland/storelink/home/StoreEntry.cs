namespace Varoland;

/// <summary>Street and town of a store.</summary>
public sealed partial class StoreEntry : PooledScrollRectElement<LocationManager.LocationData>
{
    readonly Button button = new();
    Text street = null!;
    Text city = null!;
    LocationManager.LocationData? store;

    public event Action<LocationManager.LocationData>? StoreClicked;

    protected override void Created() => button.Clicked += () => StoreClicked?.Invoke(store!);

    public override void Setup(PooledScrollRectElementArgs<LocationManager.LocationData> elementArgs)
    {
        store = elementArgs.data;
        (street.Value, city.Value) = (Shown(store.StreetName), Shown(store.City));

        static string Shown(string? text) => string.IsNullOrEmpty(text) ? "-" : text;
    }
}
