namespace Varoland;

/// <summary>Pleases customers who pass it.</summary>
public class Decor : Element
{
    public new DecorEntity Entity => (DecorEntity)base.Entity;

    // It is the same in every market.
    public override bool UpgradeLevel() => false;
    public override bool UpgradeMarketLevel() => false;
}
