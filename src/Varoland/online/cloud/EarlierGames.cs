using System.Text;
using System.Text.Json;

namespace Varoland;

/// <summary>
/// Takes over what earlier games have kept: one backup with others inside, players of this computer by who they are at home, each with a backup of
/// their own, and one player for all games.
/// </summary>
static class EarlierGames
{
    const string KEY_RESTING = "PLAYERS_RESTING";
    const string KEY_LEFT = "PLAYER_SERVERS_LEFT";
    const string GAME = "backup.zip";
    const string PLAYER = "backup.json";

    static readonly string KeyBackup = Options.GetKey(Option.PLAYER_BACKUP);

    /// <param name="pathOf">Where an archive of a name lies.</param>
    public static void TakeOver(Func<string, string> pathOf)
    {
        PartFromOthers();
        var earlier = RestingGames.Read(KEY_RESTING);
        if (earlier == null && !File.Exists(pathOf(CloudSaveManager.BACKUP)))
            return;
        var all = RestingGames.All;
        List<string> done = [];
        if (Find(CloudSaveManager.BACKUP, TheOptions.GetString(KeyBackup)) is { } before)
        {
            TheOptions.SetString(RestingGames.KEY_BEFORE, before);
            // Whoever is at home on this computer was there before visitors came with their accounts.
            var first = all.Last().Value;
            if (PlayerManager.Place != PlayerManager.HOME)
                foreach (string key in PlayerManager.KnownByServer.Select(static k => PlayerManager.KeyAt(PlayerManager.HOME, k)))
                {
                    first[key] = TheOptions.GetString(key) ?? "";
                    TheOptions.Clear(key);
                }
        }
        foreach (var (account, own) in earlier ?? [])
        {
            all[account] = own;
            if (Find($"{CloudSaveManager.BACKUP}-{Security.Hash(account)}", own.GetValueOrDefault(KeyBackup)) is { } theirs)
                own[RestingGames.KEY_BEFORE] = theirs;
        }
        TheOptions.Clear(KEY_RESTING);
        RestingGames.All = all;
        if (Host.Current.Preferences.Save())
            done.ForEach(File.Delete);

        string? Find(string name, string? player)
        {
            string path = pathOf(name);
            if (!File.Exists(path))
                return null;
            done.Add(path);
            return Keep(File.ReadAllBytes(path), player);
        }

        string Keep(byte[] game, string? player)
        {
            var (opening, inner, innerPlayer) = Open(game);
            string name = RestingGames.NameFor(opening);
            var own = all[name] = new() { [KeyBackup] = player ?? "" };
            if (WireFormat.TryRead<JsonPlayer>(player ?? "")?.ID is { } id)
                own[PlayerManager.KeyAt(PlayerManager.Place, Options.GetKey(Option.PLAYER_ID))] = id;
            if (inner != null)
                own[RestingGames.KEY_BEFORE] = Keep(inner, innerPlayer);
            Engine.Files.Write(CloudSaveManager.GetInstance().GetBackupPath(name), game, secret: true);
            return name;
        }
    }

    /// <summary>When the game in an archive began, which early versions don't say, and the one inside it.</summary>
    static (string? Opening, byte[]? Game, string? Player) Open(byte[] archive)
    {
        try
        {
            string? opening = ZipArchiver.Read(archive, CloudSaveManager.BELONGINGS + SaveUtils.ENDING) is [var belongings]
                ? SaveFormat.Read<Belongings>(belongings).Opening
                : null;
            return ZipArchiver.Read(archive, GAME, PLAYER) is [var game, var player]
                ? (opening, game, Encoding.UTF8.GetString(player))
                : (opening, null, null);
        }
        // Nobody can go on with it.
        catch (Exception e) when (e is InvalidDataException or JsonException)
        {
            return default;
        }
    }

    /// <summary>Leaves out who the player was at servers with other games: there they sign in again.</summary>
    static void PartFromOthers()
    {
        // First of all the lists of copies, of which there was one for each server.
        foreach (
            string key in PlayerManager.KeysOfGame.FindAll(static k => k.StartsWith(KnownCopies.KEY_KNOWN + '@', StringComparison.Ordinal))
        )
        {
            KnownCopies.AddEarlier(TheOptions.GetString(key));
            TheOptions.Clear(key);
        }
        foreach (string server in (TheOptions.GetString(KEY_LEFT) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (
                server != PlayerManager.HOME
                && !KnownCopies.MayInclude(TheOptions.GetLong(PlayerManager.KeyAt(server, Options.GetKey(Option.CLOUD_SAVE_TIMESTAMP))))
            )
                foreach (string key in PlayerManager.KnownByServer)
                    TheOptions.Clear(PlayerManager.KeyAt(server, key));
        TheOptions.Clear(KEY_LEFT);
    }

    /// <summary>Goes on with who another player of this computer was elsewhere, when their game has come from home.</summary>
    public static void TakeUp(string account)
    {
        var all = RestingGames.All;
        if (!all.Remove(account, out var known))
            return;
        foreach (var (key, value) in known)
            TheOptions.SetString(key, value);
        RestingGames.All = all;
    }
}
