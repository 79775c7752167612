using static Engine.Building;

namespace Varoland;

/// <summary>The parts of every screen. All sizes are canvas units, of which the window is 768 high.</summary>
static partial class Kit
{
    public static readonly Color Ink = Color.Parse("4A3158");
    public static readonly Color InkSoft = Color.Parse("836F90");
    public static readonly Color Cream = Color.Parse("FFF7E8");
    public static readonly Color Green = Color.Parse("6CCB5F");
    public static readonly Color Sky = Color.Parse("72CCF5");
    public static readonly Color Grape = Color.Parse("9A7CE4");
    public static readonly Color Coral = Color.Parse("FF7D68");
    public static readonly Color Sun = Color.Parse("FFCB3E");
    public static readonly Color Teal = Color.Parse("1C9FA0");

    /// <summary>The deeper tone of lips and edges, as the game's light makes it: darker and cooler, never grey.</summary>
    public static Color Deep(Color color, float by = 0.48f) => Color.Parse(Art.Palette.Tone(color.ToDigits(), -by));

    /// <summary>The canvas over the window. What is on it comes after the screen's own lock.</summary>
    public static SceneObject Screen(params ReadOnlySpan<SceneObject> parts)
    {
        var canvas = new SceneObject("CanvasScreen");
        canvas.Add<Canvas>();
        return canvas.Add(parts);
    }

    /// <summary>What a scene needs for views and dialogs, and what lies below them.</summary>
    public static SceneObject Interface(params ReadOnlySpan<SceneObject> parts)
    {
        // Over everything when it is switched on: it takes every press.
        var cover = Filling("UILock", new Shape { Style = new() { Fill = Color.Clear } }, new UILock());
        cover.Active = false;
        return new SceneObject("UI")
            .Add(Screen(cover, Nightfall.Lifting()).Add(parts), new SceneObject("CanvasWorld").With(new Canvas { InWorld = true }))
            .With(new UI());
    }

    public static SceneObject Ground(string name, Color top, Color bottom) =>
        Filling(
            name,
            new Shape
            {
                Style = new() { Fill = top, FillBottom = bottom },
            }
        );

    public static SceneObject Picture(string name, string path, float width, float height) =>
        Rect(
            name,
            width,
            height,
            new Image
            {
                Picture = Host.Current.Pictures?.Find(path),
                KeepAspect = true,
                IsPointerTarget = false,
            }
        );

    public static ShapeStyle CardStyle { get; } =
        new()
        {
            Radius = 17,
            Fill = Color.Parse("FFFDF8"),
            FillBottom = Color.Parse("FFF3E2"),
            Lip = 4.5f,
            LipColor = Color.Parse("E8D5CF"),
            Shadow = new(Ink.WithAlpha(0.3f), 5.5f, 6.5f),
        };

    /// <summary>A face with a lip: what can be pressed.</summary>
    public static ShapeStyle ButtonStyle(Color color, float radius) =>
        new()
        {
            Radius = radius,
            Fill = Color.Lerp(color, Color.White, 0.18f),
            FillBottom = color,
            Lip = 5,
            LipColor = Deep(color),
            Gloss = 0.2f,
            Shadow = new(Ink.WithAlpha(0.25f), 3, 3),
        };

    public static Picture? Sign(string name) => Host.Current.Pictures?.Find("Textures/UI/ui_sign_" + name);

    /// <summary>Letters that stay as they are; for texts of the string tables see <see cref="Words"/>.</summary>
    public static Text Label(string text, float size, Color color, string font = "ExtraBold") =>
        Written(new Text { Value = text }, size, color, font);

    /// <summary>The text of a key, in whatever language the player reads.</summary>
    public static LocalizedText Words(string key, float size, Color color, string font = "ExtraBold") =>
        Written(new LocalizedText { AutoFont = false, Key = key }, size, color, font);

    static T Written<T>(T text, float size, Color color, string font)
        where T : Text
    {
        (text.Font, text.FontSize, text.MinSize, text.Color) = (font, size, size * 0.8f, color);
        (text.AutoSize, text.IsPointerTarget) = (true, false);
        return text;
    }

    /// <summary>A sentence among others, which keeps its size as long as it can.</summary>
    public static T Sentence<T>(T text)
        where T : Text
    {
        text.IsSentence = true;
        return text;
    }

    public const float TITLE_OUTLINE = 0.08f;

    /// <summary>White letters with an edge, for use on pictures.</summary>
    public static Text Title(string text, float size, Color edge)
    {
        var title = Label(text, size, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (TITLE_OUTLINE, edge);
        return title;
    }
}
