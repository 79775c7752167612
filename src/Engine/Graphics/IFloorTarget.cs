using System.Numerics;

namespace Engine;

/// <summary>Takes the rasters that lie on the floor, from the lowest to the uppermost.</summary>
interface IFloorTarget
{
    void Begin(int width, int height);

    /// <param name="place">From the raster's pixels to those of the picture.</param>
    void Add(Raster raster, in Matrix3x2 place, Color tint);

    /// <summary>What is added until the next call shines through as a whole, not piece by piece; 1 ends that.</summary>
    void Fade(float opacity);

    /// <summary>False if everything lies as it did before.</summary>
    bool End(Color background);

    /// <summary>All that lies there is shown for another frame.</summary>
    void Keep(Rasters rasters);
}
