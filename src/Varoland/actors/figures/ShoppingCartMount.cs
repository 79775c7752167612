namespace Varoland;

/// <summary>Marks where a cart of some kind hangs on a figure.</summary>
public sealed class ShoppingCartMount : Component
{
    /// <summary>The market level whose carts hang here.</summary>
    public int Level { get; set; } = 1;
}
