using System.ComponentModel;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>Files that are whole or not there, whenever the power goes.</summary>
public static partial class Files
{
    const string BESIDE = ".new";

    /// <summary>Writes beside the file and renames over it. Whatever fails, the old content stays and nothing half written.</summary>
    /// <param name="secret">Only the user may read it.</param>
    /// <param name="previous">Where the old content goes; nothing drops it.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool secret = false, string? previous = null)
    {
        WriteBeside(path, content, secret);
        try
        {
            Take(path, previous);
        }
        catch
        {
            ForgetBeside(path);
            throw;
        }
        FlushFolder(Path.GetDirectoryName(Path.GetFullPath(path))!);
    }

    /// <summary>The first half of writing: the content lies on the disk, and the file is what it was.</summary>
    internal static void WriteBeside(string path, ReadOnlySpan<byte> content, bool secret)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var how = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (secret && !OperatingSystem.IsWindows())
            how.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using var file = new FileStream(path + BESIDE, how);
            file.Write(content);
            file.Flush();
            Flush(file.SafeFileHandle);
        }
        catch
        {
            // A full disk needs the room.
            ForgetBeside(path);
            throw;
        }
    }

    /// <summary>The second half: what lies beside takes the file's place. Does nothing where that has happened already.</summary>
    internal static void Take(string path, string? previous)
    {
        if (!File.Exists(path + BESIDE))
            return;
        if (previous != null && File.Exists(path))
            File.Move(path, previous, overwrite: true);
        File.Move(path + BESIDE, path, overwrite: true);
    }

    internal static void ForgetBeside(string path) => File.Delete(path + BESIDE);

    /// <summary>Puts a file that can't be understood out of the way, never over another one, and tells its new name.</summary>
    public static string SetAside(string path)
    {
        string aside = path + ".damaged";
        for (int i = 2; File.Exists(aside); i++)
            aside = $"{path}.damaged{i}";
        File.Move(path, aside);
        return aside;
    }

    // ---- down to the disk ----

    // The runtime's own way keeps quiet about a disk that failed, and has none for folders.
    [LibraryImport("libc", EntryPoint = "fsync", SetLastError = true)]
    private static partial int Sync(SafeFileHandle file);

    [LibraryImport("libc", EntryPoint = "fsync", SetLastError = true)]
    private static partial int Sync(int file);

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8, SetLastError = true)]
    private static partial int Open(string path, int how);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int Close(int file);

    static void Flush(SafeFileHandle file)
    {
        if (!OperatingSystem.IsWindows() && Sync(file) != 0)
            throw new IOException($"The disk did not take it: {new Win32Exception(Marshal.GetLastPInvokeError()).Message}");
        if (!OperatingSystem.IsLinux())
            RandomAccess.FlushToDisk(file);
    }

    /// <summary>Makes sure of the names in a folder: without it, a power cut can take back a renaming. Windows does so by itself.</summary>
    public static void FlushFolder(string folder)
    {
        if (OperatingSystem.IsWindows())
            return;
        int opened = Open(folder, 0);
        if (opened < 0)
            return;
        // Some file systems can't flush folders; there is nothing better to do there.
        _ = Sync(opened);
        _ = Close(opened);
    }
}
