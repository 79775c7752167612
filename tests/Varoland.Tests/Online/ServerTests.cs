using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Backend;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;

namespace Varoland.Tests;

/// <summary>What the game server keeps, and what callers can do to it who aren't the game.</summary>
public sealed class ServerTests : ServerCalls
{
    const int GAME_SIZE = 200_000;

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
    public async Task WhoIsForgottenIsNamedNowhere()
    {
        await using (var server = await GameServer.Start(file: Database))
        {
            string anna = await Join(server.Address, "Anna"),
                ben = await Join(server.Address, "Ben");
            using var file = new SqliteConnection($"Data Source={Database};Pooling=False");
            file.Open();
            using var command = file.CreateCommand();
            command.CommandText = $"""
                insert into friendships values ('{ben}', '{anna}', 1);
                insert into trades values ('1', '{anna}', '{ben}', '0:1', '1:1', 0), ('2', '{ben}', 'Carl', '0:1', '1:1', 0);
                insert into quiz_matches values (1, 0, '{ben}', '{anna}', 0, 0, '', 1);
                insert into keys values ('player {anna}', 'sum', '');
                """;
            command.ExecuteNonQuery();
            await server.Forget(anna);
            command.CommandText = "select group_concat(name) from sqlite_master where type = 'table'";
            foreach (string table in ((string)command.ExecuteScalar()!).Split(','))
            {
                command.CommandText = "select * from " + table;
                using var rows = command.ExecuteReader();
                while (rows.Read())
                    for (int i = 0; i < rows.FieldCount; i++)
                        Assert.DoesNotContain(anna, $"{rows[i]}");
            }
            command.CommandText = "select count(*) from trades";
            Assert.Equal(1L, command.ExecuteScalar());
        }
    }

    /// <summary>Killed while it went on with its copy, or half deleted by somebody who needed room.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    public async Task WhereThereIsACopyNobodyBeginsAnew(string? left)
    {
        string anna = "";
        for (int start = 0; start < 2; start++)
            await using (var server = await GameServer.Start(file: Database))
                anna = await Join(server.Address, "Anna");
        for (int loss = 0; loss < 2; loss++)
        {
            File.Delete(Database);
            if (left != null)
                File.WriteAllText(Database, left);
            await using var server = await GameServer.Start(file: Database);
            Assert.Equal("Anna", (await Hear(server.Address, "highscore/user/data?id=" + anna)).GetProperty("NN").GetString());
        }
        // Both are gone: there is nothing to go on with, and still somewhere to play.
        File.WriteAllText(Database, "Not what it was");
        File.WriteAllText(Database + ".copy", "Nor is this");
        await using var last = await GameServer.Start(file: Database);
        Assert.Equal(HttpStatusCode.NotFound, (await Ask(last.Address, "GET", "highscore/user/data?id=" + anna)).StatusCode);
    }

    /// <summary>It would take the room that players need, as on a full disk.</summary>
    [Fact]
    public async Task ACopyThatFailsLeavesNothingBehind()
    {
        folder.CreateSubdirectory(Path.GetFileName(Database) + ".copy");
        await using (var server = await GameServer.Start(file: Database))
            await Join(server.Address, "Anna");
        Assert.Equal(["server.db"], folder.GetFiles().Select(static f => f.Name));
    }

    [Fact]
    public async Task ADamagedLetterKeepsNobodyFromTheOthers()
    {
        await using var server = await GameServer.Start(file: Database);
        var (anna, ben) = (await Join(server.Address, "Anna"), await Join(server.Address, "Ben"));
        foreach (string asking in new[] { ben, await Join(server.Address, "Zoe") })
            await Ask(
                server.Address,
                "POST",
                "friendship",
                new
                {
                    RequesterId = asking,
                    ReceiverId = anna,
                    FriendshipStatus = 0,
                }
            );
        Write($"update letters set data = '{{' where sender = '{ben}'");
        var letter = Assert.Single((await Hear(server.Address, "notifications?userId=" + anna)).EnumerateArray());
        Assert.Equal("Zoe", letter.GetProperty("Sender").GetProperty("NN").GetString());
        Assert.NotEqual(0, letter.GetProperty("Sender").GetProperty("RK").GetInt32());
    }

