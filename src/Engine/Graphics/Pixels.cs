using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>A picture that is written or read pixel by pixel; the first row is the upper one.</summary>
public sealed class Pixels(int width, int height)
{
    static int made;

    // Red in the lowest byte, colours not multiplied by alpha.
    readonly uint[] data = new uint[width * height];

    public int Width => width;
    public int Height => height;

    /// <summary>Red, green, blue and alpha of all pixels, a byte each.</summary>
    public Span<byte> Bytes => MemoryMarshal.AsBytes(data.AsSpan());

    public Color this[int x, int y]
    {
        get
        {
            uint c = data[y * width + x];
            return new((c & 255) / 255f, (c >> 8 & 255) / 255f, (c >> 16 & 255) / 255f, (c >> 24) / 255f);
        }
        set => data[y * width + x] = Number(value);
    }

    public void Fill(Color color) => data.AsSpan().Fill(Number(color));

    /// <summary>Fills a rectangle, as far as it lies inside.</summary>
    public void Fill(int x, int y, int wide, int high, Color color)
    {
        int left = Math.Clamp(x, 0, width),
            right = Math.Clamp(x + wide, 0, width);
        for (int row = Math.Max(y, 0); row < Math.Min(y + high, height); row++)
            data.AsSpan(row * width + left, right - left).Fill(Number(color));
    }

    static uint Number(Color color)
    {
        var c = color.ToSkia();
        return (uint)(c.Red | c.Green << 8 | c.Blue << 16 | c.Alpha << 24);
    }

    static SKImageInfo InfoOf(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    internal SKImage ToImage() => SKImage.FromPixelCopy(InfoOf(width, height), Bytes);

    internal static Pixels Of(SKImage image)
    {
        var read = new Pixels(image.Width, image.Height);
        unsafe
        {
            fixed (uint* to = read.data)
                image.ReadPixels(InfoOf(image.Width, image.Height), (nint)to, image.Width * 4, 0, 0);
        }
        return read;
    }

    // A small file can hold a picture that no memory has room for.
    const long MOST = 1 << 24;

    /// <summary>Reads a PNG, JPEG or WebP; nothing if it is none, or a huge one.</summary>
    public static Pixels? Decode(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        using var image = SKImage.FromEncodedData(data);
        return image == null || (long)image.Width * image.Height > MOST ? null : Of(image);
    }

    public byte[] ToPng()
    {
        using var image = ToImage();
        using var encoded = image.Encode(SKEncodedImageFormat.Png, 90);
        return encoded.ToArray();
    }

    /// <summary>The same, stretched to another size.</summary>
    public Pixels Scaled(int wide, int high)
    {
        using var image = ToImage();
        using var drawn = Stretch(image, wide, high, new(SKFilterMode.Linear, SKMipmapMode.Linear));
        return Of(drawn);
    }

    static SKImage Stretch(SKImage image, int wide, int high, SKSamplingOptions how)
    {
        using var surface = SKSurface.Create(Raster.InfoOf(wide, high));
        surface.Canvas.DrawImage(image, new SKRect(0, 0, wide, high), how);
        return surface.Snapshot();
    }

    /// <summary>As it is now, for sprites and images; write and call it again to show what changed.</summary>
    /// <param name="perUnit">Pixels for one unit.</param>
    /// <param name="anchor">The part of its width and height, from the lower left, where its anchor lies.</param>
    /// <param name="sharp">Keeps pixels square however large they appear.</param>
    public Picture ToPicture(string name, float perUnit = 1, Vector2 anchor = default, bool sharp = false)
    {
        var image = ToImage();
        var size = new Vector2(width, height) / perUnit;
        return new($"{name} {Interlocked.Increment(ref made)}", new(-anchor.X * size.X, -anchor.Y * size.Y, size.X, size.Y), density =>
        {
            int wide = Math.Max(1, (int)MathF.Round(size.X * density)),
                high = Math.Max(1, (int)MathF.Round(size.Y * density));
            var how =
                sharp ? new SKSamplingOptions(SKFilterMode.Nearest)
                : wide < width ? new(SKFilterMode.Linear, SKMipmapMode.Linear)
                : new SKSamplingOptions(SKCubicResampler.Mitchell);
            return new(Stretch(image, wide, high, how), new(anchor.X * wide, (1 - anchor.Y) * high));
        });
    }
}
