using System.Net;
using System.Text.RegularExpressions;
using Backend;
using Varoland;

namespace Journeys;

/// <summary>Other players: found, asked, compared with; and an account that remembers who one is.</summary>
public sealed class SocialJourney
{
    /// <summary>Who hasn't played yet.</summary>
    const string SOMEBODY = "Somebody new";
    static UISocialMenu Menu => TheUI!.Find<UISocialMenu>()!;

    static Host Join(GameServer server, string? account, string? folder = null)
    {
        var host = Playing.Begin(21, server: server.Address, folder: folder);
        ThePlayer.SetPlayerName("Anna");
        ThePlayer.SetPlayerAvatarId(3);
        if (account != null)
            ThePlayer.SetPlayerSubId(account);
        ThePlayer.CreatePlayer();
        host.Hear(() => host.Hand.Sees("Anna"));
        return host;
    }

    [Fact]
    public async Task ThePictureLeadsToOthers()
    {
        await using var server = await GameServer.Start();
        var host = Join(server, null);
        TheInbox.Add(new InboxEntity(), new InboxEntity());
        host.Hand.Wait(0.5);
        host.Keep("social-1-market");
        host.Hand.Click("Button6");
        host.Hand.Wait(1);
        host.Keep("social-2-inbox");
        Assert.Equal((UISocialMenu.TAB_INBOX, true), (Menu.GetCurrentTab(), host.Hand.Sees("2")));
        host.Hand.Click("Toggle1");
        host.Hand.Wait(0.5);
        host.Keep("social-3-no-account");
        Assert.False(host.Hand.Sees("2"));
        host.Hand.Click("SignIn");
        Assert.Equal(UISocialMenu.TAB_ACCOUNT, Menu.GetCurrentTab());
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.Equal((false, false), (Menu.IsActive, TheGame.PassiveMode));
        // Unread post comes first, whatever was read last.
        host.Hand.Click("Button6");
        host.Hand.Wait(0.5);
        Assert.Equal(UISocialMenu.TAB_INBOX, Menu.GetCurrentTab());
        host.End();
    }

    [Fact]
    public async Task FriendsAreFoundAndCompared()
    {
        await using var server = await GameServer.Start();
        var host = Join(server, "account-anna");
        host.Hand.Click("Button6");
        host.Hand.Wait(0.5);
        host.Hand.Click("Toggle1");
        host.Hear(() => host.Hand.Sees("It’s quiet here"));
        host.Keep("social-4-no-friends");
        host.Hand.Click("AddFriends");
        host.Hand.Wait(0.6);
        Assert.False(Menu.IsActive);
        foreach (var (name, letters) in new[] { ("Marta", "mar"), ("Elif", "el"), ("Nikos", "ni"), ("Aoife", "ao") })
        {
            TheUI!.Find<UIDialogAddFriends>()!.Below<InputField>()!.Text = "";
            host.Hand.Click("Search");
            host.Hand.Type(letters);
            if (name == "Marta")
                host.Hand.Press(Key.Return);
            else
                host.Hand.Click("SearchButton");
            host.Hear(() => host.Hand.Sees(name));
            host.Hand.Wait(0.3);
            if (name == "Elif")
                host.Keep("social-5-found");
            host.Hand.Click("Btn_Add");
            host.Hand.Wait(0.3);
            Assert.True(ThePlayer.IsFriend(ThePlayer.GetFriendships()[^1].RecipientId) && host.Hand.Sees("Asked"));
        }
        host.Keep("social-6-asked");
        host.Hand.Press(Key.Escape);
        host.ReadOn();

        // They say yes at once, as soon as they were all asked.
        host.Hear(static () => TheAchievables.GetTrophies(AchievableTag.TROPHY_SOCIAL_FRIENDS)[^1].Value >= 4);
        host.Hand.Click("Refresh");
        host.Hear(() => host.Hand.Sees("Marta"));
        host.Hand.Click("AddFriends");
        host.Hand.Wait(0.6);
        host.Hand.Type("Marta");
        host.Hand.Press(Key.Return);
        host.Hear(() => host.Hand.Sees("Friends"));
        host.Hand.Wait(0.3);
        host.Keep("social-6-friend");
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        host.Hand.Wait(0.5);
        host.Keep("social-7-friends");
        Assert.Equal(["Aoife", "Elif", "Marta", "Nikos"], Menu.Below<UIPlayerList>()!.Players.Select(static p => p.Name!));
        host.Hand.Click("Marta");
        host.Hand.Wait(1);
        host.Keep("social-8-compared");
        Assert.True(host.Hand.Sees("Marta's Corner"));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.True(Menu.IsActive);
        host.Hand.Click("Btn_Delete");
        host.Hand.Wait(0.6);
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        Assert.Equal(3, ThePlayer.GetFriends(FriendshipTag.ACCEPTED).Count);
        Assert.False(host.Hand.Sees("Aoife"));

        host.Hand.Click("Toggle3");
        host.Hear(() => Menu.AllBelow<UILeaderboardItem>().Count > 0);
        host.Hand.Wait(0.5);
        host.Keep("social-9-ranks");
        host.Hand.Click(Menu.Object.Find("Best")!);
        host.Hear(() => Menu.AllBelow<UILeaderboardItem>() is [{ Player.Position: 1 }, ..]);
        host.Hand.Wait(0.5);
        host.Keep("social-9-best");
        host.End();
    }

