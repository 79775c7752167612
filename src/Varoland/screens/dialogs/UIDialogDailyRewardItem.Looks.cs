using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogDailyRewardItem
{
    static readonly ShapeStyle GlowStyle = new()
    {
        Radius = 17,
        Fill = Color.Parse("FFF0C4"),
        Border = 3.5f,
        BorderColor = Sun,
    };

    public static SceneObject Looks()
    {
        var item = new UIDialogDailyRewardItem { title = Label("", 15, Ink) };
        return Rect("Day", 0, 0, new Shape { Style = CardStyle }, new Button(), item)
            .Out(out item.card)
            .Add(
                Filling("Glow", new Shape { Style = GlowStyle, IsPointerTarget = false }).Fill(0, 0, 0, 4.5f).Out(out item.glow),
                Rect("Title", 100, 26, item.title).Pin(0.5f, 1, 0, -7),
                Icon("icon", null, 107).At(0, -7).Out(out item.icon),
                Icon("Checked", IconOf("yes"), 38).Pin(1, 0, -3, 8.5f).Out(out item.check),
                Pressable("Open", 71, 37, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 28).At(0, 2)))
                    .Pin(0.5f, 0, 0, -13)
                    .Out(out item.open)
            );
    }
}
