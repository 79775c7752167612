namespace Varoland;

// The small games take the whole window; the market rests meanwhile.
public sealed partial class UIMarketAdapter
{
    internal SmallGames Games => field ??= new(this);

    /// <summary>For a game that comes by itself: no other game, menu, dialog, celebration or lifted thing may be lost by it.</summary>
    public void PlayWhenFree(Action<UIMarketAdapter> start) => StartRoutine(AwaitPeace(start));

    IEnumerator<Wait> AwaitPeace(Action<UIMarketAdapter> start)
    {
        while (!IsWatching || Placing is { IsActive: true } || !TheDialogs.IsGoodMoment(Patience.NONE))
            yield return Wait.Frame;
        start(this);
    }

    public void SetMatch3GameVisibility(bool visible, float duration, int[] args) =>
        Games.Set<UIMatch3Game>(visible, g => g.StartGame(args, duration, false));

    /// <summary>The seconds are for each question. They go on while the game doesn't.</summary>
    public void SetQuizGameVisibility(bool visible, float duration, QuizEntity[] args) =>
        Games.Set<UIQuizGame>(visible, g => g.StartGame(args, duration, true));

    /// <summary>Before the first game it is explained.</summary>
    public void SetBlockGameVisibility(bool visible, float duration, int columns)
    {
        if (visible)
            SlideShowTag.TRASH_COMPACTOR.ShowOnce(() => Set(true), usePassiveMode: true);
        else
            Set(false);

        void Set(bool isVisible) => Games.Set<UIBlockGame>(isVisible, g => g.StartGame([columns], duration, false));
    }

    public void SetBakingGameVisibility(bool visible, int productIndex, int ovenCount) =>
        Games.Set<UIBakingGame>(visible, g => g.StartGame([ovenCount, productIndex], 0, false));

    /// <summary>The waste press has run full: the player may empty it at once.</summary>
    internal void OnCompactorAmountChanged(int oldValue, int newValue, bool isFull)
    {
        if (isFull)
            TheDialogs.WhenFree(
                () =>
                {
                    // Meanwhile somebody may have emptied it, or another game may have begun. Its sign stays.
                    if (TheFloor is not { Compactor.IsFull: true })
                        return;
                    TheDialogs.CreateDualDialog(
                        Text("dialog_barcodegame_title"),
                        Text("dialog_compactor_full_message"),
                        UIDialogDual.MODE_DUAL,
                        SoundTag.FX_MONEY_FULL,
                        listener: (_, id) =>
                        {
                            if (id == UIDialogDual.BUTTON_POSITIVE)
                                SetBlockGameVisibility(true, 0, UIBlockGame.COLUMNS);
                        }
                    );
                },
                Patience.LONG
            );
    }

    // ---- coins ----

    UIMarketMenu? marketMenu;
    UISlotMachine? slotMachine;

    public UIMarketMenu? MarketMenu => marketMenu.Alive();

    public void SetMarketMenuVisibility(bool visible)
    {
        if (!SetMenuVisibility(ref marketMenu, visible, OnMarketMenuClick, () => SetMarketMenuVisibility(false)) || !visible)
            return;
        marketMenu!.Object.MoveToFront();
        TheHelp.Validate(marketMenu, HelpTag.PREMIUM_GOODS_1);
    }

    void OnMarketMenuClick(int id)
    {
        if (id == UIMarketMenu.BUTTON_SCAN)
            OnBarcodeGameClicked();
        if (id == UIMarketMenu.BUTTON_SLOT)
            OnSlotMachineClicked();
        if (id == UIMarketMenu.BUTTON_CODE)
            SetGlimmarkVisibility(true);
        if (IsClosing(id))
            SetMarketMenuVisibility(false);
    }

    UIGlimmarkPanel? glimmarkPanel;

