/*
 * Builds one day card with all the parts that any state may need, from glow and rays to check mark
 * and button. Init of the card then shows or hides them, so a card can change its state without
 * being built anew.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogDailyRewardItem
{
    public const float WIDTH = 107;
    public const float HEIGHT = 196;

    static readonly ShapeStyle GlowStyle = new()
    {
        Radius = 17,
        Fill = Color.Parse("FFF6DC"),
        Border = 3.5f,
        BorderColor = Sun,
    };

    public static SceneObject Looks()
    {
        var item = new UIDialogDailyRewardItem { title = Label("", 16, Ink) };
        var field = new Image
        {
            Style = new() { Radius = 13, Fill = Color.White },
            IsPointerTarget = false,
        };
        // The card itself is a button over its whole area. Ground, Glow and Field are no pointer
        // targets, so a press on them is left to the clear shape here, and the smaller Open button
        // has listeners of its own.
        return Rect("Day", WIDTH, HEIGHT, new Shape { Style = new() { Fill = Color.Clear } }, new Button(), item)
            .Out(out item.card)
            .Add(
                Filling("Ground", new Shape { Style = CardStyle, IsPointerTarget = false }),
                Filling("Glow", new Shape { Style = GlowStyle, IsPointerTarget = false }).Fill(0, 0, 0, 4.5f).Out(out item.glow),
                Rect("Title", WIDTH - 10, 26, item.title).Pin(0.5f, 1, 0, -8),
                Filling("Field", field).Fill(8, 38, 8, 12.5f).Out(out item.field),
                UIDialogReward.Rays(WIDTH - 16, UIDialogReward.EFFECT_SPEED).At(0, 10).Out(out item.rays),
                Icon("icon", null, 94).Out(out item.icon),
                Icon("Checked", IconOf("yes"), 38).Pin(0.5f, 0, 0, 21).Out(out item.check),
                Pressable("Open", 83, 43, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 31).At(0, 2)))
                    .Pin(0.5f, 0, 0, 18)
                    .Out(out item.open)
            );
    }
}
