using Backend;
using Varoland;

namespace Journeys;

/// <summary>Two friends: letters, presents, and goods that change hands.</summary>
public sealed class PostJourney
{
    static UISocialMenu Menu => TheUI!.Find<UISocialMenu>()!;

    static int Purse(Currency currency) => CashManager.GetValue(currency);

    /// <summary>Anna, who has just signed in, and Ben, who plays somewhere else.</summary>
    static (Host Host, PlayerEntity Ben) Meet(GameServer server)
    {
        var host = Playing.Begin(31, server: server.Address);
        ThePlayer.SetPlayerName("Anna");
        ThePlayer.SetPlayerAvatarId(3);
        ThePlayer.SetPlayerSubId("account-anna");
        ThePlayer.CreatePlayer();
        PlayerEntity? ben = null;
        new UserWebService().CreateUser(
            new()
            {
                Name = "Ben",
                CountryCode = "GR",
                AvatarId = 5,
                SubId = "account-ben",
                MarketName = "Ben's Best",
            },
            made => ben = made
        );
        host.Hear(() => ben != null && ThePlayer.IsPlayerCreated);
        foreach (var currency in UIDialogTrade.RESOURCE_CURRENCIES)
            CashManager.DoTransaction(currency, 1250 - Purse(currency), false);
        host.CloseDialogs();
        return (host, ben!);
    }

    static void Offer(Host host, PlayerEntity from, Quantity[]? give, Quantity[]? ask)
    {
        bool isSent = false;
        new TradeWebService().CreateTrade(new(from.Id, ThePlayer.GetPlayerId(), give, ask), _ => isSent = true);
        host.Hear(() => isSent);
    }

    [Fact]
    public async Task LettersAreAnswered()
    {
        await using var server = await GameServer.Start();
        var (host, ben) = Meet(server);
        host.Hand.Click("Button6");
        host.Hear(() => host.Hand.Sees("No post today"));
        host.Hand.Wait(0.6);
        host.Keep("post-1-empty");
        host.Hand.Press(Key.Escape);
        bool isAsked = false;
        new FriendshipWebService().AddFriend(new() { SenderId = ben.Id, RecipientId = ThePlayer.GetPlayerId() }, (_, _) => isAsked = true);
        host.Hear(() => isAsked);
        Offer(host, ben, null, null);
        Offer(host, ben, [new(Currency.WOOD, 40)], [new(Currency.ICE, 25)]);
        Offer(host, ben, [new(Currency.GLAS, 5)], [new(Currency.MONEY, 9000)]);

        host.Hand.Wait(0.6);
        host.Hand.Click("Button6");
        host.Hear(() => host.Hand.Sees("would like to be your friend."));
        host.Hand.Wait(0.5);
        host.Keep("post-2-letters");

        // A friend.
        host.Hand.Click(Letter("friend").Find("Btn_Positive")!);
        host.Hear(() => ThePlayer.HasFriends);
        Assert.Equal(UIInboxItem.LAYOUT_OPTION_ACCEPTED, Letter("friend").Get<UIInboxItem>()!.CurrentOptionLayout);

        // A trade, also for who has no time to wait for it.
        host.Hand.Click(Letter("40").Find("Btn_Positive")!);
        host.Hand.Press(Key.Escape);
        host.Hear(() => Purse(Currency.WOOD) == 1290);
        host.Hand.Wait(0.5);
        host.Hand.Click("Button6");
        host.Hand.Wait(0.5);
        Assert.Equal(1225, Purse(Currency.ICE));

        // A present.
        host.Hand.Click(Letter("present").Find("Btn_Open")!);
        host.Hear(() => TheUI!.Find<UIDialogPresent>() is { IsActive: true });
        host.Hand.Wait(0.8);
        host.Unwrap("post-3-present");
        host.Keep("post-4-answered");

        // What can't be paid is said, and the offer stays.
        host.Hand.Click(Letter("9,000").Find("Btn_Positive")!);
        host.Hand.Wait(0.8);
        host.Keep("post-5-too-dear");
        Assert.True(TheUI!.Find<UIDialogMissing>() is { IsActive: true });
        host.CloseDialogs();
        host.Hand.Click("Toggle2");
        host.Hand.Wait(0.5);
        host.Keep("post-6-trades");
        host.Hand.Click(Letter("9,000").Find("Btn_Negative")!);
        host.Hear(() => host.Hand.Sees("Declined"));

        // A letter is new until the inbox is looked at.
        Offer(host, ben, null, null);
        bool isThere = false;
        TheInbox.DoUpdate(_ => isThere = true);
        host.Hear(() => isThere);
        host.Hand.Wait(0.5);
        Assert.True(TheInbox.HasNew);
        host.Hand.Click("Toggle0");
        host.Hand.Wait(0.5);
        Assert.False(TheInbox.HasNew);

        // Letters are thrown away only by somebody who means it.
        Empty("NoButton");
        Assert.False(TheInbox.IsEmpty);
        Empty("YesButton");
        Assert.True(TheInbox.IsEmpty);
        host.End();

        void Empty(string answer)
        {
            host.Hand.Click("Clear");
            host.Hand.Wait(0.8);
            host.Keep("post-7-empty");
            host.Hand.Click(answer);
            host.Hand.Wait(0.8);
        }
    }

