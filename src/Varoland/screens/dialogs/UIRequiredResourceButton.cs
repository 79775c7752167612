namespace Varoland;

/// <summary>Opens the exchange, or says why there is nothing to exchange.</summary>
public sealed partial class UIRequiredResourceButton : UIComponent
{
    Button button = null!;
    bool canExchange;

    /// <summary>What the exchange offers first.</summary>
    public Currency? Wanted { get; set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(button, () => Exchange(Wanted));
    }

    public void Exchange(Currency? wanted)
    {
        if (canExchange)
            ShowChangeGoodsDialog(wanted);
        else
            ShowNotEnoughGoodsDialog();
    }

    public void SetMode(bool isActive)
    {
        canExchange = isActive;
        Alpha = isActive ? 1 : 0.45f;
    }

    /// <summary>Closing the exchange leads back to where the price stands.</summary>
    void ShowChangeGoodsDialog(Currency? wanted)
    {
        if (TheGame.Market?.UI_ADAPTER is not { } adapter)
            return;
        bool isMainMenu = adapter.MainMenu is { IsActive: true };
        adapter.SetMainMenuVisibility(false, -1, 0);
        adapter.SetSupplierMenuVisibility(false);
        TheDialogs.CreateChangeGoodsDialog(
            (_, id) =>
            {
                if (id != UIComponent.BUTTON_CANCEL)
                    return;
                if (isMainMenu)
                    adapter.SetMainMenuVisibility(true, UIMainMenu.TAB_MARKET, 0);
                else
                    adapter.SetSupplierMenuVisibility(true);
            },
            wanted: wanted
        );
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
