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
}
