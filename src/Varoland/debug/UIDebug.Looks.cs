/*
 * Builds the developers' panel: a fold button, a row of eight command buttons and a clipped,
 * scrolling log, with a clear overlay button added before it. Looks creates the UIDebug first and
 * fills its fields while the tree grows. Way wires the command buttons at once, whereas the fold
 * button and the overlay get their handler in Init.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDebug
{
    [Template("Prefabs/UI/UIDebug")]
    static SceneObject Looks()
    {
        var debug = new UIDebug { log = Label("...", 12, Color.White, "Bold") };
        // Markup has to be on because each log line carries its colour as a tag.
        var log = debug.log;
        (log.Markup, log.AutoSize, log.Align) = (true, false, TextAlign.Left | TextAlign.Top);
        // The fitter lets the height follow the text, so the log can outgrow the view and be
        // scrolled.
        var content = Rect("Log", 0, 0, log, new SizeFitter { Height = true }).Top(0);
        var ground = new Shape
        {
            Style = new() { Radius = 12, Fill = Color.Parse("2A2333").WithAlpha(0.9f) },
        };
        debug.view = new ScrollView { Content = content.Rect };
        debug.panel = Rect("Panel", 900, 500, ground)
            .Pin(0.5f, 0)
            .Add(
                SignButton("Fold", "up", 31, Sky).Pin(0, 1, 10, -4).Out(out debug.fold),
                debug.Way("Full", 0, () => debug.Open(true)),
                debug.Way("Info", 1, () => debug.OnInfoValueChanged(!InfoEnabled)).Out(out debug.infoWords),
                debug.Way("Console", 2, static () => TheUI?.Show<UIConsole>(CanvasTag.SCREEN)),
                debug.Way("Quiz", 3, debug.PlayQuiz),
                debug.Way("Upgrade", 4, static () => CheatManager.GetInstance().OnCheat(Cheat.UPGRADE, "Market")).Out(out debug.upgrade),
                debug.Way("Demo", 5, static () => CheatManager.GetInstance().OnCheat(Cheat.DEMO, "Market")),
                debug.Way("Reset", 6, static () => CheatManager.GetInstance().OnCheat(Cheat.RELOAD, "All"), Coral),
                debug.Way("Clear", 7, debug.ClearLog),
                Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip(), debug.view)
                    .Fill(12, 44, 12, 10)
                    .Add(content)
            );
        return Filling("UIDebug", debug)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling("Overlay", new Shape { Style = new() { Fill = Color.Clear } }, new Button()).Out(out debug.overlay),
                        debug.panel
                    )
            );
    }

    /// <summary>
    /// Returns the whole object, so that the caller can still take a part from it, as Info does
    /// with its words.
    /// </summary>
    SceneObject Way(string name, int place, Action action, Color? color = null)
    {
        // A step of 105 leaves 5 between buttons 100 wide: place 0 starts at 50, place 7 at 785,
        // which ends at 885 within the panel's 900.
        var made = TextButton(name, name, 100, 31, color ?? Grape).Pin(0, 1, 50 + place * 105, -4).Out(out Button button);
        Wire(button, action);
        return made;
    }
}
