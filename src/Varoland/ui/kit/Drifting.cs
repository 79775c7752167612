namespace Varoland;

/// <summary>Moves all the time, but no more often than one sees: without a graphics card every picture costs.</summary>
abstract class Drifting : Component
{
    double latest = double.NegativeInfinity;

    protected virtual float MovesPerSecond => 30;

    protected abstract void Move();

    protected override void EachFrame()
    {
        if (Host.Screen.KeepsPicture && (Time.RealNow - latest) * MovesPerSecond < 0.95f)
            return;
        latest = Time.RealNow;
        Host.MoveAlone(Object, Move);
    }
}
