namespace Varoland;

/// <summary>Where employees are hired.</summary>
public sealed class StaffRoom : Element
{
    public override bool IsSelectionEnabled(int level) => Clickable && level == 0;
    public override bool IsMovementEnabled() => false;
}
