using System.Net;
using Microsoft.Data.Sqlite;

namespace Varoland.Tests;

/// <summary>Goods and money change hands once on each side, whatever happens between.</summary>
public sealed class InboxTests : OnlineHost
{
    readonly PlayerEntity me;
    readonly PlayerEntity ben;
    readonly TradeWebService trades;
    static int Wood => CashManager.GetValue(Currency.WOOD);
    static int Ice => CashManager.GetValue(Currency.ICE);

    public InboxTests()
    {
        (me, ben, trades) = (Join("Me"), Join("Ben"), new());
        ThePlayer.SetPlayerId(me.Id);
        ThePlayer.SetPlayerSubId(me.SubId);
        TheInbox.Load(true);
        foreach (var currency in new[] { Currency.WOOD, Currency.ICE })
            CashManager.DoTransaction(currency, 100 - CashManager.GetValue(currency), false);
        // The server hears of letters as soon as it has a game that holds what they brought.
        Assert.True(TheGame.SaveMarket(market, 0, null));
    }

    List<InboxEntity>? Fetch() => Answer<List<InboxEntity>?>(done => TheInbox.DoUpdate(done));

    /// <summary>Ben offers wood for ice.</summary>
    InboxEntity Offer(int wood, int ice)
    {
        var offer = new TradeEntity(ben.Id, me.Id, [new(Currency.WOOD, wood)], [new(Currency.ICE, ice)]);
        Answer<TradeEntity?>(done => trades.CreateTrade(offer, done));
        return Fetch()![^1];
    }

    [Theory]
    [InlineData(TradeTag.ACCEPTED, 95, 103)]
    [InlineData(TradeTag.DECLINED, 100, 100)]
    public void AnAnswerBringsItsGoodsOnce(TradeTag answer, int wood, int ice)
    {
        CashManager.DoTransaction(Currency.WOOD, 5, true);
        var (_, offer) = Answer<bool, TradeEntity?>(done => ThePlayer.CreateTrade(ben, new(Currency.WOOD, 5), new(Currency.ICE, 3), done));
        Assert.Equal((InboxTag.TRADE_REQUEST, offer!.ID), (Assert.Single(TheInbox.Items).Tag, TheInbox.Items[0].Data.TradeId));
        Answer<bool>(done => trades.UpdateTrade(offer.ID, answer, done));

        int answers = 0;
        for (int i = 0; i < 3; i++)
            TheInbox.DoUpdate(_ => answers++);
        Fetch();
        Hear(() => answers == 3);
        Assert.Equal((2, wood, ice), (TheInbox.Count, Wood, Ice));
        Assert.Equal($"{answer}", $"{TheInbox.Items[0].Option}");
        // The answer says what was offered: it isn't told twice.
        Assert.Equal(TheInbox.Items[1], Assert.Single(TheInbox.Letters));
        Assert.Equal(answer == TradeTag.ACCEPTED ? 1 : 0, TheAchievables.GetTrophy(AchievableTag.TROPHY_SOCIAL_TRADES, 0)!.Value);

        // Also for who starts the game again.
        TheGame.Save();
        TheInbox.Load(true);
        Fetch();
        Assert.Equal((2, wood, ice), (TheInbox.Count, Wood, Ice));
    }

    [Fact]
    public void AnOfferThatIsAnsweredBeforeTheServerConfirmsItWaitsNoLonger()
    {
        bool isSent = false;
        ThePlayer.CreateTrade(ben, new(Currency.WOOD, 5), new(Currency.ICE, 3), (done, _) => isSent = done);
        var offer = Assert.Single(TheInbox.Letters);
        TheInbox.Receive([
            new()
            {
                ID = "answer",
                Tag = InboxTag.TRADE_ACCEPT,
                Data = { TradeId = offer.Data.TradeId },
            },
        ]);
        Hear(() => isSent);
        Assert.Equal((2, InboxTag.TRADE_ACCEPT), (TheInbox.Count, Assert.Single(TheInbox.Letters).Tag));
    }

