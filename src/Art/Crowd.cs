using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>A full market in which everybody moves and nobody is in step with a neighbour.</summary>
public static class Crowd
{
    private const int W = 12, D = 12;

    private static readonly string[][] Baskets = [["milk", "banana", "cereal", "lettuce"], ["juice", "crisps", "apple"],
        ["loaf", "cheese", "grapes"], ["pizza", "can", "icecream"]];

    /// <summary>Draws the market; seconds lets the same picture run on.</summary>
    public static void Draw(Pen g, float width, float height, float scale, int people = 60, float seconds = 0)
    {
        var s = new Stage();
        Surroundings.Pave(s, -3, -12, 3, 34);
        Surroundings.Pave(s, 0, -3, 22, 3);
        Building.Floor(s, W, D);
        Building.Walls(s, W, D, [(Opening.Window, 1.4f), (Opening.Poster, 3.4f), (Opening.Window, 5.6f), (Opening.Door, 8.2f),
            (Opening.Window, 10.4f)],
            [(Opening.Window, 10.6f), (Opening.Poster, 8.6f), (Opening.Window, 6.4f), (Opening.Window, 3.2f)]);
        Building.Border(s, W, D, i => i is 5 or 6, _ => false);
        Surroundings.Green(s, SKRect.Create(-12, -12, 40, 40), 160, 90, 600, 4);

        var taken = new HashSet<(int, int)>();
        void Shelf(int x, int y, Goods group, bool turned = false) { Furnishing.Shelf(s, x, y, group, 2, 3, turned, x
            + y * 3); taken.Add((x, y)); }
        Goods[] cold = [Goods.Drinks, Goods.Drinks, Goods.MeatAndFish, Goods.MeatAndFish, Goods.Dairy, Goods.Dairy];
        for (int i = 0; i < 6; i++) Shelf(11, 4 + i, cold[i]);
        for (int i = 0; i < 4; i++) { Shelf(3, 4 + i, Goods.Produce); Shelf(7, 5 + i, i < 2 ? Goods.Snacks : Goods.Staples); Shelf(2
            + i, 11, i < 3 ? Goods.Bakery : Goods.Flowers, true); }
        Shelf(7, 2, Goods.Sweets); Shelf(7, 1, Goods.Household);

        Add(s, taken, people, seconds);
        s.Render(g, width, height, scale, W / 2f, D / 2f, 0.36f);
    }

