using System.Numerics;

namespace Engine;

/// <summary>Tells what rays meet, and triggers who enters them.</summary>
public sealed class Physics
{
    readonly List<BoxCollider> colliders = [];
    readonly List<Body> bodies = [];

    // Listeners to an entry may make or destroy others: a step goes through lists that stay as they are.
    BoxCollider[]? triggers;
    readonly List<(Body Body, Vector3 At)> walkers = [];

    internal void Add(BoxCollider collider)
    {
        collider.Inside.Clear();
        colliders.Add(collider);
        triggers = null;
    }

    /// <summary>A box has become a trigger, or is none any more.</summary>
    internal void TriggersChanged() => triggers = null;

    internal void Add(Body body) => bodies.Add(body);

    internal void Remove(BoxCollider collider)
    {
        colliders.Remove(collider);
        triggers = null;
    }

    internal void Remove(Body body)
    {
        bodies.Remove(body);
        foreach (var collider in colliders)
            collider.Inside.Remove(body);
    }

    // ---- triggers ----

    internal void Step()
    {
        if (bodies.Count == 0)
            return;
        walkers.Clear();
        foreach (var body in bodies)
            walkers.Add((body, body.Object.Position));
        foreach (var trigger in triggers ??= [.. colliders.Where(static c => c.IsTrigger)])
        {
            // Who stands in one that is switched on again enters it anew.
            if (!trigger.Enabled)
                trigger.Inside.Clear();
            if (!trigger.Enabled || trigger.IsDestroyed)
                continue;
            var toLocal = trigger.Object.WorldToLocal;
            foreach (var (body, at) in walkers)
            {
                if (trigger.IsDestroyed || body.IsDestroyed || !body.Enabled)
                    continue;
                if (!IsWithin(trigger, Vector3.Transform(at, toLocal), body.Radius))
                    trigger.Inside.Remove(body);
                else if (!trigger.Inside.Contains(body))
                    Enter(trigger, body);
            }
        }
    }

    static void Enter(BoxCollider trigger, Body body)
    {
        trigger.Inside.Add(body);
        if (body.Collider is not { } other)
            return;
        foreach (var component in trigger.Object.Components.ToArray())
            if ((component.Wanted & Component.Callbacks.Trigger) != 0 && component.IsActiveAndEnabled)
                component.Host.Guard(component, () => component.TriggerEntered(other));
    }

    static bool IsWithin(BoxCollider trigger, Vector3 at, float radius)
    {
        var away = Vector3.Abs(at - trigger.Center);
        return away.X <= trigger.Size.X / 2 + radius && away.Z <= trigger.Size.Z / 2 + radius;
    }

    // ---- rays ----

    /// <summary>Everything on the layers of the mask that a ray meets, nearest first.</summary>
    public List<RayHit> Cast(Ray ray, float length = float.PositiveInfinity, int mask = Layers.ALL_HITTABLE)
    {
        var hits = new List<RayHit>();
        foreach (var collider in colliders)
            if (collider.Enabled && (mask & (1 << collider.Object.Layer)) != 0 && Meet(ray, collider) is { } hit && hit.Distance <= length)
                hits.Add(hit);
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    static RayHit? Meet(Ray ray, BoxCollider collider)
    {
        var toWorld = collider.Object.LocalToWorld;
        if (!Matrix4x4.Invert(toWorld, out var toLocal))
            return null;
        var from = Vector3.Transform(ray.Origin, toLocal) - collider.Center;
        var along = Vector3.TransformNormal(ray.Direction, toLocal);
        var half = Vector3.Abs(collider.Size) / 2;
        float near = 0,
            far = float.PositiveInfinity;
        var normal = -along;
        for (int axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(along[axis]) < 1e-9f)
            {
                if (MathF.Abs(from[axis]) > half[axis])
                    return null;
                continue;
            }
            float side = along[axis] > 0 ? -1 : 1;
            float enter = (side * half[axis] - from[axis]) / along[axis],
                leave = (-side * half[axis] - from[axis]) / along[axis];
            if (enter > near)
            {
                near = enter;
                normal = Vector3.Zero;
                normal[axis] = side;
            }
            far = MathF.Min(far, leave);
            if (near > far)
                return null;
        }
        return new(collider, near, ray.At(near), Vector3.Normalize(Vector3.TransformNormal(normal, toWorld)));
    }
}
