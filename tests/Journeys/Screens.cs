using Varoland;

namespace Journeys;

/// <summary>Opens each screen as the game does, with something to show.</summary>
static class Screens
{
    static UIMarketAdapter Menus => TheGame.Market!.UI_ADAPTER;

    static string Text(string key) => LanguageManager.GetString(key);

    public static readonly (string Name, Func<UIComponent> Open)[] All =
    [
        ("MarketMain", static () => Menus.MarketMain!),
        ("Banner", static () =>
        {
            var banner = Menus.MarketMain!.Banner;
            banner.ShowTrophy(
                TheAchievables.Trophies.Where(static t => t.GetDecor() != null).MaxBy(static t => t.GetTitle().Length)!,
                static () => { }
            );
            return banner;
        }),
        ("BannerQuest", static () =>
        {
            var banner = Menus.MarketMain!.Banner;
            banner.ShowQuest(TheAchievables.GetTutorialQuests(5).MaxBy(static q => q.GetTitle().Length)!, static () => { });
            return banner;
        }),
        ("BannerPost", static () =>
        {
            var banner = Menus.MarketMain!.Banner;
            banner.ShowNews(
                Kit.IconOf("Textures/UI/ui_icon_dialog_friends"),
                "Anastasia",
                Text("social_inbox_hint_friend_declined"),
                static () => { }
            );
            return banner;
        }),
        ("BannerServer", static () =>
        {
            var banner = Menus.MarketMain!.Banner;
            banner.ShowNews(
                Kit.IconOf("Textures/UI/ui_icon_dialog_friends"),
                "grandmothers-kitchen:5080",
                Text("banner_server_strange_message"),
                static () => { }
            );
            return banner;
        }),
        ("MainMenuQuests", static () => Menu(UIMainMenu.TAB_QUESTS)),
        ("MainMenuMarket", static () => Menu(UIMainMenu.TAB_MARKET)),
        ("MainMenuTrophies", static () => Menu(UIMainMenu.TAB_TROPHIES)),
        ("MainMenuHelp", static () => Menu(UIMainMenu.TAB_HELP)),
        ("MainMenuHelpLong", static () => HelpPage(5)),
        ("MainMenuStatistics", static () => Menu(UIMainMenu.TAB_STATISTICS)),
        ("MainMenuMore", static () => Menu(UIMainMenu.TAB_MORE)),
        ("InventoryShelves", static () => Catalogue(0)),
        ("InventoryDecor", static () => Catalogue(1)),
        ("InventoryBoosters", static () => Catalogue(2)),
        ("ElementMenu", static () => Select(TheFloor.GetElements<Shelf>()[0], static () => Menus.ElementMenu!)),
        ("CheckoutMenu", static () => Select(TheFloor.GetElements<Checkout>()[0], static () => Menus.ElementMenu!)),
        ("CustomerMenu", static () => Select(AssistanceDuty.FindInNeed() ?? ThePeople.Customers[0], static () => Menus.CustomerMenu!)),
        ("StaffMenu", static () => Select(ThePeople.Staff[0], static () => Menus.StaffMenu!)),
        ("MarketMenu", static () =>
        {
            Menus.SetMarketMenuVisibility(true);
            return Menus.MarketMenu!;
        }),
        ("SupplierMenu", static () => Select(TheFloor.Supplier!, static () => Menus.SupplierMenu!)),
        ("SupplierDone", static () =>
        {
            TheGame.Market!.Environment!.UpgradeSupplier(maxLevel: true);
            return Select(TheFloor.Supplier!, static () => Menus.SupplierMenu!);
        }),
        ("LanguageSelect", static () => TheDialogs.CreateLanguageSelectDialog()!),
        ("LanguageSelectIcons", static () => TheDialogs.CreateLanguageSelectDialogIcons()!),
        ("DualDialog", static () =>
            TheDialogs.CreateDualDialog(Text("dialog_reset_game_title"), Text("dialog_reset_game_message"), UIDialogDual.MODE_FINAL)!
        ),
        ("PurchaseDialog", static () =>
            TheDialogs.CreateDualDialog(Text("dialog_parking_upgrade_title"), Text("dialog_exit_app_message"), UIDialogDual.MODE_DUAL)!
        ),
        ("EditTextDialog", static () =>
            TheDialogs.CreateEditTextDialog(
                Text("dialog_market_name_title"),
                Text("dialog_market_name_message"),
                Text("dialog_market_name_hint"),
                ""
            )!
        ),
        ("MultiChoiceDialog", static () =>
            TheDialogs.CreateMultiChoiceDialog(
                Text("dialog_shelf_product_changed_title"),
                Text("dialog_shelf_product_changed_message"),
                [3, 4],
                ["Textures/UI/Icons/coin", "Textures/UI/Icons/heart"],
                ["1.250", "12"],
                null,
                ["Textures/UI/Icons/coin", "Textures/UI/Icons/star"],
                null
            )!
        ),
        ("ScrollTextDialog", static () => TheDialogs.CreateScrollTextDialog("ui_main_menu_more_data_text")!),
        .. Enum.GetValues<SlideShowTag>()
            .Select(static t => ($"SlideShow_{t}", (Func<UIComponent>)(() => TheDialogs.CreateSlideShowDialog(t)!))),
        ("HelpAside", static () => Help(HelpTag.ELEMENTS_9)),
        ("HelpOthers", static () => Help(HelpTag.SOCIAL_1)),
        ("HelpLong", static () => Help(HelpTag.DAILY_REWARD_1)),
        ("HelpExchange", static () =>
        {
            TheDialogs.CreateChangeGoodsDialog();
            Host.Current.Hand.Wait(0.5);
            return Help(HelpTag.MAIN_MENU_MARKET_4);
        }),
        ("PembyDialog", static () =>
            TheDialogs.CreatePembyDialog(
                Text("dialog_tutorial_completed_title"),
                Text("dialog_tutorial_completed_message"),
                Text("dialog_welcome_back_button_ok")
            )!
        ),
        ("MarketUpgradeDialog", static () => TheDialogs.CreateMarketUpgradeDialog(TheGame.Market!, SoundTag.FX_UI_OPEN)!),
        ("DailyRewardDialog", static () => TheDialogs.CreateDailyRewardDialog(3, false, missedDays: [2])!),
        ("TwoGamesDialog", static () => TheDialogs.CreateTwoGamesDialog(
                new(
                    new()
                    {
                        AppVersion = "1.0",
                        GameSavedOn = "639000000000000000",
                        Market = "Grandmother’s Flower Corner",
                        Level = "4",
                        Money = "1234567",
                    }
                ),
                static _ => { }
            )!),
        ("NewerGameDialog", static () => TheDialogs.CreateNewerGameDialog(static () => { })!),
        ("WhoPlays", static () => TheDialogs.CreateWhoPlaysDialog(GamesOf(2), static _ => { }, cancelable: true)!),
        ("StartOver", static () => TheDialogs.CreateStartOverDialog(GamesOf(1)[0], static (_, _) => { })!),
        ("WhoPlaysMany", static () => TheDialogs.CreateWhoPlaysDialog(GamesOf(20), static _ => { }, cancelable: false)!),
        ("WhoseMarketDialog", static () => TheDialogs.CreateWhoseMarketDialog(static _ => { })!),
        ("ChangeGoodsDialog", static () => TheDialogs.CreateChangeGoodsDialog()!),
        ("ChangeGoodsMissing", static () => TheDialogs.CreateChangeGoodsDialog(wanted: new(Currency.VARO_POINTS, 900_000))!),
        .. new[] { Currency.MONEY, Currency.VARO_POINTS, Currency.GLAS, Currency.PACKAGES_BACKERY_1 }.Select(static c =>
            (
                $"Missing{c}",
                (Func<UIComponent>)(() => TheDialogs.CreateMissingDialog(new(c, CashManager.GetValue(c) + 12), static () => { })!)
            )
        ),
        ("StaffDialog", static () => TheDialogs.CreateStaffDialog([new(Currency.MONEY, 12_500), new(Currency.WOOD, 30)])!),
        ("StaffManagerDialog", static () => TheDialogs.CreateStaffManagerDialog()!),
        ("EarningsDialog", static () => TheDialogs.CreateEarningsDialog([new(Currency.MONEY, 1250)])!),
        .. Enum.GetValues<SpecialEventTag>().Select(static t => ($"Event_{t}", (Func<UIComponent>)(() => Offer(t)))),
        ("QuestDialog", static () => TheDialogs.CreateQuestDialog(TheAchievables.CurrentQuest!)!),
        .. Enumerable
            .Range(UIDialogMiniGame.TYPE_START, 3)
            .Select(static t =>
                (
                    $"Match3Dialog{t}",
                    (Func<UIComponent>)(
                        () => TheDialogs.CreateMatch3GameDialog(t, ProductGroup.FRUITS_AND_VEGETABLES, 3, score: 2480, goal: 3000)!
                    )
                )
            ),
        ("Match3Game", static () =>
        {
            Menus.SetMatch3GameVisibility(true, 0, [(int)ProductGroup.FRUITS_AND_VEGETABLES, 1]);
            return Game<UIMatch3Game>();
        }),
        .. Enumerable
            .Range(UIDialogMiniGame.TYPE_START, UIDialogQuizGame.TYPE_MULTIPLAYER_RESULT)
            .Select(static t => ($"QuizDialog{t}", (Func<UIComponent>)(() => Quiz(t)))),
        ("QuizGame", static () =>
        {
            var question = new JsonQuizQuestions
            {
                Type = "Text",
                Text = "Erst wollte niemand die neuen Einkaufswagen, obwohl sie Räder hatten. Was half?",
                Answers = ["Leute, die sie überall vorführten", "Klingeln am Griff", "Gratis-Benzin", "Eckige Räder"],
            };
            Menus.SetQuizGameVisibility(true, 60, [new(new JsonQuiz { Questions = [question, question] })]);
            Host.Current.Hand.Wait(4);
            return Game<UIQuizGame>();
        }),
        .. Enumerable
            .Range(UIDialogMiniGame.TYPE_START, 3)
            .SelectMany(static t =>
                new (string, Func<UIComponent>)[]
                {
                    ($"BlockDialog{t}", () => TheDialogs.CreateBlockGameDialog(t, 4)!),
                    ($"BakingDialog{t}", () => TheDialogs.CreateBakingGameDialog(t, 2, 12)!),
                }
            ),
        ("BlockGame", static () =>
        {
            SlideShowTag.TRASH_COMPACTOR.SetActive(false);
            Menus.SetBlockGameVisibility(true, 0, UIBlockGame.COLUMNS);
            return Game<UIBlockGame>();
        }),
        ("BakingGame", static () =>
        {
            Menus.SetBakingGameVisibility(true, 4, UIBakingGame.MAX_OVEN_COUNT);
            return Game<UIBakingGame>();
        }),
        ("SlotMachine", static () =>
        {
            Menus.SetSlotMachineVisibility(true);
            return Game<UISlotMachine>();
        }),
        ("ProductPager", static () =>
        {
            var pager = Shown<UIProductPager>();
            List<EANEntity> products =
            [
                .. Enumerable.Range(1, 4).Select(static _ => new EANEntity { m_Name = "Sonnenblumenkernbrot", m_IsFairBio = true }),
            ];
            pager.Init();
            pager.InitButtons(products);
            pager.InitCountryButton();
            pager.UpdateContent(products, new HashSet<EANEntity> { products[1] });
            return pager;
        }),
        ("Barcode", static () =>
        {
            var camera = Shown<UIBarcode>();
            camera.ActivateScanner(new() { m_Name = "Sonnenblumenkernbrot" });
            camera.Object.Find("Sheet", inactive: true)!.Active = true;
            camera.Object.Find("SheetOpens", inactive: true)!.Active = true;
            return camera;
        }),
        ("CountrySelect", static () =>
        {
            var countries = Shown<UICountrySelect>();
            countries.Init();
            return countries;
        }),
        ("HomeBranch", static () =>
        {
            GeoLocationDownloader.GetInstance().geoLocationData = new()
            {
                GeoData =
                [
                    .. Enumerable
                        .Range(0, 12)
                        .Select(static i => new LocationManager.LocationData
                        {
                            storeID = $"{i}",
                            City = "Garmisch-Partenkirchen",
                            StreetName = "Friedrich-Ebert-Straße",
                            latitude = 52.4f + i * 0.02f,
                            longitude = 13.4f,
                        }),
                ],
            };
            Menus.SetSocialMenuVisibility(true, UISocialMenu.TAB_HOME_BRANCH, 0);
            return Menus.SocialMenu!;
        }),
        ("RewardDialog", static () =>
            Queued(static () => TheDialogs.ShowRewardDialog([new(Currency.MONEY, 1250), new(Currency.ICE, 3), new(Currency.BOOSTER_2, 1)]))
        ),
        ("SocialInbox", static () => WithPost(Letters, UISocialMenu.TAB_INBOX)),
        ("SocialInboxEmpty", static () => WithPost([], UISocialMenu.TAB_INBOX)),
        ("SocialTrade", static () => WithPost(Letters, UISocialMenu.TAB_TRADE)),
        ("SocialTradeSent", static () =>
        {
            var letters = Letters;
            foreach (var letter in letters)
                letter.Data.SenderId = ThePlayer.GetPlayerId();
            var menu = WithPost(letters, UISocialMenu.TAB_TRADE);
            menu.Below<UISocialMenuTabTrade>()!
                .Below<UIChoices>()!
                .Object.Children[UISocialMenuTabTrade.FILTER_SENT]
                .Get<Button>()!
                .Click();
            return menu;
        }),
        ("SocialTradeEmpty", static () => WithPost([], UISocialMenu.TAB_TRADE)),
        ("TradeDialog", static () => TheDialogs.CreateTradeDialog(UIDialogTrade.TYPE_TRADE)!),
        ("GiftDialog", static () => TheDialogs.CreateTradeDialog(UIDialogTrade.TYPE_GIFT)!),
        ("SocialFriends", static () => Social(UISocialMenu.TAB_FRIENDS)),
        ("SocialRanks", static () =>
        {
            var menu = Social(UISocialMenu.TAB_LEADERBOARD);
            menu.Below<UISocialMenuTabLeaderboard>()!.UpdateItems(Others);
            return menu;
        }),
        ("SocialNoAnswer", static () => Social(UISocialMenu.TAB_LEADERBOARD)),
        ("SocialAccount", static () => Social(UISocialMenu.TAB_ACCOUNT)),
        ("SocialSilentFriends", static () => WithSilentServer(UISocialMenu.TAB_FRIENDS)),
        ("SocialSilentAccount", static () => WithSilentServer(UISocialMenu.TAB_ACCOUNT)),
        ("SocialNoAccount", static () => AsStranger(static () => Social(UISocialMenu.TAB_FRIENDS))),
        ("AccountDialog", static () => AsStranger(static () => TheDialogs.CreateAccountDialog()!)),
        ("ProfileDialog", static () => TheDialogs.CreateProfileDialog()!),
        ("Neighbours", static () => Neighbours.Show()!),
        ("AddFriendsDialog", static () => TheDialogs.CreateAddFriendsDialog()!),
        ("AddFriendsFound", static () =>
        {
            var dialog = TheDialogs.CreateAddFriendsDialog()!;
            dialog.UpdateItems(Others);
            return dialog;
        }),
        ("PlayerDetailsDialog", static () => TheDialogs.CreatePlayerDetailsDialog([ThePlayer.GetPlayer(), Others[0]])!),
        ("Present", static () =>
        {
            TheDialogs.ShowPresentDialog(PresentTag.LARGE);
            return TheDialogs[DialogManager.DIALOG_TYPE_NORMAL]!;
        }),
        ("Success", static () =>
        {
            TheDialogs.ShowSuccessDialog("Textures/UI/ui_icon_currency_101", playSound: false, duration: 60);
            return TheDialogs[DialogManager.DIALOG_TYPE_NORMAL]!;
        }),
        ("Films", static () =>
        {
            VideoAdService.JsonCommercialVideo film = new() { Title = "Knusprig, frisch und jeden Morgen aus unserem eigenen Ofen" };
            TheDialogs.ShowAdDialog([film, film, film], static _ => { }, static _ => { });
            return TheDialogs[DialogManager.DIALOG_TYPE_NORMAL]!;
        }),
        ("StoreDialog", static () =>
        {
            var dialog = TheDialogs.CreateStoreEntryDetailDialog("7", null)!;
            Host.Current.Hand.Wait(0.2);
            TheDialogs.Cancel(DialogManager.DIALOG_TYPE_NORMAL);
            dialog.Fill(
                new()
                {
                    City = "Garmisch-Partenkirchen",
                    StreetName = "Friedrich-Ebert-Straße 128",
                    OpeningHours = "7:00 - 21:00",
                    ThisWeekHighscorePoints = 2_345_678,
                    NumberOfFollowers = 12_345,
                }
            );
            return dialog;
        }),
        // The last ones: nobody gets poor again.
        ("RichMarket", static () =>
        {
            foreach (var currency in new[] { Currency.MONEY, Currency.VARO_POINTS })
                CashManager.DoTransaction(currency, 1_234_567_890, false);
            Host.Current.Hand.Wait(2);
            return Menus.MarketMain!;
        }),
        ("RichPlayer", static () => TheDialogs.CreatePlayerDetailsDialog([ThePlayer.GetPlayer(), Others[0]])!),
    ];

