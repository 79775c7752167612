using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>A hand that is used to double clicks: whatever it presses, it gets what one click brings.</summary>
public sealed class HastyJourney
{
    static UIMarketAdapter Menus => TheGame.Market!.UI_ADAPTER;

    [Fact]
    public void ADoubleClickOpensNothingBehindWhatItCloses()
    {
        var host = Playing.Begin(4);
        host.GrowTo(3);
        // Behind the cross of its menu is the way to the main menu, behind that of placing the catalogue.
        var shelf = TheFloor.GetElements<Shelf>()[0];
        host.Hand.Click(shelf.Object);
        host.Hand.Wait(0.8);
        host.Hand.DoubleClick(Menus.ElementMenu!.Object.Find("Cancel")!);
        AssertNothingIsOpen(host);

        host.Hand.Hold(shelf.Object, 0.7);
        host.Hand.Wait(0.8);
        host.Hand.DoubleClick(TheUI!.Find<UICancel>()!.Below<Button>()!.Object);
        AssertNothingIsOpen(host);

        // Another shelf stands where the tick was.
        host.Hand.Hold(shelf.Object, 0.7);
        host.Hand.Wait(0.8);
        var tick = host.Hand.PointOn(host.Hand.Find("check"));
        var behind = host.Find<Camera>()!.ToRay(tick).OnGround();
        Assert.NotNull(
            TheFloor.CreatShelf(TheLists.TryGetShelf(ProductGroup.DAIRY, 3, 1)!, new(MathF.Round(behind.X), MathF.Round(behind.Z)))
        );
        host.Hand.DoubleClick(tick);
        AssertNothingIsOpen(host);
        host.End();
    }

    static void AssertNothingIsOpen(Host host)
    {
        host.Hand.Wait(1);
        Assert.True(Menus.IsWatching && !Selector.GetInstance().HasSelection);
        Assert.False(TheDialogs.IsDialogShown());
    }

    /// <summary>Boxes lie before the shelf that they came from.</summary>
    [Fact]
    public void ADoubleClickThatCleansOpensNothingBehindTheDirt()
    {
        var host = Playing.Begin(4);
        host.GrowTo(3);
        // Cleaning brings no reward that would come up meanwhile.
        TheAchievables.DailyQuest!.Tag = AchievableTag.QUEST_MOVE_SHELVES;
        var shelf = TheFloor.GetElements<Shelf>()[0];
        TheFloor.CreateRubbish(1, RubbishTag.BOXES, shelf.Entity.Position);
        host.Hand.Wait(0.7);
        var boxes = Assert.Single(TheFloor.GetElements<Rubbish>());
        var at = host.Hand.PointOn(boxes.Object);
        host.Hand.DoubleClick(at);
        host.Hand.Wait(1);
        Assert.Empty(TheFloor.GetElements<Rubbish>());
        AssertNothingIsOpen(host);
        host.Hand.Click(at);
        Assert.Same(shelf, Selector.GetInstance().Selection);
        host.End();
    }

    [Fact]
    public void ADoubleClickOnATillsSignOpensNobodysMenu()
    {
        var host = Playing.Begin(4);
        host.GrowTo(2);
        var till = TheFloor.Checkouts[0];
        var cashier = ThePeople.Staff[0];
        cashier.JobConstraint = Intent.CASH_UP;
        host.Hand.Until(() => till.IsServing, 60, "the cashier");
        host.Hand.Wait(2);
        host.CloseDialogs();
        // In the middle of where the sign hangs before the cashier.
        var head = host.Hand.PixelOf(cashier.Object.Position + new Vector3(0, 1, 0));
        var places = Enumerable.Range(0, 400).Select(i => head + 6 * new Vector2(i % 20 - 10, i / 20 - 10));
        var figure = places.Where(p => host.Pointer.At(p)?.Above<Staff>() == cashier).ToList();
        till.Amount = 100;
        host.Hand.Wait(2);
        var both = figure.FindAll(p => host.Pointer.At(p)?.Above<SpriteIndicator>() == till.Below<SpriteIndicator>());
        var at = both.Aggregate(Vector2.Add) / both.Count;
        host.Hand.DoubleClick(at);
        Assert.Equal(0, till.Amount);
        AssertNothingIsOpen(host);
        // Nor does the next click, which was meant for the next till's sign.
        till.Amount = 100;
        host.Hand.Wait(0.5);
        host.Hand.Click(at);
        host.Hand.Wait(0.6);
        host.Hand.Click(at);
        Assert.Equal(0, till.Amount);
        AssertNothingIsOpen(host);
        host.Hand.Wait(0.5);
        host.Hand.Click(at);
        Assert.Same(cashier, Selector.GetInstance().Selection);
        host.End();
    }