    /// <summary>Also where the system says that it has opened one.</summary>
    [Theory]
    [InlineData(Language.EN, 1280, 720, true)]
    [InlineData(Language.EL, 640, 1040, true)]
    [InlineData(Language.DE, 1024, 768, false)]
    public async Task WhoSeesNoBrowserReadsWhereToGo(Language language, int width, int height, bool isSaid)
    {
        await using var server = await GameServer.Start();
        var host = Playing.Begin(21, width, height, language, server.Address);
        host.Links.Opener = _ => isSaid;
        UISocialMenuTabAccount.Show();
        host.Hand.Wait(0.5);
        host.Hand.Click("SignIn");
        host.Hear(static () => ThePlayer.SignOnShortcut != null);
        host.Hand.Wait(0.3);
        host.Keep($"social-6-address-{language}");
        Assert.Empty(Legible.Faults(host, Menu.Object));
        host.Hand.Click("Address");
        using var browser = new WebCaller();
        var page = await browser.GetAsync(host.Clipboard.Text);
        host.Enter();
        Assert.Equal((HttpStatusCode.OK, server.Address.Authority), (page.StatusCode, page.RequestMessage!.RequestUri!.Authority));
        host.Hand.Click("CancelSignIn");
        host.Hear(() => host.Hand.CanReach(host.Hand.Find("SignIn")));
        host.End();
    }

    [Fact]
    public async Task ASilentServerIsNamedWhereItsWordMayBeOld()
    {
        await using var server = await GameServer.Start();
        var host = Join(server, "account-anna");
        var complaint = Contact.Complaint;
        host.Hand.Click("Button6");
        host.Hear(() => host.Web.Pending == 0);
        Assert.False(host.Hand.Sees(complaint));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        await server.DisposeAsync();
        host.Enter();
        host.Hand.Click("Button6");
        host.Hear(() => host.Hand.Sees(complaint));
        host.Hand.Click("Toggle5");
        host.Hand.Wait(0.5);
        host.Keep("social-7-silent");
        Assert.True(host.Hand.Sees("no answer") && host.Hand.Sees(complaint));
        host.Hear(() => host.Web.Pending == 0);
        Contact.Current.Note(hasAnswered: true);
        host.Hand.Wait(0.2);
        Assert.True(host.Hand.Sees("signed in"));
        host.End();
    }

    [Fact]
    public async Task AnAccountRemembersThePlayer()
    {
        await using var server = await GameServer.Start();
        var host = Join(server, null);
        UISocialMenuTabAccount.Show();
        host.Hand.Wait(1);
        host.Keep("account-1-offline");
        Assert.True(host.Hand.Sees("Status: not signed in"));
        host.Browse(SOMEBODY);
        host.Hand.Click("SignIn");
        host.Hand.Wait(0.2);
        host.Keep("account-2-waiting");
        host.Hear(() => host.Hand.Sees("Status: signed in"));
        Assert.True(ThePlayer.IsSignedIn);
        host.Hand.Wait(0.5);
        host.Keep("account-3-online");
        host.Hand.Click("Statistics");
        host.Hand.Wait(1);
        host.Keep("account-4-figures");
        host.End();
    }

