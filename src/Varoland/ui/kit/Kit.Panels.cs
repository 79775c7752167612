using static Engine.Building;

namespace Varoland;

// What screens are laid out with: grounds, cards, pills, bars, badges. Sizes are pixels of the style guide.
static partial class Kit
{
    public static readonly Color Rose = Color.Parse("F4587F");
    public static readonly Color Close = Color.Parse("FF6F6F");
    public static readonly Color Grey = Color.Parse("CFC6D6");
    public static readonly Color PillLip = Color.Parse("DCC6D0");
    static readonly Color PillFace = Color.Parse("FFF9F0");
    static readonly Color Trough = Color.Parse("E6D8E2");

    /// <summary>One of the icons by its name, or any picture by its path.</summary>
    public static Picture? IconOf(string name) => Host.Current.Pictures?.Find(name.Contains('/') ? name : "Textures/UI/Icons/" + name);

    public static SceneObject Icon(string name, Picture? picture, float side) =>
        Rect(
            name,
            side * Px,
            side * Px,
            new Image
            {
                Picture = picture,
                KeepAspect = true,
                IsPointerTarget = false,
            }
        );

    /// <summary>Violet dusk over the market behind a menu; a tap on it is a tap beside the menu.</summary>
    public static SceneObject Dusk(float strength = 0.62f) =>
        Filling("Background", new Shape { Style = new() { Fill = Color.Parse("3A2352").WithAlpha(strength) } }, new Button());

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
            Radius = 36 * Px,
            Fill = Color.Lerp(frame, Color.White, 0.1f),
            FillBottom = frame,
            Lip = 10 * Px,
            LipColor = Deep(frame),
            Shadow = new(Ink.WithAlpha(0.42f), 18 * Px, 24 * Px),
        };
        var sheet = Filling(
            "Sheet",
            new Shape
            {
                Style = new()
                {
                    Radius = 26 * Px,
                    Fill = Color.Parse("FFFDF8"),
                    FillBottom = Color.Parse("FFF1DD"),
                },
                IsPointerTarget = false,
            }
        );
        sheet.Fill(12 * Px, (12 + head) * Px, 12 * Px, 22 * Px);
        return Rect(name, width * Px, height * Px, new Shape { Style = style }).Add(sheet.Add(content));
    }

    /// <summary>Information that lies flat: white and round.</summary>
    public static SceneObject Pill(string name, float width, float height, params ReadOnlySpan<SceneObject> content) =>
        Rect(name, width * Px, height * Px, new Shape { Style = PillStyle(height / 2), IsPointerTarget = false }).Add(content);

    public static ShapeStyle PillStyle(float radius) =>
        new()
        {
            Radius = radius * Px,
            Fill = PillFace,
            Lip = 4 * Px,
            LipColor = PillLip,
            Shadow = new(Ink.WithAlpha(0.26f), 5 * Px, 7 * Px),
        };

    /// <summary>An amount with its icon standing out at the left. The number counts.</summary>
    public static SceneObject Amount(string name, string icon, float width)
    {
        var number = Label("0", 28, Ink);
        number.Align = TextAlign.Right | TextAlign.Middle;
        return Pill(
                name,
                width,
                52,
                Icon("Icon", IconOf(icon), 64).Pin(0, 0.5f, -14 * Px, 2 * Px),
                Filling("Number", number).Fill(48 * Px, 0, 22 * Px, 4 * Px)
            )
            .With(new UICounterBar());
    }

    /// <summary>Minutes and seconds, in places of one width each, so that nothing wobbles.</summary>
    public static SceneObject Timer(string name, float size, Color color, Color? edge = null)
    {
        float wide = size * 0.64f,
            narrow = size * 0.46f;
        var timer = Rect(name, (4 * wide + narrow) * Px, size * 1.2f * Px, new UITimer());
        // It writes the last digit first, and only into the second of two sets.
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
                digits.Add(Rect("Digit", width * Px, size * 1.2f * Px, digit).Pin(1, 0.5f, -right * Px));
                right += width;
            }
            timer.Add(digits);
        }
        return timer;
    }

    /// <summary>A bar that fills from the left; "progress" is the part that grows.</summary>
    public static SceneObject Bar(string name, float width, float height, Color color) =>
        Rect(
                name,
                width * Px,
                height * Px,
                new Shape
                {
                    Style = new()
                    {
                        Radius = height / 2 * Px,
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
                            Kind = ImageKind.Filled,
                            FillMethod = FillMethod.Horizontal,
                            Color = color,
                            IsPointerTarget = false,
                            Style = new()
                            {
                                Radius = (height / 2 - 3) * Px,
                                Fill = Color.White,
                                Gloss = 0.3f,
                            },
                        }
                    )
                    .Fill(3 * Px, 3 * Px, 3 * Px, 3 * Px)
            );

    /// <summary>A round number on a corner.</summary>
    public static SceneObject Badge(string name, Color color, float side) =>
        Rect(
                name,
                side * Px,
                side * Px,
                new Shape
                {
                    Style = new()
                    {
                        Radius = side / 2 * Px,
                        Fill = color,
                        Border = 2 * Px,
                        BorderColor = Color.White,
                    },
                    IsPointerTarget = false,
                }
            )
            .Add(Filling("Text", Words("", side * 0.62f, Color.White)).Fill(2 * Px, 0, 2 * Px, 2 * Px));

    /// <summary>A large button with a picture, its name below on the edge.</summary>
    public static SceneObject Tile(string name, string icon, float side, Color color, string? key = null)
    {
        var face = Filling("Face").Add(Icon("Icon", IconOf(icon), side * 0.74f).At(0, 2 * Px));
        var look = PressLookOf(color, side * 0.3f * Px, face);
        var tile = Rect(name, side * Px, side * Px, new Shape { Style = look.Style }, look, new Button()).Add(face);
        if (key == null)
            return tile;
        var words = Words(key, 22, Color.White, "Black");
        (words.Outline, words.OutlineColor, words.Wrap) = (0.1f, Ink, false);
        return tile.Add(Rect("Name", (side + 40) * Px, 30 * Px, words).Pin(0.5f, 0, 0, -12 * Px));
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
            Filling("Face").Add(Filling("Words", Edged(key, height * 0.36f, color)).Fill(14 * Px, 0, 14 * Px, 8 * Px))
        );

    /// <summary>The light ground on which goods of a group are shown.</summary>
    public static Color GroupTint(ProductGroup group) => Color.Parse(Art.Products.TintOf(group));

    /// <summary>One of several tabs on a coloured frame; the chosen one belongs to the sheet below.</summary>
    public static SceneObject Tab(string name, string icon, string key, Color frame, ToggleGroup group, int index, int count)
    {
        Text off = Words(key, 22, Color.White),
            on = Words(key, 22, Ink);
        off.Wrap = on.Wrap = false;
        var mark = Filling(
                "Mark",
                new Shape
                {
                    Style = new() { Radius = 16 * Px, Fill = Color.Parse("FFFDF8") },
                    IsPointerTarget = false,
                }
            )
            .Fill(0, 0, 0, -14 * Px)
            .Add(Filling("Name", on).Fill(52 * Px, 0, 8 * Px, 14 * Px));
        var tab = Rect(
                name,
                0,
                0,
                new Shape
                {
                    Style = new() { Radius = 16 * Px, Fill = Deep(frame, 0.22f) },
                },
                new CanvasGroup(),
                new Toggle { Mark = mark, Group = group }
            )
            .Add(Filling("Off", off).Fill(52 * Px, 0, 8 * Px, 0), mark, Icon("Icon", IconOf(icon), 42).Pin(0, 0.5f, 8 * Px));
        var rect = tab.Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new((float)index / count, 0), new((index + 1f) / count, 1));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(-10 * Px, 0), Vector2.Zero);
        return tab;
    }
}
