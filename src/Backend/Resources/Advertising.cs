namespace Backend;

/// <summary>The brochure, sponsored films, and messages to devices. Here it is all made up, and no device is reached.</summary>
sealed class Advertising : IResource
{
    const int FILMS = 3;
    const int PICTURE_WIDTH = 200;

    /// <summary>What the films and the brochure are about: a few products of each of these groups.</summary>
    static readonly int[][] Subjects =
    [
        [1, 3, 5, 6, 8],
        [1, 10, 2, 11],
        [3, 5, 9, 8],
        [7, 8, 6, 14],
    ];

    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("/brochure", (string? countryCode, HttpRequest request) => Results.Text(LinkTo(request, "brochure", countryCode)));

        api.MapGet("/commercialVideos/random", (string? countryCode, HttpRequest request) =>
        {
            var texts = Texts.Of(countryCode);
            return Results.Ok(
                Enumerable
                    .Range(1, FILMS)
                    .Select(n => new
                    {
                        ThumbnailUrl = ProductPictures.LinkTo($"g{Subjects[n][0]}_1", request),
                        Title = texts[$"page_film_{n}_title"],
                        Url = LinkTo(request, "film-" + n, countryCode),
                    })
            );
        });

        api.MapGet("/pages/brochure", (string? countryCode, HttpContext caller) =>
                caller.Page("brochure", countryCode, static texts =>
                    Page.Show(texts["page_brochure_title"], $"<div class=\"choices\">{Pictures(0, "<a>", "</a>")}</div>")
                )
            )
            .WithMetadata(new Unsigned());

        api.MapGet("/pages/film-{number:range(1,3)}", (int number, string? countryCode, HttpContext caller) =>
                caller.Page("film " + number, countryCode, texts => Page.Show(
                        texts[$"page_film_{number}_title"],
                        $"<div class=\"belt\"><div>{Pictures(number, "", "")}{Pictures(number, "", "")}</div></div><p>{Page.Escape(texts["page_film_message"])}</p>",
                        """
                        .belt { overflow: hidden; border-radius: 28px; background: linear-gradient(#bfe9f5 78%, #6b5a78 78%); padding: 40px 0 26px }
                        .belt div { display: flex; width: max-content; animation: pass 30s linear infinite }
                        .belt img { height: 200px; margin: 0 35px; animation: hop 1.2s ease-in-out infinite alternate } .belt img:nth-child(even) { animation-delay: .6s }
                        @keyframes pass { to { transform: translateX(-50%) } }
                        @keyframes hop { from { transform: rotate(-5deg) } to { transform: translateY(-12px) rotate(5deg) } }
                        """
                    ))
            )
            .WithMetadata(new Unsigned());

        api.MapPost("/push", () => Results.StatusCode(StatusCodes.Status501NotImplemented));
    }

    static string LinkTo(HttpRequest request, string name, string? country) =>
        request.LinkTo($"/api/pages/{name}?countryCode={Uri.EscapeDataString(country ?? "")}");

    static string Pictures(int subject, string before, string after) =>
        string.Concat(
            from @group in Subjects[subject]
            from number in Enumerable.Range(1, 2)
            select $"{before}<img src=\"{Page.Picture($"Textures/UI/ui_icon_product_g{@group}_{number}", PICTURE_WIDTH)}\" alt=\"\">{after}"
        );
}
