namespace Varoland;

// Each server knows the player by an ID of its own.
public sealed partial class PlayerManager
{
    const string KEY_SERVER = "PLAYER_SERVER";
    const string HOME = "home";
    const float ASK_AGAIN_SECONDS = 3;

    /// <summary>The servers that the player has left, with blanks between.</summary>
    const string KEY_LEFT = "PLAYER_SERVERS_LEFT";

    /// <summary>What is true at one server only.</summary>
    static readonly string[] KnownByServer =
    [
        .. new[] { Option.PLAYER_ID, Option.PLAYER_SUB_ID, Option.PLAYER_POSITION }.Select(Options.GetKey),
        .. KnownCopies.KeysOfServer,
    ];

    object? latestQuestion;

    static string[] Left => (TheOptions.GetString(KEY_LEFT) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// The player may come from another server, or this one may have lost its data. Who isn't known here goes on without a record, with the
    /// game as it is. At home nobody signs in: there they get a record at once.
    /// </summary>
    /// <param name="onStranger">Runs for who isn't known.</param>
    public void MoveIn(Action onStranger)
    {
        GoToServer();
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
            TheInbox.Leave();
            onStranger();
        });
    }

    /// <summary>
    /// Leaves the player's IDs with the server that gave them, and takes up those that this one gave the last time. They belong to the game
    /// that was left there: whoever has signed out elsewhere since, and plays another one, is a stranger.
    /// </summary>
    public void GoToServer()
    {
        // Earlier games kept a list of copies for each server.
        foreach (string key in Left.Select(static s => KeyAt(s, KnownCopies.KEY_KNOWN)))
            if (TheOptions.GetString(key) is { } copies)
            {
                KnownCopies.AddEarlier(copies);
                TheOptions.Clear(key);
            }
        string server = Endpoints.IsHome ? HOME : Endpoints.Get(VaroWebService.ENDPOINT_LIVE).Host;
        // Whoever has played before servers were told apart has mostly done so at home.
        string before = TheOptions.GetString(KEY_SERVER) ?? HOME;
        if (before == server)
            return;
        foreach (string key in KnownByServer)
            TheOptions.SetString(KeyAt(before, key), TheOptions.GetString(key));
        TheOptions.SetString(KEY_LEFT, string.Join(' ', Left.Append(before).Distinct()));
        TheOptions.SetString(KEY_SERVER, server);
        // Another game may have been left there since.
        if (before == HOME)
            foreach (string key in KnownCopies.KeysOfServer)
                TheOptions.Clear(key);
        // Without any it may be the same server at another address.
        bool isKnown = IsKnownAt(server) && (server == HOME || LatestCopyAt(server).Date == 0 || IsThisGameAt(server));
        TheInbox.Move(before, server, isKnown);
        if (isKnown)
            Become(key => TheOptions.GetString(KeyAt(server, key)));
    }

    /// <summary>
    /// An account belongs to the player whom this game has left at another address: their server has moved. They go on with the game that is
    /// played here, if it still builds on the copies that the server holds.
    /// </summary>
    public bool FindAgain(PlayerEntity record)
    {
        if (Endpoints.IsHome || Left.FirstOrDefault(IsTheirs) is not { } before)
            return false;
        TheInbox.Move(TheOptions.GetString(KEY_SERVER) ?? HOME, before, isKnownThere: true);
        Become(key => TheOptions.GetString(KeyAt(before, key)));
        return true;

        bool IsTheirs(string server) =>
            record.Id is { Length: > 0 } id
            && TheOptions.GetString(KeyAt(server, Options.GetKey(Option.PLAYER_ID))) == id
            && IsThisGameAt(server);
    }

    /// <summary>The account's player has come with their game by another server.</summary>
    public void Join(PlayerEntity record)
    {
        string server = TheOptions.GetString(KEY_SERVER) ?? HOME;
        TheInbox.Move(server, server, isKnownThere: true);
        SetPlayerId(record.Id);
        SetPlayerPosition(record.Position);
    }

    /// <summary>The game that is played here belongs to an account at another server, too.</summary>
    public static bool IsSignedInElsewhere =>
        Left.Any(static s =>
            s != HOME && TheOptions.GetString(KeyAt(s, Options.GetKey(Option.PLAYER_SUB_ID))) is { Length: > 0 } && IsThisGameAt(s)
        );

    /// <summary>What the player has left there, or nothing.</summary>
    static KnownCopy LatestCopyAt(string server) =>
        new(
            TheOptions.GetLong(KeyAt(server, Options.GetKey(Option.CLOUD_SAVE_TIMESTAMP))),
            TheOptions.GetLong(KeyAt(server, KnownCopies.KEY_STATE))
        );

    static bool IsThisGameAt(string server) => KnownCopies.Include(LatestCopyAt(server));

    /// <summary>Says who the player is at all servers but the game's own.</summary>
    public static string[] KnownElsewhere =>
        [
            .. Left.Where(static s => s != HOME).SelectMany(static s => KnownByServer.Select(k => KeyAt(s, k)).Append(PlayerKey.KEY + s)),
            KEY_LEFT,
            OAuthService.KEY_ID_TOKEN,
            Options.GetKey(Option.PLAYER_BACKUP),
        ];

    static string KeyAt(string server, string key) => $"{key}@{server}";

    /// <summary>The player was there before, and went elsewhere. An account may be known whose player's ID never arrived.</summary>
    static bool IsKnownAt(string server) => KnownByServer.Take(2).Any(key => TheOptions.GetString(KeyAt(server, key)) is { Length: > 0 });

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