    [Fact]
    public void WhatWasThrownAwayIsGone()
    {
        for (int i = 1; i <= 3; i++)
            Offer(wood: i, ice: 1);
        CashManager.DoTransaction(Currency.WOOD, 5, true);
        Answer<bool, TradeEntity?>(done => ThePlayer.CreateTrade(ben, new(Currency.WOOD, 5), new(Currency.ICE, 3), done));
        TheInbox.Empty();
        Assert.Empty(Fetch()!);
        Hear(() =>
        {
            Fetch();
            return TheInbox.GetEntity()!.m_Thrown.Count == 0;
        });
        Assert.Empty(TheInbox.Items);
        // Who offered something gets it back.
        var told = Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(ben.Id!, done))!;
        Assert.Equal(
            [InboxTag.TRADE_REQUEST, InboxTag.TRADE_DECLINE, InboxTag.TRADE_DECLINE, InboxTag.TRADE_DECLINE],
            told.Select(static i => i.Tag)
        );
    }

    [Fact]
    public void OfLettersThatArriveTogetherTheNewestIsOnTop()
    {
        foreach (int wood in new[] { 1, 2 })
            Answer<TradeEntity?>(done => trades.CreateTrade(new(ben.Id, me.Id, [new(Currency.WOOD, wood)], [new(Currency.ICE, 1)]), done));
        Fetch();
        Assert.Equal(2, TheInbox.Items.MaxBy(static i => i.Timestamp)!.Data.SenderTradeValue![0].Amount);
    }

    [Theory]
    [InlineData(Language.EN, 1, 300, "gives 1 Varo point and wants 300 money")]
    [InlineData(Language.AT, 2, 1, "gibt 2 Varo-Punkte und möchte 1 Geld")]
    [InlineData(Language.LT, 21, 5, "siūlo 21 Varo tašką už 5 pinigus")]
    [InlineData(Language.RO, 19, 20, "dă 19 puncte Varo și vrea 20 de bani")]
    public void GoodsAgreeWithTheirNumber(Language language, int points, int money, string text)
    {
        TheLanguage.SetLanguage(language);
        var offer = new TradeEntity(ben.Id, me.Id, [new(Currency.VARO_POINTS, points)], [new(Currency.MONEY, money)]);
        Assert.Equal(text, UIInboxItem.TextOf(offer.ToInboxEntity(0, ben)));
    }

    [Fact]
    public void WhatTheServerDidNotHearIsToldAgainAndBringsNothing()
    {
        var offer = new TradeEntity(me.Id, ben.Id, [new(Currency.WOOD, 5)], [new(Currency.ICE, 3)]);
        Answer<TradeEntity?>(done => trades.CreateTrade(offer, done));
        Answer<bool>(done => trades.UpdateTrade(offer.ID, TradeTag.ACCEPTED, done));
        string id = Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(me.Id!, done))![0].ID!;
        TheInbox.GetEntity()!.m_Unsent[id] = InboxOptionTag.ACCEPTED;
        Fetch();
        Hear(() => TheInbox.GetEntity()!.m_Unsent.Count == 0);
        Assert.Equal((100, InboxOptionTag.ACCEPTED), (Ice, Fetch()![0].Option));
    }

    /// <summary>Somebody leaves for another server before this one has heard that they took the goods.</summary>
    [Fact]
    public void WhoComesBackToAServerGetsNoGoodsAgain()
    {
        string here = ThePlayer.GetPlayerId();
        var offer = new TradeEntity(me.Id, ben.Id, [new(Currency.WOOD, 5)], [new(Currency.ICE, 3)]);
        Answer<TradeEntity?>(done => trades.CreateTrade(offer, done));
        Answer<bool>(done => trades.UpdateTrade(offer.ID, TradeTag.ACCEPTED, done));
        string id = Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(me.Id!, done))![0].ID!;
        TheInbox.GetEntity()!.m_Unsent[id] = InboxOptionTag.ACCEPTED;
        ThePlayer.SetPlayerId("unknown here");
        ThePlayer.MoveIn(static () => { });
        Hear(static () => !ThePlayer.IsPlayerCreated);
        ThePlayer.SetPlayerId(here);
        ThePlayer.SetPlayerSubId(me.SubId);
        Fetch();
        Assert.Equal((1, 100), (TheInbox.Count, Ice));
    }

    [Fact]
    public void PostOfAnotherAccountBringsNothing()
    {
        var offer = new TradeEntity(me.Id, ben.Id, [new(Currency.WOOD, 5)], [new(Currency.ICE, 3)]);
        Answer<TradeEntity?>(done => trades.CreateTrade(offer, done));
        Answer<bool>(done => trades.UpdateTrade(offer.ID, TradeTag.ACCEPTED, done));
        Assert.Null(
            Answer<List<InboxEntity>?>(done =>
            {
                TheInbox.DoUpdate(done);
                ThePlayer.SetPlayerId(ben.Id);
            })
        );
        Assert.Equal((0, 100), (TheInbox.Count, Ice));
        ThePlayer.SetPlayerSubId(null);
        Assert.Null(Fetch());
    }

    [Fact]
    public void AnAcceptedOfferIsPaidAndReceivedOnce()
    {
        var item = Offer(wood: 20, ice: 30);
        var heard = new List<AnswerResult>();
        Assert.Equal(
            AnswerResult.Done,
            Answer<AnswerResult>(done =>
            {
                TheInbox.Answer(item, true, done);
                Assert.Equal((70, true), (Ice, TheInbox.IsAnswering(item)));
                // Another page still shows it.
                TheInbox.Answer(item, true, heard.Add);
                TheInbox.Answer(item, false, heard.Add);
                TheInbox.Empty();
            })
        );
        TheInbox.Answer(item, true, heard.Add);
        Assert.Equal((120, 70, InboxOptionTag.ACCEPTED), (Wood, Ice, item.Option));
        // Whoever asked waits for an answer, also if there was nothing to do.
        Assert.Equal([AnswerResult.Done, AnswerResult.Done, AnswerResult.Done], heard);
    }

    [Fact]
    public void AnAnswerThatOnlyTheServerHeardOfIsGivenAgain()
    {
        var item = Offer(wood: 20, ice: 30);
        bool Tell() => Answer<bool>(done => trades.UpdateTrade(item.Data.TradeId, TradeTag.ACCEPTED, done));
        Assert.True(Tell());
        Assert.Equal(AnswerResult.Done, Answer<AnswerResult>(done => TheInbox.Answer(item, true, done)));
        Assert.Equal((120, 70), (Wood, Ice));
        // Not by another machine that still shows the letter.
        Hear(static () => TheInbox.GetEntity()!.m_Unsent.Count == 0);
        Assert.False(Tell());
        Assert.Single(Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(ben.Id!, done))!);
    }

    /// <summary>The player was told that it had failed, and thinks again.</summary>
    [Theory]
    [InlineData(TradeTag.ACCEPTED, 120, 70)]
    [InlineData(TradeTag.DECLINED, 100, 100)]
    public void TheAnswerThatTheServerHeardHolds(TradeTag heard, int wood, int iceLeft)
    {
        var item = Offer(wood: 20, ice: 30);
        Answer<bool>(done => trades.UpdateTrade(item.Data.TradeId, heard, done));
        Assert.Equal(AnswerResult.Done, Answer<AnswerResult>(done => TheInbox.Answer(item, heard == TradeTag.DECLINED, done)));
        Assert.Equal((wood, iceLeft, false), (Wood, Ice, TheInbox.IsAnswering(item)));
        Assert.Equal(wood > 100 ? InboxOptionTag.ACCEPTED : InboxOptionTag.DECLINED, item.Option);
    }

    /// <summary>The friend has got theirs: what the player had agreed to give is still to come.</summary>
    [Fact]
    public void ATradeThatCantBePaidYetWaitsUntilItCan()
    {
        var item = Offer(wood: 20, ice: 101);
        Answer<bool>(done => trades.UpdateTrade(item.Data.TradeId, TradeTag.ACCEPTED, done));
        Assert.Equal(AnswerResult.CantPay, Answer<AnswerResult>(done => TheInbox.Answer(item, false, done)));
        Fetch();
        Assert.Equal((100, 100, InboxOptionTag.PENDING), (Wood, Ice, item.Option));
        CashManager.DoTransaction(Currency.ICE, 5, false);
        Fetch();
        Assert.Equal((120, 4, InboxOptionTag.ACCEPTED), (Wood, Ice, item.Option));
    }

    /// <summary>A server that has lost its latest days tells of their trades again, and no letter here remembers them.</summary>
    [Fact]
    public void TheLatestTradesOfALongFriendshipMoveNothingAgain()
    {
        CashManager.DoTransaction(Currency.ICE, 400, false);
        List<InboxEntity> told = [.. Enumerable.Range(0, 350).Select(Agreed)];
        TheInbox.Receive(told);
        var goods = (Wood, Ice);
        Assert.Equal((100 + 350, 500 - 350), goods);
        TheInbox.Items.Clear();
        TheInbox.GetEntity()!.m_Unsent.Clear();
        TheInbox.GetEntity()!.m_Ledger.Forget(me.Id!, []);
        // It doesn't grow for ever.
        Assert.InRange(TheInbox.GetEntity()!.m_Ledger.m_Trades.Count, 150, 349);
        TheInbox.Receive([.. Enumerable.Range(200, 150).Select(Agreed)]);
        Assert.Equal(goods, (Wood, Ice));

        InboxEntity Agreed(int number)
        {
            // Names begin with the time at which they were made.
            string name = new Guid(number, 0, 0x7000, 0x80, 0, 0, 0, 0, 0, 0, 0).ToString("N");
            var offer = new TradeEntity(ben.Id, me.Id, [new(Currency.WOOD, 1)], [new(Currency.ICE, 1)]) { ID = name };
            var letter = offer.ToInboxEntity(0, ben);
            (letter.ID, letter.Data.TradeStatus) = ($"{number}", TradeTag.ACCEPTED);
            return letter;
        }
    }

    /// <summary>The player was told that it had failed, and threw the letter away, but the friend has got theirs.</summary>
    [Fact]
    public void AnAgreementOutlivesItsLetter()
    {
        var item = Offer(wood: 20, ice: 30);
        Answer<bool>(done => trades.UpdateTrade(item.Data.TradeId, TradeTag.ACCEPTED, done));
        TheInbox.Empty();
        Fetch();
        Fetch();
        Assert.Equal((120, 70), (Wood, Ice));
    }

    /// <summary>Nobody knows of the first try that it came to nothing.</summary>
    [Fact]
    public void TwoLikeOffersAreTwo()
    {
        TheInbox.Offer(ben, new(Currency.ICE, 50), new(Currency.WOOD, 1));
        TheInbox.Load(true);
        Assert.Equal(100, Ice);
        TheInbox.Offer(ben, new(Currency.ICE, 50), new(Currency.WOOD, 1));
        Hear(static () => TheInbox.Count == 1);
        string? name = TheInbox.Items[0].Data.TradeId;
        TheInbox.Empty();
        Answer<bool>(done => trades.UpdateTrade(name, TradeTag.ACCEPTED, done));
        Fetch();
        Assert.Equal((101, 50), (Wood, Ice));
    }

    [Fact]
    public void ALetterThatWasAnsweredElsewhereIsAnsweredAndRead()
    {
        var item = Offer(wood: 20, ice: 30);
        int news = TheInbox.GetNewInboxCount();
        TheInbox.OnInboxUpdated.Listen(market, _ => news = TheInbox.GetNewInboxCount());
        Answer<bool>(done => new InboxWebService().UpdateInboxItem(item, InboxOptionTag.DECLINED, done));
        Assert.Equal((InboxOptionTag.PENDING, 1), (TheInbox.Items[0].Option, news));
        Fetch();
        Assert.Equal((InboxOptionTag.DECLINED, 0), (TheInbox.Items[0].Option, news));
        // Also if it comes only now.
        TheInbox.Items.Clear();
        Fetch();
        Assert.Equal((InboxOptionTag.DECLINED, 0), (TheInbox.Items[0].Option, news));
        // What has only arrived there is still news.
        TheInbox.Receive([
            new()
            {
                ID = "yes",
                Tag = InboxTag.FRIEND_ACCEPT,
                Option = InboxOptionTag.ACCEPTED,
            },
        ]);
        Assert.Equal(1, news);
    }

    /// <summary>She goes on with another game than the one in which she has heard of it.</summary>
    [Fact]
    public void AFriendIsFreeForAQuizAlsoIfTheResultWasReadElsewhere()
    {
        TheInbox.AddQuizMatchPlayer(ben);
        TheInbox.Receive([
            new()
            {
                ID = "result",
                Tag = InboxTag.QUIZ_FINISH,
                Option = InboxOptionTag.ACCEPTED,
                Data = { ChallengerId = me.Id, OpponentId = ben.Id },
            },
        ]);
        Assert.Empty(TheInbox.QuizMatchPlayerIDs!);
    }

    /// <summary>They are in the game that was left, which the server has.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void GoodsComeToNobodyElseWhoPlaysHereWhenTheServerAnswers(bool isGift)
    {
        if (isGift)
            Answer<TradeEntity?>(done => trades.CreateTrade(TradeEntity.GiftOfToday(ben.Id!, me.Id), done));
        var letter = isGift ? Fetch()![^1] : Offer(wood: 20, ice: 30);
        bool isOver = false;
        TheInbox.Answer(letter, true, _ => isOver = true);
        ThePlayer.ClearPlayer();
        CloudSaveManager.GetInstance().BeginAnew();
        CashManager.DoTransaction(Currency.ICE, 100, false);
        var purse = Belongings.Collect().m_Purse.ConvertAll(static q => (q.Currency, q.Amount));
        Hear(() => isOver);
        Assert.Equal(purse, Belongings.Collect().m_Purse.ConvertAll(static q => (q.Currency, q.Amount)));
        Assert.Equal(0, TheInbox.Count);
    }

    [Fact]
    public void WhatCantBeTradedCostsNothing()
    {
        var item = Offer(wood: 20, ice: 101);
        Assert.Equal(AnswerResult.CantPay, Answer<AnswerResult>(done => TheInbox.Answer(item, true, done)));
        // Nobody can be robbed by an offer.
        item = Offer(wood: -50, ice: 1);
        Assert.Equal(AnswerResult.Failed, Answer<AnswerResult>(done => TheInbox.Answer(item, true, done)));
        Assert.Equal(AnswerResult.Done, Answer<AnswerResult>(done => TheInbox.Answer(item, false, done)));
        Assert.Equal((100, 100), (Wood, Ice));
    }

    [Theory]
    [InlineData("3:5", true)]
    [InlineData("0:1500", true)]
    [InlineData("3:0", false)]
    [InlineData("2:5", false)]
    [InlineData("101:5", false)]
    [InlineData("200:5", false)]
    [InlineData("3:-5", false)]
    [InlineData("99:5", false)]
    [InlineData("wood", false)]
    public void OnlyResourcesAreTraded(string goods, bool isReadable) => Assert.Equal(isReadable, TradeEntity.FromCSV(goods) != null);

    [Fact]
    public void AnEmptyInboxRemembersWhoGotAGiftAndANewGameNothing()
    {
        TheInbox.AddGiftedPlayer(ben);
        TheInbox.GetEntity()!.m_Ledger.m_Paid["offer"] = new(Currency.WOOD, 5);
        TheInbox.Empty();
        Assert.Equal((ben.Id, 1), (Assert.Single(TheInbox.GiftedPlayerIDs!), TheInbox.GetEntity()!.m_Ledger.m_Paid.Count));
        TheInbox.Clear();
        Assert.Empty(TheInbox.GetEntity()!.m_Ledger.m_Paid);
        Assert.Empty(TheInbox.GiftedPlayerIDs!);
    }

    [Fact]
    public void AGameThatEndsBeforeTheAnswerGivesThePaymentBack()
    {
        var item = Offer(wood: 20, ice: 30);
        TheInbox.Answer(item, true, static _ => { });
        TheInbox.Offer(ben, new(Currency.WOOD, 10), new(Currency.ICE, 1));
        Assert.Equal((90, 70), (Wood, Ice));
        TheGame.Save();
        TheInbox.Load(true);
        Assert.Equal((100, 100, InboxOptionTag.PENDING), (Wood, Ice, TheInbox.Items[0].Option));
        TheInbox.Load(true);
        Assert.Equal(130, Ice);
    }

    /// <summary>The friend has the offer, and the player the goods again.</summary>
    [Theory]
    [InlineData(TradeTag.ACCEPTED, 90, 101)]
    [InlineData(TradeTag.DECLINED, 100, 100)]
    public void AnOfferThatStandsIsPaidAlsoIfTheGameEndedBeforeTheAnswer(TradeTag answer, int wood, int ice)
    {
        TheInbox.Offer(ben, new(Currency.WOOD, 10), new(Currency.ICE, 1));
        // As the disk has it; the answer itself comes to nobody.
        TheInbox.Load(true);
        Assert.Equal((100, 0), (Wood, TheInbox.Count));
        List<InboxEntity> letters = [];
        Hear(() => (letters = Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(ben.Id!, done))!).Count > 0);
        TheInbox.Items.Clear();
        Answer<bool>(done => trades.UpdateTrade(letters[0].Data.TradeId, answer, done));
        Fetch();
        Assert.Equal((wood, ice), (Wood, Ice));
    }

    [Fact]
    public void AGiftMovesNoGoods()
    {
        ThePlayer.UpdateFriendships([ben], FriendshipTag.ACCEPTED);
        Assert.True(Answer<bool, TradeEntity?>(done => ThePlayer.CreateTrade(ben, new(Currency.WOOD, 5), null, done)).Item1);
        Assert.Equal(
            (InboxTag.GIFT_REQUEST, "", ben),
            (TheInbox.Items[0].Tag, TheInbox.Items[0].Data.SenderTradeCSV, TheInbox.Items[0].Player)
        );
        Assert.Equal(1, TheAchievables.GetTrophy(AchievableTag.TROPHY_SOCIAL_GIFTS, 0)!.Value);
        Assert.Equal((false, null), Answer<bool, TradeEntity?>(done => ThePlayer.CreateGift(new() { Id = "nobody" }, done)));
        Assert.Equal(1, TheInbox.Count);
    }

    /// <summary>The giver is told that it has failed, and gives it again.</summary>
    [Fact]
    public void AGiftWhoseAnswerGotLostIsGivenOnce()
    {
        for (int tries = 0; tries < 2; tries++)
            Assert.True(Answer<bool, TradeEntity?>(done => ThePlayer.CreateGift(ben, done)).Item1);
        int Gifts() => Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(ben.Id!, done))!.Count;
        Assert.Equal(1, Gifts());
        now = now.AddDays(1);
        Answer<bool, TradeEntity?>(done => ThePlayer.CreateGift(ben, done));
        Assert.Equal(2, Gifts());
    }

    [Fact]
    public void AnOfferShowsBeforeTheServerHasIt()
    {
        TheInbox.Offer(ben, new(Currency.ICE, 5), new(Currency.WOOD, 1));
        Assert.Equal((0, "6:5"), (TheInbox.Count, Assert.Single(TheInbox.Letters).Data.SenderTradeCSV));
        Hear(static () => TheInbox.Count == 1);
        Assert.Single(TheInbox.Letters);
        TheInbox.Offer(new() { Id = "nobody" }, new(Currency.ICE, 5), new(Currency.WOOD, 1));
        Assert.Equal(2, TheInbox.Letters.Count());
        Hear(static () => TheInbox.Letters.Count() == 1);
        Assert.Equal(95, Ice);
    }

    [Fact]
    public void EachFriendGetsOneGiftADay()
    {
        var anna = Join("Anna");
        ThePlayer.UpdateFriendships([ben, anna], FriendshipTag.ACCEPTED);
        TheInbox.UpdateLastGiftDay();
        Assert.True(TheInbox.AddGiftedPlayer(ben));
        Assert.False(TheInbox.AddGiftedPlayer(ben));
        TheInbox.UpdateLastGiftDay();
        Assert.Equal([anna], TheInbox.GetGiftableFriends());
        now = now.AddDays(1);
        TheInbox.UpdateLastGiftDay();
        Assert.Equal([ben, anna], TheInbox.GetGiftableFriends());
    }

    [Theory]
    [InlineData("3 4 abc", 1)]
    [InlineData("3 2 3", 2)]
    [InlineData("1 2", 3)]
    public void OnlyABetterPlaceOfTheHomeStoreCounts(string places, int stars)
    {
        foreach (string place in places.Split(' '))
            TheInbox.Receive([
                new(
                    new()
                    {
                        Id = place + TheInbox.Count,
                        NotificationType = 50,
                        Data = new() { Standing = place },
                    }
                ),
            ]);
        Assert.Equal(stars, TheAchievables.GetTrophies(AchievableTag.TROPHY_HOME_BRANCH_WIN).Count(static t => t.IsComplete));
    }
}

