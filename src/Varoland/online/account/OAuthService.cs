using Duende.IdentityModel.OidcClient;

namespace Varoland;

/// <summary>Signs the player in with their account, which takes place in the browser, and out again.</summary>
public sealed class OAuthService : Component
{
    public const string ENDPOINT_LIVE = "SSO_LIVE";
    public const string ENDPOINT_TEST = "SSO_TEST";
    internal const string KEY_ID_TOKEN = "MRL4ZDuQi8";

    string name = ENDPOINT_LIVE;

    public OAuthEndpoint Endpoint
    {
        get => field ?? Endpoints.GetOAuth(name);
        set;
    }

    /// <summary>The sign-in or sign-out that is under way.</summary>
    internal SignInBehavior? SSO { get; private set; }

    /// <summary>Proves at a later sign-out who was signed in.</summary>
    public string IdToken
    {
        get => TheOptions.GetString(KEY_ID_TOKEN) ?? "";
        private set => TheOptions.SetString(KEY_ID_TOKEN, value);
    }

    public void Init(string endpointName) => name = endpointName;

    /// <summary>The listener hears once of the account's ID, or why there is none.</summary>
    public void SignIn(Action<bool, string> listener) =>
        Start()
            .SignIn(
                client =>
                {
                    IdToken = client.IdToken;
                    Host.Log.Warning("Sign-In successful");
                    listener(true, client.UserId);
                },
                message =>
                {
                    Host.Log.Warning("Sign-In failed: " + message);
                    listener(false, message);
                }
            );

    public void SignOut(Action<bool, string> listener) =>
        Start()
            .SignOut(
                IdToken,
                _ =>
                {
                    Host.Log.Warning("Sign-Out successful");
                    listener(true, "");
                },
                message =>
                {
                    Host.Log.Warning("Sign-Out failed: " + message);
                    listener(false, message);
                }
            );

    /// <summary>The account's game has been sent, and nobody here needs it any more.</summary>
    public void Forget()
    {
        if (IsGameServer && IdToken != "")
            new HttpRequest(new($"{GetAuthority()}/end?id_token_hint={IdToken}"), "GET", null, null).Send();
        IdToken = "";
    }

    /// <summary>The game's own server signs players in itself, and lets their key open what belongs to the account.</summary>
    bool IsGameServer => Endpoint.Host == Endpoints.Get(VaroWebService.ENDPOINT_LIVE).Host;

    SignInBehavior Start()
    {
        SSO?.Cancel();
        SSO = new() { Client = new(CreateClientOptions()) { Key = IsGameServer ? PlayerKey.Of(Endpoint.Host) : null } };
        new SceneObject("SignInCanvas", Object).Add(SSO);
        return SSO;
    }

    public OidcClientOptions CreateClientOptions() =>
        new()
        {
            Authority = GetAuthority(),
            ClientId = Endpoint.ClientID,
            ClientSecret = Endpoint.ClientSecret,
            Scope = string.Join(' ', Endpoint.Scope),
            RedirectUri = Endpoint.RedirectUri,
            PostLogoutRedirectUri = Endpoint.RedirectUri,
            HttpClientFactory = static _ => new WebCaller(),
        };

    public string GetAuthority() => $"{(Endpoint.UseHTTPS ? "https" : "http")}://{Endpoint.Host}/{Endpoint.Path.Trim('/')}";
}
