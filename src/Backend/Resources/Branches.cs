using System.Globalization;

namespace Backend;

/// <summary>A store of the chain.</summary>
sealed record Branch(string Country, string Code, string City, int? Zip, string Street, int Number, double Latitude, double Longitude)
{
    /// <summary>A number that stays the same for a store, from 0 on.</summary>
    public int Chance(int below, int salt = 0) =>
        (int)((uint)(Code.Aggregate(17 + salt, static (sum, c) => sum * 31 + c) * 2654435761u) % (uint)below);
}

/// <summary>The chain's stores: where they are, and how they stand together on a map.</summary>
sealed class Branches : IResource
{
    const int FIRST_ZOOM = 3;
    const int LAST_ZOOM = 18;

    /// <summary>How near markers may stand, as a part of a map's tile.</summary>
    const double CROWDED = 0.22;

    /// <summary>When the list changed last.</summary>
    static readonly DateTimeOffset Changed = new(2026, 1, 12, 8, 0, 0, TimeSpan.Zero);

    sealed record Point(double X, double Y);

    sealed record Member(Point P, string S);

    sealed record Group(Point C, Member[] M, Point Tp, int Z);

    /// <summary>By country. To find them takes long, and anybody can ask again and again.</summary>
    static readonly Dictionary<string, Lazy<Group[]>> Groups = MadeUpBranches
        .All.GroupBy(static b => b.Country)
        .ToDictionary(
            static country => country.Key,
            static country => new Lazy<Group[]>(() =>
                [.. Enumerable.Range(FIRST_ZOOM, LAST_ZOOM - FIRST_ZOOM + 1).SelectMany(zoom => GroupsOf([.. country], zoom))]
            ),
            StringComparer.OrdinalIgnoreCase
        );

    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("/geolocation/list", (string countryCode, HttpContext context) => Fresh(context, () => Of(countryCode)
                    .Select(static b => new
                    {
                        b.City,
                        b.Latitude,
                        b.Longitude,
                        StoreCode = b.Code,
                        StreetAdditional = "",
                        StreetName = b.Street,
                        StreetNumber = b.Number,
                        b.Zip,
                    })));

        api.MapGet("/geolocation/groups", (string countryCode, HttpContext context) =>
            Fresh(context, () => Groups.GetValueOrDefault(countryCode)?.Value ?? [])
        );
    }

    public static IEnumerable<Branch> Of(string country) =>
        MadeUpBranches.All.Where(b => string.Equals(b.Country, country, StringComparison.OrdinalIgnoreCase));

    static IResult Fresh<T>(HttpContext context, Func<IEnumerable<T>> answer)
    {
        var headers = context.Request.GetTypedHeaders();
        context.Response.GetTypedHeaders().LastModified = Changed;
        return headers.IfModifiedSince >= Changed ? Results.StatusCode(StatusCodes.Status304NotModified) : Results.Ok(answer());
    }

    /// <summary>Stores whose markers would lie on each other share one.</summary>
    static IEnumerable<Group> GroupsOf(IReadOnlyList<Branch> all, int zoom)
    {
        double near = 360 / Math.Pow(2, zoom) * CROWDED;
        var left = all.ToList();
        while (left.Count > 0)
        {
            var first = left[0];
            var members = left.FindAll(b =>
                Math.Abs(b.Longitude - first.Longitude) < near
                && Math.Abs(b.Latitude - first.Latitude) < near * Math.Cos(first.Latitude * Math.PI / 180)
            );
            left.RemoveAll(members.Contains);
            var middle = new Point(members.Average(static b => b.Longitude), members.Average(static b => b.Latitude));
            yield return new(middle, [.. members.Select(static b => new Member(new(b.Longitude, b.Latitude), b.Code))], middle, zoom);
        }
    }
}
