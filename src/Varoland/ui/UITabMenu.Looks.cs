using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UITabMenu
{
    /// <summary>A menu with a toggle for each page; one of them wears a badge.</summary>
    public static SceneObject TabMenu(UITabMenu menu, Color frame, int badgeTab, Func<SceneObject> badge)
    {
        var group = new ToggleGroup();
        var toggles = Rect("Toggles", 0, 0, group, new EqualLetters()).Fill(21, 18.5f, 92, MENU_HEIGHT - 68);
        foreach (var (i, page) in menu.Pages.Index())
        {
            var toggle = UIMainMenuToggle.Looks("Toggle" + i, page.Icon, frame, group, i == badgeTab ? badge : null);
            var rect = toggle.Rect!;
            (rect.AnchorMin, rect.AnchorMax) = (new((float)i / menu.Pages.Count, 0), new((i + 1f) / menu.Pages.Count, 1));
            (rect.SizeDelta, rect.AnchoredPosition) = (new(-10, 0), Vector2.Zero);
            toggles.Add(toggle);
            menu.Toggles.Add(toggle.Get<UIMainMenuToggle>()!);
        }
        var panel = Panel("Panel", MENU_WIDTH, MENU_HEIGHT, frame, 60, Filling("Pages").Add(Filling("Page").Out(out menu.tabParent)))
            .Add(SignButton("Cancel", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f).Out(out menu.cancel), toggles);
        return Filling(menu.GetType().Name, menu)
            .Add(Filling("Content", new CanvasGroup(), PopsUp()).Out(out menu.popUp).Add(Dusk().Out(out menu.beside), panel));
    }
}
