/*
 * Finds the device's position and compares it with the chain's store list. Each lookup passes
 * CheckPermission and then runs as the routine InitLocationService, which starts the device, waits
 * in stages and reports through the callbacks of LocationService. IsNearMarket builds on this and
 * measures the distance to each store that GeoLocationDownloader holds. isRunning keeps lookups
 * from overlapping, and runUpdate keeps the repeating loop alive.
 */
namespace Varoland;

/// <summary>Asks the device where it is, one lookup at a time, and tells whether one of the chain's stores is near.</summary>
public sealed partial class LocationManager : Singleton<LocationManager>
{
    /// <summary>From how many kilometres on a store counts as left.</summary>
    public const float LOCATION_CHECK_DISTANCE = 0.25f;

    internal const string CHECKED = "BARCODELOCATIONCHECK";
    const float EARTH_RADIUS = 6373;
    /// <summary>
    /// Pi / 180, which turns degrees into radians.
    /// </summary>
    const float RADIANS = 0.017453292f;

    /// <summary>Seconds of patience in each stage of a lookup.</summary>
    static readonly int[] timeOut = [1, 3, 5];

    LocationData? cachedLocationData;
    /// <summary>
    /// True from just before Device.Start until after Device.Stop; a lookup begun meanwhile is
    /// refused.
    /// </summary>
    bool isRunning;
    bool runUpdate;

    public ILocationDevice Device { get; set; } = new HomeLocation();

    protected override void Started()
    {
        CheckPermissions();
        TheOptions.SetInt(CHECKED, 1);
    }

    // ---- may the game know? ----

    public void CheckPermissions() => CheckPermission(null, null);

    /// <summary>A player who may still be asked is asked until the answer is clear.</summary>
    public void CheckPermission(Action? onDenied, Action? onGranted)
    {
        switch (Device.Permission)
        {
            case LocationPermission.ShouldAsk:
                // The permission is read afresh after the answer, and the same two callbacks are
                // passed on.
                Device.AskPermission(() => CheckPermission(onDenied, onGranted));
                break;
            case LocationPermission.Granted:
                onGranted?.Invoke();
                break;
            default:
                onDenied?.Invoke();
                break;
        }
    }

    // ---- lookups ----

    public void GetLocationAsync(LocationService callback) =>
        CheckPermission(
            () =>
            {
                Host.Log.Info("Permission denied");
                callback.OnLocation?.Invoke(new() { ErrorCode = ErrorCode.NotEnable });
            },
            () =>
            {
                Host.Log.Info("Permission granted");
                StartRoutine(InitLocationService(callback));
            }
        );

    /// <summary>Looks again and again, until <see cref="StopAsync"/> or until whoever asks has gone.</summary>
    public void GetLocationAsync(LocationService callback, float updateTime, IMortal asker)
    {
        const string updates = "updates";
        // Ends an earlier loop, so that two don't report side by side. runUpdate must be true
        // before the new loop starts, as it is tested first.
        StopRoutines(updates);
        runUpdate = true;
        StartRoutine(InitLocationServiceUpdate(callback, updateTime, asker), updates);
    }

    /// <summary>
    /// Only lowers the flag: the loop notices after its current wait, and a lookup already under
    /// way still reports.
    /// </summary>
    public void StopAsync() => runUpdate = false;

    /// <summary>What the latest reading of this found; reading it has it looked up anew.</summary>
    public LocationData? CurrentLocation
    {
        get
        {
            // The value returned is from an earlier lookup, and null at first. Failed lookups are
            // stored too, so check its ErrorCode before using the coordinates.
            var known = cachedLocationData;
            StartRoutine(InitLocationService(new() { OnLocation = found => cachedLocationData = found }));
            return known;
        }
    }

    IEnumerator<Wait> InitLocationServiceUpdate(LocationService callback, float updateTime, IMortal asker)
    {
        while (runUpdate)
        {
            // Waiting comes first, so the first lookup starts only after updateTime.
            yield return Wait.Seconds(updateTime);
            if (asker.IsDestroyed)
                yield break;
            // A turn is skipped while a lookup runs; otherwise the callback would hear NotEnable
            // from the refusal.
            if (runUpdate && !isRunning)
                StartRoutine(InitLocationService(callback));
        }
    }

