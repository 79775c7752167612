using Microsoft.AspNetCore.Http.Features;

namespace Backend;

/// <summary>A saved market, and what tells players which one it is.</summary>
sealed record SaveGame(string UserId, string AppVersion, string GameSavedOn, byte[] Data)
{
    public string Market { get; init; } = "";
    public string Level { get; init; } = "";
    public string Money { get; init; } = "";

    /// <summary>The game's own word for how far it has been played.</summary>
    public string State { get; init; } = "";

    /// <summary>When that was. It may have been sent again since.</summary>
    public string PlayedOn { get; init; } = "";

    /// <summary>When the game began, which is so of no other.</summary>
    public string Began { get; init; } = "";

    /// <summary>The names of the copies that it goes on from. This server may have lost some that another computer has taken.</summary>
    public IEnumerable<string> Earlier { get; init; } = [];
}

/// <summary>One saved market for each player, as it came. Its date is its name.</summary>
sealed class SaveGames : IKeepingResource
{
    /// <summary>A crowded market that has everything takes a fifth of it at most, and a thousand letters a quarter.</summary>
    const int LARGEST_FROM_OTHERS = 1 << 20;

    /// <summary>A date in ticks.</summary>
    const int LONGEST_NAME = 19;

    /// <summary>Marks what brings or fetches a whole game.</summary>
    sealed class Transfer;

    /// <summary>
    /// On a server that others reach, nobody listens to uploads for somebody else, and few games at once are on their way: each takes its room
    /// for as long as the line is slow.
    /// </summary>
    public static async Task Admit(Database data, HttpContext caller, RequestDelegate next)
    {
        if (!caller.Site().IsOpen || caller.GetEndpoint()?.Metadata.GetMetadata<Transfer>() == null)
        {
            await next(caller);
            return;
        }
        string player = caller.Request.Query["userId"].ToString();
        bool? isOwner = await data.InTurnOf<bool?>(caller, () =>
            new(Players.Find(data, player) is { } owner ? caller.Owns(data, owner) : null)
        );
        var limits = caller.Limits();
        using var own = isOwner == true ? limits.Transfers.AttemptAcquire($"{caller.Request.Method} {player}") : null;
        if (own is { IsAcquired: true })
        {
            caller.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = LARGEST_FROM_OTHERS;
            await limits.TransfersThere.Pass(caller, next);
        }
        else
            caller.Response.StatusCode = isOwner switch
            {
                null => StatusCodes.Status404NotFound,
                false => StatusCodes.Status403Forbidden,
                true => StatusCodes.Status429TooManyRequests,
            };
    }

    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapPost("/savegame", async (string userId, HttpRequest request) =>
            {
                var form = await request.ReadFormAsync();
                if (form.Files.GetFile("savegame") is not { } file)
                    return Results.BadRequest();
                if (Players.Find(data, userId) == null)
                    return Results.NotFound();
                if (HasOther(data, userId, request))
                    return Results.StatusCode(StatusCodes.Status412PreconditionFailed);
                byte[] game = new byte[file.Length];
                await file.OpenReadStream().ReadExactlyAsync(game);
                Keep(
                    data,
                    new(userId, form["appVersion"].ToString(), form["saveGameDate"].ToString(), game)
                    {
                        Market = form["market"].ToString(),
                        Level = form["level"].ToString(),
                        Money = form["money"].ToString(),
                        State = form["state"].ToString(),
                        PlayedOn = form["playedOn"].ToString(),
                        Began = form["began"].ToString(),
                        Earlier = NamedBy(request),
                    }
                );
                return Results.Ok();
            })
            .WithMetadata(new SignedFile(), new Transfer())
            .For<string>(data, static userId => userId);

        api.MapGet("/savegame", (string userId, HttpResponse response) =>
            {
                if (data.Read($"select game from saved_games where player = {userId}", static row => (byte[])row[0]) is not [var game])
                    return Results.NotFound();
                response.Headers["Checksum"] = Signature.Sum(game).ToString();
                return new Pieces(game, "application/octet-stream");
            })
            .WithMetadata(new Transfer())
            .For<string>(data, static userId => userId);

        api.MapGet("/savegame/metadata", (string userId) =>
                data.Read(
                    $"select version, saved_on, earlier, market, level, money, state, played_on, began from saved_games where player = {userId}",
                    row => new
                    {
                        UserId = userId,
                        AppVersion = row.Text("version"),
                        GameSavedOn = row.Text("saved_on"),
                        Earlier = row.Text("earlier"),
                        Market = row.Text("market"),
                        Level = row.Text("level"),
                        Money = row.Text("money"),
                        State = row.Text("state"),
                        PlayedOn = row.Text("played_on"),
                        Began = row.Text("began"),
                    }
                )
                    is [var save]
                    ? Results.Ok(save)
                    : Results.NotFound()
            )
            .For<string>(data, static userId => userId);
    }

    /// <summary>A game names the copies that it goes on from. What another computer has left meanwhile must not be lost.</summary>
    static bool HasOther(Database data, string player, HttpRequest request) =>
        NamedBy(request) is { Count: > 0 } known
        && data.Read($"select saved_on from saved_games where player = {player}", static row => row.GetString(0)) is [var name]
        && !known.Contains(name);

    static List<string> NamedBy(HttpRequest request) =>
        [.. request.GetTypedHeaders().IfMatch.Select(static name => name.Tag.ToString().Trim('"'))];

    static void Keep(Database data, SaveGame game)
    {
        string earlier = string.Join(
            ' ',
            data.Read($"select earlier || ' ' || saved_on from saved_games where player = {game.UserId}", static row => row.GetString(0))
                .SelectMany(static names => names.Split(' '))
                .Concat(game.Earlier)
                // Others could send anything, and have.
                .Where(static name => name.Length <= LONGEST_NAME && long.TryParse(name, out long date) && date > 0)
                .Distinct()
                .TakeLast(GameServer.MOST_EARLIER_COPIES)
        );
        data.Write($"delete from saved_games where player = {game.UserId}");
        data.Write(
            $"""
            insert into saved_games (player, version, saved_on, earlier, game, market, level, money, state, played_on, began)
            values ({game.UserId}, {game.AppVersion}, {game.GameSavedOn}, {earlier}, {game.Data}, {game.Market}, {game.Level}, {game.Money}, {game.State}, {game.PlayedOn}, {game.Began})
            """
        );
    }
}
