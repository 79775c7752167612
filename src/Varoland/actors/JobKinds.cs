namespace Varoland;

/// <summary>What the staff can do, one row a job, in the order of the menus.</summary>
public static class JobKinds
{
    public static readonly IReadOnlyList<JobKind> All =
    [
        new JobKind<Checkout>(Intent.CASH_UP, "cash_up") { ListIcon = "cash", IsWorth = static till => till.IsCashUpPossible() },
        new JobKind<Rubbish>(Intent.CLEAN_UP, "clean_up") { ListIcon = "cleaning", IsPost = false },
        new JobKind<Shelf>(Intent.FILL_UP, "fill_up")
        {
            ListIcon = "fill_up",
            IsPost = false,
            Places = static floor => floor.GetElements<Shelf>().Where(static s => s.IsWorthFilling),
            IsWorth = static shelf => shelf.IsWorthFilling,
        },
        new JobKind<Compactor>(Intent.COMPACT_UP, "compact_up")
        {
            ListIcon = "wastepress",
            FirstLevel = static game => game.MARKET_LEVEL_COMPACTOR,
            // The press stands beside the floor, so it isn't found among the floor's things.
            Places = static floor => [floor.Compactor],
        },
        new JobKind<BakingStation>(Intent.BAKE_UP, "bake_up")
        {
            ListIcon = "baking",
            FirstLevel = static game => game.MARKET_LEVEL_BAKING_STATION,
        },
    ];

    /// <summary>The jobs that a market of that level has.</summary>
    public static List<JobKind> Of(int marketLevel) => [.. All.Where(job => job.FirstLevel(TheGame) <= marketLevel)];

    public static JobKind Of(Intent intent) => All.First(job => job.Intent == intent);

    /// <summary>What somebody does who works at it.</summary>
    public static JobKind? At(Element place) => All.FirstOrDefault(job => job.Place == place.GetType());

    /// <summary>What a row lacks, one fault a line.</summary>
    public static IEnumerable<string> Check(Host host)
    {
        foreach (
            var type in typeof(IWorkstation).Assembly.GetTypes().Where(static t => !t.IsAbstract && t.IsAssignableTo(typeof(IWorkstation)))
        )
            if (!All.Any(job => job.Place == type))
                yield return $"{type.Name}: nobody works there without a row in {nameof(JobKinds)}";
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
