using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// The slides. Each lasts a few seconds and begins anew.
static partial class SlideShowTemplates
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
                parts["Hand"].Move(Key(t, 0.4f, 260, 1.4f, 0, 3, 0, 3.8f, 260), Key(t, 0.4f, -200, 1.4f, 0, 3, 0, 3.8f, -200));
                parts["Hand"].Tap(t, 1.6f);
                parts["Chosen"].PopUp(t, 1.7f);
                parts["Milk"].Grow(1 + 0.16f * Key(t, 1.6f, 0, 1.8f, 1, 2.2f, 0.6f));
            },
            [
                .. Cards(),
                Box("Chosen", 230, 290, 0, 0, Green.WithAlpha(0.35f), 30),
                Goods("Bread", 3, 1, 170, -270, 0),
                Goods("Milk", 5, 1, 170, 0, 0),
                Goods("Apple", 1, 1, 170, 270, 0),
                Hand(30, -60),
            ]
        );

    static IEnumerable<SceneObject> Cards() =>
        [
            Box("Card1", 210, 270, -270, 0, Paper, 26, 8),
            Box("Card2", 210, 270, 0, 0, Paper, 26, 8),
            Box("Card3", 210, 270, 270, 0, Paper, 26, 8),
        ];

    [Template("Prefabs/SlideShows/BarcodeScanner_2")]
    static SceneObject FindProduct() =>
        Slide(
            5,
            static (parts, t) =>
            {
                parts["Hand"]
                    .Move(Key(t, 0, -420, 1.4f, -180, 2.4f, 0, 4.4f, 0, 5, -420), Key(t, 0, 120, 1.4f, 110, 2.4f, 0, 4.4f, 0, 5, 120));
                parts["Found"].PopUp(t, 2.6f);
                parts["Milk"].Grow(1 + 0.3f * Key(t, 2.4f, 0, 2.8f, 1));
            },
            [
                Box("Rack", 780, 380, 0, 0, Color.Parse("F2C487"), 20, 8),
                Box("Board1", 760, 18, 0, -6, Wood, 8),
                Box("Board2", 760, 18, 0, -172, Wood, 8),
                .. Enumerable.Range(0, 5).Select(static i => Goods("Upper" + i, 6, 1 + i % 2, 110, -290 + 145 * i, 62)),
                .. Enumerable
                    .Range(0, 5)
                    .Where(static i => i != 3)
                    .Select(static i => Goods("Lower" + i, 11, 1 + i % 3, 110, -290 + 145 * i, -104)),
                Piece("Found", "Games/Quiz_ring", 190, 145, -104),
                Goods("Milk", 5, 1, 110, 145, -104),
                Hand(165, -130),
            ]
        );

    [Template("Prefabs/SlideShows/BarcodeScanner_3")]
    static SceneObject ScanProduct() =>
        Slide(
            5,
            static (parts, t) =>
            {
                float away = Key(t, 0, 1, 1.4f, 0, 4.5f, 0, 5, 1);
                parts["Phone"].Move(330 * away, -120 * away);
                parts["Line"].Move(0, 70 * Art.Motion.Wave(t, 1.1f));
                parts["Line"].Alpha = t is > 1.4f and < 2.6f ? 1 : 0;
                parts["Done"].PopUp(t, 2.6f);
                parts["Coin"].PopUp(t, 2.9f);
                parts["Coin"].Move(0, Key(t, 2.9f, 0, 3.5f, 70, 4, 60));
            },
            Goods("Milk", 5, 1, 300, -150, 20),
            Piece("Code", "UI/Icons/scan", 120, -130, -60),
            Rect(
                    "Phone",
                    250 * Px,
                    390 * Px,
                    new Shape
                    {
                        Style = new()
                        {
                            Radius = 34 * Px,
                            Border = 20 * Px,
                            BorderColor = Dark,
                            Fill = Color.White.WithAlpha(0.28f),
                        },
                        IsPointerTarget = false,
                    }
                )
                .At(-130 * Px, -40 * Px)
                .Add(
                    Piece("Frame", "Scanner/frame", 190, 0, 0),
                    Piece("Line", "Scanner/line", 180, 0, 0),
                    Piece("Done", "Scanner/success", 110, 0, 0)
                ),
            Piece("Coin", "UI/Icons/coin", 170, 230, 0)
        );

    // ---- baking ----

    static SceneObject Oven(string name, string door) => Piece(name, "Baking/Baking_oven_door_" + door, 400, -150, 0);

    static SceneObject Lamp(string name, int color) => Piece(name, "Baking/Baking_oven_lamp_" + color, 110, 150, 110);

    [Template("Prefabs/SlideShows/BakingStation_1")]
    static SceneObject SetHeat() =>
        Slide(
            4.5f,
            static (parts, t) =>
            {
                parts["Hand"].Tap(t, 1, 2);
                for (int i = 1; i <= 3; i++)
                    parts["Heat" + i].Alpha = 1 + (t > 1 ? 1 : 0) + (t > 2 ? 1 : 0) == i ? 1 : 0;
                parts["Right"].PopUp(t, 2.3f);
            },
            [
                Piece("Tray", "Products/Group_3/3/Product_g3_i3_v1", 260, -230, 40),
                Piece("Wanted", "Baking/Baking_control_3", 110, -230, -110),
                .. Enumerable.Range(1, 3).Select(static i => Piece("Heat" + i, "Baking/Baking_control_" + i, 270, 170, 10)),
                Piece("Knob", "Baking/Baking_switch", 120, 170, 10),
                Piece("Right", "Scanner/success", 110, 330, 130),
                Hand(190, -20),
            ]
        );

    [Template("Prefabs/SlideShows/BakingStation_2")]
    static SceneObject FillOven() =>
        Slide(
            5,
            static (parts, t) =>
            {
                float way = Key(t, 0.6f, 0, 1.8f, 1);
                bool isIn = t > 1.9f;
                parts["Tray"].Move(-420 * way, 20 * way);
                parts["Tray"].Grow(1 - 0.25f * way);
                parts["Hand"].Move(-420 * way, 20 * way);
                parts["Tray"].Alpha = isIn ? 0 : 1;
                parts["Hand"].Alpha = Key(t, 2, 1, 2.4f, 0, 4.8f, 0, 5, 1);
                parts["Closed"].Alpha = isIn ? 1 : 0;
                parts["Yellow"].Alpha = isIn && t < 3.5f ? 1 : 0;
                parts["Green"].Alpha = t >= 3.5f ? 1 : 0;
            },
            Oven("Open", "opened"),
            Oven("Closed", "closed"),
            Lamp("Off", 0),
            Lamp("Yellow", 1),
            Lamp("Green", 2),
            Piece("Tray", "Products/Group_3/3/Product_g3_i3_v1", 250, 280, -60),
            Hand(290, -80)
        );

    [Template("Prefabs/SlideShows/BakingStation_3")]
    static SceneObject EmptyOven() =>
        Slide(
            4.5f,
            static (parts, t) =>
            {
                bool isOpen = t > 1.5f;
                parts["Hand"].Move(Key(t, 0.2f, 300, 1.2f, 0, 1.9f, 0, 2.6f, 300), Key(t, 0.2f, -160, 1.2f, 0, 1.9f, 0, 2.6f, -160));
                parts["Hand"].Tap(t, 1.4f);
                parts["Closed"].Alpha = isOpen ? 0 : 1;
                parts["Open"].Alpha = isOpen ? 1 : 0;
                parts["Green"].Alpha = isOpen ? 0 : 1;
                parts["Tray"].PopUp(t, 1.6f);
                parts["Tray"].Move(Key(t, 1.6f, -420, 2.5f, 0), 0);
                parts["Star"].PopUp(t, 2.7f);
            },
            Oven("Open", "opened"),
            Oven("Closed", "closed"),
            Lamp("Off", 0),
            Lamp("Green", 2),
            Piece("Tray", "Products/Group_3/3/Product_g3_i3_v2", 270, 270, -90),
            Piece("Star", "UI/Icons/star", 110, 390, 10),
            Hand(-120, -60)
        );

    // ---- pressing packaging ----

    const float Cell = 62;

    static SceneObject Well() => Box("Well", Cell * 8 + 20, StageHeight - 16, 0, 0, Color.Parse("6B6C8E"), 18);

    static SceneObject Bale(string name, int kind, float column, float row) =>
        Piece(name, "Games/Block_" + kind, Cell, (column - 3.5f) * Cell, (row - 2.5f) * Cell - 10);

    /// <summary>A bent piece of four; turning it goes around its third one.</summary>
    static SceneObject Bent(float column, float row) =>
        Rect("Bent", 0, 0)
            .At((column - 3.5f) * Cell * Px, ((row - 2.5f) * Cell - 10) * Px)
            .Add([
                .. new[] { (-1, 0), (0, 0), (1, 0), (1, 1) }.Select(
                    static (at, i) => Piece("Bent" + i, "Games/Block_1", Cell, at.Item1 * Cell, at.Item2 * Cell)
                ),
            ]);

    static IEnumerable<SceneObject> Row(int row, int gap = -1) =>
        Enumerable
            .Range(0, 8)
            .Where(column => column != gap)
            .Select(column => Bale($"Row{row}_{column}", 2 + (column + row) % 2, column, row));

    static float Columns(float columns) => MathF.Round(columns) * Cell;

    [Template("Prefabs/SlideShows/TrashCompactor_1")]
    static SceneObject MoveBale() =>
        Slide(
            5,
            static (parts, t) =>
            {
                float way = Key(t, 0.5f, 0, 1.4f, 2, 2, 2, 2.8f, -2, 4.6f, -2, 5, 0);
                parts["Bent"].Move(Columns(way), 0);
                parts["Bent"].Turn = Key(t, 3.4f, 0, 3.6f, -90, 4.8f, -90, 5, 0);
                parts["Hand"].Move(way * Cell, 0);
                parts["Hand"].Tap(t, 3.4f);
            },
            [Well(), .. Row(0, 5), Bent(4, 3), Hand(50, 10)]
        );

    [Template("Prefabs/SlideShows/TrashCompactor_2")]
    static SceneObject DropBale() =>
        Slide(
            3.4f,
            static (parts, t) =>
            {
                parts["Hand"].Move(0, Key(t, 0.5f, 0, 1.1f, -170, 2, -170, 2.6f, 0));
                parts["Bent"].Move(0, Key(t, 0.8f, 0, 1.1f, -3 * Cell));
                var (x, y) = Art.Motion.Land(Math.Clamp((t - 1.1f) / 0.32f, 0, 1));
                if (t > 1.1f)
                    parts["Bent"].Scale = new(x, y);
            },
            [Well(), .. Row(0), Bent(3, 4), Hand(190, 60)]
        );

    [Template("Prefabs/SlideShows/TrashCompactor_3")]
    static SceneObject PressRows() =>
        Slide(
            4.4f,
            static (parts, t) =>
            {
                float press = Key(t, 1, 0, 1.5f, 1, 2.2f, 1, 2.8f, 0);
                parts["Press"].Move(0, -230 * press);
                parts["Bales"].Scale = new(1, t < 1.3f ? 1 : Math.Max(0.04f, 1 - Key(t, 1.3f, 0, 1.5f, 1)));
                parts["Bales"].Alpha = Key(t, 2.1f, 1, 2.3f, 0, 4.2f, 0, 4.4f, 1);
                parts["Done"].PopUp(t, 2.9f);
            },
            Well(),
            Rect("Bales", 0, 0)
                .At(0, (-3 * Cell - 10) * Px)
                .Add([
                    .. new[] { 0, 1 }.SelectMany(static row =>
                        Enumerable
                            .Range(0, 8)
                            .Select(column =>
                                Piece(
                                    $"Bale{row}_{column}",
                                    "Games/Block_" + (1 + (row + column) % 3),
                                    Cell,
                                    (column - 3.5f) * Cell,
                                    (row + 0.5f) * Cell
                                )
                            )
                    ),
                ]),
            Piece("Press", "Games/Press", 510, 0, 160),
            Piece("Done", "Scanner/success", 150, 0, -40)
        );

    // ---- three in a row ----

    const float Tile = 96;

    /// <summary>A board of goods; each letter is one kind.</summary>
    static SceneObject[] Board(params ReadOnlySpan<string> rows)
    {
        var parts = new List<SceneObject>();
        for (int row = 0; row < rows.Length; row++)
        for (int column = 0; column < rows[row].Length; column++)
        {
            float x = (column - (rows[row].Length - 1) / 2f) * Tile,
                y = ((rows.Length - 1) / 2f - row) * Tile;
            parts.Insert(0, Piece("Cell", (row + column) % 2 == 0 ? "Games/Match3_cell_light" : "Games/Match3_cell_dark", Tile, x, y));
            if (rows[row][column] != ' ')
                parts.Add(Goods($"Goods{row}{column}", 1, rows[row][column] - 'a' + 1, 78, x, y));
        }
        return [.. parts];
    }

    [Template("Prefabs/SlideShows/OrderingTerminal_1")]
    static SceneObject Swap() =>
        Slide(
            4,
            static (parts, t) =>
            {
                float way = Key(t, 0.8f, 0, 1.3f, 1);
                parts["Goods12"].Move(0, Tile * way);
                parts["Goods02"].Move(0, -Tile * way);
                parts["Hand"].Move(0, Tile * Key(t, 0.8f, 0, 1.3f, 1, 2.4f, 1, 3, 0));
                foreach (string name in new[] { "Goods01", "Goods12", "Goods03" })
                    parts[name].Grow(Gone(t, 1.7f));
            },
            [.. Board("bacad", "dbabc", "cdbdb", "abdca"), Hand(20, 20)]
        );

    /// <summary>Swells and vanishes until the slide begins anew.</summary>
    static float Gone(float time, float at) => Key(time, at, 1, at + 0.15f, 1.25f, at + 0.4f, 0.01f, 3.7f, 0.01f, 3.95f, 1);

    [Template("Prefabs/SlideShows/OrderingTerminal_2")]
    static SceneObject Special() =>
        Slide(
            4,
            static (parts, t) =>
            {
                float way = Key(t, 0.6f, 0, 1.1f, 1);
                parts["Goods12"].Move(0, Tile * way);
                parts["Goods02"].Move(0, -Tile * way);
                foreach (string name in new[] { "Goods00", "Goods01", "Goods12", "Goods03" })
                    parts[name].Grow(Gone(t, 1.3f));
                parts["Bomb"].PopUp(t, 1.7f);
                parts["Prism"].PopUp(t, 2.1f);
                parts["Bomb"].Turn = 8 * Art.Motion.Wave(t, 0.8f);
            },
            [
                .. Board("aabad", "dcacb", "cdbdc"),
                Piece("Bomb", "Games/Match3_bomb", 140, 0, Tile),
                Piece("Prism", "Games/Match3_prism", 130, 330, 0),
            ]
        );

    [Template("Prefabs/SlideShows/OrderingTerminal_3")]
    static SceneObject ReachGoal() =>
        Slide(
            4.4f,
            static (parts, t) =>
            {
                float done = Key(t, 0.3f, 0.1f, 2, 1);
                parts["Filled"].Scale = new(done, 1);
                parts["Filled"].Move(-300 * (1 - done), 0);
                for (int i = 0; i < 4; i++)
                    parts["Apple" + i].PopUp(t, 2.1f + 0.14f * i);
                parts["Goal"].Grow(1 + 0.2f * Key(t, 1.9f, 0, 2.1f, 1, 2.4f, 0));
            },
            [
                Box("Bar", 620, 50, -20, 130, Color.Parse("E6D8E2"), 25),
                Box("Filled", 600, 36, -20, 130, Green, 18),
                Piece("Goal", "UI/Icons/star", 120, 310, 134),
                Box("Crate", 620, 110, 0, -130, Wood, 18, 10),
                .. Enumerable.Range(0, 4).Select(static i => Goods("Apple" + i, 1, 1, 130, -225 + 150 * i, -60)),
            ]
        );

    // ---- the quiz ----

    [Template("Prefabs/SlideShows/VaroGenius_1")]
    static SceneObject Answer() =>
        Slide(
            4.4f,
            static (parts, t) =>
            {
                parts["Hand"].Move(Key(t, 0.5f, 200, 1.6f, 0, 3.4f, 0, 4.2f, 200), Key(t, 0.5f, -120, 1.6f, 0, 3.4f, 0, 4.2f, -120));
                parts["Hand"].Tap(t, 1.8f);
                parts["Right"].Alpha = t > 1.9f ? 1 : 0;
                parts["Done"].PopUp(t, 2);
                parts["Clock"].Turn = Art.Motion.Wave(t, 0.5f) * (t < 1.8f ? 5 : 0);
            },
            Box("Question", 640, 130, -40, 120, Paper, 26, 8),
            Goods("Asked", 1, 3, 110, -40, 124),
            Piece("Clock", "Games/Quiz_clock", 130, 360, 124),
            Box("Answer1", 310, 100, -205, -20, Sky, 22, 8),
            Box("Answer2", 310, 100, 125, -20, Sky, 22, 8),
            Box("Answer3", 310, 100, -205, -140, Sky, 22, 8),
            Box("Answer4", 310, 100, 125, -140, Sky, 22, 8),
            Box("Right", 310, 100, 125, -140, Green, 22, 8),
            Piece("Done", "UI/ui_sign_check", 70, 125, -136),
            Hand(180, -160)
        );

    [Template("Prefabs/SlideShows/VaroGenius_2")]
    static SceneObject Present() =>
        Slide(
            4.4f,
            static (parts, t) =>
            {
                float size = 0.5f;
                for (int i = 0; i < 4; i++)
                {
                    parts["Right" + i].PopUp(t, 0.4f + 0.6f * i);
                    size += 0.17f * Key(t, 0.5f + 0.6f * i, 0, 0.7f + 0.6f * i, 1);
                }
                parts["Present"].Grow(size);
                parts["Rays"].Alpha = Key(t, 2.6f, 0, 3, 1);
                parts["Rays"].Turn = t * 12;
            },
            [
                Piece("Rays", "UI/Rewards/rays", 620, 0, -40),
                .. Enumerable.Range(0, 4).Select(static i => Piece("Right" + i, "Scanner/success", 90, -180 + 120 * i, 150)),
                Piece("Present", "UI/Icons/gift", 230, 0, -60),
            ]
        );

    [Template("Prefabs/SlideShows/VaroGenius_3")]
    static SceneObject Challenge() =>
        Slide(
            3.6f,
            static (parts, t) =>
            {
                float away = 1 - Key(t, 0, 0, 0.7f, 1, 3.3f, 1, 3.6f, 0);
                parts["Left"].Move(-300 * away, 0);
                parts["Right"].Move(300 * away, 0);
                parts["Versus"].PopUp(t, 0.8f);
                parts["Left"].Turn = 4 * Art.Motion.Wave(t, 1.2f);
                parts["Right"].Turn = -4 * Art.Motion.Wave(t, 1.2f, 0.3f);
            },
            Piece("Left", "UI/ui_avatar_3", 260, -250, 0),
            Piece("Right", "UI/ui_avatar_8", 260, 250, 0),
            Piece("Versus", "Games/Quiz_versus", 200, 0, 0)
        );
}
