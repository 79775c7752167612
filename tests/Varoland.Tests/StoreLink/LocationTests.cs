/*
 * Tests the location lookup against a simulated phone whose state depends on the host's clock, so
 * that waiting, failing and timing out can be played through in frames. Ask starts a lookup and
 * notes each result in heard with the second it came. The last test goes further and compares the
 * found place with a list of stores. Each test must set the manager's Device before its first
 * lookup.
 */
using static Varoland.LocationManager;

namespace Varoland.Tests;

public sealed class LocationTests : SmallHost
{
    /// <summary>Ready, or broken, so many seconds after it was started.</summary>
    sealed class Phone(Host host, double readyAfter, LocationStatus then = LocationStatus.Running) : ILocationDevice
    {
        /// <summary>
        /// NaN stands for a phone that is off, because 0 could be a real starting time.
        /// </summary>
        double startedAt = double.NaN;

        public LocationPermission Permission { get; set; } = LocationPermission.Granted;
        public Queue<LocationPermission> Answers { get; } = [];
        public bool IsEnabled { get; set; } = true;
        public bool IsOn => !double.IsNaN(startedAt);

        public void Start() => startedAt = host.Clock.Now;

        public void Stop() => startedAt = double.NaN;

        /// <summary>
        /// Nothing has to move the phone on: the state is worked out from the clock at each
        /// reading. With readyAfter 2 it initializes until two seconds after Start and then stays
        /// at the final state.
        /// </summary>
        public LocationStatus Status =>
            !IsOn ? LocationStatus.Stopped
            : host.Clock.Now - startedAt < readyAfter ? LocationStatus.Initializing
            : then;
        public LocationData Reading { get; set; } = At(52.5f, 13.4f);

        /// <summary>
        /// Takes the next prepared answer and reports back at once, within the call. An empty queue
        /// throws, so asking more often than planned fails the test.
        /// </summary>
        public void AskPermission(Action answered)
        {
            Permission = Answers.Dequeue();
            answered();
        }
    }

    readonly List<(int Second, ErrorCode Code)> heard = [];

    static LocationData At(float latitude, float longitude, string? store = null) =>
        new()
        {
            latitude = latitude,
            longitude = longitude,
            storeID = store,
        };

    /// <summary>
    /// Results are kept as whole seconds since begun, which hides the small delay of single frames.
    /// </summary>
    void Ask(double begun) =>
        LocationManager
            .GetInstance()
            .GetLocationAsync(
                new LocationService { OnLocation = found => heard.Add(((int)Math.Round(host.Clock.Now - begun), found.ErrorCode)) }
            );

    [Theory]
    [InlineData(0, LocationStatus.Running, "0 Successful")]
    [InlineData(0.5, LocationStatus.Running, "4 Successful")]
    [InlineData(5.5, LocationStatus.Failed, "6 Failed")]
    [InlineData(16.5, LocationStatus.Running, "17 TimeOut, 17 Successful")]
    [InlineData(99, LocationStatus.Running, "17 TimeOut")]
    public void ItsPatienceGrowsAndEnds(double readyAfter, LocationStatus then, string expected)
    {
        // The phone's state is noticed later than it changes: ready at 0.5 s is heard at 4, failed
        // at 5.5 s is heard at 6. A phone ready at 16.5 s gets both the timeout and the success in
        // second 17, and one that never gets ready hears the timeout alone.
        var phone = new Phone(host, readyAfter, then);
        LocationManager.GetInstance().Device = phone;
        Ask(host.Clock.Now);
        host.Run(20);
        Assert.Equal(expected, string.Join(", ", heard.Select(static h => $"{h.Second} {h.Code}")));
        // However the lookup ends, the phone must be switched off again.
        Assert.False(phone.IsOn);
    }

    [Fact]
    public void WhoHasGoneIsNotLookedForAnyMore()
    {
        LocationManager.GetInstance().Device = new Phone(host, 0);
        var page = new SceneObject("Page");
        // Given an interval, the lookup repeats for as long as the component passed with it lives.
        // Once its page is destroyed, two more seconds must add nothing to the three results.
        LocationManager
            .GetInstance()
            .GetLocationAsync(new LocationService { OnLocation = found => heard.Add((0, found.ErrorCode)) }, 0.5f, page.Add<CanvasGroup>());
        host.Run(1.75);
        Assert.Equal(3, heard.Count);
        page.DestroyNow();
        host.Run(2);
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void OnlyOneLookupRunsAtATime()
    {
        var phone = new Phone(host, 2);
        LocationManager.GetInstance().Device = phone;
        // Reading the property gives null at first but begins a lookup of its own, so the request
        // that follows is refused at once with NotEnable.
        Assert.Null(LocationManager.GetInstance().CurrentLocation);
        Ask(host.Clock.Now);
        Assert.Equal(ErrorCode.NotEnable, Assert.Single(heard).Code);
        host.Run(5);
        Assert.Equal(52.5f, LocationManager.GetInstance().CurrentLocation!.Latitude);
    }

    [Fact]
    public void WhoeverMayBeAskedIsAskedUntilTheAnswerIsClear()
    {
        var phone = new Phone(host, 0) { Permission = LocationPermission.ShouldAsk };
        LocationManager.GetInstance().Device = phone;
        // After ShouldAsk the question is put again, and Denied ends it. The empty queue at the
        // end shows that both answers were used.
        foreach (var answer in new[] { LocationPermission.ShouldAsk, LocationPermission.Denied })
            phone.Answers.Enqueue(answer);
        Ask(0);
        Assert.Equal(ErrorCode.NotEnable, Assert.Single(heard).Code);
        Assert.Empty(phone.Answers);
    }

    [Fact]
    public void EveryStoreInReachIsNear()
    {
        var answers = new List<NearMarketData>();
        void Look() => LocationManager.GetInstance().IsNearMarket(answers.Add, null, LOCATION_CHECK_DISTANCE);
        LocationManager.GetInstance().Device = new Phone(host, 0);
        Look();
        // Without any store data the answer is a plain no, not an error.
        Assert.Equal((false, null), (answers[0].IsNear, answers[0].ErrorMsg));

        answers.Clear();
        // One degree of latitude is about 111 km, so from 52.5 "far" is some 11 km away, "first"
        // about 111 m and "second" at the very spot. Each store in reach gets its own answer, in
        // the order of the list.
        GeoLocationDownloader.GetInstance().geoLocationData = new()
        {
            GeoData = [At(52.6f, 13.4f, "far"), At(52.501f, 13.4f, "first"), At(52.5f, 13.4f, "second")],
        };
        host.Run(0.1);
        Look();
        Assert.Equal(["first", "second"], answers.Select(static a => a.IsNear ? a.MyData!.StoreID : null));
        Assert.Equal(0, answers[1].Distance);
        Assert.Equal(111.2, Distance(At(10, 20), At(11, 20)), 0.1);

        // At a desk, players are where they like to shop.
        answers.Clear();
        host.Run(0.1);
        LocationManager.GetInstance().Device = new HomeLocation();
        Look();
        // The home location has nothing to go by until the player has chosen a store.
        Assert.Equal(ErrorCode.NotEnable, Assert.Single(answers).ErrorMsg);
        // The second home is not in the store data, yet it must be reported as near under its own
        // ID.
        foreach (string home in new[] { "far", "in another country" })
        {
            ThePlayer.SetStoreID(home);
            Look();
            Assert.Equal((true, home), (answers[^1].IsNear, answers[^1].MyData!.StoreID));
        }
    }
}
