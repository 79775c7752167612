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

    UICancel? cancel;
    UIMarketMain? marketMain;
    UIMainMenu? mainMenu;
    UIStaffMenu? staffMenu;
    UISupplierMenu? supplierMenu;
    UIInventoryMenu? inventoryMenu;
    UIConstructionMenu? constructionMenu;
    UIElementMenu? elementMenu;
    UICustomerMenu? customerMenu;
    Element? selectedElement;
    Element? pendingSelectedElement;
    Actor? selectedActor;
    bool isPendingConstructionZoomIn;

    public new Market Context => (Market)base.Context!;
    public UIMarketMain? MarketMain => marketMain.Alive();
    public UIMainMenu? MainMenu => mainMenu.Alive();
    public UIStaffMenu? StaffMenu => staffMenu.Alive();
    public UISupplierMenu? SupplierMenu => supplierMenu.Alive();
    public UIInventoryMenu? InventoryMenu => inventoryMenu.Alive();
    public UIElementMenu? ElementMenu => elementMenu.Alive();
    public UICustomerMenu? CustomerMenu => customerMenu.Alive();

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
        TheDialogs.OnDialogVisbilityChangedEvent.Listen(this, OnDialogVisbilityChangedEvent);
        KeyboardManager.GetInstance().OnBackPressedEvent.Listen(this, OnBackPressedEvent);
        EventManager.GetInstance().AddListener<SelectionEvent>(this, OnSelectionEvent);
        EventManager.GetInstance().AddListener<MoveEvent>(this, OnMoveEvent);
        ThePeople.OnActorDeletedEvent.Listen(this, OnActorDeletedEvent);
        TheFloor.OnElementFlipEvent.Listen(this, OnElementFlipEvent);
        TheFloor.Controller.OnElementBeginDragEvent.Listen(this, OnElementBeginDragEvent);
        TheFloor.Controller.OnElementEndDragEvent.Listen(this, OnElementEndDragEvent);
        SetMarketHappiness(Context.Happiness);
        yield return Wait.Frame;
        cancel = Hide<UICancel>(CanvasTag.SCREEN);
        cancel!.OnClickEvent.Listen(this, OnCancelClick);
        yield return Wait.Frame;
        customerMenu = Hide<UICustomerMenu>(CanvasTag.SCREEN);
        customerMenu!.OnClickEvent.Listen(this, OnCustomerMenuClick);
        // Scanned coins are spent where the scanner was opened.
        if (Scenes.Previous == Scene.BARCODEGAME)
            Delay(BACK_FROM_SCANNER_DELAY, () => SetMarketMenuVisibility(true));
    }

    /// <summary>Something is being placed.</summary>
    public bool IsBuilding => constructionMenu.Alive() is { IsActive: true };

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

    void OnDialogVisbilityChangedEvent(UIDialog dialog, bool visible)
    {
        if (dialog.IsUISensitive)
            SetMainActive(dialog, !visible);
    }

    /// <summary>For menus that cover the market. Reports tell what the player sees now, if that has a name.</summary>
    static void OnMenuVisibilityChanged(bool visible, ScreenName? name = null)
    {
        if ((visible ? name : ScreenName.MARKETSCENE) is { } seen)
            TrackingManager.GetInstance().LogScreen(seen);
        OnVisibilityChanged(visible);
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
        var element = selectionEvent.TryGetObject<Element>();
        var actor = selectionEvent.TryGetObject<Actor>();
        if ((element != null || actor != null) && selectionEvent.Level == 0 && !TheGame.PassiveMode && FindMissed(actor) is { } missed)
        {
            ClearSelection();
            missed.Tap();
            return;
        }
        var known = selectedElement.Alive();
        if (known != null && element == known && known.IsInConstructionMode())
        {
            if (selectionEvent.Level == 0 || selectionEvent.IsEqual())
                OnConstructionMenuClick(UIConstructionMenu.BUTTON_APPLY);
            return;
        }
        if (element == null || element != known)
        {
            if (known?.IsInConstructionMode() == true)
            {
                SetElementConstructorVisibility(false, null);
                selectedElement = null;
                ClearSelection();
                // Who holds the next thing goes on with that.
                if (selectionEvent.Level == 1 && element != null)
                {
                    Selector.GetInstance().ChangeSelection(element, 1, false);
                    return;
                }
                // Who taps beside a thing twice wanted it to go there.
                var help = TheHelp;
                if (!help.Validate(this, HelpTag.PLACING_1))
                    help.Validate(this, HelpTag.PLACING_2);
                return;
            }
            SetElementConstructorVisibility(false, null);
            SetElementMenuVisibility(false, null);
            SetCustomerMenuVisibility(false, null);
            SetStaffMenuVisibility(false, null);
            SetSupplierMenuVisibility(false);
        }
        if (element != null || actor != null)
            SetInventoryMenuVisibility(false);
        if (selectedActor != null)
        {
            selectedActor = null;
            SetCustomerMenuVisibility(false, null);
            SetStaffMenuVisibility(false, null);
            Camera?.ResetTargetParent();
            return;
        }
        (selectedElement, selectedActor) = (element, actor);
        if (element != null)
            OnElementSelected(element, selectionEvent);
        if (actor is Staff)
            SetStaffMenuVisibility(true, actor);
        if (actor is not Customer visitor)
            return;
        Greet(visitor);
        // The tombola wants to know who it is.
        if (SpecialEventManager.GetInstance().IsEventRunning(SpecialEventTag.TOMBOLA))
            selectedActor = null;
        else
            OnCustomerSelected(visitor, selectionEvent.Level);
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

    void OnElementSelected(Element element, SelectionEvent selectionEvent)
    {
        switch (selectionEvent.Level)
        {
            case 1 when !selectionEvent.IsEqual():
                if (selectionEvent.IsLevelSwitch())
                    SetElementMenuVisibility(false, null);
                SetElementConstructorVisibility(true, element);
                break;
            case 0 when selectionEvent.IsEqual() || selectionEvent.IsLevelSwitch():
                ClearSelection();
                break;
            case 0 when element is Supplier:
                SetSupplierMenuVisibility(true);
                break;
            case 0 when element is StaffRoom room:
                ShowStaffDialog(room);
                break;
            case 0:
                SetElementMenuVisibility(true, element);
                break;
        }
    }

    void OnCustomerSelected(Customer customer, int level)
    {
        bool isHelping = MarketMain is { HasStickyShoppingList: true };
        if ((level == 1 || isHelping) && customer.IsWorkingOnShoppingList)
            OnShoppingListPin(customer);
        else if (level == 0)
            SetCustomerMenuVisibility(true, customer);
        else
            ClearSelection();
    }

    internal static void Greet(Customer customer) =>
        TheSounds.Play(
            (customer.Type, customer.IsMale) switch
            {
                (CustomerGroup.SENIOR, true) => SoundTag.VOICE_CUSTOMER_TAP_GRANDPA,
                (CustomerGroup.SENIOR, false) => SoundTag.VOICE_CUSTOMER_TAP_GRANNY,
                (CustomerGroup.TEENY or CustomerGroup.SMART, true) => SoundTag.VOICE_CUSTOMER_TAP_TEEN_MALE,
                (CustomerGroup.TEENY or CustomerGroup.SMART, false) => SoundTag.VOICE_CUSTOMER_TAP_TEEN_FEMALE,
                (CustomerGroup.JUNIOR, _) => SoundTag.VOICE_CUSTOMER_TAP_CHILD,
                (_, true) => SoundTag.VOICE_CUSTOMER_TAP_MALE,
                _ => SoundTag.VOICE_CUSTOMER_TAP_FEMALE,
            }
        );

    /// <summary>The player goes shopping with a customer.</summary>
    public void OnShoppingListPin(Customer customer)
    {
        ClearSelection();
        if (Context.Level >= TheGame.MARKET_LEVEL_SHOPPING_ASSITS)
            Context.Observer.OnStickyShoppingListStateChanged(customer);
    }

    void OnActorDeletedEvent(Actor actor)
    {
        if (actor != selectedActor)
            return;
        selectedActor = null;
        SetCustomerMenuVisibility(false, null);
        SetStaffMenuVisibility(false, null);
        ClearSelection();
    }

    void OnMoveEvent(MoveEvent moveEvent)
    {
        if (moveEvent.TryGetObject<Element>() is { } element)
            OnElementFlipEvent(element);
    }

    void OnElementFlipEvent(Element element)
    {
        if (constructionMenu.Alive() is { IsActive: true } menu)
            menu.UpdatePosition(element);
    }

    void OnElementBeginDragEvent(Element element) => constructionMenu.Alive()?.IsVisible = false;

    void OnElementEndDragEvent(Element element)
    {
        if (constructionMenu.Alive() is not { } menu)
            return;
        menu.IsVisible = true;
        // Its buttons hang above the thing: at the window's upper edge nobody would find them.
        if (Camera is { } camera && camera.InView(menu.Object.Position + Vector3.UnitY).Y > 1)
            camera.CenterCamera(element);
    }

    // ---- Escape closes one thing at a time ----

    /// <summary>What the player has opened, the latest last, and how it is closed.</summary>
    readonly List<(UIComponent View, Action Close)> opened = [];

    void SetOpened(UIComponent view, bool isOpen, Action close)
    {
        opened.RemoveAll(o => o.View == view);
        if (isOpen)
            opened.Add((view, close));
    }

    void OnBackPressedEvent()
    {
        if (ThePlayer.LeaveBrowser() || TheDialogs.OnBackPressedEvent() || TheUI!.LockEnabled)
            return;
        // Some views hide without being asked.
        opened.RemoveAll(static o => o.View.Alive() is not { IsActive: true });
        if (opened is [.., (UICustomerMenu { IsFeelingsActive: true } menu, _)])
        {
            menu.IsFeelingsActive = false;
            return;
        }
        if (opened is [.., var (_, close)])
            close();
        else if (MarketMain is { HasStickyShoppingList: true } main)
            main.StickyShoppingList.Hide();
        else
        {
            ShowExitAppDialog();
            ClearSelection();
            return;
        }
        TheSounds.Play(SoundTag.FX_UI_CLOSE);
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
        if (id == UIDialogDual.BUTTON_POSITIVE)
            Host.Current.Quit();
    }
}
