/*
 * Keeps one effect for each combination of tag and sub-tag, made on the first play and reused by
 * later plays and stops.
 */
namespace Varoland;

/// <summary>Something that keeps its own effects: each is made when first played, and played again from then on.</summary>
public abstract class Effectable : EntityBehaviour
{
    const float HEIGHT = 1;

    readonly Dictionary<string, Effect?> m_Effects = [];

    public void PlayEffect(EffectTag tag, string? subTag = null) => GetOrAddEffect(tag, subTag)?.Play();

    public void StopEffect(EffectTag tag, string? subTag = null, bool immediately = false)
    {
        // Only looks the effect up, so stopping one that was never played creates nothing.
        if (m_Effects.TryGetValue(Effect.GetComplexTag(tag, subTag), out var effect))
            effect.Alive()?.Stop(immediately);
    }

    Effect? GetOrAddEffect(EffectTag tag, string? subTag)
    {
        string key = Effect.GetComplexTag(tag, subTag);
        if (m_Effects.TryGetValue(key, out var known))
            return known.Alive();
        // A null result is stored too, so an effect that couldn't be made isn't tried again.
        return m_Effects[key] = EffectManager
            .GetInstance()
            .CreateEffect(tag, subTag, Object.Position + new Vector3(0, HEIGHT, 0), Object, 0);
    }
}
