namespace Varoland;

/// <summary>Building on the floor: lifting, moving, turning, buying; and rubbish that falls.</summary>
public sealed partial class ElementManager
{
    const float SHRINK_SECONDS = 0.24f;

    public void SetConstructionMode(Element element, bool enable, bool resetPosition = false)
    {
        ThePeople.Controller.Alive()?.OnPauseActorsEvent(enable);
        ConstructionMode = enable;
        if (enable)
        {
            PlanAround(element);
            TheSounds.Play(SoundTag.FX_SHELF_MOVE_UP);
            Map.KeepPlaceOf(element.IsPendingConstruction ? null : element);
            element.OnEnterConstructionMode();
        }
        else
        {
            if (resetPosition)
                Restore(element);
            Map.KeepPlaceOf(null);
            planAround = null;
            element.OnExitConstructionMode();
        }
        OnConstructionModeEvent.Tell(l => l(element, enable));
    }

    /// <summary>What is lifted goes back to where it stood, and what was never bought into the catalogue.</summary>
    public void PutBack()
    {
        foreach (var lifted in GetElements<Element>().FindAll(static e => e.IsInConstructionMode()))
            if (lifted.IsPendingConstruction)
                TryDeleteElement(lifted);
            else
                SetConstructionMode(lifted, false, true);
    }

    // Cell and turn go back together: one after the other a neighbour could be in the way between them.
    void Restore(Element element)
    {
        var (from, to) = (element.Position, element.GetConstructionStartPosition());
        bool wasFlipped = element.IsFlipped;
        if (element.Entity.Position == to && wasFlipped == element.GetConstructionStartFlipped())
            return;
        Puff(element);
        Map.RestoreElement(element, to, element.GetConstructionStartFlipped());
        if (element.Position != from)
            AfterMove(element, from, element.Position);
        if (element.IsFlipped == wasFlipped)
            return;
        element.OnFlip();
        OnElementFlipEvent.Tell(l => l(element));
    }

    /// <summary>Takes away what was never bought, so that the player sees where it goes.</summary>
    public void TakeBack(Element element)
    {
        Puff(element);
        var thing = element.Object;
        var (from, middle) = (thing.Position, element.GetCenter());
        if (TryDeleteElement(element, SHRINK_SECONDS))
            thing.Tween(
                SHRINK_SECONDS,
                t => (thing.LocalScale, thing.Position) = (new(1 - t), Vector3.Lerp(from, middle, t)),
                "easeInQuad"
            );
    }

    /// <summary>It won't stay where it is.</summary>
    static void Puff(Element element)
    {
        EffectManager.GetInstance().CreateEffect(EffectTag.SPAWN, element.GetCenter() + new Vector3(0, 0.5f, 0), null, 0);
        TheSounds.Play(SoundTag.FX_CLEAN);
    }

    /// <summary>Moves an element to a cell if it fits there.</summary>
    public bool TryMoveElement(Element element, Vector2 position)
    {
        if (!Map.IsFree(element, position))
            return false;
        var from = element.Position;
        Map.MoveElement(element, position);
        AfterMove(element, from, element.Position);
        return true;
    }

    static void AfterMove(Element element, Vector3 from, Vector3 to)
    {
        // A finger that rests moves nothing and sounds no more.
        if (from == to)
            return;
        TheSounds.Play(SoundTag.FX_BUILD);
        element.OnMove(from, to);
        EventManager.GetInstance().Invoke(new MoveEvent(element, from, to));
    }

    /// <summary>Turns an element, if need be at the nearest cell where it fits then.</summary>
    public bool TryRotateElement(Element element)
    {
        var from = element.Position;
        if (!Map.FlipElement(element, out var cell, true))
            return false;
        element.OnMove(from, new(cell, 0));
        element.OnFlip();
        OnElementFlipEvent.Tell(l => l(element));
        return true;
    }

    /// <summary>
    /// Places something from the catalogue where the player dropped it or, without a cell, in the middle of what they see, to be moved and
    /// paid; false if there is no room or no such thing.
    /// </summary>
    public bool TryConstructElement(ElementEntity entity, Vector2? dropped = null)
    {
        var sight = Host.Find<CameraController>()?.CameraTarget.Position.Round() ?? default;
        var cell = dropped ?? new(sight.X, sight.Z);
        if (entity is ShelfEntity shelf)
            shelf.Product.Index = 0;
        var record = (ElementEntity)entity.Twin();
        record.Position = cell;
        if ((dropped == null || !Map.IsFree(record, cell)) && !FindPlace(record, GetPositionWithinBounds(cell)))
            return false;
        if (CreateElement(record) is not { } element)
            return false;
        element.IsPendingConstruction = true;
        Selector.GetInstance().ChangeSelection(element, Grip.TAKE, false);
        return true;
    }

    // ---- rubbish ----

    static readonly RubbishTag[] Tags = Enum.GetValues<RubbishTag>();

    /// <summary>Somebody drops something.</summary>
    public bool CreateRubbish(Actor actor, bool isPile) => CreateRubbish(actor, Tags.Where(t => t == RubbishTag.PILE == isPile).Random());

    public bool CreateRubbish(Actor actor, RubbishTag type)
    {
        if (SpecialEventManager.GetInstance().CurrentEvent is CleaningDay && type is not (RubbishTag.MUD or RubbishTag.FOOTPRINTS))
            return false;
        var cell = GetNearestFreePosition(actor.Position);
        if (cell == default || Place(type, cell) is not { } rubbish)
            return false;
        rubbish.ActivateCollision(actor);
        return true;
    }

    public bool CreateRubbish(int count, RubbishTag type, Vector2 position = default) => CreateRubbish(count, (int)type, position);

    /// <summary>Places some rubbish near a cell or anywhere, of one kind or, with -1, of any. False when nothing found room.</summary>
    public bool CreateRubbish(int count, int type = -1, Vector2 position = default)
    {
        for (int i = 0; i < count; i++)
        {
            var cell = position == default ? GetRandomFreePosition() : GetNearestFreePosition(position);
            if (cell == default)
                return i > 0;
            if (Place(type == -1 ? Tags.Random() : (RubbishTag)type, cell) == null)
                return false;
        }
        return true;
    }

    Rubbish? Place(RubbishTag type, Vector2 cell) => TheLists.TryGetRubbish(type) is { } record ? CreateRubbish(record, cell) : null;
}
