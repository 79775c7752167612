using System.Globalization;
using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>
/// Somebody presses whatever can be pressed, often twice or with a key, while one event follows the other. There is always a way back to the
/// market, and whoever leaves then finds everything as it was. CURIOUS=100 sends a hundred more of them.
/// </summary>
public sealed class CuriousJourney
{
    /// <summary>What ends a dialog or a game, whichever it has.</summary>
    static readonly string[] WaysOut = ["Close", "Collect", "Positive", "Later", "OkButton", "YesButton", "PositiveButton", "Next"];

    public static TheoryData<int, int> Visitors
    {
        get
        {
            var all = new TheoryData<int, int>
            {
                { 3, 2 },
                { 4, 4 },
                { 5, 3 },
            };
            int more = int.Parse(System.Environment.GetEnvironmentVariable("CURIOUS") ?? "0", CultureInfo.InvariantCulture);
            for (int seed = 6; seed < 6 + more; seed++)
                all.Add(seed, 2 + seed % 4);
            return all;
        }
    }

    [Theory, MemberData(nameof(Visitors))]
    public void NothingKeepsThePlayerFromTheMarket(int seed, int level)
    {
        using var folders = new Folders();
        string folder = folders.New();
        var host = Playing.Begin(seed, folder: folder);
        host.GrowTo(level);
        CheatManager.GetInstance().CreateDemoMarkt();
        TheHelp.SetOn();
        SpecialEventManager.GetInstance().IntervalSeconds = 5;
        ThePeople.Controller.IsSpawnEnabled = true;
        var random = new Random(seed + HostOptions.Luck);
        for (int i = 0; i < 300; i++)
        {
            if (Any(host.FindAll<Button>().Where(static b => b.Interactable && !EndsTheGame(b))) is { } button && random.Next(4) > 0)
                Hurry(host.Hand.PointOn(button.Object));
            else if (
                Scenes.Current == Scene.MARKET
                && Any<Component>([.. TheFloor.GetElements<Element>(), .. ThePeople.Actors]) is { } thing
            )
                host.Hand.Hold(thing.Object, random.Next(2) * 0.7);
            host.Hand.Wait(random.NextDouble());
            // Some ways lead to the scanner.
            host.Hand.Until(() => !host.IsSceneChanging && !SceneLoader.GetInstance().IsActive, 20);
        }
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        for (int i = 0; i < 50 && !IsBack(); i++)
        {
            if (!TheDialogs.IsDialogShown())
                host.Hand.Press(Key.Escape);
            else if (TheUI!.Find<UIDialogPresent>() is { IsActive: true } present)
                host.Hand.Click(present.Below<Button>()!);
            else if (Any(host.FindAll<Button>().Where(static b => WaysOut.Contains(b.Name) && !EndsTheGame(b))) is { } way)
                host.Hand.Click(way);
            else
                host.Hand.Press(Key.Escape);
            host.Hand.Wait(0.7);
        }
        host.Keep("curious-" + seed);
        Assert.True(
            IsBack(),
            string.Join(", ", host.FindAll<UIComponent>().Where(static v => v.IsActive).Select(static v => v.Name).Distinct())
        );
        // What they were about to win is theirs.
        TheGame.Market!.Observer.Quests.ShowDueRewards();
        host.CloseDialogs();
        ThePeople.Controller.IsSpawnEnabled = false;
        string left = Belongings;
        host.End();
        host = Playing.Open(new() { DataFolder = folder, Seed = seed });
        Assert.Equal(left, Belongings);
        host.End();

        void Hurry(Vector2 at)
        {
            host.Hand.Click(at);
            switch (random.Next(6))
            {
                case 0:
                    host.Hand.Wait(0.1);
                    host.Hand.Down();
                    host.Hand.Up();
                    break;
                case 1 when !IsAboutTheEnd:
                    host.Hand.Press(Key.Return);
                    break;
            }
        }

        T? Any<T>(IEnumerable<T> all)
            where T : Component
        {
            var pressable = all.Where(c => host.Hand.CanPress(c.Object)).ToList();
            return pressable.Count > 0 ? pressable[random.Next(pressable.Count)] : null;
        }
    }

    static string Belongings =>
        string.Join(
            '\n',
            [
                .. CashManager.GetInstance().GetQuantities().Select(static q => $"{q}"),
                .. TheFloor
                    .GetElements<Element>()
                    .Select(static e => $"{e.ID} {e.Position} {(e as Shelf)?.Amount} {(e as Checkout)?.Amount}")
                    .Order(StringComparer.Ordinal),
            ]
        );

    static bool IsBack() =>
        !TheDialogs.IsDialogShown()
        && !TheGame.PassiveMode
        && TheUI is { LockEnabled: false } ui
        && ui.Find<UIMarketMain>() is { IsActive: true, SemiVisible: false };

    static bool EndsTheGame(Button button) => button.Name == "YesButton" && IsAboutTheEnd;

    static bool IsAboutTheEnd =>
        new[] { "dialog_exit_app_title", "dialog_reset_game_title" }.Any(static key =>
            Host.Current.Hand.Sees(LanguageManager.GetString(key))
        );
}
