using System.IO.Compression;
using System.IO.Hashing;

namespace Varoland;

/// <summary>
/// Packs the files of a folder into one archive and unpacks it again, a piece a frame. Whatever fails ends the routine without a call
/// back.
/// </summary>
public static class ZipArchiver
{
    /// <param name="filenames">Only files of these names, whatever their endings; all if there are none.</param>
    /// <param name="compression">From 0, as it is, to 9, as small as can be.</param>
    public static IEnumerator<Wait> CreateZipFile(
        string zipFilePath,
        string targetDirectory,
        IReadOnlyCollection<string>? filenames = null,
        Action<string>? callback = null,
        int compression = 3
    )
    {
        using (var archive = new ZipArchive(File.Create(zipFilePath), ZipArchiveMode.Create))
        {
            var level = compression switch
            {
                <= 0 => CompressionLevel.NoCompression,
                < 5 => CompressionLevel.Fastest,
                < 9 => CompressionLevel.Optimal,
                _ => CompressionLevel.SmallestSize,
            };
            CompressFolder(targetDirectory, archive, targetDirectory, filenames ?? [], level);
            yield return Wait.Frame;
        }
        callback?.Invoke(zipFilePath);
    }

    /// <summary>The same in memory, from files by their names.</summary>
    public static byte[] Pack(IEnumerable<KeyValuePair<string, byte[]>> files)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
            foreach (var (name, content) in files)
                using (var entry = archive.CreateEntry(name, CompressionLevel.Fastest).Open())
                    entry.Write(content);
        return packed.ToArray();
    }

    /// <summary>Some of the files; those that aren't there are left out.</summary>
    public static List<byte[]> Read(byte[] packed, params ReadOnlySpan<string> names)
    {
        using var archive = new ZipArchive(new MemoryStream(packed));
        var files = new List<byte[]>();
        foreach (string name in names)
            if (archive.GetEntry(name) is { } entry)
            {
                using var file = entry.Open();
                var content = new MemoryStream();
                file.CopyTo(content);
                files.Add(content.ToArray());
            }
        return files;
    }

    /// <summary>Fails if any of it is damaged, or if there is more than that.</summary>
    public static void Verify(byte[] packed, long mostBytes)
    {
        using var archive = new ZipArchive(new MemoryStream(packed));
        if (archive.Entries.Sum(static e => e.Length) > mostBytes)
            throw new InvalidDataException("The archive is far too large");
        foreach (var entry in archive.Entries)
        {
            using var data = entry.Open();
            var sum = new Crc32();
            sum.Append(data);
            if (sum.GetCurrentHashAsUInt32() != entry.Crc32)
                throw new InvalidDataException($"{entry.FullName} is damaged");
        }
    }

    static void CompressFolder(string path, ZipArchive archive, string root, IReadOnlyCollection<string> filenames, CompressionLevel level)
    {
        foreach (string file in Directory.EnumerateFiles(path))
        {
            if (filenames.Count > 0 && !filenames.Contains(Path.GetFileNameWithoutExtension(file)))
                continue;
            archive.CreateEntryFromFile(file, Path.GetRelativePath(root, file).Replace(Path.DirectorySeparatorChar, '/'), level);
        }
        foreach (string folder in Directory.EnumerateDirectories(path))
            CompressFolder(folder, archive, root, filenames, level);
    }

    /// <param name="bufferSize">So many bytes are written a frame.</param>
    public static IEnumerator<Wait> ExtractZipFile(
        byte[] zipFileData,
        string targetDirectory,
        Action<string>? callback = null,
        int bufferSize = 262144
    )
    {
        Directory.CreateDirectory(targetDirectory);
        using (var archive = new ZipArchive(new MemoryStream(zipFileData)))
        {
            byte[] buffer = new byte[bufferSize];
            foreach (var entry in archive.Entries)
            {
                if (FindPlace(entry, targetDirectory) is not { } path)
                    continue;
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                using var file = File.Create(path);
                using var data = entry.Open();
                var sum = new Crc32();
                while (data.ReadAtLeast(buffer, bufferSize, throwOnEndOfStream: false) is > 0 and var read)
                {
                    sum.Append(buffer.AsSpan(0, read));
                    file.Write(buffer, 0, read);
                    file.Flush();
                    yield return Wait.Frame;
                }
                if (sum.GetCurrentHashAsUInt32() != entry.Crc32)
                    throw new InvalidDataException($"{entry.FullName} is damaged");
            }
        }
        callback?.Invoke(targetDirectory);
    }

    // Archives come from elsewhere: what they name may lie outside. Folders have no name.
    static string? FindPlace(ZipArchiveEntry entry, string folder)
    {
        string root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        string path = Path.GetFullPath(Path.Combine(root, entry.FullName));
        return entry.Name != "" && path.StartsWith(root, StringComparison.Ordinal) ? path : null;
    }
}
