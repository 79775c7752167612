/*
 * Builds a canvas with a lawn behind a panel: text fields, slider, tabs, dropdown and buttons on
 * its left, a long scrolling list with a bar on its right. Build puts the tree together from one
 * method per control, and those share Rows, Line and Box for columns, text and shapes. Each method
 * makes the inner parts first, because the control components hold references to them, and then
 * adds the same parts to the tree. Tests find the controls by the names and labels given here, so
 * renaming one breaks them.
 */
using static Engine.Building;

namespace Engine.Tests;

/// <summary>One of every control, as the game's screens use them.</summary>
static class SampleForm
{
    /// <summary>
    /// Ink colours the text, and Box also mixes it into lips and shadows, so a change here shifts
    /// those as well.
    /// </summary>
    static readonly Color Ink = Color.Parse("4A3158");
    static readonly Color Teal = Color.Parse("1C9FA0");
    static readonly Color Mint = Color.Parse("DDEFEF");
    static readonly Color Green = Color.Parse("6CCB5F");
    static readonly Color Sky = Color.Parse("5DB9EE");
    static readonly Color Sand = Color.Parse("F0DCC0");
    static readonly Color Grey = Color.Parse("CFC6D6");

    public static Canvas Build()
    {
        var canvas = new SceneObject("CanvasScreen").Add<Canvas>();
        // The order matters: the lawn lies behind the panel, and MonkeyTests takes the panel as
        // child 1.
        canvas.Object.Add(
            Filling("Lawn", new Shape { Style = new() { Fill = Color.Parse("8CC962") } }),
            Rect("Panel", 1000, 640, Box(Color.Parse("FFFBF2"), 25, 0)).Add(Left(), Right())
        );
        return canvas;
    }

    /// <summary>
    /// A width of 0 is enough for the rows, since the column stretches them. Their heights add up
    /// to 312, and with five gaps of 16 they take 392 of the 600 available.
    /// </summary>
    static SceneObject Left() =>
        Rect("Left", 460, 600, new Column { Spacing = 16, Stretch = true })
            .Pin(0, 0.5f, 24)
            .Add(
                Field("Name", "Wie heißt dein Markt?"),
                Field("Amount", "Menge", InputContent.Integer),
                Slider(),
                Tabs(),
                Choice(),
                Rect("Buttons", 0, 60, new Row { Spacing = 12 })
                    .Add(Button("Kaufen", Green), Button("Ändern", Sky), Button("Gesperrt", Green, isOff: true))
            );

