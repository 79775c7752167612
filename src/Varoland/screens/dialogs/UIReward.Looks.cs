using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIReward
{
    /// <summary>A card with a picture and an amount below it.</summary>
    public static SceneObject Cell(string name)
    {
        var reward = new UIReward { amountText = Label("", 18.5f, Ink) };
        return Rect(
                name,
                94,
                101,
                new LayoutElement { Width = 94, Height = 101 },
                new CanvasGroup(),
                reward,
                new Shape { Style = CardStyle, IsPointerTarget = false }
            )
            .Add(
                Icon("icon", null, 60).At(0, ABOVE_AMOUNT).Out(out reward.icon),
                Rect("Box", 88, 26).Pin(0.5f, 0, 0, 5.5f).Add(Filling("Amount", reward.amountText)).Out(out reward.amountBox)
            );
    }
}
