using Varoland;

namespace Journeys;

/// <summary>Anna's server refuses, hangs and talks nonsense; Ben's doesn't. Whatever they do ends in one state on both sides.</summary>
public sealed class FickleJourney : IAsyncLifetime
{
    readonly Folders folders = new();
    FickleServer server = null!;
    string folder = null!;
    Host host = null!;
    PlayerEntity ben = null!;
    static UISocialMenu Menu => TheUI!.Find<UISocialMenu>()!;
    static int Wood => CashManager.GetValue(Currency.WOOD);

    void Open()
    {
        host = Playing.Begin(31, server: server.Address, folder: folder);
        // They have seen today's present, which else comes to whoever looks away for a moment, and keeps all questions waiting.
        TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, DailyRewardDuty.Today);
    }

    T AsBen<T>()
        where T : WebService, new()
    {
        var service = new T();
        service.Endpoint = new("", server.Behind.Authority, service.Endpoint.Path, false);
        return service;
    }

    T Ask<T>(Action<Action<T>> ask)
    {
        var answers = new List<T>();
        ask(answers.Add);
        host.Hear(() => answers.Count > 0);
        return answers[0];
    }

    /// <summary>What Ben finds in his post.</summary>
    InboxTag[] PostOfBen =>
        [.. Ask<List<InboxEntity>?>(done => AsBen<InboxWebService>().GetInboxList(ben.Id!, done))!.Select(static i => i.Tag)];

    public async Task InitializeAsync()
    {
        server = await FickleServer.Start();
        folder = folders.New();
        Open();
        ThePlayer.SetPlayerName("Anna");
        ThePlayer.SetPlayerSubId("account-anna");
        ThePlayer.CreatePlayer();
        ben = Ask<PlayerEntity?>(done =>
            AsBen<UserWebService>()
                .CreateUser(
                    new()
                    {
                        Name = "Benedict",
                        CountryCode = "GR",
                        SubId = "account-ben",
                    },
                    done
                )
        )!;
        host.Hear(static () => ThePlayer.IsPlayerCreated);
        CashManager.DoTransaction(Currency.WOOD, 100 - Wood, false);
        host.CloseDialogs();
    }

    public async Task DisposeAsync()
    {
        host.End();
        await server.DisposeAsync();
        folders.Dispose();
    }

    void HearOfNoConnection(string picture)
    {
        host.Hear(() => host.Hand.Sees($"{server.Address.Authority} isn’t answering"));
        host.Hand.Wait(0.5);
        host.Keep(picture);
        host.CloseDialogs();
    }

    void Visit(int tab)
    {
        TheGame.Market!.UI_ADAPTER.SetSocialMenuVisibility(true, tab, 0);
        host.Hand.Wait(0.5);
    }

    [Theory]
    [InlineData("Refusing")]
    [InlineData("Silent")]
    [InlineData("Confused")]
    public void WhatDoesNotArriveIsTakenBack(string mood)
    {
        // A request that nobody gets can be made again.
        var dialog = TheDialogs.CreateAddFriendsDialog()!;
        host.Hand.Wait(0.6);
        host.Hand.Click("Search");
        host.Hand.Type("benedict");
        host.Hand.Press(Key.Return);
        host.Hear(() => host.Hand.Sees("Benedict"));
        host.Hand.Wait(0.5);
        Fail(mood, () => host.Hand.Click("Btn_Add"), () => ThePlayer.IsFriend(ben.Id));
        Assert.True(dialog.AllBelow<UIDialogPlayerListItem>()[0].Object.Find("Btn_Add")!.Active);
        host.Hand.Press(Key.Escape);
        HearOfNoConnection("fickle-1-" + mood);
        Assert.Empty(PostOfBen);

        // Goods and presents come back.
        host.Befriend(ben);
        Fail(mood, () => TheInbox.Offer(ben, new(Currency.WOOD, 40), new(Currency.ICE, 5)), static () => Wood < 100);
        HearOfNoConnection("fickle-2-" + mood);
        Visit(UISocialMenu.TAB_FRIENDS);
        UISocialMenuTabTrade.Offer(UIDialogTrade.TYPE_GIFT, ben);
        host.Hand.Wait(0.5);
        Fail(mood, () => host.Hand.Click("Apply"), static () => TheInbox.GetGiftableFriends().Count == 0);
        HearOfNoConnection("fickle-3-" + mood);
        Assert.True(Menu.AllBelow<UIFriendsItem>()[0].Object.Find("Btn_Gift")!.Get<Button>()!.Interactable);
        Assert.Empty(PostOfBen);

        // A friend who can't be removed stays.
        Fail(mood, () => ThePlayer.RemoveFriend(ben, null), static () => !ThePlayer.HasFriends);
        Assert.True(ThePlayer.HasFriends);
    }

    /// <summary>Does something while the server is in a mood, and waits until it has come to nothing.</summary>
    void Fail(string mood, Action deed, Func<bool> isPending)
    {
        server.Is = Enum.Parse<FickleServer.Mood>(mood);
        deed();
        Assert.True(isPending());
        host.Hand.Wait(0.2);
        if (server.Is == FickleServer.Mood.Silent)
        {
            // The game asks for post and friends by itself meanwhile.
            host.Hear(() => server.KeepsWord("friendship") || server.KeepsWord("trade"));
            server.Is = FickleServer.Mood.Honest;
        }
        host.Hear(() => !isPending());
        server.Is = FickleServer.Mood.Honest;
    }

    [Fact]
    public void AnAnswerThatFailsLateCanBeGivenAgain()
    {
        var offer = new TradeEntity(ben.Id, ThePlayer.GetPlayerId(), [new(Currency.ICE, 5)], [new(Currency.WOOD, 40)]);
        Ask<TradeEntity?>(done => AsBen<TradeWebService>().CreateTrade(offer, done));
        // A game that was changed offers what can't be traded.
        var fake = new TradeEntity(ben.Id, ThePlayer.GetPlayerId(), [new(Currency.COINS, 500)], [new(Currency.WOOD, 1)]);
        Ask<TradeEntity?>(done => AsBen<TradeWebService>().CreateTrade(fake, done));
        Visit(UISocialMenu.TAB_TRADE);
        host.Hand.Click("Refresh");
        host.Hear(static () => Menu.AllBelow<UIInboxItem>().Count == 2);
        host.Hand.Wait(0.5);
        host.Keep("fickle-4-offers");
        var rows = Menu.AllBelow<UIInboxItem>();
        Assert.Equal([false, true], rows.Select(static r => r.Object.Find("Btn_Positive")!.Active));

        server.Is = FickleServer.Mood.Silent;
        host.Hand.Click(rows[1].Object.Find("Btn_Positive")!);
        Assert.Equal(60, Wood);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Visit(UISocialMenu.TAB_TRADE);
        Assert.Equal(UIInboxItem.LAYOUT_OPTION_WAITING, rows[1].CurrentOptionLayout);
        host.Hear(() => server.KeepsWord("trade"));
        server.Is = FickleServer.Mood.Honest;
        host.Hear(() => rows[1].CurrentOptionLayout == UIInboxItem.LAYOUT_OPTION_DUAL);
        Assert.Equal(100, Wood);
        host.Hand.Click(rows[1].Object.Find("Btn_Positive")!);
        host.Hear(() => rows[1].CurrentOptionLayout == UIInboxItem.LAYOUT_OPTION_ACCEPTED);
        Assert.Equal(60, Wood);
        Assert.Equal([InboxTag.TRADE_ACCEPT], PostOfBen);
    }

    [Fact]
    public void WhoeverWasAskedIsAFriendAsSoonAsTheLetterSaysSo()
    {
        Ask<bool>(done => ThePlayer.AddFriend(ben, false, (isAsked, _) => done(isAsked)));
        Assert.Equal([InboxTag.FRIEND_REQUEST], PostOfBen);
        var answer = new FriendshipEntity
        {
            SenderId = ben.Id,
            RecipientId = ThePlayer.GetPlayerId(),
            State = FriendshipTag.ACCEPTED,
        };
        Ask<bool>(done => AsBen<FriendshipWebService>().UpdateFriend(answer, (isSent, _) => done(isSent)));
        Assert.False(ThePlayer.HasFriends);
        Ask<List<InboxEntity>?>(static done => TheInbox.DoUpdate(done));
        Assert.Equal(ben.Id, Assert.Single(ThePlayer.GetFriends(FriendshipTag.ACCEPTED)).Id);
    }

    /// <summary>Anna and Ben are told that it has failed, and do it again.</summary>
    [Fact]
    public void AFriendshipThatHadArrivedIsToldOnce()
    {
        Twice(done => ThePlayer.AddFriend(ben, false, (isAsked, _) => done(isAsked)));
        Assert.Equal([InboxTag.FRIEND_REQUEST], PostOfBen);
        var answer = new FriendshipEntity
        {
            SenderId = ben.Id,
            RecipientId = ThePlayer.GetPlayerId(),
            State = FriendshipTag.ACCEPTED,
        };
        Twice(done => new FriendshipWebService().UpdateFriend(answer, (isSent, _) => done(isSent)));
        Assert.Single(Ask<List<InboxEntity>?>(static done => TheInbox.DoUpdate(done))!);

        // A game that doesn't know its friends yet asks them anew.
        Assert.True(Ask<bool>(done => ThePlayer.AddFriend(ben, false, (isAsked, _) => done(isAsked))));
        Assert.Single(Ask<List<PlayerEntity>?>(static done => ThePlayer.LoadFriends(done))!);

        void Twice(Action<Action<bool>> deed)
        {
            server.Is = FickleServer.Mood.Forgetful;
            Assert.False(Ask(deed));
            server.Is = FickleServer.Mood.Honest;
            Assert.True(Ask(deed));
        }
    }

    [Fact]
    public void TheResultOfAChallengeArrivesHoweverLate()
    {
        host.Befriend(ben);
        var match = new QuizMatchEntity
        {
            ChallengerId = ben.Id,
            OpponentId = ThePlayer.GetPlayerId(),
            ChallengerScore = 500,
        };
        var quizzes = AsBen<QuizWebService>();
        Ask<QuizEntity?>(done => quizzes.GetMultiplayerQuiz(match, done));
        Ask<bool>(done => quizzes.PublishMultiplayerQuiz(match, QuizMatchTag.PENDING, done));
        Visit(UISocialMenu.TAB_INBOX);
        host.Hand.Click("Refresh");
        host.Hear(() => host.Hand.Sees("challenges you to a quiz."));
        host.Hand.Click("Btn_Positive");
        host.Hear(static () => TheUI!.Find<UIQuizGame>() is { IsActive: true });

        server.Is = FickleServer.Mood.Refusing;
        TheGame.Market!.UI_ADAPTER.SetQuizGameVisibility(false, 0, []);
        host.Hear(static () => TheUI!.Find<UIDialogQuizGame>() is { IsActive: true });
        TheDialogs.Cancel();
        host.Hear(() => host.Hand.Sees("Your points will arrive as soon as it’s back."));
        host.Hand.Wait(0.5);
        host.Keep("fickle-5-result");
        host.CloseDialogs();
        Assert.Empty(PostOfBen);

        // The next evening the server hears of it, but its answer gets lost.
        server.Is = FickleServer.Mood.Forgetful;
        TheGame.Market!.Observer.Quiz.Load();
        host.Hear(() => PostOfBen is [InboxTag.QUIZ_FINISH]);
        Assert.True(QuizManager.IsKept(match));

        server.Is = FickleServer.Mood.Honest;
        host.Hear(() =>
        {
            TheGame.Market!.Observer.Quiz.Load();
            return !QuizManager.IsKept(match);
        });
        Assert.Single(PostOfBen);
    }

    /// <summary>The player taps the sign again and again meanwhile, or quits and comes back.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void QuestionsThatWereSolvedDontComeAgain(bool isSlow, bool comesBack)
    {
        var asked = new HashSet<string>();
        for (int i = 0; i < 6; i++)
        {
            server.Is = FickleServer.Mood.Honest;
            if (comesBack && i > 0)
            {
                host.End();
                Open();
            }
            var quizzes = QuizManager.GetInstance();
            var quiz = Ask<QuizEntity?>(quizzes.Load)!;
            // An ID names the language and each question.
            Assert.All(quiz.ID!.Split('-')[1..], question => Assert.True(asked.Add(question)));
            server.Is = isSlow ? FickleServer.Mood.Silent : FickleServer.Mood.Refusing;
            quizzes.OnQuizSolved(quiz, 1000, 4, PresentTag.NONE);
            host.Hear(() => isSlow ? server.KeepsWord("quiz") : host.Web.Pending == 0);
        }
    }

    [Fact]
    public void WhoeverTheServerRefusesIsGreetedLikeOthers()
    {
        ThePlayer.ClearPlayer();
        server.Is = FickleServer.Mood.Refusing;
        TheGame.Market!.Observer.Greetings.OnMarketLoaded(isNew: false);
        host.Hear(static () => TheUI!.Find<UIDialogAccount>() is { IsActive: true });
        host.Hand.Wait(0.5);
        host.Hand.Click("Skip");
        host.Hand.Wait(0.5);
        host.Hand.Click("OkButton");
        host.Hear(static () => TheUI!.Find<UIDialogDailyReward>() is { IsActive: true });
        Assert.False(ThePlayer.IsPlayerCreated);
    }

    /// <summary>The page was opened before the account was signed out elsewhere, and again after it. The first answer comes last.</summary>
    [Fact]
    public void AnOldAnswerSignsNobodyInAgain()
    {
        server.Is = FickleServer.Mood.Slow;
        Visit(UISocialMenu.TAB_ACCOUNT);
        host.Hear(() => server.KeepsQuestion("isOwn"));
        UISocialMenuTabAccount.Hide();
        host.Hand.Wait(0.5);
        using (var data = Memory.Open(server.File))
        using (var forget = data.CreateCommand())
        {
            forget.CommandText = "delete from players";
            forget.ExecuteNonQuery();
        }
        server.Is = FickleServer.Mood.Honest;
        Visit(UISocialMenu.TAB_ACCOUNT);
        host.Hear(() => host.Hand.Sees("not signed in"));
        server.HangUp();
        host.Hear(() => host.Web.Pending == 0);
        Assert.True(host.Hand.Sees("not signed in"));
        host.Hand.Click("SignIn");
    }

    [Fact]
    public void ASignInIsGivenUp()
    {
        ThePlayer.ClearPlayer();
        host.Links.Opener = static _ => true;
        var service = ThePlayer.Get<OAuthService>()!.Endpoint;
        bool goesOn = false;
        TheDialogs.CreateAccountDialog(onErrorListener: () => goesOn = true);
        host.Hand.Wait(0.5);
        foreach (var (byKey, isSilent) in new[] { (true, false), (false, false), (false, true) })
        {
            service.Host = (isSilent ? server.Address : server.Behind).Authority;
            server.Is = isSilent ? FickleServer.Mood.Silent : FickleServer.Mood.Honest;
            host.Hand.Click("SignIn");
            // The button moves aside for the page's address.
            host.Hear(() => host.Hand.Sees("Cancel") && (isSilent || ThePlayer.SignOnShortcut != null));
            Assert.True(host.Hand.Sees(LanguageManager.GetString("dialog_account_hint_browser")));
            host.Hand.Wait(0.3);
            host.Keep("fickle-6-sign-in");
            if (byKey)
                host.Hand.Press(Key.Escape);
            else
                host.Hand.Click("CancelSignIn");
            var givenUp = DateTime.Now;
            host.Hear(() => host.Hand.Sees("Not now"));
            Assert.InRange(DateTime.Now - givenUp, TimeSpan.Zero, TimeSpan.FromSeconds(10));
        }

        server.Is = FickleServer.Mood.Refusing;
        host.Hand.Click("SignIn");
        host.Hear(() => host.Hand.Sees(LanguageManager.GetString("dialog_error_title")));
        host.Hand.Wait(0.5);
        host.Keep("fickle-6-no-sign-in");
        host.Hand.Click("NoButton");
        Assert.True(goesOn);
    }

    bool SendGame() => Ask<bool>(static done => TheGame.Save(_ => CloudSaveManager.GetInstance().CommitSaveGame(true, done)));

    /// <summary>Leaves the same game at the server as if it came from another machine, whose clock is behind, and plays on here, too.</summary>
    void PlayElsewhere()
    {
        Assert.True(SendGame());
        // What the game sends by itself has arrived.
        host.Hear(() => host.Web.Pending == 0 && !KnownCopies.IsOutdated);
        string[] dates = [Options.GetKey(Option.CLOUD_SAVE_TIMESTAMP), "CLOUD_SAVE_SENT"];
        string?[] own = [.. dates.Select(static d => TheOptions.GetString(d))];
        var elsewhere = AsBen<SavegameWebService>();
        byte[] game = Ask<byte[]?>(done => elsewhere.GetSaveGame(ThePlayer.GetPlayerId(), (_, _, data) => done(data)))!;
        Assert.True(
            Ask<bool>(done =>
            {
                // Only the other machine's: if this one's jumped ahead, it would have slept.
                var now = host.Clock.LocalTime;
                host.Clock.LocalTime = () => now().AddHours(-1);
                elsewhere.UpdateSaveGame(ThePlayer.GetPlayerId(), game, done);
                host.Clock.LocalTime = now;
            })
        );
        for (int i = 0; i < dates.Length; i++)
            TheOptions.SetString(dates[i], own[i]);
        // Else it would go on with the other game without a question.
        TheGame.NotePlaying();
    }

    [Fact]
    public void AnAnswerThatGotLostMisleadsNobody()
    {
        // The game that was sent is no other one.
        server.Is = FickleServer.Mood.Forgetful;
        Assert.False(SendGame());
        server.Is = FickleServer.Mood.Honest;
        TheGame.Market!.Observer.ValidateSaveGameVersion();
        Assert.True(Ask<SaveGameMetaEntity?>(static done => CloudSaveManager.GetInstance().LoadMetaData(done))!.HasData);
        host.Hand.Wait(1);
        Assert.False(host.Hand.Sees("Two games found"));

        // Nor does an account get a second player.
        ThePlayer.SetPlayerId("");
        ThePlayer.SetPlayerSubId("account-late");
        server.Is = FickleServer.Mood.Forgetful;
        ThePlayer.CreatePlayer();
        Ask<PlayerEntity?>(static done => ThePlayer.GetPlayerProfile("account-late", (_, player) => done(player)));
        Assert.False(ThePlayer.IsPlayerCreated);
        server.Is = FickleServer.Mood.Honest;
        string? first = Ask<PlayerEntity?>(static done => ThePlayer.GetPlayerProfile("account-late", (_, player) => done(player)))!.Id;
        ThePlayer.CreatePlayer();
        host.Hear(static () => ThePlayer.IsPlayerCreated);
        Assert.Equal(first, ThePlayer.GetPlayerId());
    }

    DateTime SavedOn() =>
        Ask<SaveGameMetaEntity?>(done => AsBen<SavegameWebService>().GetSaveGameMeta(ThePlayer.GetPlayerId(), done))!.Date;

    [Fact]
    public void AGameOfALaterVersionIsLeftAlone()
    {
        server.Is = FickleServer.Mood.Ahead;
        PlayElsewhere();
        var elsewhere = SavedOn();
        TheGame.SetAutoSaveInterval(10);
        host.Hear(() => host.Hand.Sees("Play on here"));
        host.Hand.Wait(0.5);
        host.Keep("fickle-7-newer");
        host.Hand.Click("Play on here");
        host.Hear(() => host.Log.Lines.Count(static l => l.Text.Contains(">= 99.0")) > 2);
        host.Hand.Wait(2);
        Assert.Equal((elsewhere, false), (SavedOn(), TheDialogs.IsDialogShown()));
    }

    [Fact]
    public void AGameFromElsewhereStaysUntilThePlayerHasChosen()
    {
        TheGame.SetAutoSaveInterval(10);
        TheInbox.Offer(ben, new(Currency.WOOD, 40), new(Currency.ICE, 5));
        host.Hear(static () => !TheInbox.IsEmpty);
        host.CloseDialogs();
        int ice = CashManager.GetValue(Currency.ICE);
        host.SetFocused(false);
        PlayElsewhere();
        Ask<bool>(done => AsBen<TradeWebService>().UpdateTrade(TheInbox.Items[0].Data.TradeId, TradeTag.ACCEPTED, done));
        var elsewhere = SavedOn();
        server.Is = FickleServer.Mood.Silent;
        host.SetFocused(true);
        host.Hand.Wait(16);
        server.Is = FickleServer.Mood.Honest;
        host.Hear(() => host.Hand.Sees("Two games found"));
        host.Hand.Wait(16);
        Assert.Equal((elsewhere, ice), (SavedOn(), CashManager.GetValue(Currency.ICE)));

        // What the post brings comes into the game that goes on.
        TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
        TheOptions.SetBool(Option.TRACKING_NOTICED, true);
        TheLanguage.AreaCountryCode = Language.EN;
        host.Hand.Click("FirstButton");
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        host.Arrive(1);
        host.Hear(() => CashManager.GetValue(Currency.ICE) == ice + 5);
    }

    [Fact]
    public void AGameThatCantBeFetchedTakesNothingAway()
    {
        PlayElsewhere();
        TheGame.Market!.Observer.ValidateSaveGameVersion();
        host.Hear(() => host.Hand.Sees("Two games found"));
        host.Hand.Wait(0.5);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        server.Is = FickleServer.Mood.Refusing;
        host.Hand.Click("FirstButton");
        HearOfNoConnection("fickle-7-no-game");
        Assert.Equal((Varoland.Scene.MARKET, 1), (Scenes.Current, TheFloor.GetElements<Shelf>().Count));
        // Both games are still there to choose from.
        server.Is = FickleServer.Mood.Honest;
        TheGame.Market!.Observer.ValidateSaveGameVersion();
        host.Hear(() => host.Hand.Sees("Two games found"));
    }
}
