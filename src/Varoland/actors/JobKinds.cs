namespace Varoland;

/// <summary>What the staff can do: the jobs of the table of things.</summary>
public static class JobKinds
{
    public static readonly IReadOnlyList<JobKind> All =
    [
        .. ElementKinds.All.Select(static kind => kind.Job).OfType<JobKind>().OrderBy(static job => job.Intent),
    ];

    /// <summary>The jobs that a market of that level has, in the order in which markets get them.</summary>
    public static List<JobKind> Of(int marketLevel) => [.. All.Where(job => LevelOf(job) <= marketLevel).OrderBy(LevelOf)];

    static int LevelOf(JobKind job) =>
        job.FirstLevel?.Invoke(TheGame)
        ?? Math.Max(1, ElementKinds.All.First(kind => kind.Job == job).Records.Min(static r => r.MarketLevel));

    public static JobKind Of(Intent intent) => All.First(job => job.Intent == intent);

    /// <summary>What somebody does who works at it.</summary>
    public static JobKind? At(Element place) => All.FirstOrDefault(job => job.Place == place.GetType());

    /// <summary>What a row lacks, one fault a line.</summary>
    public static IEnumerable<string> Check(Host host)
    {
        foreach (var kind in ElementKinds.All.Where(static k => k.Job == null && k.Element.IsAssignableTo(typeof(IWorkstation))))
            yield return $"{kind.Name}: nobody works there without a job in its row of {nameof(ElementKinds)}";
        foreach (var job in All)
        {
            if (LanguageManager.GetString(job.Text) == "")
                yield return $"{job.Intent}: there is no text {job.Text}";
            foreach (string icon in new[] { job.Icon, job.ListIcon })
                if (host.Pictures is { } pictures && pictures.Find(icon) == null)
                    yield return $"{job.Intent}: there is no picture {icon}";
        }
    }
}
