using System.Reflection;

namespace Engine;

/// <summary>Registers a method without parameters that builds and returns a <see cref="SceneObject"/> under a resource path.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string Path => path;
}

/// <summary>Registers a method without parameters that builds a scene's objects under the scene's name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>Object templates by resource path, letter case ignored. Building one makes a fresh tree each time.</summary>
public sealed class Templates
{
    readonly Dictionary<string, Func<SceneObject>> builders = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, Action> scenes = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Asked for paths that aren't registered: families of templates that differ by numbers in their name.</summary>
    public List<Func<string, Func<SceneObject>?>> Families { get; } = [];

    public IEnumerable<string> Paths => builders.Keys.Order(StringComparer.Ordinal);
    public IEnumerable<string> SceneNames => scenes.Keys;

    public void Add(string path, Func<SceneObject> build) => builders[path] = build;

    public void AddScene(string name, Action build) => scenes[name] = build;

    /// <summary>Registers every static method of the assembly that carries one of the attributes.</summary>
    public void AddFrom(Assembly assembly)
    {
        const BindingFlags any = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var type in assembly.GetTypes())
        foreach (var method in type.GetMethods(any))
        {
            foreach (var template in method.GetCustomAttributes<TemplateAttribute>())
                Add(template.Path, method.CreateDelegate<Func<SceneObject>>());
            if (method.GetCustomAttribute<SceneAttribute>() is { } scene)
                AddScene(scene.Name, method.CreateDelegate<Action>());
        }
    }

    public bool Has(string path) => Builder(path) != null;

    Func<SceneObject>? Builder(string path)
    {
        if (builders.TryGetValue(path, out var build))
            return build;
        foreach (var family in Families)
            if (family(path) is { } found)
                return found;
        return null;
    }

    /// <summary>A fresh copy of a template, below a parent if one is given, keeping the place that the template states; nothing when missing.</summary>
    public SceneObject? Build(string path, SceneObject? parent = null)
    {
        var build = Builder(path);
        if (build == null)
        {
            Host.Current.Log.Once($"Template not found: {path}");
            return null;
        }
        return Host.Current.Build(build, parent);
    }

    internal Action? Scene(string name) => scenes.GetValueOrDefault(name);
}
