namespace Varoland;

/// <summary>Presses the waste.</summary>
public sealed class Compactor : Element
{
    public new CompactorEntity Entity => (CompactorEntity)base.Entity;
    public bool IsStaffed => IsBound;
    public float Saturation { get; private set; }
    public void SetSaturation(float saturation) => Saturation = Math.Clamp(saturation, 0, 1);
    public override bool IsMovementEnabled() => false;

    public void SetEnvironment(SceneObject? root) { }
}
