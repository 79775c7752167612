namespace Varoland;

/// <summary>The owner of a save file.</summary>
public interface ISaveable<T>
    where T : class
{
    /// <summary>What is saved can be had again, from a server.</summary>
    bool CanDoWithout => false;

    /// <summary>The record to save; nothing skips the save.</summary>
    T? GetEntity();

    void OnPreSave(T entity);
    void OnPostSave(T entity);

    /// <summary>Gets nothing when there is no file that can be read.</summary>
    void OnLoad(T? entity);
}
