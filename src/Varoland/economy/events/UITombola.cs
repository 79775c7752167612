namespace Varoland;

/// <summary>The tombola: a wheel over the market that draws a winner, then a ticket in the head-up display that tells who it is.</summary>
public sealed partial class UITombola : UIComponent
{
    SceneObject dusk = null!;
    UITombolaWheel m_Wheel = null!;
    UITombolaTicket? m_Ticket;

    public Event<Action> OnSpinCompletedEvent { get; } = new();

    public override void Init(CanvasTag canvas, bool active = true)
    {
        m_Wheel.Init();
        m_Wheel.OnSpinCompleted.Listen(this, () => OnSpinCompletedEvent.Tell());
        m_Ticket = TheUI?.Find<UIMarketMain>()?.TombolaTicket;
        base.Init(canvas, active);
    }

    /// <summary>The wheel wants to be turned.</summary>
    public void ChooseWinner()
    {
        Show(wheel: true, ticket: false);
        m_Wheel.Show();
    }

    public void SetWinner(Customer customer)
    {
        m_Ticket?.SetCustomer(customer);
        Show(wheel: false, ticket: true);
        m_Ticket?.Show();
    }

    public void HideTicket() => Show(wheel: false, ticket: false);

    // The dark ground goes with the wheel, so that the player sees the floor when looking for the winner.
    void Show(bool wheel, bool ticket)
    {
        dusk.Active = m_Wheel.Object.Active = wheel;
        m_Ticket.Alive()?.IsWanted = ticket;
        TheGame.HoldPassiveMode(this, wheel);
    }
}
