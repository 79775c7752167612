using System.Globalization;

namespace Backend;

/// <summary>
/// How the stores do this week. What their followers achieve counts, and those of the best three in a country get a present for it.
/// </summary>
sealed class BranchWeeks : IKeepingResource
{
    const int SHOWN_AROUND = 6;
    const int BEST_OF = 3;

    /// <summary>Who has just moved in waits for another week.</summary>
    const int DAYS_TO_SETTLE = 7;

    /// <summary>Of one player, the latest. Whoever moves on and on would make the list long that everybody's ranking adds up.</summary>
    const int MOST_HOMES = 7;

    /// <summary>What those achieve who aren't there.</summary>
    const int OTHERS = 3000;

    public void Map(RouteGroupBuilder api, Database data)
    {
        // Whoever asks for something first after a week's end closes it, also days later.
        api.AddEndpointFilter(
            (context, next) =>
            {
                Settle(data);
                return next(context);
            }
        );

        api.MapGet("/varobranches/highscore", (string varoBranchCode) =>
            {
                if (MadeUpBranches.All.Find(b => b.Code == varoBranchCode) is not { } self)
                    return Results.NotFound();
                var ranked = Ranked(data, self.Country, WeekOf(data.Now));
                int first = Math.Clamp(
                    ranked.FindIndex(r => r.Branch == self) - SHOWN_AROUND,
                    0,
                    Math.Max(0, ranked.Count - 2 * SHOWN_AROUND - 1)
                );
                return Results.Ok(
                    ranked
                        .Select(
                            static (r, i) =>
                                new
                                {
                                    CountryCode = r.Branch.Country,
                                    r.Points,
                                    Rank = i + 1,
                                    StoreCode = r.Branch.Code,
                                }
                        )
                        .Skip(first)
                        .Take(2 * SHOWN_AROUND + 1)
                );
            })
            .ForAll();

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
                            ThisWeekHighscorePoints = Ranked(data, b.Country, WeekOf(data.Now)).Find(r => r.Branch == b).Points,
                            NumberOfFollowers = b.Chance(180) + data.Number($"select count(*) from players where home = {b.Code}"),
                        }
                    ))
            .ForAll();
    }

    // ---- weeks ----

    /// <summary>Weeks end on a Sunday at noon.</summary>
    static DateTime WeekOf(DateTime now)
    {
        var shifted = now.AddHours(-12);
        return shifted.Date.AddDays(7 - (int)shifted.DayOfWeek).AddHours(12);
    }

    static string Name(DateTime week) => week.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>Adds what a player has achieved since their last report to the week of their home branch.</summary>
    public static void Count(Database data, Player player, long pointsBefore)
    {
        if (!MadeUpBranches.All.Exists(b => b.Code == player.HF))
            return;
        string week = Name(WeekOf(data.Now));
        // A game that goes back to what it was and on again achieves nothing new.
        long points = Math.Max(player.PT, pointsBefore);
        if (data.Number($"select count(*) from achievements where player = {player.ID} and branch = {player.HF} and week = {week}") == 0)
        {
            data.Write(
                $"""
                insert into achievements (player, branch, week, points_before, points)
                values ({player.ID}, {player.HF}, {week}, {pointsBefore}, {points})
                """
            );
            data.Write(
                $"""
                delete from achievements where player = {player.ID} and rowid not in
                    (select rowid from achievements where player = {player.ID} order by rowid desc limit {MOST_HOMES})
                """
            );
        }
        else
            data.Write(
                $"""
                update achievements set points = {points}
                where player = {player.ID} and branch = {player.HF} and week = {week} and points < {points}
                """
            );
    }

    static List<(Branch Branch, int Points)> Ranked(Database data, string country, DateTime week)
    {
        var achieved = data.Read(
                $"select branch, sum(points - points_before) as points from achievements where week = {Name(week)} group by branch",
                static row => (Branch: row.Text("branch"), Points: row.Long("points"))
            )
            .ToDictionary(static r => r.Branch, static r => r.Points);
        double passed = Math.Clamp(1 - (week - data.Now) / TimeSpan.FromDays(7), 0, 1);
        return
        [
            .. Branches
                .Of(country)
                .Select(b =>
                    (
                        Branch: b,
                        Points: (int)(
                            passed * b.Chance(OTHERS, (int)(week.Ticks / TimeSpan.TicksPerDay)) + achieved.GetValueOrDefault(b.Code)
                        )
                    )
                )
                .OrderByDescending(static r => r.Points),
        ];
    }

    /// <summary>Closes the last week that has ended, and each before it in which somebody played: at home the server is off between visits.</summary>
    void Settle(Database data)
    {
        var last = WeekOf(data.Now).AddDays(-7);
        if (data.Number($"select count(*) from settled_weeks where week = {Name(last)}") > 0)
            return;
        var played = data.Read(
            $"select distinct week from achievements where week < {Name(last)} and week not in (select week from settled_weeks) order by week",
            static row => DateTime.Parse(row.Text("week"), CultureInfo.InvariantCulture).AddHours(12)
        );
        foreach (var ended in played.Append(last))
            Settle(data, ended);
        data.Write($"delete from achievements where week <= {Name(last)}");
    }

    static void Settle(Database data, DateTime ended)
    {
        string settled = ended.AddDays(-DAYS_TO_SETTLE).ToUniversalTime().ToString("s");
        data.Write($"insert into settled_weeks (week) values ({Name(ended)})");
        var followers = data.Read($"select id, home from players where home <> '' and home_since <= {settled}", static row =>
            (Id: row.Text("id"), Home: row.Text("home"))
        );
        foreach (var country in followers.GroupBy(static f => MadeUpBranches.All.Find(b => b.Code == f.Home)?.Country ?? ""))
        {
            var best = Ranked(data, country.Key, ended).Take(BEST_OF).Select(static r => r.Branch.Code).ToList();
            foreach (var (id, home) in country.Where(f => best.Contains(f.Home)))
                data.Notify(id, "", NotificationType.HomeStoreWon, new() { Standing = $"{best.IndexOf(home) + 1}" });
        }
    }
}
