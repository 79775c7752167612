namespace Varoland;

// Each server knows the player by an ID of its own.
public sealed partial class PlayerManager
{
    const string KEY_SERVER = "PLAYER_SERVER";
    const string HOME = "home";

    /// <summary>What is true at one server only.</summary>
    static readonly Option[] KnownByServer = [Option.PLAYER_ID, Option.PLAYER_SUB_ID, Option.PLAYER_POSITION, Option.CLOUD_SAVE_TIMESTAMP];

    /// <summary>
    /// The player may come from another server, or this one may have lost its data. Who isn't known here goes on without a record, with the
    /// game as it is. At home nobody signs in: there they get a record at once.
    /// </summary>
    /// <param name="onStranger">Runs for who isn't known.</param>
    public void MoveIn(Action onStranger)
    {
        GoTo(Endpoints.IsHome ? HOME : Endpoints.Get(VaroWebService.ENDPOINT_LIVE).Host);
        if (Endpoints.Home != null && !IsSignedIn)
            CreatePlayer();
        else if (IsPlayerCreated)
            AskWhetherKnown(GetPlayerId(), onStranger);
    }

    void AskWhetherKnown(string id, Action onStranger) =>
        GetPlayerDetails(
            (isAnswered, known) =>
            {
                if (!isAnswered || known != null || id != GetPlayerId())
                    return;
                if (Endpoints.Home != null)
                {
                    CreatePlayer();
                    return;
                }
                Host.Log.Info("PlayerManager - This server doesn't know the player");
                Become(static _ => null);
                onStranger();
            }
        );

    /// <summary>Leaves the player's IDs with the server that gave them, and takes up those that this one gave the last time.</summary>
    void GoTo(string server)
    {
        // Whoever has played before servers were told apart has mostly done so at home.
        string before = TheOptions.GetString(KEY_SERVER) ?? HOME;
        if (before == server)
            return;
        foreach (var option in KnownByServer)
            TheOptions.SetString(KeyAt(before, option), TheOptions.GetString(option));
        TheOptions.SetString(KEY_SERVER, server);
        // Without any it may be the same server at another address.
        if (TheOptions.GetString(KeyAt(server, Option.PLAYER_ID)) is { Length: > 0 })
            Become(option => TheOptions.GetString(KeyAt(server, option)));
    }

    static string KeyAt(string server, Option option) => $"{Options.GetKey(option)}@{server}";

    void Become(Func<Option, string?> valueOf)
    {
        foreach (var option in KnownByServer)
            TheOptions.SetString(option, valueOf(option));
        // Friends and letters are those of the other server.
        m_Friendships.Clear();
        TheInbox.Leave();
    }
}
