namespace Varoland;

/// <summary>A part of a scene that sets itself up a moment after it started, when the others are there.</summary>
public abstract class AdvancedBehaviour : Component
{
    public const float ON_CREATE_DELAY_SECONDS = 0.25f;

    protected override void Started() => Delay(ON_CREATE_DELAY_SECONDS, OnCreate);

    protected virtual void OnCreate() { }
}
