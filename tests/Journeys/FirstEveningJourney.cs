using Backend;
using Varoland;

namespace Journeys;

/// <summary>
/// A first session as real players have it: an empty folder, and every question answered by hand. Whatever the test itself asked of the game before
/// the first one would make managers in another order than players do.
/// </summary>
public sealed class FirstEveningJourney : IDisposable
{
    readonly Folders folders = new();

    public void Dispose() => folders.Dispose();

    [Fact]
    public async Task WhatIsPaidAndWonInTheFirstSessionIsThereOnAnotherComputer()
    {
        await using var club = await GameServer.Start(address: new($"http://127.0.0.1:{MortalServer.FreePort()}"));
        string laptop = folders.New();
        var host = Begin(laptop, club);
        host.Keep("first-evening-0-sign-in");
        host.FillIn("Anna", "correct horse");
        host.Hand.Click("Sign in");
        host.Hear(static () => TheUI!.Find<UIDialogProfile>() is { IsActive: true });
        host.Hand.Wait(1);
        host.Keep("first-evening-0-signed-in");
        host.Hand.Click("OkButton");
        host.Hear(static () => ThePlayer.IsSignedIn);
        host.Hear(() => host.Web.Pending == 0);

        // Enough for a shelf and its next level.
        CashManager.DoTransaction(Currency.MONEY, 5000, subtract: false);
        host.ReadOn();
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        host.Hand.Click(TheUI!.Find<UIInventoryMenu>()!.Below<UIInventoryItem>()!);
        host.Hand.Wait(0.8);
        host.Hand.Click("check");
        host.ReadOn();
        host.AwaitSave();
        int saved = CashManager.GetValue(Currency.MONEY);
        host.Keep("first-evening-1-laptop");
        host.Hand.Click("Upgrade");
        host.Hand.Wait(0.6);
        host.Keep("first-evening-1-upgrade");
        host.Hand.Click("YesButton");
        Assert.True(CashManager.GetValue(Currency.MONEY) < saved);
        CashManager.DoTransaction(Currency.WOOD, 7, subtract: false);
        host.AwaitSave();
        // The power goes: what was done seconds ago is on the disk.
        host.Fail(new("The power is off"));
        host.Dispose();
        host = Open(laptop, club);
        AwaitMarket(host);
        AssertHasAll();
        host.Quit();
        host.Frame();
        host.End();

        host = Begin(folders.New(), club);
        host.FillIn("Anna", "correct horse", button: "");
        host.Hand.Click("Sign in");
        host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        AwaitMarket(host);
        host.Keep("first-evening-2-desktop");
        AssertHasAll();
        host.End();
    }

    static void AssertHasAll() => Assert.Equal((2, 7), (TheFloor.GetElements<Shelf>()[0].Level, CashManager.GetValue(Currency.WOOD)));

    static Host Open(string folder, GameServer server) =>
        Game.Open(
            new()
            {
                Seed = 3,
                Width = 1280,
                Height = 720,
                DataFolder = folder,
                Server = server.Address,
            }
        );

    /// <summary>Up to the end of the welcome, where the game offers to sign in.</summary>
    static Host Begin(string folder, GameServer server)
    {
        var host = Open(folder, server);
        host.Hand.Wait(1);
        host.Hand.Click("United Kingdom");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        Assert.True(host.Hand.Sees("May we learn from you?"));
        host.Hand.Click("NoButton");
        host.Hand.Until(() => host.SceneName == "Intro", 20, "the story");
        host.Hand.Wait(1);
        for (int slide = 1; slide <= 3; slide++)
        {
            host.Hand.Click("Next");
            host.Hand.Wait(0.2);
        }
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 15, "the welcome");
        host.Hand.Wait(1);
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        return host;
    }

    static void AwaitMarket(Host host) =>
        host.Hear(static () => TheGame.Market is { IsLoaded: true } && !SceneLoader.GetInstance().IsActive);
}
