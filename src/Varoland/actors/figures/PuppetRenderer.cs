using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Varoland;

/// <summary>The parts of puppets as painters take them; puppets share theirs.</summary>
sealed class PuppetParts
{
    readonly ConditionalWeakTable<Art.Stencil, Raster> known = [];

    public Raster RasterOf(Art.Stencil part) => known.GetValue(part, static s => new(s.Image, default));

    public static Matrix3x2 Place(in SKMatrix m) => new(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, m.TransX, m.TransY);
}

/// <summary>Shows a figure on the floor in the pose that somebody gives it, part by part.</summary>
public sealed class PuppetRenderer : FloorRenderer
{
    readonly Art.Puppet.Place lay;
    FloorPainter? painter;
    PuppetParts? parts;

    public PuppetRenderer() => lay = Lay;

    public PaintedLook? Look { get; set; }
    public Art.Pose Pose { get; set; }

    /// <summary>Finds the pose only when somebody sees the figure.</summary>
    public Func<Art.Pose>? Posing { get; set; }

    public Art.Mood Mood { get; set; } = Art.Mood.Happy;
    public bool IsBack { get; set; }
    public bool Mirrored { get; set; }

    protected override void Draw(FloorPainter painter)
    {
        if (Look == null)
            return;
        var place = painter.FacingAt(Object);
        if (!painter.Sees(new(-0.8f, -0.3f, 1.6f, 2.2f), place))
            return;
        if (Look.Find(place.M11 * Math.Max(1, painter.DensityAhead / painter.Density)) is not { } puppet)
            return;
        this.painter = painter;
        // Pictures have y downwards.
        var ground = new SKMatrix(place.M11, -place.M21, place.M31, place.M12, -place.M22, place.M32, 0, 0, 1);
        puppet.Draw(lay, ground, Posing?.Invoke() ?? Pose, IsBack, Mood, Mirrored);
    }

    void Lay(Art.Stencil what, in SKMatrix m, float strength)
    {
        parts ??= Host.State<PuppetParts>();
        painter!.Lay(parts.RasterOf(what), PuppetParts.Place(m), Tint.WithAlpha(Tint.A * strength));
    }
}
