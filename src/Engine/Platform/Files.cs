using System.ComponentModel;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>Files that are whole or not there, whenever the power goes.</summary>
public static partial class Files
{
    const string BESIDE = ".new";
    const int TRIES = 20;

    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    /// <summary>The disk is full, or somebody holds the file or may not touch it. Nothing is wrong with the game.</summary>
    public static bool IsRefusal(Exception e) => e is IOException or UnauthorizedAccessException;

    /// <summary>Others may hold a file for a moment, such as a backup or a virus scanner.</summary>
    public static T Patiently<T>(Func<T> work)
    {
        for (int left = TRIES; ; left--)
        {
            try
            {
                return work();
            }
            catch (Exception e) when (left > 0 && IsRefusal(e)) { }
            Thread.Sleep(Pause);
        }
    }

    /// <summary>Writes beside the file and renames over it. Whatever fails, the old content stays and nothing half written.</summary>
    /// <param name="secret">Only the user may read it.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool secret = false)
    {
        WriteBeside(path, content, secret);
        try
        {
            Patiently(() => Take(path, previous: null));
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
    /// <param name="previous">Where the old content goes; nothing drops it.</param>
    internal static bool Take(string path, string? previous)
    {
        if (!File.Exists(path + BESIDE))
            return false;
        if (previous != null && File.Exists(path))
            File.Move(path, previous, overwrite: true);
        File.Move(path + BESIDE, path, overwrite: true);
        return true;
    }

    internal static void ForgetBeside(string path) => File.Delete(path + BESIDE);

    /// <summary>Puts a file that can't be understood out of the way, never over another one, and tells its new name.</summary>
    public static string SetAside(string path)
    {
        string aside = FindNameBeside(path, ".damaged");
        File.Move(path, aside);
        return aside;
    }

    /// <summary>One that no file has yet.</summary>
    internal static string FindNameBeside(string path, string ending)
    {
        string beside = path + ending;
        for (int i = 2; File.Exists(beside); i++)
            beside = $"{path}{ending}{i}";
        return beside;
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
