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
            .Add(Filling("Content", new CanvasGroup()).Add(Field("Line", "Command", 900).Pin(0.5f, 0, 0, 20 * Px)));

    [Template("Prefabs/UI/UIDebug")]
    static SceneObject Panel()
    {
        var log = Label("...", 17, Color.White, "Bold");
        (log.Markup, log.AutoSize, log.Align) = (true, false, TextAlign.Left | TextAlign.Top);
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
        panel.Add(SignButton("Fold", "up", 44, Sky).Pin(0, 1, 10, -4));
        string[] names = ["Full", "Info", "Console", "Quiz", "Upgrade", "Demo", "Reset", "Clear"];
        for (int i = 0; i < names.Length; i++)
            panel.Add(TextButton(names[i], names[i], 140, 44, names[i] == "Reset" ? Coral : Grape).Pin(0, 1, 50 + i * 105, -4));
        panel.Add(
            Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip(), new ScrollView { Content = content.Rect })
                .Fill(12, 44, 12, 10)
                .Add(content)
        );
        return Filling("UIDebug", new UIDebug())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(Filling("Overlay", new Shape { Style = new() { Fill = Color.Clear } }, new Button()), panel)
            );
    }

    [Template("Prefabs/UI/UISpeed")]
    static SceneObject Speed() =>
        Filling("UISpeed", new UISpeed())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Pill(
                                "Bar",
                                760,
                                70,
                                TextButton("Pause", "Pause", 120, 50, Sky).Pin(0, 0.5f, 12 * Px),
                                TextButton("One", "x1", 70, 50, Grape).Pin(0, 0.5f, 142 * Px),
                                TextButton("Ten", "x10", 80, 50, Grape).Pin(0, 0.5f, 222 * Px),
                                Slider("Slider", 320).Pin(0, 0.5f, 316 * Px),
                                Rect("Value", 90 * Px, 50 * Px, Label("x1.0", 26, Ink)).Pin(1, 0.5f, -14 * Px)
                            )
                            .Pin(0.5f, 1, 0, -100 * Px)
                    )
            );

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
                                Filling("Now", Label("", 26, Ink)).Fill(0, 0, 0, 16),
                                Filling("Average", Label("", 16, Ink)).Fill(0, 26, 0, 0)
                            )
                    )
            );
}
