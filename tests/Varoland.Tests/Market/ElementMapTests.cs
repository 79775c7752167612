namespace Varoland.Tests;

/// <summary>Footprints, turning and finding room, on an open floor of 7 x 7 cells with one till on (3, 3) and (3, 4).</summary>
public sealed class ElementMapTests : OpenMarket
{
    static ElementMap Map => TheFloor.Map;
    Checkout Till => TheFloor.Checkouts[0];

    [Fact]
    public void WhatCoversTwoCellsBlocksBothAlsoTurned()
    {
        Assert.Equal([Till, Till], [Map[3, 3], Map[3, 4]]);
        Assert.True(TheFloor.TryRotateElement(Till));
        Assert.Equal([Till, Till, null], [Map[3, 3], Map[4, 3], Map[3, 4]]);
        Assert.False(Map.IsFree(Record(ProductGroup.DAIRY), 4, 3));
        Assert.True(Map.IsFree(Till, 4, 3));
    }

    [Fact]
    public void ATurnInACornerMovesToTheNearestCellWhereItFits()
    {
        Assert.True(TheFloor.TryMoveElement(Till, new(6, 5)));
        Assert.True(TheFloor.TryRotateElement(Till));
        Assert.Equal(new Vector3(5, 5, 0), Till.Position);
        Assert.Equal([Till, Till, null], [Map[5, 5], Map[6, 5], Map[6, 6]]);
    }

    [Fact]
    public void NothingLeavesTheFloorOrLandsOnSomethingElse()
    {
        var shelf = Build(ProductGroup.DAIRY, 1, 1);
        Assert.False(TheFloor.TryMoveElement(shelf, new(3, 4)));
        Assert.False(TheFloor.TryMoveElement(Till, new(3, 6)));
        Assert.False(TheFloor.TryMoveElement(shelf, new(7, 0)));
        Assert.Equal(new Vector3(1, 1, 0), shelf.Position);
    }

    [Fact]
    public void TheNearestFreeCellPrefersLowCoordinates()
    {
        var map = new ElementMap(new(3, 3));
        map.SetElement(Till, 1, 1, Till, false);
        Assert.True(map.GetNearestFreePosition(null, 1, 1, out var cell));
        Assert.Equal(new(0, 1), cell);
        Assert.False(map.GetNearestFreePosition(null, -1, 4, out cell));
        Assert.Equal(default, cell);
        Assert.Equal("0 1 0\n0 1 0\n0 0 0", map.ToString());
    }

    [Fact]
    public void SomethingDeletedFreesItsCells()
    {
        var till = Till;
        Assert.True(TheFloor.TryDeleteElement(till, 2));
        Assert.Empty(Map.Elements);
        Assert.False(TheFloor.TryDeleteElement(till));
    }
}
