namespace Varoland;

public sealed partial class CheatManager
{
    static ElementManager Floor => ElementManager.GetInstance();
    static ActorManager People => ActorManager.GetInstance();
    static GameManager Game => GameManager.GetInstance();
    static Market Market => Game.Market!;
    static Options Stored => Options.GetInstance();

    /// <summary>What each command does; those of systems that are still to come are missing.</summary>
    Dictionary<Cheat, Action<Words>> Commands => field ??= new()
    {
        [Cheat.LOG] = w => Log(w[0] == "version" ? Varoland.Game.Version : w.Plain(0)),
        [Cheat.INFO] = w => Host.Find<UIDebug>()?.SetInfo(w[0] != "off" && !UIDebug.InfoEnabled),
        [Cheat.DEMO] = Demo,
        [Cheat.HOME] = static _ => Scenes.Load(Scene.HOME, true, false),
        [Cheat.MUSIC] = static w => SoundManager.GetInstance().MusicEnabled = w[0] == "on",
        [Cheat.RELOAD] = static w =>
        {
            if (w[0] is "all" or "game") Game.ResetGame(w[1] == "true", true);
            else Scenes.Load(Scene.MARKET, true, w[0] == "false");
        },
        [Cheat.CASH] = Cash,
        [Cheat.BOOSTER] = static w => Market.Observer.OnBoosterActivation((BoosterType)Math.Clamp(w.Number(0, 1), 1, 3)),
        [Cheat.HAPPINESS] = static w => Market.Happiness = Math.Clamp(w.Number(0, 100), 0, 100) * 0.01f,
        [Cheat.DAILY] = Daily,
        [Cheat.EARNINGS] = w =>
            DialogManager.GetInstance().CreateEarningsDialog([new(Currency.MONEY, w.Number(0, Host.Random.Next(250, 1000)))]),
        [Cheat.ABSCENCE] = Absence,
        [Cheat.UPGRADE] = Upgrade,
        [Cheat.CHECKOUT] = Checkouts,
        [Cheat.SHELF] = Shelves,
        [Cheat.RUBBISH] = static w =>
        {
            if (w[0] is not ("clear" or "clean")) Floor.CreateRubbish(w.Number(0, 3), w.Number(1, -1));
            else foreach (var rubbish in Floor.GetElements<Rubbish>()) rubbish.CleanUp(false);
        },
        [Cheat.CUSTOMER] = Customers,
        [Cheat.STAFF] = static w =>
        {
            if (w[0] == "spawn") People.Controller.SpawnStaff(Math.Max(1, w.Number(1)));
            if (w[0] == "remove") foreach (var staff in FirstOf(People.Staff, w.Number(1))) People.DeleteActor(staff);
        },
        [Cheat.COMPACTOR] = static w => Market.WasteProgress = w[0] switch
        {
            "clear" => 0, "fill" => Math.Clamp(w.Number(1, 100), 0, 100) / 100f, _ => 1,
        },
        [Cheat.EVENT] = static w =>
        {
            var events = SpecialEventManager.GetInstance();
            if (w[0] == "start") events.StartEvent((SpecialEventTag)w.Number(1, 1));
            if (w[0] == "end" && events.CurrentEvent is { IsRunning: true } running) running.OnEnd(w[1] == "true");
            if (w[0] == "timer") events.IntervalSeconds = Math.Max(0, w.Decimal(1, SpecialEventManager.INTERVAL_SECONDS_DEFAULT));
        },
        [Cheat.OWL] = static _ => Market.Environment?.Owl?.Spawn(),
        [Cheat.SEASON] = static w =>
        {
            SeasonManager.SetCurrentSeason(w[0] switch
            {
                "autumn" => SeasonTag.FALL,
                var name when Enum.TryParse<SeasonTag>(name, true, out var season) && Enum.IsDefined(season) => season,
                _ => (SeasonTag)Math.Clamp(w.Number(0), 0, 3),
            });
            Scenes.Load(Scene.MARKET, true, false);
        },
        [Cheat.SPEED] = w =>
        {
            if (UI.GetInstance()?.Find<UISpeed>() is { } speed) speed.SetSpeed(w.Number(0, 1), true);
            else Host.Clock.Scale = w.Number(0, 1);
        },
        [Cheat.SAVE] = static w =>
        {
            if (w[0] == "auto" && w.Number(1) >= 1) Game.SetAutoSaveInterval(w.Number(1));
            else Game.Save();
        },
        [Cheat.LANGUAGE] = static w =>
        {
            LanguageManager.GetInstance().SetLanguage(Enum.TryParse<Language>(w[0], true, out var language) ? language : Language.DE);
            Scenes.Load(Scene.LOADER, true, false);
        },
        [Cheat.HELP] = static w =>
        {
            if (w[0] is "on" or "reset" or "true" or "enabled") HelpManager.GetInstance().SetOn();
            else HelpManager.GetInstance().SetOff();
        },
        [Cheat.TUTORIAL] = static w =>
        {
            if (w[0] == "on") Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_SHELF);
            else Tutorial.Skip();
        },
        [Cheat.QUEST] = static w =>
        {
            var achievables = AchievableManager.GetInstance();
            bool isDaily = w[1] == "daily";
            if (w[0] == "new") achievables.NextQuest(isDaily ? AchievableManager.QUEST_TYPE_DAILY : AchievableManager.QUEST_TYPE_CURRENT);
            else if ((isDaily ? achievables.DailyQuest : achievables.CurrentQuest) is { } quest) achievables.Increment(quest.Tag,
                quest.Remaining, subTag: quest.SubTag);
        },
        [Cheat.TROPHY] = static w =>
        {
            foreach (var trophy in AchievableManager.GetInstance().Trophies)
                if (w[0] is "all" or "reset" || (int)trophy.Tag == w.Number(0)) trophy.Value = w[0] == "reset" ? 0 : trophy.Trigger;
        },
        [Cheat.EASTEREGG] = static w => EasterEggs.GetInstance().OnEasterEgg((EasterEggTag)Math.Clamp(w.Number(0), 0, 1)),
        [Cheat.MATCH3] = static _ =>
        {
            var group = Enum.GetValues<ProductGroup>().Where(static g => g != ProductGroup.NONE).Random();
            int product = 1 + Host.Current.Random.Next(Math.Max(1, group.GetProductCount()));
            DialogManager.GetInstance().CreateMatch3GameDialog(UIDialogMiniGame.TYPE_START, group, product, (_, id) =>
            {
                if (id == UIDialogMiniGame.BUTTON_POSITIVE)
                    Market.UI_ADAPTER.SetMatch3GameVisibility(true, 0, [(int)group, product]);
            });
        },
        [Cheat.QUIZ] = static w =>
        {
            if (w[0] == "reset") InboxManager.GetInstance().QuizMatchPlayerIDs = null;
            else QuizManager.GetInstance().Load(static _ => Market.Observer.OnQuizSignEvent());
        },
        [Cheat.CAMPAIGN] = static w => Game.CampaignIndex = Math.Clamp(w.Number(0, 1), 1, GameManager.CAMPAIGN_ORDER.Count),
    };

    void Log(string text)
    {
        if (text.Length > 0) Host.Log.Info(text);
        Host.Find<UIDebug>()?.Open(true);
    }

    void Demo(Words w)
    {
        if (w[0] != "market") return;
        if (w.Count == 1)
        {
            CreateDemoMarkt();
            return;
        }
        Game.SetDemoMarket(Math.Clamp(w.Number(1), 1, Game.MARKET_LEVEL_MAXIMUM), w[1] == "true" || w[2] == "true");
        OnCheat(Cheat.RELOAD, "all", "true");
    }

    static void Cash(Words w)
    {
        if (w[0] == "upgrade")
        {
            CashManager.DoTransaction(Market.UpgradePrice, false);
            return;
        }
        int amount = w.Count switch { 0 => 100, 1 => w.Number(0), _ => w.Number(1) };
        IEnumerable<Currency> all = Enum.GetValues<Currency>();
        IEnumerable<Currency> given = w.Count < 2 ? [Currency.MONEY] : w[0] switch
        {
            "all" => all,
            "boni" => all.Where(static c => c.IsPremium()),
            "booster" => all.Where(static c => c.IsBooster()),
            "packages" => all.Where(static c => c.IsPackage()),
            _ => [(Currency)w.Number(0)],
        };
        foreach (var currency in given) CashManager.DoTransaction(currency, amount, false);
    }

    static void Daily(Words w)
    {
        if (w.Count > 0)
        {
            int days = Stored.GetInt(Option.DAILY_REWARD_DAYS, 1);
            bool claimed = Stored.GetBool(Option.DAILY_REWARD_CLAIMED);
            (days, claimed) = w[0] switch
            {
                "next" => (days + 1, false),
                "reset" => (1, false),
                "day" => (w.Count > 1 ? Math.Max(1, w.Number(1)) : days, false),
                "claimed" => (days, w[1] != "false"),
                _ => (days, claimed),
            };
            int open = claimed ? 0 : 1;
            Stored.SetInt(Option.DAILY_REWARD_DAYS, days - open);
            Stored.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, MathExtensions.GetTotalDays(Time.Local) - open);
            Stored.SetBool(Option.DAILY_REWARD_CLAIMED, claimed);
        }
        Market.Observer.ShowDailyRewardDialog();
    }

    static void Absence(Words w)
    {
        int hours = w[0] == "max" ? GameManager.ABSCENCE_MAXIMUM_HOURS : Math.Clamp(w.Number(0, 24), 0, GameManager.ABSCENCE_MAXIMUM_HOURS);
        Market.Observer.LeaveFor(TimeSpan.FromHours(hours));
    }

    static void Upgrade(Words w)
    {
        var structures = new Dictionary<string, Func<Element?>>
        {
            ["checkout"] = () => Floor.Checkouts.FirstOrDefault(), ["parking"] = () => Floor.Parking,
            ["cartstation"] = () => Floor.CartStation, ["staffroom"] = () => Floor.StaffRoom,
        };
        string what = w[0] switch { "checkouts" => "checkout", "carts" => "cartstation", "staff" => "staffroom", "shelfs" => "shelves",
            var word => word };
        if (what is "shelves" or "all" && UI.GetInstance()?.Find<UIInventoryMenu>() is { } catalogue)
            foreach (var shelf in EntityLoader.GetInstance().Shelfs.Where(static s =>
                s.MarketLevel <= Market.Level)) catalogue.PerformUpgrade(shelf.ID!);
        foreach (var (name, find) in structures)
            if ((what == name || what == "all") && find() is { } structure) Market.Upgrade(structure.Entity, false);
        if (what is "supplier" or "all") Market.Environment?.UpgradeSupplier(true);
        if (what == "" && Market.Level > 1 && Floor.StaffRoom is { } room) Market.Upgrade(room.Entity, false);
        if (what is "" or "market") Market.DoUpgrade();
    }

    static void Checkouts(Words w)
    {
        foreach (var checkout in Floor.Checkouts)
        {
            if (w[0] == "clear") checkout.Amount = 0;
            if (w[0] == "fill") checkout.Saturation = w.Amount(1);
            if (w[0] != "capacity") continue;
            checkout.Entity.Capacity = w.Amount(1) == 0.5f
                ? EntityLoader.GetInstance().TryGetCheckout(checkout.MarketLevel, checkout.Level)?.Capacity ?? checkout.Capacity
                    : (int)(w.Amount(1) * 100);
        }
    }

    static void Shelves(Words w)
    {
        var group = (ProductGroup)(w[1] == "all" ? 0 : w.Number(1));
        foreach (var shelf in Floor.GetElements<Shelf>().Where(s => group == ProductGroup.NONE || s.Type == group))
            switch (w[0])
            {
                case "clear": shelf.Amount = 0; break;
                case "fill": (shelf.Saturation, shelf.Health) = (w.Amount(2), 1); break;
                case "health": shelf.Health = w.Amount(2); break;
                case "degeneration":
                    shelf.Degeneration = w.Amount(2) == 0.5f
                        ? EntityLoader.GetInstance().TryGetProduct(shelf.Type, shelf.Product.Index)?.Degeneration ?? shelf.Degeneration
                            : w.Amount(2);
                    break;
                case "upgrade": shelf.UpgradeLevel(); break;
                case "downgrade": shelf.DowngradeLevel(); break;
            }
    }

    void Customers(Words w)
    {
        switch (w[0])
        {
            case "spawn" when w[1] is "true" or "false":
                People.Controller.IsSpawnEnabled = w[1] == "true";
                break;
            case "spawn" when w.Count > 2:
                People.Controller.SpawnCustomer((CustomerGroup)w.Number(2), Math.Max(1, w.Number(1)), false);
                break;
            case "spawn":
                People.Controller.SpawnCustomer(Math.Max(1, w.Number(1)), false);
                break;
            case "remove":
                foreach (var customer in FirstOf(People.Customers, w.Number(1))) People.RemoveCustomer(customer);
                break;
            case "happiness" or "happy":
                foreach (var customer in People.Customers) customer.AddHappiness(1);
                EffectManager.GetInstance().CreateCurrencyEffect(Currency.HAPPINESS, 1);
                break;
            case "impulse":
                var tempted = People.Customers.FindAll(static c => c.IsWorkingOnShoppingList && !c.HasImpulsiveBuy);
                for (int i = 0; i < w.Number(1, 1)
                    && tempted.Count > 0; i++) tempted.Random()!.TriggerImpulsiveBuy(Floor.GetElements<Shelf>().Random());
                break;
        }
    }

    /// <summary>So many of them, or all where no number is given.</summary>
    static IEnumerable<T> FirstOf<T>(List<T> all, int count) => count > 0 ? all.Take(count) : all;
}
