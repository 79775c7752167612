namespace Varoland;

/// <summary>A touchable thing that is bound to one record.</summary>
public abstract class EntityBehaviour : InputEventBehaviour
{
    public const float ON_POST_INIT_DELAY_SECONDS = 0.25f;

    protected Entity? m_Entity;

    public virtual Entity? Entity
    {
        get => m_Entity;
        set => m_Entity = value;
    }

    /// <summary>Binds the record; <see cref="OnPostInit"/> follows when the scene around it is set up.</summary>
    public virtual void Init(Entity? entity)
    {
        Entity = entity;
        Delay(ON_POST_INIT_DELAY_SECONDS, OnPostInit);
    }

    public virtual void Invalidate() { }

    protected virtual void OnPostInit() { }

    protected virtual void OnPostInvalidate() { }

    public override string ToString() => Entity?.ToString() ?? "";
}
