namespace Varoland;

/// <summary>Makes every effect of the game.</summary>
public sealed class EffectManager : Singleton<EffectManager>
{
    public const float CURRENCY_EFFECT_DURATION_SHORT = 1;
    public const float CURRENCY_EFFECT_DURATION_MEDIUM = 2;
    public const float CURRENCY_EFFECT_DURATION_LONG = 3.5f;
    public const EffectTag EFFECT_DEFAULT = EffectTag.CLEAN_UP;

    public Effect? CreateEffect(EffectTag tag, Vector3 position, SceneObject? parent, float duration) =>
        CreateEffect(tag, null, position, parent, duration);

    public Effect? CreateEffect(EffectTag tag, string? subTag, Vector3 position, SceneObject? parent, float duration) => null;
}
