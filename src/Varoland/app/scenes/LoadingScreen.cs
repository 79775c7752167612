using static Engine.Building;

namespace Varoland;

/// <summary>Covers the change from scene to scene.</summary>
static class LoadingScreen
{
    [Template("Prefabs/Loading")]
    static SceneObject Loading()
    {
        var bar = Rect(
                "Color",
                0,
                0,
                new Image
                {
                    Style = new()
                    {
                        Radius = 9,
                        Fill = Color.Parse("A7E07F"),
                        FillBottom = Kit.Green,
                        Gloss = 0.3f,
                    },
                    FillAmount = 0,
                }
            )
            .Fill(3, 3, 3, 3);
        var progress = Rect(
                "Progress",
                420,
                24,
                new Shape
                {
                    Style = new() { Radius = 12, Fill = Color.Parse("0E7C80") },
                }
            )
            .Pin(0.5f, 0, 0, 96)
            .Add(bar);
        var overlay = Kit.Screen(
            Kit.Ground("Ground", Color.Parse("35BBB4"), Kit.Teal),
            Filling("Air").Add(Goods()),
            Kit.Picture("Name", "Textures/Splash/name", 564, 150).At(0, 36).With(new Sway { Turn = 1.5f, Seconds = 2.6f }),
            progress
        );
        overlay.Name = "Loading";
        overlay.Get<Canvas>()!.Order = 1000;
        return overlay;
    }

    /// <summary>What the market sells goes round the name.</summary>
    static SceneObject[] Goods()
    {
        string[] goods = ["1_1", "3_4", "5_2", "4_2", "8_4", "6_3", "1_3", "9_3", "10_3", "14_3"];
        return
        [
            .. goods.Select(
                (what, i) =>
                {
                    double turn = i * Math.Tau / goods.Length;
                    return Kit.Picture("Goods", "Textures/UI/ui_icon_product_g" + what, 104, 104)
                        .At((float)Math.Cos(turn) * 430, 36 + (float)Math.Sin(turn) * 215)
                        .With(
                            new Sway
                            {
                                Way = new(4, 10),
                                Turn = 8,
                                Seconds = 1.8f + i % 3 * 0.4f,
                                Shift = i * 0.37f,
                            }
                        );
                }
            ),
        ];
    }
}
