using static Engine.Building;

namespace Varoland;

// What can be pressed, written into, moved and scrolled. Sizes are pixels of the style guide.
static partial class Kit
{
    static readonly Color Off = Color.Parse("CFC6D6");
    static readonly Color Paper = Color.Parse("FFFDF8");
    static readonly Color Groove = Color.Parse("EADFE6");

    /// <summary>The button of the game: a glossy face that sinks onto its lip.</summary>
    public static SceneObject Pressable(string name, float width, float height, Color color, SceneObject face)
    {
        float radius = Math.Min(22, height * 0.36f) * Px;
        var look = PressLookOf(color, radius, face);
        (look.Disabled, look.DisabledEdge) = (ButtonStyle(Off, radius), Deep(Off, 0.35f));
        return Rect(name, width * Px, height * Px, new Shape { Style = look.Style }, look, new Button()).Add(face);
    }

    /// <summary>Lighter under the pointer; a press is seen by the face that sinks.</summary>
    public static PressLook PressLookOf(Color color, float radius, SceneObject face) =>
        new PressLook
        {
            Style = new() { Radius = radius },
            Face = face.Rect,
        }.SetColors(color, Color.Lerp(color, Color.White, 0.22f));

    /// <summary>A button with white letters and, if given, an icon before them.</summary>
    public static SceneObject TextButton(string name, string text, float width, float height, Color color, Picture? icon = null)
    {
        float side = height * 0.74f;
        var face = Filling("Face").Fill(height * 0.2f * Px, 2 * Px, height * 0.2f * Px, 8 * Px);
        var label = Filling("Label", Title(text, height * 0.4f, Deep(color, 0.55f)));
        if (icon != null)
        {
            label.Fill(left: side * 1.1f * Px);
            face.Add(Icon(icon, side).With(new BesideLetters { Label = label.Get<Text>()!, Gap = side * 0.1f * Px }));
        }
        return Pressable(name, width, height, color, face.Add(label));
    }

    static SceneObject Icon(Picture? picture, float side) =>
        Rect(
            "Icon",
            side * Px,
            side * Px,
            new Image
            {
                Picture = picture,
                KeepAspect = true,
                IsPointerTarget = false,
            }
        );

    /// <summary>A square button with a plain white sign.</summary>
    public static SceneObject SignButton(string name, string sign, float size, Color color) =>
        Pressable(
            name,
            size,
            size,
            color,
            Filling(
                    "Icon",
                    new Image
                    {
                        Picture = Sign(sign),
                        KeepAspect = true,
                        IsPointerTarget = false,
                    }
                )
                .Fill(size * 0.17f * Px, size * 0.13f * Px, size * 0.17f * Px, (size * 0.13f + 7) * Px)
        );

    /// <summary>A line to write in. What to write there stands in it in the player's language, if a key is given for it.</summary>
    public static SceneObject Field(
        string name,
        string hint,
        float width,
        InputContent content = InputContent.Text,
        int limit = 0,
        string? hintKey = null
    )
    {
        var pale = InkSoft.WithAlpha(0.6f);
        Text label = Label("", 28, Ink),
            placeholder = hintKey == null ? Label(hint, 28, pale, "Bold") : Words(hintKey, 28, pale, "Bold");
        label.Align = placeholder.Align = TextAlign.Left | TextAlign.Middle;
        var field = new InputField
        {
            Label = label,
            Placeholder = placeholder,
            Content = content,
            CharacterLimit = limit,
        };
        var look = new PressLook { Style = Well(18, Sky).Style!, Selected = Well(18, Green, edgeWidth: 5).Style };
        return Rect(name, width * Px, 70 * Px, Well(18, Sky), look, field)
            .Add(Filling("Area").Fill(20 * Px, 6 * Px, 20 * Px, 6 * Px).Add(Filling("Placeholder", placeholder), Filling("Label", label)));
    }

    /// <summary>A white field with a thin edge, sunk into its ground.</summary>
    static Shape Well(float radius, Color edge, float edgeWidth = 3) =>
        new()
        {
            Style = new()
            {
                Radius = radius * Px,
                Fill = Paper,
                Border = edgeWidth * Px,
                BorderColor = edge,
            },
        };

    public static SceneObject Slider(string name, float width)
    {
        var fill = Filling(
            "Fill",
            new Shape
            {
                Style = new() { Radius = 12 * Px, Fill = Green },
            }
        );
        var handle = Rect("Handle", 50 * Px, 50 * Px, new Shape { Style = ButtonStyle(Paper, 25 * Px) });
        var slider = new Slider
        {
            Fill = fill.Rect,
            Handle = handle.Rect,
            Target = handle.Get<Shape>(),
        };
        return Rect(name, width * Px, 56 * Px, new Shape { Style = new() { Fill = Color.Clear } }, slider)
            .Add(
                Filling(
                        "Track",
                        new Shape
                        {
                            Style = new() { Radius = 12 * Px, Fill = Groove },
                        }
                    )
                    .Fill(25 * Px, 17 * Px, 25 * Px, 17 * Px)
                    .Add(fill, handle)
            );
    }

