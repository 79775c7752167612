using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>Puts furniture, people and small things onto a stage.</summary>
public static class Furnishing
{
    public static void Shelf(Stage s, float x, float y, ProductGroup group, int market, int fill, bool turned = false, int seed = 0,
        int upgrade = 1,
        string? product = null, Freshness state = Freshness.Fresh)
        => s.Things.Add(new("shelf", x, y, 1, 1, MathF.Max(0.6f, -Shelves.Bounds(group, market, state).Top - 0.8f) / Iso.UP,
            g => Shelves.Draw(g, group, market, fill, turned, seed, upgrade, product, state),
            g => Iso.Shadow(g, 0.08f, 0.03f, 0.84f, 0.94f, Shelves.Height(group)), 0.2f));

    public static void Till(Stage s, float x, float y, int number, int market, bool turned = false, int upgrade = 1, bool staffed = true)
    {
        string[][] belts = [["milk", "apple", "cereal"], ["banana", "soup"], ["loaf", "cheese", "grapes"], ["fish", "juice"]];
        s.Things.Add(new("till", x, y, turned ? 2 : 1, turned ? 1 : 2, 1.75f,
            g => Furniture.Checkout(g, staffed ? Figures.Staff(number - 1) : null, Pose.Work(0.2f + number), number, market, staffed
                ? belts[number % 4] : null, turned, upgrade),
            g => Iso.Shadow(g, turned ? 0.06f : 0.1f, turned ? 0.1f : 0.06f, turned ? 1.88f : 0.42f, turned ? 0.42f : 1.88f, 0.5f), 0.2f));
    }

    /// <summary>
    /// A person; the front view looks along -x, mirrored along -y, the back view along +x, mirrored along +y.
    /// Goods lie in a cart, in the corner shop in a basket.
    /// </summary>
    public static void Person(Stage s, float x, float y, Look k, Pose p, bool back = false, bool mirror = false, Mood mood = Mood.Happy,
        string[]? goods = null, int market = 2)
    {
        int ahead = back ? 1 : -1;
        bool basket = goods != null && market == 1;
        if (goods != null && !basket)
        {
            float cx = x + (mirror ? 0 : ahead * 0.58f), cy = y + (mirror ? ahead * 0.58f : 0), size = k.Size < 0.9f ? 0.8f : 1;
            s.Things.Add(new("cart", cx - 0.2f, cy - 0.2f, 0.4f, 0.4f, 0.8f, g =>
                { var o = Iso.P(0.2f, 0.2f);
                g.At(o.X, o.Y, () => Carts.Draw(g, new(market, 1, size < 1), !mirror, ahead, goods)); },
                g => Iso.Shadow(g, mirror ? 0.02f : -0.05f, mirror ? -0.05f : 0.02f, mirror ? 0.36f : 0.5f, mirror ? 0.5f : 0.36f, 0.3f),
                    0.3f));
        }
        Action<Pen>? held = basket ? g => g.At(back ? 15 : -16, -14, () => Furniture.Basket(g, goods!), 0.95f) : null;
        s.Stand("person", x, y, 0.16f, 1.5f, g => g.Card(0, 0, () => Figures.Draw(g, k, p, back, mood, held == null ? null : () =>
            held(g)), 1, mirror), 0.45f);
    }

    /// <summary>Somebody of the staff with a flat cart full of boxes.</summary>
    public static void Helper(Stage s, float x, float y, int who, bool back = false, bool mirror = false)
    {
        int ahead = back ? 1 : -1;
        float cx = x + (mirror ? 0 : ahead * 0.62f), cy = y + (mirror ? ahead * 0.62f : 0);
        s.Things.Add(new("cart", cx - 0.25f, cy - 0.25f, 0.5f, 0.5f, 0.8f,
            g => { var o = Iso.P(0.25f, 0.25f); g.At(o.X, o.Y, () => Furniture.Lifter(g, !mirror, ahead)); },
            g => Iso.Shadow(g, mirror ? 0.05f : -0.1f, mirror ? -0.1f : 0.05f, mirror ? 0.4f : 0.7f, mirror ? 0.7f : 0.4f, 0.3f), 0.3f));
        s.Stand("person", x, y, 0.16f, 1.5f, g => g.Card(0, 0, () => Figures.Draw(g, Figures.Staff(who), Pose.Push(0.3f), back), 1,
            mirror), 0.45f);
    }

    public static void Decoration(Stage s, float x, float y, DecorType kind) => s.Stand("decoration", x + 0.5f, y + 0.5f, 0.3f,
        Decor.Height(kind) + 0.2f, g => Decor.Draw(g, kind), 0.35f);

    public static void Plant(Stage s, float x, float y, int kind) => s.Stand("plant", x, y, kind % 4 == 2 ? 0.26f : 0.18f, 1.6f, g =>
        Furniture.Plant(g, kind), 0.4f);

