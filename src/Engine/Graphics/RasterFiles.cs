using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Drawn pictures on disk, for the next start. They lie in a folder that is named after the version of the drawings: a new version never
/// sees old pictures, and their folder goes. Whatever fails here, the picture is drawn all the same.
/// </summary>
sealed class RasterFiles(Host host)
{
    const int FORMAT = 3;

    /// <summary>Bytes of the disk that are left to others, the player's saves among them.</summary>
    const long ROOM_LEFT = 256 << 20;

    /// <summary>Larger ones are never drawn: the file is damaged.</summary>
    const int MOST_PIXELS = 1 << 28;

    readonly Lock starting = new();
    string? folder;
    bool started;

    string? Folder
    {
        get
        {
            lock (starting)
            {
                if (started)
                    return folder;
                started = true;
                if (host.Options.DataFolder is not { } data || host.Pictures?.Version is not { } version)
                    return null;
                string all = Path.Combine(data, "cache", "pictures");
                folder = Path.Combine(all, $"{version}-{FORMAT}");
                try
                {
                    Directory.CreateDirectory(folder);
                    foreach (string old in Directory.GetDirectories(all))
                        if (old != folder)
                            Directory.Delete(old, recursive: true);
                }
                catch (Exception e)
                {
                    host.Post(() => host.Log.Warning($"Drawn pictures can't be kept: {e.Message}"));
                    folder = null;
                }
                return folder;
            }
        }
    }

    string? FileOf(Picture picture, float density)
    {
        if (!picture.IsLasting || Folder is not { } there)
            return null;
        byte[] hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{picture.Name.ToLowerInvariant()} {density:R}"));
        return Path.Combine(there, Convert.ToHexString(hash.AsSpan(0, 12)));
    }

    public unsafe Raster? Read(Picture picture, float density)
    {
        if (FileOf(picture, density) is not { } path || !File.Exists(path))
            return null;
        try
        {
            using var file = File.OpenRead(path);
            using var packed = new ZLibStream(file, CompressionMode.Decompress);
            Span<int> head = stackalloc int[2];
            Span<float> anchor = stackalloc float[2];
            packed.ReadExactly(MemoryMarshal.AsBytes(head));
            packed.ReadExactly(MemoryMarshal.AsBytes(anchor));
            if (head[0] <= 0 || head[1] <= 0 || (long)head[0] * head[1] > MOST_PIXELS)
                return null;
            var info = Raster.InfoOf(head[0], head[1]);
            using var pixels = SKData.Create(info.BytesSize64);
            packed.ReadExactly(new Span<byte>((void*)pixels.Data, info.BytesSize));
            // The sum of it all comes last, and is compared only by a reader that goes on to the end.
            if (packed.ReadByte() >= 0)
                return null;
            return new(SKImage.FromPixels(info, pixels), new(anchor[0], anchor[1])) { Density = density };
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <summary>True if it can be read from now on.</summary>
    public unsafe bool Write(Picture picture, Raster raster)
    {
        if (FileOf(picture, raster.Density) is not { } path)
            return false;
        string beside = $"{path}.{Environment.CurrentManagedThreadId}.new";
        try
        {
            if (!HasRoom)
                return false;
            using (var file = File.Create(beside))
            {
                using var packed = new ZLibStream(file, CompressionLevel.Fastest);
                packed.Write(MemoryMarshal.AsBytes<int>([raster.Width, raster.Height]));
                packed.Write(MemoryMarshal.AsBytes<float>([raster.Anchor.X, raster.Anchor.Y]));
                for (int y = 0; y < raster.Height; y++)
                    packed.Write(new ReadOnlySpan<byte>((uint*)raster.Pixels + y * raster.Stride, raster.Width * 4));
            }
            File.Move(beside, path, overwrite: true);
            return true;
        }
        catch (Exception)
        {
            try
            {
                File.Delete(beside);
            }
            catch (Exception e) when (Files.IsRefusal(e)) { }
            return false;
        }
    }

    bool HasRoom
    {
        get
        {
            try
            {
                return new DriveInfo(Folder!).AvailableFreeSpace >= ROOM_LEFT;
            }
            // Folders on a network share belong to no drive.
            catch (ArgumentException)
            {
                return true;
            }
        }
    }
}
