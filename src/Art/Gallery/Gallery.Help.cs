using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>What the pages of help explain, seen in a market: each is a corner of one, with somebody who does just that.</summary>
public static partial class Gallery
{
    public const float HELP_WIDTH = 400, HELP_HEIGHT = 404;

    const string HELP = "Textures/Help/Topic_";

    static void HangHelp()
    {
        // Shelves: one is empty, one is being filled.
        Topic(1, 2, 4.2f, 3.6f, 100, s =>
        {
            for (int i = 0; i < 4; i++)
                Furnishing.Shelf(s, 4, 2 + i, ProductGroup.FRUITS_AND_VEGETABLES, 2, i == 1 ? 1 : 3, product: new[] { "apple", "carrot", "banana", "tomato" }[i]);
            Stand(s, 3.2f, 3.5f, Figures.Staff(0), Clips.FillUp.At(0.5f), back: true);
        }, s => Wanted(s, 4.5f, 3.5f, 1.3f, "carrot"));
        // Tills: takings wait above them.
        Topic(2, 2, 2, 1.9f, 98, s =>
        {
            Furnishing.Till(s, 1.2f, 0.4f, 1, 2);
            Furnishing.Till(s, 3.8f, 0.4f, 2, 2);
            Furnishing.Queue(s, 1.2f, 0.4f, 2, 3);
            Furnishing.Queue(s, 3.8f, 0.4f, 1, 6);
        }, s => Over(s, 1.6f, 1.4f, 1.75f, "cash_up_3"), s => Over(s, 4.2f, 1.4f, 1.75f, "cash_up_1"));
        // Happy customers: full shelves, something pretty, a clean floor.
        Topic(3, 2, 4, 3.8f, 104, s =>
        {
            for (int i = 0; i < 3; i++) Furnishing.Shelf(s, 5.2f, 3 + i, ProductGroup.CANDIES, 2, 3, seed: i);
            Furnishing.Decoration(s, 3.4f, 5.6f, DecorType.BALLOONS);
            Stand(s, 3.3f, 4.5f, Figures.People[5].Her, Clips.Skip.At(0.3f));
            Furnishing.Person(s, 4, 2.7f, Figures.People[8].Him, Pose.Push(0.3f), false, true, Mood.Happy, ["milk", "banana", "cereal"], 2);
            Furnishing.Plant(s, 5.4f, 6.5f, 0);
        }, s => Over(s, 3.3f, 4.5f, 1.5f, "emoticon_positive"), s => Over(s, 4, 2.7f, 1.4f, "emoticon_decor"));
        // Staff: one sweeps, one fills up, one waits at the till.
        Topic(4, 2, 3.2f, 3, 98, s =>
        {
            Furnishing.Till(s, 1.4f, 2.2f, 1, 2);
            for (int i = 0; i < 3; i++) Furnishing.Shelf(s, 5, 2.4f + i, ProductGroup.FLOWERS, 2, 3, seed: i);
            Stand(s, 4.3f, 3.8f, Figures.Staff(2), Clips.FillUp.At(0.5f), back: true);
            Stand(s, 3.4f, 1.5f, Figures.Staff(1), Clips.Clean.At(0.3f));
        }, s => Over(s, 3.4f, 1.5f, 1.4f, "clean_up"));
        // Rubbish: on the floor, and in the press behind the market.
        Topic(5, 3, 7.7f, 13, 80, _ => { },
            s => Furnishing.Rubbish(s, 7.2f, 10.6f, RubbishTag.PILE),
            s => Furnishing.Rubbish(s, 8.6f, 10.4f, RubbishTag.EGGS),
            s => Stand(s, 7.9f, 10.7f, Figures.Staff(3, 3), Clips.Clean.At(0.3f)),
            s => Over(s, 7, 14.5f, 1.5f, "compact_up"));
        // Market level: what the first shop can become.
        Topic(6, 3, 7.2f, 6.2f, 27, static s => Interior.Furnish(s, 3));
        // Supplier: the lorry has come.
        Topic(7, 2, 3.9f, 10.9f, 76, _ => { }, s => Stand(s, 1.5f, 8.4f, Mascot.Bazzo, Mascot.Cheer.At(0.45f)));
        // Ordering terminal: the shelves beside it are full.
        Topic(8, 2, 3.5f, 8.1f, 100, s =>
        {
            for (int i = 0; i < 3; i++) Furnishing.Shelf(s, 4.4f, 4.9f + i, ProductGroup.FRUITS_AND_VEGETABLES, 2, 3, product: "banana");
            Stand(s, 3.1f, 7.8f, Mascot.Quilla, Mascot.Show.At(1.2f));
        });
        // Baking station.
        Topic(9, 4, 2.9f, 10.3f, 96, s =>
        {
            s.Put("baking station", 1, 9.8f, 2, 2, 1.5f, g => Structures.Bakery(g, 4, true));
            for (int i = 0; i < 2; i++) Furnishing.Shelf(s, 3.4f + i, 11, ProductGroup.BACKERY, 4, 3, true, i, product: i == 0 ? "croissant" : "loaf");
            Stand(s, 2, 9.2f, Figures.Staff(1, 4), Clips.Greet.At(0.6f));
        }, s => Over(s, 2, 10.8f, 1.9f, "bake_up_1"));
        // Coins and resources: what the prize machine gives.
        Sheet(10, Prizes);
        // Events: guests who weren't invited.
        Topic(11, 2, 3.8f, 3.9f, 100, s =>
        {
            for (int i = 0; i < 3; i++) Furnishing.Shelf(s, 5, 2.8f + i, ProductGroup.SNACKS, 2, 3, seed: i);
            Stand(s, 3.9f, 4.7f, Pug.Pack[0], Pug.Sit.At(0.4f));
            Stand(s, 3.4f, 3.3f, Pug.Pack[1], Pug.Run.At(0.1f));
            Stand(s, 4.3f, 3, Pug.Pack[2], Pug.Jump.At(0.3f));
            Stand(s, 2.7f, 4.6f, Figures.People[9].Her, Pose.Cheer);
        });
        // Friends.
        Topic(12, 1, 0.4f, 3.9f, 96, static s => Interior.Furnish(s, 1),
            s => Stand(s, -0.9f, 2.7f, Figures.People[0].Her, Clips.Greet.At(0.6f)),
            s => Stand(s, -1.4f, 3.9f, Figures.People[4].Him, Clips.Greet.At(0.9f), mirror: true),
            s => Over(s, -1.15f, 3.3f, 1.6f, "emoticon_impulsive_buy"));
    }

