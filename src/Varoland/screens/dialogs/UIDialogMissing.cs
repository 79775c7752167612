/*
 * Tells the player what is missing for a price and offers an exchange where one can bring it. The
 * first Init wires the buttons, and the second fills in the texts, picture and answers for one
 * price. The dialog only reports the click; the exchange itself is left to the listener.
 */
using System.Globalization;

namespace Varoland;

/// <summary>A price can't be paid: says what is missing, how much of it and where it comes from.</summary>
public sealed partial class UIDialogMissing : UIDialog
{
    public const int BUTTON_EXCHANGE = 1;

    Button beside = null!;
    Button yes = null!;
    Button no = null!;
    Button exchange = null!;
    LocalizedText message = null!;
    LocalizedText amount = null!;
    Image icon = null!;
    UICost cost = null!;
    SceneObject words = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(yes, () => OnButtonClick(BUTTON_CANCEL));
        Wire(no, () => OnButtonClick(BUTTON_CANCEL));
        Wire(exchange, () => OnButtonClick(BUTTON_EXCHANGE));
    }

    public void Init(Quantity price, DialogManager.OnDialogClickListener? listener)
    {
        Init(listener, cancelable: true);
        var currency = price.Currency;
        message.Key =
            currency == Currency.VARO_POINTS ? "dialog_insufficient_varo_points_message"
            : currency == Currency.MONEY ? "dialog_insufficient_money_message"
            : currency.IsPackage() ? "dialog_shelf_baking_product_missing_message"
            : "ui_change_goods_button_inactive";
        // At least 1 is shown, even if the balance covers the price by now. A price of 500 with
        // 320 at hand gives 180.
        int missing = Math.Max(1, price.Amount - CashManager.GetValue(currency));
        amount.SetText(LanguageManager.GetString("dialog_insufficient_missing", missing.ToString("N0", CultureInfo.CurrentCulture)));
        icon.Picture = SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)currency}");
        // Either Exchange and No show, or Yes alone; Yes and No both report a cancel.
        bool canExchange = Exchange.CanBring(currency);
        exchange.Object.Active = no.Object.Active = canExchange;
        yes.Object.Active = !canExchange;
        // Null when no single payment is found for the price, which can happen even if the
        // currency can be exchanged for. Then the cost hides and the words keep a margin of 10 at
        // the right instead of 84 + 19 = 103.
        var paid = Exchange.CostOf(price);
        cost.Show(paid);
        words.Fill(10, 0, paid == null ? 10 : UICost.WIDTH + 19, 5.5f);
    }
}
