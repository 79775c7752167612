namespace Varoland;

/// <summary>All dialogs, each under a name of its own. Names with Create open at once, names with Show wait for their turn.</summary>
public sealed partial class DialogManager
{
    // ---- questions and texts ----

    public UIDialogDual? CreateDualDialog(
        string? title,
        string? message,
        int mode,
        SoundTag sound = SoundTag.FX_UI_OPEN,
        string? iconResId = null,
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        bool uiSensitive = true,
        bool usePassiveMode = false,
        int maxFontSize = -1
    ) =>
        Open<UIDialogDual>(
            d => d.Init(title, message, mode, OnDialogClick, iconResId, cancelable, usePassiveMode, uiSensitive, maxFontSize),
            listener,
            sound
        );

    /// <summary>Among friends it isn't the internet that is silent, but one of their computers.</summary>
    public static string NoAnswer =>
        Endpoints.Server is { } server
            ? LanguageManager.GetString(ServerSearch.WhySilent, server.Authority)
            : LanguageManager.GetString("dialog_error_no_connection_message");

    public UIDialogDual? CreateNoConnectionDialog(OnDialogClickListener? listener = null) =>
        CreateDualDialog(
            LanguageManager.GetString("dialog_error_no_connection_title"),
            NoAnswer,
            UIDialogDual.MODE_POSTIVE,
            iconResId: "Textures/UI/ui_icon_dialog_exclamation",
            listener: listener
        );

    /// <summary>Something that the player did a while ago didn't reach the server. Said once, however much it was.</summary>
    public void TellOfNoConnection() => WhenFree(ShowNoConnection);

    void ShowNoConnection() => CreateNoConnectionDialog();

    /// <summary>Who asks for the same page again so soon hasn't seen it.</summary>
    const double PAGE_SECONDS = 30;

    (string Link, double At) latestPage = ("", double.NegativeInfinity);

    /// <summary>Shows a page in the browser. If none opens, the player gets the address: systems say that one has also when there is none.</summary>
    public bool OpenPage(string link)
    {
        bool isOpening = Host.Links.Open(link),
            isMissed = latestPage.Link == link && Time.RealNow - latestPage.At < PAGE_SECONDS;
        latestPage = (link, Time.RealNow);
        if (isOpening && !isMissed)
            return true;
        string message = isOpening
            ? $"{LanguageManager.GetString("ui_barcode_sheet_message")} {LanguageManager.GetString("dialog_account_hint_address")}"
            : LanguageManager.GetString("dialog_no_browser_message");
        CreateDualDialog(
            LanguageManager.GetString("dialog_no_browser_title"),
            $"{message}\n\n{link}",
            UIDialogDual.MODE_DUAL,
            iconResId: "Textures/UI/ui_icon_dialog_pemby_sad",
            listener: (_, id) =>
            {
                if (id == UIDialogDual.BUTTON_POSITIVE)
                    Host.Clipboard.Text = link;
            }
        )
            ?.SignYes("copy");
        return isOpening;
    }

    public UIDialogEditText? CreateEditTextDialog(
        string? title,
        string? message,
        string? editHint,
        string? editText,
        SoundTag sound = SoundTag.FX_UI_OPEN,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) => Open<UIDialogEditText>(d => d.Init(title, message, editHint, editText, OnDialogClick, cancelable), listener, sound);

    public UIDialogMultiChoice? CreateMultiChoiceDialog(
        string? title,
        string? message,
        int[] ids,
        string[] iconResIds,
        string[]? tagTexts,
        Color[]? tagTextColors,
        string[]? tagIconResIds,
        string? iconResId,
        OnDialogClickListener? listener = null,
        bool showCancel = true,
        bool cancelable = true,
        bool uiSensitive = true,
        bool usePassiveMode = false,
        SoundTag sound = SoundTag.FX_UI_OPEN
    ) =>
        Open<UIDialogMultiChoice>(
            d =>
                d.Init(
                    title,
                    message,
                    ids,
                    iconResIds,
                    tagTexts,
                    tagTextColors,
                    tagIconResIds,
                    iconResId,
                    OnDialogClick,
                    showCancel,
                    cancelable,
                    uiSensitive,
                    usePassiveMode
                ),
            listener,
            sound
        );

