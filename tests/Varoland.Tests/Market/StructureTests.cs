/*
 * Covers what stands in and around a market: upgrades and their records, saved games opened with
 * today's lists, the compactor, oven, cart station, car park and supplier. Tests typically open a
 * demo market of some level in place of the current one, act through `market`, `TheFloor` or an
 * entity, and let host time run for work that takes a while. Upgrades show in two places, the
 * record on the market entity and the placed elements, and several tests check that they agree.
 * Paid steps draw on the shared CashManager, so it is filled or drained first.
 */
namespace Varoland.Tests;

public sealed class StructureTests : OpenMarket
{
    /// <summary>
    /// Looked up at each use, because Open puts another market in place and a stored compactor
    /// would belong to the old one.
    /// </summary>
    Compactor Compactor => TheFloor.Compactor!;

    /// <summary>
    /// Makes a staff member bound to one job. Make comes before Init, so the component already sits
    /// on an object when its entity arrives.
    /// </summary>
    Staff Worker(Intent job)
    {
        var staff = new Staff();
        Make("Staff", staff);
        staff.Init(new StaffEntity { JobConstraint = job });
        return staff;
    }

    [Fact]
    public void BeforeAMarketGrowsTheMonthsOfferHasItsBestShelvesToo()
    {
        Open(DemoMarket.Create(3));
        var records = market.Entity.UpgradeInfo.Select(TheLists.TryGetElement).OfType<ElementEntity>().ToList();
        var offer = records.Find(static r => r is ShelfEntity { Type: ProductGroup.CAMPAIGN })!;
        // The month's offer comes last, so the final round proves that the market isn't complete
        // with everything else at its best.
        foreach (var record in records.Except([offer]).Append(offer))
        {
            // Arguments are evaluated from left to right, so `all` is set before it is passed on
            // for the comparison.
            Assert.NotEqual(market.Entity.GetProductGroupUpgradeNumbers(out int all), all);
            market.Entity.UpdateUpgradeInfo(record, false, maxLevel: true);
        }
        Assert.Equal(market.Entity.GetProductGroupUpgradeNumbers(out int groups), groups);
    }

    [Fact]
    public void ShelvesAreDoneOnlyWithTheirLastUpgrade()
    {
        const ProductGroup group = ProductGroup.FRUITS_AND_VEGETABLES;
        var record = TheLists.TryGetMarket(3)!;
        List<int> reached = [record.GetGlobalProductGroupUpgradeLevel(group)];
        int before = record.CountUpgrades(typeof(ShelfEntity)).Done;
        // Walks the levels of one group and ends at the fully upgraded shelf, or at null if the
        // list has no such level. With four levels, three upgrades are recorded and `reached`
        // becomes 2, 2, 2, 3: only the last one lifts the group.
        for (int level = 1; TheLists.TryGetShelf(group, 3, level) is { IsFullyUpgraded: false } shelf; level++)
        {
            record.UpdateUpgradeInfo(shelf, false, maxLevel: false);
            reached.Add(record.GetGlobalProductGroupUpgradeLevel(group));
        }
        Assert.Equal([.. Enumerable.Repeat(2, reached.Count - 1), 3], reached);
        Assert.Equal(before + reached.Count - 1, record.CountUpgrades(typeof(ShelfEntity)).Done);
    }

    [Fact]
    public void WhatWasUpgradedIsntNewAgainTheNextDay()
    {
        Open(DemoMarket.Create(2));
        Tutorial.Skip();
        GreetingDuty.MarkNewThings();
        var parking = TheFloor.Parking!;
        Assert.Equal(IndicatorTag.NEW, parking.IndicatorTag);
        CashManager.DoTransaction(parking.Entity.UpgradeCosts, false);
        Assert.True(market.Upgrade(parking.Entity, false));
        GreetingDuty.MarkNewThings();
        // The second round must pass over what has been upgraded and still mark the staff room.
        Assert.False(parking.IsIndicatorActive);
        Assert.Equal(IndicatorTag.NEW, TheFloor.StaffRoom!.IndicatorTag);
    }

