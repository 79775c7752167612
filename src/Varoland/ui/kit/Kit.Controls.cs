using static Engine.Building;

namespace Varoland;

// What can be pressed, written into, moved and scrolled.
static partial class Kit
{
    static readonly Color Paper = Color.Parse("FFFDF8");
    static readonly Color Groove = Color.Parse("EADFE6");

    /// <summary>The button of the game: a glossy face that sinks onto its lip.</summary>
    public static SceneObject Pressable(string name, float width, float height, Color color, SceneObject face)
    {
        float radius = Math.Min(15.5f, height * 0.36f);
        var look = PressLookOf(color, radius, face);
        (look.Disabled, look.DisabledLetters) = (ButtonStyle(Grey, radius), Ink);
        return Rect(name, width, height, new Shape { Style = look.Style }, look, new Button()).Add(face);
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
        var face = Filling("Face").Fill(height * 0.2f, 1.5f, height * 0.2f, 5.5f);
        var label = Filling("Label", Title(text, height * 0.4f, Deep(color, 0.55f)));
        if (icon != null)
        {
            label.Fill(left: side * 1.1f);
            face.Add(Icon(icon, side).With(new BesideLetters { Label = label.Get<Text>()!, Gap = side * 0.1f }));
        }
        return Pressable(name, width, height, color, face.Add(label));
    }

    static SceneObject Icon(Picture? picture, float side) =>
        Rect(
            "Icon",
            side,
            side,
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
                .Fill(size * 0.17f, size * 0.13f, size * 0.17f, size * 0.13f + 5)
        );

    /// <summary>Explains a game once more.</summary>
    public static SceneObject HelpButton(float size) =>
        Pressable(
            "Help",
            size,
            size,
            Sky,
            Filling("Face").Add(Filling("Sign", Title("?", size * 0.66f, Deep(Sky, 0.55f))).Fill(0, 0, 0, 5.5f))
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
        Text label = Label("", 20, Ink),
            placeholder = hintKey == null ? Label(hint, 20, pale, "Bold") : Words(hintKey, 20, pale, "Bold");
        label.Align = placeholder.Align = TextAlign.Left | TextAlign.Middle;
        var field = new InputField
        {
            Label = label,
            Placeholder = placeholder,
            Content = content,
            CharacterLimit = limit,
        };
        var look = new PressLook { Style = Well(13, Sky).Style!, Selected = Well(13, Green, edgeWidth: 3.5f).Style };
        return Rect(name, width, 50, Well(13, Sky), look, field)
            .Add(Filling("Area").Fill(14, 4.5f, 14, 4.5f).Add(Filling("Placeholder", placeholder), Filling("Label", label)));
    }

    /// <summary>A white field with a thin edge, sunk into its ground.</summary>
    static Shape Well(float radius, Color edge, float edgeWidth = 2) =>
        new()
        {
            Style = new()
            {
                Radius = radius,
                Fill = Paper,
                Border = edgeWidth,
                BorderColor = edge,
            },
        };

    public static SceneObject Slider(string name, float width)
    {
        var fill = Filling(
            "Fill",
            new Shape
            {
                Style = new() { Radius = 8.5f, Fill = Green },
            }
        );
        var handle = Rect("Handle", 36, 36, new Shape { Style = ButtonStyle(Paper, 18) });
        var slider = new Slider
        {
            Fill = fill.Rect,
            Handle = handle.Rect,
            Target = handle.Get<Shape>(),
        };
        return Rect(name, width, 40, new Shape { Style = new() { Fill = Color.Clear } }, slider)
            .Add(
                Filling(
                        "Track",
                        new Shape
                        {
                            Style = new() { Radius = 8.5f, Fill = Groove },
                        }
                    )
                    .Fill(18, 12, 18, 12)
                    .Add(fill, handle)
            );
    }

    /// <summary>What a list shows beside its rows, so that their shadows end softly.</summary>
    public const float SHADOW_ROOM = 9;

