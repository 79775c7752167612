namespace Varoland;

/// <summary>What an arrow can point at once. Saved games keep the numbers.</summary>
public enum HintTag
{
    MAIN_MENU,
    INVENTORY_MENU,
    MARKET_MENU,
    PRODUCT_WHEEL,
    STAFF_JOB,
    CUSTOMER_SPAWN,
    SUPPLIER_MENU,
    TWO_KINDS_OF_FRUITS_AND_VEGETABLES,
    BAKING_STATION_MENU,
    BAKING_FILL_UP,
}

public static class HintTagExtensions
{
    public static string GetKey(this HintTag tag) => "JHX8XgEbV0_" + (int)tag;

    public static int GetState(this HintTag tag, int defaultState) => TheOptions.GetInt(GetKey(tag), defaultState);

    public static void SetState(this HintTag tag, int state) => TheOptions.SetInt(GetKey(tag), state);
}
