/*
 * Lays out a menu tab whose sheets stand in a row and scroll sideways behind a clipped window.
 * Page makes one sheet with its title; Paged joins the sheets with the pager and the two step
 * buttons. Sheets and window share the same width and height, so that one sheet fills the view.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIPagedTab
{
    /// <summary>
    /// The 142 taken off leave 71 on each side of a centred pager; a step button needs 5.5 + 51 =
    /// 56.5 of that.
    /// </summary>
    protected const float PAGE_WIDTH = MENU_WIDTH - 142;
    protected const float PAGE_HEIGHT = MENU_HEIGHT - 135;

    /// <summary>One of several sheets side by side.</summary>
    public static SceneObject Page(string name, string titleKey, params ReadOnlySpan<SceneObject> parts) =>
        Rect(name, PAGE_WIDTH, PAGE_HEIGHT).Add(Rect("Title", 0, 0, Words(titleKey, 31, Grape, "Black")).Top(50, 28, 14)).Add(parts);

    /// <summary>
    /// The caller creates the tab, so the tree gets the name of the concrete class, and Pager and
    /// both buttons are set before Init uses them.
    /// </summary>
    protected static SceneObject Paged(UIPagedTab tab, params ReadOnlySpan<SceneObject> sheets)
    {
        // Row and content grow with the sheets, which gives the scroll view the full width to move
        // over.
        var row = Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true }).Add(sheets);
        var pages = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1).Add(row);
        var view = new ScrollView
        {
            Content = pages.Rect,
            Horizontal = true,
            Vertical = false,
        };
        tab.Pager = new SnappingScrollbar();
        return Filling(tab.GetType().Name, tab)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Rect(
                                "Pager",
                                PAGE_WIDTH,
                                PAGE_HEIGHT,
                                new Shape { Style = new() { Fill = Color.Clear } },
                                new Clip(),
                                view,
                                tab.Pager
                            )
                            .Add(pages),
                        SignButton("Earlier", "left", 51, Sky).Pin(0, 0.5f, 5.5f).Out(out tab.earlier),
                        SignButton("Later", "right", 51, Sky).Pin(1, 0.5f, -5.5f).Out(out tab.later)
                    )
            );
    }
}
