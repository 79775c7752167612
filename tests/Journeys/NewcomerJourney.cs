using System.Globalization;
using Backend;
using Varoland;

namespace Journeys;

/// <summary>
/// Somebody who has never seen the game answers its first questions in haste, and then presses whatever can be pressed. Again and again the power
/// goes, and they find all that they had. NEWCOMERS=100 sends a hundred more of them.
/// </summary>
public sealed class NewcomerJourney : IDisposable
{
    const int TURNS = 3;
    const int HANDFUL = 50;

    readonly Folders folders = new();
    readonly HomeServer home = new();

    public void Dispose()
    {
        home.Dispose();
        folders.Dispose();
    }

    public static TheoryData<int> Newcomers =>
        [
            .. Enumerable.Range(
                1,
                2 + int.Parse(System.Environment.GetEnvironmentVariable("NEWCOMERS") ?? "0", CultureInfo.InvariantCulture)
            ),
        ];

    [Theory, MemberData(nameof(Newcomers))]
    public async Task WhateverTheyHadIsThereAfterAPowerCut(int seed)
    {
        await using var club = await GameServer.Start(address: new($"http://127.0.0.1:{MortalServer.FreePort()}"));
        var random = new Random(seed + HostOptions.Luck);
        string folder = folders.New();
        var host = Open(isAtClub: seed % 2 == 0);
        for (int turn = 1; turn <= TURNS; turn++)
        {
            for (int presses = 0; presses < HANDFUL || !IsInMarket; presses++)
            {
                Assert.True(presses < 20 * HANDFUL, "They never get into the market");
                Press(host, random);
            }
            var before = Belongings;
            // Customers may leave no pause.
            host.AwaitSave(quiet: 11);
            // They may have gone home meanwhile.
            bool isAtClub = !Endpoints.IsHome;
            host.Fail(new("The power is off"));
            host.Dispose();
            host = Open(isAtClub);
            host.Hear(static () => IsInMarket);
            // Tills may have earned something since.
            Assert.All(before, had => Assert.InRange(Belongings[had.Key], had.Value, int.MaxValue));
        }
        host.End();

        Host Open(bool isAtClub)
        {
            var host = Game.Open(
                new()
                {
                    Seed = seed,
                    Width = seed % 3 == 0 ? 640 : 1280,
                    Height = seed % 3 == 0 ? 1040 : 720,
                    DataFolder = folder,
                    Server = isAtClub ? club.Address : null,
                },
                home: home
            );
            host.FillIn($"Newcomer {seed}", "correct horse", random.Next(2) == 0 ? "new" : "");
            return host;
        }
    }

    /// <summary>Not while the page for signing in is open, as nobody could say who they are then.</summary>
    static bool IsInMarket =>
        Scenes.Current == Varoland.Scene.MARKET
        && TheGame.Market is { IsLoaded: true }
        && !SceneLoader.GetInstance().IsActive
        && !ThePlayer.IsInBrowser;

    static Dictionary<string, int> Belongings =>
        CashManager
            .GetInstance()
            .GetQuantities()
            .Where(static q => q.Currency < Currency.RND_PREMIUM)
            .Select(static q => ($"{q.Currency}", q.Amount))
            .Append(("shelves", TheFloor.GetElements<Shelf>().Count(static s => !s.IsPendingConstruction)))
            // At a club nobody need be known.
            .Concat(ThePlayer.IsPlayerCreated ? [(ThePlayer.GetPlayerId(), 1)] : [])
            .ToDictionary();

    static void Press(Host host, Random random)
    {
        switch (random.Next(12))
        {
            case 0:
                host.Hand.Press(Key.Return);
                break;
            case 1:
                host.Hand.Press(Key.Escape);
                break;
            case 2:
                host.Hand.Click(new Vector2(random.Next(host.Screen.Width), random.Next(host.Screen.Height)));
                break;
            default:
                var buttons = host.FindAll<Button>().FindAll(b => b.Interactable && host.Hand.CanPress(b.Object));
                // They want to go on, and not to leave.
                var on = buttons.FindAll(static b => b.Name is "YesButton" or "AcceptButton" or "Next");
                if (IsInMarket || random.Next(3) > 0 || on.Count == 0)
                    on = buttons.FindAll(b => b.Name != "YesButton" || !host.Hand.Sees(LanguageManager.GetString("dialog_exit_app_title")));
                if (on.Count > 0)
                    host.Hand.Click(host.Hand.PointOn(on[random.Next(on.Count)].Object));
                break;
        }
        host.Hand.Wait(random.NextDouble());
        // Servers keep to the time of the real world.
        host.Hear(() => host.Web.Pending == 0 || ThePlayer.IsInBrowser);
    }
}
