using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.AspNetCore.Routing.Patterns;
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Abstractions;
using LogLevel = Microsoft.Extensions.Logging.LogLevel;

namespace Varoland.Tests;

/// <summary>A server that others reach, and what somebody does there who has changed their game. Their key is as good as anybody's.</summary>
public sealed class StrangerTests : ServerCalls
{
    const string PASSWORD = "correct horse";

    readonly Dictionary<string, string> keys = [];
    readonly Dictionary<string, string> names = [];
    Uri server = null!;

    /// <summary>Signs somebody in, who gets a record.</summary>
    async Task Arrive(string name)
    {
        Key = keys[name] = NewKey();
        var (account, _) = (await SignIn(server, name, PASSWORD, isNew: true))!.Value;
        names[name] = await Join(server, name, account);
        names[name + "'s account"] = account;
    }

    /// <summary>In place of names in brackets there are IDs.</summary>
    async Task<HttpResponseMessage> Try(string who, string method, string path, string? body)
    {
        Key = keys[who];
        foreach (var (name, id) in names)
            (path, body) = (path.Replace($"[{name}]", id), body?.Replace($"[{name}]", id));
        return await Ask(server, method, path, body);
    }

    async Task BecomeFriends(string one, string other)
    {
        string tie = $$"""{"RequesterId": "[{{one}}]", "ReceiverId": "[{{other}}]", "FriendshipStatus": 0}""",
            answer = $$"""{"RequesterId": "[{{other}}]", "ReceiverId": "[{{one}}]", "FriendshipStatus": 1}""";
        Assert.Equal(HttpStatusCode.OK, (await Try(one, "POST", "friendship", tie)).StatusCode);
        Assert.Equal(HttpStatusCode.OK, (await Try(other, "PUT", "friendship", answer)).StatusCode);
    }

    [Fact]
    public async Task NobodyGetsAtWhatIsntTheirs()
    {
        await using var open = await Open();
        server = open.Address;
        foreach (string name in new[] { "Anna", "Ben", "Eve" })
            await Arrive(name);
        await BecomeFriends("Anna", "Ben");
        names["trade"] = Guid.NewGuid().ToString("N");
        string offer =
            """{"TradeId": "[trade]", "GiverId": "[Ben]", "ReceiverId": "[Anna]", "GoodsGiven": "3:4711", "GoodsReceived": "4:1"}""";
        Assert.Equal(HttpStatusCode.OK, (await Try("Ben", "POST", "trade", offer)).StatusCode);
        Key = keys["Anna"];
        Assert.Equal(HttpStatusCode.OK, await Upload(server, names["Anna"], [1, 2, 3]));
        var letters = (await Hear(server, "notifications?userId=" + names["Anna"])).EnumerateArray();
        names["letter"] = letters.Last().GetProperty("Id").GetString()!;

        Assert.Equal(
            HttpStatusCode.OK,
            (await Try("Anna", "PUT", "highscore/user/[Anna]/data", """{"NN": "Anna", "RT": "Her phone"}""")).StatusCode
        );

        // Each of her things in all fields of whatever there is.
        string[] things = [names["Anna"], names["Anna's account"], names["trade"], names["letter"]];
        var all = AnyRequest.AllOf(open);
        foreach (var request in all)
        {
            var (statuses, heard) = await Answers("Eve", request);
            Assert.False(
                heard.Contains("Her phone") || heard.Contains("Corner Shop") || heard.Contains("3:4711"),
                $"{request} tells {heard}"
            );
            if (request.IsForAll)
                continue;
            Assert.True(statuses.Contains(HttpStatusCode.Forbidden), $"{request} doesn't know what is Anna's");
            Assert.True(statuses.All(static s => s is HttpStatusCode.Forbidden or HttpStatusCode.NotFound), $"{request} {statuses.Max()}");
        }
        string claim = """{"NN": "Anna", "SU": "[Anna's account]"}""";
        Assert.Equal(HttpStatusCode.Forbidden, (await Try("Eve", "POST", "highscore/user", claim)).StatusCode);
        Key = keys["Anna"];
        Assert.Equal([1, 2, 3], await Download(server, names["Anna"]));
        foreach (var request in all.Where(static r => !r.IsForAll))
        {
            Assert.True((await Answers("Ben", request)).Statuses.Contains(HttpStatusCode.Forbidden), $"{request} takes a friend for Anna");
            Assert.False((await Answers("Anna", request)).Statuses.Contains(HttpStatusCode.Forbidden), $"{request} refuses Anna herself");
        }

        async Task<(List<HttpStatusCode> Statuses, string Heard)> Answers(string who, AnyRequest request)
        {
            Key = keys[who];
            var (statuses, heard) = (new List<HttpStatusCode>(), "");
            foreach (string thing in things)
            {
                var (message, signed) = request.Write(
                    server,
                    (name, type) =>
                        name == "SU" ? FieldValue.Of("")
                        : type == typeof(string) ? FieldValue.Of(thing)
                        : type.IsArray ? new("", "[]")
                        : type == typeof(bool) ? FieldValue.Of(true)
                        : FieldValue.Of(0),
                    [1, 2, 3]
                );
                var answer = await Send(message, signed);
                statuses.Add(answer.StatusCode);
                heard += await answer.Content.ReadAsStringAsync();
            }
            return (statuses, heard);
        }
    }

