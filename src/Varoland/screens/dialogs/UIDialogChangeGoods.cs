namespace Varoland;

/// <summary>Exchanges points, coins and resources: what is paid is chosen at the left, what comes back at the right.</summary>
public sealed partial class UIDialogChangeGoods : UIDialog
{
    public const int BUTTON_CHANGE = 1;
    public const int TRADE_MINIMUM = 1;
    public const int TRADE_MINIMUM_VARO_POINTS = 25;
    const float EFFECT_SECONDS = 2.5f;
    const float GROWTH_DELAY = 0.25f;
    const float GROWTH_SECONDS = 1;
    const float FLIGHT_SECONDS = 1;
    const float GROWN = 1.5f;
    const float LANDED = 0.6f;
    const float FIRST_CHOICE_DELAY = 0.2f;

    /// <summary>From the top of a pager to its bottom.</summary>
    public static readonly Currency[] Currencies =
    [
        Currency.WOOD,
        Currency.ICE,
        Currency.POWER,
        Currency.GLAS,
        Currency.METAL,
        Currency.VARO_POINTS,
        Currency.COINS,
    ];

    /// <summary>What the player has: first what opens all the rest.</summary>
    static readonly Currency[] Holdings =
    [
        Currency.VARO_POINTS,
        Currency.COINS,
        Currency.WOOD,
        Currency.ICE,
        Currency.POWER,
        Currency.GLAS,
        Currency.METAL,
    ];

    /// <summary>What a pager offers, with how much of it.</summary>
    sealed record Good(CanvasGroup Group, Text Rate);

