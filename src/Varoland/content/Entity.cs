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

    /// <summary>A record of its own: all fields are the same, and it shares no list.</summary>
    [return: NotNullIfNotNull(nameof(entity))]
    public static T? Clone<T>(T? entity)
        where T : Entity
    {
        if (entity == null)
            return null;
        var clone = Copying.Copy(entity);
        clone.OnCloned();
        return clone;
    }

    protected virtual void OnCloned() { }

    /// <summary>What is tuned is what the lists say now, not what they said when this was saved: that is what is marked as a term.</summary>
    public void TakeTerms(Entity now) => Copying.TakeTerms(this, now);

    /// <summary>A record of the same class with the same fields; lists are shared.</summary>
    public Entity Twin() => (Entity)MemberwiseClone();

    public override string ToString() => $"Entity[ID: {m_ID}, Noticed: {m_Noticed}]";
}
