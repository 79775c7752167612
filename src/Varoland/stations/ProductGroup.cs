/*
 * Numbers the product groups; packed keys and ids use these values, so their order matters.
 */
namespace Varoland;

/// <summary>What a shelf holds.</summary>
public enum ProductGroup
{
    NONE,
    FRUITS_AND_VEGETABLES,
    NUTRIENTS,
    BACKERY,
    FLOWERS,
    DAIRY,
    DRINKS,
    SNACKS,
    CANDIES,
    MEAT_AND_FISH,
    FROZEN,
    CANNED,
    COSMETICS,
    PET,
    BABY,
    HOUSEHOLD,
    CAMPAIGN,
}
