using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class ListView
{
    const float WIDTH = 356;

    public static SceneObject Looks()
    {
        var view = new ListView();
        var pages = Rect(
                "Content",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = GAP,
                    Padding = new(SHADOW_ROOM, 0, SHADOW_ROOM, 0),
                }
            )
            .Top(0)
            .Add(SceneObject.Of(StoreEntry.Looks).Out(out view.template));
        var list = Rect(
                "Stores",
                WIDTH,
                0,
                new Shape { Style = new() { Fill = Color.Clear } },
                new Clip(),
                new ScrollView { Content = pages.Rect },
                view.storeView
            )
            .Add(pages);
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
