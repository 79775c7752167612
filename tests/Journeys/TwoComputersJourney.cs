using Varoland;

namespace Journeys;

/// <summary>Evenings of one player on two computers that once went wrong.</summary>
public sealed class TwoComputersJourney : IDisposable
{
    readonly Household household = new();

    Computer Laptop => household.Laptop;
    Computer Desktop => household.Desktop;
    Computer Ben => household.Ben;

    public void Dispose() => household.Dispose();

    /// <summary>An evening of a few minutes, or a long one.</summary>
    void Play(Computer computer, bool isLong = false, Action? deeds = null)
    {
        household.BeginDay();
        computer.Open();
        computer.Settle();
        household.Buy(computer);
        deeds?.Invoke();
        if (isLong)
            computer.PlayOn();
        if (computer.IsOn)
            computer.Quit();
    }

    /// <summary>Both computers have the same game, the presents of the days came in a row, and nobody was asked anything.</summary>
    void AssertOneGame((int Wood, int Ice)? goods = null, int questions = 0)
    {
        household.BeginDay();
        string? purse = null;
        foreach (var computer in new[] { Laptop, Desktop, Laptop })
        {
            computer.Open();
            computer.Settle();
            household.AssertWhole(computer);
            household.AssertThat((goods ?? (100, 100)) == computer.Goods, $"{computer.Name} has {computer.Goods}");
            purse ??= Computer.Purse;
            household.AssertThat(purse == Computer.Purse, $"{computer.Name} has {Computer.Purse} in place of {purse}");
            computer.Quit();
        }
        var days = household.Presents.ConvertAll(static p => p.Day);
        household.AssertThat(days.SequenceEqual(Enumerable.Range(1, days.Count)), $"Presents of the days {string.Join(' ', days)}");
        household.AssertThat(household.Questions == questions, $"{household.Questions} questions");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEveningGoesOnOnTheOtherComputer(bool isLong)
    {
        Play(Laptop, isLong);
        Play(Desktop, isLong);
        Play(Laptop, isLong);
        AssertOneGame();
    }

    /// <summary>The window stays open behind others over night.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameThatWasLeftOpenHasADayToo(bool isPlayedElsewhere)
    {
        household.BeginDay();
        Laptop.Open();
        Laptop.Settle();
        household.Buy(Laptop);
        Laptop.LookAway();
        if (isPlayedElsewhere)
            Play(Desktop);
        household.BeginDay();
        Laptop.LookBack();
        Laptop.Settle();
        household.AssertWhole(Laptop);
        Laptop.Quit();
        household.AssertThat(household.Presents.Any(p => p.Date == household.Calendar.Now.Date), "No present today");
        AssertOneGame();
    }

    /// <summary>Both are signed in, and the one that was left open knows nothing of the other's evening.</summary>
    [Fact]
    public void SigningOutLeavesTheOtherComputersGame()
    {
        household.IsCalm = false;
        household.BeginDay();
        Desktop.Open();
        Desktop.PlayOn();
        // On the same evening: a computer that sleeps looks for other games when it wakes up.
        Laptop.Open();
        Laptop.Settle();
        household.Buy(Laptop);
        household.SignOut(Laptop);
        Laptop.Quit();
        household.SignOut(Desktop);
        household.SignIn(Desktop);
        household.AssertWhole(Desktop);
    }

    /// <summary>The answer comes to the other computer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void GoodsOfAnOfferMoveOnce(bool isAccepted)
    {
        Play(Laptop, deeds: () => Laptop.Offer(40, 5));
        Ben.AnswerAll(isAccepted);
        Play(Desktop);
        AssertOneGame(isAccepted ? (60, 105) : (100, 100));
        Ben.FetchPost();
        Assert.Equal(isAccepted ? (140, 95) : (100, 100), Ben.Goods);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void GoodsOfAnAnswerMoveOnce(bool isAccepted)
    {
        Ben.Offer(40, 5);
        Ben.Settle();
        Play(Laptop, deeds: () => Laptop.AnswerAll(isAccepted));
        Play(Desktop);
        AssertOneGame(isAccepted ? (140, 95) : (100, 100));
        Ben.FetchPost();
        Assert.Equal(isAccepted ? (60, 105) : (100, 100), Ben.Goods);
    }

    [Fact]
    public void APresentFromAFriendIsOpenedOnce()
    {
        Play(Laptop, isLong: true);
        Ben.Give();
        Play(Desktop, deeds: () =>
        {
            Desktop.FetchPost();
            Desktop.Answer(Assert.Single(Desktop.OpenLetters), true);
            Desktop.Settle();
        });
        AssertOneGame();
        Laptop.Open();
        Laptop.FetchPost();
        Assert.Empty(Laptop.OpenLetters);
    }

    [Fact]
    public void TheHomeBranchMovesWithTheGame()
    {
        Play(Laptop, deeds: static () =>
        {
            ThePlayer.SetStoreID("DE0101");
            ThePlayer.UpdatePlayer();
        });
        Play(Desktop);
        Assert.Equal("DE0101", household.Record.StoreID);
        Play(Laptop);
        Assert.Equal(("DE0101", "DE0101"), (household.Record.StoreID, Laptop.Look(static () => ThePlayer.GetStoreID())));
    }

    /// <summary>A short visit on a day that has had its present.</summary>
    [Fact]
    public void WhatCostsNothingGoesOnElsewhere()
    {
        Play(Desktop);
        Laptop.Open();
        Laptop.Settle();
        TheGame.Market!.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_QUESTS, 0);
        Laptop.Host.Hand.Wait(1);
        Laptop.Host.Hand.Click("Dismiss");
        var quest = TheAchievables.CurrentQuest!.Tag;
        Laptop.Quit();
        Assert.Equal(quest, Desktop.Look(static () => TheAchievables.CurrentQuest!.Tag));

        Desktop.Open();
        Desktop.Settle();
        TheGame.Market!.Name = "New corner";
        Desktop.Quit();
        Assert.Equal("New corner", Laptop.Look(static () => TheGame.Market!.Name));

        Laptop.Open();
        Laptop.Settle();
        ThePlayer.SetStoreID("DE0101");
        Laptop.Quit();
        Assert.Equal("DE0101", Desktop.Look(static () => ThePlayer.GetStoreID()));
    }

    /// <summary>The question is left open on one computer while the other one plays on.</summary>
    [Fact]
    public void AnAnswerIsOnlyAboutTheGameThatWasAskedAbout()
    {
        household.IsCalm = false;
        household.Server.Is = FickleServer.Mood.Refusing;
        Play(Desktop);
        household.Server.Is = FickleServer.Mood.Honest;
        Play(Laptop, isLong: true);
        household.BeginDay();
        bool hasPlayedOn = false;
        Desktop.TakesOther = () =>
        {
            if (hasPlayedOn)
                return true;
            hasPlayedOn = true;
            Play(Laptop, isLong: true);
            return false;
        };
        Desktop.Open();
        Desktop.PlayOn();
        household.AssertThat(Desktop.Questions == 2, $"{Desktop.Questions} questions");
        household.AssertThat(household.AtServer.Shelves.Count == 2, "The laptop's last evening is gone");
    }

    /// <summary>The desktop hasn't been updated yet.</summary>
    [Fact]
    public void AGameOfALaterVersionWaitsForTheUpdate()
    {
        household.IsCalm = false;
        Play(Laptop);
        var copy = household.AtServer;
        household.Server.Is = FickleServer.Mood.Ahead;
        Play(Desktop);
        Assert.Single(household.Notes, static n => n.Contains("told of a later version"));
        Assert.Equal(copy.Number, household.AtServer.Number);

        // Whoever signs out finds what was played here in a folder of its own.
        Desktop.Open();
        Desktop.Settle();
        var bought = Desktop.Purchases;
        household.SignOut(Desktop);
        Assert.Equal(copy.Number, household.AtServer.Number);
        Desktop.Quit();
        using (var kept = new Host(new() { DataFolder = SaveUtils.FindPlaceBeside(Desktop.Folder)[..^1] }))
            Assert.Equal(bought, Computer.Saved.Shelves);
    }

    /// <summary>The network comes back some seconds after the computer.</summary>
    [Fact]
    public void NothingComesIntoAnOldGameWhileNobodyKnowsOfTheOther()
    {
        household.BeginDay();
        Laptop.Open();
        Laptop.Settle();
        household.Buy(Laptop);
        Laptop.LookAway();
        Play(Desktop);
        household.BeginDay();
        household.Server.Is = FickleServer.Mood.Refusing;
        Laptop.LookBack();
        Laptop.Host.Hand.Wait(5);
        household.Server.Is = FickleServer.Mood.Honest;
        Laptop.Settle();
        household.AssertWhole(Laptop);
        Laptop.Quit();
        AssertOneGame();
    }

    [Fact]
    public void WhoeverSignsOutIsAskedOnce()
    {
        household.IsCalm = false;
        household.BeginDay();
        Desktop.Open();
        Desktop.Settle();
        Laptop.Open();
        Laptop.Settle();
        household.Buy(Laptop);
        Laptop.Quit();
        household.Buy(Desktop);
        household.SignOut(Desktop);
        household.AssertThat(Desktop.Questions == 1, $"{Desktop.Questions} questions");
        household.SignIn(Desktop);
        Assert.Equal(household.AtServer.Shelves, Desktop.Purchases);
    }

    /// <summary>The account has a player by the time at which somebody says who they are.</summary>
    [Fact]
    public void ASignInThatIsFinishedLaterReplacesNoGame()
    {
        var tablet = household.Add("Tablet");
        tablet.Open();
        tablet.Host.SkipLessons();
        ThePlayer.SetPlayerSubId(household.Account);
        tablet.Quit();
        Play(Laptop, isLong: true);
        tablet.Open();
        tablet.Settle();
        ThePlayer.CreatePlayer();
        tablet.Await(static () => ThePlayer.IsSignedIn);
        tablet.PlayOn();
        household.AssertWhole(tablet);
    }

    [Fact]
    public void ADayHasOnePresentWhoeverSignsInAnew()
    {
        Play(Laptop);
        Desktop.Open();
        Desktop.Settle();
        household.SignOut(Desktop);
        household.SignIn(Desktop);
        Desktop.Quit();
        Assert.Equal(household.Presents.DistinctBy(static p => p.Date), household.Presents);
    }

    /// <summary>The copy had arrived, though nobody said so, and the other computer went on from there.</summary>
    [Fact]
    public void AGameWhoseCopyWasNotConfirmedIsNoOtherOne()
    {
        Play(Laptop, deeds: () => household.Server.Is = FickleServer.Mood.Distracted);
        household.Server.Is = FickleServer.Mood.Honest;
        Play(Desktop);
        Play(Laptop);
        AssertOneGame();
    }

    /// <summary>An answer had got lost before.</summary>
    [Fact]
    public void AnEveningAtHomeRaisesNoQuestion()
    {
        household.IsCalm = false;
        Play(Laptop, deeds: () => household.Server.Is = FickleServer.Mood.Forgetful, isLong: true);
        household.Server.Is = FickleServer.Mood.Honest;
        household.BeginDay();
        Laptop.Open(isAlone: true);
        Laptop.Settle();
        household.Buy(Laptop);
        Laptop.PlayOn();
        Laptop.Quit();
        Play(Laptop);
        AssertOneGame();
    }

    // ---- goods move once, at any server ----

    /// <summary>The player is told that it has failed, and offers the same again.</summary>
    [Theory]
    [InlineData("Refusing")]
    [InlineData("Forgetful")]
    public void AnOfferIsPaidOnce(string mood)
    {
        Play(Laptop, deeds: () =>
        {
            household.Server.Is = Enum.Parse<FickleServer.Mood>(mood);
            Laptop.Offer(40, 5);
            Laptop.Settle();
            household.Server.Is = FickleServer.Mood.Honest;
            Laptop.Offer(40, 5);
            Laptop.Settle();
            Laptop.EmptyPost();
        });
        Ben.AnswerAll(true);
        var (wood, ice) = Ben.Goods;
        Play(Laptop);
        AssertOneGame((200 - wood, 200 - ice));
    }

    [Fact]
    public void WhatWasAgreedCantBeThrownAway()
    {
        Ben.Offer(40, 5);
        Ben.Settle();
        Play(Laptop, deeds: () =>
        {
            Laptop.FetchPost();
            household.Server.Is = FickleServer.Mood.Forgetful;
            Laptop.Answer(Assert.Single(Laptop.OpenLetters), true);
            household.Server.Is = FickleServer.Mood.Honest;
            Laptop.EmptyPost();
        });
        Play(Laptop);
        Ben.FetchPost();
        var (wood, ice) = Ben.Goods;
        AssertOneGame((200 - wood, 200 - ice));
    }

    [Fact]
    public void AFullDiskMakesNoOffer()
    {
        Play(Laptop, deeds: () =>
        {
            Laptop.Settle();
            string full = Path.Combine(Laptop.Folder, "preferences.json.new");
            Directory.CreateDirectory(full);
            Laptop.Offer(40, 5);
            Laptop.Settle();
            Directory.Delete(full);
            Assert.Equal((100, 100), Laptop.Goods);
        });
        Ben.AnswerAll(true);
        Assert.Equal((100, 100), Ben.Goods);
        AssertOneGame();
    }

    /// <summary>Else the new market would soon take the place of the only copy.</summary>
    [Fact]
    public void AMarketThatIsLostHereComesBackFromTheServer()
    {
        household.IsCalm = false;
        Play(Laptop, deeds: () => household.Buy(Laptop));
        foreach (string file in Directory.GetFiles(Laptop.Folder, "market1*", SearchOption.AllDirectories))
            File.WriteAllText(file, "damaged");
        Laptop.Open();
        Laptop.Settle();
        household.AssertWhole(Laptop);
        Laptop.PlayOn();
        household.AssertThat(household.Questions == 0, "She was asked");
    }

    /// <summary>Whoever hears that the server is silent would look in the wrong place.</summary>
    [Fact]
    public void AFullDiskIsNamedWhenAGameCantComeOrGo()
    {
        household.IsCalm = false;
        Play(Laptop, deeds: () => household.Buy(Laptop));
        Desktop.Open(isAlone: true);
        Desktop.Settle();
        household.Buy(Desktop);
        Desktop.Quit();
        household.BeginDay();
        Desktop.Open();
        // Stands for a disk that takes nothing more.
        string full = Path.Combine(Desktop.Folder, "data.new");
        File.WriteAllText(full, "");
        Desktop.Host.Hear(() => Desktop.Host.Hand.Sees("Two games found"));
        Desktop.Host.Hand.Wait(0.5);
        Desktop.Host.Hand.Click("FirstButton");
        HearOfTheDisk();
        File.Delete(full);

        full = Path.Combine(Desktop.Folder, "preferences.json.new");
        Directory.CreateDirectory(full);
        UISocialMenuTabAccount.Show();
        Desktop.Host.Hand.Wait(0.5);
        Desktop.Host.SignOut();
        HearOfTheDisk();
        Directory.Delete(full);
        Assert.True(ThePlayer.IsSignedIn);
        // Nothing has failed but the disk.
        Desktop.Quit();

        void HearOfTheDisk()
        {
            Desktop.Host.Hear(() => Desktop.Host.Hand.Sees("Saving doesn’t work right now"));
            Assert.False(Desktop.Host.Hand.Sees("isn’t answering"));
            TheDialogs.Cancel();
            Desktop.Host.Hand.Wait(0.5);
        }
    }

    [Fact]
    public void AFriendHasOnePresentADayWhoeverSignsInAnew()
    {
        Play(Laptop, deeds: () =>
        {
            Assert.NotNull(Laptop.Friend);
            TheInbox.AddGiftedPlayer(Laptop.Friend);
            Laptop.Give();
            household.SignOut(Laptop);
            household.SignIn(Laptop);
            Assert.NotNull(Laptop.Friend);
            Assert.Empty(TheInbox.GetGiftableFriends());
        });
    }
}
