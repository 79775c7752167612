namespace Varoland;

/// <summary>A thing whose record has a class of its own.</summary>
public abstract class Element<TRecord> : Element
    where TRecord : ElementEntity, new()
{
    /// <summary>Another kind's record is a fault of whoever gave it, and fails here.</summary>
    public new TRecord Entity => (TRecord)base.Entity;

    protected override ElementEntity CreateEntity() => new TRecord();
}
