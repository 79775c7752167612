namespace Varoland;

/// <summary>
/// This computer may hold several games, of one player or of more. Who the player is at each server belongs to the game with which they were
/// there: with any other they are somebody else. While that one is played, all this rests here, and the game itself lies beside the saves.
/// </summary>
static class RestingGames
{
    const string KEY = "GAMES_RESTING";
    const string KEY_CURRENT = "GAME_PLAYED";
    internal const string KEY_BEFORE = "GAME_BEFORE";

    const string KEY_GIVEN_UP = "PLAYERS_GIVEN_UP";

    /// <summary>What is kept for each, by their names.</summary>
    internal static Dictionary<string, Dictionary<string, string>> All
    {
        get => Read(KEY) ?? [];
        set => TheOptions.SetString(KEY, WireFormat.Write(value));
    }

    internal static Dictionary<string, Dictionary<string, string>>? Read(string key) =>
        WireFormat.TryRead<Dictionary<string, Dictionary<string, string>>>(TheOptions.GetString(key) ?? "");

    /// <summary>The name of the game that is played. Most are called after the moment when they began, which is so of no other.</summary>
    public static string Current => TheOptions.GetString(KEY_CURRENT) ?? TheOptions.GetString(Option.OPENING_DATE) ?? "";

    /// <summary>The game in whose place this one came with its account. It comes back when the account goes.</summary>
    public static string? Before
    {
        get => TheOptions.GetString(KEY_BEFORE);
        set => TheOptions.SetString(KEY_BEFORE, value);
    }

    /// <summary>A game that begins at a time. Others may do so in the same moment, and are told from it by less than a second.</summary>
    public static long Open(long ticks) => ticks - ticks % TimeSpan.TicksPerSecond + Random.Shared.NextInt64(TimeSpan.TicksPerSecond);

    /// <summary>From now on the game that is played here is another one than what somebody else has of it.</summary>
    public static void Part()
    {
        TheOptions.SetString(KEY_CURRENT, Current);
        TheOptions.SetLong(Option.OPENING_DATE, Open(TheOptions.GetLong(Option.OPENING_DATE, Time.Local.Ticks)));
        KnownCopies.Forget();
    }

    /// <summary>
    /// A name for a game that comes from elsewhere. It may have begun as one that is here, and gone its own way with another account.
    /// </summary>
    /// <param name="playerId">Who has it at this server.</param>
    public static string NameFor(string? opening, string? playerId = null) =>
        opening == null || opening == Current || playerId != null && IsOfAnother(opening, playerId)
            ? Guid.NewGuid().ToString("N")
            : opening;

    static bool IsOfAnother(string game, string playerId) =>
        All.GetValueOrDefault(game) is { } own
        && own.GetValueOrDefault(PlayerManager.KeyAt(PlayerManager.Place, Options.GetKey(Option.PLAYER_SUB_ID))) is { Length: > 0 }
        && !own.ContainsValue(playerId);

    /// <summary>Another game is played from now on, and its player is who they were with it.</summary>
    /// <param name="isSignedIn">Its account has just been opened.</param>
    public static void Change(string next, bool isSignedIn = false)
    {
        ThePlayer.StayKnown();
        var all = All;
        var own = PlayerManager
            .KeysOfGame.Append(KEY_BEFORE)
            .Where(static k => TheOptions.GetString(k) != null)
            .ToDictionary(static k => k, static k => TheOptions.GetString(k)!);
        if (CloudSaveManager.GetInstance().HasBackup(Current))
            all[Current] = own;
        // The game has gone with its account. Only who its player is elsewhere can't be had from there.
        else if (PlayerManager.IsKnownElsewhere)
            all[Current] = own.Where(static k => k.Key.Contains('@', StringComparison.Ordinal)).ToDictionary();
        all.Remove(next, out var known);
        known ??= new() { [PlayerManager.KEY_SERVER] = PlayerManager.Place };
        if (isSignedIn)
            foreach (string key in PlayerManager.KeysOfVisit.Where(own.ContainsKey))
                known[key] = own[key];
        foreach (string key in own.Keys)
            TheOptions.Clear(key);
        foreach (var (key, value) in known)
            TheOptions.SetString(key, value);
        TheOptions.SetString(KEY_CURRENT, next);
        All = all;
        WhoPlays.IsOpen = false;
        ThePlayer.BecomeKnown();
    }

    /// <summary>Which one a player has left here, by the ID that a server gave them.</summary>
    public static string? Find(string playerId) => All.FirstOrDefault(g => g.Value.ContainsValue(playerId)).Key;

    /// <summary>Whoever begins all over forgets everything but the others.</summary>
    public static void Keep(Action forget)
    {
        var all = All;
        // A visitor's account had brought it.
        bool isVisit = Before is { } before && CloudSaveManager.GetInstance().HasBackup(before);
        string? givenUp = string.Join(' ', [.. GivenUp, PlayerManager.IdAtHome]);
        forget();
        All = all;
        TheOptions.SetString(KEY_GIVEN_UP, givenUp);
        if (isVisit)
            WhoPlays.IsOpen = true;
    }

    /// <summary>Who the players of games at home were that somebody has ended elsewhere.</summary>
    public static string[] GivenUp => (TheOptions.GetString(KEY_GIVEN_UP) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
