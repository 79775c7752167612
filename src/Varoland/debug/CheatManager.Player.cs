/*
 * Carries out the commands for saves, profile, money, daily rewards, help, tutorial, trophies, ad
 * films and screenshots. The first word picks the case and later ones refine it; what an unknown
 * word does differs from method to method, from nothing to a default such as a plain save. Several
 * commands write options first and then open a dialog or load a scene that reads them, so that
 * order has to stay. Saving and restoring go on in callbacks, after the method itself has
 * returned.
 */
namespace Varoland;

// Commands for what the player owns, has done and is.
public sealed partial class CheatManager
{
    static CloudSaveManager Cloud => CloudSaveManager.GetInstance();

    void Log(Words w)
    {
        // The meta data arrives in a callback, so this case shows it from there and leaves before
        // the common Show below.
        if (w[0] == "meta")
        {
            Cloud.LoadMetaData(meta => Show(meta?.ToString() ?? "null"));
            return;
        }
        // A word without a case of its own is logged as it was typed, which makes "log hello"
        // write hello.
        Show(
            w[0] switch
            {
                "version" => Varoland.Game.Version,
                "user" => ThePlayer.GetPlayer().ToString(),
                "inbox" => Latest(TheInbox.Items),
                "friends" => Latest(ThePlayer.GetFriends(FriendshipTag.ACCEPTED)),
                _ => w.Plain(0),
            }
        );

        string Latest<T>(List<T> all)
        {
            // AsEnumerable is needed: Reverse on the list itself would turn round the game's own
            // list in place. The last entry now comes first, so "friends 2" shows the two at the
            // end of the list.
            var latest = all.AsEnumerable().Reverse();
            if (w.Count > 1 && w.Number(1) >= 0)
                latest = latest.Take(w.Number(1));
            // An empty result becomes "null", because Show writes nothing for an empty text.
            return string.Join("\n\n", latest) is { Length: > 0 } text ? text : "null";
        }

        void Show(string text)
        {
            // With nothing to write, the console is still opened.
            if (text.Length > 0)
                Host.Log.Info(text);
            Host.Find<UIDebug>()?.Open(true);
        }
    }

    // ---- the game as it is saved ----

    void Save(Words w)
    {
        // "file" and "cloud" wait for the callback of TheGame.Save, so that what is packed or sent
        // is the state just saved. "auto" without a number of at least 1 fails its guard and ends
        // in the default, a plain save.
        switch (w[0])
        {
            case "score":
                ThePlayer.UpdatePlayer();
                break;
            case "file":
                TheGame.Save(_ => Cloud.CompressSaveFiles(ArchiveName(w), null));
                break;
            case "cloud":
                TheGame.Save(_ => Cloud.CommitSaveGame());
                break;
            case "auto" when w.Number(1) >= 1:
                TheGame.SetAutoSaveInterval(w.Number(1));
                break;
            default:
                TheGame.Save();
                break;
        }
    }

    void Reload(Words w)
    {
        switch (w[0])
        {
            // The var pattern fits whatever comes back and only gives the path a name, so "file"
            // is always handled here.
            case "file" when Cloud.GetCloudSavePath(ArchiveName(w)) is var path:
                if (File.Exists(path))
                    Cloud.ExtractSaveFiles(File.ReadAllBytes(path), GoOn);
                else
                    Host.Log.Warning("There is no " + path);
                break;
            case "cloud":
                // Without meta data an empty copy is passed on. GoOn runs once the restore reports
                // back.
                Cloud.LoadMetaData(copy => Cloud.RestoreSaveGame(ThePlayer.GetPlayerId(), copy ?? new(), GoOn));
                break;
            case "all" or "game":
                TheGame.ResetGame(w[1] == "true");
                break;
            default:
                Scenes.Load(Scene.MARKET, true, w[0] == "false");
                break;
        }

        static void GoOn(bool isRestored)
        {
            // Goes to the loader only after a successful restore; otherwise the running game stays
            // as it is.
            if (isRestored)
                Scenes.Load(Scene.LOADER, true, true);
        }
    }

    /// <summary>
    /// Save and Reload share this, so the same word means the same archive. Folders in front are
    /// dropped: "old/one" gives "one", and no name gives "data".
    /// </summary>
    static string ArchiveName(Words w) => Path.GetFileName(w[1]) is { Length: > 0 } name ? name : "data";

    // ---- the player ----

