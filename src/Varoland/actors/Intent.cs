/*
 * Gives each errand its seconds: carts take one, NONE nothing, everything else two.
 */
namespace Varoland;

/// <summary>What somebody is about to do.</summary>
public enum Intent
{
    /// <summary>
    /// Job texts are keyed by these numbers, CASH_UP by ui_staff_job_1, so inserting a value shifts
    /// the keys after it.
    /// </summary>
    NONE,
    CASH_UP,
    CLEAN_UP,
    FILL_UP,
    BAKE_UP,
    COMPACT_UP,
    GRAB_PRODUCT,
    CHECKOUT,
    ENTER_MARKET,
    LEAVE_MARKET,
    GRAB_CART,
    RETURN_CART,
    LEAVE_MAP,
}

public static class IntentExtensions
{
    /// <summary>Seconds that it takes.</summary>
    public static float GetDuration(this Intent intent) =>
        intent switch
        {
            Intent.GRAB_CART or Intent.RETURN_CART => 1,
            Intent.NONE => 0,
            _ => 2,
        };
}
