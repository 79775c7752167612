using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISlideShowPage
{
    public const float WIDTH = 640;
    public const float HEIGHT = 420;
    public const float STAGE_HEIGHT = 306;

    static readonly ShapeStyle Ground = new()
    {
        Radius = 17,
        Fill = Color.Parse("DDF1F6"),
        FillBottom = Color.Parse("C9E6EF"),
    };

    public static SceneObject Looks()
    {
        var page = new UISlideShowPage { text = Sentence(Words("", 21, Ink)) };
        return Rect("Page", WIDTH, HEIGHT, new CanvasGroup(), page)
            .Add(
                Rect("Stage", WIDTH, STAGE_HEIGHT, new Shape { Style = Ground, IsPointerTarget = false }, new Clip { Radius = 17 })
                    .Pin(0.5f, 1)
                    .Out(out page.stage),
                Rect("Text", 0, 0, page.text).Bottom(100, 21)
            );
    }
}
