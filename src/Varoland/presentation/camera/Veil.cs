using SkiaSharp;

namespace Varoland;

/// <summary>
/// Warm light in the middle of the view, and a breath of violet in its corners: the surroundings step back, and the bright floor holds
/// the eye.
/// </summary>
sealed class Veil : FloorRenderer
{
    /// <summary>Over all that stands on the floor, and below what speaks to the player.</summary>
    public const int ORDER = IndicatorTemplate.FOREMOST - 1;

    Raster? light;

    public Veil() => Order = ORDER;

    protected override void Draw(FloorPainter painter)
    {
        if (light?.Width != painter.Width || light.Height != painter.Height)
            light = Paint(painter.Width, painter.Height);
        painter.Lay(light, System.Numerics.Matrix3x2.Identity);
    }

    static Raster Paint(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        Art.Stage.Veil(new(surface.Canvas), width, height);
        return new(surface.Snapshot(), default);
    }
}
