namespace Varoland.Tests;

public sealed class MarketTests : OpenMarket
{
    void Save() => Assert.True(TheGame.SaveMarket(market, 0, null));

    [Fact]
    public void ANewMarketHasOneTill()
    {
        Assert.Equal(new(3, 3), Assert.Single(TheFloor.Map.GetElements()).Entity.Position);
        Assert.IsType<Checkout>(TheFloor.Map[3, 4]);
    }

    [Fact]
    public void AMarketComesBackWithEverythingAsItWas()
    {
        var shelf = Build(ProductGroup.FRUITS_AND_VEGETABLES, 1, 2, flipped: true);
        shelf.ChangeProduct(2, false, false);
        (shelf.Amount, shelf.Health) = (7, 0.4f);
        TheFloor.Checkouts[0].Amount = 55;
        market.Name = "<b>Corner</b>";
        market.HappinessHistory.AddRange([0.5f, 1]);
        market.Entity.SetNoticed("Shelf_g1_m1_l1", true);
        Save();
        Open();

        var back = Assert.Single(TheFloor.GetElements<Shelf>());
        Assert.NotSame(shelf, back);
        Assert.Equal(
            (new Vector3(1, 2, 0), true, 2, 7, 0.4f),
            (back.Position, back.IsFlipped, back.Product.Index, back.Amount, back.Health)
        );
        Assert.Equal(55, Assert.Single(TheFloor.Checkouts).Amount);
        Assert.Equal(("<b>Corner</b>", 0.75f), (market.Name, market.Happiness));
        Assert.True(market.Entity.IsNoticed("Shelf_g1_m1_l1"));
    }

    [Fact]
    public void NobodysMarketIsNameless()
    {
        var told = new List<string>();
        market.OnMarketNameChangedEvent.Listen(market, told.Add);
        market.Name = " Corner ";
        market.Name = " ";
        Assert.Equal(["Corner", LanguageManager.GetString("dialog_market_name_hint")], told);
    }

    /// <summary>The next version may do better, and wants to find everything.</summary>
    [Fact]
    public void AFaultOfTheGameCostsNobodyTheirMarket()
    {
        Build(ProductGroup.DAIRY, 1, 1);
        Save();
        string path = SaveUtils.GetPath("market", index: 0);
        byte[] saved = host.Storage.Get(path);
        host.Templates.Add("Prefabs/Ground", () => throw new InvalidOperationException(wantedFault = "A fault"));
        Open();
        Assert.IsType<UnusableFileException>(host.Failure);
        Assert.Equal(saved, host.Storage.Get(path));
    }

    [Fact]
    public void AThingThatTheGameFailsOnKeepsTheOthersFromNothing()
    {
        const string sparkles = "Prefabs/Effects/Effect_shelf_sparkles_m1";
        // Only over fresh goods something sparkles.
        Build(ProductGroup.DAIRY, 1, 1).Amount = 5;
        Build(ProductGroup.DRINKS, 5, 1);
        Save();
        host.Templates.Add(sparkles, () => throw new InvalidOperationException(wantedFault = "A fault"));
        Open();
        Assert.True(market.IsLoaded);
        Assert.Equal(ProductGroup.DRINKS, Assert.Single(TheFloor.GetElements<Shelf>()).Type);
        Assert.Single(TheFloor.GetElements<Checkout>());
        Save();
        host.Templates.Add(sparkles, static () => new("Sparkles"));
        Open();
        Assert.Equal([ProductGroup.DAIRY, ProductGroup.DRINKS], TheFloor.GetElements<Shelf>().Select(static s => s.Type).Order());
    }

    [Fact]
    public void WhatWasEarnedInOneMarketIsThereInTheOthers()
    {
        for (int round = 1; round <= 2; round++)
        for (int slot = 0; slot < 3; slot++)
        {
            TheGame.CommitCurrentMarket(slot);
            Open();
            CashManager.DoTransaction(Currency.WOOD, 1, false);
            Assert.True(TheGame.SaveMarket(market, slot, null));
        }
        Assert.Equal(6, CashManager.GetValue(Currency.WOOD) - Currency.WOOD.GetDefaultValue());
    }

    [Fact]
    public void TheFirstHappyCustomerWinsNoTrophyForAHappyMarket()
    {
        bool IsWon() => TheAchievables.GetTrophies(AchievableTag.TROPHY_TOTAL_HAPPINESS).Any(static t => t.IsComplete);
        StatisticsManager.GetInstance().AddCustomerNumber(0, 1);
        market.Happiness = 1;
        Assert.False(IsWon());
        StatisticsManager.GetInstance().AddCustomerNumber(0, MarketObserver.HAPPINESS_HOSTORY_LENGHT);
        market.Happiness = 1;
        Assert.True(IsWon());
    }

    [Fact]
    public void WhatWasTheBestShelfStaysTheBestWhenTheListsGetMoreSteps()
    {
        var (best, good) = (Build(ProductGroup.DAIRY, 1, 1).Entity, Build(ProductGroup.DRINKS, 3, 1).Entity);
        int highest = best.LevelMax;
        // As an older game has saved them: the one was at its end, the other not yet.
        (best.Level, best.LevelMax, good.Level, good.LevelMax) = (1, 1, 1, 2);
        Save();
        Open();
        var shelves = TheFloor.GetElements<Shelf>().ToDictionary(static s => s.Type);
        Assert.Equal((highest, true), (shelves[ProductGroup.DAIRY].Level, shelves[ProductGroup.DAIRY].Entity.IsFullyUpgraded));
        Assert.EndsWith($"_l{highest}", shelves[ProductGroup.DAIRY].ID);
        Assert.Equal(highest, market.Entity.GetUpgradeLevel(ProductGroup.DAIRY));
        Assert.Equal((1, 1), (shelves[ProductGroup.DRINKS].Level, market.Entity.GetUpgradeLevel(ProductGroup.DRINKS)));
    }

