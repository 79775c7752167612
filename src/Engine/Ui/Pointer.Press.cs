using System.Numerics;

namespace Engine;

// A press from beginning to end.
public sealed partial class Pointer
{
    /// <summary>A press that moved this far, in canvas units, is a drag.</summary>
    internal const float DRAG_THRESHOLD = 10;

    const double DOUBLE_CLICK_SECONDS = 0.4;

    double lastPressAt = double.NegativeInfinity;
    double releasedAt = double.NegativeInfinity;

    void Press(Touch touch)
    {
        touch.Moved = false;
        touch.IsDown = true;
        var before = touch.Event;
        var e = touch.Event = new()
        {
            Touch = touches.IndexOf(touch),
            Position = touch.At,
            PressPosition = touch.At,
            Reported = touch.At,
            Entered = before.Entered,
        };
        Look(touch);
        var over = e.Entered;
        double now = host.Clock.RealNow;
        bool isNear = Vector2.Distance(before.PressPosition, touch.At) < DRAG_THRESHOLD * host.Canvases.PixelsPerUnit;
        if (now - lastPressAt < DOUBLE_CLICK_SECONDS && isNear)
            e.Presses = before.Presses + 1;
        lastPressAt = now;

        // All targets are found first: a field that ends its editing here may move or close what is around it.
        var pressed = Events.Nearest<IPointerDown>(over);
        e.Clickable = Events.Nearest<IPointerClick>(over);
        e.Pressed = pressed ?? e.Clickable ?? Events.Nearest<IPointerUp>(over);
        e.Dragged = Events.Nearest<IDrag>(over);
        e.IsPressOver = false;
        Select(Events.Nearest<ISelect>(over));
        Events.Send<IPointerDown>(pressed, e, static (h, e) => h.OnPointerDown(e));
        Events.Send<IPotentialDrag>(e.Dragged, e, static (h, e) => h.OnInitializePotentialDrag(e));
    }

    /// <summary>The touch moved: once a frame at most, however often the window told of it.</summary>
    void Follow(Touch touch)
    {
        if (!touch.Moved)
            return;
        touch.Moved = false;
        touch.MovedInFrame = true;
        var e = touch.Event;
        e.Delta = touch.At - e.Position;
        e.Position = touch.At;
        Look(touch);
        if (!touch.IsDown || e.Dragged == null)
            return;

        if (!e.IsDragging)
        {
            if (e.UsesThreshold && e.TotalUnits.Length() < DRAG_THRESHOLD)
                return;
            e.IsDragging = true;
            e.Dragged = Choose(e);
            e.Delta = e.Position - e.Reported;
            // A button in a list lets go when the list starts to move.
            if (e.Pressed != e.Dragged)
                EndPress(e);
            Events.Send<IBeginDrag>(e.Dragged, e, static (h, e) => h.OnBeginDrag(e));
        }
        e.Delta = e.Position - e.Reported;
        if (e.Delta == Vector2.Zero)
            return;
        e.Reported = e.Position;
        Events.Send<IDrag>(e.Dragged, e, static (h, e) => h.OnDrag(e));
    }

    /// <summary>The innermost object that wants the drag; if none does, the one that was pressed keeps it.</summary>
    static SceneObject? Choose(PointerEvent e)
    {
        for (var o = e.Dragged; o != null; o = Events.Nearest<IDrag>(o.Parent))
            if (!o.Components.Any(c => c is IDragChoice choice && c.IsActiveAndEnabled && !choice.WantsDrag(e)))
                return o;
        return e.Dragged;
    }

    void Release(Touch touch, bool mayClick)
    {
        touch.IsDown = false;
        releasedAt = host.Clock.RealNow;
        var e = touch.Event;
        var clicked = mayClick && !e.IsDragging && Events.Nearest<IPointerClick>(e.Entered) == e.Clickable ? e.Clickable : null;
        if (e.IsDragging)
        {
            if (mayClick && Events.Nearest<IDrop>(e.Entered) is { } target && target != e.Dragged)
                Events.Send<IDrop>(target, e, static (h, e) => h.OnDrop(e));
            Events.Send<IEndDrag>(e.Dragged, e, static (h, e) => h.OnEndDrag(e));
        }
        EndPress(e);
        Events.Send<IPointerClick>(clicked, e, static (h, e) => h.OnPointerClick(e));
        e.IsDragging = false;
        e.Dragged = e.Pressed = null;
        if (touch.Id == 0)
            return;
        // A finger that was lifted is nowhere.
        touch.IsPresent = false;
        Look(touch);
        touches.Remove(touch);
        touches[0].At = touch.At;
    }

    static void EndPress(PointerEvent e)
    {
        if (e.IsPressOver)
            return;
        e.IsPressOver = true;
        Events.Send<IPointerUp>(e.Pressed, e, static (h, e) => h.OnPointerUp(e));
    }
}
