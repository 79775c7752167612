using System.Numerics;

namespace Engine;

public enum PointerShape { Arrow, Hand, Text }

/// <summary>
/// Finds what lies under the mouse and the fingers and brings their presses, drags and turns of the wheel to it. The mouse is touch 0.
/// </summary>
public sealed class Pointer(Host host)
{
    /// <summary>A press that moved this far, in canvas units, is a drag.</summary>
    internal const float DragThreshold = 10;

    const double DoubleClickSeconds = 0.4;

    readonly List<Touch> touches = [new(0)];
    readonly Pinches pinches = new(host);
    Vector2 wheel;
    double lastPressAt = double.NegativeInfinity;
    int seenLook = -1;
    Camera? camera;

    sealed class Touch(long id)
    {
        public readonly long Id = id;
        public PointerEvent Event = new();
        public Vector2 At;
        public bool IsDown, IsPresent, Moved, MovedInFrame;

        /// <summary>The object under it and all its ancestors: what was told that the pointer entered.</summary>
        public List<SceneObject> Inside = [];
    }

    /// <summary>Where the first finger is, or the mouse.</summary>
    public Vector2 Position => TouchPosition(0);

    /// <summary>Fingers on the window; the mouse always counts as one, also while its button is up.</summary>
    public int TouchCount => Math.Max(1, touches.Count(static t => t.IsDown));

    /// <summary>Whether the mouse button is held or a finger down.</summary>
    public bool IsDown => touches.Exists(static t => t.IsDown);

    /// <summary>Where a finger is; for a number that isn't there, where the mouse is.</summary>
    public Vector2 TouchPosition(int index)
    {
        foreach (var touch in touches)
            if (touch.IsDown && index-- == 0) return touch.At;
        return touches[0].At;
    }

    /// <summary>The topmost object under the mouse.</summary>
    public SceneObject? Over => touches[0].Event.Entered;

    /// <summary>How the mouse shall look now; the window shows it.</summary>
    public PointerShape Shape => Over is not { } over ? PointerShape.Arrow : over.Above<IPointerShape>()?.ShapeOver ?? PointerShape.Arrow;

    // ---- what is under a pixel ----

    /// <summary>The topmost object at a window pixel: the interface first, then the floor.</summary>
    public SceneObject? At(Vector2 pixel) => host.Canvases.At(pixel)?.Object ?? FloorAt(pixel)?.Object;

    /// <summary>What the floor has under a pixel, whatever the interface shows there.</summary>
    public RayHit? FloorAt(Vector2 pixel)
    {
        camera = camera.Alive() ?? host.Find<Camera>();
        if (camera is not { IsActiveAndEnabled: true }) return null;
        RayHit? best = null;
        foreach (var hit in host.Physics.Cast(camera.ToRay(pixel), camera.Far - camera.Near))
            if (best is not { } b || hit.Collider.PointerOrder > b.Collider.PointerOrder) best = hit;
        return best;
    }

    void Look(Touch touch)
    {
        var e = touch.Event;
        SceneObject? over = null;
        e.Hit = null;
        if (touch.IsPresent && (over = host.Canvases.At(touch.At)?.Object) == null)
        {
            e.Hit = FloorAt(touch.At);
            over = e.Hit?.Object;
        }
        if (over == e.Entered && (over != null || touch.Inside.Count == 0)) return;

        var left = touch.Inside;
        touch.Inside = [];
        for (var o = over; o != null; o = o.Parent) touch.Inside.Add(o);
        var inside = touch.Inside;
        foreach (var o in left)
            if (!inside.Contains(o)) Events.Send<IPointerExit>(o, e, static (h, e) => h.OnPointerExit(e));
        e.Entered = over;
        foreach (var o in inside)
            if (!left.Contains(o)) Events.Send<IPointerEnter>(o, e, static (h, e) => h.OnPointerEnter(e));
    }

    // ---- from the window ----

    internal void Take(WindowEvent what)
    {
        switch (what)
        {
            case WindowEvent.TouchMoved move:
                if (Find(move.Touch) is not { } moving) break;
                moving.IsPresent = moving.Moved = true;
                moving.At = move.At;
                break;
            case WindowEvent.TouchDown down:
                // A second press without a release between: the window lost sight of the first one.
                if (Find(down.Touch) is { IsDown: true } lost) Release(lost, mayClick: false);
                var pressing = Find(down.Touch) ?? Begin(down.Touch);
                pressing.IsPresent = true;
                pressing.At = down.At;
                Press(pressing);
                break;
            case WindowEvent.TouchUp up:
                if (Find(up.Touch) is not { IsDown: true } lifting) break;
                lifting.Moved |= lifting.At != up.At;
                lifting.At = up.At;
                Follow(lifting);
                Release(lifting, mayClick: true);
                break;
            case WindowEvent.MouseLeft:
                if (touches[0].IsDown) break;
                touches[0].IsPresent = false;
                Look(touches[0]);
                break;
            case WindowEvent.WheelTurned turned:
                wheel += turned.Steps;
                break;
            case WindowEvent.TrackpadPinched pinch:
                pinches.Trackpad(pinch.Factor, At(Position), Position);
                break;
            case WindowEvent.FocusChanged { HasFocus: false }:
                foreach (var touch in touches.ToArray())
                    if (touch.IsDown) Release(touch, mayClick: false);
                break;
        }
    }

