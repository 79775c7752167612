/*
 * Builds the object tree of the banner and hands its parts to the fields that the rest of the
 * class fills. The parts that vary, such as stars, gain and decor, are all built here once; Begin
 * hides them for each new message and the Show methods bring back what they need.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIBanner
{
    const float WIDTH = 336;
    const float HEIGHT = 80;
    const float TEXT_LEFT = 85;
    const float LINE_TOP = 32;
    const float LINE_BOTTOM = 8;
    const float MARGIN = 12;

    /// <summary>Its place reaches to the window's edge, from where it comes.</summary>
    public static SceneObject Looks()
    {
        // Comes first, since the Out calls below write into the fields of this instance.
        var banner = new UIBanner { title = Title("", 18.5f, Deep(Teal, 0.55f)), line = Title("", 16, Deep(Teal, 0.55f)) };
        banner.title.Align = banner.line.Align = TextAlign.Left | TextAlign.Middle;
        var row = Rect("Stars", 100, 32, new Row { Spacing = 1, Align = TextAlign.Left | TextAlign.Middle }).Pin(0, 0, 84, 11);
        // One star per slot of the array, so that ShowTrophy finds an image for each level.
        for (int i = 0; i < banner.stars.Length; i++)
            row.Add(Icon("Star", IconOf("star"), 31).Out(out banner.stars[i]));
        // The line gets no place here: Begin sets it each time, further to the right when a gain
        // stands before it.
        var face = Filling("Face")
            .Add(
                Icon("Picture", null, 92).Pin(0, 0.5f, -12, 3).Out(out banner.picture),
                Rect("Title", 0, 0, banner.title).Fill(TEXT_LEFT, 5, MARGIN, 48),
                row.Out(out banner.starRow),
                Icon("Gain", null, 34).Pin(0, 0, 84, 10).Out(out banner.gain),
                Rect("Line", 0, 0, banner.line),
                Rect("Decor", 46, 40, new Shape { Style = CardStyle, IsPointerTarget = false })
                    .Pin(1, 0, -12, 9)
                    .Add(Icon("Picture", null, 36).At(0, 2).Out(out banner.decor))
                    .Out(out banner.decorCard)
            );
        var panel = Rect("Panel", WIDTH + 20, HEIGHT)
            .Pin(1, 1)
            .Add(Pressable("Button", WIDTH, HEIGHT, Teal, face).Pin(0, 0.5f).Out(out banner.button));
        return Rect("Banner", WIDTH + 20, HEIGHT, banner).Add(Filling("Content", new CanvasGroup()).Add(panel.Out(out banner.panel)));
    }
}
