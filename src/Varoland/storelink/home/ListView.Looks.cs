/*
 * Builds the list view with its search field and map, and hands the view the parts it works with
 * later. The view is created first, so that Out can store the entry template and the empty notice
 * in its fields while the tree grows.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class ListView
{
    const float WIDTH = 356;

    public static SceneObject Looks()
    {
        var view = new ListView();
        var list = UISocialMenuTabHomeBranch
            .Entries("Stores", SceneObject.Of(StoreEntry.Looks).Out(out view.template))
            .With(view.storeView);
        var search = Field("Search", "", WIDTH, limit: 40, hintKey: "homebranch_search").With(new Search());
        return Filling("List", view)
            .Add(
                search.Pin(0, 1, 17, -17),
                UISocialMenuTabHomeBranch.AtLeft(list, WIDTH, 80, SHADOW_ROOM),
                UISocialMenuTabHomeBranch
                    .AtLeft(Nothing("Nothing", IconOf("pin"), "homebranch_search_empty"), WIDTH, 80)
                    .Out(out view.nothing),
                MapView.Looks("Map").Fill(WIDTH + 34, 17, 17, 17)
            );
    }
}
