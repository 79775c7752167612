/*
 * Picks the effect for goods put on a shelf by their product group and hands it to the class's own
 * Play; several groups share one effect.
 */
namespace Varoland;

public sealed partial class SoundManager
{
    /// <summary>Goods land on a shelf.</summary>
    public void PlayFillSound(ProductGroup group)
    {
        var sound = group switch
        {
            ProductGroup.FRUITS_AND_VEGETABLES or ProductGroup.BACKERY or ProductGroup.FLOWERS or ProductGroup.SNACKS => SoundTag.FX_FILL_PRODUCE,
            ProductGroup.NUTRIENTS => SoundTag.FX_FILL_NUTRIMENT,
            ProductGroup.DAIRY => SoundTag.FX_FILL_MOPRO,
            ProductGroup.DRINKS => SoundTag.FX_FILL_DRINKS,
            ProductGroup.CANDIES => SoundTag.FX_FILL_SWEETS,
            ProductGroup.MEAT_AND_FISH => SoundTag.FX_FILL_MEAT,
            ProductGroup.FROZEN => SoundTag.FX_FILL_FROZEN,
            ProductGroup.CANNED => SoundTag.FX_FILL_CANS,
            ProductGroup.COSMETICS => SoundTag.FX_FILL_COSMETICS,
            ProductGroup.PET => SoundTag.FX_FILL_ANIMAL,
            ProductGroup.BABY => SoundTag.FX_FILL_BABY,
            ProductGroup.HOUSEHOLD => SoundTag.FX_FILL_HOUSEHOLD,
            _ => SoundTag.NONE,
        };
        // NONE stands for a group without an arm of its own: the call then ends in silence,
        // whereas the switch expression without its discard arm would throw.
        if (sound != SoundTag.NONE) Play(sound);
    }
}
