using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Varoland.Tests;

public class IconTests
{
    const int HEAD = 6;
    const int ENTRY = 16;

    /// <summary>Where Windows shows icons it takes the next larger of these.</summary>
    static readonly int[] Sizes = [16, 24, 32, 48, 64, 256];

    /// <summary>Desktops show the icon before the game can draw it. After a change of the drawing, DRAW_ICONS=1 writes the files anew.</summary>
    [Fact]
    public void FilesShowTheDrawing()
    {
        string windows = Parcel("Varoland.ico"),
            linux = Parcel("Varoland.png");
        byte[][] drawn = [.. Sizes.Select(Draw)];
        if (System.Environment.GetEnvironmentVariable("DRAW_ICONS") == "1")
        {
            File.WriteAllBytes(windows, Pack(drawn));
            File.WriteAllBytes(linux, drawn[^1]);
        }
        byte[] packed = File.ReadAllBytes(windows);
        for (int i = 0; i < Sizes.Length; i++)
            AssertSame(drawn[i], packed[BitConverter.ToInt32(packed, HEAD + i * ENTRY + 12)..]);
        AssertSame(drawn[^1], File.ReadAllBytes(linux));
    }

    static string Parcel(string file, [CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "..", "..", "..", "src", "Parcel", file);

    static byte[] Draw(int size)
    {
        var icon = Art.Gallery.Find("Textures/Icon")!;
        using var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(size / icon.Bounds.Width);
        canvas.Translate(-icon.Bounds.Left, -icon.Bounds.Top);
        icon.Draw(new(canvas));
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    /// <summary>As Windows reads it: how many there are, where each one lies, and then the pictures themselves.</summary>
    static byte[] Pack(byte[][] pictures)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        int place = HEAD + ENTRY * pictures.Length;
        foreach (var (size, picture) in Sizes.Zip(pictures))
        {
            // 256 is written as 0.
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }
        foreach (byte[] picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    static void AssertSame(byte[] one, byte[] other)
    {
        using SKBitmap a = SKBitmap.Decode(one),
            b = SKBitmap.Decode(other);
        Assert.Equal((a.Width, a.Height), (b.Width, b.Height));
        // Another version of the painter may round otherwise.
        Assert.True(a.Bytes.Zip(b.Bytes, static (x, y) => Math.Abs(x - y)).Average() < 1, $"The icon of {a.Width} pixels is an old one");
    }
}
