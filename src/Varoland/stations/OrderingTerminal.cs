namespace Varoland;

/// <summary>Orders one product for all its shelves.</summary>
public sealed class OrderingTerminal : Advertisement
{
    public new OrderingTerminalEntity Entity => (OrderingTerminalEntity)base.Entity;
}