    /// <summary>Takes codes of promotions in place of the menu.</summary>
    public void SetGlimmarkVisibility(bool visible)
    {
        if ((glimmarkPanel.Alive()?.IsActive ?? false) == visible)
            return;
        if (glimmarkPanel.Alive() == null)
        {
            glimmarkPanel = Hide<UIGlimmarkPanel>(CanvasTag.SCREEN)!;
            glimmarkPanel.OnCloseButtonClick.Listen(this, () => SetGlimmarkVisibility(false));
            glimmarkPanel.OnRewardDialogClicked.Listen(this, () => SetGlimmarkVisibility(false));
        }
        glimmarkPanel!.IsActive = visible;
        open.Set(glimmarkPanel, visible, () => SetGlimmarkVisibility(false));
        glimmarkPanel.Object.MoveToFront();
        MarketMenu?.Content.Active = !visible;
        if (!visible)
            MarketMenu?.OnResume();
        Report(visible, ScreenName.GLIMMARK);
        OnVisibilityChanged(visible);
    }

    /// <summary>Into the scanner, which is explained the first time, but only to those who can use it.</summary>
    public void OnBarcodeGameClicked()
    {
        if (SpecialEventManager.GetInstance().IsRunning)
            ShowError(
                "dialog_error_special_event_running_title",
                "dialog_error_special_event_running_message",
                listener: OnBarcodeDialogClick
            );
        else if (MarketMenu is { ScanButtonEnabled: true })
            UIScanController.FindObstacle(obstacle =>
            {
                if (obstacle == null)
                    SlideShowTag.BARCODE_SCANNER.ShowOnce(static () => Scenes.Load(Scene.BARCODEGAME, autoHide: false, noSave: false));
                else
                    ShowError("dialog_error_title", obstacle, listener: OnNothingToScan);
            });
        else
            ShowError("dialog_error_title", "dialog_barcode_error_message", listener: OnBarcodeDialogClick);
    }

    /// <summary>Leads on to the choice of a home branch.</summary>
    void OnNothingToScan(UIDialog dialog, int id)
    {
        if (id != UIDialogDual.BUTTON_POSITIVE || ThePlayer.GetStoreID() is { Length: > 0 })
            return;
        SetMarketMenuVisibility(false);
        SetSocialMenuVisibility(true, UISocialMenu.TAB_HOME_BRANCH, 0);
    }

    /// <summary>Without coins, too, there is nothing left to do in the menu.</summary>
    void OnBarcodeDialogClick(UIDialog dialog, int id)
    {
        if (UISlotMachine.Coins == 0)
            SetMarketMenuVisibility(false);
    }

    public void OnSlotMachineClicked()
    {
        if (UISlotMachine.Coins > 0)
            SetSlotMachineVisibility(true);
        else
            ShowError("dialog_error_title", "dialog_slotmachine_error_message");
    }

    /// <summary>While its reels turn it stays.</summary>
    public void SetSlotMachineVisibility(bool visible)
    {
        if (slotMachine.Alive() is { SlotsRunning: true } || (slotMachine.Alive()?.IsActive ?? false) == visible)
            return;
        TheSounds.PlayCrossFade(visible ? SoundTag.MUSIC_MINIGAME_GAMBLING : SoundTag.MUSIC_MARKET, true);
        if (visible)
        {
            TheSounds.Play(SoundTag.FX_MINIGAME_OPEN_GAMBLER);
            if (slotMachine.Alive() == null)
            {
                slotMachine = Hide<UISlotMachine>(CanvasTag.SCREEN)!;
                slotMachine.OnClickEvent.Listen(this, _ => SetSlotMachineVisibility(false));
                slotMachine.OnInsufficientCoinEvent.Listen(this, () => SetSlotMachineVisibility(false));
            }
            slotMachine!.IsActive = true;
            slotMachine.Object.MoveToFront();
            slotMachine.Activate();
        }
        else
        {
            TrackingManager
                .GetInstance()
                .LogEvent(TrackingCategory.SLOTMACHINE, TrackingAction.PLAYED, TrackingLabel.COINS, slotMachine!.Played);
            slotMachine.IsActive = false;
        }
        OnToggled(slotMachine, visible, () => SetSlotMachineVisibility(false));
        // The menu that leads here counts the coins anew when the machine has gone.
        if (MarketMenu is { IsActive: true } menu)
        {
            menu.Content.Active = !visible;
            if (!visible)
                menu.OnResume();
        }
    }
}