    Touch? Find(long id) => touches.Find(t => t.Id == id);

    Touch Begin(long finger)
    {
        var touch = new Touch(finger);
        touches.Add(touch);
        return touch;
    }

    internal void EndFrame()
    {
        // Things may come to lie under a pointer that rests.
        bool looksNew = seenLook != host.LookVersion;
        seenLook = host.LookVersion;
        for (int i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (touch.Moved) Follow(touch);
            else if (looksNew && touch.IsPresent) Look(touch);
        }
        if (wheel != Vector2.Zero)
        {
            var e = touches[0].Event;
            e.Scroll = wheel;
            wheel = Vector2.Zero;
            Look(touches[0]);
            if (Events.Nearest<IScroll>(e.Entered) is { } target) Events.Send<IScroll>(target, e, static (h, e) => h.OnScroll(e));
            e.Scroll = Vector2.Zero;
        }
        var down = touches.FindAll(static t => t.IsDown);
        pinches.Follow([.. down.Select(static t => (t.At, t.Event.Entered))], down.Exists(static t => t.MovedInFrame));
        foreach (var touch in touches) touch.MovedInFrame = false;
    }

    // ---- a press from beginning to end ----

    void Press(Touch touch)
    {
        touch.Moved = false;
        touch.IsDown = true;
        var before = touch.Event;
        var e = touch.Event = new()
        {
            Touch = touches.IndexOf(touch), Position = touch.At, PressPosition = touch.At, Reported = touch.At, Entered = before.Entered,
        };
        Look(touch);
        var over = e.Entered;
        double now = host.Clock.RealNow;
        bool isNear = Vector2.Distance(before.PressPosition, touch.At) < DragThreshold * host.Canvases.PixelsPerUnit;
        if (now - lastPressAt < DoubleClickSeconds && isNear) e.Presses = before.Presses + 1;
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
        if (!touch.Moved) return;
        touch.Moved = false;
        touch.MovedInFrame = true;
        var e = touch.Event;
        e.Delta = touch.At - e.Position;
        e.Position = touch.At;
        Look(touch);
        if (!touch.IsDown || e.Dragged == null) return;

        if (!e.IsDragging)
        {
            if (e.UsesThreshold && e.TotalUnits.Length() < DragThreshold) return;
            e.IsDragging = true;
            e.Dragged = Choose(e);
            e.Delta = e.Position - e.Reported;
            // A button in a list lets go when the list starts to move.
            if (e.Pressed != e.Dragged) EndPress(e);
            Events.Send<IBeginDrag>(e.Dragged, e, static (h, e) => h.OnBeginDrag(e));
        }
        e.Delta = e.Position - e.Reported;
        if (e.Delta == Vector2.Zero) return;
        e.Reported = e.Position;
        Events.Send<IDrag>(e.Dragged, e, static (h, e) => h.OnDrag(e));
    }

    /// <summary>The innermost object that wants the drag; if none does, the one that was pressed keeps it.</summary>
    static SceneObject? Choose(PointerEvent e)
    {
        for (var o = e.Dragged; o != null; o = Events.Nearest<IDrag>(o.Parent))
            if (!o.Components.Any(c => c is IDragChoice choice && c.IsActiveAndEnabled && !choice.WantsDrag(e))) return o;
        return e.Dragged;
    }

    void Release(Touch touch, bool mayClick)
    {
        touch.IsDown = false;
        var e = touch.Event;
        var clicked = mayClick && !e.IsDragging && Events.Nearest<IPointerClick>(e.Entered) == e.Clickable ? e.Clickable : null;
        if (e.IsDragging)
        {
            if (mayClick && Events.Nearest<IDrop>(e.Entered) is { } target && target != e.Dragged) Events.Send<IDrop>(target, e, static (h, e) => h.OnDrop(e));
            Events.Send<IEndDrag>(e.Dragged, e, static (h, e) => h.OnEndDrag(e));
        }
        EndPress(e);
        Events.Send<IPointerClick>(clicked, e, static (h, e) => h.OnPointerClick(e));
        e.IsDragging = false;
        e.Dragged = e.Pressed = null;
        if (touch.Id == 0) return;
        // A finger that was lifted is nowhere.
        touch.IsPresent = false;
        Look(touch);
        touches.Remove(touch);
        touches[0].At = touch.At;
    }

    static void EndPress(PointerEvent e)
    {
        if (e.IsPressOver) return;
        e.IsPressOver = true;
        Events.Send<IPointerUp>(e.Pressed, e, static (h, e) => h.OnPointerUp(e));
    }

    // ---- selection ----

    /// <summary>The object that keys go to.</summary>
    public SceneObject? Selected
    {
        get => field is { IsDestroyed: false, IsActiveInHierarchy: true } ? field : null;
        private set;
    }

    /// <summary>Gives the keys to an object, or to nobody. The one before hears first that it lost them.</summary>
    public void Select(SceneObject? what)
    {
        what = what.Alive();
        var before = Selected;
        if (before == what) return;
        Selected = what;
        Events.Send<IDeselect>(before, static h => h.OnDeselect());
        // Its last words may have chosen something else.
        if (Selected == what) Events.Send<ISelect>(what, static h => h.OnSelect());
    }
}

/// <summary>Says how the mouse looks over an object and what is below it.</summary>
public interface IPointerShape
{
    PointerShape ShapeOver { get; }
}