    /// <summary>Whatever friends have sent, the game can read it.</summary>
    [Fact]
    public async Task PostComesInPiecesTheOldestFirst()
    {
        await using var server = await GameServer.Start(file: Database);
        var (anna, ben) = (await Join(server.Address, "Anna"), await Join(server.Address, "Ben"));
        Write(
            $"""
            with recursive numbers(n) as (select 1 union all select n + 1 from numbers where n < 950)
            insert into letters (number, id, receiver, sender, type, trade, data, handled)
            select n, 'letter' || n, '{anna}', '{ben}', 40, '', json_object('GoodsGiven', printf('3:%09000d', n)), 0 from numbers;
            update letters set data = 'damaged' where number between 100 and 150;
            update letters set data = json_object('GoodsGiven', printf('3:%0900000d', 1)) where number = 2
            """
        );
        var told = new List<string>();
        int pieces = 0;
        for (long? next = 0; next != null; pieces++)
        {
            var piece = (await Hear(server.Address, $"notifications?userId={anna}&after={next}")).EnumerateArray().ToList();
            Assert.InRange(piece.Count, 1, 400);
            told.AddRange(piece.Select(static l => l.GetProperty("Id").GetString()!));
            next = piece[^1].GetProperty("Next").Deserialize<long?>();
        }
        var whole = Enumerable.Range(1, 950).Where(static n => n is not (2 or >= 100 and <= 150)).Select(static n => $"letter{n}");
        Assert.Equal(whole, told);
        Assert.InRange(pieces, 5, 20);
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
    public async Task ACopyGivesWayOnlyToAGameThatGoesOnFromIt()
    {
        await using var server = await GameServer.Start();
        string anna = await Join(server.Address, "Anna");
        foreach (
            var (name, after, status) in new[]
            {
                ("11", "\"0\"", HttpStatusCode.OK),
                ("12", "\"0\"", HttpStatusCode.PreconditionFailed),
                ("13", "\"11\"", HttpStatusCode.OK),
                ("14", "\"11\", \"12\"", HttpStatusCode.PreconditionFailed),
                ("15", "\"11\", \"13\"", HttpStatusCode.OK),
                ("16", null, HttpStatusCode.OK),
            }
        )
        {
            Assert.Equal(status, await Upload(server.Address, anna, GameOf(int.Parse(name)), name, after));
            var kept = await Hear(server.Address, "savegame/metadata?userId=" + anna);
            Assert.Equal(status == HttpStatusCode.OK, kept.GetProperty("GameSavedOn").GetString() == name);
            Assert.Equal("Corner Shop", kept.GetProperty("Market").GetString());
        }
    }

    [Fact]
    public async Task AnOfferStandsOnceUnderTheNameThatTheGameGaveIt()
    {
        await using var server = await GameServer.Start();
        var (anna, ben) = (await Join(server.Address, "Anna"), await Join(server.Address, "Ben"));
        string name = Guid.NewGuid().ToString("N");
        Task<HttpResponseMessage> Offer(string name, string goods) =>
            Ask(
                server.Address,
                "POST",
                "trade",
                new
                {
                    TradeId = name,
                    GiverId = anna,
                    ReceiverId = ben,
                    GoodsGiven = goods,
                    GoodsReceived = "4:1",
                }
            );
        for (int time = 0; time < 2; time++)
            Assert.Equal(name, await (await Offer(name, "3:1")).Content.ReadAsStringAsync());
        Assert.Equal(HttpStatusCode.Conflict, (await Offer(name, "3:2")).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest, (await Offer("mine", "3:1")).StatusCode);
        var letter = Assert.Single((await Hear(server.Address, "notifications?userId=" + ben)).EnumerateArray());
        Assert.Equal("0", letter.GetProperty("Data").GetProperty("TradeStatus").GetString());

        // Agreed, but nobody has moved the goods yet: neither letter can be thrown away.
        await Ask(server.Address, "PUT", "trade", new { TradeId = name, Status = "1" });
        foreach (string player in new[] { anna, ben })
        {
            letter = Assert.Single((await Hear(server.Address, "notifications?userId=" + player)).EnumerateArray());
            Assert.Equal("1", letter.GetProperty("Data").GetProperty("TradeStatus").GetString());
            string id = letter.GetProperty("Id").GetString()!;
            var rubbish = new { UserId = player, NotificationIds = new[] { id } };
            await Ask(server.Address, "DELETE", "notifications", rubbish);
            Assert.Single((await Hear(server.Address, "notifications?userId=" + player)).EnumerateArray());
            await Ask(server.Address, "PUT", "notifications", new { NotificationId = id, HandledType = "1" });
            await Ask(server.Address, "DELETE", "notifications", rubbish);
            Assert.Empty((await Hear(server.Address, "notifications?userId=" + player)).EnumerateArray());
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
    // Where others come, they say less, and without a key nothing.
    [InlineData("/sign-on/token", "application/x-www-form-urlencoded", 100_000, true, "413", true)]
    [InlineData("/api/trade", "application/json", 100_000, true, "413", true)]
    [InlineData("/api/savegame?userId=made-up-1", "multipart/form-data; boundary=b", 1000, true, "403", true)]
    public async Task WhoSaysMuchOrSlowlyHoldsUpNobody(
        string path,
        string type,
        int length,
        bool isSigned,
        string? status,
        bool isOpen = false
    )
    {
        await using var server = await (isOpen ? Open() : GameServer.Start());
        Key = NewKey();
        using var slow = new TcpClient();
        await slow.ConnectAsync(IPAddress.Loopback, server.Address.Port);
        string signature = isSigned ? Security.GetAuthHeader("0") : "Token";
        await slow.GetStream()
            .WriteAsync(
                Encoding.ASCII.GetBytes(
                    $"POST {path} HTTP/1.1\r\nHost: {server.Address.Authority}\r\nAuthorization: {signature}\r\nContent-Type: {type}\r\nContent-Length: {length}\r\n\r\n"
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

    Process StartProgram() =>
        Process.Start(
            new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Backend.dll"), Database, "0"])
            {
                RedirectStandardOutput = true,
            }
        )!;

    static async Task<Uri> AddressOf(Process program)
    {
        string said = (await program.StandardOutput.ReadLineAsync().WaitAsync(TimeSpan.FromSeconds(40)))!;
        return new(said[said.IndexOf("http", StringComparison.Ordinal)..]);
    }

    /// <summary>Whoever moves the server takes only that one along.</summary>
    [Fact]
    public async Task WhenItsTerminalIsClosedAllIsInOneFile()
    {
        // There only a hand closes a terminal.
        if (OperatingSystem.IsWindows())
            return;
        using var process = StartProgram();
        try
        {
            await Join(await AddressOf(process), "Anna");
            using var closing = Process.Start("kill", ["-HUP", $"{process.Id}"]);
            await process.WaitForExitAsync().WaitAsync(TimeSpan.FromSeconds(40));
            Assert.Equal(0, process.ExitCode);
            Assert.False(File.Exists(Database + "-wal"));
        }
        finally
        {
            process.Kill();
        }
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
        var random = new Random(7 + Engine.HostOptions.Luck);
        int[] kept = new int[players],
            sent = new int[players];
        var ids = new string[players];
        List<string> offered = [];
        int answered = 0;
        for (int kill = 0; kill <= kills; kill++)
        {
            using var process = StartProgram();
            try
            {
                var server = await AddressOf(process);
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

    /// <summary>Hundreds who do that would make everybody's ranking take long.</summary>
    [Fact]
    public async Task WhoeverMovesOnAndOnCountsForTheLatestStores()
    {
        string[] homes = [.. MadeUpBranches.All.Take(20).Select(static b => b.Code)];
        using var data = new Database(null, TimeProvider.System, NullLogger.Instance);
        var counted = await data.InTurn<List<string>>(() =>
        {
            foreach (string home in homes)
                BranchWeeks.Count(data, new() { ID = "Eve", HF = home }, 0);
            return new(data.Read($"select branch from achievements order by rowid", static row => row.GetString(0)));
        });
        Assert.Equal(homes[^7..], counted);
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
            await Report(server.Address, 60_000);
        }
        // Whoever stays away for weeks still hears of the last one in which they played. Whatever comes behind that was won by chance.
        calendar.Now = new(2026, 4, 14, 13, 0, 0);
        await using (var server = await GameServer.Start(file: Database, clock: calendar))
            Assert.Equal(["1", "1"], (await Wins(server)).Take(2));
    }
}
