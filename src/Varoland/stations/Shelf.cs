namespace Varoland;

/// <summary>Offers one product of its group: customers take from it, employees and the player fill it up before it spoils.</summary>
public sealed partial class Shelf : Element<ShelfEntity>
{
    public delegate void OnAddToCartListener(Shelf shelf);

    public const int SATURATION_EMPTY = 1;
    public const int SATURATION_LOW = 2;
    public const int SATURATION_HIGH = 3;
    public const int HEALTH_HIGH = 1;
    public const int HEALTH_MEDIUM = 2;
    public const int HEALTH_LOW = 3;
    public const float HEALTH_MEDIUM_THRESHOLD = 0.5f;
    public const float HEALTH_LOW_THRESHOLD = 0.25f;
    public const float DEGENRATION_INTERVAL = 60;
    public const float FILL_UP_SATURATION_THRESHOLD = 0.65f;
    public const string ANIM_TRIGGER_FILL_UP = "FillUp";
    const float FIRST_MENU_EXIT_DELAY = 0.5f;
    const int GOODS_LAYER = 1;
    const float LINE_LENGTH = 0.7f;
    const float ROOM = 0.45f;

    double m_LatestHeathUpdateTime;
    bool m_IsPendingFirstElementMenuExit;
    bool m_IsPendingFillUp;

    /// <summary>The player wants the product in the cart of the customer whose list is pinned.</summary>
    public Event<OnAddToCartListener> OnAddToCartEvent { get; } = new();

    /// <summary>Tells the amounts before and after.</summary>
    public Event<Action<Shelf, float, float>> OnAmountChangedEvent { get; } = new();

    public Event<Action<Shelf>> OnFillUpEvent { get; } = new();

    public ProductGroup Type => Entity.Type;
    public ProductEntity Product => Entity.Product;

    /// <summary>The product's freshness, from 0 to 1.</summary>
    public float Health
    {
        get => Product.Health;
        set
        {
            int old = HealthState;
            Product.Health = value;
            if (HealthState != old)
                OnHealthStateChanged(old, HealthState);
        }
    }

    public int Amount
    {
        get => Entity.Amount;
        set
        {
            int old = Amount,
                oldState = SaturationState;
            if (value == old)
                return;
            Entity.Amount = value;
            // Given goods are sold before those that were paid.
            Entity.m_Gift = Math.Clamp(Entity.m_Gift - Math.Max(0, old - value), 0, value);
            if (value == 0)
                TakeChoice();
            if (SaturationState != oldState)
                OnHealthStateChanged(HealthState, HealthState);
            OnAmountChangedEvent.Tell(l => l(this, old, value));
            UpdateInfo();
        }
    }

    public int Capacity => Entity.Capacity;

    /// <summary>How full it is, from 0 to 1.</summary>
    public float Saturation
    {
        get => GetSaturation(Amount, Capacity);
        set => Amount = (int)Math.Clamp(Capacity * value, 0, Capacity);
    }

    /// <summary>Freshness lost a minute.</summary>
    public float Degeneration
    {
        get => Type == ProductGroup.NONE ? 0 : Product.Degeneration;
        set => Product.Degeneration = value;
    }

    public bool IsEmpty => Entity.IsEmpty;

    /// <summary>It has no product yet.</summary>
    public bool IsBlank => Entity.IsBlank;

    public bool IsFull => Amount == Capacity;
    public bool IsHealthy => Health > HEALTH_MEDIUM_THRESHOLD;
    public bool IsSpoiled => Health <= HEALTH_LOW_THRESHOLD;
    public bool IsNeedingFillUp => SaturationState == SATURATION_EMPTY || IsSpoiled;
    public int SaturationState => GetSaturationState(Saturation);
    public int HealthState => GetHealthState(Health);
    public bool HasEmptySprite => Entity.EmptySpriteIndicies.Contains(Product.Index);

    public static float GetSaturation(int amount, int capacity) => capacity == 0 ? 0 : (float)amount / capacity;

    public static int GetSaturationState(float saturation) =>
        saturation <= 0 ? SATURATION_EMPTY
        : saturation <= FILL_UP_SATURATION_THRESHOLD ? SATURATION_LOW
        : SATURATION_HIGH;

