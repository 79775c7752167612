namespace Varoland.Tests;

public sealed class ConstructionTests : OpenMarket
{
    [Fact]
    public void CancellingRestoresCellAndTurnEvenBetweenNeighbours()
    {
        var till = TheFloor.Checkouts[0];
        Assert.True(TheFloor.TryMoveElement(till, new(0, 0)));
        Build(ProductGroup.DAIRY, 1, 0);
        Build(ProductGroup.DAIRY, 1, 1);
        Build(ProductGroup.DAIRY, 0, 2);
        TheFloor.SetConstructionMode(till, true);
        Assert.True(TheFloor.TryMoveElement(till, new(4, 5)));
        Assert.True(TheFloor.TryRotateElement(till));

        var moves = new List<Vector3>();
        EventManager.GetInstance().AddListener<MoveEvent>(host, e => moves.Add(e.ToPosition));
        TheFloor.SetConstructionMode(till, false, resetPosition: true);

        Assert.Equal((Vector3.Zero, false), (till.Position, till.IsFlipped));
        Assert.Equal([till, till, null], [TheFloor.Map[0, 0], TheFloor.Map[0, 1], TheFloor.Map[4, 5]]);
        Assert.Equal([Vector3.Zero], moves);
        Assert.False(TheGame.PassiveMode);
    }

    /// <summary>A refill that was under way when the shelf was lifted may still leave boxes.</summary>
    [Fact]
    public void NothingFallsWhereALiftedThingMayGoBack()
    {
        var shelf = Build(ProductGroup.DAIRY, 1, 1);
        TheFloor.SetConstructionMode(shelf, true);
        Assert.True(TheFloor.TryMoveElement(shelf, new(5, 5)));
        Assert.True(TheFloor.CreateRubbish(3, RubbishTag.BOXES, new(1, 1)));
        Assert.True(TheFloor.TryMoveElement(shelf, new(1, 1)));
        TheFloor.SetConstructionMode(shelf, false, resetPosition: true);

        var boxes = TheFloor.GetElements<Rubbish>();
        Assert.Equal(3, boxes.Count);
        Assert.Equal(shelf, TheFloor.Map[1, 1]);
        boxes.ForEach(static b => b.CleanUp(false));
        host.Run(2);
        Assert.Empty(market.Object.AllBelow<Rubbish>());
        // From now on the cell is like any other again.
        Assert.True(TheFloor.TryMoveElement(shelf, new(5, 5)));
        Assert.True(TheFloor.CreateRubbish(1, RubbishTag.BOXES, new(1, 1)));
        Assert.IsType<Rubbish>(TheFloor.Map[1, 1]);
    }

    [Fact]
    public void LiftingInAHurryEndsOnTheGround()
    {
        var shelf = Build(ProductGroup.DAIRY, 1, 1);
        var sprites = shelf.Parts[0].SpritesParent;
        float rest = sprites.LocalPosition.Y;
        shelf.Lift(true);
        host.Run(0.03);
        shelf.Lift(false);
        host.Run(0.2);
        Assert.Equal(rest, sprites.LocalPosition.Y);
        shelf.Lift(true);
        host.Run(0.2);
        Assert.Equal(rest + 0.2f, sprites.LocalPosition.Y, 0.001f);
    }

