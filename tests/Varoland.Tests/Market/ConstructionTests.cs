namespace Varoland.Tests;

public sealed class ConstructionTests : OpenMarket
{
    [Fact]
    public void CancellingRestoresCellAndTurnEvenBetweenNeighbours()
    {
        var till = Floor.Checkouts[0];
        Assert.True(Floor.TryMoveElement(till, new(0, 0)));
        Build(ProductGroup.DAIRY, 1, 0);
        Build(ProductGroup.DAIRY, 1, 1);
        Build(ProductGroup.DAIRY, 0, 2);
        Floor.SetConstructionMode(till, true);
        Assert.True(Floor.TryMoveElement(till, new(4, 5)));
        Assert.True(Floor.TryRotateElement(till));

        var moves = new List<Vector3>();
        EventManager.GetInstance().AddListener<MoveEvent>(e => moves.Add(e.ToPosition));
        Floor.SetConstructionMode(till, false, resetPosition: true);

        Assert.Equal((Vector3.Zero, false), (till.Position, till.IsFlipped));
        Assert.Equal([till, till, null], [Floor.Map[0, 0], Floor.Map[0, 1], Floor.Map[4, 5]]);
        Assert.Equal([Vector3.Zero], moves);
        Assert.False(GameManager.GetInstance().PassiveMode);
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
        record.Position = new(2, 2);
        Assert.True(Floor.TryConstructElement(record));
        var shelf = Assert.Single(Floor.GetElements<Shelf>());
        Assert.True(shelf is { IsPendingConstruction: true, IsBlank: true });
        Assert.Same(shelf, Selector.GetInstance().Selection);

        int money = CashManager.GetValue(Currency.MONEY);
        Assert.True(shelf.OnPurchase());
        Assert.Equal(money - (int)record.Price, CashManager.GetValue(Currency.MONEY));
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY), true);
        Assert.False(shelf.OnPurchase());
    }

    [Fact]
    public void AFullFloorTakesNothingMore()
    {
        while (Floor.Map.GetFreePositions() is [var cell, ..]) Build(ProductGroup.DAIRY, (int)cell.X, (int)cell.Y);
        var record = Record(ProductGroup.DRINKS);
        Assert.False(Floor.TryConstructElement(record));
        Assert.Null(Floor.CreatShelf(record, new(2, 2)));
        Assert.False(Floor.CreateRubbish(3));
    }

    [Fact]
    public void ThePartsOfALongThingStandOnItsCells()
    {
        var till = Floor.Checkouts[0];
        host.Run(0.1);
        Assert.Equal(["Part_1", "Part_2"], till.Parts.Select(p => p.Name));
        Assert.Equal(new(3, 0, 4), till.Parts[1].Object.Position);
        Floor.TryRotateElement(till);
        Assert.Equal(new(4, 0, 3), till.Parts[1].Object.Position);
        Assert.Equal(new Vector3(4, 0, 3.5f), till.GetCenter());
    }
}
