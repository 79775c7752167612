namespace Varoland;

/// <summary>Waiting in two lines, and paying.</summary>
public sealed partial class Checkout
{
    const float EDGE = 0.5f;
    const float BODY = 0.3f;

    /// <summary>Hedges of the fence reach so far over the place before a till that stands at it.</summary>
    const float HEDGE = 0.25f;

    /// <summary>So far a line leads along the fence.</summary>
    const float PAVEMENT = 4;

    /// <summary>So many places each till's line is sure of before others take them.</summary>
    const int USUAL = 12;

    /// <summary>So far from the seat somebody can still work.</summary>
    const float CASHIER_REACH = 1.25f;

    // ---- paying ----

    /// <summary>In the first market the owner sits here, and in the second until the first colleague has a job.</summary>
    public bool IsServing =>
        IsStaffed
        || TheGame.Market switch
        {
            { Level: 1 } => true,
            { Level: 2 } => Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_STAFF_JOB)
                && !ThePeople.Staff.Exists(static s => s.Entity.IsTold),
            _ => false,
        };

    public override bool CanInteract(Actor actor, int queue) =>
        actor is Staff || (Queue1.FirstOrDefault() == actor && !IsFull && IsServing);

    public override bool OnInteraction(Actor actor, Intent intent, out float duration)
    {
        base.OnInteraction(actor, intent, out duration);
        switch (actor)
        {
            case Staff when intent == Intent.CASH_UP:
                BoundActor(actor);
                duration = intent.GetDuration();
                return true;
            case Customer customer when intent == Intent.CHECKOUT:
                DoPurchase(customer);
                duration = MathF.Max(intent.GetDuration(), (customer.ShoppingList?.Amount ?? 0) / Speed + 1);
                if (IsStaffed)
                    CheckoutSound?.Play();
                (GetBoundActor() as Staff)?.OnCashUp();
                return true;
            default:
                return false;
        }
    }

    void DoPurchase(Customer customer)
    {
        if (customer.ShoppingList is not { } list)
            return;
        using var deed = new Deed();
        int sum = 0;
        foreach (var item in list.Items)
        {
            if (TheLists.TryGetProduct(item.Product) is not { } product)
                continue;
            OnPurchase(customer, product, item.Amount, item.IsImpulsBuyingItem);
            sum += (int)MathF.Ceiling(product.RetailPrice * item.Amount);
        }
        Amount += sum;
        if (list.IsComplete)
            TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_SHOPPING_LIST, 1);
    }

    static void OnPurchase(Customer customer, ProductEntity product, int amount, bool isImpulsiveBuyingProduct)
    {
        var achievables = TheAchievables;
        AchievableTag trophy = product switch
        {
            { Type: ProductGroup.FRUITS_AND_VEGETABLES, Index: 3 } => AchievableTag.TROPHY_SELL_BANANAS,
            { Type: ProductGroup.BACKERY, Index: 1 } => AchievableTag.TROPHY_SELL_BREAD,
            { Type: ProductGroup.FROZEN } => AchievableTag.TROPHY_SELL_FROZEN_PRODUCTS,
            { Type: ProductGroup.CAMPAIGN } => AchievableTag.TROPHY_SELL_CAMPAIGN,
            _ => AchievableTag.NONE,
        };
        if (trophy != AchievableTag.NONE)
            achievables.Increment(trophy, amount);
        achievables.Increment(AchievableTag.QUEST_SELL_PRODUCT_GROUP, amount, false, (int)product.Type);
        int ageGroup = customer.AgeGroup;
        if (isImpulsiveBuyingProduct)
            StatisticsManager.GetInstance().AddImpulsivePurchase(ageGroup, product, 1);
        StatisticsManager.GetInstance().AddProductPurchase(ageGroup, product, amount);
    }

    // ---- waiting: the second line begins around the corner of the first ----

    Vector3 Ahead => Entity.Ahead.SwitchYZ();
    Vector3 Aside => IsFlipped ? -Vector3.UnitZ : -Vector3.UnitX;

    WaitingLine? line;
    (int Ways, Vector3 First) lineKnown;

    WaitingLine Line
    {
        get
        {
            if (line == null || lineKnown != (Host.Navigation.Version, GetAccessPoint(null, false, 0, 0)))
                FormLines();
            return line!;
        }
    }

    /// <summary>All grow at once, a place each in turn, so that nobody stands in another line.</summary>
    void FormLines()
    {
        var tills = TheFloor.Checkouts.Union([this]).ToList();
        foreach (var till in tills)
        {
            var first = till.GetAccessPoint(null, false, 0, 0);
            till.lineKnown = (Host.Navigation.Version, first);
            till.line = till.CreateLine(Host.Navigation.Snap(first, ThePeople.MarketEntrance, HEDGE) ?? first, place =>
                tills.Exists(other => other != till && other.line!.IsAt(place))
            );
        }
        for (int count = 2; count <= USUAL; count++)
            tills.ForEach(t => t.line!.GrowTo(count));
    }

    /// <summary>Where people pay over the fence, they also wait on the pavement.</summary>
    WaitingLine CreateLine(Vector3 first, Func<Vector3, bool> isTaken)
    {
        float outside = IsOnFloor(first) ? 0 : PAVEMENT;
        return new(first, Ahead, Aside, QueueSpacing, p => IsOnFloor(p) || Vector3.Distance(p, first) < outside)
        {
            IsTaken = isTaken,
            IsVisited = IsAtShelf,
        };
    }

    static bool IsAtShelf(Vector3 place) =>
        TheFloor
            .GetElements<Shelf>()
            .Exists(s => Shelf.SidesOf(s.Entity, s.Entity.Position).Any(side => Vector3.Distance(side.SwitchYZ(), place) < BODY));

    static bool IsOnFloor(Vector3 place) =>
        TheGame.Market is { } market
        && place is { X: >= EDGE, Z: >= EDGE }
        && place.X <= market.Size.X - EDGE
        && place.Z <= market.Size.Y - EDGE;

    /// <summary>In both lines.</summary>
    public override int GetWaitingIndex(Actor actor, int queue) =>
        Queue1.Contains(actor) ? base.GetWaitingIndex(actor, 0) : Queue1.Count + base.GetWaitingIndex(actor, 1);

    /// <summary>The way in which the line grows where somebody stands in it.</summary>
    public Vector3 GetQueueDirection(Actor? actor) =>
        actor != null && GetWaitingIndex(actor, 0) is > 0 and var before && Line[before] != Line[before - 1]
            ? Vector3.Normalize(Line[before] - Line[before - 1])
            : Ahead;

    public override void StandInLine(Actor actor, int queue)
    {
        if (actor is Staff)
            return;
        RemoveEmptyActors(0);
        RemoveEmptyActors(1);
        if (Queue1.Count == 0)
            MoveUp();
        if (!Queue2.Contains(actor))
            base.StandInLine(actor, Queue1.Contains(actor) || (Queue2.Count == 0 && Line.IsStraight(Queue1.Count + 1)) ? 0 : 1);
    }

    public override Vector3 GetWaitingPosition(Actor actor, int queue) =>
        actor is Staff ? Host.Navigation.Snap(Behind, ThePeople.MarketEntrance, CASHIER_REACH) ?? Behind : Line[GetWaitingIndex(actor, 0)];

    public override void RemoveActor(Actor actor)
    {
        Queue2.Remove(actor);
        if (Queue1.Remove(actor))
            MoveUp();
    }

    void MoveUp()
    {
        if (Queue2.Count == 0)
            return;
        Queue1.Add(Queue2[0]);
        Queue2.RemoveAt(0);
    }

    /// <summary>The place of the cashier, which may lie within the till.</summary>
    public Vector3 Behind => base.GetAccessPoint(null, true, Entity.Seat.X, Entity.Seat.Y);

    public override Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY) =>
        actor is Staff ? Behind : base.GetAccessPoint(actor, back, offsetX, offsetY + Entity.Seat.Y);

    public override Vector3 GetLookAtPosition(bool isStaff) =>
        !isStaff && GetBoundActor() is { } cashier ? cashier.Object.Position
        : IsFlipped ? Actor.DIRECTION_WEST
        : Actor.DIRECTION_NORTH;
}
