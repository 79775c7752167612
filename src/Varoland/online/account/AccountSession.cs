namespace Varoland;

/// <summary>
/// Signs the player in and out, together with their game: an account brings the game that belongs to it, and the one from before comes
/// back when the account goes.
/// </summary>
static class AccountSession
{
    public enum Outcome
    {
        /// <summary>Nothing has changed.</summary>
        Failed,

        /// <summary>The same, and the player wanted it so.</summary>
        Canceled,

        /// <summary>The same, as this computer's clock is wrong.</summary>
        WrongClock,

        /// <summary>The same, as nobody has answered.</summary>
        Silent,

        /// <summary>The same, as only a later version can read the account's game.</summary>
        TooOld,

        /// <summary>The same, as this computer's disk took neither game.</summary>
        DiskFull,

        SignedIn,

        /// <summary>The account is new, and so is the player: somebody must ask who they are.</summary>
        Stranger,

        /// <summary>Another game has come, and must be loaded at once.</summary>
        Restored,
    }

    static CloudSaveManager Cloud => CloudSaveManager.GetInstance();

    static Outcome WhyNot =>
        ThePlayer.HasLeftBrowser ? Outcome.Canceled
        : ThePlayer.HasWrongClock ? Outcome.WrongClock
        : ThePlayer.IsSignOnSilent ? Outcome.Silent
        : Outcome.Failed;

    public static void SignIn(Action<Outcome> done) =>
        TheGame.Save(_ =>
            ThePlayer.SignIn(
                (isSignedIn, subId) =>
                {
                    if (!isSignedIn)
                        done(WhyNot);
                    else
                        ThePlayer.GetPlayerProfile(subId, (isAnswered, record) =>
                        {
                            if (!isAnswered)
                                done(Outcome.Failed);
                            else if (record != null && ThePlayer.FindAgain(record))
                            {
                                ThePlayer.SetPlayerSubId(subId);
                                End(Outcome.SignedIn, done);
                            }
                            else if (record != null)
                                TakeOver(subId, record, done);
                            else
                                Begin(subId, null, done);
                        });
                }
            )
        );

    /// <summary>
    /// Goes on as the player whom the account knows, with their game if there is a copy. If it is the one that is played here, the later one
    /// goes on; where each has been played, the market asks.
    /// </summary>
    static void TakeOver(string subId, PlayerEntity record, Action<Outcome> done) => Cloud.LoadMetaData(record.Id ?? "", meta =>
        {
            bool isSame = meta is { HasData: true } && KnownCopies.IsOfThisGame(meta);
            if (isSame && KnownCopies.Hear(meta) is Verdict.GoOn or Verdict.Ask)
            {
                ThePlayer.Join(record);
                ThePlayer.SetPlayerSubId(subId);
                Cloud.Doubt();
                End(Outcome.SignedIn, done);
                return;
            }
            string before = RestingGames.Current;
            // Back up before anything is replaced.
            if (meta == null)
                done(Outcome.Failed);
            else if (meta.HasData && !CloudSaveManager.CanRead(meta))
                done(Outcome.TooOld);
            // It has never arrived there.
            else if (!meta.HasData)
                Begin(subId, record, done);
            else if (!isSame && !Keep())
                done(Outcome.DiskFull);
            else
                Cloud.TryRestoreSaveGame(record.Id ?? "", isRestored =>
                {
                    if (!isRestored)
                    {
                        // Signed in without it, the game that is played here would soon take its place at the server.
                        done(Cloud.HasDiskRefused ? Outcome.DiskFull : Outcome.Failed);
                        return;
                    }
                    if (!isSame)
                        GamePlayer.Change(p => p.Before = before);
                    ThePlayer.SetPlayerSubId(subId);
                    ThePlayer.SetPlayer(record);
                    done(Outcome.Restored);
                });
        });

    /// <summary>The game may have been played on while the page in the browser was open. False if the disk refused.</summary>
    static bool Keep()
    {
        bool isSaved = false;
        TheGame.Save(isDone => isSaved = isDone);
        return isSaved && Cloud.CreateBackup();
    }

