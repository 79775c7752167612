/*
 * Pairs the paths of event pictures with closures that draw them, and holds the drawing of the
 * tombola's wheel. HangEvents passes each pair to Sketch, or to Hang where the picture needs a
 * room of its own, and the closures draw with the pen they are given. Wheel works from a table of
 * fields, each a colour and an action for its prize. Disc lays the ground of a badge and must come
 * before whatever is drawn on it.
 */
using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>What tells of short events, and the treasures that lie under shelves.</summary>
public static partial class Gallery
{
    /// <summary>The customer groups that can come all at once, as places in the list of people.</summary>
    static readonly int[] Crowds = [0, 1, 2, 3, 4, 11, 6, 7, 9, 10];

    static void HangEvents()
    {
        const string icon = ICON + "special_event_";
        Sketch(icon + "1", g =>
        {
            Disc(g, Leaf);
            g.Contour(1.2f, 0.5f, () => g.At(-2, 29, () => Rig.Draw(g, Pug.Pack[0], Pug.Sit.At(0.4f)), 1.22f), new(-56, -56, 56, 56));
        });
        Sketch(icon + "2", g =>
        {
            Disc(g, Sky);
            g.At(0, 28, () => Decor.Draw(g, Treasure.Chest), 125);
        });
        Sketch(icon + "3", g =>
        {
            Disc(g, Blue);
            g.Body("M-24 6 C-46 4 -44 -22 -24 -22 C-20 -42 10 -42 16 -25 C38 -30 44 4 24 6Z", White);
            foreach (var (x, y) in new[] { (-20f, 20f), (0f, 26f), (20f, 20f) })
                g.At(x, y, () => g.Fill("M0 -11 C3 -4 6 0 6 4 C6 11 -6 11 -6 4 C-6 0 -3 -4 0 -11Z", Hex("BFEBFF")));
        });
        Sketch(icon + "4_1", g => { Disc(g, Sky); Flake(g, 0, 0.74f); });
        Sketch(icon + "4_2", g => { Disc(g, Leaf); g.At(0, 2, () => Foliage(g, 0), 0.76f, turn: 18); });
        Sketch(icon + "4_3", g =>
        {
            Disc(g, Grape);
            // The turn follows from the place: x = -19 gives -38 and x = 20 gives 40. Kind 0 comes
            // last, so it lies over the others in the middle.
            foreach (var (kind, x, y) in new[] { (1, -19f, -14f), (2, 17f, -17f), (5, -13f, 19f), (3, 20f, 16f), (0, 2f, 0f) })
                g.At(x, y, () => Confetti(g, kind), 0.34f, turn: x * 2);
        });
        // The place in Crowds plus one makes the name: 5_6 shows person 11. Reordering the table
        // changes who appears under which name.
        for (int i = 0; i < Crowds.Length; i++)
            Both($"{icon}5_{i + 1}", Crowds[i]);
        Sketch(icon + "7", g => { Disc(g, Teal); g.At(0, 0, () => Tickets(g), 0.82f); });
        Sketch(icon + "8", g => Portrait(g, Figures.Clowns[1]));

        var board = Room(1, 1, 1.4f);
        Hang("Textures/Events/Tombola_Sign", board, g => g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA, () => Structures.Tombola(g), board));
        Sketch("Textures/Events/Tombola_wheel", Wheel);
        // White, to take the colour of the customer who is described.
        Sketch(ICON + "hair", static g =>
        {
            g.Body("M-36 34 C-50 -10 -38 -44 0 -44 C38 -44 50 -10 36 34 C28 40 20 38 18 30 C24 4 18 -8 8 -14 C-4 -6 -18 -4 -20 0 "
                + "C-22 10 -20 20 -18 30 C-20 38 -28 40 -36 34Z", White);
            g.Stroke("M-8 -34 C-24 -26 -30 -8 -28 14 M14 -34 C28 -24 30 -6 28 12", White.Tone(-0.16f), 3);
        });
        foreach (var kind in Enum.GetValues<Treasure>())
        {
            // Names count from 1, so the enum value 0 becomes Treasure_1 and treasure_1.
            int number = (int)kind + 1;
            var room = new SKRect(-0.45f, -0.7f, 0.45f, 0.15f);
            Hang("Textures/Events/Treasure_" + number, room, g =>
                g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA, () => Decor.Draw(g, kind), room));
            Sketch(ICON + "treasure_" + number, g => g.At(0, 36, () => Decor.Draw(g, kind), 150));
        }
    }

    /// <summary>What turns on the tombola: on every field another prize, none of them like its neighbour in colour or shape.</summary>
    static void Wheel(Pen g)
    {
        (SKColor Ground, Action Prize)[] fields =
        [
            (Sun, () => Goods("duck", 17.5f)), (Rose, () => g.At(0, 0, () => Icons.Draw(g, "gift"), 0.165f)), (Sky, () => Goods("icecream", 18)),
            (Leaf, () => Goods("tulips", 19)), (Orange, () => g.At(0, 9, () => Decor.Draw(g, DecorType.GUMMIBEAR), 15.5f)),
            (Grape, () => Goods("muffin", 18)), (Mint, () => g.At(0, 0, () => Icons.Draw(g, "basket"), 0.18f)), (Coral, () => Goods("melon", 18)),
        ];

        // The factor 0.029 is a hundredth of the card's 2.9, so the shift grows with the scale:
        // size 18 gives a card of 52.2 and a shift of 0.522 times MiddleOf.
        void Goods(string name, float size) => g.Card(0, -MiddleOf(name) * size * 0.029f, () => Products.Draw(g, name), size * 2.9f);

        g.Ball(0, 0, 52, Berry);
        g.Dot(0, 0, 45.5f, Berry.Tone(-0.4f));
        // Eight fields give a share of 45 degrees and a half of 22.5, in radians for Sin and Cos.
        // The plates don't shrink with the share: 31 units out, a field's edge is 11.9 from its
        // middle line, just enough for a radius of 10.7. Nine fields would leave 10.6.
        float share = 360f / fields.Length, half = share / 2 * MathF.PI / 180;
        for (int i = 0; i < fields.Length; i++)
        {
            var (ground, prize) = fields[i];
            g.At(0, 0, () =>
            {
                // Each field is built pointing straight up and then turned into place, so field 0
                // has its middle at the top.
                float x = MathF.Sin(half) * 44, y = -MathF.Cos(half) * 44;
                using var field = SKPath.ParseSvgPathData(Outline.Svg($"M0 0 L{-x} {y} A44 44 0 0 1 {x} {y}Z"));
                g.Blend(field, new(0, -44), new(0, 0), [ground.Tone(0.1f), ground, ground.Tone(-0.22f)], [0, 0.5f, 1]);
                // A pale plate carries the prize, whatever its colour.
                g.Dot(0, -30.4f, 10.9f, ground.Tone(-0.35f).A(0.45f));
                g.Dot(0, -31, 10.7f, ground.Mix(White, 0.8f));
                g.At(0, -31, () => g.Contour(0.5f, 0.55f, prize, new(-14, -14, 14, 14)));
            }, turn: i * share);
        }
        // The spokes stand on the borders, at 22.5, 67.5 and so on. They have their own loop
        // because a later field would cover half of a spoke drawn before it.
        for (int i = 0; i < fields.Length; i++)
            g.At(0, 0, () => g.Bar(-0.7f, -44.5f, 1.4f, 40, 0.7f, Cream), turn: (i + 0.5f) * share);
        // Sixteen lamps are two to a field, 11.25 degrees to each side of its middle, so none sits
        // on a spoke.
        for (int i = 0; i < 16; i++)
            g.At(0, 0, () => g.Ball(0, -48.6f, 2.1f, i % 2 == 0 ? Cream : Sun), turn: (i + 0.5f) * 22.5f);
        g.Ball(0, 0, 10.5f, Cream);
        g.At(0, 0, () => Icons.Draw(g, "star"), 0.13f);
    }

    /// <summary>The round ground of badges and signs.</summary>
    static void Disc(Pen g, SKColor color)
    {
        g.Ball(0, 0, 46, color.Tone(-0.3f));
        g.Egg(0, -1, 39, 39, color.Tone(0.45f), 0, 0);
    }
}
