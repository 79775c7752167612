using System.Buffers.Text;
using System.Globalization;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Web;
using Microsoft.Data.Sqlite;

namespace Varoland.Tests;

/// <summary>
/// Strangers ask for everything that there is, with whatever they like in every field, from everywhere. The server must not stumble, tell what
/// belongs to others, or change it, and neither its memory nor its file may grow and grow. STRANGERS=200 sends that many in place of a few.
/// </summary>
public sealed class WildStrangerTests : ServerCalls
{
    const int FEW = 2,
        MANY = 100;
    const int REQUESTS = 400;
    const int MOST_LEFT = 50_000;
    const long MOST_MEMORY = 500 << 20;

    const string PASSWORD = "correct horse";
    const string BACK = "http://127.0.0.1:9/signed-in";
    const string PROOF = "proof";

    /// <summary>Only the players themselves may ever read these.</summary>
    static readonly string[] Secrets = ["Anna's telephone", "Anna's market as she left it", "3:4711", "Corner Shop"];

    static readonly int Strangers = int.Parse(
        System.Environment.GetEnvironmentVariable("STRANGERS") ?? $"{FEW}",
        CultureInfo.InvariantCulture
    );

    static readonly string[] Places =
    [
        "192.168.1.7",
        "::ffff:10.0.0.2",
        "fe80::7f00:1",
        "2001:db8::7f00:1",
        "127.0.0.1, 10.0.0.3",
        "nowhere",
    ];

    static readonly string[] Odd =
    [
        "\0",
        "Eve\0",
        "Eve\r\nSet-Cookie: a=b",
        "\u202eevE",
        "\ufffe",
        "Ëve 👩‍👩‍👧‍👦",
        "%",
        "_%\\",
        "' or 1=1 --",
        "\"}]",
        "<script>",
        "../../server.db",
        "a.b.c",
        "e30.e30.",
        "eyJhbGciOiJub25lIn0.eyJzaWQiOltdfQ.",
        "-1",
        "00000000000000000001",
        "2147483648",
        "9223372036854775807",
        "-9223372036854775808",
        "99999999999999999999",
        "NaN",
        "-",
        "--",
        ":",
        "3:",
        ":1",
        "http://loopback:8000/",
        "http://",
        "//",
    ];

    static readonly string[] OddJson =
    [
        "null",
        "true",
        "[]",
        "{}",
        "[null]",
        "[[[]]]",
        "1e999",
        "-0",
        "1.5",
        "2147483648",
        "9223372036854775807",
        "-9223372036854775808",
        "99999999999999999999",
        "\"\\ud800\"",
        "\"\\u0000\"",
        "\"1\"",
        "",
        "\"",
    ];

    static readonly string[] Headers = ["If-Match", "If-Modified-Since", "lmd", "Player-Key", "Sec-Fetch-Site", "Accept"];

    static readonly string[] Types =
    [
        .. new[] { "", "-", "text/plain", "application/json", "application/json; charset=", "application/json; charset=utf-7" },
        .. new[] { "application/json; charset=\"utf-16\"", "application/x-www-form-urlencoded; charset=utf-7" },
        .. new[] { "multipart/form-data", "multipart/form-data; boundary=", "multipart/form-data; boundary=b; charset=none" },
    ];

    readonly Dictionary<string, string> ids = [];
    readonly Dictionary<string, string> keys = [];
    readonly Random random = new(1);
    string site = "",
        code = "";
    int match,
        hungUp;
    Uri server = null!;

    T Any<T>(IReadOnlyList<T> all) => all[random.Next(all.Count)];

    async Task Arrive(string name, string password, string from, int time = 0)
    {
        (keys[name], From) = (Key = NewKey(), from);
        string account = ids[name + "'s account"] = (await SignIn(server, $"{name} {time}", password, isNew: true, from: site))!
            .Value
            .Account;
        ids[name] = await Join(server, name, account);
    }

    async Task<JsonElement> Tell(string who, string method, string path, object body)
    {
        Key = keys[who];
        var answer = await Ask(server, method, path, body);
        Assert.Equal(HttpStatusCode.OK, answer.StatusCode);
        string said = await answer.Content.ReadAsStringAsync();
        return said.StartsWith('{') ? JsonDocument.Parse(said).RootElement : default;
    }

