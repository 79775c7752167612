using Varoland;

namespace Journeys;

/// <summary>Anna has friends at two servers, and goes to both with one game: wherever it was played last, it goes on.</summary>
public sealed class TwoClubsJourney : IDisposable
{
    readonly Household household = new() { IsCalm = false };

    Computer Laptop => household.Laptop;
    Computer Desktop => household.Desktop;

    public void Dispose() => household.Dispose();

    /// <summary>An evening after which nothing is missing and nobody was asked.</summary>
    void Play(Computer computer, bool isOther = false, Action? deeds = null)
    {
        household.BeginDay();
        household.GoTo(isOther);
        computer.Open();
        computer.Settle();
        if (!ThePlayer.IsSignedIn)
            household.SignIn(computer);
        household.AssertWhole(computer);
        deeds?.Invoke();
        household.AssertThat(household.Questions == 0, "There was a needless question");
        computer.Quit();
    }

    [Fact]
    public void WhoeverSignsOutAtOneAndInAgainIsKnownAtTheOther()
    {
        Play(Laptop, deeds: () => household.Buy(Laptop));
        Play(Laptop, isOther: true, () =>
        {
            household.Buy(Laptop);
            household.SignOut(Laptop);
            household.SignIn(Laptop);
        });
        household.BeginDay();
        household.GoTo(isOther: false);
        Laptop.Open();
        household.AssertThat(ThePlayer.IsSignedIn, "She is a stranger");
        Laptop.Quit();
        Play(Laptop);
    }

    [Fact]
    public void WhoeverSpendsManyWeeksAtOneIsKnownAtTheOther()
    {
        Play(Laptop);
        Play(Laptop, isOther: true, () => household.Buy(Laptop));
        Play(Laptop, deeds: () =>
        {
            household.Buy(Laptop);
            Laptop.Settle();
            Laptop.Host.SendManyCopies();
        });
        household.BeginDay();
        household.GoTo(isOther: true);
        Laptop.Open();
        household.AssertThat(ThePlayer.IsSignedIn, "She is a stranger");
        Laptop.Quit();
        Play(Laptop, isOther: true);
    }

    /// <summary>No list reaches back to where the two games have parted, but they began as one.</summary>
    [Fact]
    public void WhoeverWasApartForManyWeeksSaysWhichGameGoesOn()
    {
        SortedSet<int> latest = [];
        Play(Laptop, deeds: () =>
        {
            household.Buy(Laptop);
            Laptop.Settle();
            latest = Laptop.Purchases;
            Laptop.Host.SendManyCopies();
        });
        foreach (var computer in new[] { Desktop, Laptop })
        {
            Visit(computer, isOther: true);
            computer.TakesOther = static () => false;
            household.SignIn(computer);
            if (computer == Desktop)
                household.Buy(computer);
            computer.Settle();
            computer.Quit();
        }
        Assert.Equal(1, household.Questions);
        Assert.Equal(latest, Laptop.Look(() => Laptop.Purchases));
    }

    /// <summary>She is new there, and has no earlier account from which her game would have to part.</summary>
    [Fact]
    public void WhoeverJoinsAClubThatWasSilentAtFirstIsAskedNothingAtTheOther()
    {
        household.KeepCopy();
        household.GoTo(isOther: true);
        household.Server.Is = FickleServer.Mood.Silent;
        Laptop.Open();
        Laptop.Settle();
        Laptop.Quit();
        household.Server.Is = FickleServer.Mood.Honest;
        Play(Laptop, deeds: () => household.Buy(Laptop));
        household.Server.GoBack();
        Play(Laptop, isOther: true);
        Play(Laptop);
    }

    [Fact]
    public void ALaterEveningStaysWhereTheOtherComputerHasNeverBeen()
    {
        Play(Laptop);
        Play(Laptop, isOther: true, () => household.Buy(Laptop));
        Play(Laptop, deeds: () => household.Buy(Laptop));
        Play(Desktop, deeds: () => household.Buy(Desktop));
        Play(Desktop, isOther: true);
        Play(Laptop, isOther: true);
        Play(Laptop);
    }

    /// <summary>The first club still holds the game that she has given up at the second.</summary>
    [Fact]
    public void WhatWasGivenUpAtOneClubIsNotAskedAboutAtTheOther()
    {
        Play(Laptop);
        Play(Laptop, isOther: true);
        Play(Desktop, isOther: true, () => household.Buy(Desktop));
        household.BeginDay();
        Visit(Laptop, isOther: false);
        household.Buy(Laptop);
        Laptop.Quit();
        household.BeginDay();
        household.GoTo(isOther: true);
        household.Server.Is = FickleServer.Mood.Refusing;
        Laptop.Open();
        Laptop.Settle();
        household.Server.Is = FickleServer.Mood.Honest;
        household.SignOut(Laptop);
        Assert.Equal(1, household.Questions);
        household.SignIn(Laptop);
        Laptop.Quit();
        Visit(Laptop, isOther: false);
        household.AssertWhole(Laptop);
        Laptop.Quit();
        household.AssertThat(household.Questions == 1, "She is asked about it once more");
    }

