using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Screens do what they show, and leave alone what the player does.</summary>
public sealed class HonestJourney
{
    static T View<T>()
        where T : UIComponent => TheUI!.Find<T>()!;

    [Fact]
    public void MenusOpenAndCloseOnlyWhenTheyAreMeant()
    {
        var host = Playing.Begin(5);
        CashManager.DoTransaction(Currency.MONEY, 5000, false);
        host.CloseDialogs();
        var (first, second) = (
            Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 4),
            Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 5, 5)
        );
        host.ReadOn();

        // The second tap of two, and a drag that misses the wheel, close nothing.
        host.Hand.DoubleClick(first.Object);
        host.Hand.Wait(0.6);
        Assert.True(View<UIElementMenu>().IsActive);
        host.Hand.Drag(new Vector2(640, 100), new(640, 160));
        host.Hand.Wait(0.3);
        Assert.True(View<UIElementMenu>().IsActive);
        host.Hand.Click(new Vector2(640, 100));
        host.Hand.Wait(0.6);
        Assert.False(View<UIElementMenu>().IsActive);

        // A full shelf's menu goes by itself, the next one's stays.
        first.Amount = 1;
        host.Hand.Click(first);
        host.Hand.Wait(1);
        host.Hand.Click(View<UIElementMenu>().AllBelow<UIProductWheelItem>()[0]);
        Assert.True(first.IsFull);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.1);
        Selector.GetInstance().ChangeSelection(second, Grip.TOUCH, false);
        host.Hand.Wait(0.8);
        Assert.True(View<UIElementMenu>().IsActive);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);

        // Hidden while the floor is dragged, the mood bar answers afterwards, and always with the same page.
        var ui = TheUI!;
        ui.SetClickable(false);
        View<UIMarketMain>().IsActive = false;
        ui.SetClickable(true);
        View<UIMarketMain>().IsActive = true;
        for (int i = 0; i < 2; i++)
        {
            host.Hand.Click(View<UIMarketMain>().Object.Find("Mood")!.Find("Background")!);
            host.Hand.Wait(1.5);
            var pager = View<UIMainMenu>().Below<SnappingScrollbar>()!;
            Assert.Equal(1, pager.TargetIndexX);
            host.Keep($"honest-1-mood{i}");

            // One fast swipe over more than half a page turns one page.
            host.Hand.Drag(new Vector2(1000, 500), new(350, 500), 0.15);
            host.Hand.Wait(0.5);
            Assert.Equal(2, pager.TargetIndexX);
            host.Hand.Press(Key.Escape);
            host.Hand.Wait(0.5);
        }

        // Escape takes back a half-typed name; the menu stays.
        string name = TheGame.Market!.Name!;
        host.Hand.Click("Button0");
        host.Hand.Wait(0.5);
        host.Hand.Click("Toggle1");
        host.Hand.Wait(0.5);
        host.Hand.Click(View<UIMainMenu>().Below<InputField>()!);
        host.Hand.Type("Half a na");
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.Equal((true, name), (View<UIMainMenu>().IsActive, TheGame.Market!.Name));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.False(View<UIMainMenu>().IsActive);
        host.End();
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void WhatIsFlickedOutOfTheCatalogueIsPlacedBesideIt(int width, int height)
    {
        var host = Playing.Begin(9, width, height);
        SpecialEventManager.GetInstance().StartEvent(SpecialEventTag.TREASURE_HUNT);
        host.CloseDialogs();
        var bar = View<UIMarketMain>().Below<UISpecialEventBar>(inactive: true)!;
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        host.Keep($"honest-2-catalogue-{width}");
        Assert.False(bar.Object.IsActiveInHierarchy);

        var menu = View<UIInventoryMenu>();
        var item = menu.Below<UIInventoryItem>()!;
        host.Hand.Move(host.Hand.PointOn(item.Object));
        host.Hand.Down();
        host.Hand.Move(new(menu.EdgeAt(60), height / 2));
        host.Frame();
        host.Hand.Up();
        host.Hand.Wait(0.8);
        Assert.Single(TheFloor.GetElements<Shelf>());
        host.Keep($"honest-3-placed-{width}");

        // The new shelf's menu doesn't open over one that the player has opened meanwhile.
        host.Hand.Click("check");
        host.Hand.Wait(0.1);
        host.Hand.Click("Button0");
        host.Hand.Wait(1);
        Assert.Equal((true, false), (View<UIMainMenu>().IsActive, TheUI!.Find<UIElementMenu>()?.IsActive ?? false));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);

        // A decoration names what is missing.
        var locked = menu.AllBelow<UIInventoryItem>(inactive: true)
            .First(static i => i.Entity is DecorEntity { Condition: not AchievableTag.NONE, MarketLevel: > 1 });
        var decor = (DecorEntity)locked.Entity!;
        var trophy = TheAchievables.GetTrophy(decor.Condition, 0)!;
        string size = LanguageManager.GetString("general_market_level", decor.MarketLevel);
        Assert.Equal([size, trophy.GetTitle()], Words());
        TheAchievables.Increment(decor.Condition, 1_000_000);
        host.CloseDialogs();
        locked.NotifyDataSetChanged();
        Assert.Contains(Words(), t => t == size);
        host.End();

        IEnumerable<string> Words() =>
            locked.Below<UIConditionLabel>(inactive: true)!.AllBelow<Text>(inactive: true).Select(static t => t.Value);
    }
}
