namespace Varoland;

public enum CustomerGroup
{
    ECO = 1,
    SENIOR,
    TEENY,
    SPORTY,
    JUNIOR,
    NEEDY,
    HIPSTER,
    SNOB,
    UPPERCLASS,
    GOURMET,
    SMART,
    BUSY,
    BESTAGER,
    PARENTS,
}

public static class CustomerGroupExtensions
{
    static readonly (SoundTag Man, SoundTag Woman) Small = (SoundTag.VOICE_CUSTOMER_TAP_CHILD, SoundTag.VOICE_CUSTOMER_TAP_CHILD);
    static readonly (SoundTag Man, SoundTag Woman) Young = (SoundTag.VOICE_CUSTOMER_TAP_TEEN_MALE, SoundTag.VOICE_CUSTOMER_TAP_TEEN_FEMALE);
    static readonly (SoundTag Man, SoundTag Woman) Grown = (SoundTag.VOICE_CUSTOMER_TAP_MALE, SoundTag.VOICE_CUSTOMER_TAP_FEMALE);
    static readonly (SoundTag Man, SoundTag Woman) Old = (SoundTag.VOICE_CUSTOMER_TAP_GRANDPA, SoundTag.VOICE_CUSTOMER_TAP_GRANNY);

    /// <summary>The market level from which they come, their age and their voices. The upper class has never been seen yet.</summary>
    static (int MarketLevel, int Age, (SoundTag Man, SoundTag Woman) Voices) Of(CustomerGroup type) =>
        type switch
        {
            CustomerGroup.ECO => (1, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.SENIOR => (1, Actor.AGE_GROUP_SENIOR, Old),
            CustomerGroup.TEENY => (2, Actor.AGE_GROUP_CHILD, Young),
            CustomerGroup.SPORTY => (2, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.JUNIOR => (3, Actor.AGE_GROUP_CHILD, Small),
            CustomerGroup.NEEDY => (4, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.HIPSTER => (4, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.SNOB => (4, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.UPPERCLASS => (6, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.GOURMET => (5, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.SMART => (5, Actor.AGE_GROUP_CHILD, Young),
            CustomerGroup.BUSY => (3, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.BESTAGER => (5, Actor.AGE_GROUP_ADULT, Grown),
            CustomerGroup.PARENTS => (1, Actor.AGE_GROUP_ADULT, Grown),
        };

    public static int GetMarketLevel(this CustomerGroup type) => Of(type).MarketLevel;

    public static int GetAgeGroup(this CustomerGroup type) => Of(type).Age;

    /// <summary>How somebody greets the player.</summary>
    public static SoundTag GetVoice(this CustomerGroup type, bool isMale) => isMale ? Of(type).Voices.Man : Of(type).Voices.Woman;
}

/// <summary>What customers care about.</summary>
public enum CustomerPreferences
{
    TIDINESS,
    SWIFTNESS,
    DECORATION,
    FRESHNESS,
}

/// <summary>How much they care.</summary>
public enum PreferenceLevel
{
    NONE,
    MEDIUM,
    STRONG,
}

/// <summary>How well something went.</summary>
public enum PreferenceWeight
{
    FAIL,
    PARTIAL,
    SUCCESS,
    DOUBLE,
}

public static class CustomerPreference
{
    /// <summary>The factor of every change of mood; who does not care still feels half of it.</summary>
    public static float GetValue(PreferenceLevel level) =>
        level switch
        {
            PreferenceLevel.NONE => 0.5f,
            PreferenceLevel.MEDIUM => 1,
            PreferenceLevel.STRONG => 2,
        };
}

/// <summary>A kind of customer as its list tells it: those of both looks want the same.</summary>
public sealed class CustomerKind : Entity
{
    public List<PreferenceLevel> Preferences { get; set; } = [];
    public List<Product> ShoppingList { get; set; } = [];

    /// <summary>Skin, hair, and three colours of clothes.</summary>
    public List<ActorColor> Male { get; set; } = [];
    public List<ActorColor> Female { get; set; } = [];

    public IEnumerable<CustomerEntity> Looks => [Look(IDFactory.SUFFIX_MALE, Male), Look(IDFactory.SUFFIX_FEMALE, Female)];

    CustomerEntity Look(string suffix, List<ActorColor> colors)
    {
        var look = new CustomerEntity
        {
            Preferences = Preferences,
            ShoppingList = ShoppingList,
            Colors = colors,
        };
        look.CopyFrom($"{ID}_{suffix}");
        return look;
    }
}

/// <summary>One kind of customer, in one of its two looks.</summary>
public sealed class CustomerEntity : ActorEntity
{
    public CustomerGroup m_Type;
    public List<PreferenceLevel> m_Preferences = [];

    public CustomerGroup Type
    {
        get => m_Type;
        set => m_Type = value;
    }

    /// <summary>One level for each of the <see cref="CustomerPreferences"/>.</summary>
    public List<PreferenceLevel> Preferences
    {
        get => m_Preferences;
        set => m_Preferences = value;
    }

    public List<string>? Products { get; set; }

    /// <summary>What it likes.</summary>
    public List<Product> ShoppingList { get; set; } = [];

    public override void CopyFrom(string? id)
    {
        base.CopyFrom(id);
        m_Type = (CustomerGroup)IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_GROUP);
    }

    public override string ToString() => $"Customer[{RecordText.Inner(base.ToString())}, Type: {Type}]";
}
