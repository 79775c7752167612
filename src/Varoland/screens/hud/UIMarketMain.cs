namespace Varoland;

/// <summary>The market's head-up display: wallet, mood of the customers and the way into the menus.</summary>
public sealed partial class UIMarketMain : UIComponent
{
    public const int BUTTON_MAIN_MENU = 0;
    public const int BUTTON_DAILY_REWARD = 1;
    public const int BUTTON_DAILY_QUEST = 2;
    public const int BUTTON_INVENTORY_MENU = 3;
    public const int BUTTON_MARKET_MENU = 4;
    public const int BUTTON_HAPPINESS_BAR = 5;
    public const int BUTTON_USER_AVATAR = 6;

    public const int HAPPINESS_ICON_INDEX_POSITIVE = 0;
    public const int HAPPINESS_ICON_INDEX_NEGATIVE = 1;
    public const float HAPPINESS_TREND_THRESHOLD = 0.5f;

    /// <summary>What floats over the market stays below it.</summary>
    public const float BAR_HEIGHT = 70;

    const float FIRST_HINT_DELAY = 1;

    readonly Button[] buttons = new Button[BUTTON_USER_AVATAR + 1];
    UIProgressBar happinessBar = null!;
    Shape happinessPill = null!;
    SceneObject purse = null!;
    UICounterBar creditBar = null!;
    UICounterBar varoPointsBar = null!;
    SceneObject groupButtons = null!;
    SceneObject groupBars = null!;
    Text happinessText = null!;
    FlyingCoins coins = null!;
    UISpecialEventBar specialEventBar = null!;
    SceneObject questBadge = null!;
    UIUserAvatar userAvatar = null!;
    UITombolaTicket tombolaTicket = null!;
    UIStickyShoppingList stickyShoppingList = null!;
    UIBanner banner = null!;
    UIHintArrow? hintArrow;
    UIInventoryMenu? catalogue;
    int startSiblingIndex;
    bool isInitialized;

    /// <summary>Only the wallet shows.</summary>
    public bool SemiVisible { get; private set; }

    /// <summary>The latest press followed the arrow.</summary>
    public bool WasHintDriven { get; private set; }

    /// <summary>Shows while the player looks for a winner of the tombola.</summary>
    public UITombolaTicket TombolaTicket => tombolaTicket;

