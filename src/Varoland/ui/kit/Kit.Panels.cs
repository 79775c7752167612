using static Engine.Building;

namespace Varoland;

// What screens are laid out with: grounds, cards, pills, bars, badges.
static partial class Kit
{
    public static readonly Color Rose = Color.Parse("F4587F");
    public static readonly Color Close = Color.Parse("FF6F6F");
    public static readonly Color Grey = Color.Parse("CFC6D6");
    public static readonly Color Night = Color.Parse("3A2352");
    public static readonly Color PillLip = Color.Parse("DCC6D0");
    static readonly Color PillFace = Color.Parse("FFF9F0");
    static readonly Color Trough = Color.Parse("E6D8E2");

    /// <summary>One of the icons by its name, or any picture by its path.</summary>
    public static Picture? IconOf(string name) => Host.Current.Pictures?.Find(name.Contains('/') ? name : "Textures/UI/Icons/" + name);

    public static SceneObject Icon(string name, Picture? picture, float side) =>
        Rect(
            name,
            side,
            side,
            new Image
            {
                Picture = picture,
                KeepAspect = true,
                IsPointerTarget = false,
            }
        );

    /// <summary>Violet dusk over the market behind a menu; a tap on it is a tap beside the menu.</summary>
    public static SceneObject Dusk(float strength = 0.62f) => Evening(strength).With(new MeantClicks());

    /// <summary>The same as a button like any other.</summary>
    public static SceneObject Evening(float strength = 0.62f) => Filling("Background", new Nightfall { Strength = strength }, new Button());

    /// <summary>Dusk that leaves what the menu is about in the light.</summary>
    public static SceneObject DuskAround(float strength) =>
        Filling("Background", new Nightfall { Strength = strength, HasLight = true }, new Button(), new MeantClicks());

    /// <summary>A coloured frame around a light sheet; the head's title stands on the frame. Content goes into "Sheet".</summary>
    public static SceneObject Panel(
        string name,
        float width,
        float height,
        Color frame,
        float head,
        params ReadOnlySpan<SceneObject> content
    )
    {
        var style = new ShapeStyle
        {
            Radius = 26,
            Fill = Color.Lerp(frame, Color.White, 0.1f),
            FillBottom = frame,
            Lip = 7,
            LipColor = Deep(frame),
            Shadow = new(Ink.WithAlpha(0.42f), 13, 17),
        };
        var sheet = Filling(
            "Sheet",
            new Shape
            {
                Style = new()
                {
                    Radius = 18.5f,
                    Fill = Color.Parse("FFFDF8"),
                    FillBottom = Color.Parse("FFF1DD"),
                },
                IsPointerTarget = false,
            }
        );
        sheet.Fill(8.5f, 8.5f + head, 8.5f, 15.5f);
        return Rect(name, width, height, new Shape { Style = style }).Add(sheet.Add(content));
    }

    /// <summary>Behind what was won.</summary>
    public static readonly Color Warm = Color.Parse("FFE3B0");

