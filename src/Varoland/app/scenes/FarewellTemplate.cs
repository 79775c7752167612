using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The notice that says goodbye.</summary>
static class FarewellTemplate
{
    [Template("Prefabs/UI/Farewell")]
    static SceneObject Farewell()
    {
        LocalizedText title = Edged("farewell_title", 30, Grape),
            body = Words("farewell_body", 23, Ink, "Bold"),
            label = Words("farewell_label", 18.5f, Ink);
        var tick = new Image { KeepAspect = true, IsPointerTarget = false };
        var box = Rect(
                "CheckBox",
                441,
                46,
                new Shape { Style = new() { Fill = Color.Clear } },
                new Button(),
                new Row { Spacing = 14, Align = TextAlign.Center | TextAlign.Middle }
            )
            .Add(
                Rect(
                        "Box",
                        38,
                        38,
                        new Shape
                        {
                            Style = new()
                            {
                                Radius = 10,
                                Fill = Color.White,
                                Border = 3,
                                BorderColor = Grape,
                            },
                            IsPointerTarget = false,
                        }
                    )
                    .Add(Filling("Tick", tick).Fill(3, 3, 3, 3)),
                Rect("Label", 0, 38, label, new SizeFitter { Width = true })
            );
        var close = Wide("Close", "check", Green);
        var screen = Filling("Notice")
            .Add(
                Dusk(),
                Panel(
                        "Panel",
                        620,
                        370,
                        Grape,
                        50,
                        Filling("Text", body).Fill(31, 21, 31, 165),
                        box.Pin(0.5f, 0, 0, 107),
                        close.Pin(0.5f, 0, 0, 20)
                    )
                    .Add(Rect("Title", 0, 0, title).Top(44, 21, 8.5f))
            );
        var notice = new TestNewTranslations
        {
            InformationScreen = screen,
            CheckBox = tick,
            CheckBoxChecked = IconOf("check"),
            CheckBoxUnchecked = null,
        };
        box.Get<Button>()!.Clicked += notice.ButtonClicked;
        close.Get<Button>()!.Clicked += notice.CloseForGoodScreen;
        return Filling("Farewell", notice).Add(screen);
    }
}
