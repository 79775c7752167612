using Duende.IdentityModel.OidcClient;
using Duende.IdentityModel.OidcClient.Browser;
using Duende.IdentityModel.OidcClient.Results;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Varoland;

/// <summary>Talks to the sign-on service. Its errors are texts without secrets; nothing means that all went well.</summary>
sealed class AuthClient(OidcClientOptions options)
{
    LoginResult? result;

    public SystemBrowser Browser { get; } = new();

    /// <summary>Told to the service beside the player's back, never through the browser.</summary>
    public string? Key { get; init; }

    /// <summary>This computer believes that the service's word is from tomorrow, or from long ago.</summary>
    public bool IsClockWrong { get; private set; }

    /// <summary>The service didn't even say what it is.</summary>
    public bool IsSilent => options.ProviderInformation == null;

    public string UserId => result?.User?.FindFirst("sub")?.Value ?? "";

    /// <summary>With which the player has signed in, if the service tells.</summary>
    public string UserName => result?.User?.FindFirst("name")?.Value ?? "";

    public string IdToken => result?.IdentityToken ?? "";

    public Task<string?> LoginAsync(CountryCode country) =>
        Try(async client =>
        {
            var request = new LoginRequest();
            request.FrontChannelExtraParameters.Add("ui_locales", country.ToString().ToLowerInvariant());
            request.BackChannelExtraParameters.Add("ui_locales", country.ToString().ToLowerInvariant());
            if (Key != null)
                request.BackChannelExtraParameters.Add("player_key", Key);
            result = await client.LoginAsync(request, Browser.GivenUp);
            return result.Error;
        });

    public Task<string?> LogoutAsync(string idToken) =>
        Try(async client =>
            (await client.LogoutAsync(new() { IdTokenHint = idToken, BrowserDisplayMode = DisplayMode.Hidden }, Browser.GivenUp)).Error
        );

    Task<string?> Try(Func<OidcClient, Task<string?>> ask) =>
        Task.Run(async () =>
        {
            if (WebService.IsNowhere(new(options.Authority)))
                return "There is no sign-on service";
            options.Browser = Browser;
            options.LoadProfile = false;
            options.Policy.Discovery.RequireHttps = options.Authority.StartsWith("https:", StringComparison.Ordinal);
            options.IdentityTokenValidator = new TokenCheck(() => IsClockWrong = true);
            try
            {
                options.RedirectUri = options.PostLogoutRedirectUri = Browser.Listen(options.RedirectUri);
                return await ask(new(options));
            }
            catch (Exception e)
            {
                return e.Message;
            }
            finally
            {
                Browser.Dispose();
            }
        });

    /// <summary>Accepts only what the service signed for this game.</summary>
    sealed class TokenCheck(Action onWrongTime) : IIdentityTokenValidator
    {
        public async Task<IdentityTokenValidationResult> ValidateAsync(
            string identityToken,
            OidcClientOptions options,
            CancellationToken cancellationToken = default
        )
        {
            var provider = options.ProviderInformation;
            var checkedToken = await new JsonWebTokenHandler().ValidateTokenAsync(
                identityToken,
                new()
                {
                    ValidIssuer = provider.IssuerName,
                    ValidAudience = options.ClientId,
                    ClockSkew = options.ClockSkew,
                    LifetimeValidator = static (from, until, _, given) =>
                        Clock.Wall().ToUniversalTime() is var now && from - given.ClockSkew <= now && now <= until + given.ClockSkew,
                    IssuerSigningKeys = provider.KeySet.Keys.Select(static k => new JsonWebKey
                    {
                        Kty = k.Kty,
                        Kid = k.Kid,
                        N = k.N,
                        E = k.E,
                        Crv = k.Crv,
                        X = k.X,
                        Y = k.Y,
                    }),
                }
            );
            if (checkedToken.Exception is SecurityTokenInvalidLifetimeException)
                onWrongTime();
            return checkedToken.IsValid
                ? new() { User = new(checkedToken.ClaimsIdentity), SignatureAlgorithm = ((JsonWebToken)checkedToken.SecurityToken).Alg }
                : new() { Error = checkedToken.Exception.GetType().Name };
        }
    }
}
