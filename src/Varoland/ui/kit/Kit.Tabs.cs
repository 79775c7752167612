using static Engine.Building;

namespace Varoland;

// Large menus with a page behind each tab.
static partial class Kit
{
    public const float MenuWidth = 996;
    public const float MenuHeight = 640;

    /// <summary>A menu with a tab for each icon; one of them wears a badge.</summary>
    public static SceneObject TabMenu(UITabMenu menu, Color frame, string[] icons, int badgeTab, Func<SceneObject> badge)
    {
        var panel = Panel("Panel", MenuWidth, MenuHeight, frame, 60);
        panel.Find("Sheet")!.Add(Filling("Pages").Add(Filling("Page")));
        var group = new ToggleGroup();
        var toggles = Rect("Toggles", 0, 0, group).Fill(21, 18.5f, 92, MenuHeight - 68);
        foreach (var (i, icon) in icons.Index())
        {
            var toggle = Rect(
                "Toggle" + i,
                0,
                0,
                new Shape
                {
                    Style = new() { Radius = 13, Fill = Deep(frame, 0.2f) },
                },
                new Toggle { Group = group },
                new UIMainMenuToggle()
            );
            foreach (bool isOn in new[] { false, true })
            {
                var look = TabLook(icon, isOn);
                if (i == badgeTab)
                    look.Add(badge());
                toggle.Add(look);
            }
            var rect = toggle.Rect!;
            (rect.AnchorMin, rect.AnchorMax) = (new((float)i / icons.Length, 0), new((i + 1f) / icons.Length, 1));
            (rect.SizeDelta, rect.AnchoredPosition) = (new(-10, 0), Vector2.Zero);
            toggles.Add(toggle);
        }
        panel.Add(SignButton("Cancel", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f), toggles);
        return Filling(menu.GetType().Name, menu).Add(Filling("Content", new CanvasGroup(), PopsUp()).Add(Dusk(), panel));
    }

    static SceneObject TabLook(string icon, bool isOn)
    {
        var words = Words("", 18.5f, isOn ? Ink : Color.White);
        (words.Wrap, words.MinSize) = (false, 13);
        var look = Filling(
                isOn ? "Focused" : "Normal",
                new Shape
                {
                    Style = new() { Radius = 13, Fill = isOn ? Color.Parse("FFFDF8") : Color.Clear },
                    IsPointerTarget = false,
                }
            )
            .Fill(0, 0, 0, isOn ? -11.5f : 0)
            .Add(Filling("Title", words).Fill(43, 0, 7, isOn ? 11.5f : 0), Icon("Icon", IconOf(icon), 33).Pin(0, 1, 7, -8.5f));
        look.Active = !isOn;
        return look;
    }
}