    IEnumerator<Wait> InitLocationService(LocationService callback)
    {
        callback.OnLocationSearching?.Invoke();
        if (isRunning)
        {
            // Shares its code with a device that is switched off; only the Tag tells the two
            // apart.
            Tell(ErrorCode.NotEnable, "Not isRunning");
            yield break;
        }
        if (!Device.IsEnabled)
        {
            Host.Log.Info("Not granted");
            Tell(ErrorCode.NotEnable, "Not Enable");
            yield break;
        }
        isRunning = true;
        Device.Start();
        // The finally block must run however the lookup ends, even if a callback throws: were
        // isRunning left true, every later lookup would be refused.
        try
        {
            // The budget counts single seconds, and each later stage first waits its whole length
            // once more. With 1, 3 and 5 that makes 1 + 3 + 3 + 5 + 5 = 17 seconds until the
            // timeout. The status is looked at only between waits.
            for (int stage = 0, budget = timeOut[0]; Device.Status == LocationStatus.Initializing && budget > 0; )
            {
                yield return Wait.Seconds(1);
                if (--budget > 0)
                    continue;
                if (stage + 1 < timeOut.Length)
                {
                    budget = timeOut[++stage];
                    yield return Wait.Seconds(budget);
                }
                else
                {
                    Host.Log.Info("Location Timeout");
                    // The budget is 0 here, so the loop ends. If the device started running during
                    // the last wait, the callback hears the reading as well.
                    Tell(ErrorCode.TimeOut, null);
                }
            }
            // An answer that comes with the timeout still counts.
            if (Device.Status == LocationStatus.Running)
            {
                // A new LocationData starts with ErrorCode NotEnable, so success has to be written
                // into the reading.
                var found = Device.Reading;
                Host.Log.Info($"Get Location : {found.longitude} {found.latitude}");
                (found.ErrorCode, found.Tag) = (ErrorCode.Successful, "Successful");
                callback.OnLocation?.Invoke(found);
            }
            else if (Device.Status == LocationStatus.Failed)
            {
                Host.Log.Info("LOcation failed");
                Tell(ErrorCode.Failed, "Failed");
            }
        }
        finally
        {
            Device.Stop();
            isRunning = false;
        }

        void Tell(ErrorCode code, string? tag) => callback.OnLocation?.Invoke(new() { ErrorCode = code, Tag = tag });
    }

    // ---- is a store near? ----

    /// <summary>Answers for every store within so many kilometres, or once that there is none.</summary>
    public void IsNearMarket(Action<NearMarketData>? isNear, Action? onLocationStart, float offsetRange)
    {
        // Answers within the call, without asking for permission or calling onLocationStart.
        if (Device.IsInStore)
        {
            isNear?.Invoke(new() { IsNear = true, MyData = Device.Reading });
            return;
        }
        GetLocationAsync(
            new()
            {
                OnLocationSearching = onLocationStart,
                OnLocation = here =>
                {
                    if (here.ErrorCode != ErrorCode.Successful)
                    {
                        isNear?.Invoke(new() { MyData = here, ErrorMsg = here.ErrorCode });
                        return;
                    }
                    // A list that hasn't come yet counts as empty, so the answer is that no store
                    // is near. Stores keep the list's order, not that of their distance.
                    var near = (GeoLocationDownloader.GetInstance().geoLocationData?.GeoData ?? [])
                        .Select(store => (Store: store, Distance: Distance(here, store)))
                        .Where(s => s.Distance <= offsetRange)
                        .ToList();
                    foreach (var (store, distance) in near)
                        isNear?.Invoke(
                            new()
                            {
                                IsNear = true,
                                Distance = distance,
                                MyData = store,
                            }
                        );
                    // Distance stays 0 and ErrorMsg null here, so IsNear must be read first.
                    if (near.Count == 0)
                        isNear?.Invoke(new() { MyData = here });
                },
            }
        );
    }

    /// <summary>In kilometres, over the globe.</summary>
    public static float Distance(LocationData from, LocationData to)
    {
        // The haversine formula: 0.002 degrees of latitude alone give about 0.22 km, inside the
        // limit of 0.25, and 0.003 give about 0.33, outside it.
        float up = (to.latitude - from.latitude) * RADIANS,
            aside = (to.longitude - from.longitude) * RADIANS;
        // The cosines shrink steps in longitude away from the equator: at latitude 60, 0.004
        // degrees count like 0.002 of latitude.
        float a =
            MathF.Pow(MathF.Sin(up / 2), 2)
            + MathF.Cos(from.latitude * RADIANS) * MathF.Cos(to.latitude * RADIANS) * MathF.Pow(MathF.Sin(aside / 2), 2);
        return EARTH_RADIUS * 2 * MathF.Atan2(MathF.Sqrt(a), MathF.Sqrt(1 - a));
    }
}
