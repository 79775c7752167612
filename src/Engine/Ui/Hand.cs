using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Plays like a player: what it does takes the same way as the events of a window, and frames run meanwhile. It scrolls to what lies
/// further down a list, but never reaches what a player couldn't: pressing something hidden or covered fails and says why.
/// </summary>
public sealed class Hand(Host host)
{
    /// <summary>Length of a frame that runs while the hand moves.</summary>
    public double FrameSeconds { get; set; } = 1 / 60.0;

    public Vector2 Position { get; private set; }

    // ---- the pointer ----

    public void Move(Vector2 to, double seconds = 0)
    {
        var from = Position;
        int frames = Math.Max(1, (int)Math.Round(seconds / FrameSeconds));
        for (int i = 1; i <= frames; i++)
        {
            Position = Vector2.Lerp(from, to, (float)i / frames);
            host.Receive(new WindowEvent.TouchMoved(0, Position));
            Frame();
        }
    }

    public void Down()
    {
        host.Receive(new WindowEvent.TouchDown(0, Position));
        Frame();
    }

    public void Up()
    {
        host.Receive(new WindowEvent.TouchUp(0, Position));
        Frame();
    }

    public void Click(Vector2 at)
    {
        Move(at);
        Down();
        Up();
    }

    public void Click(SceneObject what) => Click(PointOn(what));
    public void Click(Component what) => Click(what.Object);

    /// <summary>Clicks the first visible object of that name, or the one that shows that text.</summary>
    public void Click(string nameOrText) => Click(Find(nameOrText));

    /// <summary>Presses for a while without moving.</summary>
    public void Hold(SceneObject what, double seconds)
    {
        Move(PointOn(what));
        Down();
        Wait(seconds);
        Up();
    }

    public void Drag(Vector2 from, Vector2 to, double seconds = 0.3)
    {
        Move(from);
        Down();
        Move(to, seconds);
        Up();
    }

    public void Drag(SceneObject from, SceneObject to, double seconds = 0.3) => Drag(PointOn(from), PointOn(to), seconds);
    public void Drag(SceneObject from, Vector2 by, double seconds = 0.3) => Drag(PointOn(from), PointOn(from) + by, seconds);

    /// <summary>Turns the wheel by notches, above 0 away from the player, where the hand is.</summary>
    public void Wheel(float notches)
    {
        host.Receive(new WindowEvent.WheelTurned(new(0, notches)));
        Frame();
    }

    public void Wheel(SceneObject over, float notches)
    {
        Move(PointOn(over));
        Wheel(notches);
    }

    /// <summary>Puts two fingers down around a point and moves them from one distance to another.</summary>
    public void Pinch(Vector2 center, float from, float to, double seconds = 0.3)
    {
        int frames = Math.Max(1, (int)Math.Round(seconds / FrameSeconds));
        Send(static (id, at) => new WindowEvent.TouchDown(id, at), from);
        for (int i = 1; i <= frames; i++)
            Send(static (id, at) => new WindowEvent.TouchMoved(id, at), float.Lerp(from, to, (float)i / frames));
        Send(static (id, at) => new WindowEvent.TouchUp(id, at), to);

        void Send(Func<long, Vector2, WindowEvent> make, float apart)
        {
            host.Receive(make(1, center - new Vector2(apart / 2, 0)));
            host.Receive(make(2, center + new Vector2(apart / 2, 0)));
            Frame();
        }
    }

    // ---- keys ----

    /// <summary>Taps a key, together with others that are held.</summary>
    public void Press(Key key, params ReadOnlySpan<Key> with)
    {
        foreach (var held in with) host.Receive(new WindowEvent.KeyDown(held));
        host.Receive(new WindowEvent.KeyDown(key));
        Frame();
        host.Receive(new WindowEvent.KeyUp(key));
        foreach (var held in with) host.Receive(new WindowEvent.KeyUp(held));
        Frame();
    }

