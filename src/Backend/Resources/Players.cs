using System.Data.Common;
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Backend;

/// <summary>A player as the game writes it, under the short names that all versions of it know.</summary>
public sealed record Player
{
    public string ID { get; set; } = "";
    public string SU { get; set; } = ""; // who they are at the sign-on service
    public string RT { get; set; } = ""; // where messages reach their device
    public string NN { get; set; } = ""; // their name
    public string MN { get; set; } = ""; // their market's name
    public string AD { get; set; } = ""; // the number of their face
    public string CC { get; set; } = ""; // their country
    public string CR { get; set; } = ""; // what is in their purse
    public string AC { get; set; } = ""; // the highest level of each trophy
    public int MS { get; set; } // their market's level
    public int RK { get; set; } // their rank, which the server reckons
    public long PT { get; set; } // their points
    public int SD { get; set; } // seconds of play since they last told
    public string HF { get; set; } = ""; // the code of their home store
    public string HFC { get; set; } = ""; // since when that is their home

    [JsonIgnore]
    public bool HasNames => new[] { NN, MN, AD, CC, HF }.All(Fields.IsName);

    /// <summary>What others may know.</summary>
    public Player ForOthers(int rank = 0) => this with { SU = "", RT = "", RK = rank };
}

/// <summary>The players and their ranks.</summary>
sealed class Players : IKeepingResource
{
    const int BEST_SHOWN = 50;
    const int SHOWN_AROUND = 5;

    /// <summary>More than the busiest market earns in a year of days and nights.</summary>
    const long MOST_POINTS = 100_000_000;

    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapPost("/highscore/user", (Player player, HttpContext caller) =>
            {
                if (Refuse(data, player, caller) is { } no)
                    return no;
                // An account has one player: a game that didn't hear of them asks again.
                var before = OfAccount(data, player.SU);
                if (before == null && caller.Site().IsOpen && !MayJoin(data, caller))
                    return Limits.Reached;
                player.ID = before?.ID ?? Guid.NewGuid().ToString("N");
                player.HFC = HomeSince(data, player, before);
                Keep(data, player);
                caller.GivePlayer(data, player);
                return Results.Ok(player);
            })
            .ForAll();

        // Anybody may know a little of others. A game that asks for its own player hears whether it has their key, too.
        api.MapGet("/highscore/user/data", (string? id, string? subId, bool? isOwn, HttpContext caller) =>
            {
                if (!string.IsNullOrEmpty(subId))
                    return !caller.OwnsAccount(data, subId) ? Keys.Refused
                        : OfAccount(data, subId) is { } own ? Results.Ok(own)
                        : Results.NotFound();
                return Find(data, id) is { } player && (isOwn != true || caller.Owns(data, player))
                    ? Results.Ok(player.ForOthers())
                    : Results.NotFound();
            })
            .ForAll();

        foreach (string part in new[] { "data", "points" })
            api.MapPut("/highscore/user/{id}/" + part, (string id, Player player, HttpContext caller) =>
                {
                    if (Find(data, id) is not { } before)
                        return Results.NotFound();
                    if (Refuse(data, player, caller) is { } no)
                        return no;
                    player.ID = id;
                    // Nobody loses their account by a late word from before they had it. Nor do they go to another, which would make room for
                    // somebody new at the first, again and again.
                    if (before.SU != "")
                        player.SU = before.SU;
                    player.HFC = HomeSince(data, player, before);
                    Keep(data, player);
                    BranchWeeks.Count(data, player, before.PT);
                    return Results.Ok();
                })
                .For<string>(data, static id => id);

        api.MapGet("/highscore/toplist", (int marketStage, string? countryCode) =>
                Ranked(data, marketStage, countryCode ?? "", 1, BEST_SHOWN)
            )
            .ForAll();

