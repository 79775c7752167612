namespace Varoland.Tests;

public sealed class DealTests : OpenMarket
{
    readonly Shelf shelf;

    public DealTests()
    {
        Open(DemoMarket.Create(2));
        // Others have goods left, so nobody helps out.
        shelf = TheFloor.GetElements<Shelf>()[0];
    }

    static void Own(int money) => CashManager.DoTransaction(Currency.MONEY, money - CashManager.GetValue(Currency.MONEY), false);

    Quantity? Try(string deal, Element lifted) =>
        deal switch
        {
            "fill up" => Deals.FillUp(shelf),
            "place" => Deals.Place(lifted),
            "upgrade" => Deals.Upgrade(market, shelf.Entity),
            _ => throw new ArgumentException(deal),
        };

    [Theory]
    [InlineData("fill up")]
    [InlineData("place")]
    [InlineData("upgrade")]
    public void NothingIsGivenBeforeItIsPaid(string deal)
    {
        var lifted = Build(ProductGroup.DAIRY, 1, 1);
        lifted.IsPendingConstruction = true;
        TheFloor.SetConstructionMode(lifted, true);
        shelf.Amount = 1;
        var before = State();

        Own(0);
        var price = Try(deal, lifted);
        Assert.InRange(price!.Amount, 1, int.MaxValue);
        Own(price.Amount - 1);
        Assert.Equal(price.Amount, Try(deal, lifted)!.Amount);
        Assert.Equal((before, price.Amount - 1), (State(), CashManager.GetValue(Currency.MONEY)));

        Own(price.Amount);
        Assert.Null(Try(deal, lifted));
        Assert.NotEqual(before, State());
        Assert.Equal(0, CashManager.GetValue(Currency.MONEY));

        (int, bool, int) State() => (shelf.Amount, lifted.IsInConstructionMode(), shelf.Level);
    }

    [Fact]
    public void NothingWithoutAPriceIsUpgraded()
    {
        shelf.Entity.UpgradePrice = 0;
        Deals.Upgrade(market, shelf.Entity);
        Assert.Equal(1, shelf.Level);
    }