    /// <summary>What keeps something and doesn't say for whom ends the server's start.</summary>
    [Fact]
    public void ARequestSaysWhoMayAskForIt()
    {
        var forgetful = new RouteEndpointBuilder(null, RoutePatternFactory.Parse("/"), 0);
        Assert.Throws<InvalidOperationException>(() => Backend.Keys.CheckAccess(forgetful));
        forgetful.Metadata.Add(new Backend.Keys.Access(IsForAll: true));
        Backend.Keys.CheckAccess(forgetful);
    }

    static string Duel(string challenger, string opponent, int status, int points) =>
        JsonSerializer.Serialize(
            new
            {
                QuizRequestId = 1,
                QuizRequestStatus = status,
                UserId = $"[{challenger}]",
                OpponentId = $"[{opponent}]",
                UserPoints = points,
                OpponentPoints = 0,
            }
        );

    static string Offer(string receiver, string given, string received) =>
        $$"""{"TradeId": "", "GiverId": "[Eve]", "ReceiverId": "[{{receiver}}]", "GoodsGiven": "{{given}}", "GoodsReceived": "{{received}}"}""";

    [Fact]
    public async Task NobodySendsWhatTheGameWouldNot()
    {
        await using var open = await Open();
        server = open.Address;
        foreach (string name in new[] { "Anna", "Ben", "Eve" })
            await Arrive(name);
        await BecomeFriends("Eve", "Ben");
        (string Method, string Path, string? Body)[] tries =
        [
            // To somebody who isn't a friend, or doesn't want to be one.
            ("POST", "trade", Offer("Anna", "", "")),
            ("POST", "trade", Offer("Anna", "3:1", "4:1")),
            ("POST", "quiz/versus", Duel("Eve", "Anna", 0, 0)),
            ("POST", "friendship", """{"RequesterId": "[Eve]", "ReceiverId": "[Anna]", "FriendshipStatus": 1}"""),
            ("POST", "friendship", """{"RequesterId": "[Eve]", "ReceiverId": "[Eve]", "FriendshipStatus": 0}"""),
            ("PUT", "friendship", """{"RequesterId": "[Eve]", "ReceiverId": "[Anna]", "FriendshipStatus": 1}"""),
            // To a friend, but never to be had.
            ("POST", "trade", Offer("Ben", "0:2000000000", "")),
            ("POST", "trade", Offer("Ben", "0:2000000000", "3:1")),
            ("POST", "trade", Offer("Ben", "3:-5", "3:1")),
            ("POST", "trade", Offer("Ben", "200:5", "3:1")),
            ("POST", "trade", Offer("Ben", "3:1,4:1", "3:1")),
            ("POST", "trade", Offer("Ben", $"3:{new string('0', 400)}1", "3:1")),
            (
                "POST",
                "trade",
                Offer("Ben", "3:1", "4:1").Replace("\"TradeId\": \"", $"\"TradeId\": \"{Guid.NewGuid():N}{new string(' ', 900)}")
            ),
            ("PUT", "quiz/versus", Duel("Eve", "Ben", 0, 1_000_000)),
            ("GET", "quiz/en" + string.Concat(Enumerable.Repeat("-1", 3000)), null),
            ("PUT", "highscore/user/[Eve]/points", """{"NN": "Eve", "PT": 1000000000000}"""),
            ("PUT", "highscore/user/[Eve]/points", """{"NN": "Eve", "PT": -1}"""),
            ("POST", "highscore/user", """{"NN": "Eve", "PT": 1000000000000}"""),
            ("PUT", "highscore/user/[Eve]/data", $$"""{"NN": "Eve", "AC": "{{new string('1', 5000)}}"}"""),
            ("PUT", "highscore/user/[Eve]/data", $$"""{"NN": "Eve{{new string(' ', 50)}}"}"""),
            ("PUT", "highscore/user/[Eve]/data", $$"""{"NN": "Eve{{new string('\u0301', 900)}}"}"""),
            ("PUT", "highscore/user/[Eve]/data", """{"NN": "Eve\u0000"}"""),
            ("PUT", "highscore/user/[Eve]/data", """{"NN": "Eve\n"}"""),
            ("DELETE", "notifications", """{"UserId": "[Eve]", "NotificationIds": [null]}"""),
            (
                "DELETE",
                "notifications",
                $$"""{"UserId": "[Eve]", "NotificationIds": [{{string.Join(',', Enumerable.Repeat("\"a\"", 5000))}}]}"""
            ),
        ];
        foreach (var (method, path, body) in tries)
        {
            var answer = await Try("Eve", method, path, body);
            Assert.True(answer.StatusCode == HttpStatusCode.BadRequest, $"{method} {path} {body} {answer.StatusCode}");
        }
        Key = keys["Anna"];
        Assert.Empty((await Hear(server, "notifications?userId=" + names["Anna"])).EnumerateArray());

        // Nor does she say yes to her own question.
        string question = """{"RequesterId": "[Eve]", "ReceiverId": "[Anna]", "FriendshipStatus": 0}""",
            no = """{"RequesterId": "[Anna]", "ReceiverId": "[Eve]", "FriendshipStatus": 2}""";
        Assert.Equal(HttpStatusCode.OK, (await Try("Eve", "POST", "friendship", question)).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest, (await Try("Eve", "PUT", "friendship", question.Replace("0}", "1}"))).StatusCode);
        // Who was told "no" may have been refused by mistake, but not every time.
        int asked = 1;
        while ((await Try("Anna", "PUT", "friendship", no)).StatusCode == HttpStatusCode.OK && asked < 20)
            if ((await Try("Eve", "POST", "friendship", question)).StatusCode == HttpStatusCode.OK)
                asked++;
            else
                break;
        Assert.InRange(asked, 2, 5);

        // The dates of her games are kept as their names.
        Key = keys["Eve"];
        Assert.Equal(HttpStatusCode.BadRequest, await Upload(server, names["Eve"], [1], new('0', 4000)));

        // One present a day, and in the end nobody hears of her any more.
        Assert.Equal(2, await Count("trade", Offer("Ben", "", ""), 5));
        Assert.InRange(await Count("trade", Offer("Ben", "3:1", "4:1"), 150), 50, 110);
        // She can't do it all again as somebody else, either.
        Assert.InRange(await Count("highscore/user", """{"NN": "Eve's friend"}""", 600), 400, 500);
        // What others report still finds room.
        Assert.InRange(
            await Count(
                "reports",
                """{"Category": "[time]", "Action": "", "Label": "", "Screen": "", "Timing": "", "DimensionValue": "", "Value": 1}""",
                600
            ),
            400,
            510
        );

        async Task<int> Count(string path, string body, int times)
        {
            int taken = 0;
            for (int i = 0; i < times; i++)
                taken += (await Try("Eve", "POST", path, body.Replace("[time]", $"{i}"))).StatusCode == HttpStatusCode.OK ? 1 : 0;
            return taken;
        }
    }

