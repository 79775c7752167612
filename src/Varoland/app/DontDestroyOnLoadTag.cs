namespace Varoland;

/// <summary>Keeps its object when the scene changes. For scenes of developers; managers are kept by <see cref="Singleton{T}"/>.</summary>
public sealed class DontDestroyOnLoadTag : Component
{
    protected override void Started() => Object.Persist();
}
