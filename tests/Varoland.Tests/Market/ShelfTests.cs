/*
 * Checks how a shelf ages, is priced, filled, upgraded and reached, in a market that the base
 * class opens. The constructor runs before each test case and puts one dairy shelf at (1, 1) with
 * a capacity, price and degeneration of its own, on which the worked numbers below rest. Tests
 * then set amount and health directly, let host time run where something needs it, and read the
 * shelf, its signs or the CashManager. The balances belong to the whole market, so they are
 * compared before and after a step.
 */
namespace Varoland.Tests;

public sealed class ShelfTests : OpenMarket
{
    readonly Shelf shelf;

    public ShelfTests()
    {
        shelf = Build(ProductGroup.DAIRY, 1, 1);
        shelf.Entity.Capacities = [10];
        (shelf.Product.Price, shelf.Product.Degeneration) = (2.5f, 0.02f);
    }

    /// <summary>
    /// With a capacity of 10, six pieces at health 0.9 ask for a refill and seven don't, so the
    /// limit for fresh goods lies between them. Seven pieces at health 0.5 ask again: age alone is
    /// enough.
    /// </summary>
    [Theory]
    [InlineData(6, 0.9f, true)]
    [InlineData(7, 0.9f, false)]
    [InlineData(7, 0.5f, true)]
    [InlineData(10, 0.9f, false)]
    public void ItWantsToBeFilledWhenFewOrOld(int amount, float health, bool wanted)
    {
        (shelf.Amount, shelf.Health) = (amount, health);
        Assert.Equal(wanted, shelf.IsFillUpPossible(false));
    }

    [Fact]
    public void GoodsGrowOldButNotWhileTheGameHoldsStill()
    {
        shelf.UpdateHealth();
        host.Run(300, 0.25);
        shelf.UpdateHealth();
        // A loss of 0.1 in 300 seconds is the degeneration of 0.02 for each minute: 1 - 5 × 0.02 =
        // 0.9.
        Assert.Equal(0.9f, shelf.Health, 0.005f);
        TheGame.PassiveMode = true;
        host.Run(300, 0.25);
        shelf.UpdateHealth();
        TheGame.PassiveMode = false;
        host.Run(1);
        shelf.UpdateHealth();
        // Had the 300 passive seconds counted, health would be near 0.8. The one second after them
        // costs about 0.0003, far inside the tolerance.
        Assert.Equal(0.9f, shelf.Health, 0.005f);
    }

    [Fact]
    public void TheStockIsWorthLessWhenOldAndNothingWhenSpoiled()
    {
        (shelf.Amount, shelf.Health) = (7, 0.4f);
        Assert.Equal((8, 2), (shelf.GetStockValue(), shelf.GetDonationValue()));
        shelf.Health = 0.2f;
        Assert.Equal(0, shelf.TryGetProducts(3));
        int points = CashManager.GetValue(Currency.VARO_POINTS);
        Assert.True(shelf.Donate());
        Assert.True(shelf.IsEmpty);
        Assert.Equal(points, CashManager.GetValue(Currency.VARO_POINTS));
    }

