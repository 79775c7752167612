using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Plays like a player: what it does takes the same way as the events of a window, and frames run meanwhile. It scrolls to what lies
/// further down a list, but never reaches what a player couldn't: pressing something hidden or covered fails and says why.
/// </summary>
public sealed partial class Hand(Host host)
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

    /// <summary>Clicks as somebody who looks first: what has just appeared here isn't pressed before it can be.</summary>
    public void Click(Vector2 at)
    {
        Move(at);
        while (host.Pointer.IsTooSoon(at))
            Frame();
        Down();
        Up();
    }

    /// <summary>Clicks twice without looking in between.</summary>
    public void DoubleClick(Vector2 at, double pause = 0.15)
    {
        Click(at);
        Wait(pause);
        Down();
        Up();
    }

    public void DoubleClick(SceneObject what, double pause = 0.15) => DoubleClick(PointOn(what), pause);

    public void DoubleClick(string nameOrText, double pause = 0.15) => DoubleClick(Find(nameOrText), pause);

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
        foreach (var held in with)
            host.Receive(new WindowEvent.KeyDown(held));
        host.Receive(new WindowEvent.KeyDown(key));
        Frame();
        host.Receive(new WindowEvent.KeyUp(key));
        foreach (var held in with)
            host.Receive(new WindowEvent.KeyUp(held));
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
            if (waited > atMost)
                throw new HandException($"After {atMost} s still not: {what}");
            Frame();
        }
    }
}

/// <summary>A player could not have done that.</summary>
public sealed class HandException(string message) : Exception(message);
