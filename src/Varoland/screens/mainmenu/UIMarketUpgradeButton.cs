namespace Varoland;

/// <summary>Takes the market to its next level; until all is done it says so by its looks.</summary>
public sealed partial class UIMarketUpgradeButton : UIComponent
{
    public const int STATE_MARKET_LEVEL_MAXIMUM = 0;
    public const int STATE_UPGRADE_READY = 1;
    public const int STATE_UPGRADE_NOT_READY = 2;

    Button button = null!;
    LocalizedText words = null!;

    public int LatestState { get; private set; }

    static Market Market => GameManager.GetInstance().Market!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(button, OnUpgradeButtonClicked);
    }

    public void Invalidate()
    {
        LatestState =
            Market.Level >= GameManager.GetInstance().MARKET_LEVEL_MAXIMUM ? STATE_MARKET_LEVEL_MAXIMUM
            : Market.UpgradeReady() ? STATE_UPGRADE_READY
            : STATE_UPGRADE_NOT_READY;
        Alpha = LatestState == STATE_UPGRADE_READY ? 1 : 0.55f;
        words.Key = LatestState == STATE_MARKET_LEVEL_MAXIMUM ? "market_menu_max_level_reached" : "ui_main_menu_market_upgrade";
    }

    void OnUpgradeButtonClicked()
    {
        if (!Market.UpgradeReady())
        {
            if (LatestState == STATE_UPGRADE_NOT_READY)
                Above<UIMainMenuTabMarket>()?.PointOutMissing();
            return;
        }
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
}
