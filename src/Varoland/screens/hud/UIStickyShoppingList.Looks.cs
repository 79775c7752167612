/*
 * Builds the sticky list with its three buttons and its animator, and fills the fields that Init
 * and the animations use. The clips move and scale only the child named Panel; the root keeps its
 * place, and its height belongs to IsExtended.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStickyShoppingList
{
    public static SceneObject Looks()
    {
        var list = new UIStickyShoppingList { textName = Label("", 21, Color.White, "Black") };
        var name = list.textName;
        (name.Outline, name.OutlineColor) = (0.08f, Deep(Grape, 0.6f));
        var panel = list.panel = Panel("Panel", 0, 0, Grape, 31).With(new Button()).Out(out list.ground);
        // The panel has no size of its own but fills the root, so it follows when IsExtended
        // changes the height.
        panel.Fill(0, 0, 0, 0);
        panel.Find("Sheet")!.Add(UIShoppingList.Wishes(104).Out(out list.scrollView).Out(out list.shoppingList));
        panel.Add(
            Rect("Name", 0, 0, name).Top(31, 60, 5.5f),
            SignButton("Cancel", "close", 41, Close).Pin(1, 1, 8.5f, 8.5f).Out(out list.cancel),
            Pressable("More", 54, 36, Sky, Filling("Face").Add(Icon("Sign", Sign("up"), 28).At(0, 2)).Out(out list.moreFace))
                .Pin(0.5f, 0, 0, -18.5f)
                .Out(out list.more)
        );
        // OnAnimationEnd compares these clip names to settle the state. Hiding speeds up: after
        // 0.1 of 0.2 seconds the panel has gone a quarter of the way, 95 of 380. The bubble peaks
        // at 1.05 halfway.
        list.animator = new Animator
        {
            Clips =
            [
                new(ANIM_TRIGGER_SHOW, 0.3f, static (parts, time) => Slide(parts, 1 - Art.Motion.Pop(Math.Min(1, time / 0.3f)))),
                new(ANIM_TRIGGER_HIDE, 0.2f, static (parts, time) => Slide(parts, MathF.Pow(time / 0.2f, 2))),
                new(ANIM_TRIGGER_BUBBLE, 0.25f, static (parts, time) =>
                    parts["Panel"].Scale = new(1 + 0.05f * MathF.Sin(time / 0.25f * MathF.PI))
                ),
            ],
        };
        return Rect("Sticky", 330, SHOPPING_LIST_HEIGHT_COLLAPSED, list, list.animator).Add(panel).Pin(0, 1, 17, -85);

        // The right edge rests at 17 + 330 = 347, so a shift of 380 takes the panel past the left
        // border.
        static void Slide(Posing parts, float away) => parts["Panel"].Move = new(-380 * away, 0, 0);
    }
}
