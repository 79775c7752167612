/*
 * Builds the number pills and the large countdown digits that games put around their play. The
 * methods return their objects without placing them; the caller adds them to its own tree.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// What all games have around them.
partial class UIGame<TInput, TResult>
{
    /// <summary>What a number means, and the number.</summary>
    protected static SceneObject Tally(string name, string icon, string? key, float width, out Text number, float words = 71)
    {
        number = Label("0", 21, Ink);
        number.Align = TextAlign.Right | TextAlign.Middle;
        var tally = Pill(name, width, 40, Icon("Icon", IconOf(icon), 51).Pin(0, 0.5f, -11.5f, 1.5f))
            .With(new LayoutElement { Width = width });
        // Without a key the pill holds just icon and number, and the width in words has no effect.
        if (key != null)
            tally.Add(Rect("Key", words, 28, Words(key, 17, InkSoft)).Pin(0, 0.5f, 41, 1.5f));
        return tally.Add(Rect("Number", 78, 34, number).Pin(1, 0.5f, -15.5f, 1.5f));
    }

    /// <summary>The same with a number that counts.</summary>
    protected static SceneObject Tally(string name, string icon, string? key, float width, out UICounterBar bar, float words = 71) =>
        Tally(name, icon, key, width, out Text _, words).With(bar = new());

    /// <summary>Three, two, one.</summary>
    protected SceneObject Countdown()
    {
        // CountDownRoutine uses both fields without a null check, so a game has to build this
        // before it calls CountDown.
        countdown = Filling("Countdown").Add(Rect("Number", 260, 260, countdownNumber = Title("3", 164, Deep(Grape, 0.6f))));
        countdown.Active = false;
        return countdown;
    }
}
