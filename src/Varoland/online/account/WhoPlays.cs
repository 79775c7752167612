using Outcome = Varoland.AccountSession.Outcome;

namespace Varoland;

/// <summary>Several people may have a market on this computer: finds out who plays now, and lets one game make way for another.</summary>
static class WhoPlays
{
    const string KEY_OPEN = "WHO_PLAYS";

    static CloudSaveManager Cloud => CloudSaveManager.GetInstance();

    /// <summary>
    /// The game that would open may be somebody else's: it has never been at home, or one has just begun because nobody's came back.
    /// </summary>
    public static bool IsOpen
    {
        private get =>
            TheOptions.GetBool(KEY_OPEN) || Endpoints.IsHome && PlayerManager.Place != PlayerManager.HOME && !PlayerManager.IsKnownAtHome;
        set => TheOptions.SetBool(KEY_OPEN, value);
    }

    /// <summary>Before a market opens.</summary>
    public static void Settle(Action then)
    {
        if (!IsOpen)
        {
            then();
            return;
        }
        var games = Find(isCurrentOne: true);
        if (games.TrueForAll(static g => g.Id == RestingGames.Current))
            GoOn();
        else
        {
            Scenes.HideLoader(0);
            Ask();
        }

        void Ask() =>
            TheDialogs.CreateWhoPlaysDialog(
                games,
                next =>
                {
                    Scenes.ShowLoader();
                    // Nobody has played the one that has just begun.
                    if (next == null && !games.Exists(static g => g.Id == RestingGames.Current))
                        GoOn();
                    else
                        Change(next, outcome =>
                        {
                            if (outcome is Outcome.Restored or Outcome.SignedIn)
                            {
                                GoOn();
                                return;
                            }
                            Scenes.HideLoader(0);
                            UIAccount.TellWhyNot(outcome, Ask);
                        });
                },
                cancelable: false
            );

        void GoOn()
        {
            IsOpen = false;
            then();
        }
    }

    /// <summary>The player wants to let somebody else play.</summary>
    /// <param name="chosen">Gets nothing for somebody new.</param>
    public static void Ask(Action<LocalGame?> chosen) =>
        TheDialogs.CreateWhoPlaysDialog(Find(isCurrentOne: false), chosen, cancelable: true);

    /// <summary>The game that is played here rests until its player is back.</summary>
    /// <param name="next">Nothing for somebody new.</param>
    /// <param name="onFailure">Hears why it can't be.</param>
    public static void LetPlay(LocalGame? next, Action<Outcome> onFailure) =>
        TheGame.Save(isSaved =>
        {
            if (!isSaved)
            {
                onFailure(Outcome.DiskFull);
                return;
            }
            Cloud.SendLast();
            Change(next, outcome =>
            {
                if (outcome == Outcome.Restored)
                    Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
                else
                    onFailure(outcome);
            });
        });

    static void Change(LocalGame? next, Action<Outcome> done)
    {
        if (next?.Id == RestingGames.Current)
            done(Outcome.SignedIn);
        else if (!Cloud.CreateBackup())
            done(Outcome.DiskFull);
        else if (next == null)
        {
            Cloud.BeginAnew();
            done(Outcome.Restored);
        }
        else
            Cloud.GoBackTo(next.Id, isDone => done(
                    isDone ? Outcome.Restored
                    : Cloud.HasDiskRefused ? Outcome.DiskFull
                    : Outcome.Failed
                ));
    }

    /// <summary>The latest first.</summary>
    static List<LocalGame> Find(bool isCurrentOne)
    {
        var games = Cloud.FindResting();
        if (isCurrentOne && Cloud.DescribeCurrent() is { } current)
            games.Add(current);
        return [.. games.OrderByDescending(static g => g.PlayedOn)];
    }
}
