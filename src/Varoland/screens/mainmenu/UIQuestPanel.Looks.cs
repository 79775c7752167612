/*
 * Builds a quest card. Picture, bar, remaining text and reward are grouped in the task object with
 * a CanvasGroup of its own, so they can be changed together, while title, message, subtext, check
 * mark and collect button stay outside it.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIQuestPanel
{
    public static SceneObject Looks(string name)
    {
        // The four texts start empty and are set here, because the tree below takes them from the
        // card; the other fields are filled by Out as the tree grows.
        var card = new UIQuestPanel
        {
            title = Left(Words("", 26, Grape, "Black")),
            message = Left(Sentence(Words("", 19, Ink))),
            subtext = Words("", 16.5f, InkSoft),
            remaining = Left(Label("", 18.5f, InkSoft)),
        };
        return Rect(name, 740, 213, new Shape { Style = CardStyle, IsPointerTarget = false }, card)
            .Add(
                Filling("Task", new CanvasGroup())
                    .Out(out card.task)
                    .Add(
                        Icon("Picture", null, 135).Pin(0, 0.5f, 20, 3).Out(out card.picture),
                        Bar("Bar", 200, 24, Green).Pin(0, 0, 175, 33).Out(out card.bar).Out(out card.progress),
                        Rect("Progress", 335, 31, card.remaining).Pin(0, 0, 388, 29),
                        UIReward.Cell("Reward").Pin(1, 1, -36, -15.5f).Out(out card.reward)
                    ),
                Rect("Subtext", 142, 20, card.subtext).Pin(1, 1, -11.5f, -119),
                Icon("Done", IconOf("yes"), 50).Pin(0, 0.5f, 105, -40).Out(out card.done),
                Rect("Title", 420, 38, card.title).Pin(0, 1, 175, -17),
                Rect("Message", 420, 65, card.message).Pin(0, 1, 175, -60),
                WordButton("Collect", "ui_main_menu_quests_button_collect", 235, 51, Green).Pin(1, 0, -17, 20).Out(out card.collect)
            );
    }

    /// <summary>
    /// Changes the given text and returns it in its own type, so the call fits into the initialiser
    /// without a cast for the field.
    /// </summary>
    static T Left<T>(T text)
        where T : Text
    {
        text.Align = TextAlign.Left | TextAlign.Middle;
        return text;
    }
}
