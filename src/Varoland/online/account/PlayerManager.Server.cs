namespace Varoland;

// Each server knows the player by an ID of its own, which belongs to the game with which they are there.
public sealed partial class PlayerManager
{
    internal const string KEY_SERVER = "PLAYER_SERVER";

    /// <summary>Who the player was with this game at a server, also when they have signed out there.</summary>
    const string KEY_LATEST_ID = "PLAYER_ID_LATEST";
    internal const string HOME = "home";
    const float ASK_AGAIN_SECONDS = 3;

    /// <summary>Who the player is at a server.</summary>
    static readonly string[] Identity = [Options.GetKey(Option.PLAYER_ID), Options.GetKey(Option.PLAYER_SUB_ID)];

    /// <summary>What is true at one server only.</summary>
    internal static readonly string[] KnownByServer = [.. Identity, Options.GetKey(Option.PLAYER_POSITION), .. KnownCopies.KeysOfServer];

    object? latestQuestion;

    /// <summary>Where the player is, or was until they came here.</summary>
    internal static string Place => TheOptions.GetString(KEY_SERVER) ?? HOME;

    /// <summary>What is kept of the player for each server.</summary>
    static List<string> KeysByServer => [.. Host.Current.Preferences.Keys.Where(static k => k.Contains('@', StringComparison.Ordinal))];

    /// <summary>
    /// The player may come from another server, or this one may have lost its data. Who isn't known here goes on without a record, with the
    /// game as it is. At home nobody signs in: there they get a record at once.
    /// </summary>
    /// <param name="onStranger">Runs for who isn't known.</param>
    public void MoveIn(Action onStranger)
    {
        GoToServer();
        foreach (string player in RestingGames.GivenUp)
            Endpoints.Home?.Forget(player);
        if (Endpoints.Home != null && !IsSignedIn)
            CreatePlayer();
        else if (IsPlayerCreated)
            AskWhetherKnown(GetPlayerId(), onStranger);
    }

    /// <summary>Until there is an answer: else a server that was silent at first would have a player whom it doesn't know.</summary>
    void AskWhetherKnown(string id, Action onStranger)
    {
        object mine = latestQuestion = new();
        m_UserService.GetOwnUser(id, (isAnswered, known) =>
        {
            if (latestQuestion != mine || id != GetPlayerId() || known != null)
                return;
            if (!isAnswered)
            {
                // A server that refuses will go on to do so.
                if (!Endpoints.IsHome && !m_UserService.HasRefused)
                    Delay(ASK_AGAIN_SECONDS, () =>
                    {
                        if (latestQuestion == mine && id == GetPlayerId())
                            AskWhetherKnown(id, onStranger);
                    });
                return;
            }
            if (Endpoints.Home != null)
            {
                CreatePlayer();
                return;
            }
            Host.Log.Info("PlayerManager - This server doesn't know the player");
            Become(static _ => null);
            // As long as the server was silent, they seemed to be somebody there.
            TheOptions.Clear(KeyAt(Place, KEY_LATEST_ID));
            TheInbox.Leave();
            onStranger();
        });
    }

    /// <summary>Leaves the player's IDs with the server that gave them, and takes up those that this one gave the last time.</summary>
    /// <param name="isSignedIn">The server has just found out who they are.</param>
    public void GoToServer(bool isSignedIn = false)
    {
        string server = Endpoints.IsHome ? HOME : Endpoints.Get(VaroWebService.ENDPOINT_LIVE).Host;
        // Whoever has played before servers were told apart has mostly done so at home.
        string before = Place;
        if (before == server)
            return;
        StayKnown();
        TheOptions.SetString(KEY_SERVER, server);
        // No other server has what home has.
        if (before == HOME)
            foreach (string key in KnownCopies.KeysOfServer)
                TheOptions.Clear(key);
        bool isKnown = isSignedIn || IsKnownAt(server);
        TheInbox.Move(before, server, isKnown);
        // Any other that doesn't know the player may be the same server at another address.
        if (isKnown || server == HOME)
            BecomeKnown();
    }

    internal void StayKnown()
    {
        foreach (string key in KnownByServer)
            TheOptions.SetString(KeyAt(Place, key), TheOptions.GetString(key));
        if (IsPlayerCreated)
            TheOptions.SetString(KeyAt(Place, KEY_LATEST_ID), GetPlayerId());
    }

