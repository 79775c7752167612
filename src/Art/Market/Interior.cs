using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>
/// A good way to furnish each market: cold goods along the right wall, baked ones along the left, islands with aisles of
/// two cells, tills beside the way in. Shelves hold one product each, and neighbours never hold the same.
/// </summary>
public static class Interior
{
    sealed class Plan(Stage stage, int market)
    {
        readonly List<(float X, float Y, ProductGroup Group)> shelves = [];
        readonly Dictionary<ProductGroup, int> next = [];
        int count;

        public Stage Stage => stage;
        public int Market => market;

        public void Shelf(float x, float y, ProductGroup group, bool turned = false, int? fill = null, int? upgrade = null,
            Freshness state = Freshness.Fresh)
        {
            int n = count++, i = next.GetValueOrDefault(group);
            next[group] = i + 1;
            var items = Products.Range(group);
            Furnishing.Shelf(stage, x, y, group, market, fill ?? (n % 7) switch { 3 => 2, 5 => 1, _ => 3 }, turned, n,
                upgrade ?? (n % 4 == 1 ? 2 : 1), items[i % items.Length], state);
            shelves.Add((x, y, group));
        }

        /// <summary>A line of shelves; going along y their fronts look to -x, going along x (turned) to -y.</summary>
        public void Line(float x, float y, bool turned, params ProductGroup[] groups)
        {
            for (int i = 0; i < groups.Length; i++) Shelf(turned ? x + i : x, turned ? y : y + i, groups[i], turned);
        }

        public void Zones() => stage.Zone = Furnishing.Zones(shelves);
    }

    public static void Furnish(Stage s, int market)
    {
        var p = new Plan(s, market);
        switch (market)
        {
            case 1: Corner(p); break;
            case 2: Neighbourhood(p); break;
            case 3: Town(p); break;
            case 4: Modern(p); break;
            default: Flagship(p); break;
        }
        p.Zones();
        // The staff carries boxes to the shelves; it has its place before the customers come.
        (float X, float Y)[] helpers = market switch
        {
            2 => [(7.1f, 4.2f)], 3 => [(12.2f, 8.4f)], 4 => [(11.2f, 7.4f)], 5 => [(8.8f, 5.6f), (11.9f, 14.6f)], _ => []
        };
        for (int i = 0; i < helpers.Length; i++) Furnishing.Helper(s, helpers[i].X, helpers[i].Y, i + market, false, true);
        var (w, d) = Levels.Sizes[market - 1];
        Furnishing.Crowd(s, market, w, d, market switch { 1 => 7, 2 => 11, 3 => 20, 4 => 22, _ => 36 }, market * 3 + 1);
    }

    static void Tills(Plan p, float x, params float[] at)
    {
        for (int i = 0; i < at.Length; i++)
        {
            int number = p.Stage.Things.Count(t => t.Name == "till") + 1;
            Furnishing.Till(p.Stage, x, at[i], number, p.Market, upgrade: number % 2 + 1);
            Furnishing.Queue(p.Stage, x, at[i], i % 3 + 1, i * 5 + p.Market);
        }
    }

    static void Corner(Plan p)
    {
        p.Line(6, 1.2f, false, ProductGroup.DRINKS); p.Line(6, 4, false, ProductGroup.DAIRY, ProductGroup.DRINKS); p.Shelf(6, 0.2f, ProductGroup.DAIRY);
        p.Line(1.4f, 6, true, ProductGroup.BACKERY, ProductGroup.BACKERY, ProductGroup.BACKERY);
        p.Line(3.2f, 2.2f, false, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES);
        Tills(p, 1.3f, 0.3f);
        Furnishing.Decoration(p.Stage, 5, 6, DecorType.BALLOONS); Furnishing.Decoration(p.Stage, 4, 0, DecorType.BANANA);
        Furnishing.Plant(p.Stage, 6.5f, 6.5f, 0);
        Furnishing.Plant(p.Stage, 0.5f, 6.5f, 1);
        Furnishing.Rubbish(p.Stage, 5.1f, 2.9f, RubbishTag.JUICE);
    }

