namespace Varoland;

/// <summary>What an indicator tells.</summary>
public enum IndicatorTag
{
    NONE,
    GIZMO,
    NEW,
    CASH_UP,
    BAKE_UP,
    FILL_UP,
    COMPACT_UP,
    ADD_TO_CART,
    FAILED,
    SUCCESS,
    TOMBOLA,
    EMOTICON_POSITIVE,
    EMOTICON_NEGATIVE,
    EMOTICON_DECOR,
    EMOTICON_DISGUST,
    EMOTICON_RUBBISH,
    EMOTICON_CART,
    EMOTICON_WAY_BLOCKED,
    EMOTICON_PRODUCT,
    EMOTICON_FRESH_PRODUCT,
    EMOTICON_IMPULSIVE_BUY,
    EMOTICON_SHOPPING_ASSIST,
    CLEAN_UP,
}

public static class IndicatorTagExtensions
{
    public static float GetScale(this IndicatorTag tag) => tag switch
    {
        IndicatorTag.NEW => 1.75f,
        IndicatorTag.BAKE_UP => 1.25f,
        _ => 1,
    };
}
