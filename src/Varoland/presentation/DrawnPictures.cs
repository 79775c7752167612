using System.Collections.Concurrent;

namespace Varoland;

/// <summary>Gives the engine the game's drawn pictures by their paths.</summary>
sealed class DrawnPictures : IPictures
{
    readonly Dictionary<string, Picture?> known = new(StringComparer.OrdinalIgnoreCase);
    readonly ConcurrentDictionary<(string Path, float Density), Task<Raster>> ahead = [];

    /// <summary>Changes with every build in which the drawing code changed.</summary>
    public string Version => typeof(Art.Gallery).Module.ModuleVersionId.ToString("N");

    public Picture? Find(string path)
    {
        if (known.TryGetValue(path, out var picture)) return picture;
        if (Art.Gallery.Find(path) is { } drawing)
        {
            var b = drawing.Bounds;
            picture = new(path, new(b.Left, -b.Bottom, b.Width, b.Height), density => Draw(path, drawing, density)) { IsLasting = true };
        }
        return known[path] = picture;
    }

    Raster Draw(string path, Art.Drawing drawing, float density)
    {
        var raster = ahead.TryRemove((path, density), out var begun) ? begun.Result : Paint(drawing, density);
        if (Art.Gallery.Next(path) is { } next && Art.Gallery.Find(next) is { } coming)
            ahead.GetOrAdd((next, density), _ => Task.Run(() => Paint(coming, density)));
        return raster;
    }

    static Raster Paint(Art.Drawing drawing, float density)
    {
        var (image, anchor) = drawing.Paint(density);
        return new(image, new(anchor.X, anchor.Y));
    }
}
