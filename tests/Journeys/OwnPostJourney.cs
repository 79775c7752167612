using Varoland;

namespace Journeys;

/// <summary>Evenings without the server, at which others speak: it has its post still to come, and to forget.</summary>
public sealed class OwnPostJourney : IDisposable
{
    readonly Household household = new() { IsCalm = false };

    Computer Anna => household.Laptop;
    Computer Ben => household.Ben;

    public void Dispose() => household.Dispose();

    void Play(Action? deeds = null, bool isAlone = false)
    {
        household.BeginDay();
        Anna.Open(isAlone);
        Anna.Settle();
        deeds?.Invoke();
        if (!Anna.IsOn)
            return;
        Anna.Settle();
        Anna.Quit();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEveningAloneMovesNoGoodsAgain(bool isOwnOffer)
    {
        if (isOwnOffer)
        {
            Play(() => Anna.Offer(40, 5));
            Ben.AnswerAll(true);
        }
        else
        {
            Ben.Offer(40, 5);
            Ben.Settle();
        }
        (int, int) agreed = isOwnOffer ? (60, 105) : (140, 95);
        Play(() =>
        {
            Anna.AnswerAll(true);
            Assert.Equal(agreed, Anna.Goods);
            Anna.EmptyPost();
        });
        Play(isAlone: true);
        Play(() =>
        {
            Anna.FetchPost();
            Assert.Equal(agreed, Anna.Goods);
        });
    }

    /// <summary>The server hasn't heard of either.</summary>
    [Fact]
    public void WhatWasOpenedOrThrownAwayDoesNotComeBackAfterAnEveningAlone()
    {
        Ben.Offer(1, 1);
        Ben.Settle();
        Play(() =>
        {
            Anna.FetchPost();
            Assert.Single(Anna.OpenLetters);
            household.Server.Is = FickleServer.Mood.Refusing;
            Anna.EmptyPost();
            household.Server.Is = FickleServer.Mood.Honest;
            Ben.Give();
            Anna.FetchPost();
            household.Server.Is = FickleServer.Mood.Refusing;
            Anna.Host.Enter();
            var present = Anna.OpenLetters.Single();
            TheInbox.UpdateInboxItem(present, InboxOptionTag.ACCEPTED);
            Anna.Kill();
        });
        household.Server.Is = FickleServer.Mood.Honest;
        Play(isAlone: true);
        Play(() =>
        {
            Anna.FetchPost();
            Assert.Empty(Anna.OpenLetters);
        });
    }

    /// <summary>The game goes from one home to another, and back to the server between.</summary>
    [Fact]
    public void TradesWithNeighboursMoveNoGoodsAgainEither()
    {
        var goods = Anna.Look(() => Anna.Goods);
        Play(isAlone: true, deeds: () =>
        {
            var marta = Anna.Ask<List<PlayerEntity>?>(static done => ThePlayer.SearchPlayers("Marta", done))![0];
            Anna.Ask<bool>(done => ThePlayer.AddFriend(marta, false, (isSent, _) => done(isSent)));
            Anna.Await(static () => ThePlayer.HasFriends);
            Anna.Offer(3, 1);
            Anna.Settle();
            Anna.FetchPost();
        });
        goods = (goods.Wood - 3, goods.Ice + 1);
        foreach (bool isAlone in new[] { false, true, false, true, false })
        foreach (var computer in household.Annas)
        {
            household.BeginDay();
            computer.Open(isAlone);
            computer.Settle();
            computer.FetchPost();
            household.AssertThat(goods == computer.Goods, $"{computer.Name} has {computer.Goods} in place of {goods}");
            computer.EmptyPost();
            computer.Quit();
        }
    }
}
