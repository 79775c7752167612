using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>What special events bring with them, on the floor and over the window.</summary>
static class EventTemplates
{
    const float PopSeconds = 0.3f;

    /// <summary>Lies in the middle of a cell, in front of the shelf that hides it.</summary>
    [Template("Prefabs/Events/Treasure")]
    static SceneObject Treasure() =>
        new SceneObject("Treasure") { Layer = Layers.ELEMENT }
            .Add(
                new SceneObject("Picture") { LocalAngles = new(CameraController.ISO_ROTATION_X, CameraController.ISO_ROTATION_Y, 0) }.With(
                    new SpriteRenderer()
                )
            )
            .With(
                new DepthGroup { Order = 1 },
                new Treasure(),
                new BoxCollider
                {
                    Center = new(0, 0.35f, 0),
                    Size = new(1, 0.9f, 1),
                    PointerOrder = 1,
                }
            );

    // ---- the offer ----

    [Template("Prefabs/UI/UIDialogSpecialEvent")]
    static SceneObject Offer()
    {
        var message = Label("", 21, Ink, "Bold");
        message.Align = TextAlign.Left | TextAlign.Middle;
        var rewards = Rect("Rewards", 213, 101, new Row { Spacing = 10, Align = TextAlign.Right | TextAlign.Middle })
            .Pin(1, 0, -26, 91)
            .Add(UIReward.Cell("Reward0"), UIReward.Cell("Reward1"));
        var panel = Panel(
            "Panel",
            612,
            455,
            Grape,
            54,
            Rect("Stage", 178, 178, Pale(28)).Pin(0, 1, 21, -21).Add(Icon("icon", null, 159)),
            Rect("Message", 346, 178, message).Pin(1, 1, -26, -21),
            Pill(
                    "Time",
                    178,
                    54,
                    Icon("Clock", IconOf("clock"), 55).Pin(0, 0.5f, -4.5f, 1.5f),
                    Timer("Countdown", 27, Ink).Pin(1, 0.5f, -20, 2)
                )
                .Pin(0, 0, 21, 114),
            rewards,
            WordButton("Start", "dialog_special_event_button_start", 284, 65, Green).With(new MainButton()).Pin(0.5f, 0, 0, 15.5f),
            Pressable("Positive", 171, 65, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 46).At(0, 2)))
                .With(new MainButton())
                .Pin(0.5f, 0, 0, 15.5f)
        );
        var flag = Rect("Flag", 178, 43, new Shape { Style = ButtonStyle(Rose, 14), IsPointerTarget = false })
            .Add(Filling("Words", Edged("dialog_special_event_new", 20, Rose)).Fill(10, 0, 10, 5.5f))
            .Pin(0, 1, -21, 17);
        flag.LocalAngles = new(0, 0, 8);
        panel.Add(
            Rect("Title", 0, 0, Edged("", 30, Grape)).Top(46, 78, 10),
            SignButton("Close", "close", 48, Close).Pin(1, 1, -11.5f, -10),
            flag
        );
        return Dialog(new UIDialogSpecialEvent(), panel);
    }

    // ---- while it runs: parts of the head-up display ----

    public static SceneObject Bar()
    {
        var title = Title("", 17, Deep(Grape, 0.55f));
        var progress = Title("", 24, Deep(Grape, 0.55f));
        title.Align = progress.Align = TextAlign.Left | TextAlign.Middle;
        var face = Filling("Face")
            .Add(
                Icon("Icon", null, 77).Pin(0, 0.5f, -11.5f, 3),
                Rect("Title", 188, 24, title).Pin(0, 1, 74, -5.5f),
                Rect("Progress", 92, 30).Pin(0, 0, 74, 10).Add(Filling("Text", progress)),
                Timer("Countdown", 24, Color.White, Deep(Grape, 0.55f)).Pin(1, 0, -17, 10)
            );
        return Rect("EventBar", 277, 65, new UISpecialEventBar())
            .Add(Filling("Content", new CanvasGroup()).Add(Pressable("Button", 277, 65, Grape, face)));
    }

    /// <summary>Tells whom the player is looking for.</summary>
    public static SceneObject Ticket()
    {
        var paper = new ShapeStyle
        {
            Radius = 17,
            Fill = Color.Parse("FFFDF8"),
            FillBottom = Color.Parse("FFEFD2"),
            Lip = 5.5f,
            LipColor = Color.Parse("E9C9A8"),
            Border = 3.5f,
            BorderColor = Sun,
            Shadow = new(Ink.WithAlpha(0.35f), 7, 8.5f),
        };
        var card = Filling("Card", new Shape { Style = paper, IsPointerTarget = false })
            .Add(
                Rect("Heading", 0, 0, Words("ui_tombola_ticket", 17, InkSoft)).Top(24, 14, 10),
                Rect("Name", 0, 0, Label("", 26, Ink, "Black")).Top(34, 14, 33),
                Fact("Age", -80),
                Fact("Gender", 0),
                Fact("Hair", 80, Host.Current.Pictures?.Find("Textures/UI/ui_icon_hair"))
            );
        // Anybody of that age is meant, not somebody with just this face.
        card.Find("Age")!.Below<Image>()!.Grey = 1;
        return Rect(
                "Ticket",
                277,
                154,
                new UITombolaTicket(),
                new Animator { Clips = [new(UITombolaTicket.ANIM_TRIGGER_SHOW, PopSeconds, static (parts, time) =>
                        {
                            float size = Art.Motion.Pop(Math.Min(1, time / PopSeconds));
                            parts["Card"].Scale = new(size, size);
                        })] }
            )
            .Add(card);
    }

    static SceneObject Fact(string name, float x, Picture? picture = null) =>
        Rect(name, 70, 70, Pale(17)).Pin(0.5f, 0, x, 14).Add(Icon("Picture", picture, 64));

    /// <summary>A light ground for a picture.</summary>
    static Shape Pale(float radius) =>
        new()
        {
            Style = new() { Radius = radius, Fill = Color.Parse("EADFFB") },
            IsPointerTarget = false,
        };

    // ---- the tombola's wheel ----

    [Template("Prefabs/UI/UITombola")]
    static SceneObject Tombola()
    {
        var circle = Picture("Circle", "Textures/Events/Tombola_wheel", 540, 540).With(new Button());
        circle.Get<Image>()!.IsPointerTarget = true;
        var rim = Rect("Rim", 569, 569, new Shape { Style = ButtonStyle(Sun, 284) with { Gloss = 0 }, IsPointerTarget = false });
        var pointer = Rect("Pointer", 54, 65).Pin(0.5f, 1, 0, 18.5f).Add(Icon("Sign", IconOf("pin"), 78));
        var wheel = Filling(
                "Wheel",
                new UITombolaWheel(),
                new Animator
                {
                    Clips =
                    [
                        new(UITombolaWheel.ANIM_TRIGGER_SHOW, PopSeconds, static (parts, time) =>
                        {
                            float size = Art.Motion.Pop(Math.Min(1, time / PopSeconds));
                            parts["Stand"].Scale = new(size, size);
                        }),
                        // The pointer is struck by every pin of the rim.
                        new(UITombolaWheel.ANIM_TRIGGER_SPIN, 5, static (parts, time) =>
                            parts["Pointer"].Turn = 14 * MathF.Abs(MathF.Sin(time * 18)) * Math.Min(1, 5 - time)
                        ),
                    ],
                }
            )
            .Add(
                Rect("Stand", 540, 540)
                    .Add(
                        rim,
                        circle,
                        pointer,
                        WordButton("Label", "ui_tombola_button_spin", 213, 71, Green).With(new MainButton()).Pin(0.5f, 0, 0, -46)
                    )
            );
        return Filling("UITombola", new UITombola()).Add(Filling("Content", new CanvasGroup()).Add(Dusk(0.45f), wheel));
    }

    // ---- what is wiped off the window ----

    [Template("Prefabs/UI/UIScreenPollution")]
    static SceneObject Pollution() =>
        Filling("UIScreenPollution", new UIScreenPollution())
            .Add(Filling("Content", new CanvasGroup()).Add(Filling("Background", new Image())));

    [Template("Prefabs/Events/Freeze")]
    static SceneObject Freeze() => Litter(6, 4, 178, 3);

    [Template("Prefabs/Events/Leave")]
    static SceneObject Leave() => Litter(7, 4, 192, 7);

    [Template("Prefabs/Events/Confetti")]
    static SceneObject Confetti() => Litter(8, 4, 156, 11);

    /// <summary>Pieces all over the window, each a little off its place in the rows.</summary>
    static SceneObject Litter(int columns, int rows, float size, int seed)
    {
        var chance = new Random(seed);
        var holder = Filling("Litter");
        for (int i = 0; i < columns * rows; i++)
        {
            var piece = Icon("Piece", null, size * (0.85f + 0.3f * chance.NextSingle())).With(new UIPollutionObject());
            piece.Rect!.AnchorMin = piece.Rect.AnchorMax = new(Near(i % columns) / columns, Near(i / columns) / rows);
            holder.Add(piece);
        }
        return holder;

        float Near(int place) => place + 0.25f + 0.5f * chance.NextSingle();
    }
}
