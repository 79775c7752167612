using static Engine.Building;

namespace Engine;

/// <summary>
/// A message in a window of the game's own, with letters for every language. Linux has none that all desktops share: what SDL draws there
/// breaks off at the first letter that the display doesn't know.
/// </summary>
static class MessageWindow
{
    const int WIDTH = 640;
    const int HEIGHT = 400;

    // In canvas units.
    const float MARGIN = 70;
    const float ANSWER_WIDTH = 490;
    const float ANSWER_HEIGHT = 110;

    static readonly Color Paper = Color.Parse("FFF6E8");
    static readonly Color Ink = Color.Parse("4A3158");
    static readonly Color Sky = Color.Parse("4FB3E8");

    /// <summary>Returns the number of the answer; the first one is also given by Escape and the window's own cross.</summary>
    /// <exception cref="NoDisplayException">There is no window here.</exception>
    /// <exception cref="MissingLibraryException">It lacks something.</exception>
    public static int Show(string title, string text, string letters, params IReadOnlyList<string> answers)
    {
        var window = new Window(title, WIDTH, HEIGHT, DrawnBy.Cores, suitsDisplay: true);
        using var host = new Host(new() { Screen = window });
        host.Fonts.Add("", letters);
        int? given = null;
        var canvas = new SceneObject("Canvas").Add<Canvas>().Object;
        canvas.Add(
            Filling("Paper", new Shape { Style = new() { Fill = Paper } }),
            Filling("Text", Words(text, 46, Ink)).Fill(MARGIN, MARGIN, MARGIN, ANSWER_HEIGHT + 2 * MARGIN)
        );
        foreach (var (i, answer) in answers.Index())
        {
            float across = (i - (answers.Count - 1) / 2f) * (ANSWER_WIDTH + MARGIN);
            canvas.Add(Answer(answer, () => given = i).Pin(0.5f, 0, across, MARGIN));
        }
        using var input = window.InputFor(host);
        var pace = new Pace(host, window);
        while (given == null && !host.IsQuitting && !window.IsTakenAway)
        {
            // One of them always has the keys, also after a press beside them.
            host.Pointer.Select(host.Pointer.Selected ?? canvas.Find("Answer"));
            host.Frame(pace.Await(input));
            if (host.Keyboard.WasPressed(Key.Escape))
                given ??= 0;
        }
        return given ?? 0;
    }

    static SceneObject Answer(string text, Action give)
    {
        var button = new Button { TakesTab = true };
        button.Clicked += give;
        var style = new ShapeStyle
        {
            Fill = Sky,
            Radius = 34,
            Lip = 10,
            LipColor = Color.Lerp(Sky, Ink, 0.35f),
        };
        var look = new PressLook { Style = style, Selected = style with { Border = 8, BorderColor = Ink } };
        return Rect("Answer", ANSWER_WIDTH, ANSWER_HEIGHT, new Shape(), button, look)
            .Add(Filling("Label", Words(text, 42, Color.White)).Fill(20, 5, 20, 15));
    }

    static Text Words(string text, float size, Color color) =>
        new()
        {
            Value = text,
            FontSize = size,
            AutoSize = true,
            IsSentence = true,
            Color = color,
            IsPointerTarget = false,
        };
}
