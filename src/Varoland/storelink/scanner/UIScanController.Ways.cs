/*
 * Leads from one screen of the scanning game to another. Listen subscribes to the events of the
 * screens and managers, and the handlers choose what Show brings up. The country choice and the
 * promotion panel lead back to the product pager, while closing the prize machine leaves through
 * Leave. The back key uses the same handlers as the close buttons. Rewards can come up in between,
 * so their callbacks refresh the coins of the pager.
 */
using System.Globalization;

namespace Varoland;

// The prize machine, the choice of a country, and what comes up meanwhile.
public sealed partial class UIScanController
{
    const float QUEST_REWARD_DELAY = 0.5f;

    UISlotMachine m_SlotMachine = null!;
    /// <summary>
    /// Stays null until a promotion is first opened; the null check in the back key handler rests
    /// on this.
    /// </summary>
    UIGlimmarkPanel? m_GlimmarkPanel;
    /// <summary>
    /// Checked by End once the reward and a following quest dialog are done, so that leaving
    /// doesn't cut them short.
    /// </summary>
    bool leavesAfterLesson;

    /// <summary>
    /// The pager, the country choice, the barcode screen and the prize machine must exist by now.
    /// The promotion panel isn't among them, as SetGlimmarkVisibility makes it later and subscribes
    /// there.
    /// </summary>
    void Listen()
    {
        m_ProductPager.OnClickEvent.Listen(this, OnPagerClick);
        m_ProductPager.OnBonusButtonClick.Listen(this, () =>
        {
            Host.Log.Info("OnBonusbuttonClicked");
            SetSlotMachineVisibility(true);
        });
        m_ProductPager.OnCountrySelectOpened.Listen(this, () =>
        {
            Show(m_CountrySelect);
            m_CountrySelect.CenterSelected();
        });
        m_CountrySelect.OnCountrySelectClosed.Listen(this, OnCountrySelectClosed);
        barcodeUi.OnBarcodeScannerClosed.Listen(this, OnBarcodeScannerClosed);
        barcodeUi.ScannerIos.OnBarcodeRecognized.Listen(this, OnBarcodeRecognized);
        barcodeUi.ScannerIos.OnNothingFound.Listen(this, static () =>
            Tell("dialog_barcode_no_code_message", EXCLAMATION, static () => { }, sound: SoundTag.FX_UI_NOTIFICATION_ERROR)
        );
        m_SlotMachine.OnClickEvent.Listen(this, OnSlotMachineClick);
        m_SlotMachine.OnInsufficientCoinEvent.Listen(this, Leave);
        KeyboardManager.GetInstance().OnBackPressedEvent.Listen(this, OnBackPressedEvent);
        TheAchievables.OnTrophyAchievedEvent.Listen(this, OnTrophyAchievedEvent);
        TheAchievables.OnQuestAchievedEvent.Listen(this, OnQuestAchievedEvent);
    }

    // ---- the prize machine ----

    void SetSlotMachineVisibility(bool visible)
    {
        // Without this check a repeated call would start the sound and the cross-fade anew.
        if (m_SlotMachine.IsActive == visible)
            return;
        var sounds = TheSounds;
        if (visible)
            sounds.Play(SoundTag.FX_MINIGAME_OPEN_GAMBLER);
        sounds.PlayCrossFade(visible ? SoundTag.MUSIC_MINIGAME_GAMBLING : SoundTag.MUSIC_MARKET, true);
        Show(visible ? m_SlotMachine : m_ProductPager);
        if (visible)
            m_SlotMachine.Activate();
    }

    void OnSlotMachineClick(int id)
    {
        if (id != UISlotMachine.BUTTON_CLOSE)
            return;
        Host.Log.Info("OnSlotMachineClick");
        Tracking.LogEvent(TrackingCategory.SLOTMACHINE, TrackingAction.PLAYED, TrackingLabel.COINS, m_SlotMachine.Played);
        Leave();
    }

    // ---- promotions ----

    void SetGlimmarkVisibility(bool visible)
    {
        // The first call makes the panel and subscribes to it; later calls reuse it, so no handler
        // is added twice.
        if (m_GlimmarkPanel == null)
        {
            m_GlimmarkPanel = TheUI!.Hide<UIGlimmarkPanel>(CanvasTag.SCREEN)!;
            m_GlimmarkPanel.OnCloseButtonClick.Listen(this, () => SetGlimmarkVisibility(false));
            m_GlimmarkPanel.OnRewardDialogClicked.Listen(this, () =>
            {
                SetGlimmarkVisibility(false);
                // The present may have changed the balance, which the pager doesn't notice by
                // itself.
                m_ProductPager.UpdateCoins();
            });
        }
        Show(visible ? m_GlimmarkPanel : m_ProductPager);
        if (visible)
            Tracking.LogScreen(ScreenName.GLIMMARK);
    }

    // ---- the country ----

