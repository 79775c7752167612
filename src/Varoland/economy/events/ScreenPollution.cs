/*
 * Covers the screen with an overlay of one kind of dirt and lets that overlay decide the outcome.
 * Init picks the kind, OnStart shows the overlay and hides the main buttons, and Release undoes
 * both. Count stays 0, so progress can't win it; success comes through the overlay's delegate.
 */
namespace Varoland;

/// <summary>What covers the window.</summary>
public enum ScreenPollutionMode
{
    FLAKES,
    LEAFES,
    CONFETTI,
}

/// <summary>Snow, leaves or confetti cover the window until the player has wiped everything away.</summary>
public sealed class ScreenPollution : SpecialEvent
{
    /// <summary>Smaller markets know no such winter.</summary>
    const int SNOW_FROM_LEVEL = 3;
    const int REWARD_AMOUNT = 200;
    const int REWARD_PER_LEVEL = 100;

    UIScreenPollution? m_UIScreenPollution;

    static UIMarketAdapter? Display => TheGame.Market?.UI_ADAPTER;

    public ScreenPollutionMode Type { get; private set; }

    public override SpecialEventTag GetTag() => SpecialEventTag.SCREEN_POLLUTION;

    public override int VariantCount => Enum.GetValues<ScreenPollutionMode>().Length;

    public override void Init()
    {
        // Skip(1) drops FLAKES below level 3, which works only while FLAKES has the lowest value
        // of the enum.
        Type = Enum.GetValues<ScreenPollutionMode>().Skip(MarketLevel < SNOW_FROM_LEVEL ? 1 : 0).Random();
        SubTag = (int)Type + 1;
        base.Init();
        TheSounds.Play(
            Type switch
            {
                ScreenPollutionMode.FLAKES => SoundTag.FX_EVENT_FREEZE,
                ScreenPollutionMode.LEAFES => SoundTag.FX_EVENT_WINDY_LEAVES,
                ScreenPollutionMode.CONFETTI => SoundTag.FX_EVENT_CONFETTI,
            }
        );
    }

    public override void OnStart()
    {
        base.OnStart();
        m_UIScreenPollution = TheUI?.Show<UIScreenPollution>(CanvasTag.SCREEN);
        if (m_UIScreenPollution == null)
            return;
        // The overlay's result goes straight into OnEnd as its success flag.
        m_UIScreenPollution.GameFinishDelegate.Listen(this, OnEnd);
        m_UIScreenPollution.InitSwipeObjects(Type);
        // Hide the buttons: dirt behind them couldn't be wiped.
        Display?.SetMainActive(this, false);
    }

    protected override void Release()
    {
        if (m_UIScreenPollution.Alive() is { } overlay)
        {
            overlay.Object.Destroy();
            Display?.SetMainActive(this, true);
        }
        // Release runs at the end and again on destruction; with the field cleared, the second run
        // doesn't touch the buttons.
        m_UIScreenPollution = null;
    }

    /// <summary>
    /// Level 3 gives 100 * 3 + 200 = 500.
    /// </summary>
    public override Quantity[] GetReward() => [new(Currency.MONEY, REWARD_PER_LEVEL * MarketLevel + REWARD_AMOUNT)];

    public override PresentTag GetPresentTag() => PresentTag.SMALL;
}
