namespace Backend;

sealed record SaveGame(string UserId, string AppVersion, string GameSavedOn, byte[] Data);

/// <summary>One saved market for each player, as it came.</summary>
sealed class SaveGames : IResource
{
    public void Map(RouteGroupBuilder api, Store store)
    {
        var saves = store.All<SaveGame>();

        api.MapPost("/savegame", async (string userId, HttpRequest request) =>
        {
            var form = await request.ReadFormAsync();
            if (form.Files.GetFile("savegame") is not { } file)
                return Results.BadRequest();
            if (store.All<Player>().All(p => p.ID != userId))
                return Results.NotFound();
            saves.RemoveAll(s => s.UserId == userId);
            saves.Add(new(userId, form["appVersion"].ToString(), form["saveGameDate"].ToString(), await Read(file)));
            return Results.Ok();
        });

        api.MapGet("/savegame", (string userId, HttpResponse response) =>
        {
            if (saves.Find(s => s.UserId == userId) is not { } save)
                return Results.NotFound();
            response.Headers["Checksum"] = Signature.Sum(save.Data).ToString();
            return Results.Bytes(save.Data);
        });

        api.MapGet("/savegame/metadata", (string userId) => saves.Find(s => s.UserId == userId) is { } save
                ? Results.Ok(
                    new
                    {
                        save.UserId,
                        save.AppVersion,
                        save.GameSavedOn,
                    }
                )
                : Results.NotFound());
    }

    public static async Task<byte[]> Read(IFormFile file)
    {
        using var memory = new MemoryStream();
        await file.CopyToAsync(memory);
        return memory.ToArray();
    }
}
