namespace Varoland;

/// <summary>It rains, and everybody brings some of it in. Mud and footprints have to go.</summary>
public sealed class CleaningDay : SpecialEvent
{
    public const float RUBBISH_DROP_FREQUENCY = 0.4f;

    static readonly RubbishTag[] RUBBISH_TYPES = [RubbishTag.FOOTPRINTS, RubbishTag.MUD];

    Effect? m_EffectRain;

    static SeasonManager? Season => TheGame.Market?.Environment?.Get<SeasonManager>();

    public override SpecialEventTag GetTag() => SpecialEventTag.CLEANING_DAY;

    public override void Init()
    {
        Count = ByLevel(5, 10, 20, 30, 40);
        base.Init();
        TheSounds.Play(SoundTag.FX_EVENT_RAIN);
    }

    public override void OnStart()
    {
        base.OnStart();
        m_EffectRain = SeasonManager.CreateWeather(EffectTag.RAIN);
        Season?.SetRaining(true);
        TheFloor.OnRubbishCleanUpEvent.Listen(this, OnRubbishCleanUpEvent);
    }

    public override void OnTimerUpdate(float time, float duration)
    {
        base.OnTimerUpdate(time, duration);
        // Never more than is still to be cleaned.
        if (Host.Random.NextDouble() > RUBBISH_DROP_FREQUENCY || TheFloor.GetElementCount<Rubbish>() + Progress >= Count)
            return;
        if (ThePeople.Customers.FindAll(static c => c.InsideMarket()).Random() is not { } customer)
            return;
        var type = RUBBISH_TYPES.Random();
        TheSounds.Play(type == RubbishTag.MUD ? SoundTag.FX_EVENT_MUD_SPLASH : SoundTag.FX_EVENT_RAINDROPS);
        TheFloor.CreateRubbish(customer, type);
    }

    void OnRubbishCleanUpEvent(Rubbish rubbish, bool isAutoClean)
    {
        if (IsRunning)
            Progress++;
    }

    protected override void Release()
    {
        m_EffectRain.Alive()?.Destroy(false);
        m_EffectRain = null;
        Season?.SetRaining(false);
    }

    public override Quantity[] GetReward() => [new(Currency.HAPPINESS, IsSuccessful ? Progress : Count)];

    public override PresentTag GetPresentTag() => PresentTag.SMALL;
}
