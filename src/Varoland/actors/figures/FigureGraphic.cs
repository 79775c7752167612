using SkiaSharp;

namespace Varoland;

/// <summary>Somebody alive as part of a screen, who stands at the lower edge of the rectangle.</summary>
public abstract class FigureGraphic : Graphic
{
    /// <summary>Of its own height: room for raised arms, for jumps, and for the shadow.</summary>
    const float WIDE = 1.5f;
    const float HIGH = 1.9f;
    const float BELOW = 0.15f;

    /// <summary>So far a cheering mascot's arms reach beyond the rectangle.</summary>
    const float REACH = 0.2f;

    const float BLEND_SECONDS = 0.16f;

    /// <summary>Breathing looks as smooth as with twice as many, and without a graphics card every picture costs.</summary>
    const float BREATHING_RATE = 30;

    PaintedLook? worn;
    PaintedLook? coming;
    Art.Clip clip = Art.Clips.Stand;
    Art.Pose pose;
    Art.Pose before;
    double since;
    double latest;
    float seconds = float.PositiveInfinity;

    /// <summary>Who was there before stays until this one is painted.</summary>
    protected void Wear(PaintedLook look) => coming = look;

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
    }

    protected override void EachFrame()
    {
        // Away from the window everything holds still.
        if (Time.Scale == 0)
            return;
        float time = (float)(Time.RealNow - since);
        if (time > seconds)
        {
            Play(Art.Clips.Stand, float.PositiveInfinity);
            time = 0;
        }
        bool onlyStands = time > BLEND_SECONDS && float.IsPositiveInfinity(seconds);
        if (onlyStands && Host.Screen.KeepsPicture && (Time.RealNow - latest) * BREATHING_RATE < 0.95f)
            return;
        latest = Time.RealNow;
        pose = clip.At(time % clip.Length);
        if (time < BLEND_SECONDS)
            pose = Art.Blend.To(before, pose, time / BLEND_SECONDS);
        Host.LookChanged(this);
    }

    float Height => Math.Min(Object.Rect!.Height / HIGH, Object.Rect.Width / WIDE);

    internal Box Room
    {
        get
        {
            var (box, reach) = (Object.Rect!.Local, REACH * Height);
            return new(box.X - reach, box.Y, box.Width + 2 * reach, box.Height);
        }
    }

    protected override Box? MovesIn => Room;

    protected override void Draw(UiPainter painter)
    {
        float height = Height,
            density = height * Host.Canvases.PixelsPerUnit;
        if (coming?.Find(density) != null)
            (worn, coming) = (coming, null);
        if (worn?.Find(density) is not { } puppet)
            return;
        var place = painter.PlaceOf(Object);
        var feet = Vector2.Transform(Object.Rect!.Local.Center - new Vector2(0, Object.Rect.Height / 2 - BELOW * height), place);
        float scale = height * MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
        var parts = Host.State<PuppetParts>();
        puppet.Draw(
            (Art.Stencil what, in SKMatrix m, float strength) =>
                painter.Lay(parts.RasterOf(what), PuppetParts.Place(m), Color.White.WithAlpha(strength * painter.Alpha)),
            SKMatrix.CreateScaleTranslation(scale, scale, feet.X, feet.Y),
            pose,
            false,
            Mood
        );
    }

    protected virtual Art.Mood Mood => Art.Mood.Happy;

    protected override void Paint(SKCanvas canvas, Vector2 size) { }
}

/// <summary>One of the mascots.</summary>
public abstract class MascotGraphic : FigureGraphic
{
    /// <summary>They stand in the dusk beside their games, where dark paws would be lost without a light edge.</summary>
    const float RIM = 0.01f;

    /// <summary>Painted once for all screens.</summary>
    sealed class Mascots
    {
        public readonly Dictionary<Art.Mascot, PaintedLook> Looks = [];
    }

    bool isSad;

    protected abstract Art.Mascot Who { get; }
    protected override Art.Mood Mood => isSad ? Art.Mood.Sad : Art.Mood.Happy;

    /// <summary>Goes on like this.</summary>
    protected void Keep(Art.Clip clip)
    {
        isSad = clip == Art.Mascot.Sad;
        Play(clip, float.PositiveInfinity);
    }

    /// <summary>After a game: jumps for joy, or feels with who lost.</summary>
    public void Feel(bool hasWon) => Keep(hasWon ? Art.Mascot.Cheer : Art.Mascot.Sad);

    protected override void Created()
    {
        base.Created();
        var looks = Host.State<Mascots>().Looks;
        if (!looks.TryGetValue(Who, out var look))
            looks[Who] = look = new(Who, RIM);
        Wear(look);
    }
}
