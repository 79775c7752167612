using static Engine.Building;
using static Varoland.DialogTemplates;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The dialog of the slide shows, and what their slides are made with.</summary>
static partial class SlideShowTemplates
{
    const float Width = 980;
    const float Height = 800;
    const float StageWidth = 900;
    const float StageHeight = 430;
    const float PageHeight = 590;

    [Template("Prefabs/UI/UIDialogSlideShow")]
    static SceneObject Show()
    {
        var row = Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true }).Add(SceneObject.Of(Page));
        var pages = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1).Add(row);
        return Dialog(
            new UIDialogSlideShow(),
            Panel(
                "Panel",
                Width,
                Height,
                Grape,
                12,
                Rect(
                        "Pager",
                        StageWidth * Px,
                        PageHeight * Px,
                        new Shape { Style = new() { Fill = Color.Clear } },
                        new Clip(),
                        new ScrollView
                        {
                            Content = pages.Rect,
                            Horizontal = true,
                            Vertical = false,
                        },
                        new SnappingScrollbar()
                    )
                    .Pin(0.5f, 1, 0, -20 * Px)
                    .Add(pages),
                SignButton("Previous", "left", 88, Sky).Pin(0, 0, 24 * Px, 26 * Px),
                SignButton("Next", "right", 88, Sky).With(new MainButton()).Pin(1, 0, -24 * Px, 26 * Px),
                Wide("Positive", "check", Green).With(new MainButton()).Pin(1, 0, -24 * Px, 26 * Px),
                Rect("Dots", 240 * Px, 30 * Px, new UIPageIndicator())
                    .Pin(0.5f, 0, 0, 54 * Px)
                    .Add(
                        Filling("Content", new CanvasGroup(), new Row { Spacing = 14 * Px, Align = TextAlign.Center | TextAlign.Middle })
                            .Add(
                                SceneObject.Of(static () =>
                                    Rect(
                                        "Dot",
                                        20 * Px,
                                        20 * Px,
                                        new Image
                                        {
                                            Style = new() { Radius = 10 * Px, Fill = Color.White },
                                            IsPointerTarget = false,
                                        }
                                    )
                                )
                            )
                    )
            )
        );
    }

    static SceneObject Page()
    {
        var text = Words("", 30, Ink);
        return Rect("Page", StageWidth * Px, PageHeight * Px, new CanvasGroup(), new UISlideShowPage())
            .Add(
                Rect(
                        "Stage",
                        StageWidth * Px,
                        StageHeight * Px,
                        new Shape { Style = Ground, IsPointerTarget = false },
                        new Clip { Radius = 24 * Px }
                    )
                    .Pin(0.5f, 1),
                Rect("Text", 0, 0, text).Bottom(140 * Px, 30 * Px)
            );
    }

    static readonly ShapeStyle Ground = new()
    {
        Radius = 24 * Px,
        Fill = Color.Parse("DDF1F6"),
        FillBottom = Color.Parse("C9E6EF"),
    };

    // ---- what slides are made with; places are counted from the middle ----

    /// <summary>A picture that moves again and again. The movement is told the time and says where the named parts are.</summary>
    static SceneObject Slide(float seconds, Action<Posing, float> move, params ReadOnlySpan<SceneObject> parts) =>
        Filling("Slide", new Animator { Clips = [new("Show", seconds, move) { Loops = true }] }).Add(parts);

    static SceneObject Piece(string name, string picture, float side, float x, float y) =>
        Icon(name, Host.Current.Pictures?.Find("Textures/" + picture), side).At(x * Px, y * Px);

    static SceneObject Goods(string name, int group, int number, float side, float x, float y) =>
        Piece(name, $"UI/ui_icon_product_g{group}_{number}", side, x, y);

    static SceneObject Box(string name, float width, float height, float x, float y, Color color, float radius = 16, float lip = 0) =>
        Rect(
                name,
                width * Px,
                height * Px,
                new Shape
                {
                    Style = new()
                    {
                        Radius = radius * Px,
                        Fill = color,
                        Lip = lip * Px,
                        LipColor = Deep(color),
                    },
                    IsPointerTarget = false,
                }
            )
            .At(x * Px, y * Px);

    /// <summary>Its finger points at the place.</summary>
    static SceneObject Hand(float x, float y) => Piece("Hand", "Games/Hand", 130, x + 34, y - 50);

    static void Move(this PartPose part, float x, float y) => part.Move = new(x * Px, y * Px, 0);

    static void Grow(this PartPose part, float size) => part.Scale = new(size, size);

    /// <summary>Comes up at a time and is gone before.</summary>
    static void PopUp(this PartPose part, float time, float from)
    {
        part.Alpha = time < from ? 0 : 1;
        part.Grow(Art.Motion.Pop(Math.Clamp((time - from) / PopSeconds, 0, 1)));
    }

    /// <summary>Taps at these times.</summary>
    static void Tap(this PartPose hand, float time, params ReadOnlySpan<float> at)
    {
        foreach (float tap in at)
            if (MathF.Abs(time - tap) is < 0.16f and var off)
                hand.Grow(0.84f + off);
    }

    static float Key(float time, params ReadOnlySpan<float> keys) => Art.Motion.Key(time, keys);
}
