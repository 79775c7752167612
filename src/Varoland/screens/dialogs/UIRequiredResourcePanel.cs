/*
 * Shows a price line by line against the wallet and leads to the exchange for what is short. Set
 * gives each currency its amount and picks the visible lines; NotifyDataSetChanged redraws them
 * with their exchange costs. Wallet changes and OnResume trigger the same redraw, and OnResume
 * also decides whether the exchange button is usable.
 */
namespace Varoland;

/// <summary>A price in several currencies beside what the player has of each, and the way to exchange one for another.</summary>
public sealed partial class UIRequiredResourcePanel : UIComponent
{
    public const int TRADE_MINIMUM_VALUE_BONI = UIDialogChangeGoods.TRADE_MINIMUM;
    public const int TRADE_MINIMUM_VALUE_VARO_POINTS = UIDialogChangeGoods.TRADE_MINIMUM_VARO_POINTS;
    public const int TRADE_MINIMUM_VALUE_COINS = 1;

    static Currency[] Currencies => UIDialogTrade.RESOURCE_CURRENCIES;

    readonly UIRequiredResourceItem[] lines = new UIRequiredResourceItem[Currencies.Length];
    UIRequiredResourceButton changeGoodsButton = null!;
    /// <summary>
    /// Keeps OnResume from working on the panel before Init.
    /// </summary>
    bool isInitialized;

    /// <summary>
    /// A currency outside the list gives index -1 and so an exception.
    /// </summary>
    public UIRequiredResourceItem this[Currency currency] => lines[Array.IndexOf(Currencies, currency)];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        isInitialized = true;
        base.Init(canvas, active);
        Set([]);
        // The handlers read currency and price at the press, so they needn't be wired again after
        // Set.
        foreach (var line in lines)
            line.Wire(() =>
            {
                if (Exchange.CanBring(line.Currency))
                    UIMarketAdapter.ShowExchange(line.Price);
                else
                    UIMarketAdapter.ShowInsufficientResourcesDialog(line.Price);
            });
        CashManager.GetInstance().OnValueChangedEvent.Listen(this, OnValueChanged);
    }

    /// <summary>
    /// A hidden panel skips the work; OnResume redraws it.
    /// </summary>
    void OnValueChanged(Currency currency, int newValue, int oldValue)
    {
        if (Object.IsActiveInHierarchy)
            NotifyDataSetChanged();
    }

    /// <summary>
    /// All amounts go to 0 first, or currencies missing from the new price would keep their old
    /// ones. If a currency comes twice, the last amount counts, not the sum.
    /// </summary>
    public void Set(IEnumerable<Quantity> resources)
    {
        for (int i = 0; i < lines.Length; i++)
            lines[i].Set(Currencies[i], 0);
        foreach (var quantity in resources)
            this[quantity.Currency].Set(quantity.Currency, quantity.Amount);
        // Each line's cost depends on all prices, so it is worked out again once they are all set.
        NotifyDataSetChanged();
        // Without a price the panel shows the balances.
        bool hasPrice = lines.Any(static l => l.IsRequired);
        foreach (var line in lines)
            line.Object.Active = !hasPrice || line.IsRequired;
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (!isInitialized)
            return;
        // Money has int.MaxValue as its threshold, so in practice it doesn't enable the exchange;
        // one other currency at its minimum is enough.
        changeGoodsButton.SetMode(
            Currencies.Any(static c =>
                CashManager.GetValue(c)
                >= c switch
                {
                    Currency.MONEY => int.MaxValue,
                    Currency.VARO_POINTS => TRADE_MINIMUM_VALUE_VARO_POINTS,
                    _ => TRADE_MINIMUM_VALUE_BONI,
                }
            )
                || CashManager.GetValue(Currency.COINS) >= TRADE_MINIMUM_VALUE_COINS
        );
        NotifyDataSetChanged();
    }

    public override void NotifyDataSetChanged()
    {
        base.NotifyDataSetChanged();
        foreach (var line in lines)
        {
            line.NotifyDataSetChanged();
            line.ShowCost(Exchange.CostOf(line.Price, lines.Select(static l => l.Price)));
        }
        // The first short line, in currency order, that the exchange can help with. It carries the
        // full price, not just the missing part, and is null if there is none.
        changeGoodsButton.Wanted = Array.Find(lines, static l => !l.IsValid && Exchange.CanBring(l.Currency))?.Price;
    }
}
