/*
 * Builds the frame for dialogs that search for players: field and button on top, the changing
 * layouts below, title and cancel button around them. A derived class calls Looks on a new
 * instance, whose fields are filled along the way and are needed by Init.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogPlayerList
{
    /// <summary>A field to search with, and a place for what it finds. Before the first search an invitation stands there.</summary>
    protected SceneObject Looks(string titleKey, string startKey)
    {
        // The children of Layouts stand in the order of the constants LAYOUT_SEARCH to
        // LAYOUT_LOADING: Start 0, Empty 1, Players 2, Answer 3. Whoever adds or moves one must
        // change the constants, too.
        var panel = Panel(
                "Panel",
                754,
                612,
                Coral,
                50,
                Field("Search", "", 569, limit: 40).Pin(0, 1, 20, -18.5f).Out(out search),
                Pressable("SearchButton", 107, 50, Green, Filling("Face").Add(Icon("Icon", Sign("search"), 37).At(0, 2)))
                    .With(new MainButton())
                    .Pin(1, 1, -20, -18.5f)
                    .Out(out searchButton),
                Filling("Layouts", layouts)
                    .Fill(11.5f, 82, 8.5f, 10)
                    .Add(
                        Nothing("Start", IconOf("friends"), startKey),
                        Nothing("Empty", IconOf("sad"), "dialog_add_friends_empty"),
                        UIRowList.Looks("Players", List),
                        UIAnswer.Looks().Out(out answer)
                    )
            )
            .Add(
                Rect("Title", 0, 0, Edged(titleKey, 30, Coral)).Top(44, 64, 10),
                SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out cancel)
            );
        return Dialog(this, panel).Out(out beside);
    }
}
