namespace Varoland;

// Each server knows the player by an ID of its own, which belongs to the game with which they are there.
public sealed partial class PlayerManager
{
    internal const string HOME = "home";
    const float ASK_AGAIN_SECONDS = 3;

    object? latestQuestion;

    /// <summary>Where the player is, or was until they came here.</summary>
    internal static string Place => GamePlayer.Current.Server;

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
            Become(new());
            // As long as the server was silent, they seemed to be somebody there.
            GamePlayer.Change(static p => p.At(p.Server).LatestId = "");
            TheInbox.Leave();
            onStranger();
        });
    }

    /// <summary>Leaves the player's IDs with the server that gave them, and takes up those that this one gave the last time.</summary>
    /// <param name="isSignedIn">The server has just found out who they are.</param>
    public void GoToServer(bool isSignedIn = false)
    {
        string server = Endpoints.IsHome ? HOME : Endpoints.Get(VaroWebService.ENDPOINT_LIVE).Host;
        string before = Place;
        if (before == server)
            return;
        StayKnown();
        GamePlayer.Change(p => p.Server = server);
        // No other server has what home has.
        if (before == HOME)
            KnownCopies.Held = default;
        bool isKnown = isSignedIn || IsKnownAt(server);
        // Any other that doesn't know the player may be the same server at another address. Whoever has an account there, but no record yet, is
        // nobody elsewhere.
        if (isKnown || server == HOME || !IsPlayerCreated)
            BecomeKnown();
        // Whoever hears of the new post asks who the player is.
        TheInbox.Move(before, server, isKnown);
    }

    /// <summary>Notes by what this server knows the player.</summary>
    internal void StayKnown() =>
        GamePlayer.Change(player =>
        {
            var here = player.At(player.Server);
            (here.Id, here.Account, here.Position, here.Copy) = (GetPlayerId(), GetPlayerSubId(), GetPlayerPosition(), KnownCopies.Held);
            if (here.Id != "")
                here.LatestId = here.Id;
        });

    /// <summary>Goes on as the one whom this server knows.</summary>
    internal void BecomeKnown() => Become(GamePlayer.Current.At(Place));

    void Become(GamePlayer.Visit known)
    {
        TheOptions.SetString(Option.PLAYER_ID, known.Id);
        TheOptions.SetString(Option.PLAYER_SUB_ID, known.Account);
        SetPlayerPosition(known.Position);
        KnownCopies.Held = known.Copy;
        // Friends are those of the other server.
        m_Friendships.Clear();
    }

    /// <summary>The player was there before, and went elsewhere.</summary>
    static bool IsKnownAt(string server) => GamePlayer.Current.At(server).IsKnown;

    public static bool IsKnownAt(Uri server) => Place == server.Authority || IsKnownAt(server.Authority);

    /// <summary>This game was played at home before.</summary>
    public static bool IsKnownAtHome => IsKnownAt(HOME);

    /// <summary>The player was there last, and hasn't signed out.</summary>
    public static bool IsSignedInAt(Uri server) => Place == server.Authority && ThePlayer.IsSignedIn;

    /// <summary>Somebody was here with this game, and has signed out.</summary>
    internal static bool HasLeftAccount => !ThePlayer.IsPlayerCreated && GamePlayer.Current.At(Place).LatestId != "";

    /// <summary>Who the player is at home with this game.</summary>
    internal static string IdAtHome => Place == HOME ? ThePlayer.GetPlayerId() : GamePlayer.Current.At(HOME).Id;

    /// <summary>
    /// An account belongs to the player whom this game has left at another address: their server has moved. They go on with the game that is
    /// played here.
    /// </summary>
    public bool FindAgain(PlayerEntity record)
    {
        if (Endpoints.IsHome || record.Id is not { Length: > 0 } id)
            return false;
        var (before, there) = GamePlayer.Current.Visits.FirstOrDefault(v => v.Value.Id == id);
        if (before == null)
            return false;
        TheInbox.Move(Place, before, isKnownThere: true);
        Become(there);
        return true;
    }

    /// <summary>The account's player has come with their game by another server.</summary>
    public void Join(PlayerEntity record)
    {
        TheInbox.Move(Place, Place, isKnownThere: true);
        SetPlayerId(record.Id);
        SetPlayerPosition(record.Position);
    }
}
