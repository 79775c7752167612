namespace Varoland;

// Showing and hiding the menus. Each does nothing when it is so already.
public sealed partial class UIMarketAdapter
{
    internal const string SAD = "Textures/UI/ui_icon_dialog_pemby_sad";
    internal const string QUESTION = "Textures/UI/ui_icon_dialog_question";

    public void SetElementMenuVisibility(bool visible, Element? element)
    {
        if (element is Rubbish || (ElementMenu?.IsActive ?? false) == visible)
            return;
        if (visible)
        {
            elementMenu = Show<UIElementMenu>(CanvasTag.SCREEN);
            elementMenu!.RemoveAllListeners();
            elementMenu.OnClickEvent.Listen(this, OnElementMenuClick);
            elementMenu.SetElement(element!);
            Camera?.CenterCamera(element, MENU_ZOOM);
            element!.OnEnterElementMenu();
        }
        else
        {
            Camera?.PopZoom();
            elementMenu!.IsActive = false;
            selectedElement.Alive()?.OnExitElementMenu();
        }
        TheGame.HoldPassiveMode(elementMenu, visible);
        OnToggled(elementMenu, visible, () => SetElementMenuVisibility(false, null));
    }

    public void SetCustomerMenuVisibility(bool visible, Actor? actor)
    {
        if (CustomerMenu is not { } menu || menu.IsActive == visible)
            return;
        menu.IsActive = visible;
        if (visible)
        {
            menu.Actor = actor as Customer;
            Camera?.CenterCamera(actor, new(0.5f, 0, 0.1f), MENU_ZOOM);
        }
        else
            Camera?.PopZoom();
        OnToggled(menu, visible, () => SetCustomerMenuVisibility(false, null));
        // Helps lock the screen, so they come last.
        var help = TheHelp;
        if (!visible)
        {
            help.Validate(this, HelpTag.MARKET_3);
            // Else whoever comes while Pemby speaks would wear the star, too.
            TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_CUSTOMER, 1);
        }
        else if (
            !help.Validate(menu, HelpTag.CUSTOMER_2)
            && menu is { HasShoppingAssistanceOption: true, Actor: { } customer }
            && help.Validate(menu, HelpTag.SHOPPING_ASSITS_1)
        )
            Context.Observer.Assistance.Hold(customer);
    }

    public void SetInventoryMenuVisibility(bool visible)
    {
        if (InventoryMenu is not { } menu || menu.IsActive == visible)
            return;
        menu.IsActive = visible;
        open.Set(menu, visible, () => SetInventoryMenuVisibility(false));
        MarketMain?.SetActiveExceptCurrencyBars(!visible, menu);
        OnVisibilityChanged(visible);
    }

    /// <summary>Shows or hides a menu that fills the window while the market rests; false when it is so already.</summary>
    bool SetMenuVisibility<T>(ref T? menu, bool visible, UIComponent.OnClickListener clicked, Action close, ScreenName? name = null)
        where T : UIComponent, new()
    {
        if ((menu.Alive()?.IsActive ?? false) == visible)
            return false;
        if (visible)
        {
            // Banners can be pressed while something is lifted.
            Placing?.GiveUp();
            menu = Show<T>(CanvasTag.SCREEN)!;
            menu.RemoveAllListeners();
            menu.OnClickEvent.Listen(this, clicked);
        }
        else
            menu!.IsActive = false;
        TheGame.HoldPassiveMode(menu, visible);
        OnToggled(menu, visible, close);
        Report(visible, name);
        return true;
    }

    /// <summary>With a tab of 0 or more it opens there.</summary>
    public void SetMainMenuVisibility(bool visible, int index, int sub)
    {
        if (SetMenuVisibility(ref mainMenu, visible, OnMainMenuClick, () => SetMainMenuVisibility(false, -1, 0)) && visible)
            mainMenu!.OpenAt(index, sub);
    }

    /// <summary>Leads from the main menu to a thing of the floor that can be upgraded.</summary>
    public void ShowUpgrade(Type structure) => ShowUpgrade(TheFloor.FindStructure(structure));

    /// <summary>Leads to a shelf of the group, best to one with the product that stands for it, or to the catalogue while there is none.</summary>
    public void ShowUpgrade(ProductGroup group)
    {
        if (TheFloor.GetElements<Shelf>().Where(s => s.Type == group).MinBy(static s => s.Product.Index != 1) is { } shelf)
        {
            ShowUpgrade(shelf);
            return;
        }
        SetMainMenuVisibility(false, -1, 0);
        SetInventoryMenuVisibility(true);
        InventoryMenu?.PointAt(group);
    }

    void ShowUpgrade(Element? element)
    {
        if (element == null)
            return;
        SetMainMenuVisibility(false, -1, 0);
        Selector.GetInstance().ChangeSelection(element, Grip.TOUCH, false);
        if (ElementMenu is { IsActive: true } menu)
            menu.TurnToUpgrade();
    }

    public void SetStaffMenuVisibility(bool visible, Actor? actor)
    {
        if ((StaffMenu?.IsActive ?? false) == visible)
            return;
        if (visible)
        {
            staffMenu = Show<UIStaffMenu>(CanvasTag.SCREEN);
            staffMenu!.RemoveAllListeners();
            staffMenu.OnClickEvent.Listen(this, OnStaffMenuClick);
            staffMenu.SetActor(actor as Staff);
            Camera?.CenterCamera(actor, MENU_ZOOM);
        }
        else
        {
            staffMenu!.IsActive = false;
            Camera?.PopZoom();
        }
        OnToggled(staffMenu, visible, () => SetStaffMenuVisibility(false, null));
    }

    public void SetSupplierMenuVisibility(bool visible)
    {
        if (
            SetMenuVisibility(ref supplierMenu, visible, OnSupplierMenuClick, () => SetSupplierMenuVisibility(false), ScreenName.SUPPLIER)
            && visible
        )
            TheSounds.Play(SoundTag.FX_UI_OPEN);
    }

    // ---- buttons ----

    void OnStaffMenuClick(int id)
    {
        if (id == UIComponent.BUTTON_CANCEL)
            TheSounds.Play(SoundTag.FX_UI_CLOSE);
        if (id == UIStaffMenu.BUTTON_APPLY && StaffMenu?.Actor is { } staff)
            TheSounds.Play(staff.IsMale ? SoundTag.VOICE_STAFF_SEND_MALE : SoundTag.VOICE_STAFF_SEND_FEMALE);
        ClearSelection();
        if (id == UIStaffMenu.BUTTON_MANAGE)
            TheDialogs.CreateStaffManagerDialog();
    }

    void OnSupplierMenuClick(int id)
    {
        if (id == UISupplierMenu.BUTTON_UPGRADE && TheFloor.Supplier is { } supplier)
        {
            bool isPaid = Conclude(Deals.Upgrade(Context, supplier.Entity));
            supplierMenu!.NotifyDataSetChanged();
            if (isPaid)
                supplierMenu.GiveThanks();
        }
        if (!IsClosing(id))
            return;
        SetSupplierMenuVisibility(false);
        ClearSelection();
    }

    /// <summary>Whether a button closes its menu, which is heard.</summary>
    static bool IsClosing(int id)
    {
        if (id == UIComponent.BUTTON_CANCEL)
            TheSounds.Play(SoundTag.FX_UI_CLOSE);
        return id == UIComponent.BUTTON_CANCEL;
    }

    void OnMainMenuClick(int id)
    {
        if (IsClosing(id))
            SetMainMenuVisibility(false, -1, 0);
    }

    void OnMarketMainClick(int id)
    {
        if (id is not (UIMarketMain.BUTTON_DAILY_REWARD or UIMarketMain.BUTTON_DAILY_QUEST))
            TheSounds.Play(SoundTag.FX_UI_OPEN);
        if (id == UIMarketMain.BUTTON_MAIN_MENU)
            SetMainMenuVisibility(true, MarketMain!.WasHintDriven ? UIMainMenu.TAB_MARKET : -1, 0);
        if (id == UIMarketMain.BUTTON_MARKET_MENU)
            SetMarketMenuVisibility(true);
        if (id == UIMarketMain.BUTTON_HAPPINESS_BAR)
            SetMainMenuVisibility(true, UIMainMenu.TAB_STATISTICS, 1);
        if (id == UIMarketMain.BUTTON_USER_AVATAR)
            OnUserAvatarClick();
        if (id == UIMarketMain.BUTTON_DAILY_QUEST)
            Context.Observer.ShowDailyQuest();
        if (id == UIMarketMain.BUTTON_DAILY_REWARD)
            Context.Observer.ShowDailyRewardDialog();
        if (id != UIMarketMain.BUTTON_INVENTORY_MENU)
            return;
        SetInventoryMenuVisibility(InventoryMenu is not { IsActive: true });
        if (InventoryMenu is { IsActive: true })
            ClearSelection();
    }

    void OnInventoryMenuClick(int id)
    {
        if (IsClosing(id))
            SetInventoryMenuVisibility(false);
    }

    void OnCustomerMenuClick(int id)
    {
        if (IsClosing(id))
            ClearSelection();
    }

    // ---- what is missing ----

    static bool ShowError(string title, string message, DialogManager.OnDialogClickListener? listener = null, params object[] gaps) =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString(title),
            LanguageManager.GetString(message, gaps),
            UIDialogDual.MODE_POSTIVE,
            SoundTag.FX_UI_NOTIFICATION_ERROR,
            SAD,
            listener
        ) != null;

    /// <summary>Says what is missing, how much of it, and where it comes from.</summary>
    /// <param name="back">Opens again what the exchange shall lead back to, unless that is open still.</param>
    public static void ShowInsufficientResourcesDialog(Quantity price, Action? back = null) =>
        TheDialogs.CreateMissingDialog(price, () => ShowExchange(price, back));

    /// <summary>The exchange takes the place of what is open, and gives it back.</summary>
    public static void ShowExchange(Quantity? wanted, Action? back = null)
    {
        var hidden = TheGame.Market?.UI_ADAPTER.open.Shown.ConvertAll(static v => (View: v, Tab: (v as UITabMenu)?.GetCurrentTab() ?? -1))
            ?? [];
        foreach (var (view, _) in hidden)
            view.IsActive = false;
        TheDialogs.CreateChangeGoodsDialog(wanted: wanted, gone: () =>
        {
            foreach (var (view, tab) in hidden)
            {
                view.Alive()?.IsActive = true;
                // Of itself a menu opens where a reward waits.
                (view.Alive() as UITabMenu)?.OpenAt(tab, 0);
            }
            back?.Invoke();
        });
    }

    public static bool ShowInsufficientSpaceDialog() => ShowError("dialog_insufficient_space_title", "dialog_insufficient_space_message");

    /// <summary>The market grew, and not everything found its place again.</summary>
    public static bool ShowPutAsideDialog() =>
        ShowError("dialog_put_aside_title", "dialog_put_aside_message", gaps: TheFloor.HomelessCount);
}
