/*
 * Runs special events against an open market: when one is offered, how long it lasts and what it
 * leaves behind, and also which season a date belongs to. The manager holds one current event at a
 * time. Tests call StartEvent, then usually OnStart on the current event to set its clock going,
 * and let host time run or call OnEnd themselves. Opening a market makes new shelves, so what must
 * survive a save is compared by position.
 */
namespace Varoland.Tests;

public sealed class SpecialEventTests : OpenMarket
{
    static SpecialEventManager Events => SpecialEventManager.GetInstance();

    [Fact]
    public void TheyComeAfterAWhileOfPeaceAndNeverInTheFirstMarket()
    {
        host.Run(700);
        Assert.False(Events.IsRunning);
        Open(DemoMarket.Create(2));
        host.Run(505);
        Assert.False(Events.IsRunning);
        host.Run(15);
        // No event after 505 seconds and one after 520, so the wait ends in between. The first
        // market had none even after 700.
        Assert.True(Events.IsRunning);
        // An offer makes the manager run, but the event itself stands still until OnStart.
        Assert.False(Events.CurrentEvent!.IsRunning);

        // Who declines has peace again.
        Assert.True(Events.CancelEvent());
        host.Run(505);
        Assert.False(Events.IsRunning);
    }

    /// <summary>
    /// An event whose tag, 99, has no texts. With its two variants Check must report four missing
    /// ones, while SpecialEventManager.Check must find nothing to report.
    /// </summary>
    sealed class Concert : SpecialEvent
    {
        public override int VariantCount => 2;

        public override SpecialEventTag GetTag() => (SpecialEventTag)99;

        public override Quantity[] GetReward() => [];
    }

    [Fact]
    public void AnEventWithoutWordsIsNamedBeforeAnybodyIsOfferedIt()
    {
        Assert.Empty(SpecialEventManager.Check(host));
        string[] faults = [.. new Concert().Check(host)];
        Assert.Equal(4, faults.Count(static f => f.Contains("there is no text dialog_special_event_99_")));
    }

    [Fact]
    public void TimeStandsStillWithTheMarketAndAFailureBringsNothing()
    {
        Open(DemoMarket.Create(2));
        var gains = new List<Quantity>();
        CashManager.GetInstance().OnValueChangedEvent.Listen(host, (currency, now, before) => gains.Add(new(currency, now - before)));
        Assert.True(Events.StartEvent(SpecialEventTag.CARNEVAL));
        // A second event is refused while the first is pending, even before OnStart.
        Assert.False(Events.StartEvent(SpecialEventTag.TOMBOLA));
        var carnival = Events.CurrentEvent!;
        carnival.OnStart();
        host.Run(100);
        TheGame.PassiveMode = true;
        host.Run(200);
        TheGame.PassiveMode = false;
        host.Run(105);
        // Only 100 + 105 = 205 seconds count here, as the 200 passive ones don't. Ten more end the
        // event, so its time lies between 205 and 215 seconds.
        Assert.True(carnival.IsRunning);
        host.Run(10);
        Assert.False(carnival.IsRunning || carnival.IsSuccessful || Events.IsRunning);
        // Other income is allowed meanwhile, so the balance alone proves nothing. No single change
        // may equal a reward in both currency and amount.
        Assert.DoesNotContain(gains, g => carnival.GetReward().Any(r => (r.Currency, r.Amount) == (g.Currency, g.Amount)));
        // The clowns walk home by themselves.
        host.Run(60);
        Assert.Empty(ThePeople.Actors.OfType<Clown>());
    }

    [Fact]
    public void ClownsLeaveNoShelfWithAnotherProductForGood()
    {
        LetPeopleIn();
        Open(DemoMarket.Create(4));
        CashManager.DoTransaction(Currency.MONEY, 1_000_000, false);
        foreach (var package in Enum.GetValues<Currency>().Where(static c => c.IsPackage()))
            CashManager.DoTransaction(package, 100, false);
        // What the shelf of the month offers is up to the month.
        TheFloor
            .GetElements<Shelf>()
            .FindAll(static s => s.Type == ProductGroup.CAMPAIGN)
            .ForEach(static s => TheFloor.TryDeleteElement(s));
        foreach (var shelf in TheFloor.GetElements<Shelf>())
            shelf.ChangeProduct(Math.Min(2, shelf.Entity.GetProductCount(true)), true, false);
        // Keyed by position, because reopening the market makes new shelf objects. Two shelves at
        // one position would make ToDictionary throw.
        var chosen = TheFloor.GetElements<Shelf>().ToDictionary(static s => s.Entity.Position, static s => s.Product.Index);
        Assert.True(Events.StartEvent(SpecialEventTag.CARNEVAL));
        Events.CurrentEvent!.OnStart();
        host.Run(300, 0.1);
        int swapped = TheFloor.GetElements<Shelf>().Count(s => s.Product.Index != chosen[s.Entity.Position]);
        Assert.InRange(swapped, 5, 40);
        market.OnPreSave(market.Entity);
        Open(market.Entity);
        foreach (var (i, shelf) in TheFloor.GetElements<Shelf>().Index())
        {
            // Every second shelf is emptied and the others keep their stock, so the filling must
            // bring back the chosen product in both cases. A null from Deals.FillUp is taken as
            // success.
            if (i % 2 == 0)
                shelf.Amount = 0;
            Assert.Null(Deals.FillUp(shelf));
            Assert.Equal((chosen[shelf.Entity.Position], shelf.Capacity), (shelf.Product.Index, shelf.Amount));
        }
    }

