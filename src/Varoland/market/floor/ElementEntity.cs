using System.Globalization;

namespace Varoland;

/// <summary>Something with a footprint that the floor can be asked to have room for.</summary>
public interface IElementMapable
{
    Vector2 Position { get; }
    bool IsFlipped { get; }
    bool HasMultiParts { get; }

    /// <summary>The cells it covers beside its own, as it stands.</summary>
    List<SVector2>? FlipDependendParts { get; }
}

/// <summary>
/// A place at which somebody needs to stand; of several, any will do. Room is for those who wait: without it there is a crowd, but things
/// go on.
/// </summary>
public readonly record struct Standpoint(bool IsRoom, params Vector2[] Places);

/// <summary>An entry of the catalogue of things for the floor, and how a placed one is saved.</summary>
public class ElementEntity : Entity, IElementMapable
{
    public const int LEVEL_MAX_DEFAULT = 2;

    public int m_Height = 1;
    public List<SVector2>? m_Parts;

    [NotSaved]
    List<SVector2>? m_FlippedParts;
    public SVector2 m_Position;
    public bool m_IsFlipped;
    public int m_MarketLevel;
    public int m_Level;

    [Term]
    public int m_LevelMax = LEVEL_MAX_DEFAULT;

    [Term]
    public float m_Price;

    [Term]
    public float m_UpgradePrice;

    [Term]
    public Currency m_Currency;

    /// <summary>Of the places where people need to stand, those that the player had shut off when the market grew, one bit each.</summary>
    public int m_ShutStandpoints;

    /// <summary>It found no room, and waits for the next time the market opens.</summary>
    public bool m_IsPutAside;

    /// <summary>In cells.</summary>
    public int Height
    {
        get => m_Height;
        set => m_Height = value;
    }

    /// <summary>The cells it covers, seen from its own; nothing for a single cell.</summary>
    public List<SVector2>? Parts
    {
        get => m_Parts;
        set => (m_Parts, m_FlippedParts) = (value, null);
    }

    public List<SVector2>? FlippedParts => m_FlippedParts ??= m_Parts?.ConvertAll(p => new SVector2(p.y, p.x));
    public List<SVector2>? FlipDependendParts => IsFlipped ? FlippedParts : m_Parts;
    public bool HasMultiParts => m_Parts is { Count: > 0 };
    public Vector2 Position
    {
        get => m_Position;
        set => m_Position = value;
    }
    public bool IsFlipped
    {
        get => m_IsFlipped;
        set => m_IsFlipped = value;
    }
    public int MarketLevel
    {
        get => m_MarketLevel;
        set => m_MarketLevel = value;
    }

    /// <summary>The ID follows the level.</summary>
    public int Level
    {
        get => m_Level;
        set
        {
            m_Level = value;
            OnLevelChanged(value);
        }
    }

    public int LevelMax
    {
        get => m_LevelMax;
        set => m_LevelMax = value;
    }
    public float Price
    {
        get => m_Price;
        set => m_Price = value;
    }
    public float UpgradePrice
    {
        get => m_UpgradePrice;
        set => m_UpgradePrice = value;
    }

    /// <summary>Of both prices.</summary>
    public Currency Currency
    {
        get => m_Currency;
        set => m_Currency = value;
    }

    // ---- who stands at it ----

    /// <summary>
    /// The places at which people need to stand, if it were at that cell: before it. What nobody needs to come to may stand in a corner, and
    /// says so.
    /// </summary>
    public virtual IEnumerable<Standpoint> GetStandpoints(Vector2 at) =>
        ElementKinds.Of(this) is { IsOnFloor: true } ? [new(false, GetSide(at, false))] : [];

    /// <summary>A point before or behind its middle, if it were at that cell.</summary>
    protected internal Vector2 GetSide(Vector2 at, bool back, float offsetX = 0, float offsetY = 0)
    {
        var (x, y) = GetMiddle();
        float away = back ? 1.25f : -0.25f;
        return at + (m_IsFlipped ? new Vector2(x + offsetY + 0.5f, y + offsetX + away) : new(x + offsetX + away, y + offsetY + 0.5f));
    }

    (int X, int Y) GetMiddle()
    {
        if (!HasMultiParts)
            return default;
        var parts = FlipDependendParts!;
        return (
            (int)((Math.Min(0, parts.Min(static p => p.x)) + Math.Max(0, parts.Max(static p => p.x)) + 1) / 2),
            (int)((Math.Min(0, parts.Min(static p => p.y)) + Math.Max(0, parts.Max(static p => p.y)) + 1) / 2)
        );
    }

    public float Progress => (float)m_Level / m_LevelMax;

    /// <summary>Its place on one scale over all market levels.</summary>
    public int GlobalUpgradeLevel => m_MarketLevel + m_Level - 2;

    public virtual List<Quantity> UpgradeCosts => [new(m_Currency, (int)m_UpgradePrice)];
    public virtual bool IsFullyUpgraded => m_Level >= m_LevelMax;

    /// <summary>What has no levels in its ID, such as a decoration, has no better one either.</summary>
    public bool HasUpgrade => m_Level > 0 && !IsFullyUpgraded;

    /// <summary>It needs a higher market than there is.</summary>
    public virtual bool IsLocked() => m_MarketLevel > TheGame.Market!.Level;

    public override void CopyFrom(string? id)
    {
        base.CopyFrom(id);
        m_MarketLevel = IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_MARKET_LEVEL);
        m_Level = IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_LEVEL);
        m_FlippedParts = null;
    }

    void OnLevelChanged(int level)
    {
        if (ID != null)
            ID = new IDFactory(ID).ReplaceAttribute(IDFactory.ATTRIBUTE_LEVEL, level).Build();
    }

    public override string ToString() =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"Element[{RecordText.Inner(base.ToString())}, Height: {Height}, Position: ({Position.X:0.0}, {Position.Y:0.0}), IsFlipped: {IsFlipped}, "
                + $"MarketLevel: {MarketLevel}, Level: {Level}, LevelMax: {LevelMax}, Price: {Price}, UpgradePrice: {UpgradePrice}, Currency: {Currency}]"
        );
}

/// <summary>A fixed structure: it keeps its place when the market grows.</summary>
public class StructureEntity : ElementEntity;
