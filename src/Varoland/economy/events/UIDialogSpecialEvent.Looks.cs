/*
 * Builds the template of the event dialog: a panel with the event's picture, message, time,
 * rewards and buttons, and on top of it the title, the close button and a flag for new events.
 * Looks makes the dialog component first and then hands its fields the parts as they are built, so
 * that Init can wire them and Invalidate can fill them later. Until then the title, the message
 * and the picture are empty.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogSpecialEvent
{
    [Template("Prefabs/UI/UIDialogSpecialEvent")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogSpecialEvent { title = Edged("", 30, Grape), m_Message = Sentence(Label("", 21, Ink, "Bold")) };
        dialog.m_Message.Align = TextAlign.Left | TextAlign.Middle;
        var rewards = Rect("Rewards", 213, 101, new Row { Spacing = 10, Align = TextAlign.Right | TextAlign.Middle });
        // The cells go into m_Rewards in the order in which they are laid out, so index 0 is
        // Reward0, the cell that stays when there is just one thing to show.
        for (int i = 0; i < SHOWN_REWARDS; i++)
        {
            rewards.Add(UIReward.Cell("Reward" + i).Out(out UIReward reward));
            dialog.m_Rewards.Add(reward);
        }
        // Start and Positive have the same place at the bottom. That works because Invalidate
        // shows one and hides the other.
        var panel = Panel(
                "Panel",
                612,
                455,
                Grape,
                54,
                Rect("Stage", 178, 178, Pale(28)).Pin(0, 1, 21, -21).Add(Icon("icon", null, 159).Out(out dialog.icon)),
                Rect("Message", 346, 178, dialog.m_Message).Pin(1, 1, -26, -21),
                Pill(
                        "Time",
                        178,
                        54,
                        Icon("Clock", IconOf("clock"), 55).Pin(0, 0.5f, -4.5f, 1.5f),
                        Timer("Countdown", 27, Ink).Pin(1, 0.5f, -20, 2).Out(out dialog.m_CountdownBar)
                    )
                    .Pin(0, 0, 21, 114),
                rewards.Pin(1, 0, -26, 91),
                WordButton("Start", "dialog_special_event_button_start", 284, 65, Green)
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 15.5f)
                    .Out(out dialog.buttonStart),
                Pressable("Positive", 171, 65, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 46).At(0, 2)))
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 15.5f)
                    .Out(out dialog.buttonPositive)
            )
            .Add(
                Rect("Title", 0, 0, dialog.title).Top(46, 78, 10),
                SignButton("Close", "close", 48, Close).Pin(1, 1, -11.5f, -10).Out(out dialog.m_CloseButton),
                Flag().Out(out dialog.m_Flag)
            );
        return Dialog(dialog, panel);
    }

    /// <summary>Says that the event is new.</summary>
    static SceneObject Flag()
    {
        // Not a pointer target, so that the flag doesn't catch taps meant for what lies beneath
        // it.
        var flag = Rect("Flag", 178, 43, new Shape { Style = ButtonStyle(Rose, 14), IsPointerTarget = false })
            .Add(Filling("Words", Edged("dialog_special_event_new", 20, Rose)).Fill(10, 0, 10, 5.5f))
            .Pin(0, 1, -21, 17);
        flag.LocalAngles = new(0, 0, 8);
        return flag;
    }

    /// <summary>A light ground for a picture.</summary>
    internal static Shape Pale(float radius) =>
        new()
        {
            Style = new() { Radius = radius, Fill = Color.Parse("EADFFB") },
            IsPointerTarget = false,
        };
}