    void Profile(Words w)
    {
        // The cases that return have opened a dialog or scene of their own. Those that break, and
        // unknown words, go on to the account tab at the end.
        switch (w[0])
        {
            case "statistics":
                TheDialogs.CreatePlayerDetailsDialog([ThePlayer.GetPlayer()]);
                return;
            case "update":
                TheDialogs.CreateProfileDialog();
                return;
            case "outdate":
                TheOptions.Clear(Option.CLOUD_SAVE_TIMESTAMP);
                Scenes.Load(Scene.MARKET, true, false);
                return;
            case "login":
                // Without a name a new GUID is stored, so each bare "login" is another test
                // account. The sub id of the player before is emptied along with it.
                TheOptions.SetString(TEST_ACCOUNT, w.Count > 1 ? w[1] : Guid.NewGuid().ToString());
                ThePlayer.SetPlayerSubId("");
                break;
            case "reset":
                Market.Name = LanguageManager.GetString("dialog_market_name_hint");
                ThePlayer.ClearPlayer();
                break;
        }
        UISocialMenuTabAccount.Show();
    }

    void Demo(Words w)
    {
        if (w[0] != "market")
            return;
        if (w.Count == 1)
        {
            CreateDemoMarkt();
            return;
        }
        // The level is held between 1 and the maximum, and "true" counts as the second or the
        // third word.
        TheGame.SetDemoMarket(Math.Clamp(w.Number(1), 1, TheGame.MARKET_LEVEL_MAXIMUM), w[1] == "true" || w[2] == "true");
        // Runs the reload command with "all true", which resets the game, and so has to come after
        // the demo market is set.
        OnCheat(Cheat.RELOAD, "all", "true");
    }

    static void Cash(Words w)
    {
        if (w[0] == "upgrade")
        {
            CashManager.DoTransaction(Market.UpgradePrice, false);
            return;
        }
        // The amount is the last word needed: "cash" gives 100 and "cash 500" gives 500, both in
        // money, while "cash 3 500" gives 500 of currency 3. Names of groups such as "boni" count
        // only with an amount behind them, and each currency of the group then gets the full
        // amount.
        int amount = w.Count switch
        {
            0 => 100,
            1 => w.Number(0),
            _ => w.Number(1),
        };
        IEnumerable<Currency> all = Enum.GetValues<Currency>();
        IEnumerable<Currency> given =
            w.Count < 2
                ? [Currency.MONEY]
                : w[0] switch
                {
                    "all" => all,
                    "boni" => all.Where(static c => c.IsPremium()),
                    "booster" => all.Where(static c => c.IsBooster()),
                    "packages" => all.Where(static c => c.IsPackage()),
                    _ => [(Currency)w.Number(0)],
                };
        foreach (var currency in given)
            CashManager.DoTransaction(currency, amount, false);
    }

