using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>What serves a market from around its floor.</summary>
public enum Service { None, Parking, Supplier, StaffRoom, CartStation, Waste, Billboard }

/// <summary>How far the services of a market have been built; every number is the structure's own level.</summary>
public sealed record Services(int Parking = 1, int Supplier = 3, int StaffRoom = 2, int CartStation = 1, float Waste = 0.4f,
    bool Flag = true, string? Offer = null, int Carts = Furniture.MOST_CARTS, int Lamps = 0b1111);

/// <summary>The cells on which the structures of a market stand.</summary>
public sealed record Site((float X, float Y) Parking, (float X, float Y) Supplier, (float X, float Y) Compactor,
    (float X, float Y) StaffRoom, (float X, float Y) Advertisement, (float X, float Y) Terminal, (float X, float Y) Quiz,
    (float X, float Y) Billboard, (float X, float Y) Carts);

/// <summary>
/// The five places of the game, one for each market level: a corner shop at a village street, a neighbourhood market with
/// car park, a town market with service yard, a modern market at a busy crossing and the flagship store in the city.
/// Structures stand on fixed cells; lawns fill themselves around them.
/// </summary>
public static class Levels
{
    /// <summary>The cells of each market's floor.</summary>
    public static readonly (int W, int D)[] Sizes = [.. Lists.Read("Markets").Select(static m => m.GetProperty("Size")).Select(
        static size => (size[0].GetInt32(), size[1].GetInt32()))];

    // Ends of the pavements, out of sight, where people appear and leave.
    static readonly (float X, float Y)[][] Ways =
    [
        [(-1.5f, -13f), (-1.5f, 25f)],
        [(-2f, -15f), (-2f, 30f), (18f, -1.5f)],
        [(-22f, -2f), (34f, -2f), (-2.4f, 22f)],
        [(-28f, -1.6f), (34f, -1.6f), (-2.4f, 26f)],
        [(-28f, -1.8f), (38f, -1.8f), (-1.8f, 28f), (24f, 22f)]
    ];

    /// <summary>What stands over the door where nobody has named the market: the same in all languages.</summary>
    const string EVERYWHERE = "VAROLAND";

    public static Stage Build(int market, Season season = Season.Summer, bool evening = false, Services? services = null,
        string name = EVERYWHERE, bool furnished = false, bool planted = true)
    {
        var s = new Stage(market, season, evening) { IsPlanted = planted };
        var built = services ?? new Services();
        if (furnished) Interior.Furnish(s, market);
        switch (market)
        {
            case 1: Village(s, name); break;
            case 2: Neighbourhood(s, built, name); break;
            case 3: Town(s, built, name); break;
            case 4: Crossing(s, built, name); break;
            default: Flagship(s, built, name); break;
        }
        foreach (var (x, y) in Ways[market - 1]) s.Marks.Add(("way", x, y, 0));
        var door = s.Marks.First(m => m.Name == "entrance");
        s.Marks.Add(("tombola", door.X - 0.9f, door.Y - (market is 2 or 5 ? 0.6f : 2.2f), 0));
        if (furnished) Interior.Passers(s, market);
        return s;
    }

    // ---- Structures ----

    // Level 2 has neither compactor nor quiz sign yet.
    static readonly Site[] Sites =
    [
        new((-3, -1), (3, 11), (6, 14), (-2, 5), (4, 9), (2, 9), (9, 4), (8, 0), (2, -1)),
        new((-4, -1), (1, 13), (6, 14), (8, -1), (8, 12), (0, 12), (15, 2), (13, 0), (-2, 0)),
        new((-8, 7), (1, 15), (7, 16), (-7, 11), (14, 12), (10, 12), (20, 0), (3, 0), (-4, 0)),
        new((20, 0), (20, 14), (21, 17), (-4, 11), (9, 18), (17, 8), (17, 12), (16, 0), (20, 8)),
    ];

    /// <summary>Where the structures of a market stand; the first one has none, and the plan of the second.</summary>
    public static Site SiteOf(int market) => Sites[Math.Clamp(market - 2, 0, Sites.Length - 1)];

    static readonly (string Wanted, string Ordered)[] Offers =
        [("banana", "apple"), ("tulips", "cheese"), ("icecream", "pizza"), ("donut", "grapes")];

