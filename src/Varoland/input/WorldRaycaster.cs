namespace Varoland;

/// <summary>Finds the things of the floor below the pointer; it sits on the camera that shows them.</summary>
public sealed class WorldRaycaster : Component
{
    /// <summary>Adds what the pointer meets on the layers of the mask, nearest first; -1 stands for all that can be hit.</summary>
    public void Raycast(PointerEvent e, List<RayHit> hits, int layerMask = -1)
    {
        if (Get<Camera>() is not { } camera)
            return;
        hits.AddRange(
            Host.Physics.Cast(camera.ToRay(e.Position), camera.Far - camera.Near, layerMask == -1 ? Engine.Layers.ALL_HITTABLE : layerMask)
        );
    }
}
