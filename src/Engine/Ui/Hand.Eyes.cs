using System.Numerics;

namespace Engine;

// What a player sees and where things can be pressed.
public sealed partial class Hand
{
    /// <summary>The first object of that name, or showing that text, that a player can press now.</summary>
    public SceneObject Find(string nameOrText)
    {
        string? problem = null;
        var found = host.FindAll<RectTransform>().FindAll(r => r.Name == nameOrText || r.Get<Text>()?.Plain == nameOrText);
        foreach (var rect in found)
        {
            if (TryPointOn(rect.Object, out _, out string why))
                return rect.Object;
            problem = why;
        }
        foreach (var rect in found)
            if (ScrollTo(rect.Object))
                return rect.Object;
        if (host.Find(nameOrText) is { Rect: null } onFloor)
            return onFloor;
        throw new HandException($"Can't press {nameOrText}: {problem ?? $"there is none, only {string.Join(", ", Choices)}"}");
    }

    /// <summary>What a player can press in the interface now, by the text on it or else by name.</summary>
    public IEnumerable<string> Choices =>
        host.FindAll<Control>()
            .Where(c => c.IsUsable && CanPress(c.Object))
            .Select(static c => c.Below<Text>()?.Plain is { Length: > 0 } text ? text : c.Name);

    /// <summary>Whether a text that contains these words can be read in the window now.</summary>
    public bool Sees(string words) => host.FindAll<Text>().Exists(text => text.Enabled && text.Plain.Contains(words) && IsVisible(text));

    bool IsVisible(Text text)
    {
        float alpha = text.Color.A;
        for (var group = text.Above<CanvasGroup>(); group != null; group = group.Object.Parent?.Above<CanvasGroup>())
            if (group.Enabled)
                alpha *= group.Alpha;
        if (alpha < 0.1f || text.Object.Rect is not { } rect)
            return false;
        var middle = host.Canvases.ToPixel(text.Object, rect.Local.Center);
        if (!new Box(0, 0, host.Screen.Width, host.Screen.Height).Contains(middle))
            return false;
        for (var clip = text.Above<Clip>(); clip != null; clip = clip.Object.Parent?.Above<Clip>())
            if (clip.Enabled && !clip.Object.Rect!.Local.Contains(host.Canvases.ToLocal(clip.Object, middle)))
                return false;
        return true;
    }

    /// <summary>Where a point of the world is seen: the middle of floor cell (x, y) is (x, 0, y).</summary>
    public Vector2 PixelOf(Vector3 world)
    {
        var seen = (host.Find<Camera>() ?? throw new HandException("There is no camera")).ToScreen(world);
        return new(seen.X, seen.Y);
    }

    public bool CanPress(SceneObject what) => TryPointOn(what, out _, out _);

    /// <summary>A pixel where a press meets the object.</summary>
    public Vector2 PointOn(SceneObject what) =>
        TryPointOn(what, out var pixel, out string why) || (ScrollTo(what) && TryPointOn(what, out pixel, out why))
            ? pixel
            : throw new HandException($"Can't press {what}: {why}");

    /// <summary>Turns the wheel over the list that holds the object until it can be pressed.</summary>
    bool ScrollTo(SceneObject what)
    {
        if (what.IsDestroyed || !what.IsActiveInHierarchy || what.Above<ScrollView>() is not { } list || list.Object == what)
            return false;
        if (!TryPointOn(list.Viewport.Object, out var over, out _))
            return false;
        Move(over);
        for (int turns = 0; turns < 400; turns++)
        {
            if (TryPointOn(what, out _, out _))
                return true;
            var (item, view) = (what.Rect!.World, list.Viewport.World);
            var before = list.NormalizedPosition;
            var way = item.Center - view.Center;
            host.Receive(new WindowEvent.WheelTurned(new(list.Horizontal ? Math.Sign(way.X) : 0, list.Vertical ? Math.Sign(way.Y) : 0)));
            Wait(0.25);
            if (list.NormalizedPosition == before)
                return false;
        }
        return false;
    }

    /// <summary>A player could press it now: nothing lies over all of it.</summary>
    public bool CanReach(SceneObject what) => TryPointOn(what, out _, out _);

    bool TryPointOn(SceneObject what, out Vector2 pixel, out string why)
    {
        pixel = default;
        why =
            what.IsDestroyed ? "it was destroyed"
            : !what.IsActiveInHierarchy ? "it is hidden"
            : "it lies outside the window";
        if (what.IsDestroyed || !what.IsActiveInHierarchy)
            return false;
        foreach (var candidate in what.Rect != null ? PointsOf(what.Rect) : PointsOnFloor(what))
        {
            if (candidate.X < 0 || candidate.Y < 0 || candidate.X >= host.Screen.Width || candidate.Y >= host.Screen.Height)
                continue;
            var met = host.Pointer.At(candidate);
            if (IsPartOf(met, what))
            {
                pixel = candidate;
                return true;
            }
            why = met == null ? "nothing there takes the pointer" : $"{met} covers it";
        }
        return false;

        // A label takes no presses itself: the button that carries it does.
        static bool IsPartOf(SceneObject? met, SceneObject what)
        {
            for (var o = met; o != null; o = o.Parent)
                if (o == what)
                    return true;
            return met != null
                && what.Get<Graphic>() is { IsPointerTarget: false }
                && Events.Nearest<IPointerClick>(what) is { } button
                && Events.Nearest<IPointerClick>(met) == button;
        }
    }

    /// <summary>The middle first, then other places all over the rectangle.</summary>
    IEnumerable<Vector2> PointsOf(RectTransform rect)
    {
        ReadOnlyMemory<float> parts = new[] { 0.5f, 0.25f, 0.75f, 0.1f, 0.9f };
        for (int y = 0; y < parts.Length; y++)
        for (int x = 0; x < parts.Length; x++)
        {
            var local = rect.Local.Min + rect.Size * new Vector2(parts.Span[x], parts.Span[y]);
            yield return host.Canvases.ToPixel(rect.Object, local);
        }
    }

    IEnumerable<Vector2> PointsOnFloor(SceneObject what)
    {
        if (host.Find<Camera>() is not { } camera)
            yield break;
        // The middle first, then towards the edges, where no sign hangs before it.
        Vector3[] places =
        [
            default,
            new(0, 0.4f, 0),
            new(0, -0.4f, 0),
            new(-0.4f, -0.4f, -0.4f),
            new(0.4f, -0.4f, -0.4f),
            new(-0.4f, -0.4f, 0.4f),
            new(0.4f, -0.4f, 0.4f),
        ];
        foreach (var place in places)
        foreach (var collider in what.AllBelow<BoxCollider>())
        {
            var seen = camera.ToScreen(collider.Object.ToWorld(collider.Center + collider.Size * place));
            yield return new(seen.X, seen.Y);
        }
    }
}