    public UIDialogMultiChoice? CreateMultiChoiceDialog(
        string? title,
        string? message,
        int[] ids,
        string[] iconResIds,
        string? iconResId,
        OnDialogClickListener? listener = null,
        bool showCancel = true,
        bool cancelable = true,
        bool uiSensitive = true,
        bool usePassiveMode = false
    ) =>
        CreateMultiChoiceDialog(
            title,
            message,
            ids,
            iconResIds,
            null,
            null,
            null,
            iconResId,
            listener,
            showCancel,
            cancelable,
            uiSensitive,
            usePassiveMode
        );

    /// <summary>Asks which of the player's two games goes on; the answer tells whether it is the one on this machine.</summary>
    public UIDialogTwoGames? CreateTwoGamesDialog(SaveGameMetaEntity other, Action<bool> answer) =>
        Open<UIDialogTwoGames>(
            d => d.Init(other, OnDialogClick),
            (_, id) =>
            {
                if (id is UIDialogTwoGames.CLOUD_DOWNLOAD or UIDialogTwoGames.CLOUD_UPLOAD)
                    answer(id == UIDialogTwoGames.CLOUD_UPLOAD);
            },
            SoundTag.FX_UI_OPEN
        );

    /// <summary>The listener hears whose game goes on, or nothing for somebody new. Closed without a choice, it hears of nothing.</summary>
    public UIDialogWhoPlays? CreateWhoPlaysDialog(IReadOnlyList<LocalGame> games, Action<LocalGame?> chosen, bool cancelable)
    {
        var question = Open<UIDialogWhoPlays>(
            d => d.Init(games, OnDialogClick, cancelable),
            (_, id) =>
            {
                if (id >= UIDialogWhoPlays.BUTTON_NEW)
                    chosen(id == UIDialogWhoPlays.BUTTON_NEW ? null : games[id - UIDialogWhoPlays.FIRST_GAME]);
            },
            SoundTag.FX_UI_OPEN
        );
        // What comes unasked can't be closed, and a press that was on its way would open somebody else's market.
        if (question != null && !cancelable)
            StartRoutine(Shield(question.Object, SURPRISE_SECONDS));
        return question;
    }

    /// <summary>Whoever has begun nothing yet has nothing to show.</summary>
    public UIDialogDual? CreateStartOverDialog(LocalGame? game, OnDialogClickListener listener) =>
        game == null
            ? CreateDualDialog(
                LanguageManager.GetString("dialog_reset_game_title"),
                LanguageManager.GetString("dialog_reset_game_message"),
                UIDialogDual.MODE_FINAL,
                SoundTag.FX_UI_NOTIFICATION_ERROR,
                "Textures/UI/ui_icon_dialog_question",
                listener
            )
            : Open<UIDialogStartOver>(d => d.Init(game, OnDialogClick), listener, SoundTag.FX_UI_NOTIFICATION_ERROR);

    /// <summary>An account is new, and a market was played here before. The listener hears whether that goes with the account.</summary>
    public UIDialogDual? CreateWhoseMarketDialog(Action<bool> isOwn)
    {
        var question = CreateDualDialog(
            LanguageManager.GetString("dialog_whose_market_title"),
            LanguageManager.GetString("dialog_whose_market_message"),
            UIDialogDual.MODE_CHOICE,
            listener: (_, id) => isOwn(id == UIDialogDual.BUTTON_POSITIVE),
            cancelable: false,
            usePassiveMode: true
        );
        question?.NameAnswers("dialog_whose_market_button_mine", "dialog_whose_market_button_new");
        // Whoever comes back from the browser clicks into the window first.
        if (question != null)
            StartRoutine(Shield(question.Object, SURPRISE_SECONDS));
        return question;
    }