    /// <summary>A picture at the left of a sheet, as high as that: a tinted ground with a disc on which somebody stands.</summary>
    public static SceneObject Stage(float width, float margin, Color color, float floor, params ReadOnlySpan<SceneObject> content)
    {
        const float radius = 21;
        var ground = new Image
        {
            Style = new() { Radius = radius, Fill = Color.White },
            Color = color,
            IsPointerTarget = false,
        };
        var disc = new Shape
        {
            Style = new() { Radius = 23, Fill = Color.White.WithAlpha(0.6f) },
            IsPointerTarget = false,
        };
        var stage = Rect("Stage", 0, 0, ground, new Clip { Radius = radius })
            .Add(Rect("Disc", width - 44, 46, disc).Pin(0.5f, 0, 0, floor))
            .Add(content);
        var rect = stage.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(width, -2 * margin), new(margin, 0));
        return stage;
    }

    /// <summary>Information that lies flat: white and round.</summary>
    public static SceneObject Pill(string name, float width, float height, params ReadOnlySpan<SceneObject> content) =>
        Rect(name, width, height, new Shape { Style = PillStyle(height / 2), IsPointerTarget = false }).Add(content);

    public static ShapeStyle PillStyle(float radius) =>
        new()
        {
            Radius = radius,
            Fill = PillFace,
            Lip = 3,
            LipColor = PillLip,
            Shadow = new(Ink.WithAlpha(0.26f), 3.5f, 5),
        };

    /// <summary>An amount with its icon standing out at the left. The number counts.</summary>
    public static SceneObject Amount(string name, string icon, float width)
    {
        var number = Label("0", 20, Ink);
        number.Align = TextAlign.Right | TextAlign.Middle;
        return Pill(
                name,
                width,
                37,
                Icon("Icon", IconOf(icon), 46).Pin(0, 0.5f, -10, 1.5f),
                Filling("Number", number).Fill(34, 0, 15.5f, 3)
            )
            .With(new UICounterBar());
    }

    /// <summary>Minutes and seconds, in places of one width each, so that nothing wobbles.</summary>
    public static SceneObject Timer(string name, float size, Color color, Color? edge = null)
    {
        float wide = size * 0.64f,
            narrow = size * 0.46f;
        var timer = Rect(name, 4 * wide + narrow, size * 1.2f, new UITimer());
        // UITimer expects two sets of digits, written from the last one on: a shadow and the face.
        foreach (string layer in new[] { "Shadow", "Face" })
        {
            var digits = Filling(layer);
            digits.Active = layer == "Face";
            float right = 0;
            for (int i = 0; i < 5; i++)
            {
                float width = i == 2 ? narrow : wide;
                var digit = edge is { } rim ? Title(i == 2 ? ":" : "0", size, rim) : Label(i == 2 ? ":" : "0", size, color);
                digit.AutoSize = false;
                digits.Add(Rect("Digit", width, size * 1.2f, digit).Pin(1, 0.5f, -right));
                right += width;
            }
            timer.Add(digits);
        }
        return timer;
    }

    /// <summary>A clock that lies flat.</summary>
    public static SceneObject Clockwork(string name, out UITimer timer) =>
        Pill(name, 121, 43, Timer("Timer", 26, Ink).At(0, 1.5f)).Out(out timer);

    /// <summary>A bar that fills from the left; "progress" is the part that grows.</summary>
    public static SceneObject Bar(string name, float width, float height, Color color) =>
        Rect(
                name,
                width,
                height,
                new Shape
                {
                    Style = new()
                    {
                        Radius = height / 2,
                        Fill = Trough,
                        FillBottom = Color.Parse("D8C8D6"),
                    },
                }
            )
            .Add(
                Filling(
                        "progress",
                        new Image
                        {
                            Picture = null,
                            FillMethod = FillMethod.Horizontal,
                            Color = color,
                            IsPointerTarget = false,
                            Style = new()
                            {
                                Radius = height / 2 - 2,
                                Fill = Color.White,
                                Gloss = 0.3f,
                            },
                        }
                    )
                    .Fill(2, 2, 2, 2)
            );

    /// <summary>A number of things for a badge, which has room for two digits.</summary>
    public static string Count(int things) => things < 100 ? $"{things}" : "99+";

    /// <summary>A round number on a corner.</summary>
    public static SceneObject Badge(string name, Color color, float side) =>
        Rect(
                name,
                side,
                side,
                new Shape
                {
                    Style = new()
                    {
                        Radius = side / 2,
                        Fill = color,
                        Border = 1.5f,
                        BorderColor = Color.White,
                    },
                    IsPointerTarget = false,
                }
            )
            .Add(Filling("Text", Words("", side * 0.62f, Color.White)).Fill(1.5f, 0, 1.5f, 1.5f));

    /// <summary>A large button with a picture, its name below on the edge.</summary>
    public static SceneObject Tile(string name, string icon, float side, Color color, string? key = null)
    {
        var face = Filling("Face").Add(Icon("Icon", IconOf(icon), side * 0.74f).At(0, 1.5f));
        var look = PressLookOf(color, side * 0.3f, face);
        var tile = Rect(name, side, side, new Shape { Style = look.Style }, look, new Button()).Add(face);
        if (key == null)
            return tile;
        var words = Words(key, 15.5f, Color.White, "Black");
        (words.Outline, words.OutlineColor, words.Wrap) = (0.1f, Ink, false);
        return tile.Add(Rect("Name", side + 28, 21, words).Pin(0.5f, 0, 0, -8.5f));
    }

    /// <summary>White words for a coloured ground.</summary>
    public static LocalizedText Edged(string key, float size, Color ground)
    {
        var words = Words(key, size, Color.White, "Black");
        (words.Outline, words.OutlineColor) = (0.08f, Deep(ground, 0.55f));
        return words;
    }

    /// <summary>A button that says what it does.</summary>
    public static SceneObject WordButton(string name, string key, float width, float height, Color color) =>
        Pressable(
            name,
            width,
            height,
            color,
            Filling("Face").Add(Filling("Words", Edged(key, height * 0.36f, color)).Fill(10, 0, 10, 5.5f))
        );

    /// <summary>The light ground on which goods of a group are shown.</summary>
    public static Color GroupTint(ProductGroup group) => Color.Parse(Art.Products.TintOf(group));

    /// <summary>One of several tabs on a coloured frame; the chosen one belongs to the sheet below.</summary>
    public static SceneObject Tab(string name, string icon, string key, Color frame, ToggleGroup group, int index, int count)
    {
        Text off = Words(key, 15.5f, Color.White),
            on = Words(key, 15.5f, Ink);
        off.Wrap = on.Wrap = false;
        var mark = Filling(
                "Mark",
                new Shape
                {
                    Style = new() { Radius = 11.5f, Fill = Color.Parse("FFFDF8") },
                    IsPointerTarget = false,
                }
            )
            .Fill(0, 0, 0, -10)
            .Add(Filling("Name", on).Fill(37, 0, 5.5f, 10));
        var tab = Rect(
                name,
                0,
                0,
                new Shape
                {
                    Style = new() { Radius = 11.5f, Fill = Deep(frame, 0.22f) },
                },
                new CanvasGroup(),
                new Toggle { Mark = mark, Group = group }
            )
            .Add(Filling("Off", off).Fill(37, 0, 5.5f, 0), mark, Icon("Icon", IconOf(icon), 30).Pin(0, 0.5f, 5.5f));
        var rect = tab.Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new((float)index / count, 0), new((index + 1f) / count, 1));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(-7, 0), Vector2.Zero);
        return tab;
    }
}