    /// <summary>What was played on a computer before she came with her game isn't hers to give away.</summary>
    [Fact]
    public void TheGameOfAGuestComesBackWhicheverClubIsLeft()
    {
        var tablet = household.Add("Tablet");
        var guest = Begin(tablet);
        tablet.Quit();

        Play(tablet);
        Play(tablet, isOther: true, () => household.SignOut(tablet));
        tablet.Open();
        tablet.Settle();
        Assert.Equal(guest, tablet.Purchases);
        tablet.Quit();
        // She isn't there any more, and her game comes with her.
        Play(tablet);
    }

    /// <summary>Else nobody could go on with it: only accounts are signed out.</summary>
    [Fact]
    public void TheGameOfAGuestIsNotLostBehindOneThatNobodyHasPlayed()
    {
        var tablet = household.Add("Tablet");
        var guest = Begin(tablet);
        household.SignIn(tablet);
        tablet.StartOver();
        household.SignIn(tablet);
        household.SignOut(tablet);
        Assert.Equal(guest, tablet.Purchases);
        tablet.Quit();
    }

    /// <summary>Her later evening rests on the desktop computer, which has never been at the other club, while somebody else plays there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALaterEveningGoesOnThatHasMadeWay(bool isPlayedElsewhere)
    {
        Play(Laptop);
        Play(Laptop, isOther: true, () => household.Buy(Laptop));
        Play(Laptop, deeds: () => household.Buy(Laptop));
        Play(Desktop, deeds: () => household.Buy(Desktop));
        household.BeginDay();
        Desktop.Open(isAlone: true);
        Desktop.Settle();
        var latest = Desktop.Purchases;
        household.GiveWay(Desktop);
        Assert.Empty(Desktop.Purchases);
        Desktop.Quit();
        household.BeginDay();
        household.GoTo(isOther: true);
        if (isPlayedElsewhere)
        {
            Laptop.Open();
            Laptop.Settle();
            household.Buy(Laptop);
            Laptop.Quit();
        }
        Desktop.TakesOther = static () => false;
        Desktop.Open();
        household.SignIn(Desktop);
        Assert.Equal(latest, Desktop.Purchases);
        Assert.Equal(isPlayedElsewhere ? 1 : 0, household.Questions);
        Desktop.Quit();
    }

    /// <summary>With another game she is a stranger at her first club. With the one that she has left there she is known again.</summary>
    [Fact]
    public void EachGameComesBackThatGaveWayToAnother()
    {
        var (tablet, guest, annas) = BringThreeGames();
        tablet.Quit();
        Visit(tablet, isOther: false);
        Assert.False(ThePlayer.IsSignedIn);
        tablet.Quit();
        Visit(tablet, isOther: true);
        household.SignOut(tablet);
        Assert.Equal(annas, tablet.Purchases);
        tablet.Quit();
        Visit(tablet, isOther: false);
        household.SignOut(tablet);
        Assert.Equal(guest, tablet.Purchases);
        tablet.Quit();
    }

    /// <summary>
    /// At the other club Anna has begun anew, so that three games belong on the tablet: a guest's, that of her first club, and the one that is played.
    /// </summary>
    (Computer Tablet, SortedSet<int> Guest, SortedSet<int> Annas) BringThreeGames()
    {
        var (phone, tablet) = (household.Add("Phone"), household.Add("Tablet"));
        household.GoTo(isOther: true);
        Begin(phone);
        household.SignIn(phone);
        phone.Quit();

        household.GoTo(isOther: false);
        var guest = Begin(tablet);
        household.SignIn(tablet);
        var annas = tablet.Purchases;
        tablet.Quit();
        Visit(tablet, isOther: true);
        // What a sign-in does that comes to nothing.
        Assert.True(CloudSaveManager.GetInstance().CreateBackup());
        household.SignIn(tablet);
        Assert.Equal(phone.Look(() => phone.Purchases), tablet.Purchases);
        return (tablet, guest, annas);
    }

    void Visit(Computer computer, bool isOther)
    {
        household.GoTo(isOther);
        computer.Open();
        computer.Settle();
    }

    SortedSet<int> Begin(Computer computer)
    {
        household.BeginDay();
        computer.Open();
        computer.Host.SkipLessons();
        household.Buy(computer);
        computer.Settle();
        household.GivenUp.UnionWith(computer.Deeds);
        return computer.Purchases;
    }
}
