/*
 * Numbers the decorations by position; Decor sends that number to tracking.
 */
namespace Varoland;

/// <summary>The kinds of decoration.</summary>
public enum DecorType
{
    BANANA,
    GUMMIBEAR,
    APPETIZER,
    PALMTREE,
    KING,
    PIG,
    WATERDISPENSER,
    COFFEEMAKER,
    BALLOONS,
    BUBBLE_MACHINE,
}
