using System.Net;

namespace Varoland.Tests;

/// <summary>One server, and the names and numbers under which others find it.</summary>
public sealed class AddressTests : ServerCalls
{
    /// <summary>The page of another site can give its own name any number, also this server's.</summary>
    [Theory]
    [InlineData("192.168.1.5", true)]
    [InlineData("[fd00::5]", true)]
    [InlineData("localhost", true)]
    [InlineData("{0}", true)]
    [InlineData("{0}.local", true)]
    [InlineData("{0}.example.org", false)]
    [InlineData("local", false)]
    [InlineData("page.example.org", false)]
    [InlineData("127.0.0.1.example.org", false)]
    public async Task AServerAnswersToAllItsNamesAndNoOther(string name, bool isIts)
    {
        await using var server = await Open();
        string called = string.Format(name, Dns.GetHostName()) + ":" + server.Address.Port;
        using var client = new WebCaller();
        foreach (string path in new[] { "api/address", "sign-on/.well-known/openid-configuration" })
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, new Uri(server.Address, path)) { Headers = { Host = called } };
            var answer = await client.SendAsync(request);
            Assert.Equal(isIts ? HttpStatusCode.OK : HttpStatusCode.Forbidden, answer.StatusCode);
            // It has one address of its own, and its links lead where the caller has found it.
            string expected =
                path == "api/address" ? server.Address.GetLeftPart(UriPartial.Authority) : $"\"issuer\":\"http://{called}/sign-on\"";
            Assert.Equal(isIts, (await answer.Content.ReadAsStringAsync()).Contains(expected));
        }
    }
}