    /// <summary>Else two accounts would be enough to fill the server: one hands its player over to the other, and gets a new one.</summary>
    [Fact]
    public async Task AnAccountKeepsItsPlayer()
    {
        await using var open = await Open();
        server = open.Address;
        await Arrive("Eve");
        var (other, _) = (await SignIn(server, "Eve's friend", PASSWORD, isNew: true))!.Value;
        Assert.Equal(
            HttpStatusCode.OK,
            (await Try("Eve", "PUT", "highscore/user/[Eve]/data", $$"""{"NN": "Eve", "SU": "{{other}}"}""")).StatusCode
        );
        Assert.Equal(names["Eve"], await Join(server, "Eve", names["Eve's account"]));
    }

    [Fact]
    public async Task AnAccountOpensWithItsPasswordOnEveryComputer()
    {
        await using var open = await OpenToAll();
        server = open.Address;
        await Arrive("Anna");
        Assert.Equal(HttpStatusCode.OK, await Upload(server, names["Anna"], [1, 2, 3]));
        Key = NewKey();
        Assert.Null(await SignIn(server, "Anna", "wrong horse"));
        Assert.Null(await SignIn(server, "Anna", PASSWORD, isNew: true));
        Assert.Null(await SignIn(server, "Zoe", PASSWORD));
        Assert.Null(await SignIn(server, "Zoe", "short", isNew: true));
        Assert.Equal(HttpStatusCode.Forbidden, (await Ask(server, "GET", "savegame?userId=" + names["Anna"])).StatusCode);
        var (account, token) = (await SignIn(server, " anna ", PASSWORD))!.Value;
        Assert.Equal(names["Anna's account"], account);
        Assert.Equal([1, 2, 3], await Download(server, names["Anna"]));
        // Signing out takes the key away here, and nowhere else.
        await SignOut(server, token);
        Assert.Equal(HttpStatusCode.Forbidden, (await Ask(server, "GET", "savegame?userId=" + names["Anna"])).StatusCode);
        Key = keys["Anna"];
        Assert.Equal([1, 2, 3], await Download(server, names["Anna"]));
        // Whoever guesses on is soon too late, even with the right one.
        for (int i = 0; i < 10; i++)
            await SignIn(server, "Anna", "guess number " + i);
        Assert.Null(await SignIn(server, "Anna", PASSWORD));
        // That keeps nobody out who is somewhere else.
        From = "10.0.0.9";
        Assert.NotNull(await SignIn(server, "Anna", PASSWORD));
    }

