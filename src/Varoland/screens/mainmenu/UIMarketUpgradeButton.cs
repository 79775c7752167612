/*
 * Drives the button that takes the market to its next level. Invalidate derives one of three
 * states from the market and sets the looks by it. A tap upgrades at once, asks first while a
 * special event is running, or ends in Refuse, which changes the words for a while until
 * Invalidate restores them. Init has to come before Invalidate, since it creates the invitation
 * effect.
 */
namespace Varoland;

/// <summary>Takes the market to its next level; until all is done it says so by its looks.</summary>
public sealed partial class UIMarketUpgradeButton : UIComponent
{
    public const int STATE_MARKET_LEVEL_MAXIMUM = 0;
    public const int STATE_UPGRADE_READY = 1;
    public const int STATE_UPGRADE_NOT_READY = 2;

    const float ANSWER_SECONDS = 2.5f;
    const float SHAKE_SECONDS = 0.4f;
    const float SHAKE_WIDTH = 9;

    Button button = null!;
    SceneObject face = null!;
    LocalizedText words = null!;
    SceneObject invitation = null!;

    /// <summary>
    /// As of the last Invalidate; it does not follow the market by itself.
    /// </summary>
    public int LatestState { get; private set; }

    /// <summary>
    /// Looked up on each use, so there must be a market whenever the button is refreshed or tapped.
    /// </summary>
    static Market Market => TheGame.Market!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(button, OnUpgradeButtonClicked);
        invitation = EffectManager.GetInstance().CreateEffect(EffectTag.UPGRADE_BUTTON, default, button.Object, 0).Object;
    }

    public void Invalidate()
    {
        // The maximum is tested first, so at the top level UpgradeReady is not asked at all.
        LatestState =
            Market.Level >= TheGame.MARKET_LEVEL_MAXIMUM ? STATE_MARKET_LEVEL_MAXIMUM
            : Market.UpgradeReady() ? STATE_UPGRADE_READY
            : STATE_UPGRADE_NOT_READY;
        button.SetPayable(LatestState == STATE_UPGRADE_READY);
        invitation.Active = LatestState == STATE_UPGRADE_READY;
        words.Key = LatestState == STATE_MARKET_LEVEL_MAXIMUM ? "market_menu_max_level_reached" : "ui_main_menu_market_upgrade";
    }

    void OnUpgradeButtonClicked()
    {
        // Asked afresh, as LatestState may be older than the tap. At the maximum level a refused
        // tap gets no answer.
        if (!Market.UpgradeReady())
        {
            if (LatestState == STATE_UPGRADE_NOT_READY)
                Refuse();
        }
        else if (SpecialEventManager.GetInstance().CurrentEvent is { IsRunning: true } running)
            TheDialogs.CreateDualDialog(
                running.GetTitle(),
                LanguageManager.GetString("dialog_upgrade_event_message"),
                UIDialogDual.MODE_FINAL,
                listener: static (_, id) =>
                {
                    if (id == UIDialogDual.BUTTON_POSITIVE)
                        Upgrade();
                }
            );
        else
            Upgrade();
    }

    static void Upgrade()
    {
        // Logged before DoUpgrade, so that the report bears the level being left.
        TrackingManager
            .GetInstance()
            .LogEvent(
                TrackingCategory.MARKET,
                TrackingAction.UPGRADE,
                TrackingLabel.MARKETLEVEL,
                CustomDimension.MARKETLEVEL,
                $"{Market.Level}"
            );
        Market.DoUpgrade();
    }

    /// <summary>Shakes its head, and says for a while how many upgrades are missing. If it is but the price, that is told at length.</summary>
    void Refuse()
    {
        // With 0 missing upgrades just the price is in the way; First then relies on at least one
        // price that Validate turns down.
        int upgrades = Above<UIMainMenuTabMarket>()!.PointOutMissing();
        if (upgrades == 0)
        {
            UIMarketAdapter.ShowInsufficientResourcesDialog(Market.UpgradePrice.First(static p => !CashManager.Validate(p, true)));
            return;
        }
        words.SetText(LanguageManager.GetString("ui_main_menu_market_missing", upgrades));
        face.StopTweens();
        // While t goes from 0 to 1 the sine makes three full swings and 1 - t lets them fade: at t
        // = 1/12 the angle is 9 * 11/12 = 8.25, at the end 0.
        face.Tween(SHAKE_SECONDS, t => face.LocalAngles = new(0, 0, SHAKE_WIDTH * (1 - t) * MathF.Sin(t * 6 * MathF.PI)));
        // A further refusal starts the 2.5 seconds anew, or the earlier wait would wipe the words
        // too soon.
        CancelDelay(Invalidate);
        Delay(ANSWER_SECONDS, Invalidate);
    }
}
