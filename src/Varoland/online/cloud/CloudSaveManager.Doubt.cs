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

    /// <summary>Asks the server for its copy. The listener hears which game goes on, and gets the copy if the server says anything.</summary>
    internal void Judge(Action<Verdict, SaveGameMetaEntity?> listener)
    {
        string id = ThePlayer.GetPlayerId();
        long known = KnownCopies.Held.Date;
        LoadMetaData(copy =>
        {
            if (id != ThePlayer.GetPlayerId())
                copy = null;
            // Another copy has arrived meanwhile, and this may be the word about the one before.
            else if (copy != null && known != KnownCopies.Held.Date)
            {
                Judge(listener);
                return;
            }
            var verdict = KnownCopies.Hear(copy);
            if (copy != null)
            {
                Host.Log.Info($"Check Version: {Game.Version} >= {copy.Version} ? (game of {copy.Date:s}: {verdict})");
                IsInDoubt = verdict != Verdict.GoOn;
            }
            listener(verdict, copy);
        });
    }

    /// <summary>This game takes the place of the one that the server holds, which is set aside here. False if that can't be done now.</summary>
    public void Replace(SaveGameMetaEntity other, Action<bool> listener)
    {
        HasDiskRefused = false;
        string id = ThePlayer.GetPlayerId();
        Download(id, archive =>
        {
            if (id != ThePlayer.GetPlayerId())
                archive = null;
            bool isKept = archive != null && SetAside(archive, other.Name, other.PlayedOn);
            if (isKept)
            {
                KnownCopies.Take(other, 0);
                IsInDoubt = false;
            }
            HasDiskRefused = archive != null && !isKept;
            listener(isKept);
        });
    }

    /// <summary>Before the market opens: goes on with what was played elsewhere, if nothing was played here since.</summary>
    public void CatchUp(Action then) => WhoPlays.Settle(() => Fetch(then));

    void Fetch(Action then)
    {
        if (Endpoints.IsHome || TheGame.IsIntroPending)
        {
            then();
            return;
        }
        ThePlayer.GoToServer();
        Doubt();
        IsLeftBehind = false;
        if (!IsInDoubt)
        {
            then();
            return;
        }
        bool isWaiting = true;
        Delay(ServerSearch.IsSilent ? 0 : START_PATIENCE, GoOn);
        Judge(
            (verdict, other) =>
            {
                if (!isWaiting)
                    return;
                switch (verdict)
                {
                    case Verdict.Fetch:
                        isWaiting = false;
                        TryRestoreSaveGame(ThePlayer.GetPlayerSubId(), other!, _ => Delay(0, then));
                        break;
                    case Verdict.TooNew:
                        isWaiting = false;
                        Scenes.HideLoader(0);
                        AskToUpdate(() =>
                        {
                            Scenes.ShowLoader();
                            then();
                        });
                        break;
                    default:
                        // Where both have been played, the player is asked in the market.
                        GoOn();
                        break;
                }
            }
        );

        void GoOn()
        {
            if (isWaiting)
                then();
            isWaiting = false;
        }
    }

    /// <summary>The player goes on here, though only a later version can go on with what was played elsewhere.</summary>
    public bool IsLeftBehind { get; private set; }

    /// <summary>Asked once an evening.</summary>
    public UIDialogDual? AskToUpdate(Action goOn) =>
        TheDialogs.CreateNewerGameDialog(() =>
        {
            IsLeftBehind = true;
            goOn();
        });
}
