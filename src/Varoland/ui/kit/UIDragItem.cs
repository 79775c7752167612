/*
 * Shows the dragged picture as a square and plays an effect with it. SetSprite sets picture and
 * size, then calls PlayEffect, which creates the effect when there is none alive and otherwise
 * plays the existing one again.
 */
namespace Varoland;

/// <summary>What follows the pointer while something is dragged out of the catalogue.</summary>
public sealed partial class UIDragItem : UIComponent
{
    public const float DEFAULT_SIZE = 100;
    public const float DEFAULT_EFFECT_SCALE = 0.5f;

    Image image = null!;
    Effect? effect;

    public void SetSprite(Picture? sprite, float size)
    {
        image.Picture = sprite;
        image.Object.Rect!.Size = new(size, size);
        PlayEffect();
    }

    public void PlayEffect()
    {
        if (effect.Alive() == null)
        {
            effect = EffectManager.GetInstance().CreateEffect(EffectTag.DRAG_ITEM, Vector3.Zero, image.Object.Parent, 0);
            // Without an effect the picture still shows, and the next call tries again.
            if (effect == null)
                return;
            effect.Object.LocalScale = new(DEFAULT_EFFECT_SCALE);
            effect.Object.MoveToFront();
        }
        effect!.Play();
    }
}