/// <summary>A server at the end of a bad line.</summary>
public sealed class BadLineTests : OpenMarket
{
    readonly HttpListener server;

    public BadLineTests()
        : this(new($"http://127.0.0.1:{ServerCalls.FreePort()}/")) { }

    BadLineTests(Uri address)
        : base(null, address)
    {
        server = new();
        server.Prefixes.Add(address.ToString());
        server.Start();
        ThePlayer.SetPlayerId("me");
        ThePlayer.SetPlayerSubId("account");
    }

    public override void Dispose()
    {
        server.Close();
        base.Dispose();
    }

    /// <summary>Tells only the oldest letters before the line breaks.</summary>
    async Task Answer()
    {
        var first = await server.GetContextAsync();
        first.Response.Close("""[{"Id": "old", "NotificationType": 31, "Next": 7}]"""u8.ToArray(), willBlock: false);
        var second = await server.GetContextAsync();
        Assert.EndsWith("after=7", second.Request.RawUrl);
        second.Response.StatusCode = 500;
        second.Response.Close();
    }

    [Fact]
    public void WhatComesAfterALostPieceIsNotForgotten()
    {
        TheInbox.OnLoad(
            new()
            {
                m_Thrown = ["new"],
                m_Unsent = new() { ["newer"] = InboxOptionTag.ACCEPTED },
            }
        );
        var post = TheInbox.GetEntity()!;
        post.m_Ledger.m_Trades["trade"] = new() { m_Step = TradeStep.DONE, m_Player = "me" };
        var answering = Answer();
        bool isDone = false;
        TheInbox.DoUpdate(_ => isDone = true);
        Hear(() => isDone && answering.IsCompleted);
        Assert.True(answering.IsCompletedSuccessfully);
        Assert.Equal("old", Assert.Single(TheInbox.Items).ID);
        Assert.Equal((1, 1, 1), (post.m_Thrown.Count, post.m_Unsent.Count, post.m_Ledger.m_Trades.Count));
    }

