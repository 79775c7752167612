using Answer = Varoland.Picking.Answer;

namespace Varoland;

/// <summary>
/// Through this the player plays the market by hand: it turns what is selected on the floor into menus, and what is pressed there into
/// deeds.
/// </summary>
public sealed partial class UIMarketAdapter : UIAdapter
{
    const float JUST_NOW = 0.3f;
    const float BACK_FROM_SCANNER_DELAY = 0.25f;

    const float FIGURE_MIDDLE = 0.5f;

    /// <summary>Canvas units between a tap and the middle of the person that it was meant for.</summary>
    const float MISSED_BY = 55;

    /// <summary>How close the camera comes to what has a menu.</summary>
    const float MENU_ZOOM = 2;

    UIMarketMain? marketMain;
    UIMainMenu? mainMenu;
    UIStaffMenu? staffMenu;
    UISupplierMenu? supplierMenu;
    UIInventoryMenu? inventoryMenu;
    UIElementMenu? elementMenu;
    UICustomerMenu? customerMenu;
    Element? selectedElement;
    Actor? selectedActor;

    public new Market Context => (Market)base.Context!;
    public UIMarketMain? MarketMain => marketMain.Alive();
    public UIMainMenu? MainMenu => mainMenu.Alive();
    public UIStaffMenu? StaffMenu => staffMenu.Alive();
    public UISupplierMenu? SupplierMenu => supplierMenu.Alive();
    public UIInventoryMenu? InventoryMenu => inventoryMenu.Alive();
    public UIElementMenu? ElementMenu => elementMenu.Alive();
    public UICustomerMenu? CustomerMenu => customerMenu.Alive();
    internal Placing? Placing { get; private set; }

    static CameraController? Camera => TheUI?.CameraController;

    protected override void Started()
    {
        // A market that is only looked at has no interface.
        if (TheUI != null)
            StartRoutine(StartRoutine());
    }

    // One view a frame: building all at once would be seen.
    IEnumerator<Wait> StartRoutine()
    {
        inventoryMenu = Hide<UIInventoryMenu>(CanvasTag.SCREEN);
        marketMain = Show<UIMarketMain>(CanvasTag.SCREEN);
        marketMain!.OnClickEvent.Listen(this, OnMarketMainClick);
        inventoryMenu!.OnClickEvent.Listen(this, OnInventoryMenuClick);
        inventoryMenu.OnMenuItemClickEvent.Listen(this, OnInventoryMenuItemClickEvent);
        inventoryMenu.OnMenuItemUpgradeClickEvent.Listen(this, OnInventoryMenuItemUpgradeClickEvent);
        TheDialogs.OnDialogVisbilityChangedEvent.Listen(this, OnDialogVisibilityChanged);
        KeyboardManager.GetInstance().OnBackPressedEvent.Listen(this, OnBackPressedEvent);
        EventManager.GetInstance().AddListener<SelectionEvent>(this, OnSelectionEvent);
        ThePeople.OnActorDeletedEvent.Listen(this, OnActorDeletedEvent);
        SetMarketHappiness(Context.Happiness);
        yield return Wait.Frame;
        Placing = Add<Placing>();
        yield return Wait.Frame;
        customerMenu = Hide<UICustomerMenu>(CanvasTag.SCREEN);
        customerMenu!.OnClickEvent.Listen(this, OnCustomerMenuClick);
        // Scanned coins are spent where the scanner was opened.
        if (Scenes.Previous == Scene.BARCODEGAME)
            Delay(BACK_FROM_SCANNER_DELAY, () => SetMarketMenuVisibility(true));
    }

    /// <summary>No menu is open, and nobody is looked at more closely.</summary>
    public bool IsWatching => MarketMain is null or { IsActive: true, SemiVisible: false };

    // ---- the head-up display ----

    public void UpdateCreditBar(int value) => MarketMain?.SetCredit(value);

    public void UpdateVaroPointsBar(int value) => MarketMain?.SetVaroPoints(value);

    public void SetMarketHappiness(float happiness) => MarketMain?.SetHappiness(happiness);