    /// <summary>Types letter by letter, as a fast typist does.</summary>
    public void Type(string text)
    {
        var letters = StringInfo.GetTextElementEnumerator(text);
        while (letters.MoveNext())
        {
            host.Receive(new WindowEvent.TextTyped(letters.GetTextElement()));
            Frame();
        }
    }

    // ---- time ----

    void Frame() => host.Frame(FrameSeconds);

    public void Wait(double seconds) => host.Run(seconds, FrameSeconds);

    /// <summary>Waits until something is so; fails when it takes too long.</summary>
    public void Until(Func<bool> isSo, double atMost = 10, [CallerArgumentExpression(nameof(isSo))] string what = "")
    {
        for (double waited = 0; !isSo(); waited += FrameSeconds)
        {
            if (waited > atMost) throw new HandException($"After {atMost} s still not: {what}");
            Frame();
        }
    }

    // ---- eyes ----

    /// <summary>The first object of that name, or showing that text, that a player can press now.</summary>
    public SceneObject Find(string nameOrText)
    {
        string problem = "there is none";
        var found = host.FindAll<RectTransform>().FindAll(r => r.Name == nameOrText || r.Get<Text>()?.Plain == nameOrText);
        foreach (var rect in found)
        {
            if (TryPointOn(rect.Object, out _, out string why)) return rect.Object;
            problem = why;
        }
        foreach (var rect in found)
            if (ScrollTo(rect.Object)) return rect.Object;
        return host.Find(nameOrText) is { Rect: null } onFloor ? onFloor : throw new HandException($"Can't press {nameOrText}: {problem}");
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
        TryPointOn(what, out var pixel, out string why) || (ScrollTo(what) && TryPointOn(what, out pixel, out why)) ? pixel
            : throw new HandException($"Can't press {what}: {why}");

    /// <summary>Turns the wheel over the list that holds the object until it can be pressed.</summary>
    bool ScrollTo(SceneObject what)
    {
        if (what.IsDestroyed || !what.IsActiveInHierarchy || what.Above<ScrollView>() is not { } list || list.Object == what) return false;
        if (!TryPointOn(list.Viewport.Object, out var over, out _)) return false;
        Move(over);
        for (int turns = 0; turns < 400; turns++)
        {
            if (TryPointOn(what, out _, out _)) return true;
            var (item, view) = (what.Rect!.World, list.Viewport.World);
            var before = list.NormalizedPosition;
            var way = item.Center - view.Center;
            host.Receive(new WindowEvent.WheelTurned(new(list.Horizontal ? Math.Sign(way.X) : 0, list.Vertical ? Math.Sign(way.Y) : 0)));
            Wait(0.25);
            if (list.NormalizedPosition == before) return false;
        }
        return false;
    }

    bool TryPointOn(SceneObject what, out Vector2 pixel, out string why)
    {
        pixel = default;
        why = what.IsDestroyed ? "it was destroyed" : !what.IsActiveInHierarchy ? "it is hidden" : "it lies outside the window";
        if (what.IsDestroyed || !what.IsActiveInHierarchy) return false;
        foreach (var candidate in what.Rect != null ? PointsOf(what.Rect) : PointsOnFloor(what))
        {
            if (candidate.X < 0 || candidate.Y < 0 || candidate.X >= host.Screen.Width || candidate.Y >= host.Screen.Height) continue;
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
                if (o == what) return true;
            return met != null && what.Get<Graphic>() is { IsPointerTarget: false } && Events.Nearest<IPointerClick>(what) is { } button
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
        if (host.Find<Camera>() is not { } camera) yield break;
        foreach (var collider in what.AllBelow<BoxCollider>())
            foreach (float height in new[] { 0, 0.4f, -0.4f })
            {
                var seen = camera.ToScreen(collider.Object.ToWorld(collider.Center + new Vector3(0, collider.Size.Y * height, 0)));
                yield return new(seen.X, seen.Y);
            }
    }
}

/// <summary>A player could not have done that.</summary>
public sealed class HandException(string message) : Exception(message);
