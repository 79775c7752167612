using System.Globalization;

namespace Backend;

/// <summary>A store of the chain.</summary>
sealed record Branch(string Country, string Code, string City, int? Zip, string Street, int Number, double Latitude, double Longitude)
{
    /// <summary>A number that stays the same for a store, from 0 on.</summary>
    public int Chance(int below, int salt = 0) =>
        (int)((uint)(Code.Aggregate(17 + salt, static (sum, c) => sum * 31 + c) * 2654435761u) % (uint)below);
}

/// <summary>The chain's stores: where they are, how they stand together on a map, and how their players do this week.</summary>
sealed class Branches : IResource
{
    const int FirstZoom = 3;
    const int LastZoom = 18;
    const int ShownAround = 6;

    /// <summary>How near markers may stand, as a part of a map's tile.</summary>
    const double Crowded = 0.22;

    /// <summary>When the list changed last.</summary>
    static readonly DateTimeOffset Changed = new(2026, 1, 12, 8, 0, 0, TimeSpan.Zero);

    sealed record Point(double X, double Y);

    sealed record Member(Point P, string S);

    sealed record Group(Point C, Member[] M, Point Tp, int Z);

    public void Map(RouteGroupBuilder api, Store store)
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

        api.MapGet("/geolocation/groups", (string countryCode, HttpContext context) => Fresh(context, () =>
            {
                var all = Of(countryCode).ToList();
                return Enumerable.Range(FirstZoom, LastZoom - FirstZoom + 1).SelectMany(zoom => GroupsOf(all, zoom));
            }));

        api.MapGet("/varobranches/highscore", (string varoBranchCode) =>
        {
            if (MadeUpBranches.All.Find(b => b.Code == varoBranchCode) is not { } self)
                return Results.NotFound();
            var ranked = Of(self.Country)
                .OrderByDescending(b => PointsOf(b, store))
                .Select(
                    (b, i) =>
                        new
                        {
                            CountryCode = b.Country,
                            Points = PointsOf(b, store),
                            Rank = i + 1,
                            StoreCode = b.Code,
                        }
                )
                .ToList();
            int first = Math.Clamp(
                ranked.FindIndex(r => r.StoreCode == self.Code) - ShownAround,
                0,
                Math.Max(0, ranked.Count - 2 * ShownAround - 1)
            );
            return Results.Ok(ranked.Skip(first).Take(2 * ShownAround + 1));
        });

        api.MapGet("/varobranches/{code}", (string code) => MadeUpBranches.All.Find(b => b.Code == code) is not { } b
                ? Results.NotFound()
                : Results.Ok(
                    new
                    {
                        StoreCode = b.Code,
                        b.Longitude,
                        b.Latitude,
                        StreetNumber = b.Number.ToString(CultureInfo.InvariantCulture),
                        StreetName = b.Street,
                        StreetAdditional = "",
                        b.Zip,
                        b.City,
                        OpeningHours = b.Chance(3) == 0 ? "7:00 – 22:00" : "8:00 – 20:00",
                        ThisWeekHighscorePoints = PointsOf(b, store),
                        NumberOfFollowers = b.Chance(180) + Followers(b, store).Count(),
                    }
                ));
    }

    static IEnumerable<Branch> Of(string country) =>
        MadeUpBranches.All.Where(b => string.Equals(b.Country, country, StringComparison.OrdinalIgnoreCase));

    static IEnumerable<Player> Followers(Branch branch, Store store) => store.All<Player>().Where(p => p.HF == branch.Code);

    /// <summary>Others play, too; everybody starts again each week.</summary>
    static int PointsOf(Branch branch, Store store) =>
        200 + branch.Chance(9000, ISOWeek.GetWeekOfYear(DateTime.Now)) + Followers(branch, store).Count() * 250;

    static IResult Fresh<T>(HttpContext context, Func<IEnumerable<T>> answer)
    {
        var headers = context.Request.GetTypedHeaders();
        context.Response.GetTypedHeaders().LastModified = Changed;
        return headers.IfModifiedSince >= Changed ? Results.StatusCode(StatusCodes.Status304NotModified) : Results.Ok(answer());
    }

    /// <summary>Stores whose markers would lie on each other share one.</summary>
    static IEnumerable<Group> GroupsOf(IReadOnlyList<Branch> all, int zoom)
    {
        double near = 360 / Math.Pow(2, zoom) * Crowded;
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
