using SkiaSharp;

namespace Varoland;

/// <summary>One of the mascots, alive, as part of a screen: it stands at the lower edge of its rectangle.</summary>
public abstract class MascotGraphic : Graphic
{
    /// <summary>Of its own height: room for raised arms, for jumps, and for the shadow.</summary>
    const float Wide = 1.5f, High = 1.9f, Below = 0.15f, Density = 360;

    const float BlendSeconds = 0.16f;

    /// <summary>Painted once for all screens.</summary>
    sealed class Painted
    {
        public readonly Dictionary<Art.Mascot, (Art.Puppet Puppet, bool IsReady)> Looks = [];
    }

    Art.Clip clip = Art.Clips.Stand;
    Art.Pose pose, before;
    double since;
    float seconds = float.PositiveInfinity;

    protected abstract Art.Mascot Who { get; }

    Dictionary<Art.Mascot, (Art.Puppet Puppet, bool IsReady)> Looks => Host.State<Painted>().Looks;

    /// <summary>Moves like this for some seconds, then stands again.</summary>
    protected void Play(Art.Clip next, float length)
    {
        before = pose;
        (clip, seconds, since) = (next, length, Time.RealNow);
    }

    protected override void Created()
    {
        base.Created();
        since = Time.RealNow;
        pose = clip.At(0);
        if (Looks.ContainsKey(Who)) return;
        var puppet = new Art.Puppet(Who, Density);
        // Painting takes longer than a frame; without a window nobody waits, and the picture must be complete.
        Looks[Who] = (puppet, !Host.Screen.IsLive);
        if (Host.Screen.IsLive) Host.Aside(puppet.Prepare, _ => Looks[Who] = (puppet, true));
    }

    protected override void EachFrame()
    {
        // Away from the window everything holds still.
        if (Time.Scale == 0) return;
        float time = (float)(Time.RealNow - since);
        if (time > seconds)
        {
            Play(Art.Clips.Stand, float.PositiveInfinity);
            time = 0;
        }
        pose = clip.At(time % clip.Length);
        if (time < BlendSeconds) pose = Art.Blend.To(before, pose, time / BlendSeconds);
        Host.LookChanged();
    }

    protected override void Draw(UiPainter painter)
    {
        if (!Looks[Who].IsReady) return;
        var size = Object.Rect!.Size;
        float height = Math.Min(size.Y / High, size.X / Wide);
        var place = painter.PlaceOf(Object);
        var feet = Vector2.Transform(Object.Rect.Local.Center - new Vector2(0, size.Y / 2 - Below * height), place);
        painter.Target.Save();
        painter.Target.Translate(feet.X, feet.Y);
        painter.Target.Scale(height * MathF.Sqrt(MathF.Abs(place.GetDeterminant())));
        Looks[Who].Puppet.Draw(painter.Target, pose, false, Art.Mood.Happy);
        painter.Target.Restore();
    }

    protected override void Paint(SKCanvas canvas, Vector2 size) { }
}
