using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>A minute at the ovens of the baking station.</summary>
public sealed class BakeJourney
{
    [Fact]
    public void AGoodBakerFillsTheStore()
    {
        var host = Playing.Begin(3);
        host.GrowTo(4);
        var station = TheFloor.BakingStation!;
        SlideShowTag.BAKING_STATION.SetActive(false);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_BAKING_STATION);
        Selector.GetInstance().ChangeSelection(station, Grip.TOUCH, false);
        host.Hand.Wait(1);
        host.Keep("bake-0-menu");
        int money = CashManager.GetValue(Currency.MONEY),
            packs = CashManager.GetValue(Currency.PACKAGES_BACKERY_1);
        host.Hand.Click(TheUI!.Find<UIElementMenu>()!.AllBelow<UIProductWheelItem>()[0]);
        host.Hand.Wait(0.8);
        host.Keep("bake-0-offer");
        // The lesson points at the button.
        var button = host.Find<UIDialogBakingGame>()!.Object.Find("Play")!.Rect!.World;
        var arrow = TheUI!.Find<UIHintArrow>()!;
        Assert.True(arrow.IsActive && button.Contains(new(arrow.Object.Position.X, arrow.Object.Position.Y)));
        Tutorial.Skip();
        host.Hand.Click("Play");
        Assert.Equal(money - 75, CashManager.GetValue(Currency.MONEY));
        var game = TheUI!.Find<UIBakingGame>()!;
        host.Hand.Until(() => game.IsRunning, 5, "the game");
        var ovens = game.AllBelow<UIBakingOven>();
        var plates = game.AllBelow<UIBakingPlate>();
        host.Keep("bake-1-ready");

        // A short pull means nothing.
        host.Hand.Drag(plates[0].Object, new Vector2(0, 40));
        Assert.DoesNotContain(ovens, static o => o.Oven.IsBaking);
        // What is held before an oven whose heat is wrong can be seen to burn, and still be taken back.
        var (held, hot) = (plates[0], ovens[4]);
        do host.Hand.Click(hot.Object.Find("Control")!);
        while (hot.Oven.Level == held.Variation + 1);
        var place = host.Hand.PointOn(held.Object);
        host.Hand.Move(place);
        host.Hand.Down();
        host.Hand.Move(host.Hand.PointOn(hot.Object.Find("Door")!), 0.3);
        host.Hand.Wait(0.2);
        host.Keep("bake-1-wrong");
        Assert.True(hot.Object.Find("Warning")!.Active);
        host.Hand.Move(place, 0.3);
        host.Hand.Up();
        Assert.False(hot.Object.Find("Warning", inactive: true)!.Active);
        for (int pictures = 0; game.IsRunning; )
        {
            if (ovens.Find(static o => o.Oven.IsBaked) is { } done)
            {
                host.Hand.Press(Key.D1 + ovens.IndexOf(done));
                for (int i = 0; i < 18 && pictures is > 10 and < 60; i++, pictures++)
                {
                    host.Keep($"bake-3-{pictures:00}");
                    host.Hand.Wait(0.05);
                }
            }
            else if (game.Counter + ovens.Count(static o => o.Oven.IsBaking) < 14 && ovens.Find(static o => !o.Oven.IsBaking) is { } free)
            {
                var plate = plates[ovens.IndexOf(free) % plates.Count];
                while (free.Oven.Level != plate.Variation + 1)
                    host.Hand.Click(free.Object.Find("Control")!);
                host.Hand.Drag(plate.Object, free.Object.Find("Door")!, 0.25);
                Assert.True(free.Oven.IsBaking);
            }
            else
            {
                host.Hand.Wait(0.5);
                if (pictures++ < 11)
                    host.Keep($"bake-2-{pictures:00}");
            }
        }
        int baked = game.Counter;
        host.Hand.Wait(1);
        host.Keep("bake-4-reward");
        Assert.False(host.Find<UIDialogBakingGame>()!.Object.Find("Clock", inactive: true)!.IsActiveInHierarchy);
        Assert.InRange(baked, 10, 30);
        Assert.Equal(packs + baked, CashManager.GetValue(Currency.PACKAGES_BACKERY_1));
        host.Hand.Click("Play");
        host.Hand.Wait(1);
        host.Keep("bake-5-menu");
        Assert.True(TheUI!.Find<UIElementMenu>()!.IsActive);
        host.End();
    }

    /// <summary>Where it was let go: neither the one above nor none at all.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(3840, 1080)]
    [InlineData(640, 1040)]
    public void EachOvenTakesTheTrayThatIsBroughtToIt(int width, int height)
    {
        var host = Playing.Begin(3, width, height);
        TheGame.Market!.UI_ADAPTER.SetBakingGameVisibility(true, 1, UIBakingGame.MAX_OVEN_COUNT);
        var game = TheUI!.Find<UIBakingGame>()!;
        host.Hand.Until(() => game.IsRunning, 5, "the game");
        var ovens = game.AllBelow<UIBakingOven>();
        var (first, second) = (host.Hand.PointOn(ovens[0].Object.Find("Door")!), host.Hand.PointOn(ovens[3].Object.Find("Door")!));
        var beside = (first - second) * 0.4f;
        foreach (var oven in ovens)
        {
            var tray = host.Hand.PointOn(game.AllBelow<UIBakingPlate>()[0].Object);
            var door = host.Hand.PointOn(oven.Object.Find("Door")!);
            host.Hand.Drag(tray, door + (ovens.IndexOf(oven) < 3 ? -beside : beside), 0.25);
            Assert.Equal(oven, ovens.Single(static o => o.Oven.IsBaking));
            oven.Clear();
            host.Hand.Wait(0.5);
        }
        host.End();
    }
}
