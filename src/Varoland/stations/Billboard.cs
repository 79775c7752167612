namespace Varoland;

/// <summary>Shows the chain's brochure.</summary>
public sealed class Billboard : Element
{
    public new BillboardEntity Entity => (BillboardEntity)base.Entity;
    public override bool IsMovementEnabled() => false;
}