    internal void BecomeKnown() => Become(static key => TheOptions.GetString(KeyAt(Place, key)));

    /// <summary>They say who the player is, here and elsewhere, and what doesn't travel with their game.</summary>
    internal static List<string> KeysOfGame =>
        [.. KeysByServer, KEY_SERVER, OAuthService.KEY_ID_TOKEN, KnownCopies.KEY_KNOWN, GameManager.KEY_LATEST_PLAY, KeyOfBackup];

    /// <summary>What opens an account at this server, and closes it.</summary>
    internal static string[] KeysOfVisit => [PlayerKey.KEY + Place, OAuthService.KEY_ID_TOKEN];

    /// <summary>This game was played at home before. Others who share the computer may go on with it there.</summary>
    public static bool IsKnownAtHome => IsKnownAt(HOME);

    internal static bool IsKnownElsewhere =>
        KeysByServer.Exists(static k =>
            k.StartsWith(KeyAt("", Identity[0]), StringComparison.Ordinal) && TheOptions.GetString(k) is { Length: > 0 }
        );

    /// <summary>Somebody was here with this game, and has signed out.</summary>
    internal static bool HasLeftAccount =>
        !ThePlayer.IsPlayerCreated && TheOptions.GetString(KeyAt(Place, KEY_LATEST_ID)) is { Length: > 0 };

    /// <summary>With a game that rests, its player was signed in somewhere. At home nobody is.</summary>
    internal static bool HasAccountIn(IReadOnlyDictionary<string, string> own) =>
        own.Any(static k =>
            k.Key.StartsWith(KeyAt("", Identity[1]), StringComparison.Ordinal) && !k.Key.EndsWith('@' + HOME) && k.Value != ""
        );

    internal static readonly string KeyOfIdAtHome = KeyAt(HOME, Options.GetKey(Option.PLAYER_ID));
    internal static readonly string KeyOfBackup = Options.GetKey(Option.PLAYER_BACKUP);

    /// <summary>Who the player is at home with this game.</summary>
    internal static string? IdAtHome => Place == HOME ? ThePlayer.GetPlayerId() : TheOptions.GetString(KeyOfIdAtHome);

    /// <summary>
    /// An account belongs to the player whom this game has left at another address: their server has moved. They go on with the game that is
    /// played here.
    /// </summary>
    public bool FindAgain(PlayerEntity record)
    {
        string key = KeyAt("", Options.GetKey(Option.PLAYER_ID));
        if (
            Endpoints.IsHome
            || record.Id is not { Length: > 0 } id
            || KeysByServer.Find(k => k.StartsWith(key, StringComparison.Ordinal) && TheOptions.GetString(k) == id) is not { } found
        )
            return false;
        string before = found[key.Length..];
        TheInbox.Move(Place, before, isKnownThere: true);
        Become(key => TheOptions.GetString(KeyAt(before, key)));
        return true;
    }

    /// <summary>The account's player has come with their game by another server.</summary>
    public void Join(PlayerEntity record)
    {
        TheInbox.Move(Place, Place, isKnownThere: true);
        SetPlayerId(record.Id);
        SetPlayerPosition(record.Position);
    }

    internal static string KeyAt(string server, string key) => $"{key}@{server}";

    /// <summary>The player was there before, and went elsewhere. An account may be known whose player's ID never arrived.</summary>
    static bool IsKnownAt(string server) => Identity.Any(key => TheOptions.GetString(KeyAt(server, key)) is { Length: > 0 });

    public static bool IsKnownAt(Uri server) => TheOptions.GetString(KEY_SERVER) == server.Authority || IsKnownAt(server.Authority);

    /// <summary>The player was there last, and hasn't signed out.</summary>
    public static bool IsSignedInAt(Uri server) => TheOptions.GetString(KEY_SERVER) == server.Authority && ThePlayer.IsSignedIn;

    void Become(Func<string, string?> valueOf)
    {
        foreach (string key in KnownByServer)
            TheOptions.SetString(key, valueOf(key));
        // Friends are those of the other server.
        m_Friendships.Clear();
    }
}
