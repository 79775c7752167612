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
    /// A folder as the first builds of version 1.2 have left it. Jo, Kim and Lea have played at home. Pia is on a visit, with her account of a club that
    /// isn't there any more.
    /// </summary>
    public static void LeaveByFirstBuild(string folder) =>
        ZipFile.ExtractToDirectory(Path.Combine(AppContext.BaseDirectory, "SavedFolders", "shared.zip"), folder);

    public void Dispose() => made.ForEach(static folder => folder.Delete(recursive: true));
}
