/*
 * Builds the reward dialog, whose stage holds two groups in the same place: a trophy with stars,
 * and a cheering figure with a gift. The dialog's Init methods show one of them and hide the
 * other. Rays and Collect are public because other dialogs build their own looks with them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogReward
{
    [Template("Prefabs/UI/UIDialogReward")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogReward { message = Label("", 20, Ink), hint = Label("", 18, InkSoft, "Bold") };
        dialog.hint.AutoSize = false;
        var ground = new Shape
        {
            Style = new() { Radius = 21, Fill = Warm },
            IsPointerTarget = false,
        };
        // Both groups are built here once and only switched on or off later, so neither may be
        // left out of the tree.
        var stage = Rect("Stage", 0, 0, ground)
            .Top(193, 17, 31)
            .Add(Rays(191, EFFECT_SPEED), dialog.Trophy().Out(out dialog.trophyGroup), Won().Out(out dialog.rewardGroup));
        // A centred row, so one or two visible cells stand in the middle as well as three do.
        var cells = Rect("Cells", 313, 107, new Row { Spacing = 10, Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 0, 0, 107);
        for (int i = 0; i < dialog.cells.Length; i++)
            cells.Add(UIReward.Cell("Reward" + i).Out(out dialog.cells[i]));
        var panel = Panel(
            "Panel",
            398,
            562,
            Color.Parse("F2789A"),
            28,
            stage,
            Rect("Message", 341, 54, dialog.message).Pin(0.5f, 0, 0, 222),
            Rect("Hint", 327, 64, dialog.hint).Pin(0.5f, 0, 0, 145),
            cells,
            Collect().Pin(0.5f, 0, 0, 21).With(new MainButton()).Out(out dialog.collect)
        );
        var ribbon = Picture("Ribbon", FOLDER + "ribbon", 377, 74)
            .Pin(0.5f, 1, 0, 24)
            .Add(Filling("Title", Edged("dialog_reward_title", 30, Coral)).Fill(43, 4.5f, 43, 15.5f));
        return Dialog(dialog, panel.Add(ribbon)).Out(out dialog.beside);
    }

    /// <summary>
    /// The present dialog loads its box and lid from this folder too.
    /// </summary>
    public const string FOLDER = "Textures/UI/Rewards/";

    /// <summary>Light that turns behind what was won.</summary>
    public static SceneObject Rays(float side, float speed) =>
        Picture("effect", FOLDER + "rays", side, side).With(new Turning { DegreesPerSecond = speed });

    /// <summary>Its stars go up one after another; the first may bring something for the market.</summary>
    SceneObject Trophy()
    {
        // The offset (i - 1) * 60 puts the first three stars at -60, 0 and 60, with the middle one
        // set off by -7. More stars would go on to the right and leave the row off centre.
        var row = Rect("Stars", 0, 0).At(0, -65);
        for (int i = 0; i < stars.Length; i++)
            row.Add(Icon("Star", IconOf("star"), 54).At((i - 1) * 60, i == 1 ? -7 : 0).Out(out stars[i]));
        return Filling("trophy")
            .Add(
                Icon("icon", null, 128).At(0, 24).Out(out trophy),
                row,
                Rect("Decor", 82, 82, new Shape { Style = CardStyle, IsPointerTarget = false })
                    .Pin(1, 1, -10, -10)
                    .Add(Icon("decor", null, 74).Out(out decor))
                    .Out(out decorCard)
            );
    }

    static SceneObject Won() =>
        Filling("reward").Add(Pemby.Standing(233, Pemby.STATE_CHEER).At(-71, 11.5f), Icon("Gift", IconOf("gift"), 128).At(65, -15.5f));

    /// <summary>
    /// Comes back without a place: each caller pins it where it needs it and takes the button out
    /// of it for wiring.
    /// </summary>
    public static SceneObject Collect()
    {
        // The same text object is the label and the one the sign measures its gap of 5.5 from, so
        // both must get this instance.
        var words = Edged("general_button_collect", 26, Green);
        return Pressable(
            "Collect",
            296,
            65,
            Green,
            Filling("Face")
                .Add(
                    Filling("Label", words).Fill(51, 3, 14, 7),
                    Icon("Sign", Sign("check"), 46).With(new BesideLetters { Label = words, Gap = 5.5f })
                )
        );
    }
}
