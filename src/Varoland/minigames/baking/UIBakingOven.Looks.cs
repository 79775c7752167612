using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIBakingOven
{
    public const float WIDTH = 326;
    public const float HEIGHT = 172;
    const float DOOR_WIDE = 206;
    const float DOOR_HIGH = DOOR_WIDE * 104 / 144;

    /// <summary>With the number that its key has.</summary>
    public static SceneObject Numbered(int number)
    {
        var oven = new UIBakingOven();
        var lamps = new Row { Align = TextAlign.Center | TextAlign.Middle, Spacing = 4 };
        var body = Filling("Content", new CanvasGroup(), new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Filling("Glow", Glow(Green, 17)).Out(out oven.glow),
                oven.Door().Pin(0, 0.5f, 10, 3),
                Rect("Lamps", 92, 44, lamps)
                    .Add(
                        Icon("Status", Art("oven_lamp_0"), 44).Out(out oven.statusLamp),
                        Icon("Power", Art("oven_lamp_0"), 44).Out(out oven.powerLamp)
                    )
                    .Pin(1, 1, -10, -10),
                oven.Control().Pin(1, 0, -10, 14),
                Plate(number).Pin(0, 1, 6, -6)
            );
        oven.glow.Active = oven.warning.Active = false;
        return Rect("Oven_" + number, WIDTH, HEIGHT, oven).Add(body);
    }

    /// <summary>Behind it lies the same batch in each state, one above the other.</summary>
    SceneObject Door()
    {
        batch = Rect("Batch", 136, 66);
        for (int i = 0; i < STATES.Length; i++)
        {
            var (veil, image) = (new CanvasGroup(), new Image { KeepAspect = true, IsPointerTarget = false });
            veils.Add(veil);
            goods.Add(image);
            batch.Add(Filling("Goods", veil, image));
        }
        door = new() { Picture = Art("oven_door_opened"), KeepAspect = true };
        return Rect("Door", DOOR_WIDE, DOOR_HIGH, door, doorButton = new())
            .Add(Rect("Inside", 136, 62, new Clip()).At(0, -10).Add(batch.At(0, -3)).Out(out inside));
    }

    /// <summary>Calls for the player, in the colour of good or bad news.</summary>
    static Shape Glow(Color color, float radius) =>
        new()
        {
            Style = new()
            {
                Radius = radius,
                Fill = color.WithAlpha(0.3f),
                Border = 5,
                BorderColor = color,
            },
            IsPointerTarget = false,
        };

    SceneObject Control()
    {
        scale = Part("control_1");
        return Rect("Control", 92, 92, new Image { Color = Color.Clear }, control = new())
            .Add(
                Filling("Warning", Glow(Rose, 24)).Fill(-5, -5, -5, -5).Out(out warning),
                Filling("Scale", scale),
                Filling("Switch", Part("switch")).Out(out knob)
            );

        static Image Part(string name) =>
            new()
            {
                Picture = Art(name),
                KeepAspect = true,
                IsPointerTarget = false,
            };
    }

    static SceneObject Plate(int number) =>
        Rect(
                "Number",
                26,
                26,
                new Shape
                {
                    Style = new()
                    {
                        Radius = 13,
                        Fill = Color.White,
                        Border = 2,
                        BorderColor = Coral,
                    },
                    IsPointerTarget = false,
                }
            )
            .Add(Filling("Text", Label(number.ToString(System.Globalization.CultureInfo.InvariantCulture), 15, Ink)));
}
