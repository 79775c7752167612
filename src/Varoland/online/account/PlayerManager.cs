using System.Globalization;

namespace Varoland;

/// <summary>
/// Knows who the player is. With an ID they have a record at the server, with an account besides they are signed in; without either
/// nothing is ever sent.
/// </summary>
public sealed partial class PlayerManager : Singleton<PlayerManager>
{
    public const string DEFAULT_PLAYER_ID = "";
    public const string DEFAULT_PLAYER_SUB_ID = "";
    public const string DEFAULT_PLAYER_PUSH_ID = "";
    public const int NOT_ASSIGNED_PLAYER_AVATAR_ID = -1;
    public const int LONGEST_NAME = 16;

    const string KEY_NAME_BY_CHANCE = "NAME_BY_CHANCE";

    /// <summary>Until a server that took nobody new is asked again.</summary>
    internal const float TRY_AGAIN_SECONDS = 30;

    const int TOO_MANY = 429;

    readonly UserWebService m_UserService = new();
    readonly BrochureWebService m_BrochureService = new();
    OAuthService m_SSOService = null!;
    int underWay;
    bool haveMet;
    bool isTrying;

    /// <summary>The server keeps a record of the player from now on.</summary>
    public Event<Action<PlayerEntity>> OnPlayerCreatedEvent { get; } = new();

    /// <summary>Somebody wants to see more of a player.</summary>
    public Event<Action<PlayerEntity>> OnPlayerDetailsEvent { get; } = new();

