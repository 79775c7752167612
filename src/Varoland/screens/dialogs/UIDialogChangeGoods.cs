namespace Varoland;

/// <summary>Exchanges points, coins and resources: what is paid is chosen at the left, what comes back at the right.</summary>
public sealed class UIDialogChangeGoods : UIDialog
{
    public const int BUTTON_CHANGE = 1;
    public const int TRADE_MINIMUM = 1;
    public const int TRADE_MINIMUM_VARO_POINTS = 25;
    const float FLIGHT_SECONDS = 0.8f;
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

    ExchangeScriptable rates = new();
    List<SnappingScrollbar> pagers = [];
    List<UIRequiredResourceItem> balances = [];
    Button change = null!;
    SceneObject flyingIcon = null!;
    bool isRunning;

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (visible)
            TrackingManager.GetInstance().LogScreen(ScreenName.CHANGEGOODS);
    }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        rates = ContentReader.Read<ExchangeScriptable>("Scriptables/ExchangeScriptable")[0];
        (balances, pagers) = (AllBelow<UIRequiredResourceItem>(inactive: true), AllBelow<SnappingScrollbar>(inactive: true));
        change = Object.Find("Change")!.Get<Button>()!;
        flyingIcon = Object.Find("Flying")!;
        flyingIcon.Active = false;
        base.Init(canvas, active);
        for (int i = 0; i < balances.Count; i++)
            balances[i].Set(Currencies[i], 0);
        foreach (var pager in pagers)
        {
            pager.Init();
            pager.UpdatePositions();
            pager.OnPositionChanged += (_, _) => Invalidate();
        }
        // Nobody wants wood for wood: points buy it, once the wheels are laid out.
        Delay(FIRST_CHOICE_DELAY, () =>
            pagers[0].SetTargetIndex(0, Currencies.Length - 1 - Array.IndexOf(Currencies, Currency.VARO_POINTS))
        );
        Wire(change, () => OnButtonClick(BUTTON_CHANGE));
        Wire("Cancel", () => OnButtonClick(BUTTON_CANCEL));
        Wire(Below<Button>(inactive: true)!, () => OnButtonClick(BUTTON_CANCEL));
        Invalidate();
    }

    static Currency Chosen(SnappingScrollbar pager) =>
        Currencies[Math.Clamp(Currencies.Length - 1 - pager.TargetIndexY, 0, Currencies.Length - 1)];

    public Currency Paid => Chosen(pagers[0]);
    public Currency Received => Chosen(pagers[1]);

    /// <summary>Pay so much, get so much; nothing where there is no such exchange.</summary>
    public (int Pay, int Get)? RateOf(Currency paid, Currency received)
    {
        const Currency Points = Currency.VARO_POINTS,
            Coins = Currency.COINS;
        if (paid == received)
            return null;
        var rate = (paid, received) switch
        {
            (Points, Coins) => rates.PointsCoinCr,
            (Coins, Points) => rates.CoinPointsCr,
            (Points, _) => rates.PointsBoniCr,
            (Coins, _) => rates.CoinBoniCr,
            (_, Points) => rates.BoniPointsCr,
            (_, Coins) => rates.BoniCoinCr,
            _ => rates.BoniBoniCr,
        };
        return ((int)rate.x, (int)rate.y);
    }

    void Invalidate()
    {
        ShowRates(pagers[0], currency => RateOf(currency, Received)?.Pay);
        ShowRates(pagers[1], currency => RateOf(Paid, currency)?.Get);
        // What the player has too little of is pale.
        foreach (var (currency, good) in Currencies.Zip(pagers[0].AllBelow<Text>(inactive: true)))
            good.Above<CanvasGroup>()!.Alpha =
                RateOf(currency, Received) is { } price && CashManager.GetValue(currency) < price.Pay ? 0.5f : 1;
        bool canPay = RateOf(Paid, Received) is { } rate && CashManager.GetValue(Paid) >= rate.Pay;
        change.Interactable = canPay && !isRunning;
        change.Below<LocalizedText>(inactive: true)!.Key =
            canPay || isRunning ? "ui_change_goods_button_active" : "ui_change_goods_button_inactive";
        foreach (var line in balances)
            line.NotifyDataSetChanged();

        static void ShowRates(SnappingScrollbar pager, Func<Currency, int?> amount)
        {
            var texts = pager.AllBelow<Text>(inactive: true);
            for (int i = 0; i < texts.Count; i++)
                texts[i].Value = amount(Currencies[i])?.ToString(System.Globalization.CultureInfo.CurrentCulture) ?? "–";
        }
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
        var (paid, received) = (Paid, Received);
        // Paid at once: nothing is lost or won twice if the dialog closes on the way.
        if (RateOf(paid, received) is not { } rate || !CashManager.DoTransaction(paid, rate.Pay, true))
        {
            SoundManager.GetInstance().Play(SoundTag.FX_UI_NOTIFICATION_ERROR);
            return;
        }
        CashManager.DoTransaction(received, rate.Get, false);
        AchievableManager.GetInstance().Increment(AchievableTag.QUEST_EXCHANGE_PREMIUM_GOODS, 1);
        isRunning = true;
        Invalidate();
        var (from, to) = (pagers[1].Object.Position, balances[Array.IndexOf(Currencies, received)].Object.Position);
        flyingIcon.Get<Image>()!.Picture = SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)received}");
        flyingIcon.Active = true;
        flyingIcon.Tween(
            FLIGHT_SECONDS,
            t =>
            {
                flyingIcon.Position = Vector3.Lerp(from, to, t);
                flyingIcon.LocalScale = new(1 + 0.5f * MathF.Sin(t * MathF.PI));
                if (t < 1)
                    return;
                flyingIcon.Active = isRunning = false;
                SoundManager.GetInstance().Play(SoundTag.FX_MINIGAME_COLLECT);
                Invalidate();
            },
            "easeInQuad"
        );
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        HelpManager.GetInstance().Validate(this, HelpTag.MAIN_MENU_MARKET_4, null, 0.5f);
    }
}
