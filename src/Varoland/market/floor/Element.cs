/*
 * Ties a thing on the floor to its record and to the parts that show it. Cell, level and price are
 * read straight from the record, while switches such as Obstacle or RenderMode go to the parts,
 * with the first part answering for the rest. Init binds the record, sets the place and calls
 * Invalidate, whose routine adds or removes parts over several steps, hands out sprites and ends
 * in OnPostInvalidate, which sets footprints and hangs the signs. Until that routine has ended,
 * the number of parts may differ from the number of cells in the record.
 */
namespace Varoland;

/// <summary>Something that stands on the market's floor, bound to the record that tells what it is and where.</summary>
public abstract partial class Element : Interactable, ISelectable, IMoveable, IElementMapable
{
    public const int RENDER_MODE_ISO = 0;
    public const int RENDER_MODE_FLAT = 1;
    public const int LEVEL_MAX_DEFAULT = ElementEntity.LEVEL_MAX_DEFAULT;
    public const float LIFTING_SIZE_DEFAULT = 1;
    public const float SALES_VALUE_FACTOR = 0.5f;
    public const string ANIM_TRIGGER_BOUNCE = "Bounce";
    const float MIN_SIGN_HEIGHT = 0.5f;

    // How far up the picture one goes by a step into the depth, and by one upwards.
    const float GROUND_RISE = 0.4056f;
    const float HEIGHT_RISE = 0.8192f;

    /// <summary>
    /// Filled on first use and then edited by InvalidateRoutine, so a part that is added or
    /// destroyed elsewhere has to be entered or removed here too.
    /// </summary>
    List<ElementPart>? m_Parts;
    /// <summary>
    /// The value last given to Clickable. SetColliderEnabled leaves it alone, so the colliders can
    /// be off while this is still true.
    /// </summary>
    bool m_Clickable;
    float m_LiftingSize = LIFTING_SIZE_DEFAULT;

    /// <summary>The player may drag it in construction mode.</summary>
    public bool Movable { get; set; }

    public new ElementEntity Entity
    {
        // The first read without a record creates one and keeps it, so callers need no null check.
        get => (ElementEntity)(base.Entity ??= CreateEntity());
        set => base.Entity = value;
    }

    /// <summary>The record of a thing to which none was given.</summary>
    protected virtual ElementEntity CreateEntity() => new();

    /// <summary>
    /// Only a found animator is kept; while there is none, each read searches again.
    /// </summary>
    public Animator? Animator => field ??= Get<Animator>();

    // ---- the record ----

    public string ID => Entity.ID ?? "";
    public int Height => Entity.Height;

    /// <summary>The cell, as x and y.</summary>
    public Vector3 Position
    {
        get => new(Entity.Position, 0);
        set
        {
            // Record and scene object are moved together. The record keeps x and y, while in the
            // world the cell's y runs along z, hence the switch.
            Entity.Position = new(value.X, value.Y);
            Object.Position = value.SwitchYZ();
        }
    }

    public int MarketLevel => Entity.MarketLevel;
    public int LevelMax => Entity.LevelMax;
    public int GlobalUpgradeLevel => Entity.GlobalUpgradeLevel;
    public bool IsFlipped => Entity.IsFlipped;
    public bool HasMultiParts => Entity.HasMultiParts;
    public float Price => Entity.Price;
    public float UpgradePrice => Entity.UpgradePrice;
    public Currency Currency => Entity.Currency;
    public bool IsFullyUpgraded => Entity.IsFullyUpgraded;

    /// <summary>
    /// Explicit, because the floor's map wants the plain cell as a Vector2, while the public
    /// Position is a Vector3.
    /// </summary>
    Vector2 IElementMapable.Position => Entity.Position;
    List<SVector2>? IElementMapable.FlipDependendParts => Entity.FlipDependendParts;

    // ---- its parts ----

    public List<ElementPart> Parts => m_Parts ??= AllBelow<ElementPart>(inactive: true);
    public ElementPart this[int index]
    {
        get => Parts[index];
        set => Parts[index] = value;
    }
    public int Count => Parts.Count;

    public int RenderMode
    {
        // Reads the first part only, so there must be at least one; the setter reaches all of
        // them.
        get => Parts[0].RenderMode;
        set => Parts.ForEach(p => p.RenderMode = value);
    }

    /// <summary>People walk around it.</summary>
    public bool Obstacle
    {
        // A first part without an obstacle counts as not in the way.
        get => Parts[0].Obstacle is { Enabled: true };
        set =>
            Parts.ForEach(p =>
            {
                if (p.Obstacle is { } obstacle)
                    obstacle.Enabled = value;
            });
    }

    public void SetNavMeshEnabled(bool enabled) => Obstacle = enabled;

    public bool IsNavMeshEnabled() => Obstacle;

