namespace Engine;

/// <summary>Finds what is missing or broken without playing. The game adds its own checks of content and texts.</summary>
public sealed class Checks
{
    /// <summary>Each gives the faults it finds, one a line.</summary>
    public List<Func<Host, IEnumerable<string>>> All { get; } = [BuildTemplates, OpenScenes];

    internal static List<string> Run(Host host)
    {
        var faults = new List<string>();
        foreach (var check in host.State<Checks>().All)
            faults.AddRange(check(host));
        return [.. faults.Distinct()];
    }

    /// <summary>Builds every template once.</summary>
    static IEnumerable<string> BuildTemplates(Host host) =>
        host
            .Templates.Paths.ToArray()
            .SelectMany(path => Try(host, path, () =>
                {
                    var canvas = new SceneObject("Canvas");
                    canvas.Add<Canvas>();
                    canvas.Active = false;
                    host.Templates.Build(path, canvas);
                    canvas.DestroyNow();
                }));

    /// <summary>Opens every scene and lets it live for a moment.</summary>
    static IEnumerable<string> OpenScenes(Host host) =>
        host
            .Templates.SceneNames.ToArray()
            .SelectMany(name => Try(host, name, () =>
                {
                    host.LoadScene(name);
                    host.Run(0.2);
                }));

    /// <summary>What the log says meanwhile is a fault, and so is every picture that isn't there.</summary>
    static List<string> Try(Host host, string name, Action action)
    {
        var faults = new List<string>();
        var meanwhile = new SceneObject("Check", host.PersistentRoot);
        host.Log.Written.Listen(meanwhile, line =>
        {
            if (line.Level != LogLevel.Info)
                faults.Add($"{name}: {line.Text}{(line.Failure == null ? "" : $": {line.Failure.Message}")}");
        });
        var pictures = host.Pictures;
        if (pictures != null)
            host.Pictures = new Watched(pictures, path => faults.Add($"{name}: there is no picture {path}"));
        try
        {
            action();
        }
        catch (Exception e)
        {
            faults.Add($"{name}: {e.Message}");
        }
        meanwhile.DestroyNow();
        host.Pictures = pictures;
        return faults;
    }

    sealed class Watched(IPictures pictures, Action<string> missing) : IPictures
    {
        public Picture? Find(string path)
        {
            var found = pictures.Find(path);
            if (found == null)
                missing(path);
            return found;
        }
    }
}
