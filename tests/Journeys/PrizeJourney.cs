using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Coins become building materials.</summary>
public sealed class PrizeJourney
{
    [Theory]
    [InlineData(1280, 720, Language.EN)]
    [InlineData(1024, 768, Language.DE)]
    public void AllCoinsArePlayed(int width, int height, Language language)
    {
        var host = Playing.Begin(5, width, height);
        TheLanguage.SetLanguage(language);
        CashManager.DoTransaction(Currency.COINS, 2, false);
        host.CloseDialogs();
        var screens = TheGame.Market!.UI_ADAPTER;
        screens.OnSlotMachineClicked();
        host.Hand.Wait(1);
        Keep("0-open");
        var machine = TheUI!.Find<UISlotMachine>()!;
        var lever = machine.Object.Find("LeverButton")!;

        host.Hand.Drag(lever, new Vector2(0, 60));
        Assert.False(machine.SlotsRunning);
        int before = Stock();
        for (int pull = 0; pull < 2; pull++)
        {
            if (pull == 0)
                host.Hand.Drag(lever, new Vector2(0, -80), 0.2);
            else
                host.Hand.Click(lever);
            Assert.Equal((true, 1 - pull), (machine.SlotsRunning, UISlotMachine.Coins));
            host.Hand.Press(Key.Escape);
            Assert.True(machine.IsActive);
            for (int i = 0; machine.SlotsRunning; i++)
            {
                Assert.True(i < 200);
                host.Hand.Wait(0.1);
                if (pull == 0)
                    Keep($"1-spin-{i:000}");
            }
            Assert.True(Stock() > before);
            before = Stock();
            host.Hand.Wait(1);
            host.CloseDialogs();
        }
        Keep("2-won");
        host.Hand.Click(lever);
        host.Hand.Wait(0.6);
        Keep("3-no-coin");
        Assert.Equal(before, Stock());
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.6);
        Assert.False(machine.IsActive);
        host.End();

        static int Stock() => UISlotView.Goods.Sum(CashManager.GetValue);
        void Keep(string name) => host.Keep($"prize-{width}-{name}");
    }

    [Fact]
    public void ARewardThatArrivesOverTheMachineCanBePlayed()
    {
        var host = Playing.Begin(5);
        CashManager.DoTransaction(Currency.COINS, 1 - UISlotMachine.Coins, false);
        host.CloseDialogs();
        TheGame.Market!.UI_ADAPTER.OnSlotMachineClicked();
        host.Hand.Wait(1);
        var machine = TheUI!.Find<UISlotMachine>()!;
        bool IsInviting() => machine.Object.Find("Knob")!.Children.Any(static c => !c.IsDestroyed);
        host.Hand.Click("LeverButton");
        host.Hand.Until(() => !machine.SlotsRunning, 20, "the prize");
        Assert.False(IsInviting());
        TheDialogs.ShowPresentDialog([new(Currency.COINS, 3)]);
        host.Hand.Wait(0.5);
        host.CloseDialogs();
        host.Hand.Wait(1.5);
        Assert.Equal("3", machine.Object.Find("Coins")!.Below<Text>()!.Plain);
        Assert.True(IsInviting());
        host.End();
    }

    [Fact]
    public void WhoeverHasNoPatiencePressesAgain()
    {
        var host = Playing.Begin(5);
        CashManager.DoTransaction(Currency.COINS, 2, false);
        host.CloseDialogs();
        TheGame.Market!.UI_ADAPTER.OnSlotMachineClicked();
        host.Hand.Wait(1);
        var machine = TheUI!.Find<UISlotMachine>()!;
        var pulls = new[] { machine.Object.Find("LeverButton")!, machine.Object.Find("Background")! };
        foreach (var pressed in pulls)
        {
            host.Hand.DoubleClick("LeverButton");
            double pulledAt = host.Clock.Now;
            host.Hand.Wait(0.7);
            Assert.DoesNotContain(machine.AllBelow<UISlotView>(), static s => s.IsResting);
            host.Hand.Click(pressed);
            host.Hand.Until(() => machine.AllBelow<UISlotView>().TrueForAll(static s => s.IsResting), 2, "the reels");
            host.Hand.Wait(0.8);
            host.Hand.Click(pressed);
            host.Hand.Until(() => !machine.SlotsRunning, 2, "the prize");
            Assert.InRange(host.Clock.Now - pulledAt, 2, 5);
        }
        Assert.Equal((0, 2), (UISlotMachine.Coins, machine.Played));
        host.End();
    }
}