    /// <summary>All dialogs, and the pages of all menus.</summary>
    public static IEnumerable<Type> Kinds =>
        typeof(UIDialog)
            .Assembly.GetTypes()
            .Where(static t => (t.IsSubclassOf(typeof(UIDialog)) || t.IsSubclassOf(typeof(UITab))) && !t.IsAbstract);

    /// <summary>Names are as long as they can be.</summary>
    static List<PlayerEntity> Others =>
        [
            .. Enumerable
                .Range(1, 6)
                .Select(static i => new PlayerEntity
                {
                    Id = "b19c4f5e8a7d4c6f9e2a1b3c5d7e9f0" + i,
                    Name = i % 2 == 0 ? "Alexandra-Wilhelmina" : "Max",
                    MarketName = "Μπακάλικο της Γειτονιάς",
                    CountryCode = "GR",
                    AvatarId = i,
                    MarketLevel = 5,
                    Position = i,
                    Score = 2_345_678,
                    Currencies = { [Currency.MONEY] = 9_876_543, [Currency.VARO_POINTS] = 98_765 },
                    Trophies = AchievableManager.TrophyTags.Take(9).ToDictionary(static t => t, static t => (int)t % 3),
                }),
        ];

    /// <summary>Of every fourth one only the name is known.</summary>
    static LocalGame[] GamesOf(int players) =>
        [
            .. Enumerable
                .Range(1, players)
                .Select(static i => new LocalGame(
                    $"{i}",
                    new[] { "عبد الرحمن", "Ida", "Muhammed-Yiğitca" }[i % 3],
                    i,
                    i % 4 == 3 ? new("", 0, 0) : new("Μπακάλικο της Γειτονιάς", 4, 1_234_567),
                    i % 4 == 3 ? null : new(2026, 11, 28, 18, 30, 0)
                )),
        ];

