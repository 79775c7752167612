namespace Varoland;

/// <summary>
/// What an actor carries: a customer's basket, trolley or cart, the bag it goes home with, an employee's lifter. Its two halves hang on
/// the front and the back view of the figure.
/// </summary>
public sealed class ShoppingCart : Component
{
    /// <summary>Chance in per cent that a cart of the best market keeps its usual look.</summary>
    public const int RANDOM_CART_PROPABILITY = 30;

    public const int CART_BACK_SPRITE = 0;
    public const int CART_CONTENT_SPRITE = 1;
    public const int CART_FRONT_SPRITE = 2;
    public const float SPRITE_FLIP_THRESHOLD = 0.0125f;
    public const float SATURATION_HALF = 0.05f;
    public const float SATURATION_FULL = 0.9f;
    const string PATH = "Prefabs/ShoppingCarts/";

    readonly List<SceneObject> halves = [];
    SceneObject? cartObject;
    SceneObject? front;
    SceneObject? back;
    List<SpriteRenderer> frontSprites = [];
    List<SpriteRenderer> backSprites = [];
    bool isVisible;
    bool isAlwaysVisible;

    public CartEntity Entity { get; private set; } = new();
    public int Capacity => Entity.Capacity;
    public int Amount
    {
        get => Entity.Amount;
        set => Entity.Amount = value;
    }
    public CartType Type => Entity.Type;
    public CartSize Size => Entity.Size;
    public int MarketLevel => Entity.MarketLevel;
    public bool IsLifter => Type == CartType.LIFTER;
    public float Saturation => Capacity == 0 ? 0 : (float)Amount / Capacity;

    /// <summary>There is something to see and to push.</summary>
    public bool HasObject => cartObject.IsAlive();

    public bool IsBack { get; private set; }

    /// <summary>Builds the cart of a record for its carrier. Bags and lifters stay as they are.</summary>
    public void Init(CartEntity entity, Actor carrier)
    {
        if (HasObject && Type == CartType.LIFTER)
            return;
        ClearCart();
        Entity = Varoland.Entity.Clone(entity)!;
        bool isCustomer = carrier is Customer;
        isVisible = isCustomer;
        if (!isCustomer)
            Amount = 0;
        isAlwaysVisible = Type switch
        {
            CartType.LIFTER => false,
            CartType.BAG or CartType.BASKET => true,
            _ => MarketLevel < 3,
        };
        bool isChild = carrier is Customer { IsChild: true };
        // Bags are drawn with the figure.
        if (Type == CartType.BAG)
            return;
        string id = IsLifter ? "ShoppingCart_staff" : IDFactory.GetCartPrefabId(MarketLevel, Entity.UpgradeLevel, isChild);
        if (Host.Templates.Build(PATH + id, carrier.Object) is not { } built)
            return;
        cartObject = built;
        Hang(carrier.FindShoppingCartMountPoints(MarketLevel, Entity.UpgradeLevel));
        if (carrier.Below<Figure>(inactive: true) is { } figure)
            (figure.HasRollingCart, figure.CartWay) = (Type > CartType.BASKET, figure.Way);
        if (isCustomer)
            ChooseLook(isChild);
        SetFillState(0, MarketLevel, 1, isChild);
        if (!isVisible)
            HideCart();
    }

    void Hang(List<SceneObject> mounts)
    {
        foreach (var child in cartObject!.Children.ToArray())
            if (child.Name is "Front" or "Back")
                halves.Add(child);
        if (mounts.Count < 2 || halves.Count < 2)
        {
            Host.Log.Once($"{cartObject.Name}: no place to hang it ({mounts.Count} mounts, {halves.Count} halves)");
            return;
        }
        (front, back) = (mounts[0], mounts[1]);
        halves[0].SetParent(front, keepWorldPlace: false);
        halves[1].SetParent(back, keepWorldPlace: false);
        frontSprites = halves[0].AllBelow<SpriteRenderer>(inactive: true);
        backSprites = halves[1].AllBelow<SpriteRenderer>(inactive: true);
    }

    // The best station lends carts of more than one kind.
    void ChooseLook(bool isChild)
    {
        if (MarketLevel < 5 || Entity.UpgradeLevel < 2 || Host.Random.Next(100) < RANDOM_CART_PROPABILITY)
            return;
        Dress(frontSprites, true);
        Dress(backSprites, false);

        void Dress(List<SpriteRenderer> half, bool isFront)
        {
            if (half.Count <= CART_FRONT_SPRITE)
                return;
            half[CART_BACK_SPRITE].Picture = Look(isFront, 2);
            half[CART_FRONT_SPRITE].Picture = Look(isFront, 1);
        }

        Picture? Look(bool isFront, int part) =>
            SpriteLoader.GetInstance().TryGetSprite(IDFactory.GetShoppingCartId(MarketLevel, Entity.UpgradeLevel, isChild, isFront, part));
    }

    /// <summary>Shows how much lies in the cart.</summary>
    public void SetFillState(int amount, int marketLevel, int upgradeLevel, bool isChild)
    {
        if (Type == CartType.BAG)
        {
            Amount = amount;
            Object.Below<Figure>()?.HasBag = Amount > 0;
            return;
        }
        if (IsLifter || frontSprites.Count == 0 || backSprites.Count == 0)
            return;
        Amount = amount;
        ShowCart();
        bool isBag = Type == CartType.BAG;
        int level = isBag ? 1 : marketLevel;
        int type =
            isBag || marketLevel <= 2 ? 0
            : isChild ? 2
            : 1;
        int saturation = Saturation > SATURATION_FULL ? 3 : 2;
        Fill(frontSprites, 1);
        Fill(backSprites, 2);
        Object.Below<Figure>()?.ShowTurn();

        void Fill(List<SpriteRenderer> half, int orientation)
        {
            if (half.Count <= CART_CONTENT_SPRITE)
                return;
            var picture =
                Saturation < SATURATION_HALF
                    ? null
                    : SpriteLoader
                        .GetInstance()
                        .TryGetSprite(
                            IDFactory.GetCartContentId(level, isBag ? 1 : Math.Max(1, upgradeLevel), type, orientation, saturation)
                        );
            half[CART_CONTENT_SPRITE].Picture = picture?.Name == SpriteLoader.WARNING ? null : picture;
        }
    }

    /// <summary>Turns with its carrier: large carts show only the half that the viewer sees.</summary>
    public void ChangeDirection(Vector3 direction)
    {
        if (!isVisible || front.Alive() == null || back.Alive() == null || (!IsLifter && MarketLevel < 3))
            return;
        IsBack = direction.X + direction.Z > 0;
        front!.Active = isAlwaysVisible || !IsBack;
        back!.Active = isAlwaysVisible || IsBack;
    }

    /// <summary>A lifter only when it has found its place beside the shelf.</summary>
    public void ShowCart()
    {
        isVisible = true;
        if (!IsLifter)
            SetHalves(true);
    }

    public void HideCart()
    {
        isVisible = false;
        SetHalves(false);
    }

    void SetHalves(bool active)
    {
        if (front.Alive() is { } f)
            f.Active = active;
        if (back.Alive() is { } b)
            b.Active = active;
    }

    public void ClearCart()
    {
        var figure = Object.Below<Figure>(inactive: true);
        figure?.HasBag = figure.HasRollingCart = false;
        foreach (var half in halves)
            half.Alive()?.DestroyNow();
        halves.Clear();
        cartObject.Alive()?.DestroyNow();
        cartObject = front = back = null;
        frontSprites = backSprites = [];
    }
}
