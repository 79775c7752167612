namespace Journeys;

/// <summary>A server's time, which stands still until a journey moves it on.</summary>
sealed class Calendar : TimeProvider
{
    /// <summary>A Wednesday: on Sundays weeks end in the middle of the day.</summary>
    public DateTimeOffset Now { get; set; } = new(2026, 6, 3, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