    /// <summary>Rows below each other that scroll, with a bar at the right; add rows to the object named "Content".</summary>
    public static SceneObject List(string name, float spacing = 11.5f, params ReadOnlySpan<SceneObject> rows)
    {
        const float margin = 5.5f;
        var column = new Column
        {
            Stretch = true,
            Spacing = spacing,
            Padding = new(margin + SHADOW_ROOM, margin, margin + SHADOW_ROOM, margin),
        };
        var content = Rect("Content", 0, 0, column, new SizeFitter { Height = true }).Top(0).Add(rows);
        var handle = Filling(
            "Handle",
            new Shape
            {
                Style = new() { Radius = 4.5f, Fill = InkSoft.WithAlpha(0.45f) },
            }
        );
        var bar = new ScrollBar { Handle = handle.Rect };
        var view = new ScrollView { Content = content.Rect, VerticalBar = bar };
        return Filling(name).Add(Sliding("View", view, content).Fill(-SHADOW_ROOM, 0, 13 - SHADOW_ROOM, 0), BarAtRight(bar).Add(handle));
    }

    /// <summary>Shows a part of something larger, up and down unless the view says otherwise.</summary>
    public static SceneObject Sliding(string name, SceneObject content, float radius = 0) =>
        Sliding(name, new ScrollView { Content = content.Rect }, content, radius);

    // A transparent graphic, so that it can also be pulled by the gaps in it.
    public static SceneObject Sliding(string name, ScrollView view, SceneObject content, float radius = 0) =>
        Filling(name, new Shape { Style = new() { Fill = Color.Clear } }, new Clip { Radius = radius }, view).Add(content);

    static SceneObject BarAtRight(ScrollBar bar)
    {
        var track = Rect(
            "Bar",
            8.5f,
            0,
            new Shape
            {
                Style = new() { Radius = 4.5f, Fill = Groove },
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
        var caption = Label("", 20, Ink);
        var icon = Icon(null, 36).Pin(0, 0.5f, 8.5f);
        var content = Rect("Content", 0, 0, new Column { Stretch = true }, new SizeFitter { Height = true }).Top(0);
        var view = Filling("View", new Clip { Radius = 10.5f }, new ScrollView { Content = content.Rect }).Add(content);
        view.Fill(2, 2, 2, 2);
        var list = Rect("List", 0, 0, Well(13, Sky)).Top(rowsInSight * 44 + 4.5f, down: 53).Add(view);
        var choice = new Dropdown
        {
            Caption = caption,
            CaptionImage = icon.Get<Image>(),
            List = list,
            Row = ChoiceRow,
        };
        return Rect(name, width, 50, Well(13, Sky), choice)
            .Add(Filling("Caption", caption).Fill(47, 3, 40, 3), icon, Rect("Arrow", 15.5f, 8.5f, Arrow()).Pin(1, 0.5f, -15.5f), list);
    }

    static Polyline Arrow() =>
        new()
        {
            Color = InkSoft,
            Thickness = 3.5f,
            Relative = true,
            Points = [new(0, 1), new(0.5f, 0), new(1, 1)],
            IsPointerTarget = false,
        };

    static SceneObject ChoiceRow() =>
        Rect("Row", 0, 44, new Shape { Style = new() { Fill = Paper } })
            .Add(
                Filling(
                    "Chosen",
                    new Shape
                    {
                        Style = new() { Fill = Sky.WithAlpha(0.28f) },
                        IsPointerTarget = false,
                    }
                ),
                Filling("Label", Label("", 18.5f, Ink)).Fill(44, 0, 11.5f, 0),
                Icon(null, 33).Pin(0, 0.5f, 7)
            );

    /// <summary>Buttons side by side of which one is chosen, each as wide as told and with something in it.</summary>
    public static SceneObject Choices(string name, float width, params SceneObject[] faces)
    {
        const float height = 51,
            rim = 4.5f;
        // Only the chosen option has a face of its own in the groove.
        var groove = new ShapeStyle { Radius = 21, Fill = ResourceManager.GetColor("primary_light") };
        var style = new ShapeStyle { Radius = 18.5f, Fill = Color.White };
        var row = Rect(
            name,
            faces.Length * width + (faces.Length + 1) * rim,
            height + 2 * rim,
            new Shape { Style = groove },
            new Row { Spacing = rim, Align = TextAlign.Center | TextAlign.Middle }
        );
        foreach (var face in faces)
            row.Add(
                Rect(
                        "Choice",
                        width,
                        height,
                        new LayoutElement { Width = width, Height = height },
                        new Image { Style = style },
                        new Button()
                    )
                    .Add(face.Fill(10, 3, 10, 3))
            );
        return row.With(new UIChoices(), new EqualLetters());
    }
}
