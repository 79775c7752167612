namespace Varoland;

/// <summary>An event that is won by what customers buy.</summary>
public abstract class PurchaseEvent : SpecialEvent
{
    /// <summary>Whether somebody's purchase is one of those that are wanted.</summary>
    protected abstract bool IsWanted(Customer customer);

    public override void OnStart()
    {
        base.OnStart();
        ThePeople.OnCustomerPurchaseCompletedEvent.Listen(this, OnCustomerPurchaseCompletedEvent);
    }

    // A customer who storms out has finished shopping, too, but bought nothing.
    void OnCustomerPurchaseCompletedEvent(Customer customer)
    {
        if (IsRunning && customer.HasPaid && IsWanted(customer))
            Progress++;
    }

    public override Quantity[] GetReward() => [new(Currency.HAPPINESS, Count)];

    public override PresentTag GetPresentTag() => PresentTag.SMALL;
}