    /// <summary>
    /// Only a later version can go on with what was played elsewhere. Whoever doesn't close the game to update it goes on with the one on this
    /// machine.
    /// </summary>
    public UIDialogDual? CreateNewerGameDialog(Action goOn)
    {
        var question = CreateDualDialog(
            LanguageManager.GetString("dialog_newer_game_title"),
            LanguageManager.GetString("dialog_newer_game_message"),
            UIDialogDual.MODE_DUAL,
            iconResId: "Textures/UI/ui_icon_dialog_exclamation",
            listener: (_, id) =>
            {
                if (id == UIDialogDual.BUTTON_POSITIVE)
                    Host.Quit();
                else
                    goOn();
            },
            cancelable: false,
            usePassiveMode: true
        );
        question?.NameAnswers("dialog_newer_game_button_close", "dialog_newer_game_button_play");
        return question;
    }

    /// <summary>A list of countries; of all that the game supports when none are given.</summary>
    public UIDialogLanguageSelect? CreateLanguageSelectDialog(
        OnDialogClickListener? listener = null,
        List<Language>? languages = null,
        bool cancelable = true
    ) =>
        Open<UIDialogLanguageSelect>(
            d =>
            {
                d.Init(OnDialogClick, cancelable);
                d.Activate(languages, showText: true, useCountry: true);
            },
            listener,
            cancels: Normal
        );

    public UIDialogLanguageSelectIcons? CreateLanguageSelectDialogIcons(
        OnDialogClickListener? listener = null,
        List<Language>? languages = null,
        bool cancelable = true
    ) =>
        Open<UIDialogLanguageSelectIcons>(
            d =>
            {
                d.Init(OnDialogClick, cancelable);
                d.Activate(languages);
            },
            listener,
            cancels: Normal
        );

    public UIDialogScrollText? CreateScrollTextDialog(string key, OnDialogClickListener? listener = null) =>
        Open<UIDialogScrollText>(d => d.Init(key, OnDialogClick), listener, cancels: Normal);

    // ---- the mascot ----

    /// <summary>A bubble of the mascot. It comes before ordinary dialogs; a reward alone, or one for old goods, stays before it.</summary>
    public UIDialogHelp? CreateHelpDialog(
        HelpEntity entity,
        SoundTag sound,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        Element? about = null
    )
    {
        var dialog = Open<UIDialogHelp>(d => d.Init(entity, OnDialogClick, cancelable, about), listener, sound, cancels: []);
        if (!IsDialogShown(DIALOG_TYPE_NORMAL) || entity.Item is HelpTag.ELEMENTS_9 or HelpTag.ELEMENTS_10)
            this[DIALOG_TYPE_REWARD]?.Object.MoveToFront();
        return dialog;
    }

    public UIDialogSlideShow? CreateSlideShowDialog(
        SlideShowTag type,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        bool usePassiveMode = false
    ) => Open<UIDialogSlideShow>(d => d.Init(type, OnDialogClick, cancelable, usePassiveMode), listener);

    public UIDialogPemby? CreatePembyDialog(
        string title,
        string message,
        string button,
        SoundTag sound = SoundTag.FX_UI_OPEN,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) => Open<UIDialogPemby>(d => d.Init(title, message, button, OnDialogClick, cancelable), listener, sound);

    public UIDialogPemby? CreateMarketUpgradeDialog(
        Market market,
        SoundTag sound,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) => Open<UIDialogPemby>(d => d.Init(market, OnDialogClick, cancelable), listener, sound);

    // ---- the market ----

    public UIDialogQuest? CreateQuestDialog(QuestEntity quest, OnDialogClickListener? listener = null) =>
        Open<UIDialogQuest>(d => d.Init(quest, OnDialogClick), listener, SoundTag.FX_UI_OPEN);

    public UIDialogDailyReward? CreateDailyRewardDialog(
        int presentDay,
        bool claimed,
        Action<UIDialogDailyRewardItem>? onClaimEventListener = null,
        OnDialogClickListener? listener = null,
        int[]? missedDays = null
    ) =>
        Open<UIDialogDailyReward>(
            d => d.Init(presentDay, claimed, onClaimEventListener, OnDialogClick, missedDays ?? []),
            listener,
            SoundTag.FX_UI_OPEN
        );

