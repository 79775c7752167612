/*
 * Shows one customer in a panel that slides in and out, with a main page and a page of feelings.
 * Setting Actor fills in what belongs to that customer and calls Invalidate, which UpdateRoutine
 * repeats while the menu is active to refresh what changes. Closing is reported through OnClick,
 * and pinning goes to the market's UI_ADAPTER. Opening and closing slide only after Init has set
 * isInitialized.
 */
namespace Varoland;

/// <summary>Looks into a customer's head: mood, what it cares about, what it wants, and all it has felt since it came.</summary>
public sealed partial class UICustomerMenu : UIComponent
{
    public const float UPDATE_INTERVALL_SECONDS = 1;
    const int PREFERENCE_STEPS = 3;
    const float SLIDE_SECONDS = 0.26f;

    static readonly string[] PreferenceIcons = ["tidiness", "swiftness", "decoration", "freshness"];

    Customer? customer;
    SceneObject panel = null!;
    SceneObject firstPage = null!;
    SceneObject secondPage = null!;
    UIProgressBar happinessBar = null!;
    /// <summary>
    /// One bar for each icon, matched by position: bar i shows PreferenceIcons[i] and the
    /// customer's preference i, so the order of the icons must follow that of the preferences.
    /// </summary>
    readonly UIProgressBar[] preferenceBars = new UIProgressBar[PreferenceIcons.Length];
    Button beside = null!;
    Button cancel = null!;
    Button feelings = null!;
    ScrollView wishes = null!;
    UIShoppingList shoppingList = null!;
    UIFeelingHistory feelingHistory = null!;
    Button pin = null!;
    Image ageGroup = null!;
    Image cancelSign = null!;
    Text nameText = null!;
    Text patience = null!;
    LocalizedText headerTitle = null!;
    bool isFeelingsActive;
    bool isInitialized;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(beside, () => OnClick(BUTTON_CANCEL));
        Wire(cancel, OnCancelClicked);
        Wire(feelings, OnFeelingsClicked);
        Wire(pin, OnPinClicked);
        base.Init(canvas, active);
        happinessBar.UseGradiant = true;
        happinessBar.OnClickEvent.Listen(this, _ => OnHappinessBarClick());
        for (int i = 0; i < preferenceBars.Length; i++)
            preferenceBars[i].SetIcon(SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_" + PreferenceIcons[i]), 0);
        // The routine has no end of its own. It goes on waiting while the menu is closed and
        // merely skips the refresh.
        StartRoutine(UpdateRoutine());
        isInitialized = true;
        // A menu that starts closed has had no slide to hide it at the end, so its content is
        // turned off here.
        if (!active)
            Content.Active = false;
    }

    public Customer? Actor
    {
        // A customer who is no longer alive reads as null here, so Invalidate and OnPinClicked do
        // nothing for one who has left.
        get => customer.Alive();
        set
        {
            customer = value;
            // Null only clears the field. The texts and bars of the last customer stay as they
            // are, and Invalidate no longer touches them.
            if (value == null)
                return;
            nameText.Value = value.Name;
            // Show this very customer's face in place of a picture for the age.
            ageGroup.Picture = value.Below<Figure>(inactive: true) is { } figure
                ? Portrait.Of(figure.Worn, Art.Mood.Happy)
                : SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_age_group_" + value.AgeGroup);
            // A customer without preferences, or with fewer than there are bars, shows 0 of 3
            // steps on the bars left over.
            for (int i = 0; i < preferenceBars.Length; i++)
                preferenceBars[i].SetPreferenceValue((int)(value.Entity.Preferences?.ElementAtOrDefault(i) ?? 0), PREFERENCE_STEPS);
            shoppingList.SetCustomer(value);
            // The list is reused for the next customer and would otherwise stay where the last one
            // was scrolled to.
            wishes.VerticalPosition = 1;
            Invalidate();
        }
    }

    /// <summary>The player can go shopping with this customer.</summary>
    public bool HasShoppingAssistanceOption => pin.Object.Active;

    public void OnPinClicked()
    {
        if (Actor is { } shown)
            TheGame.Market?.UI_ADAPTER.OnShoppingListPin(shown);
    }

    IEnumerator<Wait> UpdateRoutine()
    {
        while (true)
        {
            yield return Wait.Seconds(UPDATE_INTERVALL_SECONDS);
            if (IsActive)
                Invalidate();
        }
    }

    public void Invalidate()
    {
        if (Actor is not { } shown)
            return;
        var game = TheGame;
        // Without a market the level is null, the comparison is false and the pin is hidden.
        // HasShoppingAssistanceOption reads this same state, so it is only as fresh as the last
        // call.
        pin.Object.Active = game.Market?.Level >= game.MARKET_LEVEL_SHOPPING_ASSITS && AssistanceDuty.CanHelp(shown);
        happinessBar.SetValue(shown.Happiness);
        if (GameManager.DEBUG_CONSOLE)
            patience.Value = $"Left: {shown.Duration}  Half: {shown.DurationMax / 2}  Max: {shown.DurationMax}";
        shoppingList.Invalidate();
        feelingHistory.UpdateEndText();
    }

    void OnHappinessBarClick()
    {
        const EasterEggTag egg = EasterEggTag.PROJECT_TEAM_CUSTOMERS;
        // Increment runs only if the market's name matches, and the menu closes only when it
        // returns true; other clicks on the bar do nothing.
        if (egg.Matches(TheGame.Market?.Name) && EasterEggs.GetInstance().Increment(egg))
            OnClick(BUTTON_CANCEL);
    }

    // ---- the second page ----

    public bool IsFeelingsActive
    {
        get => isFeelingsActive;
        set
        {
            // Stops here if nothing changes. Closing the menu sets false every time, and without
            // this check it would close a history that was not open.
            if (!Replace(ref isFeelingsActive, value))
                return;
            (firstPage.Active, secondPage.Active) = (!value, value);
            cancelSign.Picture = Kit.Sign(value ? "left" : "close");
            headerTitle.Key = value ? "ui_customer_menu_feelings_history" : "ui_customer_menu";
            if (value)
                feelingHistory.Open(Actor);
            else
                feelingHistory.Close();
        }
    }

    public void OnFeelingsClicked() => IsFeelingsActive = true;

    void OnCancelClicked()
    {
        // On the second page the cancel button leads back to the first one. Only from there does
        // it close the menu, whereas a click beside the panel closes it from either page.
        if (IsFeelingsActive)
            IsFeelingsActive = false;
        else
            OnClick(BUTTON_CANCEL);
    }

    protected override void OnActiveStateChanged(bool active)
    {
        // The first state, set while Init is still running, takes effect at once and without a
        // slide.
        if (!isInitialized)
        {
            base.OnActiveStateChanged(active);
            return;
        }
        // The order differs by direction: opening activates the menu before the panel slides in,
        // while closing waits for the slide to end, or nothing would be seen of it.
        if (active)
            base.OnActiveStateChanged(true);
        UISlide.Move(panel, active, 1, SLIDE_SECONDS, () =>
        {
            // The menu may have been opened again while the panel was sliding out. Without this
            // check the late callback would hide an open menu.
            if (!IsActive)
                base.OnActiveStateChanged(false);
        });
        // The next opening begins on the first page, and the setter closes the history as well.
        if (!active)
            IsFeelingsActive = false;
    }
}
