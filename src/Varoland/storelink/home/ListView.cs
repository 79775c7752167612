/*
 * Fills the scrolling list of stores and reports which one was clicked. InitView comes first, as
 * it measures the template and sets up the scroll view; UpdateData then only exchanges the stores.
 */
namespace Varoland;

/// <summary>All stores of the country below each other.</summary>
public sealed partial class ListView : ViewBase
{
    readonly StoreView storeView = new();
    StoreEntry template = null!;
    SceneObject nothing = null!;

    public void InitView(List<LocationManager.LocationData> stores, Action<string> onClick)
    {
        nothing.Active = template.Object.Active = false;
        storeView.ElementSize = template.Object.Rect!.Height + UISocialMenuTabHomeBranch.GAP;
        storeView.Clicked = store => onClick(store.storeID!);
        storeView.InitScrollView(stores, template, refresh: false);
    }

    public void UpdateData(List<LocationManager.LocationData> stores)
    {
        // The notice shows only here, for an empty result; InitView hides it even when given no
        // stores.
        nothing.Active = stores.Count == 0;
        storeView.ScrollRect.VerticalPosition = 1;
        storeView.ChangeData(stores);
    }
}
