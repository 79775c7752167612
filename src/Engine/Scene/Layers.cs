namespace Engine;

/// <summary>Layers by name: they tell pointer rays and triggers what an object is. The game names its own at start.</summary>
public sealed class Layers
{
    readonly List<string> names = ["Default", "Ignore Raycast"];

    public const int IGNORE_RAYCAST = 1;

    /// <summary>Everything but <see cref="IGNORE_RAYCAST"/>.</summary>
    public const int ALL_HITTABLE = ~(1 << IGNORE_RAYCAST);

    /// <summary>The number of a layer; a new name gets the next one.</summary>
    public int this[string name]
    {
        get
        {
            int index = names.IndexOf(name);
            if (index >= 0)
                return index;
            if (names.Count == 32)
                throw new InvalidOperationException("There are 32 layers at most");
            names.Add(name);
            return names.Count - 1;
        }
    }
}
