namespace Varoland;

public delegate void OnZoomListener(float zoom);

/// <summary>
/// The market's view. Two cameras hang at a fixed angle over a target on the ground; the player drags the ground and zooms, the game
/// centres on what matters. The zoom is the cameras' size: a small value is a close view, so the widest view is the "minimum".
/// </summary>
public sealed partial class CameraController : InputEventHandler
{
    public const float ISO_ROTATION_X = 35;
    public const float ISO_ROTATION_Y = 45;
    public const float ZOOM_MAXIMUM = 2;

    const float ISO_DISTANCE = 20;
    const float ZOOM_SMOOTH = 12;
    const float PAN_SMOOTH = 12;
    const float CENTER_SMOOTH = 6;
    const float ZOOM_PRECISION = 0.005f;

    /// <summary>The widest view by market level.</summary>
    public static IReadOnlyList<float> ZOOM_MINIMUM { get; } = [7, 7, 7, 7, 9];

    sealed class Limits
    {
        public float ZoomMinimum = ZOOM_MINIMUM[0];
    }

    static readonly Quaternion Rotation = Angles.ToRotation(new(ISO_ROTATION_X, ISO_ROTATION_Y, 0));

    /// <summary>From the target to the cameras.</summary>
    static readonly Vector3 ISO_CONSTRAINT = Vector3.Transform(new Vector3(0, 0, -ISO_DISTANCE), Rotation);

    static readonly Vector3 Right = Vector3.Transform(Vector3.UnitX, Rotation);
    static readonly Vector3 Up = Vector3.Transform(Vector3.UnitY, Rotation);

    Camera? mainCamera;
    Camera? uiCamera;
    float targetZoom;
    float currentZoom;
    float moveSmooth = PAN_SMOOTH;
    Component? focusedObject;

    public Event<OnZoomListener> OnZoomEvent { get; } = new();

    public Camera MainCamera => mainCamera ??= FindCamera("MainCamera");
    public Camera UICamera => uiCamera ??= FindCamera("UICamera");
    public SceneObject CameraGroup => MainCamera.Object.Parent!;

    /// <summary>The point on the ground that the cameras look at. It may hang below a figure and vanish with it.</summary>
    public SceneObject CameraTarget
    {
        get
        {
            if (field.Alive() is { } target)
                return target;
            field = field == null ? Object.Child(1)! : new SceneObject("CameraTarget", Object);
            return field;
        }
    }

    /// <summary>What the view was last centred on. While there is one, the bounds don't hold the view.</summary>
    public Component? FocusedObject
    {
        get => focusedObject.Alive();
        set => focusedObject = value;
    }

    public float Zoom
    {
        get => currentZoom;
        set
        {
            targetZoom = Math.Clamp(value, ZOOM_MAXIMUM, ZoomMinimum);
            zoomAnchor = null;
        }
    }

    /// <summary>The widest view of the current market.</summary>
    public static float ZoomMinimum
    {
        get => Host.Current.State<Limits>().ZoomMinimum;
        set => Host.Current.State<Limits>().ZoomMinimum = value;
    }

    public static float ZoomHalf => ZOOM_MAXIMUM + (ZoomMinimum - ZOOM_MAXIMUM) * 0.5f;
    public static float ZoomFocus => ZOOM_MAXIMUM + (ZoomMinimum - ZOOM_MAXIMUM) * 0.25f;

    /// <summary>Where a point of the world is in the picture, in units; the camera's way doesn't matter.</summary>
    public static Vector2 InPicture(Vector3 point) => new(Vector3.Dot(point, Right), Vector3.Dot(point, Up));

    /// <summary>The way over the ground that leads so far through the picture. What goes up goes away, and is seen at a slant.</summary>
    static Vector3 OverGround(Vector2 way) =>
        Right * way.X + new Vector3(-Right.Z, 0, Right.X) * (way.Y / MathF.Sin(ISO_ROTATION_X * MathF.PI / 180));

    /// <summary>Where a point of the world is in the window once the view has arrived, from the middle and in half heights.</summary>
    public Vector2 InView(Vector3 point) => (InPicture(point) - InPicture(CameraTarget.Position)) / targetZoom;

    Camera FindCamera(string tag) => AllBelow<Camera>(inactive: true).First(c => c.Object.Tag == tag);

    protected override void Started()
    {
        ZoomMinimum = ZOOM_MINIMUM[0];
        Zoom = ZoomMinimum;
        CameraGroup.Position = CameraTarget.Position + ISO_CONSTRAINT;
        CameraGroup.Rotation = Rotation;
        CenterCamera();
    }

    protected override void EachFrame()
    {
        // A customer who was touched may have gone home meanwhile, and can't tell of the release.
        if (isDragging && !Host.Pointer.IsDown)
            EndDrag();
        GoBackWhenSeen();
        var goal = GetWithinBoundaries(CameraTarget.Position) + ISO_CONSTRAINT;
        CameraGroup.Position = Vector3.Lerp(CameraGroup.Position, goal, Math.Min(1, Time.Delta * moveSmooth));
        moveSmooth = isDragging ? PAN_SMOOTH : CENTER_SMOOTH;
        if (moveSmooth == PAN_SMOOTH)
            DragTarget();
        else
            FollowKeys();
        if (MathF.Abs(currentZoom - targetZoom) > ZOOM_PRECISION)
            ApproachZoom();
        // The ground below the pointer stays there, so that the view moves while it widens.
        if (zoomAnchor is { } still && currentZoom > 0)
            goal += (GroundAt(still) - CameraGroup.Position + ISO_CONSTRAINT) * (1 - targetZoom / currentZoom);
        MainCamera.Goal = (goal, targetZoom);
    }

    void ApproachZoom()
    {
        var before = zoomAnchor is { } pixel && currentZoom > 0 ? GroundAt(pixel) : default;
        currentZoom = float.Lerp(currentZoom, targetZoom, Math.Min(1, Time.Delta * ZOOM_SMOOTH));
        MainCamera.Size = UICamera.Size = currentZoom;
        if (zoomAnchor is { } still && before != default)
            MoveView(before - GroundAt(still));
        UpdateCameraBounds(currentZoom);
        OnZoomEvent.Tell(l => l(currentZoom));
    }

    /// <summary>Colours what lies beyond the ground.</summary>
    public void SetBackgroundColor(Color color) => MainCamera.Background = color;

    /// <summary>Hands over a picture of the market as it looks when this frame is drawn, without the interface.</summary>
    public void GetScreenshot(float scale, Action<Picture?>? onScreenshotCreatedListener) =>
        StartRoutine(TakePicture(scale, onScreenshotCreatedListener));

    IEnumerator<Wait> TakePicture(float scale, Action<Picture?>? listener)
    {
        yield return Wait.EndOfFrame;
        listener?.Invoke(Host.Floor.TakePicture(scale));
    }
}
