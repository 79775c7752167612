using System.Globalization;
using Varoland;

namespace Journeys;

/// <summary>Does one thing every two seconds, what is most urgent and nearest to the middle first, and reads every window.</summary>
sealed class PacedPlayer : IDisposable
{
    const int POINTS_FOR_GOODS = 25;
    const int POINTS_FOR_COIN = 100;
    const double READ = 4;
    const double SEARCH = 3;
    const double LOOK_INTERVAL = 90;
    const double PLAY = 20;
    const double REST = 10;
    const double TICK = 0.25;
    const double TURN = 2;
    const double DULL = 600;
    const int SHELVES_PER_DECOR = 5;
    const double DAY = 3600;

    sealed record Deed(double Urgency, Action Do, Element? At = null);

    sealed record Wish(string Name, IReadOnlyList<Quantity> Price, Action Buy, int Goods = 0)
    {
        public int Money => Goods + Price.Where(static q => q.Currency == Currency.MONEY).Sum(static q => q.Amount);
        public int Size =>
            Goods
            + Price.Sum(static q =>
                q.Amount
                * q.Currency switch
                {
                    Currency.MONEY => 1,
                    Currency.VARO_POINTS => 4,
                    _ => 100,
                }
            );
    }

    static Market Market => TheGame.Market!;
    static List<Shelf> Shelves => TheFloor.GetElements<Shelf>();
    static int Money => CashManager.GetValue(Currency.MONEY);

    readonly Host host;
    readonly Random chance;
    readonly bool rests;
    readonly List<string> bought = [];
    readonly List<string> moments = [];
    readonly StringWriter diary = new();
    QuestEntity? pursued;
    double questSince;
    double exchangedAt;
    bool isFull;
    double now;
    double lookedAt;
    double idle;
    double tillOnly;
    double idleSince = -1;
    double longestIdle;
    int minute;
    int before;
    int spent;
    int served;

    /// <summary>The minutes after which each level was reached.</summary>
    public SortedDictionary<int, double> Reached { get; } = [];

    public string Diary => diary.ToString();

    /// <summary>One who rests does nothing for a third of the time.</summary>
    public PacedPlayer(int seed, bool rests)
    {
        (chance, this.rests) = (new(seed + HostOptions.Luck), rests);
        host = Game.Open(
            new()
            {
                Seed = seed,
                Width = 1280,
                Height = 720,
            }
        );
        // Hours of play are hours of the day, which brings quests and presents.
        var start = host.Clock.LocalTime();
        host.Clock.LocalTime = () => start.AddSeconds(host.Clock.RealNow);
        host.Frame();
        TheGame.StartGame(skipIntro: true);
        host.Hand.Until(static () => IsOpen(1), 15, "the market");
        before = Money;
        ThePeople.OnCustomerPurchaseCompletedEvent.Listen(host, c => served += c.HasPaid ? 1 : 0);
        TheAchievables.OnQuestAchievedEvent.Listen(host, (quest, _) => moments.Add($"{quest!.Tag}"));
        diary.WriteLine(
            "minute;level;money;income;shelves;happiness;customers;served;idle;only till;longest idle;next wish;price;bought;moments;quest"
        );
    }

    public void Dispose() => host.End();

    static bool IsOpen(int level) => TheGame.Market is { IsLoaded: true } m && m.Level == level && !SceneLoader.GetInstance().IsActive;

    /// <summary>Until a level is reached, or so many minutes are over.</summary>
    public void Play(int level, double minutes)
    {
        while (Market.Level < level && now < minutes * 60)
        {
            Wait(1.5 + chance.NextDouble());
            if (rests && now % (PLAY + REST) > PLAY)
                Wait(REST);
            if (TheDialogs.Shown.LastOrDefault() is { } window)
            {
                idleSince = -1;
                Read(window);
            }
            // Some windows lead to a menu, and menus are closed again.
            else if (TheGame.PassiveMode)
                host.Hand.Press(Key.Escape);
            else if (Market.UpgradeReady())
                Grow();
            else
                Act();
        }
    }

