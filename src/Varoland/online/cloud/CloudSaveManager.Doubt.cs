namespace Varoland;

// Another machine may have played on.
public sealed partial class CloudSaveManager
{
    /// <summary>Nobody waits longer for a silent server before the market opens.</summary>
    const float START_PATIENCE = 4;

    /// <summary>
    /// It isn't known whether the game on this machine goes on or one from elsewhere. Until then the server is told nothing, and the post
    /// stays there.
    /// </summary>
    public bool IsInDoubt { get; private set; }

    /// <summary>The player was away, and may have played elsewhere meanwhile.</summary>
    public void Doubt() => IsInDoubt = !Endpoints.IsHome && ThePlayer.IsSignedIn;

    /// <summary>
    /// Asks the server for its copy. The listener gets it if it comes from elsewhere, and a record without data if this game goes on; nothing
    /// if the server doesn't say.
    /// </summary>
    public void FindOtherGame(Action<SaveGameMetaEntity?> listener)
    {
        string id = ThePlayer.GetPlayerId();
        long known = KnownCopies.Latest;
        LoadMetaData(copy =>
        {
            if (copy == null || id != ThePlayer.GetPlayerId())
            {
                listener(null);
                return;
            }
            // Another copy has arrived meanwhile, and this may be the word about the one before.
            if (known != KnownCopies.Latest)
            {
                FindOtherGame(listener);
                return;
            }
            bool isOther = copy.HasData && !KnownCopies.Recognise(copy);
            Host.Log.Info($"Check Version: {Game.Version} >= {copy.Version} ? (another game of {copy.Date:s} ? {isOther})");
            IsInDoubt = isOther;
            listener(isOther ? copy : new());
        });
    }

    /// <summary>This game takes the place of the one that the server holds.</summary>
    public void Replace(SaveGameMetaEntity other)
    {
        KnownCopies.Replace(other);
        IsInDoubt = false;
    }

    /// <summary>Before the market opens: goes on with what was played elsewhere, if nothing was played here since.</summary>
    public void CatchUp(Action then)
    {
        if (Endpoints.IsHome || TheGame.IsIntroPending)
        {
            then();
            return;
        }
        ThePlayer.GoToServer();
        Doubt();
        if (!IsInDoubt)
        {
            then();
            return;
        }
        bool isWaiting = true;
        Delay(START_PATIENCE, GoOn);
        FindOtherGame(other =>
        {
            if (!isWaiting)
                return;
            // Where both have been played, the player is asked in the market.
            if (other is not { HasData: true } || !CanRead(other) || KnownCopies.IsOutdated)
            {
                GoOn();
                return;
            }
            isWaiting = false;
            TryRestoreSaveGame(ThePlayer.GetPlayerSubId(), other, _ => Delay(0, then));
        });

        void GoOn()
        {
            if (isWaiting)
                then();
            isWaiting = false;
        }
    }
}
