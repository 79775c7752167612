namespace Varoland;

/// <summary>What the customer wants and how it ticks it off.</summary>
public sealed partial class Customer
{
    const float CART_FREE_DEMAND = 5;

    public ShoppingList? ShoppingList => visit.ShoppingList;

    /// <summary>The line it is after.</summary>
    public ShoppingList.Item? CurrentItem => visit.CurrentItem;

    public int CurrentItemIndex => ShoppingList?.GetProductIndexInList(CurrentItem) ?? -1;
    public int Demand => ShoppingList?.Demand ?? 0;
    public int Amount => ShoppingList?.Amount ?? 0;
    public bool HasImpulsiveBuy => ShoppingList?.Items.Any(i => i.IsImpulsBuyingItem) ?? false;

    public bool IsWorkingOnShoppingList => !IsDoneShopping && CurrentIntent < Intent.ENTER_MARKET && ShoppingList is { IsComplete: false };

    /// <summary>How many things it can carry: what its cart would hold, and five in its arms.</summary>
    public int Capacity
    {
        get
        {
            visit.CartCapacity ??= TheLists.TryGetCart(IDFactory.GetCartId(MarketLevel, CartStationLevel, IsChild))?.Capacity ?? 0;
            return visit.CartCapacity.Value + CAPACITY_BASE;
        }
    }

    /// <summary>How many of the current line it asks a shelf for; without the cart it wanted, it takes little of everything.</summary>
    public int DesiredAmount
    {
        get
        {
            if (CurrentItem is not { } item || ShoppingList is not { } list)
                return 0;
            if (!visit.FoundNoCart)
                return item.Demand - item.Amount;
            return list.Demand > CART_FREE_DEMAND ? 1 : Math.Max(1, item.Demand * (list.Count / 5));
        }
    }

    /// <summary>
    /// Draws the list: some of what it likes and the shelves offer, and up to two things it likes, that could be sold here, but that no
    /// shelf has. Those it will miss.
    /// </summary>
    void GenerateShoppingList(Product? bonusItem)
    {
        var liked = Entity.ShoppingList ?? [];
        List<Product> Liked(IEnumerable<Product> from) => [.. from.Where(p => p.m_Index > 0 && liked.Contains(p))];

        var offered = TheFloor
            .GetElements<Shelf>()
            .Select(s => new Product(s.Type, s.Product.m_Index))
            .Where(p => p.m_Index > 0)
            .Distinct()
            .ToList();
        if (offered.Count == 0)
            offered.Add(new(ProductGroup.FRUITS_AND_VEGETABLES, 1));

        int wanted = Host.Random.Next(1, 3);
        var products = TheLists.Products;
        // Nobody misses what a grown market or a better supplier brings before they have seen some of it there.
        int known = products
            .Where(p => p.Level == MarketLevel && offered.Contains(p.Product))
            .Select(static p => p.SupplierLevel)
            .DefaultIfEmpty(-1)
            .Max();
        var sellable = products
            .Where(p => p.Level < MarketLevel || (p.Level == MarketLevel && p.SupplierLevel <= known))
            .Select(static p => p.Product);
        var missing = Liked(sellable).Shuffle().Distinct().Where(p => !offered.Contains(p)).Take(wanted).ToList();

        int maxDemand = missing.Count > 0 ? Capacity / 2 : Capacity;
        var found = Liked(offered);
        var partA = GenerateShoppingListPart([.. found.Shuffle().Take((found.Count + 1) / 2)], maxDemand, 0);
        if (bonusItem != null)
            (partA ??= new ShoppingList()).Add(new(bonusItem, MarketLevel, false));
        var partB = GenerateShoppingListPart(missing, maxDemand, missing.Count);
        var list = visit.ShoppingList = new(ShoppingList.Create(partA, partB));
        visit.GainPerItem = HAPPINESS_SHOPPINGLIST_BASE / Math.Max(1, list.Count + list.Demand);
    }

    ShoppingList? GenerateShoppingListPart(List<Product> products, int maxDemand, int itemCount)
    {
        if (products.Count == 0)
            return null;
        if (itemCount == 0)
            itemCount = Host.Random.Next(1, Math.Max(2, products.Count));
        int most = Math.Max(1, (int)MathF.Ceiling((float)maxDemand / itemCount));
        return new([.. products.Shuffle().Take(itemCount).Select(p => new ShoppingList.Item(p, Host.Random.Next(1, most + 1), false))]);
    }

    /// <summary>A shelf has handed over goods.</summary>
    public void UpdateShoppingList(Product? product, int amount)
    {
        if (product != null && ShoppingList?.GetItem(product.m_Type, product.m_Index) is { } item)
            UpdateShoppingList(item, amount);
    }

    public void UpdateShoppingList(ShoppingList.Item itemToGrab, int amount)
    {
        if (ShoppingList == null)
            return;
        ShoppingList.Update(itemToGrab, amount);
        itemToGrab.Complete = amount > 0 && DesiredAmount == amount;
        SetCartFillState(Amount);
        ChangeHappiness(visit.GainPerItem * amount, 1);
        CurrentState = State.IDLE;
    }

    void MarkCurrentItemAsChecked()
    {
        if (CurrentItem is { Failed: false })
            CurrentItem.TimesChecked++;
    }
}
