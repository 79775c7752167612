/*
 * Sets what each kind of treasure is worth, how often it comes up, and how the object on the floor
 * looks and sounds. TreasureHunt draws a kind, hands it to Init, which keeps it and picks the
 * picture, and later shows the object through IsActive. Once it is taken, OnDiscovered plays the
 * sound for its kind, and GetQuantity gives the amount for the reward.
 */
namespace Varoland;

public enum TreasureTag
{
    /// <summary>
    /// The order counts: Draw takes the last kind that matches, and Init numbers the pictures by
    /// it, so SMALL is Treasure_1 and COIN is Treasure_4.
    /// </summary>
    SMALL,
    MEDIUM,
    CHEST,
    COIN,
}

public static class TreasureTagExtensions
{
    public static Quantity GetQuantity(this TreasureTag type) =>
        type switch
        {
            TreasureTag.SMALL => new(Currency.MONEY, 25),
            TreasureTag.MEDIUM => new(Currency.MONEY, 50),
            TreasureTag.CHEST => new(Currency.MONEY, 100),
            TreasureTag.COIN => new(Currency.COINS, 1),
        };

    /// <summary>A draw up to this finds it, if nothing rarer was found.</summary>
    public static float GetFrequency(this TreasureTag type) =>
        type switch
        {
            TreasureTag.MEDIUM => 0.4f,
            TreasureTag.CHEST => 0.2f,
            TreasureTag.COIN => 0.1f,
            TreasureTag.SMALL => 1,
        };

    public static TreasureTag Draw()
    {
        // A draw of 0.15 matches SMALL, MEDIUM and CHEST, and the last of them wins. So COIN and
        // CHEST come up in 10% of draws each, MEDIUM in 20% and SMALL in 60%. As the number stays
        // below 1, SMALL matches it in any case and Last finds something.
        float rarity = Host.Current.Random.NextSingle();
        return Enum.GetValues<TreasureTag>().Last(t => t.GetFrequency() >= rarity);
    }
}

/// <summary>Lies under a shelf, unseen until somebody lifts it.</summary>
public sealed partial class Treasure : InputEventBehaviour
{
    SpriteRenderer picture = null!;

    public TreasureTag Type { get; private set; }

    public bool IsActive
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    public void Init(TreasureTag type, bool isActive)
    {
        Type = type;
        IsActive = isActive;
        picture.Picture = SpriteLoader.GetInstance().TryGetSprite($"Textures/Events/Treasure_{(int)type + 1}");
    }

    /// <summary>Somebody has taken it.</summary>
    public void OnDiscovered()
    {
        var (sound, pitch) = Type switch
        {
            TreasureTag.CHEST => (SoundTag.FX_EVENT_TREASURE_LARGE, 1),
            TreasureTag.COIN => (SoundTag.FX_EVENT_TREASURE_COIN, 1),
            TreasureTag.MEDIUM => (SoundTag.FX_COLLECT_MONEY, 1),
            TreasureTag.SMALL => (SoundTag.FX_COLLECT_MONEY, 1.25f),
        };
        TheSounds.Play(sound, false, pitch);
    }

    public override string ToString() => $"{Name}[Type: {Type}]";
}
