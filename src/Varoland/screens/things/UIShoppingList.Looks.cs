/*
 * Builds the scrolling grid of a shopping list. Cell height and column count come from
 * UIStickyShoppingList, the width from the caller, and the grid starts without cells, since
 * UIShoppingList adds them for its customer.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIShoppingList
{
    /// <summary>A list of cells, three in a row, that can be pulled.</summary>
    public static SceneObject Wishes(float cell)
    {
        var list = Rect(
                "List",
                0,
                0,
                new Grid
                {
                    CellSize = new(cell, UIStickyShoppingList.SHOPPING_LIST_ITEM_HEIGHT),
                    Columns = UIStickyShoppingList.SHOPPING_LIST_COLUMN_COUNT,
                    Align = TextAlign.Center | TextAlign.Top,
                },
                new SizeFitter { Height = true },
                new UIShoppingList()
            )
            .Top(0);
        // The list grows with its rows, so it is wrapped in a sliding area.
        return Sliding("Wishes", list);
    }
}
