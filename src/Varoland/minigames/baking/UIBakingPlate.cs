namespace Varoland;

/// <summary>A tray of dough that the player carries to an oven. Released anywhere else it glides back.</summary>
public sealed partial class UIBakingPlate : Component, IPointerDown, IPointerUp, IDrag, IEndDrag, IPointerShape
{
    const int VARIATIONS = 3;
    const int EASY = 4;
    const float DRAG_SMOOTH = 25;
    const float PLATE_REFILL_DURATION = 0.3f;
    const float HELD_SIZE = 1.1f;

    /// <summary>In canvas units; up to there it follows with half a heart.</summary>
    const float DRAG_START_DISTANCE_THRESHOLD = 85;
    const float RELUCTANCE = 0.5f;

    Image image = null!;
    int product;
    bool isCarried;
    bool isHeld;

    /// <summary>0 to 2; each wants a heat of its own.</summary>
    public int Variation { get; private set; }

    /// <summary>Where it glides to, in window pixels.</summary>
    public Vector3 TargetPosition { get; set; }

    public Action<UIBakingPlate>? Dragged { get; set; }
    public Action<UIBakingPlate>? Dropped { get; set; }

    public PointerShape ShapeOver => PointerShape.Hand;

    SceneObject Face => image.Object;
    Vector3 Origin => Object.Position;

    public void Init(int productIndex)
    {
        product = productIndex;
        Set(Draw());
        ResetPosition();
        Face.Position = Origin;
    }

    /// <summary>Whoever has never baked mostly gets what the ovens are set for.</summary>
    int Draw() =>
        Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_BAKING_STATION) && Host.Random.Next(EASY) > 0 ? 0 : Host.Random.Next(VARIATIONS);

    void Set(int variation)
    {
        Variation = variation;
        image.Picture = SpriteLoader
            .GetInstance()
            .TryGetProductSprite(IDFactory.GetBakingProductPlateId(product, variation + 1) + "_dough", ProductGroup.BACKERY, product);
    }

    /// <summary>The next one, which is never the same.</summary>
    public void Refill()
    {
        ResetPosition();
        Face.Position = Origin;
        int next;
        do next = Draw();
        while (next == Variation);
        Set(next);
        Face.ScaleTo(Vector3.Zero, Vector3.One, PLATE_REFILL_DURATION);
    }

    public void ResetPosition() => (isCarried, isHeld, TargetPosition) = (false, false, Origin);

    protected override void EachFrame()
    {
        if (!isHeld)
            TargetPosition = Origin;
        Face.Position = Vector3.Lerp(Face.Position, TargetPosition, 1 - MathF.Exp(-DRAG_SMOOTH * Time.Delta));
    }

    void Lift(bool isUp)
    {
        if (isHeld == isUp)
            return;
        isHeld = isUp;
        Face.StopTweens();
        Face.ScaleTo(Face.LocalScale, Vector3.One * (isUp ? HELD_SIZE : 1), 0.15f);
        if (isUp)
            Object.MoveToFront();
    }

    // ---- the hand ----

    public void OnPointerDown(PointerEvent e)
    {
        TargetPosition = Origin;
        Lift(true);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!e.IsDragging)
            Lift(false);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isHeld)
            return;
        isCarried |= e.TotalUnits.Length() > DRAG_START_DISTANCE_THRESHOLD;
        TargetPosition = isCarried ? new(e.Position, 0) : Origin + new Vector3(e.Total, 0) * RELUCTANCE;
        if (isCarried)
            Dragged?.Invoke(this);
    }

    public void OnEndDrag(PointerEvent e)
    {
        bool wasCarried = isCarried;
        Lift(false);
        ResetPosition();
        if (wasCarried)
            Dropped?.Invoke(this);
    }
}
