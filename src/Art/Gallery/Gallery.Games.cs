/*
 * Draws the pictures of the small games and of the tombola's stand, pointer and ticket. HangGames
 * calls one registering method for each group, and these pass paths and closures to Sketch or
 * Hang. Packaging for the press is the exception: FindBale reads colour and print from the path
 * when a picture is asked for. Shapes such as Burst, Twinkle and Square are shared between the
 * groups, and the public sizes of press and reels are the very numbers their pictures are built
 * from.
 */
using SkiaSharp;
using static Art.Outline;
using static Art.Palette;

namespace Art;

/// <summary>What the small games between the work are made of: jewels, bales, the quiz's signs, the slot machine.</summary>
public static partial class Gallery
{
    /// <summary>
    /// Also a beginning in the Sorting table, which puts these paths into the family "Games".
    /// </summary>
    const string GAMES = "Textures/Games/";

    static void HangGames()
    {
        HangMatch3();
        HangBales();
        HangQuiz();
        HangSlotMachine();
        HangTombola();
        Sketch(GAMES + "Hand", Hand);
    }

    /// <summary>Shows what to press. The tip of its finger is at the upper left.</summary>
    static void Hand(Pen g) => g.At(4, 2, () =>
    {
        // The cuff begins at y = 32 and the hand, painted after it, ends at 36, so no gap shows at
        // the wrist.
        g.Block(-9, 32, 44, 16, 6, Teal);
        // The fingertip is at about (-5, -45) here. After the turn of -14 and the shift by (4, 2)
        // it lies near (-12, -40), which matters to whoever lays the hand over a button.
        g.Body("M-14 -36 C-14 -48 4 -48 4 -36 L4 -12 C6 -19 18 -19 20 -10 C23 -16 33 -14 34 -5 C38 -9 46 -6 46 3 L46 14 C46 28 38 36 26 36 L4 36 C-8 36 -14 32 -20 24 L-36 6 C-42 -3 -32 -12 -25 -5 L-14 6Z", White);
        g.Stroke("M20 -9 L20 6 M34 -4 L34 8 M4 -10 L4 6", Steel.A(0.8f), 3);
    }, turn: -14);

    // ---- Match 3 ----

    static void HangMatch3()
    {
        Sketch(GAMES + "Match3_bomb", Bomb);
        Sketch(GAMES + "Match3_prism", Prism);
        // Other things to swap than goods, for players who find them.
        (SKColor Color, int Corners, float Turn)[] jewels = [(Rose, 8, 22.5f), (Sun, 6, 0), (Leaf, 4, 45), (Sky, 3, 0), (Grape, 5, 0), (Orange, 4, 0)];
        // Corner 0 points up before the turn. So the Leaf jewel, with four corners turned by 45,
        // is a square with a flat top, while the Orange one, also with four, stands on its tip.
        for (int i = 0; i < jewels.Length; i++)
        {
            // Taken apart into locals of the loop's body, so that each closure keeps its own
            // jewel. The variable i is shared by all rounds and would have moved on if a closure
            // ran later.
            var (color, corners, turn) = jewels[i];
            Sketch($"{GAMES}Match3_gem_{i + 1}", g => Jewel(g, color, corners, turn));
        }
        var tile = new SKRect(-50, -50, 50, 50);
        foreach (var (name, color) in new[] { ("cell_light", Cream), ("cell_dark", Sand) })
            Hang($"{GAMES}Match3_{name}", tile, g =>
            {
                // The darker bar starts 3 units above the lighter one and both end at 48, so a
                // shaded strip is left along the top and the cell looks sunken.
                g.Bar(-48, -48, 96, 96, 16, color.Tone(-0.16f));
                g.Bar(-48, -45, 96, 93, 16, color);
                g.Bar(-42, 40, 84, 4, 2, White.A(0.6f));
            });
        // Goods that count twice lie on a golden ground.
        Hang(GAMES + "Match3_double", tile, g =>
        {
            g.Halo(0, 0, 50, 50, Sun.A(0.9f));
            for (int i = 0; i < 8; i++) g.At(0, 0, () => g.Fill("M-5 0 L0 -48 L5 0Z", White.A(0.55f)), turn: i * 45);
            foreach (var (x, y, size) in new[] { (-34f, -34f, 0.24f), (36f, 30f, 0.18f) }) g.At(x, y, () => Twinkle(g), size);
        });
        // The widest stroke is 11 and runs along 46, so it reaches 51.5, beyond the tile's 50.
        // That is why the room is 4 units larger on each side.
        Hang(GAMES + "Match3_selector", SKRect.Inflate(tile, 4, 4), g =>
        {
            // Colour is the outer loop: all four dark corners are painted before the first yellow
            // one, which leaves a dark rim of 2.25 units on both sides of the line.
            foreach (var (color, width) in new[] { (Orange.Tone(-0.2f), 11f), (Sun, 6.5f) })
                foreach (float turn in new[] { 0f, 90f, 180f, 270f })
                    g.At(0, 0, () => g.Stroke("M-46 -18 L-46 -32 C-46 -41 -41 -46 -32 -46 L-18 -46", color, width), turn: turn);
        });
    }

