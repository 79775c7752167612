using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something that emits particles, on the floor or in the interface.</summary>
public interface IParticleSystem
{
    Particles Particles { get; }

    /// <summary>Begins by itself when its object becomes active.</summary>
    bool PlayOnAwake { get; set; }
}

/// <summary>Particles over the floor.</summary>
public sealed class ParticleSystem : FloorRenderer, IParticleSystem
{
    Vector3? lastPosition;

    public Particles Particles { get; } = new();
    public bool PlayOnAwake { get; set; } = true;

    protected internal override void Activated()
    {
        if (PlayOnAwake)
            Particles.Play();
    }

    protected internal override void EachFrame()
    {
        if (Particles.Style is { StaysBehind: true })
        {
            var now = Object.Position;
            if (lastPosition is { } last && last != now)
                Particles.Shift(-OnPicture(now - last));
            lastPosition = now;
        }
        Particles.Advance(Host.Clock.FrameDelta);
    }

    protected internal override void Draw(FloorPainter painter)
    {
        if (Particles.Count == 0 || Particles.Style is not { } style)
            return;
        var place = painter.FacingAt(Object);
        float scale = place.M11;
        for (int i = 0; i < Particles.Count; i++)
        {
            var p = Particles[i];
            if (
                p.Size <= 0
                || p.Color.A <= 0.004f
                || painter.RasterOf(p.Picture, style.Size.To * scale / p.Picture.Size.X) is not { } raster
            )
                continue;
            var at = Vector2.Transform(p.Position, place);
            painter.Lay(
                raster,
                Matrix3x2.CreateTranslation(-raster.Anchor)
                    * Matrix3x2.CreateScale(p.Size * scale / (p.Picture.Size.X * raster.Density))
                    * Matrix3x2.CreateRotation(-p.Degrees * MathF.PI / 180)
                    * Matrix3x2.CreateTranslation(at),
                p.Color * Tint
            );
        }
    }

    /// <summary>How a way through the world looks in the plane of the particles: what goes away from the viewer goes up.</summary>
    static Vector2 OnPicture(Vector3 way)
    {
        const float aside = 0.70710678f,
            rise = 0.70020754f; // Half the square root of 2, and the tangent of 35°.
        return new((way.X - way.Z) * aside, way.Y + (way.X + way.Z) * aside * rise);
    }
}

/// <summary>Particles inside the interface, drawn in the order of its objects.</summary>
public sealed class UIParticleSystem : Graphic, IParticleSystem
{
    Box? drawnIn;
    int drawn;

    /// <summary>It lies below a menu's veil, where everything stands still.</summary>
    internal bool IsCovered { get; set; }

    public Particles Particles { get; } = new();
    public bool PlayOnAwake { get; set; } = true;

    /// <summary>How much of a particle is to be seen at a pixel of the window, counted from the lower left; by itself everything.</summary>
    public Func<Vector2, float>? Shows { get; set; }

    public UIParticleSystem() => IsPointerTarget = false;

    protected internal override bool IsUnbounded => true;

    protected internal override void Activated()
    {
        base.Activated();
        if (PlayOnAwake)
            Particles.Play();
    }

    protected internal override void EachFrame()
    {
        // What ends by itself goes on, as somebody may wait for it.
        if (IsCovered && Particles.Loop && Host.Screen.IsLive)
            return;
        bool moves = Particles is { Count: > 0, IsPlaying: true } && Host.Clock.FrameDelta > 0;
        Particles.Advance(Host.Clock.FrameDelta);
        if (moves || Particles.Count != drawn)
            Host.LookChanged(this);
        drawn = Particles.Count;
    }

    /// <summary>Where particles are to be drawn, and where they are to be wiped away.</summary>
    protected internal override Box? MovesIn =>
        Particles.Bounds is not { } now ? drawnIn
        : drawnIn is { } before ? Box.Between(Vector2.Min(now.Min, before.Min), Vector2.Max(now.Max, before.Max))
        : now;

    protected internal override void Draw(UiPainter painter)
    {
        painter.Follow(this);
        drawnIn = Particles.Bounds;
        if (Particles.Count == 0)
            return;
        var place = painter.PlaceOf(Object);
        float scale = MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
        for (int i = 0; i < Particles.Count; i++)
        {
            var p = Particles[i];
            var at = Vector2.Transform(p.Position, place);
            float alpha = p.Color.A * painter.Alpha * Color.A * (Shows?.Invoke(at with { Y = Host.Screen.Height - at.Y }) ?? 1);
            if (p.Size <= 0 || alpha <= 0.004f)
                continue;
            float width = p.Size * scale;
            // About as large as its particles become.
            float most = (Particles.Style?.Size.To ?? p.Size) * scale;
            if (Host.Rasters.Get(p.Picture, most / p.Picture.Size.X, rests: false) is not { } raster)
                continue;
            painter.Lay(
                raster,
                Matrix3x2.CreateTranslation(-raster.Anchor)
                    * Matrix3x2.CreateScale(width / (p.Picture.Size.X * raster.Density))
                    * Matrix3x2.CreateRotation(-p.Degrees * MathF.PI / 180)
                    * Matrix3x2.CreateTranslation(at),
                p.Color.WithAlpha(Math.Min(alpha, 1))
            );
        }
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size) { }
}
