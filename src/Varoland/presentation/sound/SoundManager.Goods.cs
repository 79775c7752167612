namespace Varoland;

public sealed partial class SoundManager
{
    /// <summary>Goods land on a shelf.</summary>
    public void PlayFillSound(ProductGroup group)
    {
        var sound = group switch
        {
            ProductGroup.FRUITS_AND_VEGETABLES or ProductGroup.BACKERY or ProductGroup.FLOWERS or ProductGroup.SNACKS =>
                SoundTag.FX_FILL_PRODUCE,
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
            ProductGroup.NONE or ProductGroup.CAMPAIGN => SoundTag.NONE,
        };
        if (sound != SoundTag.NONE)
            Play(sound);
    }

    /// <summary>Each success in a row is heard higher: by a fifth, then an octave, which fit whatever the music plays.</summary>
    public static float PitchInRow(int before) =>
        before switch
        {
            <= 0 => 1,
            1 => 1.5f,
            _ => 2,
        };

    /// <summary>Something is chosen to be built.</summary>
    public void PlayConstructionSound(ElementEntity entity)
    {
        if (ElementKinds.Of(entity) is { } kind)
            Play(kind.SoundOf(entity));
    }

    /// <summary>Every decoration has a voice of its own.</summary>
    public static SoundTag VoiceOf(DecorType type) =>
        type switch
        {
            DecorType.BANANA => SoundTag.FX_BUILD_DEKO_BANANA,
            DecorType.GUMMIBEAR => SoundTag.FX_BUILD_DEKO_GUMMIBEAR,
            DecorType.APPETIZER => SoundTag.FX_BUILD_DEKO_APPETIZER,
            DecorType.PALMTREE => SoundTag.FX_BUILD_DEKO_PALMTREE,
            DecorType.KING => SoundTag.FX_BUILD_DEKO_KING,
            DecorType.PIG => SoundTag.FX_BUILD_DEKO_PIG,
            DecorType.WATERDISPENSER => SoundTag.FX_BUILD_DEKO_WATERDISPENSER,
            DecorType.COFFEEMAKER => SoundTag.FX_BUILD_DEKO_COFFEEMAKER,
            DecorType.BALLOONS => SoundTag.FX_BUILD_DEKO_BALLOONS,
            DecorType.BUBBLE_MACHINE => SoundTag.FX_BUILD_DEKO_BUBBLEMACHINE,
        };
}