    /// <summary>
    /// Its points reach 48 units from the middle and callers shrink it: a size of 0.26 makes them
    /// 12.5 long.
    /// </summary>
    static void Twinkle(Pen g) => g.Fill("M0 -48 C5 -10 10 -5 48 0 C10 5 5 10 0 48 C-5 10 -10 5 -48 0 C-10 -5 -5 -10 0 -48Z", White);

    static void Bomb(Pen g)
    {
        // The fuse comes first, so that ball and cap cover its lower end.
        g.Stroke("M16 -28 C20 -42 30 -42 34 -34", WoodLight, 6);
        // From large to small, so that each burst stays visible around the next: the points reach
        // 15, 9.7 and 5.3 units.
        foreach (var (size, color) in new[] { (0.34f, Orange), (0.22f, Sun), (0.12f, White) })
            g.At(34, -33, () => Burst(g, 8, 44, 24, color), size);
        g.Ball(-4, 8, 36, Slate.Tone(-0.45f));
        g.At(12, -22, () => g.Block(-12, -8, 24, 15, 5, Slate.Tone(0.1f)), turn: 32);
        g.Dot(-18, -8, 9, 6, White.A(0.75f), -38);
        // It means well.
        foreach (float x in new[] { -16f, 8f })
        {
            g.Dot(x, 8, 5.5f, 8, White);
            g.Dot(x + 1, 10, 3, 4.5f, Ink);
        }
        g.Stroke("M-11 24 C-7 29 -1 29 3 24", White, 4);
    }

    static void Burst(Pen g, int points, float far, float near, SKColor color)
    {
        // Corners alternate between the far and the near radius, beginning with a far one at the
        // top. Eight points make 16 corners, 22.5 degrees apart.
        using var star = Iso.Poly(Enumerable.Range(0, points * 2).Select(i =>
        {
            float turn = i * MathF.PI / points, r = i % 2 == 0 ? far : near;
            return new SKPoint(MathF.Sin(turn) * r, -MathF.Cos(turn) * r);
        }));
        g.Fill(star, color);
    }

    /// <summary>A ball of glass that holds every colour.</summary>
    static void Prism(Pen g)
    {
        SKColor[] colors = [Rose, Orange, Sun, Leaf, Sky, Grape];
        using (var paint = new SKPaint { IsAntialias = true })
        {
            // The first colour is repeated at the end, so that the sweep closes without a hard
            // seam.
            paint.Shader = SKShader.CreateSweepGradient(default, [.. colors, colors[0]]);
            g.Canvas.DrawCircle(0, 0, 42, paint);
        }
        g.Dot(0, 0, 42, White.A(0.12f));
        // Light sits at the upper left, fades out 30 units away and turns to shade towards 60. The
        // ball's far side is 42 + 18.4 = 60.4 away, so the shade reaches its full strength just at
        // the lower right rim.
        using (var shade = SKShader.CreateRadialGradient(new(-12, -14), 60, [White.A(0.55f), White.A(0), Ink.A(0.34f)], [0, 0.5f, 1],
            SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = shade, IsAntialias = true })
            g.Canvas.DrawCircle(0, 0, 42, paint);
        // Star and glints come after the shade, otherwise it would darken them.
        g.At(0, 2, () => Icons.Draw(g, "star"), 0.5f);
        g.Dot(-19, -24, 11, 6, White.A(0.9f), -36);
        g.At(27, -27, () => Twinkle(g), 0.26f);
    }

