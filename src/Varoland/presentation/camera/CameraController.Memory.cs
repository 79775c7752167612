namespace Varoland;

/// <summary>Where the player had the view before the game took it. They get it back, unless they move the view themselves meanwhile.</summary>
public sealed partial class CameraController
{
    /// <summary>Time to look at what is shown, and to tap it.</summary>
    const float LOOK_SECONDS = 4;

    (Vector3 Place, float Zoom)? playersView;
    float? lookLeft;
    double? waitsSince;

    /// <summary>The game takes the view. However often it does so, the player's own is remembered.</summary>
    public void PushZoom()
    {
        MainCamera.Leave();
        playersView ??= (CameraTarget.Position, targetZoom);
        lookLeft = null;
        waitsSince = null;
    }

    /// <summary>The game lets go of the view.</summary>
    public void PopZoom()
    {
        ResetTargetParent();
        lookLeft = null;
        waitsSince = null;
        if (playersView is not var (place, zoom))
            return;
        MainCamera.Leave();
        playersView = null;
        CameraTarget.Position = place;
        Zoom = zoom;
    }

    // ---- a look at something, from which the view returns by itself ----

    public void Show(Vector3 place, float zoom)
    {
        CenterCamera(place, zoom);
        lookLeft = LOOK_SECONDS;
    }

    public void Show(Element? element, float zoom)
    {
        CenterCamera(element, zoom);
        lookLeft = LOOK_SECONDS;
    }

    public void Show(Actor? actor, float zoom, bool follow = false)
    {
        CenterCamera(actor, zoom, follow: follow);
        lookLeft = LOOK_SECONDS;
    }

    /// <summary>What is shown now shall be tapped: the view stays until something is.</summary>
    public void AwaitTap() => waitsSince = Time.RealNow;

    /// <summary>What was to be tapped is no longer there.</summary>
    public void StopAwaiting()
    {
        if (waitsSince != null)
            PopZoom();
    }

    /// <summary>Whether the player only watches. Who reads, taps or has a menu open is busy with what the view shows.</summary>
    public bool IsFree =>
        !Host.Pointer.IsDown && !Selector.GetInstance().HasSelection && !TheGame.PassiveMode && !TheDialogs.IsDialogShown();

    void GoBackWhenSeen()
    {
        if (lookLeft is not { } left || Host.Pointer.LatestTouch <= waitsSince)
            return;
        waitsSince = null;
        if (!IsFree)
            lookLeft = LOOK_SECONDS;
        else if (left > 0)
            lookLeft = left - Host.Clock.RealDelta;
        // Don't move the view while the player is about to tap something.
        else if (TheDialogs.IsHandFree)
            PopZoom();
    }
}
