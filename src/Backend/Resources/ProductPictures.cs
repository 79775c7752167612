using Art;

namespace Backend;

/// <summary>Products as the game draws them.</summary>
sealed class ProductPictures : IResource
{
    const int SIDE = 512;

    public void Map(RouteGroupBuilder api) =>
        api.MapGet("/pictures/{product}.png", async (string product, HttpContext caller) =>
                Gallery.Find("Textures/UI/ui_icon_product_" + product) is { } drawing
                    ? await caller.Site().Once(product.ToLowerInvariant(), () => Draw(drawing))
                    : Results.NotFound()
            )
            .WithMetadata(new Unsigned());

    /// <summary>The address of a picture. A product is named by its group and number: g1_3.</summary>
    public static string LinkTo(string product, HttpRequest request) => request.LinkTo($"/api/pictures/{product}.png");

    static Pieces Draw(Drawing drawing) =>
        new(Page.Draw(drawing, SIDE / Math.Max(drawing.Bounds.Width, drawing.Bounds.Height)), "image/png");
}
