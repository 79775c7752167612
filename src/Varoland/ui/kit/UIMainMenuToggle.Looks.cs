/*
 * Builds the objects of a tab toggle: a ground that carries the Toggle and, on it, one complete
 * look for each state, made by Tab. Looks and Tab fill the arrays by the same index, NORMAL or
 * FOCUSED, and SetFocused later switches between those entries.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenuToggle
{
    public static SceneObject Looks(string name, string icon, Color frame, ToggleGroup group, Func<SceneObject>? badge)
    {
        var toggle = new UIMainMenuToggle();
        var ground = new Shape
        {
            Style = new() { Radius = 13, Fill = Deep(frame, 0.2f) },
        };
        var made = Rect(name, 0, 0, ground, new Toggle { Group = group }, toggle);
        for (int look = NORMAL; look <= FOCUSED; look++)
        {
            made.Add(toggle.Tab(icon, look));
            if (badge == null)
                continue;
            // badge() runs once for each look, so each has its own badge object and text. Without
            // a badge both arrays keep their nulls, which HasTag relies on.
            toggle.looks[look].Add(badge().Out(out toggle.badges[look]).Out(out LocalizedText text));
            toggle.badgeTexts[look] = text;
        }
        return made;
    }

    SceneObject Tab(string icon, int look)
    {
        bool isOn = look == FOCUSED;
        var words = titles[look] = Words("", 18.5f, isOn ? Ink : Color.White);
        (words.Wrap, words.MinSize) = (false, 13);
        var ground = new Shape
        {
            Style = new() { Radius = 13, Fill = isOn ? Color.Parse("FFFDF8") : Color.Clear },
            IsPointerTarget = false,
        };
        var made = Filling(isOn ? "Focused" : "Normal", ground)
            .Fill(0, 0, 0, isOn ? -11.5f : 0)
            .Add(Filling("Title", words).Fill(43, 0, 9, isOn ? 11.5f : 0), Icon("Icon", IconOf(icon), 33).Pin(0, 1, 7, -8.5f));
        // Only the normal look is active at first, in line with Focused being false.
        made.Active = !isOn;
        return looks[look] = made;
    }
}
