/*
 * Builds the screens of the developers in code: a console line, a log panel, a speed bar and a
 * frame counter. Each method is a template under the path in its attribute and returns a tree
 * whose root carries the UI component, with a "Content" child below it that holds a CanvasGroup.
 * The methods share only small helpers and are independent of each other. Places and sizes are
 * plain numbers, so a changed width has to be checked against its neighbours by hand.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>What only developers see: plain, and out of the way.</summary>
static class DebugScreens
{
    static readonly Color Dark = Color.Parse("2A2333");

    [Template("Prefabs/UI/UIConsole")]
    static SceneObject Console() =>
        Filling("UIConsole", new UIConsole())
            .Add(Filling("Content", new CanvasGroup()).Add(Field("Line", "Command", 640).Pin(0.5f, 0, 0, 14)));

    [Template("Prefabs/UI/UIDebug")]
    static SceneObject Panel()
    {
        // The same text is set up here and put into the scrolled content below, so it exists
        // before the panel that shows it.
        var log = Label("...", 12, Color.White, "Bold");
        (log.Markup, log.AutoSize, log.Align) = (true, false, TextAlign.Left | TextAlign.Top);
        // Only the height is fitted to the text, so a growing log makes the content taller and
        // gives the ScrollView something to move.
        var content = Rect("Log", 0, 0, log, new SizeFitter { Height = true }).Top(0);
        var panel = Rect(
                "Panel",
                900,
                500,
                new Shape
                {
                    Style = new() { Radius = 12, Fill = Dark.WithAlpha(0.9f) },
                }
            )
            .Pin(0.5f, 0);
        panel.Add(SignButton("Fold", "up", 31, Sky).Pin(0, 1, 10, -4));
        string[] names = ["Full", "Info", "Console", "Quiz", "Upgrade", "Demo", "Reset", "Clear"];
        // Each button is 100 wide in steps of 105, starting at 50 to the right of the fold sign,
        // which ends at 41. The eighth runs from 785 to 885 in a panel of 900, so a ninth would
        // need a wider panel or a smaller step.
        for (int i = 0; i < names.Length; i++)
            panel.Add(TextButton(names[i], names[i], 100, 31, names[i] == "Reset" ? Coral : Grape).Pin(0, 1, 50 + i * 105, -4));
        // The margin of 44 keeps the log below the buttons, which end 35 from the edge (4 + 31).
        // Clip cuts off what has been scrolled out of the view.
        panel.Add(
            Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip(), new ScrollView { Content = content.Rect })
                .Fill(12, 44, 12, 10)
                .Add(content)
        );
        // The clear overlay fills the whole content and comes before the panel, so the panel lies
        // over it.
        return Filling("UIDebug", new UIDebug())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(Filling("Overlay", new Shape { Style = new() { Fill = Color.Clear } }, new Button()), panel)
            );
    }

    /// <summary>
    /// The parts of the bar are laid out by hand: the buttons end at 93.5, 151 and 215, the slider
    /// reaches from 225 to 453, and the value takes 466 to 530 of the 540.
    /// </summary>
    [Template("Prefabs/UI/UISpeed")]
    static SceneObject Speed() =>
        Filling("UISpeed", new UISpeed())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Pill(
                                "Bar",
                                540,
                                50,
                                TextButton("Pause", "Pause", 85, 36, Sky).Pin(0, 0.5f, 8.5f),
                                TextButton("One", "x1", 50, 36, Grape).Pin(0, 0.5f, 101),
                                TextButton("Ten", "x10", 57, 36, Grape).Pin(0, 0.5f, 158),
                                Slider("Slider", 228).Pin(0, 0.5f, 225),
                                Rect("Value", 64, 36, Label("x1.0", 18.5f, Ink)).Pin(1, 0.5f, -10)
                            )
                            .Pin(0.5f, 1, 0, -71)
                    )
            );

    /// <summary>
    /// The group doesn't block the pointer, so the game below can still be used. The two lines
    /// share a height of 44: the current value gets the first 28, the average the last 18.
    /// </summary>
    [Template("Prefabs/UI/UIFPS")]
    static SceneObject FramesPerSecond() =>
        Filling("UIFPS", new UIFPS())
            .Add(
                Filling("Content", new CanvasGroup { BlocksPointer = false })
                    .Add(
                        Rect(
                                "Ground",
                                90,
                                44,
                                new Image
                                {
                                    Style = new() { Radius = 8, Fill = Color.White },
                                    Color = Color.White.WithAlpha(0.6f),
                                }
                            )
                            .Pin(0, 0, 8, 8)
                            .Add(
                                Filling("Now", Label("", 18.5f, Ink)).Fill(0, 0, 0, 16),
                                Filling("Average", Label("", 11.5f, Ink)).Fill(0, 26, 0, 0)
                            )
                    )
            );
}
