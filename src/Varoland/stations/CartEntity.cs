namespace Varoland;

public enum CartType
{
    BAG,
    BASKET,
    TROLLEY,
    CART,
    LIFTER,
}

public enum CartSize
{
    ALL,
    ADULT,
    CHILD,
    STAFF,
}

/// <summary>A cart, basket or bag.</summary>
public sealed class CartEntity : Entity
{
    public int m_Amount;
    public int m_MarketLevel;
    public int m_UpgradeLevel;
    public int m_Capacity = 4;
    public CartType m_Type = CartType.BASKET;
    public CartSize m_Size;

    public int MarketLevel
    {
        get => m_MarketLevel;
        set => m_MarketLevel = value;
    }
    public int UpgradeLevel
    {
        get => m_UpgradeLevel;
        set => m_UpgradeLevel = value;
    }
    public int Capacity
    {
        get => m_Capacity;
        set => m_Capacity = value;
    }
    public int Amount
    {
        get => m_Amount;
        set => m_Amount = Math.Clamp(value, 0, m_Capacity);
    }
    public CartType Type
    {
        get => m_Type;
        set => m_Type = value;
    }
    public CartSize Size
    {
        get => m_Size;
        set => m_Size = value;
    }

    public override string ToString() => $"Cart[{RecordText.Inner(base.ToString())}, Amount: {Amount}, Capacity: {Capacity}]";
}

/// <summary>The station that lends carts, and how its stack looks as it shrinks.</summary>
public sealed class CartStationEntity : StructureEntity
{
    /// <summary>Which picture one part of the stack shows at which fill.</summary>
    public sealed class SaturationPart
    {
        public List<int> m_Saturation = [];
        public List<int> m_Part = [];

        public List<int> Saturation
        {
            get => m_Saturation;
            set => m_Saturation = value;
        }
        public List<int> Part
        {
            get => m_Part;
            set => m_Part = value;
        }

        /// <summary>-1 where nothing is said.</summary>
        public int GetPart(int saturation) => m_Saturation.IndexOf(saturation) is >= 0 and var i && i < m_Part.Count ? m_Part[i] : -1;
    }

    public int m_Amount;

    [Term]
    public int m_Capacity;
    public List<int>? m_StackLayer;
    public List<float>? m_StackOffsetZ;
    public List<SaturationPart>? m_StackSaturationParts;

    public int Amount
    {
        get => m_Amount;
        set => m_Amount = value;
    }
    public int Capacity
    {
        get => m_Capacity;
        set => m_Capacity = value;
    }
    public bool IsEmpty => m_Amount <= 0;
    public List<int>? StackLayer
    {
        get => m_StackLayer;
        set => m_StackLayer = value;
    }
    public List<float>? StackOffsetZ
    {
        get => m_StackOffsetZ;
        set => m_StackOffsetZ = value;
    }
    public List<SaturationPart>? StackSaturationParts
    {
        get => m_StackSaturationParts;
        set => m_StackSaturationParts = value;
    }

    public override string ToString() =>
        $"CartStation[{RecordText.Inner(base.ToString())}, Amount: {Amount}, Capacity: {Capacity}, "
        + $"StackLayer: {StackLayer.ToCString()}, StackOffsetZ: {StackOffsetZ.ToCString()}, StackSaturationParts: {StackSaturationParts.ToCString()}]";
}
