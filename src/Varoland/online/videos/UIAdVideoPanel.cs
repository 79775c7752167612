using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>A film to choose.</summary>
public sealed class UIAdVideoPanel : Component
{
    const float HEIGHT = 97;

    readonly Image thumbnail = new()
    {
        Picture = IconOf("Textures/Social/video"),
        KeepAspect = true,
        IsPointerTarget = false,
    };
    readonly Text title = Label("", 21, Ink);
    readonly Button button = new();

    [Template("Prefabs/UI/UIAdVideoPanel")]
    static SceneObject Looks()
    {
        var film = new UIAdVideoPanel();
        film.title.Align = TextAlign.Left | TextAlign.Middle;
        return Rect(
                "Film",
                0,
                HEIGHT,
                new LayoutElement { Height = HEIGHT },
                new Shape { Style = CardStyle },
                new PressLook { Style = CardStyle, Over = CardStyle with { Fill = Color.White, FillBottom = null, LipColor = Sun } },
                film.button,
                film
            )
            .Add(
                Rect("Frame", 137, 77, new Clip { Radius = 10 }).Pin(0, 0.5f, 10, 2).Add(Filling("Thumbnail", film.thumbnail)),
                Filling("Title", film.title).Fill(164, 7, 17, 11.5f)
            );
    }

    /// <summary>Without a picture of its own it keeps that of all films.</summary>
    public void Show(VideoAdService.JsonCommercialVideo film, Action<string> watch)
    {
        title.Value = film.Title ?? "";
        button.Clicked += () => watch(film.Url ?? "");
        if (!string.IsNullOrEmpty(film.ThumbnailUrl))
            WebImageLoader.LoadInto(this, [thumbnail], film.ThumbnailUrl, static _ => { });
    }
}
