/*
 * Lists stores as StoreEntry rows and passes the store of a clicked row to Clicked.
 */
namespace Varoland;

public sealed class StoreView : PooledScrollRect<LocationManager.LocationData, StoreEntry>
{
    public Action<LocationManager.LocationData>? Clicked { get; set; }

    protected override void ElementInitialized(StoreEntry element) => element.StoreClicked.Listen(this, store => Clicked?.Invoke(store));
}