    public UIDialogChangeGoods? CreateChangeGoodsDialog(
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        Quantity? wanted = null,
        Action? gone = null
    ) =>
        Open<UIDialogChangeGoods>(
            d =>
            {
                d.Init(OnDialogClick, cancelable, usePassiveMode: true);
                d.Offer(wanted ?? new(UIDialogChangeGoods.Currencies[0], 0), gone);
            },
            listener
        );

    /// <summary>Says what a price still wants, and leads to the exchange if that brings it.</summary>
    public UIDialogMissing? CreateMissingDialog(Quantity price, Action exchange) =>
        Open<UIDialogMissing>(
            d => d.Init(price, OnDialogClick),
            (_, id) =>
            {
                if (id == UIDialogMissing.BUTTON_EXCHANGE)
                    exchange();
            },
            SoundTag.FX_UI_NOTIFICATION_ERROR
        );

    public UIDialogStaff? CreateStaffDialog(Quantity[] costs, OnDialogClickListener? listener = null, bool cancelable = true) =>
        Open<UIDialogStaff>(d => d.Init(costs, OnDialogClick, cancelable), listener);

    public UIDialogStaffManager? CreateStaffManagerDialog(OnDialogClickListener? listener = null, bool cancelable = true) =>
        Open<UIDialogStaffManager>(d => d.Init(OnDialogClick, ThePeople.Staff, cancelable), listener, cancels: Normal);

    public UIDialogEarnings? CreateEarningsDialog(Quantity[] reward, OnDialogClickListener? listener = null) =>
        Open<UIDialogEarnings>(d => d.Init(reward, OnDialogClick), listener, cancels: Normal);

    /// <summary>All about a store; tells whether the player moved there.</summary>
    public UIDialogStoreEntryDetail? CreateStoreEntryDetailDialog(
        string storeCode,
        Action<bool>? setLayoutDirty,
        OnDialogClickListener? listener = null
    ) =>
        Open<UIDialogStoreEntryDetail>(
            d => d.InitDetailView(storeCode, setLayoutDirty, OnDialogClick),
            listener,
            SoundTag.FX_UI_OPEN,
            cancels: [DIALOG_TYPE_NORMAL, DIALOG_TYPE_REWARD, DIALOG_TYPE_OVERLAY]
        );

    // ---- small games ----

    public UIDialogMatch3Game? CreateMatch3GameDialog(
        int type,
        ProductGroup productGroup,
        int productIndex,
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        int duration = 0,
        int reward = 1,
        int score = 0,
        int goal = 0
    ) =>
        Open<UIDialogMatch3Game>(
            d => d.Init(type, productGroup, productIndex, reward, OnDialogClick, cancelable, duration, score, goal),
            listener
        );

    public UIDialogQuizGame? CreateQuizGameDialog(
        int type,
        int reward = 0,
        PresentTag present = PresentTag.NONE,
        QuizMatchEntity? quizMatch = null,
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        int duration = 0
    ) => Open<UIDialogQuizGame>(d => d.Init(type, reward, present, quizMatch, OnDialogClick, cancelable, duration), listener);

    public UIDialogBlockGame? CreateBlockGameDialog(
        int type,
        int reward,
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        int duration = 0
    ) => Open<UIDialogBlockGame>(d => d.Init(type, reward, OnDialogClick, cancelable, duration), listener);

    public UIDialogBakingGame? CreateBakingGameDialog(
        int type,
        int productIndex,
        int reward = 0,
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        int duration = 0
    ) => Open<UIDialogBakingGame>(d => d.Init(type, productIndex, reward, OnDialogClick, cancelable, duration), listener);

    // ---- players ----

    public UIDialogAccount? CreateAccountDialog(
        OnDialogClickListener? listener = null,
        Action? onErrorListener = null,
        bool cancelable = false
    ) => Open<UIDialogAccount>(d => d.Init(OnDialogClick, onErrorListener, cancelable), listener, SoundTag.FX_UI_OPEN);

    public UIDialogProfile? CreateProfileDialog(OnDialogClickListener? listener = null, bool cancelable = false) =>
        Open<UIDialogProfile>(d => d.Init(OnDialogClick, cancelable), listener, SoundTag.FX_UI_OPEN);

