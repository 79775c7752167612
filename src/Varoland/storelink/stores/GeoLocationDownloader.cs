/*
 * Keeps the store list of a country, from a local file and a web service, for the search for near
 * stores and for the home branch. Load notes the country and reads its file; OnLoad sends the
 * saved stamp to the service and puts the new or the saved list into geoLocationData. Listeners of
 * OnLoadFinished are told next, and a new list is then written to its file.
 */
namespace Varoland;

/// <summary>Knows where the chain's stores of the player's country are, also without a network.</summary>
public sealed class GeoLocationDownloader : Singleton<GeoLocationDownloader>, ISaveable<GeoLocationDownloader.GeoLocationData>
{
    /// <summary>A store on the wire.</summary>
    public sealed class JsonGeoData
    {
        public string? City { get; set; }
        public double Latitude { get; set; }
        public double Longitude { get; set; }
        public string? StoreCode { get; set; }
        public string? StreetAdditional { get; set; }
        public string? StreetName { get; set; }
        public int? StreetNumber { get; set; }
        public int? Zip { get; set; }

        /// <summary>
        /// Going from double to float leaves steps of about 0.000004 degrees near latitude 52,
        /// under half a metre. ErrorCode stays at its default, NotEnable, and says nothing about a
        /// store.
        /// </summary>
        public LocationManager.LocationData ToLocation() =>
            new()
            {
                storeID = StoreCode,
                latitude = (float)Latitude,
                longitude = (float)Longitude,
                StreetNumber = StreetNumber,
                StreetName = StreetName,
                StreetAdditional = StreetAdditional,
                Zip = Zip,
                City = City,
            };
    }

    public sealed class JsonGeoLocationList
    {
        public List<JsonGeoData>? Data { get; set; }
    }

    /// <summary>The stores of one country.</summary>
    public sealed class GeoLocationData : CountryRecord
    {
        public List<LocationManager.LocationData> GeoData = [];
    }

    /// <summary>Nothing until the first answer has come.</summary>
    public GeoLocationData? geoLocationData;

    LocationWebService? m_Service;
    CountryCode loadedCountry;

    public Event<Action> OnLoadFinished { get; } = new();

    LocationWebService Service => m_Service ??= new();

    public static string GetFilePath(CountryCode country) => "geodata_" + country;

    public bool CanDoWithout => true;

    public GeoLocationData? GetEntity() => geoLocationData;

    public void OnPreSave(GeoLocationData entity) { }

    public void OnPostSave(GeoLocationData entity) { }

    public void Save(CountryCode country) => SaveUtils.Save(this, GetFilePath(country));

    public void Load(CountryCode country)
    {
        // Set before loading, since OnLoad is given no country and reads it from here.
        loadedCountry = country;
        SaveUtils.Load(this, GetFilePath(country));
    }

    public void OnLoad(GeoLocationData? cached)
    {
        if (TheLanguage.AreaCountryCode is not { } area)
            return;
        var country = cached != null ? loadedCountry : LanguageManager.GetCountryCode(area);
        Service.GetGeoLocationByCountry(country, cached?.LastModified, loaded =>
        {
            // With neither a new nor a saved list this becomes null, and listeners are told all
            // the same, so they must check it.
            geoLocationData = loaded ?? cached;
            OnLoadFinished.Tell();
            if (loaded != null)
                Save(loaded.CountryCode);
        });
    }
}
