namespace Varoland;

/// <summary>What can be done with a friend.</summary>
public interface IFriendsOptionHandler
{
    void OnItemSelected(PlayerEntity entity);
    void OnGiftRequest(PlayerEntity entity);
    void OnTradeRequest(PlayerEntity entity);
    void OnDeleteRequest(PlayerEntity entity);
}

/// <summary>A friend in the list.</summary>
public sealed class UIFriendsItem : UIPlayerItem
{
    public void Update(PlayerEntity player, bool canGet, IFriendsOptionHandler handler)
    {
        Wire("", handler.OnItemSelected);
        Wire("Btn_Trade", handler.OnTradeRequest);
        Wire("Btn_Gift", handler.OnGiftRequest);
        Wire("Btn_Delete", handler.OnDeleteRequest);
        Show(player);
        var gift = Object.Find("Btn_Gift")!;
        gift.Get<Button>()!.Interactable = canGet;
        gift.Below<GrayScaleImage>(inactive: true)!.IsGrayscale = !canGet;
    }
}
