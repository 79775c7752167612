namespace Varoland;

/// <summary>Turns on and on.</summary>
sealed class Turning : Component
{
    public required float DegreesPerSecond { get; init; }

    protected override void EachFrame() => Object.LocalAngles = new(0, 0, -(float)(Time.RealNow * DegreesPerSecond % 360));
}
