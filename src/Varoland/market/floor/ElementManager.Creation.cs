namespace Varoland;

/// <summary>Making things of every kind from their records.</summary>
public sealed partial class ElementManager
{
    const string PREFAB = "Prefabs/Element";

    /// <summary>
    /// Puts a thing on the floor, at the cell or the nearest where it fits; nothing if there is no room. Outsiders may stand beyond the
    /// floor's edge and then cover no cell.
    /// </summary>
    public T? CreateElement<T, E>(E entity, Vector2 position, SceneObject? parent = null, bool allowOutsider = false)
        where T : Element, new()
        where E : ElementEntity, new()
    {
        var record = Entity.Clone(entity)!;
        bool onMap = !allowOutsider || Map.IsWithinBounds(position);
        if (onMap && !Map.IsFree(record, position) && !Map.GetNearestFreePosition(record, position, out position))
            return null;
        position = new((int)position.X, (int)position.Y);
        string kind = IDFactory.GetAttributeAsString(record.ID, IDFactory.ATTRIBUTE_NAME) ?? typeof(T).Name;
        parent ??= Market.GetOrAddGroup(kind + "s");
        var element = Host.Templates.Build(PREFAB, parent)!.GetOrAdd<T>();
        try
        {
            element.Init(record, $"{kind}_{parent.Children.Count}", new(position, 0));
            if (onMap)
                Map.SetElement(element, (int)position.X, (int)position.Y, element, false);
            OnElementCreated(element);
            return element;
        }
        catch
        {
            // Half a thing would be saved beside the record that it came from.
            Map.DeleteElement(element);
            element.Object.DestroyNow();
            throw;
        }
    }

    /// <summary>Puts a thing of any kind where its record says.</summary>
    public Element? CreateElement(ElementEntity? entity) =>
        entity != null && ElementKinds.Of(entity) is { IsListed: true } kind ? kind.Build(this, entity) : null;

    /// <summary>A saved shelf takes over what has changed in the catalogue about it and its product, but not the freshness.</summary>
    public Shelf? CreatShelf(ShelfEntity entity, Vector2 position)
    {
        if (TheLists.TryGetShelf(entity.ID ?? "") is { } record)
            entity.Capacities = record.Capacities;
        if (
            entity.Product.Name is { } name
            && TheLists.TryGetProduct(entity.Type, entity.Product.Index) is { } product
            && product.Name != name
        )
        {
            product.Health = entity.Product.Health;
            entity.Product = product;
        }
        return CreateElement<Shelf, ShelfEntity>(entity, position);
    }

    public Checkout? CreateCheckout(CheckoutEntity entity, Vector2 position) => CreateElement<Checkout, CheckoutEntity>(entity, position);

    public BakingStation? CreateBakingStation(BakingStationEntity entity, Vector2 position) =>
        CreateElement<BakingStation, BakingStationEntity>(entity, position);

    public Rubbish? CreateRubbish(RubbishEntity entity, Vector2 position) => CreateElement<Rubbish, RubbishEntity>(entity, position);

    public Decor? CreateDecor(DecorEntity entity, Vector2 position) =>
        entity.DecoType == DecorType.BUBBLE_MACHINE
            ? CreateElement<BubbleMachine, DecorEntity>(entity, position)
            : CreateElement<Decor, DecorEntity>(entity, position);

    // ---- structures, which may stand beyond the floor's edge ----

    public CartStation? CreateCartStation(CartStationEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<CartStation, CartStationEntity>(entity, position, null, allowOutsider);

    public Parking? CreateParking(ParkingEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<Parking, ParkingEntity>(entity, position, null, allowOutsider);

    public Supplier? CreateSupplier(SupplierEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<Supplier, SupplierEntity>(entity, position, null, allowOutsider);

    public Compactor? CreateCompactor(CompactorEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<Compactor, CompactorEntity>(entity, position, null, allowOutsider);

    public StaffRoom? CreateStaffRoom(StaffRoomEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<StaffRoom, StaffRoomEntity>(entity, position, null, allowOutsider);

    public Advertisement? CreateAdvertisement(AdvertisementEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<Advertisement, AdvertisementEntity>(entity, position, null, allowOutsider);

    public OrderingTerminal? CreateOrderingTerminal(OrderingTerminalEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<OrderingTerminal, OrderingTerminalEntity>(entity, position, null, allowOutsider);

    public QuizSign? CreateQuizSign(QuizSignEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<QuizSign, QuizSignEntity>(entity, position, null, allowOutsider);

    public Billboard? CreateBillboard(BillboardEntity entity, Vector2 position, bool allowOutsider = false) =>
        CreateElement<Billboard, BillboardEntity>(entity, position, null, allowOutsider);
}
