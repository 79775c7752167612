namespace Varoland;

/// <summary>Gives the engine the game's pictures by their paths: files below content, or else what the art code draws.</summary>
sealed class DrawnPictures(string? folder = null) : IPictures
{
    readonly Dictionary<string, Picture?> known = new(StringComparer.OrdinalIgnoreCase);
    readonly PictureFiles files = new(folder ?? ContentReader.Folder);

    /// <summary>Changes with every build in which the drawing code changed, and with the colours that the content gives to lawns.</summary>
    public string Version => $"{typeof(Art.Gallery).Module.ModuleVersionId:N}-{Art.Seasons.Sown}";

    /// <summary>
    /// Lays out a place on another thread while the game starts: the first one takes ten times as long as all later ones, and the frame in
    /// which a market opens shall not wait for it.
    /// </summary>
    public static Task Prepare() =>
        Task.Run(static () =>
        {
            for (int market = 1; market <= 2; market++)
                Art.Gallery.PlaceOf(market, default);
        });

    public Picture? Find(string path)
    {
        if (known.TryGetValue(path, out var picture))
            return picture;
        // Files can change without a new version, and are quickly read.
        if (FromFile(path) is { } painted)
            picture = Create(path, painted, isLasting: false);
        else if (Art.Gallery.Find(path) is { } drawing)
            picture = Create(path, drawing, isLasting: true);
        return known[path] = picture;
    }

    Art.Drawing? FromFile(string path)
    {
        try
        {
            return files.Find(path);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or System.Xml.XmlException or UnauthorizedAccessException)
        {
            Host.Current.Log.Once($"Picture can't be read: {e.Message}");
            return null;
        }
    }

    public static Picture Create(string path, Art.Drawing drawing, bool isLasting)
    {
        var b = drawing.Bounds;
        return new(path, new(b.Left, -b.Bottom, b.Width, b.Height), density => Paint(drawing, density)) { IsLasting = isLasting };
    }

    static Raster Paint(Art.Drawing drawing, float density)
    {
        var (image, anchor) = drawing.Paint(density);
        return new(image, new(anchor.X, anchor.Y));
    }
}
