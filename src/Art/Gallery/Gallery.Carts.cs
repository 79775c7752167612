using System.Text.RegularExpressions;
using SkiaSharp;

namespace Art;

/// <summary>
/// What people push before them, in layers around its middle on the ground: "Basket_m3_l1_t1_o2_1" is a part of a cart, "Content_..." what
/// lies in it. They are drawn for a way along x; "_turned" is the other one.
/// </summary>
public static partial class Gallery
{
    const int CHILD_CART = 2, TOWARDS_CAMERA = 1, FAR_PART = 2;

    static readonly string[][] Purchases =
    [
        ["milk", "banana", "cereal"], ["juice", "crisps", "apple", "lettuce", "cereal", "milk"],
    ];

    [GeneratedRegex(@"^(?:.*/)?(basket|content)_m(\d)_l(\d)_t(\d)_o(\d)_x?(\d)(_turned)?$", RegexOptions.IgnoreCase)]
    private static partial Regex CartName();

    /// <summary>The flat cart of the staff, towards the camera or away from it.</summary>
    [GeneratedRegex(@"^(?:.*/)?lifter_o(\d)(_turned)?$", RegexOptions.IgnoreCase)]
    private static partial Regex LifterName();

    static Drawing? FindCart(string path)
    {
        if (path.Equals("Textures/Actors/shadow", StringComparison.OrdinalIgnoreCase))
            return new(SKRect.Create(-0.45f, -0.3f, 0.9f, 0.6f), static g => Iso.RoundShadow(g, 0, 0, 0.2f));
        if (LifterName().Match(path) is { Success: true } lifter)
            return new(SKRect.Create(-0.7f, -0.95f, 1.4f, 1.35f), g => Furniture.Lifter(g, !lifter.Groups[2].Success,
                lifter.Groups[1].Value == "1" ? -1 : 1));
        if (CartName().Match(path) is not { Success: true } name) return null;
        int Number(int group) => int.TryParse(name.Groups[group].ValueSpan, out int n) ? n : 0;
        var make = new CartMake(Math.Max(2, Number(2)), Number(3), Number(4) == CHILD_CART);
        bool isContent = name.Groups[1].Length == "content".Length, along = !name.Groups[7].Success;
        var layers = isContent ? CartLayers.Goods : Number(6) == FAR_PART ? CartLayers.Far : CartLayers.Near;
        string[] goods = isContent ? Purchases[Number(6) > 2 ? 1 : 0] : [];
        var room = SKRect.Create(-0.6f, -0.95f, 1.2f, 1.25f);
        void Draw(Pen g) => Carts.Draw(g, make, along, Number(5) == TOWARDS_CAMERA ? -1 : 1, goods, layers);
        return new(room, isContent ? Draw : g => g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA, () => Draw(g), room));
    }
}
