using System.IO.Compression;

namespace Journeys;

/// <summary>Folders for the data of games, until the journey ends.</summary>
sealed class Folders : IDisposable
{
    readonly List<DirectoryInfo> made = [];

    public string New()
    {
        made.Add(Directory.CreateTempSubdirectory("varoland-"));
        return made[^1].FullName;
    }

    /// <summary>
    /// A folder as version 1.2.0 has left it, which every later one must understand. Kim, Jo and Lea have played at home, as has Pia, whose account is one
    /// of a club that isn't there any more.
    /// </summary>
    public static void LeaveByFirstRelease(string folder) =>
        ZipFile.ExtractToDirectory(Path.Combine(AppContext.BaseDirectory, "SavedFolders", "shared.zip"), folder);

    public void Dispose() => made.ForEach(static folder => folder.Delete(recursive: true));
}
