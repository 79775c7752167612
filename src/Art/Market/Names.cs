// The game sells and places what is drawn here, and calls it the same.
namespace Varoland;

/// <summary>What a shelf holds.</summary>
public enum ProductGroup
{
    NONE, FRUITS_AND_VEGETABLES, NUTRIENTS, BACKERY, FLOWERS, DAIRY, DRINKS, SNACKS, CANDIES, MEAT_AND_FISH, FROZEN, CANNED, COSMETICS,
    PET, BABY, HOUSEHOLD, CAMPAIGN
}

/// <summary>The kinds of decoration.</summary>
public enum DecorType { BANANA, GUMMIBEAR, APPETIZER, PALMTREE, KING, PIG, WATERDISPENSER, COFFEEMAKER, BALLOONS, BUBBLE_MACHINE }

/// <summary>The kinds of dirt.</summary>
public enum RubbishTag { EGGS = 1, FOOTPRINTS, JUICE, PILE, MUD, PUG_PEE, PUG_PRINTS, PUG_BONES, PUG_POO, BOXES }
