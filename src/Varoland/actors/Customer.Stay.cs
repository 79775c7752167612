namespace Varoland;

/// <summary>A visit outlasts the market's scene: when that comes back, everybody goes on where they were.</summary>
public sealed partial class Customer
{
    /// <summary>Somebody in the middle of a visit. What they stand at is known by its cell.</summary>
    internal sealed record Stay(
        CustomerEntity Entity,
        Visit Visit,
        Vector3 Place,
        Intent Intent,
        bool HasBag,
        Vector2? At,
        bool IsInLine,
        int PlaceInLine
    );

    internal Stay Leave()
    {
        // They keep the colours that they wear.
        foreach (var color in Entity.Colors)
            color.Values = color.Values[..Math.Min(1, color.Count)];
        visit.ForgetListeners();
        var at = CurrentIntent is Intent.GRAB_PRODUCT or Intent.CHECKOUT ? CurrentInteractable as Element : null;
        return new(
            Entity,
            visit,
            Object.Position,
            CurrentIntent,
            ShoppingCart is { Type: CartType.BAG },
            at?.Entity.Position,
            at?.IsInLine(this) == true,
            at?.GetWaitingIndex(this, 0) ?? 0
        );
    }

    internal void GoOn(Stay stay)
    {
        visit = stay.Visit;
        bool hadBegun = visit.HasBegun;
        visit.HasBegun = false;
        base.Init(stay.Entity, Object.Name, stay.Place);
        Navigator?.Agent.Speed = Speed;
        if (!hadBegun)
        {
            StartRoutine(SetUpRoutine());
            return;
        }
        (visit.MarketEntrance, visit.CartCapacity) = (ThePeople.MarketEntrance, null);
        CurrentIntent = stay.Intent;
        if (visit.HasStationCart)
        {
            TheFloor.CartStation?.GrabCart();
            CreateCart(MarketLevel);
        }
        if (stay.HasBag)
            RemoveCart();
        else if (Amount > 0)
            SetCartFillState(Amount);
        ShowCartInHands();
        UpdateExpression();
        visit.HasBegun = true;
        RunPatience();
        if (stay.At is not { } cell || TheFloor.Map[(int)cell.X, (int)cell.Y] is not { } at || !IsWanted(at))
            return;
        CurrentInteractable = at;
        if (stay.IsInLine)
        {
            at.StandInLine(this, 0);
            CurrentState = State.WAITING;
        }
        else
            SetDestination(at);
    }

    /// <summary>In a market that has grown, something else may stand there now. Then the customer chooses anew.</summary>
    bool IsWanted(Element at) => CurrentIntent == Intent.CHECKOUT ? at is Checkout : (at as Shelf)?.Type == CurrentItem?.Product.Type;
}
