namespace Varoland;

/// <summary>What a customer came for: each product, how many of it, and how many it has taken.</summary>
public sealed class ShoppingList
{
    /// <summary>One line of a list.</summary>
    public sealed class Item(Product product, int demand, bool isImpulseBuy) : IEquatable<Item>
    {
        /// <summary>After so many tries without success the line is given up.</summary>
        public const int MAX_CHECKS = 2;

        public Product Product => product;
        public int Demand { get; set; } = demand;
        public int Amount { get; set; }
        public int TimesChecked { get; set; }
        public bool Complete { get; set; }
        public bool IsImpulsBuyingItem { get; set; } = isImpulseBuy;

        public int DemandRemaining => Math.Max(0, Demand - Amount);
        public bool Failed => TimesChecked >= MAX_CHECKS;

        public bool IsComplete() => Amount >= Demand || Complete;

        public void Clear() => Amount = 0;

        public bool Equals(Item? other) => other != null && product.Equals(other.Product);

        public override bool Equals(object? other) => Equals(other as Item);

        public override int GetHashCode() => product.GetHashCode();

        public override string ToString() => $"Item: {product}";
    }

    public ShoppingList(params Item[]? items) => Items = items ?? [];

    /// <summary>Shares the other list's lines, the smallest demand first.</summary>
    public ShoppingList(ShoppingList? other) => Items = other == null ? [] : [.. other.Items.OrderBy(i => i.Demand)];

    public Item[] Items { get; private set; }

    /// <summary>The line that was tried last.</summary>
    public Item? LatestItem { get; set; }

    public int Count => Items.Length;
    public bool IsEmpty => Count == 0;
    public bool IsComplete => Items.All(i => i.IsComplete());
    public int Demand => Items.Sum(i => i.Demand);
    public int Amount => Items.Sum(i => i.Amount);

    public static ShoppingList Create(params ShoppingList?[] shoppingLists)
    {
        var result = new ShoppingList(shoppingLists.FirstOrDefault());
        foreach (var list in shoppingLists.Skip(1))
            if (list != null)
                result.Join(list);
        return result;
    }

    /// <summary>Adds a line, or its demand to the line of the same product.</summary>
    public void Add(Item? itemToAdd)
    {
        if (itemToAdd == null)
            return;
        if (Array.Find(Items, i => i.Equals(itemToAdd)) is { } present)
        {
            present.Demand += itemToAdd.Demand;
            present.IsImpulsBuyingItem = itemToAdd.IsImpulsBuyingItem;
        }
        else
            Items = [.. Items, itemToAdd];
    }

    public ShoppingList Join(ShoppingList other)
    {
        foreach (var item in other.Items)
            Add(item);
        return this;
    }

    public Item? GetItem(ProductGroup type, int index) => Array.Find(Items, i => i.Product.m_Type == type && i.Product.m_Index == index);

    public int GetDemandRemaining(ProductGroup type, int index) => GetItem(type, index)?.DemandRemaining ?? 0;

    public bool IsDemanded(ProductGroup type, int index) => GetItem(type, index) is { } item && !item.IsComplete();

    public int GetProductIndexInList(Item? item) => item == null ? -1 : Array.FindIndex(Items, i => i.Equals(item));

    /// <summary>The open line that was tried least, but never the last one again.</summary>
    public Item? Next()
    {
        var next = Items.OrderBy(i => i.TimesChecked).FirstOrDefault(i => !i.IsComplete() && !i.Failed && !i.Equals(LatestItem));
        if (next != null)
            LatestItem = next;
        return next;
    }

    public void Update(Item? item, int amount)
    {
        if (item != null)
            item.Amount += amount;
    }

    /// <summary>Everything goes back on the shelves.</summary>
    public void Clear()
    {
        foreach (var item in Items)
            item.Clear();
    }

    public override string ToString() => Items.ToCString();
}