    /// <summary>A classmate once saw what Anna typed.</summary>
    [Fact]
    public async Task WhoeverServesGivesAnAccountANewPassword()
    {
        await using var open = await Open(Database);
        server = open.Address;
        await Arrive("Ben");
        await Arrive("Anna");
        Assert.Equal(HttpStatusCode.OK, await Upload(server, names["Anna"], [1, 2, 3]));
        Assert.Equal((1, ""), await Serve("--new-password", "Nobody", Database));
        // She is at it again, and has just signed in when Anna gets her new one.
        var (result, told) = (-1, "");
        Assert.Null(
            await SignIn(server, "Anna", PASSWORD, meanwhile: async () => (result, told) = await Serve("--new-password", "anna", Database))
        );
        Assert.Equal(0, result);
        Assert.Equal(HttpStatusCode.Forbidden, (await Try("Anna", "GET", "savegame?userId=[Anna]", null)).StatusCode);
        Assert.Equal(HttpStatusCode.OK, (await Try("Ben", "GET", "notifications?userId=[Ben]", null)).StatusCode);
        Assert.Null(await SignIn(server, "Anna", PASSWORD));
        Key = NewKey();
        Assert.Equal(names["Anna's account"], (await SignIn(server, "Anna", told.Split(' ')[^1].Trim()))!.Value.Account);
        Assert.Equal([1, 2, 3], await Download(server, names["Anna"]));

        static async Task<(int, string)> Serve(params string[] args)
        {
            var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Backend.dll"), .. args])
            {
                RedirectStandardOutput = true,
            };
            using var process = Process.Start(start)!;
            string told = await process.StandardOutput.ReadToEndAsync();
            await process.WaitForExitAsync();
            return (process.ExitCode, told);
        }
    }

    [Theory]
    [InlineData("http://127.0.0.1:9/signed-in", HttpStatusCode.OK)]
    [InlineData("http://[::1]:9/signed-in", HttpStatusCode.OK)]
    [InlineData("http://loopback:8000/", HttpStatusCode.BadRequest)]
    [InlineData("http://127.0.0.1.example.org/", HttpStatusCode.BadRequest)]
    [InlineData("https://example.org/", HttpStatusCode.BadRequest)]
    [InlineData("http://127.0.0.1/%0A", HttpStatusCode.BadRequest)]
    public async Task SigningInLeadsBackToThePlayersOwnComputer(string back, HttpStatusCode expected)
    {
        await using var open = await Open();
        using var browser = new WebCaller();
        string page = $"/sign-on/authorize?client_id=varoland&redirect_uri={back}&code_challenge=a";
        Assert.Equal(expected, (await browser.GetAsync(new Uri(open.Address, page))).StatusCode);
    }

    /// <summary>Behind one, all seem to come from this machine.</summary>
    [Fact]
    public async Task AProxyIsNotTakenForThePlayersOfThisMachine()
    {
        string anna;
        await using (var closed = await Backend.GameServer.Start(file: Database))
            anna = await Join(closed.Address, "Anna");
        int port = FreePort();
        await using var open = await Backend.GameServer.Start(port, Database, address: new("https://game.example.org"));
        server = new($"http://127.0.0.1:{port}");
        Key = NewKey();
        Assert.Equal(HttpStatusCode.Forbidden, (await Ask(server, "GET", "savegame?userId=" + anna)).StatusCode);
        Assert.Null(await SignIn(server, "Anna", PASSWORD, from: "https://game.example.org"));
        Assert.Equal("https://game.example.org/api/pages/brochure?countryCode=DE", await Read(server, "/api/brochure?countryCode=DE"));
        Assert.Contains("\"issuer\":\"https://game.example.org/sign-on\"", await Read(server, "/sign-on/.well-known/openid-configuration"));
    }

    /// <summary>The ends of the first two are this machine's old address.</summary>
    [Theory]
    [InlineData("fe80::7f00:1", false)]
    [InlineData("2001:db8::7f00:1", false)]
    [InlineData("::ffff:192.168.1.7", false)]
    [InlineData("::1", true)]
    [InlineData("::ffff:127.0.0.2", true)]
    public async Task OnlyThisMachineOpensWhatHasNoKeyYet(string from, bool isHere)
    {
        string anna;
        await using (var closed = await Backend.GameServer.Start(file: Database))
            anna = await Join(closed.Address, "Anna", "");
        await using var open = await OpenToAll(Database);
        (server, Key, From) = (open.Address, NewKey(), from);
        var expected = isHere ? HttpStatusCode.OK : HttpStatusCode.Forbidden;
        Assert.Equal(expected, (await Ask(server, "PUT", $"highscore/user/{anna}/data", new { NN = "Eve" })).StatusCode);
        // The neighbours belong to nobody.
        Assert.Equal(HttpStatusCode.Forbidden, (await Ask(server, "PUT", "highscore/user/made-up-1/data", new { NN = "Eve" })).StatusCode);
    }