    [Fact]
    public void ADoubleClickBuysOneStepOfTheSupplier()
    {
        var host = Playing.Begin(4);
        host.GrowTo(2);
        var supplier = TheFloor.Supplier!;
        var button = Open();
        var places = new List<Vector2>();
        while (!supplier.IsFullyUpgraded)
        {
            int level = supplier.Level;
            host.Keep($"hasty-supplier-{level}");
            places.Add(host.Hand.PointOn(button));
            host.Hand.DoubleClick(button);
            host.Hand.Wait(0.8);
            Assert.Equal(level + 1, supplier.Level);
            host.CloseDialogs();
            if (Menus.SupplierMenu is not { IsActive: true })
                button = Open();
        }
        Assert.Single(places.Distinct());
        host.End();

        SceneObject Open()
        {
            Selector.GetInstance().ChangeSelection(supplier, Grip.TOUCH, false);
            host.Hand.Wait(0.8);
            return Menus.SupplierMenu!.Object.Find("Upgrade")!;
        }
    }

    [Theory]
    [InlineData(-0.1, 0.25)] // The view leaves from below a finger that rests.
    [InlineData(0.1, 0.1)]
    [InlineData(0.25, 0.1)]
    public void WhoPressesWhileTheViewFliesAwayMeansWhatWasThere(double pressedAfter, double held)
    {
        var host = Playing.Begin(4);
        host.GrowTo(3);
        var shelf = TheFloor.GetElements<Shelf>()[0];
        var camera = TheUI!.CameraController!;
        host.Hand.Move(host.Hand.PointOn(shelf.Object));
        host.Hand.Wait(1);
        if (pressedAfter < 0)
            host.Hand.Down();
        camera.Show(TheFloor.Checkouts[^1], CameraController.ZoomFocus);
        if (pressedAfter > 0)
        {
            host.Hand.Wait(pressedAfter);
            host.Hand.Down();
        }
        host.Hand.Wait(held);
        host.Hand.Up();
        host.Hand.Wait(0.5);
        Assert.Same(shelf, Selector.GetInstance().Selection);
        Assert.True(Menus.ElementMenu is { IsActive: true });
        host.End();
    }

    [Fact]
    public void ADoubleClickBuysOneBooster()
    {
        var host = Playing.Begin(4);
        host.GrowTo(2);
        int had = CashManager.GetValue(Currency.BOOSTER_1);
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        TheUI!.Find<UIInventoryMenu>()!.SetCurrentTab(UIInventoryMenu.TAB_BOOSTER);
        host.Hand.Wait(0.5);
        host.Hand.DoubleClick(TheUI!.Find<UIInventoryMenu>()!.Below<UIUpgradeButton>()!.Object);
        Assert.Equal(had + 1, CashManager.GetValue(Currency.BOOSTER_1));
        host.End();
    }

    [Fact]
    public void WhoCantPayTheSupplierHearsWhatIsMissing()
    {
        var host = Playing.Begin(4);
        host.GrowTo(2);
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY), true);
        Selector.GetInstance().ChangeSelection(TheFloor.Supplier!, Grip.TOUCH, false);
        host.Hand.Wait(0.8);
        host.Hand.Click(Menus.SupplierMenu!.Object.Find("Upgrade")!);
        host.Hand.Wait(0.8);
        host.Keep("hasty-supplier-poor");
        Assert.True(host.Hand.Sees("500"));
        Assert.True(TheDialogs.IsDialogShown());
        Assert.Equal(1, TheFloor.Supplier!.Level);
        host.CloseDialogs();
        Assert.True(Menus.SupplierMenu!.IsActive);
        host.End();
    }

    /// <summary>Return answers what the player has read, and neither what it brings forth nor what comes after it.</summary>
    [Fact]
    public void ADoublePressOfReturnAnswersOneQuestion()
    {
        var host = Playing.Begin(4);
        int answers = 0;
        for (int i = 0; i < 2; i++)
            TheDialogs.WhenFree(
                () => TheDialogs.CreateDualDialog("?", "?", UIDialogDual.MODE_DUAL, listener: (_, _) => answers++),
                Patience.NONE
            );
        host.Hand.Wait(1);
        PressTwice();
        Assert.Equal((1, true), (answers, TheDialogs.IsDialogShown()));
        host.Hand.Press(Key.Return);
        Assert.Equal(2, answers);

        Menus.SetMainMenuVisibility(true, UIMainMenu.TAB_MORE, 0);
        host.Hand.Wait(0.8);
        host.Hand.Click("Reset");
        host.Hand.Wait(0.15);
        host.Hand.Press(Key.Return);
        host.Hand.Wait(1);
        Assert.True(TheDialogs.IsDialogShown());
        // Nor does it say yes to what can't be undone, however well that was read.
        var market = TheGame.Market;
        host.Hand.Press(Key.Return);
        host.Hand.Wait(1);
        Assert.Equal((false, market), (TheDialogs.IsDialogShown(), TheGame.Market));
        host.End();

        void PressTwice()
        {
            host.Hand.Press(Key.Return);
            host.Hand.Wait(0.15);
            host.Hand.Press(Key.Return);
            host.Hand.Wait(1);
        }
    }
}
