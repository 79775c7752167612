/*
 * Lays out the leaderboard tab, with the header on top and the list and answer panel sharing the
 * space below. Their order must match LAYOUT_LIST and LAYOUT_LOADING, which pick one by index.
 */
using static Engine.Building;

namespace Varoland;

partial class UISocialMenuTabLeaderboard
{
    const float HEADER_HEIGHT = 74;

    [Template("Prefabs/UI/UISocialMenuTabLeaderboard")]
    static SceneObject Looks()
    {
        var tab = new UISocialMenuTabLeaderboard();
        return UISocialMenu.Page(
            tab,
            UILeaderboardHeader.Looks().Top(HEADER_HEIGHT, 20, down: 4).Out(out tab.header),
            Filling("Layouts", tab.layouts)
                .Fill(14, HEADER_HEIGHT, 8.5f, 10)
                .Add(UIRowList.Looks("Players", tab.list), UIAnswer.Looks().Out(out tab.answer))
        );
    }
}
