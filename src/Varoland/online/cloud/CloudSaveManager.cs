using System.Diagnostics;
using System.Globalization;

namespace Varoland;

/// <summary>
/// Keeps a copy of the game at the server, and one on this machine of the game as it was before the player signed in.
/// </summary>
public sealed partial class CloudSaveManager : Singleton<CloudSaveManager>
{
    static readonly TimeSpan LastPatience = TimeSpan.FromSeconds(2);

    readonly SavegameWebService m_Service = new();

    // ---- to the server ----

    bool isSending;

    /// <summary>
    /// Packs the game as it was saved last and sends it, one after the other. A server that holds a game from elsewhere keeps that one.
    /// </summary>
    public void CommitSaveGame(bool updatePlayer = true, Action<bool>? listener = null)
    {
        if (!ThePlayer.IsPlayerCreated)
        {
            Refuse("Savegame update failed: invalid player id", listener);
            return;
        }
        if (updatePlayer)
            ThePlayer.UpdatePlayer();
        StartRoutine(Send(ThePlayer.GetPlayerId(), listener));
    }

    IEnumerator<Wait> Send(string playerId, Action<bool>? listener)
    {
        while (isSending)
            yield return Wait.Frame;
        if (playerId != ThePlayer.GetPlayerId() || Pack() is not { } archive)
        {
            Refuse("Savegame update failed: file not found", listener);
            yield break;
        }
        isSending = true;
        var settled = TheInbox.GetSettled();
        m_Service.UpdateSaveGame(
            playerId,
            archive,
            isSent =>
            {
                isSending = false;
                if (isSent)
                    TheInbox.Report(settled);
                else if (m_Service.WasRefused)
                    IsInDoubt = true;
                listener?.Invoke(isSent);
            },
            TheGame.SaveNumber
        );
    }

    /// <summary>
    /// The game ends: what was played since the last copy goes to the server, if that has answered lately. Nobody waits longer than a moment.
    /// </summary>
    public void SendLast()
    {
        if (Endpoints.IsHome || !ThePlayer.IsSignedIn || !KnownCopies.IsOutdated || Pack() is not { } archive)
            return;
        string id = ThePlayer.GetPlayerId();
        var begun = Stopwatch.StartNew();
        if (KnownCopies.Hear(m_Service.GetSaveGameMetaAtOnce(id, LastPatience)) == Verdict.GoOn)
            m_Service.UpdateSaveGameAtOnce(id, archive, TheGame.SaveNumber, LastPatience - begun.Elapsed);
    }

    // ---- from the server ----

    public void LoadMetaData(Action<SaveGameMetaEntity?> listener) => LoadMetaData(ThePlayer.GetPlayerId(), listener);

    public void LoadMetaData(string playerId, Action<SaveGameMetaEntity?> listener) => m_Service.GetSaveGameMeta(playerId, listener);

    /// <summary>A save of this version of the game or an earlier one.</summary>
    public static bool CanRead(SaveGameMetaEntity? meta) => meta is { Version: { } version } && version <= Version.Parse(Game.Version);

    /// <summary>Takes the player's copy if there is one that this version can read.</summary>
    public void TryRestoreSaveGame(string playerId, Action<bool> listener) => LoadMetaData(playerId, meta =>
        {
            if (meta is not { HasData: true })
                Refuse("No savegame files found for user: " + playerId, listener);
            else if (!CanRead(meta))
                Refuse($"Cannot restore newer savegame version ({meta.Version}) for user: {playerId}", listener);
            else
            {
                Host.Log.Info("CloudSaveManager - Savegame meta loaded: " + meta);
                RestoreSaveGame(playerId, meta, listener);
            }
        });

    /// <summary>Takes the copy of the player whom an account belongs to, and goes on as that player.</summary>
    /// <param name="setsAside">This game has been played, too, and the player has chosen the other.</param>
    public void TryRestoreSaveGame(string subId, SaveGameMetaEntity meta, Action<bool> listener, bool setsAside = false) =>
        ThePlayer.GetPlayerProfile(subId, (isKnown, player) =>
        {
            if (player == null)
            {
                Refuse(isKnown ? "No user found for the account" : "Failed to get the account's user", listener);
                return;
            }
            RestoreSaveGame(
                player.Id ?? "",
                meta,
                isRestored =>
                {
                    if (isRestored)
                        ThePlayer.SetPlayer(player);
                    listener(isRestored);
                },
                setsAside
            );
        });

    /// <summary>
    /// Game, player and purse reach the disk together, when the listener has taken over the player. After a success the game must be loaded
    /// anew, at once and without saving.
    /// </summary>
    public void RestoreSaveGame(string playerId, SaveGameMetaEntity meta, Action<bool> listener, bool setsAside = false)
    {
        if (playerId == "")
        {
            Refuse("Savegame restore failed: invalid player id", listener);
            return;
        }
        HasDiskRefused = false;
        bool isOther = playerId != ThePlayer.GetPlayerId();
        bool isOtherGame = isOther && !KnownCopies.IsOfThisGame(meta);
        if (isOtherGame && RestingGames.Find(playerId) is { } here)
            GoOnHere(here, Fetch);
        else
            Fetch();

        // It may have been played here since. Whether the server holds a later one is asked when it opens.
        void GoOnHere(string game, Action otherwise)
        {
            if (HasBackup(game))
                GoBackTo(
                    game,
                    isDone =>
                    {
                        // A full disk may have room again soon, a damaged backup is never any better.
                        if (isDone || HasDiskRefused)
                            listener(isDone);
                        else
                            otherwise();
                    },
                    isSignedIn: true
                );
            else
                otherwise();
        }

        void Fetch() => Download(playerId, archive =>
            {
                if (archive == null)
                    listener(false);
                else if (isOtherGame)
                {
                    string name = RestingGames.NameFor(OpeningOf(archive), playerId);
                    // Its player may have left it here at a server that gave them another ID.
                    GoOnHere(name, () => Take(archive, name));
                }
                else if (setsAside && !SetAside())
                {
                    HasDiskRefused = true;
                    listener(false);
                }
                else
                    Take(archive, RestingGames.Current);
            });

        void Take(byte[] archive, string name) => ExtractSaveFiles(archive, isDone =>
            {
                if (isDone && isOtherGame)
                {
                    RestingGames.Change(name, isSignedIn: true);
                    ThePlayer.GoToServer(isSignedIn: true);
                }
                listener(isDone);
                if (!isDone)
                    return;
                Unpack(isOther);
                KnownCopies.Take(meta, TheGame.SaveNumber);
                TheGame.LatestPlay = meta.PlayedOn;
                IsInDoubt = false;
                Host.Preferences.Save();
            });
    }

    /// <summary>The listener gets nothing if the copy didn't come, or not as the server has it.</summary>
    void Download(string playerId, Action<byte[]?> listener) => m_Service.GetSaveGame(playerId, (isLoaded, checksum, archive) =>
        {
            bool isWhole = isLoaded && Security.Checksum(archive!).ToString(CultureInfo.InvariantCulture) == checksum;
            if (isLoaded && !isWhole)
                Host.Log.Warning("CloudSaveManager - Savegame restore failed: wrong checksum");
            listener(isWhole ? archive : null);
        });

    void Refuse(string why, Action<bool>? listener)
    {
        HasDiskRefused = false;
        Host.Log.Warning("CloudSaveManager - " + why);
        listener?.Invoke(false);
    }
}