    [Fact]
    public void SomethingBoughtIsPaidWhenConfirmedOrNotAtAll()
    {
        var record = Record(ProductGroup.FRUITS_AND_VEGETABLES);
        Assert.True(TheFloor.TryConstructElement(record, new(2, 2)));
        var shelf = Assert.Single(TheFloor.GetElements<Shelf>());
        Assert.True(shelf is { IsPendingConstruction: true, IsBlank: true });
        Assert.Same(shelf, Selector.GetInstance().Selection);

        int money = CashManager.GetValue(Currency.MONEY);
        Assert.True(shelf.OnPurchase());
        Assert.Equal(money - (int)record.Price, CashManager.GetValue(Currency.MONEY));
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY), true);
        Assert.False(shelf.OnPurchase());
    }

    /// <summary>One shelf in the way could keep everybody from half the market, and one cell farther from itself alone.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void WhatMustStandInSomebodysWayShutsOffLittle(int level)
    {
        Open(DemoMarket.Create(level));
        while (TheFloor.TryConstructElement(Record(ProductGroup.DAIRY)))
        {
            var shelf = (Shelf)Selector.GetInstance().Selection!;
            TheFloor.SetConstructionMode(shelf, true);
            Assert.InRange(TheFloor.FindNewlyShut(shelf).Things.Count(), 0, 4);
            TheFloor.SetConstructionMode(shelf, false);
            shelf.IsPendingConstruction = false;
            Selector.GetInstance().Clear(true);
        }
    }

    /// <summary>
    /// However many are bought, each goes where the game puts it without a question, and everybody still gets everywhere. Where no such place is
    /// left the player is asked, and only a full floor has no room.
    /// </summary>
    [Fact]
    public void WhatTheGamePlacesShutsNoWay()
    {
        int count = 0;
        for (; ; count++)
        {
            Assert.True(TheFloor.TryConstructElement(Record(ProductGroup.DAIRY)));
            var shelf = (Shelf)Selector.GetInstance().Selection!;
            TheFloor.SetConstructionMode(shelf, true);
            if (!TheFloor.FindNewlyShut(shelf).IsNothing)
            {
                TheFloor.TryDeleteElement(shelf);
                break;
            }
            TheFloor.SetConstructionMode(shelf, false);
            shelf.IsPendingConstruction = false;
            Selector.GetInstance().Clear(true);
        }
        Assert.InRange(count, 20, 45);
        host.Run(0.1);
        var door = ThePeople.MarketEntrance;
        Assert.True(host.Navigation.IsReachable(door, TheFloor.Checkouts[0].GetAccessPoint(null, false, 0, 0)));
        Assert.All(TheFloor.GetElements<Shelf>(), shelf =>
            Assert.Contains(shelf.Entity.GetStandpoints(shelf.Entity.Position).Single().Places, s =>
                host.Navigation.IsReachable(door, s.SwitchYZ())
            )
        );
    }

    [Fact]
    public void WhatTheGamePlacesIsSeenAndHidesNothing()
    {
        var old = Build(ProductGroup.DAIRY, 4, 4);
        var record = Record(ProductGroup.FRUITS_AND_VEGETABLES);
        Assert.True(TheFloor.TryConstructElement(record, old.Entity.Position));
        var placed = (Shelf)Selector.GetInstance().Selection!;
        foreach (var a in ElementMap.CellsOf(old.Entity, old.Entity.Position))
        foreach (var b in ElementMap.CellsOf(placed.Entity, placed.Entity.Position))
            // The player looks along the diagonal.
            Assert.False(Math.Abs(a.X - b.X) <= 1 && Math.Abs(a.Y - b.Y) <= 1 && (a.X - b.X) * (a.Y - b.Y) >= 0, $"{a} {b}");
    }

    [Fact]
    public void TheGamePlacesNothingAtTheGate()
    {
        var gate = TheFloor.Map.GetFreePositions().Where(static c => ElementManager.IsAtGate(c.X, c.Y)).ToList();
        Assert.InRange(gate.Count, 1, 4);
        var rubbish = TheFloor.CreateRubbish(1, RubbishTag.MUD, gate[0]);
        Assert.True(rubbish && TheFloor.TryConstructElement(Record(ProductGroup.DAIRY), gate[0]));
        Assert.DoesNotContain(Selector.GetInstance().Selection is Shelf placed ? placed.Entity.Position : gate[0], gate);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void AShelfThatShutsAWayIsKnownBeforeItIsPutDown(int level)
    {
        var record = DemoMarket.Create(level);
        record.Elements.RemoveAll(static e => e is not CheckoutEntity);
        Open(record);
        var till = TheFloor.Checkouts[0];
        var before = till.GetAccessPoint(null, false, 0, 0);
        var shelf = Build(ProductGroup.DAIRY, 5, 6);
        TheFloor.SetConstructionMode(shelf, true);
        Assert.True(TheFloor.FindNewlyShut(shelf).IsNothing);
        Assert.True(TheFloor.TryMoveElement(shelf, new(MathF.Floor(before.X), MathF.Floor(before.Z))));
        Assert.Contains(till.Entity, TheFloor.FindNewlyShut(shelf).Things);
    }

    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(3, 14, 13)]
    [InlineData(5, 16, 15)]
    public void NobodyReachesOverTheFenceOrThroughAWall(int level, int edge, int before)
    {
        var record = DemoMarket.Create(level);
        record.Elements.RemoveAll(static e => e is not CheckoutEntity);
        Open(record);
        var atTheEdge = Build(ProductGroup.DAIRY, edge, 3);
        var shelf = Build(ProductGroup.DAIRY, 4, 3);
        TheFloor.SetConstructionMode(shelf, true);
        Assert.True(TheFloor.FindNewlyShut(shelf).IsNothing);
        Assert.True(TheFloor.TryMoveElement(shelf, new(before, 3)));
        Assert.Equal([atTheEdge.Entity], TheFloor.FindNewlyShut(shelf).Things);
    }

    /// <summary>People come in by one and leave by the other, and would walk around the whole market.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void NeitherOfTwoGatesIsClosedWithoutAWord(int row)
    {
        var record = DemoMarket.Create(5);
        record.Elements.RemoveAll(static e => e is not CheckoutEntity);
        Open(record);
        foreach (var (x, y) in row == 0 ? [(12, 0)] : new[] { (11, 0), (14, 0), (12, 1) })
            Build(ProductGroup.DAIRY, x, y);
        var shelf = Build(ProductGroup.DAIRY, 8, 8);
        TheFloor.SetConstructionMode(shelf, true);
        Assert.True(TheFloor.FindNewlyShut(shelf).IsNothing);
        Assert.True(TheFloor.TryMoveElement(shelf, new(13, row)));
        Assert.Equal([new(12, 0), new(13, 0)], TheFloor.FindNewlyShut(shelf).Floor);
    }

    /// <summary>At the till's other half there is room enough.</summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(3, false)]
    [InlineData(5, false)]
    [InlineData(3, true)]
    public void AShelfBehindATillKeepsNoCashierAway(int level, bool isFlipped)
    {
        LetPeopleIn();
        var record = TheLists.TryGetMarket(level)!;
        var till = TheLists.TryGetCheckout(level, 1)!;
        (till.Position, till.IsFlipped) = (new(3, 3), isFlipped);
        record.Elements = [till];
        Open(record);
        TheGame.PassiveMode = false;
        var built = TheFloor.Checkouts[0];
        var shelf = Build(ProductGroup.DAIRY, 7, 7);
        foreach (var behind in new Vector2[] { new(4, 3), new(4, 4) })
        {
            TheFloor.SetConstructionMode(shelf, true);
            Assert.True(TheFloor.TryMoveElement(shelf, isFlipped ? new(behind.Y, behind.X) : behind));
            Assert.True(TheFloor.FindNewlyShut(shelf).IsNothing);
            TheFloor.SetConstructionMode(shelf, false);
            var cashier = ThePeople.Controller.SpawnStaff(1)[0];
            cashier.JobConstraint = Intent.CASH_UP;
            for (int i = 0; i < 40 && !built.IsStaffed; i++)
                host.Run(1);
            Assert.Equal(cashier, built.GetBoundActor());
            ThePeople.DeleteActor(cashier);
            built.UnBoundActor(true);
        }
    }

    /// <summary>Clowns turn shelves; between its neighbours nobody could take anything from one that is turned.</summary>
    [Fact]
    public void NothingIsTurnedAwayFromItsCustomers()
    {
        var shelf = Build(ProductGroup.DAIRY, 1, 2);
        Assert.True(TheFloor.TurnInPlace(shelf));
        Assert.True(TheFloor.TurnInPlace(shelf));
        Build(ProductGroup.DAIRY, 1, 1);
        Build(ProductGroup.DAIRY, 1, 3);
        Assert.False(TheFloor.TurnInPlace(shelf));
        Assert.False(shelf.IsFlipped);
    }

    /// <summary>It comes with the fourth market, also where rows of shelves leave no room for it.</summary>
    [Fact]
    public void ShelvesGiveWayToTheBakingStation()
    {
        var record = DemoMarket.Create(4);
        record.Elements.RemoveAll(static e => e is not CheckoutEntity);
        for (int x = 0; x < 16; x++)
        for (int y = 0; y < 12; y++)
            if (x % 2 == 1 && y is > 0 and < 11)
            {
                var shelf = TheLists.TryGetShelf(ProductGroup.DAIRY, 4, 1)!;
                shelf.Position = new(x, y);
                record.Elements.Add(shelf);
            }
        Open(record);
        int shelves = TheFloor.GetElementCount<Shelf>();
        TheFloor.AddBakingStation(4);
        host.Run(0.1);
        Assert.NotNull(TheFloor.BakingStation);
        Assert.Equal(shelves, TheFloor.GetElementCount<Shelf>() + TheFloor.PutAsideCount);
        Assert.Equal(shelves, TheFloor.GetSavedElements().OfType<ShelfEntity>().Count());
        Assert.True(host.Navigation.IsReachable(ThePeople.MarketEntrance, TheFloor.BakingStation!.GetAccessPoint(null, false, 0, 0)));
    }

    [Fact]
    public void AFullFloorTakesNothingMore()
    {
        while (TheFloor.Map.GetFreePositions() is [var cell, ..])
            Build(ProductGroup.DAIRY, (int)cell.X, (int)cell.Y);
        var record = Record(ProductGroup.DRINKS);
        Assert.False(TheFloor.TryConstructElement(record));
        Assert.Null(TheFloor.CreatShelf(record, new(2, 2)));
        Assert.False(TheFloor.CreateRubbish(3));
    }

    [Fact]
    public void ThePartsOfALongThingStandOnItsCells()
    {
        var till = TheFloor.Checkouts[0];
        host.Run(0.1);
        Assert.Equal(["Part_1", "Part_2"], till.Parts.Select(p => p.Name));
        Assert.Equal(new(3, 0, 4), till.Parts[1].Object.Position);
        TheFloor.TryRotateElement(till);
        Assert.Equal(new(4, 0, 3), till.Parts[1].Object.Position);
        Assert.Equal(new Vector3(4, 0, 3.5f), till.GetCenter());
    }

    /// <summary>Whatever a player does in whatever order, every cell belongs to exactly the thing that stands there.</summary>
    [Fact]
    public void WildHandsNeverMixUpTheFloor()
    {
        Open(DemoMarket.Create(4));
        CashManager.DoTransaction(Currency.MONEY, 1_000_000, false);
        var random = new Random(7 + HostOptions.Luck);
        var catalogue = TheLists.Shelfs.FindAll(s => s.MarketLevel == 4);
        Element? lifted = null;
        for (int step = 0; step < 3000; step++)
        {
            if (lifted.Alive() == null)
            {
                if (random.Next(12) == 0 && TheFloor.TryConstructElement(Entity.Clone(catalogue[random.Next(catalogue.Count)])!))
                    lifted = Selector.GetInstance().Selection as Element;
                else
                    lifted = TheFloor.Map.GetElements()[random.Next(TheFloor.Map.GetElements().Count)];
                if (!lifted!.IsInConstructionMode())
                    TheFloor.SetConstructionMode(lifted, true);
            }
            var before = (lifted!.Position, lifted.IsFlipped);
            switch (random.Next(8))
            {
                case < 4:
                    var cell = new Vector2(random.Next(-1, 17), random.Next(-1, 13));
                    if (!TheFloor.TryMoveElement(lifted, cell))
                        Assert.Equal(before, (lifted.Position, lifted.IsFlipped));
                    break;
                case 4:
                    TheFloor.TryRotateElement(lifted);
                    break;
                case 5:
                    TheFloor.SetConstructionMode(lifted, false, resetPosition: true);
                    Assert.Equal(
                        (lifted.GetConstructionStartPosition(), lifted.GetConstructionStartFlipped()),
                        (lifted.Entity.Position, lifted.IsFlipped)
                    );
                    lifted = null;
                    break;
                case 6:
                    TheFloor.SetConstructionMode(lifted, false);
                    lifted = null;
                    break;
                default:
                    if (lifted is Shelf && random.Next(4) == 0)
                        TheFloor.TryDeleteElement(lifted);
                    break;
            }
            if (step % 50 == 0)
                CheckCells();
        }
        CheckCells();

        static void CheckCells()
        {
            var taken = new HashSet<Vector2>();
            foreach (var element in TheFloor.Map.GetElements())
            foreach (Vector2 part in element.Entity.FlipDependendParts ?? [default])
            {
                var cell = element.Entity.Position + part;
                Assert.Same(element, TheFloor.Map[(int)cell.X, (int)cell.Y]);
                Assert.True(taken.Add(cell));
            }
            Assert.Equal(taken.Count, TheFloor.Map.Elements.Count());
        }
    }
}
