using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISocialMenuTabHomeBranch
{
    /// <summary>Between the stores of a list.</summary>
    public const float GAP = 2;

    [Template("Prefabs/UI/UISocialMenuTabHomeBranch")]
    static SceneObject Looks()
    {
        var tab = new UISocialMenuTabHomeBranch();
        return UISocialMenu.Page(
            tab,
            ListView.Looks().Out(out tab.listView).Out(out tab.searchBox).Out(out tab.map).Out(out tab.groupMarkers),
            Loading().Out(out tab.loadingView),
            RankView.Looks().Out(out tab.rankView),
            Failure().Add(Rect("Again", 0, 71).Add(SignButton("Retry", "turn", 60, Green).Out(out tab.retry))).Out(out tab.errorView)
        );
    }

    /// <summary>Hangs something along the left edge, from so far down on.</summary>
    public static SceneObject AtLeft(SceneObject what, float width, float down, float aside = 0)
    {
        var rect = what.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(width + 2 * aside, -(down + 17)), new(17 - aside, (17 - down) / 2));
        return what;
    }

    /// <summary>Copies of one entry below each other, as many as there are stores.</summary>
    public static SceneObject Entries(string name, SceneObject entry)
    {
        var column = new Column
        {
            Stretch = true,
            Spacing = GAP,
            Padding = new(SHADOW_ROOM, 0, SHADOW_ROOM, 0),
        };
        return Sliding(name, Rect("Content", 0, 0, column).Top(0).Add(entry));
    }
}
