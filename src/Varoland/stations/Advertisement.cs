namespace Varoland;

/// <summary>A sign that makes customers want a product.</summary>
public class Advertisement : Element
{
    public new AdvertisementEntity Entity => (AdvertisementEntity)base.Entity;
    public Product Product => new(Entity.ProductGroup, Entity.ProductIndex);
    public override bool IsMovementEnabled() => false;
}
