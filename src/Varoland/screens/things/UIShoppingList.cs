/*
 * Keeps one cell for each line of a customer's shopping list. SetCustomer empties the grid and
 * fills it anew; Invalidate can then be called at any time to add cells for new lines and redraw
 * the existing ones. Cells and lines are matched by position alone.
 */
namespace Varoland;

/// <summary>What a customer wants, and what it has already: a cell for every line of the list.</summary>
public sealed partial class UIShoppingList : Component
{
    Customer? customer;
    /// <summary>
    /// Kept so that cells built later get the size of the earlier ones.
    /// </summary>
    float scale = 1;

    public int Count => Object.Children.Count;

    public void SetCustomer(Customer? shown)
    {
        // Invalidate only adds cells, so those of the former customer must go first.
        Clear();
        customer = shown;
        Invalidate();
    }

    public void SetScale(float size)
    {
        scale = size;
        foreach (var cell in Cells)
            cell.SetScale(size);
    }

    public void Clear()
    {
        // Works on a copy, because destroying a cell changes the list of children.
        foreach (var cell in Object.Children.ToArray())
            cell.DestroyNow();
    }

    IEnumerable<UIShoppingListItem> Cells => Object.Children.Select(static c => c.Get<UIShoppingListItem>()!);

    /// <summary>Follows the customer; an impulse adds a cell at the end.</summary>
    public void Invalidate()
    {
        if (customer.Alive() is not { ShoppingList.Items: var items })
            return;
        // Build puts the cell under this object, which raises Count and ends the loop: 3 cells and
        // 4 lines make one more.
        while (Count < items.Length)
            Host.Templates.Build("Prefabs/UI/UIShoppingListItem", Object)!.Get<UIShoppingListItem>()!.SetScale(scale);
        foreach (var (cell, item) in Cells.Zip(items))
            Show(cell, item);
    }

    void Show(UIShoppingListItem cell, ShoppingList.Item item)
    {
        cell.SetIcon(SpriteLoader.GetInstance().TryGetProductUISprite(item.Product), UIShoppingListItem.IMAGE_PRODUCT);
        cell.SetAmount(item.Amount, item.Demand);
        cell.ImpulsiveBuy = item.IsImpulsBuyingItem;
        bool isNext = !customer!.IsDoneShopping && item.Equals(customer.CurrentItem);
        // The first match wins: a complete line shows success even if it is the current one, and
        // the current one counts as waiting even if it was checked before. A line that was
        // checked, is incomplete and is not current has failed; one never checked has no sign.
        var (icon, color) =
            item.IsComplete() ? ("success", "signal_positive")
            : isNext ? ("onhold", "signal_current")
            : item.TimesChecked <= 0 ? ("", "tertiary_dark")
            : ("failed", "signal_negative");
        // The sign for floors is a small one in a corner.
        cell.SetIcon(
            icon == "" ? null
                : icon == "failed" ? Kit.IconOf("no")
                : SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_" + icon),
            UIShoppingListItem.IMAGE_STATUS_ICON
        );
        cell.SetColor(ResourceManager.GetColor(color), UIShoppingListItem.IMAGE_TEXT_BG);
    }
}
