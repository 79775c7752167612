using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;

namespace Backend;

/// <summary>How much a server that others reach takes from one of them.</summary>
sealed class Limits : IDisposable
{
    /// <summary>New players from one place, which may be a whole school.</summary>
    public PartitionedRateLimiter<string> Joins { get; } = Of(150, TimeSpan.FromMinutes(5));

    /// <summary>Passwords for one account from one place: nobody can keep its owner out from elsewhere.</summary>
    public PartitionedRateLimiter<string> Passwords { get; } = Of(10, TimeSpan.FromMinutes(1));

    /// <summary>Passwords from one place. Each costs the server some work.</summary>
    public PartitionedRateLimiter<string> Guesses { get; } = Of(150, TimeSpan.FromSeconds(1));

    /// <summary>What one player lets others know.</summary>
    public PartitionedRateLimiter<string> Letters { get; } = Of(100, TimeSpan.FromMinutes(1));

    /// <summary>From one friend to another: one a day, which may begin earlier where they live.</summary>
    public PartitionedRateLimiter<string> Gifts { get; } = Of(2, TimeSpan.FromHours(20));

    /// <summary>Who was told "no" may have been refused by mistake, but not every time.</summary>
    public PartitionedRateLimiter<string> Questions { get; } = Of(3, TimeSpan.FromDays(7));

    /// <summary>Kinds of reports from one place that nobody has sent before.</summary>
    public PartitionedRateLimiter<string> Reports { get; } = Of(500, TimeSpan.FromHours(1));

    /// <summary>Saved games of one player that are on their way. A line may have broken that the server still takes for a slow one.</summary>
    public PartitionedRateLimiter<string> Uploads { get; } = AtOnce(3);

    /// <summary>Each takes some memory, however slow it is. The games of a whole school have a few each.</summary>
    public PartitionedRateLimiter<string> Connections { get; } = AtOnce(1000);

    /// <summary>
    /// What one place asks for is answered one after the other, so that whoever asks without end holds up themselves and not the others.
    /// </summary>
    public PartitionedRateLimiter<string> Turns { get; } = AtOnce(1, waiting: 1000);

    public void Dispose()
    {
        foreach (var limit in new[] { Joins, Passwords, Guesses, Letters, Gifts, Questions, Reports, Uploads, Connections, Turns })
            limit.Dispose();
    }

    /// <summary>Hangs up on those from whose place there are too many connections.</summary>
    public ConnectionDelegate Admit(ConnectionDelegate next) =>
        async connection =>
        {
            using var place = Connections.AttemptAcquire(Site.PlaceOf((connection.RemoteEndPoint as IPEndPoint)?.Address));
            if (place.IsAcquired)
                await next(connection);
            else
                connection.Abort();
        };

    public static IResult Reached => Results.StatusCode(StatusCodes.Status429TooManyRequests);

    static PartitionedRateLimiter<string> AtOnce(int count, int waiting = 0) =>
        PartitionedRateLimiter.Create<string, string>(who =>
            RateLimitPartition.GetConcurrencyLimiter(who, _ => new() { PermitLimit = count, QueueLimit = waiting })
        );

    static PartitionedRateLimiter<string> Of(int atOnce, TimeSpan another) =>
        PartitionedRateLimiter.Create<string, string>(who => RateLimitPartition.GetTokenBucketLimiter(who, _ => new()
                {
                    TokenLimit = atOnce,
                    TokensPerPeriod = 1,
                    ReplenishmentPeriod = another,
                }));
}

static class LimitsExtensions
{
    public static Limits Limits(this HttpContext context) => context.RequestServices.GetRequiredService<Limits>();

    public static bool Allows(this PartitionedRateLimiter<string> limit, string who)
    {
        using var lease = limit.AttemptAcquire(who);
        return lease.IsAcquired;
    }
}
