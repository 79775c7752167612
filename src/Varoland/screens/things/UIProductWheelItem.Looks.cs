using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIProductWheelItem
{
    public static SceneObject Product()
    {
        var item = new UIProductWheelItem { tagText = Label("", 18.5f, Ink) };
        return item.Choice(
            Pill(
                    "Tag",
                    100,
                    33,
                    Filling("Price", item.tagText).Fill(33, 0, 8.5f, 3),
                    Icon("Currency", null, 30).Pin(0, 0.5f, 4.5f, 1.5f).Out(out item.tagIcon)
                )
                .Pin(0.5f, 0, 0, -24)
        );
    }
}