    public UIDialogTrade? CreateTradeDialog(
        int type,
        PlayerEntity? player = null,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) => Open<UIDialogTrade>(d => d.Init(type, player, OnDialogClick, cancelable), listener);

    public UIDialogAddFriends? CreateAddFriendsDialog(
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        bool forceFriendship = false
    ) => Open<UIDialogAddFriends>(d => d.Init(OnDialogClick, cancelable, forceFriendship), listener);

    /// <summary>One market in figures, or two side by side.</summary>
    public UIDialogPlayerDetails? CreatePlayerDetailsDialog(PlayerEntity[] players, OnDialogClickListener? listener = null) =>
        Open<UIDialogPlayerDetails>(d => d.Init(players, OnDialogClick), listener, SoundTag.FX_UI_OPEN);

    // ---- what was won, and what waits for its turn ----

    /// <summary>Shows a present and gives what is in it when the dialog goes.</summary>
    public void ShowRewardDialog(Quantity[] rewards, OnDialogClickListener? listener = null, bool cancelable = false) =>
        Queue<UIDialogReward>(d => d.Init(rewards, OnDialogClick, cancelable), listener);

    public void ShowRewardDialog(
        AchievableEntity achievable,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        Component? about = null,
        Patience patience = Patience.NONE
    ) => Queue<UIDialogReward>(d => d.Init(achievable, OnDialogClick, cancelable), listener, about, patience);

    /// <summary>What a special event has brought: a present of some size, which comes afterwards, or what it says itself.</summary>
    public void ShowRewardDialog(
        SpecialEvent specialEvent,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        Component? about = null
    ) => ShowRewardDialog(specialEvent.GetPresentTag(), specialEvent, listener, cancelable, about);

    public void ShowRewardDialog(
        PresentTag present,
        SpecialEvent specialEvent,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        Component? about = null
    )
    {
        string message = LanguageManager.GetString("dialog_special_event_success_message", specialEvent.GetTitle());
        Quantity[] reward = present == PresentTag.NONE ? specialEvent.GetReward() : [];
        CashManager.GetInstance().TakeWrapped(reward);
        Queue<UIDialogReward>(
            d =>
            {
                if (present == PresentTag.NONE)
                    d.Init(message, reward, OnDialogClick, cancelable, isBooked: true);
                else
                    d.Init(message, present, OnDialogClick, cancelable);
            },
            listener,
            about,
            Patience.MIDDLE
        );
    }

    /// <summary>A wrapped present. The wallet has what is in it at once, whatever is read before the box comes.</summary>
    public void ShowPresentDialog(
        Quantity[] rewards,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        bool uiSensitive = false
    )
    {
        CashManager.GetInstance().TakeWrapped(rewards);
        Queue<UIDialogPresent>(d => d.Init(rewards, OnDialogClick, cancelable, uiSensitive), listener, cancels: Reward);
    }

    public void ShowPresentDialog(
        PresentTag type,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        bool uiSensitive = false
    ) => ShowPresentDialog(UIDialogPresent.GetReward(type), listener, cancelable, uiSensitive);

    public void ShowSuccessDialog(
        string spriteResId,
        EffectTag? effectTag = null,
        Action? action = null,
        bool playSound = true,
        float duration = DEFAULT_SUCCESS_DIALOG_DURATION
    ) => Queue<UIDialogSuccess>(d => d.Init(OnDialogClick, spriteResId, effectTag, action, duration, playSound), cancels: Reward);

    public void ShowSpecialEventDialog(
        SpecialEvent specialEvent,
        int type,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) => Queue<UIDialogSpecialEvent>(d => d.Init(specialEvent, type, OnDialogClick, cancelable), listener, about: specialEvent);

    public void ShowAdDialog(
        IReadOnlyList<VideoAdService.JsonCommercialVideo> films,
        Action<string> onAdVideoFinished,
        Action<UIDialogAD.ClosedType> onCommercialDialogClosed
    ) => Queue<UIDialogAD>(d => d.Init(OnDialogClick, films, onAdVideoFinished, onCommercialDialogClosed), cancels: Normal);
}