    /// <summary>A part of a market, by its middle and by the pixels of a cell. What stands there comes before the place around it.</summary>
    static void Topic(int number, int market, float x, float y, float scale, Action<Stage> furnish, params Action<Stage>[] after) =>
        Sheet(number, g =>
        {
            var stage = Levels.Build(market);
            furnish(stage);
            foreach (var add in after) add(stage);
            stage.Render(g, HELP_WIDTH, HELP_HEIGHT, scale, x, y, 0.55f);
        });

    static void Sheet(int number, Action<Pen> draw) => Hang(HELP + number, new(0, 0, HELP_WIDTH, HELP_HEIGHT), g =>
    {
        g.Canvas.Save();
        using var edge = new SKRoundRect(new(0, 0, HELP_WIDTH, HELP_HEIGHT), 22);
        g.Canvas.ClipRoundRect(edge, antialias: true);
        draw(g);
        g.Canvas.Restore();
    });

    static void Stand(Stage s, float x, float y, IFigure who, Pose pose, bool back = false, bool mirror = false) =>
        s.Stand("person", x, y, 0.16f, 1.5f, g => g.Card(0, 0, () => Rig.Draw(g, who, pose, back), 1, mirror), 0.6f);

    /// <summary>One of the market's signs, its tip at that height over a point.</summary>
    static void Over(Stage s, float x, float y, float up, string sign) => Over(s, x, y, up, Find(SIGN + sign)!.Draw);

    static void Wanted(Stage s, float x, float y, float up, string product) =>
        Over(s, x, y, up, g => Bubble(g, Orange, () => Product(g, product, 46), alarm: true));

    // In front of everything that stands there.
    static void Over(Stage s, float x, float y, float up, Action<Pen> sign) => s.Things.Add(new("sign", x - 2, y - 2, 0, 0, up + 3.4f,
        g =>
        {
            SKPoint from = Iso.P(0, 0), to = Iso.P(2, 2, up);
            g.At(to.X - from.X, to.Y - from.Y - 0.66f, () => sign(g));
        }, null, 1, Contour: false));

    static void Prizes(Pen g)
    {
        g.Bar(0, 0, HELP_WIDTH, HELP_HEIGHT, 0, Hex("D9CBF7"));
        g.At(HELP_WIDTH / 2, 190, () => Rays(g), 1.6f);
        g.At(HELP_WIDTH / 2 - 14, 172, () =>
        {
            g.At(308, -30, () =>
            {
                Find(GAMES + "Slot_socket")!.Draw(g);
                Find(GAMES + "Slot_lever")!.Draw(g);
            });
            Find(GAMES + "Slot_machine")!.Draw(g);
            for (int i = -1; i <= 1; i++)
                for (int row = -1; row <= 1; row++)
                    g.At(i * REEL_STEP, row * 118, () => g.At(0, 0, () => Find(CURRENCY + new[] { 3, 6, 4, 5, 7 }[(i + 2 * row + 5) % 5])!.Draw(g), 104));
        }, 0.5f);
        int[] won = [3, 6, 4, 5, 7];
        for (int i = 0; i < won.Length; i++)
        {
            int goods = won[i];
            g.SoftDot(58 + i * 71, 378, 28, 8, Ink.A(0.3f), 4);
            g.At(58 + i * 71, 352, () => Find(CURRENCY + goods)!.Draw(g), 62);
        }
    }
}