    /// <summary>A cut stone: a table in the middle, and around it facets as light as they face the sun.</summary>
    static void Jewel(Pen g, SKColor color, int corners, float turn)
    {
        // A triangle around the middle would reach from 50 above to 25 below, so it is moved down
        // by 9 and spans -41 to 34. The turn comes in degrees and is used in radians.
        float far = corners switch { 3 => 50, 4 => 47, _ => 44 }, down = corners == 3 ? 9 : 0, start = turn * MathF.PI / 180;
        SKPoint At(int i, float r)
        {
            // Angles count from the top towards the right. Corner number "corners" falls on corner
            // 0 again, so the last facet can ask for i + 1 without a wrap.
            float a = start + i * MathF.Tau / corners;
            return new(MathF.Sin(a) * r, down - MathF.Cos(a) * r);
        }
        // The outline is drawn in by 7 because the stroke of 14 adds 7 outwards again.
        using var outline = Iso.Poly(Enumerable.Range(0, corners).Select(i => At(i, far - 7)));
        g.Stroke(outline, color.Tone(-0.15f), 14);
        for (int i = 0; i < corners; i++)
        {
            float middle = start + (i + 0.5f) * MathF.Tau / corners;
            using var facet = Iso.Poly([At(i, far - 5), At(i + 1, far - 5), At(i + 1, far * 0.52f), At(i, far * 0.52f)]);
            // Lightest where the facet's middle lies 0.7 radians, about 40 degrees, left of the
            // top. On the square jewel the top facet gets 0.42 * 0.76 + 0.02 = 0.34, and the right
            // one, at 90 degrees, about -0.25.
            g.Fill(facet, color.Tone(0.42f * MathF.Cos(middle + 0.7f) + 0.02f));
        }
        // A little larger than the facets' inner edge, 0.54 against 0.52 of the radius, so that it
        // covers the seam.
        using var table = Iso.Poly(Enumerable.Range(0, corners).Select(i => At(i, far * 0.54f)));
        g.Body(table, color.Tone(0.3f));
        g.Dot(-9, down - 11, 7, 3.6f, White.A(0.85f), -34);
    }

    // ---- Waste press ----

    const string BALE_FOLDER = GAMES + "Bale_";

    /// <summary>Packaging for the press, by its colour and by what is printed on it: "Bale_DB3737_apple". Some has tape or arrows instead.</summary>
    static Drawing? FindBale(string path)
    {
        // Exactly two words must follow the folder's beginning: "DB3737_apple" passes, but a print
        // with an underscore of its own makes three and gives null, as does a colour that can't be
        // parsed.
        if (!path.StartsWith(BALE_FOLDER, StringComparison.OrdinalIgnoreCase) || path[BALE_FOLDER.Length..].Split('_') is not [var rgb, var print]
            || !SKColor.TryParse("#" + rgb, out var color)) return null;
        // The print is put into lower case here because the switch in Bale compares exactly.
        return new(Square(50), g => Bale(g, color, print.ToLowerInvariant()));
    }

