namespace Varoland;

/// <summary>Centres the view on a place, an element or a walking figure, and follows it if asked to.</summary>
public sealed partial class CameraController
{
    const float RELEASE_DELAY = 0.1f;

    public void CenterCamera() => CenterCamera(CameraTarget.Position, pushZoom: false);

    /// <summary>Centres on a point of the ground. A zoom of -1 leaves the zoom alone; a parent takes the view along.</summary>
    public void CenterCamera(Vector3 position, float zoom = -1, bool pushZoom = true, SceneObject? parent = null)
    {
        if (pushZoom)
            PushZoom();
        CameraTarget.SetParent(parent ?? Object, keepWorldPlace: false);
        CameraTarget.Position = position;
        if (zoom > -1)
            Zoom = zoom;
    }

    public void CenterCamera(Element? element, float zoom = -1, bool pushZoom = true)
    {
        if (!element.IsAlive())
            return;
        FocusedObject = element;
        // The far corner of the middle cell: what stands there rises above its cell.
        var middle = element!.GetCenter();
        CenterCamera(new Vector3(MathF.Truncate(middle.X) + 1, 0, MathF.Truncate(middle.Z) + 1), zoom, pushZoom);
    }

    public void CenterCamera(Actor? actor, float zoom = -1, bool pushZoom = true, bool follow = true) =>
        CenterCamera(actor, new Vector3(0.5f, 0, 0.5f), zoom, pushZoom, follow);

    public void CenterCamera(Actor? actor, Vector3 offset, float zoom = -1, bool pushZoom = true, bool follow = true)
    {
        if (!actor.IsAlive())
            return;
        FocusedObject = actor;
        CenterCamera(actor!.Object.Position + offset, zoom, pushZoom, follow ? actor.Object : null);
        if (!follow)
            Delay(RELEASE_DELAY, ResetTargetParent);
    }

    /// <param name="offset">From the object to what is shown in the middle; by itself what rises above its cell.</param>
    public void FocusObject(Component? focusedObject, Vector3? offset = null)
    {
        if (!focusedObject.IsAlive())
            return;
        FocusedObject = focusedObject;
        CenterCamera(focusedObject!.Object.Position + (offset ?? new Vector3(1, 0, 1)), ZoomFocus);
    }

    /// <summary>Moves the view no further than it takes to have a part of the picture in the window, and widens it only if it must.</summary>
    public void BringIntoView(Element element, Box part)
    {
        const float margin = 0.1f;
        var window = new Vector2((float)Host.Screen.Width / Host.Screen.Height, 1);
        var half = part.Size / 2 + new Vector2(margin);
        float zoom = Math.Max(targetZoom, Math.Max(half.X / window.X, half.Y / window.Y));
        var room = Vector2.Max(window * zoom - half, Vector2.Zero);
        var off = part.Center - InPicture(CameraTarget.Position);
        var beyond = off - Vector2.Clamp(off, -room, room);
        if (beyond == Vector2.Zero && zoom == targetZoom)
            return;
        FocusedObject = element;
        CenterCamera(CameraTarget.Position + OverGround(beyond), zoom);
    }

    /// <summary>Lets go of what the view is centred on or follows.</summary>
    public void ResetTargetParent()
    {
        if (FocusedObject is { } focused)
        {
            CameraTarget.SetParent(Object);
            if (focused is Actor actor)
                CameraTarget.Position = new(actor.Position.X, 0, actor.Position.Y);
        }
        // What it followed may be gone, and the target with it.
        FocusedObject = null;
    }
}
