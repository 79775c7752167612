namespace Varoland;

/// <summary>Pleases customers who pass it.</summary>
public class Decor : Element
{
    public new DecorEntity Entity => (DecorEntity)base.Entity;
}