    [Theory]
    [InlineData("10.0.0.1")]
    [InlineData("10.0.0.2")]
    public async Task WhoeverAsksWithoutEndHoldsUpNobodyElse(string other)
    {
        await using var open = await OpenToAll(Database);
        (server, From) = (open.Address, "10.0.0.1");
        await Arrive("Eve");
        var letters = Enumerable.Repeat("\"a\"", Backend.GameServer.MOST_THROWN_AT_ONCE);
        string much = $$"""{"UserId": "[Eve]", "NotificationIds": [{{string.Join(',', letters)}}]}""";
        var many = Enumerable.Range(0, 400).Select(_ => Try("Eve", "DELETE", "notifications", much)).ToList();
        await Task.WhenAny(many);
        (From, Key) = (other, NewKey());
        await Ask(server, "GET", "highscore/toplist?marketStage=1");
        Assert.InRange(many.Count(static m => m.IsCompleted), 1, 200);
        await Task.WhenAll(many);
    }

    [Fact]
    public async Task OnlySoMuchIsKeptOfWhatOnePlayerSendsAnother()
    {
        await using var open = await Open(Database);
        server = open.Address;
        foreach (string name in new[] { "Ben", "Eve" })
            await Arrive(name);
        await BecomeFriends("Eve", "Ben");
        // An offer, and nine times the news that one of Ben's was accepted.
        Write(
            $"""
            with recursive n(i) as (select 10 union all select i + 1 from n where i < 2009)
            insert into letters (number, id, receiver, sender, type, trade, data, handled)
            select i, i, '{names["Ben"]}', '{names["Eve"]}', case when i % 10 = 0 then 40 else 41 end, '', '{"{}"}', 0 from n
            """
        );
        Assert.Equal(HttpStatusCode.TooManyRequests, (await Try("Eve", "POST", "trade", Offer("Ben", "3:1", "4:1"))).StatusCode);
        Write("delete from letters where id = '10'");
        Assert.Equal(HttpStatusCode.OK, (await Try("Eve", "POST", "trade", Offer("Ben", "3:1", "4:1"))).StatusCode);
        Key = keys["Ben"];
        var kept = await ReadPost(server, names["Ben"]);
        Assert.Equal((200, 1000), (kept.Count(IsOffer), kept.Count(static l => !IsOffer(l))));

        static bool IsOffer(JsonElement letter) => letter.GetProperty("NotificationType").GetInt32() == 40;
    }

    /// <summary>25 friends have sent as much as they can.</summary>
    [Theory]
    [InlineData(0, HttpStatusCode.OK)]
    [InlineData(25, HttpStatusCode.TooManyRequests)]
    public async Task SomeFriendsKeepNobodyElsesLettersOut(int own, HttpStatusCode expected)
    {
        await using var open = await Open(Database);
        server = open.Address;
        foreach (string name in new[] { "Ben", "Eve" })
            await Arrive(name);
        await BecomeFriends("Eve", "Ben");
        Write(
            $"""
            with recursive n(i) as (select 10 union all select i + 1 from n where i < 5009 + {own})
            insert into letters (number, id, receiver, sender, type, trade, data, handled)
            select i, i, '{names["Ben"]}', iif(i > 5009, '{names["Eve"]}', i % 25), 40, '', '{"{}"}', 0 from n
            """
        );
        Assert.Equal(expected, (await Try("Eve", "POST", "trade", Offer("Ben", "3:1", "4:1"))).StatusCode);
    }