    /// <summary>The pointer hits it.</summary>
    public bool Clickable
    {
        get => m_Clickable;
        set
        {
            m_Clickable = value;
            SetColliderEnabled(value);
        }
    }

    /// <summary>
    /// Switches the colliders without changing what Clickable returns, and IsSelectionEnabled goes
    /// by Clickable.
    /// </summary>
    public void SetColliderEnabled(bool enabled) =>
        Parts.ForEach(p =>
        {
            if (p.Collider is { } collider)
                collider.Enabled = enabled;
        });

    public bool IsColliderEnabled() => Parts[0].Collider is { Enabled: true };

    public void SetColliderBounds(int height) => Parts.ForEach(p => p.SetColliderBounds(height));

    public void SetColliderBounds(Vector3 size) => Parts.ForEach(p => p.SetColliderBounds(size));

    public void SetColliderBounds(Vector3 center, Vector3 size) => Parts.ForEach(p => p.SetColliderBounds(center, size));

    public float LiftingSize
    {
        get => m_LiftingSize;
        set
        {
            m_LiftingSize = value;
            Parts.ForEach(p => p.SetLiftingSize(value));
        }
    }

    public void Lift(bool up) => Parts.ForEach(p => p.Lift(up));

    // ---- life ----

    public virtual void Init(ElementEntity entity, string name, Vector3 position)
    {
        Object.SetLayerBelow(Layers.ELEMENT);
        // The record has to be bound before Position is set below, since that setter writes into
        // the record.
        Init(entity);
        Object.Name = name;
        Position = position;
        Clickable = true;
        Movable = true;
        RememberStart();
        Invalidate();
        if (GameManager.DEBUG_CONSOLE)
            SetInfoText(name);
    }

    /// <summary>It is about to leave the floor.</summary>
    public virtual void OnDeletion() { }

    public virtual bool TryToDelete(float delay) => TheFloor.TryDeleteElement(this, delay);

    /// <summary>Brings parts and pictures in line with the record, over some steps if parts come or go.</summary>
    public override void Invalidate()
    {
        base.Invalidate();
        // A routine still under way from an earlier call would go on adding or removing parts
        // beside the new one, so it is stopped by its name first.
        StopRoutines(nameof(Invalidate));
        StartRoutine(InvalidateRoutine(), nameof(Invalidate));
    }

    IEnumerator<Wait> InvalidateRoutine()
    {
        // Without cells in the record the parts stay as they are and only sprites, bounds and
        // signs are renewed.
        if (HasMultiParts)
        {
            var cells = Entity.Parts!;
            // What stands before the first underscore: "Shelf_1" gives "Shelf", and the parts are
            // then named Shelf_1, Shelf_2 and so on.
            string prefix = Parts[0].Name.Split('_')[0];
            // Surplus parts go from the end, one a step. There is at least one cell here, so the
            // first part remains as the pattern for copies.
            while (Count > cells.Count)
            {
                var last = Parts[^1];
                Parts.Remove(last);
                last.Object.DestroyNow();
                yield return Wait.Step;
            }
            for (int i = 0; i < cells.Count; i++)
            {
                if (i >= Count)
                {
                    // With one part and three cells, the passes for i = 1 and i = 2 each copy the
                    // first part and wait a step before the new one gets its name and cell.
                    var part = Parts[0].Object.Copy();
                    part.SetLayerBelow(Layers.ELEMENT);
                    Parts.Add(part.Get<ElementPart>()!);
                    MatchFirst(Parts[i]);
                    yield return Wait.Step;
                }
                Parts[i].Init($"{prefix}_{i + 1}", cells[i]);
            }
        }
        var layers = GetSpriteLayers();
        // Layers belong to parts by index; a part beyond the end of the list gets null.
        for (int i = 0; i < Count; i++)
            Parts[i].UpdateSprites(i < layers.Count ? layers[i] : null, IsFlipped);
        SetColliderBounds(Height);
        OnPostInvalidate();
    }

    protected virtual List<SpriteLayers> GetSpriteLayers() => SpriteLayers.Of(Entity);

    // Parts may be added late: take over what the first one shows.
    void MatchFirst(ElementPart part)
    {
        // Asks the first part and not Clickable, as SetColliderEnabled may have set the colliders
        // apart from it.
        if (part.Collider is { } collider)
            collider.Enabled = IsColliderEnabled();
        if (part.Obstacle is { } obstacle)
            obstacle.Enabled = Obstacle;
        part.SetLiftingSize(LiftingSize);
        part.RenderMode = RenderMode;
        part.IsForemost = m_ConstructionMode;
        if (m_ConstructionMode)
            part.Lift(true);
    }

    protected override void OnPostInvalidate()
    {
        base.OnPostInvalidate();
        // For an own cell and a second one at (1, 0) the first footprint is 2 by 1; the other
        // parts get a single cell.
        var (min, max) = GetPartBounds();
        // The first part shows the whole element.
        for (int i = 0; i < Count; i++)
            Parts[i].SetFootprint(i == 0 ? max - min : Vector2.One);
        PlaceSigns();
    }

