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

    public void Dispose() => made.ForEach(static folder => folder.Delete(recursive: true));
}
