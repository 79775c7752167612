using Backend;

namespace Varoland.Tests;

public sealed class ServicesTests : OnlineHost
{
    [Fact]
    public void APlayerIsKeptAndFound()
    {
        var made = Join("Änne");
        made.Currencies[Currency.MONEY] = 1500;
        made.AvatarId = -1;
        Assert.True(Answer<bool>(done => new UserWebService().UpdateUser(made, done)));
        var (isKnown, found) = Answer<bool, PlayerEntity?>(done => new UserWebService().GetUserProfile("sub-Änne", done));
        Assert.True(isKnown);
        Assert.Equal((made.Id, "Änne", 1500, -1), (found!.Id, found.Name, found.Currencies[Currency.MONEY], found.AvatarId));
        Assert.Equal((true, null), Answer<bool, PlayerEntity?>(done => new UserWebService().GetUser("nobody", done)));
        Assert.True(GameClock.GetInstance().ServerTimestamp > 0);
    }

    [Fact]
    public async Task WhatTheGameDidNotSignIsRefused()
    {
        var address = new Uri(host.Options.Server!, "/api/highscore/toplist?marketStage=1");
        var answer = await host.Web.Send(new("GET", address) { Headers = [("Authorization", "Token")] });
        Assert.Equal(401, answer!.Status);
    }

    [Theory]
    [InlineData("Zoé Müller", "zoe mul")]
    [InlineData("Łukasz", "LUK")]
    [InlineData("Σπύρος", "σπυρ")]
    [InlineData("Zoe", "zoé")]
    public void WhoeverWritesANameWithoutItsMarksFindsIt(string name, string text)
    {
        Join("Anna");
        Join(name);
        Assert.Equal(
            name,
            Assert.Single(Answer<PlayerListEntity?>(done => new FriendshipWebService().SearchFriends(text, done))!.Data).Name
        );
    }

    [Fact]
    public void FriendsFindEachOther()
    {
        var (anna, ben) = (Join("Anna"), Join("Ben"));
        var service = new FriendshipWebService();
        var found = Answer<PlayerListEntity?>(done => service.SearchFriends("ben", done))!.Data;
        Assert.Equal(ben.Id, Assert.Single(found).Id);
        Assert.Equal("", found[0].SubId);

        var tie = new FriendshipEntity { SenderId = anna.Id, RecipientId = ben.Id };
        Assert.Equal((true, tie), Answer<bool, FriendshipEntity?>(done => service.AddFriend(tie, done)));
        Assert.Empty(Answer<PlayerListEntity?>(done => service.GetFriends(anna.Id!, done))!.Data);

        var asked = Assert.Single(InboxOf(ben));
        Assert.Equal((InboxTag.FRIEND_REQUEST, anna.Id), (asked.Tag, asked.Player!.Id));
        Assert.True(Answer<bool>(done => new InboxWebService().UpdateInboxItem(asked, InboxOptionTag.ACCEPTED, done)));
        Assert.Equal(InboxOptionTag.ACCEPTED, InboxOf(ben)[0].Option);

        var answer = new FriendshipEntity
        {
            SenderId = ben.Id,
            RecipientId = anna.Id,
            State = FriendshipTag.ACCEPTED,
        };
        Answer<bool, FriendshipEntity?>(done => service.UpdateFriend(answer, done));
        var friend = Assert.Single(Answer<PlayerListEntity?>(done => service.GetFriends(anna.Id!, done))!.Data);
        var ranked = Ranks(ben.MarketLevel, ben.Id, "").Find(p => p.Id == ben.Id)!;
        Assert.Equal((ben.Id, ranked.Position), (friend.Id, friend.Position));
        Assert.Equal(InboxTag.FRIEND_ACCEPT, Assert.Single(InboxOf(anna)).Tag);

        Assert.True(Answer<bool>(done => service.RemoveFriend(tie, done)));
        // Gone is gone, whoever cut it.
        Assert.True(Answer<bool>(done => service.RemoveFriend(tie, done)));
    }

    [Fact]
    public void WhoeverAskEachOtherAreFriends()
    {
        var (anna, ben) = (Join("Anna"), Join("Ben"));
        foreach (var (sender, recipient) in new[] { (anna, ben), (ben, anna) })
            Answer<bool, FriendshipEntity?>(done =>
                new FriendshipWebService().AddFriend(new() { SenderId = sender.Id, RecipientId = recipient.Id }, done)
            );
        var friend = Assert.Single(Answer<PlayerListEntity?>(done => new FriendshipWebService().GetFriends(anna.Id!, done))!.Data);
        Assert.Equal(ben.Id, friend.Id);
        Assert.Equal([InboxTag.FRIEND_ACCEPT], InboxOf(anna).Select(static i => i.Tag));
        Assert.Equal(
            [(InboxTag.FRIEND_REQUEST, InboxOptionTag.ACCEPTED), (InboxTag.FRIEND_ACCEPT, InboxOptionTag.PENDING)],
            InboxOf(ben).Select(static i => (i.Tag, i.Option))
        );
    }

    List<InboxEntity> InboxOf(PlayerEntity player) =>
        Answer<List<InboxEntity>?>(done => new InboxWebService().GetInboxList(player.Id!, done))!;

