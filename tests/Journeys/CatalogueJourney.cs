using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>A shelf is dragged out of the catalogue, turned, paid, improved, and sold again.</summary>
public sealed class CatalogueJourney
{
    static int Money => CashManager.GetValue(Currency.MONEY);

    [Fact]
    public void AShelfIsDraggedOntoTheFloorImprovedAndSold()
    {
        var host = Playing.Begin(9);
        OpenCatalogue();
        var item = TheUI!.Find<UIInventoryMenu>()!.Below<UIInventoryItem>()!;
        int money = Money,
            price = (int)((ElementEntity)item.Entity!).Price;
        var seen = host.Find<CameraController>()!.MainCamera.ToScreen(new(4.5f, 0, 2.5f));
        host.Hand.Drag(new Vector2(95, 520), new(seen.X, seen.Y), 0.6);
        host.Hand.Wait(0.8);
        host.Keep("catalogue-1-dragged");
        var shelf = Assert.Single(TheFloor.GetElements<Shelf>());
        Assert.Equal((4f, 2f, money), (shelf.Position.X, shelf.Position.Y, Money));
        host.Hand.Click("turn");
        host.Hand.Click("check");
        Assert.Equal((true, money - price), (shelf.IsFlipped, Money));
        host.Hand.Wait(1.5);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);

