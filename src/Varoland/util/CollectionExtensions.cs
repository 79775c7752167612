namespace Varoland;

/// <summary>Chance and texts over lists of any kind. Chance is the game's own where no other is given.</summary>
public static class CollectionExtensions
{
    public static bool NullOrEmpty<T>(this IEnumerable<T>? collection) => collection == null || !collection.Any();

    public static string ToCString<T>(this IEnumerable<T>? collection) =>
        collection.NullOrEmpty() ? "[null]" : $"[{string.Join(", ", collection!)}]";

    public static void ForEach<T>(this IEnumerable<T> collection, Action<T> block)
    {
        foreach (var item in collection)
            block(item);
    }

    /// <summary>With the index of each.</summary>
    public static void ForEach<T>(this IEnumerable<T> collection, Action<T, int> block)
    {
        foreach (var (index, item) in collection.Index())
            block(item, index);
    }

    /// <summary>The place of the first that equals the object; -1 for none.</summary>
    public static int IndexOf<T>(this IEnumerable<T> collection, T obj)
    {
        foreach (var (index, item) in collection.Index())
            if (EqualityComparer<T>.Default.Equals(item, obj))
                return index;
        return -1;
    }

    /// <summary>Any of them, or the default when there is none.</summary>
    public static T? Random<T>(this IEnumerable<T>? collection, Random? chance = null)
    {
        var all = collection as IReadOnlyList<T> ?? collection?.ToList();
        return all is { Count: > 0 } ? all[(chance ?? Host.Current.Random).Next(all.Count)] : default;
    }

    /// <summary>
    /// A new list in another order. Of three or more none stays in its place: a caller that takes the first each time never gets the same
    /// twice in a row.
    /// </summary>
    public static List<T> Shuffle<T>(this IEnumerable<T> collection)
    {
        var list = collection.ToList();
        var random = Host.Current.Random;
        if (list.Count == 2 && random.NextDouble() < 0.5)
            return list;
        for (int i = list.Count - 1; i > 0; i--)
        {
            int j = random.Next(i);
            (list[i], list[j]) = (list[j], list[i]);
        }
        return list;
    }
}
