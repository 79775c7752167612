/*
 * Builds the slide show dialog: a panel with a sideways scrolling pager, buttons to go back, go on
 * and confirm, and a row of page dots. Show assembles the tree, and Page supplies the layout of
 * one page, a clipped stage above its words. The remaining helpers make looping pictures: Slide
 * wraps named parts in an animator, Piece, Goods, Box and Hand make those parts, and the PartPose
 * helpers pose them from the time they are given. Posing overwrites, so where two helpers set the
 * same property of a part, such as its scale, the later call wins.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The dialog of the slide shows, and what their slides are made with.</summary>
static partial class SlideShowTemplates
{
    const float Width = 697;
    const float Height = 569;
    const float StageWidth = 640;
    const float StageHeight = 306;
    /// <summary>
    /// A page is taller than its stage by 420 - 306 = 114, which is the room for the words. The
    /// pager takes this height too, so in the panel 569 - 14 - 420 = 135 is left below it for the
    /// buttons and dots.
    /// </summary>
    const float PageHeight = 420;

    [Template("Prefabs/UI/UIDialogSlideShow")]
    static SceneObject Show()
    {
        // Both fitters let the content grow with its pages, which is what gives the scroll view
        // something to scroll: three pages of 640 need at least 1920 inside a view of 640.
        var row = Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true }).Add(SceneObject.Of(Page));
        var pages = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1).Add(row);
        return Dialog(
            new UIDialogSlideShow(),
            Panel(
                "Panel",
                Width,
                Height,
                Grape,
                8.5f,
                Rect(
                        "Pager",
                        StageWidth,
                        PageHeight,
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
                    .Pin(0.5f, 1, 0, -14)
                    .Add(pages),
                SignButton("Previous", "left", 63, Sky).Pin(0, 0, 17, 18.5f),
                SignButton("Next", "right", 63, Sky).With(new MainButton()).Pin(1, 0, -17, 18.5f),
                Wide("Positive", "check", Green).With(new MainButton()).Pin(1, 0, -17, 18.5f),
                Rect("Dots", 171, 21, new UIPageIndicator())
                    .Pin(0.5f, 0, 0, 38)
                    .Add(
                        Filling("Content", new CanvasGroup(), new Row { Spacing = 10, Align = TextAlign.Center | TextAlign.Middle })
                            .Add(
                                SceneObject.Of(static () =>
                                    Rect(
                                        "Dot",
                                        14,
                                        14,
                                        new Image
                                        {
                                            Style = new() { Radius = 7, Fill = Color.White },
                                            IsPointerTarget = false,
                                        }
                                    )
                                )
                            )
                    )
            )
        );
    }

    /// <summary>
    /// The stage clips with the same radius of 17 that Ground draws, so parts that move past the
    /// edge are cut along the rounded corners. Change both together.
    /// </summary>
    static SceneObject Page()
    {
        var text = Words("", 21, Ink);
        return Rect("Page", StageWidth, PageHeight, new CanvasGroup(), new UISlideShowPage())
            .Add(
                Rect("Stage", StageWidth, StageHeight, new Shape { Style = Ground, IsPointerTarget = false }, new Clip { Radius = 17 })
                    .Pin(0.5f, 1),
                Rect("Text", 0, 0, text).Bottom(100, 21)
            );
    }

    static readonly ShapeStyle Ground = new()
    {
        Radius = 17,
        Fill = Color.Parse("DDF1F6"),
        FillBottom = Color.Parse("C9E6EF"),
    };

    // ---- what slides are made with; places are counted from the middle ----

    /// <summary>A picture that moves again and again. The movement is told the time and says where the named parts are.</summary>
    static SceneObject Slide(float seconds, Action<Posing, float> move, params ReadOnlySpan<SceneObject> parts) =>
        Filling("Slide", new Animator { Clips = [new("Show", seconds, move) { Loops = true }] }).Add(parts);

    /// <summary>
    /// Without a picture store the lookup yields null, and the icon is still built and placed.
    /// </summary>
    static SceneObject Piece(string name, string picture, float side, float x, float y) =>
        Icon(name, Host.Current.Pictures?.Find("Textures/" + picture), side).At(x, y);

    /// <summary>
    /// Group 5, number 1 asks for "Textures/UI/ui_icon_product_g5_1".
    /// </summary>
    static SceneObject Goods(string name, int group, int number, float side, float x, float y) =>
        Piece(name, $"UI/ui_icon_product_g{group}_{number}", side, x, y);

    static SceneObject Box(string name, float width, float height, float x, float y, Color color, float radius = 11.5f, float lip = 0) =>
        Rect(
                name,
                width,
                height,
                new Shape
                {
                    Style = new()
                    {
                        Radius = radius,
                        Fill = color,
                        Lip = lip,
                        LipColor = Deep(color),
                    },
                    IsPointerTarget = false,
                }
            )
            .At(x, y);

    /// <summary>Its finger points at the place.</summary>
    static SceneObject Hand(float x, float y) => Piece("Hand", "Games/Hand", 92, x + 24, y - 36);

    static void Move(this PartPose part, float x, float y) => part.Move = new(x, y, 0);

    static void Grow(this PartPose part, float size) => part.Scale = new(size, size);

    /// <summary>Comes up at a time and is gone before.</summary>
    static void PopUp(this PartPose part, float time, float from)
    {
        // At exactly the start time the part is already opaque. The clamp holds the progress at 1
        // afterwards, so the part keeps its final size however long the slide runs on.
        part.Alpha = time < from ? 0 : 1;
        part.Grow(Art.Motion.Pop(Math.Clamp((time - from) / PopSeconds, 0, 1)));
    }

    /// <summary>Taps at these times.</summary>
    static void Tap(this PartPose hand, float time, params ReadOnlySpan<float> at)
    {
        // The scale is 0.84 at the tap itself and climbs back to 1 at 0.16 seconds on either side,
        // so it meets the resting size without a jump. Further away the scale is left alone.
        foreach (float tap in at)
            if (MathF.Abs(time - tap) is < 0.16f and var off)
                hand.Grow(0.84f + off);
    }

    /// <summary>
    /// The keys come in pairs, a time and then the value at that time, with the times rising.
    /// </summary>
    static float Key(float time, params ReadOnlySpan<float> keys) => Art.Motion.Key(time, keys);
}
