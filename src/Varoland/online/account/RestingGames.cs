namespace Varoland;

/// <summary>
/// This computer may hold several games, of one player or of more. Who the player is at each server belongs to the game with which they were
/// there: with any other they are somebody else. While that one is played, its player rests here, and the game itself lies beside the saves.
/// </summary>
static class RestingGames
{
    const string KEY = "PLAYERS_OF_GAMES";
    const string KEY_CURRENT = "GAME_PLAYED";
    const string KEY_GIVEN_UP = "PLAYERS_GIVEN_UP";

    /// <summary>What the options say of the game that is played, wherever its player is.</summary>
    static readonly string[] KeysOfGame =
    [
        Options.GetKey(Option.PLAYER_BACKUP),
        OAuthService.KEY_ID_TOKEN,
        KnownCopies.KEY_KNOWN,
        GameManager.KEY_LATEST_PLAY,
    ];

    /// <summary>Their players, by the names of the games.</summary>
    internal static Dictionary<string, GamePlayer> All
    {
        get => WireFormat.TryRead<Dictionary<string, GamePlayer>>(TheOptions.GetString(KEY) ?? "") ?? [];
        set => TheOptions.SetString(KEY, WireFormat.Write(value));
    }

    /// <summary>The name of the game that is played. Most are called after the moment when they began, which is so of no other.</summary>
    public static string Current => TheOptions.GetString(KEY_CURRENT) ?? TheOptions.GetString(Option.OPENING_DATE) ?? "";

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
        All.GetValueOrDefault(game) is { } player && player.At(PlayerManager.Place).Account != "" && !player.Was(playerId);

    /// <summary>Another game is played from now on, and its player is who they were with it.</summary>
    /// <param name="isSignedIn">Its account has just been opened.</param>
    public static void Change(string next, bool isSignedIn = false)
    {
        ThePlayer.StayKnown();
        var (all, last) = (All, GamePlayer.Current);
        last.Options = TheOptions.Collect(KeysOfGame);
        if (CloudSaveManager.GetInstance().HasBackup(Current))
            all[Current] = last;
        // The game has gone with its account. Only who its player is elsewhere can't be had from there.
        else if (last.IsKnownAnywhere)
        {
            // It may come back as it was earlier, and must not take the latest copy for one that it builds on. What other servers hold is older.
            last.At(last.Server).Copy = default;
            all[Current] = new() { Visits = last.Visits };
        }
        if (!all.Remove(next, out var player))
            player = new() { Server = last.Server };
        if (isSignedIn)
        {
            player.At(last.Server).Key = last.At(last.Server).Key;
            player.Options[OAuthService.KEY_ID_TOKEN] = last.Options.GetValueOrDefault(OAuthService.KEY_ID_TOKEN, "");
        }
        TheOptions.Put(KeysOfGame, player.Options);
        player.Options = [];
        (GamePlayer.Current, All) = (player, all);
        TheOptions.SetString(KEY_CURRENT, next);
        WhoPlays.IsOpen = false;
        ThePlayer.BecomeKnown();
    }

    /// <summary>Which one a player has left here, by the ID that a server gave them.</summary>
    public static string? Find(string playerId) => All.FirstOrDefault(g => g.Value.Was(playerId)).Key;

    /// <summary>Whoever begins all over forgets everything but the others.</summary>
    public static void Keep(Action forget)
    {
        var all = All;
        // A visitor's account had brought it.
        bool isVisit = CloudSaveManager.GetInstance().HasBackup(GamePlayer.Current.Before);
        string givenUp = string.Join(' ', [.. GivenUp, PlayerManager.IdAtHome]);
        forget();
        All = all;
        TheOptions.SetString(KEY_GIVEN_UP, givenUp);
        if (isVisit)
            WhoPlays.IsOpen = true;
    }

    /// <summary>Who the players of games at home were that somebody has ended elsewhere.</summary>
    public static string[] GivenUp => (TheOptions.GetString(KEY_GIVEN_UP) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
