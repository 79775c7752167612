namespace Varoland.Tests;

/// <summary>The server's clock.</summary>
sealed class Calendar : TimeProvider
{
    public DateTime Now { get; set; }

    public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
}