    public static void Rubbish(Stage s, float x, float y, RubbishTag kind)
        => s.Things.Add(new("rubbish", x - 0.2f, y - 0.2f, 0.4f, 0.4f, Decor.Height(kind), g =>
            { var p = Iso.P(0.2f, 0.2f); g.At(p.X, p.Y, () => Decor.Rubbish(g, kind)); }, null, 0.2f));

    /// <summary>Tints the floor around shelves: fresh goods green, cold ones blue, baked ones orange.</summary>
    public static Func<int, int, SKColor?> Zones(IReadOnlyList<(float X, float Y, ProductGroup Group)> shelves) => (x, y) =>
    {
        foreach (var (sx, sy, group) in shelves)
        {
            if (MathF.Abs(sx - x) > 1.01f || MathF.Abs(sy - y) > 1.01f) continue;
            if (group is ProductGroup.FRUITS_AND_VEGETABLES or ProductGroup.FLOWERS) return Hex("E4F2C8");
            if (group is ProductGroup.DAIRY or ProductGroup.DRINKS or ProductGroup.MEAT_AND_FISH or ProductGroup.FROZEN) return Hex("DDF1F6");
            if (group is ProductGroup.BACKERY) return Hex("FFDDB8");
        }
        return null;
    };

    // ---- Crowds for pictures ----

    static readonly string[][] Baskets =
    [
        ["milk", "banana", "cereal"], ["loaf", "cheese", "grapes"], ["juice", "crisps", "apple"], ["icecream", "pizza", "can"],
        ["tomato", "pasta", "oil"], ["water", "soup", "carrot"], ["tulips", "chocolate", "eggs"], ["rolls", "soap", "duck"]
    ];

    /// <summary>
    /// Someone who is not yet on the stage: all 28 looks come before the first returns, then with other hair and clothes.
    /// </summary>
    public static Look Someone(Stage s)
    {
        int i = s.Things.Count(t => t.Name == "person");
        var (_, him, her) = Figures.People[i * 5 % 14];
        var look = (i + i / 14) % 2 == 0 ? her : him;
        if (i < 28) return look;
        SKColor[] cloth = [Hex("FFC53E"), Hex("6FBF8B"), Hex("F0708C"), Hex("72B5F2"), Hex("A08BD0"), Hex("FF9C72")];
        return Figures.Variation(look, i / 28 % 3) with { ClothA = cloth[i % 6] };
    }

    /// <summary>People waiting at a till.</summary>
    public static void Queue(Stage s, float x, float y, int length, int seed)
    {
        for (int i = 0; i < length; i++)
            Person(s, x - 0.42f - i % 2 * 0.14f, y + 0.7f + i * 0.95f, Someone(s), Pose.Stand(seed + i), i == 0, i != 0, i == 2
                ? Mood.Neutral : Mood.Happy);
    }

    /// <summary>
    /// Spreads customers over the free floor: beside a shelf they reach for goods, in the aisles they push their carts.
    /// </summary>
    public static void Crowd(Stage s, int market, int w, int d, int count, int seed)
    {
        var random = new Random(seed);
        var shelves = s.Things.Where(t => t.Name == "shelf").ToList();
        bool Near(float x, float y) => shelves.Any(t => x > t.X && x < t.X + 1 && y > t.Y && y < t.Y + 1);
        for (int i = 0, tries = 0; i < count && tries < 4000; tries++)
        {
            float x = 0.5f + random.NextSingle() * (w - 1), y = 0.5f + random.NextSingle() * (d - 1);
            if (!s.Free(x, y, 0.26f, false) || s.Things.Any(t => t.Name is "person" or "cart"
                && MathF.Abs(t.X + 0.2f - x) + MathF.Abs(t.Y + 0.2f - y) < 1.25f)) continue;
            var look = Someone(s);
            var mood = i % 9 == 7 ? Mood.Sad : i % 5 == 3 ? Mood.Neutral : Mood.Happy;
            if (Near(x + 0.5f, y)) Person(s, x, y, look, i % 3 == 0 ? Pose.Think : Pose.Reach, true, false, mood);
            else if (Near(x, y + 0.5f)) Person(s, x, y, look, Pose.Reach, true, true, mood);
            else if (i % 8 == 0) Person(s, x, y, look, Pose.Cheer, false, i % 3 == 0);
            else if (i % 4 == 0) Person(s, x, y, look, Pose.Walk(i * 0.23f), false, i % 3 == 0, mood);
            else
            {
                bool back = i % 3 == 0;
                if (!s.Free(x, y + (back ? 0.58f : -0.58f), 0.24f, false)) continue;
                Person(s, x, y, look, Pose.Push(i * 0.31f), back, true, mood, Baskets[i % Baskets.Length], market);
            }
            i++;
        }
    }
}