    /// <summary>One of each kind, and offers as long as they can be.</summary>
    static InboxEntity[] Letters =>
        [
            .. Enum.GetValues<InboxTag>()[1..]
                .Select(
                    static (tag, i) =>
                        new InboxEntity
                        {
                            ID = $"{tag}",
                            Tag = tag,
                            Timestamp = 100 - i,
                            Noticed = i % 3 == 2,
                            Player = Others[i % 6],
                            Data = new()
                            {
                                Rank = 2,
                                SenderTradeCSV = "1:987654",
                                RecipientTradeCSV = "4:123456",
                                SenderId = i % 4 == 2 ? "" : ThePlayer.GetPlayerId(),
                            },
                        }
                ),
        ];

    static UIComponent WithPost(InboxEntity[] letters, int tab)
    {
        TheInbox.Clear();
        TheInbox.Add(letters);
        return Social(tab);
    }

    /// <summary>Somebody has come to shop, and others know the player.</summary>
    public static void Prepare(Host host)
    {
        var player = ThePlayer;
        player.SetPlayerId("a48b1c7e2f9d4b3a8c6e5f7a9b0c1d2e");
        player.SetPlayerSubId("account");
        player.SetPlayerName("Alexandra-Sophie");
        player.UpdateFriendships(Others[..4], FriendshipTag.ACCEPTED);
        Menus.MarketMain!.IsActive = false;
        Menus.MarketMain.IsActive = true;
        ThePeople.Controller.IsSpawnEnabled = true;
        host.Hand.Until(static () => ThePeople.Customers.Exists(static c => c.ShoppingList != null), 60, "a customer");
        ThePeople.Controller.IsSpawnEnabled = false;
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, (currency == Currency.MONEY ? 1250 : 7) - CashManager.GetValue(currency), false);
    }

    public static void Close()
    {
        UIMarketAdapter.ClearSelection();
        Menus.SetMainMenuVisibility(false, -1, 0);
        Menus.SetMarketMenuVisibility(false);
        Menus.SetInventoryMenuVisibility(false);
        Menus.SetSlotMachineVisibility(false);
        Menus.SetSocialMenuVisibility(false, -1, 0);
        TheUI!.Destroy<UIProductPager>();
        TheUI!.Destroy<UIBarcode>();
        TheUI!.Destroy<UICountrySelect>();
        // A game that is only hidden plays on, and shows its end over another screen.
        Menus.Games.Quit();
        SpecialEventManager.GetInstance().CancelEvent();
        Endpoints.Server = null;
    }

    static T Shown<T>()
        where T : UIComponent, new()
    {
        var view = TheUI!.Show<T>(CanvasTag.SCREEN)!;
        view.Object.MoveToFront();
        return view;
    }

    static T Game<T>()
        where T : UIComponent => TheUI!.Find<T>()!;

    static UIComponent Menu(int tab)
    {
        Menus.SetMainMenuVisibility(true, tab, 0);
        return Menus.MainMenu!;
    }

    static UIComponent HelpPage(int page)
    {
        var menu = Menu(UIMainMenu.TAB_HELP);
        Host.Current.Hand.Wait(0.2);
        menu.Below<UIMainMenuTabHelp>()!.Below<SnappingScrollbar>()!.SetTargetIndex(page - 1, 0);
        return menu;
    }

    static UIComponent Social(int tab)
    {
        Menus.SetSocialMenuVisibility(true, tab, 0);
        return Menus.SocialMenu!;
    }

    static UIComponent WithSilentServer(int tab)
    {
        Endpoints.Server = new("http://grandmothers-kitchen.invalid:5080");
        var menu = Social(tab);
        Contact.Current.Note(hasAnswered: false);
        return menu;
    }

    static UIComponent AsStranger(Func<UIComponent> open)
    {
        var player = ThePlayer;
        string id = player.GetPlayerId();
        player.SetPlayerId("");
        var view = open();
        player.SetPlayerId(id);
        return view;
    }

    static UIComponent Catalogue(int tab)
    {
        Menus.SetInventoryMenuVisibility(true);
        Menus.InventoryMenu!.AllBelow<Toggle>()[tab].IsOn = true;
        return Menus.InventoryMenu;
    }

    static UIComponent Select(Component what, Func<UIComponent> menu)
    {
        Selector.GetInstance().ChangeSelection((ISelectable)what, Grip.TOUCH, false);
        return menu();
    }

    static UIComponent Help(HelpTag tag) =>
        TheDialogs.CreateHelpDialog(ContentReader.Read<HelpEntity>("Scriptables/Help").Find(h => h.Item == tag)!, SoundTag.FX_UI_OPEN)!;

    static UIComponent Queued(Action show)
    {
        show();
        return TheDialogs[DialogManager.DIALOG_TYPE_REWARD]!;
    }

    /// <summary>With a friend who was a little faster.</summary>
    static UIDialogQuizGame Quiz(int type)
    {
        ThePlayer.AddFriendship(
            new()
            {
                Id = "greta",
                Name = "Greta aus der Nachbarschaft",
                AvatarId = 4,
            },
            FriendshipTag.ACCEPTED
        );
        var match = new QuizMatchEntity
        {
            ChallengerId = ThePlayer.GetPlayerId(),
            OpponentId = "greta",
            ChallengerScore = 750,
            OpponentScore = 1000,
        };
        return TheDialogs.CreateQuizGameDialog(
            type,
            750,
            PresentTag.MEDIUM,
            type >= UIDialogQuizGame.TYPE_MULTIPLAYER_PENDING ? match : null
        )!;
    }

    static UIComponent Offer(SpecialEventTag tag)
    {
        SpecialEventManager.GetInstance().StartEvent(tag);
        return TheUI!.Find<UIDialogSpecialEvent>()!;
    }
}
