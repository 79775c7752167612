namespace Varoland.Tests;

public sealed class WaitingTests : OpenMarket
{
    public WaitingTests() => LetPeopleIn();

    Customer Stand(Interactable at, Intent intent)
    {
        var customer = new Customer();
        Make("Customer", customer);
        customer.CurrentInteractable = at;
        customer.CurrentIntent = intent;
        at.StandInLine(customer, 0);
        return customer;
    }

    void CheckPlaces(Interactable at, List<Customer> line)
    {
        var places = line.ConvertAll(c => at.GetWaitingPosition(c, 0));
        for (int i = 0; i < places.Count; i++)
        {
            Assert.True(host.Navigation.IsWalkable(places[i]) && host.Navigation.IsReachable(places[0], places[i]), $"{i}: {places[i]}");
            for (int j = 0; j < i; j++)
                Assert.True(Vector3.Distance(places[i], places[j]) > 0.45f, $"{j} and {i}: {places[i]}");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALongLineStaysOnTheFloorAndLeavesEverybodyAPlace(bool isFurnished)
    {
        var till = TheFloor.Checkouts[0];
        var first = till.GetAccessPoint(null, false, 0, 0);
        if (isFurnished)
            Build(ProductGroup.DAIRY, (int)first.X, (int)first.Z + 1);
        host.Run(0.1);
        var line = Enumerable.Range(0, 13).Select(_ => Stand(till, Intent.CHECKOUT)).ToList();
        CheckPlaces(till, line);
        Assert.All(line, c => Assert.InRange(till.GetWaitingPosition(c, 0).X, 0.5f, market.Size.X - 0.5f));
        Assert.All(line, c => Assert.InRange(till.GetWaitingPosition(c, 0).Z, 0.5f, market.Size.Y - 0.5f));
    }

    /// <summary>Else nobody pays while the next one walks around a shelf, or out through the gate.</summary>
    [Theory]
    [InlineData(3, 3, true)]
    [InlineData(0, 3, false)]
    public void WhateverStandsInTheWayEverybodyWaitsNearTheOneBefore(int x, int y, bool isFurnished)
    {
        var till = TheFloor.Checkouts[0];
        Assert.True(TheFloor.TryMoveElement(till, new(x, y)));
        var first = till.GetAccessPoint(null, false, 0, 0);
        if (isFurnished)
            Build(ProductGroup.DAIRY, (int)first.X, (int)first.Z + 1);
        host.Run(0.1);
        var line = Enumerable.Range(0, 6).Select(_ => Stand(till, Intent.CHECKOUT)).ToList();
        CheckPlaces(till, line);
        var places = line.ConvertAll(c => till.GetWaitingPosition(c, 0));
        foreach (var (before, place) in places.Zip(places.Skip(1)))
        {
            var way = new List<Vector3>();
            host.Navigation.FindPath(place, before, way);
            Assert.InRange(way.Prepend(place).Zip(way, Vector3.Distance).Sum(), 0, 1.5f);
        }
    }

    /// <summary>Also where one till stands behind another, and in the rush.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void NobodyStandsInAnotherTillsLine(int level)
    {
        Open(DemoMarket.Create(level));
        var places = TheFloor
            .Checkouts.SelectMany(t => Enumerable.Range(0, 10).Select(_ => t.GetWaitingPosition(Stand(t, Intent.CHECKOUT), 0)))
            .ToList();
        for (int i = 0; i < places.Count; i++)
        for (int j = 0; j < i; j++)
            Assert.True(Vector3.Distance(places[i], places[j]) > 0.45f, $"{j} and {i}: {places[i]}");
    }

    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    public void EverybodyHasAPlaceAtTheCartStation(int level)
    {
        Open(DemoMarket.Create(level));
        var station = TheFloor.CartStation!;
        CheckPlaces(station, [.. Enumerable.Range(0, 9).Select(_ => Stand(station, Intent.GRAB_CART))]);
    }

    /// <summary>The way to one side may lead past the other: whoever turned back there would never arrive.</summary>
    [Fact]
    public void WhoeverIsOnTheWayToAShelfKeepsToOneSide()
    {
        var shelf = Build(ProductGroup.DAIRY, 4, 1);
        var customer = ThePeople.Controller.SpawnCustomer(CustomerGroup.ECO, 1, true)![0];
        customer.CurrentInteractable = shelf;
        customer.Object.Position = new(1.5f, 0, 1.5f);
        var near = shelf.GetAccessPoint(customer, false, 0, 0);
        customer.SetDestination(near);
        customer.Object.Position = new(6.5f, 0, 1.5f);
        Assert.Equal(near, shelf.GetAccessPoint(customer, false, 0, 0));
        customer.SetDestination(customer.Object.Position);
        Assert.NotEqual(near, shelf.GetAccessPoint(customer, false, 0, 0));
    }

    [Fact]
    public void ASignIsTakenBackWhateverWasFeltMeanwhile()
    {
        var till = TheFloor.Checkouts[0];
        till.SetIndicator(IndicatorTag.NEW, "", true, 0);
        till.SetIndicator(IndicatorTag.CASH_UP, "", true, 0);
        Assert.True(till.HideIndicator(IndicatorTag.NEW) && !till.IsIndicatorActive);
    }

    [Fact]
    public void WhoeverStandsBelowAShelfGoesOnBesideIt()
    {
        var walker = new Navigator();
        Make("Walker", walker).Position = new(1.5f, 0, 1.5f);
        walker.SetDestination(new(6.5f, 0, 0.5f));
        walker.Pause();
        Build(ProductGroup.DAIRY, 1, 1);
        walker.Resume(false, true);
        Assert.False(walker.Agent.Stopped);
        host.Run(10);
        Assert.True(walker.IsDestinationInRange(0));
    }

    [Fact]
    public void WhoeverIsTakenOffAPostInAMenuStaysThere()
    {
        Open(DemoMarket.Create(3));
        TheGame.PassiveMode = false;
        host.Run(40);
        var cashier = ThePeople.Staff.First(static s => s.IsBound);
        TheGame.PassiveMode = true;
        cashier.JobConstraint = Intent.FILL_UP;
        var place = cashier.Position;
        host.Run(5);
        Assert.Equal(place, cashier.Position);
        TheGame.PassiveMode = false;
        host.Run(10);
        Assert.NotEqual(place, cashier.Position);
    }

    [Fact]
    public void WhoeverWasToldNothingYetWaitsForTheLessonAndOthersWork()
    {
        Open(DemoMarket.Create(2));
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_STAFF_JOB);
        TheGame.PassiveMode = false;
        CashManager.DoTransaction(Currency.MONEY, 10_000, false);
        var (cleaner, filler, newcomer) = (ThePeople.Staff[0], ThePeople.Staff[1], ThePeople.Controller.SpawnStaff(1)[0]);
        foreach (var colleague in ThePeople.Staff.Except([cleaner, filler, newcomer]))
            ThePeople.DeleteActor(colleague);
        host.Run(1);
        var shelf = TheFloor.GetElements<Shelf>()[0];
        shelf.Amount = 0;
        TheFloor.CreateRubbish(4);
        var place = newcomer.Position;
        filler.JobConstraint = Intent.FILL_UP;
        // It had this job before anybody asked.
        Assert.Equal(Intent.CLEAN_UP, cleaner.JobConstraint);
        cleaner.JobConstraint = Intent.CLEAN_UP;
        for (int i = 0; i < 90 && (shelf.IsEmpty || TheFloor.GetElementCount<Rubbish>() > 0); i++)
            host.Run(1);
        Assert.Equal((place, 0, false), (newcomer.Position, TheFloor.GetElementCount<Rubbish>(), shelf.IsEmpty));
    }

    /// <summary>Neither to leave dirt in it nor to be shut in.</summary>
    [Theory]
    [InlineData(4.5f)]
    [InlineData(8.5f)]
    public void ACornerThatIsClosedKeepsTheOnlyCleanerFromNothing(float cleanerAt)
    {
        Open(DemoMarket.Create(2));
        Tutorial.Skip();
        TheGame.PassiveMode = false;
        var cleaner = ThePeople.Staff.Single(static s => s.JobConstraint == Intent.CLEAN_UP);
        cleaner.Object.Position = new(cleanerAt, 0, cleanerAt);
        CashManager.DoTransaction(Currency.MONEY, 10_000, false);
        Assert.True(TheFloor.TryConstructElement(TheLists.TryGetShelf(ProductGroup.DAIRY, 2, 1)!, new(6, 8)));
        var shelf = TheFloor.GetElements<Shelf>().Single(static s => s.IsPendingConstruction);
        Assert.Equal([new(7, 8), new(8, 7), new(8, 8)], TheFloor.FindNewlyShut(shelf).Floor);
        Assert.Null(Deals.Place(shelf));
        var rubbish = TheLists.TryGetRubbish(RubbishTag.PILE)!;
        TheFloor.CreateRubbish(rubbish, new(8, 8));
        host.Run(10);
        var near = TheFloor.CreateRubbish(rubbish, new(0, 6))!;
        for (int i = 0; i < 90 && near.IsAlive(); i++)
            host.Run(1);
        Assert.False(near.IsAlive());
        // What is closed already is no news.
        TheFloor.SetConstructionMode(shelf, true);
        Assert.True(TheFloor.FindNewlyShut(shelf).IsNothing);
        Assert.True(TheFloor.TryMoveElement(shelf, new(7, 8)));
        Assert.True(TheFloor.FindNewlyShut(shelf).IsNothing);
    }

    [Theory]
    [InlineData(1, null, true)]
    [InlineData(2, null, true)]
    [InlineData(2, Intent.CLEAN_UP, false)]
    [InlineData(2, Intent.CASH_UP, true)]
    [InlineData(3, null, false)]
    public void PeoplePayWithoutACashierInTheFirstMarketAndUntilTheFirstColleagueHasAJob(int level, Intent? job, bool isServed)
    {
        Open(DemoMarket.Create(level));
        var people = ThePeople;
        people.Staff.ForEach(people.DeleteActor);
        if (level > 1)
            people.Controller.SpawnStaff(1);
        if (job is { } told)
            people.Staff[0].JobConstraint = told;
        TheGame.PassiveMode = false;
        people.Controller.IsSpawnEnabled = true;
        int paid = 0;
        people.OnCustomerPurchaseCompletedEvent.Listen(host, customer => paid += customer.HasPaid ? 1 : 0);
        host.Run(180, 0.1);
        Assert.True(isServed ? paid > 3 : paid == 0, $"{paid} paid");
    }

    [Fact]
    public void ANewlyOpenedTillTakesHalfOfALongLine()
    {
        Open(DemoMarket.Create(3));
        TheGame.PassiveMode = false;
        var people = ThePeople;
        people.Controller.IsSpawnEnabled = false;
        people.Customers.ForEach(people.RemoveCustomer);
        var (busy, fresh) = (TheFloor.Checkouts[0], TheFloor.Checkouts[1]);
        var (cashier, colleague) = (people.Staff[0], people.Staff[1]);
        people.Staff.Except([cashier, colleague]).ToList().ForEach(people.DeleteActor);
        busy.BoundActor(cashier);
        busy.Saturation = 0;
        colleague.JobConstraint = Intent.FILL_UP;
        for (int i = 0; i < 9; i++)
            people.Controller.SpawnCustomer(1, true);
        host.Run(1.5);
        foreach (var customer in people.Customers)
        {
            (customer.CurrentIntent, customer.CurrentInteractable) = (Intent.CHECKOUT, busy);
            busy.StandInLine(customer, 0);
            customer.CurrentState = Actor.State.WAITING;
        }
        host.Run(1);
        var first = busy.Queue1.Take(2).ToList();
        fresh.BoundActor(colleague);
        int[] heading = [.. new[] { busy, fresh }.Select(t => people.Customers.Count(c => c.CurrentInteractable == t))];
        Assert.Equal((9, true), (heading.Sum(), heading[1] is 4 or 5));
        Assert.All(first, c => Assert.Equal(busy, c.CurrentInteractable));
        for (int i = 0; i < 60 && people.Customers.Exists(static c => !c.HasPaid); i++)
            host.Run(1);
        Assert.Empty(people.Customers.FindAll(static c => !c.HasPaid));
    }

    [Fact]
    public void ACrowdWaitsUntilTheMenuCloses()
    {
        TheGame.PassiveMode = true;
        ThePeople.Controller.SpawnMob([CustomerGroup.ECO], 5, 10);
        host.Run(20);
        Assert.Empty(ThePeople.Customers);
        TheGame.PassiveMode = false;
        host.Run(20);
        Assert.InRange(ThePeople.Customers.Count, 5, 9);
    }

    [Fact]
    public void WhoeverIsRemovedLeavesLineAndCart()
    {
        Open(DemoMarket.Create(2));
        var station = TheFloor.CartStation!;
        Tutorial.Skip();
        TheGame.PassiveMode = false;
        ThePeople.Controller.IsSpawnEnabled = true;
        for (int i = 0; i < 300 && station.Amount == station.Capacity; i++)
            host.Run(1);
        Assert.True(station.Amount < station.Capacity);
        ThePeople.Controller.IsSpawnEnabled = false;
        foreach (var customer in ThePeople.Customers)
            ThePeople.RemoveCustomer(customer);
        Assert.Equal(station.Capacity, station.Amount);
        Assert.All(TheFloor.GetElements<Element>(), static e => Assert.Equal(0, e.ActorCount));
    }

    /// <summary>Customers are used again.</summary>
    [Fact]
    public void NothingOfTheLastVisitorRemains()
    {
        Open(DemoMarket.Create(2));
        TheGame.PassiveMode = false;
        ThePeople.Controller.IsSpawnEnabled = false;
        var customer = ThePeople.Controller.SpawnCustomer(CustomerGroup.ECO, 1, false)![0];
        host.Run(2);
        int told = 0;
        customer.OnHappinessChangeEvent.Listen(host, (_, _, _) => told++);
        customer.AddHappiness(1);
        customer.HideIndicator();
        customer.OnRageQuit();
        customer.TriggerTapAnimation();
        Assert.Equal((1, true), (told, customer.IsIndicatorActive));

        ThePeople.RemoveCustomer(customer);
        ThePeople.InitCustomer(customer, customer.Entity, ThePeople.PositionEntrance, false);
        Assert.Equal((false, false, false), (customer.IsRageQuitting, customer.IsDoneShopping, customer.IsAnimationPending));
        Assert.Empty(customer.FeelingHistroy);
        Assert.InRange(customer.Happiness, Customer.HAPPINESS_MIN, Customer.HAPPINESS_MAX);
        customer.AddHappiness(0.1f);
        Assert.Equal(1, told);
        customer.SetIndicator(IndicatorTag.NEW, "", true, 0);
        host.Run(3);
        Assert.Equal(IndicatorTag.NEW, customer.Below<SpriteIndicator>()?.Tag);
        Assert.NotNull(customer.ShoppingList);
    }

    [Fact]
    public void WhoeverWasGreetedGoesOnWithTheirFaceAhead()
    {
        Open(DemoMarket.Create(2));
        Tutorial.Skip();
        TheGame.PassiveMode = false;
        ThePeople.Controller.IsSpawnEnabled = true;
        var greeted = new Dictionary<Customer, Vector3>();
        var backwards = new List<string>();
        int starts = 0;
        for (int frame = 0; frame < 60 * 120; frame++)
        {
            host.Frame();
            foreach (var customer in ThePeople.Customers)
            {
                if (frame % 240 == 0 && customer is { CurrentState: Actor.State.MOVING, IsAnimationPending: false })
                {
                    customer.TriggerTapAnimation();
                    greeted[customer] = customer.Object.Position;
                }
                var step = customer.Object.Position - greeted.GetValueOrDefault(customer, customer.Object.Position);
                if (customer.IsAnimationPending || step == Vector3.Zero)
                    continue;
                greeted.Remove(customer);
                starts++;
                if (Vector3.Dot(customer.Below<Figure>()!.Way, Vector3.Normalize(step)) < 0)
                    backwards.Add($"{frame}: {customer.Object.Name} {customer.CurrentIntent} {step}");
            }
        }
        // Some step aside first, for somebody who stands there.
        Assert.True(starts > 50 && backwards.Count <= starts / 10, $"{starts}\n{string.Join('\n', backwards)}");
    }

    sealed class Fountain : Decor
    {
        public List<Actor> Guests { get; } = [];

        public override bool OnInteraction(Actor actor, Intent intent, out float duration)
        {
            Guests.Add(actor);
            duration = 1;
            return true;
        }
    }

    /// <summary>Whatever customers come to, they do it in turn and then shop on, also if it was sold meanwhile.</summary>
    [Fact]
    public void AnErrandAtANewThingIsNoDeadEnd()
    {
        Open(DemoMarket.Create(2));
        Tutorial.Skip();
        TheGame.PassiveMode = false;
        ThePeople.Controller.IsSpawnEnabled = false;
        ThePeople.Customers.ForEach(ThePeople.RemoveCustomer);
        var fountain = TheFloor.CreateElement<Fountain, DecorEntity>(TheLists.Decors[0], new(4, 4))!;
        var customers = ThePeople.Controller.SpawnCustomer(CustomerGroup.ECO, 4, true)!;
        host.Run(2);
        foreach (var customer in customers)
            Send(customer);
        for (int i = 0; i < 60 && fountain.Guests.Count < 4; i++)
            host.Run(1);
        Assert.Equal(4, fountain.Guests.Distinct().Count());
        Send(customers[0]);
        host.Run(0.5);
        Assert.True(TheFloor.TryDeleteElement(fountain));
        for (int i = 0; i < 180 && !customers.All(HasEnded); i++)
            host.Run(1);
        Assert.All(customers, static c => Assert.True(HasEnded(c)));

        // Who finds nothing goes home.
        static bool HasEnded(Customer customer) => customer.IsDoneShopping || !ThePeople.HasActor(customer);

        void Send(Customer customer)
        {
            customer.CurrentIntent = Intent.COMPACT_UP;
            customer.CurrentInteractable = fountain;
            customer.SetDestination(fountain);
        }
    }
}