    private static void Add(Stage s, HashSet<(int, int)> taken, int people, float seconds)
    {
        var places = new List<SKPoint>();
        bool Free(float x, float y, float gap) => x > 0.3f && y > 0.3f && x < W - 0.3f && y < D - 0.3f
            && !taken.Contains(((int)x, (int)y)) && !places.Any(p => (p.X - x) * (p.X - x) + (p.Y - y) * (p.Y - y) < gap * gap);
        // Two endless fractions spread people over the whole floor without rows and without heaps.
        int n = 0;
        for (int i = 1; i < 4000 && n < people; i++)
        {
            float x = i * 0.7548777f % 1 * W, y = i * 0.5698403f % 1 * D;
            int cx = (int)x, cy = (int)y;
            if (!Free(x, y, i < 900 ? 0.98f : 0.84f)) continue;
            bool shelfAhead = taken.Contains((cx + 1, cy)), shelfBehind = taken.Contains((cx, cy + 1)) && cy == D - 2;
            // Whoever wants something steps up to the shelf.
            if (shelfAhead) x = cx + 0.55f; else if (shelfBehind) y = cy + 0.55f;
            var (_, him, her) = Figures.People[n % 14];
            var look = Figures.Variation(n / 14 % 2 == 0 ? her : him, (n / 28 + n) % 3);
            bool child = look.Size < 0.8f;
            Clip clip;
            bool back = true, mirror = false;
            var mood = Mood.Happy;
            if (shelfAhead || shelfBehind) { clip = n % 3 == 0 ? Clips.GrabLow : Clips.GrabHigh; mirror = shelfBehind; }
            else
            {
                clip = (n % 13) switch { 0 or 5 or 9 => Clips.Cart, 1 => Clips.Basket, 2 => Clips.Bag, 3 => Clips.Hurry, 4
                    => Clips.Skip, 6 => Clips.Stroll, 7 => Clips.LookAround, 8 => Clips.Walk, 10 => Clips.Queue, 11 => Clips.Greet,
                    _ => Clips.Tap };
                if (n is 23 or 49) { clip = Clips.StormOff; mood = Mood.Sad; }
                if (child && clip == Clips.Cart) clip = Clips.ChildCart;
                if (clip == Clips.Queue) mood = Mood.Neutral;
                // Aisles run along y; faces are shown more often than backs.
                mirror = n % 4 != 3; back = clip.Stride > 0 && n % 5 == 2;
            }
            float phase = (n * 0.618f + n / 7 * 0.13f) % 1 * clip.Length + seconds;
            if (clip == Clips.Cart || clip == Clips.ChildCart)
            {
                float step = (back ? 1 : -1) * 0.58f * look.Size, kx = mirror ? x : x + step, ky = mirror ? y + step : y;
                if (!Free(kx, ky, 0.76f)) clip = clip == Clips.Cart ? Clips.Basket : Clips.Skip;
                else { places.Add(new(kx, ky)); Cart(s, kx, ky, !mirror, back ? 1 : -1, Baskets[n % 4], clip == Clips.ChildCart); }
            }
            places.Add(new(x, y));
            Person(s, x, y, look, clip.At(phase), back, mirror, mood);
            n++;
        }
        // Helpers and guests in the gaps that are left.
        (IFigure Who, Clip Clip)[] guests = [(Figures.Staff(1, 3), Clips.Clean), (Figures.Staff(4, 2), Clips.Clean),
            (Figures.Clowns[1], Clips.Dance), (Pug.Pack[0], Pug.Run), (Pug.Pack[2], Pug.Sit), (Pug.Pack[1], Pug.Lie)];
        int guest = 0;
        for (int i = 0; i < W * D && guest < guests.Length; i++)
        {
            int cell = i * 55 % (W * D); float x = cell % W + 0.5f, y = cell / W + 0.5f;
            if (!Free(x, y, 0.66f)) continue;
            places.Add(new(x, y));
            var (who, clip) = guests[guest++];
            Person(s, x, y, who, clip.At(guest * 0.37f + seconds), false, guest % 2 == 0, Mood.Happy);
        }
    }

    private static void Person(Stage s, float x, float y, IFigure who, Pose p, bool back, bool mirror, Mood mood)
    {
        const float r = 0.16f;
        var puppet = new Puppet(who);
        s.Things.Add(new("person", x - r, y - r, 2 * r, 2 * r, 1.6f, g =>
        {
            var at = Iso.P(r, r);
            g.At(at.X, at.Y, () => puppet.Draw(g.Canvas, p, back, mood, mirror));
        }, g => Iso.RoundShadow(g, r, r, who is Pug ? 0.24f : 0.2f, 1 - MathF.Min(p.Jump / 40, 0.6f)), 0.5f, Contour: false));
    }

    private static void Cart(Stage s, float x, float y, bool along, int ahead, string[] goods, bool small)
        => s.Things.Add(new("cart", x - 0.2f, y - 0.2f, 0.4f, 0.4f, 0.8f,
        g => { var o = Iso.P(0.2f, 0.2f); g.At(o.X, o.Y, ()
            => Furniture.Cart(g, along, ahead, goods, small ? Sun : null, small ? 0.8f : 1)); },
        g => Iso.Shadow(g, along ? -0.05f : 0.02f, along ? 0.02f : -0.05f, along ? 0.5f : 0.36f, along ? 0.36f : 0.5f, 0.3f), 0.3f));
}
