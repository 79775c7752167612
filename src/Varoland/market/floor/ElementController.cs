namespace Varoland;

/// <summary>Hears the pointer on the floor and everything on it: a tap selects, a long press lifts, a drag moves what is lifted.</summary>
public sealed class ElementController : InputEventHandler
{
    public delegate void OnElementDragListener(Element element);
    public delegate void OnObjectClickListener(SceneObject hit, int layer);

    Element? m_CurrentElement;

    /// <summary>The press that moves what is lifted. Other fingers may drag something else meanwhile.</summary>
    PointerEvent? moving;

    public Event<OnElementDragListener> OnElementBeginDragEvent { get; } = new();
    public Event<OnElementDragListener> OnElementDragEvent { get; } = new();
    public Event<OnElementDragListener> OnElementEndDragEvent { get; } = new();

    /// <summary>Something else was tapped: the ground, a structure's place, a toy.</summary>
    public Event<OnObjectClickListener> OnObjectClickEvent { get; } = new();

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        if (Inputs.IsMultiTouch)
            return;
        Click(TryGetEventObject<Element>(), !e.IsDragging && Host.Find<SignKeeper>()?.HasJustLostOne(e.Position) != true);
        if (m_CurrentElement == null && CurrentObject is { } hit)
            OnObjectClickEvent.Tell(l => l(hit, hit.Layer));
    }

    /// <summary>As if the element had been tapped.</summary>
    public void PerformClick(Element? element) => Click(element, true);

    void Click(Element? element, bool select)
    {
        m_CurrentElement = element;
        if (element == null)
        {
            // Things from the catalogue are selected without a tap.
            if (Selector.GetInstance().HasSelection)
                Selector.GetInstance().ChangeSelection(null, Grip.TOUCH, false);
            return;
        }
        if (select && TheGame.Market?.Observer.Greetings.Explain(element) == true)
            return;
        if (select && element.IsSelectionEnabled(Grip.TOUCH))
            Selector.GetInstance().ChangeSelection(element, Grip.TOUCH, false);
        element.OnClick();
    }

    public override void OnPointerLongPress(PointerEvent e)
    {
        base.OnPointerLongPress(e);
        if (Inputs.IsMultiTouch)
            return;
        m_CurrentElement = TryGetEventObject<Element>();
        // Holding a thing that is lifted already begins a drag and selects nothing.
        if (m_CurrentElement is { } held && !held.IsInConstructionMode() && held.IsSelectionEnabled(Grip.TAKE) && !e.IsDragging)
            Selector.GetInstance().ChangeSelection(m_CurrentElement, Grip.TAKE, false);
    }

    // ---- moving what is lifted ----

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        if (moving is { IsDragging: true })
            return;
        m_CurrentElement = TryGetEventObject<Element>();
        bool isLifted =
            m_CurrentElement != null && Selector.GetInstance().IsSelected(m_CurrentElement) && m_CurrentElement.IsMovementEnabled();
        moving = isLifted ? e : null;
        if (isLifted)
            OnElementBeginDrag(m_CurrentElement!);
    }

    public override void OnDrag(PointerEvent e)
    {
        base.OnDrag(e);
        if (
            e == moving
            && m_CurrentElement.Alive() is { } element
            && element.IsMovementEnabled()
            && TryGetElementPositionFromEvent(e, out var cell, true)
            && TheFloor.TryMoveElement(element, cell)
        )
            OnElementDrag(element);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        if (e != moving)
            return;
        moving = null;
        if (m_CurrentElement.Alive() is { } element)
            OnElementEndDrag(element);
    }

    public void OnElementBeginDrag(Element element) => OnElementBeginDragEvent.Tell(l => l(element));

    public void OnElementDrag(Element element) => OnElementDragEvent.Tell(l => l(element));

    public void OnElementEndDrag(Element element) => OnElementEndDragEvent.Tell(l => l(element));

    /// <summary>The ground below the pointer; within bounds it is the nearest cell of the floor.</summary>
    public bool TryGetElementPositionFromEvent(PointerEvent e, out Vector2 position, bool withinBounds)
    {
        position = default;
        if (!Raycast(e, out var hits, Layers.GetMask(Layers.GROUND)))
            return false;
        position = new(hits[0].Point.X, hits[0].Point.Z);
        if (withinBounds)
            position = TheFloor.GetPositionWithinBounds(position);
        return true;
    }
}
