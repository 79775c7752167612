/*
 * Identifies products and holds their data. Product is a pair of group and index that compares by
 * value and packs into one number, which serves as key for the level table and as package
 * currency. ProductEntity adds price, freshness and level, reads its group and index out of an id
 * in CopyFrom, and hands out a Product when a bare key is needed.
 */
namespace Varoland;

/// <summary>A product by its group and its number within it, from 1; 0 means none.</summary>
public sealed class Product : IEquatable<Product>
{
    /// <summary>
    /// Group and index both enter Equals and the hash code, so they must not change while the
    /// product is a key in a set or dictionary.
    /// </summary>
    public ProductGroup m_Type;
    public int m_Index;

    public Product() { }

    public Product(Product other)
        : this(other.m_Type, other.m_Index) { }

    public Product(ProductGroup type, int index) => (m_Type, m_Index) = (type, index);

    public ProductGroup Type => m_Type;
    public int Index => m_Index;
    public string ID => IDFactory.GetProductId(this);

    /// <summary>One number for both, which is also the currency of a product's packages.</summary>
    public static int GetHashCode(ProductGroup type, int index) => (int)type * 100 + index;

    /// <summary>
    /// Undoes the packing: group 3 with index 7 gives 307, and 307 / 100 is 3 again, while 307 %
    /// 100 is 7. It works for indices from 0 to 99 only, as index 100 of group 3 would read as
    /// group 4, index 0.
    /// </summary>
    public static ProductGroup GetType(int hashCode) => (ProductGroup)(hashCode / 100);

    public static int GetIndex(int hashCode) => hashCode % 100;

    public bool Equals(Product? product) => product != null && m_Type == product.m_Type && m_Index == product.m_Index;

    public override bool Equals(object? other) => Equals(other as Product);

    public override int GetHashCode() => GetHashCode(m_Type, m_Index);

    public override string ToString() => $"[{m_Type}: {m_Index}]";
}

/// <summary>A product with its price and freshness.</summary>
public sealed class ProductEntity : Entity
{
    public const int VARIATION_COUNT = 3;

    public string? m_Name;
    public ProductGroup m_Type;
    public int m_Index;

    [Term]
    public float m_Price;

    [Term]
    public float m_RetailFactor;

    public float m_Health = 1;

    [Term]
    public float m_Degeneration;

    /// <summary>The market level at which it can first be sold.</summary>
    public int Level { get; set; }

    public string? Name
    {
        get => m_Name;
        set => m_Name = value;
    }
    public ProductGroup Type
    {
        get => m_Type;
        set => m_Type = value;
    }
    public int Index
    {
        get => m_Index;
        set => m_Index = value;
    }

    /// <summary>What one unit costs the market.</summary>
    public float Price
    {
        get => m_Price;
        set => m_Price = value;
    }

    public float RetailFactor
    {
        get => m_RetailFactor;
        set => m_RetailFactor = value;
    }
    /// <summary>
    /// Computed at each read, so it follows a change of either value: a price of 2 with a factor of
    /// 1.5 gives 3.
    /// </summary>
    public float RetailPrice => m_RetailFactor * m_Price;

    /// <summary>The same goods, however fresh.</summary>
    public override bool Equals(object? obj) =>
        obj switch
        {
            Product product => (product.m_Type, product.m_Index) == (m_Type, m_Index),
            ProductEntity other => (other.m_Type, other.m_Index) == (m_Type, m_Index),
            _ => false,
        };

    public override int GetHashCode() => (int)m_Type + m_Index;

    /// <summary>Freshness from 0 to 1.</summary>
    public float Health
    {
        get => m_Health;
        set => m_Health = value;
    }

    /// <summary>Freshness lost a minute.</summary>
    public float Degeneration
    {
        get => m_Degeneration;
        set => m_Degeneration = value;
    }

    /// <summary>
    /// Looked up in the table of ProductGroupExtensions, not taken from Level; -1 when the product
    /// is not listed there.
    /// </summary>
    public int MarketLevel => ProductGroupExtensions.GetMarketLevel(m_Type, m_Index);
    /// <summary>
    /// Also -1 for a listed product that no supplier of its market level brings.
    /// </summary>
    public int SupplierLevel => ProductGroupExtensions.GetSupplierLevel(m_Type, m_Index);
    /// <summary>
    /// A new object each time, so changing it leaves this entity as it is.
    /// </summary>
    public Product Product => new(m_Type, m_Index);

    public override void CopyFrom(string? id)
    {
        base.CopyFrom(id);
        // The base call comes first; then group and index are taken from the parts of the id.
        m_Type = (ProductGroup)IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_GROUP);
        m_Index = IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_SUFFIX);
    }

    public override string ToString() =>
        $"Product[{RecordText.Inner(base.ToString())}, Name: {Name}, Type: {Type}, Index: {Index}, Level: {Level}, MarketLevel: {MarketLevel}, "
        + $"SupplierLevel {SupplierLevel}, Price: {Price}, RetailFactor: {RetailFactor}, Health: {Health}, Degeneration: {Degeneration}]";
}