    [Fact]
    public void ItsClockIsHeardUntilItEndsAndTheMurmurAlways()
    {
        host.Clips = new DrawnSounds();
        Open(DemoMarket.Create(2));
        host.Run(2);
        var sounds = TheSounds;
        Assert.True(sounds.IsPlaying(SoundTag.AMBIENT_MARKET));
        Events.StartEvent(SpecialEventTag.CARNEVAL);
        var carnival = Events.CurrentEvent!;
        carnival.OnStart();
        // Three seconds before its time is up the countdown must be heard. Ending the event early
        // has to stop it, while the market's murmur goes on.
        host.Run(carnival.GetDuration() - 3);
        Assert.True(sounds.IsPlaying(SoundTag.FX_EVENT_COUNTDOWN));
        carnival.OnEnd(true);
        Assert.False(sounds.IsPlaying(SoundTag.FX_EVENT_COUNTDOWN));
        Assert.True(sounds.IsPlaying(SoundTag.AMBIENT_MARKET));
    }

    /// <summary>
    /// The time doesn't simply grow with the level: the tombola gains 120 seconds from level 1 to
    /// 5, while the screen pollution drops from 90 to 45.
    /// </summary>
    [Theory]
    [InlineData(SpecialEventTag.TOMBOLA, 1, 209)]
    [InlineData(SpecialEventTag.TOMBOLA, 5, 329)]
    [InlineData(SpecialEventTag.SCREEN_POLLUTION, 1, 90)]
    [InlineData(SpecialEventTag.SCREEN_POLLUTION, 5, 45)]
    [InlineData(SpecialEventTag.PUG_HUNT, 4, 135)]
    [InlineData(SpecialEventTag.PUG_HUNT, 6, 360)]
    [InlineData(SpecialEventTag.SHOPPING_SPREE, 3, 420)]
    public void LargerMarketsHaveTheirOwnTime(SpecialEventTag tag, int level, int seconds) => Assert.Equal(seconds, tag.GetDuration(level));

    [Fact]
    public void SpreesAndCrowdsFitTheMarket()
    {
        Open(DemoMarket.Create(2));
        TheFloor.Supplier!.Level = 1;
        // The product and the kind of pollution may differ from one start to the next, so both are
        // tried 40 times. Each event is cancelled before the next, or StartEvent would return
        // false.
        for (int i = 0; i < 40; i++)
        {
            Assert.True(Events.StartEvent(SpecialEventTag.SHOPPING_SPREE));
            var wanted = Events.GetEventProduct()!;
            Assert.True(wanted.MarketLevel == 1 || (wanted.MarketLevel == 2 && wanted.SupplierLevel == 1), $"{wanted}");
            Events.CancelEvent();
            Assert.True(Events.StartEvent(SpecialEventTag.SCREEN_POLLUTION));
            Assert.NotEqual(ScreenPollutionMode.FLAKES, ((ScreenPollution)Events.CurrentEvent!).Type);
            Events.CancelEvent();
        }
    }

    [Fact]
    public void TreasuresThatNobodyFoundAreGoneAfterTheHunt()
    {
        Open(DemoMarket.Create(3));
        Assert.True(Events.StartEvent(SpecialEventTag.TREASURE_HUNT));
        var hunt = Events.CurrentEvent!;
        hunt.OnStart();
        var shelves = TheFloor.GetElements<Shelf>();
        // Whole-number division rounds down: 11 shelves give 2 treasures.
        Assert.Equal(shelves.Count / 4, hunt.Count);
        Assert.Equal(hunt.Count, shelves.Count(static s => s.HasTreasure));
        hunt.OnEnd(false);
        host.Run(0.5);
        Assert.All(shelves, static s => Assert.True(s is { HasTreasure: false, LiftingSize: Element.LIFTING_SIZE_DEFAULT }));
    }

    /// <summary>
    /// Spring begins on 20 March and fall on 23 September, and the day before each still belongs to
    /// the old season. `now` must be set first, since the season is worked out from it.
    /// </summary>
    [Theory]
    [InlineData(3, 19, SeasonTag.WINTER)]
    [InlineData(3, 20, SeasonTag.SPRING)]
    [InlineData(6, 21, SeasonTag.SUMMER)]
    [InlineData(9, 22, SeasonTag.SUMMER)]
    [InlineData(9, 23, SeasonTag.FALL)]
    [InlineData(12, 21, SeasonTag.WINTER)]
    public void SeasonsFollowTheCalendar(int month, int day, SeasonTag season)
    {
        now = new(2026, month, day);
        SeasonManager.SetCurrentSeason();
        Assert.Equal(season, SeasonManager.GetCurrentSeason());
    }

    /// <summary>The game isn't quit for months; what somebody has chosen lasts for the day.</summary>
    [Fact]
    public void AMarketOpensInTheSeasonOfItsDay()
    {
        now = new(2026, 8, 1);
        SeasonManager.SetCurrentSeason();
        SeasonManager.SetCurrentSeason(SeasonTag.FALL);
        Open();
        // Opened again on the same day, the chosen season stays, although the date alone would
        // give summer. A later day drops the choice.
        Assert.Equal(SeasonTag.FALL, SeasonManager.GetCurrentSeason());
        now = new(2026, 12, 25);
        Open();
        Assert.Equal(SeasonTag.WINTER, SeasonManager.GetCurrentSeason());
    }
}