    [Fact]
    public void ATradeIsAnsweredOnce()
    {
        var (anna, ben) = (Join("Anna"), Join("Ben"));
        var service = new TradeWebService();
        var offer = new TradeEntity(anna.Id, ben.Id, [new(Currency.WOOD, 5)], [new(Currency.ICE, 3)]);
        Assert.Same(offer, Answer<TradeEntity?>(done => service.CreateTrade(offer, done)));

        var seen = new TradeEntity(Assert.Single(InboxOf(ben)));
        Assert.Equal((offer.ID, offer, false), (seen.ID, seen, seen.IsGift));
        Assert.Equal("[[ICE: 3]]", seen.RecipientTradeValue.ToCString());

        Assert.True(Answer<bool>(done => service.UpdateTrade(seen.ID, TradeTag.ACCEPTED, done)));
        Assert.False(Answer<bool>(done => service.UpdateTrade(seen.ID, TradeTag.DECLINED, done)));
        Assert.Equal(InboxTag.TRADE_ACCEPT, Assert.Single(InboxOf(anna)).Tag);
    }

    [Theory]
    [InlineData(Currency.VARO_POINTS, 1, Currency.MONEY, 999_999, false)]
    [InlineData(Currency.VARO_POINTS, 1, Currency.MONEY, 3, true)]
    [InlineData(Currency.MONEY, 5, Currency.VARO_POINTS, 1, false)]
    [InlineData(Currency.MONEY, 1000, Currency.GLAS, 1, true)]
    [InlineData(Currency.WOOD, 3, Currency.ICE, 3, true)]
    [InlineData(Currency.WOOD, 3, Currency.ICE, 4, false)]
    [InlineData(Currency.WOOD, 9, Currency.SCORE, 1, false)]
    public void NeighboursAgreeToWhatIsFair(Currency given, int giving, Currency asked, int asking, bool isFair)
    {
        var anna = Join("Anna");
        var marta = Answer<PlayerListEntity?>(static done => new FriendshipWebService().SearchFriends("Marta", done))!.Data[0];
        var offer = new TradeEntity(anna.Id, marta.Id, [new(given, giving)], [new(asked, asking)]);
        Answer<TradeEntity?>(done => new TradeWebService().CreateTrade(offer, done));
        Assert.Equal(isFair ? InboxTag.TRADE_ACCEPT : InboxTag.TRADE_DECLINE, InboxOf(anna)[0].Tag);
    }

    /// <summary>Who says no offers what would do: more for the same or, if that asked too much, the same for less.</summary>
    [Theory]
    [InlineData(4, 5, true)]
    [InlineData(1, 5, false)]
    public void NeighboursSayWhatWouldDo(int wood, int ice, bool isMore)
    {
        var anna = Join("Anna");
        var marta = Answer<PlayerListEntity?>(static done => new FriendshipWebService().SearchFriends("Marta", done))!.Data[0];
        var offer = new TradeEntity(anna.Id, marta.Id, [new(Currency.WOOD, wood)], [new(Currency.ICE, ice)]);
        Answer<TradeEntity?>(done => new TradeWebService().CreateTrade(offer, done));
        var better = new TradeEntity(InboxOf(anna)[1]);
        int fair = isMore ? ice : wood;
        Assert.Equal(
            (marta.Id, $"[[ICE: {fair}]]", $"[[WOOD: {fair}]]"),
            (better.SenderId, better.SenderTradeValue.ToCString(), better.RecipientTradeValue.ToCString())
        );
        Assert.True(Answer<bool>(done => new TradeWebService().UpdateTrade(better.ID, TradeTag.ACCEPTED, done)));
    }

    [Fact]
    public void TheBestStandFirst()
    {
        foreach (int i in Enumerable.Range(1, 4))
            Join("P" + i, i == 2 ? "AT" : "DE", score: 100_000 * i);
        var best = Ranks(2, null, "DE");
        Assert.Equal(["P4", "P3", "P1"], best.Take(3).Select(static p => p.Name));
        Assert.Equal([1, 2, 3], best.Take(3).Select(static p => p.Position));
        Assert.Equal("P4", Ranks(0, best[2].Id, null)[0].Name);
        Assert.Contains(Ranks(0, best[2].Id, null), static p => p.Name == "P2");
        Assert.DoesNotContain(Ranks(0, best[2].Id, "DE"), static p => p.Name == "P2");
    }

    List<PlayerEntity> Ranks(int level, string? userId, string? country) =>
        Answer<PlayerListEntity?>(done => new LeaderboardWebService().GetLeaderboard(level, userId, country, done))!.Data;

    [Fact]
    public void FilmsAreOffered()
    {
        var heard = new List<string>();
        var component = new Nothing();
        Make("Asker", component);
        var films = Answer<VideoAdService.JsonCommercialVideosList?>(done =>
            component.StartRoutine(
                new VideoAdService(VaroWebService.ENDPOINT_LIVE).GetCommercialVideoByCountry(
                    CountryCode.DE,
                    new()
                    {
                        OnStartLoading = () => heard.Add("started"),
                        OnFinishedLoading = () => heard.Add("finished"),
                        OnResult = done,
                    }
                )
            )
        );
        Assert.Equal(["started", "finished"], heard);
        Assert.StartsWith("http", films!.Data![0].Url);
    }

    sealed class Nothing : Component;

    [Fact]
    public void AServerThatIsGoneIsNoTrouble()
    {
        var nobody = new Endpoint("", "127.0.0.1:1", "", false);
        Assert.Null(Answer<PlayerEntity?>(done => new UserWebService { Endpoint = nobody }.CreateUser(new(), done)));
        Assert.Equal((false, null), Answer<bool, PlayerEntity?>(done => new UserWebService { Endpoint = nobody }.GetUser("1", done)));
    }
}
