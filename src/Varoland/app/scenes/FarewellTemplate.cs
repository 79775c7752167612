using static Engine.Building;
using static Varoland.DialogTemplates;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The notice that says goodbye.</summary>
static class FarewellTemplate
{
    [Template("Prefabs/UI/Farewell")]
    static SceneObject Farewell()
    {
        LocalizedText title = Edged("farewell_title", 42, Grape),
            body = Words("farewell_body", 28, Ink, "Bold"),
            label = Words("farewell_label", 26, Ink);
        label.Align = TextAlign.Left | TextAlign.Middle;
        var tick = new Image { KeepAspect = true, IsPointerTarget = false };
        var box = Rect("CheckBox", 620 * Px, 64 * Px, new Shape { Style = new() { Fill = Color.Clear } }, new Button())
            .Add(
                Rect(
                        "Box",
                        54 * Px,
                        54 * Px,
                        new Shape
                        {
                            Style = new()
                            {
                                Radius = 14 * Px,
                                Fill = Color.White,
                                Border = 4 * Px,
                                BorderColor = Grape,
                            },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 0.5f)
                    .Add(Filling("Tick", tick).Fill(4 * Px, 4 * Px, 4 * Px, 4 * Px)),
                Filling("Label", label).Fill(74 * Px, 0, 0, 0)
            );
        var close = Wide("Close", "check", Green);
        var screen = Filling("Notice")
            .Add(
                Dusk(),
                Panel(
                        "Panel",
                        980,
                        680,
                        Grape,
                        70,
                        Filling("Text", body).Fill(44 * Px, 30 * Px, 44 * Px, 232 * Px),
                        box.Pin(0.5f, 0, 0, 150 * Px),
                        close.Pin(0.5f, 0, 0, 28 * Px)
                    )
                    .Add(Rect("Title", 0, 0, title).Top(62 * Px, 30 * Px, 12 * Px))
            );
        var notice = new TestNewTranslations
        {
            InformationScreen = screen,
            WarningText = title,
            InformationalText = body,
            DontShowAgainText = label,
            CheckBox = tick,
            CheckBoxChecked = IconOf("check"),
            CheckBoxUnchecked = null,
        };
        box.Get<Button>()!.Clicked += notice.ButtonClicked;
        close.Get<Button>()!.Clicked += notice.CloseForGoodScreen;
        return Filling("Farewell", notice).Add(screen);
    }
}