    public Event<Action<PlayerEntity>> OnPlayerSignedInEvent { get; } = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        m_SSOService = Object.GetOrAdd<OAuthService>();
        m_SSOService.Init(GameManager.DEBUG_BUILD ? OAuthService.ENDPOINT_TEST : OAuthService.ENDPOINT_LIVE);
    }

    public bool IsPlayerCreated => GetPlayerId() != DEFAULT_PLAYER_ID;
    public bool IsSignedIn => IsPlayerCreated && HasAccount;

    /// <summary>They may still need a name, without which the server has no record of them.</summary>
    public bool HasAccount => GetPlayerSubId() != DEFAULT_PLAYER_SUB_ID;
    public bool IsPushRegistered => IsPlayerCreated && GetPlayerPushId() != DEFAULT_PLAYER_PUSH_ID;

    public string GetPlayerId() => TheOptions.GetString(Option.PLAYER_ID) ?? DEFAULT_PLAYER_ID;

    public void SetPlayerId(string? id)
    {
        // Friends belong to the player who is signed in.
        if (id != GetPlayerId())
            m_Friendships.Clear();
        TheOptions.SetString(Option.PLAYER_ID, id);
    }

    public string GetPlayerSubId() => TheOptions.GetString(Option.PLAYER_SUB_ID) ?? DEFAULT_PLAYER_SUB_ID;

    public void SetPlayerSubId(string? subId)
    {
        TheOptions.SetString(Option.PLAYER_SUB_ID, subId);
        ServerSearch.Remember();
    }

    public string GetPlayerPushId() => TheOptions.GetString(Option.PLAYER_PUSH_ID) ?? DEFAULT_PLAYER_PUSH_ID;

    public void SetPlayerPushId(string? pushId) => TheOptions.SetString(Option.PLAYER_PUSH_ID, pushId);

    public int GetPlayerAvatarId() => TheOptions.GetInt(Option.PLAYER_AVATAR, NOT_ASSIGNED_PLAYER_AVATAR_ID);

    public void SetPlayerAvatarId(int id) => TheOptions.SetInt(Option.PLAYER_AVATAR, id);

    public bool HasPlayerAvatar() => GetPlayerAvatarId() != NOT_ASSIGNED_PLAYER_AVATAR_ID;

    public int GetPlayerPosition() => TheOptions.GetInt(Option.PLAYER_POSITION);

    public void SetPlayerPosition(int position) => TheOptions.SetInt(Option.PLAYER_POSITION, position);

    public string? GetStoreID() => TheOptions.GetString(Option.PLAYER_STORE_ID);

    public void SetStoreID(string? storeID)
    {
        if (storeID != GetStoreID())
            TheGame.NotePlaying();
        TheOptions.SetString(Option.PLAYER_STORE_ID, storeID);
    }

    public string? GetStoreTime() => TheOptions.GetString(Option.PLAYER_STORE_DATE);

    public void SetStoreTime(string? time) => TheOptions.SetString(Option.PLAYER_STORE_DATE, time);

    public void SetPlayerName(string? name) => TheOptions.SetString(Option.PLAYER_NAME, name);

    /// <summary>A player without a name gets one, and keeps it.</summary>
    public string GetPlayerName()
    {
        if (TheOptions.GetString(Option.PLAYER_NAME) is { Length: > 0 } name)
            return name;
        name = ResourceManager.GetNames(CustomerGroup.SMART, isMale: true).Random() ?? "";
        if (name == "")
            return name;
        SetPlayerName(name);
        TheOptions.SetString(KEY_NAME_BY_CHANCE, name);
        return name;
    }

    /// <summary>Friends look for the name with which somebody has signed in. One that the player has written counts more.</summary>
    public void TakeNameOfAccount()
    {
        bool isOwn = IsPlayerCreated && GetPlayerName() != TheOptions.GetString(KEY_NAME_BY_CHANCE);
        if (!isOwn && m_SSOService.SSO?.Client.UserName is { Length: > 0 } name)
            SetPlayerName(
                new StringInfo(name) is { LengthInTextElements: > LONGEST_NAME } longer
                    ? longer.SubstringByTextElements(0, LONGEST_NAME)
                    : name
            );
    }

    public Picture? GetPlayerAvatar() =>
        SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_avatar_" + Math.Max(0, GetPlayerAvatarId() + 1));

    /// <summary>All that others can know of the player now.</summary>
    public PlayerEntity GetPlayer()
    {
        var market = TheGame.Market;
        return new()
        {
            Id = GetPlayerId(),
            SubId = GetPlayerSubId(),
            PushId = GetPlayerPushId(),
            Name = GetPlayerName(),
            MarketName = market?.Name,
            AvatarId = GetPlayerAvatarId(),
            Position = GetPlayerPosition(),
            MarketLevel = market?.Level ?? 0,
            CountryCode = TheLanguage.CountryCode.ToString(),
            Score = CashManager.GetValue(Currency.SCORE),
            Currencies = CashManager.GetInstance().GetValues(),
            Trophies = TheAchievables.GetAchievedTrophyTags(),
            SessionDuration = SessionManager.GetInstance().PlayTime,
            StoreID = GetStoreID(),
            HFC = GetStoreTime(),
        };
    }

    /// <summary>Goes on as the player of this record: with their name, their market's name and their purse.</summary>
    public void SetPlayer(PlayerEntity player)
    {
        // First of all: it forgets the friends of the player before.
        SetPlayerId(player.Id);
        foreach (var (option, value) in Record)
            TheOptions.SetString(option, value(player));
        if (TheGame.Market is { } market)
            market.Name = player.MarketName ?? "";
        // Records come from outside: no purse holds unknown goods or debts. What a purse doesn't name isn't in it.
        var purse = player.Currencies.Where(static c => Enum.IsDefined(c.Key) && c.Value >= 0).ToDictionary();
        if (purse.Count > 0)
            CashManager.GetInstance().Commit(Enum.GetValues<Currency>().ToDictionary(static c => c, c => purse.GetValueOrDefault(c)));
    }

    /// <summary>What makes up a player on this machine, and what a record says of it.</summary>
    static readonly (Option Option, Func<PlayerEntity, string?> Value)[] Record =
    [
        (Option.PLAYER_ID, static p => p.Id),
        (Option.PLAYER_PUSH_ID, static p => p.PushId),
        (Option.PLAYER_NAME, static p => p.Name),
        (Option.PLAYER_AVATAR, static p => p.AvatarId.ToString(CultureInfo.InvariantCulture)),
        (Option.PLAYER_POSITION, static p => p.Position.ToString(CultureInfo.InvariantCulture)),
        (Option.PLAYER_STORE_ID, static p => p.StoreID),
        (Option.PLAYER_STORE_DATE, static p => p.HFC),
    ];

    public void ClearPlayer()
    {
        TheOptions.Clear(Option.PLAYER_SUB_ID);
        foreach (var (option, _) in Record)
            TheOptions.Clear(option);
        m_Friendships.Clear();
    }

    /// <summary>Keeps the player as they are without an account.</summary>
    public void CreateBackup()
    {
        var player = GetPlayer();
        player.SubId = DEFAULT_PLAYER_SUB_ID;
        TheOptions.SetString(Option.PLAYER_BACKUP, player.ToJson());
        Host.Log.Info("PlayerManager - Create backup");
    }

    public void RestoreBackup()
    {
        TheOptions.Clear(Option.PLAYER_SUB_ID);
        if (WireFormat.TryRead<JsonPlayer>(TheOptions.GetString(Option.PLAYER_BACKUP) ?? "") is not { } backup)
        {
            Host.Log.Warning("PlayerManager - Failed to restore backup");
            return;
        }
        var player = new PlayerEntity(backup);
        SetPlayer(player);
        Host.Log.Warning("PlayerManager - Restore backup: " + player);
    }

    // ---- the record at the server ----

    public void CreatePlayer()
    {
        if (Endpoints.Home != null && GetPlayerSubId() == DEFAULT_PLAYER_SUB_ID)
            SetPlayerSubId("player-" + Guid.NewGuid().ToString("N"));
        string before = GetPlayerId();
        var (record, settle) = TakeRecord();
        m_UserService.CreateUser(record, player =>
        {
            settle(player != null);
            isTrying &= player == null;
            if (player == null)
                TryAgain();
            // Another player who signed in meanwhile stays signed in.
            if (player == null || GetPlayerId() != before)
                return;
            SetPlayerId(player.Id);
            // After a power cut they would be there twice.
            Host.Storage.SaveInBackground();
            if (IsPushRegistered)
                UpdatePlayer();
            OnPlayerCreatedEvent.Tell(player);
            if (Endpoints.Home != null)
                OnPlayerSignedIn();
        });
    }

    /// <summary>Without a record nobody finds the player. At home it comes with the next start.</summary>
    void TryAgain()
    {
        if (Endpoints.IsHome || IsPlayerCreated)
            return;
        if (!isTrying)
            UIBanner.TellOfServer(m_UserService.LatestStatusCode == TOO_MANY ? "full" : "silent");
        isTrying = true;
        CancelDelay(CreateMissingPlayer);
        Delay(TRY_AGAIN_SECONDS, CreateMissingPlayer);
    }

    void CreateMissingPlayer()
    {
        if (!Endpoints.IsHome && !IsPlayerCreated)
            CreatePlayer();
    }

    // A record without its market would tell others that the player has none, and one of a game that doesn't go on something untrue.
    bool CanReport => IsPlayerCreated && TheGame.Market is { IsLoaded: true } && !CloudSaveManager.GetInstance().IsInDoubt;

    /// <summary>The record to send, with the seconds of play since the last one. They count again if it doesn't arrive.</summary>
    (PlayerEntity Record, Action<bool> Settle) TakeRecord()
    {
        var (record, session) = (GetPlayer(), SessionManager.GetInstance());
        session.PlayTime -= record.SessionDuration;
        haveMet |= underWay++ > 0;
        return (record, Settle);

        void Settle(bool isSent)
        {
            session.PlayTime += isSent ? 0 : record.SessionDuration;
            if (--underWay > 0 || !haveMet)
                return;
            // The older record may have arrived last, and with it the home branch that the player has just left.
            haveMet = false;
            UpdatePlayer();
        }
    }

    /// <summary>The callback runs when the server has answered, or at once if there is nothing to tell.</summary>
    public void UpdatePlayer(Action<bool>? callback = null)
    {
        if (!CanReport)
        {
            callback?.Invoke(false);
            return;
        }
        var (record, settle) = TakeRecord();
        m_UserService.UpdateUser(record, settle + callback);
    }

    /// <summary>Sends the score. Without a record there is nothing to send it to, and the callback doesn't run.</summary>
    public void UpdatePlayerScore(Action<bool>? callback)
    {
        if (!CanReport)
        {
            // Whoever waits for it reads the ranks all the same.
            if (IsPlayerCreated)
                callback?.Invoke(false);
            return;
        }
        var (record, settle) = TakeRecord();
        m_UserService.UpdateUserScore(record, settle + callback);
    }

    public void GetPlayerDetails(Action<bool, PlayerEntity?>? callback) => GetPlayerDetails(null, callback);

    public void GetPlayerDetails(string? playerId, Action<bool, PlayerEntity?>? callback) =>
        m_UserService.GetUser(playerId ?? GetPlayerId(), callback);

    /// <summary>The record that belongs to an account.</summary>
    public void GetPlayerProfile(string? subId, Action<bool, PlayerEntity?>? callback) => m_UserService.GetUserProfile(subId, callback);

    public void OnPlayerDetailsClicked(PlayerEntity player) => OnPlayerDetailsEvent.Tell(player);

    /// <summary>The list of the best tells the player's own rank, too.</summary>
    public void OnLeaderboardUpdate(PlayerEntity player)
    {
        if (player.Id == GetPlayerId())
            SetPlayerPosition(player.Position);
    }

    // ---- account and brochure ----

    public void SignIn(Action<bool, string> listener) => m_SSOService.SignIn(listener);

    public void SignOut(Action<bool, string> listener) => m_SSOService.SignOut(listener);

    /// <summary>The last thing to do for an account: after that, the server keeps what belongs to it from this computer.</summary>
    public void ForgetAccount()
    {
        // What is left here is theirs when they come back.
        StayKnown();
        m_SSOService.Forget();
    }

    /// <summary>The sign-on service or its page in the browser is being waited for.</summary>
    public bool IsInBrowser => m_SSOService.SSO.Alive() is { IsCanceled: false };

    /// <summary>Where its page is found by whoever sees no browser.</summary>
    public string? SignOnShortcut => IsInBrowser ? m_SSOService.SSO!.Client.Browser.Shortcut : null;

    /// <summary>The player has thought better of it. False if there was nothing to give up.</summary>
    public bool LeaveBrowser()
    {
        if (!IsInBrowser)
            return false;
        m_SSOService.SSO!.Cancel();
        return true;
    }

    /// <summary>The latest sign-in or sign-out was given up by the player.</summary>
    public bool HasLeftBrowser => m_SSOService.SSO is { IsCanceled: true };

    /// <summary>Where players sign in, as they know it.</summary>
    public string SignOnAddress => m_SSOService.Endpoint.Host;

    /// <summary>It failed, as nobody answered.</summary>
    public bool IsSignOnSilent => m_SSOService.SSO is { Client.IsSilent: true };

    /// <summary>It failed because of this computer's clock.</summary>
    public bool HasWrongClock => m_SSOService.SSO is { Client.IsClockWrong: true };

    /// <summary>For the account screens, when all that follows a sign-in is done.</summary>
    public void OnPlayerSignedIn() => OnPlayerSignedInEvent.Tell(GetPlayer());

    /// <summary>The brochure's link. Without an area there is none, and the callback doesn't run.</summary>
    public void LoadBrochure(Action<string?> listener)
    {
        if (TheLanguage.AreaCountryCode is not { } area)
            return;
        var here = LocationManager.GetInstance().CurrentLocation;
        m_BrochureService.LoadLatestBrochure(LanguageManager.GetCountryCode(area), here?.Latitude ?? 0, here?.Longitude ?? 0, listener);
    }
}
