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

    /// <summary>What was played on a computer before she came with her game isn't hers to give away.</summary>
    [Fact]
    public void TheGameOfAGuestComesBackWhicheverClubIsLeft()
    {
        var tablet = household.Add("Tablet");
        household.BeginDay();
        tablet.Open();
        tablet.Host.SkipLessons();
        household.Buy(tablet);
        tablet.Settle();
        var guest = tablet.Purchases;
        household.GivenUp.UnionWith(tablet.Deeds);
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

    [Fact]
    public void EachGameComesBackThatGaveWayToAnother()
    {
        var (tablet, guest, annas) = BringThreeGames();
        household.SignOut(tablet);
        Assert.Equal(annas, tablet.Purchases);
        tablet.Quit();
        Visit(tablet, isOther: false);
        household.SignOut(tablet);
        Assert.Equal(guest, tablet.Purchases);
        tablet.Quit();
    }

    /// <summary>With another game she is a stranger at her first club, and her own one belongs to nobody when it comes back.</summary>
    [Fact]
    public void TheGameOfAGuestWaitsAlsoBehindOneWithoutAnAccount()
    {
        var (tablet, guest, annas) = BringThreeGames();
        tablet.Quit();
        Visit(tablet, isOther: false);
        tablet.Quit();
        Visit(tablet, isOther: true);
        household.SignOut(tablet);
        Assert.Equal(annas, tablet.Purchases);
        tablet.Quit();
        Visit(tablet, isOther: false);
        TrySignIn();
        household.SignIn(tablet);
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
        TrySignIn();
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

    /// <summary>What a sign-in does that comes to nothing.</summary>
    static void TrySignIn()
    {
        Assert.True(CloudSaveManager.GetInstance().CreateBackup());
        CloudSaveManager.GetInstance().LeaveBackup();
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
