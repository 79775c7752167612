using System.Globalization;
using Backend;

// Backend [FILE [PORT]]. Everything it learned stays in the file, until that is deleted.
string file = args.Length > 0 ? args[0] : Path.Combine(AppContext.BaseDirectory, "server-data.db");
int port = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : GameServer.PORT;
await using var server = await GameServer.Start(port, file);
Console.WriteLine($"The game server listens. Play with it: dotnet run --project src/Varoland -- --server {server.Address}");
await server.Ended;
