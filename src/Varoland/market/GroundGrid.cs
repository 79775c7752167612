namespace Varoland;

/// <summary>The lines between the floor's cells; they show while something is being moved.</summary>
public sealed class GroundGrid : Component
{
    public void Init(Vector2 size, Color color)
    {
        Object.Active = false;
    }
}
