namespace Varoland;

/// <summary>A player who was found. Many have the same name, so the ID stands there, too, but not that of neighbours.</summary>
public sealed partial class UIDialogPlayerListItem : UIPlayerItem
{
    Text id = null!;
    Button add = null!;
    LocalizedText state = null!;

    public void Update(PlayerEntity player, bool isAsked, Action<PlayerEntity> onAdd)
    {
        Show(player);
        add.OnTap(() => onAdd(player));
        id.Value = player.Id is { } who && !Endpoints.IsHome && !Backend.MadeUpPlayers.IsMadeUp(who) ? who : "";
        add.Object.Active = !isAsked;
        state.Object.Active = isAsked;
        state.Key = ThePlayer.GetFriend(player.Id) != null ? "ui_social_menu_tab_friends" : "dialog_add_friends_pending";
    }
}
