namespace Varoland;

/// <summary>A till: customers pay into its register, and the player empties that. From the second market on it needs a cashier.</summary>
public sealed partial class Checkout : Element<CheckoutEntity>
{
    public const float CASH_UP_SATURATION_MINIMUM = 0.001f;
    public const float CASH_UP_SATURATION_FULL = 0.8f;
    const float HELP_DELAY = 0.75f;
    const int OPEN_LAYER = 1;
    const int CLOSED_LAYER = 2;
    const int LEVEL_WITH_SIGN = 4;

    /// <summary>From one who waits to the next.</summary>
    const float ROOM_WITH_CART = 0.9f;

    public AudioSource? CheckoutSound { get; private set; }

    /// <summary>Money in the register.</summary>
    public int Amount
    {
        get => Entity.Amount;
        set
        {
            Entity.Amount = value;
            OnAmountChanged();
        }
    }

    public int Capacity => Entity.Capacity;
    public float Saturation
    {
        get => Shelf.GetSaturation(Amount, Capacity);
        set => Amount = (int)Math.Clamp(Capacity * value, 0, Capacity);
    }
    public bool IsFull => Saturation >= 1;
    public bool IsStaffed => IsBound;
    public float Speed => MarketLevel + Level;

    // ---- life on the floor ----

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        // Between two who wait stands a cart, as soon as there are any.
        if (MarketLevel > 1)
            QueueOffset = Math.Max(QueueOffset, ROOM_WITH_CART - SPACING_PER_LEVEL * MarketLevel);
        CheckoutSound = TheSounds.Create3DSource(Object, SoundGroup.FX, 1, 5, 0.75f);
        CheckoutSound.Clip = TheSounds.GetClip(SoundTag.AMBIENT_CHECKOUT_ATMO);
        OnAmountChanged();
    }

    /// <summary>Over the register, not over the post with the number.</summary>
    protected override float SignHeight => 0.9f;

    /// <summary>Each till shows its number.</summary>
    protected override List<SpriteLayers> GetSpriteLayers() => SpriteLayers.Of(Entity, "_n" + Name.Split('_')[^1]);

    protected override void OnPostInvalidate()
    {
        base.OnPostInvalidate();
        Delay(0, UpdateOpenedState);
    }

    public override void OnDeletion()
    {
        base.OnDeletion();
        UnBoundActor(true);
    }

    // The money stays in the register, also when the market grows.
    protected override ElementEntity? ReplaceEntity(ElementEntity origin, string newId)
    {
        var record = base.ReplaceEntity(origin, newId);
        if (record is CheckoutEntity till)
            till.Amount = Amount;
        return record;
    }

    protected override void OnLevelChanged(int level)
    {
        base.OnLevelChanged(level);
        OnAmountChanged();
    }

    public override bool IsSellable() => false;

    // ---- the register ----

    void OnAmountChanged()
    {
        if (IsCashUpPossible())
            SetIndicator(
                IndicatorTag.CASH_UP,
                IsFull ? "3"
                    : Saturation >= CASH_UP_SATURATION_FULL ? "2"
                    : "1",
                true,
                0
            );
        else if (IsIndicatorActive)
            HideIndicator();
        if (GameManager.DEBUG_CONSOLE)
            SetInfoText($"{Amount} / {Capacity} ({Saturation * 100:0}%)");
        if (!IsFull)
            return;
        if (TheHelp.Validate(this, HelpTag.MARKET_6, null, HELP_DELAY, () => IsFull))
            Host.Find<CameraController>()?.Show(this, CameraController.ZoomFocus);
        TheSounds.Play(SoundTag.FX_MONEY_FULL);
        ThePeople.OnCheckoutStaffed();
    }

    public bool IsCashUpPossible() => Saturation > CASH_UP_SATURATION_MINIMUM;

    /// <summary>Moves the register's money into the wallet.</summary>
    public void CashUp()
    {
        if (!IsCashUpPossible())
            return;
        using var deed = new Deed();
        CashManager.DoTransaction(Currency.MONEY, Amount, false);
        CashManager.GetInstance().SpentByStaff = 0;
        TheSounds.Play(SoundTag.FX_COLLECT_MONEY);
        Amount = 0;
        TheAchievables.Increment(AchievableTag.QUEST_CASH_UP, 1);
        TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_CASH_UP, 1);
    }

    protected override void OnIndicatorClick(IndicatorTag indicatorTag, string subTag)
    {
        if (indicatorTag == IndicatorTag.NEW)
        {
            TheDialogs.CreateStaffManagerDialog();
            return;
        }
        base.OnIndicatorClick(indicatorTag, subTag);
        if (indicatorTag == IndicatorTag.CASH_UP)
            CashUp();
    }

    // ---- the cashier ----

    /// <summary>While people wait and nobody sits here, a sign leads to the plan of who does what.</summary>
    public void AskForCashier(bool isWanted)
    {
        if (!isWanted || IsServing)
            HideIndicator(IndicatorTag.NEW);
        else if (!IsIndicatorActive)
            SetIndicator(IndicatorTag.NEW, "", true, 0);
    }

    protected override void OnBoundActor(Actor actor)
    {
        base.OnBoundActor(actor);
        HideIndicator(IndicatorTag.NEW);
        ThePeople.OnCheckoutStaffed();
        SetOpenedState(true);
    }

    protected override void OnUnBoundActor(Actor actor)
    {
        base.OnUnBoundActor(actor);
        ThePeople.OnCheckoutStaffed();
        CheckoutSound?.Stop();
        Delay(0, UpdateOpenedState);
    }

    void UpdateOpenedState() => SetOpenedState(IsStaffed);

    void SetOpenedState(bool opened)
    {
        if (MarketLevel < LEVEL_WITH_SIGN || Parts[0] is not { Count: > CLOSED_LAYER } part)
            return;
        part[OPEN_LAYER].Enabled = opened;
        part[CLOSED_LAYER].Enabled = !opened;
    }
}
