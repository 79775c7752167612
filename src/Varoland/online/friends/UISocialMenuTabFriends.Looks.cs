/*
 * Builds the page of friends: a header with the buttons and the order, and below it several
 * layouts of which one shows. The tab's list and layouts are created with the tab and placed here,
 * while the other parts are handed to it through Out.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISocialMenuTabFriends
{
    /// <summary>
    /// Also the upper margin of the layouts, so that they begin where the header ends.
    /// </summary>
    const float HEADER_HEIGHT = 74;

    [Template("Prefabs/UI/UISocialMenuTabFriends")]
    static SceneObject Looks()
    {
        var tab = new UISocialMenuTabFriends();
        // UILayouts shows a child by its index, so the four layouts must stand in the order of the
        // LAYOUT constants, and the two wordings in that of ORDER_NAME and ORDER_RANK.
        return UISocialMenu.Page(
            tab,
            Rect("Header", 0, 0)
                .Top(HEADER_HEIGHT, 20)
                .Add(
                    UISocialMenu
                        .IconButton("AddFriends", "social_button_add_friends", "Textures/Social/add_friend", 284, Green)
                        .Pin(0, 0.5f)
                        .Out(out tab.addFriends),
                    Choices(
                            "Order",
                            135,
                            UISocialMenu.Wording("social_friends_button_name"),
                            UISocialMenu.Wording("social_friends_button_rank")
                        )
                        .Pin(1, 0.5f, -65)
                        .Out(out tab.order),
                    SignButton("Refresh", "turn", 50, Sky).Pin(1, 0.5f).Out(out tab.refresh)
                )
                .Out(out tab.header),
            Filling("Layouts", tab.layouts)
                .Fill(14, HEADER_HEIGHT, 8.5f, 10)
                .Add(
                    Nothing("Empty", IconOf("friends"), "social_friends_hint_empty"),
                    UISignInFirst.Looks(),
                    UIRowList.Looks("Players", tab.list),
                    UIAnswer.Looks().Out(out tab.answer)
                )
        );
    }
}
