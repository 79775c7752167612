using System.Diagnostics.CodeAnalysis;

namespace Varoland;

/// <summary>A record of content or of a saved game. The catalogue's own records stay as they are: callers get copies.</summary>
public class Entity
{
    public string? m_ID;
    public bool m_Noticed;

    /// <summary>What it is, in the words of the ID factory.</summary>
    public string? ID
    {
        get => m_ID;
        set => m_ID = value;
    }

    /// <summary>The player has seen it.</summary>
    public bool Noticed
    {
        get => m_Noticed;
        set => m_Noticed = value;
    }

    /// <summary>Takes the ID and the fields that it encodes.</summary>
    public virtual void CopyFrom(string? id) => m_ID = id;

    /// <summary>Takes over all that both records have in common.</summary>
    public virtual void CopyFrom(Entity entity) => (m_ID, m_Noticed) = (entity.m_ID, entity.m_Noticed);

    /// <summary>A new record of the declared class.</summary>
    [return: NotNullIfNotNull(nameof(entity))]
    public static T? Clone<T>(T? entity)
        where T : Entity, new()
    {
        if (entity == null)
            return null;
        var clone = new T();
        clone.CopyFrom(entity);
        return clone;
    }

    /// <summary>A record of the same class with the same fields; lists are shared.</summary>
    public Entity Twin() => (Entity)MemberwiseClone();

    public override string ToString() => $"Entity[ID: {m_ID}, Noticed: {m_Noticed}]";
}