    static void Neighbourhood(Plan p)
    {
        p.Line(8, 3, false, ProductGroup.DAIRY, ProductGroup.DRINKS, ProductGroup.DAIRY, ProductGroup.DRINKS, ProductGroup.DAIRY); p.Shelf(8, 1.6f, ProductGroup.DRINKS);
        p.Line(6.9f, 8, true, ProductGroup.BACKERY); p.Shelf(0.6f, 8, ProductGroup.BACKERY, true);
        p.Line(2.2f, 2.9f, false, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES);
        p.Line(5.2f, 3, false, ProductGroup.SNACKS, ProductGroup.CANDIES, ProductGroup.CANNED, ProductGroup.NUTRIENTS);
        Tills(p, 1.2f, 0.2f); Tills(p, 3.8f, 0.2f);
        Furnishing.Decoration(p.Stage, 0, 6, DecorType.PALMTREE); Furnishing.Decoration(p.Stage, 7.6f, 0.2f, DecorType.GUMMIBEAR);
        Furnishing.Plant(p.Stage, 8.5f, 8.5f, 0); Furnishing.Plant(p.Stage, 0.5f, 4.6f, 1);
        Furnishing.Rubbish(p.Stage, 4.4f, 6.8f, RubbishTag.EGGS); Furnishing.Rubbish(p.Stage, 6.9f, 6.4f, RubbishTag.FOOTPRINTS);
    }

    static void Town(Plan p)
    {
        p.Line(14, 3, false, ProductGroup.DRINKS, ProductGroup.DAIRY, ProductGroup.DRINKS, ProductGroup.DAIRY, ProductGroup.MEAT_AND_FISH, ProductGroup.DAIRY, ProductGroup.MEAT_AND_FISH,
            ProductGroup.DAIRY);
        p.Shelf(14, 0.6f, ProductGroup.DRINKS);
        p.Line(1.3f, 11, true, ProductGroup.BACKERY, ProductGroup.BACKERY);
        p.Line(5, 11, true, ProductGroup.BACKERY, ProductGroup.FLOWERS, ProductGroup.FLOWERS);
        p.Line(9.3f, 11, true, ProductGroup.FLOWERS, ProductGroup.HOUSEHOLD, ProductGroup.HOUSEHOLD);
        p.Line(4, 4, false, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES);
        p.Line(7, 3, false, ProductGroup.SNACKS, ProductGroup.CANDIES, ProductGroup.SNACKS, ProductGroup.CANDIES, ProductGroup.NUTRIENTS, ProductGroup.NUTRIENTS);
        p.Line(10.4f, 3, false, ProductGroup.CANNED, ProductGroup.HOUSEHOLD, ProductGroup.CANNED, ProductGroup.CAMPAIGN, ProductGroup.CAMPAIGN, ProductGroup.CANNED);
        p.Line(7.4f, 0.1f, true, ProductGroup.FROZEN, ProductGroup.FROZEN, ProductGroup.FROZEN);
        Tills(p, 1.4f, 0.1f, 2.2f); Tills(p, 4.4f, 0.1f);
        Furnishing.Decoration(p.Stage, 12, 0.2f, DecorType.PIG);
        Furnishing.Decoration(p.Stage, 1.4f, 8, DecorType.APPETIZER);
        Furnishing.Decoration(p.Stage, 12.6f, 11, DecorType.COFFEEMAKER);
        Furnishing.Plant(p.Stage, 14.5f, 11.5f, 0); Furnishing.Plant(p.Stage, 0.5f, 9, 1); Furnishing.Plant(p.Stage, 11.4f, 0.5f, 2);
        Furnishing.Rubbish(p.Stage, 5.8f, 8.6f, RubbishTag.PILE);
        Furnishing.Rubbish(p.Stage, 12.6f, 5.4f, RubbishTag.PUG_PRINTS);
        Furnishing.Rubbish(p.Stage, 9.2f, 9.4f, RubbishTag.MUD);
    }