    readonly UIRequiredResourceItem[] balances = new UIRequiredResourceItem[Holdings.Length];
    readonly Good[] paid = new Good[Currencies.Length];
    readonly Good[] received = new Good[Currencies.Length];
    SnappingScrollbar payPager = null!;
    SnappingScrollbar receivePager = null!;
    Button beside = null!;
    Button cancel = null!;
    Button change = null!;
    LocalizedText changeWords = null!;
    Image missingIcon = null!;
    Image flyingIcon = null!;
    Action? gone;
    bool isRunning;

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (visible)
            TrackingManager.GetInstance().LogScreen(ScreenName.CHANGEGOODS);
        else
            gone?.Invoke();
    }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        flyingIcon.Object.Active = false;
        base.Init(canvas, active);
        for (int i = 0; i < balances.Length; i++)
            balances[i].Set(Holdings[i], 0);
        foreach (var (pager, goods) in new[] { (payPager, paid), (receivePager, received) })
        {
            pager.Init();
            pager.UpdatePositions();
            pager.OnPositionChanged.Listen(this, (_, _) => Invalidate());
            // What is pressed above or below comes to the middle.
            foreach (var (i, good) in goods.Index())
                good.Group.Object.Get<Button>()!.OnTap(() => Choose(pager, Currencies[i]));
        }
        Wire(change, () => OnButtonClick(BUTTON_CHANGE));
        Wire(cancel, () => OnButtonClick(BUTTON_CANCEL));
        Wire(beside, () => OnButtonClick(BUTTON_CANCEL));
        Invalidate();
        ShowBalances();
    }

    /// <summary>Begins with a good, and with what buys it; its balance shows when there is enough.</summary>
    /// <param name="gone">Called however the dialog ends.</param>
    public void Offer(Quantity wanted, Action? gone)
    {
        this.gone = gone;
        balances[Array.IndexOf(Holdings, wanted.Currency)].Set(wanted.Currency, wanted.Amount);
        // Later, since the wheels can only turn once they are laid out.
        Delay(FIRST_CHOICE_DELAY, () =>
        {
            Choose(payPager, PaymentFor(wanted));
            Choose(receivePager, wanted.Currency);
        });
    }

    /// <summary>What buys all of it, else what the player has most of.</summary>
    static Currency PaymentFor(Quantity wanted) =>
        Exchange.CostOf(wanted)?.Currency
        ?? (
            Exchange.CanBring(wanted.Currency) ? Currencies.MaxBy(c => Exchange.TimesPaid(c, wanted.Currency))
            : wanted.Currency == Currency.VARO_POINTS ? Currency.COINS
            : Currency.VARO_POINTS
        );

    static void Choose(SnappingScrollbar pager, Currency currency) =>
        pager.SetTargetIndex(0, Currencies.Length - 1 - Array.IndexOf(Currencies, currency));

    static Currency Chosen(SnappingScrollbar pager) =>
        Currencies[Math.Clamp(Currencies.Length - 1 - pager.TargetIndexY, 0, Currencies.Length - 1)];

    public Currency Paid => Chosen(payPager);
    public Currency Received => Chosen(receivePager);

    void Invalidate()
    {
        foreach (var (i, currency) in Currencies.Index())
        {
            var price = Exchange.RateOf(currency, Received);
            Show(paid[i], price?.Pay);
            Show(received[i], Exchange.RateOf(Paid, currency)?.Get);
            // What the player has too little of is pale.
            paid[i].Group.Alpha = price is { Pay: var pay } && CashManager.GetValue(currency) < pay ? 0.5f : 1;
        }
        var rate = Exchange.RateOf(Paid, Received);
        int missing = rate is var (asked, _) ? asked - CashManager.GetValue(Paid) : 0;
        bool canPay = isRunning || (rate != null && missing <= 0);
        change.SetPayable(canPay);
        missingIcon.Object.Active = !canPay && missing > 0;
        missingIcon.Picture = Kit.IconOf($"Textures/UI/ui_icon_currency_{(int)Paid}");
        if (missingIcon.Object.Active)
            changeWords.SetText(LanguageManager.GetString("dialog_insufficient_missing", missing));
        else
            changeWords.Key = "ui_change_goods_button_active";

        static void Show(Good good, int? amount) =>
            good.Rate.Value = amount?.ToString(System.Globalization.CultureInfo.CurrentCulture) ?? "–";
    }

    void ShowBalances()
    {
        foreach (var line in balances)
            line.NotifyDataSetChanged();
    }

    public override void OnButtonClick(int id)
    {
        if (id != BUTTON_CHANGE)
            base.OnButtonClick(id);
        else if (!isRunning)
            OnChangeButtonPress();
    }

    void OnChangeButtonPress()
    {
        using var deed = new Deed();
        var (pay, get) = (Paid, Received);
        // Paid at once: nothing is lost or won twice if the dialog closes on the way.
        if (Exchange.RateOf(pay, get) is not { } rate || !CashManager.DoTransaction(pay, rate.Pay, true))
        {
            TheSounds.Play(SoundTag.FX_UI_NOTIFICATION_ERROR);
            return;
        }
        CashManager.DoTransaction(get, rate.Get, false);
        TheAchievables.Increment(AchievableTag.QUEST_EXCHANGE_PREMIUM_GOODS, 1);
        isRunning = true;
        Invalidate();
        StartRoutine(FlyRoutine(get));
    }

    /// <summary>What was bought grows where it was chosen, and flies to the others of its kind, which count it then.</summary>
    IEnumerator<Wait> FlyRoutine(Currency bought)
    {
        var (icon, from) = (flyingIcon.Object, receivePager.Object.Position);
        var to = balances[Array.IndexOf(Holdings, bought)].Object.Position;
        flyingIcon.Picture = SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)bought}");
        EffectManager.GetInstance().CreateEffect(EffectTag.SLOT_MACHINE_ITEM, from, Content, EFFECT_SECONDS).Play();
        yield return Wait.Seconds(GROWTH_DELAY);
        (icon.Position, icon.LocalScale, icon.Active) = (from, Vector3.Zero, true);
        icon.MoveToFront();
        icon.ScaleTo(Vector3.Zero, new(GROWN), GROWTH_SECONDS, "easeOutBack");
        yield return Wait.Seconds(GROWTH_SECONDS);
        icon.Tween(
            FLIGHT_SECONDS,
            t =>
            {
                icon.Position = Vector3.Lerp(from, to, t);
                icon.LocalScale = new(GROWN + (LANDED - GROWN) * t);
            },
            "easeInQuad"
        );
        yield return Wait.Seconds(FLIGHT_SECONDS);
        icon.Active = isRunning = false;
        TheSounds.Play(SoundTag.FX_MINIGAME_COLLECT);
        Invalidate();
        ShowBalances();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        TheHelp.Validate(this, HelpTag.MAIN_MENU_MARKET_4);
    }
}
