namespace Varoland;

/// <summary>Bakes what the bakery shelves sell.</summary>
public sealed class BakingStation : Element
{
    public bool IsStaffed => IsBound;
    public override bool IsMovementEnabled() => false;
    public override bool IsSellable() => false;
}
