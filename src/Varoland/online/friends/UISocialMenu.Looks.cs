/*
 * Builds the frame of the social menu and adds to its panel a strip that tells of lost contact.
 * ShowSilence later switches that strip through silence and writes its words through complaint.
 * The static methods below are shared by the tabs, which build their pages, wordings and buttons
 * with them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISocialMenu
{
    [Template("Prefabs/UI/UISocialMenu")]
    static SceneObject Looks()
    {
        var menu = new UISocialMenu { complaint = Label("", 18.5f, Ink, "Bold") };
        var looks = TabMenu(menu, Coral, TAB_INBOX, static () => Badge("Badge", Rose, 24).Pin(1, 1, 5.5f, 7));
        var ground = new Shape
        {
            Style = new() { Radius = 18, Fill = Warm },
            IsPointerTarget = false,
        };
        // The panel is made by TabMenu and found by its name, so both have to agree on it.
        looks
            .Find("Panel")!
            .Add(
                Rect("Silence", 960, 40, ground)
                    .Add(
                        Icon("Sign", IconOf("Textures/Social/offline"), 30).Pin(0, 0.5f, 12),
                        Rect("Words", 0, 0, menu.complaint).Fill(50, 0, 20, 0)
                    )
                    .Pin(0.5f, 0, 0, -50)
                    .Out(out menu.silence)
            );
        return looks;
    }

    // ---- what its pages are made of ----

    /// <summary>A page with its own parts.</summary>
    public static SceneObject Page(UIMenuTab tab, params ReadOnlySpan<SceneObject> parts) =>
        Filling(tab.GetType().Name, tab).Add(Filling("Content", new CanvasGroup()).Add(parts));

    /// <summary>
    /// Its words can still change after building: UILeaderboardHeader takes the LocalizedText out
    /// of it and sets the key when the country is known.
    /// </summary>
    public static SceneObject Wording(string key) => Filling("Words", Words(key, 18.5f, Ink));

    /// <summary>A button with a picture before its words.</summary>
    public static SceneObject IconButton(string name, string key, string icon, float width, Color color) =>
        Pressable(
            name,
            width,
            53,
            color,
            Filling("Face")
                .Add(UIPlayerItem.Fading(icon, 41).Pin(0, 0.5f, 10, 2), Filling("Words", Edged(key, 20, color)).Fill(57, 0, 11.5f, 5.5f))
        );
}