    static void Bale(Pen g, SKColor color, string print)
    {
        SKColor fold = color.Tone(-0.3f), light = color.Tone(0.6f);
        g.Bar(-49.5f, -49.5f, 99, 99, 15, color.Tone(-0.62f));
        // Eight units shorter than the dark bar beneath it, whose lower strip remains as the
        // thickness of the bale.
        g.Block(-49.5f, -49.5f, 99, 91, 15, color.Tone(0.06f), 0.9f);
        // Pressed cardboard: the lid's fold, and dents at the corners.
        g.Stroke("M-42 -25 L42 -25", fold.A(0.5f), 3.5f);
        g.Stroke("M-42 -22 L42 -22", light.A(0.45f), 2.5f);
        g.Stroke("M-41 29 L-29 18 M41 26 L32 20 M-30 32 L-26 27", fold.A(0.55f), 4);
        g.Bar(-39, -45, 78, 5.5f, 2.7f, White.A(0.6f));
        // The words "tape" and "arrows" are taken before products, so neither can serve as a
        // product's name here. Any other word goes on to Product.
        switch (print)
        {
            case "tape":
                g.Bar(-12, -49.5f, 24, 69, 2, light.Mix(Cream, 0.55f));
                // The tape's torn end. The teeth start at 17, inside the bar that ends at 19.5, so
                // both run together.
                g.Fill("M-12 17 L-8 25 L-4 18 L0 25 L4 18 L8 25 L12 17Z", light.Mix(Cream, 0.55f));
                g.Bar(-12, -49.5f, 6, 68, 0, White.A(0.45f));
                break;
            case "arrows":
                g.Stroke("M-13 20 L-13 -9 M-23 1 L-13 -10 L-3 1 M15 20 L15 -9 M5 1 L15 -10 L25 1", White.A(0.92f), 7);
                g.Stroke("M-24 31 L26 31", White.A(0.92f), 6);
                break;
            default:
                g.Dot(0, 3, 32, color.Tone(-0.4f).A(0.5f));
                g.Dot(0, 0, 32, Cream);
                Product(g, print, 52);
                break;
        }
    }

    /// <summary>The machine around the packaging, its places, and the plate that comes down.</summary>
    static void HangBales()
    {
        var tile = Square(50);
        foreach (var (name, color) in new[] { ("light", Hex("6F6AA6")), ("dark", Hex("645F9A")) })
            Hang($"{GAMES}Press_cell_{name}", tile, g =>
            {
                g.Bar(-47, -47, 94, 94, 15, color.Tone(-0.26f));
                g.Bar(-47, -44, 94, 91, 15, color);
                g.Bar(-38, 39, 76, 4, 2, White.A(0.13f));
            });
        // Unlike the centred pictures, this one has its origin at the upper left. The lip is added
        // to the height because PressBody paints the dark base that much lower.
        Hang(GAMES + "Press_machine", SKRect.Create(PressSize.Width, PressSize.Height + PRESS_LIP), PressBody);
        Hang(GAMES + "Press", new(-300, -90, 300, 60), g => g.Contour(3, 0.55f, () =>
        {
            // The rods reach down to -6 and the plate starts at -12, so the plate, painted after
            // them, hides their ends.
            g.Block(-46, -90, 92, 84, 8, Steel);
            foreach (float x in new[] { -130f, 130f }) g.Block(x - 17, -90, 34, 84, 8, Steel.Tone(-0.1f));
            g.Block(-292, -12, 584, 62, 16, Slate.Tone(0.1f));
            g.Canvas.Save();
            using var band = new SKRoundRect(SKRect.Create(-280, 4, 560, 30), 8);
            g.Canvas.ClipRoundRect(band, antialias: true);
            g.Bar(-280, 4, 560, 30, 0, Sun);
            // Slanted stripes of 26 with gaps of 26. The row starts at -300, left of the band's
            // -280, and the clip trims what runs over at both ends.
            for (float x = -300; x < 300; x += 52) g.Fill(Svg($"M{x} 34 L{x + 26} 4 L{x + 52} 4 L{x + 26} 34Z"), Slate.Tone(-0.5f));
            // Must come before the rivets: at y = 42 they lie below the band, which ends at 34,
            // and would be clipped away.
            g.Canvas.Restore();
            foreach (float x in new[] { -262f, 262f }) g.Ball(x, 42, 4, Steel);
        }, new(-300, -90, 300, 60)));
    }