    public UIStickyShoppingList StickyShoppingList => stickyShoppingList;
    public UIBanner Banner => banner;
    public bool HasStickyShoppingList => StickyShoppingList.IsActive;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        foreach (var (id, button) in buttons.Index())
            if (button != null)
                Wire(button, () => OnClick(id));
        happinessBar.UseGradiant = true;
        happinessBar.OnClickEvent.Listen(this, OnHappinessBarClickEvent);
        StickyShoppingList.Init();
        TombolaTicket.Object.Active = false;
        userAvatar.Invalidate();
        ThePlayer.OnPlayerCreatedEvent.Listen(this, _ => userAvatar.Invalidate());
        TheInbox.OnInboxUpdated.Listen(this, _ => userAvatar.Invalidate());
        var events = SpecialEventManager.GetInstance();
        events.OnSpecialEventStartEvent.Listen(this, ShowEventBar);
        events.OnSpecialEventEndEvent.Listen(this, ShowEventBar);
        specialEventBar.IsActive = events.CurrentEvent is { IsRunning: true };
        SetCredit(CashManager.GetShown(Currency.MONEY));
        SetVaroPoints(CashManager.GetShown(Currency.VARO_POINTS));
        hintArrow = TheUI?.Hide<UIHintArrow>(CanvasTag.SCREEN);
        TheUI?.HintsEnabled = true;
        startSiblingIndex = Object.SiblingIndex;
        // The buttons of daily present and daily quest twinkle until they were pressed.
        foreach (int id in new[] { BUTTON_DAILY_REWARD, BUTTON_DAILY_QUEST })
            EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_ITEM, default, buttons[id].Object, 0).Object.LocalScale = new(
                0.65f
            );
        ValidateDailyRewardButtonVisibility();
        ValidateDailyQuestButtonVisibility();
        ValidateQuestBadge();
        isInitialized = true;
        Delay(FIRST_HINT_DELAY, () => ValidateHint(IsActive));
    }

    public void SetHappiness(float happiness)
    {
        var visitors = TheGame.Market?.HappinessHistory ?? [];
        int trend = happiness >= HAPPINESS_TREND_THRESHOLD ? HAPPINESS_ICON_INDEX_POSITIVE : HAPPINESS_ICON_INDEX_NEGATIVE;
        int mood = Math.Clamp((int)(happiness * Art.Icons.MOODS), 0, Art.Icons.MOODS);
        happinessBar.SetIcon(Kit.IconOf(visitors is [] ? "neutral" : "mood_" + mood), trend);
        // Until somebody has left there is no number: the face is alone then, without a bar that would look filled or empty.
        happinessPill.Enabled = happinessBar.Object.Get<Shape>()!.Enabled = visitors.Count > 0;
        happinessBar.SetValue(happiness);
        happinessBar.SetIconEnabled(trend);
        happinessText.Value = visitors.Count == 0 ? "" : LanguageManager.GetString("units_percent", (int)(happiness * 100));
    }

    /// <summary>Shows a gain that the player has just picked up; false while the wallet is hidden.</summary>
    public bool Collect(Currency currency) => coins.Fly((currency == Currency.MONEY ? creditBar : varoPointsBar).Object);

    /// <summary>What others have paid rises over the place where they did.</summary>
    public void ShowSpent(int amount, Vector3 place)
    {
        if (IsActive)
            coins.Object.Add(SpentSign.Create(amount, place));
    }

    /// <summary>There is too little of it.</summary>
    public void PointOut(Currency currency)
    {
        if (currency == Currency.MONEY)
            creditBar.Object.Swell();
    }

    public void SetCredit(int value) => creditBar.Value = value;

    public void SetVaroPoints(int value) => varoPointsBar.Value = value;

    public void ValidateDailyRewardButtonVisibility() => buttons[BUTTON_DAILY_REWARD].Object.Active = DailyRewardDuty.IsWaiting;

    /// <summary>It waits for those who have learnt the first steps.</summary>
    public void ValidateDailyQuestButtonVisibility() =>
        buttons[BUTTON_DAILY_QUEST].Object.Active = TheAchievables.DailyQuest is { IsPending: true };

    void OnHappinessBarClickEvent(int id)
    {
        if (id == UIProgressBar.BUTTON_BACKGROUND)
            OnClick(BUTTON_HAPPINESS_BAR);
    }

    protected override void OnClick(int id)
    {
        WasHintDriven = Hints.Any(h => h.Button == id && hintArrow?.ValidateDone(h.Tag) == true);
        if (WasHintDriven)
            hintArrow!.IsActive = false;
        base.OnClick(id);
    }

    void ShowEventBar(SpecialEvent specialEvent) => specialEventBar.IsActive = specialEvent.IsRunning;

    static readonly (HintTag Tag, AchievableTag Step, int Button, float Angle)[] Hints =
    [
        (HintTag.INVENTORY_MENU, AchievableTag.TUTORIAL_QUEST_SHELF, BUTTON_INVENTORY_MENU, 45),
        (HintTag.MARKET_MENU, AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE, BUTTON_MARKET_MENU, 45),
        (HintTag.MAIN_MENU, AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE, BUTTON_MAIN_MENU, 180),
    ];

    /// <summary>Points new players to the button that they need next.</summary>
    public void ValidateHint(bool visible)
    {
        // While it is out of sight there is nothing to point at.
        if (hintArrow.Alive() is not { } arrow || (visible && (!IsActive || SemiVisible)))
            return;
        if (!visible)
        {
            if (arrow.IsActive && Hints.Any(h => h.Tag == arrow.LatestTag))
                arrow.IsActive = false;
            return;
        }
        foreach (var (tag, step, button, angle) in Hints)
            if (arrow.ValidateActive(tag, Tutorial.IsCurrent(step), buttons[button].Object.Rect!, angle))
                return;
    }

    /// <summary>A player who gave up halfway is shown the way once more, as long as the lesson lasts.</summary>
    public void RepeatHint(HintTag tag)
    {
        if (Tutorial.IsActive)
            hintArrow.Alive()?.SetState(tag, UIHintArrow.STATE_PENDING, true);
    }

    /// <summary>The catalogue is wider in an upright window, and the wallet makes room.</summary>
    protected override void EachFrame() =>
        purse.Rect!.AnchoredPosition = new(catalogue.Alive() is { } open ? Math.Max(0, open.Width + 1.5f * EDGE - PURSE) : 0, 0);

    /// <summary>Beside an open catalogue only the wallet stays.</summary>
    public void SetActiveExceptCurrencyBars(bool active, UIInventoryMenu? context)
    {
        catalogue = active ? null : context;
        groupButtons.Active = groupBars.Active = specialEventBar.Object.Active = active;
        // The ticket belongs to the search; beside a catalogue it would only be in the way.
        if (!active || TombolaTicket.IsWanted)
            TombolaTicket.Object.Active = active;
        SemiVisible = !active;
        if (active)
            OnResume();
        else
            OnPause();
        if (context == null)
            return;
        if (active)
            Delay(0.5f, ResetSiblingIndex);
        else
            Object.SiblingIndex = context.Object.SiblingIndex;
    }

    public void ResetSiblingIndex() => Object.SiblingIndex = startSiblingIndex;

    protected internal override void OnResume()
    {
        base.OnResume();
        if (!isInitialized)
            return;
        ValidateHint(true);
        if (!SemiVisible)
            StickyShoppingList.ComeBack();
        userAvatar.Invalidate();
        ValidateDailyRewardButtonVisibility();
        ValidateDailyQuestButtonVisibility();
        ValidateQuestBadge();
    }

    /// <summary>Shows where the reward of a finished quest is.</summary>
    public void ValidateQuestBadge()
    {
        bool isDone = TheAchievables.IsQuestDone;
        if (isDone && !questBadge.Active)
            buttons[BUTTON_MAIN_MENU].Object.Swell();
        questBadge.Active = isDone;
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        ValidateHint(false);
        if (isInitialized)
            StickyShoppingList.StepAside();
    }
}
