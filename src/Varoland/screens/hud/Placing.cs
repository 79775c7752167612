namespace Varoland;

/// <summary>One thing is lifted, moved and turned, until it is put down, sold or put back.</summary>
sealed class Placing : Component
{
    UIMarketAdapter screens = null!;
    UICancel? cancel;
    UIConstructionMenu? menu;
    Element? lifted;
    Element? bought;

    public bool IsActive => menu.Alive() is { IsActive: true };

    /// <summary>Whoever taps beside a thing wanted it to go there. How it does is told when the next one is lifted, and can be tried at once.</summary>
    public bool IsLessonDue { get; set; }

    /// <summary>What is lifted.</summary>
    public Element? Element => lifted.Alive() is { } element && element.IsInConstructionMode() ? element : null;

    protected override void Created()
    {
        screens = Get<UIMarketAdapter>()!;
        cancel = TheUI!.Hide<UICancel>(CanvasTag.SCREEN);
        cancel!.OnClickEvent.Listen(this, _ => Cancel());
        EventManager.GetInstance().AddListener<MoveEvent>(this, OnMove);
        TheFloor.OnElementFlipEvent.Listen(this, Follow);
        TheFloor.Controller.OnElementBeginDragEvent.Listen(this, OnBeginDrag);
        TheFloor.Controller.OnElementEndDragEvent.Listen(this, OnEndDrag);
        TheUI.CanvasScreen.Resized.Listen(this, BringButtonsIntoView);
    }

    // ---- lifting and putting back ----

    public void Lift(Element element, bool isCloser)
    {
        if (IsActive)
            return;
        lifted = element;
        TheFloor.SetConstructionMode(element, true);
        menu = TheUI!.Show<UIConstructionMenu>(CanvasTag.WORLD)!;
        menu.RemoveAllListeners();
        menu.OnClickEvent.Listen(this, OnClick);
        // Over a treasure a tick would promise it, and put the shelf down again.
        menu.IsVisible = menu.Clickable = element.Movable;
        menu.UpdatePosition(element);
        menu.SetSellButtonEnabled(element.IsSellable() && (element is not Shelf || TheFloor.GetElementCount<Shelf>() != 1));
        if (isCloser || element.IsPendingConstruction)
            TheUI.CameraController?.CenterCamera(element, CameraController.ZoomHalf);
        Show(menu, true);
        StartRoutine(ShowButtons(element));
    }

    /// <summary>While the hand still holds the thing, a view that moves would take it along.</summary>
    IEnumerator<Wait> ShowButtons(Element element)
    {
        while (Host.Pointer.IsDown)
            yield return Wait.Frame;
        if (element != Element)
            yield break;
        BringButtonsIntoView();
        if (IsLessonDue && !TheHelp.Validate(menu!, HelpTag.PLACING_1))
            TheHelp.Validate(menu!, HelpTag.PLACING_2);
        IsLessonDue = false;
    }

    /// <summary>They hang above the thing: beyond the window's edge nobody would find them.</summary>
    void BringButtonsIntoView()
    {
        if (menu.Alive() is { IsActive: true, IsVisible: true } shown && Element is { } element)
            TheUI?.CameraController?.BringIntoView(element, shown.GetRoom(element));
    }

    /// <summary>What was not put down goes back to where it was, or into the catalogue.</summary>
    public void End()
    {
        if (!IsActive)
            return;
        if (Element is { IsPendingConstruction: true } unpaid)
        {
            TheFloor.TakeBack(unpaid);
            screens.MarketMain?.RepeatHint(HintTag.INVENTORY_MENU);
        }
        else if (Element is { } moved)
            TheFloor.SetConstructionMode(moved, false, true);
        lifted = null;
        menu!.IsActive = false;
        TheUI?.CameraController?.PopZoom();
        Show(menu, false);
    }

