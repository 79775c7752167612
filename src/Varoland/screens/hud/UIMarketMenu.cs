/*
 * Runs the menu with the cards for scanning, for the prize machine and, if it was built, for
 * codes. Init turns the press of each button into OnClick with its id; OnResume then reads the
 * coins and decides how the slot card looks. A disabled card is only painted differently: its
 * button stays wired.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Where coins come from and where they go: the scanner and the prize machine.</summary>
public sealed partial class UIMarketMenu : UIComponent
{
    public const int BUTTON_SCAN = 1;
    public const int BUTTON_SLOT = 2;
    public const int BUTTON_CODE = 3;

    Button beside = null!;
    Button close = null!;
    Text coins = null!;
    Button scan = null!;
    Image scanPicture = null!;
    Button slot = null!;
    Image slotPicture = null!;
    LocalizedText slotWords = null!;
    Button? code;
    bool isInitialized;

    /// <summary>
    /// Asks the CashManager at each call, so it follows the balance without being told: one coin is
    /// enough, zero gives false.
    /// </summary>
    public static bool SlotButtonEnabled => CashManager.GetValue(Currency.COINS) > 0;
    public bool ScanButtonEnabled { get; private set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(beside, () => OnClick(BUTTON_CANCEL));
        Wire(close, () => OnClick(BUTTON_CANCEL));
        Wire(scan, () => OnClick(BUTTON_SCAN));
        Wire(slot, () => OnClick(BUTTON_SLOT));
        if (code != null)
            Wire(code, () => OnClick(BUTTON_CODE));
        // Scanning starts out as possible; only SetBarcodeButtonActive changes that.
        SetBarcodeButtonActive(true);
        // Set before base.Init, so that an OnResume raised from there already fills in the coins.
        isInitialized = true;
        base.Init(canvas, active);
    }

    /// <summary>Also after a moment away: coins may have come meanwhile.</summary>
    protected internal override void OnResume()
    {
        base.OnResume();
        if (!isInitialized)
            return;
        coins.Value = CashManager.GetValue(Currency.COINS).ToString("N0", CultureInfo.CurrentCulture);
        SetSlotMachineButtonEnabled(SlotButtonEnabled);
    }

    /// <summary>
    /// Coming back to the app takes the same way as a resume, but only while the menu is active.
    /// </summary>
    protected override void AppPaused(bool isPaused)
    {
        if (!isPaused && IsActive)
            OnResume();
    }

    public void SetBarcodeButtonActive(bool active)
    {
        ScanButtonEnabled = active;
        Look(scanPicture, active);
    }

    /// <summary>
    /// Keeps no flag, unlike the scanner: the state is SlotButtonEnabled, and this only brings
    /// picture and words into line with it.
    /// </summary>
    public void SetSlotMachineButtonEnabled(bool enabled)
    {
        Look(slotPicture, enabled);
        slotWords.Key = enabled ? "ui_market_menu_btn_game" : "ui_market_menu_btn_game_disabled";
    }

    /// <summary>What can't be done now is pale, and says why when it is pressed.</summary>
    static void Look(Image picture, bool isEnabled) =>
        (picture.Grey, picture.Color) = isEnabled ? (0, Color.White) : (1, Color.White.WithAlpha(0.5f));
}