    static void Modern(Plan p)
    {
        p.Line(15, 0.4f, false, ProductGroup.DRINKS, ProductGroup.DRINKS, ProductGroup.DAIRY, ProductGroup.DRINKS, ProductGroup.DAIRY, ProductGroup.MEAT_AND_FISH, ProductGroup.DAIRY,
            ProductGroup.MEAT_AND_FISH, ProductGroup.DAIRY, ProductGroup.MEAT_AND_FISH);
        p.Line(3.6f, 11, true, ProductGroup.BACKERY, ProductGroup.BACKERY);
        p.Line(7, 11, true, ProductGroup.BACKERY, ProductGroup.FLOWERS, ProductGroup.FLOWERS);
        p.Line(11.4f, 11, true, ProductGroup.FLOWERS, ProductGroup.COSMETICS);
        p.Stage.Put("baking station", 1, 9.8f, 2, 2, 1.5f, g => Structures.Bakery(g, 4, true));
        p.Line(4, 3, false, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES);
        p.Line(7, 3, false, ProductGroup.SNACKS, ProductGroup.CANDIES, ProductGroup.NUTRIENTS, ProductGroup.CANDIES, ProductGroup.SNACKS, ProductGroup.CANNED);
        p.Line(9.8f, 3, false, ProductGroup.COSMETICS, ProductGroup.HOUSEHOLD, ProductGroup.BABY, ProductGroup.COSMETICS, ProductGroup.HOUSEHOLD, ProductGroup.PET);
        p.Line(12.4f, 3, false, ProductGroup.PET, ProductGroup.CAMPAIGN, ProductGroup.BABY, ProductGroup.CAMPAIGN, ProductGroup.CANNED);
        p.Line(7.2f, 0.1f, true, ProductGroup.FROZEN, ProductGroup.FROZEN, ProductGroup.FROZEN, ProductGroup.FROZEN);
        Tills(p, 1.4f, 0.1f, 2.2f); Tills(p, 4.4f, 0.1f); Tills(p, 1.4f, 7.2f);
        Furnishing.Decoration(p.Stage, 12.2f, 0.2f, DecorType.BUBBLE_MACHINE);
        Furnishing.Decoration(p.Stage, 13.4f, 0.4f, DecorType.WATERDISPENSER);
        Furnishing.Plant(p.Stage, 15.5f, 11.5f, 0); Furnishing.Plant(p.Stage, 0.4f, 11.5f, 1);
        Furnishing.Rubbish(p.Stage, 5.8f, 9.2f, RubbishTag.PUG_BONES); Furnishing.Rubbish(p.Stage, 11.4f, 9.8f, RubbishTag.JUICE);
    }

    static void Flagship(Plan p)
    {
        p.Line(16, 0.4f, false, ProductGroup.DRINKS, ProductGroup.DRINKS, ProductGroup.DAIRY, ProductGroup.DRINKS, ProductGroup.DAIRY);
        p.Line(16, 9.4f, false, ProductGroup.MEAT_AND_FISH, ProductGroup.DAIRY);
        p.Line(16, 13.2f, false, ProductGroup.MEAT_AND_FISH, ProductGroup.DAIRY, ProductGroup.MEAT_AND_FISH, ProductGroup.MEAT_AND_FISH);
        p.Line(3.4f, 17, true, ProductGroup.BACKERY, ProductGroup.BACKERY);
        p.Line(10.4f, 17, true, ProductGroup.FLOWERS, ProductGroup.FLOWERS, ProductGroup.FLOWERS, ProductGroup.COSMETICS, ProductGroup.COSMETICS);
        p.Stage.Put("baking station", 1, 15.8f, 2, 2, 1.5f, g => Structures.Bakery(g, 5, true));
        p.Line(4.2f, 11, false, ProductGroup.BACKERY, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES);
        p.Line(4.2f, 4.4f, false, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES, ProductGroup.FRUITS_AND_VEGETABLES);
        p.Line(7.2f, 10.6f, false, ProductGroup.NUTRIENTS, ProductGroup.SNACKS, ProductGroup.NUTRIENTS, ProductGroup.CANDIES, ProductGroup.SNACKS);
        p.Line(7.2f, 3, false, ProductGroup.CANDIES, ProductGroup.CANNED, ProductGroup.CANDIES, ProductGroup.SNACKS, ProductGroup.CANNED);
        p.Line(10.2f, 10.6f, false, ProductGroup.HOUSEHOLD, ProductGroup.COSMETICS, ProductGroup.HOUSEHOLD, ProductGroup.BABY, ProductGroup.HOUSEHOLD);
        p.Line(10.2f, 3, false, ProductGroup.PET, ProductGroup.BABY, ProductGroup.PET, ProductGroup.BABY, ProductGroup.COSMETICS);
        p.Line(13.2f, 10.6f, false, ProductGroup.CAMPAIGN, ProductGroup.CANNED, ProductGroup.CAMPAIGN, ProductGroup.NUTRIENTS);
        p.Line(13.2f, 3, false, ProductGroup.CAMPAIGN, ProductGroup.NUTRIENTS, ProductGroup.CAMPAIGN, ProductGroup.PET, ProductGroup.CAMPAIGN);
        p.Line(7.6f, 0.1f, true, ProductGroup.FROZEN, ProductGroup.FROZEN, ProductGroup.FROZEN, ProductGroup.FROZEN);
        Tills(p, 1.4f, 0.1f, 2.2f, 4.3f); Tills(p, 4.4f, 0.1f); Tills(p, 1.4f, 10.6f, 12.7f);
        Furnishing.Decoration(p.Stage, 7.4f, 8.5f, DecorType.KING);
        Furnishing.Decoration(p.Stage, 12.4f, 0.2f, DecorType.PALMTREE);
        Furnishing.Decoration(p.Stage, 13.6f, 0.2f, DecorType.GUMMIBEAR);
        Furnishing.Decoration(p.Stage, 11.4f, 8.5f, DecorType.BUBBLE_MACHINE);
        Furnishing.Decoration(p.Stage, 8.2f, 16.8f, DecorType.APPETIZER);
        Furnishing.Plant(p.Stage, 16.5f, 17.5f, 0); Furnishing.Plant(p.Stage, 0.4f, 17.5f, 1); Furnishing.Plant(p.Stage, 6.3f, 17.4f, 0);
        Furnishing.Rubbish(p.Stage, 5.8f, 9.2f, RubbishTag.EGGS);
        Furnishing.Rubbish(p.Stage, 12, 6.4f, RubbishTag.PUG_POO);
        Furnishing.Rubbish(p.Stage, 8.8f, 13.4f, RubbishTag.FOOTPRINTS);
    }

