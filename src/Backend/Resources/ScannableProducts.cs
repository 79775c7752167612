using System.Globalization;

namespace Backend;

/// <summary>
/// Products to find and scan, with made-up barcodes of the numbers that stores may use as they like. /api/ean/codes shows them, for
/// whoever holds a camera before the screen.
/// </summary>
sealed class ScannableProducts : IResource
{
    /// <summary>Grows whenever the list changes.</summary>
    const int Stamp = 1;

    static readonly (string Picture, string English, string German, bool IsFair)[] Known =
    [
        ("g1_1", "Crisp apples", "Knackige Äpfel", true),
        ("g1_3", "Bananas", "Bananen", true),
        ("g2_1", "Spaghetti", "Spaghetti", false),
        ("g2_4", "Sunflower oil", "Sonnenblumenöl", false),
        ("g3_1", "Country loaf", "Landbrot", false),
        ("g5_1", "Fresh milk", "Frische Milch", true),
        ("g5_2", "Mountain cheese", "Bergkäse", false),
        ("g6_1", "Mineral water", "Mineralwasser", false),
        ("g6_2", "Orange juice", "Orangensaft", true),
        ("g7_1", "Salted crisps", "Gesalzene Chips", false),
        ("g8_1", "Milk chocolate", "Vollmilchschokolade", true),
        ("g10_1", "Garden peas", "Gartenerbsen", false),
        ("g11_1", "Tomato soup", "Tomatensuppe", false),
        ("g12_1", "Hand soap", "Handseife", false),
        ("g15_1", "Paper rolls", "Papierrollen", false),
    ];

    sealed record Product(int ID, string EC, string PT, string PI, bool F);

    public void Map(RouteGroupBuilder api, Store store)
    {
        api.MapGet("/ean", (string countryCode, HttpRequest request, HttpResponse response) =>
            {
                response.Headers["lmd"] = Stamp.ToString(CultureInfo.InvariantCulture);
                if (request.Headers["lmd"] == response.Headers["lmd"])
                    return Results.StatusCode(StatusCodes.Status304NotModified);
                return Results.Ok(new { Eans = ProductsOf(countryCode, request) });
            })
            .WithMetadata(new Unsigned());

        api.MapGet("/ean/codes", (string? countryCode, HttpRequest request) =>
                Results.Content(
                    $$"""
            <!doctype html><meta charset="utf-8"><title>Products to scan</title>
            <style>
              body { font: 700 18px sans-serif; color: #4a3158; background: #fff; text-align: center }
              figure { display: inline-block; margin: 2em } img { height: 90px }
            </style>
            {{string.Concat(ProductsOf(countryCode ?? "DE", request).Select(static p =>
                $"<figure><img src=\"{p.PI}\" alt=\"\"><br>{Barcode.ToSvg(p.EC)}<figcaption>{p.PT}</figcaption></figure>"))}}
            """,
                    "text/html"
                )
            )
            .WithMetadata(new Unsigned());
    }

    static IEnumerable<Product> ProductsOf(string countryCode, HttpRequest request) =>
        Known.Select(
            (p, i) =>
                new Product(
                    i + 1,
                    Barcode.NumberOf(i + 1),
                    countryCode.ToUpperInvariant() is "DE" or "AT" or "CH" ? p.German : p.English,
                    ProductPictures.LinkTo(p.Picture, request),
                    p.IsFair
                )
        );
}

/// <summary>The thirteen digits of a product, and their bars.</summary>
static class Barcode
{
    // Bars of a digit on the left side; on the right they are inverted, and some on the left read from behind, which tells the first digit.
    static readonly string[] Left =
    [
        "0001101",
        "0011001",
        "0010011",
        "0111101",
        "0100011",
        "0110001",
        "0101111",
        "0111011",
        "0110111",
        "0001011",
    ];

    static readonly string[] Turned = ["000000", "001011", "001101", "001110", "010011", "011001", "011100", "010101", "010110", "011010"];

    /// <summary>Numbers that begin with a 2 belong to no maker.</summary>
    public static string NumberOf(int product)
    {
        string digits = $"20{product:0000000000}";
        int sum = digits.Select(static (d, i) => (d - '0') * (i % 2 == 0 ? 1 : 3)).Sum();
        return digits + (10 - sum % 10) % 10;
    }

    public static string ToSvg(string number)
    {
        const int High = 90,
            Wide = 3,
            Quiet = 11;
        string bars = BarsOf(number);
        var drawn = bars.Select(static (b, i) => b == '1' ? $"M{(i + Quiet) * Wide} 0h{Wide}v{High}h-{Wide}z" : "");
        return $"<svg width=\"{(bars.Length + 2 * Quiet) * Wide}\" height=\"{High}\"><path d=\"{string.Concat(drawn)}\"/></svg>";
    }

    static string BarsOf(string number)
    {
        string left = string.Concat(
            Enumerable
                .Range(1, 6)
                .Select(i =>
                    Turned[number[0] - '0'][i - 1] == '0' ? Left[number[i] - '0'] : new string([.. Invert(Left[number[i] - '0']).Reverse()])
                )
        );
        return $"101{left}01010{string.Concat(number.Skip(7).Select(static d => Invert(Left[d - '0'])))}101";
    }

    static string Invert(string bars) => new([.. bars.Select(static b => b == '1' ? '0' : '1')]);
}
