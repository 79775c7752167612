using static Engine.Building;

namespace Varoland;

// What dialogs have in common: a tap beside them, a panel that pops up, answers that are signs.
static partial class Kit
{
    public const float POP_SECONDS = 0.26f;

    /// <summary>The second child of every dialog's content is its panel.</summary>
    public static SceneObject Dialog(UIDialog dialog, SceneObject panel) =>
        Filling(dialog.GetType().Name, dialog)
            .Add(Filling("Content", new CanvasGroup(), PopsUp(), new Magnified { Panel = panel.Rect }).Add(Dusk(), panel));

    /// <summary>A small game: its panel, and beside it who leads through it.</summary>
    /// <param name="feet">How far theirs are below their place.</param>
    public static SceneObject SmallGame(Component game, SceneObject panel, SceneObject beside, float feet) =>
        Filling(game.GetType().Name, game)
            .Add(
                Filling(
                        "Content",
                        new CanvasGroup(),
                        PopsUp(),
                        new Magnified
                        {
                            Panel = panel.Rect,
                            Companion = beside.Rect,
                            Feet = feet,
                        }
                    )
                    .Add(Dusk(), panel, beside)
            );

    /// <summary>For a content with a "Panel".</summary>
    public static Animator PopsUp() => new() { Clips = [new(UIDialog.TRIGGER_POP_UP, POP_SECONDS, PopUp)] };

    public static void PopUp(Posing parts, float time)
    {
        float size = Art.Motion.Pop(Math.Min(1, time / POP_SECONDS));
        parts["Panel"].Scale = new(size, size);
    }

    /// <summary>An answer that is a sign, which needs no language.</summary>
    public static SceneObject Wide(string name, string sign, Color color) =>
        Pressable(name + "Button", 178, 63, color, Filling("Face").Add(Icon("Sign", Sign(sign), 43).At(0, 2)));
}
