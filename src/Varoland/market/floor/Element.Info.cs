namespace Varoland;

// For developers: where people stand to work here.
public abstract partial class Element
{
    static readonly Color Front = Kit.Green;
    static readonly Color Back = Kit.Coral;

    SceneObject? m_InfoPointers;

    /// <summary>Marks the places in front of it and behind it, as they are now.</summary>
    public bool InfoPointersEnabled
    {
        get => m_InfoPointers.Alive() != null;
        set
        {
            m_InfoPointers.Alive()?.DestroyNow();
            m_InfoPointers = null;
            if (!value)
                return;
            m_InfoPointers = new SceneObject("InfoPointers", Object);
            Mark(GetAccessPoint(null, false, 0, 0), Front);
            Mark(GetAccessPoint(null, true, 0, 0), Back);
        }
    }

    void Mark(Vector3 place, Color color)
    {
        if (place == default || Host.Templates.Build("Prefabs/InfoPointer", m_InfoPointers) is not { } marker)
            return;
        marker.Position = place;
        marker.Get<SpriteRenderer>()!.Tint = color;
    }
}
