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
    /// A folder as version 1.1 has left it. Jo, Kim and Lea have played at home, where only the game's own server keeps who doesn't play now. Pia is on a
    /// visit, with her account of a club that isn't there any more.
    /// </summary>
    public static void LeaveByFirstVersion(string folder) =>
        ZipFile.ExtractToDirectory(Path.Combine(AppContext.BaseDirectory, "SavedFolders", "shared-1.1.zip"), folder);

    public void Dispose() => made.ForEach(static folder => folder.Delete(recursive: true));
}
