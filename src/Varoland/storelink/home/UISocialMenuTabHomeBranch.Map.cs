/*
 * Fills the map with town names, markers for groups of stores, and the player's own position.
 * InitMarkers works on storeLocations, so the list has to be set up before it. FollowPlayer brings
 * positions to OnLocation, which places, moves or removes the player's marker. Both ways meet in
 * isCentered, which lets the map be centred once and then leaves it to the player.
 */
namespace Varoland;

// The map beside the list.
public sealed partial class UISocialMenuTabHomeBranch
{
    public static float CurrentMarkerScale => 1.2f;
    public const int ONLINE_MAP_ZOOM_LEVEL_DETAIL = 12;
    public const float ONLINE_MAP_LOCATION_DEFAULT_LONGITUDE = 13.4f;
    public const float ONLINE_MAP_LOCATION_DEFAULT_LATITUDE = 52.5f;

    const string HERE = "Here";
    const float LOOK_SECONDS = 0.5f;
    const float NEAR_KILOMETRES = 50;

    MapView map = null!;
    MarkerCluster groupMarkers = null!;
    /// <summary>
    /// Null as long as no position is known.
    /// </summary>
    MapMarker? currentPositionMarker;
    /// <summary>
    /// Set by Center; cleared when the page resumes and when a position appears after there was
    /// none.
    /// </summary>
    bool isCentered;

    void InitMarkers()
    {
        map.Settle(storeLocations);
        NameTowns();
        groupMarkers.InitMarkers(HomeBranchDownloader.GetInstance().homeBranchData, OnMarkerClick);
        // With a marker there, the player's position decides the centre, and the default must not
        // come before it.
        if (currentPositionMarker == null)
            CenterDefault();
    }

    /// <summary>The name of a small town gives way to a larger one's beside it.</summary>
    void NameTowns()
    {
        const string towns = "Towns";
        const int lowest = 6,
            last = 12,
            apart = 90;
        map.RemoveMarkers(towns);
        var named = new List<MapPoint>();
        // Largest first, so that each town is measured against the larger ones already named.
        foreach (var town in map.Towns.OrderByDescending(static t => t.Stores))
        {
            var place = new MapPoint(town.X, town.Y);
            // Distance in widths of the world, where a step up or down counts double. The first
            // town has no neighbour and gets 1, the whole width.
            double nearest = named.Select(n => Math.Max(Math.Abs(n.X - place.X), 2 * Math.Abs(n.Y - place.Y))).DefaultIfEmpty(1).Min();
            // Each zoom level doubles distances, so this finds the first at which the names are 90
            // apart. If they are 0.5 apart at level 0, log2(90 / 0.5) is about 7.5, giving level
            // 8, where they are 128 apart. Towns on the same spot give infinity, which is clamped
            // to 12.
            int first = (int)Math.Clamp(Math.Ceiling(Math.Log2(apart / (nearest * Art.Land.TILE))), lowest, last);
            named.Add(place);
            map.Add(
                new()
                {
                    Place = place,
                    Tag = towns,
                    Zooms = (first, last),
                    Scale = 0.38f,
                    Label = town.Name,
                    Alignment = new(0.5f, 2.4f),
                }
            );
        }
    }

    /// <summary>One store opens; of several the player chooses in the list.</summary>
    void OnMarkerClick(List<string> codes)
    {
        if (codes.Count == 1)
        {
            CreateDialog(codes[0]);
            return;
        }
        // Emptying the box can set off a search that shows all stores, so the choice has to be
        // shown after it.
        searchBox.Clear();
        Show(s => codes.Contains(s.storeID ?? ""));
    }

    void FollowPlayer() =>
        LocationManager.GetInstance().GetLocationAsync(new LocationManager.LocationService { OnLocation = OnLocation }, LOOK_SECONDS, this);

    void OnLocation(LocationManager.LocationData here)
    {
        if (IsDestroyed)
            return;
        if (here.ErrorCode != LocationManager.ErrorCode.Successful)
        {
            if (currentPositionMarker != null)
                map.RemoveMarkers(HERE);
            currentPositionMarker = null;
            CenterDefault();
            return;
        }
        var place = MapPoint.At(here.longitude, here.latitude);
        if (currentPositionMarker == null)
        {
            currentPositionMarker = new()
            {
                Place = place,
                Tag = HERE,
                Picture = Host.Pictures?.Find("Textures/Map/marker"),
                Scale = CurrentMarkerScale,
                OnClick = map.Redraw,
            };
            map.Add(currentPositionMarker);
            // The map may stand at the default place by now; the first real position takes over
            // from it.
            isCentered = false;
        }
        if (!isCentered)
            Center(here);
        // A marker just made has this place already and needs no second drawing.
        if (currentPositionMarker.Place == place)
            return;
        currentPositionMarker.Place = place;
        map.Redraw();
    }

    /// <summary>Once for each look at this page: a player who moves the map is not to be called back.</summary>
    void Center(LocationManager.LocationData place)
    {
        isCentered = true;
        map.SetCenter(place.longitude, place.latitude, ONLINE_MAP_ZOOM_LEVEL_DETAIL);
    }

    void CenterDefault()
    {
        // The fallback below takes the first store, so the list must not be empty.
        if (isCentered || storeLocations.Count == 0)
            return;
        var usual = new LocationManager.LocationData
        {
            longitude = ONLINE_MAP_LOCATION_DEFAULT_LONGITUDE,
            latitude = ONLINE_MAP_LOCATION_DEFAULT_LATITUDE,
        };
        // In other countries there would be nothing to see.
        Center(storeLocations.Exists(s => LocationManager.Distance(s, usual) < NEAR_KILOMETRES) ? usual : storeLocations[0]);
    }
}
