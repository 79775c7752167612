namespace Varoland;

/// <summary>Keeps its object when the scene changes.</summary>
public sealed class DontDestroyOnLoadTag : Component
{
    protected override void Started() => Object.Persist();
}