    /// <summary>The last market has fewer steps than those before it.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void AGrownMarketKnowsEachKindOfThingOnce(int level)
    {
        var smaller = TheLists.TryGetMarket(level)!;
        // ToList finishes the query first, because the loop body updates the very record that the
        // query reads.
        foreach (var known in smaller.UpgradeInfo.Select(TheLists.TryGetElement).Where(e => e!.MarketLevel <= level).ToList())
            smaller.UpdateUpgradeInfo(known!, false, maxLevel: true);
        var grown = TheLists.TryGetMarket(level + 1)!;
        int kinds = grown.UpgradeInfo.Count;
        grown.KeepUpgrades(smaller);
        // Taking over the smaller market's upgrades may change entries but must not add a second
        // one of the same kind.
        Assert.Equal(kinds, grown.UpgradeInfo.Count);
    }

    [Fact]
    public void WhatWasSavedFollowsTheListsOfToday()
    {
        var saved = DemoMarket.Create(3);
        var old = saved.Elements.OfType<ShelfEntity>().First();
        string id = old.ID!;
        (old.LevelMax, old.UpgradePrice, old.Capacities) = (old.Level + 1, 0, [1]);
        (old.Product.Price, old.Product.Health) = (1, 0.75f);
        Open(saved);
        var shelf = TheFloor.GetElements<Shelf>().Find(s => s.Entity.Position == old.Position)!;
        // The price comes from today's list and not from the saved 1, while health is the state of
        // the goods and stays at 0.75.
        Assert.Equal((TheLists.TryGetProduct(old.Product.Product)!.Price, 0.75f), (shelf.Product.Price, shelf.Health));
        var now = TheLists.TryGetShelf(id)!;
        Assert.Equal((now.LevelMax, now.UpgradePrice, now.GetCapacity(1)), (shelf.LevelMax, shelf.UpgradePrice, shelf.GetCapacity(1)));
    }

    [Fact]
    public void WhatWasTheBestTillHoldsAsMuchAsTheBestOfToday()
    {
        var saved = DemoMarket.Create(5);
        var old = saved.Elements.OfType<CheckoutEntity>().First();
        // Saved as the best till of its day, with level and highest level both 4. Once opened it
        // must be the best of today, with its money kept.
        old.Level = old.LevelMax = 4;
        (old.Capacity, old.Amount) = (13_000, 13_000);
        Open(saved);
        var till = TheFloor.GetElements<Checkout>().Find(c => c.Entity.Position == old.Position)!;
        Assert.True(till.IsFullyUpgraded);
        Assert.Equal((TheLists.Checkouts.Max(static c => c.Capacity), 13_000), (till.Capacity, till.Amount));
    }

    [Fact]
    public void GrowingCostsWhatTheListsSayToday()
    {
        var saved = DemoMarket.Create(3);
        saved.UpgradePrice = [new(Currency.MONEY, 99_999)];
        Open(saved);
        // The saved price of 99,999 must not survive the opening. Only the amounts are compared,
        // not the currencies.
        Assert.Equal(TheLists.TryGetMarket(3)!.UpgradePrice.Select(static q => q.Amount), market.UpgradePrice.Select(static q => q.Amount));
    }

    /// <summary>It may come back from where things wait for room.</summary>
    [Fact]
    public void AShelfThatLaggedBehindKeepsNoMarketFromGrowing()
    {
        Open(DemoMarket.Create(3));
        CashManager.DoTransaction(Currency.MONEY, 1_000_000, false);
        var shelves = TheFloor.GetElements<Shelf>();
        var (late, other) = (shelves[0], shelves.First(s => s.Type != shelves[0].Type));
        var group = shelves.FindAll(s => s.Type == late.Type);
        // Raises the group through the record until it is at its best. `highest` is read from a
        // placed shelf afterwards, so it shows what the upgrades did on the floor.
        while (TheLists.TryGetElement(market.Entity.GetUpgradeInfo(late.Type)!) is { IsFullyUpgraded: false } next)
            Assert.True(market.Upgrade(next, false));
        int count = market.GetUpgradeInfo(typeof(ShelfEntity)).Count,
            highest = late.Level;
        // One shelf is set back while the record stays at its best. Upgrading it alone must
        // neither add an entry to the record nor pull down the rest of its group.
        late.Level = 1;
        while (!late.IsFullyUpgraded)
            Assert.True(market.Upgrade(late.Entity, false));
        Assert.Equal(count, market.GetUpgradeInfo(typeof(ShelfEntity)).Count);
        Assert.All(group, s => Assert.Equal(highest, s.Level));
        Assert.Equal(1, other.Level);
    }

