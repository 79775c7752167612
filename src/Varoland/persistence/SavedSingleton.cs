namespace Varoland;

/// <summary>A manager whose record has a save file of its own.</summary>
public abstract class SavedSingleton<T, TRecord> : Singleton<T>, ISaveable<TRecord>
    where T : SavedSingleton<T, TRecord>, new()
    where TRecord : class
{
    bool m_PendingLoad;

    /// <summary>Nothing until it was loaded.</summary>
    protected TRecord? m_Entity;

    protected abstract string FileName { get; }

    /// <summary>Takes what was saved; nothing means to begin anew.</summary>
    protected abstract void Take(TRecord? saved);

    public TRecord? GetEntity() => m_PendingLoad ? null : m_Entity;

    public virtual void OnPreSave(TRecord entity) { }

    public virtual void OnPostSave(TRecord entity) { }

    public void Save() => SaveUtils.Save(this, FileName);

    public void Load(bool forceReload)
    {
        if (!forceReload && (m_Entity != null || m_PendingLoad))
            return;
        m_Entity = null;
        m_PendingLoad = true;
        SaveUtils.Load(this, FileName);
    }

    public void OnLoad(TRecord? entity)
    {
        m_PendingLoad = false;
        Take(entity);
    }

    public virtual void Clear()
    {
        SaveUtils.Clear(FileName);
        OnLoad(null);
    }
}
