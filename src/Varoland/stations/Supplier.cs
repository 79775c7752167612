namespace Varoland;

/// <summary>Brings the goods.</summary>
public sealed class Supplier : Element
{
    public override bool IsMovementEnabled() => false;

    public void SetEnvironment(SceneObject? root) { }
}
