/*
 * Maps each console command to the action that carries it out. An action gets the words typed
 * behind the command and reads them by position, as text through the indexer or as numbers through
 * Number, often with a fallback and a clamp to the range the game takes. Short commands are
 * written in the table, longer ones go to methods of the same class such as Upgrade, Save or
 * Films. The table is built when Commands is first read and then kept for this manager. Most of
 * the work is handed on to the game's own managers, dialogs and market.
 */
namespace Varoland;

public sealed partial class CheatManager
{
    /// <summary>
    /// The exclamation mark only quiets the compiler and checks nothing, so commands that use this
    /// need a market to be there.
    /// </summary>
    static Market Market => TheGame.Market!;

    /// <summary>What each command does.</summary>
    Dictionary<Cheat, Action<Words>> Commands =>
        field ??= new()
        {
            [Cheat.LOG] = Log,
            [Cheat.INFO] = w => Host.Find<UIDebug>()?.OnInfoValueChanged(w[0] != "off" && !UIDebug.InfoEnabled),
            [Cheat.DEMO] = Demo,
            [Cheat.HOME] = static _ => Scenes.Load(Scene.HOME, true, false),
            [Cheat.MUSIC] = static w => TheSounds.MusicEnabled = w[0] == "on",
            [Cheat.RELOAD] = Reload,
            [Cheat.CASH] = Cash,
            [Cheat.BOOSTER] = static w => Market.Observer.OnBoosterActivation((BoosterType)Math.Clamp(w.Number(0, 1), 1, 3)),
            [Cheat.HAPPINESS] = static w => Market.Happiness = Math.Clamp(w.Number(0, 100), 0, 100) * 0.01f,
            [Cheat.GIFT] = static w =>
                TheDialogs.ShowPresentDialog(
                    w[0] switch
                    {
                        "" or "small" or "s" => PresentTag.SMALL,
                        "medium" or "m" => PresentTag.MEDIUM,
                        "large" or "l" => PresentTag.LARGE,
                        _ => (PresentTag)Math.Clamp(w.Number(0), 1, 3),
                    }
                ),
            [Cheat.DAILY] = Daily,
            [Cheat.EARNINGS] = w => TheDialogs.CreateEarningsDialog([new(Currency.MONEY, w.Number(0, Host.Random.Next(250, 1000)))]),
            [Cheat.ABSCENCE] = Absence,
            [Cheat.UPGRADE] = Upgrade,
            [Cheat.PROFILE] = Profile,
            [Cheat.CHECKOUT] = Checkouts,
            [Cheat.SHELF] = Shelves,
            [Cheat.RUBBISH] = static w =>
            {
                // Without "clear" or "clean" the words are numbers for CreateRubbish, with 3 and
                // -1 as fallbacks. The cleaning branch goes over all the rubbish on the floor.
                if (w[0] is not ("clear" or "clean"))
                    TheFloor.CreateRubbish(w.Number(0, 3), w.Number(1, -1));
                else
                    foreach (var rubbish in TheFloor.GetElements<Rubbish>())
                        rubbish.CleanUp(false);
            },
            [Cheat.CUSTOMER] = Customers,
            [Cheat.STAFF] = static w =>
            {
                if (w[0] == "spawn")
                    ThePeople.Controller.SpawnStaff(Math.Max(1, w.Number(1)));
                // FirstOf takes a count of zero or less as everybody, so only a positive number
                // limits who goes.
                if (w[0] == "remove")
                    foreach (var staff in FirstOf(ThePeople.Staff, w.Number(1)))
                        ThePeople.DeleteActor(staff);
                if (w[0] == "manager")
                    TheDialogs.CreateStaffManagerDialog();
            },
            [Cheat.SUPPLIER] = static _ => Market.UI_ADAPTER.SetSupplierMenuVisibility(true),
            [Cheat.COMPACTOR] = static w =>
            {
                // The empty command has to be caught first, or the switch below would take it for
                // an unknown word and fill the compactor. "fill 50" sets 0.5, "fill 250" is held
                // at 1, and any word but "clear" and "fill" also gives 1.
                if (w.Count == 0)
                    OfferBlockGame(0, UIBlockGame.COLUMNS);
                else
                    Market.WasteProgress = w[0] switch
                    {
                        "clear" => 0,
                        "fill" => Math.Clamp(w.Number(1, 100), 0, 100) / 100f,
                        _ => 1,
                    };
            },
            [Cheat.EVENT] = static w =>
            {
                var events = SpecialEventManager.GetInstance();
                if (w[0] == "start")
                    events.StartEvent((SpecialEventTag)w.Number(1, 1));
                // Ends an event only while one is running; "end true" hands true to OnEnd,
                // anything else false.
                if (w[0] == "end" && events.CurrentEvent is { IsRunning: true } running)
                    running.OnEnd(w[1] == "true");
                // "timer" alone puts the default interval back, and a negative number becomes 0.
                if (w[0] == "timer")
                    events.IntervalSeconds = Math.Max(0, w.Decimal(1, SpecialEventManager.INTERVAL_SECONDS_DEFAULT));
            },
            [Cheat.OWL] = static w =>
            {
                if (Market.Environment?.Owl is not { } owl)
                    return;
                // Typed numbers start at one and Spawn's at zero, so "1" becomes 0. No word at all
                // passes -1. A second word "false" leaves the camera where it is.
                owl.Spawn(w.Count == 0 ? -1 : w.Number(0) - 1);
                if (w[1] != "false")
                    TheUI?.CameraController?.FocusObject(owl);
            },
            [Cheat.SEASON] = static w =>
            {
                // Names are matched without regard to case, and "autumn" is a second name for
                // FALL. TryParse also accepts bare numbers, even ones no season has; IsDefined
                // turns those away, and the last arm clamps them, so 9 ends as 3.
                SeasonManager.SetCurrentSeason(
                    w[0] switch
                    {
                        "autumn" => SeasonTag.FALL,
                        var name when Enum.TryParse<SeasonTag>(name, true, out var season) && Enum.IsDefined(season) => season,
                        _ => (SeasonTag)Math.Clamp(w.Number(0), 0, 3),
                    }
                );
                // Has to follow SetCurrentSeason, so that the market loads with the new season
                // already set.
                Scenes.Load(Scene.MARKET, true, false);
            },
            [Cheat.SPEED] = w =>
            {
                // Goes through the speed control where the interface has one, and sets the clock
                // itself only where there is none.
                if (TheUI?.Find<UISpeed>() is { } speed)
                    speed.SetSpeed(w.Number(0, 1), true);
                else
                    Host.Clock.Scale = w.Number(0, 1);
            },
            [Cheat.SAVE] = Save,
            [Cheat.LANGUAGE] = static w =>
            {
                // Without a word the confirmed mark is cleared instead of a language being set. A
                // word that can't be parsed as a language gives DE. Either way the game starts
                // again from the loader.
                if (w.Count == 0)
                    TheOptions.Clear(UIDialogLanguageSelect.CONFIRMED);
                else
                    TheLanguage.SetLanguage(Enum.TryParse<Language>(w[0], true, out var language) ? language : Language.DE);
                Scenes.Load(Scene.LOADER, true, false);
            },
            [Cheat.HELP] = Help,
            [Cheat.TUTORIAL] = Teach,
            [Cheat.SLIDESHOW] = static w =>
            {
                // Slide shows are typed from one and tagged from zero: "1" is tag 0, and a number
                // past the end gives the last. The limit comes from the count of tags, so it holds
                // only while their values run from 0 without gaps.
                if (w[0] is "on" or "off")
                    SlideShowExtensions.SetAllActive(w[0] == "on");
                else
                    TheDialogs.CreateSlideShowDialog(
                        (SlideShowTag)Math.Clamp(w.Number(0, 1) - 1, 0, Enum.GetValues<SlideShowTag>().Length - 1)
                    );
            },
            [Cheat.QUEST] = static w =>
            {
                // "new daily" draws a daily quest, and "new" with anything else a current one.
                // "trigger" hands the quest's own Trigger to Increment as the value to use; with
                // no such quest, or another second word, the pattern fails and nothing happens.
                if (w[0] == "new" && w[1] == "daily")
                    TheAchievables.NextQuest(AchievableManager.QUEST_TYPE_DAILY);
                else if (w[0] == "new")
                    TheAchievables.NextQuest();
                else if (
                    w[0] == "trigger"
                    && w[1] switch
                    {
                        "daily" => TheAchievables.DailyQuest,
                        "current" => TheAchievables.CurrentQuest,
                        _ => null,
                    }
                        is { } quest
                )
                    TheAchievables.Increment(quest.Tag, quest.Trigger, useAsValue: true, quest.SubTag);
            },
            [Cheat.TROPHY] = Trophies,
            [Cheat.EASTEREGG] = static w => EasterEggs.GetInstance().OnEasterEgg((EasterEggTag)Math.Clamp(w.Number(0), 0, 1)),
            [Cheat.BAKE] = static w =>
            {
                // Kept in a local because the listener needs the same product later, when the
                // dialog is answered.
                int product = Math.Clamp(w.Number(0, 1), 1, 4);
                TheDialogs.CreateBakingGameDialog(
                    UIDialogMiniGame.TYPE_START,
                    product,
                    listener: (_, id) =>
                    {
                        // The game opens on the positive button alone; any other answer leaves the
                        // market as it is.
                        if (id == UIDialogMiniGame.BUTTON_POSITIVE)
                            Market.UI_ADAPTER.SetBakingGameVisibility(true, product, UIBakingGame.MAX_OVEN_COUNT);
                    },
                    duration: UIBakingGame.DURATION
                );
            },
            [Cheat.BLOCKS] = static w => OfferBlockGame(300, Math.Clamp(w.Number(0, UIBlockGame.COLUMNS), 6, 15)),
            [Cheat.MATCH3] = static _ =>
            {
                var group = Enum.GetValues<ProductGroup>().Where(static g => g != ProductGroup.NONE).Random();
                // Products count from one: a group of 4 gives 1 to 4. Math.Max keeps the limit at
                // 1 or more, so a group without products gives 1.
                int product = 1 + Host.Current.Random.Next(Math.Max(1, group.GetProductCount()));
                TheDialogs.CreateMatch3GameDialog(UIDialogMiniGame.TYPE_START, group, product, (_, id) =>
                {
                    if (id == UIDialogMiniGame.BUTTON_POSITIVE)
                        Market.UI_ADAPTER.SetMatch3GameVisibility(true, 0, [(int)group, product]);
                });
            },
            [Cheat.QUIZ] = static w =>
            {
                // "reset" only forgets the stored match players. Otherwise the quiz is loaded
                // first, and the observer is told from the callback.
                if (w[0] == "reset")
                    TheInbox.QuizMatchPlayerIDs = null;
                else
                    QuizManager.GetInstance().Load(static _ => Market.Observer.OnQuizSignEvent());
            },
            [Cheat.INBOX] = static w =>
            {
                var inbox = TheInbox;
                if (w[0] == "clear")
                    inbox.Clear();
                // Clearing comes before this, so "clear true" empties the inbox and then updates
                // it, while "clear" leaves it empty. The tab opens only when neither word was
                // given.
                if (w[0] == "update" || w[0] == "clear" && w[1] == "true")
                    inbox.DoUpdate();
                if (w[0] is not ("update" or "clear"))
                    Market.UI_ADAPTER.SetSocialMenuVisibility(true, UISocialMenu.TAB_INBOX, 0);
            },
            [Cheat.TRADE] = static w =>
                ThePlayer.LoadFriends(_ =>
                    TheDialogs.CreateTradeDialog(w[0] == "gift" ? UIDialogTrade.TYPE_GIFT : UIDialogTrade.TYPE_TRADE)
                ),
            [Cheat.CAMPAIGN] = static w => TheGame.CampaignIndex = Math.Clamp(w.Number(0, 1), 1, GameManager.CAMPAIGN_ORDER.Count),
            [Cheat.SCREENSHOT] = TakePicture,
            [Cheat.AD] = Films,
            [Cheat.PUSH] = static w =>
            {
                // Two words are the least: "local Hello" sends the title Hello with "none" as its
                // message. A first word other than "local" is passed to the web service along with
                // both.
                if (w.Count < 2)
                    return;
                var (title, message) = (w.Plain(1), w.Count > 2 ? w.Plain(2) : "none");
                if (w[0] == "local")
                    CloudMessagingManager.GetInstance().CreateLocalNotification(title, message);
                else
                    new PushWebService().CreatePushNotification(w.Plain(0), title, message, null);
            },
            [Cheat.FRIENDS] = static w =>
            {
                if (w[0] == "add")
                    TheDialogs.CreateAddFriendsDialog(forceFriendship: w[1] == "true");
                else
                    Market.UI_ADAPTER.SetSocialMenuVisibility(true, 1, 0);
            },
            [Cheat.LOCATION] = w =>
            {
                if (w[0] is "on" or "off")
                    TheOptions.SetInt(LocationManager.CHECKED, w[0] == "on" ? 1 : 0);
                // The answer comes through the callback and goes to the log only; 0.25 is used
                // where no distance is typed.
                if (w[0] == "find")
                    LocationManager
                        .GetInstance()
                        .IsNearMarket(found => Host.Log.Info("Location Scan: " + found), null, w.Decimal(1, 0.25f));
            },
        };

    /// <summary>
    /// Shared by COMPACTOR, which passes a duration of 0, and BLOCKS, which passes 300. The
    /// duration goes to the dialog as well as to the game, so that both work with the same one.
    /// </summary>
    static void OfferBlockGame(int duration, int columns) =>
        TheDialogs.CreateBlockGameDialog(
            UIDialogMiniGame.TYPE_START,
            0,
            (_, id) =>
            {
                if (id == UIDialogMiniGame.BUTTON_POSITIVE)
                    Market.UI_ADAPTER.SetBlockGameVisibility(true, duration, columns);
            },
            duration: duration
        );
}
