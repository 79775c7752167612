/*
 * Talks to the test server about stores: their places and groups, their weekly scores and the
 * players who call them home. Loading is asynchronous, so Hear runs frames until the data is
 * there, and Answer turns a callback into a return value. The second test builds on its own
 * earlier steps, as it compares the follower count before and after a player moves in.
 */
namespace Varoland.Tests;

public sealed class StoreServiceTests : OnlineHost
{
    [Fact]
    public void StoresAreLoadedOnceAndKept()
    {
        TheLanguage.AreaCountryCode = Language.DE;
        var stores = GeoLocationDownloader.GetInstance();
        var groups = HomeBranchDownloader.GetInstance();
        stores.Load(CountryCode.DE);
        groups.Load(CountryCode.DE);
        Hear(() => stores.geoLocationData != null && groups.homeBranchData != null);
        var (known, date) = (stores.geoLocationData!, stores.geoLocationData!.LastModified);
        Assert.Contains(known.GeoData, static s => s is { City: "Berlin", Latitude: > 52 and < 53, Longitude: > 13 and < 14 });
        // Each store stands in one group of each scale.
        foreach (var scale in groups.homeBranchData!.Groups.GroupBy(static g => g.Z))
            Assert.Equal(known.GeoData.Count, scale.SelectMany(static g => g.M!).Select(static m => m.S).Distinct().Count());

        // Nothing is new: what was kept is good.
        stores.geoLocationData = null;
        // Waiting for the event rather than for the data makes sure that the second load has
        // really settled.
        int settled = 0;
        stores.OnLoadFinished.Listen(host, () => settled++);
        stores.Load(CountryCode.DE);
        Hear(() => settled > 0);
        // A different object with the same count, date and fourth store shows that the data was
        // read back from what was kept.
        Assert.NotSame(known, stores.geoLocationData);
        Assert.Equal((known.GeoData.Count, date), (stores.geoLocationData!.GeoData.Count, stores.geoLocationData.LastModified));
        Assert.Equal(known.GeoData[3].ToString(), stores.geoLocationData.GeoData[3].ToString());
    }

    [Fact]
    public void StoresCompeteForTheWeek()
    {
        var service = new HomeBranchWebService();
        var around = Answer<List<StoreHighScore>?>(done => service.GetStoreHighscore("DE0102", done))!;
        Assert.Contains(around, static s => s.StoreCode == "DE0102");
        // Sorting by points must not change the sequence of ranks, so the list arrives best first
        // and the ranks agree with the points.
        Assert.Equal(around.OrderByDescending(static s => s.Points).Select(static s => s.Rank), around.Select(static s => s.Rank));
        var store = Answer<Store?>(done => service.GetStoreInfo("DE0102", done))!;
        // Both calls must tell the same score for the store.
        Assert.Equal(
            ("Berlin", around.Find(static s => s.StoreCode == "DE0102")!.Points),
            (store.City, (int)store.ThisWeekHighscorePoints)
        );

        // Whoever makes it their home is counted, and the server remembers since when.
        var player = Join("Anna");
        player.StoreID = "DE0102";
        Assert.True(Answer<bool>(done => new UserWebService().UpdateUser(player, done)));
        // The count is compared with the one fetched before the update, so stores that already
        // have followers do no harm.
        Assert.Equal(store.NumberOfFollowers + 1, Answer<Store?>(done => service.GetStoreInfo("DE0102", done))!.NumberOfFollowers);
        Assert.True(
            DateTime.TryParse(Answer<bool, PlayerEntity?>(done => new UserWebService().GetUser(player.Id, done)).Item2!.HFC, out _)
        );

        // Whoever comes with a home from another server has just moved in here.
        var guest = new PlayerEntity
        {
            Name = "Ben",
            StoreID = "DE0102",
            HFC = "2020-01-01T00:00:00",
        };
        // The guest claims a date in 2020, but the server must put its own in place of it. Only
        // year and month are compared, as the exact moment is not known here.
        Assert.StartsWith($"{Clock.Wall():yyyy-MM}", Answer<PlayerEntity?>(done => new UserWebService().CreateUser(guest, done))!.HFC);

        // An unknown store gives null in both calls, not an empty result.
        Assert.Null(Answer<Store?>(done => service.GetStoreInfo("nowhere", done)));
        Assert.Null(Answer<List<StoreHighScore>?>(done => service.GetStoreHighscore("nowhere", done)));
    }
}
