namespace Varoland.Tests;

/// <summary>Carts beside the people who push them.</summary>
public sealed class CartTests : OpenMarket
{
    /// <summary>So soon back where it was, in frames: the eye sees a flash, not a turn.</summary>
    const int FLASH = 3;

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(5)]
    public void NeitherCartsNorGoodsFlashToAnotherSide(int level)
    {
        host.Pictures = new DrawnPictures();
        OpenOnAGoodDay(level);
        var seen = new Dictionary<Actor, (Vector3 Now, Vector3 Before, int Turned)>();
        var flashes = new List<string>();
        int turns = 0;
        for (int frame = 0; frame < 60 * 300; frame++)
        {
            host.Frame();
            foreach (var customer in ThePeople.Customers)
            {
                if (customer.Below<Figure>() is not { HasRollingCart: true } figure)
                {
                    seen.Remove(customer);
                    continue;
                }
                var cart = figure.Object.Children.Single(static c => c.Name.StartsWith(FigureTemplates.CART) && c.Active);
                foreach (var part in cart.AllBelow<SpriteRenderer>())
                    if (part.Picture is { } picture)
                        Assert.True(picture.Name.EndsWith("_turned") == part.Object.LocalToWorld.M11 < 0, $"{frame}: {picture.Name}");
                var at = cart.Position - figure.Object.Position;
                if (!seen.TryGetValue(customer, out var was))
                    seen[customer] = (at, at, 0);
                else if (Vector3.Distance(at, was.Now) > 0.3f)
                {
                    turns++;
                    if (frame - was.Turned <= FLASH && Vector3.Distance(at, was.Before) < 0.1f)
                        flashes.Add(
                            $"{frame}: {customer.Object.Name} {customer.CurrentIntent} {customer.CurrentState} for {frame - was.Turned}"
                        );
                    seen[customer] = (at, was.Now, frame);
                }
            }
        }
        Assert.True(turns > 20, $"{turns} turns");
        Assert.True(flashes.Count == 0, $"{turns} turns\n{string.Join('\n', flashes)}");
    }

    /// <summary>Also those of people who stand in line, and turn nowhere.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    public void CartsAreBackAsSoonAsAShelfsMenuHasClosed(int level)
    {
        OpenOnAGoodDay(level);
        int carts = 0;
        for (int i = 0; i < 30; i++)
        {
            host.Run(5);
            TheGame.HoldPassiveMode(TheFloor.Checkouts[0], true);
            host.Run(0.5);
            TheGame.HoldPassiveMode(TheFloor.Checkouts[0], false);
            host.Run(0.1);
            foreach (var customer in ThePeople.Customers)
                if (customer.Below<Figure>() is { HasRollingCart: true } figure)
                {
                    carts++;
                    var cart = figure.Object.Children.Single(static c => c.Name.StartsWith(FigureTemplates.CART) && c.Active);
                    Assert.True(
                        cart.Below<SpriteRenderer>() != null,
                        $"{customer.Object.Name} {customer.CurrentIntent} {customer.CurrentState}"
                    );
                }
        }
        Assert.True(carts > 20, $"{carts} carts");
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void InARushOnlyTheBetterBayHasEnoughTrolleys(int step, bool runsOut) => Assert.Equal(runsOut, CountBags(3, step, 45) > 0);

    [Fact]
    public void WhoeverFindsNoTrolleyHasABagAlsoWhereTrolleysAreBetter() => Assert.True(CountBags(5, 3, 10, isEmpty: true) > 0);

    /// <summary>How many of a crowd find no trolley. They take what a bag holds, and pay as well.</summary>
    int CountBags(int level, int step, int crowd, bool isEmpty = false)
    {
        OpenOnAGoodDay(level);
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        var station = TheFloor.CartStation!;
        while (station.Level < step)
            station.UpgradeLevel();
        while (isEmpty && station.GrabCart()) { }
        int bags = 0;
        ThePeople.OnCustomerPurchaseCompletedEvent.Listen(market, customer =>
        {
            if (!customer.FeelingHistroy.Exists(static f => f.Emoticon == IndicatorTag.EMOTICON_CART))
                return;
            bags++;
            Assert.True(customer.HasPaid && customer.ShoppingCart?.Type == CartType.BAG, customer.Name);
            Assert.InRange(customer.Amount, 1, Customer.CAPACITY_BASE + 1);
        });
        ThePeople.Controller.SpawnMob([CustomerGroup.ECO], crowd, 4 * crowd);
        for (int second = 0; second < 360; second += 10)
        {
            host.Run(10, 0.2);
            TheFloor.Checkouts.ForEach(static t => t.CashUp());
            TheFloor.GetElements<Shelf>().ForEach(static s => (s.Saturation, s.Health) = (1, 1));
        }
        return bags;
    }

    void OpenOnAGoodDay(int level)
    {
        LetPeopleIn();
        Open(DemoMarket.Create(level));
        Tutorial.Skip();
        TheGame.PassiveMode = false;
        ThePeople.Controller.IsSpawnEnabled = true;
    }
}
