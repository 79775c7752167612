namespace Backend;

/// <summary>A player as the game writes it.</summary>
public sealed record Player
{
    public string ID { get; set; } = "";

    /// <summary>Who they are at the sign-on service.</summary>
    public string SU { get; set; } = "";

    /// <summary>Where messages reach their device.</summary>
    public string RT { get; set; } = "";

    public string NN { get; set; } = "";
    public string MN { get; set; } = "";
    public string AD { get; set; } = "";
    public string CC { get; set; } = "";
    public string CR { get; set; } = "";
    public string AC { get; set; } = "";
    public int MS { get; set; }
    public int RK { get; set; }
    public long PT { get; set; }
    public int SD { get; set; }
    public string HFC { get; set; } = "";
    public string HF { get; set; } = "";

    /// <summary>What others may know.</summary>
    public Player ForOthers() => this with { SU = "", RT = "" };
}

/// <summary>The players and their ranks.</summary>
sealed class Players : IResource
{
    const int BestShown = 50;
    const int ShownAround = 5;

    public void Map(RouteGroupBuilder api, Store store)
    {
        var players = store.All<Player>();

        api.MapPost("/highscore/user", (Player player) =>
        {
            // An account has one player: a game that didn't hear of them asks again.
            player.ID = players.Find(p => p.SU != "" && p.SU == player.SU)?.ID ?? Guid.NewGuid().ToString("N");
            players.RemoveAll(p => p.ID == player.ID);
            players.Add(player);
            return player;
        });

        api.MapGet("/highscore/user/data", (string? id, string? subId) =>
            Found(!string.IsNullOrEmpty(subId) ? players.Find(p => p.SU == subId) : players.Find(p => p.ID == id)?.ForOthers())
        );

        foreach (string part in new[] { "data", "points" })
            api.MapPut("/highscore/user/{id}/" + part, (string id, Player player) =>
            {
                int at = players.FindIndex(p => p.ID == id);
                if (at < 0)
                    return Results.NotFound();
                player.ID = id;
                // Only the server knows since when a store has been somebody's home.
                player.HFC =
                    player.HF == players[at].HF ? players[at].HFC
                    : player.HF == "" ? ""
                    : DateTime.UtcNow.ToString("s");
                players[at] = player;
                return Results.Ok();
            });

        api.MapGet("/highscore/toplist", (int marketStage, string? countryCode) =>
            Ranked(players.Where(p => p.MS == marketStage && (string.IsNullOrEmpty(countryCode) || p.CC == countryCode))).Take(BestShown)
        );

        api.MapGet("/highscore/user/{id}", (string id, bool allCountries) =>
        {
            if (players.Find(p => p.ID == id) is not { } self)
                return Results.NotFound();
            var ranked = Ranked(players.Where(p => p.MS == self.MS && (allCountries || p.CC == self.CC))).ToList();
            return Results.Ok(ranked.Skip(ranked.FindIndex(p => p.ID == id) - ShownAround).Take(2 * ShownAround + 1));
        });
    }

    static IResult Found(Player? player) => player == null ? Results.NotFound() : Results.Ok(player);

    /// <summary>The best first.</summary>
    public static IEnumerable<Player> Ranked(IEnumerable<Player> players) =>
        players.OrderByDescending(static p => p.PT).Select(static (p, i) => p.ForOthers() with { RK = i + 1 });
}
