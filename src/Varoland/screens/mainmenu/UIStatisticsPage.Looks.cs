/*
 * Holds what the pages of numbers share: the key prefix, the age groups with their colours, and
 * builders for a page, a legend dot and the view buttons. Sheet wraps the parts of a page under
 * its title. Views also stores the choices that Init and OnResume use, so a derived page has to
 * call it while it is built.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// Children, adults and seniors have a colour each on all pages of numbers.
partial class UIStatisticsPage
{
    public const string KEY = "ui_main_menu_statistics_";
    public const int AGE_COUNT = 3;

    /// <summary>
    /// The position here is also the index of the group's bar, line and icon, and the arrays for
    /// these have AGE_COUNT slots.
    /// </summary>
    public static readonly (string Name, Color Color)[] Ages =
    [
        ("young", Color.Parse("FF9B4A")),
        ("adult", Color.Parse("2FB7B5")),
        ("elder", Grape),
    ];

    public static SceneObject Sheet(string title, UIComponent page, params ReadOnlySpan<SceneObject> parts) =>
        UIPagedTab.Page(page.GetType().Name, KEY + title).With(page).Add(Filling("Content", new CanvasGroup()).Add(parts));

    public static Text Left(Text text)
    {
        text.Align = TextAlign.Left | TextAlign.Middle;
        return text;
    }

    public static SceneObject Dot(Color color, float side)
    {
        var style = new ShapeStyle
        {
            Radius = side / 2,
            Fill = color,
            Border = 3,
            BorderColor = Color.White,
        };
        return Rect("Dot", side, side, new Shape { Style = style, IsPointerTarget = false });
    }

    protected SceneObject Views(params string[] keys) =>
        Choices("Choices", 185, [.. keys.Select(static k => Filling("Words", Words(KEY + "button_" + k, 20, Ink)))])
            .Pin(0.5f, 0, 0, 24)
            .Out(out choices);
}