    void Wait(double seconds)
    {
        for (double end = now + seconds; now < end; now += TICK)
        {
            host.Run(TICK, 1 / 20.0);
            if (now >= (minute + 1) * 60)
                WriteMinute();
        }
    }

    /// <summary>Events are declined, everything is read and closed.</summary>
    void Read(UIDialog window)
    {
        Wait(READ);
        if (!window.IsActive)
            return;
        if (window is UIDialogSpecialEvent)
        {
            moments.Add("event");
            TheDialogs.Cancel(window);
        }
        else if (window is UIDialogDailyReward && host.Hand.Sees("Today"))
            host.Hand.Click("Today");
        else if (window is UIDialogHelp)
            window.OnButtonClick(UIComponent.BUTTON_CANCEL);
        else if (!TheDialogs.Confirm(ignoreCancelable: true))
            TheDialogs.Cancel(window);
    }

    /// <summary>Somebody to go shopping with, for who has nothing else to do.</summary>
    static Customer? FindCompany() =>
        Market.Level >= TheGame.MARKET_LEVEL_SHOPPING_ASSITS && Market.UI_ADAPTER.MarketMain is { HasStickyShoppingList: false }
            ? ThePeople.Customers.Find(static c =>
                c.IsWorkingOnShoppingList && Shelves.Exists(s => !s.IsBlank && c.ShoppingList!.IsDemanded(s.Type, s.Product.Index))
            )
            : null;

