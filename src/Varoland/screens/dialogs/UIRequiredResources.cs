/*
 * Shows a price in several currencies against the wallet, with a button to the exchange. The panel
 * finds its lines and button among its children in Init, passes amounts to the lines through Set,
 * and redraws them on wallet changes and on resume. Each line compares its amount with the balance
 * by itself. The button gets its mode from the panel, and hides the open menu while the exchange
 * is shown.
 */
using System.Globalization;

namespace Varoland;

/// <summary>A price in several currencies beside what the player has of each, and the way to exchange one for another.</summary>
public sealed class UIRequiredResourcePanel : UIComponent
{
    public const int TRADE_MINIMUM_VALUE_BONI = 1;
    public const int TRADE_MINIMUM_VALUE_VARO_POINTS = 25;
    public const int TRADE_MINIMUM_VALUE_COINS = 1;

    /// <summary>
    /// Line i shows currency i, so this order must match the order in which Init finds the lines,
    /// and there may be no more lines than entries.
    /// </summary>
    static readonly Currency[] Currencies =
    [
        Currency.MONEY,
        Currency.VARO_POINTS,
        Currency.WOOD,
        Currency.ICE,
        Currency.POWER,
        Currency.GLAS,
        Currency.METAL,
    ];

    /// <summary>
    /// Empty until Init has found the lines, which OnResume takes as the sign to do nothing.
    /// </summary>
    List<UIRequiredResourceItem> lines = [];
    UIRequiredResourceButton changeGoodsButton = null!;

    /// <summary>
    /// A currency missing from the list, such as COINS, gives index -1 and throws.
    /// </summary>
    public UIRequiredResourceItem this[Currency currency] => lines[Array.IndexOf(Currencies, currency)];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        // Both lookups include inactive children and must come before Set, which goes through the
        // lines.
        changeGoodsButton = Below<UIRequiredResourceButton>(inactive: true)!;
        lines = AllBelow<UIRequiredResourceItem>(inactive: true);
        base.Init(canvas, active);
        Set([]);
        // Removing the handler first keeps a second Init from registering it twice.
        CashManager.GetInstance().OnValueChangedEvent -= OnValueChanged;
        CashManager.GetInstance().OnValueChangedEvent += OnValueChanged;
    }

    protected override void Destroyed()
    {
        // Otherwise the wallet would go on calling a destroyed panel and keep it in memory.
        CashManager.GetInstance().OnValueChangedEvent -= OnValueChanged;
        base.Destroyed();
    }

    void OnValueChanged(Currency currency, int newValue, int oldValue)
    {
        // Changes missed while hidden are made up for in OnResume.
        if (Object.IsActiveInHierarchy)
            NotifyDataSetChanged();
    }

    public void Set(IEnumerable<Quantity> resources)
    {
        // Clears the last price: if 5 wood is followed by 3 ice, wood must return to 0. Of two
        // entries for the same currency the later one wins.
        for (int i = 0; i < lines.Count; i++)
            lines[i].Set(Currencies[i], 0);
        foreach (var quantity in resources)
            this[quantity.Currency].Set(quantity.Currency, quantity.Amount);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (lines.Count == 0)
            return;
        // 24 Varo points alone leave the exchange off; 25, or a single wood or coin, turn it on.
        // Money would need int.MaxValue, so it practically never counts.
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
            line.NotifyDataSetChanged();
    }
}

/// <summary>What the player has of a currency and, if any is needed, how much.</summary>
public sealed class UIRequiredResourceItem : UIComponent
{
    public const string VALUE_DIVIDER = " / ";
    const int MILLION = 1_000_000;

    public Currency Currency { get; private set; }
    public int Amount { get; private set; }
    public int GlobalAmount => CashManager.GetValue(Currency);
    /// <summary>
    /// With nothing needed the amount is 0, so any balance that isn't negative is enough.
    /// </summary>
    public bool IsValid => GlobalAmount >= Amount;
    public bool IsRequired => Amount > 0;

    public void Set(Currency currency, int amount)
    {
        (Currency, Amount) = (currency, amount);
        NotifyDataSetChanged();
    }

    public override void NotifyDataSetChanged()
    {
        base.NotifyDataSetChanged();
        // With 1500 owned and 2000 needed, English settings give "1,500 / 2,000", the negative
        // colour and no tick; with nothing needed only the balance stands there.
        Below<Text>(inactive: true)!.Value = GetShortText(GlobalAmount) + (IsRequired ? VALUE_DIVIDER + GetShortText(Amount) : "");
        Object.Find("Label")!.Get<Image>()!.Color = ResourceManager.GetColor(IsValid ? "signal_positive" : "signal_negative");
        Object.Find("Check")!.Active = IsValid;
        // If no picture is found, the icon keeps the one it had.
        if (SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)Currency}") is { } picture)
            Object.Find("Icon")!.Get<Image>()!.Picture = picture;
    }

    /// <summary>
    /// 999,999 is still written out; 1,500,000 becomes 1.5 within the translated unit text.
    /// </summary>
    public static string GetShortText(int amount) =>
        amount < MILLION
            ? amount.ToString("N0", CultureInfo.CurrentCulture)
            : LanguageManager.GetString("units_million_short", ((float)amount / MILLION).ToString("0.0", CultureInfo.CurrentCulture));
}

/// <summary>Opens the exchange, or says why there is nothing to exchange.</summary>
public sealed class UIRequiredResourceButton : UIComponent
{
    bool canExchange;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        // The mode is read at the press, so one handler serves both.
        Wire(Below<Button>(inactive: true)!, () =>
        {
            if (canExchange)
                ShowChangeGoodsDialog();
            else
                ShowNotEnoughGoodsDialog();
        });
    }

    /// <summary>
    /// Being off only fades the button, because a press must still bring the explanation.
    /// </summary>
    public void SetMode(bool isActive)
    {
        canExchange = isActive;
        Alpha = isActive ? 1 : 0.45f;
    }

    /// <summary>Closing the exchange leads back to where the price stands.</summary>
    static void ShowChangeGoodsDialog()
    {
        // Without a market and its adapter there are no menus to hide or restore, and the exchange
        // stays closed.
        if (GameManager.GetInstance().Market?.UI_ADAPTER is not { } adapter)
            return;
        // Must be read before the menus are hidden, as it decides which one comes back.
        bool isMainMenu = adapter.MainMenu is { IsActive: true };
        adapter.SetMainMenuVisibility(false, -1, 0);
        adapter.SetSupplierMenuVisibility(false);
        DialogManager
            .GetInstance()
            .CreateChangeGoodsDialog(
                (_, id) =>
                {
                    // Only cancelling restores a menu here; after any other answer both are left
                    // as they are.
                    if (id != UIComponent.BUTTON_CANCEL)
                        return;
                    if (isMainMenu)
                        adapter.SetMainMenuVisibility(true, UIMainMenu.TAB_MARKET, 0);
                    else
                        adapter.SetSupplierMenuVisibility(true);
                }
            );
    }

    static void ShowNotEnoughGoodsDialog() =>
        DialogManager
            .GetInstance()
            .CreateDualDialog(
                LanguageManager.GetString("dialog_change_goods_title"),
                LanguageManager.GetString("dialog_change_goods_message"),
                UIDialogDual.MODE_POSTIVE,
                SoundTag.FX_UI_NOTIFICATION_ERROR,
                "Textures/UI/ui_icon_dialog_pemby_sad"
            );
}
