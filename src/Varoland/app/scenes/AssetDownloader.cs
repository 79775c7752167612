namespace Varoland;

/// <summary>
/// Starts the game behind the splash picture: finds out where the player lives and what may be reported, once, then loads what stores tell,
/// and begins.
/// </summary>
public sealed class AssetDownloader : Component
{
    public const string KEY_IMPRESSUM = "ui_main_menu_more_impress_text";
    const string KEY_MORE_DATA = "ui_main_menu_more_data_text";
    const string KEY_MORE_DATA_HOME = "ui_main_menu_more_home_data_text";
    const string KEY_CONSENT = "dialog_tracking_permission_message";
    const string KEY_CONSENT_HOME = "dialog_tracking_permission_message_home";

    public const float SPLASH_SCREEN_DURATION = 3;

    /// <summary>Nothing in the game waits for the products of stores, so a slow network must not keep anybody.</summary>
    const float LONGEST_DOWNLOAD = 6;

    const string TEXTS_ACCEPTED = "DqGvrCdvn0";
    const string CONSENT_LANGUAGE = "Tracking_Language";
    const string CONSENT_TO_SENDING = "Tracking_Sending";
    const int CONSENT_FONT_SIZE = 22;

    /// <summary>What has to be there before the first market is.</summary>
    public static object[] UsedScriptables => [ContentReader.Read<MarketDataScriptable>("Scriptables/LevelData")[0]];

    bool isOver;
    bool isCaughtUp;

    /// <summary>The large picture. It takes a moment to draw, so the window opens without it.</summary>
    public required SceneObject Splash { get; init; }

    /// <summary>The game's name, which makes room for questions.</summary>
    public required SceneObject Title { get; init; }

    /// <summary>Draws ahead what comes after the splash picture.</summary>
    public required Action Prepare { get; init; }

    protected override void Created() => Splash.Active = Title.Active = false;

    protected override void Started()
    {
        StartRoutine(ShowPicture());
        // The window shows something before anything is asked.
        if (Scenes.Current != Scene.MARKET)
            Delay(0, Begin);
    }

    void Begin()
    {
        ServerSearch.GoOn();
        if (IsCountryKnown)
            CheckTrackingPermission();
        else
            SetLanguage();
    }

    IEnumerator<Wait> ShowPicture()
    {
        const float fadeSeconds = 0.35f;
        yield return Wait.Frame;
        yield return Wait.Frame;
        var group = Splash.GetOrAdd<CanvasGroup>();
        group.Alpha = 0.01f;
        Splash.Active = true;
        if (Host.Screen.IsLive)
        {
            yield return Wait.Frame;
            yield return Wait.Until(() => Host.Rasters.Pending == 0);
        }
        Splash.Tween(fadeSeconds, t => group.Alpha = 0.01f + 0.99f * t, "easeOutQuad");
    }

    // ---- where the player lives ----

    /// <summary>The player chose, and has not moved since to where another language is asked for.</summary>
    static bool IsCountryKnown
    {
        get
        {
            var languages = TheLanguage;
            var (system, language) = (LanguageManager.GetSystemCountryCode(), languages.Language);
            return TheOptions.GetBool(UIDialogLanguageSelectIcons.CONFIRMED)
                && (system != CountryCode.HU || language == Language.HU)
                && (system != CountryCode.LT || language == Language.LT)
                && languages.OfferedLanguages.Contains(language)
                && languages.AreaCountryCode != null;
        }
    }

    public void SetLanguage() => LocationManager.GetInstance().GetLocationAsync(new() { OnLocation = OnLocation });

    void OnLocation(LocationManager.LocationData place)
    {
        if (place.ErrorCode == LocationManager.ErrorCode.Successful)
        {
            Geocoding.FindCountry(place.Latitude, place.Longitude, OnCountry);
            return;
        }
        Host.Log.Info("Didn't get Location");
        UseKnownArea();
    }

    internal void OnCountry(string? code)
    {
        // Only countries that are called like a language are recognised; all others are asked for.
        if (!Enum.TryParse(code, ignoreCase: true, out Language found))
            AskForLanguage();
        else if (TheLanguage is var languages && languages.SupportedLanguages.Contains(found))
        {
            Host.Log.Info($"FoundAreaCountry: {found}");
            languages.AreaCountryCode = found;
            CheckTrackingPermission();
        }
        else
            UseKnownArea();
    }

    void UseKnownArea()
    {
        if (TheLanguage.AreaCountryCode != null)
            CheckTrackingPermission();
        else
            AskForLanguage();
    }

    void AskForLanguage() => TheDialogs.CreateLanguageSelectDialog((_, _) => CheckTrackingPermission());

