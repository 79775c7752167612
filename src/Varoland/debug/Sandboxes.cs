namespace Varoland;

// For developers, to try one thing at a time: add one to an object of a scene in code, start the game, call what it offers from there.
// The game itself uses none of them.

/// <summary>Pretends that the market is open, in German.</summary>
public sealed class SandboxQXW : Component
{
    protected override void Started()
    {
        Scenes.Current = Scene.MARKET;
        TheLanguage.SetLanguage(Language.DE);
    }
}

/// <summary>Pretends that the market is open.</summary>
public sealed class SandboxZKQ : Component
{
    protected override void Started() => Scenes.Current = Scene.MARKET;
}

/// <summary>Starts the pug hunt and tells in the log how it goes.</summary>
public sealed class SandboxVQJ : Component
{
    static SpecialEventManager Events => SpecialEventManager.GetInstance();

    public void StartDelayed()
    {
        Host.Log.Info("StartDelayed");
        Events.StartEvent(SpecialEventTag.PUG_HUNT);
        Events.OnSpecialEventStartEvent.Listen(this, OnPugHuntStart);
        Events.OnSpecialEventEndEvent.Listen(this, OnPugHuntEnd);
    }

    void OnPugHuntStart(SpecialEvent e) => Host.Log.Info("OnPugHuntStart: " + e);

    void OnPugHuntEnd(SpecialEvent e) => Host.Log.Info($"OnPugHuntEnd: {e} ({e.IsSuccessful})");
}

/// <summary>Tries a timer, places and the services of the development server.</summary>
public sealed class SandboxWzq : Component
{
    const float NEAR = 0.05f;
    const float TURN_DELAY = 0.4f;

    /// <summary>Asks the development server for one path and logs what comes.</summary>
    sealed class Probe : VaroWebService
    {
        public Probe() => Endpoint = Endpoints.Get(ENDPOINT_TEST);

        public HttpRequest Get(string path, string country, Action<WebAnswer?> answered) =>
            CreateRequest(GetUri(path, QUERY_PARAMETER_COUNTRY_CODE + country), (_, answer) => answered(answer))
                .AddHeader(HEADER_FIELD_AUTHORIZATION, Security.GetAuthHeader(""));
    }

    int m_RepeatCount;

    public required GameTimer timer { get; init; }
    public required Text text { get; init; }
    public required Image img { get; init; }

    protected override void Started()
    {
        Scenes.Current = Scene.MARKET;
        timer.OnProgress += progress => text.Value = $"{(int)(progress * 10)}";
    }

    public void CheckLocation() =>
        LocationManager
            .GetInstance()
            .IsNearMarket(
                found => text.Value += FormattableString.Invariant($"{found.IsNear} d: {found.Distance} m: {found.MyData} \n"),
                null,
                NEAR
            );

    public void StartRepeating()
    {
        Host.Log.Info($"User: {++m_RepeatCount}");
        ThePlayer.CreatePlayer();
    }

    public void DownloadMarketData() =>
        new Probe()
            .Get("geolocation/list", "de", answer =>
                Host.Log.Info(answer is { Status: < 400 } ? "text" + answer.Text : answer?.Reason ?? "no answer")
            )
            .Send();

    /// <summary>Shows how the server packs what it sends.</summary>
    public void GetGZIPData()
    {
        Host.Log.Info("start request");
        var request = new Probe().Get("geolocation/groups", "es", answer =>
        {
            Host.Log.Info($"finish request {answer?.Status} {answer?.Headers.GetValueOrDefault("Content-Encoding")}");
            if (answer != null)
                Host.Log.Info($"{answer.Text} {answer.Body.Length} bytes");
        });
        Host.Log.Info("start sending" + request.Uri);
        request.Send();
    }

    /// <summary>Measures all ways to stores while a picture turns: it shouldn't stutter.</summary>
    public void ThreadStressTest()
    {
        img.Object.Tween(
            1,
            t => img.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, t * MathF.Tau / 4),
            "easeInOutBack",
            TURN_DELAY,
            pingPong: true
        );
        var stores = GeoLocationDownloader.GetInstance().geoLocationData?.GeoData ?? [];
        LocationManager
            .GetInstance()
            .GetLocationAsync(
                new()
                {
                    OnLocation = here =>
                    {
                        foreach (var store in stores)
                        {
                            bool isNear = LocationManager.Distance(here, store) < NEAR;
                            Host.Log.Info(isNear ? "Is Near" : "Is Not Near");
                            if (isNear)
                                return;
                        }
                    },
                }
            );
    }
}

/// <summary>Marks a scene in which notifications are tried.</summary>
public sealed class NotificationsTest : Component;