    /// <summary>Puts every structure of a market at its cell, as far as it has been built.</summary>
    static void Serve(Stage s, Services built)
    {
        int market = s.Market;
        var c = SiteOf(market);
        var (wanted, ordered) = built.Offer is { } offer ? (offer, offer) : Offers[market - 2];
        Structures.Supplier(s, c.Supplier.X, c.Supplier.Y, built.Supplier, market != 5, market % 2 == 1 ? 2 : 3);
        s.Put("parking sign", c.Parking.X, c.Parking.Y, 1, 1, 1.9f, g => Structures.ParkingSign(g, market, built.Parking), 0.2f,
            shadow: 0.3f);

        // The hut takes two cells each way; it grows away from the market floor.
        int most = market == 2 ? 3 : market == 5 ? 5 : 4, hired = Math.Min(most, built.StaffRoom);
        bool across = market is 3 or 4;
        var (hx, hy) = market switch { 2 => (-0.5f, -0.3f), 3 => (-0.6f, -1.1f), _ => (0f, 0f) };
        s.Put("staff room", c.StaffRoom.X + hx, c.StaffRoom.Y + hy, across ? 2 : 1.8f, across ? 1.8f : 2, 1.75f,
            g => Structures.StaffRoom(g, market, hired, most, across, s.Season));

        bool along = market == 2;
        float shift = market == 5 ? 0 : -0.5f;
        // The first one has no roof.
        s.Put("cart station", c.Carts.X + shift, c.Carts.Y + shift, along ? 3 : 1, along ? 1 : 3, along ? 1 : 1.7f,
            g => Furniture.CartStation(g, built.Carts, along, market, built.CartStation), 0.2f);
        s.Put("billboard", c.Billboard.X - 0.4f, c.Billboard.Y - 1.75f, 1.8f, 0.5f, 1.7f, g => Structures.Billboard(g, market, built.Flag), 0.2f);

        Hang(s, "advertisement", c.Advertisement, true, 0.1f, g => Structures.Advertisement(g, market, wanted));
        bool left = market != 5;
        Hang(s, "terminal", c.Terminal, left, 0.44f, g => Structures.Terminal(g, market, ordered, left));
        if (market < 3) return;

        if (market == 4) s.Put("quiz sign", c.Quiz.X - 0.1f, c.Quiz.Y, 0.2f, 1, 1.6f, g => Structures.QuizSign(g, market, built.Lamps, true), 0.2f);
        else Hang(s, "quiz sign", c.Quiz, false, 0.1f, g => Structures.QuizSign(g, market, built.Lamps));
        s.Put("compactor", c.Compactor.X, c.Compactor.Y, 2, 1, 1.4f, g => Structures.Compactor(g, market, built.Waste, s.Season));
        for (int i = 0; i < 4; i++)
        {
            int kind = i;
            if (built.Waste * 4 <= i) continue;
            float x = c.Compactor.X + (market == 5 ? 0 : 2.5f) + i * 1.1f, y = c.Compactor.Y + (market == 5 ? 1.4f : 0);
            s.Put("container", x, y, 1, 1, 0.8f, g => Structures.Container(g, kind, s.Season));
        }
    }

    // Something at a far wall: on the left one it looks to the lower right, on the right one to the lower left.
    static void Hang(Stage s, string name, (float X, float Y) cell, bool left, float deep, Action<Pen> draw)
    {
        var wall = left ? Iso.P(0, deep) : Iso.P(deep, 0);
        s.Put(name, left ? cell.X : cell.X - deep, left ? cell.Y - deep : cell.Y, left ? 1 : deep, left ? deep : 1, 1.8f,
            g => g.At(wall.X, wall.Y, () => draw(g)), 0.2f, shadow: deep > 0.2f ? 1 : 0, hangs: true);
    }

    // ---- 1: a corner shop at a village street ----

