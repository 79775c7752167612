/*
 * Builds the scene objects of two choosers, a list of rows with names and a grid of bare flags.
 * Select and Icons each put one sample item into their container and pass it to Chooser, which
 * sets it in a titled panel with a confirm button. Both samples come from Item, so they share the
 * button, the LanguageItem and the selection frame.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Choosers of language and country.</summary>
static class LanguageTemplates
{
    [Template("Prefabs/UI/UIDialogLanguageSelect")]
    static SceneObject Select()
    {
        var list = List("Countries", 7);
        // Rows belong in the list's "Content" child, not in the list itself.
        list.Find("Content")!.Add(SceneObject.Of(Country));
        return Chooser(new UIDialogLanguageSelect(), 441, 661, list);
    }

    [Template("Prefabs/UI/UIDialogLanguageSelectIcons")]
    static SceneObject Icons() =>
        Chooser(
            new UIDialogLanguageSelectIcons(),
            640,
            498,
            Filling(
                    "Flags",
                    new Grid
                    {
                        CellSize = new Vector2(91, 74),
                        Spacing = new Vector2(5.5f, 5.5f),
                        Align = TextAlign.Center | TextAlign.Middle,
                    }
                )
                .Add(SceneObject.Of(Flag))
        );

    /// <summary>
    /// The last inset of the choices, 91, keeps them clear of the button at the bottom of the
    /// panel.
    /// </summary>
    static SceneObject Chooser(UIDialog dialog, float width, float height, SceneObject choices) =>
        Dialog(
            dialog,
            Panel("Panel", width, height, Teal, 54, choices.Fill(14, 11.5f, 10, 91))
                .Add(
                    Rect("Title", 0, 0, Edged("dialog_language_title", 28, Teal)).Top(47, 21, 8.5f),
                    Wide("Yes", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 28)
                )
        );

    /// <summary>
    /// The name is empty until a key is set. It starts at 95, past the flag, which ends at 17 + 60
    /// = 77.
    /// </summary>
    public static SceneObject Country()
    {
        var name = Words("", 21, Ink);
        name.Align = TextAlign.Left | TextAlign.Middle;
        return Item(0, 65)
            .With(new LayoutElement { Height = 65 })
            .Add(Icon("Flag", null, 60).Pin(0, 0.5f, 17, 1.5f), Filling("Name", name).Fill(95, 3, 17, 5.5f));
    }

    /// <summary>
    /// Has the size of the grid's cell, 91 by 74, and no name.
    /// </summary>
    static SceneObject Flag() => Item(91, 74).Add(Icon("Flag", null, 65).At(0, 2));

    /// <summary>
    /// The selector covers the whole item, so it must not be a pointer target, or it would take the
    /// clicks meant for the button.
    /// </summary>
    static SceneObject Item(float width, float height) =>
        Rect("Item", width, height, new Shape { Style = CardStyle }, new Button(), new LanguageItem())
            .Add(
                Filling(
                        "Selector",
                        new Image
                        {
                            Style = new()
                            {
                                Radius = 17,
                                Border = 4.5f,
                                BorderColor = Green,
                                Fill = Green.WithAlpha(0.16f),
                            },
                            IsPointerTarget = false,
                        }
                    )
                    .Fill(0, 0, 0, 3.5f)
            );
}
