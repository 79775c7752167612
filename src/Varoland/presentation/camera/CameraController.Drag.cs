namespace Varoland;

/// <summary>The player's hands on the view: the ground stays below the pointer, while dragging and while zooming.</summary>
public sealed partial class CameraController
{
    const float PINCH_SMOOTH = 0.01f;
    const float SCROLL_SMOOTH = 2;

    /// <summary>One notch of a mouse wheel in units of scroll: six to eight lead from the whole town to one till.</summary>
    const float NOTCH = 0.42f;

    bool isDragging;
    Vector2 touchPosition;
    Vector3 velocity;
    float startZoom;
    float startPinch;
    Vector2? zoomAnchor;

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        if (!IsValidDragEvent(e))
            return;
        ResetTargetParent();
        playersView = null;
        // A second finger begins to zoom, and the first one's drag is over.
        if (isDragging)
            EndDrag();
        if (Inputs.IsMultiTouch)
            return;
        isDragging = true;
        // During a drag, buttons under the pointer must not react.
        TheUI?.SetClickable(false);
        // The ground that was touched, not that which lies below the pointer since it left the spot.
        touchPosition = e.PressPosition;
        velocity = default;
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        if (isDragging)
            EndDrag();
    }

    void EndDrag()
    {
        isDragging = false;
        TheUI?.SetClickable(true);
        // The view glides out at the speed that it has.
        PlaceTarget(CameraTarget.Position + velocity * (1 / CENTER_SMOOTH - 1 / PAN_SMOOTH));
    }

    void DragTarget()
    {
        var now = Inputs.GetTouchPosition(0);
        var move = GroundAt(touchPosition) - GroundAt(now);
        touchPosition = now;
        if (Time.Delta > 0)
            velocity = Vector3.Lerp(velocity, move / Time.Delta, Math.Min(1, Time.Delta * 2 * PAN_SMOOTH));
        PlaceTarget(CameraTarget.Position + move);
    }

    void PlaceTarget(Vector3 place) => CameraTarget.Position = GetWithinBoundaries(place with { Y = 0 });

    /// <summary>Moves target and cameras at once, without gliding.</summary>
    void MoveView(Vector3 by)
    {
        if (FocusedObject != null)
            return;
        CameraGroup.Position += by;
        PlaceTarget(CameraTarget.Position + by);
    }

    // ---- keys ----

    const float KEY_SPEED = 1.6f;
    const float KEY_ZOOM = 4;

    /// <summary>Arrow keys pan by so many half heights of the view a second, plus and minus zoom; not while something covers the market.</summary>
    void FollowKeys()
    {
        var keys = Host.Keyboard;
        if (keys.Held.Count == 0 || keys.IsTyping || Selector.GetInstance().HasSelection || TheGame.PassiveMode)
            return;
        float x = Held(Key.Right) - Held(Key.Left),
            y = Held(Key.Up) - Held(Key.Down);
        if (x != 0 || y != 0)
        {
            ResetTargetParent();
            playersView = null;
            PlaceTarget(CameraTarget.Position + OverGround(new(x, y)) * currentZoom * KEY_SPEED * Host.Clock.RealDelta);
        }
        float closer = Math.Max(Held(Key.Plus), Held(Key.PadPlus)) - Math.Max(Held(Key.Minus), Held(Key.PadMinus));
        if (closer != 0)
            ZoomByHand(currentZoom - closer * KEY_ZOOM * 0.25f);

        int Held(Key key) => keys.IsHeld(key) ? 1 : 0;
    }

    Vector3 GroundAt(Vector2 pixel) => MainCamera.ToRay(pixel).OnGround();

    /// <summary>
    /// Whether a drag that begins moves the view. While something is selected it doesn't, except for an element under construction,
    /// beside which the ground can still be dragged.
    /// </summary>
    static bool IsValidDragEvent(PointerEvent e)
    {
        if (e.Pressed.Alive() is not { } pressed || pressed.Name == "Button")
            return false;
        return Selector.GetInstance().Selection switch
        {
            null => true,
            Element element when element.IsInConstructionMode() => pressed.Layer != element.Object.Layer,
            _ => false,
        };
    }

    public override void OnBeginPinch(PinchEvent e)
    {
        base.OnBeginPinch(e);
        (startZoom, startPinch) = (currentZoom, e.Delta);
    }

    public override void OnPinch(PinchEvent e)
    {
        base.OnPinch(e);
        ZoomByHand(startZoom + (startPinch - e.Delta) * PINCH_SMOOTH, e.Center);
        if (currentZoom == ZoomMinimum || currentZoom == ZOOM_MAXIMUM)
            (startZoom, startPinch) = (currentZoom, e.Delta);
    }

    public override void OnScroll(PointerEvent e)
    {
        base.OnScroll(e);
        // Turned away from the player, the wheel brings the view closer, as on every map.
        ZoomByHand(targetZoom - e.Scroll.Y * NOTCH * SCROLL_SMOOTH, e.Position);
    }

    /// <summary>What the anchor, a pixel, shows stays there.</summary>
    void ZoomByHand(float zoom, Vector2? anchor = null)
    {
        playersView = null;
        Zoom = zoom;
        zoomAnchor = anchor;
    }
}
