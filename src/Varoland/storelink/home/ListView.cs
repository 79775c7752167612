namespace Varoland;

/// <summary>All stores of the country below each other.</summary>
public sealed class ListView : ViewBase
{
    const float Gap = 2;

    StoreView storeView = null!;

    public void InitView(List<LocationManager.LocationData> stores, Action<string> onClick)
    {
        Object.Find("Nothing", inactive: true)!.Active = false;
        storeView = Below<StoreView>(inactive: true)!;
        var template = Below<StoreEntry>(inactive: true)!;
        template.Object.Active = false;
        storeView.ElementSize = template.Object.Rect!.Height + Gap;
        storeView.Clicked = store => onClick(store.storeID!);
        storeView.InitScrollView(stores, template, refresh: false);
    }

    public void UpdateData(List<LocationManager.LocationData> stores)
    {
        Object.Find("Nothing", inactive: true)!.Active = stores.Count == 0;
        storeView.ScrollRect.VerticalPosition = 1;
        storeView.ChangeData(stores);
    }
}

public sealed class StoreView : PooledScrollRect<LocationManager.LocationData, StoreEntry>
{
    public Action<LocationManager.LocationData>? Clicked { get; set; }

    protected override void ElementInitialized(StoreEntry element) => element.StoreClicked += store => Clicked?.Invoke(store);
}

/// <summary>Street and town of a store.</summary>
public sealed class StoreEntry : PooledScrollRectElement<LocationManager.LocationData>
{
    LocationManager.LocationData? store;

    public event Action<LocationManager.LocationData>? StoreClicked;

    protected override void Created() => Get<Button>()!.Clicked += () => StoreClicked?.Invoke(store!);

    public override void Setup(PooledScrollRectElementArgs<LocationManager.LocationData> elementArgs)
    {
        store = elementArgs.data;
        var texts = AllBelow<Text>(inactive: true);
        (texts[0].Value, texts[1].Value) = (Shown(store.StreetName), Shown(store.City));

        static string Shown(string? text) => string.IsNullOrEmpty(text) ? "-" : text;
    }
}

/// <summary>Tells what is written into a field, letter by letter.</summary>
public sealed class Search : Component
{
    InputField SearchBox => field ??= Get<InputField>()!;

    public event Action<string>? OnSearchExpressionChanged;

    protected override void Created() => SearchBox.Changed += text => OnSearchExpressionChanged?.Invoke(text);

    public void Clear() => SearchBox.Text = "";
}
