using System.Collections.Concurrent;
using System.Diagnostics;
using System.Threading.RateLimiting;

namespace Backend;

/// <summary>
/// Where something of one place passes that takes its room for as long as the line is slow. Somebody may be slow on purpose: while others wait
/// and nobody comes through, whoever has been at it for longest has to try again later.
/// </summary>
/// <param name="places">For so many at once.</param>
/// <param name="order">Who of those that wait comes next.</param>
sealed class Passage(int places, QueueProcessingOrder order) : IDisposable
{
    const int MOST_WAITING = 1000;

    /// <summary>Thirty games at once with so much time each have the minute that a player's own waits for its answer.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>Usual lines need less.</summary>
    static readonly TimeSpan Least = TimeSpan.FromSeconds(5);

    readonly PartitionedRateLimiter<string> room = PartitionedRateLimiter.Create<string, string>(place =>
        RateLimitPartition.GetConcurrencyLimiter(place, _ => new()
            {
                PermitLimit = places,
                QueueLimit = MOST_WAITING,
                QueueProcessingOrder = order,
            })
    );

    readonly ConcurrentDictionary<HttpContext, (string Place, long Since)> passing = [];

    public async Task Pass(HttpContext caller, RequestDelegate next)
    {
        string place = Site.ComputerOf(caller.Connection);
        var entering = room.AcquireAsync(place, 1, caller.RequestAborted).AsTask();
        while (!entering.IsCompleted && await Task.WhenAny(entering, Task.Delay(Patience)) != entering)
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
            there.Count >= places
            && Stopwatch.GetElapsedTime(there[0].Value.Since) > Least
            && Stopwatch.GetElapsedTime(there[^1].Value.Since) > Patience
        )
            there[0].Key.Abort();
    }

    public void Dispose() => room.Dispose();
}