    [Fact]
    public void SignsShowTheOfferOfTheNewMonth()
    {
        Open(DemoMarket.Create(3));
        Advertisement[] signs = [TheFloor.Advertisement!, TheFloor.OrderingTerminal!];
        (signs[0].ProductGroup, signs[1].ProductGroup) = (ProductGroup.CAMPAIGN, ProductGroup.DAIRY);
        // The offer runs from 1 to 5 and starts over: 2 becomes 3, and 5 becomes 1. The new index
        // differs from the old one, so there is a change to see.
        int before = signs[1].ProductIndex,
            next = TheGame.CampaignIndex % 5 + 1;
        TheGame.CampaignIndex = next;
        Assert.Equal((next, before), (signs[0].ProductIndex, signs[1].ProductIndex));
    }

    /// <summary>It was played last month, and elsewhere: this machine has seen the new month already.</summary>
    [Fact]
    public void AGameFromElsewhereSellsTheOfferOfThisMonth()
    {
        var saved = DemoMarket.Create(3);
        var shelves = saved.Elements.OfType<ShelfEntity>().Where(static s => s.Type == ProductGroup.CAMPAIGN).ToList();
        // Without this check, a plan that has no such shelf would let the last assertion pass on
        // an empty list.
        Assert.NotEmpty(shelves);
        shelves.ForEach(static s => s.Product = TheLists.TryGetProduct(ProductGroup.CAMPAIGN, TheGame.CampaignIndex % 5 + 1)!);
        Open(saved);
        Assert.All(TheFloor.GetElements<Shelf>().FindAll(static s => s.Type == ProductGroup.CAMPAIGN), static s =>
            Assert.Equal(TheGame.CampaignIndex, s.Product.Index)
        );
    }

    /// <summary>It was bought, and then the game was left: neither the next start nor the next month fills it for money.</summary>
    [Fact]
    public void AShelfForTheOfferStaysBlankUntilItsFirstFilling()
    {
        var saved = DemoMarket.Create(3);
        var shelves = saved.Elements.OfType<ShelfEntity>().Where(static s => s.Type == ProductGroup.CAMPAIGN).ToList();
        shelves.ForEach(static s => (s.Product.Index, s.Amount) = (0, 0));
        // Plenty of money rules out that the shelf stays blank just because nobody could pay.
        CashManager.DoTransaction(Currency.MONEY, 100_000, false);
        int money = CashManager.GetValue(Currency.MONEY);
        Open(saved);
        TheGame.CampaignIndex = TheGame.CampaignIndex % 5 + 1;
        Assert.NotEmpty(shelves);
        Assert.All(TheFloor.GetElements<Shelf>().FindAll(static s => s.Type == ProductGroup.CAMPAIGN), static s => Assert.True(s.IsBlank));
        Assert.Equal(money, CashManager.GetValue(Currency.MONEY));
    }

    [Fact]
    public void RefillsFillTheCompactorAndThenTheFloor()
    {
        Open(DemoMarket.Create(3));
        // Just short of full, so the first refill's boxes finish the press and those of the other
        // two end up on the floor.
        Compactor.SetSaturation(0.98f);
        var shelves = TheFloor.GetElements<Shelf>();
        foreach (var shelf in shelves.Take(3))
        {
            shelf.Amount = 0;
            Assert.True(shelf.FillUp(null, false));
        }
        Assert.True(Compactor is { IsFull: true, IndicatorTag: IndicatorTag.COMPACT_UP });
        Assert.Equal(2, TheFloor.GetElements<Rubbish>().Count(r => r.Entity.Type == RubbishTag.BOXES));
    }

    [Fact]
    public void SomebodyAtThePressEmptiesItBitByBit()
    {
        Open(DemoMarket.Create(3));
        Compactor.SetSaturation(1);
        Assert.True(Compactor.OnInteraction(Worker(Intent.COMPACT_UP), Intent.COMPACT_UP, out _));
        host.Run(19.5);
        // The first portion goes after about 20 seconds: still 100 at 19.5, and 93 a second later.
        // The sign goes with it, since the press is no longer full.
        Assert.Equal(100, Compactor.Amount);
        host.Run(1);
        Assert.Equal((93, IndicatorTag.NONE), (Compactor.Amount, Compactor.IndicatorTag));
    }

