namespace Engine;

/// <summary>Finds what is missing or broken without playing. The game adds its own checks of content and texts.</summary>
public sealed class Checks
{
    /// <summary>Each gives the faults it finds, one a line.</summary>
    public List<Func<Host, IEnumerable<string>>> All { get; } = [BuildTemplates];

    internal static List<string> Run(Host host)
    {
        var faults = new List<string>();
        foreach (var check in host.State<Checks>().All) faults.AddRange(check(host));
        return [.. faults.Distinct()];
    }

    /// <summary>Builds every template once; what the log says meanwhile is a fault.</summary>
    static IEnumerable<string> BuildTemplates(Host host)
    {
        foreach (string path in host.Templates.Paths.ToArray())
        {
            var said = new List<string>();
            void Listen(LogLine line)
            {
                if (line.Level != LogLevel.Info) said.Add($"{path}: {line.Text}{(line.Failure == null ? "" : $": {line.Failure.Message}")}");
            }
            host.Log.Written += Listen;
            try
            {
                var canvas = new SceneObject("Canvas");
                canvas.Add<Canvas>();
                canvas.Active = false;
                host.Templates.Build(path, canvas);
                canvas.DestroyNow();
            }
            catch (Exception e)
            {
                said.Add($"{path}: {e.Message}");
            }
            host.Log.Written -= Listen;
            foreach (string line in said) yield return line;
        }
    }
}
