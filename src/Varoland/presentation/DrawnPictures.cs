namespace Varoland;

/// <summary>Gives the engine the game's drawn pictures by their paths.</summary>
sealed class DrawnPictures : IPictures
{
    readonly Dictionary<string, Picture?> known = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Changes with every build in which the drawing code changed.</summary>
    public string Version => typeof(Art.Gallery).Module.ModuleVersionId.ToString("N");

    public Picture? Find(string path)
    {
        if (known.TryGetValue(path, out var picture)) return picture;
        if (Art.Gallery.Find(path) is { } drawing)
        {
            var b = drawing.Bounds;
            picture = new(path, new(b.Left, -b.Bottom, b.Width, b.Height), density => Paint(drawing, density)) { IsLasting = true };
        }
        return known[path] = picture;
    }

    static Raster Paint(Art.Drawing drawing, float density)
    {
        var (image, anchor) = drawing.Paint(density);
        return new(image, new(anchor.X, anchor.Y));
    }
}