    /// <summary>The press around an opening, in canvas units; it stands on its lip.</summary>
    public static readonly SKSize PressSize = new(396, 621);
    /// <summary>
    /// The rim is taken off on each side, so the opening measures 360 by 585.
    /// </summary>
    public const float PRESS_RIM = 18, PRESS_LIP = 8;

    static void PressBody(Pen g)
    {
        var (w, h) = (PressSize.Width, PressSize.Height);
        g.Bar(0, PRESS_LIP, w, h, 30, Coral.Tone(-0.55f));
        g.Block(0, 0, w, h, 30, Coral, 0.45f);
        g.Bar(26, 3.5f, w - 52, 4, 2, White.A(0.5f));
        // Steel around the opening, and a shade that makes it deep.
        g.Bar(PRESS_RIM - 7, PRESS_RIM - 7, w - 2 * PRESS_RIM + 14, h - 2 * PRESS_RIM + 14, 17, Coral.Tone(-0.45f));
        // Three bars, each inside the last, reach 7, 5 and 1.5 units beyond the opening. That
        // leaves 2 units of dark edge and 3.5 of yellow frame.
        g.Bar(PRESS_RIM - 5, PRESS_RIM - 5, w - 2 * PRESS_RIM + 10, h - 2 * PRESS_RIM + 10, 15, Sun);
        g.Bar(PRESS_RIM - 1.5f, PRESS_RIM - 1.5f, w - 2 * PRESS_RIM + 3, h - 2 * PRESS_RIM + 3, 12, Hex("4A4580"));
        foreach (float x in new[] { 9.5f, w - 9.5f })
            for (int i = 0; i < 7; i++)
            {
                // Seven rivets have six gaps: (621 - 84) / 6 = 89.5, so they run from 42 to 579,
                // as far from the top as from the bottom.
                float y = 42 + i * (h - 84) / 6;
                g.Dot(x, y + 1, 3.4f, Coral.Tone(-0.5f));
                g.Ball(x, y, 3, Cream);
            }
    }

    // ---- Quiz ----

    static void HangQuiz()
    {
        Sketch(GAMES + "Quiz_versus", g =>
        {
            Burst(g, 12, 48, 38, Orange.Tone(-0.2f));
            g.At(0, -1, () => Burst(g, 12, 43, 34, Sun));
            Lettering.Draw(g, "VS", 0, 15, 42, White, Lettering.Align.Center, "Black", Rose.Tone(-0.25f), 0.12f);
        });
        Sketch(GAMES + "Quiz_single", g => { Disc(g, Sky); g.At(0, 2, () => Icons.Draw(g, "staff"), 0.66f); });
        // The ring is filled while the time runs; the clock's face lies below it.
        Hang(GAMES + "Quiz_ring", Square(50), g =>
        {
            // A radius of 42 with a stroke of 12 covers 36 to 48. This fits the clock, whose face
            // ends at 36 and whose ball ends at 49; change these together.
            using var paint = new SKPaint { Color = White, IsAntialias = true, IsStroke = true, StrokeWidth = 12 };
            g.Canvas.DrawCircle(0, 0, 42, paint);
        });
        Sketch(GAMES + "Quiz_clock", g =>
        {
            g.Ball(0, 0, 49, Blue.Tone(-0.25f));
            g.Dot(0, 0, 36, Cream);
            // Every third mark is longer. All start 33 units out and grow inwards, so their outer
            // ends stay on one circle.
            for (int i = 0; i < 12; i++) g.At(0, 0, () => g.Bar(-1.6f, -33, 3.2f, i % 3 == 0 ? 8 : 5, 1.6f, Slate), turn: i * 30);
        });
        Sketch(GAMES + "Quiz_expand", g => g.Stroke("M8 -8 L30 -30 M12 -32 L32 -32 L32 -12 M-8 8 L-30 30 M-12 32 L-32 32 L-32 12", White, 11));
        Sketch(GAMES + "Quiz_collapse", g => g.Stroke("M34 -34 L12 -12 M12 -30 L12 -12 L30 -12 M-34 34 L-12 12 M-12 30 L-12 12 L-30 12", White, 11));
    }

