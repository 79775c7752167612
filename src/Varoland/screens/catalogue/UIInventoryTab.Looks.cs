using static Engine.Building;

namespace Varoland;

partial class UIInventoryTab
{
    [Template("Prefabs/UI/UIInventoryTab")]
    static SceneObject Looks()
    {
        var column = new Column
        {
            Stretch = true,
            Spacing = 11.5f,
            Padding = new(11.5f, 7, 11.5f, 7),
        };
        return Rect("UIInventoryTab", 0, 0, new CanvasGroup(), column, new SizeFitter { Height = true }, new UIInventoryTab()).Top(0);
    }
}
