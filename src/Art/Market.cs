using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>A running market of level 2 on a floor of 10 x 10 cells, put together from the kit: the scene behind the screens.</summary>
public static class Market
{
    private const int W = 10, D = 10;

    /// <summary>Draws the market in the middle of a picture; scale is the number of pixels per world unit.</summary>
    public static void Draw(Pen g, float width, float height, float scale, SKPoint? look = null)
    {
        var s = new Stage();
        Outside(s);
        Inside(s);
        var p = look ?? new(W / 2f, D / 2f);
        s.Render(g, width, height, scale, p.X, p.Y, look == null ? 0.39f : 0);
    }

    /// <summary>Where a place of the market appears in the picture.</summary>
    public static SKPoint Place(float width, float height, float scale, float x, float y, float z)
    {
        SKPoint o = Iso.P(W / 2f, D / 2f, 0.39f), p = Iso.P(x, y, z);
        return new(width / 2 + (p.X - o.X) * scale, height / 2 + (p.Y - o.Y) * scale);
    }

    private static void Outside(Stage s)
    {
        Surroundings.Pave(s, -2, -9, 2, 32);
        Surroundings.Pave(s, 0, -2, 18, 2);
        Surroundings.Road(s, -6.4f, -9, 4.4f, 34);
        Surroundings.Zebra(s, -6.2f, 4.9f, 4, 1.8f, true);
        Surroundings.Pave(s, 0, D + 0.2f, 8, 4, Paving.Yard);
        Structures.CarPark(s, 1, -4.9f, 9, false, 1, 2);
        s.Zone = (x, y) => y >= 8 ? Hex("FFDDB8") : x >= 7 && y >= 2 ? Hex("DDF1F6") : x is >= 2 and <= 5 && y >= 4 ? Hex("E4F2C8") : null;
        Building.Floor(s, W, D);
        s.Ground(g => Surroundings.Mat(g, 0.12f, 4.9f, 0.95f, 2.1f, Coral, "HELLO"));
        Building.Walls(s, W, D, [(Opening.Window, 1.25f), (Opening.Poster, 2.95f), (Opening.Door, 4.55f), (Opening.Window, 6.3f),
            (Opening.Window, 8.6f)],
            [(Opening.Window, 8.85f), (Opening.Poster, 7.4f), (Opening.Window, 3.6f), (Opening.Poster, 2.3f), (Opening.Window, 0.9f)]);
        Building.Border(s, W, D, i => i is 5 or 6, _ => false);
        Building.Sign(s, W, 3.7f, "MARKET");

        Structures.Drive(s, Ride.Truck, 1.2f, 11.4f, Coral, Mint, true);
        s.Put("boxes", 5.2f, 11.2f, 1, 1, 0.95f, g => Structures.Boxes(g, 1));
        s.Put("boxes", 6.4f, 11.6f, 1, 1, 0.95f, g => Structures.Boxes(g, 2));
        Structures.Drive(s, Ride.Car, -5.7f, 7.4f, Grape, White);
        Structures.Drive(s, Ride.Mini, -3.6f, -1.2f, Orange, White, back: true);
        Houses.Add(s, HouseKind.Cottage, 14.2f, 6.2f, 2.8f, 3.4f, 1, 0);
        Houses.Add(s, HouseKind.Cottage, 10.4f, 13.4f, 3.2f, 2.8f, 1, 3);
        Streets.Planters(s, true, (0.4f, -1.1f), (7.2f, -1.1f));
        Streets.Benches(s, false, (-1.5f, 1.4f));
        Streets.Benches(s, true, (4.4f, -1.5f));
        Streets.Lamps(s, (-1.7f, 3.4f), (-1.7f, 9.8f), (2.6f, -1.7f), (10.4f, -1.7f));
        Streets.Planters(s, false, (-0.95f, -0.1f), (-0.95f, 7.8f));
        Surroundings.Green(s, SKRect.Create(-14, -14, 38, 38), 210, 110, 800, 6);
    }