    static void Village(Stage s, string name)
    {
        var (w, d) = Sizes[0];
        Surroundings.Road(s, -5.6f, -14, 2.6f, 40, true);
        Surroundings.Traffic(s, -5.6f, -14, 2.6f, 40);
        Surroundings.Pave(s, -3, -14, 3, 40, Paving.Cobbles);
        Surroundings.Pave(s, 0, -2, 14, 1.6f, Paving.Path);
        Surroundings.Pave(s, 8.4f, -0.4f, 1.2f, 12.4f, Paving.Path);
        Patch(s, 2.2f, -5.4f);
        Building.Floor(s, w, d);
        s.Ground(g => Surroundings.Mat(g, 0.1f, 3.1f, 0.8f, 1.8f, Hex("58B7A8")));
        Building.Walls(s, w, d, [(Opening.Window, 1.3f), (Opening.Shelf, 3f), (Opening.Window, 4.8f), (Opening.Clock, 6.3f)],
            [(Opening.Poster, 6.2f), (Opening.Window, 4.7f), (Opening.Door, 2.9f), (Opening.Window, 1.2f)]);
        Building.Border(s, w, d, i => i is 3 or 4, _ => false);
        Building.Gate(s, 0, 3, false, 2);
        Building.Sign(s, w, 1.6f, name);

        Houses.Add(s, HouseKind.Cottage, 10.6f, 3.4f, 2.8f, 3.4f, 1, 0);
        Houses.Add(s, HouseKind.Cottage, 11, 8.6f, 3, 2.8f, 1, 3);
        Houses.Add(s, HouseKind.Cottage, 5, 10, 3.2f, 2.6f, 1, 1);
        Houses.Add(s, HouseKind.Cottage, 0.4f, 9.6f, 2.6f, 3.2f, 1, 5, "tulips");
        Houses.Add(s, HouseKind.Cottage, 11.4f, -3.6f, 3, 3, 1, 4);

        Streets.Bike(s, -0.75f, 0.9f, Rose);
        Streets.Postbox(s, -2.3f, 2.3f);
        Streets.Flowerpot(s, -0.55f, 2.7f, 0);
        Streets.Flowerpot(s, -0.55f, 5.3f, 2);
        Streets.Flowerpot(s, -0.6f, -0.6f, 1);
        Streets.Umbrella(s, 2.2f, -1.15f, Coral);
        Streets.Umbrella(s, 4.4f, -1.2f, Hex("58B7A8"));
        Streets.Hydrant(s, -2.6f, -2.2f);
        Well(s, 9, 8.2f);
        Structures.Drive(s, Ride.Mini, -5.4f, 7.2f, Vehicles.Colors[1], Cream);
        Structures.Drive(s, Ride.Van, -4.2f, -1.6f, Vehicles.Colors[3], Vehicles.Colors[0], back: true);
        Fence(s, -6.4f, -6, 22, false);
        Fence(s, 1.4f, -6.2f, 5, true);
        Streets.Benches(s, false, (-1.5f, 5.6f));
        Streets.Lamps(s, (-2.6f, 0.2f), (-2.6f, 8.6f), (6.6f, -2.3f));
        Streets.Bins(s, (-1.2f, 7.4f));
        Streets.Planters(s, false, (-1.1f, 8.6f));
        Streets.Planters(s, true, (5.6f, -1.1f));
        Surroundings.Green(s, SKRect.Create(-12, -12, 30, 32), 150, 110, 700, 5);
        // As far as one can ever see.
        Surroundings.Green(s, SKRect.Create(-2, -20, 24, 8), 34, 22, 140, 6);
        Surroundings.Green(s, SKRect.Create(18, -12, 9, 24), 38, 24, 150, 7);
        Surroundings.Green(s, SKRect.Create(-12, 20, 24, 8), 34, 22, 140, 8);
        Surroundings.Green(s, SKRect.Create(-20, -6, 8, 26), 38, 24, 150, 9);
    }

    // Rows of vegetables behind the shop.
    static void Patch(Stage s, float x, float y)
    {
        s.Paved.Add(SKRect.Create(x, y, 3.6f, 2.6f));
        s.Ground(g =>
        {
            var soil = s.Season == Season.Winter ? Seasons.SnowShade : Hex("C08E63");
            using var bed = Iso.Flat(Iso.Rect(x, y, 3.6f, 2.6f, 0.2f), 0);
            g.Fill(bed, soil.Tone(-0.1f));
            for (int i = 0; i < 4; i++) Surroundings.Ground(g, x + 0.15f, y + 0.14f + i * 0.62f, 3.3f, 0.42f, soil.Tone(0.1f));
        });
        string[] kinds = ["lettuce", "carrot", "tomato", "lettuce"];
        if (s.Season == Season.Winter) return;
        for (int row = 0; row < 4; row++)
            for (int i = 0; i < 6; i++)
            {
                string kind = kinds[row];
                s.Stand("crop", x + 0.45f + i * 0.54f, y + 0.35f + row * 0.62f, 0.1f, 0.3f, g => g.Card(0, 0, () => Products.Draw(g, kind),
                    0.95f), 0.12f, 0.5f, "crop " + kind);
            }
    }

    static void Well(Stage s, float x, float y) => s.Stand("well", x, y, 0.5f, 1.5f, g =>
    {
        Iso.Tube(g, 0, 0, 0.46f, 0, 0.34f, Hex("D9CFDD"), Hex("7FB4D8"));
        foreach (float px in new[] { -0.4f, 0.4f }) g.Line(WoodDark, 0.07f, px, -0.24f, px, -0.98f);
        g.Line(Wood, 0.05f, -0.4f, -0.74f, 0.4f, -0.74f);
        g.Line(Cream, 0.02f, 0, -0.74f, 0, -0.5f);
        g.Block(-0.09f, -0.5f, 0.18f, 0.16f, 0.03f, WoodLight);
        var roof = s.Season == Season.Winter ? Seasons.SnowWhite : Hex("EE7F66");
        g.Body("M-0.6 -0.92 L-0.3 -1.3 L0.3 -1.3 L0.6 -0.92Z", roof);
    }, 0.3f);