    /// <summary>Lets a gain fly from the player's hand into the wallet; false when it came by itself.</summary>
    public bool Collect(Currency currency) => Time.RealNow - Host.Pointer.LatestTouch < JUST_NOW && MarketMain?.Collect(currency) == true;

    /// <summary>It steps aside for menus, dialogs and what covers the window, and comes back when the last of them has gone.</summary>
    public void SetMainActive(object owner, bool active)
    {
        if (active)
            hiders.Remove(owner);
        else
            hiders.Add(owner);
        if (MarketMain is { } main)
            main.IsActive = hiders.Count == 0;
    }

    readonly HashSet<object> hiders = [];

    void OnDialogVisibilityChanged(UIDialog dialog, bool visible)
    {
        if (dialog.IsUISensitive)
            SetMainActive(dialog, !visible);
    }

    /// <summary>What the player sees now, if that has a name.</summary>
    static void Report(bool visible, ScreenName? name)
    {
        if ((visible ? name : ScreenName.MARKETSCENE) is { } seen)
            TrackingManager.GetInstance().LogScreen(seen);
    }

    static void OnVisibilityChanged(bool visible)
    {
        if (visible)
            TheDialogs.Cancel(DialogManager.DIALOG_TYPE_NORMAL);
        if (TheUI is { } ui)
            ui.LockEnabled = false;
    }

    // ---- what is selected on the floor ----

    public static void ClearSelection() => Selector.GetInstance().Clear(false);

    void OnSelectionEvent(SelectionEvent selectionEvent)
    {
        var (element, actor) = (selectionEvent.TryGetObject<Element>(), selectionEvent.TryGetObject<Actor>());
        var missed = selectionEvent.Selection != null && !TheGame.PassiveMode ? FindMissed(actor) : null;
        var answer = Read(selectionEvent, missed != null).Decide();
        if (answer is not (Answer.NONE or Answer.PUT_DOWN or Answer.TAP_MISSED))
            CloseMenus();
        if (answer is Answer.GREET or Answer.HELP || (answer == Answer.MEET && actor is Customer))
            Greet((Customer)actor!);
        switch (answer)
        {
            case Answer.LEAVE or Answer.GREET:
                ClearSelection();
                break;
            case Answer.OPEN:
                selectedElement = element;
                Open(element!);
                break;
            case Answer.LIFT:
                Placing?.Lift(element!, isCloser: selectionEvent.IsNewGrip());
                break;
            case Answer.PUT_DOWN:
                Placing?.PutDown();
                break;
            case Answer.PUT_BACK:
                ClearSelection();
                Placing?.IsLessonDue = true;
                break;
            case Answer.LIFT_INSTEAD:
                ClearSelection();
                Selector.GetInstance().ChangeSelection(element, Grip.TAKE, false);
                break;
            case Answer.MEET:
                selectedActor = actor;
                if (actor is Customer)
                    SetCustomerMenuVisibility(true, actor);
                else
                    SetStaffMenuVisibility(true, actor);
                break;
            case Answer.HELP:
                OnShoppingListPin((Customer)actor!);
                break;
            case Answer.TAP_MISSED:
                ClearSelection();
                missed!.Tap();
                break;
        }
    }

    Picking Read(SelectionEvent selectionEvent, bool hasMissed)
    {
        var what = selectionEvent.Selection switch
        {
            Element => Picked.THING,
            Customer => Picked.CUSTOMER,
            Actor => Picked.STAFF,
            _ => Picked.NOTHING,
        };
        var lifted = Placing?.Element;
        return new(what, selectionEvent.Grip)
        {
            IsSame = selectionEvent.IsEqual() || selectionEvent.IsNewGrip(),
            IsRepeated = selectionEvent.IsEqual(),
            HasMissed = hasMissed,
            IsPlacing = lifted != null,
            IsLifted = lifted != null && lifted == selectionEvent.Selection,
            IsMeeting = selectedActor != null,
            IsHelping = MarketMain is { HasStickyShoppingList: true },
            IsShopping = selectionEvent.Selection is Customer customer && AssistanceDuty.CanHelp(customer),
            IsDraw = SpecialEventManager.GetInstance().IsEventRunning(SpecialEventTag.TOMBOLA),
        };
    }

