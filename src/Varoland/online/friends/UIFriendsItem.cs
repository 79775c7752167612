/*
 * Shows a friend in a row and passes what is pressed to a handler, together with that player. The
 * row decides nothing itself.
 */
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
public sealed partial class UIFriendsItem : UIPlayerItem
{
    Button trade = null!;
    Button gift = null!;
    Button delete = null!;
    GrayScaleImage giftIcon = null!;

    /// <summary>
    /// A press on the row itself selects the player.
    /// </summary>
    public void Update(PlayerEntity player, bool canGet, IFriendsOptionHandler handler)
    {
        Show(player, handler.OnItemSelected);
        trade.OnTap(() => handler.OnTradeRequest(player));
        gift.OnTap(() => handler.OnGiftRequest(player));
        delete.OnTap(() => handler.OnDeleteRequest(player));
        // Without canGet the gift neither reacts nor has colour; trade and delete stay as they
        // are.
        gift.Interactable = canGet;
        giftIcon.IsGrayscale = !canGet;
    }
}