    [Fact]
    public async Task EveryPageTellsWhatFriendsDo()
    {
        await using var server = await GameServer.Start();
        var (host, ben) = Meet(server);
        TheGame.Market!.UI_ADAPTER.SetSocialMenuVisibility(true, UISocialMenu.TAB_FRIENDS, 0);
        host.Hear(() => host.Hand.Sees("It’s quiet here"));
        host.Befriend(ben);
        host.Hear(() => host.Hand.Sees("Ben's Best"));

        Assert.False(Menu.Toggles[UISocialMenu.TAB_INBOX].IsNew);
        Offer(host, ben, [new(Currency.WOOD, 40)], [new(Currency.ICE, 25)]);
        TheInbox.LoadPost();
        host.Hear(() => Menu.Toggles[UISocialMenu.TAB_INBOX].IsNew);

        bool hasLeft = false;
        new FriendshipWebService().RemoveFriend(new() { SenderId = ben.Id, RecipientId = ThePlayer.GetPlayerId() }, isRemoved =>
            hasLeft = isRemoved
        );
        host.Hear(() => hasLeft);
        TheInbox.LoadPost();
        host.Hear(() => host.Hand.Sees("It’s quiet here"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task WhatThePlayerHasFoundIsNoNews(bool isMenuOpen)
    {
        await using var server = await GameServer.Start();
        var (host, ben) = Meet(server);
        host.Befriend(ben);
        Offer(host, ben, null, null);
        TheInbox.LoadPost();
        host.Hear(static () => TheInbox.HasNew);
        var present = TheInbox.Items[^1];
        var screens = TheGame.Market!.UI_ADAPTER;
        if (isMenuOpen)
            screens.SetMainMenuVisibility(true, UIMainMenu.TAB_MARKET, 0);
        CloudMessagingManager.GetInstance().Receive(new("Ben", "News", present.Tag, present));
        if (isMenuOpen)
            screens.SetMainMenuVisibility(false, -1, 0);
        else
            host.Hand.Until(() => host.Hand.Sees("News"));
        screens.SetSocialMenuVisibility(true, UISocialMenu.TAB_TRADE, 0);
        host.Hand.Wait(0.5);
        Assert.True(Menu.Toggles[UISocialMenu.TAB_INBOX].IsNew);
        host.Hand.Click("Btn_Open");
        host.Hear(static () => TheUI!.Find<UIDialogPresent>() is { IsActive: true });
        host.Hand.Wait(0.8);
        host.Unwrap();
        Assert.False(Menu.Toggles[UISocialMenu.TAB_INBOX].IsNew);
        host.Hand.Press(Key.Escape);
        for (int i = 0; i < 40; i++)
        {
            host.Hand.Wait(0.1);
            Assert.False(host.Hand.Sees("News"));
        }
        host.End();
    }

    [Fact]
    public async Task WhatCantBeSentCostsNothing()
    {
        await using var server = await GameServer.Start();
        var (host, _) = Meet(server);
        var gone = new PlayerEntity { Id = "gone", Name = "Carl" };
        ThePlayer.UpdateFriendships([gone], FriendshipTag.ACCEPTED);
        var inbox = TheInbox;
        TheDialogs.CreateTradeDialog(UIDialogTrade.TYPE_TRADE, gone);
        host.Hand.Wait(0.5);
        host.Hand.Click("Apply");
        Assert.Equal(1249, Purse(Currency.VARO_POINTS));
        host.Hear(() => Purse(Currency.VARO_POINTS) == 1250);
        TheDialogs.CreateTradeDialog(UIDialogTrade.TYPE_GIFT, gone);
        host.Hand.Wait(0.5);
        host.Hand.Click("Apply");
        Assert.Empty(inbox.GetGiftableFriends());
        host.Hear(() => inbox.GetGiftableFriends().Count == 1);
        Assert.True(inbox.IsEmpty);
        host.End();
    }

    static SceneObject Letter(string word) =>
        Menu.AllBelow<UIInboxItem>()
            .Select(static l => l.Object)
            .First(l => l.Find("Hint")!.Get<Text>()!.Value.Contains(word, StringComparison.Ordinal));

    [Fact]
    public async Task AnOfferIsMade()
    {
        await using var server = await GameServer.Start();
        var (host, ben) = Meet(server);
        host.Befriend(ben);
        host.Hand.Click("Button6");
        host.Hand.Wait(0.5);
        host.Hand.Click("Toggle2");
        host.Hand.Wait(0.5);
        host.Keep("trade-1-empty");
        host.Hand.Click("NewTrade");
        host.Hand.Wait(0.8);
        host.Keep("trade-2-offer");
        host.Hand.Click(TheUI!.Find<UIDialogTrade>()!.Object.Find("Send")!.Find("Currency")!);
        host.Hand.Wait(0.4);
        host.Keep("trade-3-goods");
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.3);
        Write("Send", "2000");
        Write("Receive", "300");
        host.Hand.Wait(0.3);
        host.Keep("trade-4-filled");
        // Nobody offers more than they have.
        host.Hand.Click("Apply");
        host.Hear(() => TheInbox.Count == 1);
        Assert.Equal((0, 1250), (Purse(Currency.VARO_POINTS), Purse(Currency.MONEY)));
        host.Hand.Wait(0.5);
        Assert.Single(Menu.AllBelow<UIInboxItem>());

        // The way leads back to where it began, also for presents.
        host.Hand.Click("Toggle1");
        host.Hand.Wait(0.5);
        host.Hand.Click(Menu.Below<UIFriendsItem>()!.Object.Find("Btn_Gift")!);
        host.Hand.Wait(0.8);
        host.Keep("trade-5-gift");
        host.Hand.Click("Apply");
        host.Hand.Wait(0.5);
        host.Keep("trade-5-friends");
        Assert.Equal(UISocialMenu.TAB_FRIENDS, Menu.GetCurrentTab());
        Assert.False(Menu.Below<UIFriendsItem>()!.Object.Find("Btn_Gift")!.Get<Button>()!.Interactable);
        host.Hear(() => TheInbox.Count == 2);
        host.Hand.Click("Toggle2");
        host.Hand.Wait(0.3);
        host.Hand.Click("Sent");
        host.Hand.Wait(0.5);
        host.Keep("trade-6-sent");
        Assert.Equal((2, false), (Menu.AllBelow<UIInboxItem>().Count, Menu.Object.Find("NewGift")!.Get<Button>()!.Interactable));

        // Ben agrees.
        bool isAnswered = false;
        new TradeWebService().UpdateTrade(TheInbox.Items[0].Data.TradeId, TradeTag.ACCEPTED, _ => isAnswered = true);
        host.Hear(() => isAnswered);
        host.Hand.Click("Refresh");
        host.Hear(() => host.Hand.Sees("Done"));
        host.Hand.Wait(0.5);
        host.CloseDialogs();
        host.Keep("trade-7-agreed");
        Assert.Equal((0, 1550), (Purse(Currency.VARO_POINTS), Purse(Currency.MONEY)));
        host.End();

        void Write(string side, string amount)
        {
            var field = TheUI!.Find<UIDialogTrade>()!.Object.Find(side)!.Find("Amount")!;
            field.Get<InputField>()!.Text = "";
            host.Hand.Click(field);
            host.Hand.Type(amount);
            host.Hand.Press(Key.Return);
        }
    }

    [Fact]
    public async Task FriendsPlayAQuiz()
    {
        await using var server = await GameServer.Start();
        var (host, ben) = Meet(server);
        host.Befriend(ben);
        string anna = ThePlayer.GetPlayerId();
        var service = new QuizWebService();
        Publish(
            new()
            {
                ChallengerId = ben.Id,
                OpponentId = anna,
                ChallengerScore = 500,
            },
            QuizMatchTag.PENDING
        );
        host.Hand.Click("Button6");
        host.Hand.Wait(0.5);
        host.Hand.Click("Refresh");
        host.Hear(() => host.Hand.Sees("challenges you to a quiz."));
        host.Hand.Click("Btn_Positive");
        host.Hear(() => TheUI!.Find<UIQuizGame>() is { IsActive: true });
        Assert.Equal((false, "Ben"), (Menu.IsActive, QuizManager.GetInstance().CurrentOpponent!.Name));
        // Whoever leaves has played: the result comes with the server's answer.
        TheGame.Market!.UI_ADAPTER.SetQuizGameVisibility(false, 0, []);
        host.Hear(() => TheUI!.Find<UIDialogQuizGame>() is { IsActive: true });
        host.CloseDialogs();

        // Two matches that Anna opened are over: she hears of one after the other, also if the game was closed between.
        foreach (int points in new[] { 250, 750 })
        {
            var match = Publish(
                new()
                {
                    ChallengerId = anna,
                    OpponentId = ben.Id,
                    ChallengerScore = 500,
                },
                QuizMatchTag.PENDING
            );
            match.OpponentScore = points;
            Publish(match, QuizMatchTag.FINISHED);
        }
        TheInbox.DoUpdate();
        host.Hear(static () => Results() == 2);
        // She may throw the letters away before she has seen the results.
        TheInbox.Empty();
        for (int left = 2; left > 0; left--)
        {
            // The quiz that she left has a result, too, and each a present.
            host.Hear(static () =>
            {
                if (TheUI!.Find<UIDialogQuizGame>() is { IsActive: true })
                    return true;
                TheDialogs.Cancel();
                return false;
            });
            host.Hand.Wait(0.6);
            host.Keep("post-7-result");
            // Should the power go now, she hasn't had her present.
            Assert.Equal(left, Results());
            TheDialogs.Cancel();
            Assert.Equal(left - 1, Results());
        }
        host.End();

        static int Results() => TheInbox.Items.Count(static i => i is { Tag: InboxTag.QUIZ_FINISH, Option: InboxOptionTag.PENDING });

        QuizMatchEntity Publish(QuizMatchEntity match, QuizMatchTag state)
        {
            bool isDone = false;
            if (match.Id > 0)
                service.PublishMultiplayerQuiz(match, state, _ => isDone = true);
            else
                service.GetMultiplayerQuiz(match, _ => service.PublishMultiplayerQuiz(match, state, _ => isDone = true));
            host.Hear(() => isDone);
            return match;
        }
    }
}
