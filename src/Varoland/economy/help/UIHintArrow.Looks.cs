using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIHintArrow
{
    [Template("Prefabs/UI/UIHintArrow")]
    static SceneObject Looks()
    {
        var hint = new UIHintArrow();
        var arrow = Icon("Arrow", IconOf("hint"), 78).At(0, 60).With(new Nudge());
        hint.arrow = arrow.Rect!;
        return Rect("UIHintArrow", 0, 0, hint)
            .Add(
                Rect("Content", 0, 0, new CanvasGroup { BlocksPointer = false }).Add(Rect("Anchor", 0, 0).Add(arrow).Out(out hint.anchor))
            );
    }

    /// <summary>Taps the air before the button that it means.</summary>
    sealed class Nudge : Component
    {
        protected override void EachFrame() =>
            Object.Rect!.AnchoredPosition = new(0, 60 + 10 * MathF.Abs(MathF.Sin((float)Time.RealNow * 4)));
    }
}
