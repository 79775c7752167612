namespace Varoland;

/// <summary>A player who was found. Many have the same name, so the ID stands there, too, unless they are all neighbours.</summary>
public sealed partial class UIDialogPlayerListItem : UIPlayerItem
{
    Text id = null!;
    Button add = null!;
    SceneObject pending = null!;

    public void Update(PlayerEntity player, bool isAsked, Action<PlayerEntity> onAdd)
    {
        Show(player);
        add.OnTap(() => onAdd(player));
        id.Value = Endpoints.IsHome ? "" : player.Id ?? "";
        add.Object.Active = !isAsked;
        pending.Active = isAsked;
    }
}
