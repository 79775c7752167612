/*
 * Builds the market tab and hands its working parts to the component. Looks creates the component
 * first, then stores controls in its fields through Out as the tree is put together. Items does
 * the same for the two arrays of upgrade cells. The logic in the other half of the class relies on
 * these fields and on the order of the cells.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenuTabMarket
{
    [Template("Prefabs/UI/UIMainMenuTabMarket")]
    static SceneObject Looks()
    {
        var tab = new UIMainMenuTabMarket();
        var column = new Column
        {
            Stretch = true,
            Spacing = 10,
            Padding = new(14),
        };
        // The icons follow the order of STRUCTURE_TYPES, since a cell is matched to its type by
        // index alone. The group icons run from 1 to GroupCount, so cell 0 shows icon 1 and stands
        // for the product group with value 1.
        var left = Rect("Left", 0, 0, column, new SizeFitter { Height = true })
            .Top(0)
            .Add(
                Head("ui_main_menu_market_name"),
                Field("Name", "", 455, limit: 24).With(new LayoutElement { Height = 50 }).Out(out tab.inputField),
                Head("ui_main_menu_market_structures").Add(Done().Out(out tab.structuresDone)),
                Items("Structures", tab.structures, ["register", "cart", "pin", "truck", "staff"]),
                Head("ui_main_menu_market_groups").Add(Done().Out(out tab.groupsDone)),
                Items(
                    "Groups",
                    tab.groups,
                    [.. Enumerable.Range(1, GroupCount).Select(static i => "Textures/UI/ui_btn_action_product_group_" + i)]
                )
            );
        // The list stops 334 short of the right edge, where the required resources stand above the
        // upgrade button.
        return Filling("UIMainMenuTabMarket", tab)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Sliding("View", left).Fill(0, 0, 334, 0).Out(out tab.scrollView),
                        UIRequiredResourcePanel.Resources().Pin(1, 1, -17, -17).Out(out tab.resources),
                        UIMarketUpgradeButton.Looks().Pin(1, 0, -17, 18.5f).Out(out tab.upgradeButton)
                    )
            );
    }

    static SceneObject Head(string key)
    {
        var words = Words(key, 18.5f, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect("Head", 0, 24, words, new LayoutElement { Height = 24 });
    }

    /// <summary>How many of them are up to date.</summary>
    static SceneObject Done()
    {
        var number = Label("", 18.5f, Ink);
        number.Align = TextAlign.Right | TextAlign.Middle;
        return Rect("Done", 90, 24, number).Pin(1, 0.5f, -6, 0);
    }

    /// <summary>
    /// Fills the caller's array as it builds the cells. There must be as many icons as places in
    /// it: one more would run past the end, one fewer would leave a null that Init and OnResume
    /// then trip over.
    /// </summary>
    static SceneObject Items(string name, UIMarketUpgradeItem[] items, string[] icons)
    {
        var cells = new Grid
        {
            CellSize = new(UIMarketUpgradeItem.SIDE),
            Spacing = new(9.5f),
            Columns = 7,
        };
        var grid = Rect(name, 0, 0, cells, new SizeFitter { Height = true });
        foreach (var (i, icon) in icons.Index())
            grid.Add(UIMarketUpgradeItem.Looks(icon).Out(out items[i]));
        return grid;
    }
}
