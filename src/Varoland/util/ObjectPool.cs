namespace Varoland;

/// <summary>Something that is put away when it isn't needed and given out again.</summary>
public interface IPoolObject
{
    /// <summary>The same for all that can stand in for each other.</summary>
    string GetHash();
}

/// <summary>Keeps objects that come and go often. Nothing uses it yet: customers have a pool in <see cref="ActorManager"/>.</summary>
public sealed class ObjectPool : Singleton<ObjectPool>
{
    readonly Dictionary<string, (SceneObject Storage, SceneObject Template)> pools = [];

    /// <summary>Does nothing when there is a pool for such objects already.</summary>
    public void CreatePool(SceneObject template)
    {
        string hash = template.Get<IPoolObject>()!.GetHash();
        if (!pools.ContainsKey(hash))
            pools[hash] = (new SceneObject(hash, Object), template);
    }

    /// <summary>One that was put away, or a new one; nothing without a pool.</summary>
    public T? Get<T>(IPoolObject hash, SceneObject parent)
        where T : class
    {
        if (!pools.TryGetValue(hash.GetHash(), out var pool))
            return null;
        var given = pool.Storage.Child(0) ?? pool.Template.Copy();
        given.SetParent(parent, keepWorldPlace: false);
        return given.Get<T>();
    }

    public void Release(SceneObject go)
    {
        if (pools.TryGetValue(go.Get<IPoolObject>()!.GetHash(), out var pool))
            go.SetParent(pool.Storage, keepWorldPlace: false);
    }
}