        api.MapGet("/highscore/user/{id}", (string id, bool allCountries) =>
            {
                if (Find(data, id) is not { } self)
                    return Results.NotFound();
                string country = allCountries ? "" : self.CC;
                int first = Math.Max(1, RankOf(data, self, country) - SHOWN_AROUND);
                return Results.Ok(Ranked(data, self.MS, country, first, 2 * SHOWN_AROUND + 1));
            })
            .ForAll();
    }

    static bool MayJoin(Database data, HttpContext caller) =>
        data.HasRoom && caller.Limits().Players.Allows(Site.PlaceOf(caller.Connection));

    /// <summary>Why a record can't be as it is on a server that others reach.</summary>
    static IResult? Refuse(Database data, Player player, HttpContext caller) =>
        !caller.Site().IsOpen ? null
        : player.SU != "" && !caller.OwnsAccount(data, player.SU) || !Keys.AreIn(caller) ? Keys.Refused
        : player.PT is < 0 or > MOST_POINTS || !player.HasNames ? Results.BadRequest()
        : null;

    /// <summary>Only the server knows since when a store has been somebody's home. Who comes with one from elsewhere has just moved in.</summary>
    static string HomeSince(Database data, Player player, Player? before) =>
        player.HF == "" ? ""
        : player.HF == before?.HF && before.HFC != "" ? before.HFC
        : data.Now.ToUniversalTime().ToString("s");

    public static Player? Find(Database data, string? id) =>
        data.Read($"select * from players where id = {id ?? ""}", Read).FirstOrDefault();

    static Player? OfAccount(Database data, string account) =>
        account == "" ? null : data.Read($"select * from players where account = {account}", Read).FirstOrDefault();

    public static void Keep(Database data, Player player)
    {
        string foundBy = Folded(player.NN),
            plain = Plain(player.NN);
        data.Write($"delete from players where id = {player.ID}");
        data.Write(
            $"""
            insert into players
                (id, account, device, name, found_by, plain, market, face, country, stage, points, goods, trophies, play_time, home, home_since)
            values
                ({player.ID}, {player.SU}, {player.RT}, {player.NN}, {foundBy}, {plain}, {player.MN}, {player.AD}, {player.CC},
                {player.MS}, {player.PT}, {player.CR}, {player.AC}, {player.SD}, {player.HF}, {player.HFC})
            """
        );
    }

    public static Player Read(DbDataReader row) =>
        new()
        {
            ID = row.Text("id"),
            SU = row.Text("account"),
            RT = row.Text("device"),
            NN = row.Text("name"),
            MN = row.Text("market"),
            AD = row.Text("face"),
            CC = row.Text("country"),
            MS = row.Int("stage"),
            PT = row.Long("points"),
            CR = row.Text("goods"),
            AC = row.Text("trophies"),
            SD = row.Int("play_time"),
            HF = row.Text("home"),
            HFC = row.Text("home_since"),
        };

    /// <summary>Databases know only the capitals of English.</summary>
    public static string Folded(string name) => name.ToUpperInvariant();

    /// <summary>As somebody writes it who doesn't know or find the marks on its letters.</summary>
    public static string Plain(string name) =>
        string.Concat(
            Folded(name)
                .Normalize(NormalizationForm.FormKD)
                .Where(static c => char.GetUnicodeCategory(c) != UnicodeCategory.NonSpacingMark)
                .Select(static c => Unmarked.GetValueOrDefault(c) ?? c.ToString())
        );

    /// <summary>Letters whose marks are a part of them.</summary>
    static readonly Dictionary<char, string> Unmarked = new()
    {
        ['Ø'] = "O",
        ['Ł'] = "L",
        ['Đ'] = "D",
        ['Æ'] = "AE",
        ['Œ'] = "OE",
        ['ß'] = "SS",
        ['ı'] = "I",
    };

    /// <summary>Among the players of their stage, in a country or in all.</summary>
    public static int RankOf(Database data, Player player, string country = "") =>
        1
        + (int)
            data.Number(
                $"""
                select count(*) from players
                where stage = {player.MS} and {country} in ('', country) and (points > {player.PT} or points = {player.PT} and id < {player.ID})
                """
            );

    /// <summary>Of many at once, among the players of their stage. To ask for each would hold up everybody else.</summary>
    public static Dictionary<string, int> RanksOf(Database data, List<string> ids) =>
        ids.Count == 0
            ? []
            : data.Read(
                    $"""
                    select id, rank from (select id, row_number() over (partition by stage order by points desc, id) as rank from players)
                    where id in (select value from json_each({JsonSerializer.Serialize(ids)}))
                    """,
                    static row => (Id: row.Text("id"), Rank: row.Int("rank"))
                )
                .ToDictionary(static p => p.Id, static p => p.Rank);

    static List<Player> Ranked(Database data, int stage, string country, int first, int count)
    {
        int rank = first;
        return data.Read(
            $"""
            select * from players where stage = {stage} and {country} in ('', country)
            order by points desc, id limit {count} offset {first - 1}
            """,
            row => Read(row).ForOthers(rank++)
        );
    }
}
