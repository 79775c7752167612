using System.Numerics;

namespace Engine;

/// <summary>
/// Finds what lies under the mouse and the fingers and brings their presses, drags and turns of the wheel to it. The mouse is touch 0.
/// </summary>
public sealed partial class Pointer(Host host)
{
    readonly List<Touch> touches = [new(0)];
    readonly Pinches pinches = new(host);
    Vector2 wheel;
    int seenLook = -1;
    Camera? camera;

    sealed class Touch(long id)
    {
        public readonly long Id = id;
        public PointerEvent Event = new();
        public Vector2 At;
        public bool IsDown;
        public bool IsPresent;
        public bool Moved;
        public bool MovedInFrame;

        /// <summary>The object under it and all its ancestors: what was told that the pointer entered.</summary>
        public List<SceneObject> Inside = [];
    }

    /// <summary>Where the first finger is, or the mouse.</summary>
    public Vector2 Position => TouchPosition(0);

    /// <summary>Fingers on the window; the mouse always counts as one, also while its button is up.</summary>
    public int TouchCount => Math.Max(1, touches.Count(static t => t.IsDown));

    /// <summary>Whether the mouse button is held or a finger down.</summary>
    public bool IsDown => touches.Exists(static t => t.IsDown);

    /// <summary>When the hand last had something: now, as long as it holds it.</summary>
    public double LatestTouch => IsDown ? host.Clock.RealNow : releasedAt;

    /// <summary>When the mouse or a finger was last on its way somewhere.</summary>
    public double LatestMove { get; private set; } = double.NegativeInfinity;

    /// <summary>Where a finger is; for a number that isn't there, where the mouse is.</summary>
    public Vector2 TouchPosition(int index)
    {
        foreach (var touch in touches)
            if (touch.IsDown && index-- == 0)
                return touch.At;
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
    public RayHit? FloorAt(Vector2 pixel) => FindCamera() is { } eye ? Meet(eye, eye.ToRay(pixel)) : null;

    Camera? FindCamera()
    {
        camera = camera.Alive() ?? host.Find<Camera>();
        return camera is { IsActiveAndEnabled: true } ? camera : null;
    }

    RayHit? Meet(Camera camera, Ray ray)
    {
        RayHit? best = null;
        foreach (var hit in host.Physics.Cast(ray, camera.Far - camera.Near))
            if ((best is not { } b || hit.Collider.PointerOrder > b.Collider.PointerOrder) && hit.Collider.Counts?.Invoke(ray) != false)
                best = hit;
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
        if (over == e.Entered && (over != null || touch.Inside.Count == 0))
            return;

        var left = touch.Inside;
        touch.Inside = [];
        for (var o = over; o != null; o = o.Parent)
            touch.Inside.Add(o);
        var inside = touch.Inside;
        foreach (var o in left)
            if (!inside.Contains(o))
                Events.Send<IPointerExit>(o, e, static (h, e) => h.OnPointerExit(e));
        e.Entered = over;
        foreach (var o in inside)
            if (!left.Contains(o))
                Events.Send<IPointerEnter>(o, e, static (h, e) => h.OnPointerEnter(e));
    }

    // ---- from the window ----

    internal void Take(WindowEvent what)
    {
        switch (what)
        {
            case WindowEvent.TouchMoved move:
                if (Find(move.Touch) is not { } moving)
                    break;
                moving.IsPresent = moving.Moved = true;
                LatestMove = host.Clock.RealNow;
                moving.At = move.At;
                break;
            case WindowEvent.TouchDown down:
                // A second press without a release between: the window lost sight of the first one.
                if (Find(down.Touch) is { IsDown: true } lost)
                    Release(lost, mayClick: false);
                var pressing = Find(down.Touch) ?? Begin(down.Touch);
                pressing.IsPresent = true;
                pressing.At = down.At;
                Press(pressing);
                break;
            case WindowEvent.TouchUp up:
                if (Find(up.Touch) is not { IsDown: true } lifting)
                    break;
                lifting.Moved |= lifting.At != up.At;
                lifting.At = up.At;
                Follow(lifting);
                Release(lifting, mayClick: true);
                break;
            case WindowEvent.TouchLost taken:
                if (Find(taken.Touch) is { IsDown: true } palm)
                    Release(palm, mayClick: false);
                break;
            case WindowEvent.MouseLeft:
                if (touches[0].IsDown)
                    break;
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
                    if (touch.IsDown)
                        Release(touch, mayClick: false);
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
            if (touch.Moved)
                Follow(touch);
            else if (looksNew && touch.IsPresent)
                Look(touch);
        }
        if (wheel != Vector2.Zero)
        {
            var e = touches[0].Event;
            e.Scroll = wheel;
            wheel = Vector2.Zero;
            Look(touches[0]);
            if (Events.Nearest<IScroll>(e.Entered) is { } target)
                Events.Send<IScroll>(target, e, static (h, e) => h.OnScroll(e));
            e.Scroll = Vector2.Zero;
        }
        var down = touches.FindAll(static t => t.IsDown);
        pinches.Follow([.. down.Select(static t => (t.At, t.Event.Entered))], down.Exists(static t => t.MovedInFrame));
        foreach (var touch in touches)
            touch.MovedInFrame = false;
        // What is gone shall not be kept.
        if (latestClick is var (_, _, time) && host.Clock.RealNow - time >= REST_SECONDS)
            latestClick = null;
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
        if (before == what)
            return;
        Selected = what;
        Events.Send<IDeselect>(before, static h => h.OnDeselect());
        // Its last words may have chosen something else.
        if (Selected == what)
            Events.Send<ISelect>(what, static h => h.OnSelect());
    }
}