    /// <summary>Where signs hang, seen from the element; by itself it is above the middle of its cells.</summary>
    public Vector3? SignPlace
    {
        get;
        set
        {
            // Null brings back the computed place; either way a sign that hangs already is moved
            // at once.
            field = value;
            PlaceSigns();
        }
    }

    /// <summary>There, in the world.</summary>
    public Vector3 SignPosition => Object.Position + (SignPlace ?? GetCenter() - Object.Position + new Vector3(0, SignHeight, 0));

    void PlaceSigns()
    {
        // Moves the parent of the indicator, and so whatever hangs below it; without a living
        // indicator nothing happens.
        if (m_Indicator.Alive()?.Object.Parent is { } signs)
            signs.LocalPosition = SignPosition - Object.Position;
    }

    /// <summary>Signs hang just above what the first part shows.</summary>
    protected virtual float SignHeight
    {
        get
        {
            var center = GetCenter() - Object.Position;
            // A point's height in the picture is (x + z) * GROUND_RISE + height * HEIGHT_RISE,
            // solved here for the height. With the centre at x = z = 0.5 and a top of 1.2248 that
            // is (1.2248 - 0.4056) / 0.8192 = 1. Low things are held at MIN_SIGN_HEIGHT.
            return MathF.Max(MIN_SIGN_HEIGHT, (Parts[0].Top - (center.X + center.Z) * GROUND_RISE) / HEIGHT_RISE);
        }
    }

    // ---- places ----

    /// <summary>The cells that it covers, as lower left and upper right corner.</summary>
    public (Vector2 Min, Vector2 Max) GetPartBounds()
    {
        // Begins with the own cell, so a single cell has bounds too. At (4, 2) with a part at (1,
        // 0) the result is (4, 2) to (6, 3); flipped, the part lies at (0, 1) and it is (4, 2) to
        // (5, 4).
        var (min, max) = (Entity.Position, Entity.Position + Vector2.One);
        foreach (Vector2 part in Entity.FlipDependendParts ?? [])
            (min, max) = (Vector2.Min(min, Entity.Position + part), Vector2.Max(max, Entity.Position + part + Vector2.One));
        return (min, max);
    }

    public override Vector3 GetCenter()
    {
        if (!HasMultiParts)
            return base.GetCenter();
        var (min, max) = GetPartBounds();
        return ((min + max) / 2).SwitchYZ();
    }

    /// <summary>The middle of its cells seen from its own, as x and y; nothing for a single cell.</summary>
    public Vector3 GetLocalCenter() => HasMultiParts ? (GetCenter() - Position.SwitchYZ()).SwitchYZ() : default;

    /// <summary>
    /// The actor makes no difference here. For a single cell at (4, 2) the front is (3.75, 2.5) and
    /// the back (5.25, 2.5); flipped, the front is (4.5, 1.75).
    /// </summary>
    public override Vector3 GetAccessPoint(Actor? actor, bool back, float offsetX, float offsetY) =>
        Entity.GetSide(Entity.Position, back, offsetX, offsetY).SwitchYZ();

    /// <summary>
    /// In cells, with y as depth; GetCenter and GetAccessPoint answer in world coordinates instead.
    /// </summary>
    public virtual Vector3 GetPosition() => Position;

    // ---- touch ----

    /// <summary>Whether the player can select it so.</summary>
    public virtual bool IsSelectionEnabled(Grip grip) => Clickable;

    public virtual void OnSelected(Selector selector) { }

    public virtual void OnDeselected() { }

    protected override void OnIndicatorClick(IndicatorTag indicatorTag, string subTag)
    {
        base.OnIndicatorClick(indicatorTag, subTag);
        // A click on this sign counts as a tap on the thing itself, so it goes the same way
        // through selection and OnClick.
        if (indicatorTag == IndicatorTag.NEW)
            TheFloor.Controller.PerformClick(this);
    }

    public virtual void OnClick()
    {
        // The controller calls this after it has tried to select, so a thing that the tap has just
        // put into construction mode does not bounce.
        if (!IsInConstructionMode() && !HasMultiParts)
            Bounce();
    }

    public virtual void OnEnterElementMenu() { }

    public virtual void OnExitElementMenu() { }

    // ---- joy ----

    public void Bounce() => SetAnimationTrigger(ANIM_TRIGGER_BOUNCE);

    public void BounceDelayed(float delay) => Delay(delay, Bounce);

    /// <summary>
    /// A thing without an animator ignores the trigger.
    /// </summary>
    public void SetAnimationTrigger(string key) => Animator?.SetTrigger(key);

    public void PlayNewContentEffect()
    {
        EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_ELEMENT, GetCenter() + Vector3.UnitY / 2, null, 0);
        Bounce();
    }
}
