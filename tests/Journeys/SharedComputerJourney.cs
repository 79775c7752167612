using Varoland;

namespace Journeys;

/// <summary>
/// Jo has a market on her laptop. Kim comes with an account of the club's, or opens one there. Afterwards each finds their own market again by
/// what the game shows them.
/// </summary>
public sealed class SharedComputerJourney : IDisposable
{
    readonly Folders folders = new();
    readonly Backend.GameServer club = Backend.GameServer.Start().Result;
    readonly HomeServer home = new();
    readonly string laptop;
    Host host = null!;

    public SharedComputerJourney() => laptop = folders.New();

    public void Dispose()
    {
        host.End();
        home.Dispose();
        club.DisposeAsync().AsTask().Wait();
        folders.Dispose();
    }

    [Fact]
    public void WhoeverPlaysAloneAfterAVisitFindsTheirOwnMarket()
    {
        BringKim();
        Open(isAtClub: false);
        BeSomebody("Jo");
        string jo = ThePlayer.GetPlayerId();
        host.End();

        Open(isAtClub: true);
        Enter("Kim");
        AssertPlays("Kim");
        // She quits without signing out.
        host.End();

        Open(isAtClub: true);
        AssertPlays("Kim");
        Press("Play alone");
        Choose("Jo");
        AssertPlays("Jo");
        Assert.Equal(jo, ThePlayer.GetPlayerId());
        host.End();

        // Nobody is asked twice, and Kim's market is still here, too.
        Open(isAtClub: false);
        AssertPlays("Jo");
        Press("Change player");
        Choose("Kim");
        AssertPlays("Kim");
        Assert.NotEqual(jo, ThePlayer.GetPlayerId());
    }

    /// <param name="isOwn">What she says when the game asks whose market this is.</param>
    /// <param name="isFromClub">Jo has played at the club only, without an account.</param>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void ANewAccountLeavesAWayBack(bool isOwn, bool isFromClub)
    {
        Open(isFromClub);
        BeSomebody("Jo", isFromClub);
        host.End();
        OpenAccount("Kim", isOwn);
        Assert.Equal(isOwn, TheGame.Market!.Name == "Jo's");

        host.CloseDialogs();
        host.Browse("");
        Press("SignOut");
        host.Hand.Wait(0.6);
        host.Hand.Click("YesButton");
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        if (isOwn)
            Choose("Kim");
        else
            Arrive();
        Assert.Equal("Jo's", TheGame.Market!.Name);
    }

