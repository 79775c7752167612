namespace Varoland;

/// <summary>Taking from a shelf, filling it, and what its goods are worth.</summary>
public sealed partial class Shelf
{
    const float FILL_UP_LEAD = 0.5f;
    static readonly Vector3 FillUpEffect = new(-1, 2, -1);

    bool UsesPackages => Type.HasPackageCurrency(this);
    Currency PackageCurrency => ProductGroupExtensions.GetPackageCurrency(Type, Entity.Choice);

    public int GetCapacity(int index) => Entity.GetCapacity(index);

    public int GetPackageFillUpPrice() => 1;

    // ---- filling ----

    /// <summary>Somebody should fill it: the goods are old, or there are too few.</summary>
    public bool IsFillUpPossible(bool applyCosts)
    {
        if (m_IsPendingFillUp || IsBlank || (IsHealthy && Saturation >= FILL_UP_SATURATION_THRESHOLD))
            return false;
        return !applyCosts
            || (
                UsesPackages
                    ? CashManager.Validate(PackageCurrency, GetPackageFillUpPrice(), true)
                    : CashManager.Validate(Currency.MONEY, GetFillUpValue(-1), true)
            );
    }

    /// <summary>Nobody can fill it before more was baked.</summary>
    public bool IsMissingPackage => UsesPackages && IsNeedingFillUp && IsFillUpPossible(false) && !IsFillUpPossible(true);

    /// <summary>An employee should fill it, and may spend so much.</summary>
    public bool IsWorthFilling => IsFillUpPossible(true) && (UsesPackages || CashManager.CanStaffPay(GetFillUpValue(-1)));

    /// <summary>Fills it with fresh goods for money or a package. An employee needs a moment and pays when the goods land.</summary>
    public bool FillUp(Actor? actor, bool applyCosts)
    {
        if (actor is Staff)
        {
            Delay(Intent.FILL_UP.GetDuration() - FILL_UP_LEAD, FillUpDelayed);
            return m_IsPendingFillUp = true;
        }
        if (IsInOrder)
            return true;
        using var deed = new Deed();
        if (UsesPackages)
        {
            if (!CashManager.Validate(PackageCurrency, GetPackageFillUpPrice(), true))
                return false;
            if (applyCosts)
                CashManager.DoTransaction(PackageCurrency, GetPackageFillUpPrice(), true);
        }
        else if (applyCosts && !CashManager.DoTransaction(Currency.MONEY, GetFillUpValue(-1), true))
            return false;
        TheSounds.PlayFillSound(Type);
        int old = Entity.m_Chosen > 0 ? 0 : Amount;
        TakeChoice();
        Health = 1;
        Amount = Capacity;
        if (isNextLoadGift)
            Entity.m_Gift = Amount;
        isNextLoadGift = false;
        OnFillUp(Capacity - old);
        return true;
    }

    /// <summary>It is full of what the player has chosen.</summary>
    bool IsInOrder => IsFull && IsHealthy && Entity.m_Chosen == 0;

    /// <summary>Fills it with fresh goods that nobody pays, not even with packages.</summary>
    public void Restock()
    {
        TakeChoice();
        if (!IsBlank)
            (Saturation, Health) = (1, 1);
    }

    /// <summary>For a joke there are other goods, until they are sold or the shelf is filled again.</summary>
    public void SwapGoods(int index)
    {
        int chosen = Entity.Choice;
        ChangeProduct(index, false, false);
        Restock();
        Entity.m_Chosen = chosen;
    }

    void TakeChoice()
    {
        if (Entity.m_Chosen == 0)
            return;
        Entity.Product = TheLists.TryGetProduct(Type, Entity.m_Chosen) ?? Entity.Product;
        Entity.m_Chosen = 0;
        UpdateProduct();
    }

    void FillUpDelayed()
    {
        m_IsPendingFillUp = false;
        // Counted only now: meanwhile the money may have gone elsewhere, or the player was faster.
        int price = UsesPackages ? 0 : GetFillUpValue(-1);
        bool isFilled = false;
        if (!IsInOrder)
            GameManager.WithoutPlaying(() => isFilled = FillUp(null, true));
        if (!isFilled)
            return;
        CashManager.GetInstance().SpentByStaff += price;
        if (price > 0)
            EffectManager.ShowSpent(price, SignPosition);
        TheAchievables.Increment(AchievableTag.QUEST_STAFF_FILL, 1);
    }

