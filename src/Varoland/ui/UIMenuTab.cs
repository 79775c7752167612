namespace Varoland;

/// <summary>A page of a tab menu; it may have pages of its own.</summary>
public abstract class UIMenuTab : UITab
{
    public virtual void SetSub(int sub) { }
}
