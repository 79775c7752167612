using static Engine.Building;

namespace Varoland;

// Large menus with a page behind each tab. Sizes are pixels of the style guide.
static partial class Kit
{
    public const float MenuWidth = 1400;
    public const float MenuHeight = 900;

    /// <summary>A menu with a tab for each icon; one of them wears a badge.</summary>
    public static SceneObject TabMenu(UITabMenu menu, Color frame, string[] icons, int badgeTab, Func<SceneObject> badge)
    {
        var panel = Panel("Panel", MenuWidth, MenuHeight, frame, 84);
        panel.Find("Sheet")!.Add(Filling("Pages").Add(Filling("Page")));
        var group = new ToggleGroup();
        var toggles = Rect("Toggles", 0, 0, group).Fill(30 * Px, 26 * Px, 130 * Px, (MenuHeight - 96) * Px);
        foreach (var (i, icon) in icons.Index())
        {
            var toggle = Rect(
                "Toggle" + i,
                0,
                0,
                new Shape
                {
                    Style = new() { Radius = 18 * Px, Fill = Deep(frame, 0.2f) },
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
            (rect.SizeDelta, rect.AnchoredPosition) = (new(-14 * Px, 0), Vector2.Zero);
            toggles.Add(toggle);
        }
        panel.Add(SignButton("Cancel", "close", 72, Close).Pin(1, 1, -16 * Px, -12 * Px), toggles);
        return Filling(menu.GetType().Name, menu).Add(Filling("Content", new CanvasGroup(), DialogTemplates.PopsUp()).Add(Dusk(), panel));
    }

    static SceneObject TabLook(string icon, bool isOn)
    {
        var words = Words("", 26, isOn ? Ink : Color.White);
        (words.Wrap, words.MinSize) = (false, 18 * Px);
        var look = Filling(
                isOn ? "Focused" : "Normal",
                new Shape
                {
                    Style = new() { Radius = 18 * Px, Fill = isOn ? Color.Parse("FFFDF8") : Color.Clear },
                    IsPointerTarget = false,
                }
            )
            .Fill(0, 0, 0, isOn ? -16 * Px : 0)
            .Add(
                Filling("Title", words).Fill(60 * Px, 0, 10 * Px, isOn ? 16 * Px : 0),
                Icon("Icon", IconOf(icon), 46).Pin(0, 1, 10 * Px, -12 * Px)
            );
        look.Active = !isOn;
        return look;
    }
}