    void CloseMenus()
    {
        Placing?.End();
        SetElementMenuVisibility(false, null);
        SetCustomerMenuVisibility(false, null);
        SetStaffMenuVisibility(false, null);
        SetSupplierMenuVisibility(false);
        (selectedElement, selectedActor) = (null, null);
        if (Selector.GetInstance().HasSelection)
            SetInventoryMenuVisibility(false);
    }

    void Open(Element element)
    {
        if (element is Supplier)
            SetSupplierMenuVisibility(true);
        else if (element is StaffRoom room)
            ShowStaffDialog(room);
        else
            SetElementMenuVisibility(true, element);
    }

    /// <summary>Who looks for somebody and taps right beside them means them: the tombola's winner, or who is chased.</summary>
    Actor? FindMissed(Actor? hit)
    {
        if (Camera?.MainCamera is not { } camera)
            return null;
        var host = Host.Current;
        bool isCustomerWanted = hit is not Customer && MarketMain is { TombolaTicket.IsWanted: true };
        return ThePeople
            .Actors.Where(a =>
                a is Intruder { IsOffered: true } || (isCustomerWanted && a is Customer { Object.IsActiveInHierarchy: true })
            )
            .Select(a => (Actor: a, Way: Vector2.Distance(ToPixel(a), host.Pointer.Position) / host.Canvases.PixelsPerUnit))
            .Where(static a => a.Way < MISSED_BY)
            .OrderBy(static a => a.Way)
            .Select(static a => a.Actor)
            .FirstOrDefault();

        Vector2 ToPixel(Actor actor)
        {
            var seen = camera.ToScreen(actor.Object.Position + new Vector3(0, FIGURE_MIDDLE, 0));
            return new(seen.X, seen.Y);
        }
    }

    internal static void Greet(Customer customer) => TheSounds.Play(customer.Type.GetVoice(customer.IsMale));

    /// <summary>The player goes shopping with a customer.</summary>
    public void OnShoppingListPin(Customer customer)
    {
        ClearSelection();
        if (Context.Level >= TheGame.MARKET_LEVEL_SHOPPING_ASSITS)
            Context.Observer.OnStickyShoppingListStateChanged(customer);
    }

    void OnActorDeletedEvent(Actor actor)
    {
        if (actor == selectedActor)
            ClearSelection();
    }

    // ---- Escape closes one thing at a time ----

    readonly OpenViews open = new();

    /// <summary>A menu or a game has opened or closed: the display steps aside, and Escape knows what to do.</summary>
    internal void OnToggled(UIComponent view, bool visible, Action close)
    {
        open.Set(view, visible, close);
        SetMainActive(view, !visible);
        OnVisibilityChanged(visible);
    }

    void OnBackPressedEvent()
    {
        if (ThePlayer.LeaveBrowser() || TheDialogs.OnBackPressedEvent() || TheUI!.LockEnabled)
            return;
        if (CustomerMenu is { IsActive: true, IsFeelingsActive: true } menu)
        {
            menu.IsFeelingsActive = false;
            return;
        }
        if (open.CloseLatest())
            TheSounds.Play(SoundTag.FX_UI_CLOSE);
        else if (MarketMain is { HasStickyShoppingList: true } main)
            main.StickyShoppingList.Hide();
        else
            ShowExitAppDialog();
        ClearSelection();
    }

    public static bool ShowExitAppDialog() =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_exit_app_title"),
            LanguageManager.GetString("dialog_exit_app_message"),
            UIDialogDual.MODE_DUAL,
            listener: OnExitAppDialogClick
        ) != null;

    static void OnExitAppDialogClick(UIDialog dialog, int id)
    {
        if (id != UIDialogDual.BUTTON_POSITIVE)
            return;
        // The question has promised it. Whoever knows that it doesn't work may leave all the same.
        TheGame.Save();
        if (TheGame.Market?.Observer.SavedGames.TellOfFailedSave() != true)
            Host.Current.Quit("the player left by the menu");
    }
}