    // A stand of the weekly market under its own awning.
    static void Stall(Stage s, float x, float y, ProductGroup group, string product)
    {
        s.Put("stall", x, y, 1.1f, 1.4f, 1.5f, g =>
        {
            foreach (var (px, py) in new[] { (1.02f, 1.32f), (1.02f, 0.02f) }) Iso.Box(g, px, py, 0.06f, 0.06f, 0, 1.3f, White, 0);
            var p = Iso.P(0.12f, 0.2f);
            g.At(p.X, p.Y, () => Shelves.Draw(g, group, 2, 3, false, 1, 1, product));
            Shelves.Awning(new Spot(g, false), 0.42f, 1.12f, 1.14f, 1.42f, Structures.Coat(s.Market).Main, 0, 1.4f, 7,
                s.Season == Season.Winter ? Seasons.SnowWhite : null);
        }, 0.2f);
    }

    static void Fence(Stage s, float x, float y, int cells, bool turned)
    {
        for (int i = 0; i < cells; i++)
            s.Put("fence", turned ? x + i : x, turned ? y : y + i, turned ? 1 : 0.12f, turned ? 0.12f : 1, 0.45f, g =>
            {
                var p = new Spot(g, turned);
                foreach (float z in new[] { 0.12f, 0.26f }) p.Box(0.05f, 0, 0.03f, 1, z, z + 0.05f, WoodLight, 0);
                for (int k = 1; k >= 0; k--) p.Box(0.02f, 0.2f + k * 0.5f, 0.07f, 0.09f, 0, 0.4f, WoodLight, 0.02f,
                    s.Season == Season.Winter ? Seasons.SnowWhite : null);
            }, shadow: 0.5f, look: $"fence {turned}");
    }

    // ---- 2: a neighbourhood market with car park ----

    static void Neighbourhood(Stage s, Services built, string name)
    {
        var (w, d) = Sizes[1];
        Surroundings.Road(s, -7.6f, -16, 4, 48);
        Surroundings.Pave(s, -3.6f, -16, 3.6f, 48);
        Surroundings.Pave(s, 0, -3.2f, 20, 3.2f);
        Surroundings.Road(s, -3.6f, -5.6f, 22, 2.4f, true, false);
        Structures.CarPark(s, -1.6f, -8.1f, 8, false, built.Parking);
        Surroundings.Zebra(s, -7.4f, 3.6f, 3.6f, 1.8f, true);
        Building.Floor(s, w, d);
        s.Ground(g => Surroundings.Mat(g, 5.1f, 0.1f, 1.8f, 0.8f, Coral));
        Building.Walls(s, w, d, [(Opening.Window, 1f), (Opening.Door, 6.1f), (Opening.Window, 7.8f)],
            [(Opening.Window, 7.8f), (Opening.Poster, 6.2f), (Opening.Window, 4.6f), (Opening.Clock, 3.1f), (Opening.Window, 1.4f)]);
        Building.Border(s, w, d, _ => false, i => i is 5 or 6);
        Building.Gate(s, 5, 0, true, 2);
        Building.Sign(s, w, 3.6f, name);

        Serve(s, built);

        Houses.Add(s, HouseKind.Town, 12.2f, 6.4f, 2.8f, 3.6f, 2, 2, "croissant");
        Houses.Add(s, HouseKind.Town, 12.4f, 1.2f, 2.6f, 3.4f, 2, 4, "tulips");
        Houses.Add(s, HouseKind.Cottage, 10.4f, 12.2f, 3, 3, 1, 6);
        Houses.Add(s, HouseKind.Cottage, -0.9f, 11.6f, 2.6f, 3, 1, 1);
        Houses.Add(s, HouseKind.Cottage, 13, -3.2f, 2.8f, 2.8f, 1, 3);

        Streets.BusStop(s, -3.3f, 7.6f, false);
        Structures.Drive(s, Ride.Bus, -5, 5.9f, Vehicles.Colors[1], Vehicles.Colors[8], back: true);
        Structures.Drive(s, Ride.Car, -7.1f, 0.4f, Vehicles.Colors[2], Cream);
        Structures.Drive(s, Ride.Mini, 3.6f, -5, Vehicles.Colors[0], White, true);


        Streets.Flowerpot(s, 7.3f, -0.55f, 2);
        Streets.Hydrant(s, -3.2f, 0.8f);
        Streets.Bike(s, 5.4f, -2.5f, Grape, true);
        Streets.Bike(s, 6.7f, -2.5f, Sun, true);
        Streets.Postbox(s, 10.4f, -0.8f);
        Streets.TrafficLight(s, -3.2f, 5.9f, false);
        Streets.Lamps(s, (-3.2f, 2.9f), (-0.6f, -2.5f), (5, -2.6f), (11, -2.6f), (-3.2f, 11.4f));
        Streets.Benches(s, false, (-0.95f, 1.4f));
        Streets.Planters(s, false, (-0.8f, 3.1f), (-0.8f, 7.4f));
        Streets.Bins(s, (-3, 6.9f));
        Surroundings.Green(s, SKRect.Create(-16, -14, 40, 38), 260, 150, 900, 3);
    }

    // ---- 3: a town market with service yard ----

