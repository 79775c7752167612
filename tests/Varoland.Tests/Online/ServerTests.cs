using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Backend;
using Microsoft.Data.Sqlite;

namespace Varoland.Tests;

/// <summary>What the game server keeps, and what callers can do to it who aren't the game.</summary>
public sealed class ServerTests : IDisposable
{
    const int GAME_SIZE = 200_000;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("varoland-");
    readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(20) };

    string Database => Path.Combine(folder.FullName, "server.db");

    public void Dispose()
    {
        client.Dispose();
        folder.Delete(recursive: true);
    }

    async Task<HttpResponseMessage> Ask(Uri server, string method, string path, object? body = null)
    {
        string text = body == null ? "" : body as string ?? JsonSerializer.Serialize(body);
        var request = new HttpRequestMessage(new(method), new Uri(server, "/api/" + path));
        if (body != null)
            request.Content = new StringContent(text, Encoding.UTF8, "application/json");
        request.Headers.TryAddWithoutValidation("Authorization", Security.GetAuthHeader(text));
        return await client.SendAsync(request);
    }

    async Task<JsonElement> Hear(Uri server, string path) =>
        JsonDocument.Parse(await (await Ask(server, "GET", path)).Content.ReadAsStringAsync()).RootElement;

    async Task<string> Join(Uri server, string name)
    {
        var answer = await Ask(server, "POST", "highscore/user", new { NN = name, SU = "account-" + name });
        return JsonDocument.Parse(await answer.Content.ReadAsStringAsync()).RootElement.GetProperty("ID").GetString()!;
    }

    async Task<HttpStatusCode> Upload(Uri server, string player, byte[] game)
    {
        var form = new MultipartFormDataContent
        {
            { new ByteArrayContent(game), "savegame", "data.zip" },
            { new StringContent("1.0"), "appVersion" },
            { new StringContent("5"), "saveGameDate" },
        };
        var request = new HttpRequestMessage(HttpMethod.Post, new Uri(server, "/api/savegame?userId=" + player)) { Content = form };
        request.Headers.TryAddWithoutValidation("Authorization", Security.GetAuthHeader(Security.Checksum(game).ToString()));
        return (await client.SendAsync(request)).StatusCode;
    }

    Task<byte[]> Download(Uri server, string player) =>
        Ask(server, "GET", "savegame?userId=" + player).Result.Content.ReadAsByteArrayAsync();

    static byte[] GameOf(int seed)
    {
        byte[] game = new byte[GAME_SIZE];
        new Random(seed).NextBytes(game);
        return game;
    }

    [Fact]
    public async Task ADamagedFileGivesWayToItsCopy()
    {
        string anna;
        await using (var server = await GameServer.Start(file: Database))
            anna = await Join(server.Address, "Anna");
        await using (var server = await GameServer.Start(file: Database))
            Assert.Equal("Anna", (await Hear(server.Address, "highscore/user/data?id=" + anna)).GetProperty("NN").GetString());
        File.WriteAllText(Database, "Not what it was");
        await using (var server = await GameServer.Start(file: Database))
            Assert.Equal("Anna", (await Hear(server.Address, "highscore/user/data?id=" + anna)).GetProperty("NN").GetString());
        Assert.Equal("Not what it was", File.ReadAllText(Assert.Single(Directory.GetFiles(folder.FullName, "*.damaged-*"))));
    }

    [Fact]
    public async Task WhatCantBeKeptIsNotConfirmed()
    {
        await using var server = await GameServer.Start(file: Database);
        string anna = await Join(server.Address, "Anna");
        Assert.Equal(HttpStatusCode.OK, await Upload(server.Address, anna, GameOf(1)));
        Write("create trigger full before insert on saved_games begin select raise(abort, 'The disk is full'); end");
        Assert.Equal(HttpStatusCode.InternalServerError, await Upload(server.Address, anna, GameOf(2)));
        Assert.Equal(GameOf(1), await Download(server.Address, anna));
        Write("drop trigger full");
        Assert.Equal(HttpStatusCode.OK, await Upload(server.Address, anna, GameOf(2)));
    }

    void Write(string sql)
    {
        using var beside = new SqliteConnection($"Data Source={Database};Pooling=false");
        beside.Open();
        using var command = beside.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    [Fact]
    public async Task AnUploadWritesItsOwnGameAlone()
    {
        await using var server = await GameServer.Start(file: Database);
        string[] players = await Task.WhenAll(Enumerable.Range(0, 100).Select(i => Join(server.Address, "P" + i)));
        await Task.WhenAll(players.Select((player, i) => Upload(server.Address, player, GameOf(i))));
        Write("pragma wal_checkpoint(truncate)");
        Assert.Equal(HttpStatusCode.OK, await Upload(server.Address, players[50], GameOf(500)));
        Assert.InRange(new FileInfo(Database + "-wal").Length, GAME_SIZE, 1.2 * GAME_SIZE);
        Assert.Equal(GameOf(500), await Download(server.Address, players[50]));
        Assert.Equal(GameOf(51), await Download(server.Address, players[51]));
    }

    [Fact]
    public async Task WhatStandsInTheEarlierFileIsTakenOverOnce()
    {
        string earlier = Path.ChangeExtension(Database, ".json");
        File.WriteAllText(
            earlier,
            """
            {
                "Player": [null, {"ID": "a", "NN": "Anna", "SU": "account-a", "PT": 7}, {"ID": "b", "NN": null}, {"ID": "made-up-1", "NN": "Marta"}],
                "SaveGame": [{"UserId": "a", "AppVersion": "1.0", "GameSavedOn": "5", "Data": "AQID"}],
                "Friendship": [{"RequesterId": "a", "ReceiverId": "made-up-1", "FriendshipStatus": 1}],
                "Trade": [{"TradeId": "t", "GiverId": "b", "ReceiverId": "a", "GoodsGiven": "3:1", "GoodsReceived": "4:1", "Status": 0}],
                "Notification": [
                    {"Id": "n", "ForId": "a", "SenderId": "b", "NotificationType": 40, "Data": {"TradeId": "t"}, "NotificationHandledType": 0}
                ],
                "QuizPlayer": [{"Id": "a", "Language": "de", "Known": [1, 2]}],
                "QuizMatch": "not a list"
            }
            """
        );
        for (int start = 0; start < 2; start++)
        {
            await using var server = await GameServer.Start(file: Database);
            Assert.Equal("a", (await Hear(server.Address, "highscore/user/data?subId=account-a")).GetProperty("ID").GetString());
            Assert.Equal(
                "Anna",
                Assert
                    .Single((await Hear(server.Address, "friendship/search?searchQuery=anna")).EnumerateArray())
                    .GetProperty("NN")
                    .GetString()
            );
            Assert.Equal([1, 2, 3], await Download(server.Address, "a"));
            Assert.Equal(
                "Marta",
                Assert.Single((await Hear(server.Address, "friendship/a")).EnumerateArray()).GetProperty("NN").GetString()
            );
            Assert.Equal(
                "n",
                Assert.Single((await Hear(server.Address, "notifications?userId=a")).EnumerateArray()).GetProperty("Id").GetString()
            );
            Assert.Equal(HttpStatusCode.OK, (await Ask(server.Address, "PUT", "trade", new { TradeId = "t", Status = "1" })).StatusCode);
            Assert.False(File.Exists(earlier));
            Assert.True(File.Exists(earlier + ".old"));
        }
    }

    [Theory]
    [InlineData("""{"NN": null}""")]
    [InlineData("""{"NN": "Anna", "SU": null}""")]
    [InlineData("null")]
    [InlineData("[]")]
    public async Task APlayerWithoutANameIsRefused(string player)
    {
        await using var server = await GameServer.Start();
        Assert.Equal(HttpStatusCode.BadRequest, (await Ask(server.Address, "POST", "highscore/user", player)).StatusCode);
        string anna = await Join(server.Address, "Anna");
        Assert.Equal(HttpStatusCode.BadRequest, (await Ask(server.Address, "PUT", $"highscore/user/{anna}/data", player)).StatusCode);
        Assert.Single((await Hear(server.Address, "friendship/search?searchQuery=ann")).EnumerateArray());
    }

    /// <summary>Callers who tell of a body that never comes.</summary>
    [Theory]
    [InlineData("/sign-on/token", "application/x-www-form-urlencoded", 100, true, null)]
    [InlineData("/api/trade", "application/json", 100, true, null)]
    [InlineData("/api/savegame?userId=a", "multipart/form-data; boundary=b", 31_000_000, true, null)]
    [InlineData("/api/savegame?userId=a", "multipart/form-data; boundary=b", 31_000_000, false, "401")]
    [InlineData("/api/savegame?userId=a", "multipart/form-data; boundary=b", 40_000_000, true, "413")]
    [InlineData("/api/trade", "application/json", 2_000_000, false, "413")]
    [InlineData("/sign-on/token", "application/x-www-form-urlencoded", 2_000_000, true, "413")]
    public async Task WhoSaysMuchOrSlowlyHoldsUpNobody(string path, string type, int length, bool isSigned, string? status)
    {
        await using var server = await GameServer.Start();
        using var slow = new TcpClient();
        await slow.ConnectAsync(IPAddress.Loopback, server.Address.Port);
        string signature = isSigned ? Security.GetAuthHeader("0") : "Token";
        await slow.GetStream()
            .WriteAsync(
                Encoding.ASCII.GetBytes(
                    $"POST {path} HTTP/1.1\r\nHost: localhost\r\nAuthorization: {signature}\r\nContent-Type: {type}\r\nContent-Length: {length}\r\n\r\n"
                )
            );
        if (status != null)
        {
            byte[] answer = new byte[12];
            await slow.GetStream().ReadExactlyAsync(answer).AsTask().WaitAsync(TimeSpan.FromSeconds(10));
            Assert.Equal("HTTP/1.1 " + status, Encoding.ASCII.GetString(answer));
        }
        else
            await Task.Delay(100);
        await Join(server.Address, "Anna").WaitAsync(TimeSpan.FromSeconds(4));
    }

    /// <summary>
    /// A server in a process of its own is killed again and again. What it had confirmed is there, and what it had not is there as a whole or
    /// not at all. Who then asks again gets everything once.
    /// </summary>
    [Fact]
    public async Task WhateverTheMomentOfDeathWhatWasConfirmedIsKept()
    {
        const int players = 3,
            kills = 5;
        var random = new Random(7);
        int[] kept = new int[players],
            sent = new int[players];
        var ids = new string[players];
        List<string> offered = [];
        int answered = 0;
        for (int kill = 0; kill <= kills; kill++)
        {
            using var process = Process.Start(
                new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Backend.dll"), Database, "0"])
                {
                    RedirectStandardOutput = true,
                }
            )!;
            try
            {
                string said = (await process.StandardOutput.ReadLineAsync().WaitAsync(TimeSpan.FromSeconds(40)))!;
                var server = new Uri(said[said.IndexOf("http", StringComparison.Ordinal)..]);
                for (int p = 0; p < players; p++)
                {
                    Assert.True(kill == 0 || ids[p] == await Join(server, "P" + p));
                    ids[p] ??= await Join(server, "P" + p);
                    if (kill == 0)
                        continue;
                    byte[] found = await Download(server, ids[p]);
                    Assert.True(found.AsSpan().SequenceEqual(Sent(kept[p])) || found.AsSpan().SequenceEqual(Sent(sent[p])));
                }
                if (kill == kills)
                {
                    var (told, agreed) = (
                        await Trades(server, 1, NotificationType.TradeOffered),
                        await Trades(server, 0, NotificationType.TradeAccepted)
                    );
                    // What nobody heard of may be there or not.
                    Assert.Equal(offered, told.Where(offered.Contains));
                    Assert.Equal(offered.Take(answered), agreed.Take(answered));
                    Assert.Equal(agreed.Distinct(), agreed);
                    return;
                }
                var playing = Enumerable
                    .Range(0, players)
                    .Select(p => Play(() => Save(server, p)))
                    .Append(Play(() => Trade(server)))
                    .ToList();
                for (int goal = 10 * (kill + 1); (kept.Sum() < goal || answered <= kill) && !playing.Exists(static p => p.IsCompleted); )
                    await Task.Delay(5);
                await Task.Delay(random.Next(50));
                process.Kill();
                await Task.WhenAll(playing);
            }
            finally
            {
                process.Kill();
            }
        }

        static byte[] Sent(int game) => game == 0 ? [] : GameOf(game);

        async Task Play(Func<Task> turn)
        {
            try
            {
                while (true)
                    await turn();
            }
            catch (HttpRequestException)
            {
                // Dead.
            }
        }

        async Task Save(Uri server, int player)
        {
            sent[player] = kept[player] + 1;
            Assert.Equal(HttpStatusCode.OK, await Upload(server, ids[player], GameOf(sent[player])));
            kept[player] = sent[player];
        }

        async Task Trade(Uri server)
        {
            if (answered == offered.Count)
            {
                var offer = new
                {
                    TradeId = "",
                    GiverId = ids[0],
                    ReceiverId = ids[1],
                    GoodsGiven = "3:1",
                    GoodsReceived = "4:1",
                };
                offered.Add(await (await Ask(server, "POST", "trade", offer)).Content.ReadAsStringAsync());
            }
            Assert.Equal(HttpStatusCode.OK, (await Ask(server, "PUT", "trade", new { TradeId = offered[^1], Status = "1" })).StatusCode);
            answered++;
        }

        async Task<List<string>> Trades(Uri server, int player, NotificationType type) =>
            [
                .. (await Hear(server, "notifications?userId=" + ids[player]))
                    .EnumerateArray()
                    .Where(n => n.GetProperty("NotificationType").GetInt32() == (int)type)
                    .Select(static n => n.GetProperty("Data").GetProperty("TradeId").GetString()!),
            ];
    }

    sealed class Calendar : TimeProvider
    {
        public DateTime Now { get; set; }

        public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
    }

    [Fact]
    public async Task AWeekIsWonByWhatTheFollowersOfABranchAchieve()
    {
        // A Wednesday.
        var calendar = new Calendar { Now = new(2026, 3, 4, 18, 0, 0) };
        string anna;
        async Task Report(Uri server, int points) =>
            await Ask(
                server,
                "PUT",
                $"highscore/user/{anna}/points",
                new
                {
                    NN = "Anna",
                    HF = "IE2601",
                    PT = points,
                }
            );

        async Task<int> RankOf(GameServer server)
        {
            var list = await Hear(server.Address, "varobranches/highscore?varoBranchCode=IE2601");
            return list.EnumerateArray()
                .Single(static b => b.GetProperty("StoreCode").GetString() == "IE2601")
                .GetProperty("Rank")
                .GetInt32();
        }

        async Task<string[]> Wins(GameServer server) =>
            [
                .. (await Hear(server.Address, "notifications?userId=" + anna))
                    .EnumerateArray()
                    .Where(static n => n.GetProperty("NotificationType").GetInt32() == (int)NotificationType.HomeStoreWon)
                    .Select(static n => n.GetProperty("Data").GetProperty("Standing").GetString()!),
            ];

        await using (var server = await GameServer.Start(file: Database, clock: calendar))
        {
            anna = await Join(server.Address, "Anna");
            // What was achieved before counts for no branch.
            await Report(server.Address, 50_000);
            calendar.Now = new(2026, 3, 8, 13, 0, 0);
            await Report(server.Address, 55_000);
            Assert.Equal(1, await RankOf(server));
            Assert.Empty(await Wins(server));
            calendar.Now = new(2026, 3, 15, 11, 59, 0);
            Assert.Empty(await Wins(server));
        }
        // The week ended while nobody played.
        calendar.Now = new(2026, 3, 17, 13, 0, 0);
        for (int start = 0; start < 2; start++)
        {
            await using var server = await GameServer.Start(file: Database, clock: calendar);
            Assert.Equal(["1"], await Wins(server));
        }
        // Of several such weeks only the last one counts, in which Anna did nothing.
        calendar.Now = new(2026, 4, 14, 13, 0, 0);
        await using (var server = await GameServer.Start(file: Database, clock: calendar))
            Assert.InRange((await Wins(server)).Length, 1, 2);
    }
}
