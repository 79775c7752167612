using Varoland;

namespace Journeys;

/// <summary>What isn't possible yet, or comes to nothing, tells the player what to do.</summary>
public sealed class NextStepJourney
{
    [Fact]
    public void TheMarketsPageLeadsToWhatIsMissing()
    {
        var host = Playing.Begin(6);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 2, 4);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 4, 4);
        var adapter = TheGame.Market!.UI_ADAPTER;
        OpenPage();
        host.Keep("next-1-page");
        host.Hand.Click("Upgrade");
        host.Hand.Wait(0.2);
        host.Keep("next-2-refused");
        Assert.True(host.Hand.Sees("Upgrades still missing: 5"));
        host.Hand.Wait(3);
        Assert.True(host.Hand.Sees("Upgrade market"));

        host.Hand.Click(Tile("Groups", 2));
        host.Hand.Wait(1);
        host.Keep("next-3-catalogue");
        Assert.Equal((false, true), (adapter.MainMenu!.IsActive, adapter.InventoryMenu!.IsActive));

        OpenPage();
        host.Hand.Click(Tile("Groups", 0));
        host.Hand.Wait(1);
        host.Keep("next-4-shelf");
        Assert.True(host.Hand.Sees("Upgrade"));
        host.Hand.Click(adapter.ElementMenu!.AllBelow<UIActionWheel>()[1].Items[2]);
        host.Hand.Wait(1);
        host.Keep("next-5-question");
        CashManager.DoTransaction(Currency.MONEY, 300, false);
        host.Hand.Click("No");
        host.Hand.Wait(0.5);
        host.Hand.Click(adapter.ElementMenu!.AllBelow<UIActionWheel>()[1].Items[2]);
        host.Hand.Wait(1);
        host.Keep("next-5-question-paid");
        host.Hand.Click("Yes");
        host.Hand.Wait(1);
        host.ReadOn();
        host.Keep("next-6-sparkles");
        Assert.All(TheFloor.GetElements<Shelf>(), static s => Assert.Equal(2, s.Level));
        host.End();

        void OpenPage()
        {
            adapter.SetMainMenuVisibility(true, UIMainMenu.TAB_MARKET, 0);
            host.Hand.Wait(1);
        }
        static UIMarketUpgradeItem Tile(string row, int index) =>
            TheUI!.Find<UIMainMenu>()!.Object.Find(row)!.AllBelow<UIMarketUpgradeItem>()[index];
    }

    [Fact]
    public void ATapBesideANewShelfIsSeenToEndIt()
    {
        var host = Playing.Begin(6);
        Playing.ExplainAgain();
        var floor = TheFloor;
        var heard = new List<HelpTag>();
        for (int i = 0; i < 4; i++)
        {
            var record = TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!;
            Assert.True(floor.TryConstructElement(record));
            var (x, y) = (floor.GetElements<Shelf>().Single().Position.X, floor.GetElements<Shelf>().Single().Position.Y);
            Assert.Null(floor.Map[(int)x - 1, (int)y] ?? floor.Map[(int)x, (int)y - 1] ?? floor.Map[(int)x - 1, (int)y - 1]);
            heard.AddRange(host.Listen($"place-pemby-{i}"));
            Assert.Equal(i, heard.Count + (i > 2 ? 1 : 0));
            floor.Controller.PerformClick(null);
            Assert.Equal(0, floor.GetElementCount<Shelf>());
            // How it is dragged is said while there is something to drag.
            Assert.Empty(host.Listen());
        }
        Assert.Equal([HelpTag.PLACING_1, HelpTag.PLACING_2], heard);
        host.End();
    }

    /// <summary>Pemby says how it is dragged: whoever does so, before or while he speaks, isn't kept from it, and a tap buys nothing.</summary>
    [Theory]
    [InlineData(0.3)]
    [InlineData(0.7)]
    [InlineData(2)]
    public void WhatIsLiftedIsDraggedWhilePembySpeaksOfIt(double seconds)
    {
        var host = Playing.Begin(6);
        Playing.ExplainAgain();
        TheGame.Market!.UI_ADAPTER.Placing!.IsLessonDue = true;
        Assert.True(TheFloor.TryConstructElement(TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!));
        var shelf = TheFloor.GetElements<Shelf>().Single();
        var cell = shelf.Position;
        host.Hand.Wait(seconds);
        Assert.True(TheHelp.IsExplaining);
        var seen = TheUI!.CameraController!.MainCamera.ToScreen(shelf.Object.Position + new Vector3(0, 0.5f, 0));
        host.Hand.Drag(new Vector2(seen.X, seen.Y), new Vector2(seen.X - 120, seen.Y + 60));
        Assert.NotEqual(cell, shelf.Position);
        Assert.False(TheHelp.IsExplaining);
        Assert.True(shelf.IsPendingConstruction);
        host.End();
    }

    /// <summary>Else he would begin anew with each piece that a colleague clears up.</summary>
    [Fact]
    public void WhatPembySaysOfRubbishCanBeReadToTheEnd()
    {
        var host = Playing.Begin(6);
        TheHelp.SetOn();
        var rubbish = TheFloor.CreateRubbish(TheLists.Rubbish[0], new(3, 3))!;
        rubbish.ValidateHelp();
        host.Hand.Wait(2);
        rubbish.CleanUp(isAutoClean: true);
        host.Hand.Wait(2);
        Assert.Equal([HelpTag.MARKET_4], host.Listen());
        host.End();
    }

    [Fact]
    public void ADragBesidePembyTapsNothing()
    {
        var host = Playing.Begin(6);
        Playing.ExplainAgain();
        var till = TheFloor.Checkouts[0];
        var seen = TheUI!.CameraController!.MainCamera.ToScreen(till.Object.Position + new Vector3(0, 0.3f, 0));
        var at = new Vector2(seen.X, seen.Y);
        Assert.Equal(till, host.Pointer.At(at)?.Above<Checkout>());
        Assert.True(TheHelp.Validate(till, HelpTag.MARKET_6));
        host.Hand.Wait(2);
        Assert.True(TheHelp.IsExplaining);
        host.Hand.Drag(at + new Vector2(90, 60), at);
        host.Hand.Wait(0.5);
        Assert.False(TheHelp.IsExplaining);
        Assert.False(Selector.GetInstance().HasSelection);
        host.End();
    }

    [Fact]
    public void APressBesideTheTickKeepsANewShelf()
    {
        var host = Playing.Begin(6);
        // The interface on the floor faces the camera once it is looked at.
        host.Hand.Move(new(640, 360));
        host.Hand.Wait(0.1);
        Assert.True(TheFloor.TryConstructElement(TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!));
        host.Hand.Wait(1.5);
        var menu = TheUI!.Find<UIConstructionMenu>()!;
        var between = (menu[UIConstructionMenu.BUTTON_ROTATE].Object.Position + menu[UIConstructionMenu.BUTTON_APPLY].Object.Position) / 2;
        var at = TheUI.CameraController!.MainCamera.ToScreen(between);
        host.Keep("place-beside");
        host.Hand.Click(new Vector2(at.X, at.Y));
        host.Hand.Wait(0.5);
        Assert.True(menu.IsActive);
        host.Hand.Click(menu[UIConstructionMenu.BUTTON_APPLY]);
        host.Hand.Wait(0.5);
        Assert.False(Assert.Single(TheFloor.GetElements<Shelf>()).IsPendingConstruction);
        host.End();
    }

    [Fact]
    public void TheHeartAsksBeforeItGivesTheGoodsAway()
    {
        var host = Playing.Begin(6);
        var shelf = Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 2, 4);
        float goods = shelf.Amount;
        Selector.GetInstance().ChangeSelection(shelf, Grip.TOUCH, false);
        host.Hand.Wait(1);
        host.Keep("heart-1-wheel");
        var heart = TheUI!.Find<UIElementMenu>()!.AllBelow<UIActionWheel>()[1].Items[0];
        host.Hand.Click(heart);
        host.Hand.Wait(0.6);
        host.Keep("heart-2-question");
        host.Hand.Click("No");
        host.Hand.Wait(0.5);
        Assert.Equal(goods, shelf.Amount);
        host.Hand.Click(heart);
        host.Hand.Wait(0.6);
        host.Hand.Click("Yes");
        host.Hand.Wait(0.5);
        Assert.Equal(0, shelf.Amount);
        host.End();
    }
}