    [Fact]
    public async Task AGameComesWithItsAccountAndGoesWithIt()
    {
        await using var server = await GameServer.Start();
        using var folders = new Folders();
        var first = Join(server, null, folders.New());
        TheGame.Market!.Name = "Carla's";
        first.Browse(SOMEBODY);
        UISocialMenuTabAccount.Show();
        first.Hand.Wait(0.5);
        first.Hand.Click("SignIn");
        first.Hear(() => first.Hand.Sees("Status: signed in"));
        first.Hand.Click("Cancel");
        bool isSent = false;
        CloudSaveManager.GetInstance().CommitSaveGame(true, sent => isSent = sent);
        first.Hear(() => isSent);
        first.End();

        // Another machine, where somebody has just begun and says that they have an account.
        var second = Greet(server, folders.New());
        TheGame.Market!.Name = "Nobody's";
        second.Hand.Click("YesButton");
        second.Hand.Wait(1);
        second.Keep("account-5-asked");
        second.Browse("Anna");
        second.Hand.Click("SignIn");
        ReadAnew("Carla's");
        Assert.Equal((true, "Anna"), (ThePlayer.IsSignedIn, ThePlayer.GetPlayerName()));
        second.Keep("account-6-at-home");

        UISocialMenuTabAccount.Show();
        second.Hand.Wait(1);
        second.SignOut();
        ReadAnew("Nobody's");
        Assert.Equal((false, false), (ThePlayer.IsSignedIn, ThePlayer.IsPlayerCreated));
        second.End();

        void ReadAnew(string market)
        {
            second.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
            second.Arrive(1);
            Assert.Equal(market, TheGame.Market!.Name);
        }
    }

    [Fact]
    public async Task AGameThatCantBeHadKeepsItsPlaceAtTheServer()
    {
        await using var server = await GameServer.Start();
        using var folders = new Folders();
        var host = Join(server, null, folders.New());
        string self = ThePlayer.GetPlayerId();
        var saves = new SavegameWebService();
        bool isSent = false;
        new UserWebService().CreateUser(new() { Name = "Carla", SubId = "account-carla" }, carla =>
            saves.UpdateSaveGame(carla!.Id!, [1, 2, 3], _ => isSent = true)
        );
        host.Hear(() => isSent);
        // It is the game of another one.
        RestingGames.Part();
        host.Browse("Carla");
        UISocialMenuTabAccount.Show();
        host.Hand.Wait(0.5);
        host.Hand.Click("SignIn");
        host.Hear(() => host.Hand.Sees("Signing in didn’t work"));
        Assert.Equal((self, "Anna", false), (ThePlayer.GetPlayerId(), ThePlayer.GetPlayerName(), ThePlayer.IsSignedIn));
        host.End();
    }

    [Fact]
    public async Task ANewAccountTakesTheGameWithIt()
    {
        await using var server = await GameServer.Start();
        using var folders = new Folders();
        var host = Join(server, null, folders.New());
        Playing.AnswerFirstQuestions();
        TheGame.Market!.Name = "Anna's";
        CashManager.DoTransaction(Currency.MONEY, 5000, false);
        host.Browse(SOMEBODY);
        UISocialMenuTabAccount.Show();
        host.Hand.Wait(0.5);
        host.Hand.Click("SignIn");
        host.Hear(() => host.Hand.Sees("Status: signed in"));
        host.SignOut();
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        host.Hand.Until(() => host.Hand.Sees("Welcome"), 30, "the greeting");
        host.Hand.Wait(1);
        host.Keep("account-9-empty");
        Assert.Equal((false, Currency.MONEY.GetDefaultValue()), (ThePlayer.IsPlayerCreated, CashManager.GetValue(Currency.MONEY)));
        Assert.NotEqual("Anna's", TheGame.Market!.Name);
        host.End();
    }

    [Fact]
    public async Task WhoeverHasNoAccountIsStillSomebody()
    {
        await using var server = await GameServer.Start();
        var host = Greet(server);
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        host.Hand.Click("Skip");
        host.Hand.Wait(1);
        TheUI!.Find<UIDialogProfile>()!.PlayerName = "";
        host.Hand.Click("Player");
        host.Hand.Type("Jo");
        host.Hand.Press(Key.Return);
        host.Hear(() => ThePlayer.IsPlayerCreated);
        host.ReadOn();
        host.Keep("account-8-somebody");
        Assert.True(host.Hand.Sees("Jo"));
        host.End();
    }

    /// <summary>The first minute of a new player.</summary>
    static Host Greet(GameServer server, string? folder = null)
    {
        var host = Game.Open(
            new()
            {
                Seed = 5,
                Width = 1280,
                Height = 720,
                Server = server.Address,
                DataFolder = folder,
            }
        );
        host.Frame();
        Playing.AnswerFirstQuestions();
        TheGame.StartGame(skipIntro: true);
        host.Hand.Until(() => host.Hand.Sees("Welcome"), 15, "the greeting");
        host.Hand.Wait(1);
        return host;
    }
}
