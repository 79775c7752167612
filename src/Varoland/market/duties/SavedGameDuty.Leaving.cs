namespace Varoland;

// The player signs out, and this computer may hold the only copy of what they did.
public sealed partial class SavedGameDuty
{
    bool isLeaving;

    /// <summary>The copy that the player wants to go on with in place of this game, if they were asked when they began to sign out.</summary>
    long preferred;

    /// <summary>Where this game is to be kept, as the server can't take it. The player knows.</summary>
    string? place;

    /// <summary>The player begins to sign out, and is asked nothing else meanwhile; or they stay, and what they have said counts no more.</summary>
    public void SetLeaving(bool isLeaving)
    {
        (this.isLeaving, preferred, place) = (isLeaving, 0, null);
        if (isLeaving)
            question = null;
    }

    /// <summary>
    /// The player signs out, and this may be the only copy of what they did. The listener hears whether the server holds the game that goes
    /// on, or the player knows what becomes of this one.
    /// </summary>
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
                                StartRoutine(AskBeforeLeaving(other, listener));
                                break;
                            case Verdict.TooNew when place == null && Host.Options.DataFolder is { } folder:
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

    /// <summary>Another dialog may take its place, but whoever signs out waits for the answer.</summary>
    IEnumerator<Wait> AskBeforeLeaving(SaveGameMetaEntity other, Action<bool> listener)
    {
        bool? isThisOne = null;
        while (isThisOne == null)
        {
            var dialog = TheDialogs.CreateTwoGamesDialog(other, answer => isThisOne = answer);
            while (dialog.Alive() is { IsActive: true } || TheDialogs.IsDialogShown())
                yield return Wait.Frame;
        }
        if (isThisOne == true)
        {
            Cloud.Replace(other);
            Cloud.CommitSaveGame(true, listener);
            yield break;
        }
        preferred = other.Name;
        listener(true);
    }

    static void TellOfPlace(string place, Action then) =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_newer_game_title"),
            LanguageManager.GetString("dialog_newer_game_sign_out_message", place),
            UIDialogDual.MODE_POSTIVE,
            iconResId: EXCLAMATION,
            listener: (_, _) => then(),
            cancelable: false
        );

    /// <summary>The last thing before another game comes. False if the disk refused.</summary>
    public bool KeepBeside() => place == null || SaveUtils.KeepFor(place);
}
