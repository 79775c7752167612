namespace Varoland;

/// <summary>One list of the catalogue.</summary>
public sealed partial class UIInventoryTab : UIComponent
{
    public List<UIInventoryItem> Items { get; } = [];

    /// <summary>Something in it was never looked at.</summary>
    public bool HasNew() => Items.Exists(static i => i.IsNew && !i.Entity!.Noticed);

    public void CreateItems(List<Entity> entities)
    {
        foreach (var entity in entities)
        {
            var item = Host.Templates.Build("Prefabs/UI/UIInventoryItem", Object)!.Get<UIInventoryItem>()!;
            item.Init(CanvasTag.SCREEN);
            item.SetEntity(entity);
            Items.Add(item);
        }
    }

    public override void NotifyDataSetChanged()
    {
        foreach (var item in Items)
            item.NotifyDataSetChanged();
    }
}
