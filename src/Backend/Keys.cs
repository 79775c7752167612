using System.Security.Cryptography;
using System.Text;

namespace Backend;

/// <summary>
/// Each game has a secret key for this server. A server that others reach lets it open only what belongs to its player, or to the account
/// with which they signed in. Only a sum of the key is kept.
/// </summary>
static class Keys
{
    const string HEADER = "Player-Key";

    /// <summary>32 random bytes, as text for addresses.</summary>
    const int LENGTH = 43;

    const int MOST_COMPUTERS = 50;
    const int MOST_GAMES = 1000;

    /// <summary>Says who may ask for something. Whatever the server keeps needs this or the next.</summary>
    public sealed record Access(bool IsForAll);

    /// <summary>Anybody may ask for this, as often as they like: it tells no secrets, and a stranger can't use up what others need.</summary>
    public static RouteHandlerBuilder ForAll(this RouteHandlerBuilder request) => request.WithMetadata(new Access(IsForAll: true));

    /// <summary>Lets only the player's own game ask for this.</summary>
    /// <param name="player">Whose key it needs; nothing for what isn't there.</param>
    /// <param name="isHonest">False for what the game itself would never send.</param>
    /// <param name="hears">Another player, who will get a letter, and shall not get too many.</param>
    public static RouteHandlerBuilder For<T>(
        this RouteHandlerBuilder request,
        Database data,
        Func<T, string?> player,
        Func<T, bool>? isHonest = null,
        Func<T, string>? hears = null
    ) =>
        request
            .WithMetadata(new Access(IsForAll: false))
            .AddEndpointFilter(
                async (context, next) =>
                {
                    var caller = context.HttpContext;
                    if (!caller.Site().IsOpen)
                        return await next(context);
                    var asked = context.Arguments.OfType<T>().First();
                    if (Players.Find(data, player(asked)) is not { } owner)
                        return Results.NotFound();
                    if (!caller.Owns(data, owner))
                        return Refused;
                    if (isHonest?.Invoke(asked) == false)
                        return Results.BadRequest();
                    if (hears != null && (data.HasManyOpenLetters(hears(asked), owner.ID) || !caller.Limits().Letters.Allows(owner.ID)))
                        return Limits.Reached;
                    return await next(context);
                }
            );

    /// <summary>Else whoever adds a request and thinks of nobody opens what it keeps.</summary>
    public static void CheckAccess(EndpointBuilder request)
    {
        if (!request.Metadata.OfType<Access>().Any())
            throw new InvalidOperationException($"{request.DisplayName} doesn't say for whom it is: add For or ForAll.");
    }

    public static IResult Refused => Results.StatusCode(StatusCodes.Status403Forbidden);

    /// <summary>A player with an account belongs to it alone: who signs out leaves the player behind.</summary>
    public static bool Owns(this HttpContext caller, Database data, Player player) =>
        !MadeUpPlayers.IsMadeUp(player.ID) && (player.SU == "" ? caller.Opens(data, OwnerOf(player)) : caller.OwnsAccount(data, player.SU));

    public static bool OwnsAccount(this HttpContext caller, Database data, string account) =>
        caller.Opens(data, OwnerOf(account), Accounts.HasPassword(data, account));

    static string OwnerOf(Player player) => "player " + player.ID;

    static string OwnerOf(string account) => "account " + account;

    static bool Opens(this HttpContext caller, Database data, string owner, bool hasPassword = false)
    {
        if (!caller.Site().IsOpen)
            return true;
        if (SumOf(caller.Request.Headers[HEADER].ToString()) is not { } key)
            return false;
        var known = data.Read($"select sum from keys where owner = {owner}", static row => row.GetString(0));
        if (known.Count > 0 || !caller.Site().IsFromHere(caller.Connection) || hasPassword)
            return known.Contains(key);
        // Whoever has played before others reached the server did so on this machine, without a key. The first who comes back from here is
        // taken for them.
        Give(data, owner, key);
        return true;
    }

    /// <summary>Tells the games at one place apart, whether their keys open anything or not. Nobody is more than so many there.</summary>
    public static string GameOf(HttpContext caller) => $" {(uint)caller.Request.Headers[HEADER].ToString().GetHashCode() % MOST_GAMES}";

    /// <summary>What has no key would belong to nobody.</summary>
    public static bool AreIn(HttpContext caller) => SumOf(caller.Request.Headers[HEADER].ToString()) != null;

    public static void GivePlayer(this HttpContext caller, Database data, Player player)
    {
        if (caller.Site().IsOpen && SumOf(caller.Request.Headers[HEADER].ToString()) is { } key)
            Give(data, OwnerOf(player), key);
    }

    /// <summary>Until the session ends, which only those can name who were told of it.</summary>
    public static int GiveAccount(Database data, string account, string key, string session) =>
        SumOf(key) is { } sum ? Give(data, OwnerOf(account), sum, Sum(session)) : 0;

    public static int End(Database data, string session) => data.Write($"delete from keys where session = {Sum(session)}");

    public static void EndAll(Database data, string account) => data.Write($"delete from keys where owner = {OwnerOf(account)}");

    /// <summary>Each computer has one. Nobody plays on so many that the oldest is still needed.</summary>
    static int Give(Database data, string owner, string sum, string session = "") =>
        data.Write($"insert or replace into keys (owner, sum, session) values ({owner}, {sum}, {session})")
        + data.Write(
            $"""
            delete from keys where owner = {owner}
                and rowid not in (select rowid from keys where owner = {owner} order by rowid desc limit {MOST_COMPUTERS})
            """
        );

    static string? SumOf(string key) => key.Length == LENGTH ? Sum(key) : null;

    static string Sum(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
