namespace Backend;

/// <summary>What players can give each other, by the numbers of the game's currencies. The game offers it in this order.</summary>
public static class TradedGoods
{
    public static readonly IReadOnlyList<int> Numbers = [0, 1, 3, 6, 4, 5, 7];
}
