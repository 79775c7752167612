namespace Varoland;

/// <summary>
/// Finds the server to play with, if it isn't one that the content names. The same one may answer to several names and numbers: the player
/// goes on under the one by which they are known there, as each has a key of its own and shows it to no other.
/// </summary>
sealed class ServerSearch
{
    /// <summary>Where the player was last, besides home.</summary>
    const string KEY_LATEST = "SERVER_LATEST";

    /// <summary>Another name for it, by which the game was told to look for it.</summary>
    const string KEY_ALIAS = "SERVER_ALIAS";

    /// <summary>Nobody waits for it any longer.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(AssetDownloader.SPLASH_SCREEN_DURATION);

    readonly Uri given;
    readonly Uri? latest = Latest;
    readonly Web web = Host.Current.Web;
    readonly Task<WebAnswer?> asking;
    readonly Task<WebAnswer?> askingLatest;
    readonly Task<WebAnswer?> checking;

    ServerSearch(Uri given)
    {
        this.given = given;
        asking = Ask(given);
        askingLatest = Ask(latest == given ? null : latest);
        checking = Check();
        Current.Asking = Answers;
    }

    internal sealed class Course
    {
        /// <summary>The player goes on where they were the last time.</summary>
        public bool GoesOn { get; set; }

        public bool IsSilent { get; set; }

        public bool HasOtherKeys { get; set; }
        public bool HasOtherName { get; set; }

        /// <summary>Ends when all servers have answered, or none will.</summary>
        public Task Asking { get; set; } = Task.CompletedTask;

        /// <summary>What the player doesn't know yet.</summary>
        public string? News { get; set; }
    }

    static Course Current => Host.Current.State<Course>();

    /// <summary>It has said nothing when the game began.</summary>
    public static bool IsSilent => Current.IsSilent;

    static Uri? Latest => Read(TheOptions.GetString(KEY_LATEST));

    /// <summary>Whoever is still signed in somewhere goes on there, if they haven't said otherwise.</summary>
    public static void GoOn()
    {
        if (Current.GoesOn && Endpoints.IsHome && Latest is { } latest && PlayerManager.IsSignedInAt(latest))
            (Endpoints.Server, Current.News) = (latest, "back");
        Current.GoesOn = false;
    }

    /// <summary>Asks behind the splash picture.</summary>
    public static ServerSearch? Begin() => Endpoints.Server is { } server ? new(server) : null;

    internal Task Answers => Task.WhenAll(asking, askingLatest, checking);

    /// <summary>Settles for what is known by now. Who hasn't answered yet keeps nobody from playing.</summary>
    public void End()
    {
        var answer = Heard(asking);
        bool isLatest = latest != null && (answer == null ? TheOptions.GetString(KEY_ALIAS) == Text(given) : IsSame(askingLatest));
        // Not every name is known everywhere, and anybody can claim one.
        bool isOwn = !isLatest && IsSame(checking) && !PlayerManager.IsKnownAt(given);
        var found =
            isLatest ? latest!
            : isOwn ? AddressIn(answer)!
            : given;
        Endpoints.Server = found;
        Current.IsSilent = answer == null && !(isLatest && Heard(askingLatest) != null);
        // It refuses everything that is sent to a name which isn't its own. A proxy may have passed on a wrong one.
        Current.HasOtherName = answer is { Status: 403 };
        if (IsSilent)
            Current.News = "silent";
        if (answer == null)
            return;
        Remember();
        if (found != given)
            TheOptions.SetString(KEY_ALIAS, Text(given));

        bool IsSame(Task<WebAnswer?> other) => AddressIn(answer) is { } own && AddressIn(Heard(other)) == own;
    }

    /// <summary>The player is there: it has answered, if not at the start.</summary>
    public static void Remember()
    {
        if (Endpoints.Server is not { } server || server == Latest)
            return;
        TheOptions.SetString(KEY_LATEST, Text(server));
        TheOptions.Clear(KEY_ALIAS);
    }

    /// <summary>Once, when the market is there.</summary>
    public static void Tell()
    {
        if (Current.News is { } news)
            UIBanner.TellOfServer(news);
        Current.News = null;
    }

    /// <summary>Whoever runs the server has packed games of their own, and it refuses each request of this one.</summary>
    public static bool HasOtherKeys => Current.HasOtherKeys;

    public static void TellOfOtherKeys()
    {
        if (HasOtherKeys)
            return;
        (Current.HasOtherKeys, Current.News) = (true, "strange");
        if (TheGame.Market is { IsLoaded: true })
            Tell();
    }

    /// <summary>The text that says why a server doesn't answer as it should.</summary>
    public static string WhySilent =>
        Endpoints.Server is { } server && Host.Current.Web.IsDistrusted(server) ? "dialog_sign_in_certificate_message"
        : Current.HasOtherName ? "dialog_sign_in_name_message"
        : "dialog_sign_in_silent_message";

    /// <summary>The player can choose between the game's own server and the one where they were last.</summary>
    public static bool CanChange => Endpoints.HasHome && (!Endpoints.IsHome || Latest != null);

    /// <summary>Goes home, or back to the others, with the same game.</summary>
    public static void Change() =>
        TheGame.Save(static _ =>
        {
            var cloud = CloudSaveManager.GetInstance();
            cloud.SendLast();
            Endpoints.Server = Endpoints.IsHome ? Latest : null;
            Current.HasOtherKeys = Current.HasOtherName = false;
            cloud.Doubt();
            Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
        });

    /// <summary>Without a key, as nobody knows yet which it would be.</summary>
    async Task<WebAnswer?> Ask(Uri? server) =>
        server == null ? null : await web.Send(new("GET", new(server, "/api/address")) { Patience = Patience });

    async Task<WebAnswer?> Check() => AddressIn(await asking) is { } own && own != given ? await Ask(own) : null;

    static WebAnswer? Heard(Task<WebAnswer?> asking) => asking.IsCompletedSuccessfully ? asking.Result : null;

    static Uri? AddressIn(WebAnswer? answer) => answer is { Status: 200 } ? Read(answer.Text) : null;

    static Uri? Read(string? text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var server) && server is { Scheme: "http" or "https", PathAndQuery: "/" } ? server : null;

    static string Text(Uri server) => server.GetLeftPart(UriPartial.Authority);
}
