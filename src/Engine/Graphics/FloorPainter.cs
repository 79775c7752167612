using System.Numerics;

namespace Engine;

/// <summary>What renderers of the floor draw with. Pixels are those of the picture, from its upper left corner, y downwards.</summary>
public sealed class FloorPainter
{
    readonly IFloorTarget target;
    readonly Rasters rasters;
    Matrix4x4 view;
    Matrix3x2 ahead;
    bool isUnderWay;

    internal FloorPainter(IFloorTarget target, Rasters rasters) => (this.target, this.rasters) = (target, rasters);

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Draws one picture beside the window's frames: it tells nothing about what moves.</summary>
    public bool IsOnce { get; init; }

    /// <summary>Pixels for one unit that faces the camera.</summary>
    public float Density { get; private set; }

    /// <summary>The same where the camera is moving to.</summary>
    public float DensityAhead { get; private set; }

    /// <summary>The pixel of the world's origin.</summary>
    public Vector2 Origin { get; private set; }

    internal void Look(Camera camera, int width, int height)
    {
        (Width, Height) = (width, height);
        view = camera.ViewOf(width, height);
        Density = height / (2 * camera.Size);
        DensityAhead = camera.Goal is { Size: > 0 } there ? height / (2 * there.Size) : Density;
        Origin = PixelOf(Vector3.Zero);
        isUnderWay = camera.Goal is { } goal && Look(goal.Position, camera.Size / goal.Size);
    }

    /// <summary>Finds the way from the pixels of this picture to those of the one that the camera is moving to; false if they are the same.</summary>
    bool Look(Vector3 to, float closer)
    {
        const float slack = 2;
        var (middle, there) = (new Vector2(Width, Height) / 2, PixelOf(to));
        ahead = Matrix3x2.CreateTranslation(-there) * Matrix3x2.CreateScale(closer) * Matrix3x2.CreateTranslation(middle);
        return MathF.Abs(closer - 1) > 0.01f || Vector2.Distance(there, middle) > slack;
    }

    public Vector2 PixelOf(Vector3 world)
    {
        var seen = Vector3.Transform(world, view);
        return new(seen.X, Height - seen.Y);
    }

    /// <summary>How far a point on the ground is away, for the order of overlapping.</summary>
    internal float DepthOf(Vector3 ground) => ground.X * view.M13 + ground.Z * view.M33;

    /// <summary>From an object's own units, x to the right and y upwards, to pixels.</summary>
    public Matrix3x2 PlaceOf(SceneObject what)
    {
        var m = what.ShownToWorld;
        Vector3 x = Vector3.TransformNormal(new(m.M11, m.M12, m.M13), view),
            y = Vector3.TransformNormal(new(m.M21, m.M22, m.M23), view);
        var o = PixelOf(m.Translation);
        return new(x.X, -x.Y, y.X, -y.Y, o.X, o.Y);
    }

    /// <summary>The same for what always faces the camera, however its object is turned.</summary>
    public Matrix3x2 FacingAt(SceneObject what)
    {
        var m = what.ShownToWorld;
        float scale = Density * new Vector3(m.M21, m.M22, m.M23).Length();
        var o = PixelOf(m.Translation);
        return new(scale, 0, 0, -scale, o.X, o.Y);
    }

    /// <summary>A picture as it was drawn for about that density, to be laid down by hand; nothing until it is there.</summary>
    public Raster? RasterOf(Picture picture, float density) => rasters.Get(picture, density, rests: false);

    /// <summary>Lays a small picture down as it is; place leads from its pixels, y downwards, to those of the floor's picture.</summary>
    public void Lay(Raster raster, in Matrix3x2 place, Color tint) => target.Add(raster, place, tint);

    public void Lay(Raster raster, in Matrix3x2 place, float strength = 1) => Lay(raster, place, Color.White.WithAlpha(strength));

    /// <summary>Draws a picture around its anchor; place leads from its units, y upwards, to pixels.</summary>
    /// <param name="glides">Keeps places between pixels, for what moves.</param>
    /// <param name="rests">False while its size changes all the time: the picture is stretched then, not drawn anew.</param>
    public void Draw(Picture picture, in Matrix3x2 place, Color tint, bool glides = false, bool rests = true)
    {
        if (isUnderWay && place * ahead is var later && Sees(picture.Bounds, later))
            rasters.Expect(picture, DensityOf(later));
        if (!Sees(picture.Bounds, place))
        {
            rasters.KeepSketch(picture);
            return;
        }
        if (rasters.Get(picture, DensityOf(place), rests) is not { } raster)
            return;
        float unit = 1 / raster.Density;
        var whole = Matrix3x2.CreateTranslation(-raster.Anchor) * Matrix3x2.CreateScale(unit, -unit) * place;
        if (!glides)
            whole = OnPixels(whole);
        Lay(raster, whole, tint);
    }

    static float DensityOf(in Matrix3x2 place) =>
        MathF.Sqrt(MathF.Max(place.M11 * place.M11 + place.M12 * place.M12, place.M21 * place.M21 + place.M22 * place.M22));

    static Matrix3x2 OnPixels(Matrix3x2 place)
    {
        const float slack = 0.004f;
        bool isUpright =
            MathF.Abs(place.M12) < slack
            && MathF.Abs(place.M21) < slack
            && MathF.Abs(MathF.Abs(place.M11) - 1) < slack
            && MathF.Abs(place.M22 - 1) < slack;
        return isUpright ? new(MathF.Sign(place.M11), 0, 0, 1, MathF.Round(place.M31), MathF.Round(place.M32)) : place;
    }

    /// <summary>Whether any of a box around the anchor falls into the picture.</summary>
    public bool Sees(Box box, in Matrix3x2 place)
    {
        var middle = Vector2.Transform(box.Center, place);
        float x = (MathF.Abs(place.M11) * box.Width + MathF.Abs(place.M21) * box.Height) / 2 + 2;
        float y = (MathF.Abs(place.M12) * box.Width + MathF.Abs(place.M22) * box.Height) / 2 + 2;
        return middle.X + x > 0 && middle.Y + y > 0 && middle.X - x < Width && middle.Y - y < Height;
    }
}
