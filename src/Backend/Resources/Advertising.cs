namespace Backend;

/// <summary>The brochure, sponsored films, and messages to devices. Here it is all made up, and no device is reached.</summary>
sealed class Advertising : IResource
{
    const int Films = 3;

    public void Map(RouteGroupBuilder api, Store store)
    {
        api.MapGet("/brochure", (HttpRequest request) => Results.Text(Page(request, "brochure")));

        api.MapGet("/commercialVideos/random", (HttpRequest request) => Enumerable
                .Range(1, Films)
                .Select(n => new
                {
                    ThumbnailUrl = "",
                    Title = $"Film {n}",
                    Url = Page(request, "film-" + n),
                }));

        api.MapGet("/pages/{name}", (string name) => Results.Text($"Here would be: {name}")).WithMetadata(new Unsigned());

        api.MapPost("/push", () => Results.Ok());
    }

    static string Page(HttpRequest request, string name) => $"{request.Scheme}://{request.Host}/api/pages/{name}";
}
