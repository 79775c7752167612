namespace Varoland;

/// <summary>Some intruders come into the market, and the player sends them away one by one.</summary>
public abstract class Chase : SpecialEvent
{
    readonly List<Intruder> intruders = [];

    public override void OnStart()
    {
        base.OnStart();
        StartRoutine(Spawn());
    }

    IEnumerator<Wait> Spawn()
    {
        for (int i = 0; i < Count; i++)
        {
            yield return Pause;
            if (!IsRunning)
                yield break;
            var intruder = Create(i, new(ThePeople.PositionEntrance.X, ThePeople.PositionEntrance.Z));
            intruder.OnLeaveMarketEvent.Listen(this, OnLeft);
            intruders.Add(intruder);
        }
    }

    /// <summary>What passes before each of them comes.</summary>
    protected abstract Wait Pause { get; }

    protected abstract Intruder Create(int index, Vector2 place);

    void OnLeft(Intruder intruder)
    {
        intruders.Remove(intruder);
        Progress++;
    }

    protected override void Release()
    {
        foreach (var rest in intruders)
            rest.Alive()?.OnEventEnd();
        intruders.Clear();
    }
}

/// <summary>A pack of pugs has a party between the shelves.</summary>
public sealed class PugHunt : Chase
{
    public const int PUG_HUNT_REWARD = 25;
    public const int PUG_COUNT_BASE = 2;
    const int MOST_MORE = 2;

    public override SpecialEventTag GetTag() => SpecialEventTag.PUG_HUNT;

    public override void Init()
    {
        Count = MarketLevel + PUG_COUNT_BASE + Host.Random.Next(MOST_MORE + 1);
        base.Init();
    }

    protected override Wait Pause => Wait.Frame;

    protected override Intruder Create(int index, Vector2 place) => ThePeople.CreatePug(TheLists.Pugs[0], place);

    public override Quantity[] GetReward() => [new(Currency.HAPPINESS, PUG_HUNT_REWARD)];
}

/// <summary>Three clowns play tricks on the shelves.</summary>
public sealed class Carneval : Chase
{
    public const int CLOWN_COUNT_BASE = 3;
    const int MONEY_PER_LEVEL = 1000;
    const int POINTS_PER_LEVEL = 10;

    public override SpecialEventTag GetTag() => SpecialEventTag.CARNEVAL;

    public override void Init()
    {
        Count = CLOWN_COUNT_BASE;
        base.Init();
    }

    protected override void PlayStartSound() => TheSounds.Play(SoundTag.FX_EVENT_CLOWNS_JINGLE);

    protected override Wait Pause => Wait.Seconds(1);

    protected override Intruder Create(int index, Vector2 place) => ThePeople.CreateClown(TheLists.Clowns[index], place);

    public override Quantity[] GetReward() =>
        [new(Currency.MONEY, MONEY_PER_LEVEL * MarketLevel), new(Currency.VARO_POINTS, POINTS_PER_LEVEL * MarketLevel)];

    public override PresentTag GetPresentTag() => PresentTag.MEDIUM;
}
