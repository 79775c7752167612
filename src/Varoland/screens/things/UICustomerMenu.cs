namespace Varoland;

/// <summary>Looks into a customer's head: mood, what it cares about, what it wants, and all it has felt since it came.</summary>
public sealed class UICustomerMenu : UIComponent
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
    List<UIProgressBar> preferenceBars = [];
    UIShoppingList shoppingList = null!;
    UIFeelingHistory feelingHistory = null!;
    SceneObject pin = null!;
    Image ageGroup = null!;
    Image cancelSign = null!;
    Text nameText = null!;
    LocalizedText headerTitle = null!;
    bool isFeelingsActive;
    bool isInitialized;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        panel = Object.Find("Panel")!;
        (firstPage, secondPage) = (panel.Find("FirstPage")!, panel.Find("SecondPage")!);
        (shoppingList, feelingHistory) = (Below<UIShoppingList>(inactive: true)!, Below<UIFeelingHistory>(inactive: true)!);
        ageGroup = panel.Find("AgeGroup")!.Get<Image>()!;
        nameText = panel.Find("Name")!.Get<Text>()!;
        headerTitle = panel.Find("Title")!.Get<LocalizedText>()!;
        var cancel = panel.Find("Cancel")!;
        cancelSign = cancel.Below<Image>(inactive: true)!;
        Wire(Below<Button>(inactive: true)!, () => OnClick(BUTTON_CANCEL));
        Wire(cancel.Get<Button>()!, OnCancelClicked);
        Wire(panel.Find("Feelings")!.Get<Button>()!, OnFeelingsClicked);
        pin = panel.Find("Pin")!;
        Wire(pin.Get<Button>()!, OnPinClicked);
        var bars = AllBelow<UIProgressBar>(inactive: true);
        (happinessBar, preferenceBars) = (bars[0], bars[1..]);
        base.Init(canvas, active);
        happinessBar.UseGradiant = true;
        happinessBar.OnClickEvent += _ => OnHappinessBarClick();
        for (int i = 0; i < preferenceBars.Count; i++)
            preferenceBars[i].SetIcon(SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_" + PreferenceIcons[i]), 0);
        StartRoutine(UpdateRoutine());
        isInitialized = true;
        if (!active)
            Content.Active = false;
    }

    public Customer? Actor
    {
        get => customer.Alive();
        set
        {
            customer = value;
            if (value == null)
                return;
            nameText.Value = value.Name;
            // The face tells the age, and that it is this one.
            ageGroup.Picture = value.Below<Figure>(inactive: true) is { } figure
                ? Portrait.Of(figure.Worn, Art.Mood.Happy)
                : SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_age_group_" + value.AgeGroup);
            for (int i = 0; i < preferenceBars.Count; i++)
                preferenceBars[i].SetPreferenceValue((int)(value.Entity.Preferences?.ElementAtOrDefault(i) ?? 0), PREFERENCE_STEPS);
            shoppingList.SetCustomer(value);
            shoppingList.Above<ScrollView>()!.VerticalPosition = 1;
            Invalidate();
        }
    }

    /// <summary>The player can go shopping with this customer.</summary>
    public bool HasShoppingAssistanceOption => pin.Active;

    public void OnPinClicked()
    {
        if (Actor is { } shown)
            GameManager.GetInstance().Market?.UI_ADAPTER.OnShoppingListPin(shown);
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
        var game = GameManager.GetInstance();
        pin.Active = game.Market?.Level >= game.MARKET_LEVEL_SHOPPING_ASSITS && shown.IsWorkingOnShoppingList;
        happinessBar.SetValue(shown.Happiness);
        shoppingList.Invalidate();
        feelingHistory.UpdateEndText();
    }

    void OnHappinessBarClick()
    {
        const EasterEggTag egg = EasterEggTag.PROJECT_TEAM_CUSTOMERS;
        if (egg.Matches(GameManager.GetInstance().Market?.Name) && EasterEggs.GetInstance().Increment(this, egg))
            OnClick(BUTTON_CANCEL);
    }

    // ---- the second page ----

    public bool IsFeelingsActive
    {
        get => isFeelingsActive;
        set
        {
            if (isFeelingsActive == value)
                return;
            isFeelingsActive = value;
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
        if (IsFeelingsActive)
            IsFeelingsActive = false;
        else
            OnClick(BUTTON_CANCEL);
    }

    protected override void OnActiveStateChanged(bool active)
    {
        if (!isInitialized)
        {
            base.OnActiveStateChanged(active);
            return;
        }
        if (active)
            base.OnActiveStateChanged(true);
        UISlide.Move(panel, active, 1, SLIDE_SECONDS, () =>
        {
            if (!IsActive)
                base.OnActiveStateChanged(false);
        });
        if (!active)
            IsFeelingsActive = false;
    }
}

/// <summary>Brings a panel in from an edge of the window, and back.</summary>
static class UISlide
{
    /// <param name="side">-1 for the left edge, 1 for the right one.</param>
    public static void Move(SceneObject panel, bool shows, int side, float seconds, Action ended)
    {
        panel.StopTweens();
        var rect = panel.Rect!;
        float outside = rect.Width * 1.1f * side,
            from = shows ? outside : rect.AnchoredPosition.X,
            to = shows ? 0 : outside;
        panel.Tween(
            seconds,
            t =>
            {
                rect.AnchoredPosition = new(from + (to - from) * t, rect.AnchoredPosition.Y);
                if (t == 1 && !shows)
                    ended();
                // Further in than its place, the panel would leave the edge.
            },
            shows ? "easeOutQuart" : "easeInQuad"
        );
    }
}

/// <summary>Everything a customer has felt, the first at the top.</summary>
public sealed class UIFeelingHistory : Component
{
    const string PREFIX = "feelingHistory_";

    Customer? customer;

    public void Open(Customer? shown)
    {
        RemoveAll();
        customer = shown;
        if (shown == null)
            return;
        shown.OnFeelingAdded += AddFeeling;
        foreach (var feeling in shown.FeelingHistroy)
            AddFeeling(feeling);
        UpdateEndText();
    }

    public void Close()
    {
        if (customer.Alive() is { } shown)
            shown.OnFeelingAdded -= AddFeeling;
        customer = null;
    }

    void AddFeeling(Customer.FeelingHistoryEntry feeling)
    {
        var row = Host.Templates.Build("Prefabs/UI/UIFeelingEntry", Object)!;
        string tag = feeling.Emoticon.ToString().ToLowerInvariant();
        row.Find("Icon")!.Get<Image>()!.Picture = feeling.ProductID is { } product
            ? SpriteLoader.GetInstance().TryGetProductUISprite(product)
            : SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_indicator_" + tag);
        row.Find("Missing")!.Active = feeling.ProductID != null;
        row.Find("Text")!.Get<LocalizedText>()!.Key = PREFIX + tag;
        End.Object.MoveToFront();
    }

    /// <summary>Below the last feeling: it may not be the last one yet.</summary>
    LocalizedText End => field ??= Object.Find("End", inactive: true)!.Get<LocalizedText>()!;

    public void UpdateEndText()
    {
        if (customer.Alive() is { IsDoneShopping: true })
            End.Key = PREFIX + "endShopping";
        else
            End.SetText("...");
    }

    void RemoveAll()
    {
        foreach (var row in Object.Children.Where(r => r != End.Object).ToArray())
            row.DestroyNow();
    }
}
