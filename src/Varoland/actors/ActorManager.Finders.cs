namespace Varoland;

/// <summary>Finds the shelf, till or employee that suits best. Equals keep their order.</summary>
public sealed partial class ActorManager
{
    static IReadOnlyList<T> All<T>()
        where T : Element => TheFloor.GetElements<T>();

    static Vector2 Place(Element element) => new(element.Position.X, element.Position.Y);

    static Shelf? FirstFilled(List<Shelf> shelves) => shelves.Find(s => !s.IsEmpty) ?? shelves.FirstOrDefault();

    /// <summary>The nearest shelf of the product, even an empty one, before any other shelf of its group.</summary>
    public Shelf? FindShelf(Actor actor, Product product)
    {
        var group = All<Shelf>()
            .Where(s => s.Type == product.m_Type)
            .OrderBy(s => Vector2.Distance(actor.Position, Place(s)))
            .ThenBy(s => s.ActorCount)
            .ToList();
        return FirstFilled(group.FindAll(s => s.Product.m_Index == product.m_Index)) ?? FirstFilled(group);
    }

    public Shelf? FindClosestShelf(Vector2 position) => FirstFilled([.. All<Shelf>().OrderBy(s => Vector2.Distance(position, Place(s)))]);

    public Shelf? FindClosestHealthyShelf(Vector2 position) =>
        FirstFilled([.. All<Shelf>().Where(s => s.IsHealthy).OrderBy(s => Vector2.Distance(position, Place(s)))]);

    /// <summary>Manned tills with room in the register; without any, all tills, for want of better.</summary>
    public List<Checkout> FindCheckoutList(Customer customer)
    {
        var open = FindAvailableCheckouts();
        return open.Count > 0
            ? [.. open.OrderBy(customer.CountOthers).ThenBy(c => Vector2.Distance(customer.Position, Place(c)))]
            : [.. All<Checkout>().OrderBy(customer.CountOthers).ThenByDescending(c => c.IsStaffed)];
    }

    public Checkout? FindCheckout(Customer customer) => FindCheckoutList(customer).FirstOrDefault();

    public List<Checkout> FindAvailableCheckouts() => [.. All<Checkout>().Where(c => c.IsServing && !c.IsFull)];

    /// <summary>The nearest employee who does that kind of work and is not at a post.</summary>
    public Staff? FindStaff(Intent intent, Interactable target, bool withoutJob) =>
        target is not Element element
            ? null
            : Staff
                .Where(s => !s.IsBound && !(withoutJob && s.HasJob()) && s.Accept(intent))
                .MinBy(s => Vector2.Distance(s.Position, Place(element)));
}