    void OnCountrySelectClosed(CountryCode country)
    {
        Show(m_ProductPager);
        // Cancelling and the back key both hand in the current country, so they end here with
        // nothing but the pager shown.
        if (country == TheLanguage.CountryCode)
            return;
        // With no scan yet the country changes at once. Otherwise the player is asked, and any
        // answer but the positive one leaves all as it was.
        if (scanned.Count == 0)
            ChangeCountry(country);
        else
            TheDialogs.CreateDualDialog(
                LanguageManager.GetString("dialog_barcodegame_title"),
                LanguageManager.GetString("ui_country_dialog"),
                UIDialogDual.MODE_FINAL,
                SoundTag.FX_UI_NOTIFICATION_ERROR,
                "Textures/UI/ui_icon_dialog_question",
                (_, id) =>
                {
                    if (id == UIDialogDual.BUTTON_POSITIVE)
                        ChangeCountry(country);
                }
            );
    }

    void ChangeCountry(CountryCode country)
    {
        Scenes.ShowLoader();
        // The new code is set before the delayed part, so InitProductPager and Load run with it in
        // place.
        TheLanguage.SetCountryCode(country);
        m_ProductPager.UpdateCountryButton(country);
        Tracking.LogEvent(
            TrackingCategory.SCANNER,
            TrackingAction.CHANGECOUNTRY,
            TrackingLabel.COUNTRYCODE,
            CustomDimension.COUNTRYCODE,
            ((int)country).ToString(CultureInfo.InvariantCulture)
        );
        // The products of the old country go together with their pages, so neither outlasts the
        // other during the delay.
        m_Infos = [];
        m_ProductPager.Clear();
        Delay(RELOAD_DELAY, () =>
        {
            // Empty at first: nobody has to wait for a silent server.
            InitProductPager();
            Load();
        });
    }

    // ---- the back key closes one thing at a time ----

    void OnBackPressedEvent()
    {
        // Dialogs come first: if one has used the key, nothing beneath them reacts. While the
        // loader is active the key does nothing.
        if (TheDialogs.OnBackPressedEvent() || SceneLoader.GetInstance().IsActive)
            return;
        if (m_SlotMachine.IsActive)
        {
            // While the slots run the key is swallowed here and doesn't reach the screens further
            // down.
            if (!m_SlotMachine.SlotsRunning)
                OnSlotMachineClick(UISlotMachine.BUTTON_CLOSE);
        }
        else if (m_GlimmarkPanel is { IsActive: true })
            SetGlimmarkVisibility(false);
        else if (barcodeUi.IsActive)
            OnBarcodeScannerClosed();
        else if (m_CountrySelect.IsActive)
            OnCountrySelectClosed(TheLanguage.CountryCode);
        else
            OnPagerClick(UIProductPager.BUTTON_CLOSE_ID);
    }

    // ---- what is achieved here ----

    void OnTrophyAchievedEvent(AchievableEntity trophy)
    {
        // If GetOwed finds something, its reward is given, and the coins are refreshed when
        // GiveReward calls back. Otherwise a banner is all. The report below goes out in both
        // cases.
        if (TheAchievables.GetOwed(trophy) is { } last)
            TheAchievables.GiveReward(last, this, _ => m_ProductPager.UpdateCoins(), Patience.LONG);
        else
            UIBanner.TellOfTrophy(trophy);
        Tracking.LogEvent(
            TrackingCategory.ACHIEVEMENT,
            TrackingAction.DONE,
            TrackingLabel.ACHIEVEMENT,
            CustomDimension.ACHIEVEMENT,
            trophy.ResId.ToString(CultureInfo.InvariantCulture)
        );
    }

    void OnQuestAchievedEvent(QuestEntity? quest, int type)
    {
        if (quest == null)
            return;
        // The two checks are separate: a quest of the current type is only logged, one of the
        // tutorial type only rewarded, and other types pass without either.
        if (type == AchievableManager.QUEST_TYPE_CURRENT)
            Tracking.LogQuest(quest, TrackingAction.DONE);
        if (type == AchievableManager.QUEST_TYPE_TUTORIAL)
            Delay(QUEST_REWARD_DELAY, () => TheAchievables.GiveReward(quest, this, GoOn, Patience.MIDDLE));
    }

    /// <summary>Says what comes next, while there is something to learn.</summary>
    void GoOn(bool isNextDue)
    {
        m_ProductPager.UpdateCoins();
        // The next quest is announced only if it is due and still belongs to the tutorial. End
        // then waits for the answer to the dialog, while in all other cases it runs at once.
        if (isNextDue && TheAchievables.CurrentQuest is { IsTutorial: true } next)
            TheDialogs.CreateQuestDialog(next, (_, _) =>
            {
                // Set with the answer, not when the dialog opens.
                next.Noticed = true;
                End();
            });
        else
            End();

        void End()
        {
            if (leavesAfterLesson)
                Leave();
        }
    }
}
