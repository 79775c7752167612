namespace Varoland;

/// <summary>Something that stands on the market's floor.</summary>
public abstract class Element : EntityBehaviour, ISelectable, IMoveable
{
    public virtual bool IsInConstructionMode() => false;

    /// <summary>The middle of what it covers, on the ground.</summary>
    public virtual Vector3 GetCenter() => Object.Position + new Vector3(0.5f, 0, 0.5f);

    public virtual void OnSelected(Selector selector) { }
    public virtual void OnDeselected() { }
}
