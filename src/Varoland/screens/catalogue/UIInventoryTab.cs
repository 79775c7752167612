namespace Varoland;

/// <summary>One list of the catalogue.</summary>
public sealed partial class UIInventoryTab : UIComponent
{
    public event UIInventoryMenu.OnMenuItemEventListener? OnTabItemClickEvent;
    public event UIInventoryMenu.OnMenuItemEventListener? OnTabItemUpgradeClickEvent;

    public List<UIInventoryItem> Items { get; } = [];

    /// <summary>Something in it was never looked at.</summary>
    public bool HasNew() => Items.Exists(static i => i.IsNew && !i.Entity!.Noticed);

    public void CreateItems(List<Entity> entities)
    {
        foreach (var entity in entities)
        {
            var item = Host.Templates.Build("Prefabs/UI/UIInventoryItem", Object)!.Get<UIInventoryItem>()!;
            item.Init(CanvasTag.SCREEN);
            item.SetEntity(entity, Items.Count);
            item.OnItemClickEvent += (which, position) => OnTabItemClickEvent?.Invoke(which, position);
            item.OnItemUpgradeClickEvent += (which, position) => OnTabItemUpgradeClickEvent?.Invoke(which, position);
            Items.Add(item);
        }
    }

    public override void NotifyDataSetChanged()
    {
        foreach (var item in Items)
            item.NotifyDataSetChanged();
    }
}