    [Fact]
    public void WhatIsNotPaidStaysAwayAndWhatIsLiftedIsSavedWhereItStood()
    {
        var lifted = Build(ProductGroup.DAIRY, 1, 1);
        Build(ProductGroup.DRINKS, 5, 5).IsPendingConstruction = true;
        TheFloor.SetConstructionMode(lifted, true);
        TheFloor.TryMoveElement(lifted, new(2, 6));
        TheFloor.TryRotateElement(lifted);
        Save();
        Assert.Equal(new Vector3(2, 6, 0), lifted.Position);
        Open();

        var back = Assert.Single(TheFloor.GetElements<Shelf>());
        Assert.Equal((ProductGroup.DAIRY, new Vector3(1, 1, 0), false), (back.Type, back.Position, back.IsFlipped));
    }

    /// <summary>Opens a market with one shelf more than it has room for.</summary>
    void OpenFull(ShelfEntity tooMuch)
    {
        while (TheFloor.Map.GetFreePositions() is [var cell, ..])
            Build(ProductGroup.DAIRY, (int)cell.X, (int)cell.Y);
        Save();
        market.Entity.Elements.Add(tooMuch);
        SaveUtils.Save(new Keeper(market.Entity), "market", null, 0);
        Open();
    }

    [Fact]
    public void WhatHasNoRoomGrowsWithItsGoods()
    {
        var record = Record(ProductGroup.DRINKS);
        (record.Amount, record.m_Gift, record.m_Chosen) = (9, 4, 2);
        OpenFull(record);
        TheFloor.UpgradeHomeless(2, default);
        var grown = TheFloor.GetSavedElements().OfType<ShelfEntity>().Single(static s => s.Type == ProductGroup.DRINKS);
        Assert.Equal((2, 9, 4, 2), (grown.MarketLevel, grown.Amount, grown.m_Gift, grown.m_Chosen));
    }

    [Fact]
    public void WhatFindsNoRoomIsKeptForTheNextTime()
    {
        OpenFull(Record(ProductGroup.DRINKS));
        Assert.DoesNotContain(TheFloor.GetElements<Shelf>(), s => s.Type == ProductGroup.DRINKS);
        // At the gate, with a way around whatever is put there.
        foreach (var shelf in TheFloor.GetElements<Shelf>().FindAll(static s => s.Position is { X: < 3, Y: 3 or 4 }))
            TheFloor.TryDeleteElement(shelf);
        Save();
        Open();
        Assert.Contains(TheFloor.GetElements<Shelf>(), s => s.Type == ProductGroup.DRINKS);
    }

    /// <summary>Writes a record as it is.</summary>
    sealed class Keeper(MarketEntity record) : ISaveable<MarketEntity>
    {
        public MarketEntity GetEntity() => record;

        public void OnPreSave(MarketEntity entity) { }

        public void OnPostSave(MarketEntity entity) { }

        public void OnLoad(MarketEntity? entity) { }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void APlannedMarketOfEachLevelFindsRoomForAll(int level)
    {
        var plan = DemoMarket.Create(level);
        Open(plan);
        Assert.Equal(plan.Elements.Count, TheFloor.Map.GetElements().Count);
        Assert.All(TheFloor.GetElements<Shelf>(), s => Assert.True(s.IsFull));
        // Missing goods halve what people buy.
        Assert.Equal(
            [],
            TheLists
                .Products.Where(p => p.Level <= level && p.Type != ProductGroup.CAMPAIGN)
                .Select(p => p.Product)
                .Except(TheFloor.GetElements<Shelf>().Select(s => s.Product.Product))
        );
        Assert.Equal(level > 1, TheFloor.CartStation != null);
        Assert.Equal(level > 2, TheFloor.Compactor != null);
    }

    [Fact]
    public void TheCommandFurnishesTheMarketThatIsOpen()
    {
        GameManager.DEBUG_CONSOLE = true;
        Build(ProductGroup.DAIRY, 0, 0);
        CheatManager.GetInstance().OnCheat(Cheat.DEMO, "Market");
        host.Run(0.5);
        int things = DemoMarket.Create(1).Elements.Count;
        Assert.Equal((things, things - 1), (TheFloor.Map.GetElements().Count, TheFloor.GetElements<Shelf>().Count(s => s.IsFull)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void FromTheStreetOneComesToEveryShelfAndTill(int level)
    {
        Open(DemoMarket.Create(level));
        var street = market.Object.Find("Level_Entrance")!.Position;
        Assert.True(host.Navigation.IsReachable(street, market.Object.Find("Level_Exit")!.Position));
        var lost = TheFloor
            .Map.GetElements()
            .Where(e => e is Shelf or Checkout)
            .Where(e => e.GetAccessPoint(null, false, 0, 0) is var at && (at == Vector3.Zero || !host.Navigation.IsReachable(street, at)));
        Assert.Equal("", string.Join(", ", lost.Select(e => $"{e.ID} {e.Position}")));
    }
}