    [Fact]
    public void AListThatWasLongOnItsWayBringsNoThrownLettersBack()
    {
        TheInbox.OnLoad(new() { m_Thrown = ["thrown"] });
        var lists = new List<List<InboxEntity>?>();
        var asked = Enumerable
            .Range(0, 2)
            .Select(i =>
            {
                TheInbox.DoUpdate(lists.Add);
                var question = server.GetContextAsync();
                Hear(() => question.IsCompleted);
                return question.Result.Response;
            })
            .ToList();
        asked[1].Close("[]"u8.ToArray(), willBlock: false);
        Hear(() => lists.Count == 1);
        asked[0].Close("""[{"Id": "thrown", "NotificationType": 31}]"""u8.ToArray(), willBlock: false);
        Hear(() => lists.Count == 2);
        Assert.Empty(TheInbox.Items);
    }
}

/// <summary>A server that goes on with an earlier copy of its file: it has yet to hear again what happened since.</summary>
public sealed class RestoredServerTests : OnlineHost
{
    readonly string file;
    readonly PlayerEntity me;
    readonly PlayerEntity ben;

    static (int Wood, int Ice) Goods => (CashManager.GetValue(Currency.WOOD), CashManager.GetValue(Currency.ICE));

    public RestoredServerTests()
        : this(Path.GetTempFileName()) { }

