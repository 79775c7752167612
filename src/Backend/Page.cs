using System.Net;
using System.Text;
using Art;
using SkiaSharp;

namespace Backend;

/// <summary>A page for the browser that looks like the game.</summary>
public static class Page
{
    static readonly string Letters = Path.Combine(AppContext.BaseDirectory, "content", "fonts", "MPlusRounded1c-ExtraBold.ttf");
    const string NAME = "Textures/Splash/name";
    const int NAME_WIDTH = 400;

    const string STYLE = """
        * { box-sizing: border-box }
        body { font: 22px/1.35 Varoland, ui-rounded, sans-serif; color: #4a3158; text-align: center; margin: 0; padding: 4vh 20px }
        body { background: linear-gradient(#35bbb4, #14979b) fixed; min-height: 100vh }
        main { background: #fff7e8; border-radius: 36px; box-shadow: 0 10px 0 #0e7c80; max-width: 900px; margin: 24px auto; padding: 32px }
        h1 { font-size: 40px; line-height: 1.15; margin: 0 0 12px; color: #6a4bb8 } p { margin: 8px auto 24px; max-width: 34em }
        .choices { display: flex; flex-wrap: wrap; justify-content: center; gap: 20px }
        a { color: inherit; text-decoration: none }
        .choices a { width: 240px; background: #fff; border-radius: 28px; padding: 18px; box-shadow: 0 6px 0 #e3d3bd }
        .choices a:hover, .choices a:focus { background: #eafbe2; outline: none }
        .choices a:active { transform: translateY(4px); box-shadow: 0 2px 0 #e3d3bd }
        .choices img { display: block; height: 150px; margin: 0 auto 10px } small { display: block; color: #8b7596; font-size: 17px }
        """;

    /// <summary>Its font and pictures are inside, so that it needs no other request.</summary>
    /// <param name="title">Any text: it is written so that it can't be taken for anything else.</param>
    /// <param name="body">HTML.</param>
    public static string Write(string title, string body)
    {
        string letters = File.Exists(Letters) ? Convert.ToBase64String(File.ReadAllBytes(Letters)) : "";
        return Write(title, body, "", "data:font/ttf;base64," + letters, Picture(NAME, NAME_WIDTH));
    }

    /// <summary>One of the server's own. What is the same in all of them comes once, so that each is short, however often it is asked for.</summary>
    internal static IResult Show(string title, string body, string style = "") =>
        new Pieces(
            Encoding.UTF8.GetBytes(Write(title, body, style, "/api" + Parts.LETTERS, "/api" + Parts.NAME)),
            "text/html; charset=utf-8"
        );

    // A proxy may tell browsers to hide where forms come from, but the page has the last word.
    static string Write(string title, string body, string style, string letters, string name) =>
        $$"""
            <!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{{Escape(title)}}</title>
            <meta name="referrer" content="same-origin">
            <style>@font-face { font-family: Varoland; src: url({{letters}}) } {{STYLE}} {{style}}</style>
            <img class="name" src="{{name}}" alt="Varoland" width="{{NAME_WIDTH}}">
            <main><h1>{{Escape(title)}}</h1>{{body}}</main>
            """;

    public static string Escape(string text) => WebUtility.HtmlEncode(text);

    /// <summary>One of the game's pictures as the address of an image.</summary>
    internal static string Picture(string path, int width) =>
        Gallery.Find(path) is { } drawing ? Address(Draw(drawing, width / drawing.Bounds.Width)) : "";

    internal static string Address(byte[] png) => "data:image/png;base64," + Convert.ToBase64String(png);

    internal static byte[] Draw(Drawing drawing, float density)
    {
        var (image, _) = drawing.Paint(density);
        using (image)
            return Encode(image);
    }

    internal static byte[] Encode(SKImage image)
    {
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    sealed class Parts : IResource
    {
        public const string LETTERS = "/pages/letters.ttf",
            NAME = "/pages/name.png";

        readonly Lazy<Pieces> letters = new(static () => new(File.ReadAllBytes(Letters), "font/ttf", isLasting: true)),
            name =
                new(static () =>
                {
                    var drawing = Gallery.Find(Page.NAME)!;
                    return new(Draw(drawing, NAME_WIDTH / drawing.Bounds.Width), "image/png", isLasting: true);
                });

        public void Map(RouteGroupBuilder api)
        {
            api.MapGet(LETTERS, () => letters.Value).WithMetadata(new Unsigned());
            api.MapGet(NAME, () => name.Value).WithMetadata(new Unsigned());
        }
    }
}