        // Who can't pay is told so; who can, pays once.
        CashManager.DoTransaction(Currency.MONEY, Money, true);
        OpenCatalogue();
        Upgrade();
        host.Keep("catalogue-2-question");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.8);
        host.Keep("catalogue-2-refused");
        Assert.True(TheDialogs.IsDialogShown());
        Assert.Equal((1, 0), (shelf.Level, Money));
        host.CloseDialogs();
        Assert.False(TheGame.Market!.UI_ADAPTER.IsWatching, "beside the open catalogue the player is busy");
        int cost = (int)shelf.UpgradePrice;
        CashManager.DoTransaction(Currency.MONEY, cost + 5, false);
        host.Hand.Wait(0.5);
        Upgrade();
        Assert.Equal((1, cost + 5), (shelf.Level, Money));
        host.Hand.DoubleClick(TheUI!.Find<UIDialogDual>()!.Object.Find("YesButton")!, 0.3);
        host.Hand.Wait(0.3);
        host.Keep("catalogue-2-upgraded");
        Assert.False(TheDialogs.IsDialogShown(), "a double tap asks for another shelf");
        Assert.Same(shelf, Assert.Single(TheFloor.GetElements<Shelf>()));
        Assert.Equal((2, 5), (shelf.Level, Money));
        // The next one is as good.
        Assert.Equal((2, shelf.Capacity), (((ShelfEntity)item.Entity!).Level, ((ShelfEntity)item.Entity).Capacity));
        host.ReadOn();
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.6);
        Assert.True(TheGame.Market!.UI_ADAPTER.IsWatching);

        // The only shelf of a market stays.
        host.Hand.Hold(shelf.Object, 0.7);
        host.Hand.Wait(0.5);
        Assert.Throws<HandException>(() => host.Hand.Click("Sell"));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        var other = Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        money = Money;
        host.Hand.Hold(shelf.Object, 0.7);
        host.Hand.Wait(0.5);
        host.Keep("catalogue-3-lifted");
        int value = (int)shelf.GetSalesValue();
        host.Hand.Click("Sell");
        host.Hand.Wait(0.6);
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.6);
        Assert.Same(other, Assert.Single(TheFloor.GetElements<Shelf>()));
        Assert.Equal(money + value, Money);
        host.End();

        void OpenCatalogue()
        {
            host.Hand.Click("Button3");
            host.Hand.Wait(0.8);
        }

        void Upgrade()
        {
            host.Hand.DoubleClick(TheUI!.Find<UIInventoryMenu>()!.Below<UIUpgradeButton>()!.Object, 0.3);
            host.Hand.Wait(0.8);
        }
    }

    /// <summary>In a new game every shelf is unknown, but only the first can be paid.</summary>
    [Fact]
    public void WhoLooksThroughTheCatalogueFindsTheFirstShelfAgain()
    {
        var host = Playing.Begin(9);
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        foreach (string tab in new[] { "Decor", "Boosters", "Shelves" })
        {
            host.Hand.Click(tab);
            host.Hand.Wait(0.5);
        }
        host.Keep("catalogue-7-shelves");
        var first = TheUI!.Find<UIInventoryMenu>()!.Below<UIInventoryItem>()!;
        host.Hand.Click(new Vector2(95, 520));
        host.Hand.Wait(0.6);
        Assert.Equal(((ShelfEntity)first.Entity!).Type, Assert.Single(TheFloor.GetElements<Shelf>()).Type);
        host.End();
    }

    [Fact]
    public void TheArrowAndTheWalletGoWithTheWindow()
    {
        var host = Playing.Begin(9);
        var arrow = TheUI!.Find<UIHintArrow>()!;
        var build = TheUI.Find<UIMarketMain>()!.Object.Find("Button3")!;
        arrow.SetAnchor(build.Rect!, 45);
        Resize(640, 1040);
        Assert.Equal(0, Vector3.Distance(build.ToWorld(new(build.Rect!.Local.Center, 0)), arrow.Object.Position), 0.01f);
        host.Hand.Click(build);
        host.Hand.Wait(0.8);
        foreach (var (width, height) in new[] { (1280, 720), (640, 1040) })
        {
            Resize(width, height);
            var (menu, wallet) = (TheUI.Find<UIInventoryMenu>()!, TheUI.Find<UIMarketMain>()!.Object.Find("Credit")!);
            float gap = menu.Object.ToLocal(wallet.ToWorld(new(wallet.Rect!.Local.Min, 0))).X - menu.Object.Rect!.Local.X - menu.Width;
            Assert.InRange(gap, 15, 150);
        }
        host.End();

        void Resize(int width, int height)
        {
            ((MemoryScreen)host.Screen).Resize(width, height);
            host.Hand.Wait(0.1);
        }
    }

    [Fact]
    public void WhoeverMissesTheTickKeepsTheShelf()
    {
        var host = Playing.Begin(9);
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        host.Hand.Click(TheUI!.Find<UIInventoryMenu>()!.Below<UIInventoryItem>()!);
        host.Hand.Wait(2);
        host.Keep("catalogue-9-placing");
        host.Hand.Click(TheGame.Market!.Environment!.Sign!);
        host.Hand.Wait(0.5);
        Assert.True(Assert.Single(TheFloor.GetElements<Shelf>()).IsPendingConstruction);
        host.Hand.Click("check");
        Assert.False(TheFloor.GetElements<Shelf>()[0].IsPendingConstruction);
        host.End();
    }

    [Fact]
    public void WhatIsNewIsSeenWhole()
    {
        var host = Playing.Begin(9);
        host.GrowTo(3);
        host.CloseDialogs();
        host.Hand.Click("Button3");
        host.Hand.Wait(0.05);
        var news = TheUI!.Find<UIInventoryMenu>()!.AllBelow<UIInventoryItem>().Find(static i => i.IsNew)!;
        host.Hand.Wait(1);
        host.Keep("catalogue-8-new");
        var (window, entry) = (news.Above<Clip>()!.Object, news.Object);
        float top = window.ToLocal(entry.ToWorld(new(0, entry.Rect!.Local.Top, 0))).Y,
            bottom = window.ToLocal(entry.ToWorld(new(0, entry.Rect.Local.Y, 0))).Y;
        Assert.InRange(top, window.Rect!.Local.Y, window.Rect.Local.Top);
        Assert.InRange(bottom, window.Rect.Local.Y, window.Rect.Local.Top);
        host.End();
    }

    [Fact]
    public void TwoTapsInTheCatalogueLiftOneShelf()
    {
        var host = Playing.Begin(9);
        CashManager.DoTransaction(Currency.MONEY, 100_000, false);
        host.CloseDialogs();
        // What is bought has not been moved.
        var quest = TheAchievables.CurrentQuest!;
        (quest.Tag, quest.SubTag, quest.Value, quest.Trigger) = (AchievableTag.QUEST_MOVE_SHELVES, 0, 0, 9);
        foreach (double pause in new[] { 0.05, 0.35 })
        {
            int count = TheFloor.GetElementCount<Shelf>();
            host.Hand.Click("Button3");
            host.Hand.Wait(0.8);
            host.Hand.DoubleClick(new Vector2(95, 520), pause);
            host.Hand.Wait(0.6);
            Assert.Equal(count + 1, TheFloor.GetElementCount<Shelf>());
            var shelf = TheFloor.GetElements<Shelf>().Find(static s => s.IsPendingConstruction)!;
            Assert.True(shelf.IsInConstructionMode());
            host.Keep($"catalogue-4-lifted-{pause}");

            // A place before the till shuts the way to it; Pemby says so, and whoever takes it back can go on.
            var first = TheFloor.Checkouts[0].GetAccessPoint(null, false, 0, 0);
            var good = shelf.Entity.Position;
            TheFloor.TryMoveElement(shelf, new(MathF.Floor(first.X), MathF.Floor(first.Z)));
            host.Hand.Wait(0.2);
            host.Keep($"catalogue-5-shut-{pause}");
            host.Hand.Click("check");
            host.Hand.Wait(0.6);
            host.Keep($"catalogue-6-asked-{pause}");
            host.Hand.Click("NoButton");
            host.Hand.Wait(0.6);
            Assert.True(shelf.IsPendingConstruction && shelf.IsInConstructionMode());
            TheFloor.TryMoveElement(shelf, good);
            host.Hand.Click("check");
            host.Hand.Wait(1.5);
            Assert.False(shelf.IsPendingConstruction);
            host.Hand.Press(Key.Escape);
            host.Hand.Wait(0.8);
        }
        Assert.Equal(0, quest.Value);
        host.End();
    }
}