    /// <summary>What scrolls: a column as high as its rows.</summary>
    static SceneObject Rows(float spacing = 0) =>
        Rect(
                "Content",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = spacing,
                    Padding = new(spacing),
                },
                new SizeFitter { Height = true }
            )
            .Top(0);

    static SceneObject Right()
    {
        var content = Rows(spacing: 8);
        // Forty buttons of height 56 with 39 gaps of 8 come to 2552, more than four times the
        // height of the view, so there is plenty to scroll.
        for (int i = 1; i <= 40; i++)
            content.Add(Button("Zeile " + i, i % 3 == 0 ? Sky : Sand, width: 0));
        var handle = Filling("Handle", Box(Color.Parse("C9B49A"), 6, 0));
        // The bar and the handle are used twice: as references between view, bar and handle, and
        // as parts of the tree below.
        var bar = new ScrollBar { Handle = handle.Rect };
        var view = new ScrollView { Content = content.Rect, VerticalBar = bar };
        // The list leaves 22 free at its right side for the bar of 12, which makes a gap of 10
        // between them.
        return Rect("Lists", 460, 600)
            .Pin(1, 0.5f, -24)
            .Add(
                Filling("List", Box(Color.Parse("FFF0DA"), 18, 0), new Clip { Radius = 18 }, view).Fill(0, 0, 22).Add(content),
                Rect("Bar", 12, 600, Box(Color.Parse("F3E3CC"), 6, 0), bar).Pin(1, 0.5f).Add(handle)
            );
    }

    static SceneObject Field(string name, string hint, InputContent content = InputContent.Text)
    {
        // Label and placeholder share size, alignment and area, so typed text appears exactly
        // where the hint was.
        Text label = Line("", Ink, 24),
            placeholder = Line(hint, Ink.WithAlpha(0.4f), 24);
        label.Align = placeholder.Align = TextAlign.Left | TextAlign.Middle;
        var field = new InputField
        {
            Label = label,
            Placeholder = placeholder,
            Content = content,
        };
        return Rect(name, 0, 54, Box(Color.White, 14, 0, Teal), field)
            .Add(Filling("Area").Fill(16, 6, 16, 6).Add(Filling("Placeholder", placeholder), Filling("Label", label)));
    }

    /// <summary>
    /// The track is inset by 18 at each side, half the handle's 36, so the handle stays within the
    /// slider at both ends. From top and bottom it is inset by 11, which leaves 18 of the 40, and
    /// the radius of 9 makes its ends round.
    /// </summary>
    static SceneObject Slider()
    {
        var fill = Filling("Fill", Box(Green, 9, 0));
        var handle = Rect("Handle", 36, 36, Box(Color.White, 18, 4, null));
        var slider = new Slider
        {
            Fill = fill.Rect,
            Handle = handle.Rect,
            Value = 0.4f,
            Target = handle.Get<Graphic>(),
        };
        // The clear shape draws nothing visible but covers the whole height of the row, beyond the
        // thin track.
        return Rect("Slider", 0, 40, slider, new Shape { Style = new() { Fill = Color.Clear } })
            .Add(Rect("Track", 0, 0, Box(Color.Parse("E8D5CF"), 9, 0)).Fill(18, 11, 18, 11).Add(fill, handle));
    }

    static SceneObject Tabs()
    {
        // One group joins the three toggles, and only "Obst" starts switched on. Three tabs of 146
        // with two gaps of 8 take 454 of the 460 available.
        var group = new ToggleGroup();
        var tabs = Rect("Tabs", 0, 50, new Row { Spacing = 8 }, group);
        foreach (string name in new[] { "Obst", "Brot", "Käse" })
        {
            var mark = Filling("Mark", Box(Teal, 14, 0));
            var tab = new Toggle
            {
                Mark = mark,
                Group = group,
                IsOn = name == "Obst",
            };
            // The mark is added before the label, so the text lies on top of it.
            tabs.Add(Rect(name, 146, 50, Box(Mint, 14, 0), tab).Add(mark, Filling("Label", Line(name, Ink, 20))));
        }
        return tabs;
    }

    static SceneObject Choice()
    {
        var caption = Line("", Ink, 22);
        var content = Rows();
        var scroll = new ScrollView { Content = content.Rect };
        // The list hangs 54 down, just below the row that opens it. Seven options of 46 need 322
        // but the list is 180 high, so it has to scroll.
        var list = Rect("List", 0, 0, Box(Color.White, 14, 0, Teal), new Clip { Radius = 14 }, scroll).Top(180, down: 54).Add(content);
        var choice = new Dropdown
        {
            Caption = caption,
            List = list,
            Row = static () =>
                Rect("Row", 0, 46, Box(Color.White, 0, 0)).Add(Filling("Chosen", Box(Mint, 0, 0)), Filling("Label", Line("", Ink, 20))),
        };
        // The position in this text is the option's value: "Carla" is 2, which SampleFormTests
        // checks.
        choice.SetOptions("Anna Bert Carla Dora Emil Frieda Gustav".Split(' ').Select(n => new Dropdown.Option(n)));
        return Rect("Choice", 0, 54, Box(Color.White, 14, 0, Teal), choice).Add(Filling("Caption", caption), list);
    }

    static SceneObject Button(string label, Color color, bool isOff = false, float width = 140)
    {
        // The insets of 2 and 8 differ by the lip of 6, so the label is centred on the face and
        // not on face and lip together.
        var face = Filling("Face", Line(label, Ink, 20)).Fill(6, 2, 6, 8);
        // Kept in a variable because PressLook needs the very style that the button is drawn with.
        var box = Box(color, 14, 6);
        return Rect(
                label,
                width,
                56,
                box,
                new Button { Interactable = !isOff },
                new PressLook
                {
                    Style = box.Style!,
                    Over = Box(Color.Lerp(color, Color.White, 0.3f), 14, 6).Style,
                    Disabled = Box(Grey, 14, 6).Style,
                    Face = face.Rect,
                }
            )
            .Add(face);
    }

    static Text Line(string text, Color color, float size) =>
        new()
        {
            Value = text,
            Font = "ExtraBold",
            FontSize = size,
            Color = color,
            AutoSize = true,
        };

    /// <summary>
    /// The lip decides on the shadow and the border colour on the border: Box(Color.White, 14, 0,
    /// Teal) gets a border of 2 but no shadow, while a button with a lip of 6 gets a shadow and a
    /// border of 0.
    /// </summary>
    static Shape Box(Color color, float radius, float lip, Color? border = null) =>
        new()
        {
            Style = new()
            {
                Radius = radius,
                Fill = color,
                Lip = lip,
                LipColor = Color.Lerp(color, Ink, 0.35f),
                Border = border == null ? 0 : 2,
                BorderColor = border ?? default,
                Shadow = lip > 0 ? new(Ink.WithAlpha(0.2f), 3, 2.5f) : null,
            },
        };
}
