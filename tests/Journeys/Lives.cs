using System.Globalization;

namespace Journeys;

/// <summary>Something that is done in a life, or happens there. What can't be at the time is left out.</summary>
sealed record Act<T>(string Words, Action<T> Do);

/// <summary>
/// Lives that are drawn by lot, several at once. If their name is FORTNIGHT, FORTNIGHTS=1000 plays more of them than a build can wait for, and
/// FORTNIGHT_LOG=FILE tells meanwhile how they go. FORTNIGHT=17 plays only the one that has failed, and finds out how little of it is enough to
/// fail.
/// </summary>
/// <param name="usual">So many without being asked.</param>
/// <param name="play">Tells what went wrong.</param>
sealed class Lives<T>(string name, int usual, Func<int, List<Act<T>>> plan, Func<List<Act<T>>, string?> play)
{
    const int AT_ONCE = 4;

    readonly List<string> faults = [];

    public async Task Play()
    {
        int first = Read(name) ?? 1,
            count = Read(name + "S") ?? (Read(name) == null ? usual : 1),
            next = first - 1;
        await Task.WhenAll(
            Enumerable
                .Range(0, Math.Min(count, AT_ONCE))
                .Select(_ =>
                    Task.Factory.StartNew(
                        () =>
                        {
                            while (Interlocked.Increment(ref next) is var seed && seed < first + count)
                                Play(seed, isAlone: count == 1);
                        },
                        TaskCreationOptions.LongRunning
                    )
                )
        );
        Assert.True(faults.Count == 0, string.Join("\n\n", faults));
    }

    void Play(int seed, bool isAlone)
    {
        var acts = plan(seed);
        string? fault = play(acts);
        if (fault != null && isAlone)
            fault = Shorten(acts, fault);
        lock (faults)
        {
            if (fault != null)
                faults.Add($"Seed {seed}: {fault}");
            if (System.Environment.GetEnvironmentVariable(name + "_LOG") is { } log)
                File.AppendAllText(log, fault == null ? $"{seed} is whole\n" : $"{faults[^1]}\n\n");
        }
    }

    static int? Read(string variable) =>
        int.TryParse(System.Environment.GetEnvironmentVariable(variable), CultureInfo.InvariantCulture, out int number) ? number : null;

    /// <summary>Leaves out all that isn't needed for a fault of the same kind.</summary>
    string Shorten(List<Act<T>> acts, string fault)
    {
        for (int size = acts.Count / 2; size > 0; size /= 2)
        for (int at = 0; at < acts.Count; )
        {
            var less = acts.ToList();
            less.RemoveRange(at, Math.Min(size, acts.Count - at));
            if (play(less) is { } same && KindOf(same) == KindOf(fault))
                (acts, fault) = (less, same);
            else
                at += size;
        }
        return $"{fault}\n\nIt takes no more than:\n{string.Join('\n', acts.Select(static a => a.Words))}";
    }

    /// <summary>Without names and numbers.</summary>
    static string KindOf(string fault) => string.Concat(fault.Split('\n')[0].Split(' ').Skip(1).Where(static w => w.All(char.IsLower)));
}
