/*
 * Draws the short looping pictures that explain the games and stations, one template method per
 * slide. Each hands Slide a length in seconds, a function that poses the parts for a given time,
 * and the parts themselves. That function looks parts up by name, so a name in the list and its
 * use in the function must change together. Moves are offsets from the place where a part was
 * built, so a hand at offset 0 points at its target. List order matters as well, since later parts
 * lie over earlier ones, and many tracks end at their first value so that the loop closes
 * smoothly.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The moving pictures of the slide shows. Each lasts a few seconds and begins anew.</summary>
static partial class Slides
{
    static readonly Color Wood = Color.Parse("DE9F5F");
    static readonly Color Paper = Color.Parse("FFFDF8");
    static readonly Color Dark = Color.Parse("4A3158");

    // ---- scanning products ----

    [Template("Prefabs/SlideShows/BarcodeScanner_1")]
    static SceneObject ChooseProduct() =>
        Slide(
            4,
            static (parts, t) =>
            {
                // The hand waits to the lower right, reaches the milk at 1.4, stays until 3 and is
                // back at its first offset by 3.8, before the slide begins anew at 4. Both tracks
                // share their times, so it travels in a straight line.
                parts["Hand"].Move(Key(t, 0.4f, 185, 1.4f, 0, 3, 0, 3.8f, 185), Key(t, 0.4f, -142, 1.4f, 0, 3, 0, 3.8f, -142));
                parts["Hand"].Tap(t, 1.6f);
                // Follows the tap at 1.6 by a tenth of a second, so the mark reads as its result.
                parts["Chosen"].PopUp(t, 1.7f);
                // The milk swells to 1.16 and settles at 1 + 0.16 * 0.6 = 1.096, so it stays a
                // little larger while chosen.
                parts["Milk"].Grow(1 + 0.16f * Key(t, 1.6f, 0, 1.8f, 1, 2.2f, 0.6f));
            },
            [
                .. Cards(),
                Box("Chosen", 164, 206, 0, 0, Green.WithAlpha(0.35f), 21),
                Goods("Bread", 3, 1, 121, -192, 0),
                Goods("Milk", 5, 1, 121, 0, 0),
                Goods("Apple", 1, 1, 121, 192, 0),
                Hand(21, -43),
            ]
        );

    /// <summary>
    /// The centres at -192, 0 and 192 are those of the goods laid on the cards. The "Chosen" box is
    /// 15 wider and 14 taller than a card, which leaves a green rim showing around it.
    /// </summary>
    static IEnumerable<SceneObject> Cards() =>
        [
            Box("Card1", 149, 192, -192, 0, Paper, 18.5f, 5.5f),
            Box("Card2", 149, 192, 0, 0, Paper, 18.5f, 5.5f),
            Box("Card3", 149, 192, 192, 0, Paper, 18.5f, 5.5f),
        ];

    /// <summary>
    /// The lower shelf skips index 3, because -206 + 103 * 3 = 103 is where the milk and its ring
    /// stand. Move one and the other two must follow.
    /// </summary>
    [Template("Prefabs/SlideShows/BarcodeScanner_2")]
    static SceneObject FindProduct() =>
        Slide(
            5,
            static (parts, t) =>
            {
                // The key at 1.4 bends the path, so the hand seems to search along the shelf
                // before it goes down to the milk at 2.4.
                parts["Hand"]
                    .Move(Key(t, 0, -299, 1.4f, -128, 2.4f, 0, 4.4f, 0, 5, -299), Key(t, 0, 85, 1.4f, 78, 2.4f, 0, 4.4f, 0, 5, 85));
                parts["Found"].PopUp(t, 2.6f);
                parts["Milk"].Grow(1 + 0.3f * Key(t, 2.4f, 0, 2.8f, 1));
            },
            [
                Box("Rack", 555, 270, 0, 0, Color.Parse("F2C487"), 14, 5.5f),
                Box("Board1", 540, 13, 0, -4.5f, Wood, 5.5f),
                Box("Board2", 540, 13, 0, -122, Wood, 5.5f),
                .. Enumerable.Range(0, 5).Select(static i => Goods("Upper" + i, 6, 1 + i % 2, 78, -206 + 103 * i, 44)),
                .. Enumerable
                    .Range(0, 5)
                    .Where(static i => i != 3)
                    .Select(static i => Goods("Lower" + i, 11, 1 + i % 3, 78, -206 + 103 * i, -74)),
                Piece("Found", "Games/Quiz_ring", 135, 103, -74),
                Goods("Milk", 5, 1, 78, 103, -74),
                Hand(117, -92),
            ]
        );

    [Template("Prefabs/SlideShows/BarcodeScanner_3")]
    static SceneObject ScanProduct() =>
        Slide(
            5,
            static (parts, t) =>
            {
                // 1 means the phone is fully away and 0 that it is over the code. One factor for
                // both axes keeps its path straight.
                float away = Key(t, 0, 1, 1.4f, 0, 4.5f, 0, 5, 1);
                parts["Phone"].Move(235 * away, -85 * away);
                // The line is a child of the phone, as are the frame and the tick, so this offset
                // counts from the middle of the phone and the line travels along with it.
                parts["Line"].Move(0, 50 * Art.Motion.Wave(t, 1.1f));
                // The line shows while the phone rests over the code and goes out at 2.6, the very
                // moment the tick comes up.
                parts["Line"].Alpha = t is > 1.4f and < 2.6f ? 1 : 0;
                parts["Done"].PopUp(t, 2.6f);
                parts["Coin"].PopUp(t, 2.9f);
                // The coin rises to 50 and sinks back to 43, a small bounce after it has popped
                // up.
                parts["Coin"].Move(0, Key(t, 2.9f, 0, 3.5f, 50, 4, 43));
            },
            Goods("Milk", 5, 1, 213, -107, 14),
            Piece("Code", "UI/Icons/scan", 85, -92, -43),
            Rect(
                    "Phone",
                    178,
                    277,
                    new Shape
                    {
                        Style = new()
                        {
                            Radius = 24,
                            Border = 14,
                            BorderColor = Dark,
                            Fill = Color.White.WithAlpha(0.28f),
                        },
                        IsPointerTarget = false,
                    }
                )
                .At(-92, -28)
                .Add(
                    Piece("Frame", "Scanner/frame", 135, 0, 0),
                    Piece("Line", "Scanner/line", 128, 0, 0),
                    Piece("Done", "Scanner/success", 78, 0, 0)
                ),
            Piece("Coin", "UI/Icons/coin", 121, 164, 0)
        );

    // ---- baking ----

    static SceneObject Oven(string name, string door) => Piece(name, "Baking/Baking_oven_door_" + door, 284, -107, 0);

    /// <summary>
    /// All lamps share one place, so a lit one covers the "Off" lamp beneath it, and hiding it
    /// brings "Off" back into view.
    /// </summary>
    static SceneObject Lamp(string name, int color) => Piece(name, "Baking/Baking_oven_lamp_" + color, 78, 107, 78);

    [Template("Prefabs/SlideShows/BakingStation_1")]
    static SceneObject SetHeat() =>
        Slide(
            4.5f,
            static (parts, t) =>
            {
                parts["Hand"].Tap(t, 1, 2);
                // The level is 1 plus the taps already passed: 1 at time 0.5, 2 at 1.5 and 3 at
                // 2.5. The sum is compared with i before the choice is made, so exactly one of the
                // three pictures is visible.
                for (int i = 1; i <= 3; i++)
                    parts["Heat" + i].Alpha = 1 + (t > 1 ? 1 : 0) + (t > 2 ? 1 : 0) == i ? 1 : 0;
                // Comes after the second tap has brought the level to 3, the one shown as "Wanted"
                // under the tray.
                parts["Right"].PopUp(t, 2.3f);
            },
            [
                Piece("Tray", "Products/Group_3/3/Product_g3_i3_v1", 185, -164, 28),
                Piece("Wanted", "Baking/Baking_control_3", 78, -164, -78),
                .. Enumerable.Range(1, 3).Select(static i => Piece("Heat" + i, "Baking/Baking_control_" + i, 192, 121, 7)),
                Piece("Knob", "Baking/Baking_switch", 85, 121, 7),
                Piece("Right", "Scanner/success", 78, 235, 92),
                Hand(135, -14),
            ]
        );

    [Template("Prefabs/SlideShows/BakingStation_2")]
    static SceneObject FillOven() =>
        Slide(
            5,
            static (parts, t) =>
            {
                // One progress value drives tray and hand, so the hand keeps its hold on the tray
                // all the way.
                float way = Key(t, 0.6f, 0, 1.8f, 1);
                // Waits a tenth of a second past the arrival at 1.8, then swaps the tray for the
                // closed door in a single step.
                bool isIn = t > 1.9f;
                // From 199, -43 this ends at -100, -29, in front of the oven, whose middle is at
                // -107. Shrinking to 0.75 on the way makes the tray seem to go inside.
                parts["Tray"].Move(-299 * way, 14 * way);
                parts["Tray"].Grow(1 - 0.25f * way);
                parts["Hand"].Move(-299 * way, 14 * way);
                parts["Tray"].Alpha = isIn ? 0 : 1;
                parts["Hand"].Alpha = Key(t, 2, 1, 2.4f, 0, 4.8f, 0, 5, 1);
                parts["Closed"].Alpha = isIn ? 1 : 0;
                // Yellow ends and green begins at the same 3.5, so there is no moment without a
                // lit lamp between them. Before 1.9 both are hidden and the "Off" lamp shows.
                parts["Yellow"].Alpha = isIn && t < 3.5f ? 1 : 0;
                parts["Green"].Alpha = t >= 3.5f ? 1 : 0;
            },
            Oven("Open", "opened"),
            Oven("Closed", "closed"),
            Lamp("Off", 0),
            Lamp("Yellow", 1),
            Lamp("Green", 2),
            Piece("Tray", "Products/Group_3/3/Product_g3_i3_v1", 178, 199, -43),
            Hand(206, -57)
        );

    [Template("Prefabs/SlideShows/BakingStation_3")]
    static SceneObject EmptyOven() =>
        Slide(
            4.5f,
            static (parts, t) =>
            {
                // The door opens a tenth of a second after the tap at 1.4. The two door pictures
                // and the green lamp hang on this one flag, so they change together.
                bool isOpen = t > 1.5f;
                parts["Hand"].Move(Key(t, 0.2f, 213, 1.2f, 0, 1.9f, 0, 2.6f, 213), Key(t, 0.2f, -114, 1.2f, 0, 1.9f, 0, 2.6f, -114));
                parts["Hand"].Tap(t, 1.4f);
                parts["Closed"].Alpha = isOpen ? 0 : 1;
                parts["Open"].Alpha = isOpen ? 1 : 0;
                parts["Green"].Alpha = isOpen ? 0 : 1;
                parts["Tray"].PopUp(t, 1.6f);
                // The tray comes up at 192 - 299 = -107, the middle of the oven, and slides out to
                // its own place by 2.5. The star waits until 2.7, when the tray is at rest.
                parts["Tray"].Move(Key(t, 1.6f, -299, 2.5f, 0), 0);
                parts["Star"].PopUp(t, 2.7f);
            },
            Oven("Open", "opened"),
            Oven("Closed", "closed"),
            Lamp("Off", 0),
            Lamp("Green", 2),
            Piece("Tray", "Products/Group_3/3/Product_g3_i3_v2", 192, 192, -64),
            Piece("Star", "UI/Icons/star", 78, 277, 7),
            Hand(-85, -43)
        );

    // ---- pressing packaging ----

    const float CELL = 44;

    /// <summary>
    /// Eight columns of 44 and 14 more make 366, a margin of 7 on each side of the bales.
    /// </summary>
    static SceneObject Well() => Box("Well", CELL * 8 + 14, UISlideShowPage.STAGE_HEIGHT - 11.5f, 0, 0, Color.Parse("645F9A"), 13);

    /// <summary>
    /// Columns run from 0 to 7 and 3.5 is their middle, so column 0 lies at -154 and column 7 at
    /// 154. Rows count upwards from the floor: row 0 lies at -2.5 * 44 - 7 = -117.
    /// </summary>
    static SceneObject Bale(string name, int kind, float column, float row) =>
        Piece(name, BaleOf(kind), CELL, (column - 3.5f) * CELL, (row - 2.5f) * CELL - 7);

    /// <summary>
    /// Kinds count from 1 to 3; any other number fails with an index out of range.
    /// </summary>
    static string BaleOf(int kind) => "Games/Bale_" + new[] { "FFE300_banana", "26A69A_soap", "8ABF43_arrows" }[kind - 1];

    /// <summary>A bent piece of four; turning it goes around its third one.</summary>
    static SceneObject Bent(float column, float row) =>
        Rect("Bent", 0, 0)
            .At((column - 3.5f) * CELL, (row - 2.5f) * CELL - 7)
            .Add([
                .. new[] { (-1, 0), (0, 0), (1, 0), (1, 1) }.Select(
                    static (at, i) =>
                        Piece("Bent" + i, "Games/Bale_DB3737_" + (i % 2 == 0 ? "apple" : "tape"), CELL, at.Item1 * CELL, at.Item2 * CELL)
                ),
            ]);

    /// <summary>
    /// Kinds 2 and 3 alternate like a chessboard; kind 1 does not occur here. The default gap of -1
    /// matches no column and gives a full row, while Row(0, 5) leaves out column 5.
    /// </summary>
    static IEnumerable<SceneObject> Row(int row, int gap = -1) =>
        Enumerable
            .Range(0, 8)
            .Where(column => column != gap)
            .Select(column => Bale($"Row{row}_{column}", 2 + (column + row) % 2, column, row));

    /// <summary>
    /// Rounds to whole columns, so the piece jumps from cell to cell: 1.4 gives 44 and 1.6 gives
    /// 88.
    /// </summary>
    static float Columns(float columns) => MathF.Round(columns) * CELL;

    [Template("Prefabs/SlideShows/TrashCompactor_1")]
    static SceneObject MoveBale() =>
        Slide(
            5,
            static (parts, t) =>
            {
                // Counted in columns: two to the right, then two to the left of the start, and
                // home again by 5. The hand follows this value smoothly while the piece follows it
                // in steps.
                float way = Key(t, 0.5f, 0, 1.4f, 2, 2, 2, 2.8f, -2, 4.6f, -2, 5, 0);
                parts["Bent"].Move(Columns(way), 0);
                // The piece is built around a point without size, so it turns about the bale at
                // offset (0, 0). The turn starts with the tap at 3.4 and is undone before the loop
                // closes.
                parts["Bent"].Turn = Key(t, 3.4f, 0, 3.6f, -90, 4.8f, -90, 5, 0);
                parts["Hand"].Move(way * CELL, 0);
                parts["Hand"].Tap(t, 3.4f);
            },
            [Well(), .. Row(0, 5), Bent(4, 3), Hand(36, 7)]
        );

    [Template("Prefabs/SlideShows/TrashCompactor_2")]
    static SceneObject DropBale() =>
        Slide(
            3.4f,
            static (parts, t) =>
            {
                parts["Hand"].Move(0, Key(t, 0.5f, 0, 1.1f, -121, 2, -121, 2.6f, 0));
                // The piece starts in row 4 and falls three cells to row 1, directly on top of the
                // full row 0. Another starting row needs another distance.
                parts["Bent"].Move(0, Key(t, 0.8f, 0, 1.1f, -3 * CELL));
                // The landing takes 0.32 seconds from the moment the fall ends at 1.1; at 1.26 the
                // progress is 0.5. The clamp holds it at 1 from 1.42 on.
                var (x, y) = Art.Motion.Land(Math.Clamp((t - 1.1f) / 0.32f, 0, 1));
                // Until the piece has landed its scale is left alone, so it falls undistorted.
                if (t > 1.1f)
                    parts["Bent"].Scale = new(x, y);
            },
            [Well(), .. Row(0), Bent(3, 4), Hand(135, 43)]
        );

    [Template("Prefabs/SlideShows/TrashCompactor_3")]
    static SceneObject PressRows() =>
        Slide(
            4.4f,
            static (parts, t) =>
            {
                // Down between 1 and 1.5, held until 2.2 and up again by 2.8. The times of the
                // bales and the tick below are fitted to these.
                float press = Key(t, 1, 0, 1.5f, 1, 2.2f, 1, 2.8f, 0);
                parts["Press"].Move(0, -164 * press);
                // The bales are flattened during the last 0.2 seconds of the way down, and 0.04
                // keeps a thin layer instead of nothing. Their group sits at -3 * 44 - 7 = -139,
                // the lower edge of row 0, so they shrink towards the floor and not towards their
                // own middle.
                parts["Bales"].Scale = new(1, t < 1.3f ? 1 : Math.Max(0.04f, 1 - Key(t, 1.3f, 0, 1.5f, 1)));
                // The flat layer fades out between 2.1 and 2.3, so it is gone soon after the press
                // begins to lift.
                parts["Bales"].Alpha = Key(t, 2.1f, 1, 2.3f, 0, 4.2f, 0, 4.4f, 1);
                parts["Done"].PopUp(t, 2.9f);
            },
            Well(),
            Rect("Bales", 0, 0)
                .At(0, -3 * CELL - 7)
                .Add([
                    .. new[] { 0, 1 }.SelectMany(static row =>
                        Enumerable
                            .Range(0, 8)
                            .Select(column =>
                                Piece(
                                    $"Bale{row}_{column}",
                                    BaleOf(1 + (row + column) % 3),
                                    CELL,
                                    (column - 3.5f) * CELL,
                                    (row + 0.5f) * CELL
                                )
                            )
                    ),
                ]),
            Piece("Press", "Games/Press", 363, 0, 114),
            Piece("Done", "Scanner/success", 107, 0, -28)
        );

    // ---- three in a row ----

    const float TILE = 68;

    /// <summary>A board of goods; each letter is one kind.</summary>
    static SceneObject[] Board(params ReadOnlySpan<string> rows)
    {
        // Cells and goods share one list, with the cells kept in front of the goods.
        var parts = new List<SceneObject>();
        for (int row = 0; row < rows.Length; row++)
        for (int column = 0; column < rows[row].Length; column++)
        {
            // Centres the board on 0, with row 0 at the top. In a board of 4 rows and 5 columns,
            // the first cell lies at x = -2 * 68 = -136 and y = 1.5 * 68 = 102.
            float x = (column - (rows[row].Length - 1) / 2f) * TILE,
                y = ((rows.Length - 1) / 2f - row) * TILE;
            // Inserted at the front so that all cells lie beneath all goods. Added at the end, a
            // later cell would cover goods that slide over it.
            parts.Insert(0, Piece("Cell", (row + column) % 2 == 0 ? "Games/Match3_cell_light" : "Games/Match3_cell_dark", TILE, x, y));
            // A space leaves the cell empty; 'a' is product 1, 'b' product 2 and so on. The name
            // holds row and then column, so "Goods12" is row 1, column 2. Keep both below 10, or
            // two places could get the same name.
            if (rows[row][column] != ' ')
                parts.Add(Goods($"Goods{row}{column}", 1, rows[row][column] - 'a' + 1, 55, x, y));
        }
        return [.. parts];
    }

    [Template("Prefabs/SlideShows/OrderingTerminal_1")]
    static SceneObject Swap() =>
        Slide(
            4,
            static (parts, t) =>
            {
                // Swaps the 'a' in row 1, column 2 with the 'c' above it, which turns the top row
                // "bacad" into "baaad".
                float way = Key(t, 0.8f, 0, 1.3f, 1);
                parts["Goods12"].Move(0, TILE * way);
                parts["Goods02"].Move(0, -TILE * way);
                parts["Hand"].Move(0, TILE * Key(t, 0.8f, 0, 1.3f, 1, 2.4f, 1, 3, 0));
                // Names follow the starting places, so the middle one of the three is "Goods12",
                // although it now lies in row 0. Gone lets them swell to 1.25 at 1.85 and vanish
                // by 2.1, well after the swap ends at 1.3.
                foreach (string name in new[] { "Goods01", "Goods12", "Goods03" })
                    parts[name].Grow(Gone(t, 1.7f));
            },
            [.. Board("bacad", "dbabc", "cdbdb", "abdca"), Hand(14, 14)]
        );

    /// <summary>Swells and vanishes until the slide begins anew.</summary>
    static float Gone(float time, float at) => Key(time, at, 1, at + 0.15f, 1.25f, at + 0.4f, 0, 3.7f, 0, 3.95f, 1);

    [Template("Prefabs/SlideShows/OrderingTerminal_2")]
    static SceneObject Special() =>
        Slide(
            4,
            static (parts, t) =>
            {
                // Here the swap turns the top row "aabad" into "aaaad", a line of four instead of
                // three.
                float way = Key(t, 0.6f, 0, 1.1f, 1);
                parts["Goods12"].Move(0, TILE * way);
                parts["Goods02"].Move(0, -TILE * way);
                foreach (string name in new[] { "Goods00", "Goods01", "Goods12", "Goods03" })
                    parts[name].Grow(Gone(t, 1.3f));
                // The four goods reach size 0 at 1.3 + 0.4 = 1.7, and the bomb comes up at that
                // moment. Its place at 0, TILE is row 0, column 2 of this board of three rows,
                // where the swapped piece ended.
                parts["Bomb"].PopUp(t, 1.7f);
                parts["Prism"].PopUp(t, 2.1f);
                parts["Bomb"].Turn = 8 * Art.Motion.Wave(t, 0.8f);
            },
            [
                .. Board("aabad", "dcacb", "cdbdc"),
                Piece("Bomb", "Games/Match3_bomb", 100, 0, TILE),
                Piece("Prism", "Games/Match3_prism", 92, 235, 0),
            ]
        );

    [Template("Prefabs/SlideShows/OrderingTerminal_3")]
    static SceneObject ReachGoal() =>
        Slide(
            4.4f,
            static (parts, t) =>
            {
                // The share of the bar that is filled. It starts at a tenth, so a short piece is
                // visible from the beginning.
                float done = Key(t, 0.3f, 0.1f, 2, 1);
                parts["Filled"].Scale = new(done, 1);
                // Scaling shrinks the bar towards its middle, so it is shifted left by half of
                // what it lost to hold its left end still. 213 is about half of its width of 427
                // and must change with it.
                parts["Filled"].Move(-213 * (1 - done), 0);
                // The apples drop into view one after another, at 2.1, 2.24, 2.38 and 2.52, once
                // the bar is full at 2.
                for (int i = 0; i < 4; i++)
                    parts["Apple" + i].PopUp(t, 2.1f + 0.14f * i);
                parts["Goal"].Grow(1 + 0.2f * Key(t, 1.9f, 0, 2.1f, 1, 2.4f, 0));
            },
            [
                Box("Bar", 441, 36, -14, 92, Color.Parse("E6D8E2"), 18),
                Box("Filled", 427, 26, -14, 92, Green, 13),
                Piece("Goal", "UI/Icons/star", 85, 220, 95),
                Box("Crate", 441, 78, 0, -92, Wood, 13, 7),
                .. Enumerable.Range(0, 4).Select(static i => Goods("Apple" + i, 1, 1, 92, -160 + 107 * i, -43)),
            ]
        );

    // ---- the quiz ----

    [Template("Prefabs/SlideShows/VaroGenius_1")]
    static SceneObject Answer() =>
        Slide(
            4.4f,
            static (parts, t) =>
            {
                // The hand comes in from the lower right, rests on the second answer from 1.6 to
                // 3.4 and is away again by 4.2.
                parts["Hand"].Move(Key(t, 0.5f, 142, 1.6f, 0, 3.4f, 0, 4.2f, 142), Key(t, 0.5f, -85, 1.6f, 0, 3.4f, 0, 4.2f, -85));
                parts["Hand"].Tap(t, 1.8f);
                // The green box has the size and place of "Answer2" and lies over it, so showing
                // it looks as if that answer turned green. Move or resize both together.
                parts["Right"].Alpha = t > 1.9f ? 1 : 0;
                parts["Done"].PopUp(t, 2);
                // The clock rocks until the tap at 1.8; the factor 0 then sets it upright.
                parts["Clock"].Turn = Art.Motion.Wave(t, 0.5f) * (t < 1.8f ? 5 : 0);
            },
            Box("Question", 455, 92, -28, 85, Paper, 18.5f, 5.5f),
            Goods("Asked", 1, 3, 78, -28, 88),
            Piece("Clock", "Games/Quiz_clock", 92, 256, 88),
            Box("Answer1", 220, 71, -146, -14, Sky, 15.5f, 5.5f),
            Box("Answer2", 220, 71, 89, -14, Sky, 15.5f, 5.5f),
            Box("Answer3", 220, 71, -146, -100, Sky, 15.5f, 5.5f),
            Box("Answer4", 220, 71, 89, -100, Sky, 15.5f, 5.5f),
            Box("Right", 220, 71, 89, -14, Green, 15.5f, 5.5f),
            Piece("Done", "UI/ui_sign_check", 50, 89, -11),
            Hand(128, -28)
        );

    [Template("Prefabs/SlideShows/VaroGenius_2")]
    static SceneObject Present() =>
        Slide(
            4.4f,
            static (parts, t) =>
            {
                // The present starts at half size and gains 0.17 with each tick, so it ends at 0.5
                // + 4 * 0.17 = 1.18.
                float size = 0.5f;
                for (int i = 0; i < 4; i++)
                {
                    // Ticks come up at 0.4, 1, 1.6 and 2.2, and each growth starts a tenth of a
                    // second after its tick. The last one ends at 2.5, just before the rays fade
                    // in.
                    parts["Right" + i].PopUp(t, 0.4f + 0.6f * i);
                    size += 0.17f * Key(t, 0.5f + 0.6f * i, 0, 0.7f + 0.6f * i, 1);
                }
                parts["Present"].Grow(size);
                parts["Rays"].Alpha = Key(t, 2.6f, 0, 3, 1);
                // The rays turn steadily and fall back to 0 when the slide begins anew, which is
                // not seen because they are hidden until 2.6.
                parts["Rays"].Turn = t * 12;
            },
            [
                Piece("Rays", "UI/Rewards/rays", 441, 0, -28),
                .. Enumerable.Range(0, 4).Select(static i => Piece("Right" + i, "Scanner/success", 64, -128 + 85 * i, 107)),
                Piece("Present", "UI/Icons/gift", 164, 0, -43),
            ]
        );

    [Template("Prefabs/SlideShows/VaroGenius_3")]
    static SceneObject Challenge() =>
        Slide(
            3.6f,
            static (parts, t) =>
            {
                // 1 is fully apart and 0 face to face. The players start at -391 and 391, meet at
                // -178 and 178 by 0.7, and part again from 3.3, so the last moment matches the
                // first.
                float away = 1 - Key(t, 0, 0, 0.7f, 1, 3.3f, 1, 3.6f, 0);
                parts["Left"].Move(-213 * away, 0);
                parts["Right"].Move(213 * away, 0);
                // Waits until both players have arrived at 0.7.
                parts["Versus"].PopUp(t, 0.8f);
                parts["Left"].Turn = 4 * Art.Motion.Wave(t, 1.2f);
                parts["Right"].Turn = -4 * Art.Motion.Wave(t, 1.2f, 0.3f);
            },
            Piece("Left", "UI/ui_avatar_3", 185, -178, 0),
            Piece("Right", "UI/ui_avatar_8", 185, 178, 0),
            Piece("Versus", "Games/Quiz_versus", 142, 0, 0)
        );
}
