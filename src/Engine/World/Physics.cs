using System.Numerics;

namespace Engine;

/// <summary>Tells what rays meet.</summary>
public sealed class Physics
{
    readonly List<BoxCollider> colliders = [];

    internal void Add(BoxCollider collider) => colliders.Add(collider);
    internal void Remove(BoxCollider collider) => colliders.Remove(collider);

    /// <summary>Everything on the layers of the mask that a ray meets, nearest first.</summary>
    public List<RayHit> Cast(Ray ray, float length = float.PositiveInfinity, int mask = Layers.AllHittable)
    {
        var hits = new List<RayHit>();
        foreach (var collider in colliders)
            if (collider.Enabled && (mask & (1 << collider.Object.Layer)) != 0 && Meet(ray, collider) is { } hit && hit.Distance <= length) hits.Add(hit);
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    static RayHit? Meet(Ray ray, BoxCollider collider)
    {
        var toWorld = collider.Object.LocalToWorld;
        if (!Matrix4x4.Invert(toWorld, out var toLocal)) return null;
        var from = Vector3.Transform(ray.Origin, toLocal) - collider.Center;
        var along = Vector3.TransformNormal(ray.Direction, toLocal);
        var half = Vector3.Abs(collider.Size) / 2;
        float near = 0, far = float.PositiveInfinity;
        var normal = -along;
        for (int axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(along[axis]) < 1e-9f)
            {
                if (MathF.Abs(from[axis]) > half[axis]) return null;
                continue;
            }
            float side = along[axis] > 0 ? -1 : 1;
            float enter = (side * half[axis] - from[axis]) / along[axis], leave = (-side * half[axis] - from[axis]) / along[axis];
            if (enter > near)
            {
                near = enter;
                normal = Vector3.Zero;
                normal[axis] = side;
            }
            far = MathF.Min(far, leave);
            if (near > far) return null;
        }
        return new(collider, near, ray.At(near), Vector3.Normalize(Vector3.TransformNormal(normal, toWorld)));
    }
}
