namespace Varoland;

/// <summary>
/// Everything on the floor that can be touched. It tells a single click and a long press apart, and hands each event on to the
/// handlers that registered, in their order: the camera first, then those who know the thing.
/// </summary>
public abstract class InputEventBehaviour
    : Component,
        IPointerEnter,
        IPointerExit,
        IPointerDown,
        IPointerUp,
        IPointerClick,
        IPotentialDrag,
        IBeginDrag,
        IDrag,
        IEndDrag,
        IDrop,
        IScroll,
        IPinch,
        ISelect,
        IDeselect,
        IUpdateSelected,
        IMove,
        ISubmit,
        ICancel
{
    public const float LONG_PRESS_DURATION_THRESHOLD = 0.5f;

    InputEventHandler[] handlers = [];
    bool isPendingClick;
    bool isReleased;

    public Action? SingleClickEvent { get; set; }

    public void AddInputEventHandler(InputEventHandler handler)
    {
        // A new list each time: a running fan-out goes on over the handlers that it started with.
        if (!handlers.Contains(handler))
            handlers = [.. handlers, handler];
    }

    /// <summary>The view can be dragged by whatever the pointer meets.</summary>
    public void AddCamera()
    {
        if (Host.Find<CameraController>() is { } camera)
            AddInputEventHandler(camera);
    }

    public void RemoveInputEventHandler(InputEventHandler handler) => handlers = [.. handlers.Where(h => h != handler)];

    IEnumerator<Wait> LongPressRoutine(PointerEvent press)
    {
        double due = Time.Now + LONG_PRESS_DURATION_THRESHOLD;
        while (isPendingClick && Time.Now <= due)
        {
            yield return Wait.Step;
            // A press that was released beside its object became no click, and must not become a long press either.
            // Nor may it lift anything under a dialog, which would close it unanswered.
            if (isReleased || Inputs.TouchCount >= 2 || TheDialogs.IsDialogShown())
                isPendingClick = false;
        }
        if (!isPendingClick)
            yield break;
        isPendingClick = false;
        OnPointerLongPress(press);
    }

    public virtual void OnPointerEnter(PointerEvent e) => Tell(e, static (h, e) => h.OnPointerEnter(e));

    public virtual void OnPointerExit(PointerEvent e) => Tell(e, static (h, e) => h.OnPointerExit(e));

    public virtual void OnDrag(PointerEvent e)
    {
        isPendingClick = false;
        Tell(e, static (h, e) => h.OnDrag(e));
    }

    public virtual void OnDrop(PointerEvent e) => Tell(e, static (h, e) => h.OnDrop(e));

    public virtual void OnPointerDown(PointerEvent e)
    {
        isPendingClick = true;
        isReleased = false;
        StopRoutines(nameof(LongPressRoutine));
        StartRoutine(LongPressRoutine(e), nameof(LongPressRoutine));
        Tell(e, static (h, e) => h.OnPointerDown(e));
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isReleased = true;
        Tell(e, static (h, e) => h.OnPointerUp(e));
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!isPendingClick)
            return;
        isPendingClick = false;
        OnSingleClick(e);
        Tell(e, static (h, e) => h.OnPointerClick(e));
    }

    public virtual void OnPointerLongPress(PointerEvent e) => Tell(e, static (h, e) => h.OnPointerLongPress(e));

    public virtual void OnSingleClick(PointerEvent e)
    {
        Tell(e, static (h, e) => h.OnSingleClick(e));
        SingleClickEvent?.Invoke();
    }

    public virtual void OnSelect() => Tell(0, static (h, _) => h.OnSelect());

    public virtual void OnDeselect() => Tell(0, static (h, _) => h.OnDeselect());

    public virtual void OnBeginPinch(PinchEvent e) => Tell(e, static (h, e) => h.OnBeginPinch(e));

    public virtual void OnPinch(PinchEvent e) => Tell(e, static (h, e) => h.OnPinch(e));

    public virtual void OnEndPinch(PinchEvent e) => Tell(e, static (h, e) => h.OnEndPinch(e));

    public virtual void OnScroll(PointerEvent e) => Tell(e, static (h, e) => h.OnScroll(e));

    public virtual void OnMove(Vector2 direction) => Tell(direction, static (h, d) => h.OnMove(d));

    public virtual void OnUpdateSelected() => Tell(0, static (h, _) => h.OnUpdateSelected());

    public virtual void OnInitializePotentialDrag(PointerEvent e) => Tell(e, static (h, e) => h.OnInitializePotentialDrag(e));

    public virtual void OnBeginDrag(PointerEvent e) => Tell(e, static (h, e) => h.OnBeginDrag(e));

    public virtual void OnEndDrag(PointerEvent e) => Tell(e, static (h, e) => h.OnEndDrag(e));

    public virtual void OnSubmit() => Tell(0, static (h, _) => h.OnSubmit());

    public virtual void OnCancel() => Tell(0, static (h, _) => h.OnCancel());

    void Tell<E>(E e, Action<InputEventHandler, E> call)
    {
        foreach (var handler in handlers)
            if (!handler.IsDestroyed)
                call(handler, e);
    }
}
