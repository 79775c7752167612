using System.Numerics;

namespace Engine;

/// <summary>
/// Shows one picture as a card in the world: facing the camera if its object is turned like it, lying on the ground if it is turned so.
/// </summary>
public sealed class SpriteRenderer : FloorRenderer
{
    /// <summary>Enough to tell what is drawn from what isn't.</summary>
    const float COARSE_DENSITY = 16;

    Matrix3x2 lastPlace;

    public Picture? Picture { get; set; }

    /// <summary>Turned about its upright middle line.</summary>
    public bool Mirrored { get; set; }

    /// <summary>Always faces the camera, however its object is turned or mirrored.</summary>
    public bool FacesCamera { get; set; }

    /// <summary>Whether the ray meets what is drawn, not only the room around it.</summary>
    public bool IsMetBy(Ray ray) => Meets(ray) == true;

    /// <summary>Whether the ray surely passes what is drawn.</summary>
    public bool IsMissedBy(Ray ray) => Meets(ray) == false;

    /// <summary>Nobody knows before it was drawn.</summary>
    bool? Meets(Ray ray)
    {
        if (!IsActiveAndEnabled || Picture is not { } picture)
            return null;
        var from = Object.ToLocal(ray.Origin);
        var way = Object.ToLocal(ray.Origin + ray.Direction) - from;
        var at = from - way * (from.Z / way.Z);
        var place = new Vector2(Mirrored ? -at.X : at.X, at.Y);
        return picture.Bounds.Contains(place) ? !Host.Rasters.Get(picture, COARSE_DENSITY, rests: false)?.IsClearAt(place) : false;
    }

    protected internal override bool IsShown => Enabled && Picture != null;

    protected internal override void Draw(FloorPainter painter)
    {
        if (Picture is not { } picture || Tint.A < 0.002f)
            return;
        var place = FacesCamera ? painter.FacingAt(Object) : painter.PlaceOf(Object);
        if (Mirrored)
            place = Matrix3x2.CreateScale(-1, 1) * place;
        // What moves glides between pixels; what rests lies on whole ones, which is crisp and quick.
        var onGround = place with { M31 = place.M31 - painter.Origin.X, M32 = place.M32 - painter.Origin.Y };
        bool isFirst = lastPlace == default || painter.IsOnce,
            rests = isFirst || (onGround.M11 == lastPlace.M11 && onGround.M22 == lastPlace.M22);
        bool moves = !isFirst && rests && onGround != lastPlace;
        if (!painter.IsOnce)
            lastPlace = onGround;
        painter.Draw(picture, place, Tint, moves, rests);
    }
}
