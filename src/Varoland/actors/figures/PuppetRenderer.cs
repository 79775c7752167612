using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Varoland;

/// <summary>Shows a figure on the floor in the pose that somebody gives it, part by part.</summary>
public sealed class PuppetRenderer : FloorRenderer
{
    /// <summary>The parts as the floor's painter takes them; puppets share theirs.</summary>
    sealed class Parts
    {
        public readonly ConditionalWeakTable<Art.Stencil, Raster> Known = [];
    }

    readonly Art.Puppet.Place lay;
    FloorPainter? painter;
    Parts? parts;

    public PuppetRenderer() => lay = Lay;

    public Art.Puppet? Puppet { get; set; }
    public Art.Pose Pose { get; set; }

    /// <summary>Finds the pose only when somebody sees the figure.</summary>
    public Func<Art.Pose>? Posing { get; set; }

    public Art.Mood Mood { get; set; } = Art.Mood.Happy;
    public bool IsBack { get; set; }
    public bool Mirrored { get; set; }

    protected override void Draw(FloorPainter painter)
    {
        if (Puppet == null)
            return;
        var place = painter.FacingAt(Object);
        if (!painter.Sees(new(-0.8f, -0.3f, 1.6f, 2.2f), place))
            return;
        this.painter = painter;
        // Pictures have y downwards.
        var ground = new SKMatrix(place.M11, -place.M21, place.M31, place.M12, -place.M22, place.M32, 0, 0, 1);
        Puppet.Draw(lay, ground, Posing?.Invoke() ?? Pose, IsBack, Mood, Mirrored);
    }

    void Lay(Art.Stencil what, in SKMatrix m, float strength)
    {
        parts ??= Host.State<Parts>();
        var raster = parts.Known.GetValue(what, static s => new(s.Image, default));
        painter!.Lay(raster, new Matrix3x2(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, m.TransX, m.TransY), Tint.WithAlpha(Tint.A * strength));
    }
}
