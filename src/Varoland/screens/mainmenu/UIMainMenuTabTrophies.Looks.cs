/*
 * Builds the trophy tab: a grid of two rows that scrolls sideways in a view, with a step button on
 * either side. The grid starts empty, and Init later adds the trophy items to tab.list.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenuTabTrophies
{
    /// <summary>Wide enough for the shadows of two cards: what lies beyond half of it belongs to the next page.</summary>
    const float GAP = 20;
    const float ROW_GAP = 10;
    /// <summary>
    /// Kept free on both sides for the step buttons: 5.5 from the edge plus 42 of width makes 47.5,
    /// which leaves 2 to the view.
    /// </summary>
    const float ASIDE = 49.5f;

    [Template("Prefabs/UI/UIMainMenuTabTrophies")]
    static SceneObject Looks()
    {
        var tab = new UIMainMenuTabTrophies();
        // Half a gap of padding at both ends gives each column the width of a card plus GAP, so
        // the outer columns measure the same as the inner ones.
        var grid = new Grid
        {
            CellSize = new(UITrophyItem.WIDTH, UITrophyItem.HEIGHT),
            Spacing = new(GAP, ROW_GAP),
            Rows = 2,
            Padding = new(GAP / 2, 5.5f, GAP / 2, 5.5f),
        };
        tab.list = Rect("Trophies", 0, 0, grid, new SizeFitter { Width = true, Height = true }).Pin(0, 1);
        var view = new ScrollView
        {
            Content = tab.list.Rect,
            Horizontal = true,
            Vertical = false,
        };
        tab.pager = new HorizontalScrollSnap();
        return Filling("UIMainMenuTabTrophies", tab)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Sliding("View", view, tab.list, 14).With(tab.pager).Fill(ASIDE, 4.5f, ASIDE, 3),
                        SignButton("Earlier", "left", 42, Sky).Pin(0, 0.5f, 5.5f).Out(out tab.earlier),
                        SignButton("Later", "right", 42, Sky).Pin(1, 0.5f, -5.5f).Out(out tab.later)
                    )
            );
    }
}