    [Fact]
    public void FillingCostsWhatIsMissingAndFailsWithoutMoney()
    {
        (shelf.Amount, shelf.Health) = (4, 1);
        // Both are read before the filling, since the price depends on the six missing pieces.
        int price = shelf.GetFillUpValue(-1),
            money = CashManager.GetValue(Currency.MONEY);
        Assert.InRange(price, 1, money);
        Assert.True(shelf.FillUp(null, true));
        Assert.Equal((10, money - price), (shelf.Amount, CashManager.GetValue(Currency.MONEY)));
        // A full shelf reports success and takes no money, so true doesn't mean that something was
        // bought.
        Assert.True(shelf.FillUp(null, true));
        Assert.Equal(money - price, CashManager.GetValue(Currency.MONEY));

        shelf.Amount = 0;
        // The last argument decides the direction: true takes the amount away, false adds it.
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY), true);
        Assert.False(shelf.FillUp(null, true));
        Assert.False(shelf.IsFillUpPossible(true));
    }

    /// <summary>
    /// Money for three fillings is left. The first refill brings it from 3 prices to 2, still above
    /// half of 3; a second would leave 1, below 1.5, and is refused.
    /// </summary>
    [Fact]
    public void HalfOfTheMoneyIsNotForTheStaff()
    {
        int price = shelf.GetFillUpValue(-1);
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY) - 3 * price, true);
        Assert.True(Refill());
        Assert.False(Refill());
        Assert.Equal(2 * price, CashManager.GetValue(Currency.MONEY));
        // Emptying a till is a new start.
        TheFloor.Checkouts[0].Amount = price;
        TheFloor.Checkouts[0].CashUp();
        Assert.True(Refill());

        // Gives false both when the shelf isn't worth filling and when it isn't full two seconds
        // later. It empties the shelf first, so each successful call costs one full price.
        bool Refill()
        {
            shelf.Amount = 0;
            if (!shelf.IsWorthFilling)
                return false;
            shelf.FillUp(new Staff(), true);
            host.Run(2);
            return shelf.IsFull;
        }
    }

    [Fact]
    public void TheFirstFillingCostsWhatTheCatalogueSays()
    {
        shelf.Amount = 0;
        Assert.Equal(shelf.GetFillUpValue(1), shelf.Entity.GetFirstFilling());
    }

    [Fact]
    public void AShelfWithoutAProductStaysEmpty()
    {
        (shelf.Amount, shelf.Product.Index) = (0, 0);
        // Product index 0 stands for no product, so Restock has nothing to put in and must leave
        // the amount at 0.
        shelf.Restock();
        Assert.Equal((0, 0), (shelf.Amount, shelf.GetStockValue()));
    }

    [Fact]
    public void AnEmptyShelfTicksNothingOffAList()
    {
        var customer = ThePeople.Controller.SpawnCustomer(CustomerGroup.ECO, 1, false)![0];
        host.Run(1.2);
        var wanted = customer.ShoppingList!.Items[0];
        var sold = Build(wanted.Product.Type, 4, 1);
        sold.ChangeProduct(wanted.Product.Index, false, false);
        sold.Amount = 0;
        sold.AddToCart(customer);
        Assert.False(wanted.IsComplete());
        sold.Amount = sold.Capacity;
        sold.AddToCart(customer);
        Assert.True(wanted.IsComplete());
    }

    [Fact]
    public void PeopleStandAtAFreeSideOrNowhere()
    {
        // The shelf stands in cell (1, 1), whose centre lies at 1.5, and the map's y becomes the
        // world's z. The side at x 2.25 is preferred, then the one at 0.75.
        Assert.Equal(new Vector3(2.25f, 0, 1.5f), shelf.GetAccessPoint(null, false, 0, 0));
        Build(ProductGroup.DRINKS, 2, 1);
        Assert.Equal(new Vector3(0.75f, 0, 1.5f), shelf.GetAccessPoint(null, false, 0, 0));
        Build(ProductGroup.DRINKS, 0, 1);
        // With both neighbouring cells built over, the zero vector means nowhere and not a place
        // to walk to.
        Assert.Equal(Vector3.Zero, shelf.GetAccessPoint(null, false, 0, 0));
    }

    [Fact]
    public void ABetterShelfKeepsItsGoods()
    {
        (shelf.Amount, shelf.Health) = (7, 0.6f);
        Assert.True(shelf.UpgradeLevel());
        Assert.Equal((2, 7, 0.6f, new Vector3(1, 1, 0)), (shelf.Level, shelf.Amount, shelf.Health, shelf.Position));
        Assert.EndsWith("_l2", shelf.ID);
        while (!shelf.IsFullyUpgraded)
            Assert.True(shelf.UpgradeLevel());
        Assert.False(shelf.UpgradeLevel());
        Assert.EndsWith("_l" + shelf.LevelMax, shelf.ID);
    }

    [Fact]
    public void BakedGoodsThatNobodyCanRenewCallForTheOven()
    {
        Open(DemoMarket.Create(4));
        Tutorial.Skip();
        TheHelp.Skip(HelpTag.BAKING_STATION_1);
        // Without staff nobody refills the bread or bakes meanwhile, and without packages a tap on
        // the shelf's sign can't fill it either.
        ThePeople.Staff.ForEach(ThePeople.DeleteActor);
        var bread = TheFloor.GetElements<Shelf>().First(static s => s.Type == ProductGroup.BACKERY);
        var packages = ProductGroupExtensions.GetPackageCurrency(bread.Type, bread.Product.Index);
        CashManager.DoTransaction(packages, CashManager.GetValue(packages), true);
        var oven = TheFloor.BakingStation!;
        var sign = oven.Below<SpriteIndicator>(inactive: true)!;
        // The lesson about it is over.
        bread.HideIndicator();
        host.Run(6);
        Assert.Equal((IndicatorTag.NONE, IndicatorTag.NONE), (bread.IndicatorTag, oven.IndicatorTag));

        bread.Health = 0.1f;
        Assert.Equal((true, IndicatorTag.FILL_UP), (bread.IsIndicatorActive, bread.IndicatorTag));
        bread.Below<SpriteIndicator>()!.OnPointerClick(new());
        Assert.Equal((true, true), (bread.IsIndicatorActive, bread.IsSpoiled));
        host.Run(6);
        Assert.Equal((true, IndicatorTag.BAKE_UP, $"{bread.Product.Index}"), (oven.IsIndicatorActive, sign.Tag, sign.SubTag));
        sign.OnPointerClick(new());
        // Product indices start at 1 and the oven's selection at 0, so a sign for product 2
        // selects entry 1.
        Assert.Equal((bread.Product.Index - 1, oven), (oven.LastSelectedProductIndex, Selector.GetInstance().Selection));

        Selector.GetInstance().Clear(true);
        // One package is enough to end the oven's call, while the shelf's own sign goes only with
        // the filling.
        CashManager.DoTransaction(packages, 1, false);
        host.Run(6);
        Assert.False(oven.IsIndicatorActive);
        Assert.True(bread.FillUp(null, true));
        Assert.False(bread.IsIndicatorActive);
    }
}
