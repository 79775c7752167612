namespace Varoland.Tests;

/// <summary>What somebody has played on one computer is never given up for another one's game without a question.</summary>
public sealed class PlayingTests : OpenMarket
{
    /// <summary>Else they would be asked which of two games to keep, as customers came while another computer's game was played.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(5)]
    public void WhoOnlyWatchesHasNotPlayed(int level)
    {
        LetPeopleIn();
        Open(DemoMarket.Create(level));
        Tutorial.Skip();
        TheGame.PassiveMode = false;
        ThePeople.Controller.IsSpawnEnabled = true;
        host.Run(1);
        Assert.True(TheGame.SaveMarket(market, 0, null));
        for (int minute = 1; minute <= 10; minute++)
        {
            host.Run(60);
            Assert.False(TheGame.Progress.HasPlayed, $"In minute {minute}");
        }
        Assert.True(TheGame.Progress.HasEarned);
    }

    [Theory]
    [InlineData("the market's name", true)]
    [InlineData("the home branch", true)]
    [InlineData("a colleague's job", true)]
    [InlineData("the sign's product", true)]
    [InlineData("goods from the player", true)]
    [InlineData("goods from the staff", false)]
    [InlineData("money for the time away", false)]
    [InlineData("the product of the next month", false)]
    [InlineData("goods that a friend didn't want", false)]
    [InlineData("a quest that colleagues have finished", false)]
    [InlineData("a quest that customers have finished at the till", false)]
    [InlineData("nothing", null)]
    public void WhateverThePlayerChangesCounts(string what, bool? isPlaying)
    {
        Open(DemoMarket.Create(5));
        Tutorial.Skip();
        var (shelf, colleague) = (
            TheFloor.GetElements<Shelf>().Find(static s => s.Type == ProductGroup.FRUITS_AND_VEGETABLES)!,
            ThePeople.Staff[0]
        );
        shelf.Amount = 0;
        colleague.JobConstraint = Intent.FILL_UP;
        CashManager.DoTransaction(Currency.MONEY, 10_000, false);
        host.Run(1);
        Assert.True(TheGame.SaveMarket(market, 0, null));
        var played = now;
        now = now.AddMinutes(1);
        long before = TheGame.SaveNumber;
        switch (what)
        {
            case "the market's name":
                market.Name = "New corner";
                break;
            case "the home branch":
                ThePlayer.SetStoreID("DE0101");
                break;
            case "a colleague's job":
                colleague.JobConstraint = Intent.CLEAN_UP;
                break;
            case "the sign's product":
                var sign = market.Environment!.Advertisement!;
                sign.LastSelectedProductIndex++;
                sign.Apply();
                break;
            case "goods from the player":
                Assert.Null(Deals.FillUp(shelf));
                break;
            case "goods from the staff":
                shelf.FillUp(colleague, true);
                host.Run(5);
                Assert.True(shelf.IsFull);
                break;
            case "money for the time away":
                GameManager.WithoutPlaying(static () => CashManager.DoTransaction(Currency.MONEY, 50, false));
                break;
            case "the product of the next month":
                market.Observer.OnPause();
                now = now.AddMonths(1);
                market.Observer.OnResume();
                break;
            case "a quest that colleagues have finished" or "a quest that customers have finished at the till":
                TheAchievables.ValidateDaily();
                TheAchievables.DailyQuest!.Value = 0;
                var quest = TheAchievables.DailyQuest;
                // What is sold, paid and counted there is told together.
                using (what.Contains("till") ? new Deed() : null)
                    Assert.True(TheAchievables.Increment(quest.Tag, quest.Trigger, useAsValue: true, quest.SubTag));
                break;
            case "goods that a friend didn't want":
                var trade = new TradeEntity(ThePlayer.GetPlayerId(), "ben", [new(Currency.MONEY, 10)], [new(Currency.WOOD, 5)]);
                var letter = trade.ToInboxEntity(0, new());
                (letter.ID, letter.Tag) = ("letter", InboxTag.TRADE_DECLINE);
                TheInbox.GetEntity()!.m_Ledger.Confirm(trade.ID!, trade);
                int money = CashManager.GetValue(Currency.MONEY);
                TheInbox.Receive([letter]);
                Assert.Equal(money + 10, CashManager.GetValue(Currency.MONEY));
                break;
        }
        Assert.Equal(
            (isPlaying == true, isPlaying != null),
            (TheGame.Progress.HasPlayedSince(before), TheGame.Progress.HasChangedSince(before))
        );
        // Saving makes no difference, and the player can be told when it was.
        Assert.True(TheGame.SaveMarket(market, 0, null));
        Assert.Equal(
            (isPlaying == true, isPlaying != null),
            (TheGame.Progress.HasPlayedSince(before), TheGame.Progress.HasChangedSince(before))
        );
        Assert.Equal(isPlaying == true ? now : played, TheGame.LatestPlay);
    }
}
