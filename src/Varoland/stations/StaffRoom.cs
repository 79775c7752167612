namespace Varoland;

/// <summary>Where employees are hired: each of its levels is somebody more.</summary>
public sealed class StaffRoom : Element<StaffRoomEntity>
{
    /// <summary>Who was chosen in the hiring dialog.</summary>
    public StaffEntity? NextActorEntity { get; set; }

    public override bool IsSelectionEnabled(int level) => Clickable && level == 0 && !IsFullyUpgraded;

    public override bool IsMovementEnabled() => false;

    public override bool UpgradeLevel()
    {
        if (IsFullyUpgraded)
            return false;
        ThePeople.Controller.SpawnStaff(NextActorEntity, 1);
        return base.UpgradeLevel();
    }
}
