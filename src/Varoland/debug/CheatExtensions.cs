/*
 * Holds the words that can follow a console command and hands them out through GetKeywords.
 * Nothing is run or checked here: what a word does is decided by the actions in
 * CheatManager.Commands. Those also take words that are not listed, such as "clean" for RUBBISH or
 * "autumn" for SEASON, so a new word needs its branch there as well as its place here.
 */
namespace Varoland;

public static class CheatExtensions
{
    /// <summary>
    /// One entry may hold several words, which the command reads by position: "1 add 10" for TROPHY
    /// is the first trophy, then the deed, then the amount. A command without a row, such as HOME
    /// or MATCH3, gets an empty array instead of an error. GetKeywords returns the stored array
    /// itself, so a caller that writes into it would change the table.
    /// </summary>
    static readonly Dictionary<Cheat, string[]> Keywords = new()
    {
        [Cheat.LOG] = ["message", "version", "user", "meta", "inbox", "friends", "friends 2"],
        [Cheat.INFO] = ["on", "off"],
        [Cheat.MUSIC] = ["on", "off"],
        [Cheat.HELP] = ["on", "off"],
        [Cheat.TUTORIAL] = ["on", "off"],
        [Cheat.DEMO] = ["market", "market 1", "market 2", "market 3", "market 4", "market 5"],
        [Cheat.RELOAD] = ["all", "all true", "file", "cloud"],
        [Cheat.CASH] = ["all", "upgrade", "boni", "booster", "packages"],
        [Cheat.BOOSTER] = ["1", "2", "3"],
        [Cheat.HAPPINESS] = ["0", "100"],
        [Cheat.GIFT] = ["small", "medium", "large"],
        [Cheat.DAILY] = ["next", "reset", "day 5", "day 10", "claimed true", "claimed false"],
        [Cheat.EARNINGS] = ["100", "250"],
        [Cheat.ABSCENCE] = ["24", "max"],
        [Cheat.UPGRADE] = ["market", "dialog", "all", "shelves", "checkout", "parking", "cartstation", "staffroom", "supplier"],
        [Cheat.PROFILE] = ["login", "statistics", "update", "outdate", "reset"],
        [Cheat.CHECKOUT] = ["clear", "fill", "capacity"],
        [Cheat.SHELF] = ["clear", "fill", "health", "upgrade", "downgrade"],
        [Cheat.RUBBISH] = ["clear"],
        [Cheat.CUSTOMER] = ["spawn", "remove", "assist", "happiness", "impulse"],
        [Cheat.STAFF] = ["spawn", "manager", "remove"],
        [Cheat.COMPACTOR] = ["clear", "fill 100", "fill 50"],
        [Cheat.SLIDESHOW] = ["on", "off", "1"],
        [Cheat.QUEST] = ["new current", "new daily", "trigger current", "trigger daily"],
        [Cheat.TROPHY] = ["all", "reset", "1", "1 add 10", "1 set 100", "1 2"],
        [Cheat.EVENT] = ["start", "end", "timer"],
        [Cheat.OWL] = ["1", "2", "1 false"],
        [Cheat.SEASON] = ["summer", "winter", "spring", "fall"],
        [Cheat.SPEED] = ["10", "1", "0"],
        [Cheat.SAVE] = ["score", "auto", "file", "cloud", "sub"],
        [Cheat.LANGUAGE] = ["DE", "EN"],
        [Cheat.EASTEREGG] = ["0"],
        [Cheat.QUIZ] = ["reset"],
        [Cheat.CAMPAIGN] = ["1", "2", "3", "4"],
        [Cheat.SCREENSHOT] = ["screen_01.png", "C:/Users/Public/Downloads/screen_01.png"],
        [Cheat.AD] = ["on", "off", "set", "day"],
        [Cheat.PROSPECT] = ["app", "browser"],
        [Cheat.PUSH] = ["local title message", "id title message"],
        [Cheat.INBOX] = ["update", "clear", "clear true"],
        [Cheat.FRIENDS] = ["add", "add true"],
        [Cheat.TRADE] = ["gift"],
        [Cheat.LOCATION] = ["on", "off", "find", "find 100"],
    };

    /// <summary>What the console offers behind a command.</summary>
    public static string[] GetKeywords(this Cheat cheat) => Keywords.GetValueOrDefault(cheat, []);
}
