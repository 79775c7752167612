namespace Varoland;

/// <summary>The colours that one part of a figure may have.</summary>
public sealed class ActorColor
{
    public SColor[] m_Values = [];

    public SColor[] Values
    {
        get => m_Values;
        set => m_Values = value;
    }
    public int Count => m_Values.Length;

    /// <summary>Any of them; to persist means to keep to it from now on.</summary>
    public Color GetRandom(bool persist)
    {
        if (Count == 0)
            return Color.White;
        var drawn = m_Values[Count == 1 ? 0 : Host.Current.Random.Next(Count)];
        if (persist && Count > 1)
            m_Values = [drawn];
        return drawn;
    }

    public override string ToString() => $"[{string.Join(", ", m_Values)}]";
}

/// <summary>Colours that many people share; lists name them.</summary>
public sealed class PaletteEntity : Entity
{
    public ActorColor Colors { get; set; } = new();
}

/// <summary>Who a figure is and how it looks.</summary>
public class ActorEntity : Entity
{
    public string? m_Name;
    public bool m_IsMale;
    public List<ActorColor> m_Colors = [];
    public SVector2 m_SpawnPosition;
    public int m_Variation = -1;

    public string? Name
    {
        get => m_Name;
        set => m_Name = value;
    }
    public bool IsMale
    {
        get => m_IsMale;
        set => m_IsMale = value;
    }

    /// <summary>Skin, hair, and three colours of clothes.</summary>
    public List<ActorColor> Colors
    {
        get => m_Colors;
        set => m_Colors = value;
    }

    /// <summary>Where it stands when it is made again.</summary>
    public Vector2 SpawnPosition
    {
        get => m_SpawnPosition;
        set => m_SpawnPosition = value;
    }

    /// <summary>Which hair or head it wears; -1 until one was drawn.</summary>
    public int Variation
    {
        get => m_Variation;
        set => m_Variation = value;
    }

    public Color GetHairColor() => m_Colors[1].m_Values[0];

    public override void CopyFrom(string? id)
    {
        base.CopyFrom(id);
        m_Name = id;
        m_IsMale = IDFactory.GetAttributeAsString(id, IDFactory.ATTRIBUTE_SUFFIX)?.ToLowerInvariant() == IDFactory.SUFFIX_MALE;
    }

    public override string ToString() =>
        $"Actor[{RecordText.Inner(base.ToString())}, Name: {Name}, IsMale: {IsMale}, Colors: {Colors.ToCString()}, "
        + $"SpawnPosition: {SpawnPosition}, Variation: {Variation}]";
}

/// <summary>An employee, also as it is saved.</summary>
public sealed class StaffEntity : ActorEntity
{
    public int m_MarketLevel;
    public Intent m_JobConstraint = Intent.CLEAN_UP;
    public bool m_IsTold;

    /// <summary>Whose outfit it wears.</summary>
    public int MarketLevel
    {
        get => m_MarketLevel;
        set => m_MarketLevel = value;
    }

    /// <summary>The one kind of work it does.</summary>
    public Intent JobConstraint
    {
        get => m_JobConstraint;
        set => (m_JobConstraint, m_IsTold) = (value, true);
    }

    /// <summary>Somebody has given it a job. Whoever was told nothing cleans, but waits for the lesson about jobs.</summary>
    public bool IsTold => m_IsTold || m_JobConstraint != Intent.CLEAN_UP;

    public override void CopyFrom(string? id)
    {
        base.CopyFrom(id);
        m_MarketLevel = IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_MARKET_LEVEL);
    }

    public override string ToString() =>
        $"Staff[{RecordText.Inner(base.ToString())}, MarketLevel: {MarketLevel}, JobConstraint: {JobConstraint}]";
}
