namespace Varoland;

/// <summary>
/// What the player buys, sells and changes in the market. Things take their price themselves, before they change. What can't be paid stays as it
/// is, and the price comes back, so that the player can be told what is missing.
/// </summary>
public static class Deals
{
    // ---- goods ----

    /// <summary>What a load of a product costs on that shelf.</summary>
    public static Quantity PriceOf(Shelf shelf, int product) =>
        shelf.Type.HasPackageCurrency(shelf)
            ? new(ProductGroupExtensions.GetPackageCurrency(shelf.Type, product), shelf.GetPackageFillUpPrice())
            : new(Currency.MONEY, shelf.GetFillUpValue(product));

    public static Quantity? FillUp(Shelf shelf)
    {
        shelf.HelpOut(shelf.Entity.Choice);
        return shelf.FillUp(null, true) ? null : PriceOf(shelf, shelf.Entity.Choice);
    }

    /// <summary>Whether another product can be paid, before the goods on the shelf are touched.</summary>
    public static Quantity? CheckProduct(Shelf shelf, int product)
    {
        shelf.HelpOut(product);
        var price = PriceOf(shelf, product);
        return CashManager.Validate(price, true) ? null : price;
    }

    /// <summary>Sells the goods on a shelf for what they are worth.</summary>
    public static void SellGoods(Shelf shelf)
    {
        using var deed = new Deed();
        int value = shelf.GetStockValue();
        shelf.Amount = 0;
        CashManager.DoTransaction(Currency.MONEY, value, false);
        TheSounds.Play(SoundTag.FX_SELL_DELETE);
    }

    /// <summary>
    /// Another product comes, without the player's doing: what is left of the last one is paid for, and then the new goods. Where the money
    /// doesn't suffice, a shelf stays empty. Tells what was got and what was paid.
    /// </summary>
    public static (int Got, int Paid) Replace(IReadOnlyCollection<Shelf> shelves, int product)
    {
        using var deed = new Deed();
        int got = shelves.Where(s => s.Product.Index != product).Sum(static s => s.GetStockValue());
        CashManager.DoTransaction(Currency.MONEY, got, false);
        int money = CashManager.GetValue(Currency.MONEY);
        foreach (var shelf in shelves)
            shelf.ChangeProduct(product, fillUp: true, applyCosts: true);
        return (got, money - CashManager.GetValue(Currency.MONEY));
    }

    // ---- things ----

    /// <summary>Puts down what was lifted. What is new is bought with that; until it can be paid it stays lifted.</summary>
    public static Quantity? Place(Element element)
    {
        using var deed = new Deed();
        bool isNew = element.IsPendingConstruction;
        if (isNew && !element.OnPurchase())
            return new(element.Currency, (int)element.Price);
        // Put it down before the flag goes: a new thing doesn't count as moved.
        TheFloor.SetConstructionMode(element, false);
        element.IsPendingConstruction = false;
        TheSounds.Play(
            !isNew ? SoundTag.FX_UI_CLOSE
            : element is Shelf ? SoundTag.FX_BUILD_MONEY
            : SoundTag.FX_BUILD_VP
        );
        return null;
    }

    /// <summary>Sells a thing with all that is in it; the caller hears when it has gone, before the money comes.</summary>
    public static bool Sell(Element element, Action? gone = null)
    {
        using var deed = new Deed();
        var (value, currency) = (element.GetSalesValue(), element.Currency);
        if (!TheFloor.TryDeleteElement(element))
        {
            Host.Current.Log.Warning($"Element {element} could not be deleted!");
            return false;
        }
        gone?.Invoke();
        CashManager.DoTransaction(currency, value, false);
        TheSounds.Play(SoundTag.FX_SELL_DELETE);
        return true;
    }

    /// <summary>The next level for everything of a kind.</summary>
    public static Quantity? Upgrade(Market market, ElementEntity kind)
    {
        if (kind.UpgradeCosts.Find(static c => !CashManager.Validate(c, true)) is { } missing)
            return missing;
        market.Upgrade(kind, false);
        return null;
    }

    // ---- boosters ----

    public static Quantity? Buy(BoosterEntity booster)
    {
        using var deed = new Deed();
        if (!CashManager.DoTransaction(booster.Price, true))
            return booster.Price;
        booster.DoTransaction(1);
        return null;
    }

    public static void Use(Market market, BoosterEntity booster)
    {
        if (!booster.IsLocked())
            market.Observer.OnBoosterActivation(booster);
    }
}