    static SKRect Square(float half) => new(-half, -half, half, half);

    // ---- Slot machine ----

    /// <summary>One window of the slot machine, in units of its picture; three stand side by side.</summary>
    public static readonly SKSize ReelSize = new(136, 372);

    /// <summary>From the middle of one reel to that of the next.</summary>
    public const float REEL_STEP = 152;

    static void HangSlotMachine()
    {
        var cabinet = new SKRect(-290, -322, 290, 300);
        Hang(GAMES + "Slot_machine", cabinet, g => g.Contour(3, 0.55f, () => Cabinet(g), cabinet));
        // Reel and shade use this same rectangle, with the same corner radius of 14, so they cover
        // each other exactly.
        var window = SKRect.Create(-ReelSize.Width / 2, -ReelSize.Height / 2, ReelSize.Width, ReelSize.Height);
        Hang(GAMES + "Slot_reel", window, g => g.Bar(window.Left, window.Top, window.Width, window.Height, 14, Cream));
        // Lies over the symbols and makes a drum of the strip.
        Hang(GAMES + "Slot_shade", window, g =>
        {
            // Dark at both ends, clear at 0.34 and 0.62, and lightest at 0.46. With a height of
            // 372 that is y = -15, just above the middle, so the row in the centre stays readable.
            using var round = SKShader.CreateLinearGradient(new(0, window.Top), new(0, window.Bottom),
                [Ink.A(0.62f), Ink.A(0.16f), Ink.A(0), White.A(0.1f), Ink.A(0), Ink.A(0.2f), Ink.A(0.66f)], [0, 0.14f, 0.34f, 0.46f, 0.62f, 0.86f, 1],
                SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = round, IsAntialias = true, IsDither = true };
            g.Canvas.DrawRoundRect(window, 14, 14, paint);
        });
        // The row that counts.
        Hang(GAMES + "Slot_line", new(-260, -68, 260, 68), g =>
        {
            foreach (float side in new[] { -1f, 1f })
            {
                // The tips point inwards and stop at 228. The outer reels end at 152 + 68 = 220,
                // so the arrows keep clear of the symbols.
                using var arrow = Iso.Poly([new(side * 254, -24), new(side * 254, 24), new(side * 228, 0)]);
                g.Stroke(arrow, Sun, 8);
                g.Body(arrow, Sun);
            }
        });
        // Its foot is the middle of the lower edge: around it the lever turns.
        var lever = new SKRect(-34, -196, 34, 16);
        Hang(GAMES + "Slot_lever", lever, g => g.Contour(2.4f, 0.55f, () =>
        {
            // The rod goes 12 units below the pivot. Its corners are at most 15 away from it,
            // within the socket's dark hole of 17, so the end stays inside at any angle.
            g.Block(-9, -160, 18, 172, 9, Steel);
            g.Ball(0, -164, 29, Rose);
        }, lever));
        Hang(GAMES + "Slot_socket", Square(46), g => g.Contour(2.4f, 0.55f, () =>
        {
            g.Block(-40, -40, 80, 80, 22, Sun.Tone(-0.1f));
            g.Ball(0, 0, 27, Slate);
            g.Dot(0, 0, 17, Slate.Tone(-0.5f));
        }, Square(46)));
    }

