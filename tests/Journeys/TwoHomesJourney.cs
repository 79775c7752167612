using Microsoft.Data.Sqlite;
using Varoland;

namespace Journeys;

/// <summary>
/// Two players who began at home meet at one server. It dies between all that they do together and in the middle of it, and still
/// everything happens once.
/// </summary>
public sealed class TwoHomesJourney : IDisposable
{
    const string BRANCH = "DE0101";

    readonly Folders folders = new();
    readonly MortalServer server = new();
    readonly Random random = new(11);

    public void Dispose()
    {
        server.Dispose();
        folders.Dispose();
    }

    static (int Wood, int Ice) Goods(Host host)
    {
        host.Enter();
        return (CashManager.GetValue(Currency.WOOD), CashManager.GetValue(Currency.ICE));
    }

    [Fact]
    public void WhatTwoPlayersDoTogetherHappensOnce()
    {
        string[] homes = [BeginAtHome("Anna"), BeginAtHome("Ben")];
        server.Start();
        var (anna, ben) = (Move(homes[0], "Anna"), Move(homes[1], "Ben"));

        // Friends, though the question and the answer to it may have to be repeated.
        var found = Assert.Single(Ask<List<PlayerEntity>?>(anna, static done => ThePlayer.SearchPlayers("Ben", done))!);
        Insist(anna, done => ThePlayer.AddFriend(found, false, (isSent, _) => done(isSent)));
        var question = Assert.Single(Post(ben, InboxTag.FRIEND_REQUEST));
        Insist(ben, done => ThePlayer.UpdateFriend(question.Player!, FriendshipTag.ACCEPTED, (isSent, _) => done(isSent)));
        ben.Enter();
        TheInbox.UpdateInboxItem(question, InboxOptionTag.ACCEPTED);
        Assert.NotEmpty(Post(anna, InboxTag.FRIEND_ACCEPT));
        Assert.Equal(("Ben", "Anna"), (FriendOf(anna).Name, FriendOf(ben).Name));

        // A trade each way.
        var (annas, bens) = (Goods(anna), Goods(ben));
        int sold = Trade(anna, ben, new(Currency.WOOD, 40), new(Currency.ICE, 5));
        int bought = Trade(ben, anna, new(Currency.WOOD, 7), new(Currency.ICE, 2));
        int wood = 40 * sold - 7 * bought,
            ice = 5 * sold - 2 * bought;
        Assert.Equal((annas.Wood - wood, annas.Ice + ice), Goods(anna));
        Assert.Equal((bens.Wood + wood, bens.Ice - ice), Goods(ben));

        Match(anna, ben);

        // Ranks.
        anna.Enter();
        CashManager.DoTransaction(Currency.SCORE, 200, false);
        Insist(anna, static done => ThePlayer.UpdatePlayerScore(done));
        var ranks = Ask<PlayerListEntity?>(ben, static done =>
            new LeaderboardWebService().GetLeaderboard(1, ThePlayer.GetPlayerId(), null, done)
        );
        Assert.Equal(["Anna", "Ben"], ranks!.Data.Select(static p => p.Name).Where(static n => n is "Anna" or "Ben"));

        WinTheWeek(anna, ben);

        // The next evening nothing comes a second time.
        (annas, bens) = (Goods(anna), Goods(ben));
        foreach (var host in new[] { anna, ben })
            Leave(host);
        server.Kill();
        server.Start();
        (anna, ben) = (Open(homes[0]), Open(homes[1]));
        foreach (var host in new[] { anna, ben })
        {
            host.CloseDialogs();
            Assert.DoesNotContain(Post(host), static i => i.Option == InboxOptionTag.PENDING);
        }
        Assert.Equal((annas, bens), (Goods(anna), Goods(ben)));
        anna.Enter();
        anna.End();
        ben.Enter();
        ben.End();
    }

    // ---- who they are ----

