namespace Varoland;

/// <summary>Two fingers on the same thing.</summary>
public sealed class PinchEventData
{
    /// <summary>How far the fingers are apart now, in pixels.</summary>
    public float Delta { get; set; }
}
