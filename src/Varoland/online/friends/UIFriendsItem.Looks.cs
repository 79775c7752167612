/*
 * Builds the row of a friend with its three buttons, trade, gift and delete from left to right.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIFriendsItem
{
    [Template("Prefabs/UI/UIFriendsItem")]
    static SceneObject Looks()
    {
        var item = new UIFriendsItem();
        // The gift option is taken twice, as button and as grey-scale icon, since Update changes
        // both.
        return item.Row(hasPlace: true, 220)
            .Add(
                Option("Btn_Trade", "Textures/Social/trade", Sky).Pin(1, 0.5f, -FIRST_OPTION - 131, 2).Out(out item.trade),
                Option("Btn_Gift", "gift", Sun).Pin(1, 0.5f, -FIRST_OPTION - 65, 2).Out(out item.gift).Out(out item.giftIcon),
                SignButton("Btn_Delete", "close", 46, Grey).Pin(1, 0.5f, -FIRST_OPTION, 2).Out(out item.delete)
            );
    }
}