    RestoredServerTests(string file)
        : base(null, Backend.GameServer.Start(file: file).Result)
    {
        this.file = file;
        (me, ben) = (Join("Me"), Join("Ben"));
        ThePlayer.SetPlayerId(me.Id);
        ThePlayer.SetPlayerSubId(me.SubId);
        foreach (var currency in new[] { Currency.WOOD, Currency.ICE })
            CashManager.DoTransaction(currency, 100 - CashManager.GetValue(currency), false);
        Assert.True(TheGame.SaveMarket(market, 0, null));
    }

    List<InboxEntity>? Fetch() => Answer<List<InboxEntity>?>(done => TheInbox.DoUpdate(done));

    List<InboxEntity> PostOf(PlayerEntity player) =>
        Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(player.Id!, done))!;

    public override void Dispose()
    {
        base.Dispose();
        foreach (string left in Directory.GetFiles(Path.GetTempPath(), Path.GetFileName(file) + "*"))
            File.Delete(left);
    }

    void Write(string sql)
    {
        using var beside = new SqliteConnection($"Data Source={file};Pooling=false");
        beside.Open();
        using var command = beside.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    [Fact]
    public void OffersAndAnswersAreToldAgainAndMoveNothing()
    {
        // An answer.
        var offer = new TradeEntity(ben.Id, me.Id, [new(Currency.WOOD, 20)], [new(Currency.ICE, 30)]);
        Answer<TradeEntity?>(done => new TradeWebService().CreateTrade(offer, done));
        var letter = Fetch()![0];
        Answer<AnswerResult>(done => TheInbox.Answer(letter, true, done));
        Hear(static () => TheInbox.GetEntity()!.m_Unsent.Count == 0);
        Write("update trades set status = 0; delete from letters where type = 41; update letters set handled = 0");
        TheInbox.Items.Clear();
        Fetch();
        Hear(() => PostOf(ben) is [{ Tag: InboxTag.TRADE_ACCEPT }]);
        Assert.Equal(((120, 70), InboxOptionTag.ACCEPTED), (Goods, Assert.Single(TheInbox.Items).Option));

        // An offer, which is paid.
        TheInbox.Offer(ben, new(Currency.WOOD, 40), new(Currency.ICE, 5));
        Hear(() => PostOf(ben).Count == 2);
        TheInbox.Empty();
        Hear(static () => TheInbox.GetEntity()!.m_Ledger.m_Paid.Count == 0);
        Write("delete from trades; delete from letters");
        TheInbox.Load(true);
        Fetch();
        Hear(() => PostOf(ben).Count == 1);
        string? trade = PostOf(ben)[0].Data.TradeId;
        Answer<bool>(done => new TradeWebService().UpdateTrade(trade, TradeTag.ACCEPTED, done));
        Fetch();
        Assert.Equal((80, 75), Goods);
    }

    /// <summary>The friend, or the player at another computer, has been asked again and has thought better of it.</summary>
    [Theory]
    [InlineData(true, TradeTag.DECLINED, TradeTag.ACCEPTED)]
    [InlineData(true, TradeTag.ACCEPTED, TradeTag.DECLINED)]
    [InlineData(false, TradeTag.DECLINED, TradeTag.ACCEPTED)]
    [InlineData(false, TradeTag.ACCEPTED, TradeTag.DECLINED)]
    public void TheLatestAnswerHolds(bool isOwnOffer, TradeTag first, TradeTag second)
    {
        var offer = new TradeEntity(ben.Id, me.Id, [new(Currency.WOOD, 20)], [new(Currency.ICE, 30)]);
        if (isOwnOffer)
            TheInbox.Offer(ben, new(Currency.ICE, 30), new(Currency.WOOD, 20));
        else
            Answer<TradeEntity?>(done => new TradeWebService().CreateTrade(offer, done));
        Hear(() => PostOf(isOwnOffer ? ben : me).Count == 1);
        string trade = PostOf(isOwnOffer ? ben : me)[0].Data.TradeId!;
        foreach (var answer in new[] { first, second, second })
        {
            Write($"update trades set status = 0; delete from letters where type in (41, 42); update letters set handled = 0");
            Assert.True(Answer<bool>(done => new TradeWebService().UpdateTrade(trade, answer, done)));
            for (int i = 0; i < 2; i++)
                Fetch();
            Assert.Equal(answer == TradeTag.ACCEPTED ? (120, 70) : (100, 100), Goods);
            Hear(static () => TheInbox.GetEntity()!.m_Unsent.Count == 0);
        }
        Assert.All(TheInbox.Items.Where(static i => i.Tag == InboxTag.TRADE_REQUEST), i => Assert.Equal($"{second}", $"{i.Option}"));
    }
}