    /// <summary>An evening with nothing but the game; returns where it is kept.</summary>
    string BeginAtHome(string name)
    {
        string folder = folders.New();
        using var home = new HomeServer();
        var host = Game.Open(new() { Seed = 1, DataFolder = folder }, home: home);
        host.Frame();
        TheLanguage.SetLanguage(Language.EN);
        TheLanguage.AreaCountryCode = Language.DE;
        TheGame.StartGame(skipIntro: true);
        host.Arrive(1);
        host.SkipLessons();
        ThePlayer.SetPlayerName(name);
        ThePlayer.CreatePlayer();
        host.Hear(static () => ThePlayer.IsSignedIn);
        CashManager.DoTransaction(Currency.WOOD, 1000, false);
        CashManager.DoTransaction(Currency.ICE, 1000, false);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        Leave(host);
        return folder;
    }

    static void Leave(Host host)
    {
        host.Enter();
        host.Quit();
        host.Hand.Wait(0.5);
        host.End();
    }

    Host Open(string folder)
    {
        var host = Playing.Open(
            new()
            {
                Seed = 2,
                DataFolder = folder,
                Server = server.Address,
            }
        );
        ThePeople.Controller.IsSpawnEnabled = false;
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        return host;
    }

    /// <summary>With the game from home to the server, which doesn't know them yet.</summary>
    Host Move(string folder, string name)
    {
        var host = Open(folder);
        host.Hear(static () =>
        {
            // Today's present may come first.
            if (TheUI!.Find<UIDialogDailyReward>() is { IsActive: true })
                TheDialogs.CollectAll();
            return TheUI.Find<UIDialogAccount>() is { IsActive: true };
        });
        host.Hand.Wait(1);
        host.Keep("two-homes-0-asked");
        host.Browse("Somebody new");
        host.Hand.Click("SignIn");
        host.SayWhoseMarketItIs();
        host.Hear(static () => TheUI!.Find<UIDialogProfile>() is { IsActive: true });
        host.Hand.Wait(0.5);
        host.Hand.Click("OkButton");
        host.Hear(static () => ThePlayer.IsSignedIn);
        host.CloseDialogs();
        Assert.Equal((name, 1), (ThePlayer.GetPlayerName(), TheFloor.GetElementCount<Shelf>()));
        return host;
    }

    static PlayerEntity FriendOf(Host host)
    {
        Ask<List<PlayerEntity>?>(host, static done => ThePlayer.LoadFriends(done));
        return Assert.Single(ThePlayer.GetFriends(FriendshipTag.ACCEPTED));
    }

    // ---- what they do ----

    static T Ask<T>(Host host, Action<Action<T>> ask)
    {
        host.Enter();
        var answers = new List<T>();
        ask(answers.Add);
        host.Hear(() => answers.Count > 0);
        return Assert.Single(answers);
    }

    /// <summary>The server dies meanwhile. Whoever is told that it hasn't worked does it again.</summary>
    void Insist(Host host, Action<Action<bool>> ask)
    {
        bool isDone = Ask<bool>(host, done =>
        {
            ask(done);
            server.KillSoon(host, random);
        });
        server.Start();
        host.CloseDialogs();
        if (!isDone)
            Assert.True(Ask(host, ask));
    }

    static List<InboxEntity> Post(Host host, InboxTag? tag = null)
    {
        Assert.NotNull(Ask<List<InboxEntity>?>(host, static done => TheInbox.DoUpdate(done)));
        return TheInbox.Items.FindAll(i => i.ID != null && (tag == null || i.Tag == tag));
    }

