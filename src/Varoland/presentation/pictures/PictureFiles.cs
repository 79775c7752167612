using SkiaSharp;
using Svg.Skia;

namespace Varoland;

/// <summary>
/// Pictures that somebody drew by hand: a PNG or SVG in the folder takes the place of the drawing at the same path, and of its room.
/// </summary>
sealed class PictureFiles
{
    readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Reads the names once, so that no path that is asked for ever reaches the disk.</summary>
    public PictureFiles(string folder)
    {
        const string root = "Textures";
        if (!Directory.Exists(Path.Combine(folder, root)))
            return;
        // When there are both, the SVG wins: it is sharp at every size.
        foreach (string kind in new[] { ".png", ".svg" })
        foreach (string file in Directory.EnumerateFiles(Path.Combine(folder, root), "*" + kind, SearchOption.AllDirectories))
            files[Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')] = file;
    }

    /// <exception cref="InvalidDataException">There is a file, but it holds no picture.</exception>
    public Art.Drawing? Find(string path)
    {
        if (!files.TryGetValue(path, out string? file))
            return null;
        var (size, draw) = file.EndsWith(".svg") ? ReadSvg(file) : ReadPng(file);
        // Without a drawing of that name it is one unit wide, around its middle.
        var room = Art.Gallery.Find(path)?.Bounds ?? SKRect.Create(-0.5f, -size.Height / size.Width / 2, 1, size.Height / size.Width);
        float fit = Math.Min(room.Width / size.Width, room.Height / size.Height);
        return new(room, g => g.At(room.MidX - size.Width * fit / 2, room.MidY - size.Height * fit / 2, () => draw(g.Canvas), fit));
    }

    /// <summary>What is no picture, one a line.</summary>
    public IEnumerable<string> Check()
    {
        foreach (string path in files.Keys)
        {
            string? fault = null;
            try
            {
                Find(path);
            }
            catch (Exception e)
            {
                fault = $"{path}: {e.Message}";
            }
            if (fault != null)
                yield return fault;
        }
    }

    static (SKSize, Action<SKCanvas>) ReadPng(string file)
    {
        var image = SKImage.FromEncodedData(file) ?? throw new InvalidDataException($"{file} is no picture");
        return (new(image.Width, image.Height), canvas =>
            canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear))
        );
    }

    static (SKSize, Action<SKCanvas>) ReadSvg(string file)
    {
        using var svg = new SKSvg();
        using var stream = File.OpenRead(file);
        if (svg.Load(stream) is not { CullRect: { Width: > 0, Height: > 0 } area })
            throw new InvalidDataException($"{file} is no picture");
        // The picture belongs to its reader, so that it is drawn into one of our own.
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(area).DrawPicture(svg.Picture!);
        var picture = recorder.EndRecording();
        return (area.Size, canvas =>
        {
            canvas.Translate(-area.Left, -area.Top);
            canvas.DrawPicture(picture);
        });
    }
}