    static void Town(Stage s, Services built, string name)
    {
        var (w, d) = Sizes[2];
        Surroundings.Road(s, -24, -7.6f, 60, 4);
        Surroundings.Pave(s, -24, -3.6f, 60, 3.6f);
        Surroundings.Pave(s, -4.6f, 0, 4.6f, 24);
        Surroundings.Road(s, -7.4f, -3.7f, 2.8f, 14, true, false);
        Structures.CarPark(s, -9.9f, -0.6f, 7, true, built.Parking, 1);
        Surroundings.Zebra(s, 2.2f, -7.4f, 1.8f, 3.6f, false);
        Surroundings.Pave(s, 0, 12.2f, 16, 5.4f, Paving.Yard);
        Surroundings.Pave(s, 15.2f, 0, 2.2f, 18);
        Building.Floor(s, w, d);
        s.Ground(g => Surroundings.Mat(g, 0.1f, 4.1f, 0.9f, 2.8f, Coral));
        Building.Walls(s, w, d, [(Opening.Window, 2.2f), (Opening.Door, 4.1f), (Opening.Window, 6.2f), (Opening.Poster, 10f),
            (Opening.Window, 11.6f), (Opening.Clock, 13.4f)],
            [(Opening.Window, 10.6f), (Opening.Poster, 9f), (Opening.Window, 7.3f), (Opening.Shelf, 5.4f), (Opening.Window, 3.9f),
                (Opening.Window, 1.0f)]);
        Building.Border(s, w, d, i => i is 4 or 5 or 6, _ => false);
        Building.Gate(s, 0, 4, false, 3);
        Building.Sign(s, w, 4.2f, name);

        Serve(s, built);
        s.Put("lifter", 13.2f, 14.1f, 0.7f, 1.15f, 1.05f, g => Structures.Lifter(g, 3));

        string[] shops = ["croissant", "tulips", "cheese", "shampoo", "grapes"];
        for (int i = 0; i < 4; i++)
            Houses.Add(s, HouseKind.Town, 18.4f + i % 2 * 0.3f, 0.4f + i * 4.1f, 2.9f, 3.7f, 2 + i % 2, i * 2 + 1, shops[i]);
        Houses.Add(s, HouseKind.Town, 14.4f, 18.4f, 3.6f, 2.8f, 2, 3, shops[4]);
        Houses.Add(s, HouseKind.Town, 9.6f, 18.6f, 3.8f, 2.8f, 2, 5);
        Houses.Add(s, HouseKind.Town, 4.8f, 18.6f, 3.8f, 2.8f, 2, 6, "loaf");
        Houses.Add(s, HouseKind.Cottage, -4, 14, 3, 3.2f, 1, 2);
        Houses.Add(s, HouseKind.Cottage, -8.8f, 12.2f, 3.2f, 3, 1, 5);

        Structures.Drive(s, Ride.Bus, -3.2f, -5f, Vehicles.Colors[8], Vehicles.Colors[1], true);
        Structures.Drive(s, Ride.Limousine, 4.6f, -7.1f, Vehicles.Colors[7], Vehicles.Colors[1], true, true);
        Structures.Drive(s, Ride.Car, 10.2f, -4.9f, Vehicles.Colors[1], White, true);
        Structures.Drive(s, Ride.Truck, 14.6f, -7.1f, Vehicles.Colors[3], Vehicles.Colors[4], true, true);
        Structures.Drive(s, Ride.Mini, -6.6f, 5.6f, Vehicles.Colors[5], White);
        Streets.BusStop(s, -2.6f, -3.3f, true);
        Streets.TrafficLight(s, 1.8f, -3.3f, false);
        Streets.TrafficLight(s, 4.3f, -7.9f, false, 0);

        Streets.Umbrella(s, -2.6f, 10.1f, Coral);
        Streets.Umbrella(s, -3.2f, 8.4f, Sun);
        Streets.Bike(s, 2.6f, -1.2f, Sky, true);
        Streets.Bike(s, 3.9f, -1.2f, Rose, true);
        Streets.Hydrant(s, 16.2f, -2.7f);
        Streets.Flowerpot(s, 16.4f, 1.4f, 1);
        Streets.Flowerpot(s, 16.4f, 5.2f, 3);
        Streets.Postbox(s, -3.7f, 5.6f);
        Surroundings.Trees(s, 0, (-3.2f, 11.6f), (16.5f, 9f), (16.4f, -1.2f));
        Streets.Lamps(s, (-1.2f, -3.25f), (7f, -3.25f), (11.6f, -3.25f), (17f, -3.25f), (-4.2f, 3.2f), (-4.2f, 9.4f));
        Streets.Benches(s, false, (-1.5f, 7.6f));
        Streets.Benches(s, true, (10.3f, -1.2f));
        Streets.Planters(s, false, (-0.8f, 3), (-0.8f, 7.3f));
        Streets.Planters(s, true, (1, -1), (5.6f, -1));
        Streets.Bins(s, (-1.1f, 9.4f), (6.3f, -2.9f));
        Surroundings.Green(s, SKRect.Create(-26, -14, 54, 42), 300, 170, 1200, 8);
    }

