namespace Engine;

/// <summary>Files that are whole or not there, whenever the power goes.</summary>
public static class Files
{
    const string Beside = ".new";

    /// <summary>Writes beside the file and renames over it. Whatever fails, the old content stays and nothing half written.</summary>
    /// <param name="secret">Only the user may read it.</param>
    /// <param name="previous">Where the old content goes; nothing drops it.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool secret = false, string? previous = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string beside = path + Beside;
        var how = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (secret && !OperatingSystem.IsWindows())
            how.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var file = new FileStream(beside, how))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            if (previous != null && File.Exists(path))
                File.Move(path, previous, overwrite: true);
            File.Move(beside, path, overwrite: true);
        }
        catch
        {
            // A full disk needs the room.
            File.Delete(beside);
            throw;
        }
    }

    /// <summary>Puts a file that can't be understood out of the way, never over another one, and tells its new name.</summary>
    public static string SetAside(string path)
    {
        string aside = path + ".damaged";
        for (int i = 2; File.Exists(aside); i++)
            aside = $"{path}.damaged{i}";
        File.Move(path, aside);
        return aside;
    }
}
