/*
 * Runs one scanning visit, from the check for a nearby store to the coins for each matched
 * barcode. Started hides the views and asks FindObstacle, whose answer lets SetUp either show an
 * error or start the download that fills the pager with a random pick of products. A click on a
 * product leads through Scan to OnBarcodeRecognized, which rewards a match and returns to the
 * pager, or offers the same scan again. Show switches between the views, while m_Infos,
 * m_CurrentIndex and scanned hold the state of the round.
 */
namespace Varoland;

/// <summary>The scanner: products to find in a store, a camera to scan them with, and coins for each.</summary>
public sealed partial class UIScanController : Component
{
    public const int PRODUCT_COUNT = 9;

    const string EXCLAMATION = "Textures/UI/ui_icon_dialog_exclamation";
    const string PEMBY = "Textures/UI/ui_icon_dialog_pemby_sad";
    const float RELOAD_DELAY = 0.5f;

    readonly HashSet<EANEntity> scanned = [];
    List<EANEntity> m_Infos = [];
    UIProductPager m_ProductPager = null!;
    UIBarcode barcodeUi = null!;
    UICountrySelect m_CountrySelect = null!;
    int m_CurrentIndex;
    /// <summary>
    /// Set when products arrive and cleared when the pager is next shown, so the explanation can
    /// wait behind an open country choice.
    /// </summary>
    bool isExplanationDue;
    double m_StartTimeDownload;
    double m_StartTimeScan;
    static TrackingManager Tracking => TrackingManager.GetInstance();

    /// <summary>
    /// Null when the index lies outside the list, as index 0 does before the products have come.
    /// </summary>
    EANEntity? CurrentInfo => m_Infos.ElementAtOrDefault(m_CurrentIndex);

    /// <summary>A player who learns to scan may do so anywhere.</summary>
    static bool IsLesson => TheAchievables.CurrentQuest?.Tag == AchievableTag.TUTORIAL_QUEST_BARCODE_SCAN;

    /// <summary>
    /// Whole milliseconds from a difference in seconds, with the fraction cut off: 1.2345 gives
    /// 1234.
    /// </summary>
    static long Since(double start) => (long)((Time.RealNow - start) * 1000);

    protected override void Started()
    {
        // The views must be in their fields before FindObstacle runs. If the device counts as
        // being in a store, the answer comes within that call and SetUp uses them at once.
        var ui = TheUI!;
        m_ProductPager = ui.Hide<UIProductPager>(CanvasTag.SCREEN)!;
        barcodeUi = ui.Hide<UIBarcode>(CanvasTag.SCREEN)!;
        m_CountrySelect = ui.Hide<UICountrySelect>(CanvasTag.SCREEN)!;
        m_SlotMachine = ui.Hide<UISlotMachine>(CanvasTag.SCREEN)!;
        FindObstacle(obstacle =>
        {
            // A lookup can take many seconds, and the scanner may be gone when it answers.
            if (!IsDestroyed)
                SetUp(obstacle);
        });
    }

    /// <summary>Answers once, with the text that says why there is nothing to scan here, or with none.</summary>
    public static void FindObstacle(Action<string?> answer)
    {
        // IsNearMarket calls back for each store in range, and a lookup that timed out may still
        // report a reading afterwards. The first answer stands and later ones are dropped.
        bool isSettled = false;
        LocationManager
            .GetInstance()
            .IsNearMarket(
                near =>
                {
                    // Of several stores around, one is enough.
                    if (isSettled)
                        return;
                    isSettled = true;
                    // A lookup that worked but found no store has no ErrorMsg, so it ends in the
                    // last case together with Failed. During the lesson every outcome counts as no
                    // obstacle.
                    answer(
                        near.IsNear || IsLesson
                            ? null
                            : near.ErrorMsg switch
                            {
                                LocationManager.ErrorCode.NotEnable => "dialog_location_error_no_permission",
                                LocationManager.ErrorCode.TimeOut => "dialog_location_error_no_signal",
                                _ => "dialog_location_error_no_match",
                            }
                    );
                },
                static () => Host.Current.Log.Info("Search Location Start Search Icon"),
                LocationManager.LOCATION_CHECK_DISTANCE
            );
    }

