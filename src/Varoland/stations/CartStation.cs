namespace Varoland;

/// <summary>Lends carts.</summary>
public sealed class CartStation : Element
{
    public new CartStationEntity Entity => (CartStationEntity)base.Entity;
    public int SaturationState => Entity.IsEmpty ? 1 : 3;
    public override bool IsMovementEnabled() => false;
}