    void OnFillUp(int amount)
    {
        TheAchievables.Increment(AchievableTag.QUEST_FILL_UP_PRODUCTS, amount);
        SetAnimationTrigger(ANIM_TRIGGER_FILL_UP);
        EffectManager.GetInstance().CreateEffect(EffectTag.SHELF_FILL_UP, Object.Position + FillUpEffect, null, 0);
        OnFillUpEvent.Tell(this);
    }

    /// <summary>Offers another product of the group. What stood there is gone; if the new goods can't be paid, it stays empty.</summary>
    public bool ChangeProduct(int index, bool fillUp, bool applyCosts)
    {
        if (index == Product.Index && Entity.m_Chosen == 0)
            return true;
        if (TheLists.TryGetProduct(Type, index) is not { } product)
            return false;
        using var deed = new Deed();
        Amount = 0;
        Entity.Product = product;
        if (fillUp)
            FillUp(null, applyCosts);
        UpdateProduct();
        UpdateIndicator();
        return true;
    }

    // ---- taking ----

    /// <summary>Takes up to so many; spoiled goods stay.</summary>
    public int TryGetProducts(int amount)
    {
        if (IsSpoiled)
            return 0;
        int old = Amount;
        Amount = Math.Clamp(old - amount, 0, Capacity);
        return old - Amount;
    }

    /// <summary>Puts what a customer still wants of the product into the cart.</summary>
    public void AddToCart(Customer customer)
    {
        var product = Product.Product;
        int got = TryGetProducts(customer.ShoppingList?.GetDemandRemaining(Type, product.Index) ?? 0);
        customer.UpdateShoppingList(product, got);
    }

    public override bool OnInteraction(Actor actor, Intent intent, out float duration)
    {
        if (intent == Intent.GRAB_PRODUCT && actor is Customer customer)
        {
            duration = intent.GetDuration();
            // With the last one, what the player had chosen may come back.
            var product = Product.Product;
            int got = TryGetProducts(customer.DesiredAmount);
            customer.UpdateShoppingList(product, got);
            return got > 0;
        }
        if (intent == Intent.FILL_UP && FillUp(actor as Staff, true))
        {
            duration = intent.GetDuration();
            (actor as Staff)?.OnFillUp();
            return true;
        }
        return base.OnInteraction(actor, intent, out duration);
    }

    // ---- worth ----

    /// <summary>What the stock brings now: half when it is no longer fresh, nothing when spoiled or given.</summary>
    public int GetStockValue() => GetWorth(Amount - Entity.m_Gift);

    int GetWorth(int units) =>
        (int)(
            Product.Price
            * units
            * HealthState switch
            {
                HEALTH_HIGH => 1,
                HEALTH_MEDIUM => 0.5f,
                _ => 0,
            }
        );

    public int GetDonationValue() => CashManager.GetExchangeValue(Currency.MONEY, Currency.VARO_POINTS, GetStockValue());

    /// <summary>The price of filling it with a product; -1 stands for the one that it is filled with anyway: then the stock counts in.</summary>
    public int GetFillUpValue(int index)
    {
        bool present = index == -1 || index == Entity.Choice;
        if (present)
            index = Entity.Choice;
        float price = TheLists.TryGetProduct(Type, index)?.Price ?? 0;
        return Math.Max(0, (int)(price * GetCapacity(index) - (present ? GetWorth(Amount) : 0)));
    }

    /// <summary>Gives the stock away for loyalty points.</summary>
    public bool Donate()
    {
        if (IsEmpty)
            return false;
        bool isSpoiled = IsSpoiled;
        int units = Amount - Entity.m_Gift,
            points = GetDonationValue();
        Amount = 0;
        CashManager.DoTransaction(Currency.VARO_POINTS, points, false);
        TheSounds.Play(SoundTag.FX_SELL_DONATE);
        if (isSpoiled)
            return true;
        TheAchievables.Increment(AchievableTag.TROPHY_TOTAL_DONATIONS, units);
        TheAchievables.Increment(AchievableTag.QUEST_DONATION, units);
        return true;
    }
}
