using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// Gathers what the packages' licences ask us to pass on. Where a package says too little itself, a text of its name, or else of its
/// licence, lies in the folder of texts. If there is neither, the build fails.
/// </summary>
public sealed class Notices : Task
{
    const string RULE = "================================================================================";

    /// <summary>Files of packages, as the build found them.</summary>
    [Required]
    public ITaskItem[] Files { get; set; }

    /// <summary>Folders of whole packages.</summary>
    public ITaskItem[] Folders { get; set; } = [];

    [Required]
    public string Texts { get; set; }

    [Required]
    public string Output { get; set; }

    public override bool Execute()
    {
        // Who is under which text.
        var texts = new Dictionary<string, List<string>>();
        var packages = Files
            .Select(static f => FolderOf(f))
            .Concat(Folders.Select(static f => f.GetMetadata("PackageDirectory")))
            .Distinct();
        var native = new HashSet<string>(Files.Where(static f => f.GetMetadata("AssetType") == "native").Select(static f => FolderOf(f)));
        foreach (string folder in packages.OrderBy(static f => f))
        {
            var about = XDocument.Load(Directory.GetFiles(folder, "*.nuspec").Single()).Root.Elements().First();
            string id = Of("id");
            string own = Path.Combine(Texts, id + ".txt");
            string standard = Path.Combine(Texts, Of("license") + ".txt");
            var found = Directory.GetFiles(folder).Where(static f => IsNotice(Path.GetFileName(f))).ToList();
            bool tellsOfOthers = found.Any(static f => !IsLicence(f));
            if (File.Exists(own))
                found.Add(own);
            if (!found.Any(static f => IsLicence(f)) && File.Exists(standard))
                found.Add(standard);
            if (found.Count == 0 || (native.Contains(folder) && !tellsOfOthers && !File.Exists(own)))
                Log.LogError(
                    $"{id} comes without all its notices. Write what its licence, and those of what it contains, ask for into {own}"
                );
            foreach (string text in found.Select(static f => File.ReadAllText(f).Replace("\r\n", "\n").Trim('\n', '\uFEFF')))
            {
                if (!texts.TryGetValue(text, out var who))
                    texts[text] = who = [];
                who.Add($"{id} {Of("version")}  {Of("copyright") ?? "Copyright " + Of("authors")}");
            }

            string Of(string name) => about.Elements().FirstOrDefault(e => e.Name.LocalName == name)?.Value;
        }
        File.WriteAllText(
            Output,
            "The game contains the work of others, and passes on their notices. That of its letters lies in content/fonts.\n"
                + string.Concat(
                    texts
                        .OrderBy(static t => t.Key.Length)
                        .Select(static t => $"\n{RULE}\n{string.Join("\n", t.Value)}\n{RULE}\n\n{t.Key}\n")
                )
        );
        return !Log.HasLoggedErrors;
    }

    static string FolderOf(ITaskItem file) =>
        file.ItemSpec.Substring(0, file.ItemSpec.Length - file.GetMetadata("PathInPackage").Length - 1);

    static bool IsLicence(string file) => Path.GetFileName(file).ToUpperInvariant().StartsWith("LICENSE");

    static bool IsNotice(string name) => IsLicence(name) || name.ToUpperInvariant().StartsWith("THIRD-PARTY-NOTICES");
}
