using System.Numerics;

namespace Engine;

/// <summary>
/// A picture by name, independent of the window's size: it is drawn for the density at which it appears. Things of the floor measure
/// in world units, pictures of the interface in canvas units.
/// </summary>
public sealed class Picture(string name, Box bounds, Func<float, Raster> draw)
{
    public string Name => name;

    /// <summary>The room it takes around its anchor, in its own units.</summary>
    public Box Bounds => bounds;

    public Vector2 Size => bounds.Size;

    /// <summary>Draws it at so many pixels a unit. May run on any thread.</summary>
    public Func<float, Raster> Draw => draw;

    /// <summary>Whether its name alone tells how it looks, so that it may be kept on disk for the next start.</summary>
    public bool IsLasting { get; init; }

    public override string ToString() => name;
}

/// <summary>Where pictures come from; the game puts its own here. Paths ignore letter case.</summary>
public interface IPictures
{
    /// <summary>The picture at the path, or nothing.</summary>
    Picture? Find(string path);

    /// <summary>Differs whenever drawings may have changed; with none, nothing is kept on disk.</summary>
    string? Version => null;
}