    static void Cabinet(Pen g)
    {
        // Painted from back to front; the reels' openings come after the frame and the dark ground
        // they are set in.
        g.Block(-270, -250, 540, 540, 54, Rose, 0.4f);
        g.Bar(-246, -244, 492, 10, 5, White.A(0.4f));
        g.Block(-286, 244, 572, 50, 18, Berry, 0.5f);
        // A roof with the prize on it.
        g.Body("M-206 -244 C-196 -300 -96 -318 0 -318 C96 -318 196 -300 206 -244Z", Grape);
        foreach (float x in new[] { -112f, 112f }) g.At(x, -268, () => Icons.Draw(g, "star"), 0.44f);
        g.At(0, -276, () => Icons.Draw(g, "coin"), 0.72f);
        g.Block(-250, -214, 500, 428, 34, Sun);
        g.Bar(-236, -200, 472, 400, 24, Berry.Tone(-0.45f));
        // Lamps run around the windows.
        for (int i = 0; i < 14; i++)
            foreach (float y in new[] { -207f, 207f }) g.Dot(-221 + i * 34, y, 4.6f, i % 2 == 0 ? White : Rose);
        for (int i = 0; i < 11; i++)
            foreach (float x in new[] { -243f, 243f }) g.Dot(x, -170 + i * 34, 4.6f, i % 2 == 0 ? White : Rose);
        for (int i = -1; i <= 1; i++)
        {
            // Left edges at -220, -68 and 84. A step of 152 leaves 16 between windows, of which
            // the dark borders take 4 on each side. The places must match REEL_STEP and ReelSize,
            // which callers can read to lay strips over them.
            float x = i * REEL_STEP - ReelSize.Width / 2;
            g.Bar(x - 4, -ReelSize.Height / 2 - 4, ReelSize.Width + 8, ReelSize.Height + 8, 18, Berry.Tone(-0.75f));
            g.Bar(x, -ReelSize.Height / 2, ReelSize.Width, ReelSize.Height, 14, Cream);
        }
        g.Block(-92, 226, 184, 34, 12, Slate.Tone(-0.4f));
    }

    // ---- Tombola ----

    static void HangTombola()
    {
        // Hangs above the wheel and points at what was won.
        var pin = new SKRect(-30, -34, 30, 44);
        Hang("Textures/Events/Tombola_pointer", pin, g => g.Contour(2, 0.6f, () =>
        {
            g.Stroke("M-19 -20 L19 -20 L0 32Z", Coral, 12);
            g.Body("M-20 -22 L20 -22 L0 34Z", Coral);
            g.Ball(0, -14, 8, Cream);
        }, pin));
        var stand = new SKRect(-190, -40, 190, 300);
        Hang("Textures/Events/Tombola_stand", stand, g => g.Contour(2.6f, 0.55f, () =>
        {
            // The origin is the axle, where the wheel's picture has its middle too. The legs end
            // at 262, behind the foot that begins at 250.
            g.Body("M-26 0 L26 0 L104 262 L58 262 L0 80 L-58 262 L-104 262Z", Wood);
            g.Block(-176, 250, 352, 42, 16, WoodLight);
            g.Ball(0, 0, 30, WoodDark);
        }, stand));
        var ticket = new SKRect(-190, -80, 190, 80);
        Hang("Textures/Events/Tombola_ticket", ticket, g => g.Contour(2.2f, 0.55f, () =>
        {
            // The curves between -24 and 24 bite a round notch into both short sides. Their
            // control points at 162 pull the edge in from 186 to 168.
            g.Body("M-172 -74 L172 -74 C180 -74 186 -68 186 -60 L186 -24 C162 -24 162 24 186 24 L186 60 C186 68 180 74 172 74 L-172 74 "
                + "C-180 74 -186 68 -186 60 L-186 24 C-162 24 -162 -24 -186 -24 L-186 -60 C-186 -68 -180 -74 -172 -74Z", Sun, 0.5f);
            g.Bar(-150, -58, 232, 116, 12, Cream);
            // Nine dots from -56 to 56 mark the tear line, between the pale field that ends at 82
            // and the stub with the heart.
            for (int i = 0; i < 9; i++) g.Dot(102, -56 + i * 14, 3, White);
            g.At(139, 0, () => Icons.Draw(g, "heart"), 0.5f);
        }, ticket));
    }
}
