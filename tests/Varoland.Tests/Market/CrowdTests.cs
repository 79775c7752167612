using System.Globalization;
using System.Text;
using Xunit.Abstractions;

namespace Varoland.Tests;

/// <summary>
/// A market lives on for a while, with a player who opens menus, moves shelves, fills them and empties the tills. CROWD_HOURS makes it as
/// many hours long.
/// </summary>
public sealed class CrowdTests : OpenMarket
{
    readonly ITestOutputHelper output;

    public CrowdTests(ITestOutputHelper output)
    {
        this.output = output;
        LetPeopleIn();
    }

    const float SECOND = 1;

    /// <summary>So long somebody may stand without a reason that can be seen.</summary>
    const float PATIENCE = 60;

    /// <summary>Closer than so, two people stand in one another.</summary>
    const float BODY = 0.25f;

    /// <summary>So long two people may need to pass each other.</summary>
    const float TOGETHER = 8;

    static readonly float Hours = float.Parse(
        System.Environment.GetEnvironmentVariable("CROWD_HOURS") ?? "0.1",
        CultureInfo.InvariantCulture
    );

    sealed class Watched
    {
        public Vector3 Place;
        public bool Moves;
        public float Still;
        public readonly Dictionary<Actor, float> Inside = [];
        public readonly Dictionary<Actor, float> Along = [];
    }

    readonly Dictionary<Actor, Watched> people = [];
    readonly List<string> faults = [];
    readonly List<string> hours = [];
    readonly Random player = new(5);
    int visits,
        paid,
        angry,
        moved,
        passings,
        carts,
        cartsInThings;
    float longestStill,
        longestInside,
        longestAlong,
        sumOfVisits;
    readonly Dictionary<Customer, float> since = [];

    /// <summary>What is in each till as far as anybody has paid.</summary>
    readonly Dictionary<Checkout, int> books = [];

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void NobodyStandsInTheWayForLong(int level)
    {
        Open(DemoMarket.Create(level));
        Tutorial.Skip();
        TheGame.PassiveMode = false;
        ThePeople.Controller.IsSpawnEnabled = true;
        // Nobody answers their offers.
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        ThePeople.OnActorCreatedEvent.Listen(host, a =>
        {
            if (a is Customer c)
                since[c] = 0;
        });
        ThePeople.OnActorDeletedEvent.Listen(host, a =>
        {
            if (a is not Customer c || !since.Remove(c, out float seconds))
                return;
            visits++;
            sumOfVisits += seconds;
            paid += c.HasPaid ? 1 : 0;
            angry += c.IsRageQuitting ? 1 : 0;
        });
        ThePeople.OnCustomerPurchaseCompletedEvent.Listen(host, NotePayment);
        Balance();
        for (int second = 0; second < Hours * 3600; second++)
        {
            host.Run(SECOND, 0.1);
            Play(second);
            Watch(second);
            if (second % 3600 == 3599)
                hours.Add($"{paid}/{visits}");
        }
        string summary = string.Create(
            CultureInfo.InvariantCulture,
            $"market {level}: {visits} visits, {paid} paid, {angry} left in anger, {ThePeople.Customers.Count} still there; "
                + $"mean visit {sumOfVisits / Math.Max(1, visits):0} s; {moved} shelves moved; {passings} close passings; {faults.Count} faults; "
                + $"longest without a reason {longestStill:0} s, in one another {longestInside:0} s, walking {longestAlong:0} s; "
                + $"paid by the hour: {string.Join(' ', hours)}"
        );
        output.WriteLine(summary);
        if (System.Environment.GetEnvironmentVariable("CROWD_REPORT") is { } report)
            File.AppendAllLines(report, [summary, .. faults.Take(40)]);
        Assert.True(faults.Count == 0, summary + "\n" + string.Join('\n', faults.Take(20)));
        Assert.True(paid > visits * 0.8 && visits > 0, summary);
        // For a moment, while somebody turns.
        Assert.True(cartsInThings <= carts * 0.02, $"{cartsInThings} of {carts} carts stood in something");
    }

    // ---- the player ----

    void Play(int second)
    {
        if (CashManager.GetValue(Currency.MONEY) < 100_000)
            CashManager.DoTransaction(Currency.MONEY, 1_000_000, false);
        if (second % 90 == 40)
        {
            foreach (var till in TheFloor.Checkouts)
                till.CashUp();
            Balance();
        }
        if (second % 45 == 20)
            foreach (var shelf in TheFloor.GetElements<Shelf>())
                shelf.FillUp(null, false);
        if (second % 60 == 30)
            foreach (var rubbish in TheFloor.GetElements<Rubbish>())
                rubbish.CleanUp(false);
        if (second % 150 == 100)
        {
            var shelf = TheFloor.GetElements<Shelf>()[player.Next(TheFloor.GetElementCount<Shelf>())];
            shelf.OnEnterElementMenu();
            host.Run(player.Next(1, 8), 0.1);
            shelf.OnExitElementMenu();
        }
        if (second % 240 == 200)
            MoveSomething();
    }

    // Also onto people; not where it would shut a way.
    void MoveSomething()
    {
        var shelf = TheFloor.GetElements<Shelf>()[player.Next(TheFloor.GetElementCount<Shelf>())];
        TheFloor.SetConstructionMode(shelf, true);
        host.Run(0.5, 0.1);
        var near = ThePeople.Customers.Count > 0 ? ThePeople.Customers[player.Next(ThePeople.Customers.Count)].Position : market.Size / 2;
        TheFloor.TryMoveElement(shelf, TheFloor.GetPositionWithinBounds(near));
        if (player.Next(3) == 0)
            TheFloor.TryRotateElement(shelf);
        bool isFine = TheFloor.FindNewlyShut(shelf).IsNothing;
        moved += isFine ? 1 : 0;
        TheFloor.SetConstructionMode(shelf, false, resetPosition: !isFine);
    }

