using System.Text.RegularExpressions;

namespace Varoland;

/// <summary>
/// Carts as people push them: "Prefabs/ShoppingCarts/ShoppingCart_m3_l1_s0", s1 for children. One half belongs before the front view of a
/// figure and one before its back view; each has a far part, room for goods, and a near part.
/// </summary>
static partial class CartTemplates
{
    const int BEHIND_FIGURE = -10;
    const int BEFORE_FIGURE = 10;

    [GeneratedRegex(@"^Prefabs/ShoppingCarts/ShoppingCart_m([2-5])_l(\d)_s([01])$", RegexOptions.IgnoreCase)]
    private static partial Regex Name();

    public static IEnumerable<string> Paths =>
        from m in Enumerable.Range(2, 4)
        from l in Enumerable.Range(1, Art.CartMake.LevelsOf(m))
        from s in Enumerable.Range(0, 2)
        select $"Prefabs/ShoppingCarts/ShoppingCart_m{m}_l{l}_s{s}";

    public static Func<SceneObject>? Family(string path)
    {
        if (Name().Match(path) is not { Success: true } name)
            return null;
        int market = int.Parse(name.Groups[1].ValueSpan),
            level = int.Parse(name.Groups[2].ValueSpan);
        bool isChild = name.Groups[3].Value == "1";
        return () =>
            new SceneObject("ShoppingCart").Add(Half("Front", market, level, isChild, true), Half("Back", market, level, isChild, false));
    }

    /// <summary>The staff's flat cart, in one piece.</summary>
    [Template("Prefabs/ShoppingCarts/ShoppingCart_staff")]
    static SceneObject Lifter()
    {
        return new SceneObject("Lifter").Add(View("Front", BEFORE_FIGURE, 1), View("Back", BEHIND_FIGURE, 2));

        static SceneObject View(string name, int order, int way) =>
            new SceneObject(name)
                .Add(
                    new SceneObject("Near").With(
                        new SpriteRenderer
                        {
                            Order = order,
                            FacesCamera = true,
                            Picture = Host.Current.Pictures?.Find($"Lifter_o{way}"),
                        }
                    )
                )
                .With(new TurnedCart());
    }

    static SceneObject Half(string name, int market, int level, bool isChild, bool isFront)
    {
        int order = isFront ? BEFORE_FIGURE : BEHIND_FIGURE;
        return new SceneObject(name).Add(Part("Far", 2, 0), Part("Content", 0, 1), Part("Near", 1, 2)).With(new TurnedCart());

        SceneObject Part(string what, int part, int layer) =>
            new SceneObject(what).With(
                new SpriteRenderer
                {
                    Order = order + layer,
                    FacesCamera = true,
                    Picture =
                        part == 0 ? null : Host.Current.Pictures?.Find(IDFactory.GetShoppingCartId(market, level, isChild, isFront, part)),
                }
            );
    }

    /// <summary>Keeps the light on a cart's own side when its figure is mirrored: it has pictures for both ways.</summary>
    internal sealed class TurnedCart : Component
    {
        const string TURNED = "_turned";

        SpriteRenderer[]? parts;

        public void Turn()
        {
            parts ??= [.. Object.AllBelow<SpriteRenderer>(inactive: true)];
            bool turned = Object.LocalToWorld.M11 < 0;
            foreach (var part in parts)
                if (part.Picture is { } picture && picture.Name.EndsWith(TURNED, StringComparison.Ordinal) != turned)
                    part.Picture = Host.Pictures!.Find(turned ? picture.Name + TURNED : picture.Name[..^TURNED.Length]);
        }
    }
}