    /// <summary>People on their way outside: on the pavements, in the park, on the squares.</summary>
    public static void Passers(Stage s, int market)
    {
        (float X, float Y, bool Back, bool Mirror, bool Cart)[] ways = market switch
        {
            1 => [(-0.9f, 4, true, false, true), (-1.9f, -1, false, true, false), (-1.2f, 10.7f, false, true, false),
                (9.4f, -0.6f, true, false, false), (1, -1.2f, false, false, false)],
            2 => [(-1.2f, 9.4f, false, true, false), (6, -0.9f, true, true, true), (-0.5f, -1.6f, true, false, false),
                (9.6f, -2, false, false, false), (-2.4f, 1.8f, true, true, false), (9.2f, -4.3f, true, false, true)],
            3 => [(-1.2f, 5.2f, true, false, false), (-3, 3.4f, false, false, true), (10.8f, -2.4f, false, false, false),
                (14.8f, -2.2f, true, false, false), (-1.3f, 11.2f, false, true, false), (3.1f, -5.2f, true, true, false),
                (12.2f, 15.8f, false, false, false), (-6, 9.6f, false, false, false)],
            4 => [(-1.2f, 5.2f, true, false, false), (-2.2f, 6.6f, false, false, true), (6.4f, -2.2f, false, false, false),
                (15.8f, -2.2f, true, false, false), (-4.6f, -5, true, false, false), (-7.6f, -2.3f, true, true, false),
                (19.4f, 6.4f, false, true, false), (20.7f, 6.2f, false, false, false), (19.9f, 12.2f, true, false, false),
                (-4, 11.6f, false, true, false), (12.6f, -2.2f, false, false, false)],
            _ => [(-1.2f, 8.4f, true, false, false), (-2.2f, 9.4f, false, false, true), (6, -5.2f, true, true, false),
                (11.4f, -2.6f, false, false, false), (19, -1.5f, true, false, false), (-5.6f, 9.1f, true, false, false),
                (-7, 1.7f, false, false, false), (-12, 5, false, true, false), (24.6f, 11.4f, true, false, false),
                (24.5f, 13.3f, true, false, false), (19.3f, 6.2f, false, false, true), (22, 11, false, true, false),
                (27.4f, 11.6f, false, true, false), (-1.5f, 14.6f, false, true, false), (19.4f, 11.4f, true, true, false),
                (26, 15.9f, false, false, false), (2.7f, -1.8f, true, false, false)]
        };
        for (int i = 0; i < ways.Length; i++)
        {
            var (x, y, back, mirror, cart) = ways[i];
            Furnishing.Person(s, x, y, Furnishing.Someone(s), cart ? Pose.Push(i * 0.3f) : Pose.Walk(i * 0.37f + 0.1f), back, mirror,
                Mood.Happy, cart ? ["milk", "loaf", "apple"] : null, market);
        }
    }
}