    [Theory]
    [InlineData("advertisement", 4, 14, 10)]
    [InlineData("terminal", 4, 10, 10)]
    [InlineData("terminal", 5, 15, 8)]
    [InlineData("quiz sign", 5, 15, 12)]
    public void AnOvenAtTheWallHidesWhatHangsThere(string name, int level, int x, int y)
    {
        Open(DemoMarket.Create(level));
        var turn = Angles.ToRotation(new(35, 45, 0));
        var hung = market.Environment!.AllBelow<SpriteRenderer>().First(s => s.Object.Name == name);
        var oven = TheFloor.BakingStation!;
        TheFloor.Map.MoveElement(oven, x, y);
        var eye = new SceneObject("Eye") { LocalRotation = turn }.Add<Camera>();
        eye.Size = 3;
        // The eye backs off 20 units along its own line of sight, so what hangs there lies in the
        // middle of its view.
        eye.Object.Position = hung.Object.Position + Vector3.Transform(new(0, 0, -20), turn);
        (hung.Picture, oven.Parts[0].Sprites[0].Picture) = (Plain(1, Color.Parse("0000FF")), Plain(9, Color.Parse("FF0000")));
        // Red and no blue means that the oven covers the sign. Once the oven is inactive the same
        // pixel must be blue, which proves that the sign was there to be covered.
        Assert.Equal((1, 0), (eye.TakePicture(60, 60)[30, 28].R, eye.TakePicture(60, 60)[30, 28].B));
        oven.Object.Active = false;
        Assert.Equal((0, 1), (eye.TakePicture(60, 60)[30, 28].R, eye.TakePicture(60, 60)[30, 28].B));

        // Nine pixels at 9 / size to the unit make a square `size` units wide: size 1 has 9 pixels
        // to the unit, size 9 has 1.
        static Picture Plain(float size, Color color)
        {
            var pixels = new Pixels(9, 9);
            pixels.Fill(color);
            return pixels.ToPicture("Plain" + size, 9 / size, new(0.5f));
        }
    }