    private static void Inside(Stage s)
    {
        void Shelf(float x, float y, Goods group, int level, int fill, bool turned = false, int seed = 0) =>
            Furnishing.Shelf(s, x, y, group, level, fill, turned, seed);
        void Person(float x, float y, Look k, Pose p, bool back, bool mirror, Mood mood = Mood.Happy, string[]? cart = null,
            SKColor? color = null)
            => Furnishing.Person(s, x, y, k, p, back, mirror, mood, cart, 2, color);

        // Along the far walls.
        Shelf(9, 8, Goods.Dairy, 2, 3, seed: 1); Shelf(9, 7, Goods.Dairy, 2, 2, seed: 3); Shelf(9, 6, Goods.MeatAndFish, 2, 3);
        Shelf(9, 5, Goods.MeatAndFish, 1, 1, seed: 2);
        Shelf(9, 4, Goods.Drinks, 2, 3, seed: 1); Shelf(9, 3, Goods.Drinks, 2, 3, seed: 3); Shelf(9, 2, Goods.Drinks, 1, 2);
        Shelf(1, 9, Goods.Bakery, 2, 3, true, 1); Shelf(2, 9, Goods.Bakery, 2, 2, true, 2); Shelf(3, 9, Goods.Bakery, 1, 3, true, 3);
        Shelf(5.3f, 9, Goods.Flowers, 2, 3, true); Shelf(6.3f, 9, Goods.Flowers, 1, 2, true, 1);
        // Islands.
        Shelf(3, 7, Goods.Produce, 2, 3, seed: 0); Shelf(3, 6, Goods.Produce, 2, 3, seed: 3); Shelf(3, 5, Goods.Produce, 1, 1, seed: 5);
        Shelf(3, 4, Goods.Produce, 1, 3, seed: 7);
        Shelf(6, 7, Goods.Staples, 2, 3, seed: 0); Shelf(6, 6, Goods.Snacks, 2, 3, seed: 1); Shelf(6, 5, Goods.Snacks, 1, 0, seed: 2);
        Shelf(6, 4, Goods.Sweets, 2, 3, seed: 3); Shelf(6, 3, Goods.Canned, 1, 2, seed: 1);
        Shelf(6, 1, Goods.Frozen, 2, 3); Shelf(6, 0, Goods.Frozen, 1, 2, seed: 1);
        Shelf(3.4f, 2, Goods.Household, 2, 3, seed: 1); Shelf(3.4f, 1, Goods.Campaign, 1, 3, seed: 0);

        // Checkouts and carts near the entrance.
        for (int i = 0; i < 2; i++) Furnishing.Till(s, 1.45f, 0.25f + i * 2.25f, i + 1, 2);
        s.Put("cart station", 0.06f, 7.04f, 1, 3, 1.7f, g => Furniture.CartStation(g, 6), 0.2f, shadow: 0.6f);

        // People.
        var p = Figures.People;
        Person(2.6f, 7.5f, p[0].Her, Pose.Reach, true, false); Person(2.45f, 5.6f, p[1].Him, Pose.Stand(0.4f), true, false);
        Person(4.9f, 8.3f, p[13].Her, Pose.Push(0.15f), false, true, cart: ["milk", "banana", "cereal", "lettuce"]);
        Person(5.55f, 6.5f, p[2].Him, Pose.Reach, true, false); Person(5.3f, 4.5f, p[4].Her, Pose.Cheer, true, false);
        Person(4.9f, 5.5f, p[11].Him, Pose.Push(0.3f), false, true, Mood.Neutral, ["juice", "crisps", "apple"], Teal);
        Person(8.4f, 7.7f, p[7].Her, Pose.Reach, true, false); Person(7.8f, 6.2f, p[3].Him, Pose.Walk(0.2f), false, true);
        Person(8.4f, 4.5f, p[6].Him, Pose.Think, true, false); Person(8.1f, 2.3f, p[3].Her, Pose.Walk(0.7f), false, false);
        Person(3.0f, 8.5f, p[9].Him, Pose.Reach, true, true); Person(1.5f, 7.2f, p[13].Him, Pose.Push(0.6f), true, true, cart: []);
        Person(5.2f, 1.9f, p[12].Her, Pose.Push(0.1f), false, true, cart: ["icecream", "pizza", "can"]);
        Person(5.0f, 3.2f, p[5].Her, Pose.Stand(), false, false, Mood.Sad); Person(1.0f, 0.95f, p[1].Her, Pose.Stand(0.3f), true, false);
        Person(0.75f, 2.0f, p[10].Him, Pose.Stand(0.1f), false, true, Mood.Neutral);
        Person(1.0f, 3.3f, p[8].Her, Pose.Stand(), true, false, Mood.Sad);
        Person(0.9f, 4.75f, p[6].Her, Pose.Push(0.8f), false, true, Mood.Neutral, ["loaf", "cheese", "grapes"]);
        Person(2.0f, 4.9f, p[4].Him, Pose.Walk(0.3f), true, false); Person(-1.1f, 5.9f, p[2].Her, Pose.Walk(0.2f), true, false);
        Person(7.6f, 3.6f, Figures.Staff(3), Pose.Push(0.4f), true, true, cart: ["water", "juice", "lemonade", "can"], color: Slate);

        // Decoration and rubbish.
        foreach (var (x, y, kind) in new[] { (7.4f, 9.5f, 0), (8.4f, 9.5f, 1), (9.5f, 9.5f, 0), (9.5f, 1.5f, 1), (4.9f, 0.5f, 2),
            (8.2f, 0.5f, 2), (9.4f, 0.5f, 3), (3.5f, 3.5f, 1) })
            Furnishing.Plant(s, x, y, kind);
        foreach (var (x, y, kind) in new[] { (4.6f, 4.2f, Dirt.Eggs), (7.5f, 5.2f, Dirt.Footprints), (4.6f, 2.5f, Dirt.Juice),
            (7.9f, 1.5f, Dirt.PugPrints) }) Furnishing.Rubbish(s, x, y, kind);
    }
}
