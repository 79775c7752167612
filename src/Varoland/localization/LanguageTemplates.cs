using static Engine.Building;
using static Varoland.DialogTemplates;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Choosers of language and country.</summary>
static class LanguageTemplates
{
    [Template("Prefabs/UI/UIDialogLanguageSelect")]
    static SceneObject Select()
    {
        var list = List("Countries", 10);
        list.Find("Content")!.Add(SceneObject.Of(Country));
        return Chooser(new UIDialogLanguageSelect(), 620, 930, list);
    }

    [Template("Prefabs/UI/UIDialogLanguageSelectIcons")]
    static SceneObject Icons() =>
        Chooser(
            new UIDialogLanguageSelectIcons(),
            900,
            700,
            Filling(
                    "Flags",
                    new Grid
                    {
                        CellSize = new Vector2(128, 104) * Px,
                        Spacing = new Vector2(8, 8) * Px,
                        Align = TextAlign.Center | TextAlign.Middle,
                    }
                )
                .Add(SceneObject.Of(Flag))
        );

    static SceneObject Chooser(UIDialog dialog, float width, float height, SceneObject choices) =>
        Dialog(
            dialog,
            Panel("Panel", width, height, Teal, 76, choices.Fill(20 * Px, 16 * Px, 14 * Px, 128 * Px))
                .Add(
                    Rect("Title", 0, 0, Edged("dialog_language_title", 40, Teal)).Top(66 * Px, 30 * Px, 12 * Px),
                    Wide("Yes", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 40 * Px)
                )
        );

    public static SceneObject Country()
    {
        var name = Words("", 30, Ink);
        name.Align = TextAlign.Left | TextAlign.Middle;
        return Item(0, 92)
            .With(new LayoutElement { Height = 92 * Px })
            .Add(Icon("Flag", null, 84).Pin(0, 0.5f, 24 * Px, 2 * Px), Filling("Name", name).Fill(134 * Px, 4 * Px, 24 * Px, 8 * Px));
    }

    static SceneObject Flag() => Item(128, 104).Add(Icon("Flag", null, 92).At(0, 3 * Px));

    static SceneObject Item(float width, float height) =>
        Rect("Item", width * Px, height * Px, new Shape { Style = CardStyle }, new Button(), new LanguageItem())
            .Add(
                Filling(
                        "Selector",
                        new Image
                        {
                            Style = new()
                            {
                                Radius = 24 * Px,
                                Border = 6 * Px,
                                BorderColor = Green,
                                Fill = Green.WithAlpha(0.16f),
                            },
                            IsPointerTarget = false,
                        }
                    )
                    .Fill(0, 0, 0, 5 * Px)
            );
}
