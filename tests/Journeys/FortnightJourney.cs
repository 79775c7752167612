using System.Globalization;

namespace Journeys;

/// <summary>
/// Two weeks of Anna's life with one game on several computers and at two servers, drawn by lot: what a player can do meets what can happen
/// to her. FORTNIGHTS=1000 plays more of them than a build can wait for, and FORTNIGHT_LOG=FILE tells meanwhile how they go. FORTNIGHT=17 plays
/// only the one that has failed, and finds out how little of it is enough to fail.
/// </summary>
public sealed class FortnightJourney
{
    const int FORTNIGHTS = 4;
    const int AT_ONCE = 4;

    readonly List<string> faults = [];

    [Fact]
    public async Task WhateverHappensAnnaHasOneGame()
    {
        int first = Read("FORTNIGHT") ?? 1,
            count = Read("FORTNIGHTS") ?? (Read("FORTNIGHT") == null ? FORTNIGHTS : 1),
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
        var plan = Fortnight.Plan(seed);
        string? fault = Fortnight.Play(plan);
        if (fault != null && isAlone)
            fault = Shorten(plan, fault);
        lock (faults)
        {
            if (fault != null)
                faults.Add($"Seed {seed}: {fault}");
            if (System.Environment.GetEnvironmentVariable("FORTNIGHT_LOG") is { } log)
                File.AppendAllText(log, fault == null ? $"{seed} is whole\n" : $"{faults[^1]}\n\n");
        }
    }

    static int? Read(string variable) =>
        int.TryParse(System.Environment.GetEnvironmentVariable(variable), CultureInfo.InvariantCulture, out int number) ? number : null;

    /// <summary>Leaves out all that isn't needed for a fault of the same kind.</summary>
    static string Shorten(List<Act> plan, string fault)
    {
        for (int size = plan.Count / 2; size > 0; size /= 2)
        for (int at = 0; at < plan.Count; )
        {
            var less = plan.ToList();
            less.RemoveRange(at, Math.Min(size, plan.Count - at));
            if (Fortnight.Play(less) is { } same && KindOf(same) == KindOf(fault))
                (plan, fault) = (less, same);
            else
                at += size;
        }
        return $"{fault}\n\nIt takes no more than:\n{string.Join('\n', plan.Select(static a => a.Words))}";
    }

    /// <summary>Without names and numbers.</summary>
    static string KindOf(string fault) => string.Concat(fault.Split('\n')[0].Split(' ').Skip(1).Where(static w => w.All(char.IsLower)));
}
