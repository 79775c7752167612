namespace Varoland;

/// <summary>The owner of a save file.</summary>
public interface ISaveable<T>
    where T : class
{
    /// <summary>The record to save; nothing skips the save.</summary>
    T? GetEntity();

    void OnPreSave(T entity);
    void OnPostSave(T entity);

    /// <summary>Gets nothing when there is no file that can be read.</summary>
    void OnLoad(T? entity);
}
