namespace Varoland;

/// <summary>A store's points of this week.</summary>
public sealed class StoreHighScore
{
    public string? CountryCode { get; set; }
    public int Points { get; set; }

    /// <summary>1 is the best.</summary>
    public int Rank { get; set; }

    public string? StoreCode { get; set; }
}

/// <summary>All that the server tells of one store.</summary>
public sealed class Store
{
    public string? StoreCode { get; set; }
    public double Longitude { get; set; }
    public double Latitude { get; set; }
    public string? StreetNumber { get; set; }
    public string? StreetName { get; set; }
    public string? StreetAdditional { get; set; }
    public int? Zip { get; set; }
    public string? City { get; set; }
    public string? OpeningHours { get; set; }
    public long ThisWeekHighscorePoints { get; set; }

    /// <summary>Players whose home it is.</summary>
    public int NumberOfFollowers { get; set; }

    [System.Text.Json.Serialization.JsonIgnore]
    public Action? OnStoreClicked { get; set; }
}
