using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Varoland;

public sealed partial class LocationManager
{
    /// <summary>How a lookup ended.</summary>
    public enum ErrorCode
    {
        NotEnable,
        Successful,
        Failed,
        TimeOut,
    }

    /// <summary>A place on the globe: where the device is, or one of the chain's stores.</summary>
    public sealed class LocationData : IComparable<LocationData>
    {
        public float latitude;
        public string? storeID;
        public float longitude;
        public float Altitude;
        public ErrorCode ErrorCode;
        public float HorizontalAccuracy;
        public int? StreetNumber;
        public string? StreetName;
        public string? StreetAdditional;
        public int? Zip;
        public string? City;
        public string? OpeningHours;

        public float Latitude
        {
            get => latitude;
            set => latitude = value;
        }
        public float Longitude
        {
            get => longitude;
            set => longitude = value;
        }
        public string? StoreID
        {
            get => storeID;
            set => storeID = value;
        }

        /// <summary>Says in a word how the lookup ended.</summary>
        [NotSaved]
        public object? Tag { get; set; }

        [SuppressMessage("Design", "CA1036", Justification = "Places are only ever sorted.")]
        public int CompareTo(LocationData? other)
        {
            if (ReferenceEquals(this, other))
                return 0;
            if (other is null)
                return 1;
            return (latitude, longitude, Altitude, ErrorCode, HorizontalAccuracy).CompareTo(
                (other.latitude, other.longitude, other.Altitude, other.ErrorCode, other.HorizontalAccuracy)
            );
        }

        public override string ToString() =>
            string.Format(
                CultureInfo.InvariantCulture,
                "Long: {0}, Lat: {1}, Alt: {2}, Hor: {3}, Addr: {4} {5}, City: {6} {7}",
                longitude,
                latitude,
                Altitude,
                HorizontalAccuracy,
                StreetName,
                StreetNumber,
                City,
                Zip
            );
    }

    /// <summary>What the asker of a lookup wants to hear of.</summary>
    public sealed class LocationService
    {
        public Action<LocationData>? OnLocation { get; init; }
        public Action? OnLocationSearching { get; init; }
    }

    /// <summary>Whether the player stands near a store.</summary>
    public sealed class NearMarketData
    {
        /// <summary>In kilometres.</summary>
        public float Distance { get; init; }

        public bool IsNear { get; init; }

        /// <summary>The store, or where the player is if there is none near.</summary>
        public LocationData? MyData { get; init; }

        /// <summary>Why the player's place is unknown.</summary>
        public ErrorCode? ErrorMsg { get; init; }

        public override string ToString() =>
            string.Format(
                CultureInfo.InvariantCulture,
                "[IsNear: {0}, Distance: {1}, ErrorMsg: {2}, Data: {3}]",
                IsNear,
                Distance,
                ErrorMsg,
                MyData
            );
    }
}
