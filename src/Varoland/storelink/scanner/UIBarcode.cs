namespace Varoland;

/// <summary>The camera, and the product that it shall find.</summary>
public sealed partial class UIBarcode : UIComponent
{
    public const int BUTTON_CLOSE = 0;

    /// <summary>A browser takes its time, in which an impatient hand asks for no second page.</summary>
    const double BROWSER_SECONDS = 2;

    /// <summary>Until then it has come up, or isn't awaited any more.</summary>
    const float NOTICE_SECONDS = 8;

    SceneObject scanning = null!;
    SceneObject instruction = null!;
    SceneObject infoPanel = null!;
    Image product = null!;
    Text productName = null!;
    Button sheet = null!;
    SceneObject sheetOpens = null!;
    Button close = null!;

    public Event<Action> OnBarcodeScannerClosed { get; } = new();

    public BarcodeCamIos ScannerIos { get; } = new();

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(close, () => OnClick(BUTTON_CLOSE));
        Wire(sheet, OpenSheet);
        sheet.PauseSeconds = BROWSER_SECONDS;
        sheet.Object.Active = Endpoints.Home != null;
    }

    /// <summary>
    /// For those who play far from any store: barcodes to print, or to drop onto the window. They are named as the products here are, which
    /// belong to the player's area, whatever flag was chosen since.
    /// </summary>
    void OpenSheet()
    {
        var country = DownloadManager.GetInstance().GetDownloader<EanDownloader>().GetEntity()?.CountryCode ?? TheLanguage.CountryCode;
        string page = new LanguageWebService().GetUri("ean/codes", VaroWebService.QUERY_PARAMETER_COUNTRY_CODE + country).ToString();
        sheetOpens.Active = TheDialogs.OpenPage(page);
        CancelDelay(HideNotice);
        Delay(NOTICE_SECONDS, HideNotice);
    }

    void HideNotice() => sheetOpens.Active = false;

    public void ActivateScanner(EANEntity wanted)
    {
        ScannerIos.Wanted = wanted.Code;
        (product.Picture, productName.Value) = (wanted.Icon, wanted.Name);
        ScannerIos.Init();
        ShowCamera(ScannerIos.HasCamera);
    }

    /// <summary>Beeps: something was read.</summary>
    public void DeactivateScanner()
    {
        TheSounds.Play(SoundTag.FX_MINIGAME_SCAN_COMPLETE);
        ScannerIos.DeactivateScanner();
    }

    /// <summary>Without a camera it says so.</summary>
    void ShowCamera(bool isThere)
    {
        scanning.Active = instruction.Active = isThere;
        infoPanel.Active = !isThere;
    }

    protected override void EachFrame()
    {
        // Systems ask the player only when the camera is about to film.
        if (ScannerIos.IsRefused)
            ShowCamera(false);
    }

    protected override void OnClick(int id)
    {
        base.OnClick(id);
        if (id != BUTTON_CLOSE)
            return;
        OnBarcodeScannerClosed.Tell();
        ScannerIos.DeactivateScanner();
    }
}