    void Act()
    {
        var deeds = Deeds().ToList();
        if (deeds.Count == 0 && FindCompany() is { } customer)
            deeds.Add(new(0, () => Visit(() => Market.UI_ADAPTER.OnShoppingListPin(customer))));
        if (deeds.Count > 0)
        {
            idleSince = -1;
            if (deeds.TrueForAll(static d => d.At is Checkout))
                tillOnly += TURN;
            var eye = host.Find<CameraController>()!.CameraTarget.Position;
            deeds.MaxBy(d => d.Urgency - (d.At == null ? 0 : Vector3.Distance(d.At.Object.Position, eye) / 20))!.Do();
            return;
        }
        idle += TURN;
        idleSince = idleSince < 0 ? now : idleSince;
        longestIdle = Math.Max(longestIdle, now + TURN - idleSince);
        // Now and then one looks at what the next level takes.
        if (now - lookedAt < LOOK_INTERVAL)
            return;
        lookedAt = now;
        Market.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_MARKET, 0);
    }

    IEnumerable<Deed> Deeds()
    {
        foreach (var till in TheFloor.Checkouts)
            if (till.IsCashUpPossible())
                yield return new(till.IsFull ? 5 : 1 + 2 * till.Saturation, till.CashUp, till);
        foreach (var dirt in TheFloor.GetElements<Rubbish>())
            if (dirt.Clickable)
                yield return new(1.5, () => dirt.OnSingleClick(null!), dirt);
        bool isHelped = ThePeople.Staff.Exists(static s => s.JobConstraint == Intent.FILL_UP);
        foreach (var shelf in Shelves)
            if (shelf.IsFillUpPossible(true))
                yield return new(
                    shelf.IsNeedingFillUp ? 4
                        : isHelped ? 0.5
                        : 1.2,
                    () => shelf.FillUp(null, true),
                    shelf
                );
        foreach (var shelf in Shelves)
            if (shelf.IndicatorTag == IndicatorTag.ADD_TO_CART)
                yield return new(1.3, () => shelf.Below<SpriteIndicator>()!.OnPointerClick(null!), shelf);
        if (Market.Environment?.Owl is { IsActive: true } owl)
            yield return new(2, () =>
            {
                if (!owl.Disappear())
                    return;
                moments.Add("owl");
                Market.Observer.ShowPresent(PresentTag.SMALL);
            });
        if (Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_CUSTOMER) && ThePeople.Customers.FirstOrDefault() is { } guest)
            yield return new(3, () => Visit(guest.Tap));
        if (UISlotMachine.Coins > 0)
            yield return new(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE) ? 3 : 0.4, PullLever);
        // Both are played elsewhere, and here only count.
        foreach (var elsewhere in new[] { AchievableTag.TUTORIAL_QUEST_BARCODE_SCAN, AchievableTag.TUTORIAL_QUEST_BAKING_STATION })
            if (Tutorial.IsCurrent(elsewhere))
                yield return new(3, () => TheAchievables.Increment(elsewhere, 1));
        if (TheAchievables.CurrentQuest is { IsComplete: true, IsTutorial: false } quest)
            yield return new(3, () =>
            {
                TheAchievables.NextQuest();
                Market.Observer.ShowQuestRewardDialog(quest);
            });
        if (TheAchievables.CurrentQuest is { IsPending: true } wanted && Pursue(wanted.Tag) is { } pursuit)
            yield return pursuit;
        // Once a day, which is an hour of play, a quest that nobody cares for can be exchanged.
        if (TheAchievables.CurrentQuest != pursued)
            (pursued, questSince) = (TheAchievables.CurrentQuest, now);
        if (!Tutorial.IsActive && now - questSince > DULL && now - exchangedAt > DAY)
            yield return new(1, () =>
            {
                exchangedAt = now;
                TheAchievables.NextQuest();
            });
        foreach (var (staff, job) in ThePeople.Staff.Zip(Jobs))
            if (staff.JobConstraint != job)
                yield return new(4.5, () => Visit(() => staff.JobConstraint = job));
        // What the next refills may cost stays in the wallet.
        int reserve =
            Shelves.Where(static s => s.Saturation < 0.5f).Sum(static s => s.GetFillUpValue(-1))
            + (Shelves.Count > 0 ? 40 * Market.Level : 0);
        if (Wishes().MinBy(static w => w.Size) is not { } wish || Money < wish.Money + reserve)
            yield break;
        if (wish.Price.FirstOrDefault(static q => !CashManager.Validate(q, true)) is not { } missing)
            yield return new(3.5, () => Buy(wish));
        else if (missing.Currency != Currency.VARO_POINTS && CashManager.Validate(Currency.VARO_POINTS, POINTS_FOR_GOODS, true))
            yield return new(2.5, () => Visit(() => Exchange(missing.Currency)));
        else if (
            Shelves
                .Where(static s => s.IsHealthy && s.Saturation > 0.65f && s.Type != ProductGroup.BACKERY)
                .MaxBy(static s => s.GetDonationValue())
                is { } gift
            && Money > wish.Money + reserve + 2 * gift.GetStockValue()
        )
            yield return new(0.9, () => Visit(() => gift.Donate()), gift);
    }

    /// <summary>What a quest asks and costs little is done for it.</summary>
    Deed? Pursue(AchievableTag quest) =>
        quest switch
        {
            AchievableTag.QUEST_DONATION
                when Shelves.Find(static s => s.IsHealthy && s.IsFull && Money > 4 * s.GetStockValue()) is { } gift => new(
                1.5,
                () => Visit(() => gift.Donate()),
                gift
            ),
            AchievableTag.QUEST_MOVE_SHELVES when Shelves.Find(static s => s.IsHealthy) is { } shelf => new(
                1.5,
                () => Visit(() => Move(shelf)),
                shelf
            ),
            AchievableTag.QUEST_EXCHANGE_PREMIUM_GOODS when CashManager.Validate(Currency.VARO_POINTS, POINTS_FOR_GOODS, true) => new(
                1.5,
                () => Visit(() => Exchange(Currency.WOOD))
            ),
            // The prize machine asks for coins, and they are to be had for points.
            AchievableTag.QUEST_COLLECT_COINS
            or AchievableTag.QUEST_SLOT_MACHINE
            or AchievableTag.QUEST_COLLECT_PREMIUM_GOODS when CashManager.Validate(Currency.VARO_POINTS, POINTS_FOR_COIN, true) => new(
                1.5,
                () =>
                    Visit(static () =>
                        CashManager.DoTransaction(
                            Currency.COINS,
                            CashManager.DoTransaction(Currency.VARO_POINTS, POINTS_FOR_COIN, true) ? 1 : 0,
                            false
                        )
                    )
            ),
            _ => null,
        };

    /// <summary>Points for one of the goods.</summary>
    void Exchange(Currency goods)
    {
        if (!CashManager.DoTransaction(Currency.VARO_POINTS, POINTS_FOR_GOODS, true))
            return;
        CashManager.DoTransaction(goods, 1, false);
        TheAchievables.Increment(AchievableTag.QUEST_EXCHANGE_PREMIUM_GOODS, 1);
        bought.Add($"{goods}");
    }

    static void Move(Shelf shelf)
    {
        TheFloor.SetConstructionMode(shelf, true);
        MoveToRoom(shelf);
        TheFloor.SetConstructionMode(shelf, false);
    }

    static IEnumerable<Intent> Jobs =>
        [
            .. TheFloor.Checkouts.Select(static _ => Intent.CASH_UP),
            Intent.FILL_UP,
            .. Market.Level > 3 ? [Intent.BAKE_UP] : Array.Empty<Intent>(),
            Intent.CLEAN_UP,
            Intent.FILL_UP,
            Intent.CLEAN_UP,
            .. Enumerable.Repeat(Intent.FILL_UP, 9),
        ];

    /// <summary>A deed in a menu takes one tap more.</summary>
    void Visit(Action deed)
    {
        deed();
        Wait(TURN);
        UIMarketAdapter.ClearSelection();
    }

    void PullLever()
    {
        Market.UI_ADAPTER.SetSlotMachineVisibility(true);
        Wait(READ);
        foreach (var help in TheDialogs.Shown.ToList())
            Read(help);
        var machine = TheUI!.Find<UISlotMachine>()!;
        host.Hand.Click(machine.Object.Find("LeverButton")!);
        for (int i = 0; i < 30 && machine.SlotsRunning; i++)
            Wait(1);
        Market.UI_ADAPTER.SetSlotMachineVisibility(false);
        moments.Add("slot machine");
    }

    /// <summary>Every product once, then everything better; decorations only for who has points to spare.</summary>
    IEnumerable<Wish> Wishes()
    {
        int level = Market.Level,
            most = TheAchievables.CurrentQuest?.Tag == AchievableTag.QUEST_NEW_SHELF
            && TheFloor.Map.GetFreePositions().Count > 4 * Shelves.Count
                ? 2
                : 1;
        foreach (var product in isFull ? [] : TheLists.Products)
        {
            var (group, index) = (product.m_Type, product.m_Index);
            if (
                Shelves.Count(s => s.Type == group && (group == ProductGroup.CAMPAIGN || s.Product.Index == index)) >= most
                || index > (group == ProductGroup.CAMPAIGN ? 1 : group.GetProductCount(level, TheFloor.Supplier?.Level ?? -1))
                || TheLists.TryGetShelf(group, level, Market.Entity.GetUpgradeLevel(group)) is not { } shelf
                || shelf.IsLocked()
            )
                continue;
            int goods = level > 3 && group == ProductGroup.BACKERY ? 0 : (int)(shelf.GetCapacity(index) * product.Price);
            yield return new(product.Name + " shelf", [new(Currency.MONEY, (int)shelf.Price)], () => PutUp(shelf, index), goods);
        }
        int thrift = TheAchievables.CurrentQuest is { IsPending: true, Tag: AchievableTag.QUEST_NEW_DECOR } ? 1 : 2;
        var decors = TheFloor.GetElements<Decor>();
        foreach (var decor in TheLists.Decors.Where(d => !d.IsLocked() && CashManager.GetValue(Currency.VARO_POINTS) > thrift * d.Price))
            if (thrift == 1 || !decors.Exists(d => d.ID == decor.ID) || decors.Count < Shelves.Count / SHELVES_PER_DECOR)
                yield return new($"{decor.DecoType}", [new(Currency.VARO_POINTS, (int)decor.Price)], () =>
                    PutUp(TheLists.TryGetDecor(decor.ID!)!, 0)
                );
        foreach (string id in Market.GetUpgradeInfo(typeof(ShelfEntity)).Concat(Market.GetUpgradeInfo(typeof(StructureEntity))))
            if (
                TheLists.TryGetElement(id) is { IsFullyUpgraded: false } kind
                && kind.MarketLevel <= level
                && (kind is not ShelfEntity better || Shelves.Exists(s => s.Type == better.Type))
            )
                yield return new(id + "+", kind.UpgradeCosts, () => Market.Upgrade(kind, kind is ShelfEntity));
        if (
            level < 5
            && Market.Entity.GetStructureUpgradeNumbers(out int stations) == stations
            && Market.Entity.GetProductGroupUpgradeNumbers(out int groups) == groups
        )
            yield return new("next market", Market.UpgradePrice, Grow);
    }

    void Buy(Wish wish)
    {
        Wait(SEARCH);
        spent += wish.Money;
        wish.Buy();
        bought.Add(wish.Name);
    }

    void PutUp(ElementEntity record, int product)
    {
        if (!TheFloor.TryConstructElement(record))
            return;
        var thing = TheFloor.GetElements<Element>().Find(static e => e.IsPendingConstruction)!;
        isFull = !MoveToRoom(thing);
        host.Find<CameraController>()!.CenterCamera(thing, CameraController.ZoomHalf, pushZoom: false);
        if (isFull)
        {
            host.Hand.Press(Key.Escape);
            return;
        }
        Wait(TURN);
        while (TheDialogs.Shown.LastOrDefault() is { } window)
            Read(window);
        host.Hand.Click("check");
        Wait(TURN);
        if (thing is Shelf shelf)
            Visit(() => shelf.ChangeProduct(product, true, true));
    }

    /// <summary>Where there is most room around, far from the tills, and of which the game doesn't warn.</summary>
    static bool MoveToRoom(Element thing)
    {
        var free = TheFloor.Map.GetFreePositions();
        var cells = free.Where(static c =>
                c is { X: > 0, Y: > 0 } && TheFloor.Checkouts.TrueForAll(t => Vector2.Distance(t.Entity.Position, c) > 2.5f)
            )
            .OrderByDescending(c => free.Count(f => Vector2.Distance(f, c) < 1.5f))
            .ThenBy(static c => Vector2.Distance(c, Market.Size / 2));
        var start = thing.Entity.Position;
        foreach (var cell in cells)
            if (TheFloor.TryMoveElement(thing, cell) && TheFloor.FindNewlyShut(thing).IsNothing)
                return true;
        TheFloor.TryMoveElement(thing, start);
        return TheFloor.FindNewlyShut(thing).IsNothing;
    }

    void Grow()
    {
        int next = Market.Level + 1,
            price = Market.UpgradePrice.Find(static q => q.Currency == Currency.MONEY)!.Amount;
        Wait(SEARCH);
        if (!Market.DoUpgrade())
            return;
        spent += price;
        for (int i = 0; i < 100 && !IsOpen(next); i++)
            Wait(0.5);
        Reached[next] = now / 60;
        isFull = false;
        bought.Add("MARKET " + next);
    }

    void WriteMinute()
    {
        minute++;
        if (TheGame.Market is not { IsLoaded: true } market)
            return;
        var wish = Wishes().MinBy(static w => w.Size);
        diary.WriteLine(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{minute};{market.Level};{Money};{Money - before + spent};{Shelves.Count};"
                    + $"{market.Happiness:0.00};{ThePeople.Customers.Count};{served};{idle};{tillOnly};{longestIdle:0};{wish?.Name};{wish?.Money};{string.Join(", ", bought)};{string.Join(", ", moments)};{TheAchievables.CurrentQuest?.Tag} {TheAchievables.CurrentQuest?.Value}/{TheAchievables.CurrentQuest?.Trigger}"
            )
        );
        (before, spent, served, idle, tillOnly, longestIdle) = (Money, 0, 0, 0, 0, 0);
        bought.Clear();
        moments.Clear();
    }
}
