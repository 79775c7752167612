using System.Globalization;

namespace Varoland;

/// <summary>
/// The first builds of version 1.2 had no record of who plays. What was so at one server stood in the options under the server's name, and what was so
/// of a game that rested in a list of such options.
/// </summary>
static class EarlierPlayers
{
    const string KEY_RESTING = "GAMES_RESTING";
    const string KEY_SERVER = "PLAYER_SERVER";
    const string KEY_BEFORE = "GAME_BEFORE";

    public static void TakeOver()
    {
        var known = TheOptions.Collect(Host.Current.Preferences.Keys.Where(static k => k.Contains('@') || k is KEY_SERVER or KEY_BEFORE));
        if (known.Count > 0)
            GamePlayer.Current = Understand(known);
        var resting = WireFormat.TryRead<Dictionary<string, Dictionary<string, string>>>(TheOptions.GetString(KEY_RESTING) ?? "");
        if (resting != null)
            RestingGames.All = resting.ToDictionary(static g => g.Key, static g => Understand(g.Value));
        foreach (string key in known.Keys.Append(KEY_RESTING))
            TheOptions.Clear(key);
    }

    static GamePlayer Understand(Dictionary<string, string> options)
    {
        var player = new GamePlayer();
        foreach (var (key, value) in options)
            switch (key.Split('@', 2))
            {
                case [KEY_SERVER]:
                    player.Server = value;
                    break;
                case [KEY_BEFORE]:
                    player.Before = value;
                    break;
                case [var option, var server]:
                    Understand(player.At(server), option, value);
                    break;
                default:
                    player.Options[key] = value;
                    break;
            }
        return player;
    }

    static void Understand(GamePlayer.Visit there, string option, string value)
    {
        switch (option)
        {
            case "OPTION_16":
                there.Id = value;
                break;
            case "OPTION_20":
                there.Account = value;
                break;
            case "OPTION_21":
                there.Position = value.ToInt(0);
                break;
            case "OPTION_23":
                there.Copy = there.Copy with { Date = Number(value) };
                break;
            case "CLOUD_SAVE_STATE":
                there.Copy = there.Copy with { State = Number(value) };
                break;
            case "PLAYER_ID_LATEST":
                there.LatestId = value;
                break;
            case "PLAYER_KEY":
                there.Key = value;
                break;
        }
    }

    static long Number(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0;
}