    // ---- 4: a modern market at a busy crossing ----

    static void Crossing(Stage s, Services built, string name)
    {
        var (w, d) = Sizes[3];
        Surroundings.Pave(s, -30, -3.4f, 66, 3.4f);
        Surroundings.Pave(s, -5.6f, -16, 5.6f, 44);
        Surroundings.Pave(s, -13.4f, -16, 3, 14);
        Surroundings.Pave(s, -10.4f, 2.2f, 5.5f, 15);
        Surroundings.Pave(s, -30, -10.4f, 66, 2.6f);
        Surroundings.Pave(s, 16.2f, 0, 6.4f, 22, Paving.Plaza);
        Surroundings.Road(s, -30, -7.8f, 66, 4.4f);
        Surroundings.Road(s, -10, -18, 4.4f, 20.4f);
        s.Ground(g => Surroundings.Ground(g, -10.3f, -7.7f, 4.9f, 4.2f, Street));
        Surroundings.Zebra(s, -5.4f, -7.6f, 1.7f, 4, false);
        Surroundings.Zebra(s, -12, -7.6f, 1.7f, 4, false);
        Surroundings.Zebra(s, -9.8f, -3.2f, 4, 1.7f, true);
        Surroundings.Zebra(s, -9.8f, -9.8f, 4, 1.7f, true);
        Structures.CarPark(s, -9.6f, 2.5f, 3, true, built.Parking, 2);
        Structures.CarPark(s, -9.6f, 8.1f, 2, true, built.Parking, 1);
        Surroundings.Road(s, -30, 12.6f, 66, 2.2f, true);
        Surroundings.Pave(s, 0, 14.8f, 16, 4.6f, Paving.Yard);
        Building.Floor(s, w, d);
        s.Ground(g => Surroundings.Mat(g, 0.1f, 4.1f, 0.9f, 2.8f, Hex("62AEE8")));
        Building.Walls(s, w, d, [(Opening.Window, 1.3f), (Opening.Window, 3.1f), (Opening.Poster, 4.6f), (Opening.Door, 6.2f),
            (Opening.Window, 8.4f), (Opening.Window, 12.6f)],
            [(Opening.Window, 10.7f), (Opening.Window, 8.9f), (Opening.Poster, 7.3f), (Opening.Window, 5.8f), (Opening.Window, 4f),
                (Opening.Clock, 2.6f), (Opening.Window, 1.2f)]);
        Building.Border(s, w, d, i => i is 4 or 5 or 6, _ => false);
        Building.Gate(s, 0, 4, false, 3);
        Building.Sign(s, w, 4.4f, name);

        Serve(s, built);
        s.Put("lifter", 14.2f, 16, 0.7f, 1.15f, 1.05f, g => Structures.Lifter(g, 4));

        string[] shops = ["shampoo", "grapes", "gift box", "cheese"];
        for (int i = 0; i < 4; i++)
            Houses.Add(s, HouseKind.City, 23, 0.2f + i * 4.6f, 3.4f, 4.1f, 3 + i * 2 % 3, i * 3 + 2, shops[i]);
        for (int i = 0; i < 4; i++)
            Houses.Add(s, HouseKind.City, 0.6f + i * 4.7f, 20.6f, 4.1f, 3.2f, 2 + i % 2, i * 2 + 3, shops[(i + 2) % 4]);
        Houses.Add(s, HouseKind.City, -9.6f, 16.4f, 4, 3.4f, 2, 4, "croissant");
        Houses.Add(s, HouseKind.City, -15.6f, 6, 3.4f, 4.2f, 2, 6, "tulips");

        Structures.Drive(s, Ride.Bus, 2.2f, -5.3f, Vehicles.Colors[0], Vehicles.Colors[1], true);
        Structures.Drive(s, Ride.Car, 7.4f, -5.3f, Vehicles.Colors[5], White, true);
        Structures.Drive(s, Ride.Limousine, -1.4f, -7.4f, Vehicles.Colors[7], Vehicles.Colors[3], true, true);
        Structures.Drive(s, Ride.Van, 5, -7.4f, Vehicles.Colors[6], Vehicles.Colors[1], true, true);
        Structures.Drive(s, Ride.Truck, 11, -5.3f, Vehicles.Colors[4], Vehicles.Colors[8], true);
        Structures.Drive(s, Ride.Mini, 10.4f, -7.4f, Vehicles.Colors[1], White, true, true);
        Structures.Drive(s, Ride.Car, -9.4f, -1.2f, Vehicles.Colors[3], Vehicles.Colors[7]);
        Structures.Drive(s, Ride.Mini, -16.4f, -5.3f, Vehicles.Colors[2], White, true);
        Streets.TrafficLight(s, -5.1f, -3, false, 0);
        Streets.TrafficLight(s, -10.5f, -3, true, 2);
        Streets.TrafficLight(s, -5.1f, -8.2f, true, 2);
        Streets.TrafficLight(s, -10.5f, -8.2f, false, 0);
        Streets.BusStop(s, 8.4f, -2.4f, true);
        Streets.Planters(s, true, (12, -1), (13.1f, -1), (14.2f, -1), (15.3f, -1));
        Streets.Hydrant(s, -1.2f, -2.9f);
        Streets.Bike(s, -3.2f, -2, Coral, true);
        Streets.Bike(s, -1.9f, -2, Mint, true);
        Stall(s, 20.6f, 11.4f, ProductGroup.FLOWERS, "tulips");
        Stall(s, 20.6f, 13.2f, ProductGroup.FRUITS_AND_VEGETABLES, "apple");
        Streets.Fountain(s, 19.7f, 9, 0.9f);
        Streets.Umbrella(s, 19.4f, 3.4f, Sky);
        Streets.Umbrella(s, 20.8f, 4.6f, Sun);
        Streets.Umbrella(s, -2.8f, 10.9f, Sky);
        Surroundings.Trees(s, 3, (-2.9f, 5.2f), (-2.9f, 8.6f), (21.6f, 1.6f), (21.4f, 7), (19, 12), (16.9f, -1.4f), (10.9f, -1.2f),
            (-11.6f, -1.3f), (-3.4f, 11.9f), (-1.6f, 16), (-1.4f, 18.4f), (-4.6f, 15.6f), (2.4f, -9.4f), (6.8f, -9.3f), (11.4f, -9.4f),
            (16, -9.3f));
        Streets.Lamps(s, (1.4f, -3), (7.2f, -3), (13f, -3), (18.6f, -3), (-4.5f, 3.4f), (-4.5f, 10.2f));
        Streets.Benches(s, true, (5.4f, -1.1f));
        Streets.Benches(s, false, (-1.5f, 7.8f), (18.2f, 5.4f));
        Streets.Planters(s, false, (-0.8f, 2.9f), (-0.8f, 7.3f), (-0.8f, 9.6f));
        Streets.Bins(s, (7, -1), (-1.2f, 9.2f));
        Surroundings.Green(s, SKRect.Create(-30, -18, 62, 48), 240, 150, 1000, 4);
    }

