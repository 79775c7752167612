using System.Globalization;

namespace Varoland;

/// <summary>What the server told about a country, and when that was new.</summary>
public abstract class CountryRecord : Entity
{
    public CountryCode CountryCode;
    string? lastModified;

    public DateTimeOffset? LastModified
    {
        get =>
            DateTimeOffset.TryParse(lastModified, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date) ? date : null;
        set => lastModified = value?.ToString("O", CultureInfo.InvariantCulture) ?? lastModified;
    }
}
