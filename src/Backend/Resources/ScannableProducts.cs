using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using SkiaSharp;

namespace Backend;

/// <summary>
/// Products to find and scan, with made-up barcodes of the numbers that stores may use as they like. /api/ean/codes shows them, for
/// players who are far from any store.
/// </summary>
sealed class ScannableProducts : IResource
{
    /// <summary>Grows whenever the list changes.</summary>
    const int STAMP = 2;

    const int PICTURE_WIDTH = 200;

    sealed record Known
    {
        public string Picture { get; init; } = "";
        public bool IsFair { get; init; }

        /// <summary>By language.</summary>
        [JsonExtensionData]
        public Dictionary<string, JsonElement> Names { get; init; } = [];
    }

    sealed record Product(int ID, string EC, string PT, string PI, bool F);

    static readonly Known[] All = JsonSerializer.Deserialize<Known[]>(
        File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Products.json")),
        new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip }
    )!;

    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("/ean", (string countryCode, HttpRequest request, HttpResponse response) =>
            {
                // The addresses of the pictures lead to this server, so they are new wherever it is.
                byte[] sum = SHA256.HashData(Encoding.UTF8.GetBytes(request.LinkTo($"#{STAMP}")));
                string stamp = (BitConverter.ToInt32(sum) & int.MaxValue).ToString(CultureInfo.InvariantCulture);
                response.Headers["lmd"] = stamp;
                if (request.Headers["lmd"] == stamp)
                    return Results.StatusCode(StatusCodes.Status304NotModified);
                string language = Texts.Of(countryCode).Language;
                return Results.Ok(
                    new
                    {
                        Eans = All.Select(
                            (p, i) =>
                                new Product(
                                    i + 1,
                                    Barcode.NumberOf(i + 1),
                                    p.Names[language].ToString(),
                                    ProductPictures.LinkTo(p.Picture, request),
                                    p.IsFair
                                )
                        ),
                    }
                );
            })
            .WithMetadata(new Unsigned());

        api.MapGet("/ean/codes", (string? countryCode, HttpContext caller) => caller.Page("codes", countryCode, static texts => Page.Show(
                        texts["page_codes_title"],
                        $"<p>{Page.Escape(texts["page_codes_message"])}</p>"
                            + $"<div class=\"choices\">{string.Concat(All.Select((p, i) => Show(p, i, texts.Language)))}</div>",
                        """
                        main { max-width: 1180px } .choices a { width: 340px } .choices img { height: auto; max-width: 100%; margin: 8px auto }
                        @media print { body { background: none; padding: 0 } main { box-shadow: none; margin: 0; padding: 0; background: none }
                          .name, p { display: none } .choices a { box-shadow: none; break-inside: avoid; width: 31% } }
                        """
                    )))
            .WithMetadata(new Unsigned());
    }

    /// <summary>A click on a barcode saves its picture.</summary>
    static string Show(Known product, int index, string language)
    {
        string name = Page.Escape(product.Names[language].ToString());
        string code = Barcode.ToPicture(Barcode.NumberOf(index + 1));
        string picture = Page.Picture("Textures/UI/ui_icon_product_" + product.Picture, PICTURE_WIDTH);
        return $"<a href=\"{code}\" download=\"{name}.png\"><img src=\"{picture}\" alt=\"\" width=\"110\">"
            + $"<img src=\"{code}\" alt=\"\">{name}</a>";
    }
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

    /// <summary>As the address of an image, with the white around it that scanners need.</summary>
    public static string ToPicture(string number)
    {
        const int high = 90,
            wide = 3,
            quiet = 11;
        string bars = BarsOf(number);
        using var surface = SKSurface.Create(new SKImageInfo((bars.Length + 2 * quiet) * wide, high + 2 * quiet));
        surface.Canvas.Clear(SKColors.White);
        using var ink = new SKPaint { Color = SKColors.Black };
        for (int i = 0; i < bars.Length; i++)
            if (bars[i] == '1')
                surface.Canvas.DrawRect((i + quiet) * wide, quiet, wide, high, ink);
        using var image = surface.Snapshot();
        return Page.Address(Page.Encode(image));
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