    /// <summary>One offers the other something, and challenges them.</summary>
    async Task BecomeFriends(string one, string other, string goods)
    {
        var (from, to) = (ids[one], ids[other]);
        await Tell(one, "POST", "friendship", new Backend.Friendship(from, to, 0));
        await Tell(other, "PUT", "friendship", new Backend.Friendship(to, from, 1));
        string trade = ids[one + "'s offer"] = Guid.NewGuid().ToString("N");
        await Tell(one, "POST", "trade", new Backend.Trade(trade, from, to, goods, "4:1"));
        var quiz = await Tell(one, "POST", "quiz/versus", new Backend.QuizMatch(0, 0, from, to, 0, 0));
        match = quiz.GetProperty("QuizVersusRequestId").GetInt32();
        Key = keys[other];
        foreach (var letter in (await Hear(server, "notifications?userId=" + to)).EnumerateArray())
            ids[$"{other}'s letter {letter.GetProperty("NotificationType")}"] = letter.GetProperty("Id").GetString()!;
    }

    [Theory]
    [InlineData("http://127.0.0.1")]
    [InlineData("https://game.example.org")]
    public async Task NothingThatStrangersSendDoesHarm(string address)
    {
        // Who has played before others reached the server has no key.
        await using (var closed = await Backend.GameServer.Start(file: Database))
            ids["Zoe"] = await Join(closed.Address, "Zoe");
        await using var open = await OpenToAll(Database, address);
        (server, site) = (new($"http://127.0.0.1:{open.Address.Port}"), open.Address.GetLeftPart(UriPartial.Authority));
        await Arrive("Anna", "Anna's horse", "10.1.0.1");
        await Arrive("Ben", "Ben's horse", "10.1.0.2");
        await BecomeFriends("Ben", "Anna", Secrets[2]);
        await Tell("Anna", "PUT", $"highscore/user/{ids["Anna"]}/data", new { NN = "Anna", RT = Secrets[0] });
        Assert.Equal(HttpStatusCode.OK, await Upload(server, ids["Anna"], Encoding.UTF8.GetBytes(Secrets[1])));

        string theirs = Theirs();
        var all = AnyRequest.AllOf(open);
        var unanswered = all.ToHashSet();
        long memory = GC.GetTotalMemory(forceFullCollection: true);
        for (int stranger = 0; stranger < Strangers; stranger++)
        {
            string place = $"10.2.{stranger / 200}.{stranger % 200}";
            await Arrive("Eve", PASSWORD, place, stranger);
            await Arrive("Mia", PASSWORD, place, stranger);
            await BecomeFriends("Mia", "Eve", "3:1");
            for (int i = 0; i < REQUESTS; i++)
            {
                var request = Any(all);
                var (status, said, heard) = await Try(request, random.Next(3) > 0 ? place : Any(Places));
                // One thing isn't to be had here.
                Assert.True(status is < 500 or 501, $"{status}: {said}");
                Assert.False(Secrets.Any(heard.Contains), said);
                if (status < 400)
                    unanswered.Remove(request);
            }
            Assert.Equal(theirs, Theirs());
        }
        Assert.InRange(new FileInfo(Database).Length, 1, (1 << 20) + Strangers * MOST_LEFT);
        if (Strangers < MANY)
            return;
        // No other test needs memory beside a long search, which gets an answer to everything at least once.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, MOST_MEMORY);
        Assert.Empty(unanswered);
    }

    async Task<(int Status, string Said, string Heard)> Try(AnyRequest asked, string from)
    {
        // Most are nearly right, so that they get in.
        int oddity = Any([0, 0, 5, 30]);
        (From, Key) = (from, Any([null, NewKey(), keys["Mia"], keys["Eve"], keys["Eve"], keys["Eve"], keys["Eve"]]));
        var (request, signed) = asked.Write(server, Write, random.Next(50) == 0 ? new byte[5 << 20] : [1, 2, 3]);
        byte[] body = request.Content is { } content ? await content.ReadAsByteArrayAsync() : [];
        if (random.Next(100) < oddity && request.Method != HttpMethod.Get)
        {
            var type = request.Content?.Headers.ContentType;
            body = body[..random.Next(body.Length + 1)];
            request.Content = new ByteArrayContent(body);
            signed = signed.Length > 3 ? Encoding.UTF8.GetString(body) : signed;
            request.Content.Headers.ContentType = type;
        }
        if (random.Next(100) < oddity && Any(Headers) is var header && Any(Odd).ReplaceLineEndings("") is var value)
            if (!request.Headers.TryAddWithoutValidation(header, value))
                request.Content?.Headers.TryAddWithoutValidation(header, value);
        request.Headers.TryAddWithoutValidation("Origin", site);
        if (random.Next(100) < oddity && request.Content is { } odd)
        {
            odd.Headers.Remove("Content-Type");
            odd.Headers.TryAddWithoutValidation("Content-Type", Any(Types));
        }
        // The server hangs up on those who say too much.
        bool isLong = body.Length > 1 << 16;
        request.Headers.ConnectionClose = isLong;
        string said = $"{request} {Encoding.UTF8.GetString(body, 0, Math.Min(body.Length, 2000))}";
        try
        {
            using var answer = await Send(request, signed);
            if (answer.Headers.Location is { IsAbsoluteUri: true } leads && HttpUtility.ParseQueryString(leads.Query)["code"] is { } given)
                code = given;
            return ((int)answer.StatusCode, said, await answer.Content.ReadAsStringAsync());
        }
        catch (HttpRequestException e)
        {
            // A connection that nobody needed may also end just when it is taken up again, but that is rare.
            if (!isLong && ++hungUp > 1 + Strangers / MANY)
                throw new HttpRequestException(said, e);
            return (413, said, "");
        }

        FieldValue? Write(string name, Type type) =>
            random.Next(100) < oddity ? WriteOdd()
            : random.Next(30) == 0 ? null
            : type == typeof(string[]) ? FieldValue.Of(new[] { Any([.. ids.Values]), ids["Eve's letter 40"] })
            : type == typeof(int[]) ? FieldValue.Of(new[] { 1, 2 })
            : name == "QuizRequestId" ? FieldValue.Of(match)
            : type != typeof(string) ? FieldValue.Of(type == typeof(bool) ? random.Next(2) > 0 : random.Next(4))
            : FieldValue.Of(random.Next(10) == 0 ? Any([.. ids.Values]) : WriteUsual(name));
    }

