namespace Engine;

public enum PointerShape
{
    Arrow,
    Hand,
    Text,
}

/// <summary>Says how the mouse looks over an object and what is below it.</summary>
public interface IPointerShape
{
    PointerShape ShapeOver { get; }
}
