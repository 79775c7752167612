using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>The first evening of a new player, by hand: a first shelf, goods, customers, money.</summary>
public sealed class EveningJourney
{
    [Fact]
    public void ANewPlayerBuildsFillsSellsAndCashesUp()
    {
        var host = Playing.Open(
            new()
            {
                Seed = 3,
                Width = 1280,
                Height = 720,
            }
        );
        host.Hand.Wait(1);
        Keep("evening-0-welcome");
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        host.Hand.Click("Market");
        host.Hand.Press(Key.End);
        host.Hand.Type("!");
        host.Hand.Click("ButtonRight");
        host.Hand.Wait(0.3);
        Keep("evening-0-profile");
        host.Hand.Click("OkButton");
        Assert.Equal(("Sunny Corner!", 1), (TheGame.Market!.Name, ThePlayer.GetPlayerAvatarId()));
        host.Hand.Wait(1);
        Keep("evening-0-sign");
        // Nothing is pointed at before it is explained.
        Assert.False(TheUI!.Find<UIHintArrow>()!.IsActive);
        host.ReadOn("evening-1-quest");
        Assert.True(TheUI!.Find<UIHintArrow>()!.IsActive);
        Keep("evening-1-open");
        int money = CashManager.GetValue(Currency.MONEY);

        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        Keep("evening-2-catalogue");
        host.Hand.Click(TheUI!.Find<UIInventoryMenu>()!.Below<UIInventoryItem>()!);
        host.Hand.Wait(0.8);
        Keep("evening-3-placing");
        // Whoever taps beside it gives it back, is shown the way once more, and then how it goes.
        host.Hand.Click(new Vector2(740, 180));
        host.Hand.Wait(0.5);
        Keep("evening-3-given-back");
        Assert.Empty(TheFloor.GetElements<Shelf>());
        Assert.True(TheUI!.Find<UIHintArrow>()!.IsActive);
        Assert.Empty(host.Listen());
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        host.Hand.Click(TheUI!.Find<UIInventoryMenu>()!.Below<UIInventoryItem>()!);
        host.Hand.Wait(2);
        Keep("evening-3-told");
        Assert.True(host.Hand.Sees("It wants to be dragged!"));
        // A tap beside the bubble was meant for that, and gives nothing back.
        host.Hand.Click(new Vector2(740, 180));
        Assert.False(host.Hand.Sees("It wants to be dragged!"));
        host.Hand.Click("check");
        Assert.Single(TheFloor.GetElements<Shelf>());
        Assert.True(CashManager.GetValue(Currency.MONEY) < money);
        host.Hand.Wait(1.5);
        Keep("evening-4-products");
        host.Hand.Click(TheUI!.Find<UIElementMenu>()!.Below<UIProductWheelItem>()!);
        host.Hand.Wait(1);
        var shelf = TheFloor.GetElements<Shelf>()[0];
        Assert.True(shelf.IsFull);
        Keep("evening-5-filled");
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 6, "the next lesson");
        host.ReadOn("evening-5-reward");

        host.Hand.Until(() => TheFloor.Checkouts[0].IsCashUpPossible(), 180, "the first sale");
        Keep("evening-6-sold");
        host.ReadOn("evening-6-paid");
        money = CashManager.GetValue(Currency.MONEY);
        host.Hand.Click(TheFloor.Checkouts[0].Below<SpriteIndicator>()!);
        Assert.True(CashManager.GetValue(Currency.MONEY) > money);
        host.Hand.Wait(0.35);
        Keep("evening-6-cash");

        // The till was rung ahead of its turn: that is paid, and the step at hand isn't explained again.
        host.Hand.Wait(5);
        Assert.False(TheDialogs.IsDialogShown());
        host.Hand.Until(
            () => ThePeople.Customers.Exists(static c => c.CurrentIntent is Intent.GRAB_PRODUCT or Intent.CHECKOUT),
            60,
            "somebody who shops"
        );
        host.Hand.Click(ThePeople.Customers.Find(static c => c.CurrentIntent is Intent.GRAB_PRODUCT or Intent.CHECKOUT)!.Object);
        host.ReadOn("evening-7-customer");
        host.Hand.Press(Key.Escape);
        host.ReadOn("evening-8-quest");
        Assert.False(Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_CUSTOMER));
        Assert.False(TheGame.PassiveMode);
        host.End();

        void Keep(string name) => host.Keep(name);
    }

    [Fact]
    public void WhoeverTriesTheScannerFirstIsGreetedOnce()
    {
        var host = Playing.Open(new() { Seed = 3 });
        host.Hand.Wait(1);
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        host.Hand.Click("OkButton");
        host.Hand.Wait(1);
        host.ReadOn();
        Scenes.Load(Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Hand.Wait(3);
        TheGame.LoadMarket();
        host.AwaitMarket();
        host.Hand.Wait(3);
        host.Listen();
        Assert.Null(TheUI!.Find<UIDialogPemby>());
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(3);
        host.Keep("evening-9-scanned");
        Assert.False(TheDialogs.IsDialogShown());
        Assert.True(TheUI!.Find<UIHintArrow>()!.IsActive);
        host.End();
    }
}
