using System.Collections.Concurrent;
using System.Diagnostics;
using System.Threading.RateLimiting;

namespace Backend;

/// <summary>
/// Where the saved games of one place pass, there or back. Each takes its room for as long as the line is slow, and somebody may be slow on
/// purpose: while others wait and nobody comes through, whoever has been at it for longest has to try again later.
/// </summary>
sealed class Passage : IDisposable
{
    const int ROOM = 30;
    const int MOST_WAITING = 300;

    /// <summary>So many at once with so much time each have the minute that a game waits for its answer.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>Usual lines need less.</summary>
    static readonly TimeSpan Least = TimeSpan.FromSeconds(5);

    /// <summary>The latest comes first: else many who are slow on purpose would wait before everybody else, too.</summary>
    readonly PartitionedRateLimiter<string> room = PartitionedRateLimiter.Create<string, string>(static place =>
        RateLimitPartition.GetConcurrencyLimiter(place, static _ => new()
            {
                PermitLimit = ROOM,
                QueueLimit = MOST_WAITING,
                QueueProcessingOrder = QueueProcessingOrder.NewestFirst,
            })
    );

    readonly ConcurrentDictionary<HttpContext, (string Place, long Since)> passing = [];

    public async Task Pass(HttpContext caller, RequestDelegate next)
    {
        string place = Site.ComputerOf(caller.Connection);
        var entering = room.AcquireAsync(place, 1, caller.RequestAborted).AsTask();
        while (await Task.WhenAny(entering, Task.Delay(Patience)) != entering)
            MakeRoom(place);
        using var turn = await entering;
        if (!turn.IsAcquired)
        {
            caller.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        passing[caller] = (place, Stopwatch.GetTimestamp());
        try
        {
            await next(caller);
        }
        finally
        {
            passing.TryRemove(caller, out _);
        }
    }

    void MakeRoom(string place)
    {
        var there = passing.Where(p => p.Value.Place == place).OrderBy(static p => p.Value.Since).ToList();
        if (
            there.Count >= ROOM
            && Stopwatch.GetElapsedTime(there[0].Value.Since) > Least
            && Stopwatch.GetElapsedTime(there[^1].Value.Since) > Patience
        )
            there[0].Key.Abort();
    }

    public void Dispose() => room.Dispose();
}
