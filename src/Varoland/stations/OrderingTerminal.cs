namespace Varoland;

/// <summary>Orders one product for all its shelves; the order is won in a game.</summary>
public sealed class OrderingTerminal : Advertisement
{
    public new OrderingTerminalEntity Entity => (OrderingTerminalEntity)base.Entity;

    protected override AdvertisementEntity CreateEntity() => new OrderingTerminalEntity();

    /// <summary>Orders are won in a game that is still to come.</summary>
    public static bool HasGame => false;

    /// <summary>Offers the game for a product, which becomes the terminal's.</summary>
    public void StartGame(Product product)
    {
        (LastSelectedProductGroup, LastSelectedProductIndex) = (product.Type, product.Index);
        Apply();
        UpdateProduct();
        OnProductSelected();
    }
}
