using System.Diagnostics;
using System.Globalization;
using System.Text;
using System.Text.Json;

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
        if (KnownCopies.Judge(m_Service.GetSaveGameMetaAtOnce(id, LastPatience)) == Verdict.GoOn)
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
    public void TryRestoreSaveGame(string subId, SaveGameMetaEntity meta, Action<bool> listener) =>
        ThePlayer.GetPlayerProfile(subId, (isKnown, player) =>
        {
            if (player == null)
            {
                Refuse(isKnown ? "No user found for the account" : "Failed to get the account's user", listener);
                return;
            }
            RestoreSaveGame(player.Id ?? "", meta, isRestored =>
            {
                if (isRestored)
                    ThePlayer.SetPlayer(player);
                listener(isRestored);
            });
        });

    /// <summary>
    /// Game, player and purse reach the disk together, when the listener has taken over the player. After a success the game must be loaded
    /// anew, at once and without saving.
    /// </summary>
    public void RestoreSaveGame(string playerId, SaveGameMetaEntity meta, Action<bool> listener)
    {
        if (playerId == "")
        {
            Refuse("Savegame restore failed: invalid player id", listener);
            return;
        }
        HasDiskRefused = false;
        bool isOther = playerId != ThePlayer.GetPlayerId();
        m_Service.GetSaveGame(playerId, (isLoaded, checksum, archive) =>
        {
            if (!isLoaded)
                listener(false);
            else if (Security.Checksum(archive).ToString(CultureInfo.InvariantCulture) != checksum)
                Refuse("Savegame restore failed: wrong checksum", listener);
            else
                ExtractSaveFiles(archive!, isDone =>
                {
                    listener(isDone);
                    if (!isDone)
                        return;
                    Unpack(isOther);
                    KnownCopies.Take(meta, TheGame.SaveNumber);
                    TheGame.LatestPlay = meta.PlayedOn;
                    IsInDoubt = false;
                    Host.Preferences.Save();
                });
        });
    }

    void Refuse(string why, Action<bool>? listener)
    {
        HasDiskRefused = false;
        Host.Log.Warning("CloudSaveManager - " + why);
        listener?.Invoke(false);
    }

    // ---- around an account ----

    /// <summary>
    /// Keeps player and game as they are before an account takes their place. False if the disk refused: then it mustn't.
    /// </summary>
    public bool CreateBackup()
    {
        if (Host.Options.DataFolder != null)
        {
            Dictionary<string, byte[]> earlier = [];
            if (!Try(() => earlier = FindEarlierBackup()))
                return false;
            if (Pack(earlier) is not { } archive)
                ForgetBackup();
            else if (!Keep(BACKUP, archive))
                return false;
        }
        ThePlayer.CreateBackup();
        return true;
    }

    /// <summary>
    /// The game that is played here may have taken the place of another one, too. That one lies inside its backup until it is its turn.
    /// </summary>
    Dictionary<string, byte[]> FindEarlierBackup() =>
        HasOtherBackup
            ? new()
            {
                [EARLIER_GAME] = File.ReadAllBytes(GetCloudSavePath(BACKUP)),
                [EARLIER_PLAYER] = Encoding.UTF8.GetBytes(TheOptions.GetString(Option.PLAYER_BACKUP) ?? ""),
            }
            : [];

    /// <summary>The game in the backup is played, again or still. What comes back next is the one whose place it had taken.</summary>
    public void LeaveBackup()
    {
        if (Host.Options.DataFolder == null || !File.Exists(GetCloudSavePath(BACKUP)))
            return;
        Try(() =>
        {
            var files = ZipArchiver.Read(File.ReadAllBytes(GetCloudSavePath(BACKUP)), EARLIER_GAME, EARLIER_PLAYER);
            if (files is [var game, var player])
            {
                Engine.Files.Write(GetCloudSavePath(BACKUP), game, secret: true);
                TheOptions.SetString(Option.PLAYER_BACKUP, Encoding.UTF8.GetString(player));
                Host.Preferences.Save();
            }
            else if (PlayerManager.IsSignedInElsewhere)
                ForgetBackup();
        });
    }

    /// <summary>It holds another game than the one that is played, and not only an earlier evening of that.</summary>
    bool HasOtherBackup =>
        Host.Options.DataFolder != null
        && File.Exists(GetCloudSavePath(BACKUP))
        && (PlayerManager.IsSignedInElsewhere || IsOfOtherGame(File.ReadAllBytes(GetCloudSavePath(BACKUP))));

    /// <summary>Games are told apart by the moment when they began. Archives of early versions don't know it.</summary>
    static bool IsOfOtherGame(byte[] archive)
    {
        try
        {
            return ZipArchiver.Read(archive, BELONGINGS + SaveUtils.ENDING) is [var belongings]
                && SaveFormat.Read<Belongings>(belongings).Opening != Belongings.Collect().Opening;
        }
        // Nobody can go on with it.
        catch (Exception e) when (e is InvalidDataException or JsonException)
        {
            return false;
        }
    }

    /// <summary>The game that is played here belongs to the account from now on, so an earlier evening of it must not come back.</summary>
    public void ForgetEarlierEvening() =>
        Try(() =>
        {
            if (!HasOtherBackup)
                ForgetBackup();
        });

    public void ForgetBackup() =>
        Try(() =>
        {
            if (Host.Options.DataFolder == null)
                return;
            File.Delete(GetCloudSavePath(BACKUP));
            Engine.Files.FlushFolder(Folder);
        });

    /// <summary>Each player of this computer has one of their own.</summary>
    public void ChangeBackup(string before, string next)
    {
        if (Host.Options.DataFolder != null)
            Try(() =>
            {
                Move(BACKUP, NameFor(before));
                Move(NameFor(next), BACKUP);
                Engine.Files.FlushFolder(Folder);
            });

        void Move(string from, string to)
        {
            if (File.Exists(GetCloudSavePath(from)))
                File.Move(GetCloudSavePath(from), GetCloudSavePath(to), overwrite: true);
        }

        static string NameFor(string player) => $"{BACKUP}-{Security.Hash(player)}";
    }

    /// <summary>Goes back to them when the account goes; without them the game begins anew.</summary>
    public void RestoreBackup(bool forceReload = true)
    {
        string path = GetCloudSavePath(BACKUP);
        if (File.Exists(path))
        {
            ExtractSaveFiles(File.ReadAllBytes(path), isDone =>
            {
                // Nobody gets the purse of one game and the market of another.
                if (isDone)
                {
                    ThePlayer.RestoreBackup();
                    Unpack(isOtherPlayer: true);
                }
                Host.Preferences.Save();
                if (isDone)
                    LeaveBackup();
                if (forceReload)
                    Reload();
            });
            return;
        }
        BeginAnew();
        Reload();

        static void Reload() => Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
    }

    /// <summary>The game must be loaded anew at once.</summary>
    public void BeginAnew()
    {
        SaveUtils.PutAway();
        KnownCopies.Forget();
        TheGame.ForgetNumber();
        CashManager.GetInstance().Clear();
        new Belongings().Unpack();
        TheOptions.SetLong(Option.OPENING_DATE, Time.Local.Ticks);
        ReadAgain();
        TheInbox.Clear();
        Host.Preferences.Save();
    }
}
