using System.Text;

namespace Varoland.Tests;

public sealed class WebServiceTests : SmallHost
{
    sealed class Service() : WebService(new Endpoint("", "shop.example", "api/", true));

    readonly Service service = new();

    [Theory]
    [InlineData("friendship/search", "searchQuery=anna", "https://shop.example/api/friendship/search?searchQuery=anna")]
    [InlineData("a", "q=a&b=c d", "https://shop.example/api/a?q=a%26b%3Dc%20d")]
    [InlineData("user/1?x#y ä/data", null, "https://shop.example/api/user/1%3Fx%23y%20%C3%A4/data")]
    [InlineData(null, null, "https://shop.example/api/")]
    public void NoValueLeavesItsPlace(string? path, string? query, string address) =>
        Assert.Equal(address, service.GetUri(path, query == null ? [] : [query]).AbsoluteUri);

    [Theory]
    [InlineData(200, 0, ResponseCode.SUCCESS)]
    [InlineData(204, 0, ResponseCode.NO_DATA)]
    [InlineData(204, 1234, ResponseCode.NOT_MODIFIED)]
    [InlineData(304, 0, ResponseCode.NOT_MODIFIED)]
    [InlineData(404, 0, ResponseCode.NOT_FOUND)]
    [InlineData(500, 0, ResponseCode.FAILED)]
    public void AnswersMeanOneOfAFewThings(int status, int sent, ResponseCode expected)
    {
        var headers = new Dictionary<string, string> { ["lmd"] = "1700", ["Date"] = "Mon, 02 Mar 2026 12:00:00 GMT" };
        ResponseCode? code = null;
        int stamp = 0;
        service.HandleResponse(null!, new(status, "", headers, []), (c, _, _, s) => (code, stamp) = (c, s), sent);
        Assert.Equal((expected, 1700, status), (code, stamp, service.LatestStatusCode));
        Assert.Equal(status < 400, GameClock.GetInstance().ServerTimestamp > 0);
    }

    [Fact]
    public void NobodyReadsSecretsInTheLog()
    {
        string player = new PlayerEntity
        {
            Name = "Anna",
            PushId = "hid\"den",
            SubId = "hidden",
        }.ToJson();
        service.CreateRequest(service.GetUri("", "subId=hidden"), "PUT", player, null);
        var answer = new WebAnswer(200, "", new Dictionary<string, string>(), Encoding.UTF8.GetBytes($"[{player}]"));
        service.HandleResponse(null!, answer, static (_, _, _, _) => { });
        Assert.Contains(host.Log.Lines, static l => l.Text.Contains("Anna"));
        Assert.DoesNotContain(host.Log.Lines, static l => l.Text.Contains("den"));
    }

    [Fact]
    public void SignaturesTellBodiesApart()
    {
        Assert.Equal(44, Security.Checksum([200, 100]));
        Assert.Equal(Security.EncodeMD5("Br?tchen ?"), Security.EncodeMD5("Brötchen 🥐"));
        Assert.Equal("A9993E364706816ABA3E25717850C26C9CD0D89D", Security.Hash("abc"));
        string empty = Security.GetAuthHeader("");
        Assert.Equal((106, true), (empty.Length, empty.StartsWith("Token ") && empty.EndsWith("==")));
        Assert.NotEqual(empty, Security.GetAuthHeader("{}"));
    }
}
