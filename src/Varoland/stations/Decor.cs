/*
 * Gives a customer near a decoration one reaction per visit and counts passers for a quest. Init
 * puts a trigger box around the element, and TriggerEntered handles whoever walks into it. Two
 * sets remember them: one in the host's state, common to the decorations, and one in each
 * decoration. RemoveCustomer must run when a customer leaves, as it takes them out of both;
 * ForgetCustomers empties the common set alone.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Pleases customers who pass it.</summary>
public class Decor : Element<DecorEntity>
{
    /// <summary>A cell on each side feels it.</summary>
    const int TRIGGER_COLLIDER_SIZE = 3;

    /// <summary>Who passed any decoration on the present visit.</summary>
    sealed class Passers
    {
        public readonly HashSet<Customer> Customers = [];
    }

    static HashSet<Customer> Customers => Host.Current.State<Passers>().Customers;

    readonly HashSet<Customer> m_CustomerList = [];

    public DecorType Type => Entity.DecoType;

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        // Its parts have colliders for the pointer; this one only tells who comes near.
        Object.Layer = Layers.IGNORE_RAYCAST;
        // Centred at 0.5 with a side of 3, the box reaches from -1 to 2 in X and Z, seen from the
        // element's origin.
        var area = Add<BoxCollider>();
        (area.IsTrigger, area.Center, area.Size) = (true, new(0.5f), new(TRIGGER_COLLIDER_SIZE, 1, TRIGGER_COLLIDER_SIZE));
    }

    // Decorations have no levels.
    public override bool UpgradeLevel() => false;

    public override bool UpgradeMarketLevel() => false;

    public override bool OnPurchase()
    {
        // A failed purchase ends here, so neither the quest nor the tracking counts it.
        if (!base.OnPurchase())
            return false;
        TheAchievables.Increment(AchievableTag.QUEST_NEW_DECOR, 1);
        Report(TrackingLabel.DEKOID, CustomDimension.DEKOID, (int)Type);
        Report(TrackingLabel.MARKETLEVEL, CustomDimension.MARKETLEVEL, TheGame.Market?.Level ?? 1);
        return true;

        static void Report(TrackingLabel label, CustomDimension dimension, int value) =>
            TrackingManager
                .GetInstance()
                .LogEvent(TrackingCategory.DECOR, TrackingAction.BUILD, label, dimension, value.ToString(CultureInfo.InvariantCulture));
    }

    public override void OnClick()
    {
        base.OnClick();
        if (Type == DecorType.BALLOONS)
            CreateEffect(EffectTag.BALLONS, "1", 1.5f);
        if (!IsInConstructionMode())
            TheSounds.PlayConstructionSound(Entity);
    }

    protected Effect CreateEffect(EffectTag tag, string subTag, float height) =>
        EffectManager.GetInstance().CreateEffect(tag, subTag, Object.Position + new Vector3(0.5f, height, 0.5f), Object, 0);

    protected override void TriggerEntered(BoxCollider other)
    {
        if (other.Object.Above<Customer>() is not { } customer)
            return;
        // Add is false for somebody already in the set, so passing five decorations on one visit
        // counts once.
        if (Customers.Add(customer))
            TheAchievables.Increment(AchievableTag.QUEST_DECOR_PASSED, 1);
        // This set belongs to one decoration, so the same customer still reacts to the next one.
        if (m_CustomerList.Add(customer))
            customer.OnDekorColliderEntered(this);
    }

    /// <summary>The market has gone, and everybody in it.</summary>
    public static void ForgetCustomers() => Customers.Clear();

    /// <summary>The customer went home; the next visit counts again.</summary>
    public static void RemoveCustomer(Customer customer)
    {
        Customers.Remove(customer);
        foreach (var decor in TheFloor.GetElements<Decor>())
            decor.m_CustomerList.Remove(customer);
    }
}
