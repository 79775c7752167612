/*
 * Supplies the squares of the map by zoom, column and row. Settle takes the stores and makes the
 * land from which squares are drawn; Get looks among the kept squares, then asks the server or
 * draws. What Get obtains is kept until the stores change or too many have gathered.
 */
using System.Globalization;

namespace Varoland;

/// <summary>The squares of which a map is made: from a server if one is set, otherwise drawn.</summary>
sealed class MapTiles(Host host)
{
    const int MOST_KEPT = 300;

    static readonly string Setting = "Scriptables/Endpoints/MAP_TILES";

    readonly Dictionary<(int Zoom, int Column, int Row), Picture?> kept = [];
    readonly Endpoint? server = ResourceManager.GetScriptable<EndpointScriptable>(Setting)?.Endpoint;
    Art.Land land = new([]);
    List<LocationManager.LocationData>? known;

    public IReadOnlyList<(string Name, double X, double Y, int Stores)> Towns => land.Names;

    /// <summary>Stores make towns, which roads join.</summary>
    public void Settle(List<LocationManager.LocationData> stores)
    {
        // Compares the list object and not its contents: stores added to the same list later would
        // go unnoticed.
        if (known == stores)
            return;
        known = stores;
        land = new(
            stores
                .Select(static s => (s.City ?? "", MapPoint.At(s.longitude, s.latitude)))
                .Select(static s => (s.Item1, s.Item2.X, s.Item2.Y))
        );
        // The kept squares may show the former land.
        kept.Clear();
    }

    /// <summary>The square, now or later.</summary>
    public void Get(int zoom, int column, int row, Action<Picture> found)
    {
        var place = (zoom, column, row);
        if (kept.GetValueOrDefault(place) is { } picture)
        {
            found(picture);
            return;
        }
        // Checked before one is added, and all go at once, not just the oldest.
        if (kept.Count > MOST_KEPT)
            kept.Clear();
        if (
            server == null
            || !Uri.TryCreate(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{(server.UseHTTPS ? "https" : "http")}://{server.Host}/{server.Path}{zoom}/{column}/{row}.png"
                ),
                UriKind.Absolute,
                out var address
            )
            || WebService.IsNowhere(address)
        )
        {
            // Here, as with a kept square, found runs before Get returns; with a server it runs
            // later.
            found(Keep(Draw()));
            return;
        }
        // Small files can hold large pictures: no frame waits for them.
        host.Web.Send(new("GET", address), answer =>
            host.Aside(
                () => (answer is { Status: 200 } ? Pixels.Decode(answer.Body) : null)?.Scaled((int)Art.Land.TILE, (int)Art.Land.TILE),
                tile => found(Keep(tile?.ToPicture(address.AbsolutePath) ?? Draw()))
            )
        );

        Picture Draw() => DrawnPictures.Create($"Land {place}", land.Draw(zoom, column, row), isLasting: false);
        // A square drawn because the download failed is kept like the others, so the server is not
        // asked for it again until the store is emptied.
        Picture Keep(Picture made) => kept[place] = made;
    }
}
