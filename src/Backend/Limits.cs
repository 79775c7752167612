using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;

namespace Backend;

/// <summary>How much a server that others reach takes from one of them.</summary>
/// <param name="newcomers">
/// So many join from one place at once. Even with the largest games they take an eighth of the room that there is for all.
/// </param>
sealed class Limits(int newcomers = 500) : IDisposable
{
    /// <summary>After that there is room for another. The page says so.</summary>
    static readonly TimeSpan NextNewcomer = TimeSpan.FromMinutes(5);

    /// <summary>New players from one place, which may be a whole school.</summary>
    public PartitionedRateLimiter<string> Players { get; } = Of(newcomers, NextNewcomer);

    /// <summary>New accounts from there. They have a count of their own, as most children play first.</summary>
    public PartitionedRateLimiter<string> Accounts { get; } = Of(newcomers, NextNewcomer);

    /// <summary>Passwords for one account from one place: nobody can keep its owner out from elsewhere.</summary>
    public PartitionedRateLimiter<string> Passwords { get; } = Of(10, TimeSpan.FromMinutes(1));

    /// <summary>What one player lets others know.</summary>
    public PartitionedRateLimiter<string> Letters { get; } = Of(100, TimeSpan.FromMinutes(1));

    /// <summary>From one friend to another: one a day, which may begin earlier where they live.</summary>
    public PartitionedRateLimiter<string> Gifts { get; } = Of(2, TimeSpan.FromHours(20));

    /// <summary>Who was told "no" may have been refused by mistake, but not every time.</summary>
    public PartitionedRateLimiter<string> Questions { get; } = Of(3, TimeSpan.FromDays(7));

    /// <summary>Kinds of reports from one place that nobody has sent before.</summary>
    public PartitionedRateLimiter<string> Reports { get; } = Of(500, TimeSpan.FromHours(1));

    const int MOST_WRONG = 150,
        MOST_DOUBT = 10,
        MOST_RIGHT = 100_000;

    static readonly int MostSums = 2 * Backend.Accounts.CoresForSums;

    /// <summary>Wrong passwords from one place.</summary>
    readonly PartitionedRateLimiter<string> wrong = Of(MOST_WRONG, TimeSpan.FromSeconds(1));

    /// <summary>
    /// The latest of them, remembered for longer: whoever pauses between guesses still lets others go first. Nobody is refused for these, and
    /// whoever has the address after a guesser isn't doubted for more than ten minutes.
    /// </summary>
    readonly PartitionedRateLimiter<string> mistakes = Of(MOST_DOUBT, TimeSpan.FromMinutes(1));

    /// <summary>And right ones. Nobody is refused for them, either.</summary>
    readonly PartitionedRateLimiter<string> right = Of(MOST_RIGHT, TimeSpan.FromMinutes(1));

    /// <summary>
    /// Passwords from one place that are looked at, and as many that come next: whole schools may keep all cores for them busy, as long as nobody
    /// else needs one.
    /// </summary>
    public PartitionedRateLimiter<string> Sums { get; } = AtOnce(MostSums, waiting: 1000);

    /// <summary>Others there don't come in for a while, either: nobody can tell them apart.</summary>
    public bool MayGuess(HttpContext caller) => Wrong(caller) <= MOST_WRONG;

    /// <summary>
    /// How many more passwords from one place were wrong lately than right. Children mistype theirs, too, but most of them get in. All that are
    /// looked at there just now weigh less than a single wrong one, as a school may come at once.
    /// </summary>
    public long Doubt(HttpContext caller) =>
        Math.Max(0, MostSums * (Used(mistakes, MOST_DOUBT, caller) - Used(right, MOST_RIGHT, caller)) + Used(Sums, MostSums, caller) - 1);

    /// <summary>With this one, as all that are looked at just now may turn out so.</summary>
    long Wrong(HttpContext caller) => Used(wrong, MOST_WRONG, caller) + Used(Sums, MostSums, caller);

    public void NotePassword(HttpContext caller, bool isRight)
    {
        foreach (var noted in isRight ? new[] { right } : [wrong, mistakes])
            noted.Allows(Site.ComputerOf(caller.Connection));
    }

    static long Used(PartitionedRateLimiter<string> limit, int most, HttpContext caller) =>
        most - limit.GetStatistics(Site.ComputerOf(caller.Connection))!.CurrentAvailablePermits;

    /// <summary>
    /// Saved games of one player that are on their way, there or back. A line may have broken that the server still takes for a slow one.
    /// </summary>
    public PartitionedRateLimiter<string> Transfers { get; } = AtOnce(3);

    /// <summary>The same of all players at one place. The latest comes first: else whoever is many, and slow on purpose, would wait before everybody else, too.</summary>
    public Passage TransfersThere { get; } = new(30, QueueProcessingOrder.NewestFirst);

    /// <summary>Answers to one place that are on their way. Long ones take memory until they are read, and somebody may take their time on purpose.</summary>
    public Passage Answers { get; } = new(100, QueueProcessingOrder.OldestFirst);

    /// <summary>The same for one game there, so that a whole school doesn't wait for it.</summary>
    public PartitionedRateLimiter<string> OwnAnswers { get; } = AtOnce(6, waiting: 1000);

    /// <summary>Each takes some memory, however slow it is. The games of a whole school have a few each.</summary>
    public PartitionedRateLimiter<string> Connections { get; } = AtOnce(1000);

    /// <summary>
    /// What one place asks for is answered one after the other, so that whoever asks without end holds up themselves and not the others.
    /// </summary>
    public PartitionedRateLimiter<string> Turns { get; } = AtOnce(1, waiting: 1000);

    public void Dispose()
    {
        foreach (
            var limit in new[]
            {
                Players,
                Accounts,
                Passwords,
                Letters,
                Gifts,
                Questions,
                Reports,
                Sums,
                wrong,
                mistakes,
                right,
                Transfers,
                Connections,
                Turns,
                OwnAnswers,
            }
        )
            limit.Dispose();
        TransfersThere.Dispose();
        Answers.Dispose();
    }

    /// <summary>Hangs up on those from whose place there are too many connections.</summary>
    public ConnectionDelegate Admit(ConnectionDelegate next) =>
        async connection =>
        {
            using var place = Connections.AttemptAcquire(
                Site.ComputerOf((connection.RemoteEndPoint as IPEndPoint)?.Address, (connection.LocalEndPoint as IPEndPoint)?.Address)
            );
            if (place.IsAcquired)
                await next(connection);
            else
                connection.Abort();
        };

    /// <summary>For what the server keeps, when the whole request has arrived.</summary>
    public static async Task Answer(HttpContext caller, RequestDelegate next)
    {
        if (!caller.Site().IsOpen || caller.GetEndpoint()?.Metadata.GetMetadata<Keys.Access>() == null)
        {
            await next(caller);
            return;
        }
        using var own = await caller.Limits().OwnAnswers.Wait(caller, Keys.GameOf(caller));
        await caller.Limits().Answers.Pass(caller, next);
    }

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

    /// <summary>Until others at the same computer have done what they are at.</summary>
    /// <param name="who">Only those there with the same name.</param>
    public static async Task<IDisposable> Wait(this PartitionedRateLimiter<string> limit, HttpContext caller, string who = "")
    {
        var turn = await limit.AcquireAsync(Site.ComputerOf(caller.Connection) + who, 1, caller.RequestAborted);
        return turn.IsAcquired ? turn : throw new BadHttpRequestException("Too much at once", StatusCodes.Status429TooManyRequests);
    }
}
