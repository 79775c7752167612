namespace Varoland;

/// <summary>
/// The player signs out, and this computer may hold the only copy of what they did: it goes to the server first. If that holds another game,
/// the player says which one goes on. If it can't take this one, a copy stays here.
/// </summary>
public sealed class Leaving(SavedGameDuty duty)
{
    /// <summary>The copy that the player wants to go on with in place of this game.</summary>
    long preferred;

    /// <summary>Where this game is to be kept. The player knows.</summary>
    string? place;

    static CloudSaveManager Cloud => CloudSaveManager.GetInstance();

    /// <summary>The listener hears whether the server holds the game that goes on, or the player knows what becomes of this one.</summary>
    public void Deliver(Action<bool> listener) =>
        TheGame.Save(isSaved =>
        {
            if (!isSaved || !KnownCopies.IsOutdated)
                listener(isSaved);
            else
                Cloud.Judge(
                    (verdict, other) =>
                    {
                        switch (verdict)
                        {
                            case Verdict.GoOn:
                                Cloud.CommitSaveGame(true, listener);
                                break;
                            case Verdict.Ask when other!.Name != preferred:
                                duty.StartRoutine(Ask(other, listener));
                                break;
                            case Verdict.TooNew when place == null && duty.Host.Options.DataFolder is { } folder:
                                place = SaveUtils.FindPlaceBeside(folder);
                                TellOfPlace(place, () => listener(true));
                                break;
                            default:
                                listener(verdict != Verdict.Unknown);
                                break;
                        }
                    }
                );
        });

    IEnumerator<Wait> Ask(SaveGameMetaEntity other, Action<bool> listener) =>
        TheDialogs.Insist(answer => TheDialogs.CreateTwoGamesDialog(other, isThisOne =>
            {
                answer();
                if (isThisOne)
                    Cloud.Replace(other, isReplaced =>
                    {
                        if (isReplaced)
                            Cloud.CommitSaveGame(true, listener);
                        else
                            listener(false);
                    });
                else
                {
                    preferred = other.Name;
                    listener(true);
                }
            }));

    static void TellOfPlace(string place, Action then) =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_newer_game_title"),
            LanguageManager.GetString("dialog_newer_game_sign_out_message", place),
            UIDialogDual.MODE_POSTIVE,
            iconResId: SavedGameDuty.EXCLAMATION,
            listener: (_, _) => then(),
            cancelable: false
        );

    /// <summary>The last thing before another game comes. False if the disk refused.</summary>
    public bool KeepBeside() =>
        (place == null || SaveUtils.KeepFor(place)) && (preferred == 0 || GamePlayer.Current.StaysHere || Cloud.SetAside());
}
