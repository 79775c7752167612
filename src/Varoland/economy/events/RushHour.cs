/*
 * Draws one kind of customer that the market's level allows, sends a crowd of them once the player
 * joins in, and counts those who pay while happy enough. Init has to come before OnStart, because
 * the crowd is built from the kind and the Count it sets.
 */
namespace Varoland;

/// <summary>A crowd of one kind of customers arrives; some of them shall leave delighted.</summary>
public sealed class RushHour : PurchaseEvent
{
    public const float CUSTOMER_HAPPINESS_THRESHOLD = 0.8f;
    public const float CUSTOMER_SPAWN_COUNT_FACTOR = 2.5f;
    public const float CUSTOMER_SPAWN_PERIOD_DURATION_FACTOR = 0.5f;

    static readonly CustomerGroup[] CUSTOMERS =
    [
        CustomerGroup.ECO,
        CustomerGroup.SENIOR,
        CustomerGroup.TEENY,
        CustomerGroup.SPORTY,
        CustomerGroup.JUNIOR,
        CustomerGroup.BUSY,
        CustomerGroup.HIPSTER,
        CustomerGroup.SNOB,
        CustomerGroup.GOURMET,
        CustomerGroup.SMART,
    ];

    CustomerGroup m_Customer;

    public override SpecialEventTag GetTag() => SpecialEventTag.RUSH_HOUR;

    public override int VariantCount => CUSTOMERS.Length;

    public override void Init()
    {
        m_Customer = CUSTOMERS.Where(static c => c.GetMarketLevel() <= MarketLevel).Random();
        SubTag = CUSTOMERS.IndexOf(m_Customer) + 1;
        Count = ByLevel(2, 10, 15, 15, 20);
        base.Init();
    }

    public override void OnStart()
    {
        base.OnStart();
        // More customers come than are needed, so some may be missed: at level 3 Count is 15, 37.5
        // is cut to 37 customers, and half of the 540 seconds is passed as their period.
        ThePeople.Controller.SpawnMob(
            [m_Customer],
            (int)(Count * CUSTOMER_SPAWN_COUNT_FACTOR),
            GetDuration() * CUSTOMER_SPAWN_PERIOD_DURATION_FACTOR
        );
    }

    protected override bool IsWanted(Customer customer) => customer.Type == m_Customer && customer.Happiness > CUSTOMER_HAPPINESS_THRESHOLD;
}
