using System.Globalization;

namespace Backend;

/// <summary>How the stores do this week, which is what their followers achieve.</summary>
sealed class BranchWeeks : IKeepingResource
{
    const int SHOWN_AROUND = 6;

    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapGet("/varobranches/highscore", (string varoBranchCode) =>
        {
            if (MadeUpBranches.All.Find(b => b.Code == varoBranchCode) is not { } self)
                return Results.NotFound();
            var ranked = Branches
                .Of(self.Country)
                .OrderByDescending(b => PointsOf(b, data))
                .Select(
                    (b, i) =>
                        new
                        {
                            CountryCode = b.Country,
                            Points = PointsOf(b, data),
                            Rank = i + 1,
                            StoreCode = b.Code,
                        }
                )
                .ToList();
            int first = Math.Clamp(
                ranked.FindIndex(r => r.StoreCode == self.Code) - SHOWN_AROUND,
                0,
                Math.Max(0, ranked.Count - 2 * SHOWN_AROUND - 1)
            );
            return Results.Ok(ranked.Skip(first).Take(2 * SHOWN_AROUND + 1));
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
                        ThisWeekHighscorePoints = PointsOf(b, data),
                        NumberOfFollowers = b.Chance(180) + Followers(b, data),
                    }
                ));
    }

    static int Followers(Branch branch, Database data) => (int)data.Number($"select count(*) from players where home = {branch.Code}");

    /// <summary>Others play, too; everybody starts again each week.</summary>
    static int PointsOf(Branch branch, Database data) =>
        200 + branch.Chance(9000, ISOWeek.GetWeekOfYear(DateTime.Now)) + Followers(branch, data) * 250;
}
