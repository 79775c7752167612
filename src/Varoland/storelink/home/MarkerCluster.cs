/*
 * Keeps the store markers of a map in step with its zoom. InitMarkers stores the data and the
 * callback, listens for zoom changes and draws once itself, as no change may come. UpdateMarker
 * then replaces all markers under its tag with the groups made for the present zoom.
 */
namespace Varoland;

/// <summary>Shows on a map how the stores stand together at its present scale.</summary>
public sealed class MarkerCluster : Component
{
    const string TAG = "MarketTag";
    static readonly Vector2 Centered = new(0.5f);

    HomeBranchDownloader.HomeBranchData? markers;
    Action<List<string>>? onMarkerClick;

    MapView Map => field ??= Get<MapView>()!;

    public void InitMarkers(HomeBranchDownloader.HomeBranchData? markers, Action<List<string>> markerClickCallback)
    {
        (this.markers, onMarkerClick) = (markers, markerClickCallback);
        Map.OnChangeZoom.Listen(this, UpdateMarker);
        UpdateMarker();
    }

    public void UpdateMarker()
    {
        Map.RemoveMarkers(TAG);
        Host.Log.Info("Add Markers to List for Zoom:");
        // The first groups lie on top.
        foreach (var group in (markers?.Groups ?? []).Where(g => g.Z == Map.Zoom).Reverse())
        {
            // A group without a place is left out, and so is one whose picture can't be found; the
            // rest are still drawn.
            if (group.C is not { } place)
            {
                Host.Log.Info("Group is null");
                continue;
            }
            // One member or none counts as a single store, which is aligned at (0.5, 0) instead of
            // the centre.
            bool isGroup = group.M is { Length: > 1 };
            if (Host.Pictures?.Find("Textures/Map/marker_" + (isGroup ? "group" : "store")) is not { } picture)
            {
                Host.Log.Info(isGroup ? "Marker Texture is null" : "Store texture is null");
                continue;
            }
            Map.Add(
                new()
                {
                    Place = MapPoint.At(place.X, place.Y),
                    Tag = TAG,
                    Zooms = (group.Z, group.Z),
                    Alignment = isGroup ? Centered : new(0.5f, 0),
                    Picture = picture,
                    OnClick = () => onMarkerClick?.Invoke([.. (group.M ?? []).Select(static m => m.S ?? "")]),
                }
            );
        }
    }
}
