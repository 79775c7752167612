namespace Varoland;

/// <summary>Waiting in two lines, and paying.</summary>
public sealed partial class Checkout
{
    const float EDGE = 0.5f;

    // ---- paying ----

    public override bool CanInteract(Actor actor, int queue)
    {
        if (actor is Staff)
            return true;
        bool isFirst = Queue1.FirstOrDefault() == actor;
        if (!isFirst)
        {
            if (Queue1.Count == 0 && Queue2.Count > 0)
            {
                MoveUp();
                return false;
            }
            GetWaitingIndex(actor, 0);
        }
        return isFirst && !IsFull && (IsStaffed || GameManager.GetInstance().Market is { Level: 1 });
    }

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
        int sum = 0;
        foreach (var item in list.Items)
        {
            if (EntityLoader.GetInstance().TryGetProduct(item.Product) is not { } product)
                continue;
            OnPurchase(customer, product, item.Amount, item.IsImpulsBuyingItem);
            sum += (int)MathF.Ceiling(product.RetailPrice * item.Amount);
        }
        Amount += sum;
        if (list.IsComplete)
            AchievableManager.GetInstance().Increment(AchievableTag.TUTORIAL_QUEST_SHOPPING_LIST, 1);
    }

    static void OnPurchase(Customer customer, ProductEntity product, int amount, bool isImpulsiveBuyingProduct)
    {
        var achievables = AchievableManager.GetInstance();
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

    // ---- waiting: the second line begins where the first would leave the floor ----

    public Vector3 GetQueueDirection(Actor? actor) =>
        actor == null || Queue1.Contains(actor)
            ? IsFlipped
                ? Vector3.UnitX
                : Vector3.UnitZ
            : IsFlipped
                ? -Vector3.UnitZ
                : -Vector3.UnitX;

    static bool IsOnFloor(Vector3 place) =>
        GameManager.GetInstance().Market is { } market && place.X <= market.Size.X - EDGE && place.Z <= market.Size.Y - EDGE;

    public override int GetWaitingIndex(Actor actor, int queue)
    {
        QueueDirection = GetQueueDirection(null);
        if (Queue1.IndexOf(actor) is >= 0 and var first)
            return first;
        if (Queue2.IndexOf(actor) is >= 0 and var second)
            return second;
        var next = GetAccessPoint(actor, false, 0, 0) + QueueDirection * Queue1.Count * QueueSpacing;
        return base.GetWaitingIndex(actor, IsOnFloor(next) ? 0 : 1);
    }

    public override Vector3 GetWaitingPosition(Actor actor, int queue)
    {
        QueueDirection = GetQueueDirection(null);
        if (actor is Staff)
            return GetAccessPoint(actor, false, 0, 0);
        var place = base.GetWaitingPosition(actor, 0);
        if (Queue1.Count == 0 || IsOnFloor(place))
            return MoveCloser(actor, place);
        int index = Queue2.IndexOf(actor) is >= 0 and var i ? i : Queue2.Count;
        QueueDirection = IsFlipped ? -Vector3.UnitZ : -Vector3.UnitX;
        return MoveCloser(actor, Queue1[^1].Object.Position + QueueDirection * (EDGE + index * QueueSpacing));
    }

    /// <summary>Where furniture stands in the way of the line, people wait closer together.</summary>
    Vector3 MoveCloser(Actor actor, Vector3 place)
    {
        const int steps = 8;
        var first = GetAccessPoint(actor, false, 0, 0);
        for (int i = 0; i < steps; i++)
            if (Vector3.Lerp(place, first, (float)i / steps) is var nearer && Host.Navigation.IsReachable(first, nearer))
                return nearer;
        return first;
    }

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

    public override Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY)
    {
        if (actor is Staff)
        {
            var (x, y) = MarketLevel switch
            {
                3 => (0, -1),
                > 3 => (-0.5f, -0.75f),
                _ => (0, 0f),
            };
            return base.GetAccessPoint(actor, true, x, y);
        }
        return base.GetAccessPoint(
            actor,
            back,
            offsetX,
            offsetY
                + MarketLevel switch
                {
                    3 => -1,
                    > 3 => -0.75f,
                    _ => 0,
                }
        );
    }

    public override Vector3 GetLookAtPosition(bool isStaff) =>
        !isStaff && GetBoundActor() is { } cashier ? cashier.Object.Position
        : IsFlipped ? Actor.DIRECTION_WEST
        : Actor.DIRECTION_NORTH;
}