    /// <summary>Returns how many offers came of it: the first may have arrived although nobody could say so.</summary>
    int Trade(Host giver, Host receiver, Quantity given, Quantity asked)
    {
        var friend = FriendOf(giver);
        TheInbox.Offer(friend, given, asked);
        server.KillSoon(giver, random);
        giver.Hear(static () => TheInbox.GetEntity()!.m_Ledger.m_Paid.Count == 0);
        server.Start();
        giver.CloseDialogs();
        if (Offers().Count == 0)
        {
            giver.Enter();
            TheInbox.Offer(friend, given, asked);
            giver.Hear(static () => TheInbox.GetEntity()!.m_Ledger.m_Paid.Count == 0);
        }
        var offers = Offers();
        foreach (var offer in offers)
            Insist(receiver, done => TheInbox.Answer(offer, true, result => done(result == AnswerResult.Done)));
        Post(giver);
        return offers.Count;

        List<InboxEntity> Offers() => Post(receiver, InboxTag.TRADE_REQUEST).FindAll(static i => i.Option == InboxOptionTag.PENDING);
    }

    /// <summary>The server dies while Anna plays, and again when Ben's result reaches it.</summary>
    void Match(Host anna, Host ben)
    {
        var friend = FriendOf(anna);
        SlideShowTag.VARO_GENIUS.SetActive(false);
        Assert.True(Ask<bool>(anna, done => QuizManager.GetInstance().Start(friend, done)));
        server.Kill();
        server.Start();
        QuizJourney.Play(anna, "two-homes-1", wrong: 4);
        anna.Hear(() => anna.Hand.Sees("Now it’s Ben’s turn. You’ll get the result in your inbox."));
        anna.CloseDialogs();

        var challenge = Assert.Single(Post(ben, InboxTag.QUIZ_REQUEST));
        SlideShowTag.VARO_GENIUS.SetActive(false);
        Assert.True(Ask<bool>(ben, done => TheGame.Market!.Observer.Quiz.AcceptChallenge(challenge, done)));
        QuizJourney.Play(ben, "two-homes-2");
        server.KillSoon(ben, random);
        ben.Hear(() => ben.Hand.Sees("You beat Anna! Here’s your present."));
        server.Start();
        ben.CloseDialogs();
        TheGame.Market!.Observer.Quiz.Load();
        ben.Hear(() => !QuizManager.IsKept(challenge.Data.QuizMatch));

        var result = Assert.Single(Post(anna, InboxTag.QUIZ_FINISH)).Data.QuizMatch;
        Assert.Equal((0, 1000), (result.ChallengerScore, result.OpponentScore));
        anna.Hear(() => anna.Hand.Sees("This round goes to Ben."));
        anna.CloseDialogs();
    }

    void WinTheWeek(Host anna, Host ben)
    {
        foreach (var host in new[] { anna, ben })
        {
            host.Enter();
            ThePlayer.SetStoreID(BRANCH);
            Assert.True(Ask<bool>(host, static done => ThePlayer.UpdatePlayer(done)));
            CashManager.DoTransaction(Currency.SCORE, 3000, false);
            Insist(host, static done => ThePlayer.UpdatePlayer(done));
        }
        server.Kill();
        EndWeek();
        server.Start();
        foreach (var host in new[] { anna, ben })
        {
            var letter = Assert.Single(Post(host, InboxTag.HOME_BRANCH_WIN));
            Assert.Equal((1, InboxOptionTag.PENDING), (letter.Data.Rank, letter.Option));
            TheInbox.CollectWin(letter);
            server.KillSoon(host, random);
            server.Start();
            host.CloseDialogs();
            Assert.Equal(InboxOptionTag.ACCEPTED, Assert.Single(Post(host, InboxTag.HOME_BRANCH_WIN)).Option);
        }
    }

    /// <summary>What was achieved until now belongs to the week that ended last, and they had lived there long before.</summary>
    void EndWeek()
    {
        using var data = new SqliteConnection($"Data Source={server.File};Pooling=False");
        data.Open();
        using var change = data.CreateCommand();
        change.CommandText = $"""
            update achievements set week = date('{Clock.Wall():s}', '+12 hours', 'weekday 0', '-7 days');
            update players set home_since = '{Clock.Wall().AddDays(-21):s}' where home <> '';
            delete from settled_weeks;
            """;
        Assert.True(change.ExecuteNonQuery() >= 4);
    }
}
