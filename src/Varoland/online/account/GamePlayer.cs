namespace Varoland;

/// <summary>
/// Who plays a game. Each server knows them by something else, and with any other game they are somebody else there. The options say who they are
/// where they are now; this record keeps who they are elsewhere and, while the game rests, all of it.
/// </summary>
sealed class GamePlayer
{
    const string KEY = "GAME_PLAYER";

    /// <summary>What a server knows the player by.</summary>
    internal sealed class Visit
    {
        public string Id { get; set; } = "";
        public string Account { get; set; } = "";
        public int Position { get; set; }

        /// <summary>The copy of this game that it holds.</summary>
        public KnownCopy Copy { get; set; }

        /// <summary>Who they were there, also when they have signed out.</summary>
        public string LatestId { get; set; } = "";

        /// <summary>Opens what belongs to them.</summary>
        public string Key { get; set; } = "";

        /// <summary>An account may be known whose player's ID never arrived.</summary>
        internal bool IsKnown => Id != "" || Account != "";
    }

    /// <summary>Where they are, or were until they came here.</summary>
    public string Server { get; set; } = PlayerManager.HOME;

    public Dictionary<string, Visit> Visits { get; set; } = [];

    /// <summary>The game in whose place this one came with its account. It comes back when the account goes.</summary>
    public string Before { get; set; } = "";

    /// <summary>It was played here before its account was opened. Whoever did that may have taken somebody else's market for theirs.</summary>
    public bool IsOlderThanAccount { get; set; }

    /// <summary>Others may go on with the game here when its account goes.</summary>
    internal bool StaysHere => IsOlderThanAccount || At(PlayerManager.HOME).IsKnown;

    /// <summary>Another state of the game went on as this player. Whoever comes back to this one is somebody new.</summary>
    public bool HasGivenWay { get; set; }

    /// <summary>What else the options say of the game and doesn't travel with it, while it rests.</summary>
    public Dictionary<string, string> Options { get; set; } = [];

    /// <summary>Of the game that is played here.</summary>
    internal static GamePlayer Current
    {
        get => WireFormat.TryRead<GamePlayer>(TheOptions.GetString(KEY) ?? "") ?? new();
        set => TheOptions.SetString(KEY, WireFormat.Write(value));
    }

    internal static void Change(Action<GamePlayer> change)
    {
        var player = Current;
        change(player);
        Current = player;
    }

    internal Visit At(string server) => Visits.TryGetValue(server, out var known) ? known : Visits[server] = new();

    /// <summary>Some server gave them that ID.</summary>
    internal bool Was(string id) => Visits.Values.Any(v => v.Id == id || v.LatestId == id);

    /// <summary>They were signed in somewhere. At home nobody need be.</summary>
    internal bool HasAccount => Visits.Any(static v => v.Key != PlayerManager.HOME && v.Value.Account != "");

    /// <summary>As others knew them when the game began to rest.</summary>
    internal PlayerEntity Record => PlayerEntity.FromJson(Options.GetValueOrDefault(Varoland.Options.GetKey(Option.PLAYER_BACKUP)));

    /// <summary>When somebody did something in it last, if that is known.</summary>
    internal DateTime? PlayedOn => SaveGameMetaEntity.DateOf(Options.GetValueOrDefault(GameManager.KEY_LATEST_PLAY));

    internal bool IsKnownAnywhere => Visits.Values.Any(static v => v.Id != "");
}
