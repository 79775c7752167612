/*
 * Gives tabs a Toggle that is looked up on demand and an effect that marks new content. Setting
 * IsNew creates the effect if needed and plays or stops it. Pausing clears the mark, so it has to
 * be set again afterwards.
 */
namespace Varoland;

/// <summary>A toggle that can sparkle for something new behind it.</summary>
public abstract class UIToggle : UIComponent
{
    const float EFFECT_SCALE = 0.75f;

    /// <summary>Part of a tab's width.</summary>
    const float ICON_AT = 0.17f;

    Toggle? toggle;
    bool isNew;

    /// <summary>
    /// Found at first use and kept; a toggle that is no longer alive is looked up again.
    /// </summary>
    public Toggle Toggle => toggle.Alive() ?? (toggle = Below<Toggle>(inactive: true)!);

    public bool IsNew
    {
        get => isNew;
        set
        {
            isNew = value;
            OnIsNewChanged(value);
        }
    }

    protected Effect? NewEffect
    {
        get => field.Alive();
        private set;
    }

    void OnIsNewChanged(bool value)
    {
        // The getter gives null for an effect that is no longer alive, so a new one is made here.
        // Creation can also fail, hence the null checks below.
        NewEffect ??= CreateNewEffect();
        if (!value)
            NewEffect?.Stop(true);
        else if (NewEffect is { } effect)
        {
            ResetEffectTransform(effect.Object);
            effect.Play();
        }
    }

    Effect? CreateNewEffect()
    {
        if (EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_TAB, Vector3.Zero, Object, 0) is not { } effect)
            return null;
        ResetEffectTransform(effect.Object);
        // A fresh effect must stay still until IsNew asks for it.
        effect.PlayOnAwake = false;
        effect.Stop(true);
        return effect;
    }

    protected static void ResetEffectTransform(SceneObject effect)
    {
        // Place the effect around the icon, as it would hide letters.
        var rect = effect.Rect!;
        rect.AnchorMin = rect.AnchorMax = new(ICON_AT, 0.5f);
        rect.AnchoredPosition = Vector2.Zero;
        effect.LocalScale = new(EFFECT_SCALE);
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        // Sets the field and not the property, whose setter would create a missing effect just to
        // stop it.
        isNew = false;
        NewEffect?.Stop(true);
    }
}