    [Fact]
    public void ABakerMakesPackagesOfDifferentKinds()
    {
        Open(DemoMarket.Create(4));
        var station = TheFloor.BakingStation!;
        Assert.True(station.OnInteraction(Worker(Intent.BAKE_UP), Intent.BAKE_UP, out _));
        var baked = new List<Currency>();
        // Listens to changes of any currency, so the count of four also proves that no other
        // income or expense came in between.
        CashManager.GetInstance().OnValueChangedEvent.Listen(host, (currency, _, _) => baked.Add(currency));
        host.Run(125, 0.1);
        Assert.Equal(4, baked.Count);
        Assert.All(baked, currency => Assert.True(currency.IsPackage()));
        // Pairs each package with its successor, three pairs for four packages. Only neighbours
        // must differ; a kind may come back later.
        Assert.All(baked.Zip(baked.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void ABakerWhoseStationIsTurnedStepsBackToWhereTheyCameFrom()
    {
        Open(DemoMarket.Create(4));
        var station = TheFloor.BakingStation!;
        var baker = Worker(Intent.BAKE_UP);
        var before = baker.Position;
        Assert.True(station.OnInteraction(baker, Intent.BAKE_UP, out _));
        Assert.NotEqual(before, baker.Position);
        Assert.True(TheFloor.TryRotateElement(station));
        Assert.False(baker.IsBound);
        Assert.Equal(0, Vector2.Distance(before, baker.Position), 3);
    }

    [Fact]
    public void AWonOrderThatNobodySellsYetComesToAnEmptyShelf()
    {
        var sold = Build(ProductGroup.DAIRY, 1, 1);
        var soldOut = Build(ProductGroup.DAIRY, 3, 1);
        var blank = Build(ProductGroup.DAIRY, 5, 1);
        Assert.True(sold.FillUp(null, false));
        blank.Product.Index = 0;
        // Order 2 is sold nowhere and goes to the blank shelf, since the sold-out one still has
        // product 1. Order 1 then refills the sold-out shelf, as the other shelf with product 1 is
        // full.
        foreach (int order in new[] { 2, 1 })
        {
            market.Observer.OnOrderingTerminalEvent(new(ProductGroup.DAIRY, order));
            Assert.Equal((1, order == 1, 2, true), (soldOut.Product.Index, soldOut.IsFull, blank.Product.Index, blank.IsFull));
        }
        // Full shelves keep what they have.
        market.Observer.OnOrderingTerminalEvent(new(ProductGroup.DAIRY, 3));
        Assert.Equal((1, 1, 2), (sold.Product.Index, soldOut.Product.Index, blank.Product.Index));
    }

    [Fact]
    public void AWonOrderOfBreadNeedsNoPackage()
    {
        Open(DemoMarket.Create(4));
        var shelf = TheFloor.GetElements<Shelf>().First(static s => s.Type == ProductGroup.BACKERY);
        var package = ProductGroupExtensions.GetPackageCurrency(shelf.Type, shelf.Product.Index);
        CashManager.DoTransaction(package, CashManager.GetValue(package), true);
        // No package is left and the shelf is empty, so only the won order can fill it.
        shelf.Amount = 0;
        market.Observer.OnOrderingTerminalEvent(shelf.Product.Product);
        Assert.True(shelf.IsFull);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(5)]
    public void ALongLineForCartsStaysOnThePavement(int level)
    {
        Open(DemoMarket.Create(level));
        var station = TheFloor.CartStation!;
        var places = new List<Vector3>();
        for (int i = 0; i < 8; i++)
        {
            var customer = new Customer();
            Make("Customer", customer);
            customer.CurrentIntent = Intent.GRAB_CART;
            customer.CurrentInteractable = station;
            // Whether it is somebody's turn is a question, and keeps no place.
            Assert.False(station.CanInteract(customer, 0));
            station.StandInLine(customer, 0);
            Assert.Equal(i == 0, station.CanInteract(customer, 0));
            places.Add(station.GetWaitingPosition(customer, 0));
        }
        // Each place can be reached from the first one, so the line isn't cut by an obstacle, and
        // no two people share a place.
        Assert.All(places, place => Assert.True(host.Navigation.IsReachable(places[0], place)));
        Assert.Equal(places.Count, places.Distinct().Count());
    }

    [Fact]
    public void ABetterCartStationLendsMoreCarts()
    {
        Open(DemoMarket.Create(5));
        var station = TheFloor.CartStation!;
        int capacity = station.Capacity;
        Assert.True(station.GrabCart() && station.GrabCart());
        Assert.True(station.UpgradeLevel());
        Assert.True(station.Capacity > capacity);
        Assert.Equal(station.Capacity - 2, station.Amount);
    }

    [Fact]
    public void OneSeesHowManyCartsAreLeft()
    {
        host.Pictures = new DrawnPictures();
        Open(DemoMarket.Create(2));
        var station = market.Environment!.CartStation!;
        string Shown() => market.Environment.Below<Place>()!.Find("cart station")!.Get<SpriteRenderer>()!.Picture!.Name;
        string full = Shown();
        while (station.Saturation > 0.5f)
            station.GrabCart();
        string thinned = Shown();
        while (station.GrabCart()) { }
        // The third picture is read here, with no cart left. Three names in the set mean that
        // full, thinned and empty look different.
        Assert.Equal(3, new HashSet<string> { full, thinned, Shown() }.Count);
        while (station.Amount < station.Capacity)
            station.ReturnCart();
        Assert.Equal(full, Shown());
    }

    [Fact]
    public void ATapBetweenTheCarsMeansTheCarPark()
    {
        var camera = CameraRig.Build().Get<CameraController>()!;
        Open(DemoMarket.Create(2));
        host.Run(2);
        // A point on the ground becomes a point on the screen, after two seconds of running, so
        // the click has to find the car park through the camera.
        var place = camera.MainCamera.ToScreen(new(0.6f, 0, -6.8f));
        host.Hand.Click(new Vector2(place.X, place.Y));
        Assert.Same(TheFloor.Parking, Selector.GetInstance().Selection);
    }

    /// <summary>As far as a market comes on its first day at level 2.</summary>
    static MarketEntity WithNewSupplier()
    {
        // Drops the shelves of groups that belong to market level 2. With them, opening the market
        // would raise the supplier to its highest level; without them it stays at 1.
        var plan = DemoMarket.Create(2);
        plan.Elements.RemoveAll(static e => e is ShelfEntity shelf && shelf.Type.GetMarketLevel() == 2);
        return plan;
    }

    [Fact]
    public void AMarketOlderThanItsSupplierGetsOneThatBringsWhatItSells()
    {
        Open(DemoMarket.Create(2));
        var supplier = TheFloor.Supplier!;
        // The demo market already sells goods of level 2, so its supplier is raised at opening and
        // can't be selected by touch any more. Saving and opening again must keep both the level
        // and the mark.
        Assert.Equal((supplier.LevelMax, 2, false), (supplier.Level, GameManager.LEGACY_SUPPLIER, supplier.IsSelectionEnabled(Grip.TOUCH)));
        Assert.True(TheGame.SaveMarket(market, 0, null));
        Open();
        Assert.Equal((supplier.LevelMax, 2), (TheFloor.Supplier!.Level, GameManager.LEGACY_SUPPLIER));
        // Clears the mark left by the first market, so the next one is judged afresh.
        TheOptions.SetInt(Option.LEGACY_SUPPLIER, 0);
        Open(WithNewSupplier());
        Assert.Equal(1, TheFloor.Supplier!.Level);
    }

    /// <summary>Earlier versions helped only those who had never upgraded theirs, but let nobody upgrade it any more.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void AnOldSupplierThatWasUpgradedBeforeGetsTheRestToo(int helpedAt)
    {
        TheOptions.SetInt(Option.LEGACY_SUPPLIER, helpedAt);
        var old = DemoMarket.Create(2);
        // One recorded upgrade makes this a supplier that was partly improved. Whether the option
        // is 0 or 2, opening must bring it to the top and the record to level 5.
        old.UpdateUpgradeInfo(TheLists.TryGetSupplier(2, 1)!, false, maxLevel: false);
        Open(old);
        Assert.Equal((true, 5), (TheFloor.Supplier!.IsFullyUpgraded, market.Entity.GetUpgradeLevel(typeof(SupplierEntity))));
    }

    [Fact]
    public void ABetterSupplierUnlocksItsShelves()
    {
        Open(WithNewSupplier());
        var snacks = TheLists.TryGetShelf(ProductGroup.SNACKS, 2, 1)!;
        Assert.True(snacks.IsLocked());
        CashManager.DoTransaction(Currency.MONEY, 100_000, false);
        foreach (var goods in Enum.GetValues<Currency>().Where(c => c.IsPremium()))
            CashManager.DoTransaction(goods, 100, false);
        // Each upgrade has to succeed, so the loop ends either with the shelf unlocked or with a
        // failed assertion.
        while (snacks.IsLocked())
            Assert.True(market.Upgrade(TheLists.TryGetSupplier(2, TheFloor.Supplier!.Level), false));
        int level = TheFloor.Supplier!.Level;
        Assert.Equal(ProductGroupExtensions.GetSupplierLevel(ProductGroup.SNACKS, 1), level);
        Assert.True(TheGame.SaveMarket(market, 0, null));
        Open();
        Assert.Equal(level, TheFloor.Supplier!.Level);
    }

    [Fact]
    public void AnUpgradeThatCantBePaidChangesNothing()
    {
        Open(WithNewSupplier());
        // With no money at all, both upgrades must be refused before they touch a level.
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY), true);
        Assert.False(market.Upgrade(TheFloor.Supplier!.Entity, false));
        Assert.False(market.Upgrade(TheFloor.Checkouts[0].Entity, false));
        Assert.Equal((1, 1), (TheFloor.Supplier!.Level, TheFloor.Checkouts[0].Level));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void EachLevelOfTheSupplierBringsAStackOfBoxes(int level)
    {
        Open(TheLists.TryGetMarket(level));
        var (around, supplier) = (market.Environment!, TheFloor.Supplier!);
        for (int step = 1; step <= supplier.LevelMax; step++)
        {
            supplier.Level = step;
            // The level is set directly here, so the surroundings are told to show it before the
            // boxes are counted.
            around.ShowServices();
            var boxes = around.AllBelow<DepthGroup>().Select(static g => g.Object).Where(static o => o is { Name: "boxes" });
            // Step 1 has no boxes, and step 3 has two stacks and so three places to press. A
            // collider without a `Counts` condition yields null and is left out of the count.
            Assert.Equal(step - 1, boxes.Count());
            // Where others are still to come, a press means the pavement, or the waste press.
            Assert.Equal(1 + boxes.Count(), supplier.Object.AllBelow<BoxCollider>().Count(static b => b.Counts?.Invoke(default) == true));
        }
    }
}
