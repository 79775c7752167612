namespace Varoland;

/// <summary>Lends carts to customers who want more than they can carry, and takes them back.</summary>
public sealed class CartStation : Element<CartStationEntity>
{
    public const int SATURATION_EMPTY = 1;
    public const int SATURATION_LOW = 2;
    public const int SATURATION_HIGH = 3;
    const float HALF = 0.5f;
    const float LINE_LENGTH = 4;
    const float BODY = 0.3f;

    public int Amount
    {
        get => Entity.Amount;
        private set
        {
            int shown = SaturationState;
            Entity.Amount = Math.Clamp(value, 0, Capacity);
            if (SaturationState != shown)
                TheGame.Market?.Environment?.ShowServices();
            if (GameManager.DEBUG_CONSOLE)
                SetInfoText($"{Amount} / {Capacity} ({Saturation * 100:0}%)");
        }
    }

    public int Capacity => Entity.Capacity;
    public float Saturation => Shelf.GetSaturation(Amount, Capacity);
    public int SaturationState =>
        Saturation <= 0 ? SATURATION_EMPTY
        : Saturation <= HALF ? SATURATION_LOW
        : SATURATION_HIGH;
    public bool IsEmpty => Entity.IsEmpty;

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        Movable = false;
        // Customers who have a cart when the market closes are gone when it opens: all carts stand here again.
        Amount = Capacity;
    }

    public override bool IsSelectionEnabled(Grip grip) => Clickable && !IsFullyUpgraded && grip == Grip.TOUCH;

    public override bool IsMovementEnabled() => false;

    protected override void OnLevelChanged(int level)
    {
        int lent = Capacity - Amount;
        base.OnLevelChanged(level);
        Amount = Capacity - lent;
    }

    // ---- lending ----

    public bool GrabCart()
    {
        if (IsEmpty)
            return false;
        Amount--;
        return true;
    }

    public void ReturnCart() => Amount++;

    public override bool OnInteraction(Actor actor, Intent intent, out float duration)
    {
        if (actor is not Customer || intent is not (Intent.GRAB_CART or Intent.RETURN_CART))
            return base.OnInteraction(actor, intent, out duration);
        duration = intent.GetDuration();
        if (intent == Intent.GRAB_CART)
            return GrabCart();
        ReturnCart();
        return true;
    }

    // ---- standing in line: one for those who want a cart, one for those who bring it back ----

    static bool Takes(Actor? actor) => actor is { CurrentIntent: Intent.GRAB_CART };

    public Vector3 GetQueueDirection() => IsFlipped ? Vector3.UnitX : Vector3.UnitZ;

    /// <summary>The smallest stations have one place for both.</summary>
    int LineOf(Actor actor, int queue) => Takes(actor) && MarketLevel > 1 ? queue : 1;

    public override bool CanInteract(Actor actor, int queue) => base.CanInteract(actor, LineOf(actor, queue));

    public override void StandInLine(Actor actor, int queue) => base.StandInLine(actor, LineOf(actor, queue));

    readonly Dictionary<bool, (int Ways, WaitingLine Line)> lines = [];

    public override Vector3 GetWaitingPosition(Actor actor, int queue)
    {
        bool takes = Takes(actor) && MarketLevel > 1;
        if (!lines.TryGetValue(takes, out var known) || known.Ways != Host.Navigation.Version)
            lines[takes] = known = (Host.Navigation.Version, CreateLine(GetAccessPoint(actor, false, 0, 0), takes));
        return known.Line[GetWaitingIndex(actor, LineOf(actor, queue))];
    }

    /// <summary>On the pavement the line turns away from the other one, or else from the market's entrance.</summary>
    WaitingLine CreateLine(Vector3 first, bool takes)
    {
        var aside = IsFlipped ? Vector3.UnitZ : Vector3.UnitX;
        if (MarketLevel > 1 ? takes : Vector3.Dot(ThePeople.MarketEntrance - first, aside) > 0)
            aside = -aside;
        var ahead = -GetQueueDirection();
        return new(first, ahead, aside, QueueSpacing, p =>
            MathF.Max(MathF.Abs(p.X - first.X), MathF.Abs(p.Z - first.Z)) < LINE_LENGTH && Vector3.Dot(p - first, ahead) > -BODY
        );
    }

    public override Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY)
    {
        var center = GetLocalCenter();
        var (x, y) = (MarketLevel, Takes(actor), IsFlipped) switch
        {
            (2, var takes, _) => (center.X + (takes ? -0.35f : 0.35f), -1f),
            (3 or 4, true, false) => (center.X - 1, -1),
            (3 or 4, true, true) => (-1, center.Y - 0.25f),
            (3 or 4, false, false) => (center.X - 0.5f, -1),
            (3 or 4, false, true) => (-1, center.Y + 0.25f),
            (_, var takes, false) => (takes ? center.X - 0.5f : center.X + 0.5f, Level == 1 ? -0.6f : -1),
            (_, var takes, true) => (Level == 1 ? -0.6f : -1, takes ? center.Y : center.Y + 0.5f),
        };
        return (Entity.Position + new Vector2(x, y)).SwitchYZ();
    }
}