    [Fact]
    public void GoodsAreSoldOnce()
    {
        (shelf.Amount, shelf.Health) = (3, 1);
        int worth = shelf.GetStockValue();
        Own(0);
        Deals.SellGoods(shelf);
        Deals.SellGoods(shelf);
        Assert.Equal((worth, 0), (CashManager.GetValue(Currency.MONEY), shelf.Amount));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void TheNextSpecialOfTheMonthCostsWhatTheLastOneBrings(int money)
    {
        Open(DemoMarket.Create(5));
        var shelves = TheFloor.GetElements<Shelf>().FindAll(static s => s.Type == ProductGroup.CAMPAIGN);
        Assert.NotEmpty(shelves);
        shelves.ForEach(static s => (s.Amount, s.Health) = (s.Capacity, 1));
        int now = TheGame.CampaignIndex,
            worth = shelves.Sum(static s => s.GetStockValue());
        Own(money);
        TheGame.CampaignIndex = now % GameManager.CAMPAIGN_ORDER.Count + 1;
        int price = shelves.Sum(static s => s.GetStockValue());
        Assert.InRange(price, 1, worth + money);
        Assert.All(shelves, static s => Assert.Equal((TheGame.CampaignIndex, true), (s.Product.Index, s.IsFull)));
        Assert.Equal(money + worth - price, CashManager.GetValue(Currency.MONEY));
    }

    /// <summary>Only customers pay for what the mascot gave.</summary>
    [Fact]
    public void AGiftIsNotTurnedIntoPoints()
    {
        foreach (var till in TheFloor.Checkouts)
            till.Amount = 0;
        foreach (var other in TheFloor.GetElements<Shelf>())
            other.Amount = 0;
        Own(0);
        int bare = shelf.GetSalesValue(),
            points = CashManager.GetValue(Currency.VARO_POINTS);
        Assert.Null(Deals.FillUp(shelf));
        Assert.Equal((true, bare, 0), (shelf.IsFull, shelf.GetSalesValue(), shelf.GetStockValue()));
        // What was bought since then is the player's own.
        shelf.TryGetProducts(shelf.Amount - 1);
        Own(1000);
        Assert.Null(Deals.FillUp(shelf));
        shelf.TryGetProducts(1);
        Assert.InRange(shelf.GetStockValue(), 1, 1000 - CashManager.GetValue(Currency.MONEY));

        shelf.Amount = 0;
        Own(0);
        Assert.Null(Deals.FillUp(shelf));
        var trophy = TheAchievables.GetTrophy(AchievableTag.TROPHY_TOTAL_DONATIONS, 2)!;
        float donated = trophy.Value;
        Assert.True(shelf.Donate());
        Assert.Equal((points, donated), (CashManager.GetValue(Currency.VARO_POINTS), trophy.Value));
    }

    /// <summary>Whoever can still fill a shelf with something cheaper isn't at their wits' end.</summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(-1, 0, true)]
    [InlineData(0, 1, false)]
    [InlineData(-1, 1, true)]
    public void HelpComesOnlyWhenNoShelfCanBeFilled(int spare, int product, bool comes)
    {
        Open();
        var fruit = Build(ProductGroup.FRUITS_AND_VEGETABLES, 1, 6);
        fruit.Product.Index = product;
        var fillings = Enumerable.Range(1, fruit.Entity.GetProductCount(true)).OrderBy(fruit.GetFillUpValue).ToList();
        int money = fruit.GetFillUpValue(fillings[0]) + spare;
        Own(money);
        Assert.Equal(comes, Deals.CheckProduct(fruit, fillings[^1]) == null);
        Assert.Equal(money + (comes ? fruit.GetFillUpValue(fillings[^1]) : 0), CashManager.GetValue(Currency.MONEY));
    }

    /// <summary>Decorations cost points, and bring back no money.</summary>
    [Fact]
    public void NoDealTouchesAnotherCurrency()
    {
        var purse = Enum.GetValues<Currency>()
            .Where(static c => c is not (Currency.RND_PREMIUM or Currency.HAPPINESS or >= Currency.SCORE))
            .ToList();
        purse.ForEach(static c => CashManager.DoTransaction(c, 100_000, false));
        foreach (var record in new ElementEntity[] { TheLists.Decors[0], Record(ProductGroup.DAIRY) })
        {
            var (price, currency) = ((int)record.Price, record.Currency);
            Assert.True(TheFloor.TryConstructElement(record));
            var thing = (Element)Selector.GetInstance().Selection!;
            Assert.Equal([(currency, -price)], Changes(() => Deals.Place(thing)));
            var (got, amount) = Assert.Single(Changes(() => Deals.Sell(thing)));
            Assert.Equal(currency, got);
            Assert.InRange(amount, 1, price);
        }
        foreach (var booster in TheLists.Booster)
        {
            var stock = Currency.BOOSTER_1 + (int)booster.Type - 1;
            Assert.Equal([(booster.Price.Currency, -booster.Price.Amount), (stock, 1)], Changes(() => Deals.Buy(booster)));
        }

        List<(Currency, int)> Changes(Action deal)
        {
            var before = purse.ConvertAll(CashManager.GetValue);
            deal();
            return [.. purse.Zip(before, static (c, had) => (c, CashManager.GetValue(c) - had)).Where(static c => c.Item2 != 0)];
        }
    }

    [Fact]
    public void AThingIsSoldWithItsGoods()
    {
        (shelf.Amount, shelf.Health) = (3, 1);
        int worth = shelf.GetSalesValue();
        Assert.True(worth > shelf.GetStockValue());
        Own(0);
        Assert.True(Deals.Sell(shelf, () => Assert.Equal(0, CashManager.GetValue(Currency.MONEY))));
        Assert.False(shelf.IsAlive());
        Assert.Equal(worth, CashManager.GetValue(Currency.MONEY));
    }
}
