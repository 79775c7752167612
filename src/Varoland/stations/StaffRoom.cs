namespace Varoland;

/// <summary>Where employees are hired.</summary>
public sealed class StaffRoom : Element
{
    public override bool IsMovementEnabled() => false;

    public void SetEnvironment(SceneObject? root) { }
}
