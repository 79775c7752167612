using Backend;

// Everything it learned stays beside the program, until the file is deleted.
await using var server = await GameServer.Start(GameServer.PORT, Path.Combine(AppContext.BaseDirectory, "server-data.db"));
Console.WriteLine($"The game server listens. Play with it: dotnet run --project src/Varoland -- --server {server.Address}");
await server.Ended;
