namespace Engine;

/// <summary>What is drawn inside an object's rectangle.</summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Whether the pointer meets it.</summary>
    public bool IsPointerTarget { get; set; } = true;
}