    public static int GetHealthState(float health) =>
        health <= HEALTH_LOW_THRESHOLD ? HEALTH_LOW
        : health <= HEALTH_MEDIUM_THRESHOLD ? HEALTH_MEDIUM
        : HEALTH_HIGH;

    // ---- life on the floor ----

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        m_LatestHeathUpdateTime = Time.Now;
        QueueOffset = ROOM;
        OnHealthStateChanged(0, HealthState);
    }

    protected override void OnPostInit()
    {
        base.OnPostInit();
        UpdateProduct();
        UpdateIndicator();
    }

    protected override void OnPostInvalidate()
    {
        base.OnPostInvalidate();
        UpdateProduct();
    }

    public override void OnSelected(Selector selector)
    {
        base.OnSelected(selector);
        if (IsIndicatorActive)
            HideIndicator();
    }

    public override void OnExitElementMenu()
    {
        base.OnExitElementMenu();
        UpdateIndicator();
        // Point at the first shelf again if it becomes empty during its lesson.
        if (IsEmpty && Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SHELF))
            QuestDuty.PointOut(AchievableTag.TUTORIAL_QUEST_SHELF);
        if (!m_IsPendingFirstElementMenuExit)
            return;
        m_IsPendingFirstElementMenuExit = false;
        Delay(FIRST_MENU_EXIT_DELAY, OnFirstElementMenuExit);
    }

    void OnFirstElementMenuExit() => TheAchievables.Increment(AchievableTag.QUEST_NEW_SHELF, 1);

    public override void OnExitConstructionMode()
    {
        base.OnExitConstructionMode();
        UpdateIndicator();
    }

    public override bool OnPurchase()
    {
        if (!base.OnPurchase())
            return false;
        m_IsPendingFirstElementMenuExit = true;
        return true;
    }

    protected override ElementEntity? ReplaceEntity(ElementEntity origin, string newId)
    {
        if (TheLists.TryGetShelf(newId) is not { } record)
            return base.ReplaceEntity(origin, newId);
        if (origin is ShelfEntity old)
            record.TakeGoods(old);
        return record;
    }

    public override int GetSalesValue() => base.GetSalesValue() + GetStockValue();

    // ---- freshness ----

    /// <summary>Lets the goods grow older. Time during which the game holds still is left out for good.</summary>
    public void UpdateHealth()
    {
        float elapsed = (float)(Time.Now - m_LatestHeathUpdateTime);
        m_LatestHeathUpdateTime = Time.Now;
        if (TheGame.PassiveMode)
            return;
        Health = MathF.Max(0, Health - Degeneration * elapsed / DEGENRATION_INTERVAL);
        // The sign depends on the purse, which may have filled since.
        UpdateIndicator();
    }

    void OnHealthStateChanged(int oldState, int newState)
    {
        UpdateProduct();
        string subTag = "m" + MarketLevel;
        if (oldState == HEALTH_HIGH || IsEmpty)
            StopEffect(EffectTag.SHELF_SPARKLES, subTag, true);
        if (newState == HEALTH_HIGH && !IsEmpty)
            PlayEffect(EffectTag.SHELF_SPARKLES, subTag);
        if (oldState == HEALTH_LOW || IsEmpty)
            StopEffect(EffectTag.SHELF_ROTTEN, subTag, true);
        if (newState == HEALTH_LOW && !IsEmpty)
            PlayEffect(EffectTag.SHELF_ROTTEN, subTag);
        UpdateIndicator();
    }

    // ---- looks ----

    /// <summary>Shows the goods as many and as fresh as they are.</summary>
    public void UpdateProduct()
    {
        UpdateInfo();
        bool visible = !IsBlank && (!IsEmpty || HasEmptySprite);
        if (visible)
            Product.ID = IDFactory.GetProductId(this);
        foreach (var part in Parts)
        {
            if (part.Count <= GOODS_LAYER)
                continue;
            part[GOODS_LAYER].Enabled = visible;
            if (visible)
                part.SetLayer(GOODS_LAYER, SpriteLayer.At($"Textures/Products/Group_{(int)Type}/{Product.Index}/{Product.ID}"));
        }
    }

    void UpdateInfo()
    {
        if (GameManager.DEBUG_CONSOLE)
            SetInfoText($"{Amount} / {Capacity} ({Saturation * 100:0}%)");
    }

    public void UpdateIndicator()
    {
        if (IsNeedingFillUp)
            ShowFillUpIndicator();
        else
            HideIndicator(IndicatorTag.FILL_UP);
    }

    /// <summary>Money comes by itself, packages don't: that none is left must be seen.</summary>
    public void ShowFillUpIndicator()
    {
        if (IndicatorTag != IndicatorTag.FILL_UP && IsFillUpPossible(applyCosts: !UsesPackages))
            SetIndicator(IndicatorTag.FILL_UP, IconOf(Entity.Choice), true, 0);
    }

    string IconOf(int product) => IDFactory.GetProductIconId(Type, product);

    /// <summary>Offers the product for a list that still wants it.</summary>
    public void UpdateAddToCartIndicator(ShoppingList? shoppingList)
    {
        UpdateIndicator();
        if (IndicatorTag == IndicatorTag.FILL_UP)
            return;
        if (shoppingList?.IsDemanded(Type, Product.Index) != true)
            HideIndicator(IndicatorTag.ADD_TO_CART);
        else if (IndicatorTag != IndicatorTag.ADD_TO_CART)
            SetIndicator(IndicatorTag.ADD_TO_CART, IconOf(Product.Index), true, 0);
    }

    protected override void OnIndicatorClick(IndicatorTag indicatorTag, string subTag)
    {
        base.OnIndicatorClick(indicatorTag, subTag);
        if (indicatorTag == IndicatorTag.ADD_TO_CART)
        {
            OnAddToCartEvent.Tell(l => l(this));
            TheSounds.Play(SoundTag.FX_SHOPPING_ASSISTANCE);
        }
        else if (indicatorTag == IndicatorTag.FILL_UP)
        {
            if (Deals.FillUp(this) is not { } missing)
                return;
            TheSounds.Play(SoundTag.FX_UI_NOTIFICATION_ERROR);
            ShakeIndicator();
            if (UsesPackages)
                TheFloor.BakingStation?.PointOut(Entity.Choice);
            else
                TheGame.Market?.UI_ADAPTER.MarketMain?.PointOut(missing.Currency);
        }
    }

    // ---- where people stand ----

    /// <summary>Where people stand before and behind a shelf.</summary>
    public static Vector2[] SidesOf(ElementEntity shelf, Vector2 at) =>
        shelf.IsFlipped
            ? [at + new Vector2(0.5f, 1.25f), at + new Vector2(0.5f, -0.25f)]
            : [at + new Vector2(1.25f, 0.5f), at + new Vector2(-0.25f, 0.5f)];

    /// <summary>
    /// The nearer of its two sides that is free, and to which there is a way. Who is already on the way to one keeps to it: that way may lead
    /// past the other, and whoever turned back there would never arrive.
    /// </summary>
    public override Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY)
    {
        var map = TheFloor.Map;
        var sides = SidesOf(Entity, Entity.Position);
        var from = actor?.Position ?? sides[0];
        if (actor?.GetDestination() is { } goal && Array.Exists(sides, s => Vector3.Distance(s.SwitchYZ(), goal) < LINE_LENGTH))
            from = new(goal.X, goal.Z);
        var free = sides.OrderBy(s => Vector2.Distance(s, from)).Where(s => map.IsFree(s, true)).Select(s => s.SwitchYZ()).ToList();
        return free.Count == 2 && actor != null && !Host.Navigation.IsReachable(actor.Object.Position, free[0])
            ? free[1]
            : free.FirstOrDefault();
    }

    readonly Dictionary<Vector3, (int Ways, WaitingLine Line)> lines = [];

    public override Vector3 GetWaitingPosition(Actor actor, int queue)
    {
        var access = GetAccessPoint(actor, false, 0, 0);
        if (access == Vector3.Zero)
            return access;
        if (!lines.TryGetValue(access, out var known) || known.Ways != Host.Navigation.Version)
        {
            var away = Vector3.Normalize(access - GetCenter());
            // The line turns sideways and stays near this shelf, so that it doesn't shut the next one.
            lines[access] = known = (
                Host.Navigation.Version,
                new(access, away, new(away.Z, 0, away.X), QueueOffset, p => Vector3.Distance(p, access) < LINE_LENGTH)
            );
        }
        return known.Line[GetWaitingIndex(actor, 0)];
    }
}
