using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class TestNewTranslations
{
    [Template("Prefabs/UI/Farewell")]
    static SceneObject Looks()
    {
        var notice = new TestNewTranslations
        {
            title = Edged("farewell_title", 30, Grape),
            text = Words("farewell_body", 23, Ink, "Bold"),
            label = Words("farewell_label", 18.5f, Ink),
        };
        var panel = Panel(
                "Panel",
                620,
                370,
                Grape,
                50,
                Filling("Text", notice.text).Fill(31, 21, 31, 165),
                notice.CheckBox().Pin(0.5f, 0, 0, 107),
                Wide("Close", "check", Green).Pin(0.5f, 0, 0, 20).Out(out notice.close)
            )
            .Add(Rect("Title", 0, 0, notice.title).Top(44, 21, 8.5f));
        return Filling("Farewell", notice).Add(Filling("Notice").Add(Dusk(), panel).Out(out notice.screen));
    }

    /// <summary>Countries have more to say.</summary>
    void MakeRoom()
    {
        text.FontSize = 20;
        screen.Find("Panel")!.Rect!.SizeDelta = new(697, 484);
    }

    SceneObject CheckBox()
    {
        var frame = new Shape
        {
            Style = new()
            {
                Radius = 10,
                Fill = Color.White,
                Border = 3,
                BorderColor = Grape,
            },
            IsPointerTarget = false,
        };
        tick = new()
        {
            KeepAspect = true,
            IsPointerTarget = false,
            Color = Grape,
        };
        var row = new Row { Spacing = 14, Align = TextAlign.Center | TextAlign.Middle };
        return Rect("CheckBox", 441, 46, new Shape { Style = new() { Fill = Color.Clear } }, box = new(), row)
            .Add(
                Rect("Box", 38, 38, frame).Add(Filling("Tick", tick).Fill(3, 3, 3, 3)),
                Rect("Label", 0, 38, label, new SizeFitter { Width = true })
            );
    }
}