    static void Daily(Words w)
    {
        // Without words the stored values stay untouched and the dialog is only shown.
        if (w.Count > 0)
        {
            int days = TheOptions.GetInt(Option.DAILY_REWARD_DAYS, 1);
            bool claimed = TheOptions.GetBool(Option.DAILY_REWARD_CLAIMED);
            (days, claimed) = w[0] switch
            {
                "next" => (days + 1, false),
                "reset" => (1, false),
                "day" => (w.Count > 1 ? Math.Max(1, w.Number(1)) : days, false),
                "claimed" => (days, w[1] != "false"),
                _ => (days, claimed),
            };
            // An unclaimed reward is stored as the state of the day before: "day 5" writes 4 days
            // and yesterday as the last claim, so that day 5 is open today. A claimed one is
            // written with its own count and today's date.
            int open = claimed ? 0 : 1;
            TheOptions.SetInt(Option.DAILY_REWARD_DAYS, days - open);
            TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, MathExtensions.GetTotalDays(Time.Local) - open);
            TheOptions.SetBool(Option.DAILY_REWARD_CLAIMED, claimed);
        }
        Market.Observer.ShowDailyRewardDialog();
    }

    static void Absence(Words w)
    {
        // 24 hours without a number, and never less than 0 or more than the game's maximum.
        int hours = w[0] == "max" ? GameManager.ABSCENCE_MAXIMUM_HOURS : Math.Clamp(w.Number(0, 24), 0, GameManager.ABSCENCE_MAXIMUM_HOURS);
        TheOptions.SetBool(Option.DAILY_QUEST_NOTICED, false);
        Market.Observer.Absence.LeaveFor(TimeSpan.FromHours(hours));
    }

    // ---- what the player learns and reaches ----

    void Help(Words w)
    {
        var help = TheHelp;
        switch (w[0])
        {
            case "reset" or "true" or "on" or "enabled":
                help.SetOn();
                return;
            case "cancel" or "false" or "off" or "disabled":
                help.SetOff();
                return;
        }
        // A number above 0 picks the tag by its value, held at the last one; otherwise the words
        // together are tried as a name. The limit takes the values to run from 0 without gaps.
        var tag =
            w.Number(0) > 0 ? (HelpTag)Math.Min(w.Number(0), Enum.GetValues<HelpTag>().Length - 1)
            : Enum.TryParse<HelpTag>(w.Joined, true, out var named) ? named
            : HelpTag.NONE;
        if (tag == HelpTag.NONE)
            return;
        help.SetActive(tag, true, includeFollower: true);
        help.Validate(this, tag);
    }

    /// <summary>Begins the first steps anew, from one of those of this level or else the next that there is.</summary>
    static void Teach(Words w)
    {
        if (w[0] is "off" or "skip")
        {
            Tutorial.Skip();
            return;
        }
        var steps = Enum.GetValues<AchievableTag>().Where(static t => t.IsTutorial()).ToList();
        var now = steps.FindAll(static t => t.GetMarketLevel() == Market.Level);
        // Steps of this level are typed from one: "2" is the second. If the level has none, the
        // first step of a later level is taken, in the order of the enum. A number past the end
        // gives the enum's zero value, which the next test takes as NONE and replaces with the
        // level's first step.
        var tag =
            now.Count > 0
                ? now.ElementAtOrDefault(Math.Max(0, w.Number(0) - 1))
                : steps.Find(static t => t.GetMarketLevel() > Market.Level);
        if (tag == AchievableTag.NONE && now.Count > 0)
            tag = now[0];
        if (tag != AchievableTag.NONE)
            Tutorial.Reset(tag);
    }

    static void Trophies(Words w)
    {
        AchievableTag[] all = [.. AchievableManager.TrophyTags];
        if (w.Count == 0)
            return;
        if (w[0] is "all" or "reset")
        {
            // "all" raises the trophies to the highest level, and "reset" passes -1 for them.
            TheAchievables.TriggerAchievables(w[0] == "all" ? AchievableEntity.LEVEL_MAXIMUM : -1, all);
            return;
        }
        // Trophies are typed from one. Zero, a negative number or one past the end finds nothing,
        // and the first trophy is taken.
        var tag = all.ElementAtOrDefault(w.Number(0) - 1) is var wanted and not AchievableTag.NONE ? wanted : all[0];
        // "1 add 10" adds ten and "1 set 100" uses 100 as the value; without a number these are 1
        // and 0. Otherwise the second word is a level from one, so "1 2" passes 1 and "1" alone
        // passes 2.
        if (w[1] is "add" or "set")
            TheAchievables.Increment(tag, w.Number(2, w[1] == "add" ? 1 : 0), useAsValue: w[1] == "set");
        else
            TheAchievables.TriggerAchievables(Math.Clamp(w.Number(1, 3) - 1, -1, AchievableEntity.LEVEL_MAXIMUM), tag);
    }

    // ---- films and pictures ----

    static void Films(Words w)
    {
        var films = Market.Observer.CommercialController;
        // The invariant culture makes "0.5" read the same in each language the device may be set
        // to.
        bool hasNumber = float.TryParse(w.Plain(1), System.Globalization.CultureInfo.InvariantCulture, out float number);
        if (w.Count == 0)
            Market.Observer.OnAdVideoEvent(null);
        // A second word that is no number ends the command, so the cases below can rely on number
        // whenever Count is above 1.
        if (w.Count > 1 && !hasNumber)
            return;
        switch (w.Plain(0))
        {
            case "on":
                films.EnableCommercialVideos(w.Count > 1 ? number : null);
                break;
            case "off" when w.Count == 1:
                films.DisableCommercialVideos();
                break;
            case "reset" when w.Count == 1:
                films.ResetCounter();
                break;
            case "set" when w.Count > 1:
                films.SetCommercialVideoTime(number);
                break;
            case "day" when w.Count > 1:
                // The cast cuts off decimals: 2.9 becomes 2.
                films.SetMaxCommercialsPerDay((int)number);
                break;
        }
    }

    void TakePicture(Words w)
    {
        string file = Path.GetFullPath(w.Count > 0 ? w.Plain(0) : $"screenshot_{Time.Local:MMddyyyyHHmmss}");
        try
        {
            // An existing file of that name is overwritten.
            File.WriteAllBytes(file, Host.ToPng());
            Host.Log.Info("Saved " + file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // A missing folder, denied access or a bad name only leads to this warning; other
            // exceptions pass on to the caller.
            Host.Log.Warning($"Can't save {file}: {e.Message}");
        }
    }
}
