/*
 * Builds the header with its title, the choice of order and the choice of region, and hands each
 * part that changes later to the component, which With then adds.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UILeaderboardHeader
{
    public static SceneObject Looks()
    {
        var header = new UILeaderboardHeader { title = Label("", 24, Coral, "Black") };
        header.title.Align = TextAlign.Left | TextAlign.Middle;
        // Created gets a choice as an index, so the order of the entries matters: the face is
        // ORDER_PLAYER, the trophy ORDER_TOP_PLAYERS, and the global wording has to come first.
        return Rect("Header", 0, 0)
            .Add(
                Filling("Title", header.title).Fill(5.5f, 0, 498, 0),
                Choices("Order", 68, Icon("Around", IconOf("friends"), 38).Out(out header.around), Icon("Best", IconOf("trophy"), 38))
                    .Pin(1, 0.5f, -356)
                    .Out(out header.order),
                Choices(
                        "Region",
                        164,
                        UISocialMenu.Wording("social_leaderboard_button_global"),
                        UISocialMenu.Wording("").Out(out header.own)
                    )
                    .Pin(1, 0.5f)
                    .Out(out header.region)
            )
            .With(header);
    }
}
