using System.Globalization;

namespace Varoland;

// Each game that another one has taken the place of lies here under its own name, as it was left.
public sealed partial class CloudSaveManager
{
    const string BACKUP = "backup";

    static string NameOf(string game) => $"{BACKUP}-{Security.Hash(game)}";

    public string GetBackupPath(string game) => GetCloudSavePath(NameOf(game));

    /// <summary>
    /// Keeps player and game as they are before another game takes their place. False if the disk refused: then it mustn't.
    /// </summary>
    public bool CreateBackup()
    {
        if (Host.Options.DataFolder != null)
            if (Pack() is not { } archive)
                ForgetBackup();
            else if (!Keep(NameOf(RestingGames.Current), archive))
                return false;
        ThePlayer.CreateBackup();
        return true;
    }

    /// <summary>
    /// The player goes on with another state of this game. Somebody else may have played this one, and finds it as a game of its own when they say
    /// who plays. False if the disk refused.
    /// </summary>
    /// <param name="state">The same one is kept once, however often it gives way.</param>
    bool SetAside(byte[]? archive, long state, DateTime playedOn)
    {
        if (Host.Options.DataFolder == null || archive == null)
            return true;
        string game = $"{RestingGames.Current}-{state}";
        if (!Keep(NameOf(game), archive))
            return false;
        ThePlayer.CreateBackup();
        var all = RestingGames.All;
        all[game] = new()
        {
            HasGivenWay = true,
            Options =
            {
                [Options.GetKey(Option.PLAYER_BACKUP)] = TheOptions.GetString(Option.PLAYER_BACKUP)!,
                [GameManager.KEY_LATEST_PLAY] = playedOn.Ticks.ToString(CultureInfo.InvariantCulture),
            },
        };
        RestingGames.All = all;
        return true;
    }

    /// <summary>The same with the game that is played here, as it was saved last.</summary>
    public bool SetAside() => SetAside(Pack(), TheGame.SaveNumber, TheGame.LatestPlay);

    /// <summary>Nobody comes back to this game.</summary>
    public void ForgetBackup() =>
        Try(() =>
        {
            if (Host.Options.DataFolder == null)
                return;
            File.Delete(GetBackupPath(RestingGames.Current));
            Engine.Files.FlushFolder(Folder);
        });

    /// <summary>Goes back to the game as it was kept last; without a backup one begins anew.</summary>
    public void RestoreBackup(bool forceReload = true) => Return(RestingGames.Current, forceReload);

    /// <summary>The account goes. So does its game, and the one from before comes back; without one somebody must say who plays now.</summary>
    public void Leave(bool forceReload = true)
    {
        string game = GamePlayer.Current.Before;
        // Nobody could go on from an empty market to the one that waits behind it.
        bool isEmpty = FindResting() is { Count: > 0 } resting && !resting.Exists(g => g.Id == game);
        Return(isEmpty ? "" : game, forceReload);
    }

    void Return(string game, bool forceReload)
    {
        if (HasBackup(game))
            GoBackTo(game, isDone =>
            {
                if (!isDone)
                    Begin();
                else if (forceReload)
                    Reload();
            });
        else
            Begin();

        void Begin()
        {
            BeginAnew(static () => WhoPlays.IsOpen = true);
            Reload();
        }

        static void Reload() => Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
    }

    public bool HasBackup(string game) => Host.Options.DataFolder != null && File.Exists(GetBackupPath(game));

    /// <summary>The games that wait here for their players. Those are left out that nobody would miss, and damaged ones.</summary>
    public List<LocalGame> FindResting()
    {
        var games = new List<LocalGame>();
        foreach (var (game, player) in RestingGames.All)
            if (HasBackup(game))
                Try(() =>
                {
                    if (Describe(game, File.ReadAllBytes(GetBackupPath(game)), player.Record, player.HasAccount) is { } found)
                        games.Add(found with { PlayedOn = player.PlayedOn });
                });
        return games;
    }

    /// <summary>The game that is played here, unless nobody has saved it yet.</summary>
    public LocalGame? DescribeCurrent() =>
        Pack() is { } archive && Describe(RestingGames.Current, archive, ThePlayer.GetPlayer(), ThePlayer.HasAccount) is { } game
            ? game with
            {
                PlayedOn = TheGame.LatestPlay,
            }
            : null;

    static LocalGame? Describe(string game, byte[] archive, PlayerEntity player, bool hasAccount)
    {
        ZipArchiver.Verify(archive, LARGEST_GAME);
        return
            ZipArchiver.Read(archive, GetSaveFileNames()[0] + SaveUtils.ENDING) is [var file]
            && SaveUtils.ReadMarket(file) is { } market
            && (hasAccount || market.IsBegun || player.AvatarId != PlayerManager.NOT_ASSIGNED_PLAYER_AVATAR_ID)
            ? new(game, player.Name ?? "", player.AvatarId, GameFacts.Of(market), null)
            : null;
    }

    /// <summary>Goes on with a game that was left on this machine. After a success it must be loaded anew, at once and without saving.</summary>
    /// <param name="isSignedIn">Its account has just been opened.</param>
    public void GoBackTo(string game, Action<bool> listener, bool isSignedIn = false)
    {
        byte[] archive = [];
        if (Try(() => archive = File.ReadAllBytes(GetBackupPath(game))))
            ExtractSaveFiles(archive, isDone =>
            {
                // Nobody gets the purse of one game and the market of another.
                if (isDone)
                    GoOnWith(game, isSignedIn, listener);
                else
                    listener(false);
            });
        else
            Refuse("Backup can't be read", listener);
    }

    void GoOnWith(string game, bool isSignedIn, Action<bool> listener)
    {
        RestingGames.Change(game, isSignedIn);
        var (left, known) = (taken!, TheOptions.GetString(KnownCopies.KEY_KNOWN));
        ThePlayer.RestoreBackup();
        Unpack(isOtherPlayer: true);
        // It may have been left at another server.
        ThePlayer.BecomeKnown();
        ThePlayer.GoToServer(isSignedIn);
        listener(true);
        // The server's record may be older than the game, and its latest copies are newer.
        TheGame.GoOnWith(left.Market, left.Belongings);
        if (known != null)
            TheOptions.SetString(KnownCopies.KEY_KNOWN, known);
        if (GamePlayer.Current.HasGivenWay)
            BeSomebodyNew();
        Host.Preferences.Save();
    }

    /// <summary>Post and copies belong to whoever went on with the other state of this game.</summary>
    static void BeSomebodyNew()
    {
        RestingGames.Part();
        TheInbox.Clear();
        GamePlayer.Change(static p => p.HasGivenWay = false);
    }

    /// <summary>The game must be loaded anew at once.</summary>
    /// <param name="settle">Whatever else is so from then on. It reaches the disk together with the new game, or the power might go between.</param>
    /// <param name="isSignedIn">An account has just been opened for it.</param>
    public void BeginAnew(Action? settle = null, bool isSignedIn = false)
    {
        SaveUtils.PutAway();
        string opening = RestingGames.Open(Time.Local.Ticks).ToString(CultureInfo.InvariantCulture);
        RestingGames.Change(RestingGames.NameFor(opening), isSignedIn);
        ThePlayer.ClearPlayer();
        KnownCopies.Forget();
        TheGame.ForgetNumber();
        CashManager.GetInstance().Clear();
        new Belongings().Unpack();
        TheOptions.SetString(Option.OPENING_DATE, opening);
        ReadAgain();
        TheInbox.Clear();
        settle?.Invoke();
        Host.Preferences.Save();
    }
}
