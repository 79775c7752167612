namespace Varoland;

/// <summary>Where employees are hired: each of its levels is somebody more.</summary>
public sealed class StaffRoom : Element<StaffRoomEntity>
{
    /// <summary>Who was chosen in the hiring dialog, until they begin.</summary>
    public StaffEntity? NextActorEntity { get; set; }

    public override bool IsSelectionEnabled(Grip grip) => Clickable && grip == Grip.TOUCH && !IsFullyUpgraded;

    public override bool IsMovementEnabled() => false;

    public override void OnClick()
    {
        base.OnClick();
        if (IsFullyUpgraded && !Selector.GetInstance().HasSelection)
            TheDialogs.CreateDualDialog(
                LanguageManager.GetString("dialog_staff_room_full_title"),
                LanguageManager.GetString("dialog_staff_room_full_message"),
                UIDialogDual.MODE_POSTIVE,
                iconResId: "Textures/UI/ui_icon_dialog_pemby"
            );
    }

    public override bool UpgradeLevel()
    {
        if (IsFullyUpgraded)
            return false;
        ThePeople.Controller.SpawnStaff(NextActorEntity, 1);
        NextActorEntity = null;
        return base.UpgradeLevel();
    }
}