    /// <summary>What a game might write there.</summary>
    string WriteUsual(string name) =>
        name switch
        {
            "client_id" => "varoland",
            "redirect_uri" or "post_logout_redirect_uri" => BACK,
            "code_challenge" => Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(PROOF))),
            "code_verifier" => PROOF,
            "code" => Any([code, "IE2601"]),
            "player_key" => keys["Eve"],
            "name" => Any(["Eve 0", "Anna 0", "Zoe"]),
            "password" => PASSWORD,
            "SU" or "subId" => Any(["", ids["Eve's account"]]),
            "TradeId" => Any(["", ids["Mia's offer"]]),
            "NotificationId" => ids["Eve's letter 40"],
            "GoodsGiven" or "GoodsReceived" => Any(["", "3:1", "4:2"]),
            "QuizId" or "id" when random.Next(2) == 0 => "en-1-2-3-4",
            "countryCode" or "CC" => "DE",
            "OpponentId" => ids["Eve"],
            "HF" or "varoBranchCode" => "IE2601",
            "product" => "g1_1",
            _ when name.EndsWith("id", StringComparison.OrdinalIgnoreCase) => ids[Any(["Eve", "Eve", "Mia"])],
            _ => Any(["", "0", "1", "2", "Eve"]),
        };

    FieldValue WriteOdd()
    {
        string text =
            random.Next(3) == 0
                ? string.Concat(Enumerable.Repeat(Any(["0", " ", "a", "👩‍👩‍👧‍👦", "á"]), 1 << random.Next(15)))
                : Any(Odd);
        return random.Next(3) == 0 ? new(text, Any(OddJson)) : FieldValue.Of(text);
    }

    /// <summary>All that the server keeps of those who were there before.</summary>
    string Theirs()
    {
        using var beside = new SqliteConnection($"Data Source={Database};Pooling=false");
        beside.Open();
        using var command = beside.CreateCommand();
        string who = string.Join(", ", new[] { "Anna", "Ben", "Zoe" }.Select(name => $"'{ids[name]}'"));
        string[] all =
        [
            $"players where id in ({who}) or id like 'made-up-%' order by id",
            $"saved_games where player in ({who})",
            $"friendships where requester in ({who}) and receiver in ({who})",
            $"trades where giver in ({who}) and receiver in ({who})",
            $"letters where receiver in ({who}) and sender in ({who}) order by number",
            $"quiz_players where id in ({who}) order by id",
            $"quiz_matches where challenger in ({who}) and opponent in ({who})",
            "accounts where name in ('ANNA 0', 'BEN 0', 'ZOE') order by name",
            $"keys where replace(owner, 'player ', '') in ({who}) or owner in ('account {ids["Anna's account"]}', 'account {ids["Ben's account"]}') order by sum",
        ];
        var kept = new StringBuilder();
        foreach (string some in all)
        {
            command.CommandText = "select * from " + some;
            using var rows = command.ExecuteReader();
            for (kept.AppendLine(some); rows.Read(); kept.AppendLine())
            for (int i = 0; i < rows.FieldCount; i++)
                kept.Append(rows[i] is byte[] game ? Convert.ToHexString(game) : rows[i]).Append(' ');
        }
        return kept.ToString();
    }
}
