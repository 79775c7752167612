/*
 * Answers a press on the exchange button in one of two ways, chosen by the mode its owner last set
 * with SetMode. The button is wired once, and the mode is read at the press.
 */
namespace Varoland;

/// <summary>Opens the exchange, or says why there is nothing to exchange.</summary>
public sealed partial class UIRequiredResourceButton : UIComponent
{
    Button button = null!;
    /// <summary>
    /// False until SetMode is called, so an early press gets the explanation.
    /// </summary>
    bool canExchange;

    /// <summary>What the exchange offers first.</summary>
    public Quantity? Wanted { get; set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(button, OpenExchange);
    }

    void OpenExchange()
    {
        if (canExchange)
            UIMarketAdapter.ShowExchange(Wanted);
        else
            ShowNotEnoughGoodsDialog();
    }

    /// <summary>
    /// Both modes keep the press handler, since the explanation needs it too.
    /// </summary>
    public void SetMode(bool isActive)
    {
        canExchange = isActive;
        button.SetPayable(isActive);
    }

    static void ShowNotEnoughGoodsDialog() =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_change_goods_title"),
            LanguageManager.GetString("dialog_change_goods_message"),
            UIDialogDual.MODE_POSTIVE,
            SoundTag.FX_UI_NOTIFICATION_ERROR,
            "Textures/UI/ui_icon_dialog_pemby_sad"
        );
}
