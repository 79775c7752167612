using Backend;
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
        Find(isCurrentOne: true, games =>
        {
            if (games.TrueForAll(static g => g.Id == RestingGames.Current))
                GoOn();
            else
            {
                Scenes.HideLoader(0);
                Ask(games);
            }
        });

        void Ask(List<LocalGame> games) =>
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
                            UIAccount.TellWhyNot(outcome, () => Ask(games));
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
        Find(isCurrentOne: false, games => TheDialogs.CreateWhoPlaysDialog(games, chosen, cancelable: true));

    /// <summary>The game that is played here rests until its player is back.</summary>
    /// <param name="next">Nothing for somebody new.</param>
    public static void Change(LocalGame? next, Action<Outcome> done)
    {
        if (next?.Id is { } same && same == RestingGames.Current)
            done(Outcome.SignedIn);
        else if (!Cloud.CreateBackup())
            done(Outcome.DiskFull);
        else if (next == null)
        {
            Cloud.BeginAnew();
            done(Outcome.Restored);
        }
        else if (next.Id is { } game)
            Cloud.GoBackTo(game, isDone => done(isDone ? Outcome.Restored : WhyNot));
        else
            Fetch(next.Account!, done);
    }

    static Outcome WhyNot => Cloud.HasDiskRefused ? Outcome.DiskFull : Outcome.Failed;

    /// <summary>Earlier versions left a game that made way with the game's own server only.</summary>
    static void Fetch(string account, Action<Outcome> done) => ThePlayer.GetPlayerProfile(account, (_, record) =>
        {
            if (record == null)
                done(Outcome.Failed);
            else
                Cloud.TryRestoreSaveGame(record.Id ?? "", isRestored =>
                {
                    if (isRestored)
                    {
                        ThePlayer.SetPlayerSubId(account);
                        ThePlayer.SetPlayer(record);
                    }
                    done(isRestored ? Outcome.Restored : WhyNot);
                });
        });

    // ---- whose games there are ----

    /// <summary>The latest first.</summary>
    static void Find(bool isCurrentOne, Action<List<LocalGame>> listener)
    {
        List<LocalGame> games = [.. Cloud.FindResting()];
        HashSet<string?> known = [PlayerManager.IdAtHome, .. games.Select(static g => g.IdAtHome), .. RestingGames.GivenUp];
        if (isCurrentOne && Cloud.DescribeCurrent() is { } current)
            games.Add(current);
        if (Endpoints.Home is { } home)
            home.FindKeptGames(Host.Current, kept =>
            {
                games.AddRange(kept.Where(k => !known.Contains(k.Player)).Select(Describe));
                Tell();
            });
        else
            Tell();

        void Tell() => listener([.. games.OrderByDescending(static g => g.PlayedOn)]);
    }

    static LocalGame Describe(KeptGame kept) =>
        new(
            null,
            kept.Name,
            kept.Face.ToInt(PlayerManager.NOT_ASSIGNED_PLAYER_AVATAR_ID),
            new(kept.Market, kept.Level, kept.Money.ToInt(0)),
            SaveGameMetaEntity.DateOf(kept.PlayedOn)
        )
        {
            IdAtHome = kept.Player,
            Account = kept.Account,
        };
}