    void SetUp(string? obstacle)
    {
        Tracking.LogScreen(ScreenName.SCANNER);
        Listen();
        if (obstacle == null)
        {
            m_ProductPager.InitCountryButton();
            m_CountrySelect.Init();
            // m_Infos is still empty here, so no explanation falls due yet; the finished download
            // calls this again with the products.
            InitProductPager();
            Load();
            return;
        }
        // Loaded now for the next visit.
        DownloadManager.GetInstance().StartDownload<EanDownloader>(null, null);
        Scenes.HideLoader(0);
        Tell(obstacle, PEMBY, Leave);
    }

    static void Tell(
        string message,
        string icon,
        Action then,
        string title = "dialog_error_title",
        SoundTag sound = SoundTag.FX_UI_OPEN,
        bool cancelable = true
    ) =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString(title),
            LanguageManager.GetString(message),
            UIDialogDual.MODE_POSTIVE,
            sound,
            icon,
            (_, _) => then(),
            cancelable
        );

    static void Leave() => TheGame.LoadMarket();

    // ---- products ----

    void Load()
    {
        m_StartTimeDownload = Time.RealNow;
        DownloadManager
            .GetInstance()
            .StartDownload<EanDownloader>(
                (_, payload, e) =>
                {
                    // A null payload becomes an empty list, so a failure without products is
                    // recognised by its count.
                    if (!IsDestroyed)
                        OnEANDownloadEvent([.. (payload ?? []).Cast<EANEntity>()], e);
                },
                static (_, progress) => SceneLoader.GetInstance().SetProgress(progress)
            );
    }

    void OnEANDownloadEvent(List<EANEntity> products, DownloadEvent e)
    {
        scanned.Clear();
        m_CurrentIndex = 0;
        // Who plays for prizes meanwhile is left alone: the way from there leads to the market.
        if (m_SlotMachine.IsActive)
        {
            // The explanation that otherwise counts the lesson hangs on the pager, which this path
            // does not show.
            CountLesson();
            return;
        }
        // A failed download may still bring products. Then the round goes on with them and only
        // the tracking says FAIL; without any, the dialog leads to GiveUp.
        if (e == DownloadEvent.FAILED && products.Count == 0)
        {
            m_ProductPager.IsActive = false;
            Scenes.HideLoader(0);
            Tell("dialog_ean_error_message", EXCLAMATION, GiveUp, "dialog_ean_error_title", cancelable: false);
            return;
        }
        // Shuffling comes before taking, so each load picks anew from the whole list: 40 products
        // give 9, and 5 give 5.
        m_Infos = [.. products.Shuffle().Take(PRODUCT_COUNT)];
        Tracking.LogEvent(TrackingCategory.SCANNER, e == DownloadEvent.SUCCESS ? TrackingAction.SUCCESS : TrackingAction.FAIL);
        Tracking.LogTiming(TimingCategoy.SCANNER, TimingName.DOWNLOADTIME, Since(m_StartTimeDownload));
        InitProductPager();
    }

    void InitProductPager()
    {
        m_ProductPager.Init();
        m_ProductPager.InitButtons(m_Infos);
        m_ProductPager.UpdateContent(m_Infos, scanned);
        Scenes.HideLoader(0);
        // Must be set before Show, which reads it. If Show is held back below, it stays set until
        // the pager is next shown.
        isExplanationDue = m_Infos.Count > 0;
        // Whoever chooses a country or writes a code meanwhile finds the products afterwards.
        if (!m_CountrySelect.IsActive && m_GlimmarkPanel is not { IsActive: true })
            Show(m_ProductPager);
    }

    /// <summary>The lesson is to have been here, and to have heard what coins are for.</summary>
    void Explain()
    {
        var helps = TheHelp;
        // Promotion codes exist in Portugal only.
        bool hasCodes = TheGame.UseGlimmark && TheLanguage.Language == Language.PT;
        // With coins, the premium help comes first and its callback leads on to the codes; without
        // coins, only the codes help is left. A false result is taken to mean that nothing is
        // being explained.
        bool isExplaining =
            CashManager.GetValue(Currency.COINS) > 0
                ? helps.Validate(m_ProductPager, HelpTag.PREMIUM_GOODS_5, (_, _) => ExplainCodes())
                : hasCodes && helps.Validate(m_ProductPager, HelpTag.GLIMMARK, static (_, _) => CountLesson());
        // Without anything to explain the lesson counts as learnt.
        if (!isExplaining)
            CountLesson();

        void ExplainCodes()
        {
            if (!hasCodes || !helps.Validate(m_ProductPager, HelpTag.GLIMMARK))
                CountLesson();
        }
    }

    /// <summary>A server that is away must not keep anybody from learning on.</summary>
    void GiveUp()
    {
        // Read before CountLesson, because counting may complete the quest and turn IsLesson
        // false.
        leavesAfterLesson = IsLesson;
        if (IsLesson)
            CountLesson();
        else
            Leave();
    }

    static void CountLesson() => TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_BARCODE_SCAN, 1);

    // ---- scanning ----

    void OnPagerClick(int id)
    {
        if (id == UIProductPager.BUTTON_CLOSE_ID)
        {
            Tracking.LogEvent(TrackingCategory.SCANNER, TrackingAction.PLAYED, TrackingLabel.COINS, scanned.Count);
            Leave();
        }
        else if (id < UIProductPager.PromotionCount)
            SetGlimmarkVisibility(true);
        else if (m_ProductPager.Item(id) is { Disabled: false })
        {
            // Products follow the promotions in the pager's ids: with one promotion, id 3 is
            // m_Infos[2].
            m_CurrentIndex = id - UIProductPager.PromotionCount;
            Scan();
        }
    }

    void Scan()
    {
        // Restarted with each attempt, so after a wrong product the tracked time covers the latest
        // try alone.
        m_StartTimeScan = Time.RealNow;
        Show(barcodeUi);
        barcodeUi.ActivateScanner(CurrentInfo!);
    }

    void OnBarcodeRecognized(BarcodeEvent e)
    {
        if (CurrentInfo is not { } wanted)
            return;
        bool isRight = e.Code == wanted.Code;
        Host.Log.Info($"Barcode regognized: {e.Code} WantedBarcode: {wanted.Code} Barcodes match: {isRight}");
        // Stopped before the pager or the dialog takes over; after a wrong product, Scan activates
        // it again for the same index.
        barcodeUi.DeactivateScanner();
        Tracking.LogEvent(TrackingCategory.SCANNER, isRight ? TrackingAction.SCANSUCCESS : TrackingAction.SCANFAIL);
        Tracking.LogTiming(TimingCategoy.SCANNER, TimingName.PRODUCTSCANTIME, Since(m_StartTimeScan));
        if (isRight)
            Reward(wanted);
        else
            Tell("dialog_barcodegame_wrong_product_message", EXCLAMATION, Scan, sound: SoundTag.FX_UI_NOTIFICATION_ERROR);
    }

    /// <summary>Each product brings its coin once.</summary>
    void Reward(EANEntity product)
    {
        // Comes before the check, so a product scanned again also leads back to the pager, only
        // without coins, points or trophy.
        Show(m_ProductPager);
        if (!scanned.Add(product))
            return;
        CashManager.DoTransaction(Currency.COINS, UIProductPager.ITEM_COUNT, false);
        if (product.IsFairBio)
            CashManager.DoTransaction(Currency.VARO_POINTS, 1, false);
        m_ProductPager.UpdateAmountScanned(scanned.Count);
        m_ProductPager.UpdateContent(m_Infos, scanned);
        TheAchievables.Increment(AchievableTag.TROPHY_TOTAL_BARCODE_SCANS, 1);
    }

    void OnBarcodeScannerClosed()
    {
        Tracking.LogEvent(TrackingCategory.SCANNER, TrackingAction.SCANABORT);
        Show(m_ProductPager);
    }

    /// <summary>What the player opens in place of the products.</summary>
    UIComponent?[] Opened => [barcodeUi, m_CountrySelect, m_SlotMachine, m_GlimmarkPanel];

    /// <summary>The player has opened something.</summary>
    public bool IsChoosing => Opened.Any(static v => v is { IsActive: true });

    /// <summary>One of them at a time.</summary>
    void Show(UIComponent view)
    {
        // Views that are null are skipped. The given view is turned on and the others off, so it
        // has to be one of these to appear.
        foreach (var other in Opened.Append(m_ProductPager))
            other?.IsActive = other == view;
        if (view != m_ProductPager || !isExplanationDue)
            return;
        // Cleared before Explain, so showing the pager again during a help can't start the
        // explanation twice.
        isExplanationDue = false;
        Explain();
    }

    /// <summary>Coins are kept also when the window is closed here.</summary>
    protected override void AppQuitting()
    {
        // Comes before the save, so that whatever it still changes is written too.
        TheDialogs.CollectAll();
        TheGame.Save();
    }
}