    void Show(UIConstructionMenu menu, bool visible)
    {
        cancel.Alive()?.IsActive = visible;
        screens.OnToggled(menu, visible, End);
    }

    /// <summary>The player turns to something else.</summary>
    public void GiveUp()
    {
        if (!IsActive)
            return;
        End();
        UIMarketAdapter.ClearSelection();
    }

    void Cancel()
    {
        GiveUp();
        TheSounds.Play(SoundTag.FX_UI_CLOSE);
    }

    // ---- the menu above it ----

    void OnMove(MoveEvent moveEvent)
    {
        if (moveEvent.TryGetObject<Element>() is { } element)
            Follow(element);
    }

    void Follow(Element element)
    {
        if (IsActive)
            menu!.UpdatePosition(element);
    }

    void OnBeginDrag(Element element)
    {
        menu.Alive()?.IsVisible = false;
        TheHelp.Skip(HelpTag.PLACING_1);
        TheHelp.Skip(HelpTag.PLACING_2);
    }

    void OnEndDrag(Element element)
    {
        menu.Alive()?.IsVisible = true;
        BringButtonsIntoView();
    }

    void OnClick(int id)
    {
        if (Element is not { } element)
            return;
        switch (id)
        {
            case UIConstructionMenu.BUTTON_ROTATE:
                TheFloor.TryRotateElement(element);
                TheSounds.Play(SoundTag.FX_BUILD);
                break;
            case UIConstructionMenu.BUTTON_SELL:
                AskForSale(element);
                break;
            case UIConstructionMenu.BUTTON_APPLY:
                PutDown();
                break;
        }
    }

    // ---- putting down ----

    public void PutDown()
    {
        if (Element is not { } element)
            return;
        var shut = TheFloor.FindNewlyShut(element);
        if (shut.IsNothing)
            Place(element);
        else
            WarnOf([.. shut.Things], element);
    }

    /// <summary>Whoever shuts a way may have a plan, but shall know it.</summary>
    void WarnOf(List<ElementEntity> shutOff, Element element)
    {
        string what =
            shutOff.Exists(static e => e is CheckoutEntity) ? "till"
            : shutOff.Exists(static e => e is BakingStationEntity) ? "station"
            : shutOff.Exists(static e => e is ShelfEntity) ? "shelf"
            : "floor";
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_shut_off_title"),
            LanguageManager.GetString($"dialog_shut_off_{what}_message"),
            UIDialogDual.MODE_DUAL,
            iconResId: UIMarketAdapter.SAD,
            listener: (_, id) =>
            {
                if (id == UIDialogDual.BUTTON_POSITIVE && element == Element)
                    Place(element);
            }
        );
    }

    void Place(Element element)
    {
        bool isNew = element.IsPendingConstruction;
        if (!UIMarketAdapter.Conclude(Deals.Place(element)))
            return;
        if (isNew && element is Shelf)
        {
            bought = element;
            Delay(UIMarketAdapter.ELEMENT_ACTION_DELAY, OpenBought);
        }
        UIMarketAdapter.ClearSelection();
    }

    /// <summary>A new shelf wants goods, unless the player has already opened something.</summary>
    void OpenBought()
    {
        if (bought.Alive() is { } shelf && screens.IsWatching && !Selector.GetInstance().HasSelection)
            Selector.GetInstance().ChangeSelection(shelf, Grip.TOUCH, false);
        bought = null;
    }

    void AskForSale(Element element) =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_element_sale_title"),
            LanguageManager.GetString("dialog_element_sale_message", element.GetSalesValue()),
            UIDialogDual.MODE_FINAL,
            iconResId: UIMarketAdapter.QUESTION,
            listener: (_, id) =>
            {
                if (id == UIDialogDual.BUTTON_POSITIVE && element.IsAlive())
                    Deals.Sell(element, () =>
                    {
                        // The money is seen to arrive in the wallet.
                        End();
                        Selector.GetInstance().Clear(true);
                    });
            }
        );
}
