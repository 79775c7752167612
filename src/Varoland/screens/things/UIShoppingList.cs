namespace Varoland;

/// <summary>What a customer wants, and what it has already: a cell for every line of the list.</summary>
public sealed class UIShoppingList : Component
{
    Customer? customer;
    float scale = 1;

    public int Count => Object.Children.Count;

    public void SetCustomer(Customer? shown)
    {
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
        foreach (var cell in Object.Children.ToArray())
            cell.DestroyNow();
    }

    IEnumerable<UIShoppingListItem> Cells => Object.Children.Select(static c => c.Get<UIShoppingListItem>()!);

    /// <summary>Follows the customer; an impulse adds a cell at the end.</summary>
    public void Invalidate()
    {
        if (customer.Alive() is not { ShoppingList.Items: var items })
            return;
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
        var (icon, color) =
            item.IsComplete() ? ("success", "signal_positive")
            : isNext ? ("onhold", "secondary_normal")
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

/// <summary>A product with an amount below it, and what has become of the wish.</summary>
public sealed class UIShoppingListItem : Component
{
    public const int IMAGE_PRODUCT_BG = 0;
    public const int IMAGE_PRODUCT = 1;
    public const int IMAGE_STATUS_ICON = 2;
    public const int IMAGE_TEXT_BG = 3;
    public const int IMAGE_IMPULSIVE_BUY = 4;

    List<Image>? images;
    Text? text;

    public int Amount { get; private set; }
    public List<Image> Images => images ??= AllBelow<Image>(inactive: true);
    public Text Text => text ??= Below<Text>(inactive: true)!;
    public Image Icon => Images[IMAGE_PRODUCT];

    public bool ImpulsiveBuy
    {
        get => Images[IMAGE_IMPULSIVE_BUY].Object.IsActiveInHierarchy;
        set => Images[IMAGE_IMPULSIVE_BUY].Object.Active = value;
    }

    /// <summary>Without a picture there is nothing to see.</summary>
    public void SetIcon(Picture? icon, int image)
    {
        Images[image].Picture = icon;
        Images[image].Object.Active = icon != null;
    }

    public void SetColor(Color color, int image) => Images[image].Color = color;

    public void SetText(string value) => Text.Value = value;

    public void SetAmount(int amount, int capacity)
    {
        Amount = amount;
        SetText(capacity <= 0 ? $"{amount}x" : $"{amount} / {capacity}");
    }

    public void AddAmount(int amount) => SetText((Amount += amount).ToString(System.Globalization.CultureInfo.CurrentCulture));

    public void SetScale(float scale) => Object.LocalScale = new(scale, scale, scale);
}