    /// <summary>Rows below each other that scroll, with a bar at the right; add rows to the object named "Content".</summary>
    public static SceneObject List(string name, float spacing = 16, params ReadOnlySpan<SceneObject> rows)
    {
        var column = new Column
        {
            Stretch = true,
            Spacing = spacing * Px,
            Padding = new(8 * Px),
        };
        var content = Rect("Content", 0, 0, column, new SizeFitter { Height = true }).Top(0).Add(rows);
        var handle = Filling(
            "Handle",
            new Shape
            {
                Style = new() { Radius = 6 * Px, Fill = InkSoft.WithAlpha(0.45f) },
            }
        );
        var bar = new ScrollBar { Handle = handle.Rect };
        var view = new ScrollView { Content = content.Rect, VerticalBar = bar };
        // The view's clear face makes the gaps between the rows catch the hand.
        return Filling(name)
            .Add(
                Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip(), view).Fill(right: 18 * Px).Add(content),
                BarAtRight(bar).Add(handle)
            );
    }

    static SceneObject BarAtRight(ScrollBar bar)
    {
        var track = Rect(
            "Bar",
            12 * Px,
            0,
            new Shape
            {
                Style = new() { Radius = 6 * Px, Fill = Groove },
            },
            bar
        );
        var rect = track.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(1, 0), new(1, 1), new(1, 0.5f));
        return track;
    }

    /// <summary>Shows one of several options and opens the others below.</summary>
    public static SceneObject Choice(string name, float width, int rowsInSight = 5)
    {
        var caption = Label("", 28, Ink);
        var icon = Icon(null, 50).Pin(0, 0.5f, 12 * Px);
        var content = Rect("Content", 0, 0, new Column { Stretch = true }, new SizeFitter { Height = true }).Top(0);
        var view = Filling("View", new Clip { Radius = 15 * Px }, new ScrollView { Content = content.Rect }).Add(content);
        view.Fill(3 * Px, 3 * Px, 3 * Px, 3 * Px);
        var list = Rect("List", 0, 0, Well(18, Sky)).Top((rowsInSight * 62 + 6) * Px, down: 74 * Px).Add(view);
        var choice = new Dropdown
        {
            Caption = caption,
            CaptionImage = icon.Get<Image>(),
            List = list,
            Row = ChoiceRow,
        };
        return Rect(name, width * Px, 70 * Px, Well(18, Sky), choice)
            .Add(
                Filling("Caption", caption).Fill(66 * Px, 4 * Px, 56 * Px, 4 * Px),
                icon,
                Rect("Arrow", 22 * Px, 12 * Px, Arrow()).Pin(1, 0.5f, -22 * Px),
                list
            );
    }

    static Polyline Arrow() =>
        new()
        {
            Color = InkSoft,
            Thickness = 5 * Px,
            Relative = true,
            Points = [new(0, 1), new(0.5f, 0), new(1, 1)],
            IsPointerTarget = false,
        };

    static SceneObject ChoiceRow() =>
        Rect("Row", 0, 62 * Px, new Shape { Style = new() { Fill = Paper } })
            .Add(
                Filling(
                    "Chosen",
                    new Shape
                    {
                        Style = new() { Fill = Sky.WithAlpha(0.28f) },
                        IsPointerTarget = false,
                    }
                ),
                Filling("Label", Label("", 26, Ink)).Fill(62 * Px, 0, 16 * Px, 0),
                Icon(null, 46).Pin(0, 0.5f, 10 * Px)
            );

    /// <summary>Buttons side by side of which one is chosen, each as wide as told and with something in it.</summary>
    public static SceneObject Choices(string name, float width, params SceneObject[] faces)
    {
        const float Height = 72,
            Rim = 6;
        // What isn't chosen has the groove's own colour: only the chosen one stands out of it.
        var groove = new ShapeStyle { Radius = 30 * Px, Fill = ResourceManager.GetColor("primary_light") };
        var style = new ShapeStyle { Radius = 26 * Px, Fill = Color.White };
        var row = Rect(
            name,
            (faces.Length * width + (faces.Length + 1) * Rim) * Px,
            (Height + 2 * Rim) * Px,
            new Shape { Style = groove },
            new Row { Spacing = Rim * Px, Align = TextAlign.Center | TextAlign.Middle }
        );
        foreach (var face in faces)
            row.Add(
                Rect(
                        "Choice",
                        width * Px,
                        Height * Px,
                        new LayoutElement { Width = width * Px, Height = Height * Px },
                        new Image { Style = style },
                        new Button()
                    )
                    .Add(face.Fill(14 * Px, 4 * Px, 14 * Px, 4 * Px))
            );
        return row.With(new UIChoices());
    }
}
