using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIInventoryMenu
{
    const float WIDTH = 435;

    [Template("Prefabs/UI/UIInventoryMenu")]
    static SceneObject Looks()
    {
        var menu = new UIInventoryMenu { scrollView = new() };
        var panel = menu.panel = Panel(
            "Panel",
            WIDTH,
            0,
            Teal,
            107,
            Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip { Radius = 14 }, menu.scrollView)
                .Fill(0, 4.5f, 0, 4.5f)
        );
        var rect = panel.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(WIDTH, -14), new(0, 0));
        var title = Words("ui_inventory_menu_title", 31, Color.White, "Black");
        (title.Outline, title.OutlineColor, title.Align) = (0.08f, Deep(Teal, 0.6f), TextAlign.Left | TextAlign.Middle);
        panel.Add(
            Icon("Hammer", IconOf("build"), 53).Pin(0, 1, 14, -7),
            Rect("Title", 256, 43, title).Pin(0, 1, 74, -13),
            SignButton("Close", "close", 48, Close).Pin(1, 1, -13, -10).Out(out menu.close),
            menu.Tabs()
        );
        return Filling("UIInventoryMenu", menu).Add(Filling("Content", new CanvasGroup(), new Magnified { Most = 1.25f }).Add(panel));
    }

    SceneObject Tabs()
    {
        var group = new ToggleGroup();
        string[] icons = ["shelf", "heart", "boost"];
        var row = Rect("Toggles", 0, 41, group, new EqualLetters()).Top(41, 17, 75);
        foreach (var (i, icon) in icons.Index())
        {
            var toggle = new UIInventoryToggle();
            row.Add(Tab("Toggle" + i, icon, "ui_inventory_toggle_" + (i + 1), Teal, group, i, icons.Length).With(toggle));
            toggles.Add(toggle);
        }
        return row;
    }
}