    // ---- what must not happen ----

    /// <summary>Everybody pays once, for all that they carry, into a till that has room for it.</summary>
    void NotePayment(Customer customer)
    {
        if (customer is not { HasPaid: true, CurrentInteractable: Checkout till })
            return;
        int before = books[till],
            price = customer.ShoppingList!.Items.Sum(static i =>
                (int)MathF.Ceiling(TheLists.TryGetProduct(i.Product)!.RetailPrice * i.Amount)
            );
        if (before >= till.Capacity || till.Amount != Math.Min(before + price, till.Capacity))
            faults.Add($"{before} in {till.Name} became {till.Amount} of {till.Capacity} for {customer.ShoppingList}");
        books[till] = till.Amount;
    }

    /// <summary>Only the player takes money out of a till.</summary>
    void Balance() => TheFloor.Checkouts.ForEach(t => books[t] = t.Amount);

    void Watch(int second)
    {
        var all = ThePeople.Actors.ToList();
        foreach (var gone in people.Keys.Except(all).ToList())
            people.Remove(gone);
        foreach (var customer in since.Keys.ToList())
            since[customer] += SECOND;
        foreach (var actor in all)
        {
            if (!people.TryGetValue(actor, out var watched))
                people[actor] = watched = new() { Place = actor.Object.Position };
            watched.Moves = Vector3.Distance(watched.Place, actor.Object.Position) > 0.05f;
            watched.Place = actor.Object.Position;
            watched.Still = watched.Moves || HasReason(actor) ? 0 : watched.Still + SECOND;
            longestStill = Math.Max(longestStill, watched.Still);
            if (watched.Still == PATIENCE)
            {
                faults.Add($"{second}: stands: {Describe(actor)}");
                if (
                    actor.CurrentInteractable is { } place
                    && (place.Queue1.Contains(actor) ? place.Queue1 : place.Queue2) is [var head, ..]
                )
                    faults.Add($"   head of {place.Queue1.Count}+{place.Queue2.Count}: {Describe(head)}");
                if ((actor as Staff)?.GetJob() is { } job)
                    faults.Add($"   {job} at {job.Target.GetWaitingPosition(actor, 0)}");
            }
            if (actor.Below<Figure>() is { HasRollingCart: true } owner)
            {
                carts++;
                var end = watched.Place + owner.CartWay * 0.8f;
                cartsInThings += IsOnFloor(end) && TheFloor.Map[(int)end.X, (int)end.Z] is not (null or Rubbish) ? 1 : 0;
            }
            if (actor is Customer { CurrentState: Actor.State.WAITING, CurrentInteractable: Checkout } && !IsOnFloor(watched.Place))
                faults.Add($"{second}: waits beside the floor: {Describe(actor)}");
        }
        for (int i = 0; i < all.Count; i++)
        for (int j = i + 1; j < all.Count; j++)
        {
            var (one, other) = (people[all[i]], people[all[j]]);
            bool isClose = Vector3.Distance(one.Place, other.Place) < BODY;
            // Who passes somebody in a narrow place comes close for a moment.
            passings += isClose && (one.Moves || other.Moves) ? 1 : 0;
            one.Inside[all[j]] = isClose && !one.Moves && !other.Moves ? one.Inside.GetValueOrDefault(all[j]) + SECOND : 0;
            longestInside = Math.Max(longestInside, one.Inside[all[j]]);
            one.Along[all[j]] = isClose ? one.Along.GetValueOrDefault(all[j]) + SECOND : 0;
            longestAlong = Math.Max(longestAlong, one.Along[all[j]]);
            if (one.Along[all[j]] == TOGETHER)
                faults.Add($"{second}: walk in one another: {Describe(all[i])} and {Describe(all[j])}");
            if (one.Inside[all[j]] == 2)
                faults.Add($"{second}: in one another: {Describe(all[i])} and {Describe(all[j])}");
        }
    }

    bool IsOnFloor(Vector3 place) => place is { X: >= 0, Z: >= 0 } && place.X <= market.Size.X && place.Z <= market.Size.Y;

    /// <summary>At a post, at an empty shelf with its bubble, or in a line that waits for the player or for those ahead.</summary>
    static bool HasReason(Actor actor) =>
        actor.IsBound
        || actor is Customer { CurrentState: Actor.State.WAITING or Actor.State.INTERACTING } customer
            && customer.CurrentInteractable switch
            {
                Checkout till => till.IsFull || till.ActorCount > 1,
                Shelf shelf => shelf.IsEmpty || shelf.ActorCount > 1,
                _ => false,
            };

    static string Describe(Actor a)
    {
        var text = new StringBuilder();
        text.Append(
            CultureInfo.InvariantCulture,
            $"{a.Object.Name} {a.CurrentIntent} {a.CurrentState} at {a.Object.Position.X:0.00} {a.Object.Position.Z:0.00} to {a.GetDestination().X:0.00} {a.GetDestination().Z:0.00}"
        );
        text.Append(
            CultureInfo.InvariantCulture,
            $" stopped {a.Navigator?.Agent.Stopped} way {a.Navigator?.Agent.HasPath} {a.Navigator?.Agent.PathStatus}, {a.CurrentInteractable?.Object.Name}"
        );
        return text.ToString();
    }
}