    /// <summary>The browser may lead back while somebody scans, where nobody can be asked whose market it is.</summary>
    [Fact]
    public void AnAccountThatOpensDuringAScanLeavesAWayBack()
    {
        Open(isAtClub: true);
        BeSomebody("Jo", isAtClub: true);
        host.Browse("Somebody new");
        var browser = host.Links.Opener!;
        Uri? page = null;
        host.Links.Opener = asked => (page = asked) != null;
        Press("SignIn");
        host.Hear(() => page != null);
        Scenes.Load(Varoland.Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Hear(() => host.SceneName == "BarcodeGame");
        host.Hand.Wait(1);
        browser(page!);
        host.Hear(static () => ThePlayer.GetPlayerSubId() != "");
        Scenes.Load(Varoland.Scene.MARKET, autoHide: false, noSave: false);
        Arrive();
        ThePlayer.CreatePlayer();
        host.Hear(static () => ThePlayer.IsSignedIn);

        host.Browse("");
        Press("SignOut");
        host.Hand.Wait(0.6);
        host.Hand.Click("YesButton");
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        Choose("Jo");
        AssertPlays("Jo");
    }

    [Fact]
    public void AfterAPowerCutTheGameStillAsksWhoPlays()
    {
        Open(isAtClub: true);
        BeSomebody("Jo", isAtClub: true);
        host.End();
        OpenAccount("Kim", isOwn: true);
        host.CloseDialogs();
        host.Browse("");
        Press("SignOut");
        host.Hand.Wait(0.6);
        host.Hand.Click("YesButton");
        host.Hear(() => host.Hand.Sees("Who’s playing?"));
        host.Fail(new("The power is off"));
        host.Dispose();
        Begin(isAtClub: true);
        Choose("Kim");
        Assert.Equal("Jo's", TheGame.Market!.Name);
    }

    /// <summary>
    /// Kim has taken Jo's market for hers, and both have played on in it: she on her own computer, Jo at home. Whatever Kim answers on Jo's laptop
    /// when both games meet, nobody's evenings end.
    /// </summary>
    [Theory]
    [InlineData("FirstButton", "Jo's evening")]
    [InlineData("SecondButton", "Kim's evening")]
    public void WhatGivesWayToAnAnswerIsStillThere(string answer, string other)
    {
        Open(isAtClub: false);
        BeSomebody("Jo");
        host.End();
        OpenAccount("Kim", isOwn: true);
        host.End();
        Open(isAtClub: true, folders.New());
        Enter("Kim");
        PlayOn("Kim's evening", 5);
        host.End();
        Open(isAtClub: false);
        PlayOn("Jo's evening", 7);
        host.End();

        Begin(isAtClub: true);
        host.Hear(() => host.Hand.Sees("Two games found"));
        host.Hand.Wait(1);
        host.Keep("shared-two-games");
        host.Hand.Click(answer);
        host.Hand.Wait(1);
        Arrive();
        Assert.NotEqual(other, TheGame.Market!.Name);
        host.End();

        Open(isAtClub: false);
        Press("Change player");
        Choose(other);
        Assert.Equal((other, other[0] == 'J' ? 7 : 5), (TheGame.Market!.Name, CashManager.GetValue(Currency.WOOD)));
        Assert.True(ThePlayer.IsPlayerCreated);
        // It is a game of its own now, which gives way to nobody.
        host.End();
        Open(isAtClub: true);
        Assert.Equal((other, false), (TheGame.Market!.Name, ThePlayer.IsSignedIn));
        Enter("Kim");
        Assert.NotEqual(other, TheGame.Market!.Name);
    }

    /// <summary>The power went before Kim's first game had reached the club.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAccountWithoutAGameTakesNobodysMarketUnasked(bool isOwn)
    {
        Open(isAtClub: true, folders.New());
        bool isKnown = false;
        new UserWebService().CreateUser(new() { SubId = "account-kim", Name = "Kim" }, player => isKnown = player != null);
        host.Hear(() => isKnown);
        host.End();
        Open(isAtClub: false);
        BeSomebody("Jo");
        host.End();

        Open(isAtClub: true);
        host.Browse("Kim");
        Press("SignIn");
        host.SayWhoseMarketItIs(isOwn);
        host.Hear(() => isOwn ? ThePlayer.IsSignedIn : Scenes.Current == Varoland.Scene.LOADER);
        Arrive();
        Assert.Equal((true, isOwn), (ThePlayer.IsSignedIn, TheGame.Market!.Name == "Jo's"));
        host.End();
        Begin(isAtClub: false);
        if (isOwn)
            Arrive();
        else
            Choose("Jo");
        AssertPlays("Jo");
    }

    /// <summary>The one whose place she had taken is not hers to end.</summary>
    [Fact]
    public void WhoeverStartsAllOverOnAVisitTakesNothingAway()
    {
        BringKim();
        Open(isAtClub: true);
        BeSomebody("Jo");
        Enter("Kim");
        TheGame.ResetGame(skipIntro: false);
        host.Hand.Until(static () => Scenes.Current == Varoland.Scene.LOADER, 10, "a new beginning");
        host.Frame();
        Playing.AnswerFirstQuestions();
        Choose("Jo");
        AssertPlays("Jo");
    }

    /// <summary>Somebody who has never played sits down at Jo's laptop, and finds this one way to begin.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverOnlyWantsToBeginDeletesNobodysMarket(bool isAtClub)
    {
        Open(isAtClub);
        BeSomebody("Jo");
        BeginOnesOwn();
        Assert.Equal(0, TheFloor.GetElementCount<Shelf>());
        host.End();
        Begin(isAtClub: false);
        if (!isAtClub)
        {
            Arrive();
            Press("Change player");
        }
        Choose("Jo");
        AssertPlays("Jo");
    }

    /// <summary>At home nobody need have a name, or an answer of the server, to let somebody else play.</summary>
    [Fact]
    public void RightAfterStartingOverAnotherPlayerCanBeChosen()
    {
        Open(isAtClub: false);
        BeSomebody("Jo");
        Press("Change player");
        Choose("Somebody new");
        BeSomebody("Kim");
        TheGame.ResetGame(skipIntro: true);
        Arrive();
        Playing.AnswerFirstQuestions();
        Press("Change player");
        Assert.False(host.Hand.Sees("Kim"));
        Choose("Jo");
        AssertPlays("Jo");
    }

    [Fact]
    public void EverybodyIsStillThereAfterAnUpdate()
    {
        Folders.LeaveByFirstRelease(laptop);
        Open(isAtClub: false);
        Assert.Equal("Kim", ThePlayer.GetPlayerName());
        foreach (var (player, wood) in new[] { ("Pia", 3), ("Jo", 3), ("Lea", 1), ("Kim", 1), ("Jo", 3) })
        {
            Press("Change player");
            Choose(player);
            Assert.Equal((player, wood), (ThePlayer.GetPlayerName(), CashManager.GetValue(Currency.WOOD)));
        }
    }

    /// <summary>Else the question would come again without a word.</summary>
    [Fact]
    public void WhoeverCantPlayForAFullDiskHearsOfIt()
    {
        Open(isAtClub: true);
        BeSomebody("Jo");
        BeginOnesOwn();
        BeSomebody("Kim");
        host.End();
        Begin(isAtClub: false);
        host.Hear(() => host.Hand.Sees("Who’s playing?"));
        // Stands for a disk that takes nothing more.
        string full = CloudSaveManager.GetInstance().GetBackupPath(RestingGames.Current) + ".new";
        Directory.CreateDirectory(full);
        host.LetPlay("Jo");
        host.Hear(() => host.Hand.Sees("Saving doesn’t work right now"));
        host.Hand.Wait(0.5);
        host.Keep("who-full-disk");
        host.Hand.Click("NoButton");
        Directory.Delete(full);
        Choose("Jo");
        AssertPlays("Jo");
    }

    [Fact]
    public void SomebodyNewCanPlayWhileAnotherProgramHoldsTheFolderOfEarlierSaves()
    {
        Open(isAtClub: false);
        BeSomebody("Jo");
        // A file in its place can't be deleted as a folder, either.
        string held = Path.Combine(laptop, "data.old");
        File.WriteAllText(held, "");
        Press("Change player");
        Choose("Somebody new");
        File.Delete(held);
        BeSomebody("Kim");
        Press("Change player");
        Choose("Jo");
        AssertPlays("Jo");
    }

    // ---- what they do ----

    void Open(bool isAtClub, string? folder = null)
    {
        Begin(isAtClub, folder);
        Arrive();
    }

    /// <summary>Up to the question who plays, if there is one.</summary>
    void Begin(bool isAtClub, string? folder = null)
    {
        host = Game.Open(
            new()
            {
                Seed = 3,
                Width = 1280,
                Height = 720,
                DataFolder = folder ?? laptop,
                Server = isAtClub ? club.Address : null,
            },
            home: home
        );
        host.Frame();
        Playing.AnswerFirstQuestions();
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
    }

    void Arrive()
    {
        // Some markets come from a server.
        host.Hear(static () => TheGame.Market is { IsLoaded: true } && !SceneLoader.GetInstance().IsActive);
        host.SkipLessons();
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        ThePeople.Controller.IsSpawnEnabled = false;
        host.CloseDialogs();
        host.Hear(() => host.Web.Pending == 0);
    }

    /// <summary>With a name and a first shelf.</summary>
    void BeSomebody(string name, bool isAtClub = false)
    {
        host.CloseDialogs();
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        TheGame.Market!.Name = name + "'s";
        ThePlayer.SetPlayerName(name);
        ThePlayer.SetPlayerAvatarId(1);
        // At the club nobody knows them before they have an account.
        if (!isAtClub && !ThePlayer.IsPlayerCreated)
            ThePlayer.CreatePlayer();
        host.Hear(() => isAtClub || ThePlayer.IsPlayerCreated);
        ThePlayer.UpdatePlayer();
        TheGame.Save();
        host.Hear(() => host.Web.Pending == 0);
    }

    /// <summary>She has an account, and a market on her own computer.</summary>
    void BringKim()
    {
        Open(isAtClub: true, folders.New());
        ThePlayer.SetPlayerSubId("account-kim");
        BeSomebody("Kim");
        bool isSent = false;
        CloudSaveManager.GetInstance().CommitSaveGame(listener: isDone => isSent = isDone);
        host.Hear(() => isSent);
        host.End();
    }

    /// <summary>Of the club, on the laptop.</summary>
    void OpenAccount(string name, bool isOwn)
    {
        Open(isAtClub: true);
        host.Browse("Somebody new");
        Press("SignIn");
        host.SayWhoseMarketItIs(isOwn);
        if (!isOwn)
        {
            host.Hear(() => host.Hand.Sees("Welcome"));
            host.Hand.Wait(1);
            host.Hand.Click("YesButton");
        }
        host.Hear(static () => TheUI!.Find<UIDialogProfile>() is { IsActive: true });
        host.Hand.Wait(1);
        TheUI!.Find<UIDialogProfile>()!.PlayerName = name;
        host.Hand.Click("OkButton");
        host.Hear(static () => ThePlayer.IsSignedIn);
        host.Hear(() => host.Web.Pending == 0);
    }

    /// <summary>By the way that somebody finds who has just sat down at Jo's laptop.</summary>
    void BeginOnesOwn()
    {
        TheGame.Market!.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_MORE, 0);
        host.Hand.Wait(1);
        host.Hand.Click("Reset");
        host.Hand.Wait(1);
        host.Keep("shared-start-over");
        // It asks whether this is somebody else's market: an honest yes must not delete it.
        Assert.True(host.Hand.Sees("Jo's") && host.Hand.Sees("Delete it") && !host.Hand.Sees("Yes"));
        host.Hand.Click("Somebody new");
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        Arrive();
    }

    /// <summary>Gives the market another name, by which the evening is known again, and earns something.</summary>
    void PlayOn(string name, int wood)
    {
        TheGame.Market!.Name = name;
        CashManager.DoTransaction(Currency.WOOD, wood, false);
        TheGame.Save();
        TheGame.Market.Observer.SavedGames.Send();
        host.Hear(() => host.Web.Pending == 0);
    }

    void Press(string button)
    {
        UISocialMenuTabAccount.Show();
        host.Hand.Wait(0.6);
        host.CloseDialogs();
        host.Hand.Click(button);
    }

    void Enter(string account)
    {
        host.Browse(account);
        Press("SignIn");
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        Arrive();
    }

    void Choose(string player)
    {
        host.LetPlay(player);
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        Arrive();
    }

    void AssertPlays(string name) => Assert.Equal((name, name + "'s"), (ThePlayer.GetPlayerName(), TheGame.Market!.Name));
}
