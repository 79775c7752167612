namespace Engine;

/// <summary>Brings an event to an object's components. Whatever happens to them meanwhile, the others still hear it.</summary>
static class Events
{
    /// <summary>The object itself or its nearest ancestor with a component that listens.</summary>
    public static SceneObject? Nearest<T>(SceneObject? what)
        where T : class
    {
        for (var o = what; o != null; o = o.Parent)
            foreach (var component in o.Components)
                if (component is T && component.IsActiveAndEnabled)
                    return o;
        return null;
    }

    public static void Send<T>(SceneObject? what, Action<T> call)
        where T : class => Send<T, Action<T>>(what, call, static (h, call) => call(h));

    public static void Send<T>(SceneObject? what, PointerEvent e, Action<T, PointerEvent> call)
        where T : class => Send<T, PointerEvent>(what, e, call);

    public static void Send<T, E>(SceneObject? what, E e, Action<T, E> call)
        where T : class
    {
        if (what == null)
            return;
        foreach (var component in what.Components.ToArray())
        {
            if (component is not T handler || !component.IsActiveAndEnabled)
                continue;
            try
            {
                call(handler, e);
            }
            catch (Exception failure)
            {
                what.Host.Log.Error($"{component} failed", failure);
            }
        }
    }
}
