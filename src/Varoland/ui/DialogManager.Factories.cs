namespace Varoland;

/// <summary>One operation for each dialog of the game. Names with Create open at once, names with Show wait for their turn.</summary>
public sealed partial class DialogManager
{
    static readonly int[] Normal = [DIALOG_TYPE_NORMAL];
    static readonly int[] NormalAndReward = [DIALOG_TYPE_NORMAL, DIALOG_TYPE_REWARD];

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
            NormalAndReward,
            d => d.Init(title, message, mode, OnDialogClick, iconResId, cancelable, usePassiveMode, uiSensitive, maxFontSize),
            listener,
            sound
        );

    public UIDialogDual? CreateNoConnectionDialog(OnDialogClickListener? listener = null) =>
        CreateDualDialog(
            LanguageManager.GetString("dialog_error_no_connection_title"),
            LanguageManager.GetString("dialog_error_no_connection_message"),
            UIDialogDual.MODE_POSTIVE,
            SoundTag.FX_UI_OPEN,
            "Textures/UI/ui_icon_dialog_exclamation",
            listener
        );

    /// <summary>Shows a page in the browser, or says that none has opened.</summary>
    public bool OpenPage(string link)
    {
        if (Host.Links.Open(link))
            return true;
        CreateDualDialog(
            LanguageManager.GetString("dialog_no_browser_title"),
            LanguageManager.GetString("dialog_no_browser_message"),
            UIDialogDual.MODE_POSTIVE,
            iconResId: "Textures/UI/ui_icon_dialog_pemby_sad"
        );
        return false;
    }

    /// <summary>Something that the player did a while ago didn't reach the server. Said once, however much it was.</summary>
    public void TellOfNoConnection() => WhenFree(ShowNoConnection);

    void ShowNoConnection() => CreateNoConnectionDialog();

    public UIDialogEditText? CreateEditTextDialog(
        string? title,
        string? message,
        string? editHint,
        string? editText,
        SoundTag sound = SoundTag.FX_UI_OPEN,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) =>
        Open<UIDialogEditText>(
            NormalAndReward,
            d => d.Init(title, message, editHint, editText, OnDialogClick, cancelable),
            listener,
            sound
        );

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
            NormalAndReward,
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

    /// <summary>A list of countries; of all that the game supports when none are given.</summary>
    public UIDialogLanguageSelect? CreateLanguageSelectDialog(
        OnDialogClickListener? listener = null,
        List<Language>? languages = null,
        bool cancelable = true
    ) =>
        Open<UIDialogLanguageSelect>(
            Normal,
            d =>
            {
                d.Init(OnDialogClick, cancelable);
                d.Activate(languages, showText: true, useCountry: true);
            },
            listener
        );

    public UIDialogLanguageSelectIcons? CreateLanguageSelectDialogIcons(
        OnDialogClickListener? listener = null,
        List<Language>? languages = null,
        bool cancelable = true
    ) =>
        Open<UIDialogLanguageSelectIcons>(
            Normal,
            d =>
            {
                d.Init(OnDialogClick, cancelable);
                d.Activate(languages);
            },
            listener
        );

    public UIDialogScrollText? CreateScrollTextDialog(string key, OnDialogClickListener? listener = null) =>
        Open<UIDialogScrollText>(Normal, d => d.Init(key, OnDialogClick), listener);

    /// <summary>A bubble of the mascot. It comes before ordinary dialogs; a reward alone, or one for old goods, stays before it.</summary>
    public UIDialogHelp? CreateHelpDialog(
        HelpEntity entity,
        SoundTag sound,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        Element? about = null
    )
    {
        var dialog = Open<UIDialogHelp>([], d => d.Init(entity, OnDialogClick, cancelable, about), listener, sound);
        if (!IsDialogShown(DIALOG_TYPE_NORMAL) || entity.Item is HelpTag.ELEMENTS_9 or HelpTag.ELEMENTS_10)
            this[DIALOG_TYPE_REWARD]?.Object.MoveToFront();
        return dialog;
    }

    public UIDialogSlideShow? CreateSlideShowDialog(
        SlideShowTag type,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        bool usePassiveMode = false
    ) => Open<UIDialogSlideShow>(NormalAndReward, d => d.Init(type, OnDialogClick, cancelable, usePassiveMode), listener);

    public UIDialogPemby? CreatePembyDialog(
        string title,
        string message,
        string button,
        SoundTag sound = SoundTag.FX_UI_OPEN,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) => Open<UIDialogPemby>(NormalAndReward, d => d.Init(title, message, button, OnDialogClick, cancelable), listener, sound);

    public UIDialogPemby? CreateMarketUpgradeDialog(
        Market market,
        SoundTag sound,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) => Open<UIDialogPemby>(NormalAndReward, d => d.Init(market, OnDialogClick, cancelable), listener, sound);

    public UIDialogDailyReward? CreateDailyRewardDialog(
        int presentDay,
        bool claimed,
        Action<UIDialogDailyRewardItem>? onClaimEventListener = null,
        OnDialogClickListener? listener = null
    ) =>
        Open<UIDialogDailyReward>(
            NormalAndReward,
            d => d.Init(presentDay, claimed, onClaimEventListener, OnDialogClick),
            listener,
            SoundTag.FX_UI_OPEN
        );

    public UIDialogChangeGoods? CreateChangeGoodsDialog(
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        Currency? wanted = null
    ) =>
        Open<UIDialogChangeGoods>(
            NormalAndReward,
            d =>
            {
                d.Init(OnDialogClick, cancelable, usePassiveMode: true);
                d.Offer(wanted ?? UIDialogChangeGoods.Currencies[0]);
            },
            listener
        );

    public UIDialogStaff? CreateStaffDialog(Quantity[] costs, OnDialogClickListener? listener = null, bool cancelable = true) =>
        Open<UIDialogStaff>(NormalAndReward, d => d.Init(costs, OnDialogClick, cancelable), listener);

    public UIDialogStaffManager? CreateStaffManagerDialog(OnDialogClickListener? listener = null, bool cancelable = true) =>
        Open<UIDialogStaffManager>(NormalAndReward, d => d.Init(OnDialogClick, ThePeople.Staff, cancelable), listener);

    public UIDialogEarnings? CreateEarningsDialog(Quantity[] reward, OnDialogClickListener? listener = null) =>
        Open<UIDialogEarnings>(Normal, d => d.Init(reward, OnDialogClick), listener);

    /// <summary>All about a store; tells whether the player moved there.</summary>
    public UIDialogStoreEntryDetail? CreateStoreEntryDetailDialog(
        string storeCode,
        Action<bool>? setLayoutDirty,
        OnDialogClickListener? listener = null
    ) =>
        Open<UIDialogStoreEntryDetail>(
            [DIALOG_TYPE_NORMAL, DIALOG_TYPE_REWARD, DIALOG_TYPE_OVERLAY],
            d => d.InitDetailView(storeCode, setLayoutDirty, OnDialogClick),
            listener,
            SoundTag.FX_UI_OPEN
        );

    /// <summary>Shows a present and gives what is in it when the dialog goes.</summary>
    public void ShowRewardDialog(Quantity[] rewards, OnDialogClickListener? listener = null, bool cancelable = false) =>
        Queue<UIDialogReward>(NormalAndReward, d => d.Init(rewards, OnDialogClick, cancelable), listener);

    public void ShowRewardDialog(
        AchievableEntity achievable,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        Component? about = null,
        Patience patience = Patience.NONE
    ) => Queue<UIDialogReward>(NormalAndReward, d => d.Init(achievable, OnDialogClick, cancelable), listener, about, patience);

    // What brings nothing to decide is no reason to stop the player. From elsewhere they hear of it in the market.

    public void TellOfTrophy(AchievableEntity trophy) =>
        TellAside((banner, play) => banner.ShowTrophy(trophy, () => play.SetMainMenuVisibility(true, UIMainMenu.TAB_TROPHIES, 0)));

    /// <param name="told">What comes next can be spoken of only now.</param>
    public void TellOfQuest(QuestEntity quest, Action told) =>
        TellAside(
            (banner, play) =>
            {
                banner.ShowQuest(quest, () => play.SetMainMenuVisibility(true, UIMainMenu.TAB_QUESTS, 0));
                told();
            }
        );

    public void TellOfFilms(Action watch) => TellNews("present", "dialog_video", watch);

    /// <summary>The browser may come up slowly, or behind the game.</summary>
    public void TellOfBrochure(string link) => TellNews("pemby", "dialog_brochure", () => OpenPage(link));

    void TellNews(string icon, string text, Action pressed) =>
        TellAside(
            (banner, _) =>
                banner.ShowNews(
                    SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_dialog_" + icon),
                    LanguageManager.GetString(text + "_title"),
                    LanguageManager.GetString(text + "_message"),
                    pressed
                )
        );

    public void TellOfPost(ReceivedNotification message, string icon) =>
        TellAside(
            (banner, play) =>
                banner.ShowNews(SpriteLoader.GetInstance().TryGetSprite(icon), message.Title, message.Text, () =>
                    play.SetSocialMenuVisibility(true, UISocialMenu.TAB_INBOX, 0)
                )
        );

    void TellAside(Action<UIBanner, UIMarketAdapter> show) =>
        WhenFree(
            () =>
            {
                if (Play is { MarketMain: { } main } play)
                    show(main.Banner, play);
            },
            Patience.ASIDE
        );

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
            NormalAndReward,
            d =>
            {
                if (present == PresentTag.NONE)
                    d.Init(message, reward, OnDialogClick, cancelable, isBooked: true);
                else
                    d.Init(message, present, OnDialogClick, cancelable);
            },
            listener,
            about,
            Patience.SHORT
        );
    }

    public void ShowSpecialEventDialog(
        SpecialEvent specialEvent,
        int type,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) =>
        Queue<UIDialogSpecialEvent>(
            NormalAndReward,
            d => d.Init(specialEvent, type, OnDialogClick, cancelable),
            listener,
            about: specialEvent
        );

    public void ShowAdDialog(
        IReadOnlyList<VideoAdService.JsonCommercialVideo> films,
        Action<string> onAdVideoFinished,
        Action<UIDialogAD.ClosedType> onCommercialDialogClosed
    ) => Queue<UIDialogAD>(Normal, d => d.Init(OnDialogClick, films, onAdVideoFinished, onCommercialDialogClosed), null);

    /// <summary>A wrapped present. The wallet has what is in it at once, whatever is read before the box comes.</summary>
    public void ShowPresentDialog(
        Quantity[] rewards,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        bool uiSensitive = false
    )
    {
        CashManager.GetInstance().TakeWrapped(rewards);
        Queue<UIDialogPresent>([DIALOG_TYPE_REWARD], d => d.Init(rewards, OnDialogClick, cancelable, uiSensitive), listener);
    }

    public void ShowPresentDialog(
        PresentTag type,
        OnDialogClickListener? listener = null,
        bool cancelable = false,
        bool uiSensitive = false
    ) => ShowPresentDialog(UIDialogPresent.GetReward(type), listener, cancelable, uiSensitive);

    /// <summary>One that is owed until its box is seen.</summary>
    /// <param name="given">Called in the moment in which the wallet has it.</param>
    public void ShowOwedPresentDialog(QuestEntity owed, OnDialogClickListener listener, Component about, Action given, Patience patience) =>
        Queue<UIDialogPresent>(
            [DIALOG_TYPE_REWARD],
            d =>
            {
                var rewards = UIDialogPresent.GetReward(owed.PresentSize);
                CashManager.GetInstance().TakeWrapped(rewards);
                d.Init(rewards, OnDialogClick, cancelable: false, uiSensitive: false, owed.GetPraise());
                given();
            },
            listener,
            about,
            patience
        );

    public UIDialogQuest? CreateQuestDialog(QuestEntity quest, OnDialogClickListener? listener = null) =>
        Open<UIDialogQuest>(NormalAndReward, d => d.Init(quest, OnDialogClick), listener, SoundTag.FX_UI_OPEN);

    public void ShowSuccessDialog(
        string spriteResId,
        EffectTag? effectTag = null,
        Action? action = null,
        bool playSound = true,
        float duration = DEFAULT_SUCCESS_DIALOG_DURATION
    ) =>
        Queue<UIDialogSuccess>([DIALOG_TYPE_REWARD], d => d.Init(OnDialogClick, spriteResId, effectTag, action, duration, playSound), null);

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
            NormalAndReward,
            d => d.Init(type, productGroup, productIndex, reward, OnDialogClick, cancelable, duration, score, goal),
            listener
        );

    public UIDialogAccount? CreateAccountDialog(
        OnDialogClickListener? listener = null,
        Action? onErrorListener = null,
        bool cancelable = false
    ) => Open<UIDialogAccount>(NormalAndReward, d => d.Init(OnDialogClick, onErrorListener, cancelable), listener, SoundTag.FX_UI_OPEN);

    public UIDialogProfile? CreateProfileDialog(OnDialogClickListener? listener = null, bool cancelable = false) =>
        Open<UIDialogProfile>(NormalAndReward, d => d.Init(OnDialogClick, cancelable), listener, SoundTag.FX_UI_OPEN);

    public UIDialogTrade? CreateTradeDialog(
        int type,
        PlayerEntity? player = null,
        OnDialogClickListener? listener = null,
        bool cancelable = true
    ) => Open<UIDialogTrade>(NormalAndReward, d => d.Init(type, player, OnDialogClick, cancelable), listener);

    public UIDialogAddFriends? CreateAddFriendsDialog(
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        bool forceFriendship = false
    ) => Open<UIDialogAddFriends>(NormalAndReward, d => d.Init(OnDialogClick, cancelable, forceFriendship), listener);

    /// <summary>One market in figures, or two side by side.</summary>
    public UIDialogPlayerDetails? CreatePlayerDetailsDialog(PlayerEntity[] players, OnDialogClickListener? listener = null) =>
        Open<UIDialogPlayerDetails>(NormalAndReward, d => d.Init(players, OnDialogClick), listener, SoundTag.FX_UI_OPEN);

    public UIDialogQuizGame? CreateQuizGameDialog(
        int type,
        int reward = 0,
        PresentTag present = PresentTag.NONE,
        QuizMatchEntity? quizMatch = null,
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        int duration = 0
    ) =>
        Open<UIDialogQuizGame>(
            NormalAndReward,
            d => d.Init(type, reward, present, quizMatch, OnDialogClick, cancelable, duration),
            listener
        );

    public UIDialogBlockGame? CreateBlockGameDialog(
        int type,
        int reward,
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        int duration = 0
    ) => Open<UIDialogBlockGame>(NormalAndReward, d => d.Init(type, reward, OnDialogClick, cancelable, duration), listener);

    public UIDialogBakingGame? CreateBakingGameDialog(
        int type,
        int productIndex,
        int reward = 0,
        OnDialogClickListener? listener = null,
        bool cancelable = true,
        int duration = 0
    ) => Open<UIDialogBakingGame>(NormalAndReward, d => d.Init(type, productIndex, reward, OnDialogClick, cancelable, duration), listener);
}
