/*
 * Answers where a device pretends to be. GetLocation either returns the chosen place as it is, or
 * walks on from the last answer by a random step and remembers where it got to. The choice is a
 * number: the place itself or one from the list.
 */
namespace Varoland;

/// <summary>Places at which a device can pretend to be.</summary>
public sealed class LocationDebugData : Entity
{
    /// <summary>How far it wanders at each look, in degrees.</summary>
    const float SHORTEST = 0.01f;
    const float LONGEST = 0.5f;

    public sealed class EmulatedLocation
    {
        public LocationManager.ErrorCode errorCode { get; set; } = LocationManager.ErrorCode.Successful;
        public float latitude { get; set; }
        public float longitude { get; set; }
    }

    public sealed class DummyLocation
    {
        public EmulatedLocation location { get; set; } = new();
        public string name { get; set; } = "";
    }

    /// <summary>
    /// Null until the first step. From then on the walk continues from here, even if another place
    /// is chosen meanwhile.
    /// </summary>
    EmulatedLocation? cachedLocation;

    /// <summary>0 is the location itself, then come the others.</summary>
    public int ActiveConfig { get; set; }

    public List<DummyLocation> DummyLocations { get; set; } = [];
    public EmulatedLocation Location { get; set; } = new();
    public CountryCode CountryCode { get; set; } = CountryCode.DE;

    /// <summary>Wanders north-east.</summary>
    public bool RunAutomatically { get; set; }

    /// <summary>
    /// The list starts at 1: 0 looks up index -1, finds nothing and falls back to Location, as does
    /// a number beyond the end.
    /// </summary>
    EmulatedLocation Selected => DummyLocations.ElementAtOrDefault(ActiveConfig - 1)?.location ?? Location;

    public EmulatedLocation GetLocation()
    {
        if (!RunAutomatically)
            return Selected;
        var from = cachedLocation ?? Selected;
        // A new object each time, so the chosen place keeps its coordinates; its error code is the
        // default, Successful.
        return cachedLocation = new() { latitude = from.latitude + Step(), longitude = from.longitude + Step() };

        // Drawn separately for each axis: a random 0.5 gives 0.255 degrees.
        static float Step() => float.Lerp(SHORTEST, LONGEST, Host.Current.Random.NextSingle());
    }
}
