/*
 * Leads a game through signing in: it finds the addresses in the configuration, /authorize settles
 * who plays and sends the browser back with a code, /token changes the code for a signed token,
 * and /end closes the session. Between the two middle steps a Grant waits in memory under its
 * code, holding all that /token must compare or put into the token. The signing key is in memory
 * too, so neither outlives the process. The session made at /token goes into the token as a claim,
 * and /end reads it from there.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Backend;

/// <summary>
/// Signs players in as the account service does, with OpenID Connect. On a server for this machine alone they choose among those who have
/// played, or begin as somebody new; one that others reach asks for a name and a password.
/// </summary>
static class SignOn
{
    /// <summary>
    /// Serves both the routes and Issuer, so the addresses told to games match those that are
    /// mapped.
    /// </summary>
    const string ROOT = "/sign-on";
    /// <summary>
    /// Has to be the client_id at /authorize, and is the audience of the token.
    /// </summary>
    const string CLIENT = "varoland";
    /// <summary>
    /// Stands as key id in the published key and in the key that signs, so that a game can match
    /// the two.
    /// </summary>
    const string KEY_NAME = "development";
    /// <summary>
    /// From the answer of /authorize to the call of /token, so it need not cover the time somebody
    /// takes to type a password.
    /// </summary>
    static readonly TimeSpan CodeLife = TimeSpan.FromMinutes(2);
    static readonly TimeSpan TokenLife = TimeSpan.FromHours(1);
    /// <summary>
    /// Name of the claim that Sign writes and /end reads.
    /// </summary>
    const string SESSION = "sid";
    /// <summary>
    /// Comes as the account of the choice to begin anew. Accounts made here start with "account-",
    /// so they can't be mistaken for it.
    /// </summary>
    const string SOMEBODY = "new";
    const int FACE_WIDTH = 180;

    /// <param name="Name">As the player writes it.</param>
    /// <param name="Entry">Nothing where nobody has a password.</param>
    sealed record Grant(
        string Account,
        Accounts.Entry? Entry,
        string Name,
        string Redirect,
        string Nonce,
        string Challenge,
        DateTime Until
    );

    public static void Map(WebApplication app, Database data)
    {
        // Shared by /authorize and /token, whose calls may overlap. If two bring the same code,
        // TryRemove gives the grant to only one.
        var grants = new ConcurrentDictionary<string, Grant>();
        // Made for the first who signs in, as it takes a while.
        var key = new Lazy<RsaSecurityKey>(static () => new(RSA.Create(2048)) { KeyId = KEY_NAME });
        var group = app.MapGroup(ROOT).AddEndpointFilter(data.Guard);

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

        // Whichever of /keys and /token comes first makes the key; Lazy then gives the same one to
        // both.
        group.MapGet("/keys", () => Results.Ok(new { keys = new[] { Show(key.Value) } }));

        // Names and passwords come back to the page that asks for them.
        group.MapMethods(
            "/authorize",
            [HttpMethods.Get, HttpMethods.Post],
            async (
                string client_id,
                string redirect_uri,
                string code_challenge,
                string? state,
                string? nonce,
                string? ui_locales,
                string? account,
                HttpContext caller
            ) =>
            {
                var request = caller.Request;
                // Refused with an error and not with a redirect, since the address to go back to
                // is itself in question.
                if (client_id != CLIENT || !LeadsHome(redirect_uri))
                    return Results.BadRequest();
                string name = "";
                Accounts.Entry? entry = null;
                if (caller.Site().IsOpen)
                {
                    // The first visit has no form and gets the empty page; what the player fills
                    // in comes back as a form to the same address.
                    if (!request.HasFormContentType)
                        return await caller.Page("sign-on", ui_locales, static texts => Accounts.Ask(texts));
                    (entry, string fault) = await Accounts.Enter(caller, data);
                    // Shows the page again with the fault, the name already written and the choice
                    // of a new account, so that the player needn't start over.
                    if (entry == null)
                        return Accounts.Ask(Texts.Of(ui_locales), request.Form["name"].ToString(), fault, request.Form.ContainsKey("new"));
                    // Replaces any account that came in the address: here only the entry decides.
                    account = entry.Account;
                    name = request.Form["name"].ToString().Trim();
                }
                else
                {
                    // Players without an account are left out, as a choice is made by account.
                    var known = await data.InTurnOf<List<Player>>(caller, () =>
                        new(data.Read($"select * from players where account <> '' order by name", Players.Read))
                    );
                    // No account, or one that nobody here has, brings up the choices. Each leads
                    // back to this address with an account added, and then passes this check.
                    if (account != SOMEBODY && known.TrueForAll(p => p.SU != account))
                        return AskWhoPlays(known, Texts.Of(ui_locales), request.Path + request.QueryString.ToString());
                    // Nothing is written to the database here; the new account exists only in the
                    // grant and later in the token.
                    if (account == SOMEBODY)
                        account = "account-" + Guid.NewGuid().ToString("N");
                }
                // Codes that no game has fetched would otherwise stay for good. Each new sign-in
                // clears them, and this dictionary allows removal while it is being walked
                // through.
                foreach (var (old, given) in grants)
                    if (given.Until < DateTime.UtcNow)
                        grants.TryRemove(old, out _);
                string code = Text(RandomNumberGenerator.GetBytes(32));
                // Both branches have set the account by now. The entry stays null on a server for
                // this machine alone, which makes /token skip its check of the entry.
                grants[code] = new(account!, entry, name, redirect_uri, nonce ?? "", code_challenge, DateTime.UtcNow + CodeLife);
                return Results.Redirect(Back(redirect_uri, ("code", code), ("state", state)));
            }
        );

        group.MapPost("/token", async (HttpRequest request) =>
        {
            var form = await request.ReadFields();
            // The same sum that the game made of its secret before /authorize: SHA-256, then
            // Base64Url. A challenge sent as the plain secret wouldn't match.
            string proof = Text(SHA256.HashData(Encoding.ASCII.GetBytes(form["code_verifier"].ToString())));
            // A code is good for one try.
            if (
                !grants.TryRemove(form["code"].ToString(), out var grant)
                || grant.Until < DateTime.UtcNow
                || grant.Challenge != proof
                || grant.Redirect != form["redirect_uri"]
            )
                return Results.BadRequest(new { error = "invalid_grant" });
            // The game's key opens what belongs to the account until the session ends.
            string session = Text(RandomNumberGenerator.GetBytes(32));
            // The entry may have changed since the password was typed, so it is looked at again,
            // in the same turn that gives the key its account. If it is no longer good, the code
            // is spent already and the player has to sign in anew.
            if (grant.Entry is { } entry && !await data.InTurnOf<bool>(request.HttpContext, () =>
                {
                    bool isGood = entry.IsGood(data);
                    if (isGood)
                        Keys.GiveAccount(data, grant.Account, form["player_key"].ToString(), session);
                    return new(isGood);
                }))
                return Results.BadRequest(new { error = "invalid_grant" });
            // All that tells of the player is in the id_token; the access token is random and
            // isn't kept. The token's times follow data.Now, while those of the codes follow
            // DateTime.UtcNow.
            return Results.Ok(
                new
                {
                    id_token = Sign(key.Value, grant, session, Issuer(request), data.Now.ToUniversalTime()),
                    access_token = Text(RandomNumberGenerator.GetBytes(32)),
                    token_type = "Bearer",
                    expires_in = (int)TokenLife.TotalSeconds,
                }
            );
        });

        group.MapGet("/end", async (string? post_logout_redirect_uri, string? state, string? id_token_hint, HttpContext caller) =>
        {
            // A browser only leads back: the game may still have something to send, and comes by itself when it is done. Nobody can guess a
            // session, so it counts whoever has signed the token, as before the server's last start.
            if (
                post_logout_redirect_uri == null
                && new JsonWebTokenHandler().CanReadToken(id_token_hint)
                && new JsonWebToken(id_token_hint).TryGetPayloadValue(SESSION, out string session)
            )
                await data.InTurnOf<int>(caller, () => new(Keys.End(data, session)));
            // An address that doesn't lead home gets the same empty answer as none at all, but a
            // session is ended only where no address was given.
            return post_logout_redirect_uri != null && LeadsHome(post_logout_redirect_uri)
                ? Results.Redirect(Back(post_logout_redirect_uri, ("state", state)))
                : Results.NoContent();
        });
    }

    /// <summary>The half of the key with which games check what the other half has signed.</summary>
    static object Show(RsaSecurityKey key)
    {
        // False leaves the private numbers out of the export.
        var shown = key.Rsa.ExportParameters(false);
        return new
        {
            kty = "RSA",
            use = "sig",
            alg = "RS256",
            kid = KEY_NAME,
            n = Text(shown.Modulus!),
            e = Text(shown.Exponent!),
        };
    }

    /// <summary>The token that tells a game who has signed in.</summary>
    static string Sign(RsaSecurityKey key, Grant grant, string session, string issuer, DateTime now) =>
        new JsonWebTokenHandler().CreateToken(
            new SecurityTokenDescriptor
            {
                Issuer = issuer,
                Audience = CLIENT,
                IssuedAt = now,
                NotBefore = now,
                Expires = now + TokenLife,
                Claims = new Dictionary<string, object>
                {
                    ["sub"] = grant.Account,
                    ["name"] = grant.Name,
                    ["nonce"] = grant.Nonce,
                    [SESSION] = session,
                },
                SigningCredentials = new(key, SecurityAlgorithms.RsaSha256),
            }
        );

    /// <summary>
    /// Goes into the configuration and into the token. Games compare the two, so both have to be
    /// asked for under the same address of this server.
    /// </summary>
    static string Issuer(HttpRequest request) => request.LinkTo(ROOT);

    /// <summary>
    /// Without padding and with letters that addresses allow, as keys in JSON and code challenges
    /// need it. 32 bytes become 43 letters.
    /// </summary>
    static string Text(byte[] bytes) => Base64UrlEncoder.Encode(bytes);

    /// <summary>By its number: any computer can have a name.</summary>
    static bool LeadsHome(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && uri.Scheme == Uri.UriSchemeHttp
        && IPAddress.TryParse(uri.Host, out var host)
        && IPAddress.IsLoopback(host);

    /// <summary>
    /// Drops the query and fragment that the address had, and leaves out what is null: "/back?x=1"
    /// with the code "ab" and no state becomes "/back?code=ab". Only values are escaped, so names
    /// must be plain.
    /// </summary>
    static string Back(string address, params (string Name, string? Value)[] told) =>
        new Uri(address).GetLeftPart(UriPartial.Path)
        + "?"
        + string.Join('&', told.Where(static t => t.Value != null).Select(static t => $"{t.Name}={Uri.EscapeDataString(t.Value!)}"));

    static IResult AskWhoPlays(List<Player> known, Texts texts, string address)
    {
        // Pictures count from 1 and avatars from 0: "4" shows picture 5, and what is no number
        // shows picture 1. Face 0 is left for the choice of somebody new.
        var choices = known
            .Select(static p => (p.SU, p.NN, p.MN, Face: int.TryParse(p.AD, out int face) ? face + 1 : 1))
            .Append((SOMEBODY, texts["page_players_new"], "", 0));
        return Page.Show(
            texts["page_players_title"],
            $"<p>{Page.Escape(texts["page_players_message"])}</p><div class=\"choices\">{string.Concat(choices.Select(Choice))}</div>"
        );

        // The address already has a query, as /authorize can't be reached without its parameters,
        // so "&" is enough. The account is escaped for the address first, then the whole for HTML.
        string Choice((string Account, string Name, string Market, int Face) who) =>
            $"<a href=\"{Page.Escape($"{address}&account={Uri.EscapeDataString(who.Account)}")}\">"
            + $"<img src=\"{Page.Picture(who.Face == 0 ? "Textures/Social/account" : $"Textures/UI/ui_avatar_{who.Face}", FACE_WIDTH)}\" alt=\"\">"
            + $"{Page.Escape(who.Name)}<small>{Page.Escape(who.Market)}</small></a>";
    }
}
