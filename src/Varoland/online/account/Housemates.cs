namespace Varoland;

/// <summary>
/// Everybody who plays on this computer has a market of their own at home, and is somebody of their own at other servers. Who those are that
/// don't play now is kept here.
/// </summary>
static class Housemates
{
    const string KEY = "PLAYERS_RESTING";

    static Dictionary<string, Dictionary<string, string>> Resting
    {
        get => WireFormat.TryRead<Dictionary<string, Dictionary<string, string>>>(TheOptions.GetString(KEY) ?? "") ?? [];
        set => TheOptions.SetString(KEY, WireFormat.Write(value));
    }

    public static void Change(string before, string next)
    {
        var resting = Resting;
        var own = resting[before] = [];
        foreach (string key in PlayerManager.KnownElsewhere)
        {
            if (TheOptions.GetString(key) is { } value)
                own[key] = value;
            TheOptions.Clear(key);
        }
        if (resting.Remove(next, out var known))
            foreach (var (key, value) in known)
                TheOptions.SetString(key, value);
        Resting = resting;
        CloudSaveManager.GetInstance().ChangeBackup(before, next);
    }

    /// <summary>Whoever begins all over forgets everything but the others.</summary>
    public static void Keep(Action forget)
    {
        string? resting = TheOptions.GetString(KEY);
        forget();
        TheOptions.SetString(KEY, resting);
    }
}
