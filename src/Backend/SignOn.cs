using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Backend;

/// <summary>
/// Signs players in as the account service does, with OpenID Connect, but without passwords: players choose who to be.
/// </summary>
static class SignOn
{
    const string Root = "/sign-on";
    const string Client = "varoland";
    const string KeyName = "development";
    static readonly TimeSpan CodeLife = TimeSpan.FromMinutes(2);
    static readonly TimeSpan TokenLife = TimeSpan.FromHours(1);
    static readonly string[] People = ["Anna", "Ben", "Carla"];

    sealed record Grant(string Player, string Redirect, string Nonce, string Challenge, DateTime Until);

    public static void Map(WebApplication app)
    {
        var grants = new Dictionary<string, Grant>();
        var key = new RsaSecurityKey(RSA.Create(2048)) { KeyId = KeyName };
        var group = app.MapGroup(Root);

        group.MapGet("/.well-known/openid-configuration", (HttpRequest request) => new Dictionary<string, object>
            {
                ["issuer"] = Issuer(request),
                ["jwks_uri"] = Issuer(request) + "/keys",
                ["authorization_endpoint"] = Issuer(request) + "/authorize",
                ["token_endpoint"] = Issuer(request) + "/token",
                ["end_session_endpoint"] = Issuer(request) + "/end",
                ["response_types_supported"] = new[] { "code" },
                ["subject_types_supported"] = new[] { "public" },
                ["id_token_signing_alg_values_supported"] = new[] { "RS256" },
            });

        group.MapGet("/keys", () =>
        {
            var shown = key.Rsa.ExportParameters(false);
            return new
            {
                keys = new[]
                {
                    new
                    {
                        kty = "RSA",
                        use = "sig",
                        alg = "RS256",
                        kid = KeyName,
                        n = Text(shown.Modulus!),
                        e = Text(shown.Exponent!),
                    },
                },
            };
        });

        group.MapGet(
            "/authorize",
            (
                string client_id,
                string redirect_uri,
                string code_challenge,
                string? state,
                string? nonce,
                string? player,
                HttpRequest request
            ) =>
            {
                if (client_id != Client || !LeadsHome(redirect_uri))
                    return Results.BadRequest();
                if (!People.Contains(player))
                    return Page("Who plays?", People.Select(p => (p, $"{request.Path}{request.QueryString}&player={p}")));
                string code = Text(RandomNumberGenerator.GetBytes(32));
                grants[code] = new(player!, redirect_uri, nonce ?? "", code_challenge, DateTime.UtcNow + CodeLife);
                return Results.Redirect(Back(redirect_uri, ("code", code), ("state", state)));
            }
        );

        group.MapPost("/token", async (HttpRequest request) =>
        {
            var form = await request.ReadFormAsync();
            string proof = Text(SHA256.HashData(Encoding.ASCII.GetBytes(form["code_verifier"].ToString())));
            // A code is good for one try.
            if (
                !grants.Remove(form["code"].ToString(), out var grant)
                || grant.Until < DateTime.UtcNow
                || grant.Challenge != proof
                || grant.Redirect != form["redirect_uri"]
            )
                return Results.BadRequest(new { error = "invalid_grant" });
            string token = new JsonWebTokenHandler().CreateToken(
                new SecurityTokenDescriptor
                {
                    Issuer = Issuer(request),
                    Audience = Client,
                    Expires = DateTime.UtcNow + TokenLife,
                    Claims = new Dictionary<string, object>
                    {
                        ["sub"] = "account-" + grant.Player.ToLowerInvariant(),
                        ["name"] = grant.Player,
                        ["nonce"] = grant.Nonce,
                    },
                    SigningCredentials = new(key, SecurityAlgorithms.RsaSha256),
                }
            );
            return Results.Ok(
                new
                {
                    id_token = token,
                    access_token = Text(RandomNumberGenerator.GetBytes(32)),
                    token_type = "Bearer",
                    expires_in = (int)TokenLife.TotalSeconds,
                }
            );
        });

        group.MapGet("/end", (string? post_logout_redirect_uri, string? state) =>
            post_logout_redirect_uri != null && LeadsHome(post_logout_redirect_uri)
                ? Results.Redirect(Back(post_logout_redirect_uri, ("state", state)))
                : Page("Signed out", [])
        );
    }

    static string Issuer(HttpRequest request) => $"{request.Scheme}://{request.Host}{Root}";

    static string Text(byte[] bytes) => Base64UrlEncoder.Encode(bytes);

    static bool LeadsHome(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri is { Scheme: "http", IsLoopback: true };

    static string Back(string address, params (string Name, string? Value)[] told) =>
        address
        + "?"
        + string.Join('&', told.Where(static t => t.Value != null).Select(static t => $"{t.Name}={Uri.EscapeDataString(t.Value!)}"));

    static IResult Page(string title, IEnumerable<(string Name, string Link)> choices) =>
        Results.Content(
            $$"""
            <!doctype html><meta charset="utf-8"><title>{{title}}</title>
            <style>
              body { font: 700 20px sans-serif; color: #4a3158; background: #fff7e8; text-align: center; margin-top: 15vh }
              a { display: block; width: 10em; margin: 1em auto; padding: .6em; border-radius: 1em }
              a { color: white; background: #6ccb5f; text-decoration: none }
            </style>
            <h1>{{title}}</h1>{{string.Concat(choices.Select(static c => $"<a href=\"{WebUtility.HtmlEncode(c.Link)}\">{c.Name}</a>"))}}
            """,
            "text/html"
        );
}
