namespace Varoland;

/// <summary>A shelf and what stands on it.</summary>
public sealed class ShelfEntity : ElementEntity
{
    public const int DEFAULT_CAPACITY = 10;

    public ProductGroup m_Type;
    public ProductEntity m_Product = new();

    [Term]
    public int[] m_Capacities = [DEFAULT_CAPACITY];
    public int[] m_EmptySpriteIndicies = [];
    public int m_Amount;

    /// <summary>So much of it was a present that can only be sold to customers.</summary>
    public int m_Gift;

    /// <summary>What the player had chosen before somebody swapped the goods; 0 if nobody did.</summary>
    public int m_Chosen;

    /// <summary>Nobody reaches over the fence, or through a wall.</summary>
    public override IEnumerable<Standpoint> GetStandpoints(Vector2 at) => [new(false, [.. Shelf.SidesOf(this, at).Where(IsInside)])];

    static bool IsInside(Vector2 side) => side is { X: >= 0, Y: >= 0 } && TheFloor.Map.IsWithinBounds(side);

    public ProductGroup Type
    {
        get => m_Type;
        set => m_Type = value;
    }

    /// <summary>The product with its own freshness; index 0 while none was chosen.</summary>
    public ProductEntity Product
    {
        get => m_Product;
        set => m_Product = value;
    }

    /// <summary>Units by product index; the first also counts for all that are missing.</summary>
    public int[] Capacities
    {
        get => m_Capacities;
        set => m_Capacities = value;
    }

    public int[] EmptySpriteIndicies
    {
        get => m_EmptySpriteIndicies;
        set => m_EmptySpriteIndicies = value;
    }
    public int Amount
    {
        get => m_Amount;
        set => m_Amount = value;
    }
    public int Capacity => GetCapacity(m_Product.m_Index);
    public bool IsEmpty => m_Amount <= 0;
    public bool IsBlank => m_Product.m_Index == 0;

    /// <summary>What it is filled with: swapped goods are sold only once.</summary>
    public int Choice => m_Chosen > 0 ? m_Chosen : m_Product.m_Index;

    public int GetCapacity(int index)
    {
        if (m_Capacities is not { Length: > 0 })
            return 0;
        return index - 1 < m_Capacities.Length ? m_Capacities[Math.Max(0, index - 1)] : m_Capacities[0];
    }

    /// <summary>What an empty one takes at least, in money.</summary>
    public int GetFirstFilling() =>
        Type.ComesInPackages() ? 0
        : Type == ProductGroup.CAMPAIGN ? Filling(TheGame.CampaignIndex)
        : Enumerable.Range(1, Math.Max(1, GetProductCount(true))).Min(Filling);

    int Filling(int index) => (int)((TheLists.TryGetProduct(Type, index)?.Price ?? 0) * GetCapacity(index));

    public bool IsFillUpPossible(int index) => Choice == index && !IsBlank;

    public int GetProductCount(bool useSupplierLevel) =>
        m_Type.GetProductCount(m_MarketLevel, useSupplierLevel ? TheFloor.Supplier?.Level ?? -1 : -1);

    /// <summary>Locked until the market, and at the same level the supplier, can deliver the group's first product.</summary>
    public override bool IsLocked()
    {
        int group = m_Type.GetMarketLevel(),
            market = TheGame.Market!.Level;
        if (group != market)
            return market < group;
        return TheFloor.Supplier is { } supplier && supplier.Level < ProductGroupExtensions.GetSupplierLevel(m_Type, 1);
    }

    public override void CopyFrom(string? id)
    {
        base.CopyFrom(id);
        m_Type = (ProductGroup)IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_GROUP);
    }

    /// <summary>It takes the place of another one, with all that stands there.</summary>
    public void TakeGoods(ShelfEntity old) =>
        (m_Product, m_Amount, m_Gift, m_Chosen) = (old.m_Product, old.m_Amount, old.m_Gift, old.m_Chosen);

    protected override void OnCloned()
    {
        if (m_Product.m_Type == ProductGroup.NONE)
            m_Product = TheLists.TryGetProduct(m_Type, 1) ?? new();
    }

    public override string ToString() =>
        $"Shelf[{RecordText.Inner(base.ToString())}, Type: {Type}, Product: {Product}, Capacity: {Capacity}, Amount: {Amount}]";
}