    [Fact]
    public async Task WhoeverIsDoubtedLeastIsNextAndWhoeverLeavesHoldsUpNobody()
    {
        var line = new Backend.Line(1);
        using var leaving = new CancellationTokenSource();
        await line.Wait(0, default);
        Task guessing = line.Wait(9, default),
            gone = line.Wait(1, leaving.Token),
            honest = line.Wait(2, default);
        await leaving.CancelAsync();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => gone);
        line.Release();
        await honest;
        Assert.False(guessing.IsCompleted);
        line.Release();
        await guessing;
        line.Release();
        await line.Wait(9, default);
    }

    /// <summary>Four hundred children have signed in, and some of them mistyped their passwords. Those of another school come all at once.</summary>
    [Fact]
    public async Task ASchoolComesBeforeWhoeverGuessesAndNotBeforeWhoeverIsNew()
    {
        using var limits = new Backend.Limits();
        HttpContext school = At("10.0.0.1"),
            guesser = At("10.0.0.2"),
            home = At("10.0.0.3"),
            another = At("10.0.0.4");
        for (int i = 0; i < 440; i++)
            limits.NotePassword(school, isRight: i % 11 > 0);
        limits.NotePassword(guesser, isRight: false);
        // Whoever pauses between guesses is refused none.
        await Task.Delay(TimeSpan.FromSeconds(1.5));
        foreach (var caller in Enumerable.Repeat(another, 2 * Backend.Accounts.CoresForSums).Concat([school, guesser, home]))
            await Backend.LimitsExtensions.Wait(limits.Sums, caller);
        Assert.True(limits.MayGuess(school));
        Assert.Equal((0, 0), (limits.Doubt(school), limits.Doubt(home)));
        Assert.InRange(limits.Doubt(another), 0, limits.Doubt(guesser) - 1);

        static HttpContext At(string address) => new DefaultHttpContext { Connection = { RemoteIpAddress = IPAddress.Parse(address) } };
    }

    [Fact]
    public async Task WhoSignsInWithoutEndHasAKeyForSomeComputers()
    {
        using var data = new Backend.Database(null, TimeProvider.System, NullLogger.Instance);
        long kept = await data.InTurn<long>(() =>
        {
            for (int i = 0; i < 60; i++)
                Backend.Keys.GiveAccount(data, "Eve", NewKey(), "");
            return new(data.Number($"select count(*) from keys"));
        });
        Assert.Equal(50, kept);
    }

    /// <summary>Each connection takes some memory, whether anything comes or not.</summary>
    [Fact]
    public async Task NobodyKeepsAllConnections()
    {
        await using var open = await Open();
        var many = new List<TcpClient>();
        for (int i = 0; i < 20; i++)
            Assert.DoesNotContain(false, await Task.WhenAll(Enumerable.Range(0, 50).Select(_ => IsHeard())));
        Assert.False(await IsHeard());
        // Whoever leaves makes room.
        many[0].Dispose();
        while (!await IsHeard()) { }
        many.ForEach(static m => m.Dispose());

        async Task<bool> IsHeard()
        {
            var connection = new TcpClient();
            lock (many)
                many.Add(connection);
            try
            {
                await connection.ConnectAsync(IPAddress.Loopback, open.Address.Port);
                await connection.GetStream().WriteAsync("GET / HTTP/1.1\r\nHost: localhost\r\n\r\n"u8.ToArray());
                return await connection.GetStream().ReadAsync(new byte[1]) > 0;
            }
            catch (Exception e) when (e is IOException or SocketException)
            {
                return false;
            }
        }
    }

    /// <summary>Else they could fill the disk with what the server tells of each.</summary>
    [Theory]
    [InlineData("api/trade")]
    [InlineData("sign-on/token")]
    public async Task NobodyHearsOfThoseWhoHangUpInTheMiddleOfAWord(string path)
    {
        bool isTold = false;
        var address = new Uri($"http://127.0.0.1:{FreePort()}");
        string word =
            $"POST /{path} HTTP/1.1\r\nHost: localhost\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 9\r\n\r\nx";
        await using (
            await Backend.GameServer.Start(
                null,
                null,
                address,
                builder => builder.Logging.AddFilter("Microsoft.AspNetCore.Server.Kestrel", level => isTold |= level == LogLevel.Error),
                kestrel => kestrel.Listen(IPAddress.Loopback, address.Port)
            )
        )
            for (int i = 0; i < 100; i++)
            {
                using var line = new Socket(SocketType.Stream, ProtocolType.Tcp) { LingerState = new(true, 0) };
                await line.ConnectAsync(IPAddress.Loopback, address.Port);
                await line.SendAsync(System.Text.Encoding.ASCII.GetBytes(word));
                await Task.Delay(i % 5);
            }
        Assert.False(isTold);
    }

    /// <summary>A classmate is ten players, each of whom has three games on their way for as long as they like.</summary>
    [Fact]
    public async Task SlowGamesMakeRoomForThoseOfOthersAtTheirPlace()
    {
        await using var open = await Open();
        server = open.Address;
        var slow = new List<TcpClient>();
        string eve = "";
        for (int i = 0; i < 30; i++)
        {
            if (i % 3 == 0)
            {
                Key = NewKey();
                eve = await Join(server, "Eve", "");
            }
            var line = new TcpClient();
            slow.Add(line);
            await line.ConnectAsync(IPAddress.Loopback, server.Port);
            await Tell(
                line,
                $"POST /api/savegame?userId={eve} HTTP/1.1\r\nHost: localhost\r\nPlayer-Key: {Key}\r\nContent-Length: 900000\r\n"
                    + $"Authorization: {Security.GetAuthHeader("0")}\r\nContent-Type: multipart/form-data; boundary=b\r\n\r\n--b\r\n"
            );
        }
        Key = NewKey();
        string anna = await Join(server, "Anna", "");
        var honest = Upload(server, anna, [1, 2, 3]);
        // Fast enough for a line that is only bad.
        for (int i = 0; i < 60 && !honest.IsCompleted; i++)
        {
            await Task.WhenAll(slow.Select(static line => Tell(line, new('a', 300))));
            await Task.WhenAny(honest, Task.Delay(500));
        }
        Assert.True(honest.IsCompleted);
        Assert.Equal(HttpStatusCode.OK, await honest);
        slow.ForEach(static line => line.Dispose());

        static async Task Tell(TcpClient line, string text)
        {
            try
            {
                await line.GetStream().WriteAsync(System.Text.Encoding.ASCII.GetBytes(text));
            }
            catch (IOException)
            {
                // The server has hung up on this one.
            }
        }
    }

    /// <summary>
    /// Houses and schools have one network, in which everybody has as many addresses as they like. Elsewhere somebody may have thousands of them.
    /// </summary>
    [Theory]
    [InlineData("2001:db8:0:1::{0}", "2001:db8:0:1::1", true)]
    [InlineData("fe80::{0}", "fe80::1", true)]
    [InlineData("2001:db8:0:2::{0}", "2001:db8:0:1::1", false)]
    [InlineData("2001:db8:7:{0}000::1", "2001:db8:0:1::1", false)]
    [InlineData("::ffff:10.0.0.{0}", "10.0.0.1", true)]
    public void ComputersAreToldApartInTheServersOwnNetwork(string network, string here, bool areMany)
    {
        var computers = Enumerable
            .Range(1, 9)
            .Select(i => Backend.Site.ComputerOf(IPAddress.Parse(string.Format(network, i)), IPAddress.Parse(here)));
        Assert.Equal(areMany, computers.Distinct().Count() > 1);
    }

    /// <summary>Else whoever comes back to thousands of them would hold up everybody else, too.</summary>
    [Fact]
    public async Task OnlyTheLatestStrangersWaitForAnAnswer()
    {
        await using var open = await Open(Database);
        server = open.Address;
        foreach (string name in new[] { "Anna", "Eve" })
            await Arrive(name);
        Write(
            $"""
            with recursive n(i) as (select 10 union all select i + 1 from n where i < 1009)
            insert into letters (number, id, receiver, sender, type, trade, data, handled)
            select i, i, '{names["Anna"]}', 'stranger ' || i, 30, '', '{"{}"}', 0 from n
            """
        );
        string question = """{"RequesterId": "[Eve]", "ReceiverId": "[Anna]", "FriendshipStatus": 0}""";
        Assert.Equal(HttpStatusCode.OK, (await Try("Eve", "POST", "friendship", question)).StatusCode);
        Key = keys["Anna"];
        var letters = await ReadPost(server, names["Anna"]);
        Assert.Equal((200, names["Eve"]), (letters.Count, letters[^1].GetProperty("Sender").GetProperty("ID").GetString()));
    }

    [Theory]
    [InlineData("anna", 1)]
    [InlineData("ÁNNÁ", 1)]
    [InlineData("\u0301\u0301", 0)]
    [InlineData("%%", 0)]
    public async Task OnlyThoseAreFoundWhoseNameSomebodyKnows(string text, int count)
    {
        await using var open = await Open();
        (server, Key) = (open.Address, NewKey());
        await Join(server, "Ánna", "");
        var found = (await Hear(open.Address, "friendship/search?searchQuery=" + Uri.EscapeDataString(text))).EnumerateArray();
        Assert.Equal(count, found.Count(static p => !p.GetProperty("ID").GetString()!.StartsWith("made-up")));
    }

    /// <summary>
    /// Proxies may tell browsers to hide where a form comes from, and earlier browsers say no more than its page. Names with an umlaut are written
    /// in two ways.
    /// </summary>
    [Theory]
    [InlineData("https://game.example.org", "game.example.org", "same-origin", HttpStatusCode.OK)]
    [InlineData("https://käse.example.org", "xn--kse-qla.example.org", "same-origin", HttpStatusCode.OK)]
    [InlineData("https://xn--kse-qla.example.org", "xn--kse-qla.example.org", "same-origin", HttpStatusCode.OK)]
    [InlineData("https://game.example.org", "game.example.org", "cross-site", HttpStatusCode.Forbidden)]
    [InlineData("https://game.example.org", "game.example.org", "same-site", HttpStatusCode.Forbidden)]
    [InlineData("https://game.example.org", "game.example.org", null, HttpStatusCode.Forbidden)]
    [InlineData("https://game.example.org", "page.example.org", "same-origin", HttpStatusCode.Forbidden)]
    [InlineData("https://game.example.org", "game.example.org", null, HttpStatusCode.OK, "game.example.org")]
    [InlineData("https://game.example.org", "game.example.org", null, HttpStatusCode.Forbidden, "page.example.org")]
    [InlineData("https://käse.example.org", "xn--kse-qla.example.org", null, HttpStatusCode.OK, "xn--kse-qla.example.org")]
    public async Task OnlyTheServersOwnFormsCount(string site, string called, string? from, HttpStatusCode expected, string? page = null)
    {
        await using var open = await OpenToAll(site: site);
        var address = new Uri(
            $"http://127.0.0.1:{open.Address.Port}/sign-on/authorize?client_id=varoland&redirect_uri=http://127.0.0.1:9/&code_challenge=a"
        );
        using var form = new HttpRequestMessage(HttpMethod.Post, address)
        {
            Content = new FormUrlEncodedContent(new Dictionary<string, string> { ["name"] = "Anna", ["password"] = "wrong horse" }),
            Headers = { Host = called },
        };
        form.Headers.Add("Origin", page == null ? "null" : $"https://{page}:{open.Address.Port}");
        if (from != null)
            form.Headers.Add("Sec-Fetch-Site", from);
        using var browser = new WebCaller();
        Assert.Equal(expected, (await browser.SendAsync(form)).StatusCode);
        // Else those who say only the page would hide it, too, if the proxy wants them to.
        Assert.Contains("<meta name=\"referrer\" content=\"same-origin\">", await browser.GetStringAsync(address));
    }

    /// <summary>Each plays as a guest first, and then chooses a name and a password.</summary>
    [Fact]
    public async Task ASchoolBehindOneAddressCanJoinInOneLesson()
    {
        await using var open = await OpenToAll(newcomers: 110);
        server = open.Address;
        Key = NewKey();
        string[] players = await Task.WhenAll(
            Enumerable
                .Range(0, 100)
                .Select(async i =>
                {
                    string child = await Join(server, "Child " + i, "");
                    string account = (await SignIn(server, "Child " + i, PASSWORD, isNew: true))!.Value.Account;
                    await Ask(server, "PUT", $"highscore/user/{child}/data", new { NN = "Child " + i, SU = account });
                    return (await Hear(server, "highscore/user/data?subId=" + account)).GetProperty("ID").GetString()!;
                })
        );
        Assert.Equal(100, players.Distinct().Count());
        // Many like the same name.
        for (int i = 0; i < 20; i++)
            Assert.Null(await SignIn(server, "Child 1", "another horse", isNew: true));
        Assert.Contains("already has this name", SignInPage);
        // Somebody makes up more and more of them, and reads how long that takes.
        int more = 0;
        while (more < 100 && await SignIn(server, "Eve " + more, PASSWORD, isNew: true) != null)
            more++;
        Assert.InRange(more, 1, 20);
        Assert.Contains("Every five minutes", SignInPage);
    }

    [Fact]
    public async Task AFullDiskIsToldToWhoeverWantsAnAccount()
    {
        await using var open = await Open(Database);
        (server, Key) = (open.Address, NewKey());
        Assert.NotNull(await SignIn(server, "Anna", PASSWORD, isNew: true));
        Write("create trigger full before insert on accounts begin select raise(abort, 'The disk is full'); end");
        Assert.Null(await SignIn(server, "Ben", PASSWORD, isNew: true));
        Assert.Contains("Perhaps its disk is full?", SignInPage);
    }

    [Fact]
    public async Task WhoPlayedAtTheServersOwnMachineKeepsWhatIsTheirs()
    {
        string anna,
            ben;
        await using (var closed = await Backend.GameServer.Start(file: Database))
        {
            anna = await Join(closed.Address, "Anna");
            ben = await Join(closed.Address, "Ben", "");
            await Upload(closed.Address, anna, [1, 2, 3]);
        }
        await using var open = await Open(Database);
        server = open.Address;
        string first = Key = NewKey();
        Assert.Equal([1, 2, 3], await Download(server, anna));
        Assert.Equal(HttpStatusCode.OK, (await Ask(server, "PUT", $"highscore/user/{ben}/data", new { NN = "Ben" })).StatusCode);
        // Nobody after them.
        Key = NewKey();
        Assert.Equal(HttpStatusCode.Forbidden, (await Ask(server, "GET", "savegame?userId=" + anna)).StatusCode);
        Assert.Equal(HttpStatusCode.Forbidden, (await Ask(server, "PUT", $"highscore/user/{ben}/data", new { NN = "Eve" })).StatusCode);
        // For other computers they choose a password at this one.
        Key = first;
        Assert.Null(await SignIn(server, "Anna", "their horse", from: "http://page.example.org"));
        Assert.Equal("account-Anna", (await SignIn(server, "Anna", PASSWORD))!.Value.Account);
        Key = NewKey();
        Assert.Null(await SignIn(server, "Anna", "another horse"));
        Assert.Equal("account-Anna", (await SignIn(server, "Anna", PASSWORD))!.Value.Account);
        Assert.Equal([1, 2, 3], await Download(server, anna));
    }
}
