namespace Varoland.Tests;

public sealed class RubbishTests : OpenMarket
{
    static Rubbish Drop(int x, int y) => TheFloor.CreateRubbish(TheLists.TryGetRubbish(RubbishTag.PILE)!, new(x, y))!;

    static void Tap(Rubbish piece) => piece.Below<SpriteIndicator>()!.OnPointerClick(new());

    [Fact]
    public void OneBroomCallsForAHeapAndSweepsAllOfIt()
    {
        Rubbish[] heap = [Drop(5, 4), Drop(5, 5), Drop(4, 5)];
        var alone = Drop(5, 1);
        Assert.Equal([true, false, false, true], [.. heap.Select(static r => r.IsIndicatorActive), alone.IsIndicatorActive]);

        int money = CashManager.GetValue(Currency.MONEY);
        Tap(heap[0]);
        Assert.Equal(alone, Assert.Single(TheFloor.GetElements<Rubbish>()));
        Assert.Equal(money + 3 * Rubbish.REWARD_MONEY_PILE, CashManager.GetValue(Currency.MONEY));
    }

    [Fact]
    public void WhenItsPieceIsCleanedTheBroomCallsForTheRest()
    {
        Rubbish[] heap = [Drop(5, 4), Drop(5, 5), Drop(4, 5)];
        heap[0].CleanUp(true);
        Assert.True(heap.Single(static r => r.IsIndicatorActive) != heap[0]);
    }

    [Fact]
    public void NothingFallsWhereNobodyCanSweep()
    {
        foreach (var (x, y) in new[] { (4, 3), (4, 5), (3, 4), (5, 4) })
            Build(ProductGroup.FRUITS_AND_VEGETABLES, x, y);
        Assert.True(TheFloor.CreateRubbish(1, RubbishTag.BOXES, new(4, 4)));
        Assert.NotEqual(Vector3.Zero, Assert.Single(TheFloor.GetElements<Rubbish>()).GetAccessPoint(null, false, 0, 0));
    }
}
