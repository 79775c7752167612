using System.Numerics;

namespace Engine;

/// <summary>Makes one gesture of two fingers, and the same of a trackpad that tells only how far they spread.</summary>
sealed class Pinches(Host host)
{
    const double TRACKPAD_REST_SECONDS = 0.2;

    PinchEvent? pinch;
    SceneObject? target;
    double trackpadAt = double.NegativeInfinity;

    public void Follow(List<(Vector2 At, SceneObject? Over)> fingers, bool moved)
    {
        if (fingers.Count < 2)
        {
            if (pinch != null && host.Clock.RealNow - trackpadAt > TRACKPAD_REST_SECONDS)
                End();
            return;
        }
        var (a, b) = (fingers[0], fingers[1]);
        if (pinch == null)
            Begin(Vector2.Distance(a.At, b.At), (a.At + b.At) / 2, a.Over ?? b.Over);
        if (moved)
            Change(Vector2.Distance(a.At, b.At), (a.At + b.At) / 2);
    }

    public void Trackpad(float factor, SceneObject? over, Vector2 at)
    {
        // The fingers' real distance isn't known: a quarter of the window gives the same feeling as on a screen.
        if (pinch == null)
            Begin(host.Screen.Height / 4f, at, over);
        trackpadAt = host.Clock.RealNow;
        Change(pinch!.Delta * factor, at);
    }

    void Begin(float apart, Vector2 center, SceneObject? over)
    {
        pinch = new() { Delta = apart, Center = center };
        target = Events.Nearest<IPinch>(over);
        if (target == null)
            return;
        host.Pointer.Select(target);
        Events.Send<IPinch, PinchEvent>(target, pinch, static (h, e) => h.OnBeginPinch(e));
    }

    void Change(float apart, Vector2 center)
    {
        (pinch!.Delta, pinch.Center) = (apart, center);
        Events.Send<IPinch, PinchEvent>(target, pinch, static (h, e) => h.OnPinch(e));
    }

    void End()
    {
        Events.Send<IPinch, PinchEvent>(target, pinch!, static (h, e) => h.OnEndPinch(e));
        (pinch, target) = (null, null);
    }
}