    // ---- 5: the flagship store in the city, with park and pond ----

    static void Flagship(Stage s, Services built, string name)
    {
        var (w, d) = Sizes[4];
        Surroundings.Pave(s, -30, -3.6f, 70, 3.6f, Paving.Plaza);
        Surroundings.Pave(s, -3.6f, 0, 3.6f, 30, Paving.Plaza);
        Surroundings.Pave(s, 17.2f, 0, 12, 24, Paving.Plaza);
        Surroundings.Pave(s, -30, -10.6f, 70, 2.8f);
        Surroundings.Road(s, -30, -7.8f, 70, 4.2f);
        Surroundings.Pave(s, -12, 8.4f, 8.4f, 1.4f, Paving.Path);
        Surroundings.Pave(s, -12, 1, 8.4f, 1.3f, Paving.Path);
        Surroundings.Pave(s, -12.8f, 1, 1.4f, 16, Paving.Path);
        Surroundings.Zebra(s, 5, -7.6f, 1.8f, 3.8f, false);
        Surroundings.Pave(s, 0, 18.2f, 17, 2.6f);
        Surroundings.Road(s, 22.4f, -3.7f, 2.2f, 11.4f, true, false);
        Structures.Drive(s, Ride.Car, 22.9f, 3.6f, Vehicles.Colors[4], White, back: true);
        Structures.CarPark(s, 24.6f, -0.4f, 5, true, built.Parking, 3);
        Building.Floor(s, w, d);
        s.Ground(g => Surroundings.Mat(g, 12.1f, 0.1f, 1.8f, 0.8f, Hex("9A7CE4")));
        s.Ground(g => Surroundings.Mat(g, 0.1f, 7.1f, 0.9f, 2.8f, Hex("9A7CE4")));
        Building.Walls(s, w, d, [(Opening.Window, 1.5f), (Opening.Poster, 3.2f), (Opening.Window, 5f), (Opening.Door, 7f),
            (Opening.Window, 11.4f), (Opening.Poster, 13.2f), (Opening.Window, 15f)],
            [(Opening.Window, 16.4f), (Opening.Poster, 14.6f), (Opening.Window, 10.6f), (Opening.Door, 6.4f), (Opening.Window, 4.4f),
                (Opening.Clock, 2.8f), (Opening.Window, 1.2f)]);
        Building.Border(s, w, d, i => i is 7 or 8 or 9, i => i is 12 or 13);
        // Most come in at the first, near the carts; the other one is on the way from the park.
        Building.Gate(s, 12, 0, true, 2);
        Building.Gate(s, 0, 7, false, 3);
        Building.Sign(s, w, 9.6f, name);

        Serve(s, built);
        s.Put("lorry", 23.2f, 13.6f, 1.08f, 3.05f, 1.6f, g => Vehicles.Draw(g, Ride.Truck, Grape, Hex("E9B949"), false, true, s.Season));

        string[] shops = ["gift box", "shampoo", "cheese", "tulips", "grapes"];
        for (int i = 0; i < 5; i++)
            Houses.Add(s, HouseKind.City, 0.2f + i * 5, 21.4f, 4.4f, 3.4f, 2 + i * 2 % 3, i * 3 + 1, shops[i]);
        for (int i = 0; i < 5; i++)
            Houses.Add(s, HouseKind.City, 28.6f, -1 + i * 4.8f, 3.4f, 4.3f, 3 + i % 3, i * 3 + 3, shops[(i + 2) % 5]);

        Stall(s, 25.4f, 10.8f, ProductGroup.FLOWERS, "sunflower");
        Stall(s, 25.4f, 12.7f, ProductGroup.FRUITS_AND_VEGETABLES, "grapes");
        Stall(s, 25.4f, 14.6f, ProductGroup.BACKERY, "pretzel");
        Streets.Planters(s, false, (18.6f, 13.4f), (18.6f, 14.9f), (18.6f, 16.4f), (-0.9f, 10.4f), (-0.9f, 11.6f), (-0.9f, 12.8f));
        Streets.Planters(s, true, (22.2f, 12.2f), (23.7f, 12.2f), (25.2f, 12.2f), (4.6f, -1), (5.7f, -1), (6.8f, -1));
        Streets.Umbrella(s, 27.2f, 9.4f, Sun);
        Streets.Fountain(s, 27.2f, 17.4f, 0.9f);
        Streets.Pond(s, -8.2f, 5.2f, 1.7f);
        Streets.Fountain(s, -1.9f, 4.4f, 0.8f);
        Streets.Umbrella(s, -2.4f, 15.6f, Grape);
        Streets.Umbrella(s, -1.4f, 17, Sun);
        Streets.Umbrella(s, 18.8f, 3.4f, Grape);

        Streets.Hydrant(s, 13.6f, -3);
        Streets.Bike(s, 8, -1.4f, Grape, true);
        Streets.Bike(s, 14.6f, -1.4f, Mint, true);
        Streets.Postbox(s, 2.2f, -2.9f);
        Streets.Flowerpot(s, 18.4f, 6.9f, 1);
        Streets.Flowerpot(s, 18.4f, 5.4f, 3);
        Structures.Drive(s, Ride.Limousine, 1.4f, -5.2f, Vehicles.Colors[7], Sun, true);
        Structures.Drive(s, Ride.Bus, 9, -5.2f, Vehicles.Colors[2], Vehicles.Colors[1], true);
        Structures.Drive(s, Ride.Car, 8, -7.4f, Vehicles.Colors[0], White, true, true);
        Structures.Drive(s, Ride.Mini, 15, -5.2f, Vehicles.Colors[1], White, true);
        Structures.Drive(s, Ride.Van, -1, -7.4f, Vehicles.Colors[6], Sun, true, true);
        Streets.TrafficLight(s, 4.6f, -3.2f, false, 0);
        Streets.TrafficLight(s, 7.2f, -7.9f, false, 0);
        Surroundings.Trees(s, 0, (-2.6f, 6.4f), (-2.6f, 13.6f), (19, 1.8f), (19.2f, 12.4f), (2.2f, 19.4f), (6.2f, 19.4f), (10.4f, 19.4f),
            (14.6f, 19.4f), (26.5f, 8.4f), (-3, -1.6f), (12, -9.3f), (17.4f, -9.4f), (22.4f, -9.3f), (2, -9.4f), (-3, -9.3f),
            (22.9f, 9.6f));
        Streets.Lamps(s, (0.6f, -3.2f), (8.4f, -3.2f), (12.6f, -3.2f), (17f, -3.2f), (21f, -3.2f), (-3.2f, 0.6f), (-3.2f, 10.4f),
            (-3.2f, 14.4f));
        Streets.Benches(s, false, (24, 9), (-4.3f, 3.2f), (-4.3f, 6.6f));
        Streets.Benches(s, true, (-9, 9), (3, -1), (10, -1));
        Streets.Planters(s, false, (-0.9f, 5.9f));
        Streets.Bins(s, (-0.9f, 2.4f), (9.4f, -0.9f));
        Surroundings.Green(s, SKRect.Create(-24, -16, 60, 48), 300, 180, 1300, 9);
    }
}
