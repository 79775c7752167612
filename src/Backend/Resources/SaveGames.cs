namespace Backend;

sealed record SaveGame(string UserId, string AppVersion, string GameSavedOn, byte[] Data);

/// <summary>One saved market for each player, as it came.</summary>
sealed class SaveGames : IKeepingResource
{
    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapPost("/savegame", async (string userId, HttpRequest request) =>
            {
                var form = await request.ReadFormAsync();
                if (form.Files.GetFile("savegame") is not { } file)
                    return Results.BadRequest();
                if (Players.Find(data, userId) == null)
                    return Results.NotFound();
                byte[] game = new byte[file.Length];
                await file.OpenReadStream().ReadExactlyAsync(game);
                Keep(data, new(userId, form["appVersion"].ToString(), form["saveGameDate"].ToString(), game));
                return Results.Ok();
            })
            .WithMetadata(new SignedFile());

        api.MapGet("/savegame", (string userId, HttpResponse response) =>
        {
            if (data.Read($"select game from saved_games where player = {userId}", static row => (byte[])row[0]) is not [var game])
                return Results.NotFound();
            response.Headers["Checksum"] = Signature.Sum(game).ToString();
            return Results.Bytes(game);
        });

        api.MapGet("/savegame/metadata", (string userId) =>
            data.Read($"select version, saved_on from saved_games where player = {userId}", row => new
            {
                UserId = userId,
                AppVersion = row.Text("version"),
                GameSavedOn = row.Text("saved_on"),
            }) is [var save] ? Results.Ok(save) : Results.NotFound()
        );
    }

    public static void Keep(Database data, SaveGame game)
    {
        data.Write($"delete from saved_games where player = {game.UserId}");
        data.Write(
            $"insert into saved_games (player, version, saved_on, game) values ({game.UserId}, {game.AppVersion}, {game.GameSavedOn}, {game.Data})"
        );
    }
}
