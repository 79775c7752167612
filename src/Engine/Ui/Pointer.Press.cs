using System.Numerics;

namespace Engine;

// A press from beginning to end.
public sealed partial class Pointer
{
    /// <summary>A press that moved this far, in canvas units, is a drag.</summary>
    internal const float DRAG_THRESHOLD = 10;

    const double DOUBLE_CLICK_SECONDS = 0.4;

    /// <summary>After a click, the next press at the same place may still be the rest of a double click for so long.</summary>
    const double REST_SECONDS = 0.5;

    double lastPressAt = double.NegativeInfinity;
    double releasedAt = double.NegativeInfinity;
    (SceneObject What, Vector2 At, double Time)? latestClick;

    void Press(Touch touch)
    {
        touch.Moved = false;
        touch.IsDown = true;
        var before = touch.Event;
        var e = touch.Event = new()
        {
            Position = touch.At,
            PressPosition = touch.At,
            Reported = touch.At,
            Entered = before.Entered,
        };
        Look(touch);
        if (e.Entered?.Rect == null && FindCamera() is { IsLeaving: true } eye)
        {
            e.Hit = Meet(eye, eye.ToAim(touch.At));
            e.Entered = e.Hit?.Object;
        }
        var over = e.Entered;
        double now = host.Clock.RealNow;
        if (now - lastPressAt < DOUBLE_CLICK_SECONDS && IsNear(before.PressPosition, touch.At))
            e.Presses = before.Presses + 1;
        lastPressAt = now;

        // All targets are found first: a field that ends its editing here may move or close what is around it.
        SceneObject? pressed = null;
        e.Dragged = Events.Nearest<IDrag>(over);
        if (!IsRestOfClick(touch.At, over))
        {
            pressed = Events.Nearest<IPointerDown>(over);
            e.Clickable = Events.Nearest<IPointerClick>(over);
            e.Pressed = pressed ?? e.Clickable ?? Events.Nearest<IPointerUp>(over);
            e.IsPressOver = false;
            Select(Events.Nearest<ISelect>(over));
        }
        Events.Send<IPointerDown>(pressed, e, static (h, e) => h.OnPointerDown(e));
        Events.Send<IPotentialDrag>(e.Dragged, e, static (h, e) => h.OnInitializePotentialDrag(e));
    }

    /// <summary>
    /// Whether a press here would be the rest of a double click on something else. What a click brings forth, or what lay behind the
    /// thing that it closed, was not meant. On the floor things walk by themselves, and quick hands try again.
    /// </summary>
    bool IsRestOfClick(Vector2 at, SceneObject? over) =>
        latestClick is var (what, place, time)
        && host.Clock.RealNow - time < REST_SECONDS
        && IsNear(place, at)
        && Events.Nearest<IPointerClick>(over) is var target
        && target != what
        && (what.Rect ?? target?.Rect) != null;

    /// <summary>Whether a press here would be taken for the second half of a double click, and reach nobody.</summary>
    internal bool IsTooSoon(Vector2 at) => IsRestOfClick(at, At(at));

    /// <summary>Lets the click that an object has just taken go on to what lies behind it.</summary>
    public void PassOn(Vector2 at)
    {
        latestClick = null;
        host.Receive(new WindowEvent.TouchDown(0, at));
        host.Receive(new WindowEvent.TouchUp(0, at));
    }

    /// <summary>Lets a drag that has just begun on an object begin on what lies behind it instead. The object hears no more of it.</summary>
    public void PassOn(PointerEvent drag)
    {
        if (touches.Find(t => t.Event == drag) is not { } touch)
            return;
        EndPress(drag);
        drag.Dragged = null;
        touch.At = drag.PressPosition;
        Press(touch);
        touch.At = drag.Position;
        touch.Moved = true;
        Follow(touch);
    }

    bool IsNear(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < DRAG_THRESHOLD * host.Canvases.PixelsPerUnit;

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
        var clicked = mayClick && !e.IsDragging && IsStillMeant(e) ? e.Clickable : null;
        if (e.IsDragging)
        {
            if (mayClick && Events.Nearest<IDrop>(e.Entered) is { } target && target != e.Dragged)
                Events.Send<IDrop>(target, e, static (h, e) => h.OnDrop(e));
            Events.Send<IEndDrag>(e.Dragged, e, static (h, e) => h.OnEndDrag(e));
        }
        EndPress(e);
        if (clicked != null)
            latestClick = (clicked, e.PressPosition, releasedAt);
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

    /// <summary>Whoever lets go beside a thing doesn't want it; but what has left the resting hand by itself is meant all the same.</summary>
    static bool IsStillMeant(PointerEvent e) =>
        Events.Nearest<IPointerClick>(e.Entered) == e.Clickable
        || (e.Clickable is { Rect: null, IsActiveInHierarchy: true } && e.Entered?.Rect == null && e.TotalUnits.Length() < DRAG_THRESHOLD);

    static void EndPress(PointerEvent e)
    {
        if (e.IsPressOver)
            return;
        e.IsPressOver = true;
        Events.Send<IPointerUp>(e.Pressed, e, static (h, e) => h.OnPointerUp(e));
    }
}