    // ---- what the player agrees to ----

    /// <summary>
    /// Asked once. A yes doesn't count to words in another language, which may not have been understood, nor to counts that stayed here
    /// while now somebody gets them.
    /// </summary>
    static bool IsConsentKnown =>
        TheOptions.GetBool(Option.TRACKING_NOTICED)
        && (
            !Tracking.CanSend
            || (
                TheOptions.GetString(CONSENT_LANGUAGE, SpokenLanguage) == SpokenLanguage
                && (!Tracking.HasListener || TheOptions.GetBool(CONSENT_TO_SENDING, !Endpoints.IsHome))
            )
        );

    static TrackingManager Tracking => TrackingManager.GetInstance();

    static string SpokenLanguage => TheLanguage.Language.GetResourceCode()![..2];

    void CheckTrackingPermission()
    {
        if (IsConsentKnown)
        {
            CheckLanguage();
            return;
        }
        bool isSent = Tracking.HasListener;
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_tracking_permission_title"),
            LanguageManager.GetString(isSent ? KEY_CONSENT : KEY_CONSENT_HOME),
            UIDialogDual.MODE_CHOICE,
            listener: (_, id) =>
            {
                TheOptions.SetBool(Option.TRACKING_NOTICED, true);
                TheOptions.SetString(CONSENT_LANGUAGE, SpokenLanguage);
                TheOptions.SetBool(CONSENT_TO_SENDING, isSent);
                Tracking.CanSend = id == UIDialogDual.BUTTON_POSITIVE;
                CheckLanguage();
            },
            maxFontSize: CONSENT_FONT_SIZE
        );
    }

    /// <summary>Two countries have a question of their own.</summary>
    public void CheckLanguage()
    {
        Tracking.LogStart();
        var (dialogs, language) = (TheDialogs, TheLanguage.Language);
        if (language == Language.RO && !TheOptions.GetBool(TEXTS_ACCEPTED))
            dialogs.CreateScrollTextDialog(KEY_IMPRESSUM, (_, _) =>
                dialogs.CreateScrollTextDialog(Endpoints.IsHome ? KEY_MORE_DATA_HOME : KEY_MORE_DATA, (_, _) =>
                {
                    TheOptions.SetBool(TEXTS_ACCEPTED, true);
                    ShowSplashScreen();
                })
            );
        else if (language == Language.GA)
            dialogs.CreateLanguageSelectDialog((_, _) => ShowSplashScreen(), [Language.EN, Language.GA]);
        else
            ShowSplashScreen();
    }

    // ---- loading ----

    void ShowSplashScreen()
    {
        Title.Active = true;
        StartRoutine(Download());
    }

    IEnumerator<Wait> Download()
    {
        const float forItself = 1.4f;
        var search = ServerSearch.Begin();
        ResourceManager.DeleteOverride(TheLanguage.Language);
        yield return Wait.Seconds(forItself);
        if (Host.Screen.IsLive)
            ReadAhead();
        if (Host.Screen.IsLive && TheGame.IsIntroPending)
            Prepare();
        yield return Wait.Seconds(SPLASH_SCREEN_DURATION - forItself);
        Scenes.ShowLoader();
        search?.End();
        CloudSaveManager
            .GetInstance()
            .CatchUp(() =>
            {
                isCaughtUp = true;
                if (isOver)
                    TheGame.StartGame();
            });
        if (TheLanguage.AreaCountryCode is { } area)
        {
            var country = LanguageManager.GetCountryCode(area);
            GeoLocationDownloader.GetInstance().Load(country);
            HomeBranchDownloader.GetInstance().Load(country);
        }
        // The game's own server has just begun to start, and is needed later only. Nobody waits for one that is silent.
        Delay(Endpoints.IsHome || ServerSearch.IsSilent ? 0 : LONGEST_DOWNLOAD, StartGame);
        DownloadManager.GetInstance().StartDownload<EanDownloader>((_, _, _) => StartGame(), (_, progress) => OnDownloadProgress(progress));
    }

    /// <summary>Nothing moves now, so nobody sees that this takes longer than a frame. The market needs it as soon as it opens.</summary>
    static void ReadAhead()
    {
        var content = TheLists;
        content.ReadAll();
        // Learning the fields of all records takes ten times as long as reading a market.
        SaveFormat.Read<MarketEntity>(SaveFormat.Write(content.Markets[0]));
    }

    void OnDownloadProgress(float progress)
    {
        if (!isOver)
            SceneLoader.GetInstance().SetProgress(progress);
    }

    void StartGame()
    {
        if (isOver || IsDestroyed)
            return;
        isOver = true;
        if (isCaughtUp)
            TheGame.StartGame();
    }
}