/// <summary>A server that others reach takes no request that is far too large.</summary>
public sealed class OpenServerPostTests() : OnlineHost(null, ServerCalls.Open().Result)
{
    [Fact]
    public void AFullInboxIsEmptied()
    {
        var (me, ben) = (Join("Me"), Join("Ben"));
        ThePlayer.SetPlayerId(me.Id);
        ThePlayer.SetPlayerSubId(me.SubId);
        Assert.True(TheGame.SaveMarket(market, 0, null));
        var friends = new FriendshipWebService();
        var tie = new FriendshipEntity { SenderId = ben.Id, RecipientId = me.Id };
        Answer<bool>(done => friends.AddFriend(tie, (isSent, _) => done(isSent)));
        Answer<bool>(done => ThePlayer.UpdateFriend(ben, FriendshipTag.ACCEPTED, (isSent, _) => done(isSent)));
        var offer = new TradeEntity(ben.Id, me.Id, [new(Currency.WOOD, 5)], [new(Currency.ICE, 3)]);
        Assert.NotNull(Answer<TradeEntity?>(done => new TradeWebService().CreateTrade(offer, done)));
        TheInbox.Receive([.. Enumerable.Range(0, 1200).Select(static i => new InboxEntity { ID = $"{i}", Tag = InboxTag.FRIEND_ACCEPT })]);
        Answer<List<InboxEntity>?>(done => TheInbox.DoUpdate(done));
        TheInbox.Empty();
        Hear(() =>
            Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(ben.Id!, done))![^1].Tag == InboxTag.TRADE_DECLINE
        );
    }
}
