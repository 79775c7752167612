namespace Varoland;

/// <summary>Turns on and on, as light does behind what was won.</summary>
sealed class Turning : Drifting
{
    public required float DegreesPerSecond { get; init; }

    // 15 steps a second are enough: edges are soft, and redrawing large rays costs much.
    protected override float MovesPerSecond => 15;

    protected override void Move() => Object.LocalAngles = new(0, 0, -(float)(Time.RealNow * DegreesPerSecond % 360));
}
