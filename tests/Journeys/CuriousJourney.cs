using Varoland;

namespace Journeys;

/// <summary>Somebody presses whatever can be pressed, while one event follows the other. There is always a way back to the market.</summary>
public sealed class CuriousJourney
{
    /// <summary>What ends a dialog or a game, whichever it has.</summary>
    static readonly string[] WaysOut = ["Close", "Collect", "Positive", "Later", "OkButton", "YesButton"];

    [Theory, InlineData(3, 2), InlineData(4, 4)]
    public void NothingKeepsThePlayerFromTheMarket(int seed, int level)
    {
        var host = Playing.Begin(seed);
        host.GrowTo(level);
        CheatManager.GetInstance().CreateDemoMarkt();
        TheHelp.SetOn();
        SpecialEventManager.GetInstance().IntervalSeconds = 5;
        ThePeople.Controller.IsSpawnEnabled = true;
        var random = new Random(seed);
        for (int i = 0; i < 300; i++)
        {
            if (Any(host.FindAll<Button>().Where(static b => b.Interactable && !EndsTheGame(b))) is { } button && random.Next(4) > 0)
                host.Hand.Click(button);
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
        host.End();

        T? Any<T>(IEnumerable<T> all)
            where T : Component
        {
            var pressable = all.Where(c => host.Hand.CanPress(c.Object)).ToList();
            return pressable.Count > 0 ? pressable[random.Next(pressable.Count)] : null;
        }
    }

    static bool IsBack() =>
        !TheDialogs.IsDialogShown()
        && !TheGame.PassiveMode
        && TheUI is { LockEnabled: false } ui
        && ui.Find<UIMarketMain>() is { IsActive: true, SemiVisible: false };

    static bool EndsTheGame(Button button) =>
        button.Name == "YesButton"
        && new[] { "dialog_exit_app_title", "dialog_reset_game_title" }.Any(static key =>
            Host.Current.Hand.Sees(LanguageManager.GetString(key))
        );
}
