namespace Varoland;

/// <summary>The size of a present.</summary>
public enum PresentTag
{
    NONE,
    SMALL,
    MEDIUM,
    LARGE,
}