    /// <summary>
    /// The account has no game yet: it gets the one that is played here, unless that is somebody else's. Then theirs comes back when the account goes.
    /// </summary>
    /// <param name="record">Who the account's player is, if it isn't new.</param>
    static void Begin(string subId, PlayerEntity? record, Action<Outcome> done)
    {
        if (TheGame.Market is not { Entity.IsBegun: true } market)
        {
            // In the scanner nobody can be asked whose it is.
            if (TheGame.Market == null)
                GamePlayer.Change(static p => p.IsOlderThanAccount = true);
            TakeAlong(subId, record, done);
            return;
        }
        market.Observer.StartRoutine(
            TheDialogs.Insist(answer =>
                TheDialogs.CreateWhoseMarketDialog(isOwn =>
                {
                    answer();
                    if (!isOwn)
                    {
                        BeginAnew(subId, record, done);
                        return;
                    }
                    GamePlayer.Change(static p => p.IsOlderThanAccount = true);
                    TakeAlong(subId, record, done);
                })
            )
        );
    }

    static void BeginAnew(string subId, PlayerEntity? record, Action<Outcome> done)
    {
        if (!Keep())
        {
            done(Outcome.DiskFull);
            return;
        }
        string before = RestingGames.Current;
        Cloud.BeginAnew(
            () =>
            {
                GamePlayer.Change(p => p.Before = before);
                ThePlayer.SetPlayerSubId(subId);
                if (record != null)
                    GameManager.WithoutPlaying(() => ThePlayer.SetPlayer(record));
                else
                    ThePlayer.TakeNameOfAccount();
            },
            isSignedIn: true
        );
        done(Outcome.Restored);
    }

    static void TakeAlong(string subId, PlayerEntity? record, Action<Outcome> done)
    {
        // Whoever has signed out may come back for theirs.
        if (PlayerManager.HasLeftAccount)
            RestingGames.Part();
        if (record != null)
            ThePlayer.Join(record);
        ThePlayer.SetPlayerSubId(subId);
        ThePlayer.TakeNameOfAccount();
        if (ThePlayer.IsPlayerCreated)
            Cloud.CommitSaveGame();
        End(ThePlayer.IsPlayerCreated ? Outcome.SignedIn : Outcome.Stranger, done);
    }

    static void End(Outcome outcome, Action<Outcome> done)
    {
        if (outcome == Outcome.SignedIn)
            ThePlayer.OnPlayerSignedIn();
        done(outcome);
    }

    /// <summary>The account stays if the game couldn't be sent, or if the player thinks better of it in the browser.</summary>
    public static void SignOut(Action<Outcome> done)
    {
        var leaving = SavedGames.Leaving = new(SavedGames);
        Deliver(() =>
            ThePlayer.SignOut(
                (_, _) =>
                {
                    if (ThePlayer.HasLeftBrowser)
                        Stay(Outcome.Canceled);
                    // The page may have been open for long, and the player may have played on.
                    else
                        Deliver(Leave);
                }
            )
        );

        void Deliver(Action then) =>
            leaving.Deliver(isDelivered =>
            {
                if (isDelivered)
                    then();
                else
                    Stay(SaveUtils.HasFailed ? Outcome.DiskFull : Outcome.Failed);
            });

        void Stay(Outcome why)
        {
            SavedGames.Leaving = null;
            done(why);
        }

        void Leave()
        {
            bool stays = GamePlayer.Current.StaysHere;
            if (!leaving.KeepBeside() || stays && !Cloud.CreateBackup())
            {
                Stay(Outcome.DiskFull);
                return;
            }
            if (!stays)
                Cloud.ForgetBackup();
            ThePlayer.ForgetAccount();
            ThePlayer.ClearPlayer();
            done(Outcome.Restored);
            Cloud.Leave();
        }
    }

    static SavedGameDuty SavedGames => TheGame.Market!.Observer.SavedGames;
}
