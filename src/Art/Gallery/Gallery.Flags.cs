/*
 * Draws small flags around a middle at zero and registers them under their country and language
 * codes. HangFlags gives each flag a closure, and Flag wraps it with the rounded clip, the light
 * and the contour, so that the closures only need to fill the field. Level, Upright and Cross
 * paint grounds, and emblems such as Shield go on top afterwards. What runs over the field's edge
 * is cut off by the clip.
 */
using SkiaSharp;
using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    /// <summary>
    /// The field runs from -48 to 48 and from -33 to 33. Several drawings have these halves written
    /// out as numbers, so a change here must be carried through to them.
    /// </summary>
    const float FLAG_WIDTH = 96, FLAG_HEIGHT = 66;

    static readonly SKColor FlagRed = Hex("E04050"), FlagBlue = Hex("2F5FB3"), FlagNavy = Hex("2B4A86");
    static readonly SKColor FlagGreen = Hex("2E9E62"), FlagYellow = Hex("FFD04A");

    /// <summary>Little enamel flags for the choosers of country and language.</summary>
    static void HangFlags()
    {
        SKColor black = Hex("3D3346"), orange = Hex("FF9A4D"), sky = Hex("5AB4E8"), white = White;
        Flag("be", g => Upright(g, black, FlagYellow, FlagRed));
        Flag("bg", g => Level(g, white, FlagGreen, FlagRed));
        Flag("dk da", g => Cross(g, FlagRed, white, white));
        Flag("de", g => Level(g, black, FlagRed, FlagYellow));
        Flag("fi", g => Cross(g, white, FlagBlue, FlagBlue));
        Flag("fr", g => Upright(g, FlagBlue, white, FlagRed));
        Flag("gr el", Greece);
        Flag("ie ga ie_en ie_ga", g => Upright(g, FlagGreen, white, orange));
        Flag("it", g => Upright(g, FlagGreen, white, FlagRed));
        Flag("hr", g => { Level(g, FlagRed, white, FlagBlue); Chequers(g); });
        Flag("lu lb", g => Level(g, FlagRed, white, sky));
        // Both bars share the middle (-35, -21), which makes a cross in the upper corner of the
        // white half.
        Flag("mt", g => { Upright(g, white, FlagRed); g.Bar(-41, -23, 12, 4, 1, Steel); g.Bar(-37, -27, 4, 12, 1, Steel); });
        Flag("nl", g => Level(g, FlagRed, white, FlagBlue));
        Flag("at", g => Level(g, FlagRed, white, FlagRed));
        Flag("pl", g => Level(g, white, FlagRed));
        Flag("pt", g =>
        {
            // Repeating a colour makes unequal parts: five stripes of 19.2 put the border between
            // green and red at -48 + 38.4 = -9.6, where the emblem is centred.
            Upright(g, FlagGreen, FlagGreen, FlagRed, FlagRed, FlagRed);
            g.Dot(-9.6f, 0, 13, FlagYellow);
            Shield(g, -9.6f, 0, 0.8f, white, FlagBlue);
        });
        Flag("ro", g => Upright(g, FlagBlue, FlagYellow, FlagRed));
        Flag("se sv", g => Cross(g, FlagBlue, FlagYellow, FlagYellow));
        Flag("ch", g => { Level(g, FlagRed); g.Bar(-20, -6.5f, 40, 13, 1, white); g.Bar(-6.5f, -20, 13, 40, 1, white); });
        Flag("sk", g =>
        {
            Level(g, white, FlagBlue, FlagRed);
            Shield(g, -18, 0, 1.5f, white, FlagRed);
            g.Bar(-20, -10, 4, 20, 1, white);
            g.Bar(-25, -6, 14, 3.6f, 1, white);
        });
        Flag("si sl", g => { Level(g, white, FlagBlue, FlagRed); Shield(g, -24, -11, 0.9f, white, FlagBlue); });
        // Yellow is given twice, so the stripes measure 16.5, 33 and 16.5.
        Flag("es", g => { Level(g, FlagRed, FlagYellow, FlagYellow, FlagRed); Shield(g, -18, 0, 0.9f, orange, FlagRed); });
        Flag("cz cs", g => { Level(g, white, FlagRed); g.Fill("M -48 -33 L 0 0 L -48 33 Z", FlagNavy); });
        Flag("hu", g => Level(g, FlagRed, white, FlagGreen));
        Flag("gb en nie", Union);
        Flag("cy", g =>
        {
            Level(g, white);
            g.Fill("M -20 -2 C -12 -12 4 -8 24 -18 C 18 -6 14 2 2 4 C -6 8 -18 8 -20 -2 Z", orange);
            g.Stroke("M -14 14 Q -4 22 0 20 Q 4 22 14 14", FlagGreen, 4);
        });
        // Where nobody knows the country.
        Flag("pemby", g =>
        {
            Level(g, Mint);
            g.Canvas.Save();
            // The figure's origin lies at y = 67, far below the field, and this clip keeps only
            // what falls above 27. It narrows the rounded clip that Flag has set, and Restore
            // brings that one back.
            g.Canvas.ClipRect(new(-48, -33, 48, 27));
            g.At(0, 67, () => Rig.Draw(g, Mascot.Pemby, Clips.Stand.At(0.4f)), 0.88f);
            g.Canvas.Restore();
        });
        Flag("lt", g => Level(g, FlagYellow, FlagGreen, FlagRed));
    }

    /// <summary>
    /// Codes are separated by single spaces, and each one gets a picture of its own from the same
    /// closure: "dk da" makes ui_flag_dk and ui_flag_da. The room is 3 units larger than the field
    /// on every side, to leave space for the contour.
    /// </summary>
    static void Flag(string codes, Action<Pen> draw)
    {
        var field = SKRect.Create(-FLAG_WIDTH / 2, -FLAG_HEIGHT / 2, FLAG_WIDTH, FLAG_HEIGHT);
        foreach (string code in codes.Split(' '))
            Hang("Textures/UI/Flags/ui_flag_" + code, SKRect.Inflate(field, 3, 3), g => g.Contour(1.5f, 0.6f, () =>
            {
                g.Canvas.Save();
                using var edge = new SKRoundRect(field, 10);
                g.Canvas.ClipRoundRect(edge, antialias: true);
                // Runs inside the clip and before the two bars, so that light and shade lie over
                // the whole flag, emblems included.
                draw(g);
                // Light from the upper left, as on everything else.
                g.Bar(-FLAG_WIDTH / 2, -FLAG_HEIGHT / 2, FLAG_WIDTH, 7, 0, White.A(0.28f));
                g.Bar(-FLAG_WIDTH / 2, FLAG_HEIGHT / 2 - 7, FLAG_WIDTH, 7, 0, Ink.A(0.14f));
                g.Canvas.Restore();
            }, SKRect.Inflate(field, 3, 3)));
    }

    // Stripes reach a little under the next one, so that no seam shows.
    static void Level(Pen g, params SKColor[] stripes)
    {
        // Every stripe is painted down to the flag's foot and the next covers the rest: three
        // stripes have heights of 66, 44 and 22. This needs opaque colours in order from the top.
        // A single colour fills the whole field.
        float high = FLAG_HEIGHT / stripes.Length;
        for (int i = 0; i < stripes.Length; i++)
            g.Bar(-FLAG_WIDTH / 2, -FLAG_HEIGHT / 2 + i * high, FLAG_WIDTH, FLAG_HEIGHT - i * high, 0, stripes[i]);
    }

    static void Upright(Pen g, params SKColor[] stripes)
    {
        // The same from left to right: three stripes are painted 96, 64 and 32 wide.
        float wide = FLAG_WIDTH / stripes.Length;
        for (int i = 0; i < stripes.Length; i++)
            g.Bar(-FLAG_WIDTH / 2 + i * wide, -FLAG_HEIGHT / 2, FLAG_WIDTH - i * wide, FLAG_HEIGHT, 0, stripes[i]);
    }

    static void Cross(Pen g, SKColor ground, SKColor level, SKColor upright)
    {
        Level(g, ground);
        g.Bar(-FLAG_WIDTH / 2, -6, FLAG_WIDTH, 12, 0, level);
        // Painted last, so its colour wins where the bars cross. It runs from -20 to -8, left of
        // the middle.
        g.Bar(-20, -FLAG_HEIGHT / 2, 12, FLAG_HEIGHT, 0, upright);
    }

    static void Shield(Pen g, float x, float y, float size, SKColor edge, SKColor field) => g.At(x, y, () =>
    {
        // The inner shape is 2.5 units smaller at the top and sides, which leaves the edge
        // showing; size scales that edge too.
        g.Fill("M -11 -12 L 11 -12 L 11 2 Q 10 10 0 14 Q -10 10 -11 2 Z", edge);
        g.Fill("M -8.5 -9.5 L 8.5 -9.5 L 8.5 1.5 Q 8 8 0 11 Q -8 8 -8.5 1.5 Z", field);
    }, size);

    static void Chequers(Pen g)
    {
        Shield(g, 0, 0, 1.3f, FlagRed, White);
        // Counting 0, 2, 4, 6, 8 through a grid of three by three hits the four corners and the
        // centre; i = 4 gives column 1, row 1. The white between them is the shield's own field.
        for (int i = 0; i < 9; i += 2) g.Bar(-10.5f + i % 3 * 7, -11 + i / 3 * 7, 7, 7, 0, FlagRed);
    }

    static void Greece(Pen g)
    {
        // Nine stripes of 7.33 begin and end with blue. The square of 36.7 covers five of them,
        // and its level bar at -18.3 lies exactly on the third.
        Level(g, [.. Enumerable.Range(0, 9).Select(i => i % 2 == 0 ? FlagBlue : White)]);
        g.Bar(-48, -33, 36.7f, 36.7f, 0, FlagBlue);
        g.Bar(-48, -18.3f, 36.7f, 7.3f, 0, White);
        g.Bar(-33.3f, -33, 7.3f, 36.7f, 0, White);
    }

    static void Union(Pen g)
    {
        Level(g, FlagNavy);
        foreach (int side in new[] { -1, 1 })
        {
            // The ends at 52 and 36 lie outside the field, so the clip cuts them at the corners.
            // The second white line covers the first red one up to about 8 units from the middle;
            // the white upright, 11 to each side, hides that.
            g.Line(White, 14, -52, -36 * side, 52, 36 * side);
            g.Line(FlagRed, 5, -52, -36 * side, 52, 36 * side);
        }
        g.Bar(-48, -11, 96, 22, 0, White);
        g.Bar(-11, -33, 22, 66, 0, White);
        g.Bar(-48, -6.5f, 96, 13, 0, FlagRed);
        g.Bar(-6.5f, -33, 13, 66, 0, FlagRed);
    }
}
